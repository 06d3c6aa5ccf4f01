/*
 * Takes the player from a request for a battle, through the battle itself or a replay of one, back
 * to the field and its menus. A request stores its parameters in IDAndFlag and goes to the area
 * server. Once the battle server asks for them, PrepareConnection sends the same values on, so
 * they have to survive until then, and a refusal clears them. Leaving runs through the Finish
 * routine, which closes the recording before Remove destroys the battle and resets the shared
 * state. During a replay there is no battle server, so several functions branch on IsShowingReplay
 * before they send anything.
 */
#include "colosseum/colosseum_manager.h"

#include "boot/common_dialog_template.h"
#include "boot/game_main_object.h"
#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_notices.h"
#include "colosseum/replays/colosseum_replay_controller.h"
#include "core/game_time.h"
#include "core/platform/network_quality.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "field/scene/entry_steps.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "net/network_manager.h"
#include "net/replay.h"
#include "player/user_info_model.h"
#include "protocol/colosseum.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "social/chat/ui_chat_window.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

namespace Kind = enum_colosseum_type;

// Null while there is no network manager, so callers that can run at such a time test the result
// first.
Replay* Recorder() { return NetworkManager::GetInstance() ? &NetworkManager::GetInstance()->GetReplay() : nullptr; }

} // namespace

// The replay controller gets a reference to a manager that is still being built. Its constructor
// must not touch needsToReturnMenu, connecting or finishing, because they are declared after
// RootReplayController and don't exist yet.
ColosseumManager::ColosseumManager() : RootReplayController(std::make_unique<ColosseumReplayController>(*this)) {}

// Defined here because the header only forward-declares ColosseumBattle and
// ColosseumReplayController, and unique_ptr needs the complete types to delete them.
ColosseumManager::~ColosseumManager() = default;

void ColosseumManager::InitializeManager() { OnSetupReceiver(); }

void ColosseumManager::Listen()
{
    using Self = ColosseumManager;
    // This override hides the base class's version, so the menu services would hear nothing
    // without this call.
    ColosseumMenuServices::Listen();
    Hear<&Self::RcvConnect, &Self::RcvCreateDuelRoom, &Self::RcvJoinDuelRoom, &Self::PrepareConnection>();
    ColosseumNotices::HearAll(WhileHearing());
    if (const auto& field = FieldScene::GetInstance())
        Hear(field->OnLeavePlace, [this] {
            // A place that is left while the entry is still under way doesn't end the battle.
            if (Battle && !Battle->Entry.IsUnderWay()) Remove(); // the server has moved the player out of the battle
        });
}

void ColosseumManager::OnUpdate() { RootReplayController->ReplayUpdate(Scene::Current().time.delta); }

void ColosseumManager::FinalizeManager()
{
    // The leaving routine stops first, because it would otherwise go on to work with the battle
    // that is destroyed two lines below.
    finishing.Stop();
    connecting.End();
    Battle.reset();
    RemoveInstance();
    OnRemoveReceiver();
    if (Recorder()) Recorder()->ClearRecord();
}

void ColosseumManager::RefreshIDAndFlag()
{
    if (GetInstance()) GetInstance()->IDAndFlag.Refresh();
}

std::vector<Shared<CharacterInventoryInfo>> ColosseumManager::GetSelectDuelTeamInventoryList(std::uint64_t regulationId)
{
    if (!GetInstance()) return {};
    return GetInstance()->IDAndFlag.GetSelectDuelTeamInventoryList(regulationId);
}

void ColosseumManager::BeginRequest(
    Type type, std::uint32_t accountId, std::uint32_t towerLevel, const std::string& password)
{
    // Sets just these four values. Retry data, regulation and map are up to the calling request.
    IDAndFlag.SetColosseumType(type);
    IDAndFlag.TargetAccountID = accountId;
    IDAndFlag.TowerLevel = towerLevel;
    IDAndFlag.Password = password;
}

void ColosseumManager::DropRequest()
{
    IDAndFlag.Refresh();
    IsStopChangeTeam = IsForceShareAfterDuel = false;
    if (Recorder()) Recorder()->ClearRecord();
}

