/*
 * Checks when routines start, go on and end by comparing the text that a component writes during
 * one frame. Runner's coroutines append to one shared string and its late update appends a dot, so
 * the place of the dot tells whether a step ran before or after the late updates. The fixture has
 * a fresh scene for each test, and its Step clears the string, runs one frame and returns what was
 * said. The last test runs no frames and advances a routine directly.
 */
#include "engine/routine.h"

#include "engine/scene.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class Runner : public Component {
public:
    std::string said;
    Routine Count(int times)
    {
        for (int i = 0; i < times; ++i) {
            said += std::to_string(i);
            co_await NextFrame();
        }
        said += "end";
    }
    Routine Outer()
    {
        const int sum = co_await Sum(2);
        said += "sum" + std::to_string(sum);
        co_await Seconds(1);
        said += "late";
    }
    RoutineOf<int> Sum(int frames)
    {
        int sum = 0;
        for (int i = 1; i <= frames; ++i) {
            co_await NextFrame();
            sum += i;
        }
        co_return sum;
    }
    Routine After(Running other)
    {
        co_await other;
        said += "after";
    }
    Routine Fail()
    {
        co_await NextFrame();
        throw Error(ErrorKind::None, "meant to fail");
    }
    Routine SwitchOff()
    {
        co_await NextFrame();
        object.SetActive(false);
        said += "still this step";
        co_await NextFrame();
        said += "never";
    }
    Routine WaitForWhatHasGone(Ref<SceneObject> other)
    {
        // The object lives in the coroutine's frame, so its destructor runs when the routine ends,
        // even when the wait condition throws. The fifty routines are then started while the
        // scheduler is still in its step.
        struct StartsOthers {
            Runner& runner;
            ~StartsOthers()
            {
                for (int i = 0; i < 50; ++i) runner.StartRoutine(runner.Count(1));
            }
        } const atTheEnd{*this};
        co_await Until([other] { return !other->Active(); });
    }
    Routine WaitForAnswer(Answer<int> answer) { said += "got" + std::to_string(co_await answer); }
    Routine Moments()
    {
        co_await FrameEnd();
        said += "e";
        co_await FixedStep();
        said += "f";
    }
    void OnLateUpdate() override { said += "."; }
};

class RoutineTest : public testing::Test {
protected:
    Scene scene;
    SceneObject& object = scene.Create("runner");
    Runner& runner = object.Add<Runner>();
    // Text said before the call is dropped, such as the "0" that Count says as soon as it is
    // started.
    std::string Step(float seconds = 0.01f)
    {
        runner.said.clear();
        scene.Frame(seconds);
        return runner.said;
    }
};

TEST_F(RoutineTest, RunsTheFirstStepImmediatelyAndThenOnePerFrame)
{
    const Running running = runner.StartRoutine(runner.Count(2));
    EXPECT_EQ(runner.said, "0");
    EXPECT_EQ(Step(), "1.");
    EXPECT_FALSE(running.Done());
    EXPECT_EQ(Step(), "end.");
    EXPECT_TRUE(running.Done());
}

TEST_F(RoutineTest, AwaitsInnerRoutinesAndSecondsOfScaledTime)
{
    runner.StartRoutine(runner.Outer());
    // Sum has waited once at the start; this frame adds 1 and waits again, and the next adds 2 and
    // returns 3 to Outer.
    EXPECT_EQ(Step(), ".");
    EXPECT_EQ(Step(), "sum3.");
    scene.time.scale = 0;
    for (int i = 0; i < 5; ++i) EXPECT_EQ(Step(0.3f), ".");
    scene.time.scale = 1;
    // Frames at scale 0 add no game time. Three frames of 0.3 make 0.9, still short of 1, and the
    // fourth makes 1.2.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Step(0.3f), ".");
    EXPECT_EQ(Step(0.3f), "late.");
}

TEST_F(RoutineTest, ARoutineGoesOnInTheFrameInWhichTheAwaitedOneEnds)
{
    Answer<int> answer;
    runner.StartRoutine(runner.WaitForAnswer(answer));
    const Running first = runner.StartRoutine(runner.Count(1));
    runner.StartRoutine(runner.After(first));
    EXPECT_EQ(Step(), "endafter.");
    // The routine's copy of the answer shares its state with this one. The first call stores 4;
    // the second finds a value there and changes nothing.
    answer.Callback()(4);
    answer.Callback()(5);
    EXPECT_EQ(Step(), "got4.");
    runner.StartRoutine(runner.Moments());
    EXPECT_EQ(Step(0.001f), ".e");
    EXPECT_EQ(Step(0.02f), "f.");
}

TEST_F(RoutineTest, ARoutineEndsWhenTheCallbackThatItAwaitsIsDestroyedUncalled)
{
    Answer<int> answer;
    const Running waiting = runner.StartRoutine(runner.WaitForAnswer(answer));
    auto callback = answer.Callback();
    auto copy = callback;
    callback = nullptr;
    Step();
    EXPECT_FALSE(waiting.Done()) << "a copy can still be called";
    copy = nullptr;
    EXPECT_EQ(Step(), ".");
    EXPECT_TRUE(waiting.Done());
}

TEST_F(RoutineTest, EndsWhenItIsStoppedOrThrowsOrItsComponentIsInactiveOrDestroyed)
{
    const Running off = runner.StartRoutine(runner.SwitchOff());
    // No dot follows, as the late update passes over a component that is no longer running.
    EXPECT_EQ(Step(), "still this step");
    EXPECT_TRUE(off.Done());
    EXPECT_TRUE(runner.StartRoutine(runner.Count(3)).Done()) << "nothing starts on an inactive object";
    object.SetActive(true);
    EXPECT_EQ(Step(), ".");
    Running failing = runner.StartRoutine(runner.Fail());
    Running stopped = runner.StartRoutine(runner.Count(9));
    const Running alive = runner.StartRoutine(runner.Count(9));
    stopped.Stop();
    EXPECT_EQ(Step(), "1.");
    EXPECT_TRUE(failing.Done());
    scene.DestroyNow(&runner);
    EXPECT_TRUE(alive.Done());
    // Frame is called instead of Step because Step would read the runner after this frame has
    // freed it.
    scene.Frame(0.1f);
}

TEST_F(RoutineTest, ARoutineWhoseWaitConditionThrowsEndsAndCanStartOthersAsItEnds)
{
    SceneObject& other = scene.Create("other");
    const Running failing = runner.StartRoutine(runner.WaitForWhatHasGone(&other));
    const Running next = runner.StartRoutine(runner.Count(9));
    scene.DestroyNow(&other);
    // Each new Count says "0" at once but takes no second step in this frame; then the routine
    // that was already waiting says "1".
    EXPECT_EQ(Step(), std::string(50, '0') + "1.");
    EXPECT_TRUE(failing.Done());
    EXPECT_FALSE(next.Done());
}

TEST_F(RoutineTest, CanBeSteppedByHand)
{
    Routine routine = runner.Outer();
    int steps = 0;
    while (routine.Advance()) ++steps;
    // Advance ignores the kind of wait: two steps end at Sum's waits and one at Seconds, while the
    // fourth call ends the routine and returns false.
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(runner.said, "sum3late");
}

} // namespace
} // namespace engine
