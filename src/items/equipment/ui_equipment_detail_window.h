/*
 * Declares the view for a single EquipmentInventoryInfo. Initialize has to run before the sell and
 * merge handlers, because they read the piece that it stores. The two private setup methods are
 * steps of Initialize and receive the master data of that same piece.
 */
#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/equipment/ui_equipment_stat_row.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

// Declared only, which is why the constructor is defined in the source file.
class UIEquipSmithingSelectMaterialTypeCell;
class UISkillInfoCell;

/// The details of a piece of equipment, beside the grid of the advanced inventory.
class UIEquipmentDetailWindow : public UIView {
public:
    UIEquipmentDetailWindow();
    void Initialize(const Shared<EquipmentInventoryInfo>& equipment);

    void OpenEquipmentSmithingWindow();
    void OnClickSellItem();
    void OnClickMergeItem();

private:
    void SetUpSmithingMaterials(const ItemData& item);
    void SetUpButtons(const ItemData& item);

    Field<Ref<UIItemDataIcon>> itemIcon{"itemIcon"};
    Field<Ref<UILabel>> itemNameLabel{"itemNameLabel"}, itemDescription{"itemDescription"}, itemCount{"itemCount"},
        noSkill{"noSkill"};
    Field<StatRows> statRows{"statRows"};
    Field<Ref<UIButton>> createEquipmentButton{"createEquipmentButton"}, sellItemButton{"sellItemButton"},
        mergeItemButton{"mergeItemButton"};
    // Exactly one of the first two is active after Initialize. The third is likewise the opposite
    // of mergeItemButton.
    Field<Ref<SceneObject>> smithingObj{"smithingObj"}, cantSmitingObj{"cantSmitingObj"},
        notSynthesizableObj{"notSynthesizableObj"};
    Field<std::vector<Ref<UIEquipSmithingSelectMaterialTypeCell>>> smithingMaterialTypeCells{
        "smithingMaterialTypeCells"};
    Field<Ref<UITable>> skillGrid{"skillGrid"};
    Field<Template<UISkillInfoCell>> skillInfoCellTemplate{"skillInfoCellTemplate"};
    Handlers<&UIEquipmentDetailWindow::OpenEquipmentSmithingWindow, &UIEquipmentDetailWindow::OnClickSellItem,
        &UIEquipmentDetailWindow::OnClickMergeItem>
        handlers;

    // The piece last given to Initialize; the sell and merge handlers act on it.
    Shared<EquipmentInventoryInfo> itemInfo;
    CellList<UISkillInfoCell> skillCells;
};

} // namespace yondel
