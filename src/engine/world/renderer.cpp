#include "engine/world/renderer.h"

#include "engine/camera.h"

#include <algorithm>

namespace engine {

Material& Renderer::Own(std::size_t slot)
{
    if (slot >= shared.size() || !shared[slot]) throw Error(ErrorKind::OutOfRange, object.name + " has no material " + std::to_string(slot));
    own.resize(std::max(own.size(), slot + 1));
    if (!own[slot]) own[slot] = std::make_shared<Material>(*shared[slot]);
    return *own[slot];
}

std::shared_ptr<Material> Renderer::Used(std::size_t slot) const
{
    if (slot < own.size() && own[slot]) return own[slot];
    return slot < shared.size() ? shared[slot] : nullptr;
}

bool Renderer::Visible() const
{
    if (!ActiveAndEnabled()) return false;
    const auto [low, high] = Bounds();
    return std::ranges::any_of(Camera::All(), [&, low = low, high = high](const Camera* camera) {
        if (!(camera->layers >> (object.layer & 31) & 1u)) return false;
        return std::ranges::all_of(camera->FrustumPlanes(), [&](const Vec4& plane) {
            // The corner farthest along the plane's inner side.
            const Vec3 corner(plane.x > 0 ? high.x : low.x, plane.y > 0 ? high.y : low.y, plane.z > 0 ? high.z : low.z);
            return glm::dot(Vec3(plane), corner) + plane.w >= 0;
        });
    });
}

std::pair<Vec3, Vec3> LineRenderer::Bounds() const
{
    if (points.empty()) return Renderer::Bounds();
    Vec3 low = points.front(), high = low;
    for (const Vec3& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return {low, high};
}

} // namespace engine
