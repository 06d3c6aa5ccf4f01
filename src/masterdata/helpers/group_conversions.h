#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// The rules by which items of one group are converted into an item of another; `table` is a member of YondelDatabase.
template <auto table> struct GroupConversions {
    static bool IsConvertableItem(std::uint64_t groupId) { return (Master().*table).Contains(groupId); }
    static std::uint64_t GetOutgoingId(std::uint64_t groupid) { return Rule(groupid).outGroupId; }
    static std::uint32_t GetRequiredNumber(std::uint64_t groupid) { return Rule(groupid).requiredNumber; }
    static std::uint32_t GetPrice(std::uint64_t groupid) { return Rule(groupid).price; }
    static std::uint32_t GetSuccessRate(std::uint64_t groupid) { return Rule(groupid).successRate; }
    /// The group that is converted into this one, or 0.
    static std::uint64_t GetIngoingId(std::uint64_t outGroupId)
    {
        for (const auto& [group, rule] : Master().*table) {
            if (rule.outGroupId == outGroupId) return rule.inGroupId;
        }
        return 0;
    }

protected:
    static const auto& Rule(std::uint64_t groupId) { return OrEmpty(Find(Master().*table, groupId)); }
};

} // namespace yondel
