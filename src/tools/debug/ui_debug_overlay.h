#pragma once
#include "core/yondel_behaviour.h"
#include "tools/debug/allocation_stats.h"
#include "ui/forward.h"

namespace yondel {

/// Shows memory usage and the latest log lines over the game. It takes no touches.
class UIDebugOverlay final : public YondelBehaviour, public MonoInstance<UIDebugOverlay> {
public:
    static void Show(bool memory, bool console);

private:
    void OnCreate() override { SetInstance(*this); }
    void OnEnable() override;
    void OnUpdate() override;

    Field<Ref<SceneObject>> memoryBox{"memoryBox"}, consoleBox{"consoleBox"};
    Field<Ref<UILabel>> memoryLabel{"memoryLabel"}, consoleLabel{"consoleLabel"};
    AllocationStats stats;
    double nextSample = 0;
};

} // namespace yondel
