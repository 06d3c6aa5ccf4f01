#pragma once
#include <cstdint>
#include <functional>

namespace yondel {

/// Returns whether the player has this many stones. If not, tells them so and asks whether to buy more; `onCharge` is
/// called if they agree.
///     if (EnsureStones(price)) SendRequest();
bool EnsureStones(std::uint64_t price, std::function<void()> onCharge = {});

} // namespace yondel
