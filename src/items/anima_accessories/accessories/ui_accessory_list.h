/*
 * Declares the list of worn accessories and the cell for a single place. A cell knows nothing of
 * its neighbours: it forwards taps through callbacks from the list, which sets the marks on all
 * cells together. The list also implements the interface of the equipment lists, through which it
 * can be released or disabled from outside.
 */
#pragma once
#include "items/equipment/lists/basic_equipment_list_part.h"
#include "items/inventory/accessory_inventory.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAccessoryCommonInfo;

/// One of the places in which a character wears an accessory.
class UIAccessoryListCell : public YondelBehaviour {
public:
    /// Without `onChange` the change button is hidden.
    void Setup(const Shared<CharacterInventoryInfo>& wearer, std::size_t slot, std::function<void()> onChange,
        std::function<void()> onDisabler);
    // The two marks are independent; with both false the cell looks idle.
    void SetMarks(bool isSelecting, bool isCovered);

    void OnChangeButtonClicked() { SafeInvoke(onChangeSelected); }
    void OnDisablerClicked() { SafeInvoke(onDisablerClicked); }
    void OnAbilityLimitConfirmationClicked();

private:
    using This = UIAccessoryListCell;
    Field<Ref<UIAccessoryCommonInfo>> infoView{"infoView"};
    Field<Ref<SceneObject>> emptySymbol{"emptySymbol"}, selectingSymbol{"selectingSymbol"}, disabler{"disabler"},
        buttonAccessoryChange{"buttonAccessoryChange"};
    Handlers<&This::OnChangeButtonClicked, &This::OnDisablerClicked, &This::OnAbilityLimitConfirmationClicked> handlers;
    // Kept for the ability limit window, which needs the totals of the whole character and not
    // just this place.
    Shared<CharacterInventoryInfo> character;
    std::function<void()> onChangeSelected, onDisablerClicked;
};

/// The accessories that a character wears, below its equipment.
class UIAccessoryList : public UIView, public IUIBasicEquipmentList {
public:
    UIAccessoryList();
    void Setup(const Shared<CharacterInventoryInfo>& wearer, bool isOperability);
    void Release() override;
    void Disable() override;

private:
    // Leaving the screen ends a running choice and closes its window without reporting through
    // OnSelfReleased.
    void OnDisappear() override { Release(); }
    void OnChangeSlotSelected(std::size_t slot);
    void GiveUp();

    Field<Ref<UITable>> cellRoot{"cellRoot"};
    Field<Template<UIAccessoryListCell>> cellPrefab{"cellPrefab"};
    CellList<UIAccessoryListCell> cells;
    Shared<CharacterInventoryInfo> character;
    // True from the tap on a change button until the choice is released or the selection window
    // closes.
    bool isChoosing = false;
};

} // namespace yondel
