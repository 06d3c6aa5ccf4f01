#include "engine/graphics/display.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/text_layout.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace engine {
namespace {

TEST(Draw, Picture)
{
    const auto display = OpenPicture(640, 360);
    Graphics& graphics = display->Device();
    DrawList list(1);
    Brush brush;
    list.Add(brush, Rect{20, 20, 620, 340}, QuadColors{Color{0.1f, 0.1f, 0.3f}, Color{0.1f, 0.1f, 0.3f}, Color{0.3f, 0.5f, 0.7f}, Color{0.3f, 0.5f, 0.7f}});
    float y = 330;
    TextLook look;
    for (float size : {12.0f, 14.0f, 16.0f, 20.0f, 24.0f, 32.0f, 40.0f}) {
        look.effect = size == 24 ? TextEffect::Shadow : size >= 32 ? TextEffect::Outline : TextEffect::None;
        if (size == 40) { look.top = {1, 1, 0.4f}; look.bottom = {1, 0.4f, 0.1f}; look.effectDistance = {2, 2}; }
        DrawText(list, brush, TextLayout("Yondel [FFD040]journey[-] ヨンデルの[u]旅路[/u]と仲間 約恩德爾的旅程", {.size = size, .overflow = TextOverflow::Grow}, {}), look, {30, y});
        y -= size * 1.4f;
    }
    const Layer layer{&list, {}, 1, Clip{{20, 20, 600, 340}, {40, 0}}};
    graphics.Clear(*graphics.Screen(), {0.2f, 0.2f, 0.2f});
    graphics.Draw(*graphics.Screen(), {0, 0, 640, 360}, {&layer, 1});
    SavePng(graphics.Pixels(*graphics.Screen()), "/tmp/g/a.png");
}

} // namespace
} // namespace engine
