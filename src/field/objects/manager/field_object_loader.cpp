/*
 * Turns announced objects into characters in the field. Each announcement becomes a coroutine that
 * waits in a load queue or, for what a new block needs at once, is awaited directly. The coroutine
 * preloads the resources, checks again that the object is still wanted, and then finds, reuses or
 * builds the character and enters it in the lists of FieldManager. Announcements and removals are
 * numbered by one counter, so a removal stops just what was announced before it. Moves and changes
 * that arrive during the loading are kept by id and applied once the character is there.
 */
#include "field/objects/manager/field_object_loader.h"

#include "characters/models/character_object_root_controller.h"
#include "characters/models/field/field_mob_character.h"
#include "characters/models/field/field_npc_character.h"
#include "characters/models/field/field_player_characters.h"
#include "core/guarded.h"
#include "core/objects/object_pool.h"
#include "core/settings/game_config.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state_controller.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/person_table_helper.h"
#include "modes/raids/raid_manager.h"
#include "player/user_info_model.h"
#include "resources/resource_store.h"

#include "engine/scene.h"

namespace yondel {
namespace {

constexpr float cLoadIntervalSeconds = 0.5f; // pause of a queue after each object
// Time that CreateAreaAvatarNpc may spend on awaiting avatars one by one. Those left over go into
// the queue.
constexpr TimeSpan cCreateAvatarNpcLimit{15000};

using Kind = enum_baseobject_type::type;
// Returns 0 for an object without a parent.
std::uint32_t ParentOf(const blockobject_struct& object) { return object.baseinformatin.modelsocket.parentobjectid; }

} // namespace

void FieldObjectLoader::Update(float delta)
{
    // The followers' changes go on even while the field is loading. The three queues below wait
    // until there is an enabled player.
    yondelChanges.Update(delta);
    servantChanges.Update(delta);
    if (field.IsFieldLoading() || !field.Self || !field.Self->IsEnable) return;
    // In an hour, a busy field sees more clothes and yondels than a phone's memory can hold.
    ResourceStore::Instance().AgeClothes(delta);
    for (LoadQueue* queue : {&blockObjects, &players, &avatarNpcs}) queue->Update(delta);
}

// Leaves the followers' queues and lastTurn alone. As the counter goes on rising, a later removal
// still has a higher number than announcements from before the clearing.
void FieldObjectLoader::Clear()
{
    for (LoadQueue* queue : {&blockObjects, &players, &avatarNpcs}) queue->Clear();
    removals.clear();
    keptPlaces.clear();
    keptChanges.clear();
}

void FieldObjectLoader::Cancel(std::uint32_t objectId)
{
    // Emptying the queues below isn't enough, because a creation that an area routine awaits
    // directly is in none of them. It finds this number at its next check and gives up.
    removals[objectId] = ++lastTurn;
    // The kept place and changes belong to the removed object. If the id is announced again, the
    // new object must not inherit them.
    keptPlaces.erase(objectId);
    keptChanges.erase(objectId);
    for (LoadQueue* queue : {&blockObjects, &players, &avatarNpcs, &yondelChanges, &servantChanges})
        queue->Remove(objectId);
}

// An object announced with number 5 and removed with number 6 counts as removed, because 6 > 5. If
// it is announced again with number 7, it is wanted again, although the removal is still stored.
// Objects of the area have number 0, so any stored removal of their id stops them.
bool FieldObjectLoader::IsRemoved(std::uint32_t objectId, Turn announced) const
{
    const auto removal = removals.find(objectId);
    return removal != removals.end() && removal->second > announced;
}

// Also false once the player is in another area or block than the object. Creations ask before and
// after their waits, because both answers can change in between.
bool FieldObjectLoader::IsWanted(const baseinformation_struct& object, Turn announced) const
{
    const UserInfoModel& player = UserInfoModel::Get();
    return !IsRemoved(object.objectid, announced) &&
           player.IsSameAreaBlock(player.MasterAreaCode, object.position.areaid, object.position.blockid);
}

// The first announcement wins: while an object exists or is queued, a second one is dropped and
// its data isn't merged into the first. Later moves reach a waiting object through KeepPlace.
void FieldObjectLoader::Queue(LoadQueue& queue, std::uint32_t objectId, Turn announced, Routine creation)
{
    if (!field.GetStayingFieldData(objectId) && !queue.Contains(objectId) && !IsRemoved(objectId, announced))
        queue.Add(objectId, std::move(creation));
}

void FieldObjectLoader::WhenThere(std::uint32_t objectId, std::function<void()> change)
{
    // A change for an id that isn't in this queue is dropped, not carried out at once. Callers
    // must handle players who are already in the field themselves.
    if (players.Contains(objectId)) keptChanges[objectId].push_back(std::move(change));
}

void FieldObjectLoader::TakeKeptPlace(std::uint32_t objectId, vector3_direction_struct& position)
{
    // Takes the entry out of the map, so a stored place is used once. The direction stays that of
    // the announcement, because just x, y and z are stored.
    if (const auto kept = keptPlaces.extract(objectId))
        position = {kept.mapped().x, kept.mapped().y, kept.mapped().z, position.direction};
}

void FieldObjectLoader::Pop(const blockobject_struct& object)
{
    // Without a player there is no position to measure from, so a point far beyond any place in
    // the field is used.
    const Vec3 rangeTarget = field.Self ? field.Self->Position() : Vec3(std::numeric_limits<float>::max());
    // Drawn once, because the check in Queue and the later checks in the routine must compare the
    // same number with the removals.
    const Turn turn = ++lastTurn;
    Queue(blockObjects, object.baseinformatin.objectid, turn, CreateBlockObject(object, rangeTarget, true, turn));
}

void FieldObjectLoader::Pop(const block_avatar_object_struct& avatar)
{
    const Turn turn = ++lastTurn;
    Queue(avatarNpcs, avatar.base_info.baseinformatin.objectid, turn, CreateAvatarNpc(avatar, turn));
}

void FieldObjectLoader::Pop(const field_another_playerinformation_struct& player)
{
    const Turn turn = ++lastTurn;
    Queue(players, player.displayinfo.blockobject.baseinformatin.objectid, turn, CreateAnotherPlayer(player, turn));
}

// Creating NPCs and monsters.

Routine FieldObjectLoader::CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent)
{
    field.UpdateRequestedDelete();
    TimeSlice slice;
    // The order of the list matters: an object that is awaited here finds its parent only if the
    // parent has been created before it.
    for (const blockobject_struct& object : objects) {
        Routine creation = CreateBlockObject(object, rangeTarget, isAdvent, withArea);
        const bool isNeededAtOnce = object.baseinformatin.type == Kind::npccharacter || !object.eventarg.empty();
        // The queues pause behind the loading screen. Waiting here for a parent from a queue would never end.
        const bool lacksParent = ParentOf(object) != 0 && !field.GetFieldData(ParentOf(object));
        // Suppose a child with an eventarg comes before its parent 7 in the list. Awaited here, it
        // would wait for 7 in CreateBlockObject, while this loop couldn't go on to create 7. In
        // the queue, it can wait without holding up the loop.
        if (isNeededAtOnce && !lacksParent)
            co_await Guarded("making an NPC", std::move(creation));
        else
            Queue(blockObjects, object.baseinformatin.objectid, withArea, std::move(creation));
        // Lets the frame finish when its share of time is used up, then goes on with the next
        // object.
        if (slice.IsSpent()) co_await slice.Next();
    }
    // Done after the loop, so that a character can also face a target that comes later in the
    // list. Objects that are still queued have no data yet and are skipped.
    FaceTargets(objects);
}

