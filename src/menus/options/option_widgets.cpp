/*
 * Lets options be read and set as plain numbers. A toggle group turns the toggle that is on into
 * its value, and a slider turns a position from 0 to 1 into whole points between minPoint and
 * maxPoint. Setting a slider also refreshes its label.
 */
#include "menus/options/option_widgets.h"

#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void UIOptionSettingToggleGroup::OnCreate()
{
    static int groups = 1'500'000; // group numbers that no template or tab uses
    // Each group gets its own number, so toggles of different options don't switch each other off.
    ++groups;
    for (const auto& toggle : toggles) toggle->group = groups;
}

std::optional<int> UIOptionSettingToggleGroup::Chosen() const
{
    for (const auto& toggle : toggles)
        if (toggle->Value()) return int{toggle->GroupValue};
    return {};
}

void UIOptionSettingToggleGroup::SetValue(int value)
{
    // A value that no toggle has turns all of them off, and Chosen is then empty.
    for (const auto& toggle : toggles) toggle->SetValue(toggle->GroupValue == value);
}

UIOptionSettingSlider::UIOptionSettingSlider() = default;

float UIOptionSettingSlider::Value() const { return slider->Value(); }

void UIOptionSettingSlider::SetValue(float value)
{
    slider->SetValue(value);
    OnSliderValueChange();
}

int UIOptionSettingSlider::SliderValueToPoint(float sliderValue, int min, int max)
{
    const auto range = static_cast<float>(max - min);
    return TruncateTo<int>(RoundHalfEven(static_cast<float>(min) + range * std::clamp(sliderValue, 0.0f, 1.0f)));
}

float UIOptionSettingSlider::PointToSliderValue(int point, int min, int max)
{
    // Equal limits would lead to a division by 0.
    if (min == max) return 0;
    return std::clamp(
        (static_cast<float>(point) - static_cast<float>(min)) / static_cast<float>(max - min), 0.0f, 1.0f);
}

void UIOptionSettingSlider::OnSliderValueChange()
{
    if (slider) UIUtility::SetLabelText(label, std::to_string(PointValue()));
}

} // namespace yondel
