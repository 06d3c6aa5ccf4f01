/*
 * Ties an HP gauge to one fighter and shows as much of it as the fighter's state calls for.
 * SetTarget drops the ties to the previous fighter, subscribes to the new one, derives look, name
 * and visibility from the gauge type, then lets OnAttached adjust the result and Follow place it.
 * From then on OnUpdate polls the HP and OnLateUpdate repeats Follow, until the fighter is gone or
 * pooled and Dormancy releases the gauge. Derived gauges replace the choice of type, the
 * adjustment or the way of following, and rely on this order.
 */
#include "battle/hud/gauges/ui_battle_character_hp.h"

#include "battle/battle_manager.h"
#include "battle/conditions/condition_controller.h"
#include "battle/hud/gauges/screen_place.h"
#include "battle/hud/hud_utility.h"
#include "colosseum/colosseum_manager.h"
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/text/ya_json.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/field_scene.h"
#include "masterdata/lookup.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/ui_plate.h"

namespace yondel {

namespace {

struct GaugeLook {
    const char *bar, *conditionFrame;
    Color color;
    bool isHostile;
    float scale = 1;
};
constexpr Color green{0.4f, 0.87f, 0.4f, 1}, blue{0.35f, 0.7f, 1, 1}, red{0.95f, 0.33f, 0.28f, 1};
constexpr GaugeLook looks[] = {
    // the looks of the gauges, indexed by GaugeType
    {"btl_hp_pc", "statusAilmentsGaugeBackgroundPC", green, false},
    {"btl_hp_friend", "statusAilmentsGaugeBackgroundFriend", blue, false},
    {"btl_hp_enemy", "statusAilmentsGaugeBackgroundEnemy", red, true},
    {"btl_hp_friend", "", blue, false},
    {"btl_hp_enemy", "", red, true},
    {"btl_hp_enemy", "", red, true},
    {"btl_hp_enemy", "", red, true, 0.6f},
    {"btl_hp_enemy", "statusAilmentsGaugeBackgroundEnemy", red, true},
};
const GaugeLook& LookOf(UIBattleCharacterHP::GaugeType type) { return looks[static_cast<int>(type)]; }

/// Swings between 1 and 0, half a second each way.
float Blink(double now) { return static_cast<float>(std::abs(std::fmod(now, 1.0) * 2 - 1)); }

} // namespace

bool UIBattleCharacterBarrierGauge::SetTarget(BattleObjectData* target)
{
    // Replacing the binding ends the callbacks of the previous fighter, also when the new target
    // is null.
    binding.emplace();
    object.SetActive(false);
    if (!target || !target->BarrierCtrl) return false;
    BarrierController& barriers = *target->BarrierCtrl;
    barriers.OnUpdateBarrier.Add(*binding, [this](const auto& info) { OnUpdateBarrier(info); });
    barriers.OnDeleteBarrier.Add(*binding, [this](const auto&) { object.SetActive(false); });
    // Barriers raised before the subscription go through the same handler, which also makes the
    // gauge visible again.
    for (const auto& [attribute, info] : barriers.GetBarrierList()) OnUpdateBarrier(info);
    return !barriers.GetBarrierList().empty();
}
void UIBattleCharacterBarrierGauge::OnUpdateBarrier(const BarrierController::BarrierInfo& info)
{
    object.SetActive(true);
    SetNextValue(static_cast<float>(info.ResistValue));
    SetMaxValue(static_cast<float>(info.ResistMaxValue));
}

void UIBattleCharacterHP::SetTarget(BattleObjectData* newTarget)
{
    binding.reset();
    if (barrierGauge) barrierGauge->SetTarget(nullptr);
    target = newTarget;
    gaugeVanishTimer = 0;
    if (!target) return ShowAll(false);

    object.SetActive(true);
    binding.emplace();
    if (const auto& conditions = target->ConditionCtrl) {
        conditions->OnUpdateActiveCondition.Add(*binding, [this](auto&) { UpdateConditionIcons(); });
        conditions->OnStackFluctuation.Add(*binding, [this](auto&) { UpdateConditionIcons(); });
    }
    if (const auto& battle = BattleManager::GetInstance())
        battle->OnBattleStartEffectAction.Add(*binding, [this] {
            if (iconSpriteStaminaEmpty && iconSpriteStaminaEmpty->Active()) StartRoutine(FadeStaminaMark());
        });
    // SetGaugeType and SetName read the type. OnAttached has to come after them, because ShowAll
    // in SetGaugeType would undo what it shows or hides. Follow runs at once so that the gauge
    // doesn't appear where its last fighter stood.
    type = TypeFor(*target);
    SetGaugeType();
    SetName();
    OnAttached();
    Follow();
}
UIBattleCharacterHP::GaugeType UIBattleCharacterHP::TypeFor(const BattleObjectData& fighter) const
{
    using enum GaugeType;
    if (FieldScene::IsInColosseum())
        return ColosseumManager::IsMyTeammate(fighter.TeamId) ? GaugePlayer : GaugeColosseumEnemy;
    return fighter.IsEnemy() ? GaugeEnemy : fighter.IsSelf() || fighter.IsSelfMob() ? GaugePlayer : GaugeFriend;
}
void UIBattleCharacterHP::Dormancy()
{
    SetTarget(nullptr);
    object.SetActive(false);
}

void UIBattleCharacterHP::SetGaugeType()
{
    const GaugeLook& look = LookOf(type);
    // Starting from the current HP keeps UpdateMonitorHP from taking the first frame for a change,
    // which would reveal the gauge of an unhurt fighter.
    preHp = target->NowHp();
    SetMaxValue(static_cast<float>(target->MaxHp));
    SetNowValue(static_cast<float>(preHp));
    if (auto* bar = dynamic_cast<UIPlate*>(gaugeProgress->foreground.Get())) {
        bar->SetSpriteName(look.bar);
        bar->SetFill(look.color);
    }
    GaugeRoot->transform.SetLocalScale({look.scale, look.scale, 1});
    if (conditionIconList) conditionIconList->FrameSpriteName = look.conditionFrame;
    const bool isSeenUnhurt = target->Attribute == BOSS_ATTRIBUTE || target->Attribute == LEADER_ATTRIBUTE;
    // ShowAll also switches the conditions and the flying mark, so the two calls after it set them
    // again: an unhurt ordinary fighter has no bar or name but can still show both.
    ShowAll(isSeenUnhurt && type != GaugeType::GaugeGaurd);
    ShowFlying(true);
    ShowCondition(type != GaugeType::GaugeGaurd);
}
void UIBattleCharacterHP::SetName()
{
    using enum GaugeType;
    const bool hasLevel = type == GaugeEnemy || type == GaugeBossHeader;
    const bool isNameless = type == GaugeFriend || type == GaugeGaurd || type == GaugeRaidParts;
    nameLabel->SetMarkup(false);
    nameLabel->SetText(isNameless ? "" : hasLevel ? Format("Lv.{0} {1}", target->Level, target->Name) : target->Name);
    nameLabel->SetColor(type == GaugePlayer ? playerLabelColor : monsterLabelColor);
    const bool canTire = type == GaugePlayer && !target->IsYondel() && !FieldScene::IsInColosseum();
    UIUtility::SetActive(iconSpriteStaminaEmpty, canTire && target->IsNoStamina());
}
// Takes 4.6 seconds: 2 of waiting and 0.3 of fading out, then the same again for fading in. The
// wait after each tween keeps the next delay from starting during the fade.
Routine UIBattleCharacterHP::FadeStaminaMark()
{
    constexpr float delay = 2, duration = 0.3f;
    for (const float alpha : {0.0f, 1.0f}) {
        co_await Seconds(delay);
        TweenAlpha::Begin(*iconSpriteStaminaEmpty, duration, alpha);
        co_await Seconds(duration);
    }
}
void UIBattleCharacterHP::InitializeBarrier()
{
    // A fighter with a barrier shows the whole gauge even if unhurt. Where an override of
    // OnAttached leaves this call out, the barrier gauge stays hidden, as SetTarget left it.
    if (barrierGauge && barrierGauge->SetTarget(target.Get())) ShowAll(true);
}

void UIBattleCharacterHP::ShowAll(bool isDisp)
{
    ShowGauge(isDisp);
    UIUtility::SetActive(nameLabel, isDisp);
    ShowCondition(isDisp);
    ShowIconSprite(isDisp);
}
void UIBattleCharacterHP::ShowGauge(bool isShow)
{
    UIUtility::SetActive(GaugeRoot, isShow);
    // Under this setting a friend's gauge gets a time limit, 3 seconds by default, which a change
    // of HP restarts through UpdateMonitorHP. For other fighters the timer stays 0, which means no
    // limit.
    if (target && target->IsFriendPlayer() && Config::GetGameConfig().IsFriendHpNotInfinity)
        gaugeVanishTimer = isShow ? float(vanishTimerMax) : 0;
}
void UIBattleCharacterHP::ShowIconSprite(bool isShow)
{
    // ShowAll(false) also runs without a target, so the lines below may touch the fighter only
    // behind isShown.
    const bool isShown = isShow && target,
               isEnemy = isShown && target->IsEnemy() && type != GaugeType::GaugeColosseumEnemy;
    const bool isCore = isEnemy && OrEmpty(target->mobData).mobType == MOB_TYPE::CORE;
    UIUtility::SetActive(iconSprite, isCore);
    UIUtility::SetActive(iconSpriteLeader, isCore || (isEnemy && target->Attribute == LEADER_ATTRIBUTE));
    ShowFlying(isShown);
    UIUtility::SetActive(faceIcon, isShown);
    if (isShown && faceIcon) faceIcon->Set(BattleIconOf(*target));
}
void UIBattleCharacterHP::ShowFlying(bool isShow)
{
    constexpr std::uint32_t flying = 1;
    UIUtility::SetActive(flyIconSprite, isShow && LookOf(type).isHostile && target->HeightType == flying);
}
void UIBattleCharacterHP::ShowCondition(bool isShow)
{
    // The list is switched first because UpdateConditionIcons does nothing while it is inactive.
    // Changes that came in while it was hidden are caught up on here.
    UIUtility::SetActive(conditionIconList, isShow);
    UpdateConditionIcons();
}
void UIBattleCharacterHP::UpdateConditionIcons()
{
    static constexpr std::uint32_t outlastingDeath[] = {401, 403};
    if (!conditionIconList || !conditionIconList->object.Active() || !target || !target->ConditionCtrl) return;
    const ConditionController& conditions = *target->ConditionCtrl;
    if (target->NowHp() > 0 ||
        std::ranges::any_of(outlastingDeath, [&](auto kind) { return conditions.HasCondition(kind); }))
        conditionIconList->Set(conditions.StackedConditionDictionary());
}

void UIBattleCharacterHP::OnUpdate()
{
    if (!target || target->IsInPool) {
        // A binding that is still held means that the gauge hasn't been released yet. Dormancy
        // clears it, so the following frames just return.
        if (binding) Dormancy();
        return;
    }
    if (type != GaugeType::GaugeGaurd) UpdateMonitorHP();
    if (gaugeVanishTimer > 0 && (gaugeVanishTimer -= object.GetScene().time.delta) <= 0) ShowGauge(false);
    SetNextValue(static_cast<float>(target->NowHp()));
    SetMaxValue(static_cast<float>(target->MaxHp));
    UpdateGauge();
}
void UIBattleCharacterHP::OnLateUpdate()
{
    // Overrides of Follow use Target() unchecked; this test and the one in SetTarget guarantee
    // them a fighter.
    if (target && !target->IsInPool) Follow();
}
void UIBattleCharacterHP::UpdateMonitorHP()
{
    if (warningBar) {
        UIUtility::SetActive(warningBar, target->PercentageHP() <= warningPoint);
        if (warningBar->object.Active()) {
            warningBar->SetValue(gaugeProgress->Value());
            if (warningBar->foreground) warningBar->foreground->SetAlpha(Blink(object.GetScene().time.now));
        }
    }
    // The exchange stores the new HP and returns the old, so a change, healing included, passes
    // this line once.
    if (std::exchange(preHp, target->NowHp()) == target->NowHp()) return;
    const bool lives = target->NowHp() > 0;
    // A visible gauge just has its time limit renewed; ShowAll would also bring back condition
    // icons that a derived gauge hid in OnAttached. A hidden gauge is revealed whole, and at 0 HP
    // everything is hidden.
    if (lives && GaugeRoot->ActiveSelf())
        ShowGauge(true);
    else
        ShowAll(lives);
}
void UIBattleCharacterHP::Follow()
{
    const Vec3 head = target->CollisionRootTransform().Position() + upAxis * target->UIHeight;
    const Vec3 seen = Active3DUIRoot::ConvertPosition3Dto2D(head);
    const bool isBehind = seen.z < 0; // behind the camera the position would be mirrored onto the screen
    // Four times half the screen away from the middle is well outside on both axes, so the gauge
    // disappears without being switched off.
    transform.SetPosition(isBehind ? Vec3(HalfScreen() * 4.0f, 0) : Vec3(seen.x, seen.y + uiOffsetY, 0));
}

void UIBattleYondelCharacterHP::OnAttached()
{
    IsUpdatePosition = true;
    ShowCondition(false);
}
void UIBattleYondelCharacterHP::Follow()
{
    const BattleObjectData& yondel = *Target();
    // Unlike the base class, this pins the gauge to the screen's edge when the yondel is out of
    // view. The number below is updated even while something else places the gauge.
    if (IsUpdatePosition)
        transform.SetPosition(ScreenPlace::Of(yondel.Position() + upAxis * yondel.UIHeight).InInterface());
    UIUtility::SetLabelText(HPNumLabel, std::to_string(yondel.NowHp()));
    UIUtility::SetLabelColor(
        HPNumLabel, yondel.PercentageHP() <= warningPoint ? Color{1, 0.922f, 0.016f, 1} : Color{1, 1, 1, 1});
}

void UIBattleRaidCoreHP::OnAttached()
{
    // The gauge is visible from the start, hurt or not. ShowAll switches the conditions on, so
    // they are hidden after it.
    ShowAll(true);
    ShowCondition(false);
}

void UIBattleRaidPartsHP::OnCreate()
{
    if (objTargetBtn) objTargetBtn->tag = TagName::BattleCharacterIndicator;
}
void UIBattleRaidPartsHP::Follow()
{
    UIBattleCharacterHP::Follow();
    const SceneObject* camera = CameraUtil::FindMainCameraRootObject();
    if (!camera) return;
    const Vec3 way = camera->transform.Position() - Target()->CollisionRootTransform().Position();
    // The limits 200 and 300 stand for distances of about 14.1 and 17.3. A part coming closer from
    // 18 stays faded until 14.1, and one moving away stays bright until 17.3.
    const float squared = glm::dot(way, way);
    // two limits, so that the gauge doesn't flicker at the border
    if (squared > enableLenght && squared <= disableLenght) return;
    const bool isNear = squared <= enableLenght;
    UIUtility::SetActive(objTargetBtn, isNear);
    const float alpha = isNear ? 1 : float(disableAlpha);
    gaugeProgress->SetAlpha(alpha);
    if (flyIconSprite) flyIconSprite->SetAlpha(alpha);
}

} // namespace yondel
