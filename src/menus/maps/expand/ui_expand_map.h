#pragma once
#include "menus/maps/ui_texture_map_base.h"
#include "ui/window/field_window.h"

#include "engine/object_template.h"

namespace yondel {

class UIAreaMap;
class UIEliteDungeonMap;
class UIEnigmaBossPanel;
class UIEventMapPages;
class UIFieldMap;
class UIMapFogPanel;
class UIMapScrollView;
class UIPinchScaler;
class UIRemainingTime;
class UIWarpPoint;
class UIWarpPointInfo;
class UIWorldMap;
class UIWorldMapRegion;

/// The large map. It shows one of its maps at a time: the block that the player is in, a region, the world, the elite
/// dungeons or the events.
class UIExpandMap final : public FieldWindow {
public:
    using MapType = UITextureMapBase::MapType;
    enum class OpenMapType { Field, World, Area, EliteDungeon, EventMap };
    static constexpr Vec3 MinScale = UITextureMapBase::MinScale;
    static constexpr Vec3 MaxFieldScale{7.5f, 7.5f, 1}, MaxAreaWorldScale{3, 3, 1};

    UIExpandMap();
    static void OpenWorldMap();
    static void OpenEliteDungeonMap();
    /// Opens the map so that the next tap on the field map starts the autopilot there.
    static void OpenForAutoPatrol();
    /// The type of the map that is shown, or was shown when the window closed. MapType::Field if the window doesn't
    /// exist.
    static MapType GetCurrentExpandMapType();
    /// Whether the yondel can warp: it has the facility, and this is neither a war nor an enigma.
    static bool IsWarpAllowed();

    /// Must be called after each opening.
    void SetMap(std::uint32_t mapId, OpenMapType openMapType);
    UITextureMapBase& CurrentMap() const;
    UIFieldMap& FieldMap() const;
    UIWorldMap* WorldMap() const;
    UIAreaMap* AreaMap() const;
    /// Scrolls a point of `map` to the middle. On a field or event map, `position` must already include the scale.
    void CenteringPosition(const UITextureMapBase* map, Vec2 position);
    bool IsAutopilotTargetting() const { return isAutopilotTargetting; }

    // Used by the tutorials.
    SceneObject* BackObject() const { return backObject.Get(); }
    SceneObject* CloseButton() const;
    void SetEnablePinchMap(bool active);
    UIWorldMapRegion* GetRegionPointByWarpPointCode(std::uint32_t code) const;
    UIWarpPoint* GetEliteDungeonPointByWarpPointCode(std::uint32_t code) const;
    UIWarpPoint* GetWarpPointByWarpPointCode(std::uint32_t code) const;

    void OnClickClose() override { OnClickCloseButton(); }
    void OnClickCloseButton();
    void OnClickRegionPoint(std::uint32_t regionCode);
    void OnClickEliteDungeonWarpPoint(std::uint32_t code);
    /// Without a code, opens the page of the layout's `targetEventCode`, or else the first.
    void OnClickEventMap(std::optional<std::uint32_t> eventCode);
    void OnClickEventMapButton() { OnClickEventMap({}); }
    void OnClickEventWarp();
    void OnClickWorldMapButton();
    void OnClickAreaMapButton();
    void OnClickEliteDungeonMapButton();
    void OnClickBackToFieldButton();
    void OnClickFavoriteWarpPointButton();
    void OnClickOptionMenu();
    void OnClickWarFieldMapEffect();
    void OnClickWideArea();
    void OnClickAutopilotBattle() { SetAutopilotAreaTargetingMode(true); }
    void OnClickAutopilotAbort();
    void OnCloseMapOnClickToggleChanged();

    std::vector<ShortcutKeyCode> UsingKeyCodes() const override;

private:
    bool HighPriority() const override { return true; }
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;
    template <class View> View& AddMap(const Template<View>& from);
    void HearFades(UITextureMapBase& map);

    // Changing between maps: ui_expand_map.cpp.
    void Await(Routine loading);
    Routine ShowAreaMap(std::uint32_t regionCode, bool isOpening);
    Routine ShowEventMap(std::optional<std::uint32_t> eventCode);
    void DropAreaMapUnless(std::uint32_t regionCode);
    bool GivesWayToRazuz();
    void StartMapTransition(UITextureMapBase* inMap, Vec3 scale, bool isImmediate);

