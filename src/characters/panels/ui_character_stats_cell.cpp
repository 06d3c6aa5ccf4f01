/*
 * Turns a slider position into a whole number of a range and back, for the slider as well as the
 * two step buttons. SetUp fixes the range first; after that the number isn't stored but derived
 * from the slider by CurrentStep. A slider change redraws the cell and then reports the step and
 * the point.
 */
#include "characters/panels/ui_character_stats_cell.h"

#include "input_sound/input/press_gestures.h"
#include "ui/widgets.h"

#include "engine/numbers.h"

namespace yondel {

void UICharacterStatsCell::SetUp(int least, int greatest, LabelType type)
{
    minPoint = least;
    // A greatest below least gives a range of one number, which disables the slider.
    maxPoint = std::max(least, greatest);
    labelType = type;
    onUpdateSliderStep = onUpdateSliderPoint = nullptr;
    increasePressButton->SetActionHoldPress(*this, [this] { OnPressAdjustButton(true); });
    decreasePressButton->SetActionHoldPress(*this, [this] { OnPressAdjustButton(false); });
    slider->steps = maxPoint - minPoint + 1;
    slider->SetValue(0, false);
    slider->SetEnabled(minPoint != maxPoint);
    Show();
}

int UICharacterStatsCell::CurrentStep() const
{
    // For the range 3 to 7, a slider at 0.5 gives 0.5 * 4 = step 2, so point 5.
    return TruncateTo<int>(RoundHalfEven(slider->Value() * static_cast<float>(maxPoint - minPoint)));
}

void UICharacterStatsCell::OnPressAdjustButton(bool isIncrease)
{
    // A range of one number has no next step, and the division would be by zero.
    if (minPoint != maxPoint)
        slider->SetValue(
            static_cast<float>(CurrentStep() + (isIncrease ? 1 : -1)) / static_cast<float>(maxPoint - minPoint));
}

void UICharacterStatsCell::OnSliderValueChange()
{
    Show();
    SafeInvoke(onUpdateSliderStep, CurrentStep());
    SafeInvoke(onUpdateSliderPoint, SliderValueToPoint());
}

void UICharacterStatsCell::Show()
{
    const int point = SliderValueToPoint();
    UIUtility::SetLabelText(valueLabel,
        labelType == LabelType::DEFAULT ? std::to_string(point) : TextOf("DIC_LIBRARY_RARITY_FORMAT", point));
    UIUtility::EnableButton(increasePressButton->UiButton(), point != maxPoint);
    UIUtility::EnableButton(decreasePressButton->UiButton(), point != minPoint);
}

} // namespace yondel
