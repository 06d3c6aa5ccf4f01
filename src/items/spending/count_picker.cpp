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
    countInput->onSubmit.Add<&CountPicker::OnTyped>(*this);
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
    const double unit = range.isInWholeSteps ? range.step : 1;
    const double wanted = RoundHalfEven(double{slider->Value()} * SliderEnd() / unit) * unit;
    Choose(TruncateTo<std::int64_t>(wanted), range.slidesToZero ? 0 : range.least);
}

void CountPicker::OnTyped()
{
    const std::string& text = countInput->Value();
    // Parsed as a real number, so that any number of digits is accepted.
    const std::optional<double> typed = text.empty() ? 0 : Parse<double>(text);
    if (typed)
        SetCount(std::max<std::int64_t>(TruncateTo<std::int64_t>(*typed), text.empty() ? 0 : range.leastTyped));
    else
        Show();
}

void CountPicker::Choose(std::int64_t wanted, std::uint32_t least)
{
    const std::uint32_t most = mayRise ? range.most : std::min(range.most, count);
    count = static_cast<std::uint32_t>(std::clamp<std::int64_t>(wanted, std::min(least, most), most));
    if (range.isInWholeSteps) count -= count % range.step;
    Show();
}

void CountPicker::Show()
{
    if (countInput) countInput->SetValue(std::to_string(count));
    if (slider)
        slider->SetValue(SliderEnd() == 0 ? 0 : static_cast<float>(count) / static_cast<float>(SliderEnd()), false);
    SafeInvoke(changed);
}

} // namespace yondel
