/*
 * Shows where a character may be placed and marks the ground while one is dragged. The area builds
 * a hidden mesh for each zone of this battle and team when it is constructed, so the battle's
 * codes and root object have to be set by then. Show and CanPlaceCharacter share the rule in
 * IsOpenTo, which keeps the visible zones and the accepted positions in step. The marker is built
 * by the first ShowUnder, only moved by later ones, and dropped by Hide.
 */
#include "colosseum/hud/colosseum_placement_area.h"

#include "battle/input/skill_area.h"
#include "battle/skills/battle_skill_param.h"
#include "colosseum/battle/colosseum_battle.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "masterdata/database_asset.h"
#include "resources/resources_manager.h"

#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/shader.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

SceneObject& MakeZone(const ColosseumPlacementData& zone, SceneObject& parent)
{
    // Lies 0.1 above the zone's own height, so that the sheet doesn't coincide with ground at that
    // height.
    const float y = zone.posY + 0.1f;
    const auto mesh = std::make_shared<Mesh>();
    mesh->points = {{zone.posX1, y, zone.posZ1}, {zone.posX2, y, zone.posZ1}, {zone.posX2, y, zone.posZ2},
        {zone.posX1, y, zone.posZ2}};
    // Two triangles share the diagonal from corner 0 to corner 2. Both turn the same way, so they
    // face the same side.
    mesh->corners = {0, 2, 1, 0, 3, 2};
    const auto material = std::make_shared<Material>(ShaderName::sprite);
    material->Set(Property("_Color"), Color{0.25f, 0.6f, 1, 0.4f});

    SceneObject& made = parent.GetScene().Create("PlacementArea");
    made.transform.SetParent(&parent.transform, false);
    auto& renderer = made.Add<MeshRenderer>();
    renderer.mesh = mesh;
    renderer.SetOwn({material});
    made.SetActive(false);
    return made;
}

} // namespace

ColosseumPlacementArea::ColosseumPlacementArea()
{
    const ColosseumBattle& battle = ColosseumBattle::Get();
    for (const auto& zone : DatabaseAsset::GetInstance().GetColosseumPlacementDataList(
             battle.IDAndFlag.BattleCode, battle.IDAndFlag.TeamID))
        zones.push_back({*zone, &MakeZone(*zone, *battle.RootColosseumObject)});
}

bool ColosseumPlacementArea::Zone::IsOpenTo(const ColosseumObjectData& character) const
{
    // Reaching the zone's score exactly is enough. A character with a free area ignores the score.
    return data.score <= ColosseumBattle::Get().IDAndFlag.PlayerScore || character.HasFreeArea();
}

void ColosseumPlacementArea::Show(const ColosseumObjectData* character)
{
    // The null test has to come first, because IsOpenTo takes a reference.
    for (const Zone& zone : zones) UIUtility::SetActive(zone.object, character && zone.IsOpenTo(*character));
}

bool ColosseumPlacementArea::CanPlaceCharacter(Vec3 at, const ColosseumObjectData& character) const
{
    // The borders themselves are outside: a zone from x 2 to 6 takes 5.9 but not 6. The height of
    // the point doesn't matter, and posX1 and posZ1 have to be the smaller values or nothing fits.
    return std::ranges::any_of(zones, [&](const Zone& zone) {
        return zone.data.posX1 < at.x && at.x < zone.data.posX2 && zone.data.posZ1 < at.z && at.z < zone.data.posZ2 &&
               zone.IsOpenTo(character);
    });
}

void ColosseumPlacementMarker::ShowUnder(const ColosseumObjectData& character, Vec3 ground)
{
    // Rotation, effect and skill area are set up only here, so Hide has to be called before the
    // marker serves another character. The object must exist before ShowSkillArea, which attaches
    // the mesh to it.
    if (!PreparationSkillArcPoint) {
        PreparationSkillArcPoint = &Scene::Current().Create("SkillTargetPoint");
        PreparationSkillArcPoint->transform.SetRotation(character.transform.Rotation());
        ColosseumEffectController::CreatePlacementMarkerEffect(markerEffect, ground);
        ShowSkillArea(character);
    }
    PreparationSkillArcPoint->transform.SetPosition(ground);
    if (markerEffect) markerEffect->transform.SetPosition(ground);
}

void ColosseumPlacementMarker::ShowSkillArea(const ColosseumObjectData& character)
{
    // Only the first skill that has data and is flagged for display gets an area; the return below
    // ends the search.
    for (const auto& [slot, param] : character.GetSkillList()) {
        const auto skill = param->GetSkillData();
        if (!skill || !skill->isDisplaySkillArea) continue;
        // The callback may run after this method has returned, so it holds its own copies of the
        // references and tests the owner again before drawing.
        ResourcesManager::GetInstance().DataLoad(ResourceID::BattleCircularSectorMesh,
            WhileAlive(*PreparationSkillArcPoint,
                [point = PreparationSkillArcPoint, owner = Ref(&character), skill](const TemplatePtr& loaded) {
                    SceneObject* made = UIUtility::Instantiate(point, Template<SceneObject>(loaded));
                    if (auto* sector = made ? made->Get<CircularSectorMeshRenderer>() : nullptr; sector && owner)
                        SkillArea::Show(*sector, *skill, *owner);
                }));
        return;
    }
}

void ColosseumPlacementMarker::Hide()
{
    markerEffect.Release();
    // Clearing the reference makes the next ShowUnder build a new marker.
    UIUtility::DeleteObject(std::exchange(PreparationSkillArcPoint, nullptr));
}

} // namespace yondel