void ColosseumManager::OnRequestConnectionColosseum(std::uint32_t seasonId, Type type, std::uint32_t accountId,
    const std::string& message, std::uint32_t towerLevel, bool isLimitParam)
{
    // Without a connection nothing has been stored or sent yet, so there is no request to drop.
    if (!NetworkManager::ExistSender() || !NetworkQualityComponent::CheckNetworkReachability()) return RestartReqest();
    // Guild battles and battles against the computer have no season. The pointer is then null,
    // which makes isEventBattle false below and is why the regulation is read through OrEmpty.
    const auto season =
        type == Kind::guild || type == Kind::npcbattle ? nullptr : NewDuelSeasonTableHelper::GetSeasonData(seasonId);
    BeginRequest(type, accountId, towerLevel, "");
    // ReopenColosseumMenu repeats the request with these two values when the player chooses to
    // fight again.
    IDAndFlag.RetrySeasonId = seasonId;
    IDAndFlag.RetryIsLimitParam = isLimitParam;
    IDAndFlag.RegulationId = isLimitParam ? 1 : 0;
    IDAndFlag.isEventBattle = season && (type == Kind::colosseum_event || type == Kind::duel_event);

    UIChatWindow::CloseChatWindowCompletly(true);
    connecting.Begin([this] {
        RestartReqest();
        CommonDialogTemplate::TellSilence();
    });
    const auto kind = static_cast<std::uint32_t>(type);
    // Under this regulation the chosen team has to travel with the request. Other battles send the
    // same fields without it.
    if (OrEmpty(season).regulationType == std::uint32_t(NewDuelSeasonData::RegulationType::SelectDuel))
        Sender().Send(C2A_request_colosseum_connect_setteamdata{kind, accountId, message, IDAndFlag.SelectDuelTeam()});
    else
        Sender().Send(C2A_request_colosseum_connect{kind, accountId, message});
}

void ColosseumManager::RcvConnect(const A2C_response_colosseum_connect& answer)
{
    // Ends the wait whatever the result is. On success the stored values stay, because
    // PrepareConnection still has to send them to the battle server.
    connecting.End();
    if (answer.result == enum_result_state::success) return;
    DropRequest();
    if (answer.result == enum_result_state::error_colosseum_not_season) return Tell("DIC_COLOSSEUMMENU_HELD_PERIOD");
    CommonDialogTemplate::TellRefusal(answer.result);
}

void ColosseumManager::BeginDuelRoomRequest(const std::string& password, std::uint32_t towerLevel)
{
    // The opponent isn't known yet, hence account id 0. PrepareConnection takes the id from the
    // battle server's message for this type.
    BeginRequest(Kind::ordermatch, 0, towerLevel, password);
    IDAndFlag.PreviousPassword = password;
    // Decided when the room is requested, so a tournament that closes during the duel doesn't
    // change it.
    IsForceShareAfterDuel = GameSettingsHelper::IsDuelTornamentOpen(GameTime::DateTimeNow());
}

void ColosseumManager::OnRequestCreateDuelRoom(
    const std::string& password, std::uint32_t towerLevel, bool isLimitParam, std::uint32_t mapId)
{
    BeginDuelRoomRequest(password, towerLevel);
    IDAndFlag.SelectMapID = mapId;
    if (isLimitParam) IDAndFlag.RegulationId = 1;
    connecting.SendOrTell(C2A_request_create_duelroom{password});
}

void ColosseumManager::OnRequestJoinDuelRoom(const std::string& password, std::uint32_t towerLevel)
{
    BeginDuelRoomRequest(password, towerLevel);
    connecting.SendOrTell(C2A_request_join_duelroom{password});
}

// The area server only replies to these two requests when it refuses them.
void ColosseumManager::RcvCreateDuelRoom(const A2C_response_create_duelroom& answer)
{
    connecting.End();
    DropRequest();
    Tell(answer.result == enum_result_state::error_duelroom_password_already
             ? "DIC_COLOSSEUM_DUEL_ROOM_SAME_PASSWORD_CREATED"
             : "DIC_COLOSSEUM_DUEL_ROOM_FAILED_CREATE_ROOM");
}

void ColosseumManager::RcvJoinDuelRoom(const A2C_response_join_duelroom& answer)
{
    connecting.End();
    DropRequest();
    Tell(answer.result == enum_result_state::error_duelroom_password_nomatch
             ? "DIC_COLOSSEUM_DUEL_ROOM_NO_ROOM_SAME_PASSWORD"
             : "DIC_COLOSSEUM_DUEL_ROOM_FAILED_CONNECT_ROOM");
}

