/*
 * Sums the damage of a battle and turns the sums into lines of the battle log. StartCounting arms
 * the counter, Begin clears the sums and takes the start time, the two Add overloads feed the
 * sums, and End disarms the counter and writes the lines. Fighters are kept only by object id, so
 * they are looked up at each hit and again at the end.
 */
#include "social/chat/battle_chat_summary.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "protocol/structs.h"
#include "social/chat/chat_log_model.h"

namespace yondel {
namespace {

// Null if there is no battle manager, so callers have to check the result.
const BattleObjectData* Fighter(std::uint32_t objectId)
{
    const auto& battle = BattleManager::GetInstance();
    return battle ? battle->GetBattleData(objectId) : nullptr;
}

} // namespace

void BattleChatSummary::Begin()
{
    totalConditionDamage = 0;
    damageTotals.clear();
    startBattleTime = GameTime::DateNow();
}

void BattleChatSummary::Add(const battle_damage_struct& hit)
{
    // Values of 0 or less are dropped, so no hit can lower a sum.
    if (!isCounting || hit.damage.value <= 0) return;
    const auto *attacker = Fighter(hit.fromobjectid), *target = Fighter(hit.targetobjectid);
    if (attacker && target && target->IsEnemy() && !attacker->IsEnemy() && attacker->IsPlayer() && attacker->IsSelf())
        damageTotals[hit.fromobjectid] += hit.damage.value;
}
void BattleChatSummary::Add(const battle_condition_damage_struct& hit)
{
    if (!isCounting || hit.damage <= 0) return;
    if (const auto* target = Fighter(hit.targetobjectid); target && target->IsEnemy())
        totalConditionDamage += hit.damage;
}

void BattleChatSummary::End(ChatLogModel& log)
{
    // Reads and clears the flag in one step: a second End without a new StartCounting writes
    // nothing.
    if (!std::exchange(isCounting, false)) return;
    const TimeSpan elapsed = GameTime::DateNow() - startBattleTime;
    // Also keeps the damage per second below from being divided by zero.
    if (elapsed.milliseconds <= 0) return;
    const auto write = [&](const IconData& icon, std::string name, std::string message) {
        log.AddChatLog({.type = enum_chattype::battle_log,
            .icon = icon,
            .nickName = std::move(name),
            .message = std::move(message)});
    };
    const IconData battleIcon{GameSettingsHelper::ChatBattleIconType, GameSettingsHelper::ChatBattleIconCode};
    const std::string battleName = TextOf("DIC_CHAT_BATTLE_NAME");
    write(battleIcon, battleName, TextOf("DIC_CHAT_BATTLE_ENDINFO_TIME", elapsed.Minutes(), elapsed.Seconds()));
    for (const auto& [objectId, damage] : damageTotals) {
        const BattleObjectData* fighter = Fighter(objectId);
        // Without the object there is no name or icon to show, so its sum is left out.
        if (!fighter) continue;
        // For example, 1000 damage in 7.5 seconds is 133.3 per second, shown as 133.
        const auto perSecond = TruncateTo<std::int32_t>(static_cast<double>(damage) / elapsed.TotalSeconds());
        write(fighter->Icon().value_or(IconData{}), fighter->Name,
            TextOf("DIC_CHAT_BATTLE_ENDINFO_DAMAGE_CHARA", damage, perSecond));
    }
    if (totalConditionDamage > 0)
        write(battleIcon, battleName, TextOf("DIC_CHAT_BATTLE_ENDINFO_DAMAGE_CONDITION", totalConditionDamage));
}

} // namespace yondel
