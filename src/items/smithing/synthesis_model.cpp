/*
 * Holds the state of picking synthesis materials in the inventory and connects it with the
 * synthesis windows and the server. CurrentItemSynthesisWindow decides which window is opened or
 * cleared and which rarity limit is read, so it has to be set before the mode starts. Starting the
 * mode stores codes, serials and group and then redraws the inventory; the tabs follow from the
 * first stored code. Ending it clears the codes and the group before the inventory is shown again.
 * Yondel parts are checked against the facility before their window opens.
 */
#include "engine/log.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/smithing_models.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/requests.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"

namespace yondel {

namespace {

using Tab = InventoryTabs::InventoryTabType;

/// The highest rarity that the yondel's facility takes for this kind of synthesis.
std::int32_t LimitOf(WindowIndex window)
{
    // The explicit return type keeps this a reference; without it the lambda would return a copy
    // of the whole record.
    const auto installed = [](FacilityEffect effect) -> const YondelFacilityData& {
        return OrEmpty(YondelFacilityInstallModel::GetInstalledFacilityData(effect));
    };
    // Item synthesis is limited by the facility's level, but the two recycling kinds take their
    // limit from effectTime, cut to a whole number. Other windows get 0.
    switch (window) {
    case WindowIndex::ItemSynthesisWindow:
        return installed(FacilityEffect::item_synthesis).level;
    case WindowIndex::EquipmentSynthesisWindow:
        return static_cast<std::int32_t>(installed(FacilityEffect::recycle_equipment).effectTime);
    case WindowIndex::YondelPartsSynthesisWindow:
        return static_cast<std::int32_t>(installed(FacilityEffect::recycle_yondelparts).effectTime);
    default:
        return 0;
    }
}

// Only the first code decides, so the codes of one synthesis are taken to belong to the same tab.
Tab TabOfFirst(const std::vector<std::uint64_t>& itemCodes)
{
    return itemCodes.empty() ? Tab::None : InventoryTabs::CodeToBelongTab(itemCodes.front());
}

} // namespace

void SynthesisModel::Listen()
{
    Hear<A2C_response_recycleitem>([this](const auto& reply) {
        CommunicationWaiting::CloseWnd();
        OnRecvItemSynthesisResult(reply.results);
    });
}

// The tab of the first material, plus Others if the player owns a stack item of category Other
// from the same group. With equipment picked and group 7, owning such an item of group 7 gives
// Equipment and Others. Without codes, TabOfFirst gives None, which isn't in the list, so the
// result is empty.
InventoryTabs::TabTypes SynthesisModel::GetCurrentSynthesisInventoryTabs() const
{
    constexpr Tab withSynthesis[] = {
        Tab::Equipment, Tab::YondelParts, Tab::Rune, Tab::Materials, Tab::Evolution, Tab::Others};
    const Tab tab = TabOfFirst(ItemSynthesisItemCodes);
    if (std::ranges::count(withSynthesis, tab) == 0) return {};
    if (tab == Tab::Others || SynthesisGroupId == 0) return {tab};
    const bool hasOthers =
        std::ranges::any_of(ItemInventoryModel::Get().StackItemInventoryInfoDic(), [this](const auto& entry) {
            return entry.second->Data()->category == StackItem::Category::Other &&
                   entry.second->Data()->groupId == SynthesisGroupId;
        });
    return {tab, hasOthers ? Tab::Others : Tab::None};
}

// All state is stored before the inventory is redrawn at the end, so that the redraw can already
// use it. Codes that are all 0 are stored too, but they leave the mode off and the group as it
// was.
void SynthesisModel::StartInventorySynthesisMode(UIInventoryWindowBase& inventory, std::uint64_t inGoingGroupId,
    std::vector<std::uint64_t> itemCodes, std::vector<std::uint32_t> serials)
{
    if (CurrentItemSynthesisWindow) ItemSynthesisLimitLevel = LimitOf(*CurrentItemSynthesisWindow);
    ItemSynthesisItemCodes = std::move(itemCodes);
    ItemSynthesisItemSerialCodes = std::move(serials);
    IsInventorySynthesisMode =
        std::ranges::any_of(ItemSynthesisItemCodes, [](std::uint64_t code) { return code != 0; });
    if (IsInventorySynthesisMode) SynthesisGroupId = inGoingGroupId;
    // Toggling is kept for a real change of tab; if the right tab is already showing, or there is
    // no code, the current one is just shown again.
    if (const Tab tab = TabOfFirst(ItemSynthesisItemCodes); tab != Tab::None && tab != inventory.CurrentTabType())
        inventory.ToggleTab(tab);
    else
        inventory.ShowInventoryByTab(inventory.CurrentTabType());
}

void SynthesisModel::EndInventorySynthesisMode()
{
    // Cleared before looking for the inventory, so the mode ends even if no inventory window is
    // open.
    SynthesisGroupId = 0;
    IsInventorySynthesisMode = false;
    ItemSynthesisItemCodes.clear();
    auto* inventory = dynamic_cast<UIInventoryWindowBase*>(WindowManager::GetOpenedInventoryWindow());
    if (!inventory || inventory->CurrentTabType() == Tab::None) return;
    ItemInventoryModel::Get().Refresh();
    inventory->ShowAllTabs(InventoryTabs::CategoryOf(inventory->CurrentTabType()));
}

void SynthesisModel::OpenSynthesisWindow()
{
    if (CurrentItemSynthesisWindow) WindowManager::Open(*CurrentItemSynthesisWindow);
}

void SynthesisModel::ClearSynthesisWindow()
{
    // An empty optional equals no window index, so without a current window neither branch runs.
    if (CurrentItemSynthesisWindow == WindowIndex::YondelPartsSynthesisWindow) {
        if (auto* window = WindowManager::GetWindow<UIYondelPartsSynthesisWindow>()) window->Clear();
    } else if (CurrentItemSynthesisWindow) {
        NOT_BUILT_YET(); // items and equipment
    }
}

// The part's rarity may be at most the facility's limit: with a limit of 4, rarity 4 passes and 5
// is refused. A facility state that isn't known counts as having none, and the dialog names which
// of the two conditions failed.
bool SynthesisModel::ValidateYondelPartsSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const
{
    const bool hasFacility = YondelFacilityInstallModel::Get().YondelPartsSynthesis().value_or(false);
    if (hasFacility && data.Rarity <= LimitOf(WindowIndex::YondelPartsSynthesisWindow)) return true;
    if (isShowDialog)
        Tell(hasFacility ? "DIC_PARTS_SYNTHESIS_NO_ENOUGH_FACILITY_LEVEL" : "DIC_PARTS_SYNTHESIS_NO_EXIST_FACILITY");
    return false;
}

void SynthesisModel::OpenYondelPartsSynthesisWindow(const IYondelItemData& data, std::uint32_t serial) const
{
    if (ValidateYondelPartsSynthesisFacilityFunction(data, true))
        WindowManager::CreateAndOpen<&UIYondelPartsSynthesisWindow::AddMaterial>(serial);
}

bool SynthesisModel::SendRequestYondelPartsSynthesis(
    std::uint64_t successCode, std::uint64_t failureCode, const std::vector<serial_item_struct>& materials)
{
    // The message takes the materials first. Both codes have the same type, so swapping them would
    // still compile.
    return SendAndWait(C2A_request_recycle_yondelparts{materials, successCode, failureCode});
}

} // namespace yondel
