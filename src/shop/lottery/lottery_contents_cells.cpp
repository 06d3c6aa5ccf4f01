/*
 * Shows lottery prizes as cells and groups them in lists with a heading. A cell's SetUp overloads
 * meet in the one for a plain item, which draws the icon; the stored prize decides about the
 * badges and whether a tap is reported. Taps travel from the cell's event to the list's event,
 * with the item code.
 */
#include "shop/lottery/lottery_contents_cells.h"

#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "ui/widgets.h"

#include <algorithm>

namespace yondel {

namespace {

using Cell = UILotteryPurchaseConfirmItemCell;
namespace Token = enum_item_code_token;

} // namespace

// At most one badge shows, and new wins: with newFlag and pickupFlag both 1 only newSprite is
// active. A null prize hides both and makes OnClickCell do nothing.
void Cell::SetPrize(Row<LotteryItemData> newPrize)
{
    prize = newPrize;
    UIUtility::SetActive(newSprite, prize && prize->newFlag == 1);
    UIUtility::SetActive(pickupSprite, prize && prize->pickupFlag == 1 && prize->newFlag == 0);
}

void Cell::SetUp(const LotteryItemInfo& info, bool isAnima)
{
    if (!info.Data) return Clear();
    SetUp(info.ItemData(), info.Data->itemCount, isAnima);
    // Has to follow the item overload, which resets the prize to null.
    SetPrize(info.Data);
}

void Cell::SetUp(const IYondelItemData& item, std::uint32_t count, bool isAnima)
{
    SetPrize(nullptr);
    icon->ShowAnimaBackground(isAnima);
    icon->ShowBackground(!isAnima);
    icon->SetupWithReceiveCount(item, count);
    icon->ShowRarity(!isAnima);
    UIUtility::SetActive(filter, false);
}

void Cell::SetUp(Row<LotteryData::LotteryBonusData> bonus)
{
    if (bonus)
        SetUp(ItemTableHelper::GetItemData(bonus->itemCode, true), bonus->count, false);
    else
        Clear();
}

void Cell::Clear()
{
    SetPrize(nullptr);
    icon->Clear();
    UIUtility::SetActive(filter, true);
}

void Cell::OnClickCell()
{
    if (prize) OnTapCell(prize->itemCode);
}

void UILotteryPurchaseConfirmItemList::SetUp(
    std::vector<LotteryItemInfo> prizes, DataUtility::ItemKind kind, std::int32_t rarity)
{
    constexpr DataUtility::ItemKind withRarity[] = {Token::equipment, Token::material, Token::evolution, Token::rune,
        Token::stack, Token::yondel_parts, Token::character, Token::anima};
    // Stable, so prizes with the same flag keep their order: flags 0, 1, 0, 1 give the second,
    // fourth, first and third prize.
    std::ranges::stable_sort(prizes, std::greater(), [](const LotteryItemInfo& prize) { return prize.Data->newFlag; });
    // Blanks the heading, so the heading is set after it.
    Fill(prizes, kind == Token::anima);
    std::string header = TextOf(Format("DIC_LOTTERY_CONFIRM_LIST_TOKEN_{0}", static_cast<std::uint32_t>(kind)));
    // For kinds outside withRarity the rarity argument is ignored.
    if (std::ranges::count(withRarity, kind) > 0)
        header.insert(0, TextOf(Format("DIC_LOTTERY_CONFIRM_LIST_RARITY_{0}", rarity)));
    UIUtility::SetLabelText(headerLabel, header);
}

void UILotteryPurchaseConfirmItemList::Fill(const std::vector<LotteryItemInfo>& prizes, bool isAnima)
{
    UIUtility::SetLabelText(headerLabel, "");
    cells.Fill(itemTable, itemCellPrefab, prizes, [&](Cell& cell, const LotteryItemInfo& prize) {
        cell.SetUp(prize, isAnima);
        cell.OnTapCell.SetOnly(*this, [this](std::uint64_t code) { OnTapCell(code); });
    });
}

} // namespace yondel
