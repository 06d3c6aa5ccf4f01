/*
 * Shows one item either for a request or for a present, and sends the matching message. A setup
 * method must run first, since it stores the item code and the numbers that the buttons send
 * later. Both setups go through `ShowItem`, which fills the shared labels and switches between the
 * two halves of the window.
 */
#include "social/guild/support/ui_guild_item_support_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/item_table_helper.h"
#include "net/network_manager.h"
#include "protocol/social.h"
#include "ui/widgets.h"

namespace yondel {

UIGuildItemSupportDetailWindow::UIGuildItemSupportDetailWindow() = default;

void UIGuildItemSupportDetailWindow::SetUpRequest(std::uint64_t code, std::uint32_t count)
{
    ShowItem(code, false);
    // The count is sent as it stands; the caller has already limited it.
    requestItamNum = count;
    requestItemNumLabel->SetText(std::to_string(count));
    requestButton->SetEnabled(count != 0);
}

void UIGuildItemSupportDetailWindow::SetUpPresent(
    std::uint64_t code, std::uint32_t outstanding, std::uint32_t requestHistoryId)
{
    // `ShowItem` both fills the window and returns the owned number. With 5 outstanding and 3
    // owned, the player picks from 1 to 3; with none owned, the range is 0 to 0 and the button is
    // disabled.
    const std::uint32_t most = std::min(outstanding, ShowItem(code, true)), least = std::min(most, 1u);
    historyId = requestHistoryId;
    presentCount->Setup({.least = least, .most = most}, least);
    presentButton->SetEnabled(most != 0);
}

std::uint32_t UIGuildItemSupportDetailWindow::ShowItem(std::uint64_t code, bool isPresent)
{
    requestItamId = code;
    const IYondelItemData item = ItemTableHelper::GetItemData(code, true);
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(code);
    SetTextKey(titleLabel,
        isPresent ? "DIC_GUILD_ITEM_DETAIL_PRESENT_WINDOW_TITLE" : "DIC_GUILD_ITEM_DETAIL_REQUEST_WINDOW_TITLE");
    itemNameLabel->SetText(std::string(item.Name));
    detailMessage->SetText(std::string(item.Description));
    rarityStars->SetRarity(item.Rarity);
    uiIcon->Show(item);
    uiIcon->ShowCollider(false);
    stackCountLabel->SetText(std::to_string(owned));
    requestRootObject->SetActive(!isPresent);
    presentRootObject->SetActive(isPresent);
    return owned;
}

void UIGuildItemSupportDetailWindow::OnClickRequestButton()
{
    // The result isn't read here; `UIGuildItemSupportWindow::OnRequestResult` takes the reply.
    SendAndWait<A2C_guild_response_item>(
        C2A_guild_request_item{.code = requestItamId, .request_count = requestItamNum});
    Close();
}

void UIGuildItemSupportDetailWindow::OnClickMaxPresentCount() { presentCount->OnClickMax(); }

void UIGuildItemSupportDetailWindow::OnClickPresentButton()
{
    SendAndWait<A2C_guild_response_item_assign>(C2A_guild_request_item_assign{
        {.history_id = historyId, .item_code = requestItamId, .count = presentCount->Count()}});
    Close();
}

} // namespace yondel
