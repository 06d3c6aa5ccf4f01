#pragma once
#include "items/filters/ui_inventory_filter_base.h"

namespace yondel {

class UIEquipmentShopFilter : public FilterPanel<&InventoryFilterModel::EquipmentShop> {};

/// The filter panel for a shop tab that sells other things beside equipment.
class UIPremiumShopFilter : public FilterPanel<&InventoryFilterModel::PremiumShop> {
public:
    void OnClickOtherButton();

private:
    void Refresh() override;

    Field<Ref<UIButton>> otherButton{"otherButton"};
    Handlers<&UIPremiumShopFilter::OnClickOtherButton> handlers;
};

} // namespace yondel
