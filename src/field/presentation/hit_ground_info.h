#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"

#include <array>

namespace engine {
class Collider;
struct Hit;
} // namespace engine

namespace yondel {

/// Red, green, blue and alpha.
using GroundColor = std::array<std::uint8_t, 4>;

/// Belongs on a ground mesh, whose vertex colours tell what the ground consists of.
class MapGroundAttributeSetting final : public YondelBehaviour {
public:
    /// The colour at the triangle's first corner, or black. Empty for a collider without a mesh.
    std::optional<GroundColor> GetHitColor(const Collider* hitCollider, int triangleIndex) const;
};

/// The ground under one character. It is only looked up again on another triangle.
class HitGroundInfo {
public:
    static constexpr std::uint32_t DefaultMapGrandCode = 1;

    Ref<Transform> transform;
    Ref<Collider> collider;
    Ref<MapGroundAttributeSetting> groundSetting;
    Vec3 point{0};
    int triangleIndex = 0;

    void Set(const Hit& hit);
    void Clear() { *this = {}; }

    std::optional<GroundColor> hitColor();
    /// Null in the air, and while there is no BlockManager.
    Row<MapGroundAttributeInfo> groundAttributeTableInfo();
    bool IsWaterArea();
    /// The row for the colour, otherwise the map's, otherwise that of the default map, otherwise an empty one.
    static Row<MapGroundAttributeInfo> GetMapGroundAttributeInfo(
        std::uint32_t mapCode, std::uint8_t r, std::uint8_t g, std::uint8_t b);

private:
    std::optional<GroundColor> color;
    Row<MapGroundAttributeInfo> info;
};

} // namespace yondel
