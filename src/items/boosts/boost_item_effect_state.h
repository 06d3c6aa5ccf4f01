#pragma once
#include "core/game_time.h"
#include "masterdata/records.h"

#include <string>

namespace yondel {

/// The effect of a boost item that the player has used.
class BoostItemEffectState {
public:
    BoostItemEffectState(std::uint64_t itemCode, StackBoostItem::Boost boostType, std::uint64_t expiredAt)
        : ItemCode(itemCode), BoostType(boostType), ExpiredAt(expiredAt)
    {
    }
    std::uint64_t ItemCode;
    StackBoostItem::Boost BoostType;
    std::uint64_t ExpiredAt; // server time, in milliseconds
    std::string Name() const;
    std::string Description() const;
    bool IsActive() const { return ExpiredAt >= GameTime::Now().time; }
    TimeSpan GetRemainingTimeSpan() const;
    /// From 1 down to 0 over the item's duration.
    float GetNormalizedRemainingTime() const;
};

} // namespace yondel
