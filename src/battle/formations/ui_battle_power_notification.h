#pragma once
#include "battle/formations/battle_power_notification_model.h"
#include "menus/notices/sliding_notice.h"
#include "ui/window/window_base.h"

namespace yondel {

/// A power that runs from its old value to the new one.
class UIBattlePowerNotificationView : public YondelBehaviour {
public:
    Routine CountUp(BattlePowerNotificationInfo info);

private:
    Field<Ref<UILabel>> battlePowerKindLabel{"battlePowerKindLabel"}, battlePowerLabel{"battlePowerLabel"},
        battlePowerDiffLabel{"battlePowerDiffLabel"};
    Field<float> countupWaitingDuration{"countupWaitingDuration", 0.3f}, countupDuration{"countupDuration", 0.5f};
};

class UIBattlePowerNotification : public SlidingNotice {
public:
    void Play(const BattlePowerNotificationInfo& info, UINotificationManager::Finish finish);

private:
    Field<Ref<UIBattlePowerNotificationView>> plusView{"plusView"}, minusView{"minusView"};
    Running counting;
};

/// Hands each change of power to the queue of notices.
class UIBattlePowerNotificationWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Battle | WindowTag::Notification; }

private:
    void OnAppear() override;

    Field<Ref<UIBattlePowerNotification>> battlePowerNotification{"battlePowerNotification"};
};

} // namespace yondel