    // Titles and buttons around the map: ui_expand_map_controls.cpp.
    void HideNavigationUI();
    void UpdateMapMode();
    void UpdateNavigation(MapType type);
    void UpdateTitles(MapType type);
    void SetActiveEventWarpButton(bool active);
    void OpenJoinConfirmWindow(std::uint32_t code);

    // Touches on the map: ui_expand_map_touches.cpp.
    void HearPinches();
    void OnPinchedMap(float scaleDelta);
    void CenterOnCurrentPoint();
    void OnClickMap(SceneObject* ui);
    void InitializeAutopilot();
    void SetAutopilotAreaTargetingMode(bool state);

    Field<Ref<UILabel>> areaTitleLabel{"areaTitleLabel"}, blockTitleLabel{"blockTitleLabel"};
    Field<Ref<SceneObject>> backObject{"backObject"};
    Field<Ref<UIButton>> closeButton{"closeButton"};
    Field<Ref<SceneObject>> mapArea{"mapArea"}; // takes touches for the scroll view inside it
    Field<Ref<UIMapScrollView>> mapScrollView{"mapScrollView"};
    Field<Template<UIFieldMap>> fieldMapPrefab{"fieldMapPrefab"};
    Field<Template<UIWorldMap>> worldMapPrefab{"worldMapPrefab"};
    Field<Template<UIEliteDungeonMap>> eliteDungeonMapPrefab{"eliteDungeonMapPrefab"};
    Field<Ref<UIEventMapPages>> eventMapPages{"eventMapPages"};
    Field<Ref<UIWarpPointInfo>> warpPointInfoObj{"warpPointInfoObj"};
    Field<Ref<UIMapFogPanel>> fogPanel{"fogPanel"};
    Field<Ref<UIEnigmaBossPanel>> enigmaBossRoot{"enigmaBossRoot"};

    Field<Ref<SceneObject>> worldMapButton{"worldMapButton"}, areaMapButton{"areaMapButton"},
        eliteDungeonMapButton{"eliteDungeonMapButton"}, eventMapButton{"eventMapButton"},
        favoritePostButton{"favoritePostButton"}, warAreaEffectButton{"warAreaEffectButton"},
        helperButtonContainer{"helperButtonContainer"};
    // An event that has begun for this player alone.
    Field<Ref<SceneObject>> eventWarpRoot{"eventWarpRoot"};
    Field<std::uint32_t> perPlayerEventWarpPointCode{"perPlayerEventWarpPointCode"};
    Field<Ref<UIRemainingTime>> perPlayerEventRemainingTime{"perPlayerEventRemainingTime"};

    Field<Ref<SceneObject>> autoPilot{"autoPilot"}, autopilotContainer{"autopilotContainer"},
        autopilotButton{"autopilotButton"}, autopilotAbortButton{"autopilotAbortButton"},
        autopilotAreaTargetingLabel{"autopilotAreaTargetingLabel"}, autoMoveMessageLabel{"autoMoveMessageLabel"};
    Field<Ref<UIToggle>> closeMapOnClickToggle{"closeMapOnClickToggle"};

    using Map = UIExpandMap;
    Handlers<&Map::OnClickCloseButton, &Map::OnClickEventMapButton, &Map::OnClickEventWarp, &Map::OnClickWorldMapButton,
        &Map::OnClickAreaMapButton, &Map::OnClickEliteDungeonMapButton, &Map::OnClickBackToFieldButton,
        &Map::OnClickFavoriteWarpPointButton, &Map::OnClickOptionMenu, &Map::OnClickWarFieldMapEffect,
        &Map::OnClickWideArea, &Map::OnClickAutopilotBattle, &Map::OnClickAutopilotAbort,
        &Map::OnCloseMapOnClickToggleChanged>
        handlers;

    Ref<UIFieldMap> fieldMap;
    Ref<UIWorldMap> worldMap;
    Ref<UIEliteDungeonMap> eliteDungeonMap;
    Ref<UIAreaMap> areaMap;           // the map of the region that was shown last
    Ref<UITextureMapBase> currentMap; // none: the field map
    Ref<UIPinchScaler> pinched;
    Running awaitedMap;
    std::optional<Vec3> StartScale; // the field map's scale, as the player left it
    Vec3 pinchStartScale{1};
    bool isTransitioning = false, isAutopilotTargetting = false;
};

} // namespace yondel
