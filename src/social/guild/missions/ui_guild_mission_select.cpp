/*
 * Presents seasons in two forms, as cells of a list and as banners on pages, and opens the info
 * window on a tap. Both forms store their mission through ShowMission, which the tap and the
 * banner's standing rely on later. Banners start with placeholders, and ShowStandings fills them
 * in when the standings are known, so Setup has to come first.
 */
#include "social/guild/missions/ui_guild_mission_select.h"

#include "masterdata/helpers/guild_table_helper.h"
#include "social/guild/guild_model.h"
#include "social/guild/missions/guild_mission_pictures.h"
#include "social/guild/missions/guild_mission_rewards.h"
#include "social/guild/missions/ui_guild_mission_info_window.h"
#include "ui/widget/paged_view.h"
#include "ui/widgets.h"

namespace yondel {

using namespace GuildMissionSeasonTableExtensions;

void GuildMissionView::ShowMission(Row<GuildMissionData> mission)
{
    missionData = mission;
    nameLabel->SetText(std::string(mission->name));
    scheduleLabel->SetText(ScheduleDateString(mission));
}

void GuildMissionView::OnClickInfo() { UIGuildMissionInfoWindow::Show(missionData); }

void UIGuildMissionSelectCell::SetUp(Row<GuildMissionData> mission)
{
    ShowMission(mission);
    missionDetaiLabel->SetText(std::string(mission->description));
    const DateTime now = GameTime::DateTimeNow();
    // Exactly one tag is shown. Both limits belong to the season: at the very start or end time it
    // counts as running.
    const bool isComing = now < InstantOf(mission->startTime), isOver = !isComing && now > InstantOf(mission->endTime);
    beforeEventTag->SetActive(isComing);
    inSessionTag->SetActive(!isComing && !isOver);
    afterEventTag->SetActive(isOver);
}

void UIGuildMissionSelect::Setup()
{
    GuildModel::SetRewardDetailBadgeInfoList();
    cells.Fill(uiTable, baseMissonSelectCell, GuildMissionSeasonTableHelper::GetDisplayableMissions(),
        &UIGuildMissionSelectCell::SetUp);
    EmptyListLabelObj->SetActive(cells.size() == 0);
}

void UIGuildMissionBanner::Setup(Row<GuildMissionData> mission)
{
    ShowMission(mission);
    SetBanner(mission, *background);
    SetItemIcon(mission, *pointIcon);
    UIUtility::SetActive(rankingLabel, GuildMissionRewards::IsRankingMission(mission));
    // Placeholders for no rank and no points, which remain if the standings have no entry for this
    // season.
    rankingLabel->SetText(GuildModel::GetRankingText(true, 0));
    pointLabel->SetText(GuildModel::GetPointText(true, 0));
}

void UIGuildMissionBanner::ShowStanding(const std::vector<event_ranking_list_struct>& standings)
{
    // Entries are matched by season, so their order and number may differ from those of the
    // banners.
    const auto own = std::ranges::find(standings, missionData->seasonId, &event_ranking_list_struct::event_id);
    if (own == standings.end()) return;
    rankingLabel->SetText(GuildModel::GetRankingText(own->rank == 0, own->rank));
    // An entry is enough to show the points, even with rank 0. The info window hides the guild's
    // points in that case.
    pointLabel->SetText(GuildModel::GetPointText(false, own->point));
}

UIGuildMissionBannerManager::UIGuildMissionBannerManager() = default;

void UIGuildMissionBannerManager::Setup(const std::vector<Row<GuildMissionData>>& missions, bool isMember)
{
    showMyGuild = isMember;
    emptyBanner->SetActive(missions.empty());
    UIUtility::SetActive(pageController, !missions.empty());
    banners.Fill(bannerRootContainer, bannerTemplate, missions, &UIGuildMissionBanner::Setup);
    // The pages refer to the scene objects of the banners, so they are collected anew after each
    // Fill.
    std::vector<Ref<SceneObject>> pages;
    for (const auto& banner : banners) pages.emplace_back(&banner->object);
    pageController->Initialize(pages);
}

void UIGuildMissionBannerManager::ShowStandings(const std::vector<event_ranking_list_struct>& standings)
{
    // Without a guild the banners keep their placeholders, whatever the standings contain.
    if (!showMyGuild) return;
    for (const auto& banner : banners) banner->ShowStanding(standings);
}

} // namespace yondel
