#pragma once
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UILevelUpMaterialInfoCell;

/// Lists the player's gold items when they lack gold. They choose how many to sell.
class UISellGoldItemWindow : public FieldWindow {
public:
    static void OpenSellGoldItemWindow(std::uint64_t missingGold);

    void Setup(std::uint64_t requiredGold);
    void OnClickSell();
    void OnClickBuyGold();

private:
    void OnAppear() override;
    void ShowItems();
    void ShowSum();
    std::uint64_t GoldSum() const;
    void SellItems();
    void OnSold(std::uint32_t result);

    Field<Ref<UITable>> table{"table"};
    Field<Template<UILevelUpMaterialInfoCell>> cellTemplate{"cellTemplate"};
    Field<Ref<UIButton>> sellGoldButton{"sellGoldButton"};
    Field<Ref<UILabel>> sellGoldLabel{"sellGoldLabel"}, requiredGoldLabel{"requiredGoldLabel"};
    Field<Ref<UILabel>> limitWarningLabel{"limitWarningLabel"};
    Handlers<&UISellGoldItemWindow::OnClickSell, &UISellGoldItemWindow::OnClickBuyGold> handlers;

    CellList<UILevelUpMaterialInfoCell> cells;
    int unanswered = 0; // sales without a reply so far
    std::optional<std::uint32_t> refusal;
};

} // namespace yondel
