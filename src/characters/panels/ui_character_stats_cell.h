#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

class HoldPressButton;

/// Lets the player choose a whole number from a range, with a slider and two buttons.
class UICharacterStatsCell : public YondelBehaviour {
public:
    enum class LabelType { DEFAULT, RARITY_FORMAT };
    /// Resets the value to `minPoint`, and removes the callbacks.
    void SetUp(int minPoint, int maxPoint, LabelType type);
    std::function<void(int)> onUpdateSliderStep, onUpdateSliderPoint;
    /// The chosen step, counted from 0.
    int CurrentStep() const;
    int SliderValueToPoint() const { return minPoint + CurrentStep(); }
    void OnSliderValueChange();
    void OnPressAdjustButton(bool isIncrease);

private:
    void Show();

    Field<Ref<UISlider>> slider{"slider"};
    Field<Ref<UILabel>> valueLabel{"valueLabel"};
    Field<Ref<HoldPressButton>> increasePressButton{"increasePressButton"}, decreasePressButton{"decreasePressButton"};
    Handler<&UICharacterStatsCell::OnSliderValueChange> change;
    int minPoint = 0, maxPoint = 0;
    LabelType labelType = LabelType::DEFAULT;
};

} // namespace yondel
