#include "yondel/hud/maps/ui_yondel_battle_field_map.h"

#include "core/names.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "masterdata/database_asset.h"
#include "ui/widgets.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/fighters/yondel_battle_field_characters.h"
#include "yondel/battle/yondel_battle_manager.h"

#include "engine/physics/physics.h"
#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

constexpr float rayHeight = 10000, rayLength = 20000;

/// Used for maps that the master data doesn't know.
MapInfo StandardMap()
{
    MapInfo map{};
    map.realWidth = map.realHeight = 200;
    map.realOriginX = map.realOriginZ = -100;
    map.realMaxSize = 550;
    return map;
}

} // namespace

using Self = UIYondelBattleFieldMap;

Self::UIYondelBattleFieldMap() : UITextureMapBase(MapType::Field) {}
Self::~UIYondelBattleFieldMap() = default;

void Self::OnCreate()
{
    for (const auto& base :
        {allyPlayerIconBase, enemyPlayerIconBase, leaderEnemyIconBase, bossIconBase, conquestIconBase, stampIconBase})
        UIUtility::SetActive(Ref<SceneObject>(base.Pattern()), false);
}

void Self::InitializeTeamInformation(std::uint32_t allyTeam, std::uint32_t selfObject, bool visitor)
{
    allyTeamId = allyTeam;
    selfObjectId = selfObject;
    isVisitor = visitor;
}

void Self::Setup(std::uint32_t mapId)
{
    const auto known = DatabaseAsset::GetInstance().GetMapInfo(mapId);
    const MapInfo map = known->id == mapId ? *known : StandardMap();
    projection = MapProjection(map, GetMapTexture().Width(), GetMapTexture().Height());
    origin = {map.realOriginX, 0, map.realOriginZ};
    DropIcons();
    picture.Show(&GetMapTexture(),
        [&](auto& resources, auto onLoaded) { resources.LoadMinimapTexture(map.minimapId, onLoaded); });
}

UISprite* Self::CreateIcon(IconType kind)
{
    const Template<UISprite>* bases[] = {&allyPlayerIconBase, &enemyPlayerIconBase, &leaderEnemyIconBase, &bossIconBase,
        &enemyPlayerIconBase, &conquestIconBase, &stampIconBase};
    UISprite* icon = UIUtility::InstantiateGetComponent(Ref(&iconRoot->object), *bases[static_cast<std::size_t>(kind)]);
    if (icon) icon->object.SetActive(true);
    return icon;
}

Vec3 Self::CalculateObjectInfoLocalPosition(Vec3 worldPosition) const
{
    return Vec3(projection.ConvertCenterPivotPos(projection.WorldToMiniMap(worldPosition), Scale()), 0);
}

Vec3 Self::ScreenToWorld(Vec2 screenPosition) const
{
    const Vec3 touched(ScreenOf(*this).ToUnits(screenPosition), 0);
    const Vec2 pixel = Vec2(GetMapTexture().transform.LocalPoint(touched)) + projection.PictureSize() * 0.5f;
    const Vec3 place = projection.MiniMapToWorld(pixel);
    const auto ground =
        PhysicsOf(object.GetScene()).Ray({place.x, rayHeight, place.z}, -upAxis, rayLength, LayerUtility::MapCollision);
    return ground ? ground->point : Vec3(0);
}

void Self::OnUpdate()
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (!battle) return;
    const auto& own = battle->SelfBattleCharacter;
    if (isVisitor) {
        if (const CameraComponent* camera = CameraUtil::FindCameraComponent()) Follow(camera->transform);
    } else if (own && own->BattleData) {
        Follow(own->BattleData->transform);
    }
    UpdateFighters(*battle);
    UpdateAreas(*battle);
}

void Self::Follow(const Transform& leader)
{
    const Vec3 place = CalculateObjectInfoLocalPosition(leader.Position());
    povPivot->SetLocalRotation(Turn({0, 0, -YawOf(leader.Forward())}));
    povPivot->SetLocalPosition(place);
    cameraDirection->SetLocalPosition(place);
    cameraDirection->SetRotation(isForceNorthDirection ? povPivot->LocalRotation() : noTurn);
    const Vec3 middle = isForcePointZero ? Vec3(0) : -place;
    GetMapTexture().transform.SetLocalPosition(middle);
    iconRoot->SetLocalPosition(middle);
}