void FieldObjectLoader::FaceTargets(const std::vector<blockobject_struct>& objects) const
{
    for (const blockobject_struct& object : objects) {
        const FieldObjectData *data = field.GetFieldData(object.baseinformatin.objectid),
                              *target = field.GetFieldData(object.state_target_objectid);
        // Two characters at almost the same place give no usable direction, so the old angle is
        // kept.
        if (data && target && data->StateCtrl && !Near(target->Position(), data->Position()))
            data->StateCtrl->SetFreeRotateAngle(YawOf(target->Position() - data->Position()));
    }
}

// Takes the object by value, because the routine runs on after the caller's variable is gone. The
// reference `base` points into the routine's own copy.
Routine FieldObjectLoader::CreateBlockObject(blockobject_struct object, Vec3 rangeTarget, bool isAdvent, Turn announced)
{
    const baseinformation_struct& base = object.baseinformatin;
    if (base.type != Kind::npccharacter && base.type != Kind::monstercharacter && base.type != Kind::raid) co_return;
    // Checked before the preloading, so that no resources are loaded for an object that is already
    // gone.
    if (!IsWanted(base, announced)) co_return;
    const auto row = FieldNpcTableHelper::GetFieldNpcData(base.code);
    if (!row) co_return Log(LogKind::Warning, Format("object {0} is the unknown NPC {1}", base.objectid, base.code));
    if (base.type == Kind::npccharacter)
        co_await FieldNpcCharacter(object, row, rangeTarget).PreloadAsync();
    else
        co_await FieldMobCharacter(object, row, rangeTarget).PreloadAsync();

    const std::uint32_t parent = ParentOf(object);
    // Settle attaches a part to its parent, so the parent must be in the field first. The wait has
    // no time limit, but ends when the parent is removed.
    while (parent != 0 && !field.GetFieldData(parent)) {
        if (IsRemoved(parent, announced)) co_return;
        co_await NextFrame();
    }
    // The preloading and the wait for the parent can take many frames, in which the object may
    // have been removed or the player may have left the block.
    if (!IsWanted(base, announced)) co_return;
    PutBlockObject(object, rangeTarget, isAdvent);
    // The early exits above skip this pause, so an object that is given up doesn't delay the next
    // one.
    blockObjects.Rest(cLoadIntervalSeconds);
}

