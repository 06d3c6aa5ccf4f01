#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

class HoldPressButton;

/// Picks a whole number of a range, by a slider and two buttons.
class UICharacterStatsCell : public YondelBehaviour {
public:
    enum class LabelType { DEFAULT, RARITY_FORMAT };
    /// At the least one, and without the callbacks of before.
    void SetUp(int minPoint, int maxPoint, LabelType type);
    std::function<void(int)> onUpdateSliderStep, onUpdateSliderPoint;
    /// From 0.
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
