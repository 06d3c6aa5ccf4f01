/*
 * Collects quads, already moved by their brush and with packed colours, and keeps two indexes over
 * them: runs for drawing and groups with bounding boxes for skipping. Quads stay in the order of
 * adding, and only the runs are sorted by depth, when they are next asked for. Numbers of quads
 * and groups therefore remain valid until Clear().
 */
#include "engine/graphics/draw_list.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

std::uint32_t Pack(const Color& color)
{
    // The comparisons also turn NaN into 0, which must not reach the conversion to an integer.
    const auto byte = [](float share) {
        return static_cast<std::uint32_t>((share > 0 ? share < 1 ? share : 1 : 0) * 255 + 0.5f);
    };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

} // namespace

Quad::Quad(const Rect& place, const Rect& texture)
    : place{Vec2{place.left, place.bottom}, Vec2{place.right, place.bottom}, Vec2{place.right, place.top},
          Vec2{place.left, place.top}},
      texture{Vec2{texture.left, texture.bottom}, Vec2{texture.right, texture.bottom}, Vec2{texture.right, texture.top},
          Vec2{texture.left, texture.top}}
{
}

void DrawList::Clear()
{
    quads.clear();
    groups.clear();
    runs.clear();
    sorted = true;
}

void DrawList::Add(const Brush& brush, const Quad& quad, Color color)
{
    Add(brush, quad, {color, color, color, color});
}

void DrawList::Add(const Brush& brush, std::span<const Quad> several, Color color)
{
    for (const Quad& quad : several) Add(brush, quad, color);
}

void DrawList::Add(const Brush& brush, const Quad& quad, const QuadColors& colors)
{
    const auto number = static_cast<std::uint32_t>(quads.size());
    // After sorting, the last run isn't necessarily the one that was added last.
    const bool goesOn = !runs.empty() && runs.back().first + runs.back().count == number &&
                        runs.back().depth == brush.depth && runs.back().texture == brush.texture &&
                        runs.back().material == brush.material;
    if (!goesOn) {
        // A run of equal or higher depth keeps the order intact. Depths 0, 2, 1 break it at the
        // third run, and the flag then stays false until Runs() sorts.
        sorted = sorted && (runs.empty() || runs.back().depth <= brush.depth);
        runs.push_back({brush.texture, brush.material, brush.depth, number, 0});
    }
    ++runs.back().count;
    auto& corners = quads.emplace_back();
    for (int i = 0; i < 4; ++i) corners[i] = {brush.placement(quad.place[i]), quad.texture[i], Pack(colors[i])};
    // Quads 0, 32, 64 and so on begin a group. Its box starts as a point of the quad itself,
    // because an empty rectangle at 0, 0 would stretch the box to the origin.
    if (number % groupSize == 0)
        groups.push_back({corners[0].place.x, corners[0].place.y, corners[0].place.x, corners[0].place.y});
    for (const Corner& corner : corners) groups.back() = groups.back().With(corner.place);
}

std::span<const DrawList::Run> DrawList::Runs() const
{
    // No two runs have the same `first`, so runs of equal depth stay in the order of adding
    // although the sort isn't stable.
    if (!sorted) std::ranges::sort(runs, {}, [](const Run& run) { return std::pair(run.depth, run.first); });
    sorted = true;
    return runs;
}

} // namespace engine
