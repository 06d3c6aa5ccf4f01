#pragma once
#include "core/yondel_behaviour.h"

#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"

namespace yondel {

/// Shows a value against a maximum: at once, or moving there.
class GaugeBase : public YondelBehaviour {
public:
    float MaxValue() const { return maxValue; }
    float NextValue() const { return nextValue; }
    float NowValue() const { return nowValue; }
    /// False once the gauge shows what it was told.
    bool IsUpdate() const { return isUpdate; }
    void SetMaxValue(float value);
    void SetNextValue(float value);
    /// Without the way there.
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
    Field<float> lerpRateSpeed{"m_lerpRateSpeed", 1}; // of the whole gauge, per second

private:
    void StartMove();
    float maxValue = 1, nextValue = 0, nowValue = 0;
    float lerpRate = 0, limitRate = 0; // shares of the gauge: seen now, and wanted
    bool isUpdate = false;
};

/// Scrolls a table so that a certain row is the uppermost.
class UITablePosition : public Component {
public:
    void Initialize();
    void ResetScrollViewPosition() { ScrollPosition(0); }
    void ScrollPositionToCell(int index);
    /// So far from the beginning.
    void ScrollPosition(float pos);
    void OnCreate() override { Initialize(); }

private:
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Ref<UITable>> table{"table"};
};

/// As many columns as the panel has room for.
class UITableColumnCountResizer : public Component {
public:
    void OnStart() override;

private:
    Field<Ref<UIPanel>> panel{"panel"};
    Field<Ref<UITable>> table{"table"};
    Field<Ref<UIWidget>> tableElement{"tableElement"};
};

/// How a window's tab looks. Set whether it is selected first, then whether it is disabled.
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
