#pragma once
#include "items/filters/inventory_filter_model.h"
#include "ui/window/field_window.h"

#include "engine/object_template.h"

#include <map>

namespace yondel {

class UIInventoryFilterBase;

/// Shows the panel for one type of filter.
class UIInventoryFilterWindow : public FieldWindow {
public:
    using FilterType = InventoryFilterModel::FilterType;

    /// `onClose` is called whether or not the player has changed the filter.
    static void Open(FilterType type, std::function<void()> onClose);
    using FieldWindow::Open;

    /// Closes at once for a type that has no panel.
    void Setup(FilterType type);
    void OnClickOK();
    void OnClickReset();
    void OnClickClose() override;

private:
    Template<UIInventoryFilterBase> TemplateOf(FilterType type) const;

    Field<Ref<SceneObject>> filterContainer{"filterContainer"};
    Field<Template<UIInventoryFilterBase>> materialFilter{"materialFilter"}, equipmentFilter{"equipmentFilter"},
        animaFilter{"animaFilter"}, yondelPartsFilter{"yondelPartsFilter"}, equipmentShopFilter{"equipmentShopFilter"},
        premiumShopFilter{"premiumShopFilter"};
    Handlers<&UIInventoryFilterWindow::OnClickOK, &UIInventoryFilterWindow::OnClickReset> handlers;

    std::map<FilterType, Ref<UIInventoryFilterBase>> panels; // each made when it is first needed
    Ref<UIInventoryFilterBase> currentFilter;
};

} // namespace yondel
