#pragma once
#include "core/yondel_behaviour.h"

#include <vector>

namespace yondel {

/// Brings the device's back key to the window in front: to its BackKey method. A window without one keeps the key from
/// those behind it, and so does one whose button for the same can't be tapped now. Of several listeners the newest
/// answers, so that each press does one thing.
class UIAndroidBackEventListener : public YondelBehaviour {
public:
    /// False when no window is there to take the key.
    virtual bool OnBackButtonAction();

private:
    void OnEnable() override { listeners.emplace_back(this); }
    void OnUpdate() override;
    static inline std::vector<Ref<UIAndroidBackEventListener>> listeners;
};

} // namespace yondel
