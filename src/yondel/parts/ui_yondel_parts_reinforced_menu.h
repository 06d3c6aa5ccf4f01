#pragma once
#include "core/remaining_time_control.h"
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "ui/forward.h"

namespace yondel {

class UIItemDataIcon;

/// The menu of a part or facility that is being upgraded, or of a facility that is working on a job.
class UIYondelPartsReinforcedMenu final : public YondelBehaviour {
public:
    UIYondelPartsReinforcedMenu();

    void Set(std::uint32_t serial, const YondelPartsData& part, bool isEquipped, std::uint64_t completeTime);
    void Set(std::uint32_t serial, const YondelFacilityData& facility, bool isEquipped, std::uint64_t completeTime);
    /// If the upgrade or job is complete, collects it instead and returns false.
    bool Open();
    bool IsComplete() const { return remainingTimeCtrl.IsComplete(); }
    UIButton* GetImmediatelyCompleteButton() const;

    void OnClickComplete();
    void OnClickStop();
    void OnClickImmediatelyComplete();
    void OnClickInfo();
    void OnClickBuildUp() { SafeInvoke(onBuildUp); }
    std::function<void()> onBuildUp;

    std::uint32_t Serial = 0;
    std::uint64_t ItemCode = 0;
    bool IsEquipped = false;

private:
    using This = UIYondelPartsReinforcedMenu;
    using Effect = enum_yondelfacility_effect_type::type;

    void OnUpdate() override;
    /// The effect of a facility that is working on a job; none during an upgrade.
    std::optional<Effect> Work() const;
    void Show(std::uint64_t completeTime, std::uint64_t totalSeconds, bool canEvolve);
    void UpdateImmediatelyCompleteDisplay();

    Field<Ref<UIItemDataIcon>> stoneIcon{"stoneIcon"};
    Field<Ref<UILabel>> stoneCountLabel{"stoneCountLabel"}, timeLabel{"timeLabel"};
    Field<Ref<UIButton>> immediatelyCompleteButton{"immediatelyCompleteButton"}, completeButton{"completeButton"},
        stopButton{"stopButton"}, buildUpButton{"buildUpButton"};
    Handlers<&This::OnClickComplete, &This::OnClickStop, &This::OnClickImmediatelyComplete, &This::OnClickInfo,
        &This::OnClickBuildUp>
        handlers;
    RemainingTimeControl remainingTimeCtrl;
};

} // namespace yondel
