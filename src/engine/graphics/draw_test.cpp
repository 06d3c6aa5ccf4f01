/*
 * Tests drawing at three levels: a whole picture against a reference file, the batches that a
 * recording device receives, and the encoding and decoding of picture files. The tests that open a
 * picture display need a machine that can draw, while the recording device shows the exact corners
 * and colours without looking at pixels.
 */
#include "engine/base64.h"
#include "engine/graphics/display.h"
#include "engine/graphics/picture_file.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/text_layout.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace engine {
namespace {

/// A button's picture: a light edge of 4 pixels around a round hole in a dark area.
std::shared_ptr<Texture> MakePicture()
{
    Image image(32, 32, {0.2f, 0.3f, 0.5f, 1});
    for (int y = 0; y < 32; ++y) {
        for (int x = 0; x < 32; ++x) {
            // The distance to the nearest side, so pixels 0 to 3 and 28 to 31 in either direction
            // belong to the edge.
            const bool edge = std::min({x, y, 31 - x, 31 - y}) < 4;
            // The halves of the edge differ in green, so a frame drawn upside down would not match
            // the reference.
            if (edge) image.Set(x, y, {0.9f, y < 16 ? 0.5f : 0.8f, 0.4f, 1});
            // A radius of 6 around 16, 16: in the middle row the hole reaches from 11 to 21. Its
            // pixels are white but have no opacity, so what lies behind shows through.
            if ((x - 16) * (x - 16) + (y - 16) * (y - 16) < 36) image.Set(x, y, {1, 1, 1, 0});
        }
    }
    return std::make_shared<Texture>(std::move(image));
}

/// What a player would see of a small window: a frame, a running-down timer, and text in three languages, faded out at
/// the right of a region that cuts the last line.
TEST(Draw, DrawsSpritesAndTextAsInTheReferenceImage)
{
    const auto texture = MakePicture();
    const Sprite sprite{{0, 0, 32, 32}, 4, 4, 4, 4};
    DrawList back;
    const Color night{0.1f, 0.1f, 0.3f}, day{0.4f, 0.6f, 0.9f};
    // The colours follow the corners from the lower left, so night is at the bottom and day at the
    // top.
    back.Add({}, Rect{0, 0, 240, 160}, QuadColors{night, night, day, day});
    back.Add({.texture = texture, .depth = 2}, SlicedSprite({8, 8, 232, 152}, sprite, *texture));
    back.Add({.texture = texture, .depth = 3},
        FilledSprite({180, 20, 220, 60}, sprite, *texture, FillDirection::Round, 0.7f), {1, 1, 1, 0.8f});
    // a red area under the frame, visible through its hole
    back.Add({.depth = 1}, Rect{90, 0, 150, 40}, Color{1, 0, 0, 1});

    DrawList text(1);
    const TextStyle style{.size = 20, .overflow = TextOverflow::Grow};
    const TextLayout lines(
        "The [FFD040]yondel[-] travels\n[u]ヨンデル[/u]は旅をする\n我們一起去旅行吧\nhidden", style, {});
    const TextLook look{.top = {1, 1, 1}, .bottom = {0.6f, 0.8f, 1}, .effect = TextEffect::Outline};
    DrawText(text, {}, lines, look, {0, 0});

    // Depths order quads only within their own list. The text covers the frame because its layer
    // comes second.
    const Layer layers[] = {{&back}, {&text, {{20.3f, 140.2f}}, 0.9f, Clip{{20, 66, 180, 150}, {30, 0}}}};
    const Rect view{0, 0, 240, 160};

    const auto display = OpenPicture(240, 160);
    Graphics& graphics = display->Device();
    graphics.Draw(*graphics.Screen(), view, layers);
    const Image picture = graphics.Pixels(*graphics.Screen());

    // The path is relative, so the test has to run in the directory that contains `src`.
    const std::string expectedFile = "src/engine/graphics/draw_test.png";
    const std::string seenFile = std::filesystem::temp_directory_path() / "yondel_draw_test.png";
    const Image expected = LoadImage(expectedFile);
    // Another driver or release of the fonts may differ a little everywhere, or much at a few edges.
    std::size_t different = 0;
    // Compares single colour values rather than pixels. Values beyond the end of the reference
    // count as different, so a reference that is too small fails instead of being read past its
    // end.
    for (std::size_t i = 0; i < picture.pixels.size(); ++i)
        different += i >= expected.pixels.size() || std::abs(picture.pixels[i] - expected.pixels[i]) > 24;
    // Half a percent may differ: 240 * 160 * 4 = 153600 values allow 768.
    if (different > picture.pixels.size() / 200) {
        SavePng(picture, seenFile);
        FAIL() << different << " values differ: compare " << seenFile << " with " << expectedFile;
    }
}

TEST(Draw, ALayerIsDrawnWithItsOffsetOpacityAndClipRegion)
{
    DrawList list;
    // Quad i covers the heights 10 i to 10 i + 10, and later quads have lower depths, so the order
    // of drawing is the reverse of the order of adding.
    for (int i = 0; i < 10; ++i) list.Add({.depth = -i}, Rect::At({0, i * 10.0f}, {10, 10}));
    const Layer layer{&list, {{5.4f, -32}}, 0.5f, Clip{{0, 0, 100, 20}}};
    RecordingGraphics graphics(100, 100);
    graphics.Draw(*graphics.Screen(), {0, 0, 100, 100}, {&layer, 1});
    const Batches& drawn = graphics.calls.at(0).batches;
    // Moved down by 32, quads 3, 4 and 5 lie at -2, 8 and 18 and touch the clip region from 0 to
    // 20. Quad 2 ends at -2 and quad 6 begins at 28.
    ASSERT_EQ(drawn.corners.size(), 3u * 4);
    EXPECT_EQ(drawn.corners[0].place, (Vec2{5, 18})); // the lowest depth first, on a whole pixel
    // Half opacity is 0.5 * 255 + 0.5 = 128, or 0x80, in the highest byte.
    EXPECT_EQ(drawn.corners[0].color, 0x80ffffffu);
    // The quads have different depths and so separate runs, but these share texture, material and
    // clip and become one batch.
    EXPECT_EQ(drawn.all.size(), 1u);
}

TEST(Draw, APictureFromAFileCanBeReadAndDrawnOnAnotherDeviceThoughItsPixelsWereFreed)
{
    Image image(2, 2, {1, 0, 0, 1});
    image.Set(1, 1, {0, 1, 0, 0.5f});
    const std::vector<std::uint8_t> png = EncodePng(image, true);
    const auto texture = TextureFromFile({reinterpret_cast<const char*>(png.data()), png.size()}, "a.png");
    DrawList list;
    list.Add({.texture = texture}, Rect{0, 0, 4, 4});
    // Each call opens a display of its own and closes it on return, so the second call has to
    // bring the same texture to a new device.
    const auto drawn = [&] {
        const auto display = OpenPicture(4, 4);
        Graphics& graphics = display->Device();
        const Layer layer{&list};
        for (int frame = 0; frame < 2; ++frame) {
            // Without clearing, the half transparent green pixel would blend with the previous
            // frame and not with blue.
            graphics.Clear(*graphics.Screen(), {0, 0, 1, 1});
            graphics.Draw(*graphics.Screen(), {0, 0, 4, 4}, {&layer, 1});
        }
        // After drawing, the pixels are expected to be gone from memory, yet PixelsOf() and the
        // second display below must still get them.
        EXPECT_TRUE(StoredPicture::Of(*texture)->file->pixels.empty());
        return graphics.Pixels(*graphics.Screen());
    };
    const Image before = drawn();
    EXPECT_EQ(before.At(0, 0), (Color{1, 0, 0, 1}));
    EXPECT_TRUE(PixelsOf(*texture) == image.pixels);
    EXPECT_TRUE(drawn().pixels == before.pixels);
}

TEST(Image, EncodesAndDecodesItsPixelsAndRejectsDamagedFiles)
{
    Image image(3, 2, {1, 0, 0, 1});
    image.Set(2, 1, {0, 1, 0, 0.2f});
    std::vector<std::uint8_t> file = EncodePng(image, true);
    EXPECT_EQ(DecodeImage(file, "test").pixels, image.pixels);
    // Cuts off the end of a file that was just decoded successfully, so the missing half is the
    // only reason to fail.
    file.resize(file.size() / 2);
    EXPECT_THROW(DecodeImage(file, "half"), Error);
    EXPECT_THROW(DecodeImage({}, "nothing"), Error);
    // Six bytes are no complete picture in any case, and the error must be the same type as for a
    // damaged PNG.
    const std::uint8_t jpeg[] = {0xff, 0xd8, 0xff, 0xe0, 0, 16};
    EXPECT_THROW(DecodeImage(jpeg, "start of a photo"), Error);

    // One grey pixel with 16 bits and no statement of its brightness.
    const std::string deep = *FromBase64("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABEAAAAABq7kcWAAAAC0lEQVR42mNoaAAAAYMBAYuRVfIA"
                                         "AAAASUVORK5CYII=");
    // The single grey value is reduced to 8 bits and repeated for red, green and blue, with full
    // opacity added.
    EXPECT_EQ(DecodeImage({reinterpret_cast<const std::uint8_t*>(deep.data()), deep.size()}, "deep").pixels,
        (std::vector<std::uint8_t>{128, 128, 128, 255}));
}

} // namespace
} // namespace engine
