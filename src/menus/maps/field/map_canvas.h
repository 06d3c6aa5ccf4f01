#pragma once
#include "menus/maps/field/icon_type.h"
#include "menus/maps/map_projection.h"
#include "ui/forward.h"

#include "engine/scene_object.h"

namespace engine {
struct Atlas;
}

namespace yondel {

/// What decides how things are marked.
struct MapSituation {
    bool isWar = false, isEnigma = false, isDungeon = false, isLightDungeon = false;
    Row<InstanceDungeonData> dungeon;
    std::uint32_t warpFacilityLevel = 0;
    static MapSituation Current();
};

/// A marker, lent by the canvas for as long as this lives.
class MapIcon {
public:
    MapIcon(UISprite& lent, MapIconType kind);
    MapIcon(MapIcon&& other) noexcept;
    MapIcon& operator=(MapIcon&& other) noexcept;
    ~MapIcon();

    UISprite* operator->() const;
    MapIconType Type() const { return type; }
    /// Also that of an enigma whose model is too far away to be seen.
    bool IsSeenFromAfar() const;
    bool lockRotation; // upright, however the map is turned

private:
    Ref<UISprite> sprite;
    MapIconType type;
};

/// What all markers of a field map lie on: it lends them, and puts them where a place of the field is.
class MapCanvas {
public:
    /// The root stands in the middle of the map's picture.
    void SetRoot(Transform& iconRoot, std::shared_ptr<Atlas> sprites);
    /// As its kind makes it, whatever its last user has done to it.
    MapIcon GetOrCreateIcon(MapIconType type);
    bool HasSprite(const std::string& name) const;
    /// Whether the warp facility is good enough to show this kind.
    bool Shows(MapIconType type) const;

    /// Before markers are placed, once the map has been turned and zoomed.
    void BeginFrame(Vec3 viewScale, Vec3 defaultScale);
    Vec3 LocalPosition(Vec3 place) const;
    void Place(Transform& marker, Vec3 place, bool upright) const;
    void Place(const MapIcon& icon, Vec3 place) const;

    Vec3 Scale() const { return scale; }
    /// How much larger the map is than by default; and how much larger than at the large map's least scale.
    float Zoom() const { return zoom; }
    float ZoomOverLeast() const { return zoomOverLeast; }

    MapProjection projection;
    MapSituation situation;
    bool isMiniMap = false;

private:
    Ref<Transform> root;
    std::shared_ptr<Atlas> atlas;
    std::map<MapIconType, std::vector<Ref<UISprite>>> pools;
    Vec3 scale{1};
    float zoom = 1, zoomOverLeast = 1;
    Quat uprightTurn = noTurn;
};

} // namespace yondel
