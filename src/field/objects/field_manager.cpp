/*
 * Holds the characters, yondels and servants of the field by id and drives the helpers that load,
 * label and steer them. New objects enter through the Add methods; one whose id is taken goes to a
 * trash list until the area ends. A removal is requested first and carried out at the start of the
 * next OnUpdate, together with the owner's followers. Changes of area and block run between
 * LeaveControl, which clears the loader and disables Self, and TakeControl, which enables it
 * again. Self may be null, and much of OnUpdate waits until it is set and enabled.
 */
#include "field/objects/field_manager.h"

#include "boot/game_main_object.h"
#include "characters/models/character_object_root_controller.h"
#include "core/easing.h"
#include "core/names.h"
#include "core/objects/object_pool.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/ground.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/manager/auto_move_watch.h"
#include "field/objects/manager/field_battles.h"
#include "field/objects/manager/field_input.h"
#include "field/objects/manager/field_messages.h"
#include "field/objects/manager/field_object_loader.h"
#include "field/objects/manager/field_touches.h"
#include "field/presentation/character_object_cache.h"
#include "masterdata/helpers/world_table_helper.h"
#include "masterdata/logger.h"
#include "menus/maps/warp/warp_point_model.h"
#include "menus/photo/ui_sns_photo_mode_window.h"
#include "modes/enigma_model.h"
#include "modes/fishing/fishing_mode.h"
#include "modes/war_models.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/session.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"

#include "engine/physics/mover.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

template <class T> T* Find(const FieldManager::ById<T>& list, std::uint32_t id)
{
    const auto found = list.find(id);
    return found == list.end() ? nullptr : found->second.Get();
}

template <class T> void Destroy(const Ref<T>& data)
{
    if (data) data->object.GetScene().Destroy(&data->object);
}

// The entry leaves the list before the object is destroyed, so the owner's id is free at once for
// a new follower. An owner without a follower is fine.
template <class T> void DestroyFollower(FieldManager::ById<T>& list, std::uint32_t ownerId)
{
    if (const auto entry = list.extract(ownerId)) Destroy(entry.mapped());
}

/// The effects that stay on characters.
std::vector<EffectTransformController*> LastingEffects()
{
    const EffectRootController* root = EffectRootController::FindEffectRoot();
    return root ? root->GetTransformEnchantEffects() : std::vector<EffectTransformController*>();
}

NpcFieldData* AsYondelPost(const Ref<FieldObjectData>& character)
{
    // The cast gives null for an empty reference as well as for another type, so callers needn't
    // check first.
    auto* npc = dynamic_cast<NpcFieldData*>(character.Get());
    return npc && npc->IsYondelPost ? npc : nullptr;
}

} // namespace

// The helpers get a reference to a manager that is still being built; what needs the finished one
// waits for the Initialize calls in InitializeManager.
FieldManager::FieldManager()
    : labels(std::make_unique<FieldLabels>(*this)), loader(std::make_unique<FieldObjectLoader>(*this)),
      touches(std::make_unique<FieldTouches>(*this)), input(std::make_unique<FieldInput>(*this)),
      autoMove(std::make_unique<AutoMoveWatch>(*this)), battles(std::make_unique<FieldBattles>(*this)),
      messages(std::make_unique<FieldMessages>(*this))
{
}
FieldManager::~FieldManager() = default;

// Creates the scene roots before the pool, which is given FieldObjectRoot. Without the pooling
// setting no pool is made here, and the methods that use ObjectPoolControl check for that.
void FieldManager::InitializeManager()
{
    using namespace LayerUtility;
    Mover::solidLayers = MapCollision | Enemy.Mask; // no friends: a few players could close a gate for all others
    FishingMode::InitFishingCharacter();
    Scene& scene = Scene::Current();
    FieldObjectRoot = &scene.Create("FieldRootObject");
    characterRoot =
        &scene.Create("CharacterRootObject", &FieldObjectRoot->transform).Add<CharacterObjectRootController>();
    ManagerInfo.C2AMoveUpdateInterval = GameSettingsHelper::FieldDirectMoveC2AInterval;
    ManagerInfo.DirectMoveUpdateInterval = GameSettingsHelper::FieldDirectMoveMapSearchInterval;
    if (UseMobPoolManager()) {
        ObjectPoolControl = std::make_shared<ObjectPoolManager>();
        ObjectPoolControl->InitializeManager(*FieldObjectRoot);
    }
    ObjectCache = std::make_shared<CharacterObjectCache>();
    labels->Initialize();
    touches->Initialize();
    autoMove->Initialize();
    messages->Initialize();
    WarpPointModel::Get().OnReceiveAddWarpPoint.Add<&FieldManager::OnWarpPostAddNotify>(*this);
}

