#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The menu that leads to all others.
class UIGameMenu : public WindowBase {
public:
    /// The yondel's guide, for players who have a yondel.
    void OpenYondelAlertRazuz();
    /// The inventory with this item chosen; `onUse` is called when the player uses it.
    void OpenItemToUse(std::uint64_t itemCode, std::function<void()> onUse);
};

} // namespace yondel
