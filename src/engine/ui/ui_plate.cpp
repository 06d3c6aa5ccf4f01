/*
 * Draws plates, bars, clocks and emblems without picture files, for widgets that have no sprite.
 * Coverage computes each shape, Sheet stores them once as white pixels with that coverage as
 * alpha, and ShapeSprite cuts one out to be stretched and coloured. StandInFor turns a name into a
 * lasting choice of colour and emblem, which UIPlate::Draw and StandInPicture share, so both show
 * the same for a name. Draw works from back to front: track, rim, lip, face, emblem.
 */
#include "engine/ui/ui_plate.h"

#include "engine/graphics/texture.h"
#include "engine/scene_object.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr int side = 64; // size of each shape in the sheet, in pixels
constexpr float rimWidth = 3, lipHeight = 4;

/// A star with this many points. Its notches lie at `inner` of the points' distance from the middle.
struct Emblem {
    int points;
    float inner;
};
constexpr Emblem emblems[] = {
    {4, 0.7f}, {5, 0.48f}, {3, 0.5f}, {6, 0.86f}, {4, 0.36f}, {8, 0.66f}, {6, 0.56f}, {5, 0.8f}};
constexpr Color grounds[] = {Color::OfBytes(84, 116, 178), Color::OfBytes(70, 142, 140), Color::OfBytes(96, 146, 92),
    Color::OfBytes(176, 140, 72), Color::OfBytes(182, 104, 78), Color::OfBytes(168, 88, 122),
    Color::OfBytes(126, 98, 176)};
// The discs come first in the sheet, so emblem i is shape `discs` + i.
constexpr int discs = 2, shapeCount = discs + int(std::size(emblems));
constexpr float discRadius[discs] = {10, 30};

/// How much of a pixel the shape covers; `way` leads from the middle to the pixel.
float Coverage(int shape, Vec2 way)
{
    // The edge fades over 1.5 pixels: for a radius of 10, coverage is 1 at a distance of 9.1, 0.4
    // at 10 and 0 at 10.6.
    if (shape < discs) return std::clamp((discRadius[shape] - glm::length(way)) / 1.5f + 0.4f, 0.0f, 1.0f);
    const Emblem& emblem = emblems[shape - discs];
    const float sector = std::numbers::pi_v<float> / float(emblem.points), radius = side / 2 - 2;
    // Folds all points of the star onto half of one, so that a single edge is enough to test. With
    // 4 points, `sector` is 45 degrees, and an angle of 100 becomes 10.
    const float angle = std::fabs(std::remainder(std::atan2(way.x, way.y), 2 * sector));
    const Vec2 point = glm::length(way) * Vec2(std::cos(angle), std::sin(angle)), tip(radius, 0);
    const Vec2 edge = glm::normalize(radius * emblem.inner * Vec2(std::cos(sector), std::sin(sector)) - tip);
    // The cross product with the unit vector from tip to notch is the distance from the edge,
    // positive towards the middle. Adding 0.5 gives half coverage on the edge itself.
    return std::clamp(edge.x * (point.y - tip.y) - edge.y * (point.x - tip.x) + 0.5f, 0.0f, 1.0f);
}

/// All shapes side by side, in white.
const std::shared_ptr<Texture>& Sheet()
{
    // Made at the first call and never destroyed, so it doesn't depend on the order in which
    // statics end.
    static const auto& sheet = *new std::shared_ptr<Texture>([] {
        Image image(side * shapeCount, side);
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x)
                image.Set(x, y, Color().WithAlpha(Coverage(x / side, Vec2(x % side, y) + 0.5f - side / 2.0f)));
        return std::make_shared<Texture>(std::move(image));
    }());
    return sheet;
}

Sprite ShapeSprite(int shape, float radius)
{
    // Borders of half a pixel less than the radius leave a strip one pixel wide in the middle to
    // stretch.
    const float border = radius - 0.5f;
    return {Rect::At(Vec2(shape * side, 0) + side / 2.0f - radius, Vec2(2 * radius)), border, border, border, border};
}

Rect Inset(const Rect& rect, float by) { return {rect.left + by, rect.bottom + by, rect.right - by, rect.top - by}; }
// Mixes with white, the default Color, and keeps the alpha.
Color Lighter(const Color& color, float share) { return (color * (1 - share) + Color() * share).WithAlpha(color.a); }
Color Brighter(const Color& color)
{
    const auto more = [](float share) { return std::min(share * 1.22f, 1.0f); };
    return {more(color.r), more(color.g), more(color.b), color.a};
}

void AddRounded(DrawList& list, const Brush& brush, const Rect& rect, float radius, Color below, Color above)
{
    if (rect.Empty() || below.a <= 0) return;
    // Corners can't be rounder than half the shorter side: 30 becomes 10 in a rect of 40 by 20.
    // The lower bound keeps the radius above zero, and the inner max keeps the bounds in the order
    // that std::clamp needs.
    radius = std::clamp(radius, 0.01f, std::max(std::min(rect.Width(), rect.Height()) / 2, 0.01f));
    // Picks the disc by its size on the screen: a radius of 8 at 2 pixels per unit is 16, so the
    // large one is used.
    const int disc = radius * list.pixelsPerUnit > 14;
    const Sprite sprite = ShapeSprite(disc, discRadius[disc]);
    // The last argument scales the sprite's border to the wanted radius.
    for (const Quad& quad : SlicedSprite(rect, sprite, *Sheet(), Flip::None, radius / sprite.left)) {
        QuadColors colors;
        for (std::size_t i = 0; i < colors.size(); ++i) {
            const float height = (quad.place[i].y - rect.bottom) / rect.Height();
            colors[i] = below * (1 - height) + above * height;
        }
        list.Add(brush, quad, colors);
    }
}

