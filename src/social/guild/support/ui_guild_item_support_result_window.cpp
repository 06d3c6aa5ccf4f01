/*
 * Sums up the gifts that `GuildModel` holds for the player's request: one row for each gift, and
 * the item with the total received.
 */
#include "social/guild/support/ui_guild_item_support_result_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

namespace yondel {

void UIGuildItemSupportResultWindow::Setup()
{
    const auto& gifts = GuildModel::Get().GuildItemRequestHistoryInfoList;
    if (gifts.empty()) return Close(); // the player has changed the area while the window was loading
    cells.Fill(uiTable, giverCell, gifts, &UIGuildMemberCell::SetUpGift);
    std::uint32_t received = 0;
    for (const auto& gift : gifts) received += gift.Count;
    // Name, rarity and icon come from the first gift, as all gifts answer a request for one item.
    const IYondelItemData item = ItemTableHelper::GetItemData(gifts.front().ItemCode, true);
    SetTextKey(messageLabel, "DIC_GUILD_ITEM_RESULT_MESSAGE", item.Name);
    rarityStars->SetRarity(item.Rarity);
    uiIcon->Show(item, {.receiveCount = received});
}

} // namespace yondel
