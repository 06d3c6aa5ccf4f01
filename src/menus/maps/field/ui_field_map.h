#pragma once
#include "menus/maps/field/icon_type.h"
#include "menus/maps/map_projection.h"
#include "menus/maps/ui_texture_map_base.h"

#include "engine/object_template.h"

namespace engine {
struct Atlas;
}

namespace yondel {

class FieldObjectData;
class UIFieldMapStoryStartIcon;
struct ActiveBlockEventLocation;

/// The ground plan of the block that the player is in, with markers for everything there and fog over the unexplored
/// parts. The minimap and the large map each contain one.
class UIFieldMap final : public UITextureMapBase {
public:
    using IconType = MapIconType;
    UIFieldMap();
    ~UIFieldMap() override;

    // Does nothing if the map is already shown, or during an event scene.
    void SetMap(const masterdata::MapInfo& info);
    void SetMap(std::uint32_t mapId);
    std::uint32_t MapID() const { return mapInfo.id; }
    const masterdata::MapInfo& MapInfo() const { return mapInfo; }
    void RefreshIcons();
    /// `shouldUpdateCache` replaces an existing marker.
    void UpdateEventLocation(ActiveBlockEventLocation& location, bool shouldUpdateCache);

    bool EnableCenteringPlayer = false;
    bool EnableNorthLock = false; // north stays up: the minimap around the map doesn't turn it
    bool isBaseOnMiniMap = false;
    /// Raised once after each opening, when the player's marker is in place.
    Event<> PlayerLoaded;

    const MapProjection& Projection() const;
    Vec2 ScreenToMiniMap(Vec2 screenPosition) const;
    bool InMap(Vec2 mapPosition) const { return Projection().InMap(mapPosition); }
    /// The place in the field: on the ground, or at height 0 where there is none.
    Vec3 MiniMapToWorld(Vec2 mapPosition) const;
    Vec3 ScreenToWorld(Vec2 screenPosition) const { return MiniMapToWorld(ScreenToMiniMap(screenPosition)); }
    Vec2 PlayerMinimapPosition() const;
    /// The position of the player's marker at the current scale.
    Vec2 PivotPosition() const { return Projection().ConvertCenterPivotPos(PlayerMinimapPosition(), Scale()); }
    void Centering(Vec2 mapPosition);

private:
    struct Markers;
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override { DropIcons(); }
    void OnLateUpdate() override;
    void HearField();
    /// The markers, after bringing their canvas up to date.
    Markers& Now();
    void DeployIcons();
    void DropIcons();
    void OnAddObject(FieldObjectData& data);
    void OnDeleteObject(FieldObjectData& data);
    void RebuildQuestIcons();
    void UpdatePlayer();

    Field<Ref<Transform>> iconRoot{"iconRoot"}, povPivot{"povPivot"}, cameraDirection{"cameraDirection"};
    Field<Ref<Transform>> fogRootTransform{"fogRootTransform"};
    Field<Vec2> fogSpriteSizeHarfOffset{"fogSpriteSizeHarfOffset", Vec2(0)};
    Field<std::shared_ptr<Atlas>> iconAtlas{"iconAtlas"};
    Field<std::vector<std::string>> skipSpriteNamesInWar{"skipSpriteNamesInWar"};
    Field<Template<UIFieldMapStoryStartIcon>> storyStartIconBase{"storyStartIconBase"};

    const std::unique_ptr<Markers> markers;
    masterdata::MapInfo mapInfo{};
    Ref<Transform> playerTransform, cameraTransform;
    bool isPlayerLoaded = false;
};

} // namespace yondel
