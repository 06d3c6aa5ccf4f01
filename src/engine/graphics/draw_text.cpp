/*
 * Turns a laid out text into quads of a draw list, first for a shadow or outline if the look has
 * one, then for the letters themselves. DrawText walks through lines, letters and colour runs, and
 * Painter places each letter and underline. Painter chooses once between two ways: upright text
 * whose letters exist in the right size is placed directly on the list's pixels, and other text
 * stays in its own units and is moved by the brush.
 */
#include "engine/graphics/sprite.h"
#include "engine/graphics/text_layout.h"

#include <cmath>

namespace engine {
namespace {

/// Upright text is aligned to whole pixels, which keeps it crisp. Letters smaller than this, in pixels, may start at
/// quarters of a pixel, since even spacing matters more there.
constexpr float smallText = 32;

class Painter {
public:
    Painter(DrawList& list, const Brush& brush, const TextLayout& text, const Rect* window)
        : list(list), text(text), brush(brush), outer(brush.placement), window(window)
    {
        // The length of `up` is the scale, also for turned text. Size 20 at scale 1.5 with 2
        // pixels for each unit makes letters of 60 pixels.
        const float height = std::hypot(outer.up.x, outer.up.y) * list.pixelsPerUnit;
        pixels = text.FontSize() * height;
        raster = std::min(pixels, Font::largest);
        // Text above the largest font size uses stretched pictures, for which whole pixels would
        // gain nothing.
        onGrid = outer.Upright() && pixels == raster;
        // The size of a pixel of the letters' pictures: in the list's units when the text lies on the pixel grid,
        // otherwise in the text's units.
        unit = onGrid ? 1 / list.pixelsPerUnit : pixels > 0 ? text.FontSize() / raster : 0;
        // On the grid, the methods below apply `outer` themselves, and the list would otherwise
        // apply the placement a second time.
        if (onGrid) this->brush.placement = {};
    }

    // Must hold before anything is drawn, since a font size of 0 would make PixelsPerUnit() divide
    // by zero.
    bool Visible() const { return pixels >= 1; }
    float PixelsPerUnit() const { return pixels / text.FontSize(); }

    /// Draws one letter at `pen`, in the text's units. Its colour changes from `upper` at the height `top` to `lower`
    /// at `bottom`.
    void Letter(
        const Font::Character& character, Vec2 pen, float outline, Color upper, Color lower, float top, float bottom)
    {
        int shift = 0;
        Vec2 at = pen;
        if (onGrid) {
            at = outer(pen) * list.pixelsPerUnit;
            const float step = pixels < smallText ? 4 : 1;
            // The position in quarters of a pixel. For x = 10.3, small text gets 41, which is
            // pixel 10 with a shift of 1, and larger text gets 40, which is pixel 10 with no
            // shift. Rounding down keeps the shift between 0 and 3 for negative positions too.
            const float quarters = std::floor(at.x * step + 0.5f) * (4 / step);
            at = {std::floor(quarters / 4), std::floor(at.y + 0.5f)};
            shift = static_cast<int>(quarters - at.x * 4);
        }
        const Font::Picture& picture = text.UsedFont()->Draw(character, raster, outline, shift);
        if (!picture.texture) return;
        const Vec2 corner(picture.place.left, picture.place.bottom);
        Quad quad(
            Rect::At(onGrid ? (at + corner) * unit : at + corner * unit, picture.place.Size() * unit), picture.region);
        if (!Cut(quad)) return;
        if (brush.texture != picture.texture) brush.texture = picture.texture;
        if (upper == lower) return list.Add(brush, quad, upper);
        // Takes the colour from a height in the quad after cutting, so a letter cut by the window
        // keeps the part of the gradient that belongs there. With `bottom` 0 and `top` 20, a
        // height of 5 gets a quarter of `upper`. Parts beyond either end keep that end's colour.
        const auto colorAt = [&](float y) {
            const float height = onGrid ? (y - outer.origin.y) / outer.up.y : y;
            const float share = std::clamp((height - bottom) / (top - bottom), 0.0f, 1.0f);
            return Color{lower.r + (upper.r - lower.r) * share, lower.g + (upper.g - lower.g) * share,
                lower.b + (upper.b - lower.b) * share, lower.a + (upper.a - lower.a) * share};
        };
        const Color below = colorAt(quad.place[0].y), above = colorAt(quad.place[2].y);
        list.Add(brush, quad, {below, below, above, above});
    }

