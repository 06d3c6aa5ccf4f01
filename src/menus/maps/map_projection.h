#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/graphics/shapes.h"
#include "engine/math.h"

namespace yondel {

/// Converts between places of a field and pixels of its map's picture, counted from the picture's lower left. The map
/// is centred in the picture, whose height stands for `realMaxSize` metres.
class MapProjection {
public:
    /// Without a map: every place is projected to the corner, and none is on the picture.
    MapProjection() = default;
    MapProjection(const MapInfo& map, int pictureWidth, int pictureHeight);

    /// The part of the picture that the field takes up.
    const Rect& MinMapRect() const { return fitted; }
    bool InMap(Vec2 pixel) const;

    /// Places outside of the field are moved to its edge.
    Vec2 WorldToMiniMap(Vec3 place) const
    {
        return fitted.At(glm::clamp(ShareOf(field, {place.x, place.z}), 0.0f, 1.0f));
    }
    Vec2 WorldToOverScopeMiniMap(Vec3 place) const { return fitted.At(ShareOf(field, {place.x, place.z})); }
    // Both functions return positions at height 0.
    Vec3 MiniMapToWorld(Vec2 pixel) const { return Flat(field.At(glm::clamp(ShareOf(fitted, pixel), 0.0f, 1.0f))); }
    Vec3 MiniMapToOverScopeWorld(Vec2 pixel) const { return Flat(field.At(ShareOf(fitted, pixel))); }

    Vec2 PictureSize() const { return picture; }
    /// The offset from the picture's middle when the picture is shown at this scale.
    Vec2 ConvertCenterPivotPos(Vec2 pixel, Vec3 scale) const { return pixel * Vec2(scale) - picture * scale.x * 0.5f; }

private:
    static Vec2 ShareOf(const Rect& rect, Vec2 point)
    {
        const Vec2 size = rect.Size();
        return {size.x != 0 ? (point.x - rect.left) / size.x : 0, size.y != 0 ? (point.y - rect.bottom) / size.y : 0};
    }
    static Vec3 Flat(Vec2 point) { return {point.x, 0, point.y}; }

    Rect field, fitted;
    Vec2 picture{0};
};

} // namespace yondel
