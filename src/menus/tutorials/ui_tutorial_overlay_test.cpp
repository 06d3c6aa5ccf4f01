/*
 * Opens the overlay in a test stage and checks where its shades and its balloon end up.
 * Coordinates are in interface units from the middle of the screen, with y upwards, so a height of
 * 1080 runs from -540 to 540. The checks come two frames after a change, so that the layout has
 * followed the new values.
 */
#include "menus/tutorials/ui_tutorial_overlay.h"

#include "engine/screen.h"
#include "ui/server_stage.h"
#include "ui/widgets.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct TutorialOverlayTest : testing::Test, ServerStage {};

TEST_F(TutorialOverlayTest, TheOverlayDarkensAllButTheHighlightedPlaceOnEveryScreen)
{
    auto& overlay = Open<UITutorialOverlay>();
    for (const float width : {1440.0f, 1920.0f, 2400.0f}) {
        SetScreenSize({width, 1080});
        Frames(2);
        const Rect lit = Rect::At({-200, 100}, {400, 100});
        overlay.Cover(0.5f);
        overlay.Light(lit);
        Frames(2);
        // A point counts as shaded if it falls in a sprite whose object name starts with "shades",
        // after conversion to that sprite's own coordinates.
        const auto isShaded = [&](Vec2 point) {
            return std::ranges::any_of(overlay.object.Below<UISprite>(), [&](const UISprite* shade) {
                const Vec2 own(shade->transform.LocalPoint(Vec3(point, 0)));
                return shade->object.name.starts_with("shades") && shade->LocalRect().Contains(own);
            });
        };
        EXPECT_FALSE(isShaded(lit.Center())) << width;
        for (const Vec2 away :
            {Vec2(-230, 150), {230, 150}, {0, 70}, {0, 230}, {width / 2 - 1, -539}, {1 - width / 2, 539}})
            EXPECT_TRUE(isShaded(away)) << width << ": " << away.x << ", " << away.y;
    }
}

TEST_F(TutorialOverlayTest, TheHintBalloonStaysOnTheScreenEvenIfTheHighlightIsAsHighAsTheScreen)
{
    auto& overlay = Open<UITutorialOverlay>();
    // The first area runs from -530 to 530, which leaves 10 units above and below it, yet the
    // balloon must stay within 476 units of the middle.
    const struct {
        Rect lit;
        bool isAbove;
    } cases[] = {{Rect::At({-400, -530}, {800, 1060}), true}, {Rect::At({-400, 100}, {800, 400}), false},
        {Rect::At({-400, -500}, {800, 400}), true}};
    for (const auto& [lit, isAbove] : cases) {
        overlay.Cover(0.5f);
        overlay.Balloon().Show("Tap here.", 0);
        overlay.Light(lit);
        Frames(2);
        const float height = overlay.Balloon().transform.Position().y;
        EXPECT_LT(std::abs(height), 540 - 64) << lit.top;
        EXPECT_EQ(height > lit.Center().y, isAbove) << lit.top;
    }
}

} // namespace
} // namespace yondel
