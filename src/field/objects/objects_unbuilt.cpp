// What the field's objects do, until it is written.
#include "field/objects/attach_field_manager_info.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/block_npc_field_data.h"
#include "field/objects/data/character_field_data.h"
#include "field/objects/data/displayed_character.h"
#include "field/objects/data/mob_field_data.h"
#include "field/objects/data/mob_part_object_controller.h"
#include "field/objects/data/npc_field_data.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/servant_move_controller.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/start_positions.h"
#include "field/objects/states/object_state.h"
#include "field/objects/states/object_state_base.h"
#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"
#include "masterdata/database_asset.h"

#include "engine/log.h"
#include "engine/physics/mover.h"
#include "engine/scene.h"

#pragma clang diagnostic ignored "-Wunused-parameter"
#pragma clang diagnostic ignored "-Wunused-private-field"

namespace yondel {

// Gives the field's characters, their controllers and states and FieldManager the function bodies
// that callers need in order to link. The bulk of the bodies consist of NOT_BUILT_YET, with a
// value in its brackets where the function returns something. Working code is found in a few small
// accessors, such as the lookup in CharacterList, the position and yaw read from the transform,
// and the collision root with its fallback. FieldManager functions that self_player.cpp also
// defines can be linked from only one of the two places.
class FieldLabels {};
class FieldObjectLoader {};
// FieldTouches is also defined in field_touches.h. That header can't be included here, because the
// class would then be defined twice in one translation unit.
class FieldTouches {};
class FieldInput {};
class AutoMoveWatch {};
class FieldBattles {};
class FieldMessages {};
auto RemoteCharacterFieldData::SetBlockObjectState(std::uint32_t state) -> void { NOT_BUILT_YET(); }
auto AnotherPlayerFieldData::Initialize(const field_another_playerinformation_struct& info) -> void { NOT_BUILT_YET(); }
auto AnotherPlayerFieldData::OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode)
    -> void
{
    NOT_BUILT_YET();
}
auto AvatarNpcFieldData::Initialize(const block_avatar_object_struct& info) -> void { NOT_BUILT_YET(); }
// The {} stands for the empty value of the return type: an empty Row here, and false, 0, a null
// pointer or an empty vector in other functions. YondelObjectData::Icon reads its person through
// OrEmpty, so an empty Row is a normal result.
auto BlockNpcFieldData::PersonData() const -> Row<PersonTableData> { NOT_BUILT_YET({}); }
auto BlockNpcFieldData::Initialize(const blockobject_struct& info) -> void { NOT_BUILT_YET(); }
auto CharacterFieldData::PersonData() const -> Row<PersonTableData> { NOT_BUILT_YET({}); }
auto CharacterFieldData::LoadAllMotion() -> void { NOT_BUILT_YET(); }
auto CharacterFieldData::GetAllMotionIds() const -> std::vector<MOTION_ID> { NOT_BUILT_YET({}); }
auto CharacterFieldData::SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode) -> void
{
    NOT_BUILT_YET();
}
auto CharacterFieldData::TakeBlockObject(const blockobject_struct& blockObject) -> void { NOT_BUILT_YET(); }
auto CharacterFieldData::UseRunningActions() -> void { NOT_BUILT_YET(); }
auto CharacterFieldData::Display(const DisplayedCharacter& character) -> void { NOT_BUILT_YET(); }
auto CharacterFieldData::ShowAvatarChange(std::uint64_t itemCode) -> void { NOT_BUILT_YET(); }
auto DisplayedCharacter::Data() const -> Row<CharacterData> { NOT_BUILT_YET({}); }
auto MobFieldData::Initialize(const blockobject_struct& info) -> void { NOT_BUILT_YET(); }
auto MobFieldData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) -> void
{
    NOT_BUILT_YET();
}
auto MobFieldData::SetChaseMode(bool on) -> void { NOT_BUILT_YET(); }
auto MobFieldData::OnRecycleState() -> void { NOT_BUILT_YET(); }
auto MobFieldData::Restart() -> void { NOT_BUILT_YET(); }
auto MobFieldData::OnUpdate() -> void { NOT_BUILT_YET(); }
auto MobPartObjectController::SetPart(YondelObjectData& objectData, std::uint32_t partsIndex, std::uint32_t socketIndex)
    -> void
{
    NOT_BUILT_YET();
}
auto MobPartObjectController::SetParent(YondelObjectData* parentObjectData) -> void { NOT_BUILT_YET(); }
auto MobPartObjectController::OnResetModel() -> void { NOT_BUILT_YET(); }
auto MobPartObjectController::Refrection() -> void { NOT_BUILT_YET(); }
auto MobPartObjectController::OnUpdate() -> void { NOT_BUILT_YET(); }
auto NpcFieldData::Initialize(const blockobject_struct& info) -> void { NOT_BUILT_YET(); }
auto NpcFieldData::Reset() -> void { NOT_BUILT_YET(); }
auto NpcFieldData::UpdateDisplayQuest() -> void { NOT_BUILT_YET(); }
auto NpcFieldData::StartWarpPointOpenAction() -> void { NOT_BUILT_YET(); }
auto NpcFieldData::GetInventoryOverridePersonData(std::uint32_t series) -> Row<PersonTableData> { NOT_BUILT_YET({}); }
auto NpcFieldData::Costume() const -> Row<PersonTableData> { NOT_BUILT_YET({}); }
auto NpcFieldData::FollowQuests(bool follows) -> void { NOT_BUILT_YET(); }
auto NpcFieldData::SetUpYondelPost() -> void { NOT_BUILT_YET(); }
auto NpcFieldData::IdleWith(std::uint32_t actionId) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::Initialize(const field_self_playerinformation_struct& info) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::UpdateInformation(const field_self_playerinformation_struct& info) -> void
{
    NOT_BUILT_YET();
}
auto SelfPlayerFieldData::SetCharaData(Row<CharacterData> characterData, std::uint64_t costumeCode) -> void
{
    NOT_BUILT_YET();
}
auto SelfPlayerFieldData::OnUpdateAvatar(const characterinformation_struct& characterInfo, std::uint64_t itemcode)
    -> void
{
    NOT_BUILT_YET();
}
// RequestEmotion in self_player.cpp calls this directly with a subtarget of 0 before it tells the
// server, so the player's own emotion doesn't depend on a reply.
auto SelfPlayerFieldData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) -> void
{
    NOT_BUILT_YET();
}
auto SelfPlayerFieldData::SetBlock(std::uint32_t blockId) -> void { NOT_BUILT_YET(); }
// A plain function that returns a Routine, not a coroutine, since its body has no co_return. That
// is why the macro can stand here directly, while CreateAreaBlockNpc has to wrap it.
auto SelfPlayerFieldData::RemakePlayerCharacter() -> Routine { NOT_BUILT_YET({}); }
// Both SendObjectMoveRequest and SendObjectMoveStopRequest in self_player.cpp return at once when
// this is false. A stop then reaches neither the server nor the character's own controller.
auto SelfPlayerFieldData::IsSendMoveEnable() const -> bool { NOT_BUILT_YET({}); }
auto SelfPlayerFieldData::CanPlayColosseum() const -> bool { NOT_BUILT_YET({}); }
auto SelfPlayerFieldData::GetChangeStaffExpiredTime() const -> std::uint64_t { NOT_BUILT_YET({}); }
// UpdateTotalBattlePower compares this with the power of the active party, and treats a difference
// as the sign that the total must be recalculated.
auto SelfPlayerFieldData::PartyBattlePower() -> std::uint32_t { NOT_BUILT_YET({}); }
// Called when PartyBattlePower differs from the active party's power. Unless the two agree
// afterwards, the next UpdateTotalBattlePower finds the same difference and refreshes the name
// plates again.
auto SelfPlayerFieldData::RecalculationTotalBattlePower() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::SetYondelExp(std::uint32_t exp) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::YondelLevelData() const -> Row<YondelLevelTableData>
{
    // The row is found from the experience in YondelInfo at the time of the call, so no separately
    // stored level has to be kept in step. CreateSelfYondel passes new information to
    // SetYondelInfo before it does anything else with the yondel.
    return DatabaseAsset::GetInstance().GetYondelLevelData(YondelInfo.exp);
}
auto SelfPlayerFieldData::YondelLevel() const -> std::uint32_t { NOT_BUILT_YET({}); }
auto SelfPlayerFieldData::SetVisible(bool visible) -> void { NOT_BUILT_YET(); }
// FieldManager::SetEnableSelfCollider forwards to this, and skips the call when there is no player
// character.
auto SelfPlayerFieldData::SetColliderEnable(bool enable) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::OnTouchCharacter(FieldObjectData& target) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::OnUntouchCharacter(FieldObjectData& target) -> void { NOT_BUILT_YET(); }
// CreateAreaBlockSelf calls this only after the model has been reported as made, and before the
// character gets its layer and start position.
auto SelfPlayerFieldData::UpdateWeaponDatas() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::SwitchSlotShowState(std::size_t slotIndex, bool isShow) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::ShowSlotForced() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::UpdateSlotShowState() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::OnUpdate() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::OnDisable() -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::OnChangeState(OBJECT_STATE state) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::UpdateFall(float delta) -> void { NOT_BUILT_YET(); }
auto SelfPlayerFieldData::CheckGrounded() const -> bool { NOT_BUILT_YET({}); }
auto SelfPlayerFieldData::UpdateHiddenColliders(float delta) -> void { NOT_BUILT_YET(); }
// The master is a reference, so a servant can't be initialized without one. CreateServant
// therefore tests its owner again after loading and before it makes the servant.
auto ServantFieldData::Initialize(const characterinformation_struct& info, FieldObjectData& master) -> void
{
    NOT_BUILT_YET();
}
auto ServantFieldData::OnUpdateAvatar(const characterinformation_struct& info, std::uint64_t itemcode) -> void
{
    NOT_BUILT_YET();
}
auto ServantFieldData::TakeCharacter(const characterinformation_struct& info) -> void { NOT_BUILT_YET(); }
auto ServantMoveController::GetMasterLovPosition() const -> Vec3 { NOT_BUILT_YET({}); }
auto ServantMoveController::SetTraceStart() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::SetIdle(bool haveMaterial) -> void { NOT_BUILT_YET(); }
auto ServantMoveController::OnUpdate() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::Decide() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::TryTeleport() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::SearchMaterial() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::Step(float delta) -> Vec3 { NOT_BUILT_YET({}); }
auto ServantMoveController::PlayIdleMotion() -> void { NOT_BUILT_YET(); }
auto ServantMoveController::MoveHorizontally(Vec3 target) -> Vec3 { NOT_BUILT_YET({}); }
auto ServantMoveController::GravityDown(Vec3 from, Vec3 to, float delta) -> void { NOT_BUILT_YET(); }
auto ServantMoveController::Face(Vec3 direction) -> void { NOT_BUILT_YET(); }
// The serial matters later: UpdateSelfYondel compares YondelSerial with main_body_serial and
// rebuilds the yondel when they differ. A yondel with a wrong serial would be built anew at every
// update.
auto YondelFieldData::Initialize(
    Row<masterdata::YondelTableData> yondelTableData, std::uint32_t yondelLevel, std::uint32_t serial) -> void
{
    NOT_BUILT_YET();
}
auto YondelFieldData::PersonData() const -> Row<PersonTableData> { NOT_BUILT_YET({}); }
auto YondelFieldData::LoadAllMotion() -> void { NOT_BUILT_YET(); }
auto YondelFieldData::SetYondelBody(SceneObject* baseModel) -> void { NOT_BUILT_YET(); }
auto YondelMoveController::SetWarpPosition(Vec3 point) -> void { NOT_BUILT_YET(); }
auto YondelMoveController::RequestWarpAction() -> Routine { NOT_BUILT_YET({}); }
auto YondelMoveController::OnUpdate() -> void { NOT_BUILT_YET(); }
auto YondelMoveController::SearchCharacterInTheWay() -> void { NOT_BUILT_YET(); }
auto YondelMoveController::Follow(float delta) -> void { NOT_BUILT_YET(); }
auto YondelMoveController::StepAside(float delta) -> void { NOT_BUILT_YET(); }
auto YondelMoveController::WalkToward(Vec3 point, float delta) -> void { NOT_BUILT_YET(); }
auto YondelMoveController::OverGround(Vec3 point, float distanceValue) -> Vec3 { NOT_BUILT_YET({}); }
// Defaulted here and not in the header, because the helper classes are complete types at this
// point. A member that owns such a class through unique_ptr needs the complete type to delete it.
FieldManager::FieldManager() = default;
FieldManager::~FieldManager() = default;
auto FieldManager::InitializeManager() -> void { NOT_BUILT_YET(); }
auto FieldManager::FinalizeManager() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnUpdate() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnInitializeAreaImmediatelyFollowing() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnInitializeArea() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnInitializeAreaLoadEnd() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnFinishInitializeArea() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnAreaBlockChange() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnBlockMove(std::uint32_t block) -> void { NOT_BUILT_YET(); }
auto FieldManager::OnFinishAreaBlockChange() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnFinalizeArea() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnInitializeBattleImmediatelyFollowing() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnClearGameCaches() -> void { NOT_BUILT_YET(); }
auto FieldManager::ShowInformationWindow() -> void { NOT_BUILT_YET(); }
auto FieldManager::SetCharacterRootScale(Vec3 scale) -> void { NOT_BUILT_YET(); }
auto FieldManager::SetCharacterRootLocalPosition(Vec3 position) -> void { NOT_BUILT_YET(); }
// Returns null for an unknown id. CreateSelfPlayer relies on this: it compares the result with
// Self, and an unknown id can't match an existing character.
auto FieldManager::GetFieldData(std::uint32_t objectId) const -> FieldObjectData*
{
    // Uses find because the function is const, and because operator[] would add an empty entry for
    // an unknown id.
    const auto found = CharacterList.find(objectId);
    // Hands out a plain pointer that doesn't own the object. Code that keeps it beyond the current
    // call or across a co_await should store it in a Ref, as the loader does with its owners.
    return found == CharacterList.end() ? nullptr : found->second.Get();
}
auto FieldManager::GetMobFieldData(std::uint32_t npcIndex) const -> MobFieldData* { NOT_BUILT_YET({}); }
auto FieldManager::GetNearYondelPost(Vec3 origin) const -> Row<WarpPointData> { NOT_BUILT_YET({}); }
auto FieldManager::CreateAreaBlockSelf(field_self_playerinformation_struct info) -> RoutineOf<bool>
{
    // A coroutine may not contain a plain return. The macro therefore runs in a lambda of its own,
    // where a return leaves only the lambda, and the coroutine goes on to its co_return.
    [] { NOT_BUILT_YET(); }();
    // The result tells whether the player's character was created. In self_player.cpp it is false
    // only if the character vanished or its model couldn't be made.
    co_return true;
}
// CreateAreaBlockSelf in self_player.cpp waits frame by frame until onLoaded is called or the
// character is gone, so an outcome that is never reported would keep it waiting.
auto FieldManager::CreateSelfPlayer(const field_self_playerinformation_struct& info, std::function<void(bool)> onLoaded,
    bool waitLoad) -> SelfPlayerFieldData&
{
    // The function returns a reference, which {} can't provide, so the present character is named
    // instead. This needs Self to be set.
    NOT_BUILT_YET(*Self);
}
auto FieldManager::CreateSelfYondel(field_self_yondel_information_struct info) -> RoutineOf<Ref<YondelFieldData>>
{
    [] { NOT_BUILT_YET(); }();
    // The nullptr becomes an empty Ref. Callers have to expect it, because the loader also gives
    // null when the yondel can't be made or the setting forbids it.
    co_return nullptr;
}
// The vector is taken by value, since a coroutine may run on after the caller's own vector is
// gone. CreateAreaBlockAnotherPlayer isn't a coroutine and can take a const reference.
auto FieldManager::CreateAreaBlockNpc(std::vector<blockobject_struct> objects, Vec3 rangeTarget, bool isAdvent)
    -> Routine
{
    [] { NOT_BUILT_YET(); }();
    // This co_return is what makes the function a coroutine. Without it there would be no
    // coroutine keyword in the body, and a Routine would have to be returned in the ordinary way.
    co_return;
}
auto FieldManager::CreateAreaAvatarNpc(std::vector<block_avatar_object_struct> avatars) -> Routine
{
    [] { NOT_BUILT_YET(); }();
    co_return;
}
auto FieldManager::CreateAreaBlockAnotherPlayer(const std::vector<field_another_playerinformation_struct>& players)
    -> void
{
    NOT_BUILT_YET();
}
// GetFieldData finds only what is in CharacterList, so a character that isn't entered there can't
// be looked up by its id. CreateSelfPlayer enters the player's character as its last step, after
// Self, SelfObjectID and SelfTeamID are set.
auto FieldManager::AddCharacterList(std::uint32_t objectId, FieldObjectData& data) -> void { NOT_BUILT_YET(); }
// The id is that of the owner, not of the yondel. BuildYondel calls DestroyYondel with the same id
// just before, so an owner has one yondel at a time.
auto FieldManager::AddYondelList(std::uint32_t ownerId, YondelFieldData& data) -> void { NOT_BUILT_YET(); }
// Filed under the owner's id as well. CreateServant looks for that id in ServantList before and
// after loading, and makes no second servant if it is found.
auto FieldManager::AddServantList(std::uint32_t ownerId, ServantFieldData& data) -> void { NOT_BUILT_YET(); }
auto FieldManager::SetPlayerLayer(std::uint32_t objectId) -> void { NOT_BUILT_YET(); }
auto FieldManager::SetMobLayer() -> void { NOT_BUILT_YET(); }
auto FieldManager::RequestDestoryCharacter(std::uint32_t objectId) -> void { NOT_BUILT_YET(); }
auto FieldManager::RequestDestoryCharacters(bool self, bool otherPlayer, bool mob, bool npc) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::BlockRemoveObject(std::uint32_t objectId) -> void { NOT_BUILT_YET(); }
// CreateSelfPlayer runs this before it decides whether the present character can be kept, so the
// deletions have to be finished when it returns.
auto FieldManager::UpdateRequestedDelete() -> void { NOT_BUILT_YET(); }
// The loader calls this before adding a new yondel whether or not the owner has one, so an owner
// without a yondel is a normal case.
auto FieldManager::DestroyYondel(std::uint32_t ownerId) -> void { NOT_BUILT_YET(); }
// ChangeServant calls this immediately before it starts CreateServant. If the owner's id were
// still in ServantList then, the new servant wouldn't be made.
auto FieldManager::DestroyServant(std::uint32_t ownerId) -> void { NOT_BUILT_YET(); }
auto FieldManager::DeleteFieldBlockObjectUI() -> void { NOT_BUILT_YET(); }
auto FieldManager::UseMobPoolManager() -> bool { NOT_BUILT_YET({}); }
auto FieldManager::GetPoolObject(std::uint64_t id) -> SceneObject* { NOT_BUILT_YET({}); }
auto FieldManager::StackPoolObject(std::uint64_t id, SceneObject& object) -> bool { NOT_BUILT_YET({}); }
auto FieldManager::FormationLeaderCharacterInfo() -> Shared<CharacterInventoryInfo> { NOT_BUILT_YET({}); }
auto FieldManager::GetCurrentLeaderInfo() -> Shared<CharacterInventoryInfo> { NOT_BUILT_YET({}); }
// An empty Row is an ordinary result, meaning that no leader skill applies. SpeedUp tests for it
// and then returns the factor from the boosts alone.
auto FieldManager::ActiveLeaderSkill() -> Row<LeaderSkillData> { NOT_BUILT_YET({}); }
auto FieldManager::UpdateBattlePower() -> void { NOT_BUILT_YET(); }
auto FieldManager::UpdateTotalBattlePower() -> void { NOT_BUILT_YET(); }
auto FieldManager::UpdateSlotShowState() -> void { NOT_BUILT_YET(); }
auto FieldManager::SetEnableSelfCollider(bool enable) -> void { NOT_BUILT_YET(); }
auto FieldManager::RequestEmotion(const EmotionTableData& emotionData) -> void { NOT_BUILT_YET(); }
auto FieldManager::ExitSpecialArea(std::function<void()> onNoAction) -> void { NOT_BUILT_YET(); }
// CreateSelfYondel takes a result other than null as a yondel to keep, and only renews its label.
// Null lets it go on to build a new one.
auto FieldManager::SelfYondelFieldData() const -> YondelFieldData* { NOT_BUILT_YET({}); }
auto FieldManager::YondelBodySerial() -> std::uint32_t
{
    // The manager is tested before its Self, so this can be called while no field exists. The
    // result is then 0, the same as when the player's character hasn't been created.
    return GetInstance() && GetInstance()->Self ? GetInstance()->Self->YondelInfo.main_body_serial : 0;
}
// Null if the player has no yondel, so callers must test the result before they use it.
auto FieldManager::YondelBodyInfo() -> Shared<YondelBodyInventoryInfo> { NOT_BUILT_YET({}); }
auto FieldManager::SendRequestYondelEquip(std::uint32_t serial) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendRequestYondelPartsEquip(const std::vector<setting_yondel_parts_struct>& requestParts) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::SendRequestYondelExterior(
    std::uint64_t bodyCode, std::uint64_t coverCode, const std::vector<equip_yondel_parts_struct>& requestParts) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::SendRequestYondelCover(std::uint64_t itemCode) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendRequestYondelPartsInvisbile(std::uint32_t serial, std::uint32_t invisible) -> void
{
    NOT_BUILT_YET();
}
// The targets are the points still ahead; the present position isn't among them, as
// self_player.cpp puts it in front itself. The speed is a factor on ActualMoveSpeed, not a speed
// of its own: 1 is the normal pace and 0.5 half of it.
auto FieldManager::SendObjectMoveRequest(YondelObjectData& objData, const std::vector<Vec3>& targets, float speed)
    -> void
{
    NOT_BUILT_YET();
}
// The shorter form stops the object where it stands, with its present position and yaw passed to
// the overload below.
auto FieldManager::SendObjectMoveStopRequest(YondelObjectData& objData) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendObjectMoveStopRequest(YondelObjectData& objData, Vec3 target, float afterRot) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::SelfMoveStop(bool clearSwipeInfo) -> void { NOT_BUILT_YET(); }
// In self_player.cpp this clears the automatic walk even if there is no character; only the stop
// request depends on Self.
auto FieldManager::SelfMoveStop(Vec3 target, float afterRot, bool clearSwipeInfo) -> void { NOT_BUILT_YET(); }
auto FieldManager::ForceSelfMoveStop(bool clearSwipeInfo) -> void { NOT_BUILT_YET(); }
// The client's half of a stop. It leaves the automatic walk and its quest id alone, so it isn't a
// substitute for SelfMoveStop.
auto FieldManager::ClSelfMoveStop(bool clearSwipeInfo) -> void { NOT_BUILT_YET(); }
auto FieldManager::AbortAutopilot() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnTapExpandMap(Vec3 worldPos, bool closeMapIfReachable) -> void { NOT_BUILT_YET(); }
auto FieldManager::InitializeInteractive() -> void { NOT_BUILT_YET(); }
auto FieldManager::FinalizeInteractive() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnUnableInteractiveFromEventSceneCommand(bool unable) -> void { NOT_BUILT_YET(); }
auto FieldManager::OnScreenTapped(SceneObject* ui, Vec2 position) -> void { NOT_BUILT_YET(); }
// ClSelfMoveStop calls this with true before it resets the controller. In the reverse order, the
// last step that ends a drag would start after the reset and keep the character moving.
auto FieldManager::ResetDraggedMoveInfo(bool isStop) -> void { NOT_BUILT_YET(); }
auto FieldManager::IsDirectMove() const -> bool { NOT_BUILT_YET({}); }
auto FieldManager::ShowMoveTargetMarkerEffect(Vec3 point) -> void { NOT_BUILT_YET(); }
auto FieldManager::DeleteMoveTargetMarkerEffect() -> void { NOT_BUILT_YET(); }
auto FieldManager::IsIdle() const -> bool { NOT_BUILT_YET({}); }
// May be null, when no character is focused. FieldTouches keeps the focused character in a Ref,
// and this returns a plain pointer, so the result shouldn't be stored for later frames.
auto FieldManager::FocusedCharacter() const -> FieldObjectData* { NOT_BUILT_YET({}); }
auto FieldManager::SetFocusedCharacter(FieldObjectData* character) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendBlockObjectTouch(FieldObjectData& toObject) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendBlockObjectTouchCore(FieldObjectData& toObject) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendBlockRectTouch(const BlockRectInfo& rectInfo) -> void { NOT_BUILT_YET(); }
auto FieldManager::SetBlockObjectTouchThrough() -> void { NOT_BUILT_YET(); }
auto FieldManager::IsSendBlockObjectTouch() const -> bool { NOT_BUILT_YET({}); }
// FieldTouches in field_touches.h counts as invincible while invincibleTime is greater than 0, so
// a timer at exactly 0 has already run out.
auto FieldManager::IsTouchInvincible() const -> bool { NOT_BUILT_YET({}); }
auto FieldManager::MakeFieldMaterialUI(const BlockRectInfo& rectInfo) -> void { NOT_BUILT_YET(); }
auto FieldManager::UpdateFieldMaterialUI(const BlockRectInfo& rectInfo) -> void { NOT_BUILT_YET(); }
auto FieldManager::VisitBattle(VisitMode mode) -> void { NOT_BUILT_YET(); }
auto FieldManager::SendBattleTeamRegulation(const battleformation_struct& team, std::uint32_t flag) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::SendBattleMemories(std::uint32_t memoriesCode, const battleformation_struct& team) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::SendAchievementCheckPlayIrregularDrama(std::uint32_t dramacode, std::uint32_t dramaindex) -> void
{
    NOT_BUILT_YET();
}
auto FieldManager::LeaveControl() -> void { NOT_BUILT_YET(); }
auto FieldManager::TakeControl() -> void { NOT_BUILT_YET(); }
auto FieldManager::DestoryCharacter(FieldObjectData& objectData) -> void { NOT_BUILT_YET(); }
auto FieldManager::ClearTrashObjects() -> void { NOT_BUILT_YET(); }
auto FieldManager::UpdateStackCheck(float delta) -> void { NOT_BUILT_YET(); }
auto FieldManager::UpdateCharacterView() -> void { NOT_BUILT_YET(); }
auto FieldManager::OnWarpPostAddNotify(const WarpPointData& data) -> void { NOT_BUILT_YET(); }
auto FieldObjectData::Initialize(const baseinformation_struct& info) -> void { NOT_BUILT_YET(); }
auto FieldObjectData::Reset() -> void { NOT_BUILT_YET(); }
auto FieldObjectData::NpcCode() const -> std::uint64_t { NOT_BUILT_YET({}); }
auto FieldObjectData::OnRecvEmotion(std::uint32_t emotioncode, std::uint32_t subtargetobjectid) -> void
{
    NOT_BUILT_YET();
}
auto FieldObjectData::StartIdleAction() -> void { NOT_BUILT_YET(); }
auto FieldObjectData::GetAllMotionIds() const -> std::vector<MOTION_ID> { NOT_BUILT_YET({}); }
// Not only for players: the loader also calls this for yondels and servants, right after they have
// been entered under their owner's id.
auto FieldObjectData::SetPlayerLayer() -> void { NOT_BUILT_YET(); }
auto FieldObjectData::SetMobLayer() -> void { NOT_BUILT_YET(); }
auto FieldObjectData::SetNpcLayer() -> void { NOT_BUILT_YET(); }
// The time is the moment of arrival, not a duration: SendObjectMoveRequest passes the object's
// NowTime plus the travel time. Its path begins with the present position, so the first point
// isn't a target. It also sets isClientMasterMove, except in offline mode.
auto RemoteObjectController::OnRecvMoveNotify(
    std::uint64_t time, const Path& positions, bool forceStateChange, bool isClientMasterMove) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::OnRecvMoveNotify(std::uint64_t time, const States& states, const Path& positions,
    bool forceStateChange, bool isClientMasterMove) -> void
{
    NOT_BUILT_YET();
}
// Here the time is a float, whereas OnRecvMoveNotify takes a 64-bit integer. The two must not be
// mixed: a float holds whole numbers exactly only up to 16777216, so 16777217 would already be
// rounded and a large time stamp would lose its precision.
auto RemoteObjectController::OnColosseumReplayMove(
    float moveTime, const States& states, const Path& positions, bool forceStateChange) -> void
{
    NOT_BUILT_YET();
}
// Also called for stops that start on the client. SendObjectMoveStopRequest passes the very value
// that it has sent to the server, so both sides end at the same point and angle.
auto RemoteObjectController::OnRecvMoveCancelNotify(const vector3_direction_struct& point) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnRecvTeleport(Vec3 position) -> void { NOT_BUILT_YET(); }
// Takes no end point, unlike OnRecvMoveCancelNotify. ClSelfMoveStop uses it to halt the player at
// once, and the end point follows separately with the stop request.
auto RemoteObjectController::ResetMoveAndRotate() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnSetUpStartPosition() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::StackMoveData(
    std::uint64_t moveTime, const States& states, const Path& positions, bool forceStateChange) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::StackReplayMoveData(
    float moveTime, const States& states, const Path& positions, bool forceStateChange) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::Renotify() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::ObjectID() const -> std::uint32_t { NOT_BUILT_YET({}); }
