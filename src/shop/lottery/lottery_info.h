#pragma once
#include "core/common.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/item_data.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

namespace yondel {

/// A lottery that is on offer.
struct LotteryInfo {
    LotteryInfo() = default;
    explicit LotteryInfo(const preparation_lottery_pack& pack);
    /// `remainingCount` is the number of draws that are left; by default all of them.
    explicit LotteryInfo(const LotteryData& data, std::optional<std::int32_t> remainingCount = {});

    Row<LotteryData> Data; // none if the master data don't have the lottery
    std::uint64_t code = 0;
    std::int32_t RemainingCount = 0;
    bool HasLimit = false, IsStepUp = false;
    std::optional<DateTime> End; // the end of the sale

    bool CanBuy() const { return !HasLimit || RemainingCount > 0; }
    /// The column requiredYondelLevel of the master data is used for the currency: 1 stands for stones.
    bool IsPaidWithStones() const { return Data->requiredYondelLevel == 1; }
    bool IsShowStepCount() const;
    bool IsShowRemainingCount() const { return HasLimit && !IsShowStepCount(); }
    /// The number of remaining draws for a label; 0 if there is nothing to show.
    std::int32_t ShownRemainingCount() const { return IsShowRemainingCount() ? std::max(RemainingCount, 0) : 0; }
    std::uint32_t GetDrawnCount() const { return Data->canBuy - static_cast<std::uint32_t>(RemainingCount); }

    /// The number of the next draw, counted from 1 over all steps, and the total number of draws. None after the last
    /// draw, and for a lottery without countable steps.
    struct Step {
        std::uint32_t next, total;
    };
    std::optional<Step> NextStep() const;
};

/// One of the possible prizes of a lottery.
struct LotteryItemInfo {
    Row<LotteryItemData> Data;

    DataUtility::ItemKind Token() const { return DataUtility::ToCodeToken(Data->itemCode); }
    IYondelItemData ItemData() const;
    bool DataEquals(const LotteryItemInfo& other) const
    {
        return Data->itemCode == other.Data->itemCode && Data->itemCount == other.Data->itemCount;
    }
};

/// The possible prizes of all draws of the lottery, in their order. A prize that several draws have is listed several
/// times.
std::vector<LotteryItemInfo> PrizesOf(const LotteryData& lottery);

/// The lotteries under one entry of the list, such as a single draw and ten draws from the same prizes.
struct LotteryProductCategory {
    std::uint32_t order = 0;
    Row<LotterySaleSettingData> settingData; // may be none
    std::vector<LotteryInfo> infos;          // at least one
    /// Only for an entry under which the player first chooses a group: the lotteries by group.
    std::vector<std::vector<LotteryInfo>> twoStepChildInfos{};

    bool IsTwoStep() const { return !twoStepChildInfos.empty(); }
    bool Holds(std::uint64_t lotteryCode) const;
};

/// The entries in the order of the list. Leaves out lotteries for which the player has too few tickets, except in the
/// period in which a lottery is listed for everybody.
std::vector<LotteryProductCategory> ArrangeLotteryProductList(const std::vector<LotteryInfo>& packs);

} // namespace yondel