struct StandIn {
    Color ground;
    int shape;
};
StandIn StandInFor(std::string_view name)
{
    std::uint32_t hash = 0; // names that differ only in their last digit get a different emblem or colour
    // The cast gives the same hash whether char is signed or not, and overflow simply wraps. "a"
    // gives 97, which is colour 6 of 7 and emblem 1 of 8, counted from 0. As 7 and 8 share no
    // factor, all 56 pairs can occur.
    for (const char letter : name) hash = hash * 31 + std::uint8_t(letter);
    return {grounds[hash % std::size(grounds)], discs + int(hash % std::size(emblems))};
}

/// A dark grey tint means that something is disabled, so it takes away the colour as well.
Color SeenThrough(const Color& color, const Color& tint)
{
    if (tint.r != tint.g || tint.g != tint.b || tint.r > 0.6f) return color * tint;
    // The mean of the channels, slightly raised: (0.8, 0.4, 0.3) gives 0.65 before the tint
    // darkens it.
    const float grey = (color.r + color.g + color.b) / 3 + 0.15f;
    return Color{grey, grey, grey * 1.1f, color.a} * tint;
}

} // namespace

void UIPlate::Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const
{
    if (GetSprite()) return UISprite::Draw(list, brush, tint);
    Brush own = brush;
    own.texture = Sheet();
    Rect rect = DrawRect();
    const StandIn standIn = standsIn ? StandInFor(SpriteName().empty() ? object.name : SpriteName()) : StandIn{fill};
    const engine::Color face = SeenThrough(standIn.ground, tint);
    // Drawn before the fill shortens the rect, so the track shows the full length.
    AddRounded(list, own, rect, radius, track * tint, track * tint);
    if (Kind() == SpriteKind::Filled && isClock) {
        const bool isRound = radius * 2 >= std::min(rect.Width(), rect.Height());
        // A round clock uses the large disc. Any other takes 2 by 2 pixels from the middle of the
        // small disc, which are fully covered and so stretch to a plain area.
        const Sprite shape =
            isRound ? ShapeSprite(discs - 1, discRadius[discs - 1]) : Sprite{Rect::At(Vec2(side / 2 - 1), Vec2(2))};
        return list.Add(
            own, FilledSprite(Inset(rect, 3), shape, *Sheet(), FillDirection::Round, FillAmount(), true), face);
    }
    if (Kind() == SpriteKind::Filled) rect.right = rect.At(Vec2(FillAmount())).x;
    float corner = radius;
    if (rim.a > 0) {
        AddRounded(list, own, rect, corner, rim * tint, rim * tint);
        // The rim stays visible around the smaller face. The corner shrinks by the same width, 12
        // to 9 for example, so both curves keep one centre. AddRounded clamps a corner that falls
        // below zero.
        rect = Inset(rect, rimWidth);
        corner -= rimWidth;
    }
    // Only plates more than 40 high get a lip. It is drawn at full size, and the face, starting 4
    // higher, leaves its bottom edge uncovered.
    if (raised && rect.Height() > 10 * lipHeight) {
        const engine::Color lip = (face * 0.55f).WithAlpha(face.a);
        AddRounded(list, own, rect, corner, lip, lip);
        rect.bottom += lipHeight;
    }
    AddRounded(list, own, rect, corner, face, raised || standsIn ? Brighter(face) : face);
    if (!standsIn) return;
    const Vec2 size(std::min(rect.Width(), rect.Height()) * 0.66f);
    const Rect place = Rect::At(rect.Center() - size * 0.5f, size);
    list.Add(own, StretchedSprite(place, ShapeSprite(standIn.shape, side / 2), *Sheet()), Lighter(face, 0.65f));
}

Image StandInPicture(std::string_view name)
{
    constexpr int size = side * 3 / 2;
    constexpr float corner = 14;
    const StandIn standIn = StandInFor(name);
    Image image(size, size);
    for (int y = 0; y < size; ++y) {
        const Color ground = Lighter(standIn.ground, 0.16f * float(y) / size);
        for (int x = 0; x < size; ++x) {
            const Vec2 way = Vec2(x, y) + 0.5f - size / 2.0f;
            // Distance from the edge of a rounded square, negative inside. In this picture of 96
            // pixels the corner circles are centred 34 from the middle: (40, 20) gives 6 - 14 =
            // -8, while the outermost pixel at (47.5, 47.5) gives about 5 and becomes transparent.
            const float outside = glm::length(glm::max(glm::abs(way) - (size / 2 - corner), Vec2(0))) - corner;
            image.Set(x, y,
                Lighter(ground, 0.65f * Coverage(standIn.shape, way))
                    .WithAlpha(std::clamp(0.5f - outside, 0.0f, 1.0f)));
        }
    }
    return image;
}

} // namespace engine
