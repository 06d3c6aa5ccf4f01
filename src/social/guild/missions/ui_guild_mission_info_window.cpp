/*
 * Shows one season in two passes. Setup stores the mission, drops the data of the previous one,
 * draws the window without standings and asks the server for the ranking. OnRanking then stores
 * the reply, draws the same parts again and offers the tabs, and selecting a tab fills the list.
 * All of these steps share missionData, guildRankingData and members, so the fields must be set
 * before anything is drawn.
 */
#include "social/guild/missions/ui_guild_mission_info_window.h"

#include "core/platform/ui_web_view.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "menus/web_windows.h"
#include "modes/shared/ranking_list.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/quests.h"
#include "social/guild/guild_model.h"
#include "social/guild/missions/guild_mission_pictures.h"
#include "social/guild/missions/guild_mission_rewards.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/guild/ui_guild_window.h"
#include "social/profile/ui_user_information.h"
#include "story/quests/list/ui_quest_window.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {
namespace {

using GuildMissionRewards::IsRankingMission;
using UIUtility::SetActive;

// The ranks come from the server here, unlike those in MemberRows. The guild's id in the row lets
// a tap open the guild instead of a player.
RankingRows GuildRows(const std::vector<event_ranking_struct>& lines)
{
    RankingRows rows;
    for (const auto& line : lines)
        rows.push_back(RankingRow::OfGuild(line.rank, line.point, {line.guild_id, line.guild_name, line.flag_id}));
    return rows;
}

/// The server sends the members sorted by score, without ranks. Equal scores share a rank, as in 1, 2, 2, 4.
RankingRows MemberRows(const std::vector<event_guild_ranking_struct>& lines)
{
    RankingRows rows;
    for (const auto& line : lines) {
        const auto member = GuildModel::Get().GetGuildMember(line.account_id);
        // Comparing with the previous row is enough because the lines are sorted. Scores 900, 100,
        // 100, 50 get the ranks 1, 2, 2, 4: the row count goes on during a tie, so the next rank
        // skips ahead.
        const bool isTie = !rows.empty() && rows.back().Score == line.score;
        rows.push_back({.Rank = isTie ? rows.back().Rank : static_cast<std::uint32_t>(rows.size() + 1),
            .Name = line.name,
            .Score = line.score,
            .AccountId = line.account_id,
            .AuthLevel = member ? member->AuthLevel : 0});
    }
    return rows;
}

/// The next reward; if all are reached, a step with the current points.
RewardStep NextOf(const std::vector<RewardStep>& steps, Row<GuildMissionData> mission, std::uint32_t points)
{
    // Relies on the marks set with the steps, so the order of the steps doesn't matter.
    if (const auto next = std::ranges::find_if(steps, &RewardStep::isCurrent); next != steps.end()) return *next;
    return {.title = TextOf("DIC_GUILD_MISSION_REWARD_PERSONAL_POINT_CONDITION", points),
        .isCleared = true,
        .pointItemCode = mission->itemCode};
}

bool HasBegun(Row<GuildMissionData> mission) { return GameTime::DateTimeNow() >= InstantOf(mission->startTime); }

} // namespace

UIGuildMissionInfoWindow::UIGuildMissionInfoWindow() = default;

// Window is the class's own alias for UIGuildMissionInfoWindow, so the mission goes to the Setup
// below.
void UIGuildMissionInfoWindow::Show(Row<GuildMissionData> mission)
{
    WindowManager::CreateAndOpen<&Window::Setup>(mission);
}

void UIGuildMissionInfoWindow::OnCreate()
{
    // The callback is connected once, but ShowTab reads the fields anew at each selection, so it
    // works for whichever season is set up.
    tabs.Connect(*this, {topThirtyTab, myGuildTab, guildMemberTab}, [this](Tab tab) { ShowTab(tab); });
}

void UIGuildMissionInfoWindow::OnAppear()
{
    Hear<&Window::OnRanking>();
    // Member rows set no GuildId, so a tap on them leads to the player's profile.
    Hear(ranking->OnTapRow, [](const RankingRow& row) {
        if (row.GuildId != 0)
            UIGuildDetailWindow::Show(row.GuildId);
        else
            UIUserInformation::Show(row.AccountId);
    });
}

