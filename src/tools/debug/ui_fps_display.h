#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Shows the frame rate and the server's response time, updated twice a second.
class FPSDisplay final : public WindowBase {
    void OnUpdate() override;
    void UpdatePingTime();

    Field<Ref<UILabel>> fpsLabel{"fpsLabel"}, fpsStatsLabel{"fpsStatsLabel"}, pingLabel{"pingLabel"};
    double nextUpdateTime = 0;
};

} // namespace yondel