// Takes a copy, because the kept place is written into it. An object that has come into the field
// in the meantime isn't built again; it just gets its layer and start position anew.
void FieldObjectLoader::PutBlockObject(blockobject_struct object, Vec3 rangeTarget, bool isAdvent)
{
    baseinformation_struct& base = object.baseinformatin;
    const bool talks = base.type == Kind::npccharacter;
    FieldObjectData* data = field.GetFieldData(base.objectid);
    if (!data) {
        // Must come before the building, which hands the whole object with its position to the
        // character.
        if (!talks) TakeKeptPlace(base.objectid, base.position.position);
        data = BuildBlockObject(object, rangeTarget);
        if (!data) return;
        Settle(*data, isAdvent && !talks);
    }
    if (talks)
        data->SetNpcLayer();
    else
        data->SetMobLayer();
    StartPositions::SetUpStartPosition(*data, base.position.position);
}

// Returns null if no character could be made, and PutBlockObject then leaves the object out. The
// row isn't tested here, because CreateBlockObject has already given up on codes without one.
FieldObjectData* FieldObjectLoader::BuildBlockObject(const blockobject_struct& object, Vec3 rangeTarget)
{
    // A pooled object is returned without the set-up below, which is for newly made characters.
    if (FieldObjectData* pooled = FromPool(object)) return pooled;
    const auto row = FieldNpcTableHelper::GetFieldNpcData(object.baseinformatin.code);
    SceneObject* made = object.baseinformatin.type == Kind::npccharacter
                            ? FieldNpcCharacter(object, row, rangeTarget).MakeCharacter()
                            : FieldMobCharacter(object, row, rangeTarget).MakeCharacter();
    FieldObjectData* data = made ? made->Get<FieldObjectData>() : nullptr;
    if (!data) return nullptr;
    data->RemoteCtrl = &made->Need<RemoteObjectController>();
    data->IsEnable = true;
    return data;
}

