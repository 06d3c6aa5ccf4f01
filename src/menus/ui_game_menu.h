#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The menu that leads to all others.
class UIGameMenu : public WindowBase {
public:
    /// The yondel's guide, for players who have a yondel.
    void OpenYondelAlertRazuz();
};

} // namespace yondel
