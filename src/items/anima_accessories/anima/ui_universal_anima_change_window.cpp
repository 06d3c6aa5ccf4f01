/*
 * Exchanges universal anima for those of one character. Setup makes a cell for each stack, and
 * each cell reports a changed count to the window, which shows how many anima the character would
 * have afterwards. A click starts a coroutine that sends one request for each chosen stack in
 * turn, then refreshes the character lists, reports the new count and closes the window.
 */
#include "items/anima_accessories/anima/ui_universal_anima_change_window.h"

#include "boot/common_dialog_template.h"
#include "characters/menu/character_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/count_picker.h"
#include "items/spending/material_picks.h"
#include "protocol/items.h"
#include "ui/widgets.h"

namespace yondel {

using Window = UIUniversalAnimaChangeWindow;

void UIUniversalAnimaItemCell::SetUp(
    const StackItemInventoryInfo& item, std::uint32_t defaultChangeCount, std::function<void()> onChangeCount)
{
    const std::uint32_t owned = item.Count;
    itemCode = item.ItemCode;
    universalAnimaIcon->Show(item.Data());
    nameLabel->SetText(std::string(item.Data()->name));
    UIUtility::SetActive(changeCount, owned != 0);
    UIUtility::SetActive(notUsableLabel, owned == 0);
    // The lambda copies `owned` and `onChangeCount` because it runs after SetUp has returned. With
    // 12 owned and 5 chosen, the label shows 7. The smaller of default and owned keeps the start
    // at 0 when there are none.
    changeCount->Setup({.most = owned, .leastTyped = 1}, std::min(defaultChangeCount, owned), [=, this] {
        universalAnimaCountLabel->SetText(std::to_string(owned - changeCount->Count()));
        onChangeCount();
    });
}

stack_item_struct UIUniversalAnimaItemCell::Chosen() const { return {itemCode, changeCount->Count()}; }

void Window::Setup(const Item& universalAnima, const Item& timeLimitedUniversalAnima,
    const Shared<CharacterInventoryInfo>& character, std::uint64_t animaCode, std::uint32_t animaNum,
    std::function<void(std::uint32_t)> onChangedAnimaCount)
{
    charaSerial = character->Serial;
    charaAnimaCode = animaCode;
    charaAnimaNum = animaNum;
    changed = std::move(onChangedAnimaCount);
    std::vector<Item> items;
    if (universalAnima) items.push_back(universalAnima);
    // An empty time-limited stack is left out, while an empty ordinary one stays and shows as not
    // usable.
    if (timeLimitedUniversalAnima && timeLimitedUniversalAnima->Count != 0) items.push_back(timeLimitedUniversalAnima);
    if (items.empty()) return Close();
    charaAnimaIcon->Show(animaCode);
    // The last entry starts with a count of 1: the time-limited anima, if there are any, so that they are used before
    // they expire.
    universalAnimaItemCells.Fill(
        itemTable, itemCellPrefab, items, [&](UIUniversalAnimaItemCell& cell, const Item& item) {
            cell.SetUp(*item, item == items.back() ? 1 : 0, [this] { UpdateCount(); });
        });
}

std::vector<stack_item_struct> Window::Chosen() const
{
    std::vector<stack_item_struct> items;
    // Stacks with a count of 0 are dropped here, so Exchange sends no request for them.
    for (const auto& cell : universalAnimaItemCells)
        if (cell->Chosen().count != 0) items.push_back(cell->Chosen());
    return items;
}

void Window::UpdateCount()
{
    // In 64 bits, adding the 32-bit counts can't wrap around.
    std::uint64_t after = charaAnimaNum;
    for (const stack_item_struct& item : Chosen()) after += item.count;
    charaAnimaValue->SetText(std::to_string(after));
    changeButton->SetEnabled(after != charaAnimaNum);
}

void Window::OnClickChange()
{
    // The stacks may have shrunk since the cells were filled, so ownership is checked at the
    // click.
    if (!OwnsAll(Chosen())) return CommonDialogTemplate::TellRefusal(enum_result_state::error_less_item);
    // While an exchange is running, further clicks start no second one.
    if (exchange.Done()) exchange = StartRoutine(Exchange(Chosen()));
}

// Takes the items by value: the coroutine goes on after the caller's temporary list is gone, and a
// reference would dangle at the first co_await.
Routine Window::Exchange(std::vector<stack_item_struct> items)
{
    const auto owned = [code = charaAnimaCode] { return ItemInventoryModel::Get().GetAnimaCount(code); };
    for (const stack_item_struct& item : items) {
        // `before` is read anew for each stack, as the stack before it has already raised the
        // count. From 20 anima, the condition holds as soon as the count is no longer 20.
        const auto change = co_await AwaitedChange::Send<A2C_response_use_stackeditem>(
            C2A_request_use_stackeditem{item.itemcode, item.count, charaSerial},
            [owned, before = owned()] { return owned() != before; });
        // A failure skips the remaining stacks, but earlier ones are already exchanged, so the
        // refresh and the report below still run.
        if (!change.Succeeded()) break;
    }
    if (auto* characters = CharacterWindow::Active()) characters->SetupCharacterLists(false);
    SafeInvoke(changed, owned());
    Close();
}

} // namespace yondel
