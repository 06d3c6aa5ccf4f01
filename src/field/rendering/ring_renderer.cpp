/*
 * Collects the rings of a list into one mesh, rebuilt on each AddDraws and queued as one draw. A
 * ring becomes a flat square of four points; its inner percentage and fan angle travel in the
 * normals, so that rings of different shapes can share one material.
 */
#include "field/rendering/ring_renderer.h"

#include "field/rendering/rendering_shaders.h"

#include "engine/world/draw_queue.h"

namespace yondel {

Ring RingObject::GetCreateRing() const
{
    return {transform.Position(), transform.Rotation(), transform.LocalScale(), InnerPercentage, FanAngle, color};
}

RingRenderer::RingRenderer() : RingObjectList("m_RingObjectList"), material(RenderingShader::rings) {}

BoundingBox RingRenderer::Bounds() const
{
    BoundingBox box = Renderer::Bounds();
    for (const auto& ring : RingObjectList) {
        // The whole scale's length is more than the square's half diagonal, so the box holds the
        // ring at any rotation.
        if (ring)
            box = box.With(
                BoundingBox::Around(ring->transform.Position(), Vec3(glm::length(ring->transform.LocalScale()))));
    }
    return box;
}

void RingRenderer::AddDraws(DrawQueue& queue, const Camera&)
{
    mesh.Clear();
    for (const auto& ringObject : RingObjectList) {
        const auto first = static_cast<std::uint32_t>(mesh.points.size());
        // Four points belong to each ring, so the mesh is full at 40000 points; empty references
        // use none up.
        if (!ringObject || first == mostRings * 4) continue;
        const Ring ring = ringObject->GetCreateRing();
        for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, 1), Vec2(1, -1)}) {
            mesh.points.push_back(ring.position + ring.rotation * (Vec3(corner.x, 0, corner.y) * ring.scale * 0.5f));
            mesh.texturePlaces.push_back(corner);
            mesh.normals.emplace_back(ring.innerPercentage, ring.fanAngle, 0);
            mesh.colors.push_back(ring.color);
        }
        mesh.corners.insert(mesh.corners.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    mesh.Changed();
    if (!mesh.points.empty()) queue.Add({&mesh, &material}, transform.Position(), sortingOrder);
}

} // namespace yondel
