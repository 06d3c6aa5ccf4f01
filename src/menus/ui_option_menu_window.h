/*
 * Declares an options window that is told through Init which of its tabs to start with.
 */
#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// The player's options.
class UIOptionMenuWindow : public WindowBase {
public:
    enum class OptionTabType { SountSetting, GameSetting, GraphicSetting, OthersSetting, PcSetting, AutoPilotSetting };
    void Init(OptionTabType initTab);
};

} // namespace yondel