    void Underline(float left, float right, float baseline, Color color)
    {
        // A sixteenth of the letter size in whole pixels, at least one, converted back to the
        // text's units: 48 pixels give 3.
        const float thickness = std::max(1.0f, std::round(pixels / 16)) / PixelsPerUnit();
        const float top = baseline - text.FontSize() * 0.08f;
        Quad quad(Rect{left, top - thickness, right, top});
        if (onGrid) {
            // Neighbouring letters share the point where one line ends and the next begins. It is
            // rounded to the same pixel for both, which leaves no gap or overlap.
            const auto snapped = [&](Vec2 point) {
                const Vec2 pixel = outer(point) * list.pixelsPerUnit;
                return Vec2{std::round(pixel.x), std::round(pixel.y)} * unit;
            };
            const Vec2 lower = snapped(quad.place[0]), upper = snapped(quad.place[2]);
            quad = Rect{lower.x, lower.y, upper.x, upper.y};
        }
        if (!Cut(quad)) return;
        brush.texture = nullptr;
        list.Add(brush, quad, color);
    }

private:
    // False tells the caller to draw nothing. The window is in the text's units, so it is moved
    // first when the quad is already in the list's space. Two corners are enough, as text on the
    // grid is upright.
    bool Cut(Quad& quad) const
    {
        if (!window) return true;
        if (!onGrid) return CutTo(quad, *window);
        const Vec2 lower = outer({window->left, window->bottom}), upper = outer({window->right, window->top});
        return CutTo(quad, {lower.x, lower.y, upper.x, upper.y});
    }

    DrawList& list;
    const TextLayout& text;
    Brush brush;
    const Placement outer;
    const Rect* window;
    float pixels, raster, unit;
    bool onGrid;
};

} // namespace

void DrawText(DrawList& list, const Brush& brush, const TextLayout& text, const TextLook& look, Vec2 origin,
    int characters, const Rect* window)
{
    Painter painter(list, brush, text, window);
    if (!painter.Visible() || look.color.a <= 0) return;
    const auto& letters = text.Letters();
    // A negative number shows nothing, and one above the text's length shows all of it.
    const auto shown = static_cast<std::uint32_t>(std::clamp<std::int64_t>(characters, 0, text.CharacterCount()));

    // `offset` moves the text; `own`, if set, replaces the letters' colours.
    const auto paint = [&](Vec2 offset, float outline, const Color* own) {
        // Moves only forward, as letters and runs both follow the text. A run's end is exclusive:
        // a letter at byte 12 isn't part of a run that ends at 12.
        auto run = text.Runs().begin();
        for (const TextLayout::Line& line : text.Lines()) {
            const Vec2 start = origin + offset + Vec2{line.left, line.top - text.Baseline()};
            // These ends of the gradient leave out the offset, which is harmless because the only
            // pass with an offset draws in a single colour.
            const float top = origin.y + line.top, bottom = top - text.FontSize();
            for (std::uint32_t i = line.first; i < line.end && i < shown; ++i) {
                while (letters[i].byte >= run->end) ++run;
                Color color = run->untinted ? run->color : run->color * look.color;
                // Untinted runs keep their own colour but still fade with the whole text.
                if (run->untinted) color.a *= look.color.a;
                if (own) color = own->WithAlpha(own->a * color.a);
                const bool plain = own || run->untinted;
                const Vec2 pen = start + Vec2{letters[i].x, 0};
                if (letters[i].code > ' ')
                    painter.Letter(letters[i].character, pen, outline, plain ? color : color * look.top,
                        plain ? color : color * look.bottom, top, bottom);
                // Spaces have no picture but are underlined, so the line continues between words.
                if (run->underlined && letters[i].code >= ' ') {
                    const float end = i + 1 < line.end ? letters[i + 1].x : line.width;
                    painter.Underline(pen.x, start.x + end, pen.y, color);
                }
            }
        }
    };
    // Effects are added before the letters at the same depth and therefore lie under them. Heights
    // grow upward, so a positive distance moves the shadow down.
    if (look.effect == TextEffect::Shadow) paint({look.effectDistance.x, -look.effectDistance.y}, 0, &look.effectColor);
    if (look.effect == TextEffect::Outline || look.effect == TextEffect::Outline8)
        paint({0, 0}, std::max(look.effectDistance.x * painter.PixelsPerUnit(), 0.5f), &look.effectColor);
    paint({0, 0}, 0, nullptr);
}

} // namespace engine
