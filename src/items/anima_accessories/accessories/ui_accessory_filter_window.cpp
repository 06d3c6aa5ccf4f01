/*
 * Edits the accessory part of the inventory filter in a panel and stores it on request. Create
 * passes the callback to Setup, which loads the stored filter into the panel, and both OK and the
 * question on closing go through Save.
 */
#include "items/anima_accessories/accessories/ui_accessory_filter_window.h"

#include "items/filters/save_question.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIAccessoryFilterWindow;

void UIAccessoryFilter::Refresh()
{
    EditMasks(edited);
    attributeTypeButtons->Edit(edited.AttributeTypeFilter);
    abilityTypeButtons->Edit(edited.AbilityTypeFilter);
    characteristicButtons->Edit(edited.CharacteristicFilter);
    parameterButtons->Edit(edited.ParameterFilter);
    offenseAndDefenceButtons->Edit(edited.OffenseAndDefenseFilter);
}

void Window::Create(std::function<void()> onCompleted)
{
    WindowManager::CreateAndOpen<&Window::Setup>(std::move(onCompleted));
}

void Window::Setup(std::function<void()> onCompleted)
{
    onSettingCompleted = std::move(onCompleted);
    filter->Setup(InventoryFilterModel::Get().Accessory);
}

void Window::Save()
{
    // The filter is stored before the callback runs, so a list that is rebuilt there finds the new
    // settings.
    filter->Save();
    SafeInvoke(onSettingCompleted);
}

void Window::OnOKButtonClicked()
{
    Save();
    Close();
}

void Window::OnClickClose()
{
    // The edited filter counts as changed only if it differs from the stored one.
    CloseAfterSaveQuestion(*this, !filter->Equal(InventoryFilterModel::Get().Accessory), [this] { Save(); });
}

} // namespace yondel
