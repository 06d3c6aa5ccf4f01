/*
 * Keeps a field map centred on the player, zoomed to a radius taken from the map's data and, if
 * the settings ask for it, turned with the camera. Block events lead to SetMapID, which swaps the
 * map and then works out the zoom again. FollowArea reads the whole state afresh, both on
 * appearing and after changes of area or facility. The click handlers open the large map, toggle
 * the autopilot or reset the camera.
 */
#include "menus/maps/field/ui_mini_map.h"

#include "core/settings/game_config.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/camera/field_camera_control.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/maps/field/ui_field_map.h"
#include "menus/maps/warp/warp_point_model.h"
#include "modes/war_models.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

UIMiniMap::UIMiniMap() = default;

void UIMiniMap::OnCreate()
{
    // The other methods use fieldMap without a check, so it has to exist before any of them runs.
    fieldMap = UIUtility::InstantiateGetComponent(&mapPivot->object, fieldMapPrefab);
    fieldMap->EnableCenteringPlayer = fieldMap->isBaseOnMiniMap = true;
}

void UIMiniMap::OnAppear()
{
    if (const auto& blocks = BlockManager::GetInstance()) {
        Hear(blocks->OnBlockChange, [this](const AreaBlockData& block) { SetMapID(block.mapID); });
        Hear(blocks->OnEventLocationChanged, [this](ActiveBlockEventLocation& location) {
            // An existing marker is replaced except for the types material and effect, which keep
            // the one they have.
            const auto type = location.locationType;
            fieldMap->UpdateEventLocation(
                location, type != enum_event_type::material && type != enum_event_type::effect);
        });
    }
    if (const auto& field = FieldManager::GetInstance()) Hear<&UIMiniMap::FollowArea>(field->OnFinishInAreaChange);
    if (const auto& autopilot = AutopilotManager::GetInstance())
        Hear<&UIMiniMap::UpdateAutopilotButton>(autopilot->OnStateChange);
    Hear(WarpPointModel::Get().OnReceiveAddWarpPoint, [this] { fieldMap->RefreshIcons(); });
    Hear(WarpPointModel::Get().OnModifiyActiveWarpPoints, [this] { fieldMap->RefreshIcons(); });
    Hear<&UIMiniMap::FollowArea>(YondelFacilityInstallModel::Get().OnUpdateFacilityInstall);
    // The handlers above hear only later changes, so the present state is read once here.
    FollowArea();
}

/// The block may have changed while the minimap was hidden, or during an event scene.
void UIMiniMap::FollowArea()
{
    if (const auto& blocks = BlockManager::GetInstance()) SetMapID(blocks->NowBlockMapID);
    warpButtonObject->SetActive(UIExpandMap::IsWarpAllowed());
    UpdateAutopilotButton();
}

void UIMiniMap::UpdateAutopilotButton()
{
    autopilotRootObject->SetActive(
        YondelFacilityInstallModel::Get().IsEnableAutopilot() && !WarModel::Get().IsNowWarMode());
    // The first index is battle mode and the second material mode: battle alone gives
    // sprites[1][0], "autopilot_battle".
    constexpr const char* sprites[2][2] = {
        {"autopilot_off", "autopilot_material"}, {"autopilot_battle", "autopilot_both"}};
    if (const auto& autopilot = AutopilotManager::GetInstance())
        autopilotSprite->SetSpriteName(
            sprites[autopilot->IsAutopilotModeBattle()][autopilot->IsAutopilotModeMaterial()]);
}

std::uint32_t UIMiniMap::MapID() const { return fieldMap->MapID(); }

UIButton* UIMiniMap::FrameButton() const { return frameButton.Get(); }

void UIMiniMap::SetMapID(std::uint32_t mapId)
{
    // SetMap can ignore the call, so the radius is read back from the field map and not looked up
    // by mapId. The zoom then fits the map that is really shown.
    fieldMap->SetMap(mapId);
    SetDispalyArea(fieldMap->MapInfo().minimapDisplayRadius);
}

