#pragma once
#include "items/equipment/auxiliary/ui_auxiliary_equipment_cells.h"
#include "ui/ui_view.h"

namespace yondel {

/// The places for auxiliary equipment in all items that a character wears. The player fills, empties and unlocks them.
class UIAuxiliaryEquipmentList : public UIView {
public:
    /// In auxiliary equipment mode a list of everything that fits stays open beside the page, until the player closes
    /// it.
    void Setup(const Shared<CharacterInventoryInfo>& character, bool isOperable, bool isAuxiliaryEquipmentMode,
        std::function<void()> onSelectListClose);
    void ApplyAuxiliaryEquipmentMode(bool isOn);

private:
    struct Place {
        std::uint32_t slot, index;
    };

    void OnAppear() override;
    void OnDisappear() override;
    void Show(Shared<CharacterInventoryInfo> character);
    void ShowEquippableAuxiliaryList();
    void SetSelectingIndex(std::optional<Place> place);

    void OnSelectIndex(Place place);
    void SelectEquipment(Place place);
    void OnEquipSelectListWindowClose();
    Routine ChangeEquipment(Place place, std::uint64_t itemCode);
    void UnlockIndex(std::uint32_t slot);
    Routine Unlock(AuxiliaryEquipmentUnlockIndexModel unlock);

    Field<Ref<UITable>> slotsTableRoot{"slotsTableRoot"};
    Field<Template<UIAuxiliaryEquipmentSlotCell>> slotCellTemplate{"slotCellTemplate"};

    CellList<UIAuxiliaryEquipmentSlotCell> slotCells;
    std::optional<AuxiliaryEquipmentModel> model;
    std::optional<Place> selecting; // the place for which the player is choosing an item
    Running request;
    bool isOperability = true, isShowAuxiliaryEquipmentMode = false;
    std::function<void()> onSelectListCloseButtonClicked;
};

} // namespace yondel
