/*
 * Fills the cells that show what something costs in items. The two cells for costs pass the owned
 * count to ShowOwnedCount for the colour and decide by their own rules whether to show a badge.
 * The special set-ups of UIMaterialCell run the general Setup first and then replace the texts of
 * its labels. UIShortageItem instead shows a missing count and its price in stones, and keeps both
 * for other code to read.
 */
#include "items/spending/requirement_cells.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/enums.h"
#include "ui/widgets.h"

#include "engine/field_types.h"
#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {
namespace {

bool IsAnima(const IYondelItemData& item) { return DataUtility::ToCodeToken(item.Code) == enum_item_code_token::anima; }

} // namespace

void UIRequirementItemCell::SetUp(
    const IYondelItemData& item, std::uint32_t ownedCount, std::uint32_t required, bool isAcquirable)
{
    if (requiredItemIcon) requiredItemIcon->Show(item, {.isAcquirable = isAcquirable});
    // Must be stored before UpdateOwnedCount, which compares with it to choose the colour.
    requiredCount = required;
    UpdateOwnedCount(ownedCount);
    SetTextKey(requiredCountLabel, "DIC_CMN_MAX_FORMAT", required);
    // Anima gets the badge here even if it is unique, unlike in UIMaterialCell, where anima never
    // gets it.
    ShowSpecialBadge(badgeController,
        isAcquirable && ownedCount < required && (IsAnima(item) || !StackedItemTableHelper::IsUniqueItem(item.Code)));
}

// Changes only the owned count and its colour; the badge stays as SetUp left it.
void UIRequirementItemCell::UpdateOwnedCount(std::uint32_t ownedCount)
{
    ShowOwnedCount(ownedCountLabel, ownedCount, requiredCount, normalTextColor);
}

void UIMaterialCell::Setup(const IYondelItemData& item, Count requiredCount, Count ownedCount, bool isAcquirable)
{
    itemIcon->Show(item, {.isAcquirable = isAcquirable});
    UIUtility::SetActive(requiredMaterialCountLabel, requiredCount.has_value());
    UIUtility::SetActive(ownedMaterialCountLabel, ownedCount.has_value());
    if (requiredCount) requiredMaterialCountLabel->SetText(std::to_string(*requiredCount));
    // Without a required count the comparison is with 0, so the text is never red.
    if (ownedCount) ShowOwnedCount(ownedMaterialCountLabel, *ownedCount, requiredCount.value_or(0), normalTextColor);
    // An empty optional is less than any number. So the owned count has to be checked first, while
    // an empty required count makes the comparison false by itself.
    const bool isShort = ownedCount && ownedCount < requiredCount;
    ShowSpecialBadge(
        badgeController, isAcquirable && isShort && !IsAnima(item) && !StackedItemTableHelper::IsUniqueItem(item.Code));
}

void UIMaterialCell::SetUpEvolutionCostCell(
    const IYondelItemData& item, std::uint32_t requiredCount, std::uint32_t ownedCount, bool isAcquirable)
{
    Setup(item, requiredCount, ownedCount, isAcquirable);
    // Must follow Setup, which has written the plain number into the label.
    requiredMaterialCountLabel->SetText(Format("/{0}", requiredCount));
}

void UIMaterialCell::SetUpEquipmentBoardCostCell(
    const IYondelItemData& item, std::uint32_t requiredCount, std::uint32_t ownedCount)
{
    Setup(item, requiredCount, ownedCount, false);
    requiredMaterialCountLabel->SetText(Format("×{0}", requiredCount));
    // Replaces only the text; the colour that Setup chose stays.
    ownedMaterialCountLabel->SetText(TextOf("DIC_EQUIP_BOARD_OWNERD_MSG") + std::to_string(ownedCount));
}

void UIMaterialCell::SetDepth(int depth)
{
    itemIcon->SetStartDepth(depth);
    requiredMaterialCountLabel->SetDepth(depth);
    ownedMaterialCountLabel->SetDepth(depth);
}

void UIShortageItem::SetUp(const IYondelItemData& item, std::uint32_t shortageCount)
{
    YondelItemData = item;
    ShortageCount = shortageCount;
    const float stones = StackedItemTableHelper::GetItemStonePrice(item.Code) * static_cast<float>(shortageCount);
    // Rounds the whole sum up and not the price of each piece: 3 pieces at 1.5 stones cost 4.5 and
    // thus 5, not 6.
    StoneCost = TruncateTo<std::uint32_t>(std::ceil(stones));
    icon->Show(item);
    shortageCountLabel->SetText(Format("{0} x {1}", item.Name, shortageCount));
    stoneCostLabel->SetText(std::to_string(StoneCost));
}

} // namespace yondel
