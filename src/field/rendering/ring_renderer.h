#pragma once
#include "core/common.h"

#include "engine/world/renderer.h"

namespace yondel {

/// A ring or fan on the ground, as data for RingRenderer.
struct Ring {
    Vec3 position;
    Quat rotation;
    Vec3 scale;
    float innerPercentage, fanAngle;
    Color color;
};
class RingObject : public Component {
public:
    Ring GetCreateRing() const;
    Field<float> InnerPercentage{"m_InnerPercentage", 0.8f}, FanAngle{"m_FanAngle", 1.5f};
    Field<engine::Color> color{"m_Color", engine::Color{0, 0, 0, 1}};
};

/// Draws all rings and fans of its list in one call. Each is flat on its object's ground plane, and one unit wide.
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
