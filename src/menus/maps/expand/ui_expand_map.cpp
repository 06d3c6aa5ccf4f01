/*
 * Runs the large map window, in which the field, world, area, elite dungeon and event maps take
 * each other's place. `OnCreate` makes the lasting maps, `SetMap` fills them and picks the first
 * page, and the click methods ask for others. Area and event maps may have to load, so they go
 * through `Await`, which keeps one request at a time. The paths meet in `StartMapTransition`,
 * which fades the maps; `currentMap` follows when the fade-in has finished.
 */
#include "menus/maps/expand/ui_expand_map.h"

#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/campaigns/loaded_part.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/expand/ui_enigma_boss_panel.h"
#include "menus/maps/expand/ui_event_map_pages.h"
#include "menus/maps/expand/ui_map_fog_panel.h"
#include "menus/maps/expand/ui_map_scroll_view.h"
#include "menus/maps/expand/ui_warp_point_info.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/travel/ui_area_map.h"
#include "menus/maps/travel/ui_event_map.h"
#include "menus/maps/travel/ui_world_map.h"
#include "menus/maps/warp/ui_favorite_warp_button.h"
#include "modes/dungeons/ui_elite_dungeon_map.h"
#include "modes/enigma_model.h"
#include "player/user_info_model.h"
#include "social/feed/ui_active_feed_list.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

#include "engine/ui/touch.h"

