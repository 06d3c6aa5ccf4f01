#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Asks how many of an item to use at once. Whoever opened it reads the answer when it closes.
class UIContinuousUseWindow : public WindowBase {
public:
    void Setup(const Shared<StackItemInventoryInfo>& info, std::uint32_t useCountLimit, std::int32_t remainingValue);

    bool Confirmed = false;
    std::uint32_t UseCount = 0;
    void UpdateRemainingValue(const Shared<StackItemInventoryInfo>& info, std::int32_t remainingValue);
};

} // namespace yondel
