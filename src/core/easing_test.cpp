/*
 * Checks the easing curves against values worked out by hand, the per-frame share at several frame
 * rates, and the events of FlagControl.
 */
#include "core/easing.h"
#include "core/flag_control.h"

#include <gtest/gtest.h>

#include <cmath>

namespace yondel {
namespace {
using enum EasingFunction::EasingType;

TEST(Easing, EachTypeFollowsItsCurveFromStartToEnd)
{
    // For InOutCubic at 0.75, the second half mirrors the first: 1 - 0.5 * 0.5 * 0.5 / 2 = 0.9375.
    // The backs go below 0 because they first swing the other way. Type 28 is one past Linear and
    // gives 0, not min.
    const struct {
        EasingFunction::EasingType type;
        float t, total, min, max, expected;
    } cases[] = {
        {InQuad, 0.5f, 1, 0, 10, 2.5f},
        {OutQuad, 0.5f, 1, 0, 10, 7.5f},
        {Linear, 2, 4, 10, 20, 15},
        {InOutCubic, 0.75f, 1, 0, 1, 0.9375f},
        {OutQuint, 0.5f, 1, 0, 1, 0.96875f},
        {OutSine, 1, 3, 0, 2, 1},
        {InExp, 0.5f, 1, 0, 1, 0.03125f},
        {OutCirc, 0.4f, 1, 0, 1, 0.8f},
        {InBack, 0.25f, 1, 0, 1, -0.03125f},
        {InOutBack, 0.25f, 1, 0, 1, -0.0328125f},
        {OutBounce, 1.5f, 2.75f, 0, 1, 0.75f},
        {InBounce, 1.25f, 2.75f, 0, 1, 0.25f},
        {InOutBounce, 0.5f, 4, 0, 1, 0.013671875f},
        {InQuad, 1, 0, 3, 7, 7},
        {static_cast<EasingFunction::EasingType>(28), 1, 1, 3, 7, 0},
    };
    for (const auto& [type, t, total, min, max, expected] : cases)
        EXPECT_NEAR(EasingFunction::Easing(type, t, total, min, max), expected, 1e-5f)
            << static_cast<int>(type) << " at " << t;
    for (int type = 0; type <= static_cast<int>(Linear); ++type) {
        const auto at = [&](float t) {
            return EasingFunction::Easing(static_cast<EasingFunction::EasingType>(type), t, 2, 5, 9);
        };
        EXPECT_NEAR(at(0), 5, 1e-5f) << type;
        EXPECT_NEAR(at(2), 9, 1e-5f) << type;
        // Every third type eases in and out, so it must be halfway between 5 and 9 at half the
        // time.
        if (type % 3 == 2 && type < static_cast<int>(Linear)) EXPECT_NEAR(at(1), 7, 1e-5f) << type;
    }
}

TEST(Easing, MovesEquallyFarAtAnyFrameRate)
{
    for (const float share : {0.02f, 0.3f, 0.88f, 1.0f}) {
        for (const int fps : {3, 15, 30, 60, 144}) {
            float left = 1;
            // Covers one second in steps of any length. At 3 frames a second each step stands for
            // 20 frames, and the product must still equal that of 60 single frames.
            for (int frame = 0; frame < fps; ++frame) left *= 1 - ShareIn(1.0f / static_cast<float>(fps), share);
            EXPECT_NEAR(left, std::pow(1 - share, 60), 1e-4f) << share << " at " << fps;
        }
    }
    EXPECT_EQ(ShareIn(0, 0.3f), 0) << "no time has passed";
}

TEST(FlagControl, ReportsOnlyChanges)
{
    struct Listener : engine::Tracked {
    } listener;
    FlagControl flags;
    std::string said;
    flags.OnStart.Add(listener, [&](int mask) { said += "+" + std::to_string(mask); });
    flags.OnEnd.Add(listener, [&](int mask) { said += "-" + std::to_string(mask); });
    flags.On(1);
    flags.On(1);
    flags.On(2);
    flags.Off(1);
    flags.Off(1);
    // The repeated calls change no bit and stay silent. Off(1) reports an end although bit 2 keeps
    // the state active.
    EXPECT_EQ(said, "+1+2-1");
    EXPECT_TRUE(flags.IsActive());
    EXPECT_FALSE(flags.IsActive(1));
}

} // namespace
} // namespace yondel
