/*
 * Gives the player a fixed set of facilities and installs them on the floors of the yondel.
 * FurnishYondel first requests the listed items that are missing, then has the experience facility
 * upgraded, and at last places what is in the inventory but not yet installed. Floors is a picture
 * of the occupied squares at the time it is built, to which Place adds its own reservations. All
 * new positions can therefore go to the server in one request without overlapping each other.
 */
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/lookup.h"
#include "protocol/items.h"
#include "tools/debug/item_runners/grant_lists.h"
#include "tools/debug/item_runners/growth_run.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/floor/facility_grid.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include <set>

namespace yondel {

namespace {

constexpr std::uint64_t expFacility = 22'900'029'901, levelupExpFacility = 22'900'029'902;

/// All floors of the player's yondel, with the facilities on them.
class Floors {
public:
    // Without an own player or level data there are no floors, and Place then finds room for
    // nothing. Facilities installed after this point are not noticed, so an object must be built
    // after the last change from elsewhere.
    Floors()
    {
        auto* self = OwnPlayer();
        const auto level = self ? self->YondelLevelData() : nullptr;
        if (!level) return;
        for (const auto& [number, rows] : FindOrEmpty(Master().YondelFacilityBlockTable, level->facilityBlockTableCode))
            floors.push_back({number, FacilityGrid(rows), {}});
        for (const yondel_facility_struct& facility : YondelFacilityInstallModel::GetInstalledFacilityList())
            for (Floor& floor : floors)
                if (floor.number == facility.grid.floor)
                    floor.taken.push_back({{static_cast<int>(facility.grid.x), static_cast<int>(facility.grid.z)},
                        SideOf(YondelFacilityInstallModel::DataOfSerial(facility.serial))});
    }

    /// Reserves the first free place in which the facility fits.
    std::optional<setting_yondel_facility_struct> Place(const OtherItemInventoryInfo& facility)
    {
        const int side = SideOf(YondelFacilityInstallModel::GetFacilityData(facility.ItemCode));
        // Floors are tried in the order of the table, and a later one is used only if the facility
        // fits on none before it.
        for (Floor& floor : floors) {
            const auto place = floor.grid.FirstFree(side, floor.taken);
            if (!place) continue;
            // Without this entry the next call could be given the same squares.
            floor.taken.push_back({*place, side});
            return YondelFacilityInstallModel::ConvSetting(true, facility.Serial, floor.number,
                static_cast<std::uint32_t>(place->x), static_cast<std::uint32_t>(place->y), 0);
        }
        return {};
    }

private:
    // Missing data or a size of 0 counts as one block, so each facility takes up some room.
    static int SideOf(Row<YondelFacilityData> data) { return std::max<int>(OrEmpty(data).requiredBlock, 1); }
    struct Floor {
        std::uint32_t number;
        FacilityGrid grid;
        std::vector<GridSquare> taken;
    };
    std::vector<Floor> floors;
};

// Takes the settings by value, so that the routine has its own copy while it waits for the answer.
RoutineOf<bool> Install(GrowthRun& run, std::vector<setting_yondel_facility_struct> settings)
{
    const auto answer = co_await AnswerTo<A2C_response_set_yondel_facility>(C2A_request_set_yondel_facility{settings});
    co_return run.Note("set yondel facility", answer ? std::optional(answer->result) : std::nullopt);
}

bool IsInstalled(std::uint32_t serial)
{
    return Holds(YondelFacilityInstallModel::GetInstalledFacilityList(), serial, &yondel_facility_struct::serial);
}

/// Installs the facility `expFacility` if needed and upgrades it to `levelupExpFacility`, unless the player has that
/// already or another upgrade is running.
RoutineOf<bool> EnhanceExperienceFacility(GrowthRun& run)
{
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    const auto facility = inventory.FindOtherItem(expFacility);
    // Having nothing to upgrade counts as success; only a step that was tried and failed gives
    // false.
    if (inventory.IsReinforceYondelParts() || !facility || inventory.HasItem(levelupExpFacility)) co_return true;
    const auto data = YondelFacilityInstallModel::GetFacilityData(expFacility);
    const std::string name(OrEmpty(data).name);
    if (!IsInstalled(facility->Serial)) {
        // Uses a fresh picture of the floors for this single facility.
        const auto setting = Floors().Place(*facility);
        if (!setting) co_return false;
        run.Show("Debug自動設置：施設を設置します : " + name);
        if (!co_await Install(run, {*setting})) co_return false;
    }
    if (!co_await run.NeedCosts(OrEmpty(data).evolutionCostCode)) co_return false;
    run.Show("Debug自動設置：施設を強化します : " + name);
    ItemInventoryModel::SendCharacterEvolutionRequest(expFacility, facility->Serial, 0);
    // Neither evolution request is awaited, so fixed pauses set the pace: an evolution time of 60
    // gives 62 seconds before the check is sent.
    co_await Seconds(static_cast<float>(OrEmpty(data).evolutionTime) + 2);
    ItemInventoryModel::SendCheckEvolutionRequest(expFacility, facility->Serial);
    run.Show("Debug自動設置：施設の強化完了しました : " + name);
    co_await Seconds(0.5f);
    WindowManager::Close(WindowIndex::EvolutedYondelPartsInfo);
    co_return true;
}

} // namespace

RoutineOf<std::string> FurnishYondel(GrowthRun& run)
{
    run.Show("Debug自動設置：内装振込開始");
    std::vector<std::uint64_t> items = GrantLists::GetGotItemCodes();
    const auto largest = GrantLists::GetYondelFacilityItemCodes(true);
    items.insert(items.end(), largest.begin(), largest.end());
    for (const std::uint64_t code : items) {
        // An item that the player already has is not requested again, but it stays in the list and
        // can still be installed below.
        if (ItemInventoryModel::Get().FindOtherItem(code) || !co_await run.Need(code, 1)) continue;
        if (const auto data = YondelFacilityInstallModel::GetFacilityData(code))
            run.Show("Debug自動設置：施設を振り込みました : " + std::string(data->name));
    }
    // Has to come before the floors are read below, because it may install a facility whose
    // squares would otherwise look free. Its result doesn't matter for the rest.
    co_await EnhanceExperienceFacility(run);

    run.Show("Debug自動設置：内装設置開始");
    Floors floors;
    std::vector<setting_yondel_facility_struct> requests;
    for (const auto& facility : YondelFacilityInstallModel::GetFacilityInventory()) {
        // Facilities outside the list are left where they are, even if they aren't installed.
        if (!Holds(items, facility->ItemCode) || IsInstalled(facility->Serial)) continue;
        // A facility that fits on no floor is left out, and the others are still placed.
        if (const auto setting = floors.Place(*facility)) requests.push_back(*setting);
    }
    if (!requests.empty()) co_await Install(run, requests);
    co_return run.Closing("Debug自動設置：工程は終了しました。内容はDebugConsoleに出力されています。");
}

} // namespace yondel
