#pragma once
#include "core/shared.h"
#include "items/inventory/item_inventory_info.h"
#include "items/libraries/habitat_list.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

/// The details of a stacked item, beside the grid of the advanced inventory: where to find more of it, and what to do
/// with it.
class UIMaterialDetailWindow : public UIView {
public:
    UIMaterialDetailWindow();
    void SetupByStackItemId(const Shared<StackItemInventoryInfo>& info);
    /// The text that names the story that gives this evolution item; empty for other items.
    static std::string GetEvolutionItemInfoText(std::uint64_t itemCode);

    void OnClickUseItem();
    void OnClickSellItem();
    void OnClickMergeItem();
    void OnTapGenerateItem();
    void OnClickRequestItemToGuild();
    void OnClickEquipmentSmithing();

private:
    void OnAppear() override;
    void UpdateOwnedCountLabel();
    void ShowButtons(const StackItem& item);
    void ShowPlaces(const StackItem& item);

    Field<Ref<UIItemDataIcon>> uiIcon{"uiIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, detailMessage{"detailMessage"},
        stackCountLabel{"stackCountLabel"};
    Field<Ref<SceneObject>> placeRootObject{"placeRootObject"}, noWarppointObject{"noWarppointObject"};
    Field<Ref<UITable>> cellTable{"cellTable"};
    Field<Template<UIMaterialLibraryHabitatWarpPoint>> habitatCell{"habitatCell"};
    Field<Ref<UILabel>> evolutionItemInfoLabel{"evolutionItemInfoLabel"};
    Field<Ref<UIButton>> useItemButton{"useItemButton"}, mergeItemButton{"mergeItemButton"},
        generateItemButton{"generateItemButton"}, requestItemButton{"requestItemButton"},
        equipmentSmithingButton{"equipmentSmithingButton"}, sellItemButton{"sellItemButton"};
    Handlers<&UIMaterialDetailWindow::OnClickUseItem, &UIMaterialDetailWindow::OnClickSellItem,
        &UIMaterialDetailWindow::OnClickMergeItem, &UIMaterialDetailWindow::OnTapGenerateItem,
        &UIMaterialDetailWindow::OnClickRequestItemToGuild, &UIMaterialDetailWindow::OnClickEquipmentSmithing>
        handlers;

    Shared<StackItemInventoryInfo> itemInfo;
    HabitatList habitats;
    PointShopPurchase purchase;
};

} // namespace yondel
