/*
 * Lets the player edit the library's equipment filter in a panel. OK saves the panel's choices,
 * while closing first compares them with the model's and asks if they differ.
 */
#include "items/libraries/ui_library_filter_window.h"

#include "items/filters/save_question.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

namespace yondel {

void UILibraryEquipmentFilter::Refresh()
{
    EditMasks(edited.BaseEquipmentFilter);
    // The button is grey while the acquisition filter is off.
    GreyButton(acquisitionButton, !edited.AcquisitionFilter);
}

void UILibraryEquipmentFilter::OnClickAcquisitionType()
{
    edited.AcquisitionFilter = !edited.AcquisitionFilter;
    Refresh();
}

void UILibraryFilterWindow::Setup() { filter->Setup(InventoryFilterModel::Get().LibraryEquipment); }

void UILibraryFilterWindow::OnClickOK()
{
    filter->Save();
    Close();
}

void UILibraryFilterWindow::OnClickClose()
{
    CloseAfterSaveQuestion(
        *this, !filter->Equal(InventoryFilterModel::Get().LibraryEquipment), [this] { filter->Save(); });
}

} // namespace yondel
