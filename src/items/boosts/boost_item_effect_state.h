#pragma once
#include "core/game_time.h"
#include "masterdata/records.h"

#include <string>

namespace yondel {

/// A boost that the player is under, from an item that he has used.
class BoostItemEffectState {
public:
    BoostItemEffectState(std::uint64_t itemCode, StackBoostItem::Boost boostType, std::uint64_t expiredAt)
        : ItemCode(itemCode), BoostType(boostType), ExpiredAt(expiredAt)
    {
    }
    std::uint64_t ItemCode;
    StackBoostItem::Boost BoostType;
    std::uint64_t ExpiredAt; // on the servers' clock
    std::string Name() const;
    std::string Description() const;
    bool IsActive() const { return ExpiredAt >= GameTime::Now().time; }
    TimeSpan GetRemainingTimeSpan() const;
    /// 1 for the whole time of the item.
    float GetNormalizedRemainingTime() const;
};

} // namespace yondel
