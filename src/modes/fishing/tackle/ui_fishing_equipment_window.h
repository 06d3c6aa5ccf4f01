/*
 * Declares the tackle window and the cell it uses both for the two items in use and for the list.
 * The window hands each cell an item and a callback; the cell equips its item on a tap and calls
 * back, and the window then sets up the cells again.
 */
#pragma once
#include "masterdata/item_data.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

/// A rod or a bait. A tap equips it.
class UIFishingEquipmentCell final : public YondelBehaviour {
public:
    // isBait picks the mark, the possession count and the FishingMode setter that a later tap
    // uses, so it must match the item's table.
    void Setup(const IYondelItemData& item, bool isBait, std::function<void()> onChange);
    void OnClickEquipment();

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UILabel>> labelName{"labelName"}, labelInfo{"labelInfo"};
    Field<Ref<SceneObject>> rodMark{"rodMark"}, baitMark{"baitMark"};
    Handlers<&UIFishingEquipmentCell::OnClickEquipment> handlers;

    std::uint64_t code = 0;
    bool showsBait = false;
    // Replaced by Setup, which this very callback can reach through the window's Refresh.
    std::function<void()> changeEquipmentAction;
};

/// The rod and the bait in use, and the player's other ones.
class UIFishingEquipmentWindow final : public FieldWindow {
public:
    enum class EquipmentType { Rod, Bait };

    void SetUp(EquipmentType type, std::function<void()> onChange);
    void OnClickEquipmentRod() { ChangeTab(EquipmentType::Rod); }
    void OnClickEquipmentBait() { ChangeTab(EquipmentType::Bait); }
    void OnClickClose() override;

private:
    void ChangeTab(EquipmentType type);
    void Refresh();

    Field<Ref<UITable>> table{"table"};
    Field<Template<UIFishingEquipmentCell>> cellBase{"cellBase"};
    Field<Ref<UIFishingEquipmentCell>> equipmentCellRod{"equipmentCellRod"}, equipmentCellBait{"equipmentCellBait"};
    Field<Ref<SceneObject>> objNotItemLeft{"objNotItemLeft"}, objNotItemBait{"objNotItemBait"},
        objLightEquipmentRod{"objLightEquipmentRod"}, objLightEquipmentBait{"objLightEquipmentBait"};
    Field<Ref<UILabel>> labelEquipmentTitle{"labelEquipmentTitle"};
    Handlers<&UIFishingEquipmentWindow::OnClickEquipmentRod, &UIFishingEquipmentWindow::OnClickEquipmentBait> handlers;

    // Read by Refresh to pick the title, the light and the table for the list.
    EquipmentType equipmentType = EquipmentType::Rod;
    std::function<void()> changeEquipmentAction;
    CellList<UIFishingEquipmentCell> cells;
};

} // namespace yondel
