/*
 * Marks things the player could lose sight of: fighters outside the screen, a dungeon boss's HP,
 * and a line to a target. The fighter indicator decides in each late update whether its target is
 * visible; if not, it moves to the screen's edge and turns its arrow. The yondel version runs that
 * step first and then adjusts the result for its HP gauge. The boss display instead reacts to
 * events from the dungeon model and the target information.
 */
#include "battle/hud/gauges/indicators.h"

#include "battle/battle_manager.h"
#include "battle/hud/gauges/screen_place.h"
#include "battle/hud/hud_utility.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/objects/hud/ui_field_target_info.h"
#include "masterdata/lookup.h"
#include "masterdata/schema.h"
#include "modes/dungeon_models.h"
#include "story/ui_drama.h"
#include "ui/window/window_base.h"

#include "engine/graphics/material.h"

namespace yondel {

namespace {
UIBattleOffscreenIndicator::CharacterType TypeOf(const BattleObjectData& fighter)
{
    using enum UIBattleOffscreenIndicator::CharacterType;
    // Players and yondels are recognised first, so `Attribute` matters only for the rest.
    if (fighter.IsPlayer()) return Player;
    if (fighter.IsYondel()) return Yondel;
    switch (fighter.Attribute) {
    case UIBattleCharacterHP::NORMAL_ATTRIBUTE:
        return Mob;
    case UIBattleCharacterHP::BOSS_ATTRIBUTE:
        return Boss;
    case UIBattleCharacterHP::LEADER_ATTRIBUTE:
        return Leader;
    default:
        return NPC;
    }
}
} // namespace

void UIBattleOffscreenIndicator::SetCharacterType(CharacterType type)
{
    using enum CharacterType;
    UIUtility::SetActive(playerCollect, type == Player);
    UIUtility::SetActive(yondelCollect, type == Yondel);
    UIUtility::SetActive(mobCollect, type == Mob);
    // A leader shows the boss parts as well as its own.
    UIUtility::SetActive(bossCollect, type == Boss || type == Leader);
    UIUtility::SetActive(leaderCollect, type == Leader);
    UIUtility::SetActive(arrow, type != NPC);
}
void UIBattleOffscreenIndicator::SetCharacterIcon(const std::optional<IconData>& iconData)
{
    playerCharacterIcon->Set(iconData);
}
void UIBattleOffscreenIndicator::UpdateAngles(Vec2 viewportPos)
{
    // The angle is taken from the screen's middle: a target at viewport (1, 0.5) gives 0 degrees,
    // one at (0.5, 1) gives 90.
    arrow->transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(viewportPos.y - 0.5f, viewportPos.x - 0.5f))});
}

void UIBattleCharacterIndicator::SetTarget(BattleObjectData* newTarget)
{
    target = newTarget;
    // Starts as inside with the arrow hidden, so a reused indicator shows nothing of its former
    // target before the next late update.
    insideCamera = true;
    object.tag = TagName::BattleCharacterIndicator;
    object.SetActive(newTarget != nullptr);
    UIUtility::SetActive(offscreenIndicator, false);
    if (!target) return;
    offscreenIndicator->SetCharacterType(TypeOf(*target));
    if (target->IsPlayer()) offscreenIndicator->SetCharacterIcon(BattleIconOf(*target));
}
void UIBattleCharacterIndicator::OnLateUpdate()
{
    // Clearing the target also deactivates the object, which frees it for reuse.
    if (!target || target->IsInPool) return SetTarget(nullptr);
    const ScreenPlace place = ScreenPlace::Of(target->Position());
    // No arrow points at a dead fighter, even if they may still be revived.
    insideCamera = place.isInside || UIDrama::IsDramaMode() || target->IsDead() || BattleManager::IsShowingResult();
    UIUtility::SetActive(offscreenIndicator, !insideCamera);
    if (insideCamera) return;
    // With half a screen of 960 by 540 and a margin of 64, the reach is 896 by 476, so a target at
    // (2000, 100) is marked at (896, 100).
    const Vec2 reach = HalfScreen() - float(margin);
    transform.SetPosition(Vec3(glm::clamp(Vec2(place.InInterface()), -reach, reach), 0));
    offscreenIndicator->UpdateAngles(place.viewport);
}

