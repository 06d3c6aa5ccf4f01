#pragma once
#include "battle/formations/battle_power_notification_model.h"
#include "menus/notices/sliding_notice.h"
#include "ui/window/window_base.h"

namespace yondel {

/// A battle power that counts from its old value to the new one.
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

/// Adds each change of a battle power to the queue of notifications.
class UIBattlePowerNotificationWindow : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field | WindowTag::Battle | WindowTag::Notification; }

private:
    void OnAppear() override;

    Field<Ref<UIBattlePowerNotification>> battlePowerNotification{"battlePowerNotification"};
};

} // namespace yondel
