/*
 * Sends the colosseum menus' requests to the server and turns the replies into public state and
 * events that the menus read. Listen ties each reply to a handler; a handler stores what arrived,
 * raises its flag if it has one, then fires an event or updates the open menu. Rankings take two
 * steps: the open seasons arrive first, and the one matching the open menu triggers a second
 * request for its ranking. Deck edits go out as a draft in ColosseumFormationInfo, which a later
 * answer accepts or refuses. Static helpers reach the shared instance through
 * ColosseumManager::GetInstance and cope with its absence.
 */
#include "colosseum/colosseum_menu_services.h"

#include "boot/common_dialog_template.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/colosseum_model.h"
#include "colosseum/menus/rankings/ui_colosseum_season_reward.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "core/platform/network_quality.h"
#include "field/objects/field_manager.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/duel_table_helper.h"
#include "menus/game_menu/ui_game_menu.h"
#include "net/network_manager.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/colosseum.h"
#include "social/guild/ui_guild_window.h"
#include "story/quests/quest_model.h"
#include "ui/dialog/notices.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"

#include <set>

namespace yondel {

namespace {

namespace Kind = enum_colosseum_type;

/// Keeps only the first entry of each id.
std::vector<ColosseumRankingInventory> CreateRankListNew(const auto& entries, auto rowOf)
{
    // Rows keep the order in which the server listed them. With ids 5, 7, 5 the third insert into
    // `seen` reports false, so the result holds the first 5 and the 7.
    std::vector<ColosseumRankingInventory> rows;
    std::set<std::uint32_t> seen;
    for (const auto& entry : entries)
        if (ColosseumRankingInventory row = rowOf(entry); seen.insert(row.accountId).second)
            rows.push_back(std::move(row));
    return rows;
}

// Tells whether a season is of the type that the open menu shows. The type comes from the master
// data by season id, so a season without a row there belongs to no menu.
bool BelongsTo(const UIColosseumMenu& menu, const new_colosseum_season_struct& season)
{
    const auto row = NewDuelSeasonTableHelper::GetSeasonData(season.season_id);
    // The unary plus turns the enum into an integer, because std::cmp_equal doesn't accept enums.
    // It compares by value even if the two sides differ in signedness.
    return row && std::cmp_equal(row->colosseumType, +ColosseumManager::ConvertColosseumType(menu.MenuTypeData));
}

} // namespace

void ColosseumMenuServices::Listen()
{
    using Self = ColosseumMenuServices;
    Hear<&Self::RcvColosseumStamina, &Self::RcvColosseumRecoveryStamina, &Self::RcvOpenSeasonInfo,
        &Self::RcvGetSeasonRanking, &Self::RcvGetRewardSeasonInfo, &Self::RcvColosseumTeamInfo>();
    // A changed deck and a changed team name share one handler, since both are drafts of the same
    // formation and the result code is all that matters here.
    Hear<A2C_response_change_colosseum_team>([this](const auto& answer) { OnTeamsAnswered(answer.result); });
    Hear<A2C_response_colosseum_change_team_name>([this](const auto& answer) { OnTeamsAnswered(answer.result); });
}

void ColosseumMenuServices::RequestOpenMenu(MenuType type)
{
    // Each check applies to its own kind of menu, so a type of neither kind passes. A refusal
    // returns before the field or any window is touched.
    if ((IsColosseumKind(type) && !CanPlayColosseum()) || (IsDuelKind(type) && !CanPlayDuel()))
        return Tell("DIC_COLOSSEUMMENU_UNOPENED");
    FieldManager::ForceSelfMoveStop(false);
    OpenColosseumMenu(type);
}

void ColosseumMenuServices::OpenColosseumMenu(MenuType type)
{
    WindowManager::CreateAndOpen<&UIColosseumMenu::InitOpen>(type);
}

void ColosseumMenuServices::OpenGuildMenu()
{
    // Each window is opened from the callback of the one before it: game menu, then its main
    // window, then the guild window. The cast to a reference throws std::bad_cast if the window
    // isn't a UIGameMenu.
    WindowManager::ShowGameMenu([](WindowBase& menu) {
        dynamic_cast<UIGameMenu&>(menu).OpenMainWindow(
            [](WindowBase&) { WindowManager::CreateAndOpen<&UIGuildWindow::ToggleToInfo>(); });
    });
}

bool ColosseumMenuServices::CanPlayColosseum()
{
    // The flag has the opposite sense of the method: while it is set, the colosseum is closed.
    return !UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(UserFlagKey::IndexMenuFieldColosseum);
}

bool ColosseumMenuServices::CanPlayDuel() { return ColosseumModel::HasLearnedDuel(); }

Kind::type ColosseumMenuServices::ConvertColosseumType(MenuType type)
{
    switch (type) {
    case MenuType::Duel:
        return Kind::duel;
    case MenuType::Tutorial:
        return Kind::tutorial;
    case MenuType::ColosseumEvent:
        return Kind::colosseum_event;
    case MenuType::DuelEvent:
        return Kind::duel_event;
    // Every menu type not named above counts as the ordinary colosseum. A caller that must tell
    // such types apart has to check the kind first, as ColosseumModel::SeasonOf does.
    default:
        return Kind::colosseum;
    }
}

std::string ColosseumMenuServices::GetPointName(Kind::type type)
{
    if (type == Kind::guild) return TextOf("DIC_COLOSSEUMBATTLE_GUILDPOINT_NAME");
    // Order matches and duel events earn the same points as duels. Apart from the guild, all other
    // types, the tutorial included, fall to the colosseum's points.
    const bool isDuel = type == Kind::duel || type == Kind::ordermatch || type == Kind::duel_event;
    return TextOf(isDuel ? "DIC_COLOSSEUMMENU_DUEL_POINT_NAME" : "DIC_COLOSSEUMMENU_COLOSSEUM_POINT_NAME");
}

std::string ColosseumMenuServices::GetScoreName(Kind::type type)
{
    // Scores are split more finely than points: both event types have a score name of their own,
    // while an order match still shares that of the duel.
    switch (type) {
    case Kind::duel:
    case Kind::ordermatch:
        return TextOf("DIC_COLOSSEUMMENU_DUEL_SCORE_NAME");
    case Kind::duel_event:
        return TextOf("DIC_COLOSSEUMMENU_DUEL_EVENT_SCORE_NAME");
    case Kind::guild:
        return TextOf("DIC_COLOSSEUMBATTLE_CONTRIBUTEPOINT_NAME");
    case Kind::colosseum_event:
        return TextOf("DIC_COLOSSEUMMENU_COLOSSEUM_EVENT_SCORE_NAME");
    default:
        return TextOf("DIC_COLOSSEUMMENU_COLOSSEUM_SCORE_NAME");
    }
}

void ColosseumMenuServices::ClearWinMission(Kind::type type)
{
    constexpr std::uint32_t winColosseum = 37, winDuel = 38; // the ClearType of missions that need a win
    // Needed because the search below treats whatever isn't a duel as a colosseum win; without it,
    // an event or a tutorial could complete the colosseum's mission.
    if (type != Kind::colosseum && type != Kind::duel) return;
    const auto missions = QuestModel::Get().GetInfoByCategory(QuestCategory::mission);
    // Compares the ClearType of each mission and stops at the first match, so at most one mission
    // is completed per call.
    const auto found = std::ranges::find(missions, type == Kind::duel ? winDuel : winColosseum,
        [](const auto& mission) { return mission->ClearType(); });
    // The end check must come first, as there may be no such mission. A mission still in progress
    // sends nothing.
    if (found != missions.end() && ((*found)->IsRewardWaiting() || (*found)->IsCleared()))
        QuestModel::SendQuestClearRequest((*found)->Code());
}

void ColosseumMenuServices::RequestColosseumStamina() { Sender().Send(C2A_request_colosseum_stamina{}); }

void ColosseumMenuServices::RequestRecoveryColosseumStamina(std::uint32_t type)
{
    // The answer is handled in RcvColosseumRecoveryStamina, which then asks for the new stamina
    // values.
    SendAndWait<A2C_response_colosseum_recovery_stamina>(
        C2A_request_colosseum_recovery_stamina{type}, HasSpentStones());
}

bool ColosseumMenuServices::CanUseStoneStaminaRecovery(std::uint32_t type)
{
    // Takes the number of an enum_colosseum_type; both duel types give false.
    return type == Kind::colosseum || type == Kind::colosseum_event;
}

void ColosseumMenuServices::RcvColosseumStamina(const A2C_response_colosseum_stamina& answer)
{
    // One answer may cover several types. A type that isn't in it keeps its former stamina and
    // recovery time, and an entry of another type is ignored.
    for (const auto& entry : answer.staminainfo) {
        // Stamina and its recovery time are assigned as a pair, so the two values of a type come
        // from the same entry.
        const std::tuple told{entry.stamina, entry.recovery_at};
        if (entry.type == Kind::colosseum) std::tie(ColosseumStamina, ColosseumStaminaRecoveryTime) = told;
        if (entry.type == Kind::duel) std::tie(DuelStamina, DuelStaminaRecoveryTime) = told;
        if (entry.type == Kind::colosseum_event)
            std::tie(ColosseumEventStamina, ColosseumEventStaminaRecoveryTime) = told;
        if (entry.type == Kind::duel_event) std::tie(DuelEventStamina, DuelEventStaminaRecoveryTime) = told;
    }
    // Fired once after the whole list, so listeners see all the types updated together.
    OnRcvStaminaData();
}

void ColosseumMenuServices::RcvColosseumRecoveryStamina(const A2C_response_colosseum_recovery_stamina& answer)
{
    // The new amount isn't taken from this answer but requested anew, and reaches the menus
    // through RcvColosseumStamina. Too few stones get a text of their own; other failures go to
    // the common refusal dialog.
    if (answer.result == enum_result_state::success) return RequestColosseumStamina();
    if (answer.result == enum_result_state::error_less_item) return Tell("DIC_COLOSSEUMMENU_STONE_NOT_ENOUGH");
    CommonDialogTemplate::TellRefusal(answer.result);
}

void ColosseumMenuServices::RequestFieldMenuInvently()
{
    // The two replies arrive separately: this one raises IsGetSeasonData, and that for the teams
    // raises IsGetTeamData.
    Sender().Send(C2A_request_new_colosseum_open_season_info{});
    RequestTeamInfo();
}

void ColosseumMenuServices::RcvOpenSeasonInfo(const A2C_response_new_colosseum_open_season_info& answer)
{
    // Set before the menu is looked up, so code waiting for the seasons goes on even if the menu
    // has been closed meanwhile.
    IsGetSeasonData = true;
    auto* menu = WindowManager::GetWindow<UIColosseumMenu>();
    if (!menu) return;
    // Forgets the player's rank from the previous menu or season. Until the new ranking arrives,
    // GetRankingString reports that there is no data.
    RankingMyData.reset();
    RankingMyScore.reset();
    bool isHeld = false;
    for (const auto& season : answer.seasons) {
        // Must come before UpdatePointDisplay below, as the model's scores are read from the
        // seasons stored here.
        ColosseumModel::Get().SetRankInfo(season);
        if (!BelongsTo(*menu, season)) continue;
        // The lists aren't filled here: RcvGetSeasonRanking replaces them and fires
        // OnCompleteRcvRankingData when the answer comes.
        Sender().Send(C2A_request_new_colosseum_get_season_ranking{season.season_id});
        isHeld = true;
        break;
    }
    menu->UpdatePointDisplay(menu->MenuTypeData);
    // With a ranking on its way, the old lists stay until it replaces them, and completion is
    // reported then instead of now.
    if (isHeld) return;
    for (auto* list : {&AllRankingInventoryList, &FriendRankingInventoryList, &GuildRankingInventoryList})
        list->clear();
    OnCompleteRcvRankingData(); // no ranking was requested, so the lists stay empty
}

void ColosseumMenuServices::RcvGetSeasonRanking(const A2C_response_new_colosseum_get_season_ranking& answer)
{
    const auto player = [](const auto& one) {
        return ColosseumRankingInventory{one.account_id, one.rank, one.name, one.score, one.guild_name};
    };
    AllRankingInventoryList = CreateRankListNew(answer.totaluser, player);
    FriendRankingInventoryList = CreateRankListNew(answer.friend_, player);
    // For a guild's row, accountId holds the guild's id, so duplicates are dropped per guild, and
    // both name fields carry the guild's name.
    GuildRankingInventoryList = CreateRankListNew(answer.guild, [](const auto& one) {
        return ColosseumRankingInventory{one.guild_id, one.rank, one.guild_name, one.score, one.guild_name};
    });
    // From here on the optionals have values, even if the rank is 0, which GetRankingString tells
    // apart from an empty one.
    RankingMyData = answer.self.rank;
    RankingMyScore = answer.self.score;
    OnCompleteRcvRankingData();
}

std::string ColosseumMenuServices::GetRankingString()
{
    const auto& manager = ColosseumManager::GetInstance();
    // Three cases: an empty rank means that no ranking has arrived, 0 means outside the ranking,
    // and a number such as 12 is put into the format text.
    if (!manager || !manager->RankingMyData) return TextOf("DIC_COLOSSEUMMENU_NO_RANKIG_DATA");
    const std::uint32_t rank = *manager->RankingMyData;
    return rank == 0 ? TextOf("DIC_COLOSSEUMMENU_RANK_OUT") : TextOf("DIC_COLOSSEUMMENU_RANKING_FORMAT", rank);
}

std::string ColosseumMenuServices::GetRankingScoreString()
{
    const auto& manager = ColosseumManager::GetInstance();
    // Unlike the rank, a missing score isn't told apart from a score of zero: both give "0".
    return std::to_string(manager ? manager->RankingMyScore.value_or(0) : 0);
}

void ColosseumMenuServices::RequestRewardSeasonInfo()
{
    // Lowered before sending, so that a true flag means a reply to this request or a later one.
    // Without a network nothing is sent and it stays false.
    IsGetRewardSeasonDatas = false;
    // Empties the scores held by the model, which read as 0 until SetRankInfo stores seasons
    // again.
    ColosseumModel::Get().RefreshSeason();
    if (NetworkQualityComponent::CheckNetworkReachability())
        Sender().Send(C2A_request_new_colosseum_reward_season_info{});
}

void ColosseumMenuServices::RcvGetRewardSeasonInfo(const A2C_response_new_colosseum_reward_season_info& answer)
{
    IsGetRewardSeasonDatas = true;
    const auto* menu = IfOpen<UIColosseumMenu>();
    if (!menu) return;
    // Picks the first ended season that is of this menu's type and whose reward hasn't been
    // requested through this object yet.
    const auto ended = std::ranges::find_if(answer.seasons,
        [&](const auto& season) { return BelongsTo(*menu, season) && !claimedSeasons.contains(season.season_id); });
    // Several menus request the ended seasons, so this reply may come more than once.
    if (ended == answer.seasons.end() || WindowManager::IsActiveWindow(WindowIndex::ColosseumSeasonReward)) return;
    // The season is copied into the callback, because `answer` is a reference that needn't outlive
    // this handler.
    WindowManager::CreateAndOpen<UIColosseumSeasonReward>([season = *ended](UIColosseumSeasonReward& window) {
        window.PlaySeasonReward(season);
        const auto& manager = ColosseumManager::GetInstance();
        // Without a connection the reward is shown but not requested. The season then stays out of
        // claimedSeasons, so a later reply can offer it again.
        if (!manager || !NetworkManager::ExistSender() || !NetworkQualityComponent::CheckNetworkReachability()) return;
        Sender().Send(C2A_request_new_colosseum_get_reward{season.season_id});
        manager->claimedSeasons.insert(season.season_id);
    });
}

void ColosseumMenuServices::RequestTeamInfo() { Sender().Send(C2A_request_colosseum_team_information{}); }

void ColosseumMenuServices::UpdateTeamInfo(const ColosseumFormation& formation)
{
    // While a battle is being requested the decks must not change under it, so the edit is
    // dropped, not queued. RestartReqest or Refresh lifts the block.
    if (IsStopChangeTeam) return;
    IsRequestWaitting = true;
    ColosseumFormationInfo.Send(formation);
    Sender().Send(C2A_request_change_colosseum_team{formation.ActiveTeamId, formation.TeamStructs()});
}

void ColosseumMenuServices::SendTeamName(std::uint32_t teamId, const std::string& name)
{
    ColosseumFormation named = *ColosseumFormationInfo;
    // Team ids start at 1 and Team takes an index from 0, so id 1 gives Team(0). The edit is made
    // on a copy, which leaves the current formation alone if there is no such team.
    ColosseumFormationTeam* team = named.Team(static_cast<int>(teamId) - 1);
    if (!team) return;
    team->TeamName = name;
    ColosseumFormationInfo.Send(named);
    Sender().Send(C2A_request_colosseum_change_team_name{teamId, name});
    // Shows the new name at once, without waiting for the server. If it refuses, OnTeamsAnswered
    // fires the event again with the formation then held.
    OnCompleteRcvTeamInfo(named);
}

void ColosseumMenuServices::OnTeamsAnswered(std::uint32_t result)
{
    const bool isAccepted = result == enum_result_state::success;
    ColosseumFormationInfo.Answer(isAccepted);
    // After a success IsRequestWaitting stays up; it is lowered by RcvColosseumTeamInfo, when the
    // server's update of the decks arrives.
    if (isAccepted) return;
    OnCompleteRcvTeamInfo(*ColosseumFormationInfo); // after a refusal the server doesn't send the decks again
    IsRequestWaitting = false;
}

void ColosseumMenuServices::RcvColosseumTeamInfo(const A2C_update_colosseum_team& update)
{
    // The server's decks replace what was held. An active team id of 0 becomes 1, because ids
    // start at 1.
    ColosseumFormationInfo.Take({update.maxmember, std::max(update.active_team_id, 1u), update.teams});
    OnCompleteRcvTeamInfo(*ColosseumFormationInfo);
    IsRequestWaitting = false;
    IsGetTeamData = true;
}

} // namespace yondel
