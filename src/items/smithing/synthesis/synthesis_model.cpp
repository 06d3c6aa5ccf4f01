/*
 * Decides which synthesis a material leads to, checks that the facility allows it, opens the
 * matching window and sends the player's request. The checks compare a rarity with LimitOf, which
 * reads the installed facility; opening a window from an item goes through one of them first.
 * While materials are picked in the inventory, StartInventorySynthesisMode stores the group and
 * the codes that GetCurrentSynthesisInventoryTabs reads, until EndInventorySynthesisMode clears
 * them. The requests share one pending request, and the replies heard in Listen end it before they
 * pass the results on as events.
 */
#include "items/smithing/synthesis/synthesis_model.h"

#include "boot/common_dialog_template.h"
#include "items/anima_accessories/anima/ui_anima_synthesis_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/smithing/synthesis/ui_equipment_synthesis_window.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"

namespace yondel {

namespace {

using Tab = InventoryTabs::InventoryTabType;

Tab TabOfFirst(const std::vector<std::uint64_t>& itemCodes)
{
    return itemCodes.empty() ? Tab::None : InventoryTabs::CodeToBelongTab(itemCodes.front());
}

/// The rarity of the materials from which the product is made; none if it can't be made.
std::optional<std::int64_t> FindMaterialRarity(const StackItem& product)
{
    // The product's group leads back to the group of its materials. That group can be one of
    // equipment or of stacked items, so both tables are searched, equipment first.
    const std::uint64_t group = StackedItemConvertTableHelper::GetIngoingId(product.groupId);
    if (group == 0) return std::nullopt;
    if (const auto equipment = First(Master().ItemTable, Is(&ItemData::groupId, group))) return equipment->rarity;
    if (const auto item = First(Master().StackedItemTable, Is(&StackItem::groupId, group))) return item->rarity;
    return std::nullopt;
}

/// The facility that a kind of synthesis needs, and the texts that tell the player if it is missing or its level too
/// low.
struct FacilityCheck {
    FacilityEffect effect;
    // Selects the case of LimitOf that gives the limit for this facility, so it has to belong to
    // the same synthesis as `effect`.
    WindowIndex window;
    std::string_view missingKey, tooLowKey;

