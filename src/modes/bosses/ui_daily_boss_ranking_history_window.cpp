/*
 * Shows the ranking of a boss's previous schedule for the boss picked in a list. Setup fills the
 * list with the distinct codes of the boss table, and a change of selection reaches
 * OnSelectingBossChanged, which finds the schedule and fills or clears the panel. The handler is
 * attached in OnAppear, while the panel is emptied again in OnDisappear.
 */
#include "modes/bosses/ui_daily_boss_ranking_history_window.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/boss_table_helper.h"
#include "masterdata/helpers/character_table_helper.h"
#include "modes/bosses/boss_info.h"
#include "modes/bosses/ui_boss_ranking_panel.h"
#include "ui/widgets.h"

namespace yondel {

void UIDailyBossRankingHistoryBossListCell::Draw(UISelectListCellData<std::uint32_t>& model)
{
    UISelectListCell::Draw(model);
    const auto character = CharacterTableHelper::GetCharacterData(
        OrEmpty(DailyBossTableHelper::GetDailyBossData(model.Data)).libraryCharacterCode);
    nameLabel->SetText(std::string(OrEmpty(character).name));
    ShowBossPicture(picture, iconTexture, character);
}

void UIDailyBossRankingHistoryWindow::OnAppear()
{
    Hear<&UIDailyBossRankingHistoryWindow::OnSelectingBossChanged>(bossList->OnSelectingItemChanged);
}

void UIDailyBossRankingHistoryWindow::OnDisappear()
{
    if (rankingPanel) rankingPanel->Clear(); // the panel is destroyed first when the scene ends
}

void UIDailyBossRankingHistoryWindow::Setup()
{
    const auto codes = Distinct(DailyBossTableHelper::DailyBossTable(), &DailyBossData::code);
    // Reset before the list is filled, so that the first ranking shown after a setup passes false
    // to the panel.
    keepsTab = false;
    // A tap on the selected boss must not deselect it.
    bossList->Setup(codes, codes.empty() ? std::nullopt : std::optional(0), {},
        [](const UISelectListCellData<std::uint32_t>& tapped) { return !tapped.IsSelecting; });
}

void UIDailyBossRankingHistoryWindow::OnSelectingBossChanged(const std::optional<std::uint32_t>& bossCode)
{
    const std::uint32_t code = bossCode.value_or(0);
    // Daily and weekly bosses share one range of codes: those from WeeklyBossCodeMin upwards are
    // weekly.
    const BossType type = code >= GameSettingsHelper::WeeklyBossCodeMin ? BossType::Weekly : BossType::Daily;
    const auto schedule = DailyBossTableHelper::GetPreviousScheduleData(GameTime::UnixTimeNow(), code, type);
    UIUtility::SetActive(noScheduleLabel, !schedule);
    // Without this the panel would still show the ranking of the boss selected before.
    if (!schedule) return rankingPanel->Clear();
    // The exchange yields the old value: false for the first ranking after Setup, then true for
    // later ones.
    rankingPanel->ShowDaily(schedule->code,
        {GameSettingsHelper::DailyBossRankingHistoryRangeBegin, GameSettingsHelper::DailyBossRankingHistoryRangeLast},
        std::exchange(keepsTab, true));
}

} // namespace yondel