void ColosseumManager::PrepareConnection(const B2C_colosseum_initialize_prepare& message)
{
    const Type type = IDAndFlag.ColosseumType();
    // For duel rooms this is what ends the wait after a success, since the area server answers
    // only refusals.
    connecting.End();
    Sender().Send(C2B_request_colosseum_prepare_information{UserInfoModel::Get().AccountId,
        {.colosseum_type = static_cast<std::uint32_t>(type),
            .target_account_id = type == Kind::ordermatch ? message.targetaccountid : IDAndFlag.TargetAccountID,
            .towerrank = IDAndFlag.TowerLevel,
            .mapgroupid = IDAndFlag.SelectMapID,
            .password = IDAndFlag.Password,
            .regulation_id = IDAndFlag.RegulationId},
        message.worldinfo});
}

void ColosseumManager::OnRequestMatchingTime()
{
    if (!IsShowingReplay()) Sender().Send(C2B_request_colosseum_matching_time{});
}

void ColosseumManager::OnRequestMatchingCancel()
{
    // Cancelling a replay means leaving it, without sharing. In a real battle only the cancel
    // message goes out, and the battle object isn't removed here.
    IsForceShareAfterDuel = false;
    if (IsShowingReplay()) return OnRequestFinishingColosseum(false);
    Sender().Send(C2B_request_colosseum_matching_cancel{});
    needsToReturnMenu = true;
}

ColosseumBattle& ColosseumManager::Setup()
{
    // Destroys the old battle before the new one is built. With the assignment alone, both would
    // exist while the new constructor runs.
    Battle.reset();
    Battle = std::make_unique<ColosseumBattle>(IDAndFlag);
    return *Battle;
}

void ColosseumManager::Remove()
{
    finishing.Stop();
    Battle.reset();
    IDAndFlag.Refresh();
    RootReplayController->EndReplay();
    IsForceShareAfterDuel = false;
    if (Recorder()) Recorder()->FinishRecord(""); // drops the recording of a duel that never began
}

BattleObjectData* ColosseumManager::GetCreatedObjectData(std::uint32_t objectId)
{
    const ColosseumBattle* battle = ColosseumBattle::Current();
    return battle ? battle->RootInventoryController.GetRemoteCharacter(objectId) : nullptr;
}

colosseum_characterinformation_struct ColosseumManager::CharacterInformationOf(const BattleObjectData& objectData)
{
    // Units of another kind, for which the cast gives null, yield an empty struct.
    const auto* character = dynamic_cast<const ColosseumObjectData*>(&objectData);
    return character ? character->ColosseumCharacterData : colosseum_characterinformation_struct{};
}

std::uint32_t ColosseumManager::GetHonorPoint(Type type) const
{
    namespace Point = enum_pointitem_type;
    // The type is ignored in a replay. Otherwise both duel types use duel points, guild battles
    // use guild points, and the rest, duel rooms included, use honor.
    if (IsShowingReplay()) return IDAndFlag.PlayerInfo.honor;
    const bool isDuel = type == Kind::duel || type == Kind::duel_event;
    return ItemInventoryModel::Get().GetPossessionPoint(isDuel                ? Point::duel
                                                        : type == Kind::guild ? Point::guildpoint
                                                                              : Point::honor);
}

void ColosseumManager::OnRequestFinishingColosseum(bool doShareReplay)
{
    FieldScene& scene = *FieldScene::GetInstance();
    // A second request while the routine is still running is ignored, so the battle isn't finished
    // twice.
    if (finishing.Done()) finishing = scene.StartEntry(scene.InternalState(), Finish(doShareReplay));
}

Routine ColosseumManager::Finish(bool doShareReplay)
{
    // Read once at the start, because FinalizeReplay and Remove both act on the controller that
    // IsShowingReplay asks.
    const bool wasReplay = IsShowingReplay();
    if (wasReplay) RootReplayController->FinalizeReplay();
    needsToReturnMenu = true;
    Scene::Current().time.scale = 1; // a replay may be paused
    co_await EntrySteps::ShowLoading(EntrySteps::SceneType::Field, true);
    co_await NextFrame(); // the caller may be a window that is destroyed with the battle

    IDAndFlag.KeepColosseumStartDate = 0;
    // Has to come before Remove, which resets the start date and sharing flag used here and
    // discards a recording that is still open.
    if (!wasReplay && DoRecord(IDAndFlag.ColosseumType())) FinishRecording(doShareReplay);
    Remove();
    // After a real battle the battle server is asked to send the player back. After a replay the
    // area server is asked for fresh data instead.
    if (!wasReplay) co_return Sender().Send(C2B_request_return_area_server{});
    Sender().Send(C2A_request_initialize_data{});
    Sender().Send(C2A_request_guild_item_request_history{});
}

