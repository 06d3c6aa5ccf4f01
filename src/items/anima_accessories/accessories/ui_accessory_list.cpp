/*
 * Shows the places where a character wears accessories and guides the exchange of one. Tapping a
 * change button marks its cell, covers the others and opens the selection window, whose answer
 * starts ExecuteChange. The flag isChoosing ties the marks to that window: whichever side ends the
 * choice clears the flag first, so the other does not end it again. Release ends the choice
 * quietly, while GiveUp also reports it through OnSelfReleased.
 */
#include "items/anima_accessories/accessories/ui_accessory_list.h"

#include "battle/formations/battle_power_notification_model.h"
#include "boot/game_main_object.h"
#include "characters/character_inventory_info.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/anima_accessories/accessories/ui_accessory_select_list_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

#include <ranges>

namespace yondel {

using UIUtility::SetActive;

namespace {

/// An `inventorySlotId` of 0 takes the accessory off.
Routine ExecuteChange(Shared<CharacterInventoryInfo> character, std::size_t slot, std::uint32_t inventorySlotId)
{
    // Reads the place anew at each call, since its content may change during the wait. A slot
    // beyond the end counts as empty.
    const auto worn = [=] { return slot < character->Accessories.size() ? character->Accessories[slot] : nullptr; };
    // The request counts places from 1, so slot 0 is sent as 1. The content before the request is
    // captured here and compared with later reads to notice the change.
    const auto change = co_await AwaitedChange::Send<A2C_response_accessory_equipment>(
        C2A_request_accessory_equipment{character->Serial, static_cast<std::uint32_t>(slot + 1), inventorySlotId},
        [worn, before = worn()] { return worn() != before; });
    if (change.Succeeded())
        BattlePowerNotificationModel::Instance().NotifyCharacter(character->Serial);
    else if (change.reply)
        Tell("DIC_ACCESSORIES_EQUIP_REQUEST_ERROR");
}

} // namespace

void UIAccessoryListCell::Setup(const Shared<CharacterInventoryInfo>& wearer, std::size_t slot,
    std::function<void()> onChange, std::function<void()> onDisabler)
{
    character = wearer;
    onChangeSelected = std::move(onChange);
    onDisablerClicked = std::move(onDisabler);
    // `slot` must be within the wearer's places, as at() throws otherwise.
    const auto& accessory = wearer->Accessories.at(slot);
    SetActive(infoView, bool(accessory));
    SetActive(emptySymbol, !accessory);
    SetActive(buttonAccessoryChange, bool(onChangeSelected));
    if (accessory) infoView->Setup(accessory, wearer.get());
}

void UIAccessoryListCell::SetMarks(bool isSelecting, bool isCovered)
{
    SetActive(selectingSymbol, isSelecting);
    SetActive(disabler, isCovered);
}

void UIAccessoryListCell::OnAbilityLimitConfirmationClicked()
{
    WindowManager::CreateAndOpen<&UIAccessoryAbilityLimitConfirmationWindow::Setup>(
        character->GetAccessoryAbilityTotalEffectModels());
}

UIAccessoryList::UIAccessoryList() = default;

void UIAccessoryList::Setup(const Shared<CharacterInventoryInfo>& wearer, bool isOperability)
{
    // Another wearer ends a running choice, because it was made for the earlier character. Setting
    // up the same wearer again leaves the selection window open.
    if (std::exchange(character, wearer) != wearer && isChoosing) GiveUp();
    cells.Refill(cellRoot, cellPrefab, std::views::iota(std::size_t{0}, wearer->Accessories.size()),
        [&](UIAccessoryListCell& cell, std::size_t slot) {
            const std::function<void()> onChange = [this, slot] { OnChangeSlotSelected(slot); };
            cell.Setup(wearer, slot, isOperability ? onChange : nullptr, [this] { GiveUp(); });
        });
}

void UIAccessoryList::OnChangeSlotSelected(std::size_t slot)
{
    // With three places and slot 1 tapped, cell 1 gets the selecting mark and cells 0 and 2 are
    // covered. Tapping a cover gives up the choice.
    for (std::size_t place = 0; place < cells.size(); ++place) cells[place].SetMarks(place == slot, place != slot);
    isChoosing = true;
    OnSelected();
    WindowManager::CreateAndOpen<UIAccessorySelectListWindow>(
        WhileAlive(*this, [this, slot, wearer = character](UIAccessorySelectListWindow& window) {
            // The choice may have been given up before the window is set up, in which case nothing
            // is left to choose for.
            if (!isChoosing) return window.Close();
            window.Setup(bool(wearer->Accessories.at(slot)), [wearer, slot](std::uint32_t inventorySlotId) {
                // The request is started through GameMainObject and not as a routine of this list,
                // and it holds the wearer and slot of the tap even if the list shows another
                // character by then.
                GameMainObject::StartCoroutineFromOutside(ExecuteChange(wearer, slot, inventorySlotId));
            });
            OnceClosed(window, WhileAlive(*this, [this] {
                // Clearing the flag before GiveUp keeps Release from closing a window that has
                // just closed.
                if (std::exchange(isChoosing, false)) GiveUp();
            }));
        }));
}

void UIAccessoryList::GiveUp()
{
    Release();
    OnSelfReleased();
}

void UIAccessoryList::Release()
{
    for (const auto& cell : cells)
        if (cell) cell->SetMarks(false, false);
    // The flag is cleared before the window closes, so the callback on closing finds no choice to
    // give up.
    if (std::exchange(isChoosing, false)) WindowManager::Close(WindowIndex::AccessorySelectListWindow);
}

void UIAccessoryList::Disable()
{
    // Covers each place without marking one as selected; a tap on a cover still leads to GiveUp.
    for (const auto& cell : cells) cell->SetMarks(false, true);
}

} // namespace yondel
