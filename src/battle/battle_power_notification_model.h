#pragma once
#include "core/common.h"

namespace yondel {

/// Announces how the player's battle power changes.
class BattlePowerNotificationModel : public Model {
public:
    static BattlePowerNotificationModel& Instance() { return GetModel<BattlePowerNotificationModel>(); }
    /// The yondel's, with its next update.
    void NotifyYondelDelayed();
    /// Takes the present powers as known.
    void UpdateEntity();
    void UpdateEntityWaitForBattleFormationUpdate();
    void NotifyCharacter(std::uint32_t serial);
    void NotifyYondel();
    void NotifyTeamForBattleResult();
};

} // namespace yondel
