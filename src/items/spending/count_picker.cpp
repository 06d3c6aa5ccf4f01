/*
 * Turns slider moves, button taps and typed text into one count and keeps the controls in step
 * with it. A new count passes through Limit and then ShowOutsideOfText, which also calls the
 * owner's callback. Setup has to come first, as it supplies the range; its first count is taken as
 * given, without Limit.
 */
#include "items/spending/count_picker.h"

#include "input_sound/input/input_helper.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

#include <algorithm>

namespace yondel {

void CountPicker::OnCreate()
{
    if (slider) slider->onChange.Add<&CountPicker::OnSlide>(*this);
    if (!countInput) return;
    countInput->validation = UIInput::Validation::Integer;
    countInput->onChange.Add<&CountPicker::OnTyping>(*this);
    countInput->onSubmit.Add<&CountPicker::OnTyped>(*this);
    // Leaving the field counts as finishing, just like submitting.
    countInput->object.Need<InputHelper>().onDeselected = WhileAlive(*this, [this] { OnTyped(); });
}

void CountPicker::Setup(const Range& newRange, std::uint32_t firstCount, std::function<void()> onChange)
{
    range = newRange;
    count = firstCount;
    changed = std::move(onChange);
    Show();
}

void CountPicker::SetCount(std::int64_t wanted) { Choose(wanted, range.least); }

void CountPicker::OnSlide()
{
    // Rounds to the nearest whole step if needed: at the middle of a slider that ends at 95, with
    // step 10, 47.5 becomes 4.75 steps, then 5, which is 50.
    const double unit = range.isInWholeSteps ? range.step : 1;
    const double wanted = RoundHalfEven(double{slider->Value()} * SliderEnd() / unit) * unit;
    Choose(TruncateTo<std::int64_t>(wanted), range.slidesToZero ? 0 : range.least);
}

std::optional<std::int64_t> CountPicker::TypedCount() const
{
    const std::string& text = countInput->Value();
    // Returns before leastTyped applies; the 0 is raised to `least` later by Limit.
    if (text.empty()) return 0;
    // Parsed as a real number, so that any number of digits is accepted.
    const std::optional<double> typed = Parse<double>(text);
    if (!typed) return std::nullopt;
    return std::max<std::int64_t>(TruncateTo<std::int64_t>(*typed), range.leastTyped);
}

/// The count follows the text, so that the player sees the price before the tap that pays it. The text itself is
/// corrected when they have finished.
void CountPicker::OnTyping()
{
    // If the count may only fall, it must not follow the typing: on the way to 12, the text "1"
    // would lower it to 1, and Limit would then refuse 12. A text equal to the count, such as one
    // written by Show, is skipped.
    if (!followsTyping || !mayRise || !countInput->IsSelected() || countInput->Value() == std::to_string(count)) return;
    const std::optional<std::int64_t> typed = TypedCount();
    if (!typed) return;
    Limit(*typed, range.least);
    ShowOutsideOfText();
}

void CountPicker::OnTyped()
{
    if (const std::optional<std::int64_t> typed = TypedCount())
        SetCount(*typed);
    else
        Show();
}

void CountPicker::Choose(std::int64_t wanted, std::uint32_t least)
{
    Limit(wanted, least);
    Show();
}

void CountPicker::Limit(std::int64_t wanted, std::uint32_t least)
{
    // Clamping needs a lower bound that isn't above the upper one, hence the smaller of the two:
    // with `least` 1 and `most` 0 the count is 0. The signed `wanted` lets 2 minus 5 arrive as -3
    // instead of wrapping to a huge count.
    const std::uint32_t most = mayRise ? range.most : std::min(range.most, count);
    count = static_cast<std::uint32_t>(std::clamp<std::int64_t>(wanted, std::min(least, most), most));
    // Rounds down, so 25 with step 10 becomes 20. The step must not be 0 here.
    if (range.isInWholeSteps) count -= count % range.step;
}

void CountPicker::Show()
{
    if (countInput) countInput->SetValue(std::to_string(count));
    ShowOutsideOfText();
}

void CountPicker::ShowOutsideOfText()
{
    // An end of 0 would mean dividing by zero. Otherwise the slider gets a share: 5 of 20 is 0.25.
    if (slider)
        slider->SetValue(SliderEnd() == 0 ? 0 : static_cast<float>(count) / static_cast<float>(SliderEnd()), false);
    SafeInvoke(changed);
}

} // namespace yondel
