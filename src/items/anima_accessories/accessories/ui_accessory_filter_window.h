/*
 * Pairs a filter panel with the window around it. The panel binds groups of buttons to the masks
 * of an edited filter, while the window decides when that filter is saved and whom to tell.
 */
#pragma once
#include "items/filters/ui_inventory_filter_base.h"
#include "ui/window/field_window.h"

namespace yondel {

// The template argument selects the accessory member of InventoryFilterModel as the filter to work
// on.
class UIAccessoryFilter : public FilterPanel<&InventoryFilterModel::Accessory> {
    void Refresh() override;

    Field<Ref<AttributeMask>> attributeTypeButtons{"attributeTypeButtons"};
    Field<Ref<MaskGroup>> abilityTypeButtons{"abilityTypeButtons"}, characteristicButtons{"characteristicButtons"},
        parameterButtons{"parameterButtons"}, offenseAndDefenceButtons{"offenseAndDefenceButtons"};
};

/// The player chooses which accessories the lists show.
class UIAccessoryFilterWindow : public FieldWindow {
public:
    /// `onCompleted` is called when the player has saved the filter.
    static void Create(std::function<void()> onCompleted);
    void OnOKButtonClicked();
    // Resetting neither calls Save here nor runs the callback.
    void OnResetButtonClicked() { filter->ResetFilter(); }
    void OnClickClose() override;

private:
    void Setup(std::function<void()> onCompleted);
    void Save();

    Field<Ref<UIAccessoryFilter>> filter{"filter"};
    Handlers<&UIAccessoryFilterWindow::OnOKButtonClicked, &UIAccessoryFilterWindow::OnResetButtonClicked> handlers;
    std::function<void()> onSettingCompleted;
};

} // namespace yondel
