/*
 * Answers shop and lottery questions that need more than a single lookup, most of them about
 * step-up lotteries. Steps follows a chain in either direction, depending on the function it is
 * given: backwards through prevStepLotteryCode, forwards by searching for the lottery that names
 * the current one. The counts and the check for an unlimited last step are built on these lists.
 */
#include "masterdata/helpers/shop_table_helper.h"

#include "masterdata/helpers/data_utility.h"

namespace yondel {
namespace {

/// Lists this step and all that `next` leads to, each once even if the data contains a cycle.
template <class Next> std::vector<Row<LotteryData>> Steps(Row<LotteryData> step, const Next& next)
{
    std::vector<Row<LotteryData>> steps;
    for (; step; step = next(*step)) {
        const auto isKnown = [&](Row<LotteryData> known) { return known->lotteryCode == step->lotteryCode; };
        // With steps A and B that lead to each other, the list is A, B and the walk stops on
        // meeting A again.
        if (std::ranges::any_of(steps, isKnown)) break;
        steps.push_back(step);
    }
    return steps;
}

std::vector<Row<LotteryData>> StepsAfter(std::uint64_t code)
{
    auto steps = Steps(LotteryTableHelper::GetLotteryData(code),
        [](const LotteryData& step) { return LotteryTableHelper::GetNextStepUpGacha(step.lotteryCode); });
    // The given step is left out because GetTotalPrevStepCount already includes it. An unknown
    // code yields an empty list, which has no first element to erase.
    if (!steps.empty()) steps.erase(steps.begin());
    return steps;
}

std::uint32_t TotalCount(const std::vector<Row<LotteryData>>& steps)
{
    std::uint32_t total = 0;
    // An unlimited step has a canBuy of 0 and so adds nothing to the total.
    for (const auto step : steps) total += step->canBuy;
    return total;
}

} // namespace

std::optional<SHOP_CATEGORY> ShopTableHelper::GetCategoryShowOnChangePage(
    std::uint32_t shopCode, std::uint32_t pageNumber)
{
    const auto tab = First(FindOrEmpty(Master().ShopTabLineUpTable, shopCode),
        Is(&ShopTabLineUpData::pageNumber, pageNumber), &ShopTabLineUpData::shouldShowOnChangePage);
    return tab ? std::optional(static_cast<SHOP_CATEGORY>(tab->tabCategory)) : std::nullopt;
}

Row<ShopTabLineUpItemData> ShopTabLineUpItemTableHelper::GetPointShopData(
    std::uint64_t shopItemCode, std::uint64_t priceCode)
{
    constexpr std::uint64_t stones = DataUtility::TokenToCode(enum_item_code_token::stone);
    // If several offers qualify, the first in the table is returned.
    return First(Master().ShopTabLineUpItemTable, Is(&ShopTabLineUpItemData::shopItemCode, shopItemCode),
        [&](const ShopTabLineUpItemData& row) {
            return priceCode >= 2 ? row.priceCode == priceCode : row.priceCode != stones;
        });
}

std::vector<Row<ShopTabLineUpItemData>> ShopTabLineUpItemTableHelper::GetListByToken(enum_item_code_token::type token)
{
    return All(Master().ShopTabLineUpItemTable,
        [&](const ShopTabLineUpItemData& row) { return DataUtility::ToCodeToken(row.itemCode) == token; });
}

std::vector<std::uint64_t> LotteryTableHelper::GetPickUpItemCodeList(std::uint64_t lotteryCode)
{
    std::vector<std::uint64_t> codes;
    for (const auto& draw : OrEmpty(GetLotteryData(lotteryCode)).lotteryDrawList) {
        for (const LotteryItemData& item : GetLotteryItemList(draw.lotteryItemDataCode)) {
            // An item featured in several draws is listed once for each of them.
            if (item.pickupFlag == 1) codes.push_back(item.itemCode);
        }
    }
    return codes;
}

bool LotteryTableHelper::IsStepUpGacha(std::uint64_t code)
{
    const auto lottery = GetLotteryData(code);
    // The first step may lack the mark. Then it is recognised by a marked step that names it as the previous one.
    return lottery && (lottery->isStepUpGacha || Any(Master().LotteryTable, Is(&LotteryData::prevStepLotteryCode, code),
                                                     &LotteryData::isStepUpGacha));
}

std::uint32_t LotteryTableHelper::GetTotalStepCount(std::uint64_t code)
{
    // With three steps of 1, 2 and 3 draws, asking for the second gives 1 + 2 before and 3 after,
    // 6 in all. Each step of the chain gives the same total.
    return GetLotteryData(code) ? GetTotalPrevStepCount(code) + GetTotalNextStepCount(code) : 0;
}

std::uint32_t LotteryTableHelper::GetTotalPrevStepCount(std::uint64_t prevStepLotteryCode)
{
    return TotalCount(Steps(GetLotteryData(prevStepLotteryCode),
        [](const LotteryData& step) { return GetLotteryData(step.prevStepLotteryCode); }));
}

std::uint32_t LotteryTableHelper::GetTotalNextStepCount(std::uint64_t lotteryCode)
{
    return TotalCount(StepsAfter(lotteryCode));
}

bool LotteryTableHelper::IsLastStepInfinity(std::uint64_t lotteryCode)
{
    // This also rejects unknown codes, so the row dereferenced below exists.
    if (!IsStepUpGacha(lotteryCode)) return false;
    const auto after = StepsAfter(lotteryCode);
    // Without later steps, the given lottery is itself the last one.
    return (after.empty() ? GetLotteryData(lotteryCode) : after.back())->canBuy == 0;
}

} // namespace yondel
