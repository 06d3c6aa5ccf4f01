#include "yondel/hud/maps/battle_maps.h"

#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "ui/widgets.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/stamp_inputs.h"

namespace yondel {
namespace {

UIYondelBattleFieldMap* MakeMap(const Ref<Transform>& pivot, const Template<UIYondelBattleFieldMap>& from)
{
    auto* map = UIUtility::InstantiateGetComponent(Ref<SceneObject>(&pivot->object), from);
    if (!map) return nullptr;
    map->object.SetActive(true);
    if (auto* stamps = pivot->object.Above<YondelBattleMapStampManager>()) stamps->AddMap(*map);
    return map;
}

} // namespace

UIYondelBattleExpandMap::UIYondelBattleExpandMap() = default;

void UIYondelBattleExpandMap::OnCreate()
{
    fieldMap = MakeMap(mapPivot, fieldMapTemplate);
    fieldMap->SetScale(fieldMapScale);
    fieldMap->isForcePointZero = fieldMap->isForceNorthDirection = true;
    if (auto* markers = object.FirstBelow<MapMarkerInput>(true)) markers->map = fieldMap;
    object.SetActive(false);
}

bool UIYondelBattleExpandMap::InverseActive()
{
    object.SetActive(!object.ActiveSelf());
    return object.ActiveSelf();
}

UIYondelBattleMiniMap::UIYondelBattleMiniMap() = default;

void UIYondelBattleMiniMap::OnCreate() { fieldMap = MakeMap(mapPivot, fieldMapTemplate); }

void UIYondelBattleMiniMap::SetupMapId(std::uint32_t mapId)
{
    fieldMap->Setup(mapId);
    if (const auto& battle = YondelBattleManager::GetInstance()) SetDispalyArea(battle->SelfRadarDisplayRange);
}

void UIYondelBattleMiniMap::SetDispalyArea(float radius)
{
    const MapProjection& projection = fieldMap->Projection();
    const Vec3 edge = fieldMap->FieldOrigin();
    const float across =
        (projection.WorldToMiniMap(edge + rightAxis * radius).x - projection.WorldToMiniMap(edge).x) * 2;
    const float scale = across == 0 ? 1 : mapClippingPanel->ViewSize().x / across;
    fieldMap->SetScale({scale, scale, 1});
}

void UIYondelBattleMiniMap::OnUpdate()
{
    const CameraComponent* camera = CameraUtil::FindCameraComponent();
    const Quat turn = camera ? Turn({0, 0, YawOf(camera->transform.Forward())}) : noTurn;
    mapPivot->SetLocalRotation(turn);
    northMarkerPivot->SetLocalRotation(turn);
    northMarkerSprite->transform.SetRotation(noTurn);
}

void UIYondelBattleMiniMap::OnClickMe()
{
    if (expandMap) expandMap->InverseActive();
}

std::vector<MapStampStruct> YondelBattleMapStampManager::AddStamp()
{
    std::vector<MapStampStruct> stamps;
    for (const Ref<UIYondelBattleFieldMap>& map : maps)
        if (map)
            if (UISprite* icon = map->CreateIcon(UIYondelBattleFieldMap::IconType::Stamp))
                stamps.emplace_back(*map, *icon);
    return stamps;
}

} // namespace yondel
