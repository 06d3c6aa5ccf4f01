/*
 * Declares two nested cells: the outer one stands for a worn item and holds a list of inner ones
 * for its places. A click goes from the inner cell through its stored callback to the handler that
 * the outer cell was given. The cells do not remember which place is selected; the caller does.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "items/equipment/auxiliary/auxiliary_equipment_model.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// A place for auxiliary equipment: locked, empty, or with an item.
class UIAuxiliaryEquipmentIndexCell : public YondelBehaviour {
public:
    // Replaces the callback of an earlier fill but leaves the selection mark as it was, so the
    // caller must set that afterwards.
    void Setup(const AuxiliaryEquipmentIndexModel& model, std::function<void()> onSelect);
    void SetSelecting(bool isSelecting) { UIUtility::SetActive(SelectingSymbol, isSelecting); }
    void OnClickIndex() { SafeInvoke(onSelectIndex); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<SceneObject>> activeSymbol{"activeSymbol"}, deactiveSymbol{"deactiveSymbol"},
        SelectingSymbol{"SelectingSymbol"};
    Handlers<&UIAuxiliaryEquipmentIndexCell::OnClickIndex> handlers;

    std::function<void()> onSelectIndex;
};

/// A worn item with its places for auxiliary equipment.
class UIAuxiliaryEquipmentSlotCell : public YondelBehaviour {
public:
    using SelectIndexEventHandler = std::function<void(std::uint32_t)>;
    void Setup(
        Row<ItemData> worn, const AuxiliaryEquipmentSlotModel& model, const SelectIndexEventHandler& onSelectIndex);
    // Reaches only the cells that the last Setup made.
    void SetSelectingIndex(std::optional<std::uint32_t> selectIndex);

private:
    Field<Ref<UILabel>> wornNameLabel{"wornNameLabel"};
    Field<Ref<UITable>> indexCellsRoot{"indexCellsRoot"};
    Field<Template<UIAuxiliaryEquipmentIndexCell>> indexCellTemplate{"indexCellTemplate"};

    CellList<UIAuxiliaryEquipmentIndexCell> indexCells;
};

} // namespace yondel
