// The part of FieldManager for the player: creating and moving their character, and the player's team and yondel.
#include "field/objects/field_manager.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_notification_model.h"
#include "battle/formations/battle_power_utility.h"
#include "boot/game_main_object.h"
#include "characters/character_inventory_info.h"
#include "characters/models/character_object_root_controller.h"
#include "characters/models/field/field_player_characters.h"
#include "core/names.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/labels/field_labels.h"
#include "field/objects/manager/auto_move_watch.h"
#include "field/objects/manager/field_object_loader.h"
#include "field/objects/remote_object_controller.h"
#include "field/objects/start_positions.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "modes/dungeon_models.h"
#include "modes/enigma/enigma_manager.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "net/network_manager.h"
#include "net/vectors.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"

#include "engine/device_clock.h"
#include "engine/numbers.h"
#include "engine/scene_object.h"

namespace yondel {
namespace {

// Builds the player's character with its followers, and turns the player's moves, emotions and
// equipment changes into requests to the server. CreateAreaBlockSelf sets the order:
// CreateSelfPlayer fills Self, SelfObjectID and SelfTeamID, and the yondel and servant follow once
// the model is there. Self can be empty before that, so it is tested before use. Moves become a
// timed path for the character's RemoteObjectController, while a stop is both sent to the server
// and applied locally. Battle powers are reported only if there are any to update.
void ReportCharacterBattlePowers()
{
    C2A_request_update_character_battlepower report;
    // The two lists run in parallel: bp[i] is the power of the character serial[i].
    for (const auto& [serial, power] : BattlePowerUtility::GetUpdateCharacterBp()) {
        report.serial.push_back(serial);
        report.bp.push_back(power);
    }
    if (!report.serial.empty()) Sender().Send(report);
}

/// The factor by which boosts and the leader's skill increase the player's speed.
float SpeedUp(const std::vector<boost_struct>& boosts)
{
    using Boost = enum_boost_effect_type::type;
    constexpr std::uint32_t fasterInTheField = 207; // effect type of a leader skill
    // Boosts are added, not multiplied: two boosts of 0.2 and 0.1 give 1 + 0.2 + 0.1 = 1.3.
    float factor = 1;
    for (const boost_struct& boost : boosts) {
        if (boost.type == Boost::move_up || boost.type == Boost::zumbrel_buff_move_up ||
            boost.type == Boost::fortune_telling_move_up)
            factor += boost.value;
    }
    const auto skill = FieldManager::ActiveLeaderSkill();
    // The skill's value is a percentage while boosts are fractions. With a factor of 1.3, an
    // effectValue of 20 adds 0.2 and gives 1.5.
    return skill && skill->effectType == fasterInTheField ? factor + skill->effectValue / 100.0f : factor;
}

} // namespace

// Gives false, after reporting a load error, if the character vanishes or its model can't be made.
// A missing yondel or servant doesn't count as a failure.
RoutineOf<bool> FieldManager::CreateAreaBlockSelf(field_self_playerinformation_struct info)
{
    // Refers into the coroutine's own copy of info, so it stays valid across the waits below.
    baseinformation_struct& base = info.displayinfo.blockobject.baseinformatin;
    loader->TakeKeptPlace(base.objectid, base.position.position);
    // Empty means that no result has come yet, false that the model failed. It is shared with the
    // callback, which may still be called after this coroutine has ended.
    const auto hasModel = std::make_shared<std::optional<bool>>();
    const Ref<SelfPlayerFieldData> self = &CreateSelfPlayer(info, [hasModel](bool isMade) { *hasModel = isMade; });
    while (self && !*hasModel) co_await NextFrame();
    // If self exists here, the loop ended because a result came, so the second dereference is
    // valid.
    if (!self || !**hasModel) {
        FieldScene::OnLoadError("the player's model can't be made");
        co_return false;
    }
    self->UpdateWeaponDatas();
    self->SetPlayerLayer();
    StartPositions::SetUpStartPosition(*self, base.position.position);
    co_await CreateSelfYondel(info.yondelinfo);
    co_await loader->CreateServant(self, info.servantinfo);
    // The battle powers are sent to the server, so this is skipped when there is no sender.
    if (NetworkManager::ExistSender()) {
        UpdateBattlePower();
        ReportCharacterBattlePowers();
    }
    co_return true;
}

// Keeps the present character if it already has this object id, and calls onLoaded before
// returning. Otherwise a new one is built, and onLoaded receives true when the model is loaded or
// false if loading ends without a MotionCtrl.
SelfPlayerFieldData& FieldManager::CreateSelfPlayer(
    const field_self_playerinformation_struct& info, std::function<void(bool)> onLoaded, bool waitLoad)
{
    // Runs before the lookup, so that a character it removes can't be taken for the existing one.
    UpdateRequestedDelete();
    const std::uint32_t objectId = info.displayinfo.blockobject.baseinformatin.objectid;
    // Both tests matter: Self may belong to a different id, and the id may belong to a different
    // object.
    if (Self && Self.Get() == GetFieldData(objectId)) {
        SafeInvoke(onLoaded, true);
        return *Self;
    }
    FieldSelfPlayerCharacter builder(info);
    // WhileAlive guards the captured this, since loading may end after the manager is gone.
    const auto onNothingMoreToLoad = WhileAlive(*this, [this, onLoaded] {
        if (Self && !Self->MotionCtrl) SafeInvoke(onLoaded, false);
    });
    SceneObject& made =
        builder.MakePlayerCharacter(onNothingMoreToLoad, [onLoaded] { SafeInvoke(onLoaded, true); }, waitLoad);
    made.tag = TagName::Player;
    Self = made.Get<SelfPlayerFieldData>();
    Self->FacePatternPersonCode = builder.FacePatternPersonCode();
    Self->RemoteCtrl = &made.Need<RemoteObjectController>();
    characterRoot->AddSelfCharacter(made);
    // SendObjectMoveRequest recognises the player's character by this id when it applies boosts
    // and cancels a paused walk.
    SelfObjectID = objectId;
    SelfTeamID = Self->TeamId;
    AddCharacterList(objectId, *Self);
    return *Self;
}

RoutineOf<Ref<YondelFieldData>> FieldManager::CreateSelfYondel(field_self_yondel_information_struct info)
{
    return loader->CreateSelfYondel(std::move(info));
}

void FieldManager::UpdateSlotShowState()
{
    if (Self) Self->UpdateSlotShowState();
}
void FieldManager::SetEnableSelfCollider(bool enable)
{
    if (Self) Self->SetColliderEnable(enable);
}

// Requests during the cool-down are dropped, not queued. An emotion at uptime 10000 sets the limit
// to 11500, and a request at exactly 11500 is still ignored.
void FieldManager::RequestEmotion(const EmotionTableData& emotionData)
{
    constexpr TimeSpan cEmotionCoolTime{1500};
    if (!Self || DeviceUptime() <= emotionCoolTime) return;
    emotionCoolTime = DeviceUptime() + cEmotionCoolTime;
    // Played at once, without waiting for an answer from the server.
    Self->OnRecvEmotion(emotionData.emotionCode, 0);
    Sender().Send(C2A_request_blockobject_emotion{.objectid = Self->ObjectID, .emotioncode = emotionData.emotionCode});
}

// Asks before leaving. The question mentions that the party will be dissolved only in enigma mode
// with a party joined.
void FieldManager::ExitSpecialArea(std::function<void()> onNoAction)
{
    const bool endsParty = EnigmaModel::Get().IsNowEnigmaMode() && FieldPartyModel::Get().isJoiningParty();
    const char* key = endsParty ? "DIC_FIELD_DUNGEON_AREA_LEAVE_AND_PARTTY_DISSOLUTION_CONFIRM_MESSAGE"
                                : "DIC_FIELD_DUNGEON_AREA_LEAVE_CONFIRM_MESSAGE";
    // The mode is looked up when the player answers, not when the dialog opens. If none of the
    // three modes is active by then, nothing is sent.
    const auto leave = [] {
        if (InstanceDungeonModel::Get().IsNowInstanceDungeon())
            InstanceDungeonModel::Get().RequestInstanceDungeonExit();
        else if (WarModel::Get().IsNowWarMode())
            WarModel::Get().RequestExitWarArea();
        else if (EnigmaModel::Get().IsNowEnigmaMode() && EnigmaManager::GetInstance())
            EnigmaManager::GetInstance()->RequestEnigmaExit();
    };
    CommonDialogManager::Open_YesNo(
        TextOf(key, OrEmpty(FieldScene::GetCurrentBlockData()).blockName), leave, std::move(onNoAction));
}

// The player's team.

Shared<CharacterInventoryInfo> FieldManager::FormationLeaderCharacterInfo()
{
    const auto leader = InstanceDungeonModel::Get().GetInstanceDungeonLeaderInfo();
    return leader ? leader : GetCurrentLeaderInfo();
}

// Without a leader in the formation, the lookup is made with serial 0.
Shared<CharacterInventoryInfo> FieldManager::GetCurrentLeaderInfo()
{
    return ItemInventoryModel::Get().GetCharacterFromSerial(BattleFormationModel::Get().LeaderSerial().value_or(0));
}

// Null if there is no leader, the leader has no skill record, or the code has no row. Callers must
// test for that, as SpeedUp does.
Row<LeaderSkillData> FieldManager::ActiveLeaderSkill()
{
    const auto leader = FormationLeaderCharacterInfo();
    const auto skills = leader ? OrEmpty(leader->Data()).skill : nullptr;
    return skills ? LeaderSkillTableHelper::GetLeaderSkillData(skills->leaderSkillCode) : nullptr;
}

// The same profile is sent and kept in Self, so the two can't differ. It uses the sender, which
// CreateAreaBlockSelf checks for beforehand.
void FieldManager::UpdateBattlePower()
{
    const auto [serial, power] = BattlePowerUtility::GetCharacterBattlePowerForProfile();
    const battlepower_struct profile{.total = BattlePowerUtility::GetTotalBattlePowerForProfile(),
        .player = BattlePowerUtility::GetPartyBattlePowerForProfile(),
        .character = power,
        .characterserial = serial};
    Sender().Send(C2A_request_update_battlepower{profile});
    if (Self) Self->ProfileBP = profile;
    BattlePowerNotificationModel::Instance().UpdateEntity();
}

// Compares first, so that the name plates are refreshed only when the party's power has really
// changed.
void FieldManager::UpdateTotalBattlePower()
{
    if (!Self || Self->PartyBattlePower() == BattlePowerUtility::GetActivePartyBattlePower()) return;
    Self->RecalculationTotalBattlePower();
    labels->RefreshNamePlates();
}

// The player's yondel.

std::uint32_t FieldManager::YondelBodySerial()
{
    const auto& field = GetInstance();
    return field && field->Self ? field->Self->YondelInfo.main_body_serial : 0;
}

Shared<YondelBodyInventoryInfo> FieldManager::YondelBodyInfo()
{
    return HasYondel() ? ItemInventoryModel::Get().FindYondelBody(YondelBodySerial()) : nullptr;
}

// Only sends the request; the displayed yondel isn't touched here.
void FieldManager::SendRequestYondelEquip(std::uint32_t serial)
{
    Sender().Send(C2A_request_change_yondel_body{serial});
}
// Unlike the other yondel requests here, this one goes through SendAndWait with its response type.
void FieldManager::SendRequestYondelPartsEquip(const std::vector<setting_yondel_parts_struct>& requestParts)
{
    SendAndWait<A2C_response_set_yondel_parts>(C2A_request_set_yondel_parts{requestParts}, AnyUpdate);
}
void FieldManager::SendRequestYondelExterior(
    std::uint64_t bodyCode, std::uint64_t coverCode, const std::vector<equip_yondel_parts_struct>& requestParts)
{
    Sender().Send(C2A_request_equip_yondel_exterior{.body = bodyCode, .cover = coverCode, .parts = requestParts});
}
void FieldManager::SendRequestYondelCover(std::uint64_t itemCode)
{
    Sender().Send(C2A_request_change_yondel_cover{itemCode});
}
void FieldManager::SendRequestYondelPartsInvisbile(std::uint32_t serial, std::uint32_t invisible)
{
    Sender().Send(C2A_request_set_yondel_parts_invisibleflag{.item_serial = serial, .invisible = invisible});
}

// Moving characters.

void FieldManager::SendObjectMoveRequest(YondelObjectData& objData, const std::vector<Vec3>& targets, float speed)
{
    // Boosts, the leader's skill and the debug scale count only for the player's own character.
    const float own = objData.ObjectID == SelfObjectID ? SpeedUp(SelfBoosts) * ManagerInfo.DebugFieldSpeedScale : 1;
    const float pace = objData.ActualMoveSpeed() * speed * own;
    // Written as !(pace > 0) to reject NaN as well, which pace <= 0 would let through. A pace of
    // zero would break the division below.
    if (!objData.IsSendMoveEnable() || !objData.RemoteCtrl || targets.empty() || !(pace > 0)) return;
    // Any new move of the player cancels an automatic walk that is paused at a stop-over.
    if (objData.ObjectID == SelfObjectID) autoMove->CancelPausedWalk();
    // The path starts at the present position, so one target makes a path of two points.
    RemoteObjectController::Path path{c3sVector(objData.Position())};
    float length = 0;
    for (const Vec3 target : targets) {
        // Measured from the converted point in the path, so the length fits the path that is
        // handed over.
        length += glm::distance(s3cVector(path.back()), target);
        path.push_back(c3sVector(target));
    }
    objData.RemoteCtrl->OnRecvMoveNotify(
        objData.NowTime().AddSeconds(length / pace).time, path, true, !GameMainObject::IsOfflineMode());
}

void FieldManager::SendObjectMoveStopRequest(YondelObjectData& objData)
{
    SendObjectMoveStopRequest(objData, objData.Position(), objData.Yaw());
}

// The angle loses its fraction, so 90.7 is sent as 90. The controller gets the same rounded value
// as the server, which keeps both at the same end point.
void FieldManager::SendObjectMoveStopRequest(YondelObjectData& objData, Vec3 target, float afterRot)
{
    if (!objData.IsSendMoveEnable()) return;
    const vector3_direction_struct stop = c3sVectorDirection(target, TruncateTo<int>(afterRot));
    Sender().Send(C2A_request_move_stop{.objectid = objData.ObjectID, .position = stop});
    if (objData.RemoteCtrl) objData.RemoteCtrl->OnRecvMoveCancelNotify(stop);
}

// Stops the character on the client and sends no stop request itself; SelfMoveStop adds that.
void FieldManager::ClSelfMoveStop(bool clearSwipeInfo)
{
    if (!Self) return;
    // The drag must end first, because that makes the character take a last step.
    if (clearSwipeInfo) ResetDraggedMoveInfo(true);
    if (Self->RemoteCtrl) Self->RemoteCtrl->ResetMoveAndRotate();
}

// Does nothing without a character, while the overload with a target still clears the automatic
// walk.
void FieldManager::SelfMoveStop(bool clearSwipeInfo)
{
    if (Self) SelfMoveStop(Self->Position(), Self->Yaw(), clearSwipeInfo);
}

void FieldManager::SelfMoveStop(Vec3 target, float afterRot, bool clearSwipeInfo)
{
    ClSelfMoveStop(clearSwipeInfo);
    // Without this the automatic walk could set the character moving again after the stop.
    AutoMoveModel::Get().Clear(true);
    AutoMoveModel::Get().SetAutoQuestId(std::nullopt);
    IsBullCharge = false;
    if (Self) SendObjectMoveStopRequest(*Self, target, afterRot);
}

// For callers that have no manager at hand; does nothing if there is none.
void FieldManager::ForceSelfMoveStop(bool clearSwipeInfo)
{
    if (const auto& field = GetInstance()) field->SelfMoveStop(clearSwipeInfo);
}

} // namespace yondel
