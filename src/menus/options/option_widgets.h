#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_toggle.h"

namespace engine {
class UISlider;
}

namespace yondel {

/// One choice of an option, with the value that it gives to its group.
class UIOptionSettingToggle : public UIToggle {
public:
    Field<int> GroupValue{"groupValue"};
};

/// Toggles of which only one is on. The group has that toggle's value.
class UIOptionSettingToggleGroup : public YondelBehaviour {
public:
    /// 0 while none is on.
    int Value() const { return Chosen().value_or(0); }
    std::optional<int> Chosen() const;
    /// Raises the toggles' change events.
    void SetValue(int value);
    Field<std::vector<Ref<UIOptionSettingToggle>>> toggles{"toggles"};

private:
    void OnCreate() override;
};

/// A slider that is read in whole points, which its label shows.
class UIOptionSettingSlider : public YondelBehaviour {
public:
    UIOptionSettingSlider();
    /// From 0 to 1.
    float Value() const;
    void SetValue(float value);
    int PointValue() const { return SliderValueToPoint(Value(), minPoint, maxPoint); }
    void SetPointValue(int point) { SetValue(PointToSliderValue(point, minPoint, maxPoint)); }
    static int SliderValueToPoint(float sliderValue, int min, int max);
    static float PointToSliderValue(int point, int min, int max);
    void OnSliderValueChange();

    Field<int> minPoint{"minPoint", 0}, maxPoint{"maxPoint", 100};

private:
    Field<Ref<UILabel>> label{"label"};
    Field<Ref<UISlider>> slider{"slider"};
    Handlers<&UIOptionSettingSlider::OnSliderValueChange> handlers;
};

} // namespace yondel
