/*
 * Lets the player edit the auto-sell settings directly in the model, with a copy kept for undoing.
 * Opening takes the copy, rows and toggle change the model, and closing puts the copy back. Saving
 * therefore has to renew the copy as well as store the settings.
 */
#include "items/auto_sell/ui_auto_sell_setting_window.h"

#include "items/filters/save_question.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"

namespace yondel {

void UIAutoSellSettingRow::OnCreate()
{
    for (std::size_t place = 0; place < rarityButtons.size(); ++place) {
        rarityButtons[place]->onClick.Add(*this, [this, place] {
            AutoSellModel::Get().InvertAutoSellFlag(InfoAt(place));
            UpdateView();
        });
    }
}

AutoSellInfo UIAutoSellSettingRow::InfoAt(std::size_t place) const
{
    // Buttons start at rarity 1, so place 0 stands for rarity 1 and place 2 for rarity 3.
    return {static_cast<AutoSellCategory>(int{category}), static_cast<std::int32_t>(place + 1)};
}

void UIAutoSellSettingRow::UpdateView()
{
    for (std::size_t place = 0; place < rarityButtons.size(); ++place)
        GreyButton(rarityButtons[place], !AutoSellModel::Get().GetAutoSellFlag(InfoAt(place)));
}

void UIAutoSellSettingWindow::OnAppear()
{
    preSettings = AutoSellModel::Get().Settings;
    UpdateView();
}

// Runs after a save too, where the copy already equals the saved settings and nothing is lost.
void UIAutoSellSettingWindow::OnDisappear() { AutoSellModel::Get().Settings = preSettings; }

void UIAutoSellSettingWindow::Save()
{
    preSettings = AutoSellModel::Get().Settings;
    AutoSellModel::Get().Save();
}

void UIAutoSellSettingWindow::UpdateView()
{
    for (const auto& row : categoryRows) row->UpdateView();
    autoSellMessageDraw->SetValue(AutoSellModel::Get().Settings.IsShowAutoSellInfo, false);
}

void UIAutoSellSettingWindow::OnClickShowAutoSellInfo()
{
    AutoSellModel::Get().Settings.IsShowAutoSellInfo = autoSellMessageDraw->Value();
}

void UIAutoSellSettingWindow::OnClickResetButton()
{
    // The defaults tick no material and show the sale message; they are not stored until the
    // player saves.
    AutoSellModel::Get().Settings = {};
    UpdateView();
}

void UIAutoSellSettingWindow::OnClickOkButton()
{
    Save();
    Close();
}

void UIAutoSellSettingWindow::OnClickClose()
{
    CloseAfterSaveQuestion(*this, AutoSellModel::Get().Settings != preSettings, [this] { Save(); });
}

} // namespace yondel
