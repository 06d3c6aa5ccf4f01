#pragma once
#include "core/common.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/item_data.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/date_time.h"

namespace yondel {

/// A lottery as it is on offer.
struct LotteryInfo {
    LotteryInfo() = default;
    explicit LotteryInfo(const preparation_lottery_pack& pack);
    /// Without a count, as it is before its first draw.
    explicit LotteryInfo(const LotteryData& data, std::optional<std::int32_t> remainingCount = {});

    Row<LotteryData> Data; // none for one that the master data don't know
    std::uint64_t code = 0;
    std::int32_t RemainingCount = 0;
    bool HasLimit = false, IsStepUp = false;
    std::optional<DateTime> End; // of its sale

    bool CanBuy() const { return !HasLimit || RemainingCount > 0; }
    /// The master data's requiredYondelLevel is the way of paying.
    bool IsPaidWithStones() const { return Data->requiredYondelLevel == 1; }
    bool IsShowStepCount() const;
    bool IsShowRemainingCount() const { return HasLimit && !IsShowStepCount(); }
    /// Draws that are left and worth telling; 0 for none.
    std::int32_t ShownRemainingCount() const { return IsShowRemainingCount() ? std::max(RemainingCount, 0) : 0; }
    std::uint32_t GetDrawnCount() const { return Data->canBuy - static_cast<std::uint32_t>(RemainingCount); }

    /// Which of all draws of its steps comes next, from 1. None for one without steps to count, and after the last.
    struct Step {
        std::uint32_t next, total;
    };
    std::optional<Step> NextStep() const;
};

/// One prize that a lottery may give.
struct LotteryItemInfo {
    Row<LotteryItemData> Data;

    DataUtility::ItemKind Token() const { return DataUtility::ToCodeToken(Data->itemCode); }
    IYondelItemData ItemData() const;
    bool DataEquals(const LotteryItemInfo& other) const
    {
        return Data->itemCode == other.Data->itemCode && Data->itemCount == other.Data->itemCount;
    }
};

/// Of all its draws, in their order; a prize that several of them have is there for each.
std::vector<LotteryItemInfo> PrizesOf(const LotteryData& lottery);

/// Lotteries that are sold under one heading, such as one draw and ten draws from the same prizes.
struct LotteryProductCategory {
    std::uint32_t order = 0;
    Row<LotterySaleSettingData> settingData; // may be none
    std::vector<LotteryInfo> infos;          // at least one
    /// For a heading under which the player first chooses a group.
    std::vector<std::vector<LotteryInfo>> twoStepChildInfos{};

    bool IsTwoStep() const { return !twoStepChildInfos.empty(); }
    bool Holds(std::uint64_t lotteryCode) const;
};

/// As they are listed, without those for tickets that the player lacks.
std::vector<LotteryProductCategory> ArrangeLotteryProductList(const std::vector<LotteryInfo>& packs);

} // namespace yondel
