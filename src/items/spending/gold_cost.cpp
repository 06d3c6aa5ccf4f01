/*
 * Works out reduced prices and keeps a price label in step with the player's gold. Connect sets
 * the labels and subscribes to stack item updates, and Show stores the price; both an update and
 * Show lead to Draw. Colour, caption and EnsureGold all rest on Shortfall, which reads the gold
 * afresh each time.
 */
#include "items/spending/gold_cost.h"

#include "core/ui_utility.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/owned_count.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "menus/campaigns/campaign_model.h"
#include "social/guild/guild_model.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

std::uint32_t GoldCost::Reduced(
    std::uint32_t basePrice, CampaignType campaign, std::uint64_t target, Privilege privilege)
{
    return LessGuildDiscount(CampaignModel::Get().GetCapmaignRateAppliedValue(basePrice, campaign, target), privilege);
}

std::uint32_t GoldCost::LessGuildDiscount(std::uint32_t price, Privilege privilege)
{
    const GuildModel& guild = GuildModel::Get();
    if (!guild.IsBelongingGuild()) return price;
    const auto row = GuildPrivilegeTableHelper::Get(guild.GuildInfo->GuildLevel);
    // The member pointer picks the percentage from the guild level's row. The discount is capped
    // at the price, because the unsigned subtraction would otherwise wrap around.
    return row ? price - std::min(price, GuildPrivilegeTableHelper::Discount((*row).*privilege, price)) : price;
}

void GoldCost::Connect(const Ref<UILabel>& newPriceLabel, const Ref<UILabel>& caption, std::string_view captionKey)
{
    // Connecting the same label again keeps the remembered colour, since the label may be showing
    // lackColor by then.
    if (newPriceLabel && newPriceLabel != priceLabel) ordinaryColor = newPriceLabel->Color();
    priceLabel = newPriceLabel;
    captionLabel = caption;
    ordinaryCaptionKey = captionKey;
    auto& updated = ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo;
    // Removing first leaves one subscription however often Connect is called.
    updated.RemoveAll(*this);
    updated.Add<&GoldCost::Draw>(*this);
}

void GoldCost::Show(std::uint64_t newPrice, bool hasAllElse)
{
    price = newPrice;
    isOnlyLack = hasAllElse;
    Draw();
}

std::uint64_t GoldCost::Shortfall() const
{
    // A price of 500 with 300 gold gives 200; with 800 gold the cap makes it 0 instead of wrapping
    // below zero.
    return price - std::min<std::uint64_t>(price, ItemInventoryModel::Get().GetGoldAmount());
}

bool GoldCost::EnsureGold() const
{
    if (IsShort()) UISellGoldItemWindow::OpenSellGoldItemWindow(Shortfall());
    return !IsShort();
}

void GoldCost::Draw()
{
    UIUtility::SetLabelText(priceLabel, Format(priceFormat, price));
    UIUtility::SetLabelColor(priceLabel, IsShort() ? lackColor : ordinaryColor);
    // The caption names gold only if gold is all that is missing, and returns to the ordinary key
    // once there is enough.
    if (captionLabel) SetTextKey(captionLabel, IsShort() && isOnlyLack ? "DIC_CMN_GOLD" : ordinaryCaptionKey);
}

} // namespace yondel
