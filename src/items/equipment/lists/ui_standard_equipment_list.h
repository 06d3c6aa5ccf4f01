#pragma once
#include "items/equipment/lists/basic_equipment_list_part.h"
#include "items/equipment/lists/ui_equipment_info_cell.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A character's main and sub equipment, with buttons to replace and strengthen them.
class UIStandardEquipmentList : public UIView, public IUIBasicEquipmentList {
public:
    void Setup(const Shared<CharacterInventoryInfo>& character, bool isOperable);
    void Release() override;
    void Disable() override;

    /// None for an index beyond the end.
    UIEquipmentInfoCell* GetEquipInfoCell(std::size_t index) const
    {
        return index < cells.size() ? &cells[index] : nullptr;
    }
    UIEquipmentInfoCell* GetEquipmentInfoCell() const { return GetEquipInfoCell(0); }

private:
    void OnAppear() override;
    void OnDisappear() override { Release(); }
    void ShowEquipSelectListArea(UIEquipCell& cell);
    void ShowEquipLimitBreakMaterialListArea(UIEquipCell& cell);
    void OnSelectListClosed();
    void OnTapBlockFilter();
    /// Covers all cells but the selected one.
    void SetBlockFilter(const UIEquipCell* selected);
    void ResetCellsFilter();

    Field<Ref<UITable>> cellRoot{"cellRoot"};
    Field<Template<UIEquipmentInfoCell>> equipmentInfoCellBase{"equipmentInfoCellBase"};

    CellList<UIEquipmentInfoCell> cells;
    Shared<CharacterInventoryInfo> characterInfo;
    bool isOperability = true;
};

} // namespace yondel
