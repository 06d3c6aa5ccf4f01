/*
 * Turns times and numbers into label text that changes while the game runs. For a countdown, Set
 * passes the end time to a RemainingTimeControl, and the callback installed in OnCreate brings
 * back the remaining time, which UpdateDisplay formats. A counting number keeps a shown value, a
 * target and a signed speed; each update moves the shown value towards the target until they meet.
 * Both leave the text alone when they have no label.
 */
#include "ui/motion/running_numbers.h"

#include "masterdata/helpers/string_table_helper.h"

#include "engine/scene.h"
#include "engine/text.h"

namespace yondel {

void UIRemainingTime::OnCreate()
{
    remainingTimeCtrl.Init([this](TimeSpan remaining) { UpdateDisplay(remaining); });
}

void UIRemainingTime::Set(std::uint64_t completeTime, FormatType formatType)
{
    format = formatType;
    // Cleared before the control gets the new time, so that a value UpdateDisplay stores from then
    // on isn't overwritten.
    inProgress = false;
    remainingTimeCtrl.Set(completeTime, 0);
}

void UIRemainingTime::UpdateDisplay(TimeSpan remaining)
{
    const auto show = [this](std::string_view key, auto... values) {
        if (timeLabel) timeLabel->SetText(Format(StringTableHelper::Get(key), values...));
    };
    const std::int64_t seconds = remaining.milliseconds / 1000;
    // Tests milliseconds because the division above truncates towards zero: -500 ms gives 0
    // seconds and would still look running. Exactly 0 ms still counts as in progress.
    inProgress = remaining.milliseconds >= 0;
    if (!inProgress) {
        show("DIC_CMN_TIME_FORMAT", "--", "--");
        // The handler is taken out before it is called, so it can install a new one, and later
        // updates with a negative time don't call it again.
        return SafeInvoke(std::exchange(OnExpired, nullptr));
    }
    // For 93784 seconds, allHours is 26, days 1, hours 2 and minutes 3. Common shows the undivided
    // 26 hours; the event format shows 1, 2 and 3.
    const std::int64_t allHours = seconds / 3600, days = allHours / 24, hours = allHours % 24,
                       minutes = seconds / 60 % 60;
    switch (format) {
    case FormatType::Common:
        if (allHours < 1) return show("DIC_CMN_TIME_FORMAT", minutes, seconds % 60);
        return show("DIC_CMN_TIME_HMS_FORMAT", allHours, minutes, seconds % 60);
    case FormatType::PerPlayerEventEndTime:
        if (days >= 1) return show("DIC_REMAINING_EVENT_TIME_DHM_FORMAT", days, hours, minutes);
        if (hours < 1) return show("DIC_REMAINING_EVENT_END_TIME_M_FORMAT", minutes);
        return show("DIC_REMAINING_EVENT_TIME_HM_FORMAT", hours, minutes);
    case FormatType::WeeklyMissionLimitTime:
        if (days < 1) return show("DIC_CMN_TIME_REMAIN_FORMAT_HOURS_MINUTUS", hours, minutes);
        return show("DIC_CMN_TIME_REMAIN_FORMAT_DAYS", days);
    }
}

void UIRemainingTimeExtend::SafeSet(
    const Ref<UIRemainingTime>& label, std::uint64_t completeTime, UIRemainingTime::FormatType formatType)
{
    if (label) label->Set(completeTime, formatType);
}

void UICountAnimationNumber::OnCreate()
{
    if (!NumberLabel) NumberLabel = object.Get<UILabel>();
}

void UICountAnimationNumber::SetNumber(float start, float end)
{
    // A CountSpeed of 0 would make the division below fail, so the number jumps straight to its
    // end.
    if (CountSpeed <= 0 || !IsPlayAnimation) return SetNumber(end);
    displayValue = start;
    targetValue = end;
    // CountSpeed is a duration: from 100 to 40 in 2 seconds gives -30 per second. Equal values
    // give 0, which UpdateNumber treats as at rest.
    addValuePerSecond = (targetValue - displayValue) / CountSpeed;
    Show();
}

void UICountAnimationNumber::SetNumber(float number)
{
    displayValue = targetValue = number;
    addValuePerSecond = 0;
    Show();
}

void UICountAnimationNumber::UpdateNumber()
{
    if (addValuePerSecond == 0) return;
    displayValue += addValuePerSecond * object.GetScene().time.delta;
    // The sign of the speed tells which side lies past the target. A long frame can overshoot, so
    // the value is then set to the target exactly.
    if (addValuePerSecond > 0 ? displayValue >= targetValue : displayValue <= targetValue) {
        addValuePerSecond = 0;
        displayValue = targetValue;
    }
    Show();
}

void UICountAnimationNumber::Show()
{
    if (!NumberLabel) return;
    // The fraction is cut off, not rounded: 125.9 becomes 125, which as a time is split into 2
    // minutes and 5 seconds.
    const auto whole = TruncateTo<std::int64_t>(displayValue);
    NumberLabel->SetText(DisplayType == NumberDisplayType::Time ? Format("{0:d}:{1:d2}", whole / 60, whole % 60)
                                                                : Format("{0:d}", whole));
}

} // namespace yondel
