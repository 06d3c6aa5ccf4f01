/*
 * Checks the sprite geometry and the reading of atlases by numbers, without drawing. The geometry
 * tests share one texture and one bordered sprite, and compare covered areas as well as single
 * corners. The atlas test builds its own small picture to follow one pixel from the JSON position
 * to the texture's bytes.
 */
#include "engine/graphics/sprite.h"
#include "engine/graphics/texture.h"
#include "engine/json.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Sums the signed areas before taking the absolute value, so the quads must all wind the same way.
// A repeated corner adds nothing, which lets triangles count correctly.
float Area(const std::vector<Quad>& quads)
{
    float area = 0;
    for (const Quad& quad : quads) {
        for (int i = 0; i < 4; ++i) {
            const Vec2 a = quad.place[i], b = quad.place[(i + 1) % 4];
            area += (a.x * b.y - b.x * a.y) / 2;
        }
    }
    return std::abs(area);
}

const Texture texture(Texture::Kind::Picture, 64, 64);
// 32 pixels square, with borders of 8 at the sides and 4 below and above.
const Sprite frame{{16, 16, 48, 48}, 8, 4, 8, 4};

TEST(Sprite, AFilledSpriteCoversTheGivenShareOfItsArea)
{
    const Rect place{10, 20, 110, 80};
    for (const auto direction : {FillDirection::Horizontal, FillDirection::Vertical, FillDirection::Quarter,
             FillDirection::Half, FillDirection::Round}) {
        for (const bool inverted : {false, true}) {
            const auto area = [&](float amount) {
                return Area(FilledSprite(place, frame, texture, direction, amount, inverted)) / Area({place});
            };
            EXPECT_EQ(area(0), 0);
            EXPECT_NEAR(area(0.5f), 0.5f, 1e-4f);
            // Rotating fills share out the angle, not the area: Half at 0.25 covers only 0.125. By
            // symmetry, 0.25 and 0.75 still add up to the whole.
            EXPECT_NEAR(area(0.25f) + area(0.75f), 1, 1e-4f);
            EXPECT_NEAR(area(1), 1, 1e-4f);
        }
    }
}

TEST(Sprite, AStretchedSlicedSpriteKeepsTheSizeOfItsBorder)
{
    const std::vector<Quad> quads = SlicedSprite({0, 0, 200, 100}, frame, texture, Flip::None, 2);
    ASSERT_EQ(quads.size(), 9u);
    EXPECT_FLOAT_EQ(Area(quads), 200 * 100);
    // The border of 8 by 4 pixels doubles in the rectangle, while in the texture it still ends at
    // 16 + 8 and 16 + 4.
    EXPECT_EQ(quads[0].place[2], (Vec2{16, 8}));
    EXPECT_EQ(quads[0].texture[2], (Vec2{24 / 64.0f, 20 / 64.0f}));
    // Without room for it, the border itself shrinks.
    EXPECT_FLOAT_EQ(Area(SlicedSprite({0, 0, 10, 100}, frame, texture, Flip::None, 2)), 10 * 100);
}

TEST(Sprite, TheLastTileOfATiledSpriteIsCutOffAtTheSpritesEdge)
{
    const std::vector<Quad> quads = TiledSprite({0, 0, 80, 32}, frame, texture);
    ASSERT_EQ(quads.size(), 3u);
    EXPECT_FLOAT_EQ(Area(quads), 80 * 32);
    // The third tile starts at 64 and is cut at 80, so its texture ends halfway between 16 and 48.
    EXPECT_EQ(quads[2].texture[2], (Vec2{32 / 64.0f, 48 / 64.0f}));
}

TEST(Atlas, SpritePositionsCountFromTheUpperLeftCorner)
{
    Image image(8, 16);
    image.Set(2, 15, {0, 1, 0, 1});
    const auto picture = std::make_shared<Texture>(image);
    const auto load = [&](std::string_view sprites) {
        return Atlas::Parse(Json::Parse(R"({"sprites": )" + std::string(sprites) + "}"), "icons.prefab", picture);
    };
    const auto atlas = load(R"({"leaf": {"at": [2, 0, 1, 1], "border": [0, 0, 1, 0]}})");
    ASSERT_TRUE(atlas->Find("leaf"));
    EXPECT_EQ(atlas->Find("leaf")->region, (Rect{2, 15, 3, 16}));
    EXPECT_EQ(atlas->Find("leaf")->right, 1);
    EXPECT_FALSE(atlas->Find("unknown"));
    // Row 15, column 2, four bytes to a pixel; the 1 picks green.
    EXPECT_EQ(atlas->Picture()->Pixels()[(15 * 8 + 2) * 4 + 1], 255);
    // 2 + 10 reaches beyond the width of 8.
    EXPECT_THROW(load(R"({"leaf": {"at": [2, 0, 10, 1]}})"), Error);
}

} // namespace
} // namespace engine