void UIGuildMissionInfoWindow::Setup(Row<GuildMissionData> mission)
{
    missionData = mission;
    // The old standing has to go before ShowMission, or the new season would show it until the
    // reply arrives.
    guildRankingData = {};
    members.clear();
    ShowMission();
    // Hides the tabs and empties the list until the server has answered.
    OfferTabs(false);
    request.Send(C2A_request_event_ranking{.event_id = mission->seasonId});
    ClosePreviousWindow();
}

void UIGuildMissionInfoWindow::OnRanking(const A2C_response_event_ranking& reply)
{
    // Ends the waiting before the early return, so that it also ends when there is no mission to
    // show.
    request.End();
    if (!missionData) return;
    const UserInfoModel& player = UserInfoModel::Get();
    guildRankingData = reply.event_ranking;
    // Without member lines the player becomes the single row, with the reply's total as score. A
    // total of 2000 thus counts as 2000 points of their own.
    members = reply.guild_ranking.empty() ? MemberRows({{player.AccountId, player.Name, guildRankingData.total_point}})
                                          : MemberRows(reply.guild_ranking);
    ShowMission();
    OfferTabs(true);
}

const RankingRow* UIGuildMissionInfoWindow::GetMyRankingInfo() const
{
    // Members are searched for the player's own row; for a player without a guild the first row is
    // taken. The result points into members, so it must not be kept when a new reply or Setup
    // changes them.
    const auto own =
        GuildModel::Get().SelfGuildMemberInfo() ? std::ranges::find_if(members, &RankingRow::IsOwn) : members.begin();
    return own == members.end() ? nullptr : &*own;
}

std::uint32_t UIGuildMissionInfoWindow::OwnPoints() const
{
    const RankingRow* own = GetMyRankingInfo();
    return own ? static_cast<std::uint32_t>(own->Score) : 0;
}

// Runs before and after the reply, so everything called from here must cope with rank 0 and an
// empty member list.
void UIGuildMissionInfoWindow::ShowMission()
{
    missionNameLabel->SetText(std::string(missionData->name));
    missionDateLabel->SetText(GuildMissionSeasonTableExtensions::ScheduleDateString(missionData));
    missionDetaiLabel->SetText(std::string(missionData->description));
    howToButton->SetEnabled(HasBegun(missionData));
    // The badge stays until the player has opened the reward details of this season, which sets
    // the flag.
    rewardBadge->SetVisible(!GuildModel::GetRewardDetailCheckFlag(missionData->seasonId));
    searchButton->SetActive(!GuildModel::Get().IsBelongingGuild());
    ShowStanding();
    ShowRewards();
}

void UIGuildMissionInfoWindow::ShowStanding()
{
    // An unranked guild has its points shown as missing too. The player's points depend on having
    // a row, so a score of 0 with a row still counts as a score.
    const bool isUnranked = guildRankingData.rank == 0;
    guildCurrentRankingLabel->SetText(GuildModel::GetRankingText(isUnranked, guildRankingData.rank));
    guildEventPointLabel->SetText(GuildModel::GetPointText(isUnranked, guildRankingData.total_point));
    myEventPointLabel->SetText(GuildModel::GetPointText(!GetMyRankingInfo(), OwnPoints()));
    for (const auto& icon : pointIcons) GuildMissionSeasonTableExtensions::SetItemIcon(missionData, *icon);
}

void UIGuildMissionInfoWindow::ShowRewards()
{
    using namespace GuildMissionRewards;
    const std::uint32_t total = guildRankingData.total_point;
    const auto steps = IsRankingMission(missionData) ? ForRank(missionData, guildRankingData.rank)
                                                     : ForGuildPoints(missionData, total);
    // In a ranking, no current step means that the rank earns no reward. In a season for points it
    // can mean that all steps are reached, so the cell stays and NextOf supplies a cleared step.
    const bool getsNothing = IsRankingMission(missionData) && std::ranges::none_of(steps, &RewardStep::isCurrent);
    noRewardRankingRoot->SetActive(getsNothing);
    SetActive(guildRewardCell, !getsNothing);
    guildRewardCell->Draw(NextOf(steps, missionData, total));
    // The steps don't go through AsLadder, so the next reward is also shown outside of the season.
    personalPointRewardCell->Draw(NextOf(ForOwnPoints(missionData, OwnPoints()), missionData, OwnPoints()));
}

