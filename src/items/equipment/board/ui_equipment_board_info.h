#pragma once
#include "items/equipment/equipment_inventory_info.h"
#include "items/spending/requirement_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIEquipCell;

/// The panel beside a board that is a 3D model: the item, and either the runes that its closed slots need or those that
/// the player has.
class UIEquipmentBoardInfo : public WindowBase {
public:
    using Equipment = Shared<EquipmentInventoryInfo>;

    void Setup(const Equipment& equipInfo);
    /// Shows the stats that the item would have with this board.
    void UpdateStatus(const Equipment& equipInfo, const EquipmentBoardInfo& newEquipmentBoardInfo);
    void SetMaxLevelLabel(std::uint32_t maxLevel);
    void OnClickItemButton();

    WindowTag GetTags() const override { return WindowTag::Field; }

private:
    void OnAppear() override { SetCharacterWindowAlpha(0); }
    void OnDisappear() override { SetCharacterWindowAlpha(1); }
    static void SetCharacterWindowAlpha(float alpha);
    void SetMaterialCell();

    Field<Ref<UIEquipCell>> equipCell{"equipCell"};
    Field<Ref<UITable>> materialCellTable{"materialCellTable"};
    Field<Template<UIMaterialCell>> materialCellBase{"materialCellBase"};
    Field<Ref<UILabel>> itemButtonTitleLabel{"itemButtonTitleLabel"}, levelLabel{"levelLabel"},
        nowLevelLabel{"nowLevelLabel"}, maxLevelLabel{"maxLevelLabel"};
    Handlers<&UIEquipmentBoardInfo::OnClickItemButton> handlers;

    Equipment EquipInfo;
    CellList<UIMaterialCell> materialCells;
    bool showOwnerdItem = false;
};

} // namespace yondel