void UIBattleYondelCharacterIndicator::OnLateUpdate()
{
    // Must run first: it sets the position and the inside flag used below, and may clear the
    // target.
    UIBattleCharacterIndicator::OnLateUpdate();
    Vec3 position = transform.Position();
    // Only the right side needs room for the gauge. With half a screen of 960 by 540 the limit is
    // 960 - 0.4 * 540 = 744.
    position.x = std::min(position.x, HalfScreen().x - HP_GAUGE_OFFSET * HalfScreen().y);
    transform.SetPosition(position);
    if (!hpGauge) return;
    // After the base has cleared the target, InsideCamera() is true, so GetTarget() is not
    // dereferenced. Swapping the two tests would break this.
    hpGauge->IsUpdatePosition = InsideCamera() || GetTarget()->PercentageHP() > UIBattleCharacterHP::warningPoint;
    // Placed here only while the gauge does not position itself.
    if (!hpGauge->IsUpdatePosition) hpGauge->transform.SetPosition(position + defaultGaugePos);
}

void UIInstanceDungeonBossHp::OnAppear()
{
    auto& dungeon = InstanceDungeonModel::Get();
    UIUtility::SetActive(collect, dungeon.IsNowInstanceDungeonMonster());
    UpdateDisplay();
    Hear<&UIInstanceDungeonBossHp::UpdateDisplay>(dungeon.OnUpdateInstanceDungeonInformation);
    const WindowBase* menu = object.Above<WindowBase>();
    auto* targetInfo = menu ? menu->object.FirstBelow<UIFieldTargetInfo>(true) : nullptr;
    // The dungeon events are already connected; only the hiding below needs the target
    // information.
    if (!targetInfo) return;
    // the target information is shown in the same place
    Hear(targetInfo->OnChangeActiveTargetInfo, [this](bool isShown) {
        if (InstanceDungeonModel::Get().IsNowInstanceDungeonMonster()) UIUtility::SetActive(collect, !isShown);
    });
}
void UIInstanceDungeonBossHp::UpdateDisplay()
{
    const auto& dungeon = InstanceDungeonModel::Get();
    if (!dungeon.IsNowInstanceDungeonMonster()) return;
    // The icon is looked up only while none is set, whereas the HP is refreshed on every call.
    if (!faceIcon->NowIconData())
        faceIcon->Set(IconOf(OrEmpty(dungeon.CurrentInstanceDungeonData()).bossFieldIconData));
    hpGauge->SetValue(dungeon.CurrentBossHpRate());
}

void TargetLineRenderer::OnCreate()
{
    lineRenderer = &object.Need<LineRenderer>();
    lineRenderer->castsShadows = lineRenderer->receivesShadows = false;
    lineRenderer->SetOwn({std::make_shared<Material>("Zumbrel/Yondel/Effect/Transparent")});
    lineRenderer->startColor = lineRenderer->endColor = Color{1, 0, 0, 1};
    lineRenderer->startWidth = lineRenderer->endWidth = LineWidth;
}
void TargetLineRenderer::SetTargetObject(SceneObject* target)
{
    targetObject = target;
    lineRenderer->SetEnabled(target != nullptr);
    // Switches this component together with the line, so setting a target later starts both again.
    SetEnabled(target != nullptr);
}
void TargetLineRenderer::OnFixedUpdate()
{
    // The target can vanish without a call to SetTargetObject; the line is then switched off here.
    if (!targetObject) return SetTargetObject(nullptr);
    // Both offsets are added along the world axes and do not turn with the objects.
    lineRenderer->points =
        std::vector{transform.Position() + FromOffset, targetObject->transform.Position() + ToOffset};
}

} // namespace yondel
