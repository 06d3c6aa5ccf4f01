/*
 * Collects one view's draws between Begin and Sorted, and sorts small keys that point to them.
 */
#include "engine/world/draw_queue.h"

#include "engine/graphics/shader.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>

namespace engine {

void DrawQueue::Begin(const Mat4& view)
{
    // The view looks along its negative z axis.
    ahead = -glm::row(view, 2);
    added.clear();
    keys.clear();
}

void DrawQueue::Add(const MeshDraw& draw, Vec3 middle, int order)
{
    const float distance = glm::dot(ahead, Vec4(middle, 1));
    // A NaN distance would break the order that sorting needs.
    if (!draw.mesh || !draw.material || std::isnan(distance)) return;
    const int queue = draw.material->queue >= 0 ? draw.material->queue : Shader::Of(*draw.material).queue;
    // Negated for blended queues, so the farthest sorts first.
    keys.push_back({queue, order, queue < RenderQueue::firstBlended ? distance : -distance,
        static_cast<std::uint32_t>(added.size())});
    added.push_back(draw);
}

std::span<const MeshDraw> DrawQueue::Sorted()
{
    std::ranges::sort(keys);
    sorted.clear();
    for (const Key& key : keys) sorted.push_back(added[key.index]);
    return sorted;
}

} // namespace engine
