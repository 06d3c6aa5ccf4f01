/*
 * Runs a failing routine inside Guarded, once with its caller still running and once with the
 * caller stopped just before the failure.
 */
#include "core/guarded.h"

#include "engine/scene.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using namespace engine;

class GuardedSteps final : public Component {
public:
    Running running;
    std::string said;

    Routine Fail(bool isStoppedFirst)
    {
        // Waiting a frame ensures that `running` has been assigned before Stop is called on it.
        co_await NextFrame();
        if (isStoppedFirst) running.Stop();
        throw Error(ErrorKind::None, "meant to fail");
    }
    Routine GoOnAfter(bool isStoppedFirst)
    {
        const bool well = co_await Guarded("step", Fail(isStoppedFirst));
        said += well ? "well" : "failed";
    }
};

TEST(Guarded, TheCallerGoesOnAfterAFailureUnlessItWasStopped)
{
    Scene scene;
    auto& steps = scene.Create("steps").Add<GuardedSteps>();
    for (const bool isStoppedFirst : {false, true}) {
        steps.said.clear();
        steps.running = steps.StartRoutine(steps.GoOnAfter(isStoppedFirst));
        // Enough frames for the wait in Fail and the one in Guarded after the failure.
        for (int frame = 0; frame < 3; ++frame) scene.Frame(0.01f);
        EXPECT_TRUE(steps.running.Done());
        EXPECT_EQ(steps.said, isStoppedFirst ? "" : "failed");
    }
}

} // namespace
} // namespace yondel
