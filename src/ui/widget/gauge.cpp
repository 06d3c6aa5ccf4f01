/*
 * Drives progress bars, scrolls tables to a row, fits table columns to a panel and switches tab
 * looks. The gauge setters only store a target and raise isUpdate; UpdateGauge, run from OnUpdate,
 * moves the bar and lowers the flag on arrival.
 */
#include "ui/widget/gauge.h"

#include "core/ui_utility.h"

#include "engine/scene.h"

namespace yondel {

void GaugeBase::StartMove()
{
    isUpdate = true;
    if (!isLerpMove || maxValue == 0) return;
    // The movement runs in shares of the maximum: with 200, going from 50 to 150 means 0.25 to
    // 0.75.
    lerpRate = nowValue / maxValue;
    limitRate = nextValue / maxValue;
}
void GaugeBase::SetMaxValue(float value)
{
    if (value == maxValue) return;
    maxValue = value;
    StartMove();
}
void GaugeBase::SetNextValue(float value)
{
    if (value == nowValue) return;
    nextValue = value;
    StartMove();
}
void GaugeBase::SetNowValue(float value)
{
    if (value == nowValue) return;
    nowValue = nextValue = value;
    StartMove();
}
void GaugeBase::SetIsUpdate(bool update)
{
    isUpdate = update;
    if (update) StartMove();
}

void GaugeBase::UpdateGauge()
{
    if (!isUpdate || !gaugeProgress || maxValue <= 0) return;
    nextValue = std::min(nextValue, maxValue);
    if (isLerpMove) {
        const float step = lerpRateSpeed * object.GetScene().time.delta;
        // StartMove derived this share before nextValue was cut to the maximum, so it needs a
        // limit of its own.
        limitRate = std::min(limitRate, 1.0f);
        // The inner min and max stop a step from passing the target, so the rate lands exactly on
        // it and the comparison below can end the movement.
        lerpRate = lerpRate < limitRate ? std::min(lerpRate + step, limitRate) : std::max(lerpRate - step, limitRate);
        isUpdate = lerpRate != limitRate;
        gaugeProgress->SetValue(lerpRate);
    } else {
        isUpdate = false;
        gaugeProgress->SetValue(nextValue / maxValue);
    }
    // Taken over on the first step, so NowValue() already gives the target while the bar still
    // moves.
    nowValue = nextValue;
    OnUpdateGauge();
}

void UITablePosition::Initialize()
{
    if (!scrollView) scrollView = object.Above<UIScrollView>();
}
void UITablePosition::ScrollPosition(float pos)
{
    if (!scrollView || !table) return;
    scrollView->StopMoving();
    // Scrolls until the table's beginning is `pos` above the view's upper edge.
    const UIPanel& panel = scrollView->Panel();
    const float soft = panel.Clipping() == Clipping::Soft ? panel.Softness().y : 0;
    const float start = panel.transform.LocalPoint(table->transform.Position()).y - table->padding.y;
    scrollView->MoveRelative({0, (panel.FinalRegion().top - soft + pos - start) * panel.transform.LocalScale().y});
    scrollView->UpdateScrollbars();
}
void UITablePosition::ScrollPositionToCell(int index)
{
    const std::vector<Transform*> rows = table ? table->GetChildList() : std::vector<Transform*>();
    if (index < 0 || index >= static_cast<int>(rows.size())) return;
    // Rows further down have a smaller y: a first row at 0 and a third at -100 give a distance of
    // 100.
    ScrollPosition(rows.front()->LocalPosition().y - rows[static_cast<std::size_t>(index)]->LocalPosition().y);
}

void UITableColumnCountResizer::OnStart()
{
    if (!panel || !table || !tableElement) return;
    const float cell = table->padding.x + static_cast<float>(tableElement->Width());
    // The cast drops the fraction: a view of 320 with cells of 110 gets 2 columns.
    if (cell > 0) table->columns = static_cast<int>(panel->ViewSize().x / cell);
}

void UIWindowContentTabController::SetIsSelected(bool selected)
{
    isSelected = selected;
    UIUtility::SetActive(selectedRootObj, selected);
}
void UIWindowContentTabController::SetIsDisabled(bool disabled)
{
    UIUtility::SetActive(isSelected ? selectedDisableFilterRootObj : defaultDisableFilterRootObj, disabled);
}

} // namespace yondel
