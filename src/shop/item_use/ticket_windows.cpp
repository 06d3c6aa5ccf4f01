/*
 * Fills and answers two windows that ask the player to spend tickets on entering an area or a
 * dungeon. In the first, both setup methods reduce their master data to an Entry and pass it to
 * Show, and the opener reads Result after the close. The second takes a confirm and a cancel
 * callback instead and lets the player pick whole batches. Both get the owned amount from
 * OwnedTickets, so an entry that costs mana takes the same path as one that costs an item.
 */
#include "shop/item_use/ticket_windows.h"

#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "shop/offer_view.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

namespace {

void ShowTicket(std::uint64_t code, UIIcon& icon, UILabel& name, UILabel& description)
{
    const StackItem& ticket = PriceItemOf(code);
    icon.Set(OrEmpty(ticket.icon));
    name.SetText(std::string(ticket.name));
    description.SetText(std::string(ticket.description));
}

/// How many of these tickets the player has. For an area that costs mana instead, the mana of the player's yondel.
std::uint32_t OwnedTickets(std::uint64_t code)
{
    // Mana isn't counted in the item inventory, so it is read from the player's field data below.
    if (code != DataUtility::TokenToCode(enum_item_code_token::mana))
        return ItemInventoryModel::Get().GetPossessionCount(code);
    // Without an own player the amount is 0, which disables confirming for every entry that costs
    // something.
    auto* self = OwnPlayer();
    return self ? self->YondelMana.Now() : 0;
}

} // namespace

void UIUseTicketSelectionWindow::SetUp(std::uint32_t worldAreaCode, int distributionHour, const std::string& title)
{
    const WorldAreaData& area = OrEmpty(WorldAreaTableHelper::Get(worldAreaCode));
    // The annotation and the check box keep their defaults here, so Show displays the time limit
    // and hides the box.
    Show(title, {.ticketCode = area.joinItemCode,
                    .ticketCount = area.joinItemNum,
                    .limitTime = area.limitTime,
                    .emptyMessage = TextOf("DIC_YONDEL_TICKET_EMPTY_MESSAGE_FORMAT1", distributionHour)});
}

void UIUseTicketSelectionWindow::SetUpForInstanceDungeon(
    std::uint32_t dungeonCode, const std::string& title, bool isCheckBox)
{
    const InstanceDungeonData& dungeon = OrEmpty(InstanceDungeonTableHelper::Get(dungeonCode));
    Show(title, {.ticketCode = dungeon.ticketCode,
                    .ticketCount = dungeon.ticketCount,
                    .limitTime = dungeon.limitTime,
                    .annotation = dungeon.annotation,
                    .emptyMessage = TextOf(dungeon.eventDungeon ? "DIC_YONDEL_TICKET_EMPTY_MESSAGE_EVENT_DUNGEON"
                                                                : "DIC_YONDEL_TICKET_EMPTY_MESSAGE_DUNGEON"),
                    .isCheckBox = isCheckBox && dungeon.annotation.empty()});
}

void UIUseTicketSelectionWindow::Show(const std::string& title, const Entry& newEntry)
{
    // Reset before the early return below, so a reused window can't hand out the answer of its
    // last opening.
    Result = false;
    entry = newEntry;
    if (entry.ticketCode == 0) return Close();
    titleLabel->SetText(title);
    // Whole minutes, rounded down: 1800 seconds show as 30, and 1830 do too.
    SetTextKey(limitTimeLabel, "DIC_YONDEL_TICKET_LIMIT_TIME_FORMAT1", entry.limitTime / 60);
    UIUtility::SetActive(limitTimeRoot, entry.annotation.empty());
    annotationLabel->SetText(std::string(entry.annotation));
    UIUtility::SetActive(checkBoxToggle, entry.isCheckBox);
    checkBoxToggle->SetValue(Config::GetGameConfig().InstanceDungeonAutoJoinParty, false);
    ShowTicket(entry.ticketCode, *icon, *ticketNameLabel, *descriptionLabel);
    SetTextKey(remainTicketLabel, "DIC_YONDEL_TICKET_COUNT_FORMAT1", OwnedTickets(entry.ticketCode));
    // The shortage is tested first. An entry that costs 0 tickets passes HasTickets even when the
    // player owns none, and so gets the last message.
    messageLabel->SetText(!HasTickets()            ? entry.emptyMessage
                          : entry.ticketCount != 0 ? TextOf("DIC_YONDEL_TICKET_USE_MESSAGE_FORMAT1", entry.ticketCount)
                                                   : TextOf("DIC_YONDEL_TICKET_NO_CONSUME_MESSAGE_FORMAT1"));
    confirmButton->SetEnabled(HasTickets());
}

