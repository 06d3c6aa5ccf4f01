/*
 * Fills the season ranking window, its cells and the reward window from master data and one server
 * answer. Setup picks the season that started last, shows its texts and asks the server for its
 * ranking; the answer then fills the labels of the player's own fish and the list. The reward
 * window gets the season row and the finished fish texts from the ranking window, so it sends no
 * request.
 */
#include "modes/fishing/records/fishing_ranking_windows.h"

#include "core/game_time.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/fishing_display.h"
#include "modes/shared/guild_flag.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/reward_ladder.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

std::string NameOf(const fishing_fish_struct& fish)
{
    return std::string(OrEmpty(FishingTableHelper::GetFishData(fish.fish_code)).name);
}

// Takes the greatest start time that is not after now and ignores the end, so an ended season can
// be the result. With starts on days 1, 10 and 20 and now on day 15, the season of day 10 is
// chosen. The result is null if none has started.
Row<FishSeasonData> LatestSeason(DateTime now)
{
    Row<FishSeasonData> latest;
    for (const FishSeasonData& season : Master().PartialData->FishSeasonTable)
        if (InstantOf(season.startTime) <= now && (!latest || season.startTime > latest->startTime)) latest = &season;
    return latest;
}

} // namespace

void UIFishingRankingCell::Setup(const fish_ranking_struct& entry)
{
    SetTextKey(rankLabel, "DIC_FISHING_RANKING_RANK", entry.rank);
    ShowPlayersName(nameLabel, entry.account_name);
    ShowGuildsName(guildLabel, entry.guild.guild_name);
    // With a guild_id of 0 the flag is passed as 0, whatever flag_id holds.
    ShowGuildFlag(guildFlagIcon, entry.guild.guild_id != 0 ? entry.guild.flag_id : 0);
    pointLabel->SetText(ConvertSizetoString(entry.fish.fish_size));
    fishNameLabel->SetText(NameOf(entry.fish));
}

void UIFishingRankingWindow::OnAppear() { Hear<&UIFishingRankingWindow::OnRecvFishingRanking>(); }

void UIFishingRankingWindow::Setup()
{
    const DateTime now = GameTime::DateTimeNow();
    seasonData = LatestSeason(now);
    cells.Clear();
    // The own fish and the list are reset before the request, so that nothing from an earlier call
    // stays while the answer is on its way.
    ShowOwn({});
    // Shown if no season has started or the latest one is over. A season that ends exactly now
    // still counts as running.
    UIUtility::SetActive(objHeld, !seasonData || InstantOf(seasonData->endTime) < now);
    labelDescription->SetText(std::string(OrEmpty(seasonData).discription));
    if (!seasonData) {
        SetTextKey(labelTitle, "DIC_FISHING_RANKING_NONE");
        return labelPeriod->SetText("");
    }
    // The master data has these times in Japanese time.
    const Calendar start(InstantOf(seasonData->startTime), Zone::Japan),
        end(InstantOf(seasonData->endTime), Zone::Japan);
    labelTitle->SetText(std::string(seasonData->title));
    SetTextKey(labelPeriod, "DIC_FISHING_RANKING_PERIOD", start.month, start.day, end.month, end.day, end.hour);
    Sender().Send(C2A_request_fishing_season_ranking{.seasonid = seasonData->code});
}

void UIFishingRankingWindow::OnRecvFishingRanking(const A2C_response_fishing_season_ranking& answer)
{
    // Without a season Setup has sent no request, and the window keeps its empty list.
    if (!seasonData) return;
    ShowOwn(answer.self.fish);
    cells.Fill(table, cellBase, answer.ranking, &UIFishingRankingCell::Setup);
}

void UIFishingRankingWindow::ShowOwn(const fishing_fish_struct& fish)
{
    const std::string name = NameOf(fish);
    labelFishName->SetText(name);
    // A fish whose name comes out empty gets no size text either.
    labelFishSize->SetText(name.empty() ? "" : ConvertSizetoString(fish.fish_size));
}

void UIFishingRankingWindow::OnClickRewardInfo()
{
    // The reward window dereferences the season row, so it must not open without one.
    if (!seasonData) return;
    WindowManager::CreateAndOpen<&UIFishingRankingRewardWindow::Setup>(
        seasonData, labelFishName->Text(), labelFishSize->Text());
}

void UIFishingRankingWindow::OnClickHelp() { OpenFishingHelp(); }

void UIFishingRankingRewardWindow::Setup(
    Row<FishSeasonData> seasonData, const std::string& fishName, const std::string& fishSize)
{
    constexpr RankBandTexts bands{"DIC_RAID_HISTORY_RANKING_NOMBER", "DIC_RAID_HISTORY_RANKING_RANGE"};
    labelFishName->SetText(fishName);
    labelFishSize->SetText(fishSize);
    std::vector<RewardStep> steps;
    // Bands that share the season's rewardCode become one step each, in the order of the table.
    for (const FishRewardData& band : Master().PartialData->FishRewardTable)
        if (band.rewardCode == seasonData->rewardCode)
            steps.push_back(bands.Step(band.rankUpper, band.rankLower, 0, FishRewardsOf(band)));
    ladder->Show(std::move(steps));
}

} // namespace yondel
