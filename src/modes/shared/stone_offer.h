#pragma once
#include "core/common.h"

#include <functional>
#include <string>

namespace yondel {

/// Something that a mode sells for stones.
struct StoneOffer {
    std::uint32_t price = 0;
    std::string title, description;
    std::function<void()> onBuy{}, onCancel{};

    void Ask() const;
    /// Whether the player has enough stones. If not, offers to buy some.
    bool CheckStones() const;
};

} // namespace yondel
