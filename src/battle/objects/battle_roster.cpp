/*
 * Keeps the battle's fighters from their registration to their destruction. Removal takes two
 * steps: a request only notes the id, and UpateRequestedDelete later takes the fighter out of
 * CharacterList and hands it to DestoryCharacter, which pools or destroys it. Characters in
 * delayPlayerLoadDic are created at intervals, while moves and deaths that come before their
 * fighter wait under its id. InitializeRoster has to run first, since it makes the roots, the
 * optional pool and the caches.
 */
#include "battle/objects/battle_roster.h"

#include "battle/battle_manager.h"
#include "battle/hud/battle_hud.h"
#include "battle/objects/object_kinds.h"
#include "characters/models/character_object_root_controller.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/states/object_state_controller.h"
#include "field/presentation/character_object_cache.h"
#include "masterdata/logger.h"

#include "engine/device_clock.h"
#include "engine/scene.h"

namespace yondel {

// The cast is valid only because this object is the BattleRoster part of a BattleManager; a roster
// created by itself must not call it.
BattleManager& BattleRoster::Battle() { return static_cast<BattleManager&>(*this); }

void BattleRoster::InitializeRoster()
{
    Scene& scene = Scene::Current();
    BattleObjectRoot = &scene.Create("BattleRootObject");
    SceneObject& characters = scene.Create("CharacterRootObject");
    characters.transform.SetParent(&BattleObjectRoot->transform);
    characterRoot = &CharacterObjectRootController::AddCharacterObjectRootController(characters);
    if (GameSettingsHelper::UseMobPoolManager) ObjectPoolControl.emplace().InitializeManager(*BattleObjectRoot);
    ObjectCache = std::make_shared<CharacterObjectCache>();
    HeadUps = std::make_shared<BattleHeadUps>();
}

void BattleRoster::FinalizeRoster()
{
    if (ObjectPoolControl) ObjectPoolControl->FinalizeManager();
    ObjectPoolControl.reset();
    // The pool is already gone at this point, so the call only clears ObjectCache.
    OnClearGameCaches();
    HeadUps = nullptr;
}

void BattleRoster::OnClearGameCaches()
{
    if (ObjectPoolControl) ObjectPoolControl->ClearPool();
    if (ObjectCache) ObjectCache->ClearCache();
}

void BattleRoster::SetCharacterRootScale(Vec3 scale) { characterRoot->transform.SetLocalScale(scale); }
void BattleRoster::SetCharacterRootLocalPosition(Vec3 position) { characterRoot->transform.SetLocalPosition(position); }

std::vector<BattleObjectData*> BattleRoster::Characters() const
{
    std::vector<BattleObjectData*> all;
    // A key can outlive its fighter and then has a null Ref. Such entries are left out, so callers
    // needn't test the pointers.
    for (const auto& [id, one] : CharacterList)
        if (one) all.push_back(one.Get());
    return all;
}

BattleObjectData* BattleRoster::GetBattleData(std::uint32_t objectId) const
{
    return CharacterList.GetKeyAccessValue(objectId).Get();
}

BattleObjectData* BattleRoster::SelfYondel() const
{
    return FirstOrDefault(CharacterList, [](const auto& one) { return one && one->IsYondel() && one->IsSelf(); }).Get();
}

std::uint32_t BattleRoster::IsExistPlayerCharacter(std::uint32_t objectId) const
{
    // Only the keys are looked up, so an id whose Ref has become null still gives 1.
    return CharacterList.ContainsKey(objectId) ? 1 : delayPlayerLoadDic.ContainsKey(objectId) ? 2 : 0;
}

void BattleRoster::AddCharacterList(std::uint32_t objectId, BattleObjectData& objectData)
{
    const auto refuse = [&](const std::string& reason) {
        Logger::CriticalError(reason);
        // A refused object never enters CharacterList and OnAddObject isn't raised for it. This
        // list keeps it reachable until ClearTrashObjects.
        TrashCharacterList.emplace_back(&objectData);
    };
    if (objectId == 0)
        return refuse(Format("BattleManager::AddCharacterList : ObjectIDが0です. (ObjectType){0} : (Code){1}",
            static_cast<std::uint32_t>(objectData.ObjectType), OrEmpty(objectData.PersonData()).code));
    if (const BattleObjectData* old = GetBattleData(objectId))
        return refuse(Format(
            "BattleManager : AddCharacterList : ObjectIDが被りました.新しいのは無視されます. : (old){0} : (new){1}",
            old->Name, objectData.Name));
    if (CharacterList.ContainsKey(objectId)) {
        Logger::CriticalError(
            Format("BattleManager : AddCharacterList : 既にCharacterListに存在しますが中身はnullです. : (objectID){0}",
                objectId));
        // GetBattleData found no fighter above, so the remaining key has a null Ref and must make
        // room for the new one.
        CharacterList.Remove(objectId);
    }
    CharacterList.Add(objectId, &objectData);
    comingObjects.erase(objectId);
    // Raised after the insertion, so listeners can already find the fighter by its id.
    OnAddObject(objectData);
    if (objectData.IsSummon) UpdateSummonCharacterCount(objectData);
}

void BattleRoster::UpdateSummonCharacterCount(const BattleObjectData& objectData)
{
    BattleObjectData* summoner = GetBattleData(objectData.SummonParentObjectId);
    if (!summoner || !summoner->IsSelf()) return;
    // The number is counted anew from the list, not adjusted, so call this after the list has
    // changed. With three summons of which one is dead, the summoner is told 2.
    summoner->OnChangeSummonCharacterCount(static_cast<int>(std::ranges::count_if(Characters(), [&](const auto* one) {
        return one->IsSummon && !one->IsDead() && one->SummonParentObjectId == summoner->ObjectID;
    })));
}

void BattleRoster::RequestDestoryCharacter(std::uint32_t objectId)
{
    if (CharacterList.ContainsKey(objectId)) deleteRequestList.push_back(objectId);
    delayPlayerLoadDic.Remove(objectId);
    comingObjects.erase(objectId);
}

void BattleRoster::RequestDestoryCharacters()
{
    for (const auto& [id, one] : CharacterList) deleteRequestList.push_back(id);
}

void BattleRoster::UpateRequestedDelete()
{
    // The exchange empties the list first, so a request made while fighters are being destroyed
    // waits for the next call.
    for (const std::uint32_t id : std::exchange(deleteRequestList, {})) {
        BattleObjectData* one = GetBattleData(id);
        CharacterList.Remove(id);
        // Also reached when an id was requested twice: the first pass has removed it, and the
        // second finds nothing.
        if (!one) continue;
        // The summon has left the list by now, so the new count no longer includes it.
        if (one->IsSummon) UpdateSummonCharacterCount(*one);
        DestoryCharacter(*one);
    }
}

bool BattleRoster::IsAllowedToUseObjectPool(const MobData& mobData)
{
    return !OrEmpty(mobData.personData).ShouldCheckForInventory();
}

void BattleRoster::DestoryCharacter(BattleObjectData& objectData)
{
    // A monster's parts go with it. In the pool they would wait for the next monster.
    for (BattleObjectData* part : Characters()) {
        if (!part->MobPartObjectCtrl || part->MobPartObjectCtrl->ParentObjectData != &objectData) continue;
        // Possible inside the loop because Characters() returned a copy. The recursive call also
        // takes the parts that belong to this part.
        CharacterList.Remove(part->ObjectID);
        DestoryCharacter(*part);
    }
    // Listeners still get an intact object, but its id has usually left CharacterList already.
    OnDeleteObject(objectData);
    auto* mob = dynamic_cast<MobBattleData*>(&objectData);
    // Parts aren't pooled: each one belongs to the monster that it was created for.
    if (ObjectPoolControl && mob && !mob->MobPartObjectCtrl && IsAllowedToUseObjectPool(*mob->mobData)) {
        mob->OnRecycleState();
        // If the pool doesn't take the object, it is destroyed below like one that was never
        // pooled.
        if (ObjectPoolControl->TryRecycle(mob->MobCode(), mob->object)) return;
    }
    objectData.object.GetScene().Destroy(&objectData.object);
}

void BattleRoster::ClearTrashObjects()
{
    for (const auto& one : std::exchange(TrashCharacterList, {}))
        if (one) DestoryCharacter(*one);
}

void BattleRoster::ForgetComingObjects()
{
    delayPlayerLoadDic.Clear();
    comingObjects.clear();
    // Reserved moves and deaths go too, so that a later fighter with the same id doesn't inherit
    // them.
    reservedMoveInfo.clear();
    DeadStackList.clear();
}

void BattleRoster::UpdatePlayerLoad()
{
    if (delayPlayerLoadDic.Count() == 0) return;
    // After a creation the interval is 0.5 seconds. With frames of 0.25 it falls to 0.25 and then
    // to 0, and the second frame creates the next character.
    delayPlayerLoadInterval -= Scene::Current().time.delta;
    // Each created character starts a new interval, which ends this loop.
    while (delayPlayerLoadInterval <= 0 && delayPlayerLoadDic.Count() > 0) {
        // The record is copied, since its entry is removed before it is used. If it yields no
        // character, the interval stays at or below 0 and the next record is tried in the same
        // frame.
        const auto [key, info] = *delayPlayerLoadDic.begin();
        delayPlayerLoadDic.Remove(key);
        CreateBattleBlockCharacterOne(info);
    }
}

void BattleRoster::UpdateObjects()
{
    // This iterates the list itself, so an update that wants a fighter gone should use
    // RequestDestoryCharacter, which leaves the list alone.
    for (const auto& [id, one] : CharacterList)
        if (one) one->OnBattleUpdate();
    if (ObjectPoolControl) ObjectPoolControl->OnUpdate();
}

void BattleRoster::UpdateDead()
{
    for (const std::uint32_t id : std::exchange(DeadStackList, {})) {
        BattleObjectData* one = GetBattleData(id);
        // A death is kept only while its fighter is announced or waiting; for any other unknown id
        // it is dropped. The loop runs over the exchanged list, so adding to DeadStackList is
        // possible here.
        if (!one && (comingObjects.contains(id) || delayPlayerLoadDic.ContainsKey(id))) DeadStackList.push_back(id);
        if (!one || !one->RemoteCtrl) continue;
        if (one->StateCtrl) one->StateCtrl->isRecvServerDead = true; // the state controller may not have started yet
        one->RemoteCtrl->Dead(*one, one->CollisionRootTransform().Position());
    }
}

void BattleRoster::OnCompleteCreateObject(BattleObjectData& objectData)
{
    // Extracting takes the reserved move out of the map, so it is applied once at most.
    const auto reserved = reservedMoveInfo.extract(objectData.ObjectID);
    if (!reserved || !objectData.RemoteCtrl) return;
    const battle_move_struct& move = reserved.mapped();
    objectData.RemoteCtrl->OnRecvMoveNotify(move.time, move.states, move.positions, true, false);
}

} // namespace yondel
