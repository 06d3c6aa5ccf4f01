#pragma once
#include "ui/window/window_base.h"
#include <cstdint>
#include <functional>
#include <optional>

namespace yondel {

/// One shop, by categories.
class UIShopWindow : public WindowBase {
public:
    /// With `buyShopItemCode` the player is asked at once whether he buys that.
    static void OpenShopWindow(std::uint32_t shopCode, std::uint32_t initCategory,
        std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction,
        bool isSkipShowGameMenu, std::optional<std::uint64_t> buyShopItemCode);
    void SetUp(std::uint32_t shopCode, std::uint32_t initCategory,
        std::optional<std::uint64_t> systemRecommendedItemCode, std::function<void()> onCloseButtonAction);
};

} // namespace yondel