void UIMiniMap::SetDispalyArea(float radiusWorld)
{
    const MapInfo& map = fieldMap->MapInfo();
    // Measuring through the projection makes the zoom follow each map's own scale. The origin
    // cancels out in the difference below.
    const auto xOf = [&](float metres) {
        return fieldMap->Projection().WorldToMiniMap({map.realOriginX + metres, 0, map.realOriginZ}).x;
    };
    // If the radius projects to 100 map units, across is 200, and a panel 300 wide gets the scale
    // 1.5. A radius of 0 gives no width to divide by, so the scale is then 1.
    const float across = (xOf(radiusWorld) - xOf(0)) * 2;
    const float scale = across == 0 ? 1 : mapClippingPanel->ViewSize().x / across;
    fieldMap->SetScale({scale, scale, 1});
    fieldMap->defaultScale = {map.fieldmapScale, map.fieldmapScale, 0};
}

void UIMiniMap::OnUpdate()
{
    // The search is repeated each frame until there is a camera. Until then the map stays north
    // up, whatever the setting says.
    if (!cameraTransform)
        if (CameraComponent* camera = CameraUtil::FindCameraComponent()) cameraTransform = &camera->transform;
    const bool turns = Config::GetGameConfig().IsFreeFixMiniMap && cameraTransform;
    fieldMap->EnableNorthLock = !turns;
    const Quat turn = turns ? Turn({0, 0, YawOf(cameraTransform->Forward())}) : noTurn;
    if (turn == mapPivot->LocalRotation()) return;
    mapPivot->SetLocalRotation(turn);
    northMarkerPivot->SetLocalRotation(turn);
    // The pivot carries the sprite around the rim, and resetting the sprite's own rotation keeps
    // it upright.
    northMarkerSprite->transform.SetRotation(noTurn);
}

void UIMiniMap::OnClickFrame()
{
    WindowManager::CreateAndOpen<UIExpandMap>([mapId = MapID()](UIExpandMap& window) {
        window.SetMap(mapId, UIExpandMap::OpenMapType::Field);
        const auto& field = FieldManager::GetInstance();
        // During an auto move only the dragged movement is reset. The return leaves the callback
        // before the forced stop.
        if (field && AutoMoveModel::Get().IsAutoMoving()) return field->ResetDraggedMoveInfo(false);
        FieldManager::ForceSelfMoveStop(true);
    });
}

void UIMiniMap::OnClickWarp()
{
    using Page = UIExpandMap::OpenMapType;
    const Page page =
        OrEmpty(FieldScene::GetCurrentRegionData()).isDestTransitionEventMap ? Page::EventMap : Page::Area;
    WindowManager::CreateAndOpen<UIExpandMap>([mapId = MapID(), page](UIExpandMap& window) {
        window.SetMap(mapId, page);
        FieldManager::ForceSelfMoveStop(true);
    });
}

void UIMiniMap::OnClickAutopilot()
{
    const auto& field = FieldManager::GetInstance();
    const auto& autopilot = AutopilotManager::GetInstance();
    if (!field || !field->Self || !autopilot) return;
    // Read before the abort, which would change the answer. A click on an active autopilot only
    // ends it, and otherwise it is started anew below.
    const bool wasActive = autopilot->IsAutopilotActive();
    field->AbortAutopilot();
    if (wasActive) return;
    FieldManager::ForceSelfMoveStop(false);
    autopilot->ActivateAutopilot(field->Self->object, field->Self->Position());
    field->IsBullCharge = false;
}

void UIMiniMap::OnClickCameraReset()
{
    // With no camera control, or one of another type, the cast gives null and the click does
    // nothing.
    if (auto* camera = dynamic_cast<FieldCameraControl*>(CameraUtil::GetCameraControl()))
        camera->ResetCameraTransform(0, true, true);
}

} // namespace yondel
