/*
 * Turns pinches and taps on the large map into zooming, scrolling and autopilot commands.
 * HearPinches connects the pinch events and sets `pinched`, so it must run before
 * SetEnablePinchMap. A tap on the field map is converted from screen to map to world position
 * before the field gets it. While isTransitioning is set, both zooming and tapping are ignored.
 */
#include "core/settings/game_config.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "input_sound/input/pinch_scaler.h"
#include "menus/field_menu/ui_field_menu.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/expand/ui_map_scroll_view.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/travel/ui_area_map.h"
#include "menus/maps/travel/ui_world_map.h"
#include "social/feed/ui_active_feed_list.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/ui/ui_screen.h"

// Touches on the large map: the player zooms, and taps on a destination.
namespace yondel {

void UIExpandMap::HearPinches()
{
    const Ref<UIDragForwarder> dragScroll = &mapArea->Need<UIDragForwarder>();
    pinched = &mapArea->Need<UIPinchScaler>();
    // Dragging is off during a pinch so that the same fingers don't scroll the map as well; the
    // end of the pinch must turn it on again. The lambdas hold their own copy of the reference, as
    // they outlive this method.
    pinched->OnPinchStart.Add(*this, [this, dragScroll] {
        dragScroll->SetEnabled(false);
        pinchStartScale = CurrentMap().Scale();
    });
    pinched->OnPinched.Add(*this, [this](float scaleDelta, float, Vec2) { OnPinchedMap(scaleDelta); });
    pinched->OnPinchEnd.Add(*this, [this, dragScroll] {
        dragScroll->SetEnabled(true);
        mapScrollView->ExpandRestrictWithinBounds();
    });
}

void UIExpandMap::SetEnablePinchMap(bool active) { pinched->SetEnabled(active); }

void UIExpandMap::OnPinchedMap(float scaleDelta)
{
    if (isTransitioning) return;
    UITextureMapBase& map = CurrentMap();
    // scaleDelta counts from the start of the pinch, so it multiplies the scale stored then, not
    // the current one. From scale 2, deltas of 1.5 and then 2 give 3 and then 4, not 6. The field
    // map allows that 4, the other maps stop at 3. The clamp works on each axis, and z is held to
    // at most 1.
    map.SetScale(glm::clamp(
        pinchStartScale * scaleDelta, MinScale, map.Type() == MapType::Field ? MaxFieldScale : MaxAreaWorldScale));
    mapScrollView->ExpandRestrictWithinBounds();
}

void UIExpandMap::CenteringPosition(const UITextureMapBase* map, Vec2 position)
{
    if (!map) return;
    const bool isScaled = map->Type() == MapType::Field || map->Type() == MapType::EventMap;
    // On a world map at scale 3, the point (10, 20) becomes (30, 60). A field or event map gets
    // its position unchanged, since the caller has already scaled it.
    mapScrollView->CenterOn(isScaled ? position : position * Vec2(map->Scale()));
}

void UIExpandMap::CenterOnCurrentPoint()
{
    const MapType type = CurrentMap().Type();
    // The elite dungeon and event maps have no current point here and go to their origin.
    CenteringPosition(&CurrentMap(), type == MapType::Field   ? fieldMap->PivotPosition()
                                     : type == MapType::Area  ? areaMap->GetCurrentPointPotition()
                                     : type == MapType::World ? worldMap->GetCurrentPointPotition()
                                                              : Vec2(0));
}

void UIExpandMap::OnClickWideArea()
{
    // The scale must change first, because centering an area or world map multiplies by it. The
    // field map goes to its origin instead of to the player.
    CurrentMap().SetScale(MinScale);
    if (CurrentMap().Type() == MapType::Field)
        CenteringPosition(fieldMap.Get(), Vec2(0));
    else
        CenterOnCurrentPoint();
}

void UIExpandMap::OnClickMap(SceneObject* ui)
{
    if (isTransitioning || CurrentMap().Type() != MapType::Field || GivesWayToRazuz()) return;
    // The null check matters: without it, a tap that hit nothing would match a missing backObject
    // and close the map.
    if (ui && ui == backObject.Get()) return Close();
    const Vec2 touch = TouchInput::Get().LastPosition();
    // The tap must hit mapArea and also lie within the visible panel of the scroll view.
    if (ui != mapArea.Get() || !mapScrollView->Panel().Shows(Vec3(ScreenOf(*this).ToUnits(touch), 0))) return;
    const Vec2 onMap = fieldMap->ScreenToMiniMap(touch);
    const auto& field = FieldManager::GetInstance();
    if (!field || !fieldMap->InMap(onMap)) return;

    const Vec3 place = fieldMap->MiniMapToWorld(onMap);
    field->OnTapExpandMap(place, closeMapOnClickToggle->Value());
    // The targeting mode isn't cleared here, so a further tap can pick another destination. In the
    // new mode the autopilot receives the tapped place; otherwise it gets none.
    if (const auto& autopilot = AutopilotManager::GetInstance(); isAutopilotTargetting && autopilot && field->Self) {
        autopilot->ActivateAutopilot(
            field->Self->object, Config::GetGameConfig().IsAutopilotNewMode ? std::optional(place) : std::nullopt);
    }
    if (const UIFieldMenu* menu = UIFieldMenu::Current(); menu && menu->ActiveFeedList())
        menu->ActiveFeedList()->AutoBtnCancel();
}

void UIExpandMap::InitializeAutopilot()
{
    const bool isOffered = YondelFacilityInstallModel::Get().IsEnableAutopilot();
    const auto& autopilot = AutopilotManager::GetInstance();
    autopilotContainer->SetActive(isOffered);
    // If the autopilot is already running, the map opens in targeting mode, so that the abort
    // button is there to stop it. If the facility doesn't offer it, the mode is off in either
    // case.
    SetAutopilotAreaTargetingMode(isOffered && autopilot && autopilot->IsAutopilotActive());
}

// The two groups are opposites: abort button and targeting label in the mode, start button and
// move message outside it.
void UIExpandMap::SetAutopilotAreaTargetingMode(bool state)
{
    isAutopilotTargetting = state;
    UIUtility::SetActiveObjects({autopilotAbortButton, autopilotAreaTargetingLabel}, state);
    UIUtility::SetActiveObjects({autopilotButton, autoMoveMessageLabel}, !state);
}

void UIExpandMap::OnClickAutopilotAbort()
{
    SetAutopilotAreaTargetingMode(false);
    if (const auto& autopilot = AutopilotManager::GetInstance()) autopilot->DeactivateAutopilot();
}

void UIExpandMap::OnCloseMapOnClickToggleChanged()
{
    Config::GetGameConfig().CloseMapOnClick = closeMapOnClickToggle->Value();
}

} // namespace yondel
