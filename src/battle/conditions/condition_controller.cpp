/*
 * Keeps the conditions of a fighter and turns them into effects, object states, speeds and
 * restraints. Server records become ConditionInfo entries in `received`, where the overlap rule of
 * their type decides whether they are kept. After a change, `stacked` is rebuilt as a summary for
 * each type, subscribers are told, and UpdateEffectAndObjectState derives the rest from the whole
 * list. OnUpdate looks for expired entries at intervals and brings back a lasting state that was
 * interrupted. Code that changes `received` must run these updates afterwards, or the fighter
 * keeps showing the old conditions.
 */
#include "battle/conditions/condition_controller.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "battle/find_fighter.h"
#include "characters/models/actions/action_id.h"
#include "characters/models/materials/chara_material_changer.h"
#include "characters/models/rig/character_model_switch_controller.h"
#include "core/settings/game_config.h"
#include "field/effects/effect_root_controller.h"
#include "field/field_scene.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "social/talk/real_time_talk_manager.h"

#include "engine/numbers.h"
#include "engine/scene.h"

#include <ranges>

namespace yondel {
namespace {

using ConditionInfo = ConditionController::ConditionInfo;

using enum enum_battle_condition_type::type;

/// Far more than any fighter has. Replays come from other players, who may have put any number of conditions into them.
constexpr std::size_t mostConditions = 1000;

bool ChangesActions(std::uint32_t type) { return type == flying || type == change_action_lottery; }

/// What happens when a fighter gets a second condition of the same type.
enum Overlap : std::uint32_t { FirstStays, Replaced, Stacked };

const ConditionEffectData& EffectOf(const ConditionInfo& info) { return OrEmpty(info.MasterConditionEffect); }

// ActionPriority decides in SwitchObjectState which condition controls the fighter, and 0 means
// that the condition has no action. A metamorphosis at 30 goes before predation at 20, freezing at
// 15 and an ordinary stun at 10.
void ChooseActions(ConditionInfo& info)
{
    enum : std::uint32_t { Nothing, Stunned, Flinching };
    const std::uint32_t type = info.ConditionType, motion = EffectOf(info).battleMotion;
    if (motion == Flinching) {
        info.ActionPriority = 1;
        // No loop action is set here, and that is how OnUpdate tells a flinch from a stun.
        info.actions.startActionID = ACTION_ID::B_DMG_F;
    } else if (motion == Stunned) {
        info.ActionPriority = type == freeze || type == stone || type == crystal ? 15
                              : type == be_predation || type == missing          ? 20
                                                                                 : 10;
        info.actions = {ACTION_ID::B_STUNNED_ST, ACTION_ID::B_STUNNED_LP, ACTION_ID::B_STUNNED_ED};
    } else if (motion != Nothing && type == metamorphose && !info.ServerParams.empty()) {
        info.ActionPriority = 30;
    }
}

ConditionInfo InfoOf(const battle_condition_struct& record)
{
    ConditionInfo info{.ConditionType = record.type,
        .FromBattleObjectId = record.from_battleobjectid,
        .StackNumber = record.stack,
        .BeginTime = GameTime(record.started_at),
        .ServerParams = record.param,
        .MasterCondition = ConditionTableHelper::GetConditionData(static_cast<std::uint32_t>(record.code)),
        .MasterConditionEffect = ConditionTableHelper::GetConditionEffectData(record.type)};
    // An expiry of 0 means no end. EndTime then stays empty, and CheckExpiredConditions passes
    // over the entry.
    if (record.expired_at != 0) info.EndTime = GameTime(record.expired_at);
    ChooseActions(info);
    return info;
}

OBJECT_STATE StateOf(std::uint32_t type)
{
    const auto detail = OrEmpty(ConditionTableHelper::GetConditionEffectData(type)).actionEffectDetail;
    return static_cast<OBJECT_STATE>(OrEmpty(detail).switchingObjectState);
}

} // namespace

// Integer division makes this true for effect types 500 to 599. Such conditions show their effects
// even when the settings turn condition effects off.
bool ConditionInfo::IsImportantCondition() const { return OrEmpty(MasterCondition).effectType / 100 == 5; }

void ConditionController::OnCreate() { objectData = object.Get<YondelObjectData>(); }

void ConditionController::OnUpdate()
{
    // The timer stands still while there are no conditions. CheckExpiredConditions sets it back to
    // 0.
    if (!received.empty() && (sinceCheck += object.GetScene().time.delta) >= DisplayUpdateTime)
        CheckExpiredConditions();
    // A blow interrupts a stun, or comes with it. The fighter is still stunned afterwards. A flinch doesn't last.
    const bool lasts = actions && actions->loopActionID != 0;
    if (lasts && objectData->StateCtrl && objectData->StateCtrl->GetActiveState() == OBJECT_STATE::IDLE)
        EnterObjectState();
}

void ConditionController::OnRecvUpdateCondition(const battle_condition_notify_struct& conditions)
{
    // Removals come first, so a notice that removes and adds the same type leaves the new
    // condition in place. In the other order RevokeCondition would delete what had just been
    // added.
    for (const std::uint32_t type : conditions.remove_conditions) RevokeCondition(type);
    InvokeCondition(conditions.update_conditions);
    ActiveConditionUpdate();
}

// Makes one record for each stack layer, each with its own times, or a single record with stack 1
// if there are no layers. Layers of 2 and 3 become two records, which
// UpdateStackedConditionDictionary adds up to 5 if the type stacks.
void ConditionController::InvokeCondition(const std::vector<battle_baseinformation_condition_struct>& baseConditions)
{
    std::vector<battle_condition_struct> records;
    for (const auto& base : baseConditions) {
        const auto add = [&](const auto& times, std::uint32_t stack) {
            records.push_back({.code = base.code,
                .type = base.type,
                .started_at = times.started_at,
                .expired_at = times.expired_at,
                .from_battleobjectid = base.from_battleobjectid,
                .stack = stack,
                .param = base.param});
        };
        if (base.stack.empty()) add(base, 1);
        for (const auto& layer : base.stack) add(layer, layer.stack);
    }
    if (records.empty()) return;
    InvokeCondition(records);
    ActiveConditionUpdate();
}

// Announces and stores the records but doesn't refresh effects, states or speeds. Both callers in
// this file run ActiveConditionUpdate afterwards, once for the whole batch.
void ConditionController::InvokeCondition(const std::vector<battle_condition_struct>& conditions)
{
    const auto& battle = BattleManager::GetInstance();
    // Conditions that arrive before the battle is initialized are stored without a start effect,
    // except in the colosseum or if they are important. The effect isn't made up for later.
    const bool mayPlayStartEffect = Config::GetGameConfig().BattleConditionEnableEffect && AreEffectsWanted() &&
                                    ((battle && battle->IsBattleInitializeFinished) || FieldScene::IsInColosseum());
    for (const battle_condition_struct& record : conditions | std::views::take(mostConditions)) {
        if (record.regist) continue;
        if (record.type == metamorphose && !record.param.empty() && objectData->ModelSwitchCtrl)
            objectData->ModelSwitchCtrl->SwitchModel(TruncateTo<std::uint32_t>(record.param[0]), true, false, true);
        ConditionInfo info = InfoOf(record);
        // This reflects the latest record alone. UpdateEffectAndObjectState sets the flag again
        // from all stored conditions.
        objectData->IsOffVoice = info.IsOffVoice();
        Announce(info, mayPlayStartEffect);
        AddRecievedConditionList(std::move(info));
    }
}

bool ConditionController::AreEffectsWanted() const
{
    return Config::GetGameConfig().BattleAnotherPlayerEffect || objectData->IsSelf();
}

void ConditionController::Announce(const ConditionInfo& info, bool mayPlayStartEffect)
{
    const std::uint32_t own = OrEmpty(info.MasterCondition).startBattleEffectID;
    // An effect id in the condition's own row goes before the one for its type. If both are 0,
    // nothing is played.
    const auto id = static_cast<int>(own != 0 ? own : EffectOf(info).battleConditionStartEffectId);
    if (id != 0 && (mayPlayStartEffect || info.IsImportantCondition()) && objectData->EffectRoot) {
        const Transform& body = objectData->CollisionRootTransform();
        // Half the height above the collision root: 0.9 up for a fighter 1.8 tall. The point to
        // look at lies ahead of the body, so the effect faces the same way as the fighter.
        const Vec3 chest = body.Position() + upAxis * (objectData->Height / 2);
        objectData->EffectRoot->CreateEffectToController({.id = id, .pos = chest, .lookAt = chest + body.Forward()},
            EffectLoadNotification(*objectData->effectOwner));
    }
    const std::uint32_t reaction = EffectOf(info).realTimeTalkReactionType;
    if (reaction == 1) RealTimeTalkManager::Request(TalkKind::GoodCondition, *objectData, false);
    if (reaction == 2) RealTimeTalkManager::Request(TalkKind::BadCondition, *objectData, false);
}

void ConditionController::AddRecievedConditionList(ConditionInfo info)
{
    const auto isAlike = [&](const ConditionInfo& other) { return other.ConditionType == info.ConditionType; };
    // A condition whose time is over but which hasn't been removed yet doesn't keep a new one out.
    const auto blocks = [&](const ConditionInfo& other) {
        return isAlike(other) && other.EndTime > objectData->NowTime();
    };
    if (EffectOf(info).overlapType == FirstStays && std::ranges::any_of(received, blocks)) return;
    // RemoveConditions also ends the running action of the type. Without that,
    // ActivateConditionAction would take the newcomer's action for one already started.
    if (EffectOf(info).overlapType == Replaced) RemoveConditions(isAlike);
    // The limit on records in InvokeCondition holds for one call, this one for the whole list. The
    // lambdas above refer to `info`, so it may be moved only after they have been used.
    if (received.size() < mostConditions) received.push_back(std::move(info));
}

void ConditionController::RevokeCondition(std::uint32_t type)
{
    const ConditionInfo* first = GetCondition(type);
    if (!first) return;
    // The talk request needs the entry, so it comes before the removal. Conditions that simply
    // expire go straight to RemoveConditions and cause no recovery talk.
    const std::uint32_t reaction = EffectOf(*first).realTimeTalkRecoverReactionType;
    if (reaction == 1) RealTimeTalkManager::Request(TalkKind::RecoverMildDisease, *objectData, false);
    if (reaction == 2) RealTimeTalkManager::Request(TalkKind::RecoverHeavyDisease, *objectData, false);
    RemoveConditions([=](const ConditionInfo& info) { return info.ConditionType == type; });
}

bool ConditionController::RemoveConditions(const std::function<bool(const ConditionInfo&)>& isMeant)
{
    // The types are noted before the entries vanish. A type may be listed twice, but
    // DeactivateConditionAction does nothing the second time. If another entry of the type
    // remains, the next UpdateEffectAndObjectState can start its action again.
    std::vector<std::uint32_t> types;
    for (const ConditionInfo& info : received)
        if (isMeant(info)) types.push_back(info.ConditionType);
    received.remove_if(isMeant);
    for (const std::uint32_t type : types) DeactivateConditionAction(type);
    return !types.empty();
}

// Returns the fighter to the state without conditions. OnUpdateActiveCondition isn't raised here.
void ConditionController::ClearCondition()
{
    RemoveConditions([](const ConditionInfo&) { return true; });
    stacked.clear();
    actions.reset();
    ActiveObjectStateEffectType.reset();
    AttackSpeed = MoveSpeed = 1;
    if (!objectData) return;
    objectData->IsOffVoice = false;
    SetRestraints(false, 0);
}

void ConditionController::StackFluctuation(std::uint32_t type, std::int32_t value)
{
    if (!IsCondition(type)) return;
    const auto first = std::ranges::find_if(
        received, [=](const ConditionInfo& info) { return info.ConditionType == type && info.StackNumber != 0; });
    // The sum is formed in 64 bits and clamped, so 2 stacks with a change of -5 give 0 instead of
    // wrapping round. An entry that reaches 0 stays in the list, but later changes pass over it.
    if (first != received.end())
        first->StackNumber = static_cast<std::uint32_t>(
            std::clamp<std::int64_t>(std::int64_t{first->StackNumber} + value, 0, UINT32_MAX));
    UpdateStackedConditionDictionary();
    OnStackFluctuation(*this);
}

// Finds the entry that was added first among those of the type. The pointer leads into `received`
// and is valid only until that entry is removed.
const ConditionInfo* ConditionController::GetCondition(std::uint32_t conditionType) const
{
    const auto found = std::ranges::find(received, conditionType, &ConditionInfo::ConditionType);
    return found == received.end() ? nullptr : &*found;
}

int ConditionController::GetBadStatusPoints() const
{
    // Each entry with an effect id from 500 to 598 gives two points, so three of them give 6.
    // Separate layers of one type count separately.
    return 2 * static_cast<int>(std::ranges::count_if(received, [](const ConditionInfo& info) {
        return EffectOf(info).battleEffectId >= 500 && EffectOf(info).battleEffectId <= 598;
    }));
}

void ConditionController::ActiveConditionUpdate()
{
    // The summary is rebuilt before the event, so subscribers see the new stacks. The last call is
    // needed although CheckExpiredConditions may update too, because that method returns early
    // when nothing has expired.
    UpdateStackedConditionDictionary();
    OnUpdateActiveCondition(*this);
    CheckExpiredConditions();
    UpdateEffectAndObjectState();
}

void ConditionController::UpdateStackedConditionDictionary()
{
    stacked.clear();
    for (const ConditionInfo& info : received) {
        const auto entry = std::ranges::find(stacked, info.ConditionType, &StackedCondition::ConditionType);
        if (entry == stacked.end()) {
            stacked.push_back(
                {info.ConditionType, info.StackNumber, info.BeginTime, info.EndTime, info.MasterConditionEffect});
        } else if (EffectOf(info).overlapType == Stacked) {
            // Layers of a stacking type merge into one entry with the latest layer's start and the
            // added stacks. The second server parameter, if present, caps the sum: 2 and 3 with a
            // cap of 4 give 4. For other types the first entry stands alone.
            entry->BeginTime = info.BeginTime;
            entry->EndTime = std::max(entry->EndTime, info.EndTime);
            entry->StackNumber += info.StackNumber;
            if (info.ServerParams.size() >= 2)
                entry->StackNumber = std::min(entry->StackNumber, TruncateTo<std::uint32_t>(info.ServerParams[1]));
        }
    }
}

void ConditionController::CheckExpiredConditions()
{
    sinceCheck = 0;
    // The server's clock decides when to check, the fighter's clock which conditions have expired.
    const auto endedBy = [](GameTime now) {
        return [now](const ConditionInfo& info) { return info.EndTime && *info.EndTime <= now; };
    };
    // Most of the work is skipped unless something has ended by the server's clock. If the
    // fighter's clock is still behind, nothing is removed and the next check tries again.
    if (std::ranges::none_of(received, endedBy(GameTime::Now()))) return;
    if (!RemoveConditions(endedBy(objectData->NowTime()))) return;
    UpdateStackedConditionDictionary();
    OnUpdateActiveCondition(*this);
    UpdateEffectAndObjectState();
}

void ConditionController::UpdateEffectAndObjectState()
{
    constexpr float slowest = 0.1f;
    bool isImmobilized = false;
    int disabledSkills = 0;
    float attackTime = 1, moveSpeed = 1;
    for (const ConditionInfo& info : received) {
        const ConditionEffectData& effect = EffectOf(info);
        const auto& detail = OrEmpty(effect.actionEffectDetail);
        // value1 is a percentage, and a debuff reverses its sign: 30 gives 0.3, or -0.3 as a
        // debuff. Gains of several conditions are added, not multiplied.
        const float gain = effect.value1 * (effect.isDebuf ? -0.01f : 0.01f);
        isImmobilized |= detail.immobilized;
        disabledSkills |= static_cast<int>(detail.skillDisableFlag);
        if (detail.changeAttackSpeed) attackTime -= gain;
        if (detail.changeMoveSpeed) moveSpeed += gain;
        if (info.MasterConditionEffect) ActivateConditionAction(info);
    }
    objectData->IsOffVoice = std::ranges::any_of(received, &ConditionInfo::IsOffVoice);
    ShowTopEffect();
    SwitchObjectState();
    SetRestraints(isImmobilized, disabledSkills);
    // Attack gains shorten the time for an attack, and the speed is its inverse. A gain of 0.3
    // gives 1 / 0.7, about 1.43, and a loss of 0.3 gives 1 / 1.3, about 0.77. The lower limit on
    // the time avoids division by zero and keeps the speed at 10 or less.
    AttackSpeed = 1 / std::max(slowest, attackTime);
    // Debuffs of 60 and 50 percent would give -0.1, which becomes 0.1, so the fighter never stands
    // still or moves backwards through this factor.
    MoveSpeed = moveSpeed > 0 ? moveSpeed : slowest;
}

void ConditionController::ActivateConditionAction(const ConditionInfo& info)
{
    const std::uint32_t type = info.ConditionType;
    if (type != metamorphose && EffectOf(info).overlapType == FirstStays) return;
    // UpdateEffectAndObjectState calls this for stored conditions at each refresh. The set makes
    // sure that the model, material and visibility change once, until DeactivateConditionAction
    // takes the type out again.
    if (!activeActions.insert(type).second) return;
    if (type == metamorphose && !info.ServerParams.empty() && objectData->ModelSwitchCtrl)
        objectData->ModelSwitchCtrl->SwitchModelByMetamorphose(
            TruncateTo<std::uint32_t>(std::nearbyint(info.ServerParams[0])));
    if (type == mimicry) objectData->MaterialChanger->ChangeMaterial(CharaMaterialChanger::MaterialType::Stealth);
    if (type == invisible) objectData->SetVisible(false);
    if (ChangesActions(type)) objectData->SwitchSpecialActionId(true);
}

void ConditionController::DeactivateConditionAction(std::uint32_t type)
{
    // The type is erased before the other tests, so it is forgotten even when the fighter is
    // inactive or gone and nothing can be undone on it.
    if (activeActions.erase(type) == 0 || !objectData || object.Destroyed() || !object.Active()) return;
    if (type == metamorphose && objectData->ModelSwitchCtrl) {
        objectData->ModelSwitchCtrl->ReturnToDefaultSkill();
        objectData->ModelSwitchCtrl->SwitchModelByFinishMetamorphose();
    }
    if (type == mimicry) objectData->MaterialChanger->Reset();
    if (type == invisible) objectData->SetVisible(true);
    // Two condition types share this switch. If flying ends while change_action_lottery is still
    // active, the special actions stay on.
    if (ChangesActions(type)) objectData->SwitchSpecialActionId(std::ranges::any_of(activeActions, ChangesActions));
}

/// Shows the effect of the latest condition with the highest priority only.
void ConditionController::ShowTopEffect()
{
    ConditionInfo* top = nullptr;
    for (ConditionInfo& info : received)
        if (info.MasterConditionEffect &&
            (!top || EffectOf(info).battleEffectPriority >= EffectOf(*top).battleEffectPriority))
            top = &info;
    for (ConditionInfo& info : received)
        if (&info != top) info.effect.Release();
    // An effect that is shown or still loading is left to run. Requesting it again at each refresh
    // would start it anew.
    if (!top || top->effect || top->effect.IsLoading() || !objectData->EffectRoot) return;
    if (!top->IsImportantCondition() && !(Config::GetGameConfig().BattleConditionLoopEffect && AreEffectsWanted()))
        return;
    const std::uint32_t own = OrEmpty(top->MasterCondition).battleEffectID;
    if (const auto id = static_cast<int>(own != 0 ? own : EffectOf(*top).battleEffectId))
        objectData->EffectRoot->CreateTransformEffectToController(
            {.id = id, .loop = true}, EffectAttachment::To(*objectData), top->effect.Expect());
}

void ConditionController::SwitchObjectState()
{
    // Among equal priorities the condition added first wins, whereas ShowTopEffect prefers the
    // latest. The effect and the state may therefore belong to different conditions.
    const auto top = std::ranges::max_element(received, {}, &ConditionInfo::ActionPriority);
    const bool hasAction = top != received.end() && top->ActionPriority > 0;
    actions = hasAction ? std::optional(top->actions) : std::nullopt;
    const auto type = hasAction ? std::optional(top->ConditionType) : std::nullopt;
    const auto before = std::exchange(ActiveObjectStateEffectType, type);
    const auto& states = objectData->StateCtrl;
    // A refresh with the same leading type doesn't restart the state. When a freeze ends and a
    // stun remains, the type changes, so the old state is ended and the state of the stun is
    // requested.
    if (before == type || !states) return;
    if (before && StateOf(*before) != OBJECT_STATE::NONE) states->RequestStateEnd(StateOf(*before));
    if (!type || StateOf(*type) == OBJECT_STATE::NONE) return;
    // A fighter that is still being created doesn't take state requests yet.
    if (!states->IsExistState(OBJECT_STATE::IDLE)) states->FirstState = StateOf(*type);
    EnterObjectState();
}

void ConditionController::EnterObjectState()
{
    // ActiveObjectStateEffectType must be set here. Both callers see to that, since
    // SwitchObjectState sets it together with `actions`. The entry itself may have been removed
    // since then, which the next line tests.
    const ConditionInfo* cause = GetCondition(*ActiveObjectStateEffectType);
    if (!cause || StateOf(cause->ConditionType) == OBJECT_STATE::NONE) return;
    objectData->StateCtrl->RequestState(
        StateOf(cause->ConditionType), ConditionExtend{FindFighter(cause->FromBattleObjectId)});
}

void ConditionController::SetRestraints(bool isImmobilized, int skillDisableFlag)
{
    constexpr int held = YondelObjectData::immobilizedByCondition;
    objectData->ImmobilizedFlag.Set(held, isImmobilized ? held : 0);
    // Clears the flags that this controller set before and no longer needs. Going from 011 to 110,
    // it turns off 001 and then turns on 110, so the shared middle flag isn't interrupted.
    objectData->DisableSkillFlag.Off(std::exchange(currentSkillDisableFlag, skillDisableFlag) & ~skillDisableFlag);
    objectData->DisableSkillFlag.On(skillDisableFlag);
}

} // namespace yondel