void UIGuildMissionInfoWindow::OfferTabs(bool hasAnswer)
{
    const bool hasTabs = hasAnswer && HasBegun(missionData), isRanking = IsRankingMission(missionData);
    const bool isOver = GameTime::DateTimeNow() > InstantOf(missionData->endTime);
    // While the season runs, membership counts. After its end a row in the reply decides: a member
    // without one loses the tabs, while a player without a guild keeps them through the single
    // row.
    const bool takesPart = isOver ? GetMyRankingInfo() != nullptr : GuildModel::Get().IsBelongingGuild();
    SetActive(topThirtyTab, hasTabs && isRanking);
    SetActive(myGuildTab, hasTabs && isRanking && takesPart);
    SetActive(guildMemberTab, hasTabs && takesPart);
    guildPointRewardFilter->SetActive(hasTabs && !isRanking && !takesPart);
    // Cleared in any case, since no tab is selected below when there are no tabs, and old rows
    // would remain.
    ranking->Clear();
    myRankLabel->SetText("");
    // A ranking opens on the player's guild if they take part, otherwise on the top list. Seasons
    // for points go to the members, even if that toggle is hidden.
    if (hasTabs) tabs.Select(!isRanking ? Tab::guildMember : takesPart ? Tab::myGuild : Tab::topThirty);
}

void UIGuildMissionInfoWindow::ShowTab(Tab tab)
{
    // Setup empties the members and each reply gives at least one row, so an empty list means that
    // there is no answer yet.
    if (members.empty()) return;
    const bool isMember = bool(GuildModel::Get().SelfGuildMemberInfo());
    pointPattern = TextOf("DIC_GUILD_MISSION_POINT_FORMAT");
    // Without a guild the member list holds just the player, so the own row isn't marked there.
    // The lists of guilds keep the mark.
    const RankingStyle style{.rankKey = "DIC_GUILD_MISSION_RANKING_FORMAT",
        .score = pointPattern,
        .marksOwn = isMember || tab != Tab::guildMember,
        .pointItemCode = missionData->itemCode};
    if (tab != Tab::guildMember) {
        ranking->Show(
            GuildRows(tab == Tab::topThirty ? guildRankingData.world_ranking : guildRankingData.guild_ranking), style);
        return myRankLabel->SetText(GuildModel::GetRankingText(guildRankingData.rank == 0, guildRankingData.rank));
    }
    ranking->Show(members, style);
    // The player's position in the list, even if equal scores give them a better rank.
    const RankingRow* own = isMember ? GetMyRankingInfo() : nullptr;
    // The row lies inside members, so the difference is its index. The third row has index 2 and
    // is shown as place 3.
    const auto place = own ? static_cast<std::uint32_t>(own - members.data()) : 0;
    myRankLabel->SetText(GuildModel::GetRankingText(!own, place + 1));
    if (own) ranking->ScrollTo(static_cast<int>(place));
}

void UIGuildMissionInfoWindow::OnClickHowTo()
{
    // Copes with a missing mission: season 0 becomes an empty parameter for the page.
    const std::uint32_t season = OrEmpty(missionData).seasonId;
    UIWebViewWindow::OpenWindow(
        UIWebView::GetUrl(UIWebView::UrlType::GuildMission, season != 0 ? std::to_string(season) : "", true));
}

void UIGuildMissionInfoWindow::OnClickRewardDetail()
{
    if (!missionData) return;
    // The flag keeps the badge hidden when the season is drawn again; the next line hides it at
    // once.
    GuildModel::SetRewardDetailCheckFlag(missionData->seasonId, true);
    rewardBadge->SetVisible(false);
    const auto own = std::ranges::find_if(members, &RankingRow::IsOwn);
    // Setup takes guild points, guild rank and own points in this order. All three have the same
    // type, so the compiler wouldn't notice a swap.
    WindowManager::CreateAndOpen<&UIGuildMissionRewardWindow::Setup>(missionData, guildRankingData.total_point,
        guildRankingData.rank, own == members.end() ? 0 : static_cast<std::uint32_t>(own->Score));
}

void UIGuildMissionInfoWindow::OnClickFeedMissionList()
{
    WaitUIProcessController::CloseWindowsWhenEventStart();
    WindowManager::CreateAndOpen<UIQuestWindow>([](UIQuestWindow& quests) {
        quests.Setup(UIQuestWindow::CategoriesMission, false, false);
        quests.ToggleToEvent();
    });
}

void UIGuildMissionInfoWindow::OnClickSearch()
{
    // The search is a tab of the guild window. If that isn't there, this window stays open.
    if (!UIGuildWindow::GetInstance()) return;
    UIGuildWindow::ToggleTo(UIGuildWindow::GuildTabType::Search);
    Close();
}

} // namespace yondel
