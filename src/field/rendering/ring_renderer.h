#pragma once
#include "core/common.h"

#include "engine/world/renderer.h"

namespace yondel {

class RingObject;

/// Draws the rings and fans of its list in one call. Each lies on its object's ground plane, one unit across.
class RingRenderer final : public Renderer {
public:
    static constexpr std::size_t mostRings = 10000;
    RingRenderer();
    Field<std::vector<Ref<RingObject>>> RingObjectList;

    BoundingBox Bounds() const override;
    void AddDraws(DrawQueue& queue, const Camera&) override;

private:
    Mesh mesh;
    Material material;
};

} // namespace yondel
