#pragma once
#include "items/filters/inventory_filter_model.h"
#include "items/filters/ui_inventory_filter_base.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The choices of UIEquipmentFilter, and whether only equipment that the player has had is listed.
class UILibraryEquipmentFilter : public FilterPanel<&InventoryFilterModel::LibraryEquipment> {
public:
    void OnClickAcquisitionType();

private:
    void Refresh() override;

    Field<Ref<UIButton>> acquisitionButton{"acquisitionButton"};
    Handlers<&UILibraryEquipmentFilter::OnClickAcquisitionType> handlers;
};

/// The player chooses which equipment the library lists.
class UILibraryFilterWindow : public FieldWindow {
public:
    void Setup();

    void OnClickOK();
    void OnClickReset() { filter->ResetFilter(); }
    void OnClickClose() override;

private:
    Field<Ref<UILibraryEquipmentFilter>> filter{"libraryEquipmentFilter"};
    Handlers<&UILibraryFilterWindow::OnClickOK, &UILibraryFilterWindow::OnClickReset> handlers;
};

} // namespace yondel