auto RemoteObjectController::OnRecvUseSkillNotify(const battle_skill_struct& skill, YondelObjectData* target) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::OnRecvSkillAction(const battle_skillaction_struct& skillAction, YondelObjectData* target)
    -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::OnRecvSkillRetarget(
    const battle_skillaction_struct& skillAction, YondelObjectData* target, std::uint64_t nextHitTime) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::RequestCancelSkill() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnRecvDamageNotify(const battle_damage_struct& damage) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnRecvConditionDamage(const battle_condition_damage_struct& damage) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::Dead(BattleObjectData& battleData, Vec3 targetPosition) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnStart() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnUpdate() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::State() -> ObjectStateController* { NOT_BUILT_YET({}); }
// The states and positions are taken by value, so the controller can keep them after the caller's
// lists are gone. An empty afterAngle says that no final angle is given, which differs from an
// angle of 0.
auto RemoteObjectController::StartPath(
    float moveTime, std::optional<float> afterAngle, States states, Path positions, bool force) -> void
{
    NOT_BUILT_YET();
}
auto RemoteObjectController::StartFineMove(Vec3 direction) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::WalkTo(const vector3_direction_struct& point) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::SetMoveTarget(std::size_t index) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::IsWalking() -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::IsLeftInTheAir() -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::UpdateBasicMove(float delta) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::UpdateFineMove(float delta) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::AdvanceFineMove(Vec3 position, float delta) -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::NextWayPoint() -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::ResetMove(Vec3 end) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::Arrive() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::IsStuck(Vec3 distances, float delta) -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::MovesByCollider() const -> bool { NOT_BUILT_YET({}); }
auto RemoteObjectController::StepToward(Vec3 position, float length) const -> Vec3 { NOT_BUILT_YET({}); }
auto RemoteObjectController::ApplyStep(Vec3 current, Vec3 next, float delta) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::MoveCollider(Vec3 current, Vec3 next) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::LeaveStepDown() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::GroundPoint(Vec3 point, bool setGroundInfo) -> Vec3 { NOT_BUILT_YET({}); }
auto RemoteObjectController::RayCastWaitTime() const -> float { NOT_BUILT_YET({}); }
auto RemoteObjectController::RequestMoveAction() -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::RequestNormalAction(bool isForceIdle) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::Enter(OBJECT_STATE wanted) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::UpdatePositionC2A(float delta) -> void { NOT_BUILT_YET(); }
auto RemoteObjectController::OnDamage(BattleObjectData& battleData, const Damage& damage) -> void { NOT_BUILT_YET(); }
// The caller owns the new state through the unique_ptr. The {} in the body is a null pointer.
auto ObjectStateBase::MakeObjectState(YondelObjectData& ownerData, OBJECT_STATE state)
    -> std::unique_ptr<ObjectStateBase>
{
    NOT_BUILT_YET({});
}
auto ObjectStateBase::GetObjectStatePriority(OBJECT_STATE id) -> int { NOT_BUILT_YET({}); }
auto ObjectStateBase::Restart(const ObjectStateExtend& extend) -> void { NOT_BUILT_YET(); }
auto ObjectStateBase::Update() -> void { NOT_BUILT_YET(); }
auto ObjectStateBase::ExistAction(std::uint32_t id) const -> bool { NOT_BUILT_YET({}); }
auto ObjectStateBase::PlayAction(std::uint32_t id) -> bool { NOT_BUILT_YET({}); }
auto ObjectStateBase::IsPlayingAction(std::uint32_t id) const -> bool { NOT_BUILT_YET({}); }
auto ObjectStateBase::KeepPlaying(std::uint32_t id) -> void { NOT_BUILT_YET(); }
auto ObjectStateBase::ChangeAction(std::uint32_t id) -> void { NOT_BUILT_YET(); }
auto ObjectStateBase::Delta() const -> float { NOT_BUILT_YET({}); }
auto ObjectStateBase::SmoothDelta() const -> float { NOT_BUILT_YET({}); }
// StateCtrl is dereferenced without a test, so the owner must have its controller before a state
// calls this.
auto ObjectStateBase::Controller() const -> ObjectStateController& { return *owner.StateCtrl; }
// Both are defaulted where object_state_base.h is included and ObjectStateBase is complete. A
// unique_ptr to a state, as MakeObjectState returns it, can't be destroyed with an incomplete
// type.
ObjectStateController::ObjectStateController() = default;
ObjectStateController::~ObjectStateController() = default;
auto ObjectStateController::Restart() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnRecycleState() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::RequestState(OBJECT_STATE id, ObjectStateExtend extend) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::ForceChangeStateAndUpdate(OBJECT_STATE id, ObjectStateExtend extend) -> void
{
    NOT_BUILT_YET();
}
auto ObjectStateController::RequestStateEnd(OBJECT_STATE id) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::RequestNormalAction() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnActiveStateRestart() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::UpdateActiveState() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::GetActiveState() const -> OBJECT_STATE { NOT_BUILT_YET({}); }
auto ObjectStateController::IsAppearing() const -> bool { NOT_BUILT_YET({}); }
auto ObjectStateController::CanChangeState(OBJECT_STATE now, OBJECT_STATE next) -> bool { NOT_BUILT_YET({}); }
auto ObjectStateController::OnResetModel() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnModelSwitch() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::HideStateCharacter(bool isHide) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::ResetTransformCallback(const SceneObject& reset) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::IsMoving() const -> bool { NOT_BUILT_YET({}); }
auto ObjectStateController::SetFreeRotateAngle(float angle) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::IsRotating(float threshold) const -> bool { NOT_BUILT_YET({}); }
auto ObjectStateController::DirectRotate(float angle) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::DelayDirectRotate(float angle, float delay) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::UpdateFreeRotate(float delta) -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnCreate() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnStart() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnUpdate() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::OnFixedUpdate() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::PostStart() -> void { NOT_BUILT_YET(); }
auto ObjectStateController::UpdateState() -> void { NOT_BUILT_YET(); }
auto FieldObjectStateController::OnFinishOfDeadState() -> void { NOT_BUILT_YET(); }
auto ObjectRotator::Set(Vec3 axis, float anglePerSeconds) -> void { NOT_BUILT_YET(); }
auto ObjectRotator::Set(Quat turn) -> void { NOT_BUILT_YET(); }
auto ObjectRotator::OnUpdate() -> void { NOT_BUILT_YET(); }
auto YondelObjectData::Initialize() -> void { NOT_BUILT_YET(); }
auto YondelObjectData::SetPerson(const PersonTableData& person, float baseBodyRadius, Row<PersonTableData> costume)
    -> void
{
    NOT_BUILT_YET();
}
auto YondelObjectData::Icon() const -> std::optional<IconData>
{
    // OrEmpty replaces a missing person with an empty record, so the single test below covers both
    // a missing person and a person without an icon.
    const auto icon = OrEmpty(PersonData()).icon;
    // The icon is copied into the result, so callers don't hold on to the table's data.
    return icon ? std::optional(*icon) : std::nullopt;
}
auto YondelObjectData::IsDead() const -> bool { NOT_BUILT_YET({}); }
auto YondelObjectData::IsMoveByCollider() const -> bool { NOT_BUILT_YET({}); }
auto YondelObjectData::IsEventSceneHide() const -> bool { NOT_BUILT_YET({}); }
auto YondelObjectData::Position() const -> Vec3 { return transform.Position(); }
// The angle comes from the world rotation, so a turned parent is included. SelfMoveStop passes it
// on as the final angle, which lets the character keep facing the same way.
auto YondelObjectData::Yaw() const -> float { return transform.WorldAngles().y; }
// Falls back to the object's own transform as long as no collision root is set, so callers need no
// null test. The function is const but gives a transform that can be changed, and changing it in
// the fallback case moves the whole object.
auto YondelObjectData::CollisionRootTransform() const -> Transform&
{
    return collisionRoot ? *collisionRoot : transform;
}
// Null is allowed and brings back the object's own transform.
auto YondelObjectData::SetCollisionRootTransform(Transform* root) -> void { collisionRoot = root; }
auto YondelObjectData::SetVisible(bool visible) -> void { NOT_BUILT_YET(); }
auto YondelObjectData::OnResetModel(MotionController* motionCtrl) -> void { NOT_BUILT_YET(); }
auto YondelObjectData::OnModelSwitch(MotionController* motionCtrl) -> void { NOT_BUILT_YET(); }
auto YondelObjectData::ClearAttachedEffect() -> void { NOT_BUILT_YET(); }
// The array has a fixed size of two, so a missing weapon can show only as an empty Ref. Callers
// must test both entries.
auto YondelObjectData::GetWeapons() const -> std::array<Ref<WeaponController>, 2> { NOT_BUILT_YET({}); }
auto YondelObjectData::OnCreate() -> void { NOT_BUILT_YET(); }
auto YondelObjectData::OnDestroy() -> void { NOT_BUILT_YET(); }
auto YondelObjectData::SetLayer(int layer) -> void { NOT_BUILT_YET(); }
auto YondelObjectData::PassModelOn(MotionController* motionCtrl, bool isRebuilt) -> void { NOT_BUILT_YET(); }
Row<PersonTableData> PersonOfCostume(std::uint64_t) { NOT_BUILT_YET({}); }
// CreateAreaBlockSelf calls this when the model is ready, and before it creates the yondel and the
// servant, so the player already stands in place when the followers get their positions.
void StartPositions::SetUpStartPosition(YondelObjectData&, const vector3_direction_struct&) { NOT_BUILT_YET(); }
// Only the yondel is passed, not its owner. BuildYondel calls this after it has entered the yondel
// under the owner's id, and before it makes the label.
void StartPositions::SetUpYondelPosition(YondelFieldData&) { NOT_BUILT_YET(); }
// The last step of CreateServant, after the servant has been added to the character root and to
// ServantList and has its layer.
void StartPositions::SetUpServantPosition(ServantFieldData&) { NOT_BUILT_YET(); }

} // namespace yondel
