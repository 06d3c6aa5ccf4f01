#pragma once
#include "protocol/structs.h"

namespace yondel {

/// Item codes and counts, in a form that tests can compare and print.
using Counts = std::vector<std::pair<std::uint64_t, std::uint32_t>>;
inline Counts CountsOf(const std::vector<protocol::stack_item_struct>& items)
{
    Counts counts;
    for (const auto& [code, count] : items) counts.emplace_back(code, count);
    return counts;
}

} // namespace yondel
