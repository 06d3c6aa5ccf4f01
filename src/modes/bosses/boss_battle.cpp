/*
 * Keeps the score and the time limit of a boss battle, driven by server messages and the battle
 * manager's events. Setting the timer or returning to a running battle calls ActivateScoreCounter,
 * which fixes the boss, the point rate and the starting score. Damage notices then pass through
 * AddBossDamage, which counts only hits on the score target. Damage that can't be assigned yet
 * waits in unknownTargetDamages until the battle is initialised.
 */
#include "modes/bosses/boss_battle.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "protocol/battle.h"

#include "engine/log.h"
#include "engine/numbers.h"

namespace yondel {

namespace {

const BattleManager& Battle() { return *BattleManager::GetInstance(); }

/// The boss, or the leader of the enemies if there is none.
const BattleObjectData* GetAddScoreTarget()
{
    const std::vector<BattleObjectData*> fighters = Battle().Characters();
    // Searches all fighters for a boss before it looks for a leader, so a leader earlier in the
    // list doesn't win over a boss.
    for (const std::uint32_t attribute : {enum_battleobject_attribute::boss, enum_battleobject_attribute::leader})
        if (const auto found = std::ranges::find(fighters, attribute, &BattleObjectData::Attribute);
            found != fighters.end())
            return *found;
    return nullptr;
}

} // namespace

void BossBattle::Listen()
{
    Hear<&BossBattle::RcvBattlePlayerReturn>();
    // Removes damage left over from an earlier battle.
    Hear<A2C_battle_initialize>([this](const auto&) { unknownTargetDamages.clear(); });
    const auto& battle = BattleManager::GetInstance();
    // The two message handlers above work without a battle manager; all that follows subscribes to
    // its events.
    if (!battle) return;
    Hear(battle->OnDailyBossTimerSet, [this](std::uint64_t lastTime) { TimerSet(BossType::Daily, lastTime); });
    Hear(battle->OnLegendaryBossTimerSet, [this](std::uint64_t lastTime) { TimerSet(BossType::Legendary, lastTime); });
    Hear<&BossBattle::TimerStart>(battle->OnDailyBossTimerStart);
    Hear<&BossBattle::TimerStart>(battle->OnLegendaryBossTimerStart);
    Hear<&BossBattle::TimerPause>(battle->OnDailyBossTimerPause);
    Hear<&BossBattle::TimerPause>(battle->OnLegendaryBossTimerPause);
    Hear(battle->OnDailyBossBattleEnd, [this] { IsTimerEnabled = false; });
    Hear<&BossBattle::OnRecvDamageNotify>(battle->OnDamage);
    Hear<&BossBattle::OnRecvConditionDamageNotify>(battle->OnConditionDamage);
    Hear<&BossBattle::ReflectUnknownTargetDamages>(battle->OnFinishInitializeBattleAction);
}

void BossBattle::TimerSet(BossType kind, std::uint64_t lastTime)
{
    // TimerStart keeps the later of two end times, so the last battle's has to be cleared here.
    // Until the start only LimitTime holds a value.
    BattleEndTime = 0;
    LimitTime = lastTime;
    IsTimerEnabled = false;
    ActivateScoreCounter(kind, 0);
}

void BossBattle::TimerStart(std::uint64_t endTime)
{
    LimitTime = 0;
    IsTimerEnabled = true;
    // The end may move later but not earlier: with 1000 stored, a start that says 900 leaves 1000.
    BattleEndTime = std::max(BattleEndTime, endTime);
}

void BossBattle::TimerPause(std::uint64_t, std::uint64_t endTime)
{
    // The clock stops, but the end time is kept for the next TimerStart to compare with.
    BattleEndTime = std::max(BattleEndTime, endTime);
    IsTimerEnabled = false;
}

void BossBattle::RcvBattlePlayerReturn(const A2C_battle_player_return& message)
{
    const battle_player_return_struct& state = message.player_return;
    const bool returnsToLegendary = state.content_type == enum_battle_content_type::legendaryboss;
    if (!returnsToLegendary && state.content_type != enum_battle_content_type::dailyboss) return;
    // The code and difficulty have to be stored before ActivateScoreCounter, which finds the boss
    // by them.
    selection.CurrentBossCode = state.score_target_code;
    selection.CurrentDifficulty = static_cast<BossDifficulty>(state.difficulty);
    // A daily boss message leaves the type alone, so a selected Weekly boss remains known to
    // AddBossDamage.
    if (returnsToLegendary) selection.CurrentBossType = BossType::Legendary;
    TimerStart(state.remaining_time); // remaining_time isn't a duration, but the time at which the battle ends
    ActivateScoreCounter(returnsToLegendary ? BossType::Legendary : BossType::Daily, state.damage_point);
}

void BossBattle::ActivateScoreCounter(BossType kind, std::uint32_t damagePoint)
{
    const auto boss = BossInfo::Of(kind, selection.CurrentBossCode, selection.CurrentDifficulty);
    if (!boss) Log(LogKind::Warning, Format("the battle is against the unknown boss {0}", selection.CurrentBossCode));
    isLegendary = IsLegendary(kind);
    // An unknown boss gets a rate of 1, so points equal damage.
    pointRate = boss ? boss->pointRate : 1;
    bossCharacterCode = boss ? OrEmpty(boss->Character()).baseCharacterCode : 0;
    // Legendary points are taken as they come, others are multiplied by the rate. A rate of 1.5
    // and 1001 points give 1501.5, of which 1501 is kept.
    BattleTotalScore = isLegendary ? damagePoint : WholePart<std::uint32_t>(pointRate * float(damagePoint));
}

void BossBattle::OnRecvDamageNotify(const battle_damage_struct& damage)
{
    if (!Battle().IsDailyBossBattle) return;
    const BattleObjectData* target = Battle().GetBattleData(damage.targetobjectid);
    if (target && Battle().GetBattleData(damage.fromobjectid))
        AddBossDamage(*target, damage.damage.value);
    else if (damage.fromobjectid != 0 && damage.skillcode != 0)
        unknownTargetDamages[damage.targetobjectid].push_back(damage.damage.value);
}

void BossBattle::OnRecvConditionDamageNotify(const battle_condition_damage_struct& damage)
{
    if (!Battle().IsDailyBossBattle) return;
    // Unlike a direct hit, condition damage needs only its target to be known.
    if (const BattleObjectData* target = Battle().GetBattleData(damage.targetobjectid))
        AddBossDamage(*target, damage.damage);
    else
        unknownTargetDamages[damage.targetobjectid].push_back(damage.damage);
}

void BossBattle::ReflectUnknownTargetDamages()
{
    // The map is emptied before the damage is added, so a second call can't count it twice. Damage
    // to targets that are still unknown is dropped.
    for (const auto& [targetId, damages] : std::exchange(unknownTargetDamages, {}))
        if (const BattleObjectData* target = Battle().GetBattleData(targetId))
            for (const std::int32_t damage : damages) AddBossDamage(*target, damage);
}

bool BossBattle::IsScoreTarget(const BattleObjectData& target) const
{
    // A legendary battle scores on one particular fighter. Other battles score on any fighter
    // whose base character is the boss's, so several can count.
    if (isLegendary) return &target == GetAddScoreTarget();
    return target.mobData && target.mobData->baseCharacterCode == bossCharacterCode;
}

// Computed in single precision, as the server does.
void BossBattle::AddBossDamage(const BattleObjectData& target, std::int32_t damage)
{
    // Zero and negative damage add nothing, nor does damage that arrives once the battle has a
    // result.
    if (damage < 1 || Battle().IsBattleResult || !IsScoreTarget(target)) return;
    // Killing a weekly boss sets the score to the worth of its full health instead of adding the
    // hit. At a rate of 2, with 5000 health and 8000 points so far, a last hit of 3000 gives
    // 10000, not 14000.
    const bool isWeeklyKill = !isLegendary && selection.CurrentBossType == BossType::Weekly && target.IsDead();
    BattleTotalScore = WholePart<std::uint32_t>(
        isWeeklyKill ? pointRate * float(target.MaxHp) : pointRate * float(damage) + float(BattleTotalScore));
}

} // namespace yondel
