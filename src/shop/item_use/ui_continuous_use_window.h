#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CountPicker;

/// Asks how many of an item to use at once. The opener reads `Confirmed` and `UseCount` when the window closes.
class UIContinuousUseWindow : public FieldWindow {
public:
    /// `remainingValue`, such as the remaining seconds of a timer, limits the count to what is needed to cover it. 0
    /// sets no limit.
    void Setup(const Shared<StackItemInventoryInfo>& info, std::uint32_t useCountLimit, std::int32_t remainingValue);
    void UpdateRemainingValue(const Shared<StackItemInventoryInfo>& info, std::int32_t remainingValue);
    bool Confirmed = false;
    std::uint32_t UseCount = 0, TotalCount = 0, MaxCount = 0;

    void OnClickUseButton();
    void OnClickCancel() { Close(); }

private:
    void ShowCount();

    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> itemName{"itemName"}, description{"description"}, itemCount{"itemCount"};
    Field<Ref<CountPicker>> countPicker{"countPicker"};
    Field<Ref<UIButton>> useButton{"useButton"};
    Handlers<&UIContinuousUseWindow::OnClickUseButton, &UIContinuousUseWindow::OnClickCancel> handlers;
};

} // namespace yondel
