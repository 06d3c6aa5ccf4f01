#pragma once
#include "core/common.h"

namespace yondel {

/// Announces how the player's battle power changes.
class BattlePowerNotificationModel : public Model {
public:
    static BattlePowerNotificationModel& Instance() { return GetModel<BattlePowerNotificationModel>(); }
    /// The yondel's, with its next update.
    void NotifyYondelDelayed();
    void UpdateEntity();
};

} // namespace yondel
