#pragma once
#include "menus/maps/field/icon_type.h"
#include "menus/maps/map_projection.h"
#include "ui/forward.h"

#include "engine/scene_object.h"

namespace engine {
struct Atlas;
}

namespace yondel {

/// The state of the game that decides how the map marks objects.
struct MapSituation {
    bool isWar = false, isEnigma = false, isDungeon = false, isLightDungeon = false;
    Row<InstanceDungeonData> dungeon;
    std::uint32_t warpFacilityLevel = 0;
    static MapSituation Current();
};

/// A marker on loan from the canvas; destroying this object returns it.
class MapIcon {
public:
    MapIcon(UISprite& lent, MapIconType kind);
    MapIcon(MapIcon&& other) noexcept;
    MapIcon& operator=(MapIcon&& other) noexcept;
    ~MapIcon();

    UISprite* operator->() const;
    MapIconType Type() const { return type; }
    /// Whether an enigma shows this marker even while the object's model is too far away to be drawn.
    bool IsSeenFromAfar() const;
    bool lockRotation; // upright, however the map is turned

private:
    Ref<UISprite> sprite;
    MapIconType type;
};

/// Owns the marker sprites of a field map, lends them, and places them at positions of the field.
class MapCanvas {
public:
    /// `iconRoot` must stand in the middle of the map's picture.
    void SetRoot(Transform& iconRoot, std::shared_ptr<Atlas> sprites);
    /// A marker with the default look of its kind, however a previous user has changed the sprite.
    MapIcon GetOrCreateIcon(MapIconType type);
    bool HasSprite(const std::string& name) const;
    /// Whether the warp facility's level is high enough to show this kind.
    bool Shows(MapIconType type) const;

    /// Call once the map has been turned and zoomed, before markers are placed.
    void BeginFrame(Vec3 viewScale, Vec3 defaultScale);
    Vec3 LocalPosition(Vec3 place) const;
    void Place(Transform& marker, Vec3 place, bool upright) const;
    void Place(const MapIcon& icon, Vec3 place) const;

    Vec3 Scale() const { return scale; }
    /// Zoom is the map's scale relative to its default scale, ZoomOverLeast relative to the large map's least scale.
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
