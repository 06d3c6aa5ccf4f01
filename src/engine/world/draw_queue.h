#pragma once
#include "engine/graphics/mesh_draw.h"

#include <vector>

namespace engine {

/// The draw calls of one camera. It keeps its memory from frame to frame.
class DrawQueue {
public:
    void Begin(const Mat4& view);
    /// `middle` is the drawn object's position, for sorting by distance. A higher `order` is drawn later within the
    /// material's queue.
    void Add(const MeshDraw& draw, Vec3 middle, int order = 0);
    /// Sorted by queue and order, then opaque objects front to back and transparent ones back to front.
    std::span<const MeshDraw> Sorted();

private:
    struct Key {
        int queue, order;
        float distance;
        std::uint32_t index;
        friend auto operator<=>(const Key&, const Key&) = default;
    };
    Vec4 ahead{0}; // gives a point's distance ahead of the camera
    std::vector<MeshDraw> added, sorted;
    std::vector<Key> keys;
};

} // namespace engine
