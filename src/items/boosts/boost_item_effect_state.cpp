/*
 * Looks up a used boost item's texts and works out how much of its effect is left.
 */
#include "items/boosts/boost_item_effect_state.h"

#include "masterdata/helpers/item_table_helper.h"

namespace yondel {

std::string BoostItemEffectState::Name() const
{
    return std::string(StackedItemTableHelper::GetStackItem(ItemCode, true)->name);
}

std::string BoostItemEffectState::Description() const
{
    return std::string(StackedItemTableHelper::GetStackItem(ItemCode, true)->description);
}

TimeSpan BoostItemEffectState::GetRemainingTimeSpan() const
{
    // An expired effect yields zero, never a negative span.
    return IsActive() ? GameTime(ExpiredAt) - GameTime::Now() : TimeSpan{};
}

float BoostItemEffectState::GetNormalizedRemainingTime() const
{
    // The item's effectParam is its full duration in seconds: 900 s left of 3600 give 0.25. A zero
    // duration returns 0 instead of dividing by it.
    const std::uint64_t wholeSeconds = OrEmpty(StackedItemTableHelper::GetStackItem(ItemCode)).effectParam;
    return wholeSeconds == 0
               ? 0
               : static_cast<float>(GetRemainingTimeSpan().TotalSeconds() / static_cast<double>(wholeSeconds));
}

} // namespace yondel
