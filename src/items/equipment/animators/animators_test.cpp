/*
 * Steps the animator components through frames of fixed length and checks what they write into
 * materials and sprites. The fixture gives the renderer one shared material, and Offset reads from
 * the material in use, so a test can tell the renderer's own copy from the shared original.
 */
#include "items/equipment/animators/material_animators.h"
#include "items/equipment/animators/sprite_frame_animation.h"

#include "engine/graphics/material.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct AnimatorsTest : testing::Test, UIStage {
    AnimatorsTest() { renderer.SetShared({original}); }
    Vec2 Offset() const { return renderer.Used(0)->PlacingOf(Property("_MainTex")).offset; }

    const std::shared_ptr<Material> original = std::make_shared<Material>();
    SceneObject& object = scene.Create("drawn");
    MeshRenderer& renderer = object.Add<MeshRenderer>();
};

TEST_F(AnimatorsTest, AnimatorsChangeTheRenderersOwnMaterialAndNotTheSharedOne)
{
    auto& animator = object.Add<MaterialAnimator>();
    animator.ColorAnim = Color{1, 0, 0};
    animator.UVoffset = Vec2(0.5f, 0);
    object.Add<RiverMaterialHolder>().uv_scroll_speed = 6;
    Frames(3, 0.25f);
    EXPECT_EQ(Offset(), Vec2(0.5f, 0));
    EXPECT_EQ(renderer.Used(0)->GetColor(Property("_Color")), (Color{1, 0, 0}));
    EXPECT_FLOAT_EQ(renderer.Used(0)->Get<float>(Property("_uv_scroll")), 1); // 0, 1.5, then 3 wraps round at 2
    EXPECT_FALSE(original->Has(Property("_uv_scroll")));
}

TEST_F(AnimatorsTest, ASpriteSheetIsPlayedRowByRowFromItsTopWithAPauseBetweenRounds)
{
    // It sits on the same object as the sheet below, so if it played, its writes would disturb the
    // offsets read there.
    auto& empty = object.Add<TextureAnimation>(); // a sheet without columns is never played
    empty.TilesY = 2;
    auto& sheet = object.Add<TextureAnimation>();
    sheet.TilesX = sheet.TilesY = 2;
    // Four tiles at one sheet per second take 0.25 seconds each, one frame of this test; the pause
    // of 0.5 seconds takes two.
    sheet.speed = 1;
    sheet.min_Delay = sheet.max_Delay = 0.5f;
    std::vector<Vec2> shown;
    for (int frame = 0; frame < 7; ++frame) {
        Frames(1, 0.25f);
        shown.push_back(Offset() * 2.0f);
    }
    // Doubling turns the offsets into column and row. The last tile appears three times, once for
    // itself and twice during the pause.
    EXPECT_EQ(shown, (std::vector<Vec2>{{0, 1}, {1, 1}, {0, 0}, {1, 0}, {1, 0}, {1, 0}, {0, 1}}));
}

TEST_F(AnimatorsTest, ASpriteAnimationSkipsNoFrameAndStopsAtItsLastUnlessItLoops)
{
    RegisterComponent<SpriteFrameAnimation>();
    for (const std::string loops : {"false", "true"}) {
        const UISprite& sprite = *Make(R"({ "components": [ { "type": "UISprite" }, { "type": "SpriteFrameAnimation",
            "sprite": "#root", "playList": [1, 2, 305], "isLoop": )" +
                                       loops + " } ] }")
                                      .Get<UISprite>();
        // Two steps lead from the first entry to the third. Entry 305 reads as anim3_05 and entry
        // 1 as anim0_01, to which the third step returns only when looping.
        Frames(2, 0.3f);
        EXPECT_EQ(sprite.SpriteName(), "anim3_05");
        Frames(1, 0.3f);
        EXPECT_EQ(sprite.SpriteName(), loops == "true" ? "anim0_01" : "anim3_05");
    }
}

} // namespace
} // namespace yondel
