/*
 * Draws a radar chart from plain quads. Setup stores the shares and marks the widget as changed;
 * Draw then has Corners turn a set of shares into points and passes these to AddTriangle and
 * AddLine, which add one quad per call. The web's rings and the player's values take the same path
 * and differ only in shares, width and colour.
 */
#include "yondel/lobby/loadout/radar_chart.h"

#include "engine/math.h"

#include <cmath>
#include <numbers>

namespace yondel {

namespace {

constexpr engine::Color ground{0.05f, 0.08f, 0.14f, 0.55f}, web{1, 1, 1, 0.25f}, face{0.98f, 0.72f, 0.25f, 0.6f},
    rim{1, 0.85f, 0.45f, 1};

void AddTriangle(DrawList& list, const Brush& brush, Vec2 a, Vec2 b, Vec2 c, const engine::Color& color)
{
    Quad quad;
    // The last corner is doubled, so the quad's second half has no area and only the triangle
    // shows.
    quad.place = {a, b, c, c};
    list.Add(brush, quad, color);
}

void AddLine(DrawList& list, const Brush& brush, Vec2 from, Vec2 to, float width, const engine::Color& color)
{
    // Both ends reach half the width past their points, so lines that meet in a corner overlap.
    // With width 2, a line from (0, 0) to (10, 0) covers x from -1 to 11.
    const Vec2 along = Normalized(to - from) * (width / 2), aside(-along.y, along.x);
    Quad quad;
    quad.place = {from - aside - along, to - aside + along, to + aside + along, from + aside - along};
    list.Add(brush, quad, color);
}

} // namespace

void UIYondelBattleRadarChart::Setup(const Values& newValues)
{
    values = newValues;
    MarkChanged();
}

std::array<Vec2, UIYondelBattleRadarChart::params_count> UIYondelBattleRadarChart::Corners(const Values& shares) const
{
    const Rect area = DrawRect();
    const float radius = std::min(area.Width(), area.Height()) / 2;
    std::array<Vec2, params_count> corners;
    for (int axis = 0; axis < params_count; ++axis) {
        // Sine gives x and cosine gives y, so axis 0 lies at (0, 1) and axis 1, at 72 degrees,
        // near (0.95, 0.31).
        const float angle = 2 * std::numbers::pi_v<float> * float(axis) / params_count;
        corners[axis] = area.Center() + Vec2(std::sin(angle), std::cos(angle)) * (radius * shares[axis]);
    }
    return corners;
}

void UIYondelBattleRadarChart::Draw(DrawList& list, const Brush& brush, const engine::Color& tint) const
{
    const Vec2 center = DrawRect().Center();
    const auto fill = [&](const Values& shares, const engine::Color& color) {
        const auto corners = Corners(shares);
        for (int i = 0; i < params_count; ++i)
            AddTriangle(list, brush, center, corners[i], corners[(i + 1) % params_count], color * tint);
    };
    const auto outline = [&](const Values& shares, float width, const engine::Color& color) {
        const auto corners = Corners(shares);
        for (int i = 0; i < params_count; ++i)
            AddLine(list, brush, corners[i], corners[(i + 1) % params_count], width, color * tint);
    };
    Values ring;
    ring.fill(1);
    fill(ring, ground);
    // The spokes call AddLine directly and must apply the tint themselves; fill and outline do it
    // for their callers.
    for (const Vec2 corner : Corners(ring)) AddLine(list, brush, center, corner, 2, web * tint);
    for (const float share : {0.25f, 0.5f, 0.75f, 1.0f}) {
        ring.fill(share);
        outline(ring, 2, web);
    }
    fill(values, face);
    outline(values, 3, rim);
}

} // namespace yondel
