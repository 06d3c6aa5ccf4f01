/*
 * Shows how much gold or how many stones the player has, split into free and paid, and for
 * currencies other than gold also the table of buffs. Setup stores the currency and fills the
 * window; each recount by the server then runs UpdateItemCount again through the listener's event.
 */
#include "shop/money/ui_stone_detail_window.h"

#include "core/platform/platform_configs.h"
#include "modes/buffs/ui_zumbrel_buff_cell.h"
#include "protocol/items.h"
#include "shop/money/currency_amounts.h"
#include "shop/money/link_purchase_listener.h"
#include "ui/widgets.h"

namespace yondel {

namespace Token = enum_item_code_token;

std::string_view UIStoneDetailWindow::GetTitleStringKey(Token::type token)
{
    return token == Token::gold ? "DIC_OTHERS_MENU_BUTTON_GOLD_DETAIL" : "DIC_OTHERS_MENU_BUTTON_STONE_DETAIL";
}

void UIStoneDetailWindow::OnAppear()
{
    Hear<&UIStoneDetailWindow::UpdateItemCount>(LinkPurchaseListener::OnUpdatePurchasePoint);
}

// The request isn't waited for: the window first shows the amounts known so far, and the answer
// refreshes them through OnUpdatePurchasePoint.
void UIStoneDetailWindow::Setup(Token::type token, bool requestUpdatePurchase)
{
    // Orders on the web site are credited without the client's knowledge.
    if (requestUpdatePurchase && PlatformConfigs::IsPurchaseOnFellarySite)
        Sender().Send(C2A_request_update_purchase_point{});
    // Has to be set before UpdateItemCount, which takes the currency from this field.
    currentWindowToken = token;
    SetTextKey(titleLabel, GetTitleStringKey(token));
    SetTextKey(discriptionLabel, "DIC_STONE_DETAIL_DESCRIPTION",
        token == Token::gold    ? TextOf("DIC_CMN_GOLD")
        : token == Token::stone ? TextOf("DIC_CMN_STONE")
                                : "");
    UpdateItemCount();
    UIUtility::SetActive(buffRoot, token != Token::gold);
    // The buff cells aren't refilled for gold, as their root has just been hidden.
    if (token == Token::gold) return;
    cellList.Fill(buffTable, buffCell, Master().ZumbrelBuffTable,
        [](UIZumbrelBuffCell& cell, const ZumbrelBuffData& buff) { cell.Setup(buff); });
}

void UIStoneDetailWindow::UpdateItemCount()
{
    // Reads both amounts from the inventory each time instead of using the numbers that the event
    // carries, so the same method serves Setup and works for gold too.
    const CurrencyAmounts amounts(currentWindowToken);
    const char* format = currentWindowToken == Token::gold ? "DIC_CMN_NUMBER_FORMAT2" : "DIC_CMN_NUMBER_FORMAT1";
    SetTextKey(freeCountLabel, format, amounts.Free());
    SetTextKey(paymentCountLabel, format, amounts.Paid());
}

} // namespace yondel
