#pragma once
#include "engine/world/renderer.h"

namespace engine {

/// A soft dark spot on the ground below its object, which fades as the object rises. It has no materials, so changes of
/// a model's materials don't affect it.
class BlobShadow final : public Renderer {
public:
    Field<float> radius{"radius", 0.5f};
    Field<std::uint32_t> ground{
        "ground"}; // the layers that the shadow falls on; without any below the object, it lies at the object's feet

    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera&) override;

private:
    float WorldRadius() const { return radius * glm::length(Vec3(transform.ToWorld()[0])); }
};

} // namespace engine
