#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// Shows a value as a part of its maximum. Changes are shown at once or as a movement.
class GaugeBase : public YondelBehaviour {
public:
    float MaxValue() const { return maxValue; }
    float NextValue() const { return nextValue; }
    float NowValue() const { return nowValue; }
    /// False once the gauge shows the value that it was given.
    bool IsUpdate() const { return isUpdate; }
    void SetMaxValue(float value);
    void SetNextValue(float value);
    /// Shows the value at once, without a movement.
    void SetNowValue(float value);
    void SetIsUpdate(bool update);
    void OnUpdate() override { UpdateGauge(); }

protected:
    virtual void UpdateGauge();
    virtual void OnUpdateGauge() {}
    virtual void UpdateGaugeVisible(UISprite& sprite, bool isActive) { sprite.SetEnabled(isActive); }
    Field<Ref<UISprite>> gaugeSprite{"m_gaugeSprite"};
    Field<Ref<UIProgressBar>> gaugeProgress{"m_gaugeProgress"};
    Field<bool> isLerpMove{"m_isLerpMove"};
    Field<float> lerpRateSpeed{"m_lerpRateSpeed", 1}; // shares of the whole gauge per second

private:
    void StartMove();
    float maxValue = 1, nextValue = 0, nowValue = 0;
    float lerpRate = 0, limitRate = 0; // shares of the gauge: the one shown now, and the one to reach
    bool isUpdate = false;
};

/// Scrolls a table so that a certain row is at the top.
class UITablePosition : public Component {
public:
    void Initialize();
    void ResetScrollViewPosition() { ScrollPosition(0); }
    void ScrollPositionToCell(int index);
    /// Scrolls to this distance from the table's beginning.
    void ScrollPosition(float pos);
    void OnCreate() override { Initialize(); }

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> table{"table"};
};

/// Gives a table as many columns as its panel has room for.
class UITableColumnCountResizer : public Component {
public:
    void OnStart() override;

private:
    Field<Ref<UIPanel>> panel{"panel"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIWidget>> tableElement{"tableElement"};
};

/// Shows whether a window's tab is selected or disabled. Call SetIsSelected first, then SetIsDisabled.
class UIWindowContentTabController : public YondelBehaviour {
public:
    void SetIsSelected(bool selected);
    bool IsSelected() const { return isSelected; }
    void SetIsDisabled(bool disabled);

private:
    bool isSelected = false;
    Field<Ref<UIWidget>> selectedRootObj{"selectedRootObj"},
        selectedDisableFilterRootObj{"selectedDisableFilterRootObj"},
        defaultDisableFilterRootObj{"defaultDisableFilterRootObj"};
};

} // namespace yondel
