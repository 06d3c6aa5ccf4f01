#pragma once
#include "shop/shop_tab_line_up_item_info.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIRemainingTime;
class UIShopItemCell;

/// The shop of the travelling salesman.
class UIListingShopWindow : public FieldWindow {
public:
    static void OpenWindow();
    void SetUp();

private:
    void OnAppear() override;
    void ShowItems();
    void BuyItem(const ShopTabLineUpItemData& offer, std::uint32_t count);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, descriptionLabel{"descriptionLabel"},
        limitTimeLabel{"limitTimeLabel"};
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    Field<Template<UIShopItemCell>> baseShopItemCell{"baseShopItemCell"};
    Field<Ref<SceneObject>> itemEmptyObj{"itemEmptyObj"};

    CarouselList<UIShopItemCell, ShopTabLineUpItemInfo> itemCells;
};

/// Opens when the travelling salesman has both a shop and a lottery: the player chooses one.
class UIRazuzShopWindow : public FieldWindow {
public:
    void OnClickGacha();
    void OnClickListingShop();

private:
    Handlers<&UIRazuzShopWindow::OnClickGacha, &UIRazuzShopWindow::OnClickListingShop> handlers;
};

} // namespace yondel
