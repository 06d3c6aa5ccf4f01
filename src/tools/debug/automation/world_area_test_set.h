#pragma once
#include "engine/component.h"

namespace yondel {
using namespace engine;

/// For trying out an area: as soon as the game is ready it goes to the developers' servers and logs in without a tap.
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
