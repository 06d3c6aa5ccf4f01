/*
 * Shows the rankings of one boss as rows or, for the players of a legendary boss, as team cells.
 * ShowDaily and ShowLegendary clear the panel, set the subject and select a tab, which leads to
 * RequestRanking. Replies are tied to the subject, so one for an earlier boss is dropped, and
 * those for a tab also check that it is still open.
 */
#include "modes/bosses/ui_boss_ranking_panel.h"

#include "modes/bosses/daily_boss_manager.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void UILegendaryBossAllPlayerScoreMemberCell::Set(const LegendaryBossRankingTeamMemberData& member)
{
    ShowPlayersName(guildNameLabel, member.GuildName);
    ShowPlayersName(playerNameLabel, member.PlayerName);
}

void UILegendaryBossAllPlayerScoreCell::Set(const std::optional<BossRankings::Team>& team)
{
    const BossRankings::Team shown = team.value_or(BossRankings::Team{});
    // ClearTime is in milliseconds: 125400 gives 125 seconds, shown as 2 minutes and 5 seconds.
    const std::uint64_t seconds = shown.ClearTime / 1000;
    SetTextKey(rankLabel, team ? bossRankingStyle.rankKey : bossRankingStyle.noRankKey, shown.Rank);
    clearTimeLabel->SetText(team ? TextOf("DIC_CMN_TIME_FORMAT2", seconds / 60, seconds % 60) : "");
    scoreLabel->SetText(team ? Format("{0:#,0}", shown.DamagePoint) : "");
    // Goes over the cells and not the members, so that a reused cell loses the names of a larger
    // team.
    for (std::size_t i = 0; i < memberCells.size(); ++i)
        memberCells[i]->Set(
            i < shown.TeamMemberData.size() ? shown.TeamMemberData[i] : LegendaryBossRankingTeamMemberData{});
}

void UIBossRankingPanel::OnCreate()
{
    tabs.Connect(*this, {playerTab, guildTab, friendTab}, [this](Tab tab) { RequestRanking(tab); });
}

void UIBossRankingPanel::Clear()
{
    subject.reset();
    ranking->Clear();
    ranking->HideOwn();
    SetActive(teamsRoot, false);
}

void UIBossRankingPanel::ShowDaily(std::uint32_t scheduleCode, RankRange ranks, bool keepsTab)
{
    Clear();
    // Must be set before a tab is selected, since RequestRanking returns without a subject. The
    // key is a schedule code here, but a boss code in ShowLegendary.
    subject.emplace(scheduleCode, false, ranks);
    // The own row is the same for all tabs, so it is requested here once and not in
    // RequestRanking.
    DailyBossManager::GetInstance()->rankings.daily.RequestOwn(scheduleCode,
        WhileAlive(*subject, [this](const RankingRows& own) { ranking->ShowOwn(own, bossRankingStyle); }));
    tabs.Select(keepsTab ? tabs.Current() : Tab::Player);
}

void UIBossRankingPanel::ShowLegendary(std::uint32_t bossCode)
{
    Clear();
    subject.emplace(bossCode, true, RankRange{});
    tabs.Select(Tab::Player);
}

void UIBossRankingPanel::RequestRanking(Tab tab)
{
    if (!subject) return;
    BossRankings& rankings = DailyBossManager::GetInstance()->rankings;
    // The guild and friend tabs of a legendary boss still use plain rows.
    const bool listsTeams = subject->isLegendary && tab == Tab::Player;
    ranking->Clear();
    SetActive(ranking, !listsTeams);
    SetActive(teamsRoot, false);
    // The player may have changed the tab before the reply arrives.
    if (listsTeams)
        return rankings.RequestLegendaryTeams(subject->key, subject->ranks,
            WhileAlive(*subject,
                [this](const std::vector<BossRankings::Team>& teams, const std::optional<BossRankings::Team>& own) {
                    if (tabs.Current() == Tab::Player) ShowTeams(teams, own);
                }));
    // Indexed by Tab, so the order must match that enum.
    constexpr RankingType types[] = {RankingType::User, RankingType::Guild, RankingType::Friend};
    (subject->isLegendary ? rankings.legendary : rankings.daily)
        .Request(
            types[int(tab)], subject->key, subject->ranks, WhileAlive(*subject, [this, tab](const RankingRows& rows) {
                if (tabs.Current() == tab) ranking->Show(rows, bossRankingStyle);
            }));
}

void UIBossRankingPanel::ShowTeams(
    const std::vector<BossRankings::Team>& teams, const std::optional<BossRankings::Team>& own)
{
    SetActive(teamsRoot, true);
    SetActive(noTeamsLabel, teams.empty());
    teamCells.Fill(teamTableView, teamCell, teams, &UILegendaryBossAllPlayerScoreCell::Set);
    myLegendaryRankCell->Set(own);
}

} // namespace yondel
