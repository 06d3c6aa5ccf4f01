/*
 * Turns the lotteries sent by the server into the entries of the lottery list. Each pack is joined
 * with its master data as a LotteryInfo, which also works out limits, steps and the end of the
 * sale. ArrangeLotteryProductList then drops what the player shouldn't see, puts child lotteries
 * under their parent, merges packs of one group and sorts the result. PrizesOf separately flattens
 * the draws of one lottery into a list of prizes.
 */
#include "shop/lottery/lottery_info.h"

#include "core/game_time.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/dates.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"

#include <algorithm>

namespace yondel {

namespace {

/// Some lotteries are listed for a time even for players with too few tickets. The master data have the dates as
/// yyyyMMddHH.
bool ShouldForceActivate(const LotteryData& data, DateTime now)
{
    // Appends zero minutes and seconds: digits ending in hour 15 then end in 150000. The product
    // needs 64 bits.
    const auto instant = [](std::uint64_t digits) { return InstantOfDigits(digits * 10'000); };
    // Both dates must be set, and both end points belong to the period.
    return data.forceActivateAt != 0 && data.forceExpiredAt != 0 && instant(data.forceActivateAt) <= now &&
           now <= instant(data.forceExpiredAt);
}

/// The server sends a date, or else the seconds from now. Both are 0 for a lottery without an end.
std::optional<DateTime> EndOf(const preparation_lottery_pack& pack)
{
    // A date takes precedence over alive_sec if both are sent.
    if (const auto [year, month, day, hour] = pack.expired_at; year != 0)
        return InstantOf(
            Calendar(static_cast<int>(year), static_cast<int>(month), static_cast<int>(day), static_cast<int>(hour)));
    if (pack.alive_sec != 0) return GameTime::Now().AddSeconds(static_cast<double>(pack.alive_sec)).Date();
    return std::nullopt;
}

bool IsListed(const LotteryInfo& pack)
{
    // Only lotteries with requiredYondelLevel 0 depend on the player's stock. At a priceCount of
    // 10, seven tickets hide such a lottery outside its forced period and ten show it.
    return pack.Data &&
           (pack.Data->requiredYondelLevel != 0 || ShouldForceActivate(*pack.Data, GameTime::DateTimeNow()) ||
               ItemInventoryModel::Get().GetPossessionCount(pack.Data->priceCode) >= pack.Data->priceCount);
}

std::vector<std::vector<LotteryInfo>> GetTwoStepChildInfos(
    const std::vector<LotteryInfo>& packs, std::uint64_t parentCode)
{
    std::vector<std::vector<LotteryInfo>> groups;
    // Maps a group code to its index in groups, so groups keep the order of first appearance:
    // codes 7, 3, 7 give the first and third pack, then the second.
    std::map<std::uint32_t, std::size_t> places;
    for (const LotteryInfo& pack : packs) {
        const auto setting = LotteryTableHelper::GetLotterySaleSettingData(pack.code);
        if (!pack.Data || !setting || setting->parentLotteryCode != parentCode) continue;
        const auto [place, isNew] = places.emplace(setting->lotteryGroupCode, groups.size());
        if (isNew) groups.emplace_back();
        groups[place->second].push_back(pack);
    }
    return groups;
}

} // namespace

// A can_buy of -1 means no limit. RemainingCount is then 0, so it means something only together
// with HasLimit. IsStepUp reads the member code, which must stay declared before it.
LotteryInfo::LotteryInfo(const preparation_lottery_pack& pack)
    : Data(LotteryTableHelper::GetLotteryData(pack.code)), code(pack.code),
      RemainingCount(pack.can_buy == -1 ? 0 : pack.can_buy), HasLimit(pack.can_buy != -1),
      IsStepUp(LotteryTableHelper::IsStepUpGacha(code)), End(EndOf(pack))
{
}

// Here a canBuy of 0 means no limit, unlike the -1 of the server's pack. End stays empty.
LotteryInfo::LotteryInfo(const LotteryData& data, std::optional<std::int32_t> remainingCount)
    : Data(&data), code(data.lotteryCode),
      RemainingCount(remainingCount.value_or(static_cast<std::int32_t>(data.canBuy))), HasLimit(data.canBuy != 0),
      IsStepUp(LotteryTableHelper::IsStepUpGacha(code))
{
}

bool LotteryInfo::IsShowStepCount() const { return IsStepUp && !LotteryTableHelper::IsLastStepInfinity(code); }

std::optional<LotteryInfo::Step> LotteryInfo::NextStep() const
{
    if (!IsShowStepCount()) return std::nullopt;
    // With 3 draws in earlier steps and 1 drawn in this one, next is 3 + 1 + 1 = 5. Once next
    // exceeds the total there is no step left.
    const Step step{LotteryTableHelper::GetTotalPrevStepCount(Data->prevStepLotteryCode) + GetDrawnCount() + 1,
        LotteryTableHelper::GetTotalStepCount(code)};
    return step.next <= step.total ? std::optional(step) : std::nullopt;
}

IYondelItemData LotteryItemInfo::ItemData() const { return ItemTableHelper::GetItemData(Data->itemCode, true); }

std::vector<LotteryItemInfo> PrizesOf(const LotteryData& lottery)
{
    std::vector<LotteryItemInfo> prizes;
    for (const auto& draw : lottery.lotteryDrawList)
        for (const LotteryItemData& prize : LotteryTableHelper::GetLotteryItemList(draw.lotteryItemDataCode))
            prizes.push_back({&prize});
    return prizes;
}

bool LotteryProductCategory::Holds(std::uint64_t lotteryCode) const
{
    const auto holds = [=](const auto& packs) {
        return std::ranges::count(packs, lotteryCode, &LotteryInfo::code) > 0;
    };
    return holds(infos) || std::ranges::any_of(twoStepChildInfos, holds);
}

std::vector<LotteryProductCategory> ArrangeLotteryProductList(const std::vector<LotteryInfo>& packs)
{
    std::vector<LotteryProductCategory> products;
    for (const LotteryInfo& pack : packs) {
        const auto setting = LotteryTableHelper::GetLotterySaleSettingData(pack.code);
        // Children are skipped here and appear only through their parent, which must itself be
        // listed.
        if (!IsListed(pack) || OrEmpty(setting).parentLotteryCode != 0) continue;
        // Without a setting the position decides: the third pack gets 200. The loop must take
        // packs by reference for this subtraction.
        const auto order = setting ? setting->lotteryGroupCode : 100 * static_cast<std::uint32_t>(&pack - packs.data());
        LotteryProductCategory product{order, setting, {pack}};
        if (OrEmpty(setting).isParent) {
            product.twoStepChildInfos = GetTwoStepChildInfos(packs, pack.code);
            // A parent without children would offer no choice, so it gets no entry.
            if (!product.IsTwoStep()) continue;
        }
        // Both need a setting, so an order made from a position never merges with an equal group
        // code.
        const auto same = std::ranges::find_if(
            products, [&](const auto& other) { return setting && other.settingData && other.order == order; });
        if (same != products.end())
            same->infos.push_back(pack);
        else
            products.push_back(std::move(product));
    }
    // Higher pickupState first, then lower order: state 1 with order 300 precedes state 0 with
    // order 100. The value is widened to a signed type so that negating it can't wrap.
    std::ranges::stable_sort(products, {}, [](const LotteryProductCategory& product) {
        return std::pair(-std::int64_t{OrEmpty(product.settingData).pickupState}, product.order);
    });
    return products;
}

} // namespace yondel
