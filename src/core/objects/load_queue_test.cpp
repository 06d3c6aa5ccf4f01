/*
 * Tests the load queue with routines that log their steps, await a callback or wait for seconds. A
 * manual clock moves only when a step passes time, which makes the use of the budget exact. A '|'
 * in the log marks the end of a frame.
 */
#include "core/objects/load_queue.h"

#include "engine/device_clock.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

Routine Steps(ManualClock* clock, std::string* done, char name, int count, TimeSpan each)
{
    for (; count > 0; --count) {
        *done += name;
        clock->Pass(each);
        // The last step doesn't wait, so the routine ends within it.
        if (count > 1) co_await NextFrame();
    }
}

TEST(LoadQueueTest, RunsTheOldestLoadFirstWithinItsTimeBudgetAndCanBePaused)
{
    ManualClock clock;
    std::string done;
    LoadQueue queue;
    const auto frames = [&](int count) {
        for (; count > 0; --count) {
            queue.Update(0.25f);
            done += '|';
        }
    };
    // In frames 1 and 2, a and b take 200 ms together, which exceeds the 150 and leaves no step
    // for c. In frame 3, a is gone, and b and c take 101 ms.
    queue.Add(9, Steps(&clock, &done, 'a', 2, {100}));
    queue.Add(3, Steps(&clock, &done, 'b', 3, {100}));
    queue.Add(5, Steps(&clock, &done, 'c', 9, {1}));
    frames(3);
    EXPECT_FALSE(queue.Contains(9));
    // The first update leaves a pause of 0.25, and the second brings it to 0 and runs c.
    queue.Rest(0.5f);
    frames(2);
    queue.Add(5, Steps(&clock, &done, 'd', 9, {1}));
    frames(1);
    queue.Remove(5);
    frames(1);
    EXPECT_EQ(done, "ab|ab|bc||c|d||");
}

TEST(LoadQueueTest, ALoadCanAwaitACallback)
{
    Answer<int> answer;
    int got = 0;
    LoadQueue queue;
    // The lambda gets its data as parameters, not captures, because the lambda itself is gone
    // after this statement while its routine goes on.
    queue.Add(1, [](Answer<int> awaited, int* into) -> Routine { *into = co_await awaited; }(answer, &got));
    for (int frame = 0; frame < 3; ++frame) queue.Update(0);
    EXPECT_TRUE(queue.Contains(1));
    answer.Callback()(7);
    queue.Update(0);
    EXPECT_EQ(got, 7);
}

TEST(LoadQueueTest, ALoadCanWaitForSeconds)
{
    Scene scene;
    std::string done;
    LoadQueue queue;
    queue.Add(1, [](std::string* into) -> Routine {
        co_await Seconds(0.5f);
        *into += "over";
    }(&done));
    // The wait begins with the first update, at 0.2 seconds, and so ends at 0.7, which the fourth
    // frame passes at 0.8.
    for (int frame = 0; frame < 4; ++frame) {
        scene.Frame(0.2f);
        queue.Update(0.2f);
        done += '|';
    }
    EXPECT_EQ(done, "|||over|");
}

} // namespace
} // namespace yondel
