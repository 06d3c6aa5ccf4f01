#pragma once
#include "core/common.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Items that the player has got.
class UISimpleGetItemWindow : public WindowBase {
public:
    void Play(const std::map<std::uint64_t, std::uint32_t>& countsByItemCode, const std::string& title,
        std::uint32_t dailyCount, bool isFavorite);
};

} // namespace yondel