Self::IconType Self::KindOf(const YondelBattleFieldCharacterBase& fighter) const
{
    if (fighter.BattleData->TeamId == allyTeamId) return IconType::AllyPlayer;
    switch (fighter.BattleData->AttributeType) {
    case enum_yondelbattle_attribute_type::leader:
        return IconType::LeaderPlayer;
    case enum_yondelbattle_attribute_type::boss:
        return IconType::Boss;
    default:
        return IconType::EnemyPlayer;
    }
}

void Self::UpdateFighters(const YondelBattleManager& battle)
{
    if (selfObjectId == 0) return;
    for (auto& [objectId, mark] : fighterMarks) mark.isPresent = false;
    for (const auto& [objectId, fighter] : battle.FieldYondelCharacters)
        if (fighter) UpdateFighter(objectId, *fighter);
    for (const auto& [objectId, fighter] : battle.FieldAICharacters)
        if (fighter) UpdateFighter(objectId, *fighter);
    std::erase_if(fighterMarks, [](const auto& entry) {
        if (!entry.second.isPresent) UIUtility::DeleteObject(&entry.second.icon->object);
        return !entry.second.isPresent;
    });
}

void Self::UpdateFighter(std::uint32_t objectId, const YondelBattleFieldCharacterBase& fighter)
{
    const auto& controller = fighter.BattleCharacterController;
    if (objectId == selfObjectId || !fighter.BattleData || !controller) return;
    FighterMark& mark = fighterMarks[objectId];
    mark.isPresent = true;
    const IconType kind = KindOf(fighter);
    if (!mark.icon || mark.iconType != kind) {
        if (mark.icon) UIUtility::DeleteObject(&mark.icon->object);
        mark = {kind, CreateIcon(kind), false, true};
    }
    mark.icon->object.SetActive(!controller->IsDead());
    mark.icon->transform.SetLocalPosition(CalculateObjectInfoLocalPosition(fighter.BattleData->Position()));
    if (kind == IconType::Boss) mark.icon->transform.SetRotation(noTurn);
    if (controller->IsLockedOn != mark.flashing) SetFlashing(mark, controller->IsLockedOn);
}

void Self::SetFlashing(FighterMark& mark, bool flashing)
{
    mark.flashing = flashing;
    auto* tween = mark.icon->object.Get<TweenAlpha>();
    if (!tween) return;
    tween->ResetToBeginning();
    tween->SetEnabled(flashing);
    if (!flashing) mark.icon->SetAlpha(1);
}

void Self::UpdateAreas(const YondelBattleManager& battle)
{
    while (areaMarks.size() < battle.conquestAreas.size())
        areaMarks.push_back({CreateIcon(IconType::ConquestArea), {}});
    for (std::size_t i = 0; i < areaMarks.size(); ++i) {
        AreaMark& mark = areaMarks[i];
        const bool isActive = i < battle.conquestAreas.size() && battle.conquestAreas[i]->El.active;
        mark.icon->object.SetActive(isActive);
        if (!isActive) continue;
        const auto& area = *battle.conquestAreas[i];
        mark.icon->transform.SetLocalPosition(CalculateObjectInfoLocalPosition(area.Position));
        mark.icon->transform.SetRotation(noTurn);
        if (std::exchange(mark.ownerTeam, area.OwnerTeamId) == area.OwnerTeamId) continue;
        using Settings = GameSettingsHelper;
        const auto& sprite = area.OwnerTeamId == 0                   ? Settings::YondelBattleMiniMapConquestSprNone
                             : area.OwnerTeamId == battle.SelfTeamID ? Settings::YondelBattleMiniMapConquestSprAlly
                                                                     : Settings::YondelBattleMiniMapConquestSprEnemy;
        mark.icon->SetSpriteName(sprite);
    }
}

void Self::OnDisable()
{
    UITextureMapBase::OnDisable();
    DropIcons();
}

void Self::DropIcons()
{
    for (auto& [objectId, mark] : std::exchange(fighterMarks, {}))
        if (mark.icon) UIUtility::DeleteObject(&mark.icon->object);
    for (const AreaMark& mark : std::exchange(areaMarks, {}))
        if (mark.icon) UIUtility::DeleteObject(&mark.icon->object);
}

} // namespace yondel