FieldObjectData* FieldObjectLoader::FromPool(const blockobject_struct& object)
{
    const baseinformation_struct& base = object.baseinformatin;
    // Ordinary monsters are always built anew; only NPCs and raid objects ask the pool.
    SceneObject* pooled = base.type == Kind::monstercharacter ? nullptr : field.GetPoolObject(base.code);
    if (!pooled) return nullptr;
    // The code alone doesn't tell what kind of object the pool returns, so its data must fit the
    // announced type as well.
    if (auto* npc = pooled->Get<NpcFieldData>(); npc && base.type == Kind::npccharacter) {
        // The old state has to go before the new object's data is filled in, not after.
        npc->Reset();
        npc->Initialize(object);
        return npc;
    }
    if (auto* mob = pooled->Get<MobFieldData>(); mob && base.type == Kind::raid) {
        mob->Reset();
        mob->Initialize(object);
        mob->Restart();
        return mob;
    }
    // Plain models are pooled under the same codes. This one goes back to the pool, because the new object will request
    // it next.
    if (!field.StackPoolObject(base.code, *pooled)) pooled->GetScene().Destroy(pooled);
    return nullptr;
}

/// Sets the size of a new NPC or monster, and adds it to the scene and the lists, with a label.
void FieldObjectLoader::Settle(FieldObjectData& data, bool isAdvent)
{
    const auto kind = data.BaseInfo().type;
    const bool talks = kind == Kind::npccharacter, isRaid = kind == Kind::raid;
    const bool isPart = !talks && data.MobPartObjectCtrl;
    data.transform.SetLocalScale(Vec3(isRaid && isPart ? 1 : data.ModelScale));
    if (isPart)
        data.MobPartObjectCtrl->SetParent(field.GetFieldData(ParentOf(data.BlockObject)));
    else if (talks)
        field.characterRoot->AddTalkNpcCharacter(data.object);
    else
        field.characterRoot->AddMobCharacter(data.object);
    data.object.name = Format("{0}({1}) : code({2})",
        talks    ? "Npc"
        : isRaid ? "RaidMob"
                 : "Mob",
        data.ObjectID, data.NpcCode());
    // Must come before the labels, whose methods get nothing but the id and so depend on the list.
    field.AddCharacterList(data.ObjectID, data);
    // The character starts hidden with ADVENT as its first state, so that it enters the field
    // through that state instead of simply standing there.
    if (isAdvent && data.StateCtrl) {
        data.StateCtrl->HideStateCharacter(true);
        data.StateCtrl->FirstState = OBJECT_STATE::ADVENT;
    }
    if (!isRaid) return field.labels->MakeFieldCharacterUI(data.ObjectID);

    const auto& raid = RaidManager::GetInstance();
    // A part of a raid boss is only registered with the raid. It gets no label and doesn't replace
    // the boss.
    if (isPart) {
        if (raid) raid->RaidBossPartsDataList.emplace_back(&data);
        return;
    }
    field.labels->MakeFieldRaidCharacterUI(data.ObjectID);
    // SendBlockObjectTouchCore compares a touched object with this pointer to recognise the boss.
    if (raid) raid->SetRaidBossData(&data);
    SoundManager::ChangeMixerSnapshot("RaidBoss", 1);
}

// Creating other players and avatar NPCs.