void FieldManager::FinalizeManager()
{
    // The member is emptied before the pool shuts down, so an object given back meanwhile is
    // refused by StackPoolObject instead of entering a closing pool.
    if (const auto pool = std::exchange(ObjectPoolControl, nullptr)) pool->FinalizeManager();
    if (ObjectCache) ObjectCache->ClearCache();
    DeleteFieldEffect();
    labels->Finalize();
    FinalizeInteractive();
    SetFocusedCharacter(nullptr);
    messages->OnRemoveReceiver();
    FishingMode::FinalizeFishingCharacter();
    RemoveInstance();
}

void FieldManager::OnUpdate()
{
    const float delta = Scene::Current().time.delta;
    // Comes first, so that a character who left and returned within one frame finds their id free.
    UpdateRequestedDelete();
    loader->Update(delta);
    touches->Update(delta);
    input->Update(delta);
    // Between LeaveControl and TakeControl Self is disabled, so auto move, the fall check, map
    // events and the idle time all stand still.
    if (Self && Self->IsEnable) {
        autoMove->Update(delta);
        UpdateStackCheck(delta);
        if (const auto& blocks = BlockManager::GetInstance()) {
            blocks->RunEventLocations(*Self);
            blocks->UpdateMapFog(Self->Position());
        }
        idleTime += delta;
    }
    // Counts in frames of 1/60 second: 0.033 seconds are 2 frames. At 240 frames a second the
    // value would round to 0 each time and the view would never be updated, so at least 1 is
    // counted.
    const int frames = std::max(static_cast<int>(std::lround(FramesIn(delta))), 1);
    if (Self && (framesSinceViewUpdate += frames) >= ManagerInfo.CharaViewUpdateFixTime) UpdateCharacterView();
    if (ObjectPoolControl) ObjectPoolControl->OnUpdate();
}

// Entering areas, blocks and battles.

void FieldManager::LeaveControl()
{
    loader->Clear();
    ClSelfMoveStop(true);
    if (Self) Self->IsEnable = false;
}

void FieldManager::TakeControl()
{
    if (Self) Self->IsEnable = true;
    touches->SetTouchInvincible();
}

// Runs the block change too, so entering an area also takes control away and marks the field as
// loading. Control comes back in OnFinishInitializeArea.
void FieldManager::OnInitializeAreaImmediatelyFollowing()
{
    messages->OnSetupReceiver();
    OnAreaBlockChange();
    FishingMode::DeleteOtherFishCharacter();
}

void FieldManager::OnInitializeArea()
{
    InitializeInteractive();
    DeleteFieldEffect();
    BattleInfoList.clear();
}

void FieldManager::OnInitializeAreaLoadEnd()
{
    isFieldLoading = false;
    if (Self) Self->SetVisible(true);
}

void FieldManager::OnFinishInitializeArea()
{
    // Self has to be enabled before auto move is started again, as OnUpdate runs auto move only
    // for an enabled Self.
    TakeControl();
    if (const auto& talk = RealTimeTalkManager::GetInstance()) talk->OnFinishInitializeArea();
    autoMove->CheckAndRebootAutoMove();
    if (const auto& autopilot = AutopilotManager::GetInstance(); Self && autopilot && autopilot->IsAutopilotActive())
        autopilot->ActivateAutopilot(Self->object);
    WarpPointModel::Get().OnFinishInitializeArea();
    WarModel::Get().OnFinishInitializeArea();
    EnigmaModel::Get().OnFinishInitializeArea();
    OnFinishInAreaChange();
}

void FieldManager::OnAreaBlockChange()
{
    FishingMode::Interrupt();
    LeaveControl();
    isFieldLoading = true;
}

void FieldManager::OnBlockMove(std::uint32_t block)
{
    if (!Self) return;
    Self->SetBlock(block);
    UserInfoModel::Get().MasterAreaBlock = block;
    DeleteFieldBlockObjectUI();
}