void ColosseumManager::FinishRecording(bool doShareReplay)
{
    Recorder()->FinishRecord(GetReplayFileName(IDAndFlag.ColosseumStartDate, IDAndFlag.PlayerInfo.account_id));
    Config::GetGameConfig().IsDuelStartOnece = true;
    // The exchange stands first so that the flag is cleared even if doShareReplay is true. In the
    // other order the short circuit would skip it.
    if (std::exchange(IsForceShareAfterDuel, false) || doShareReplay)
        IDAndFlag.KeepColosseumStartDate = IDAndFlag.ColosseumStartDate;
}

void ColosseumManager::ReopenColosseumMenu()
{
    const Type type = IDAndFlag.ColosseumType();
    needsToReturnMenu = false;
    FieldManager::ForceSelfMoveStop(false);
    // Clearing the flag while reading it makes one choice to fight again lead to one request.
    // Opponent, message and tower level aren't repeated but sent as 0 or empty.
    if (std::exchange(IDAndFlag.RetryFlag, false)) {
        ClearWinMission(type);
        ItemInventoryModel::Get().RequestItemInventory(2);
        return OnRequestConnectionColosseum(IDAndFlag.RetrySeasonId, type, 0, "", 0, IDAndFlag.RetryIsLimitParam);
    }
    if (type == Kind::guild) return OpenGuildMenu();
    // Finds the menu by converting each candidate and comparing, so a type that none of the four
    // converts to opens no menu.
    for (const MenuType menu : {MenuType::Colosseum, MenuType::Duel, MenuType::ColosseumEvent, MenuType::DuelEvent})
        if (ConvertColosseumType(menu) == type) OpenColosseumMenu(menu);
}

ColosseumManager::ErrorType ColosseumManager::OnRequestReplayColosseum(
    const std::string& fileName, Type type, std::uint64_t date)
{
    // Both error returns come before DropRequest, so a file that can't be played leaves the stored
    // request values alone. A missing recorder counts as a decoding error.
    auto records = Recorder() ? Recorder()->Decode(fileName) : std::nullopt;
    if (!records || records->empty()) return ErrorType::DecodeError;
    if (!Recorder()->CanPlayReplay()) return ErrorType::VersionError;
    // Must precede the assignments below, since it refreshes IDAndFlag. The decoded records are
    // held locally, so clearing the recorder doesn't affect them.
    DropRequest();
    RootReplayController->StartReplay(std::move(*records));
    IDAndFlag.SetColosseumType(type);
    // An unknown date, 0, never counts as an event. A date of 1600000000 is below 100000000000, so
    // BeganAt takes it as seconds and multiplies it by 1000 before the season is looked up.
    IDAndFlag.isEventBattle =
        date != 0 && type == Kind::duel_event && NewDuelSeasonTableHelper::GetNowSeason(BeganAt(date), type);
    return ErrorType::Success;
}

bool ColosseumManager::IsReplay() const { return RootReplayController->IsReplay(); }
bool ColosseumManager::IsShowingReplay() const { return IsReplay() || RootReplayController->IsDoneReplay(); }

bool ColosseumManager::DoRecord(Type type)
{
    // Nothing is recorded while a replay plays. Of the types, only those listed here are kept, so
    // battles against the computer and colosseum events leave no file.
    if (GetInstance() && GetInstance()->IsReplay()) return false;
    return type == Kind::duel || type == Kind::guild || type == Kind::duel_event || type == Kind::ordermatch;
}

std::string ColosseumManager::GetReplayFileName(
    int accessPoint, std::uint32_t worldId, std::uint64_t startTime, std::uint32_t accountId)
{
    // Access point and world id stand together without a separator. For access point 1, world 3,
    // start time 1600000000 and account 42, the part after the version is "_13_1600000000_42".
    return Format("{0:d8}_{1}{2}_{3}_{4}", GameSettingsHelper::ColosseumReplayVersion.Value(), accessPoint, worldId,
        startTime, accountId);
}

std::string ColosseumManager::GetReplayFileName(std::uint64_t startTime, std::uint32_t accountId)
{
    const auto* world = GameMainObject::SelectedWorld();
    // With no world selected both numbers become 0, so a name can still be formed.
    if (!world) return GetReplayFileName(0, 0, startTime, accountId);
    const auto point = GameMainObject::GetInstance()->SelectingAccessPoint->PointType;
    return GetReplayFileName(static_cast<int>(point), world->WorldId, startTime, accountId);
}

} // namespace yondel