template <class Builder> RoutineOf<Ref<FieldObjectData>> FieldObjectLoader::CreateFigure(
    Builder builder, baseinformation_struct object, Turn announced)
{
    if (!IsWanted(object, announced)) co_return nullptr;
    if (!field.GetFieldData(object.objectid)) co_await builder.PreloadAsync();
    // Asked again after the preloading. On null, the callers skip the followers and the pause of
    // the queue.
    if (!IsWanted(object, announced)) co_return nullptr;
    // Looked up only after the wait, because the figure may have come into the field during the
    // preloading. It is then reused instead of being made twice.
    FieldObjectData* data = field.GetFieldData(object.objectid);
    if (!data) {
        SceneObject& made = builder.MakePlayerCharacter();
        data = made.Get<FieldObjectData>();
        data->IsEnable = true;
        if (!data->IsAvatarNpc()) data->FacePatternPersonCode = builder.FacePatternPersonCode();
        data->RemoteCtrl = &made.Need<RemoteObjectController>();
        field.characterRoot->AddPlayerCharacter(made);
    }
    // Done only now, because the character may have moved while it was being loaded.
    TakeKeptPlace(object.objectid, object.position.position);
    StartPositions::SetUpStartPosition(*data, object.position.position);
    // True just for a new figure. One that was found above is in the list already and must not get
    // a second label and indicator.
    if (field.GetFieldData(object.objectid) != data) {
        field.AddCharacterList(object.objectid, *data);
        field.labels->MakeFieldCharacterUI(object.objectid);
        field.labels->MakeCharacterIndicator(object.objectid);
    }
    data->SetPlayerLayer();
    co_return data;
}

// No player is awaited here, so a crowded block doesn't prolong the loading screen. If an id
// occurs twice, the second entry is ignored.
void FieldObjectLoader::CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& others)
{
    for (const auto& player : others) {
        const std::uint32_t objectId = player.displayinfo.blockobject.baseinformatin.objectid;
        Queue(players, objectId, withArea, CreateAnotherPlayer(player, withArea));
    }
}

Routine FieldObjectLoader::CreateAnotherPlayer(field_another_playerinformation_struct player, Turn announced)
{
    const Ref<FieldObjectData> data = co_await CreateFigure(
        FieldAnotherPlayerCharacter(player), player.displayinfo.blockobject.baseinformatin, announced);
    if (!data) co_return;
    co_await CreateAnotherYondel(data, player.yondelinfo);
    co_await CreateServant(data, player.servantinfo);
    // Comes after the yondel and the servant, so that the kept changes overwrite the older data of
    // the announcement, in the order of their arrival. The list is taken out of the map first, so
    // a change that calls WhenThere starts a new list and doesn't alter the one being read.
    if (const auto kept = keptChanges.extract(player.displayinfo.blockobject.baseinformatin.objectid))
        for (const auto& change : kept.mapped()) change();
    players.Rest(cLoadIntervalSeconds);
}

Routine FieldObjectLoader::CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars)
{
    // Measures the whole routine and is never waited on, while `slice` decides when to give a
    // frame back.
    const TimeSlice whole;
    TimeSlice slice;
    for (const block_avatar_object_struct& avatar : avatars) {
        const std::uint32_t objectId = avatar.base_info.baseinformatin.objectid;
        // Keeps the loading screen from lasting too long. If the limit passes while the 20th of 50
        // avatars is being made, the remaining 30 are queued and appear during play.
        if (whole.Elapsed() > cCreateAvatarNpcLimit)
            Queue(avatarNpcs, objectId, withArea, CreateAvatarNpc(avatar, withArea));
        else if (!field.GetFieldData(objectId) && !avatarNpcs.Contains(objectId))
            co_await Guarded("making an NPC", CreateAvatarNpc(avatar, withArea));
        if (slice.IsSpent()) co_await slice.Next();
    }
}

Routine FieldObjectLoader::CreateAvatarNpc(block_avatar_object_struct avatar, Turn announced)
{
    // Without a figure the queue doesn't rest and can go straight on to the next avatar.
    if (co_await CreateFigure(FieldAvatarNpcCharacter(avatar), avatar.base_info.baseinformatin, announced))
        avatarNpcs.Rest(cLoadIntervalSeconds);
}

} // namespace yondel