namespace yondel {
namespace {

void OpenOn(UIExpandMap::OpenMapType page, bool targetsAutopilot = false)
{
    // Copies the arguments into the callback, so that it doesn't depend on this function still
    // running.
    WindowManager::CreateAndOpen<UIExpandMap>([=](UIExpandMap& window) {
        const auto& blocks = BlockManager::GetInstance();
        window.SetMap(blocks ? blocks->NowBlockMapID : 0, page);
        // Has to follow `SetMap`, which gives the field map its content and calls
        // `HideNavigationUI`.
        if (targetsAutopilot) window.OnClickAutopilotBattle();
    });
}

/// Behind the map, the field takes no touches and its auto button doesn't glow.
void CoverField(bool covers)
{
    CameraUtil::SetCameraEnableInteractive(!covers);
    FieldScene::PausePlayerInput(covers);
    if (const UIFieldMenu* menu = UIFieldMenu::Current(); menu && menu->ActiveFeedList())
        menu->ActiveFeedList()->ShowAutoButtonEffect(!covers);
}

/// The event in whose area the player is, if the region leads to event maps instead of having a map of its own.
std::optional<std::uint32_t> CurrentDestTransitionEventCode()
{
    const auto place = EventMapTableHelper::GetEventMapData(UserInfoModel::Get().MasterAreaCode);
    // An empty result is no failure: `TurnTo` then looks for the page of its own
    // `targetEventCode`.
    if (!place || !OrEmpty(FieldScene::GetCurrentRegionData()).isDestTransitionEventMap) return {};
    return place->eventCode;
}

} // namespace

UIExpandMap::UIExpandMap() = default;

void UIExpandMap::OpenWorldMap() { OpenOn(OpenMapType::World); }
void UIExpandMap::OpenEliteDungeonMap() { OpenOn(OpenMapType::EliteDungeon); }
void UIExpandMap::OpenForAutoPatrol() { OpenOn(OpenMapType::Field, true); }

UIExpandMap::MapType UIExpandMap::GetCurrentExpandMapType()
{
    const auto* window = WindowManager::GetWindow<UIExpandMap>(WindowIndex::ExpandMap);
    return window && window->currentMap ? window->currentMap->Type() : MapType::Field;
}

// Until a fade-in has set `currentMap`, the field map stands in, so callers get a map from
// `OnCreate` on.
UITextureMapBase& UIExpandMap::CurrentMap() const { return currentMap ? *currentMap : *fieldMap; }
UIFieldMap& UIExpandMap::FieldMap() const { return *fieldMap; }
UIWorldMap* UIExpandMap::WorldMap() const { return worldMap.Get(); }
UIAreaMap* UIExpandMap::AreaMap() const { return areaMap.Get(); }
SceneObject* UIExpandMap::CloseButton() const { return &closeButton->object; }

UIWorldMapRegion* UIExpandMap::GetRegionPointByWarpPointCode(std::uint32_t code) const
{
    // The world map has markers for regions, so the code is followed from the warp point to its
    // area and from there to the region.
    return worldMap->GetWorldMapRegion(
        WorldAreaTableHelper::GetRegionCode(OrEmpty(WarpPointTableHelper::Get(code)).worldAreaCode));
}

UIWarpPoint* UIExpandMap::GetEliteDungeonPointByWarpPointCode(std::uint32_t code) const
{
    return eliteDungeonMap->GetByWarpPointCode(code);
}

UIWarpPoint* UIExpandMap::GetWarpPointByWarpPointCode(std::uint32_t code) const
{
    // The area map exists only after one has been loaded; before that there is no marker to
    // return.
    return areaMap ? areaMap->GetByWarpPointCode(code) : nullptr;
}

std::vector<ShortcutKeyCode> UIExpandMap::UsingKeyCodes() const
{
    return {ShortcutKeyCode::ExpandMap, ShortcutKeyCode::Help};
}

template <class View> View& UIExpandMap::AddMap(const Template<View>& from)
{
    View& map = *Ref<View>(UIUtility::InstantiateGetComponent(&mapScrollView->object, from));
    HearFades(map);
    return map;
}

void UIExpandMap::HearFades(UITextureMapBase& map)
{
    // The current map changes here and not when the fade starts, so `CurrentMap()` still gives the
    // old map while both are visible.
    map.OnFadeInFinish.Add(*this, [this](UITextureMapBase& shown) {
        currentMap = &shown;
        UpdateMapMode();
    });
    // The old map has to stay active while it fades, so it is hidden only now, before the bounds
    // of the scroll view are updated.
    map.OnFadeOutFinish.Add(*this, [this](UITextureMapBase& gone) {
        gone.Hide();
        mapScrollView->ExpandRestrictWithinBounds();
    });
}

void UIExpandMap::OnCreate()
{
    fieldMap = &AddMap<UIFieldMap>(fieldMapPrefab);
    worldMap = &AddMap<UIWorldMap>(worldMapPrefab);
    worldMap->OnClickPoint.Add<&UIExpandMap::OnClickRegionPoint>(*this);
    worldMap->SetEventMapClickEvent([this](std::uint32_t eventCode) { OnClickEventMap(eventCode); });
    // Hidden from the start, like the elite dungeon map below, so that the field map alone is
    // visible until a page is chosen.
    worldMap->Hide();
    eliteDungeonMap = &AddMap<UIEliteDungeonMap>(eliteDungeonMapPrefab);
    eliteDungeonMap->OnClickWarpPointAction.Add<&UIExpandMap::OnClickEliteDungeonWarpPoint>(*this);
    eliteDungeonMap->Hide();
    // Event maps arrive later and one by one, so each joins the fades when it has loaded.
    eventMapPages->OnMapLoaded.Add(*this, [this](UIEventMap& map) { HearFades(map); });
    eventMapPages->OnPageChanged.Add(*this, [this] { UpdateTitles(CurrentMap().Type()); });
    mapScrollView->onDragStarted.Add(*this, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
    HearPinches();
    closeMapOnClickToggle->SetValue(Config::GetGameConfig().CloseMapOnClick, false);
}

void UIExpandMap::OnAppear()
{
    HideWhileOpen(
        {{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements}, WindowIndex::ChatWindow});
    Hear<&UIExpandMap::OnClickMap>(TouchInput::Get().clicked);
    // The map was set up for the block the player was in, so a change of block closes the window.
    if (const auto& blocks = BlockManager::GetInstance()) Hear<&UIExpandMap::OnClickCloseButton>(blocks->OnBlockChange);
    // The player may load after the window has opened. On another map, centring would move the
    // view away from what is being looked at.
    Hear(fieldMap->PlayerLoaded, [this] {
        if (CurrentMap().Type() == MapType::Field) CenterOnCurrentPoint();
    });
    CoverField(true);
    eventMapPages->LoadAllEventMap();
    CurrentMap().Show(); // the map may have been closed during a fade
    UpdateMapMode();
    InitializeAutopilot();
    const EnigmaModel& enigma = EnigmaModel::Get();
    // Outside an enigma the empty list hides the panel.
    enigmaBossRoot->CreateEnigmaMediumBoss(
        enigma.IsNowEnigmaMode() ? enigma.GetFieldEnigmaBossList() : std::vector<FieldEnigmaBossData>());
}

void UIExpandMap::OnDisappear()
{
    // Keeps the zoom for the next `SetMap`. Without a scale chosen earlier nothing is stored,
    // because `SetMap` would take it for a choice and skip the one from the settings.
    if (StartScale && fieldMap) StartScale = fieldMap->Scale();
    CoverField(false);
}

void UIExpandMap::OnUpdate()
{
    if (!GetKeyOnHeatTime(ShortcutKeyCode::ExpandMap)) return;
    Close();
    // Without the reset, the key press that closed the window could be read once more.
    ResetHeatTime();
}

void UIExpandMap::OnClickCloseButton()
{
    SoundManager::OneShotSE(Sound::SEID::ShowDocument);
    Close();
}

void UIExpandMap::SetMap(std::uint32_t mapId, OpenMapType openMapType)
{
    SoundManager::OneShotSE(Sound::SEID::ShowDocument);
    // The id has to belong to a known map, since the result is used directly.
    const MapInfo& map = *DatabaseAsset::GetInstance().GetMapInfo(mapId);
    // A scale kept from before wins. Otherwise a `fieldmapScale` of 2 gives (2, 2, 0), while 0, a
    // negative value or the setting gives `MinScale`.
    if (!StartScale) {
        const bool isWide = Config::GetGameConfig().IsFieldMapDefaultScale || map.fieldmapScale <= 0;
        StartScale = isWide ? MinScale : Vec3(map.fieldmapScale, map.fieldmapScale, 0);
    }
    fieldMap->SetScale(fieldMap->defaultScale = *StartScale);
    fieldMap->SetMap(map);
    worldMap->SetUp();
    eliteDungeonMap->SetUp();
    eventMapPages->SetUp();
    const std::uint32_t region = BlockManager::CurrentRegionCode();
    // Region 0 stands for no region: the world map then keeps its marked region and a loaded area
    // map stays.
    if (region != 0) {
        worldMap->SetCurrentRegion(region);
        DropAreaMapUnless(region);
    }
    // A load begun earlier could otherwise finish later and replace the page chosen now.
    awaitedMap.Stop();
    HideNavigationUI();
    UpdateMapMode();

    if (openMapType == OpenMapType::World) return StartMapTransition(worldMap.Get(), MinScale, true);
    if (openMapType == OpenMapType::EliteDungeon) return StartMapTransition(eliteDungeonMap.Get(), MinScale, true);
    // The player sees the field map while another map loads, and if that fails.
    StartMapTransition(fieldMap.Get(), *StartScale, true);
    if (openMapType == OpenMapType::Area) Await(ShowAreaMap(region, true));
    if (openMapType == OpenMapType::EventMap) OnClickEventMap(CurrentDestTransitionEventCode());
}

/// Stops loading the previous map, so that only the last requested one is shown.
void UIExpandMap::Await(Routine loading)
{
    awaitedMap.Stop();
    // If the window has closed, the request is dropped and no routine starts.
    if (IsOpen()) awaitedMap = StartRoutine(std::move(loading));
}

void UIExpandMap::DropAreaMapUnless(std::uint32_t regionCode)
{
    if (!areaMap || areaMap->RegionCode() == regionCode) return;
    // The map on screen is about to be deleted, so the field map takes its place at once, with a
    // fade of 0 seconds. Clearing `currentMap` makes `CurrentMap()` return the field map from here
    // on.
    if (currentMap.Get() == areaMap.Get()) {
        currentMap = nullptr;
        fieldMap->StartFadeIn(0);
        fieldMap->Show();
    }
    // Clears the member before deleting, so that nothing reached from the deletion finds the old
    // map.
    UIUtility::DeleteObject(&std::exchange(areaMap, nullptr)->object);
}

Routine UIExpandMap::ShowAreaMap(std::uint32_t regionCode, bool isOpening)
{
    // A map of the same region is used again. For region 0 nothing is loaded, and without an area
    // map `StartMapTransition` gets null and does nothing.
    if (regionCode != 0 && (!areaMap || areaMap->RegionCode() != regionCode)) {
        const auto made = co_await LoadPart(&mapScrollView->object,
            [regionCode](auto& resources, auto onLoaded) { resources.LoadMapPrefab(regionCode, onLoaded); });
        const Ref<UIAreaMap> loaded = made ? made->Get<UIAreaMap>() : nullptr;
        // An object without a `UIAreaMap`, or with one for another region, counts as no map; the
        // window then stays on the map it shows.
        if (!loaded || loaded->RegionCode() != regionCode) {
            Log(LogKind::Warning, Format("the region {0} has no map", regionCode));
            co_return UIUtility::DeleteObject(made);
        }
        loaded->Hide();
        // The old area map goes only after the new one has proved usable, so a failed load leaves
        // it in place.
        DropAreaMapUnless(regionCode);
        areaMap = loaded;
        HearFades(*areaMap);
        areaMap->OnClickWarpPointAction.Add<&UIWarpPointInfo::SetupWarpPointInfo>(*warpPointInfoObj);
    }
    StartMapTransition(areaMap.Get(), MinScale, isOpening);
}

Routine UIExpandMap::ShowEventMap(std::optional<std::uint32_t> eventCode)
{
    constexpr float longestLoad = 15;
    // Pages whose maps failed are removed, so they don't hold up the wait. Whatever has loaded by
    // its end is used, and without a single map the window stays as it is.
    if (eventMapPages->IsLoading())
        co_await WaitForContent(longestLoad, [this] { return !eventMapPages->IsLoading(); });
    UIEventMap* first = eventMapPages->FirstMap(); // the fade works with any event's page
    if (!first) co_return;
    StartMapTransition(first, first->Scale(), true);
    // The transition may have been refused, and the pages are then still inactive and can't be
    // turned.
    if (eventMapPages->object.Active()) eventMapPages->TurnTo(eventCode);
}

bool UIExpandMap::GivesWayToRazuz()
{
    if (!UIYondelAlertRazuz::AsksToWait()) return false;
    Close();
    return true;
}

void UIExpandMap::StartMapTransition(UITextureMapBase* inMap, Vec3 scale, bool isImmediate)
{
    // A switch during a fade is ignored, since a third map would join the two that are already
    // changing places.
    if (GivesWayToRazuz() || !inMap || isTransitioning) return;
    const bool hasPages = inMap->Type() == MapType::EventMap;
    // Event maps lie in their own pages and the others in the map area, so exactly one of the two
    // is active.
    mapArea->SetActive(!hasPages);
    eventMapPages->object.SetActive(hasPages);
    inMap->Show();
    inMap->SetScale(scale);
    // Taken before the fades start, because the end of the fade-in changes what `CurrentMap()`
    // returns.
    UITextureMapBase& outMap = CurrentMap();
    // The map is already shown, so fading it in and out at once would only hide it; the new scale
    // and the controls are enough.
    if (inMap == &outMap) return UpdateMapMode();
    // Set before the fades, which may finish within the calls below if they last 0 seconds.
    isTransitioning = true;
    HideNavigationUI();
    const float seconds = isImmediate ? 0 : UITextureMapBase::fadeTime;
    inMap->StartFadeIn(seconds);
    outMap.StartFadeOut(seconds);
}

void UIExpandMap::OnClickRegionPoint(std::uint32_t regionCode)
{
    // Tested before anything else, so that a click during a fade neither synchronizes the fog nor
    // stops a load in progress.
    if (isTransitioning) return;
    BlockManager::SynchronizeBlockFogsByRegionCode(regionCode);
    Await(ShowAreaMap(regionCode, false));
}

void UIExpandMap::OnClickEventMap(std::optional<std::uint32_t> eventCode) { Await(ShowEventMap(eventCode)); }

void UIExpandMap::OnClickAreaMapButton()
{
    if (OrEmpty(FieldScene::GetCurrentRegionData()).isDestTransitionEventMap)
        return OnClickEventMap(CurrentDestTransitionEventCode());
    // Prefers the region of the loaded area map, so the button returns to the region looked at
    // last and not to the player's own.
    Await(ShowAreaMap(areaMap ? areaMap->RegionCode() : BlockManager::CurrentRegionCode(), false));
}

void UIExpandMap::OnClickWorldMapButton()
{
    // Otherwise an area or event map still loading would replace the world map once it arrived.
    awaitedMap.Stop();
    StartMapTransition(worldMap.Get(), MinScale, false);
}

void UIExpandMap::OnClickEliteDungeonMapButton()
{
    awaitedMap.Stop();
    StartMapTransition(eliteDungeonMap.Get(), MinScale, false);
}

void UIExpandMap::OnClickBackToFieldButton()
{
    awaitedMap.Stop();
    // On the field map there is nothing to go back to, so the button returns the view to the
    // current point.
    if (CurrentMap().Type() == MapType::Field) return CenterOnCurrentPoint();
    StartMapTransition(fieldMap.Get(), StartScale.value_or(MinScale), false);
}

} // namespace yondel
