/*
 * Shows which kinds of fish the player has caught in each area and the rewards for completing it.
 * Setup empties the view and requests the records; the answer becomes one entry per area, of which
 * the first is selected. A tap on another area changes the selection and the fish list, and a tap
 * on a caught fish opens its info window with the records kept from the same answer.
 */
#include "modes/fishing/records/ui_fishing_area_record_window.h"

#include "masterdata/helpers/fishing_table_helper.h"
#include "modes/fishing/fishing_display.h"
#include "modes/fishing/records/fishing_library_windows.h"
#include "modes/shared/reward_row.h"
#include "protocol/field.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// Starts from the master data, so an area without records is listed too, with a count of 0. Each
// kind has one bit in the history: a history of 5 (binary 101) means that the kinds at positions 0
// and 2 are caught and the one at position 1 is not.
std::vector<FishAreaRecordAreaViewData> AreasOf(const std::vector<fishing_fish_area_record_struct>& records)
{
    std::vector<FishAreaRecordAreaViewData> areas;
    for (const auto& [area, kinds] : FishingTableHelper::GetFishAreaRecordDict()) {
        std::uint64_t history = 0;
        // If several records name the same area, their bits are merged.
        for (const auto& record : records)
            if (record.fish_area_code == area->code) history |= record.history;
        auto& view = areas.emplace_back(FishAreaRecordAreaViewData{.fishAreaData = area});
        for (const auto kind : kinds) {
            // Shifting a 64-bit value by 64 or more is undefined, so a kind with such a position
            // counts as not caught.
            const bool isOpened = kind->bitPosistion < 64 && (history >> kind->bitPosistion & 1) != 0;
            view.fishViewDataList.push_back({kind->fishBaseCode, isOpened});
            view.openedCount += isOpened;
        }
    }
    return areas;
}

} // namespace

void UIFishingAreaRecordAreaCell::Setup(const FishAreaRecordAreaViewData& data, bool isSelected)
{
    const FishAreaData& area = *data.fishAreaData;
    // At least 1, so that an area without kinds shows 0 percent instead of dividing by zero.
    const std::size_t kinds = std::max<std::size_t>(data.fishViewDataList.size(), 1);
    fishingAreaNameLabel->SetText(data.IsSecret() ? TextOf("DIC_SPECIES_TYPE_44") : std::string(area.name));
    UIUtility::SetSprite(
        fishingAreaBGSprite, data.IsSecret() ? std::string(emptySpriteName) : std::string(area.bannerSpriteName));
    UIUtility::SetSprite(areaEnvIconSprite, Format("water_env_{0}", area.waterEnvCode));
    // The division rounds down: 2 of 3 kinds give 66, and 100 appears only when all are caught.
    SetTextKey(completeRateLabel, "DIC_CMN_FORMAT_PERCENTAGE", data.openedCount * 100 / kinds);
    completeRateProgress->SetValue(static_cast<float>(data.openedCount) / static_cast<float>(kinds));
    recommendLabel->SetText(std::to_string(area.recommendedLevel));
    SetActive(allCompletedRootObj, data.IsComplete());
    SetActive(selectedRootObj, isSelected);
}

void UIFishingAreaRecordFishCell::SetupData(const FishAreaRecordFishViewData& data)
{
    // A caught fish without master data loses the secret mark but still shows dots and no icon.
    const auto fish = data.isOpened ? FishingTableHelper::GetFishDataByBaseCode(data.fishBaseCode) : nullptr;
    SetActive(secretRootObj, !data.isOpened);
    fishNameLabel->SetText(std::string(fish ? fish->name : "..."));
    if (fish)
        fishIcon->Set(IconData{.type = fish->iconType, .code = fish->iconCode});
    else
        fishIcon->Clear();
}

void UIFishingAreaRecordWindow::OnAppear() { Hear<&UIFishingAreaRecordWindow::OnRecvFhisingLibrary>(); }

void UIFishingAreaRecordWindow::Setup()
{
    areaCells.Clear();
    // A default area has a count of 0 and so counts as secret, which empties the rewards and the
    // fish list. Its null row keeps nothingCaught hidden.
    OnChangeArea({});
    request.SendOrTell(C2A_request_fishing_record{});
}

void UIFishingAreaRecordWindow::OnRecvFhisingLibrary(const A2C_response_fishing_record& answer)
{
    if (!request.End()) return; // the library window also requests these records
    records = answer.records;
    auto areas = AreasOf(answer.arearecords);
    // Must come before the list is filled, because that moves the areas away and the cells compare
    // themselves with the selection. The first area is selected even if it is secret.
    if (!areas.empty()) OnChangeArea(areas.front());
    areaCells.Fill(areaTableView, areaCellPrefab, std::move(areas),
        [this](UIFishingAreaRecordAreaCell& cell, const FishAreaRecordAreaViewData& area) {
            cell.Setup(area, area.fishAreaData == selected);
            cell.onTapAreaCell = [this, area] {
                if (area.IsSecret() || area.fishAreaData == selected) return;
                OnChangeArea(area);
                // The selected mark is set in the cell's Setup, so the list has to be refreshed to
                // move it.
                areaCells.Refresh();
            };
        });
}

void UIFishingAreaRecordWindow::OnChangeArea(const FishAreaRecordAreaViewData& area)
{
    selected = area.fishAreaData;
    SetActive(allCompletedRootSprite, area.IsComplete());
    SetActive(nothingCaught, selected && area.IsSecret());
    if (area.IsSecret()) {
        completeRewards->Show({});
        return fishCells.Clear();
    }
    // The selection is not null here: a count above 0 needs a record that matched the code of the
    // area's row.
    completeRewards->Show(
        FishRewardsOf(OrEmpty(FishingTableHelper::GetFishAchievementRewardData(selected->completeRewardCode))));
    fishCells.Fill(fishTableView, fishCellPrefab, area.fishViewDataList,
        [this](UIFishingAreaRecordFishCell& cell, const FishAreaRecordFishViewData& fish) {
            cell.SetupData(fish);
            cell.onClickCell = [this, fish] {
                if (fish.isOpened) UIFishingLibraryInfoWindow::Show(records, fish.fishBaseCode);
            };
        });
}

void UIFishingAreaRecordWindow::OnClickFullLibraryWindow()
{
    WindowManager::CreateAndOpen<&UIFishingLibraryWindow::Setup>();
}

} // namespace yondel
