/*
 * Gives each of the model's notify and update methods a body made up of the NOT_BUILT_YET macro
 * alone; no state is read or changed here, and NotifyCharacter ignores its argument.
 */
#include "battle/battle_power_notification_model.h"

#include "engine/log.h"

namespace yondel {

void BattlePowerNotificationModel::NotifyYondelDelayed() { NOT_BUILT_YET(); }
void BattlePowerNotificationModel::UpdateEntity() { NOT_BUILT_YET(); }
void BattlePowerNotificationModel::UpdateEntityWaitForBattleFormationUpdate() { NOT_BUILT_YET(); }
void BattlePowerNotificationModel::NotifyCharacter(std::uint32_t) { NOT_BUILT_YET(); }
void BattlePowerNotificationModel::NotifyYondel() { NOT_BUILT_YET(); }
void BattlePowerNotificationModel::NotifyTeamForBattleResult() { NOT_BUILT_YET(); }

} // namespace yondel
