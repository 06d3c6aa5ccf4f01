#pragma once
#include "engine/component.h"

namespace yondel {
using namespace engine;

/// For testing an area: logs in to the developers' servers without a tap as soon as the game is ready.
class _WorldAreaTestSet final : public Component {
private:
    void OnCreate() override;
    void OnStart() override { StartRoutine(Begin()); }
    Routine Begin();
    void OnStartFinish();
    Routine GoToInhouse();
    static Routine AutoContinue();

    Field<bool> playAndAutoInhouse{"playAndAutoInhouse", true}, autoContinue{"autoContinue", true};
};

} // namespace yondel
