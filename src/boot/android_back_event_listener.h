#pragma once
#include "core/yondel_behaviour.h"

#include <vector>

namespace yondel {

/// Passes the device's back key to the BackKey method of the frontmost window. A window without such a method blocks
/// the key for those behind it, unless it takes no touches, and so does a window whose button for the same action can't
/// be tapped now. If there are several listeners, only the newest one handles the key.
class UIAndroidBackEventListener : public YondelBehaviour {
public:
    /// False if there is no window to take the key.
    virtual bool OnBackButtonAction();

private:
    void OnEnable() override { listeners.emplace_back(this); }
    void OnUpdate() override;
    static inline std::vector<Ref<UIAndroidBackEventListener>> listeners;
};

} // namespace yondel