bool UIUseTicketSelectionWindow::HasTickets() const { return OwnedTickets(entry.ticketCode) >= entry.ticketCount; }

void UIUseTicketSelectionWindow::OnConfirmButton()
{
    // Counted again rather than taken as true, because the amount may have changed since Show set
    // the button.
    Result = HasTickets();
    Close();
}

void UIUseTicketSelectionWindow::OnClickCheckbox()
{
    // Written to the settings at once, so the choice stays even if the player then closes the
    // window without confirming.
    Config::GetGameConfig().InstanceDungeonAutoJoinParty = checkBoxToggle->Value();
}

void UIUseMultiTicketSelectionWindow::SetUp(
    std::uint32_t worldAreaCode, std::function<void(stack_item_struct)> confirm, std::function<void()> cancel)
{
    const WorldAreaData& area = OrEmpty(WorldAreaTableHelper::Get(worldAreaCode));
    ticketCode = area.joinItemCode;
    OnClickConfirm = std::move(confirm);
    OnClickCancel = std::move(cancel);
    // Both callbacks must be stored by now, since OnClickClose is what calls the cancel callback.
    if (ticketCode == 0) return OnClickClose();

    ShowTicket(ticketCode, *itemIcon, *itemNameLabel, *itemDescriptionLabel);
    // A batch counts as at least 1 ticket, which keeps the divisions by perBatch below from
    // dividing by zero.
    const std::uint32_t owned = OwnedTickets(ticketCode), perBatch = std::max(area.joinItemNum, 1u);
    // Only full batches count. With 3 tickets a batch, a limit of 5 batches and 10 tickets owned,
    // 10 / 3 gives 3 batches, so most is 9.
    const std::uint32_t most = perBatch * std::min(area.joinItemLimitLot, owned / perBatch);
    SetTextKey(possetionitemCountLabel, "DIC_YONDEL_MULTI_TICKET_COUNT_FORMAT1", owned);
    // The picker starts at one batch, or at 0 if the player can't pay for one. The callback turns
    // the count back into batches: at 30 minutes a batch of 3, a count of 6 shows 60 minutes.
    countPicker->Setup({.most = most, .step = perBatch, .isInWholeSteps = true}, std::min(perBatch, most),
        [this, perBatch, minutes = std::uint64_t{area.limitTime / 60}] {
            SetTextKey(limitTimeLabel, "DIC_YONDEL_MULTI_TICKET_LIMIT_TIME_FORMAT1",
                minutes * (countPicker->Count() / perBatch));
            confirmButton->SetEnabled(countPicker->Count() > 0);
        });
}

void UIUseMultiTicketSelectionWindow::OnConfirmButton()
{
    // The callback is moved out of the member before it runs, so a second press can't confirm
    // twice. Close is called directly because OnClickClose would also report a cancel.
    SafeInvoke(std::exchange(OnClickConfirm, nullptr), stack_item_struct{ticketCode, countPicker->Count()});
    Close();
}

void UIUseMultiTicketSelectionWindow::OnClickClose()
{
    SafeInvoke(std::exchange(OnClickCancel, nullptr));
    Close();
}

} // namespace yondel
