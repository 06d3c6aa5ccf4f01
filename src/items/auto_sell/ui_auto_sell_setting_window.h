#pragma once
#include "items/auto_sell/auto_sell_model.h"
#include "ui/forward.h"
#include "ui/window/field_window.h"

namespace yondel {

/// One category of materials. The player ticks the rarities that are to be sold.
class UIAutoSellSettingRow : public YondelBehaviour {
public:
    void UpdateView();
    void OnCreate() override;

private:
    AutoSellInfo InfoAt(std::size_t place) const;

    Field<int> category{"category"};                                  // an AutoSellCategory
    Field<std::vector<Ref<UIButton>>> rarityButtons{"rarityButtons"}; // from rarity 1 on
};

/// The player's changes take effect while the window is open; they are kept only when they are saved.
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
