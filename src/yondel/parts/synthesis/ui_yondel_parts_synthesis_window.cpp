/*
 * Lets the player collect parts of one group, choose the parts wanted for success and failure, and
 * send the synthesis. The slots are the main state: Filled drops the empty ones, InUse cuts them
 * to the recipe's number, and LastAdded and Recipe follow from the code put in last. Each change
 * of the slots ends in UpdateUIInformation. A start goes through the confirm window to Send, which
 * checks the materials again. OnInventoryUpdated drops or replaces lost parts, and OnResult opens
 * the result dialog.
 */
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_window.h"

#include "boot/common_dialog_template.h"
#include "boot/show_inventory.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/synthesis_materials.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/parts/synthesis/synthesis_cells.h"
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_result_dialog.h"
#include <ranges>

namespace yondel {

namespace {

using Window = UIYondelPartsSynthesisWindow;

/// None if the player doesn't own the part or it must not be consumed.
Shared<YondelPartsInventoryInfo> Spare(std::uint32_t serial)
{
    const auto part = ItemInventoryModel::Get().YondelPartsInventoryDic().Find(serial);
    const bool isSpare = part && SynthesisMaterials::IsSpare(*part) &&
                         part->Data()->OptionFlag() != YondelPartsData::OptionFlagType::NoMaterial;
    return isSpare ? part : nullptr;
}

// The serial alone isn't enough: a part that now has another item code no longer counts as the
// chosen material.
bool IsStillSpare(const serial_item_struct& material)
{
    const auto part = Spare(material.serial);
    return part && part->ItemCode == material.itemcode;
}

} // namespace

Window::UIYondelPartsSynthesisWindow() = default;

void Window::OnCreate()
{
    goldCost.Connect(priceLabel, synthesisButtonLabel, "DIC_PARTS_SYNTHESIS_WINDOW_CONFIRM_BUTTON_LABEL");
    // A choice in a result cell can make the synthesis ready, so it has to refresh the button.
    for (const auto& cell : resultCells) cell->OnUpdateResultCellNotify.Add<&This::UpdateUIInformation>(*this);
}

void Window::OnAppear()
{
    ItemInventoryModel& inventory = ItemInventoryModel::Get();
    Hear(SynthesisModel::Get().OnRecvItemSynthesisResult, OnResult);
    Hear(inventory.OnInventoryUpdated,
        [this](const Shared<ItemInventoryInfo>& item) { OnInventoryUpdated(bool(item)); });
    Hear(inventory.OnUpdateYondelPartsFavorite, [this] { OnInventoryUpdated(false); });
    UIUtility::SetActive(confirmWindow, false);
    // The inventory may have changed while the window was closed, so the slots are checked before
    // they are shown.
    OnInventoryUpdated(false);
}

Row<YondelPartsData> Window::LastAdded() const
{
    // lastAddedCode isn't reset when the slots are emptied, so it counts only while a slot is
    // filled.
    return Filled().empty() ? nullptr : YondelPartsTableHelper::GetItem(lastAddedCode);
}

const YondelPartsConvertData& Window::Recipe() const
{
    const auto part = LastAdded();
    return OrEmpty(part ? YondelPartsConvertTableHelper::GetYondelPartsConvertData(part->groupId) : nullptr);
}

Window::Materials Window::Filled() const
{
    Materials filled = slots;
    // Serial 0 marks an empty slot.
    std::erase_if(filled, [](const serial_item_struct& slot) { return slot.serial == 0; });
    return filled;
}

Window::Materials Window::InUse() const
{
    Materials used = Filled();
    // With 5 filled slots and a required number of 3, the first 3 are used and the other 2 stay in
    // their cells.
    used.resize(std::min<std::size_t>(used.size(), Recipe().requiredNumber));
    return used;
}

void Window::Clear()
{
    slots.clear();
    UpdateUIInformation();
}

void Window::OnClickClose()
{
    // While the confirm window is open, the click closes only that window and keeps the materials.
    if (confirmWindow->IsOpen()) return confirmWindow->Close();
    SynthesisModel::Get().EndInventorySynthesisMode();
    Clear();
    FieldWindow::OnClickClose();
}

void Window::AddMaterial(std::uint32_t serial)
{
    const auto part = Spare(serial);
    // The exchange makes this window the current one and tells which was current before. Slots
    // left from before another synthesis window was current, or filled from another group, are
    // cleared first.
    const auto before =
        std::exchange(SynthesisModel::Get().CurrentItemSynthesisWindow, WindowIndex::YondelPartsSynthesisWindow);
    if (before != WindowIndex::YondelPartsSynthesisWindow ||
        (part && part->Data()->groupId != OrEmpty(LastAdded()).groupId))
        Clear();
    Put(serial);
    UpdateUIInformation();
}

bool Window::Put(std::uint32_t serial)
{
    const auto part = Spare(serial);
    // A serial stands for a single part, so it can't fill two slots.
    if (!part || std::ranges::count(slots, serial, &serial_item_struct::serial) != 0) return false;
    const std::uint32_t required = YondelPartsConvertTableHelper::GetRequiredNumber(part->Data()->groupId);
    // The row grows before the search for an empty slot, so a recipe that needs more than
    // defaultCellCount parts gets enough cells. It never shrinks here.
    slots.resize(std::max<std::size_t>({slots.size(), defaultCellCount, required}));
    const auto empty = std::ranges::find(slots, 0u, &serial_item_struct::serial);
    if (empty == slots.end()) return false;
    *empty = {.itemcode = part->ItemCode, .serial = serial};
    lastAddedCode = part->ItemCode;
    return true;
}

void Window::OnClickMaterialRecommend()
{
    if (LastAdded()) {
        const ItemInventoryModel& inventory = ItemInventoryModel::Get();
        YondelPartsInfos candidates = inventory.GetYondelPartsItemInventoryInfoListByGroupId(LastAdded()->groupId);
        // Parts that the player owns most of come first. Counts of 7, 2 and 7 become 7, 7, 2, and
        // the two equal ones keep their order.
        std::ranges::stable_sort(
            candidates, std::greater(), [&](const auto& part) { return inventory.GetPossessionCount(part->ItemCode); });
        // The filled slots are counted anew for each candidate, because Put refuses parts that are
        // already in a slot and these must not use up a place.
        for (const auto& part : candidates)
            if (Filled().size() < Recipe().requiredNumber) Put(part->Serial);
    }
    UpdateUIInformation();
}

void Window::OnClickMaterial(std::size_t index)
{
    if (index >= slots.size() || slots[index].serial == 0) return PickInInventory();
    slots[index] = {};
    // If only one part is left, it moves to the first cell.
    if (const Materials filled = Filled(); filled.size() <= 1) {
        // Put also sets lastAddedCode, so the recipe and outcomes follow the part that is left.
        slots.clear();
        if (!filled.empty()) Put(filled.front().serial);
    }
    UpdateUIInformation();
}

void Window::PickInInventory()
{
    SynthesisModel::Get().CurrentItemSynthesisWindow = WindowIndex::YondelPartsSynthesisWindow;
    Config::GetGameConfig().IsShowInventoryAdvancedMode = true;
    const auto startPicking = [this](UIInventoryWindowBase& inventory) {
        // Without a part there is no group to pass on, so synthesis mode is ended instead of
        // started.
        if (!LastAdded()) return SynthesisModel::Get().EndInventorySynthesisMode();
        std::vector<std::uint64_t> codes;
        std::vector<std::uint32_t> serials;
        for (const serial_item_struct& material : Filled()) {
            codes.push_back(material.itemcode);
            serials.push_back(material.serial);
        }
        ItemInventoryModel::Get().UpdateAllYondelEquipmentStatuses();
        SynthesisModel::Get().StartInventorySynthesisMode(inventory, LastAdded()->groupId, codes, serials);
    };
    // OnClickClose would empty the slots, which are still needed in startPicking.
    Close();
    ShowInventory({.category = InventoryTabs::InventoryWindowCategory::Yondel,
        .type = InventoryTabs::InventoryTabType::YondelParts,
        .onInventoryOpen = WhileAlive(*this, startPicking)});
}

void Window::UpdateUIInformation()
{
    const Materials used = InUse();
    const bool hasAny = bool(LastAdded());
    // Without a part, the row goes back to its default length.
    slots.resize(hasAny ? slots.size() : std::size_t{defaultCellCount});
    materialCells.Refill(materialTable, materialCellTemplate, std::views::iota(std::size_t{0}, slots.size()),
        [&](UIYondelPartsSynthesisMaterialCell& cell, std::size_t index) {
            // Empty slots have serial 0, which InUse leaves out, so they show as not in use. While
            // there is no part, only cell 0 can be clicked.
            cell.Show(YondelPartsTableHelper::GetItem(slots[index].itemcode),
                std::ranges::count(used, slots[index].serial, &serial_item_struct::serial) != 0, hasAny || index == 0,
                [this, index] { OnClickMaterial(index); });
        });
    // This must come before the readiness check below, since SetOutcome can drop a choice and so
    // leave a cell unresolved.
    ShowOutcomes();

    const std::uint32_t required = Recipe().requiredNumber;
    ShowOwnedCount(currentCountLabel, static_cast<std::uint32_t>(used.size()), required, requiredCountLabel->Color());
    SetTextKey(requiredCountLabel, "DIC_CMN_MAX_FORMAT", required);
    // Without a recipe, 0 of 0 parts would count as complete, hence the check for 0.
    const bool isReady = required != 0 && used.size() == required &&
                         std::ranges::all_of(resultCells, [](const auto& cell) { return cell->IsResolved(); });
    UIUtility::EnableButton(synthesisButton, isReady);
    UIUtility::EnableButton(recommendButton, hasAny);
    goldCost.Show(Recipe().price, isReady);
}

void Window::ShowOutcomes()
{
    const YondelPartsData& part = OrEmpty(LastAdded());
    const YondelPartsConvertData& recipe = Recipe();
    const int rarity = static_cast<int>(part.rarity);
    // The cap keeps the unsigned 100 - chance from wrapping. A rate of 70 gives 70 and 30; a rate
    // of 120 gives 100 and 0, and the failure cell then needs no choice.
    const std::uint32_t chance = std::min(recipe.successRate, 100u);
    resultCells.at(Success)->SetOutcome({recipe.outGroupId, part.partsCategory(), rarity + 1, chance});
    resultCells.at(Failed)->SetOutcome({part.groupId, part.partsCategory(), rarity, 100 - chance});
}

void Window::OnClickStartSynthesis()
{
    if (!goldCost.EnsureGold()) return;
    const Materials used = InUse();
    std::vector<IYondelItemData> parts;
    for (const serial_item_struct& material : used)
        parts.emplace_back(YondelPartsTableHelper::GetItem(material.itemcode));
    confirmWindow->Open();
    // The callback holds its own copy of the materials, so Send gets the parts that the player was
    // shown.
    confirmWindow->Setup(parts, [this, used] { Send(used); });
}

void Window::Send(const Materials& shown)
{
    // Parts and gold may have changed while the confirm window was open, so both are checked again
    // before sending.
    if (!std::ranges::all_of(shown, IsStillSpare)) {
        OnInventoryUpdated(false);
        return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    }
    if (!goldCost.EnsureGold()) return;
    SynthesisModel::Get().SendRequestYondelPartsSynthesis(
        resultCells[Success]->ItemData().Code, resultCells[Failed]->ItemData().Code, shown);
}

void Window::OnInventoryUpdated(bool hasNewItem)
{
    const Materials before = Filled();
    // If no part was lost, the slots keep their places and an open confirm window stays open.
    if (std::ranges::all_of(before, IsStillSpare)) return UpdateUIInformation();
    if (confirmWindow->IsOpen()) confirmWindow->Close();
    // Putting the remaining parts in again closes the gaps and sets lastAddedCode to one that
    // still exists.
    slots.clear();
    for (const serial_item_struct& material : before)
        if (IsStillSpare(material)) Put(material.serial);
    if (!hasNewItem) return UpdateUIInformation();
    // After a synthesis, the next one is prepared with parts of the same kinds.
    for (const serial_item_struct& material : before) {
        if (IsStillSpare(material)) continue;
        // Put refuses parts that are already in a slot, so the search goes on until one with the
        // same code fits.
        for (const auto& part : ItemInventoryModel::Get().FindYondelParts(material.itemcode))
            if (Put(part->Serial)) break;
    }
    // This fills places that are still free with other parts of the group, and refreshes the
    // window even if no part is left.
    OnClickMaterialRecommend();
}

void Window::OnResult(const std::vector<synthesis_result_struct>& results)
{
    // An empty answer is handled like a wrong parameter.
    const std::uint32_t result = results.empty() ? enum_result_state::error_injustice_param : results.front().result;
    if (result == enum_result_state::error_injustice_param) return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    // error_product_fail isn't a refusal: the synthesis took place but failed, and its products
    // are shown as well.
    if (result != enum_result_state::success && result != enum_result_state::error_product_fail)
        return CommonDialogTemplate::TellRefusal(result);
    std::vector<IYondelItemData> products;
    // Products without a row in the parts table are left out.
    for (const stack_item_struct& product : results.front().product_items)
        if (const auto part = YondelPartsTableHelper::GetItem(product.itemcode)) products.emplace_back(part);
    WindowManager::CreateAndOpen<&UIYondelPartsSynthesisResultDialog::Setup>(
        result == enum_result_state::success, products);
}

} // namespace yondel
