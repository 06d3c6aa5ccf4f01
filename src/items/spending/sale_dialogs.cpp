/*
 * Runs the two questions before a sale: the player's answer calls the matching action and closes
 * the dialog. One dialog saves its check box as a setting, the other needs it ticked before OK
 * works.
 */
#include "items/spending/sale_dialogs.h"

#include "core/settings/game_config.h"
#include "ui/widgets.h"

namespace yondel {

void SaleDialog::Answer(const Action& action)
{
    // The action runs while the dialog is still open. It may be empty, as ConfirmOverflow gives
    // none for cancelling.
    SafeInvoke(action);
    Close();
}

void UIConfirmSaleHighRealityItemDialog::Setup(Action ok, Action cancel)
{
    okAction = std::move(ok);
    cancelAction = std::move(cancel);
    // The box means "don't ask again" and the setting means "ask", so the value is inverted here
    // and in Close.
    toggle->SetValue(!Config::GetGameConfig().IsConfirmSaleHighRealityItem);
}

void UIConfirmSaleHighRealityItemDialog::Close()
{
    // Both answers end in Close, so the choice is saved either way, but only while the dialog is
    // open.
    if (IsOpen()) Config::GetGameConfig().IsConfirmSaleHighRealityItem = !toggle->Value();
    SaleDialog::Close();
}

void UIConfirmSellGoldOverflowDialog::OnCreate()
{
    checkBoxToggle->onChange.Add<&UIConfirmSellGoldOverflowDialog::OnChangeConfirmToggleValue>(*this);
}

void UIConfirmSellGoldOverflowDialog::Setup(
    Action ok, Action cancel, std::uint32_t goldLimitCount, std::uint64_t goldOverflowCount)
{
    okAction = std::move(ok);
    cancelAction = std::move(cancel);
    goldLimitCountLabel->SetText(std::to_string(goldLimitCount));
    goldOverflowCountLabel->SetText(std::to_string(goldOverflowCount));
    checkBoxToggle->SetValue(false, false);
    // Called directly, so that OK starts disabled even if the box was already unticked.
    OnChangeConfirmToggleValue();
}

void UIConfirmSellGoldOverflowDialog::OnChangeConfirmToggleValue() { okButton->SetEnabled(checkBoxToggle->Value()); }

} // namespace yondel
