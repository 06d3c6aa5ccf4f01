#pragma once
#include "core/shared.h"
#include "items/anima_accessories/accessory_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Chooses which accessories lists show.
struct UIAccessoryFilterWindow {
    static void Create(std::function<void()> onCompleted);
};

/// Two accessories become one.
struct UIAccessoryCompositionWindow {
    static void Create(const Shared<AccessoryInventoryInfo>& accessory, std::function<void(WindowBase&)> onSetUp);
};

/// An accessory takes in others and grows.
struct UIAccessoryEnhanceWindow {
    static void Create(const Shared<AccessoryInventoryInfo>& accessory, std::function<void(WindowBase&)> onSetUp);
};

/// Several accessories become a new one.
class UIAccessorySynthesisWindow : public WindowBase {
public:
    void Setup(const Shared<AccessoryInventoryInfo>& accessory);
};

/// Beside the grid of the advanced inventory.
class UIAccessoryDetailWindow : public WindowBase {
public:
    void Setup(const Shared<AccessoryInventoryInfo>& accessory, std::function<void()> onCompose,
        std::function<void()> onEnhance, std::function<void()> onSynthesize);
    std::function<void()> OnFavoriteCompleted;
};

} // namespace yondel
