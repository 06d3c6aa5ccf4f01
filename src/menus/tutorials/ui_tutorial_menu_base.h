#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the windows that explain a menu to a new player.
class UITutorialMenuBase : public WindowBase {
public:
    /// With a drama, after which it calls back.
    void PlayDramaAndFilter(int dramaId, int index, std::function<void()> onEnd);
    void HideOverlays();
};

} // namespace yondel
