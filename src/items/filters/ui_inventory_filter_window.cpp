/*
 * Shows the filter panel for one type of list in a shared window and decides what happens to the
 * edits. Setup hands the stored filter to the panel, which edits a copy; OK saves the copy, Reset
 * only clears it, and Close asks if it differs from the stored one.
 */
#include "items/filters/ui_inventory_filter_window.h"

#include "core/ui_utility.h"
#include "items/filters/save_question.h"
#include "items/filters/ui_inventory_filter_base.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIInventoryFilterWindow::Open(FilterType type, std::function<void()> onClose)
{
    WindowManager::CreateAndOpen<UIInventoryFilterWindow>([=](UIInventoryFilterWindow& window) {
        window.ActionOnClose.SetOnly(window, [onClose](WindowBase&) { SafeInvoke(onClose); });
        window.Setup(type);
    });
}

Template<UIInventoryFilterBase> UIInventoryFilterWindow::TemplateOf(FilterType type) const
{
    switch (type) {
    case FilterType::Materials:
        return materialFilter;
    case FilterType::Equipment:
        return equipmentFilter;
    case FilterType::Anima:
        return animaFilter;
    case FilterType::YondelParts:
        return yondelPartsFilter;
    case FilterType::EquipmentShop:
        return equipmentShopFilter;
    case FilterType::PremiumShop:
        return premiumShopFilter;
    default:
        return {};
    }
}

void UIInventoryFilterWindow::Setup(FilterType type)
{
    UIUtility::SetActive(currentFilter, false);
    Ref<UIInventoryFilterBase>& panel = panels[type];
    // Each panel is made when its type is first needed and then reused. A type without a template
    // leaves the reference empty, and the window closes again.
    if (const auto from = TemplateOf(type); from && !panel) panel = &from.Make(&filterContainer->transform);
    currentFilter = panel;
    if (!currentFilter) return Close();
    currentFilter->object.SetActive(true);
    currentFilter->Setup(*InventoryFilterModel::Get().GetFilterByType(type));
}

void UIInventoryFilterWindow::OnClickOK()
{
    if (currentFilter) currentFilter->Save();
    Close();
}

void UIInventoryFilterWindow::OnClickReset()
{
    if (currentFilter) currentFilter->ResetFilter();
}

void UIInventoryFilterWindow::OnClickClose()
{
    // Duplicate copies the stored filter, not the edited one, so this compares the player's edits
    // with what was last saved. Without a panel isChanged is false, so the save action is never
    // reached with a null panel.
    const bool isChanged = currentFilter && !currentFilter->Equal(*currentFilter->Duplicate());
    CloseAfterSaveQuestion(*this, isChanged, [this] { currentFilter->Save(); });
}

} // namespace yondel
