#pragma once
#include <algorithm>
#include <cstdint>
#include <map>
#include <utility>

namespace yondel {

/// How often the player has entered each block of an area.
class AreaBlockVisitHistory {
public:
    void Visit(std::uint32_t blockid)
    {
        if (std::exchange(prevBlockID, blockid) != blockid) ++visitCounter[blockid];
    }
    /// Whether the player walks to and fro between blocks, as if lost.
    bool IsWanderArounding() const
    {
        return std::ranges::any_of(visitCounter, [](const auto& visits) { return visits.second > Threshold; });
    }
    void Clear() { visitCounter.clear(); }

private:
    static constexpr int Threshold = 2;

    std::map<std::uint32_t, int> visitCounter;
    std::uint32_t prevBlockID = 0;
};

} // namespace yondel