// The shorter counterpart of OnFinishInitializeArea for a change of block: it doesn't address
// talk, autopilot, war or enigma.
void FieldManager::OnFinishAreaBlockChange()
{
    TakeControl();
    autoMove->CheckAndRebootAutoMove();
    WarpPointModel::Get().OnFinishAreaBlockChange();
    OnFinishInAreaChange();
}

void FieldManager::OnFinalizeArea()
{
    ClearTrashObjects();
    FinalizeInteractive();
    SetFocusedCharacter(nullptr);
    DeleteFieldBlockObjectUI();
}

void FieldManager::OnInitializeBattleImmediatelyFollowing()
{
    messages->OnRemoveReceiver();
    LeaveControl();
}

void FieldManager::OnUnableInteractiveFromEventSceneCommand(bool unable)
{
    // Switches Self and the interactive part together. Unlike LeaveControl it neither clears the
    // loader nor stops the walk.
    if (Self) Self->IsEnable = !unable;
    if (unable)
        FinalizeInteractive();
    else
        InitializeInteractive();
}

void FieldManager::OnClearGameCaches()
{
    if (ObjectPoolControl) ObjectPoolControl->ClearPool();
    if (ObjectCache) ObjectCache->ClearCache();
}

void FieldManager::DeleteFieldEffect()
{
    DeleteMoveTargetMarkerEffect();
    battles->DeleteAllEffects();
    FishingMode::DeleteFishEffect();
}

void FieldManager::SetCharacterRootScale(Vec3 scale)
{
    // A collider must not be scaled to nothing, so it is disabled first.
    if (scale.y <= 0) SetEnableSelfCollider(false);
    characterRoot->transform.SetLocalScale(scale);
    if (scale.y > 0) SetEnableSelfCollider(true);
}
void FieldManager::SetCharacterRootLocalPosition(Vec3 position) { characterRoot->transform.SetLocalPosition(position); }

// Finding characters.

FieldObjectData* FieldManager::GetFieldData(std::uint32_t objectId) const { return Find(CharacterList, objectId); }
FieldObjectData* FieldManager::GetStayingFieldData(std::uint32_t objectId) const
{
    // A character whose removal is pending stays in CharacterList until the next update; this
    // lookup already treats it as gone.
    return deleteRequestList.contains(objectId) ? nullptr : GetFieldData(objectId);
}
YondelFieldData* FieldManager::GetYondel(std::uint32_t ownerId) const { return Find(YondelList, ownerId); }

MobFieldData* FieldManager::GetMobFieldData(std::uint32_t npcIndex) const
{
    // An index of 0 finds nothing, even if a mob reports 0 itself.
    if (npcIndex == 0) return nullptr;
    for (const auto& [id, character] : CharacterList) {
        auto* mob = dynamic_cast<MobFieldData*>(character.Get());
        if (mob && mob->BlockNpcTableIndex() == npcIndex) return mob;
    }
    return nullptr;
}

Row<WarpPointData> FieldManager::GetNearYondelPost(Vec3 origin) const
{
    const NpcFieldData* nearest = nullptr;
    for (const auto& [id, character] : CharacterList) {
        const NpcFieldData* post = AsYondelPost(character);
        if (post &&
            (!nearest || SquaredDistance(post->Position(), origin) < SquaredDistance(nearest->Position(), origin)))
            nearest = post;
    }
    return nearest ? WarpPointTableHelper::Get(nearest->WarpPointId) : nullptr;
}

void FieldManager::OnWarpPostAddNotify(const WarpPointData& data)
{
    for (const auto& [id, character] : CharacterList) {
        NpcFieldData* post = AsYondelPost(character);
        if (!post || post->WarpPointId != data.id) continue;
        // The old walk is stopped before the one to the post is requested, because a stop
        // afterwards could end the new walk. Only the first matching post reacts.
        SelfMoveStop(false);
        AutoMoveModel::Get().RequestAutoMove(*post, false);
        return post->StartWarpPointOpenAction();
    }
}

