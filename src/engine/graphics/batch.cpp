/*
 * Flattens layers into one array of corners and a list of batches that refer to ranges of it.
 * Layers are taken in the given order and their runs in drawing order, so neighbouring runs can
 * share a batch without changing what covers what. Quads that can't be seen are left out, first by
 * group and then one by one.
 */
#include "engine/graphics/batch.h"

#include <cmath>

namespace engine {
namespace {

// Rounds the origin in pixels and converts it back to units. With a view 240 units wide on 480
// pixels, an origin at 20.3 is pixel 40.6, which becomes 41 and so 20.5.
Placement OnWholePixels(Placement placement, const Rect& view, Vec2 pixels)
{
    if (placement.right != Vec2{1, 0} || placement.up != Vec2{0, 1}) return placement;
    const Vec2 lower{view.left, view.bottom}, perUnit = pixels / view.Size();
    const Vec2 pixel = (placement.origin - lower) * perUnit;
    placement.origin = lower + Vec2{std::floor(pixel.x + 0.5f), std::floor(pixel.y + 0.5f)} / perUnit;
    return placement;
}

// Scales only the highest byte, the opacity, and rounds to nearest: 255 with an alpha of 128 gives
// (32640 + 127) / 255 = 128.
std::uint32_t Faded(std::uint32_t color, std::uint32_t alpha)
{
    return (color & 0xffffff) | ((color >> 24) * alpha + 127) / 255 << 24;
}

} // namespace

void Batches::Assemble(std::span<const Layer> layers, const Rect& view, Vec2 pixels)
{
    corners.clear();
    all.clear();
    for (const Layer& layer : layers) {
        const auto alpha = static_cast<std::uint32_t>(std::clamp(layer.alpha, 0.0f, 1.0f) * 255 + 0.5f);
        const Rect seen = layer.clip ? layer.clip->region.Overlap(view) : view;
        if (!layer.list || alpha == 0 || seen.Empty()) continue;
        const Placement placement = OnWholePixels(layer.placement, view, pixels);
        for (const DrawList::Run& run : layer.list->Runs()) {
            // Depth isn't compared, since the order of the corners already expresses it.
            const bool goesOn = !all.empty() && all.back().texture == run.texture &&
                                all.back().material == run.material && all.back().clip == layer.clip;
            if (!goesOn)
                all.push_back({run.texture, run.material, layer.clip, static_cast<std::uint32_t>(corners.size() / 4)});
            for (std::uint32_t quad = run.first; quad < run.first + run.count; ++quad) {
                const bool groupBegins = quad == run.first || quad % DrawList::groupSize == 0;
                // A group's box may include quads of other runs, so it can be too large for this
                // run but never too small.
                if (groupBegins && placement.Around(layer.list->GroupBounds(quad)).Overlap(seen).Empty()) {
                    // Goes to the group's last quad, and the loop's increment then begins the next
                    // group: 35 | 31 is 63, followed by 64.
                    quad |= DrawList::groupSize - 1;
                    continue;
                }
                std::array<DrawList::Corner, 4> moved;
                std::ranges::copy(layer.list->Corners(quad), moved.begin());
                Rect bounds{view.right, view.top, view.left, view.bottom};
                for (DrawList::Corner& corner : moved) {
                    corner.place = placement(corner.place);
                    corner.color = Faded(corner.color, alpha);
                    bounds = bounds.With(corner.place);
                }
                if (bounds.Overlap(seen).Empty()) continue;
                corners.insert(corners.end(), moved.begin(), moved.end());
                ++all.back().count;
            }
            // Only a batch begun for this run can be empty here. Without it, the next run may
            // still continue the batch before.
            if (all.back().count == 0) all.pop_back();
        }
    }
}

} // namespace engine
