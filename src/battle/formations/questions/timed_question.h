#pragma once
#include "core/common.h"
#include "core/widget_utility.h"

#include "engine/numbers.h"

#include <optional>

namespace yondel {

/// A question of the server that gets exactly one answer, optionally within a time limit.
class TimedQuestion {
public:
    void Ask()
    {
        isOpen = true;
        secondsLeft.reset();
    }
    void LimitTime(float seconds, const Ref<UILabel>& timeLabel)
    {
        label = timeLabel;
        secondsLeft = seconds;
        Show();
    }
    bool IsOpen() const { return isOpen; }
    /// Returns true only for the first answer. The time limit ends with it, unless it also applies to what follows.
    bool TakeAnswer(bool keepsLimit = false)
    {
        if (!keepsLimit) secondsLeft.reset();
        return std::exchange(isOpen, false);
    }
    /// True once, when the time is up.
    bool CountDown(float seconds)
    {
        if (!secondsLeft) return false;
        secondsLeft = std::max(*secondsLeft - seconds, 0.f);
        Show();
        return secondsLeft == 0.f && std::exchange(secondsLeft, {});
    }

private:
    void Show() const { UIUtility::SetLabelText(label, std::to_string(TruncateTo<int>(*secondsLeft + 0.9f))); }

    Ref<UILabel> label;
    std::optional<float> secondsLeft;
    bool isOpen = false;
};

} // namespace yondel