void FieldManager::AddCharacterList(std::uint32_t objectId, FieldObjectData& data)
{
    const FieldObjectData* holder = GetFieldData(objectId);
    // Id 0 and an id in use are refused. The first holder keeps its entry, and the new object goes
    // to the trash list instead of being destroyed here, since the caller still has a reference to
    // it.
    if (objectId == 0 || holder) {
        Logger::CriticalError(
            holder ? Format("FieldManager : AddCharacterList : ObjectIDが被りました.新しいのは無視されます. : "
                            "(old){0} : (new){1}",
                         holder->Name, data.Name)
                   : Format("FieldManager::AddCharacterList : ObjectIDが0です. (Type){0} : (Code){1}",
                         data.BaseInfo().type, data.BaseInfo().code));
        trashCharacters.emplace_back(&data);
        return;
    }
    // There is no holder here, so an existing key can only have an empty reference. For it
    // insert_or_assign reports false, which is logged, but the new object still takes the entry.
    if (!CharacterList.insert_or_assign(objectId, &data).second)
        Logger::CriticalError(
            Format("FieldManager : AddCharacterList : 既にCharacterListに存在しますが中身はnullです. : (objectID){0}",
                objectId));
    OnAddObject(data);
    // A player who arrives too far away is hidden at once instead of showing until the next
    // UpdateCharacterView.
    if (Self && data.IsPlayer() && !data.IsSelf()) UpdateViewOf(data, LastingEffects());
}

void FieldManager::AddYondelList(std::uint32_t ownerId, YondelFieldData& data)
{
    // An existing follower is left alone by try_emplace, so a second one for the same owner goes
    // to the trash.
    if (!YondelList.try_emplace(ownerId, &data).second) trashFollowers.emplace_back(&data);
}
void FieldManager::AddServantList(std::uint32_t ownerId, ServantFieldData& data)
{
    if (!ServantList.try_emplace(ownerId, &data).second) trashFollowers.emplace_back(&data);
}

void FieldManager::SetPlayerLayer(std::uint32_t objectId)
{
    if (FieldObjectData* data = GetFieldData(objectId)) data->SetPlayerLayer();
}
void FieldManager::SetMobLayer()
{
    for (const auto& [id, character] : CharacterList)
        if (character) character->SetMobLayer();
}

Routine FieldManager::CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent)
{
    return loader->CreateAreaBlockNpc(std::move(objects), rangeTarget, isAdvent);
}
Routine FieldManager::CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars)
{
    return loader->CreateAreaAvatarNpc(std::move(avatars));
}
void FieldManager::CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players)
{
    loader->CreateAreaBlockAnotherPlayer(players);
}

// Removing characters.

void FieldManager::RequestDestoryCharacter(std::uint32_t objectId)
{
    // Only notes the id. The object stays in place for now, and UpdateRequestedDelete destroys it
    // at the start of the next update. Unknown ids are ignored.
    if (CharacterList.contains(objectId)) deleteRequestList.insert(objectId);
}

void FieldManager::RequestDestoryCharacters(bool self, bool otherPlayer, bool mob, bool npc)
{
    for (const auto& [id, character] : CharacterList) {
        if (!character) continue;
        // The first test that fits decides, so the own player depends on the first flag alone,
        // even if a later test would fit too.
        const bool goes = character->IsSelf()      ? self
                          : character->IsAnother() ? otherPlayer
                          : character->IsNpc()     ? npc
                                                   : character->IsMob() && mob;
        if (goes) deleteRequestList.insert(id);
    }
    // Self is forgotten at once, although its object lives until the next update, so nothing
    // reaches it through Self meanwhile.
    if (self) Self = nullptr;
}

void FieldManager::BlockRemoveObject(std::uint32_t objectId)
{
    RequestDestoryCharacter(objectId);
    UnusedNewStateList.erase(objectId);
    // An object that is still loading isn't in CharacterList yet, so the request above would miss
    // it.
    loader->Cancel(objectId);
}

void FieldManager::UpdateRequestedDelete()
{
    // The list is swapped for an empty one, so a request made while objects are being destroyed
    // waits for the next frame and doesn't disturb this loop.
    for (const std::uint32_t id : std::exchange(deleteRequestList, {})) {
        UnusedNewStateList.erase(id);
        if (const auto entry = CharacterList.extract(id); entry && entry.mapped()) DestoryCharacter(*entry.mapped());
        DestroyYondel(id);
        DestroyServant(id);
    }
}

void FieldManager::DestoryCharacter(FieldObjectData& objectData)
{
    // The focus is dropped and OnDeleteObject runs while the object still exists. With pooling, a
    // mob then gets its OnRecycleState call, also before the destruction.
    if (FocusedCharacter() == &objectData) SetFocusedCharacter(nullptr);
    OnDeleteObject(objectData);
    if (auto* mob = dynamic_cast<MobFieldData*>(&objectData); mob && UseMobPoolManager()) mob->OnRecycleState();
    // Destroyed at once, so that loading routines for this object notice that it is gone.
    objectData.object.GetScene().DestroyNow(&objectData.object);
}

