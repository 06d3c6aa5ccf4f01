/*
 * Turns the server's messages about a fighter into changes of its data, controller, AI and
 * effects. A full record goes through SyncPlayerInfo, which handles the status first and then HP,
 * conditions and flags, while damage and destruction have their own entry points. The message
 * handlers check BattleData and the controller before using them, since a fighter may have
 * neither. DeployParameter, MakeAgent, Warp and the pool methods use BattleData directly and need
 * the scene object to exist.
 */
#include "yondel/battle/fighters/yondel_battle_field_character_base.h"

#include "characters/models/character_object_root_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "core/object_helpers.h"
#include "engine/world/navigation.h"
#include "engine/world/renderer.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "net/vectors.h"
#include "yondel/battle/ai/yondel_battle_ai_base.h"
#include "yondel/battle/driving/yondel_battle_field_character_controller.h"
#include "yondel/battle/fighters/boss_apparition.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/parts/yondel_parts_character.h"

namespace yondel {

namespace status = enum_yondelbattle_object_status_type;
using State = YONDELBATTLE_OBJECT_STATE;

// Defined here and not in the header because the unique_ptr to BossApparition needs the complete
// type to destroy it.
YondelBattleFieldCharacterBase::YondelBattleFieldCharacterBase() = default;
YondelBattleFieldCharacterBase::~YondelBattleFieldCharacterBase() = default;

bool YondelBattleFieldCharacterBase::IsBoss() const { return BattleData && BattleData->IsBoss(); }
// A fighter without a controller counts as dead. OnRequestJump and OnCheckCanRush rely on this and
// use the controller unchecked after asking.
bool YondelBattleFieldCharacterBase::IsDead() const
{
    return !BattleCharacterController || BattleCharacterController->IsDead();
}

// Writes the status directly, so no event is raised, the object isn't shown or hidden, and a
// boss's apparition isn't told.
void YondelBattleFieldCharacterBase::DeployParameter(const yondelbattle_baseinformation_struct& info)
{
    BattleData->MaxHp = info.maxhp;
    BattleData->SetNowHp(info.hp);
    BattleData->TeamId = info.teamid;
    BattleData->AttributeType = enum_yondelbattle_attribute_type::type(info.attributetype);
    CurrentStatus = Status(info.status);
}

/// Returns whether the fighter has to move to the server's position at once.
bool YondelBattleFieldCharacterBase::OnRecvUpdateStatus(Status newStatus)
{
    // The new status is stored before any handler runs, so handlers already see it. The previous
    // one is needed to recognize the transitions below.
    const Status previous = std::exchange(CurrentStatus, newStatus);
    switch (newStatus) {
    case status::alive:
        if (previous == status::invincible) onInvincibleModeOnOff(false);
        if (previous == status::standby && BattleData) BattleData->object.SetActive(true);
        break;
    case status::destruction:
        if (BattleData) BattleData->SetNowHp(0);
        break;
    case status::invincible:
        onInvincibleModeOnOff(true);
        break;
    case status::standby:
        if (BattleData) BattleData->object.SetActive(false);
        break;
    }
    if (IsBoss()) {
        // Made on a boss's first status and kept until DeleteEffectAll, after which the next
        // status makes a new one.
        if (!apparition) apparition = std::make_unique<BossApparition>(*this);
        apparition->OnStatus(newStatus);
    }
    // Going from destruction to alive is a respawn and needs the server's position. Going from
    // standby to alive only shows the object again and returns false.
    return newStatus == status::invincible || (newStatus == status::alive && previous == status::destruction);
}

// The status comes first because it decides on the resync, and because destruction sets the HP to
// 0, which the record's own value then replaces. The status is taken over even without BattleData.
void YondelBattleFieldCharacterBase::SyncPlayerInfo(const yondelbattle_baseinformation_struct& baseInfo)
{
    const bool isResync = OnRecvUpdateStatus(Status(baseInfo.status));
    if (!BattleData) return;
    BattleData->MaxHp = baseInfo.maxhp;
    BattleData->SetNowHp(baseInfo.hp);
    if (isResync && BattleCharacterController) BattleCharacterController->OnRecvObjectSync(baseInfo);
    UpdateConditions(baseInfo.condition);
    UpdateFlags(baseInfo.privateflags);
}

void YondelBattleFieldCharacterBase::OnRecvRemotePositionUpdate(const yondelbattle_object_position_sturct& position)
{
    if (BattleCharacterController) BattleCharacterController->OnRecvPosition(position);
}

// HP is set to the server's remaining value and not reduced by the damage, so a missed message
// leaves no lasting error. The event is raised only for skills of the damage type, and the sound
// is left out for parabola bullets.
void YondelBattleFieldCharacterBase::OnRecvDamage(
    const yondelbattle_damage_notifiy_struct& damage, const YondelBattleSkillData& skill)
{
    if (IsSelfYondel) {
        if (skill.skillType == enum_yondelbattle_skill_type::damage)
            onSelfYondelDamaged(s4cVector3(damage.position), damage.damage);
        if (skill.bulletType != YondelBattleBulletType::Parabola)
            SoundManager::OneShotSE(Sound::SEID::YondelBattleSelfDamage);
    }
    TakeHp(damage.lasthp, true);
}

// A negative amount is a loss and a positive one a gain, which causes neither the event nor the
// flash. The value is widened to 64 bits before it is negated, since the lowest 32-bit number has
// no positive counterpart. For example, -30 is reported as 30, without a position.
void YondelBattleFieldCharacterBase::OnRecvConditionDamage(const yondelbattle_conditiondamage_notifiy_struct& damage)
{
    const bool isLoss = damage.damage < 0;
    if (IsSelfYondel && isLoss) onSelfYondelDamaged({}, static_cast<std::uint32_t>(-std::int64_t{damage.damage}));
    TakeHp(damage.lasthp, isLoss);
}

void YondelBattleFieldCharacterBase::TakeHp(std::uint32_t hp, bool flashes)
{
    if (!BattleData) return;
    BattleData->SetNowHp(hp);
    if (flashes && BattleData->ColorCtrl) BattleData->ColorCtrl->Add(CharacterMaterialColorID::Damage);
}

// Setting the status to destruction also lets the next alive status count as a respawn, which
// makes SyncPlayerInfo pass the record to the controller.
void YondelBattleFieldCharacterBase::OnRecvDestoried(std::uint64_t respawnTime)
{
    if (BattleCharacterController) {
        BattleCharacterController->RequestChangeState(State::DEAD, nullptr, true);
        BattleCharacterController->onDead(respawnTime);
    }
    OnRecvUpdateStatus(status::destruction);
}

// The events are raised only on a change, but the speed rate is written each time, so BattleData
// that was set later gets it too. Handlers run before that write and have to take the rate from
// ConditionInfo.
void YondelBattleFieldCharacterBase::UpdateConditions(const yondelbattle_object_condition_struct& conditions)
{
    if (ConditionInfo.RequestUpdate(conditions)) {
        OnConditionRateUpdated(ConditionInfo);
        OnRequestUpdateUI(ConditionInfo);
    }
    if (BattleData)
        BattleData->SpeedBuffRate = ConditionInfo.CurrentConditionRate(enum_yondelbattle_condition_effect_type::speed);
}

// Only the first flag is used, and an empty list leaves the state as it is.
void YondelBattleFieldCharacterBase::UpdateFlags(const std::vector<std::uint32_t>& privateflags)
{
    if (privateflags.empty()) return;
    const auto state = AICombatState(privateflags.front());
    // Reacts only to a change, since the flags come with each sync. The sequence 1, 1, 2 requests
    // AWAKENING once and then FRENZY. A return to Normal is just stored.
    if (std::exchange(CombatState, state) == state) return;
    if (state != AICombatState::Awakening && state != AICombatState::Frenzy) return;
    if (AIBase) AIBase->ClearHateMap();
    if (BattleCharacterController)
        BattleCharacterController->RequestChangeState(
            state == AICombatState::Awakening ? State::AWAKENING : State::FRENZY, nullptr, true);
}

// With force the ground check is skipped here, and RequestJump is told so.
bool YondelBattleFieldCharacterBase::OnRequestJump(bool force)
{
    if (!BattleData || IsDead()) return false;
    return (force || BattleCharacterController->IsGroundActionLevel()) && BattleCharacterController->RequestJump(force);
}

// Only answers whether a rush could begin and doesn't change the state. With force the answer is
// false.
bool YondelBattleFieldCharacterBase::OnCheckCanRush(bool force)
{
    return BattleData && !IsDead() && !force && BattleCharacterController->CanChangeState(State::RUSH) &&
           BattleCharacterController->IsGroundActionLevel();
}

// Without a row the default values and a range of 50 remain. The more aggressive the AI, the less
// hate it needs to mark or chase a target.
void YondelBattleFieldCharacterBase::SetupAIPersonality()
{
    constexpr float target_markable_bonus_max_hate = 800, target_chasable_bonus_max_hate = 950, bonus_rate = 1.5f;
    std::uint32_t range = 50;
    if (AICharacterData) {
        AIAggression = AICharacterData->aiParamAggression;
        AIAgility = AICharacterData->aiParamAgility;
        AIAccuracy = AICharacterData->aiParamAccuracy;
        range = AICharacterData->aiTargetSearchRange;
    }
    // Squared, so that it can be compared with squared distances: 50 becomes 2500.
    AITargetSearchRangeSqr = range * range;
    // An aggression of 750 gives 0.25 * 1.5 * 1000 = 375 for marking and 562 for chasing. The
    // default of 50 gives 1425, which is cut to 800, and then 1200, which is cut to 950. Above
    // 1000 the result is negative and has to be raised to 0 before the conversion to unsigned.
    const float markable = (1 - static_cast<float>(AIAggression) / 1000) * bonus_rate * 1000;
    AITargetMarkableHate = static_cast<std::uint32_t>(std::clamp(markable, 0.0f, target_markable_bonus_max_hate));
    AITargetChasableHate = static_cast<std::uint32_t>(
        std::min(static_cast<float>(AITargetMarkableHate) * bonus_rate, target_chasable_bonus_max_hate));
}

// Account 0 stands for no controlling client, so it never makes the fighter local, whatever the
// own account is. OnCharacterMovedToPool uses this to release the fighter.
void YondelBattleFieldCharacterBase::UpdateAIControllerId(std::uint32_t accountId)
{
    const auto& battle = YondelBattleManager::GetInstance();
    AIControllerAccountId = accountId;
    IsLocalCharacter = battle && accountId != 0 && accountId == battle->SelfAccountID;
    if (BattleCharacterController) BattleCharacterController->SetAsLocalUpdate(IsLocalCharacter);
}

// Replaces an order that the AI hasn't taken yet.
void YondelBattleFieldCharacterBase::OnRecvOrder(const yondelbattle_ai_information_struct& info)
{
    RequestOrderInfo = std::make_shared<YondelBattleFieldAIOrderInfo>(info.order);
}

void YondelBattleFieldCharacterBase::TakeInitialOrder(const yondelbattle_ai_information_struct& info)
{
    if (!info.order.empty()) return OnRecvOrder(info);
    RequestOrderInfo =
        std::make_shared<YondelBattleFieldAIOrderInfo>(YondelBattleFieldAIOrderInfo::CreateDefualtFreeOrder());
}

void YondelBattleFieldCharacterBase::OnCharacterMovedToPool()
{
    ClearOrder();
    UpdateAIControllerId(0);
    BattleData->IsEnable = false;
    BattleData->object.SetActive(false);
}

// Takes only the id and the order from the record. HP, status and the controlling account aren't
// set here and remain the caller's task.
void YondelBattleFieldCharacterBase::TakeOutOfPool(const yondelbattle_baseinformation_struct& baseInfo)
{
    ObjectId = baseInfo.objectid;
    BattleData->object.SetActive(true);
    if (AIBase) {
        AIBase->MoveStop();
        AIBase->RequestInitializeFireControl();
    }
    TakeInitialOrder(baseInfo.ai_information);
}

// The agent is fetched first because the AI is attached with it. Warp comes last, so that it can
// move the fighter through the agent.
void YondelBattleFieldCharacterBase::MakeAgent(Vec3 position)
{
    SceneObject& object = BattleData->object;
    auto& agent = object.Need<NavAgent>();
    AIBase = &object.Need<YondelBattleAIBase>();
    AIBase->AttachCharacter(*this, agent);
    Warp(position);
}

// The transform is set directly only if there is no agent or it isn't active.
void YondelBattleFieldCharacterBase::Warp(Vec3 position)
{
    auto* agent = BattleData->object.Get<NavAgent>();
    if (agent && agent->ActiveAndEnabled())
        agent->Warp(position);
    else
        BattleData->transform.SetPosition(position);
}

// Cleared first, so that a second call doesn't add the same bones twice. Bones missing from the
// model are skipped, which leaves between zero and eight points.
void YondelBattleFieldCharacterBase::FindHitCheckTran()
{
    constexpr std::string_view hitCheckBoneNames[] = {"X_F_Weapon_U_L", "X_F_Weapon_U_R", "X_B_Weapon_U_L",
        "X_B_Weapon_U_R", "X_F_Weapon_D_L", "X_F_Weapon_D_R", "X_B_Weapon_D_L", "X_B_Weapon_D_R"};
    HitCheckTran.clear();
    for (const std::string_view name : hitCheckBoneNames)
        if (Transform* bone = YondelPartsCharacter::FindBone(BattleData->object, name)) HitCheckTran.emplace_back(bone);
}

// Effects attached to the fighter.

void YondelBattleFieldCharacterBase::PlayEffect(
    int effectId, bool isLoop, float killSec, float delaySec, float scale, bool attachToTransform)
{
    const auto& battle = YondelBattleManager::GetInstance();
    if (effectId == 0 || effectControllers.contains(effectId) || !battle || !battle->CharacterRoot) return;
    // Reserves the id before the delay, so that a second call is refused while the first one is
    // still waiting.
    effectControllers[effectId];
    // The delay runs on the root object, since the fighter's own object may be hidden meanwhile.
    Delay(*battle->CharacterRoot, delaySec, WhileAlive(*this, [=, this] {
        EffectRootController* root = EffectRootController::FindEffectRoot();
        // If the entry is gone, StopEffect or DeleteEffectAll was called during the delay, and
        // nothing is started.
        const auto waiting = effectControllers.find(effectId);
        if (!root || !BattleData || waiting == effectControllers.end()) return;
        const auto notify =
            waiting->second.Expect([scale](EffectController& effect) { effect.transform.SetLocalScale(Vec3(scale)); });
        EffectRequest request{.id = effectId, .loop = isLoop, .triggerInvocationTime = killSec};
        if (attachToTransform)
            return root->CreateTransformEffectToController(request, EffectAttachment::To(*BattleData), notify);
        // An unattached effect appears where the fighter is after the delay, not where it was at
        // the call.
        request.pos = BattleData->Position();
        root->CreateEffectToController(request, notify);
    }));
}

void YondelBattleFieldCharacterBase::StopEffect(int effectId) { effectControllers.erase(effectId); }

// The effect loops until it is removed. Skills with the same effect id share one entry, so
// removing it for one ends it for the other. An id of 0 does nothing either way.
void YondelBattleFieldCharacterBase::SetSkillEffect(const YondelBattleSkillData& skill, bool add)
{
    const int id = static_cast<int>(skill.effect1);
    if (add)
        PlayEffect(id, true, 0, 0, skill.effect1Scale, true);
    else
        StopEffect(id);
}

// Also cancels effects that are still waiting for their delay, since they no longer find their
// entry.
void YondelBattleFieldCharacterBase::DeleteEffectAll()
{
    effectControllers.clear();
    apparition.reset();
}

} // namespace yondel
