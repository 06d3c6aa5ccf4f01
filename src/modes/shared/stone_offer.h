#pragma once
#include "core/common.h"

#include <functional>
#include <string>

namespace yondel {

/// Something that a mode offers for stones.
struct StoneOffer {
    std::uint32_t price = 0;
    std::string title, description;
    std::function<void()> onBuy{}, onCancel{};

    void Ask() const;
    /// When the player has too few, he is told and led to where they are sold.
    bool CheckStones() const;
};

} // namespace yondel
