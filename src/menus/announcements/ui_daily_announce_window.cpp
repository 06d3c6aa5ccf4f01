/*
 * Fills the announcement window with one of two pages, a scrollable text or a list of item cells.
 * Both setters switch the page before filling it, so the same window can serve for either.
 */
#include "menus/announcements/ui_daily_announce_window.h"

#include "ui/widgets.h"

namespace yondel {

void UIDailyAnnounceItemCell::Show(const ItemAnnouce& item)
{
    icon->Set(item.Icon);
    nameLabel->SetText(item.Name);
    SetTextKey(quantityLabel, "DIC_YONDEL_TICKET_COUNT_FORMAT1", item.Quantity);
    messageLabel->SetText(item.Message);
    // Hides the label if the item has no message.
    UIUtility::SetActive(messageLabel, !item.Message.empty());
}

void UIDailyAnnounceWindow::SetInformationText(const std::string& text)
{
    ShowPage(false);
    textLabel->SetText(text);
    scrollView->ResetPosition();
}

void UIDailyAnnounceWindow::SetItemAnnouncement(const std::vector<ItemAnnouce>& items)
{
    ShowPage(true);
    cells.Fill(itemTable, itemCell, items, &UIDailyAnnounceItemCell::Show);
}

void UIDailyAnnounceWindow::ShowPage(bool ofItems)
{
    UIUtility::SetActive(contentContainer, !ofItems);
    UIUtility::SetActive(itemContainer, ofItems);
}

} // namespace yondel
