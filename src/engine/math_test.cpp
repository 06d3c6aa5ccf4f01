/*
 * Checks the angle, turn and step functions against worked numbers, chiefly where an angle crosses
 * 0 or 180 and where a step would pass its goal.
 */
#include "engine/math.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Math, AngleFunctionsTurnTheShorterWay)
{
    const struct {
        float got, wanted;
    } cases[] = {{DeltaAngle(350, 10), 20}, {DeltaAngle(10, -710), 0}, {DeltaAngle(0, -180), 180},
        {WrapAngle(-90), 270}, {WrapAngle(360), 0}, {WrapAngle(-1e-6f), 0}, {LerpAngle(350, 30, 0.25f), 360},
        {MoveTowardsAngle(10, 350, 5), 5}, {MoveTowardsAngle(10, 350, 25), 350}, {YawOf(rightAxis), 90},
        {YawOf(-upAxis), 0}, {YawOf(DirectionOfYaw(-135)), -135}, {AngleBetween(Vec3(0), Vec3(-1)), 0},
        {AngleBetween(forwardAxis, Vec3(0, 3, -3)), 135}, {AngleBetween(Turn({0, 350, 0}), Turn({0, 20, 0})), 30},
        {Angles(RotateTowards(noTurn, Turn({0, 270, 0}), 30)).y, 330}};
    for (const auto& one : cases) EXPECT_NEAR(one.got, one.wanted, 1e-3f) << "case " << &one - cases;
    // The last goal is opposite to the start, where the cross product is zero and gives no axis.
    for (const Vec3 to : {Vec3(1, 2, 3), rightAxis, -rightAxis})
        EXPECT_TRUE(Near(FromToRotation(rightAxis, to) * rightAxis, Normalized(to)));
}

TEST(Math, MoveTowardsNeverOvershoots)
{
    // The way is 5 long: a step of 9 ends on the goal, one of 2.5 halfway.
    EXPECT_EQ(MoveTowards(Vec3(0), Vec3(0, 3, 4), 9), Vec3(0, 3, 4));
    EXPECT_TRUE(Near(MoveTowards(Vec3(0), Vec3(0, 3, 4), 2.5f), {0, 1.5f, 2}));
}

} // namespace
} // namespace engine
