#pragma once
#include <cstdint>
#include <functional>

namespace yondel {

/// Whether the player has so many stones. If not, he is told how many he lacks and asked whether he buys more;
/// `onCharge` is called when he says yes.
///     if (EnsureStones(price)) SendRequest();
bool EnsureStones(std::uint64_t price, std::function<void()> onCharge = {});

} // namespace yondel
