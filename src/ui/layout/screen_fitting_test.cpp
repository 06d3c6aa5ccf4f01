/*
 * Builds small component objects on a stage of a given screen size, lets frames pass and compares
 * the resulting heights and scales. The first test also changes the screen's size afterwards, the
 * second the width of a widget. Both depend on the field defaults in the header.
 */
#include "ui/layout/screen_fitting.h"

#include "ui/window_stage.h"

#include "engine/screen.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

SceneObject& Make(WindowStage& stage, const std::string& components)
{
    SceneObject& made = stage.Make("{ \"components\": [" + components + "] }", &stage.Root().transform);
    stage.Frames(2);
    return made;
}

TEST(ScreenFitting, OnNarrowScreensTheInterfaceIsScaledDownToFitTheWidth)
{
    struct Case {
        int width, height, expected;
    };
    // The design is 1440 x 1080. A 1080 x 1920 screen needs 1440 * 1920 / 1080 = 2560 units of
    // height, and 1350 x 1080 below needs 1440 * 1080 / 1350 = 1152.
    for (const Case& c : {Case{1920, 1080, 1080}, Case{1440, 1080, 1080}, Case{1080, 1920, 2560}}) {
        WindowStage stage(c.width, c.height);
        SceneObject& root = Make(stage, R"({ "type": "UIRoot" }, { "type": "UtilScalableUIRoot" })");
        EXPECT_EQ(root.Get<UIRoot>()->Height(), c.expected) << c.width << " x " << c.height;
        SetScreenSize({1350, 1080});
        stage.Frames();
        EXPECT_EQ(root.Get<UIRoot>()->Height(), 1152) << "after the screen's size has changed";
    }
}

TEST(ScreenFitting, ObjectsAreScaledWithTheScreenOrAWidget)
{
    WindowStage stage(1920, 1080);
    const Vec3 scale = Make(stage, R"({ "type": "ScreenScalableObject" })").transform.LocalScale();
    EXPECT_EQ(Vec2(scale), Vec2(1930, 1090)) << "the screen's size and the margin";

    SceneObject& follower = Make(stage, R"({ "type": "UIWidget", "width": 100, "height": 10 },
        { "type": "UIChangeScaleByWidget", "BaseWidget": "#root", "BaseWidth": 400 })");
    auto& widget = *follower.Get<UIWidget>();
    // The ratio to `BaseWidth` is kept between 0.5 and 1: 100 / 400 = 0.25 is raised to 0.5, 300 /
    // 400 stays 0.75, and 800 / 400 = 2 is lowered to 1.
    for (const auto& [width, expected] : {std::pair(100, 0.5f), std::pair(300, 0.75f), std::pair(800, 1.0f)}) {
        widget.SetSize(width, 10);
        stage.Frames(1);
        EXPECT_EQ(follower.transform.LocalScale().x, expected) << width;
    }
}

} // namespace
} // namespace yondel