    // With a limit of 3, rarity 3 passes and rarity 4 fails with tooLowKey. Without a facility
    // missingKey is told, whatever the rarity. If the facility is there but the rarity is unknown,
    // the check fails without a text, even with isShowDialog.
    bool Passes(std::optional<std::int64_t> rarity, bool isShowDialog) const
    {
        const bool isInstalled = bool(YondelFacilityInstallModel::GetInstalledFacilityData(effect));
        if (isInstalled && !rarity) return false;
        if (isInstalled && *rarity <= SynthesisModel::LimitOf(window)) return true;
        if (isShowDialog) Tell(isInstalled ? tooLowKey : missingKey);
        return false;
    }
};
constexpr FacilityCheck itemCheck{FacilityEffect::item_synthesis, WindowIndex::ItemSynthesisWindow,
    "DIC_INVENTORY_CELL_BUTTON_MERGE_NEED_FACILITY_DIALOG",
    "DIC_INVENTORY_CELL_BUTTON_MERGE_NEED_FACILITY_LEVEL_DIALOG"};
constexpr FacilityCheck equipmentCheck{FacilityEffect::recycle_equipment, WindowIndex::EquipmentSynthesisWindow,
    "DIC_EQUIPMENT_SYNTHESIS_NO_EXIST_FACILITY", "DIC_EQUIPMENT_SYNTHESIS_NO_ENOUGH_FACILITY_LEVEL"};
constexpr FacilityCheck partsCheck{FacilityEffect::recycle_yondelparts, WindowIndex::YondelPartsSynthesisWindow,
    "DIC_PARTS_SYNTHESIS_NO_EXIST_FACILITY", "DIC_PARTS_SYNTHESIS_NO_ENOUGH_FACILITY_LEVEL"};
// LimitOf has no case for the anima window and gives 0, and the check is made with rarity 0. As 0
// <= 0 holds, an installed facility is enough, and the empty tooLowKey is never told.
constexpr FacilityCheck animaCheck{
    FacilityEffect::recycle_anima, WindowIndex::AnimaSynthesisWindow, "DIC_ANIMA_SYNTHESIS_NO_EXIST_FACILITY", {}};

} // namespace

std::int32_t SynthesisModel::LimitOf(WindowIndex window)
{
    const auto installed = [](FacilityEffect effect) -> const YondelFacilityData& {
        return OrEmpty(YondelFacilityInstallModel::GetInstalledFacilityData(effect));
    };
    // The limit isn't kept in the same field for all: for items it is the facility's level, for
    // equipment and yondel parts its effectTime.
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

void SynthesisModel::Listen()
{
    // Answers item, equipment and yondel parts syntheses. Anima is answered by the other reply
    // below.
    Hear<A2C_response_recycleitem>([this](const auto& reply) {
        pending.End();
        OnRecvItemSynthesisResult(reply.results);
    });
    // The pending request ends first, so it is over after a refusal too. Wrong parameters have a
    // text of their own, other refusals share the common one, and listeners hear only of a
    // success.
    Hear<A2C_response_item_convert>([this](const auto& reply) {
        pending.End();
        if (reply.result == enum_result_state::error_injustice_param)
            return Tell("DIC_ITEM_MERGE_RESULT_DIALOG_ERROR_INJUSTICE_PARAM");
        if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
        OnReceivedItemConvertResult(static_cast<enum_item_convert_success_type::type>(reply.success_type), reply.items);
    });
}

InventoryTabs::TabTypes SynthesisModel::GetCurrentSynthesisInventoryTabs() const
{
    constexpr Tab withSynthesis[] = {
        Tab::Equipment, Tab::YondelParts, Tab::Rune, Tab::Materials, Tab::Evolution, Tab::Others};
    const Tab tab = TabOfFirst(ItemSynthesisItemCodes);
    // Also ends here when no materials are stored, because TabOfFirst then gives None, which isn't
    // in the list.
    if (std::ranges::count(withSynthesis, tab) == 0) return {};
    if (tab == Tab::Others || SynthesisGroupId == 0) return {tab};
    // The Others tab is added only if the inventory holds an item of category Other from the same
    // group. With group 0 there is nothing to compare, which is why that case has returned above.
    const bool hasOthers =
        std::ranges::any_of(ItemInventoryModel::Get().StackItemInventoryInfoDic(), [this](const auto& entry) {
            return entry.second->Data()->category == StackItem::Category::Other &&
                   entry.second->Data()->groupId == SynthesisGroupId;
        });
    return {tab, hasOthers ? Tab::Others : Tab::None};
}

void SynthesisModel::StartInventorySynthesisMode(UIInventoryWindowBase& inventory, std::uint64_t inGoingGroupId,
    std::vector<std::uint64_t> itemCodes, std::vector<std::uint32_t> serials)
{
    // Without a current window the limit from an earlier call stays as it was.
    if (CurrentItemSynthesisWindow) ItemSynthesisLimitLevel = LimitOf(*CurrentItemSynthesisWindow);
    ItemSynthesisItemCodes = std::move(itemCodes);
    ItemSynthesisItemSerialCodes = std::move(serials);
    // A code of 0 stands for an empty cell: {0, 0} leaves the mode off, {501, 0} turns it on.
    IsInventorySynthesisMode =
        std::ranges::any_of(ItemSynthesisItemCodes, [](std::uint64_t code) { return code != 0; });
    if (IsInventorySynthesisMode) SynthesisGroupId = inGoingGroupId;
    // Only the first code chooses the tab. If that tab is already open it is shown again, after
    // the mode and group are set, since both can change what it has to show.
    if (const Tab tab = TabOfFirst(ItemSynthesisItemCodes); tab != Tab::None && tab != inventory.CurrentTabType())
        inventory.ToggleTab(tab);
    else
        inventory.ShowInventoryByTab(inventory.CurrentTabType());
}

void SynthesisModel::EndInventorySynthesisMode()
{
    // This state is reset before the early return below, so the mode ends even if no inventory
    // window is open.
    SynthesisGroupId = 0;
    IsInventorySynthesisMode = false;
    ItemSynthesisItemCodes.clear();
    auto* inventory = dynamic_cast<UIInventoryWindowBase*>(WindowManager::GetOpenedInventoryWindow());
    if (!inventory || inventory->CurrentTabType() == Tab::None) return;
    ItemInventoryModel::Get().Refresh();
    inventory->ShowAllTabs(InventoryTabs::CategoryOf(inventory->CurrentTabType()));
}

bool SynthesisModel::OpenSynthesisWindow()
{
    if (!CurrentItemSynthesisWindow || !WindowManager::GetWindow(*CurrentItemSynthesisWindow)) return false;
    WindowManager::Open(*CurrentItemSynthesisWindow);
    return true;
}

void SynthesisModel::ClearSynthesisWindow()
{
    // The window may be gone. A dynamic_cast of null gives null, so both steps below are then
    // skipped.
    WindowBase* window = CurrentItemSynthesisWindow ? WindowManager::GetWindow(*CurrentItemSynthesisWindow) : nullptr;
    if (auto* parts = dynamic_cast<UIYondelPartsSynthesisWindow*>(window)) parts->Clear();
    if (auto* counted = dynamic_cast<SynthesisMaterialsWindow*>(window)) counted->ClearAll();
}

InventoryTabs::TabTypes SynthesisModel::GetSynthesisEquipmentInventoryTabs()
{
    // Group ids of 0 are passed over. One stack from any of the other groups is enough to offer
    // the Others tab.
    const bool hasHammers = std::ranges::any_of(ItemTableHelper::GetEquipmentsGroupID(), [](std::uint64_t group) {
        return group != 0 && !ItemInventoryModel::Get().GetStackItemInventoryInfoListByGroupId(group).empty();
    });
    return {Tab::Equipment, hasHammers ? Tab::Others : Tab::None};
}

bool SynthesisModel::ValidateItemSynthesisFacilityFunction(
    const StackItem& item, bool isGenerate, bool isShowDialog) const
{
    // The limit applies to the material. When the item is the product, the rarity of what it is
    // made from has to be looked up first.
    return itemCheck.Passes(isGenerate ? FindMaterialRarity(item) : item.rarity, isShowDialog);
}

bool SynthesisModel::ValidateEuipmentSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const
{
    return equipmentCheck.Passes(data.Rarity, isShowDialog);
}

bool SynthesisModel::ValidateYondelPartsSynthesisFacilityFunction(const IYondelItemData& data, bool isShowDialog) const
{
    return partsCheck.Passes(data.Rarity, isShowDialog);
}

bool SynthesisModel::ValidateAnimaSynthesisFacilityFunction(bool isShowDialog) const
{
    return animaCheck.Passes(0, isShowDialog);
}

void SynthesisModel::OpenSynthesisWindow(
    const IYondelItemData& data, std::optional<WindowIndex> prevWindow, std::optional<std::uint32_t> serial) const
{
    // The order of the branches matters. A stacked item with the effect recycle_equipment is also
    // a StackItem, so it must be caught by the equipment branch before the last one would send it
    // to item synthesis. An item that matches no branch opens nothing.
    const auto item = data.As<StackItem>();
    if (data.As<YondelPartsData>()) {
        OpenYondelPartsSynthesisWindow(data, serial.value_or(0));
    } else if (DataUtility::ToCodeToken(data.Code) == enum_item_code_token::anima) {
        if (ValidateAnimaSynthesisFacilityFunction(true))
            WindowManager::CreateAndOpen<&UIAnimaSynthesisWindow::Setup>(data.Code, prevWindow);
    } else if (data.As<ItemData>() || (item && item->effectType == enum_stackeditem_effect_type::recycle_equipment)) {
        if (ValidateEuipmentSynthesisFacilityFunction(data, true))
            WindowManager::CreateAndOpen<&UIEquipmentSynthesisWindow::AddMaterial>(data);
    } else if (item && ValidateItemSynthesisFacilityFunction(*item, false, true)) {
        WindowManager::CreateAndOpen<&UIItemSynthesisWindow::SetupUpward>(data.Code, prevWindow);
    }
}

void SynthesisModel::OpenItemSynthesisWindowFromGenerate(const StackItemInventoryInfo& itemInfo) const
{
    // The item is the product here, so the check looks up its material's rarity, and the player is
    // told if it fails.
    if (ValidateItemSynthesisFacilityFunction(*itemInfo.Data(), true, true))
        WindowManager::CreateAndOpen<&UIItemSynthesisWindow::SetupGenerate>(
            itemInfo.ItemCode, WindowIndex::InventoryWindow);
}

void SynthesisModel::OpenYondelPartsSynthesisWindow(const IYondelItemData& data, std::uint32_t serial) const
{
    if (ValidateYondelPartsSynthesisFacilityFunction(data, true))
        WindowManager::CreateAndOpen<&UIYondelPartsSynthesisWindow::AddMaterial>(serial);
}

void SynthesisModel::SendRequestItemSynthesis(
    Items materials, std::uint32_t unitMaterialCost, std::uint32_t synthesisCount)
{
    if (materials.empty()) return;
    // The first material alone decides the recipe id, which every synthesis in the request gets.
    // All materials are therefore expected to be of one group.
    const std::uint64_t group = OrEmpty(ItemTableHelper::GetStackItem(materials.front().itemcode)).groupId;
    std::vector<synthesis_recipe_struct> recipes(synthesisCount, {.recipe_id = group});
    // With a cost of 3, two syntheses and stacks of 4 and 2, the first recipe gets 3 from the
    // first stack and the second gets the remaining 1 and then 2. If any recipe can't be filled,
    // the whole request is dropped.
    for (synthesis_recipe_struct& recipe : recipes)
        if (!TakeInOrder(materials, unitMaterialCost, recipe.material_items)) return;
    pending.TradeOrTell(C2A_request_recycleitem{recipes});
}

void SynthesisModel::SendRequestEquipSynthesis(std::uint64_t inGoingGroupId, std::uint64_t successCode,
    std::uint64_t failedCode, const Items& materials, std::optional<std::uint64_t> specialCurrencyCode)
{
    const auto recipe = StackedItemConvertTableHelper::GetStackedItemConvertData(inGoingGroupId);
    // The recipe is tested for null before its fields are read. A given currency must be the
    // recipe's catalyst, and leaving it out is allowed only if the recipe needs none. With
    // catalyst 900, both 901 and no currency for an amount above 0 end in the error text.
    if (!recipe || (specialCurrencyCode ? *specialCurrencyCode != recipe->catalystId : recipe->catalystAmount != 0))
        return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    pending.TradeOrTell(C2A_request_recycle_equipment{
        successCode, failedCode, materials, specialCurrencyCode ? Items{{*specialCurrencyCode, 1}} : Items()});
}

void SynthesisModel::SendRequestYondelPartsSynthesis(
    std::uint64_t successCode, std::uint64_t failureCode, const std::vector<serial_item_struct>& materials)
{
    pending.TradeOrTell(C2A_request_recycle_yondelparts{materials, successCode, failureCode});
}

void SynthesisModel::SendRequestAnimaSynthesis(std::uint64_t targetItemCode, const Items& materials)
{
    // Sent as an item conversion, so the answer arrives as A2C_response_item_convert and raises
    // OnReceivedItemConvertResult.
    pending.TradeOrTell(C2A_request_item_convert{targetItemCode, materials});
}

} // namespace yondel
