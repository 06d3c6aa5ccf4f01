#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What the player can read and see again.
class UIBookShelfMainWindow : public WindowBase {
public:
    void OpenMain();
    void OnClickHistory();
    void OnClickBrackenward();
};

} // namespace yondel
