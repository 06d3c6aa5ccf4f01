#pragma once
#include "items/auto_sell/auto_sell_model.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The rarities of one category of materials, of which the player ticks those that are to be sold.
class UIAutoSellSettingRow : public YondelBehaviour {
public:
    void UpdateView();
    void OnCreate() override;

private:
    AutoSellInfo InfoAt(std::size_t place) const;

    Field<int> category{"category"};                                  // an AutoSellCategory
    Field<std::vector<Ref<UIButton>>> rarityButtons{"rarityButtons"}; // from one star on
};

/// What the player changes here counts while the window is open, and afterwards when he saves it.
class UIAutoSellSettingWindow : public FieldWindow {
public:
    void OnClickResetButton();
    void OnClickOkButton();
    void OnClickClose() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    void Save();
    void OnClickShowAutoSellInfo();
    void UpdateView();

    Field<std::vector<Ref<UIAutoSellSettingRow>>> categoryRows{"categoryRows"};
    Field<Ref<UIToggle>> autoSellMessageDraw{"autoSellMessageDraw"};
    Handlers<&UIAutoSellSettingWindow::OnClickResetButton, &UIAutoSellSettingWindow::OnClickOkButton,
        &UIAutoSellSettingWindow::OnClickShowAutoSellInfo>
        handlers;

    AutoSellSettings preSettings;
};

} // namespace yondel