void FieldManager::DestroyYondel(std::uint32_t ownerId) { DestroyFollower(YondelList, ownerId); }
void FieldManager::DestroyServant(std::uint32_t ownerId) { DestroyFollower(ServantList, ownerId); }

void FieldManager::ClearTrashObjects()
{
    for (const auto& character : std::exchange(trashCharacters, {}))
        if (character) DestoryCharacter(*character);
    for (const auto& follower : std::exchange(trashFollowers, {})) Destroy(follower);
}

void FieldManager::DeleteFieldBlockObjectUI() { NotifyFieldUIEvent(EventActionName::Delete, {}); }

bool FieldManager::UseMobPoolManager() { return GameSettingsHelper::UseMobPoolManager; }

SceneObject* FieldManager::GetPoolObject(std::uint64_t id)
{
    if (!ObjectPoolControl) return nullptr;
    ObjectPoolControl->CreatePool(id);
    return ObjectPoolControl->Spawn(id);
}
bool FieldManager::StackPoolObject(std::uint64_t id, SceneObject& object)
{
    // False leaves the object with the caller: either there is no pool or it didn't take the
    // object.
    return ObjectPoolControl && ObjectPoolControl->TryRecycle(id, object);
}

// Checks that don't run in every frame.

bool FieldManager::IsIdle() const
{
    return idleTime > static_cast<float>(GameSettingsHelper::RttFieldIdleTimeThreshold.Value());
}

/// If the player has fallen out of the map, offers to put them back.
void FieldManager::UpdateStackCheck(float delta)
{
    constexpr float cStackCheckInterval = 1, cStackCheckRespons = 3, cStackCheckHeight = -150;
    stackCheckTime -= delta;
    if (stackCheckTime >= 0) return;
    stackCheckTime = cStackCheckInterval;
    // A height of -149 still counts as normal, while -150 leads to the question. An open dialog
    // also ends the check, so the questions don't pile up.
    if (Self->Position().y > cStackCheckHeight || CommonDialogManager::IsCommonDialogOpened()) return;
    AskYesNo("DIC_STACK_CHECK_HEIGHT_ESC_DIALOG", WhileAlive(*this, [this] {
        // After a yes the next check comes in 3 seconds instead of 1, which leaves time for the
        // answer to take effect. WhileAlive guards the callback, because the dialog can outlast
        // this manager.
        stackCheckTime = cStackCheckRespons;
        if (GameMainObject::IsOfflineMode() || !NetworkManager::ExistSender()) return;
        Sender().Send(debugcommand{"esc"});
        if (const auto& blocks = BlockManager::GetInstance()) blocks->ForceReloadData = true;
    }));
}

void FieldManager::UpdateCharacterView()
{
    framesSinceViewUpdate = 0;
    const auto effects = LastingEffects();
    for (const auto& [id, character] : CharacterList)
        if (character && character->IsPlayer() && !character->IsSelf()) UpdateViewOf(*character, effects);
    FishingMode::UpdateOtherFishCharacter();
}

/// Hides other players beyond the distance that the player has chosen.
void FieldManager::UpdateViewOf(FieldObjectData& player, std::span<EffectTransformController* const> effects)
{
    // Photo mode leaves the visibility as it finds it. Self is used below without a check, so
    // callers must make sure that it is set.
    if (UISnsPhotoModeWindow::IsPhotoMode()) return;
    const float limit = GraphicsConfig::GetViewLimitAnotherPlayer();
    // Both sides are squares: with a limit of 20, a player 20 units away (400) is still shown and
    // one at 21 (441) is hidden.
    const bool visible = SquaredDistance(Self->Position(), player.Position()) <= limit * limit;
    for (Renderer* renderer : player.object.Below<Renderer>(true)) renderer->SetEnabled(visible);
    // The loop above covers only renderers below the player's object, so attached effects are
    // matched by ObjectID and hidden separately.
    for (EffectTransformController* effect : effects)
        if (effect->attachedObjectData && effect->attachedObjectData->ObjectID == player.ObjectID)
            effect->SetTemporaryHide(!visible);
    player.IsVisibleInField = visible;
}

} // namespace yondel
