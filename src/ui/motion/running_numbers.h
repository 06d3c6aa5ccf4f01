#pragma once
#include "core/remaining_time_control.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// Counts down to a time of the server's clock.
class UIRemainingTime : public YondelBehaviour {
public:
    enum class FormatType { Common, PerPlayerEventEndTime, WeeklyMissionLimitTime };
    std::function<void()> OnExpired; // called once, then forgotten
    /// `completeTime` is in milliseconds; 0 counts as already over.
    void Set(std::uint64_t completeTime, FormatType formatType = FormatType::Common);
    bool IsComplete() const { return remainingTimeCtrl.IsComplete(); }
    bool InProgress() const { return inProgress; }
    void OnCreate() override;
    void OnUpdate() override { remainingTimeCtrl.Update(); }

private:
    void UpdateDisplay(TimeSpan remaining);
    Field<Ref<UILabel>> timeLabel{"timeLabel"};
    RemainingTimeControl remainingTimeCtrl;
    FormatType format = FormatType::Common;
    bool inProgress = false;
};

struct UIRemainingTimeExtend {
    static void SafeSet(
        const Ref<UIRemainingTime>& label, std::uint64_t completeTime, UIRemainingTime::FormatType formatType);
};

/// Shows a number that counts up or down to each new value.
class UICountAnimationNumber : public YondelBehaviour {
public:
    enum class NumberDisplayType { Number, Time };
    Field<Ref<UILabel>> NumberLabel{"NumberLabel"}; // none: the object's own
    Field<float> CountSpeed{"CountSpeed", 1};       // seconds from the old value to the new one
    Field<bool> IsPlayAnimation{"IsPlayAnimation", true};
    Field<NumberDisplayType> DisplayType{"DisplayType", NumberDisplayType::Number};
    void SetNumber(float start, float end);
    void SetNumber(float number);
    void OnCreate() override;
    void OnUpdate() override { UpdateNumber(); }

private:
    void UpdateNumber();
    void Show();
    double displayValue = 0, targetValue = 0, addValuePerSecond = 0;
};

} // namespace yondel
