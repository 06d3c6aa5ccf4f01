#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The player's guild.
class UIGuildWindow : public WindowBase {
public:
    void ToggleToSearch();
    void ToggleToInfo();
    void OpenGuildMissionInfoWindow();
};

} // namespace yondel
