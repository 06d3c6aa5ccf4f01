#pragma once
#include "engine/graphics/draw_list.h"

namespace engine {

/// Layers prepared for a device: their visible quads, in the view's units and in drawing order.
struct Batches {
    struct Batch {
        std::shared_ptr<const Texture> texture;
        std::shared_ptr<const Material> material;
        std::optional<Clip> clip;
        std::uint32_t first = 0, count = 0; // a range of quads
    };
    std::vector<DrawList::Corner> corners; // four for each quad
    std::vector<Batch> all;

    /// `pixels` is the size of the target. Layers that are neither turned nor scaled are moved to whole pixels, so that
    /// text stays crisp.
    void Assemble(std::span<const Layer> layers, const Rect& view, Vec2 pixels);
};

} // namespace engine
