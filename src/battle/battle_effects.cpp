/*
 * Creates the battle's effects through the EffectRootController and keeps hold of them until the
 * battle or the manager ends. Hit, tap and following effects go to effectOwner, which
 * FinalizeEffect disposes of. The two looping battlefield effects have handles of their own, so
 * DeleteBattleFieldEffect can release them separately. Without an effect root, nothing is created.
 * PreloadSkillEffects creates the fighters' skill effects ahead of time, puts them to sleep and
 * waits for them within a time limit.
 */
#include "battle/battle_effects.h"

#include "battle/battle_object_data.h"
#include "battle/input/battle_targeting.h"
#include "characters/models/actions/action_controller.h"
#include "core/object_helpers.h"
#include "core/scope_exit.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "modes/dungeons/notifications.h"

#include "engine/scene.h"

#include <set>

namespace yondel {
namespace {

// Collects the effect ids of skills by the way they are created: following ones are attached to a
// transform, standing ones are not. The sets keep an id that several skills or fighters share from
// being requested repeatedly.
struct SkillEffects {
    std::set<int> following, standing;

    void Add(const ActionController& actions, std::uint64_t skillCode)
    {
        for (const auto& step : OrEmpty(SkillTableHelper::GetSkillData(skillCode)).skillActions) {
            if (!step.skillActionData) continue;
            // The hit effects are taken before the action is looked up, so they count even when
            // the action's data isn't found.
            standing.insert({step.skillActionData->enemyHitEffectID, step.skillActionData->friendHitEffectID});
            const auto action = actions.FindActionData(step.skillActionData->actionFileId);
            if (!action) continue;
            for (const auto& row : action->list_action)
                if (const auto* effect = dynamic_cast<const DrawEffectData*>(row.get()))
                    following.insert(static_cast<int>(effect->selfEffectID));
        }
        // An id of 0 means no effect. It must not stay in the sets, because the preload waits for
        // as many effects as they hold.
        standing.erase(0);
        following.erase(0);
    }
};

} // namespace

// The order of the checks decides. A flying coefficient below 1 wins over everything else, then
// the product decides about Block: resist 1.5 with element 0.5 gives 0.75 and blocks despite the
// weak resistance. With 2 and 0.5 the product is exactly 1, so the result is WeakResist.
WeakType BattleEffects::GetWeakType(float resistCoe, float elementCoe, float flyingCoe)
{
    if (flyingCoe < 1) return WeakType::FlyingHit;
    if (resistCoe * elementCoe < 1) return WeakType::Block;
    if (resistCoe > 1) return elementCoe > 1 ? WeakType::WeakBoth : WeakType::WeakResist;
    return elementCoe > 1 ? WeakType::WeakElement : WeakType::Normal;
}

int BattleEffects::GetHitEffectID(std::uint32_t hitType, std::uint32_t damageType, ATTRIBUTE attribute)
{
    return EffectID::HitEffect(static_cast<enum_hit_attribute_type::type>(hitType),
        static_cast<enum_damage_type::type>(damageType), static_cast<enum_attribute::type>(attribute));
}

int BattleEffects::GetMissHitEffectID() { return EffectID::MissHit; }
int BattleEffects::GetHitWeakEffectID() { return EffectID::HitWeak; }
int BattleEffects::GetElementWeakEffectID(ATTRIBUTE attribute)
{
    // Relies on the ids of the elements following the base in the order of ATTRIBUTE.
    return EffectID::ElementWeakBase + static_cast<int>(attribute);
}

void BattleEffects::CreateHitEffect(int effectId, Vec3 position, std::optional<Vec3> lookAt)
{
    if (auto* root = EffectRootController::FindEffectRoot(); root && effectId != 0)
        root->CreateEffectToController({.id = effectId, .pos = position, .lookAt = lookAt}, {effectOwner});
}

// Attaches the effect to the fighter, where CreateHitEffect places it at a position. An id of 0 is
// ignored.
void BattleEffects::Follow(int effectId, bool loop, BattleObjectData& objectData)
{
    if (auto* root = EffectRootController::FindEffectRoot(); root && effectId != 0)
        root->CreateTransformEffectToController(
            {.id = effectId, .loop = loop}, EffectAttachment::To(objectData), {effectOwner});
}

void BattleEffects::CreateConditionDamageEffect(int effectId, BattleObjectData& objectData)
{
    Follow(effectId, false, objectData);
}

void BattleEffects::CreatePopEnemyEffect(BattleObjectData& popEnemy)
{
    Follow(EffectTransformID::PopEnemy, false, popEnemy);
}

void BattleEffects::CreateAnotherCharacterEffect(BattleObjectData& objectData)
{
    Follow(EffectID::BattleAnotherPlayerCharacter, true, objectData);
}

void BattleEffects::CreatePassiveSkillEffect(Vec3 position)
{
    CreateHitEffect(EffectID::CommonPassiveSkillEffect, position, {});
}

void BattleEffects::CreateTapMoveEffect(Vec3 position)
{
    CreateHitEffect(EffectID::BattleMoveTargetInstance, position, {});
}

void BattleEffects::CreateTapObjectMoveEffect(Vec3 position)
{
    CreateHitEffect(EffectID::TeamMoveTouchObjectEffect, position, {});
}

void BattleEffects::CreateMoveErrorEffect(Vec3 position) { CreateHitEffect(EffectID::FieldMoveRayGuard, position, {}); }

void BattleEffects::CreateBattleStartEffect(int effectId)
{
    auto* root = EffectRootController::FindEffectRoot();
    SceneObject* camera = CameraUtil::FindMainCameraObject();
    // The effect is attached to the camera's transform, so without a main camera it is skipped.
    if (root && camera && effectId != 0)
        root->CreateTransformEffectToController({.id = effectId}, {.target = &camera->transform}, {effectOwner});
}

void BattleEffects::OnCheckBattleFieldCondition(std::uint32_t conditionCode)
{
    const auto condition =
        conditionCode != 0 ? BattleFieldConditionTableHelper::GetBattlefieldConditionData(conditionCode) : nullptr;
    if (!condition) return;
    auto* root = EffectRootController::FindEffectRoot();
    // The handle is also tested for loading, because this runs again after a revival and a second
    // loop must not start while the first is still on its way. The notice below is added each
    // time.
    if (root && !fieldConditionEffect && !fieldConditionEffect.IsLoading())
        root->CreateEffectToController(
            {.id = static_cast<int>(condition->effectId), .loop = true, .pos = Vec3(0)}, fieldConditionEffect.Expect());
    UIInstanceDungeonNotificationWindow::AddBattleFieldInfo(
        TextOf("DIC_WAR_NOTIFICATION_BATTLE_CONDITION", condition->conditionName));
}

void BattleEffects::DrawBattleFieldEffect(std::optional<Vec2> mapSize)
{
    auto* root = EffectRootController::FindEffectRoot();
    if (!root || battleFieldEffectCtr || battleFieldEffectCtr.IsLoading()) return;
    root->CreateEffectToController({.id = EffectID::BattleFieldEffect, .loop = true},
        battleFieldEffectCtr.Expect([mapSize](EffectController& effect) {
            // Without a map size, the effect keeps the position and scale it was created with.
            if (!mapSize) return;
            // Half of the half extent plus the offset becomes the scale. If the offset were 10, a
            // half width of 30 would give an x scale of 20.
            const Vec2 size = (*mapSize + BattleTargeting::BATTLE_FIELD_CAMERA_OFFSET) / 2.0f;
            effect.transform.SetPosition(Vec3(0));
            effect.transform.SetLocalScale({size.x, 0.2f, size.y});
        }));
}

void BattleEffects::DeleteBattleFieldEffect()
{
    battleFieldEffectCtr.Release();
    fieldConditionEffect.Release();
}

void BattleEffects::FinalizeEffect()
{
    effectOwner.Dispose();
    // The member is cleared as well, since PreloadSkillEffects creates a new root only when it is
    // empty.
    UIUtility::DeleteObject(std::exchange(PreloadTransformEffectRoot, nullptr));
}

// Requests each wanted effect once and puts it to sleep when it has loaded. The fighters are only
// read before the wait, so they needn't outlive it.
Routine BattleEffects::PreloadSkillEffects(std::vector<BattleObjectData*> fighters, bool defaultSkill, bool activeSkill)
{
    constexpr std::uint64_t BattleStartEffectCacheAddTime = 80'000; // milliseconds
    auto* root = EffectRootController::FindEffectRoot();
    if (!root || (!defaultSkill && !activeSkill)) co_return;
    SkillEffects wanted;
    for (const BattleObjectData* fighter : fighters) {
        if (!fighter->ActionCtrl) continue;
        // A fighter without charaData gets an empty record here: its default skill comes from
        // GetSkillID(0) instead, and it adds no active skills.
        const auto& skills = OrEmpty(OrEmpty(fighter->charaData).skill);
        if (defaultSkill)
            wanted.Add(*fighter->ActionCtrl, fighter->charaData ? skills.defaultSkillCode : fighter->GetSkillID(0));
        if (activeSkill)
            for (const std::uint64_t code : skills.activeSkillCodeList) wanted.Add(*fighter->ActionCtrl, code);
    }
    // The root stays for later preloads and is shared by all following effects, which need a
    // transform to attach to.
    if (!PreloadTransformEffectRoot) {
        PreloadTransformEffectRoot = &Scene::Current().Create("BattlePreloadTransformEffectRoot");
        PreloadTransformEffectRoot->transform.SetPosition(EffectRootController::DefaultCreatePosition);
    }

    EffectRootController::effectCustomDeadlineAddTime = BattleStartEffectCacheAddTime;
    // The added time is a shared setting, so it has to go back to 0. As a local of the routine,
    // this also keeps it raised during the wait below.
    const ScopeExit usualDeadline([] { EffectRootController::effectCustomDeadlineAddTime = 0; });
    // The counter is shared because effects may still report after the time limit, when the
    // routine's own variables are gone. An id in both sets counts twice, as both loops request it.
    const auto pending = std::make_shared<std::size_t>(wanted.following.size() + wanted.standing.size());
    const EffectLoadNotification putToSleep(effectOwner, [pending](EffectController* effect) {
        // Counts down without an effect too, so that a failed load doesn't hold up the wait until
        // the limit.
        --*pending;
        if (effect) effect->RequestForceDormancy();
    });
    for (const int id : wanted.following)
        root->CreateTransformEffectToController(
            {.id = id}, {.target = &PreloadTransformEffectRoot->transform}, putToSleep);
    for (const int id : wanted.standing) root->CreateEffectToController({.id = id}, putToSleep);
    co_await WaitAtMost(GameSettingsHelper::PreloadActionDataLimitTime, [pending] { return *pending == 0; });
}

} // namespace yondel
