#pragma once
#include "core/remaining_time_control.h"
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_label.h"
#include "engine/ui/ui_sprite.h"

namespace yondel {

/// A description with an arrow, for a while.
class UIBalloon : public Component {
public:
    void Open(const std::string& description, int balloonArrowIndex);
    void Close();
    /// Its owner calls it every frame.
    void UpdateTime();
    bool IsExpiredDurationTime() const { return currentDurationTime < 0; }

private:
    Field<Ref<UILabel>> contentLabel{"contentLabel"};
    Field<std::vector<Ref<SceneObject>>> arrows{"arrows"};
    Field<Ref<SceneObject>> root{"root"};
    Field<float> maxDuration{"maxDuration", 5};
    float currentDurationTime = 0;
};

/// Counts down to a time of the server.
class UIRemainingTime : public YondelBehaviour {
public:
    enum class FormatType { Common, PerPlayerEventEndTime, WeeklyMissionLimitTime };
    std::function<void()> OnExpired; // once
    /// In milliseconds; 0 is over already.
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

/// A number that runs to its new value.
class UICountAnimationNumber : public YondelBehaviour {
public:
    enum class NumberDisplayType { Number, Time };
    Field<Ref<UILabel>> NumberLabel{"NumberLabel"}; // none: the object's own
    Field<float> CountSpeed{"CountSpeed", 1};       // seconds for the whole way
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

/// The finger that shows a new player where to tap.
class UIFingerNavigation : public YondelBehaviour {
public:
    /// Called when it is there; not at all when it can't be had or the parent has gone.
    static void LoadNavigation(int depth, SceneObject& parent, std::function<void(UIFingerNavigation&)> onResult);
    void Show(bool show) { object.SetActive(show); }
    void SetLayer(int layer);
    void SetDepth(int depth);

private:
    Field<Ref<UISprite>> fingerSprite{"fingerSprite"}, circleSprite{"circleSprite"};
};

} // namespace yondel
