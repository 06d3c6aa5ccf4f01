#pragma once
#include "core/shared.h"
#include "ui/forward.h"
#include "ui/ui_view.h"

namespace yondel {

class CharacterInventoryInfo;
class UIAccessoryList;
class UIAuxiliaryEquipmentList;
class UIBasicEquipmentList;
class UIDisplayEquipmentList;
class UIEquipmentSelectCell;
class UIStandardEquipmentList;

/// The equipment page of the character window: one of three lists is visible.
class UIEquipmentListController : public UIView {
public:
    enum class DisplayListType { Basic, Auxiliary, Display };

    UIEquipmentListController();
    void Initialize(const Shared<CharacterInventoryInfo>& character, bool isOperable);
    void SwitchList(DisplayListType type);
    void SwitchToBasicEquipmentList() { SwitchList(DisplayListType::Basic); }
    void OnSwitchBasicEquipmentListClicked() { SwitchToBasicEquipmentList(); }
    void OnSwitchAuxiliaryEquipmentListClicked() { SwitchList(DisplayListType::Auxiliary); }
    void OnSwitchDisplayEquipmentListClicked() { SwitchList(DisplayListType::Display); }
    /// Shows or hides the list of all items that fit into the places for auxiliary equipment.
    void SwitchAuxiliaryEquipmentMode();
    void OnEquipmentInventoryButtonClicked();

    // Used by the tutorials.
    UIBasicEquipmentList& GetBasicEquipmentList() const;
    UIStandardEquipmentList& GetStandardEquipmentList() const;
    UIAccessoryList& GetAccessoryList() const;
    /// A cell of the window in which the player chooses equipment; none while it isn't open.
    static UIEquipmentSelectCell* GetEquipSelectCell(std::size_t index);

private:
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<UIBasicEquipmentList>> basicList{"basicList"};
    Field<Ref<UIAuxiliaryEquipmentList>> auxiliaryList{"auxiliaryList"};
    Field<Ref<UIDisplayEquipmentList>> displayList{"displayList"};
    Field<std::vector<Ref<SceneObject>>> listMarks{"listMarks"}; // the marks on the buttons, by DisplayListType
    Field<Ref<SceneObject>> selectedAuxiliaryListMark{"selectedAuxiliaryListMark"};
    Field<Ref<UIButton>> switchDisplayEquipmentViewButton{"switchDisplayEquipmentViewButton"};
    Handlers<&UIEquipmentListController::OnSwitchBasicEquipmentListClicked,
        &UIEquipmentListController::OnSwitchAuxiliaryEquipmentListClicked,
        &UIEquipmentListController::OnSwitchDisplayEquipmentListClicked,
        &UIEquipmentListController::OnEquipmentInventoryButtonClicked>
        handlers;
    Handler<&UIEquipmentListController::SwitchAuxiliaryEquipmentMode> switchMode{
        "OnSwitchAuxiliaryEquipmentModeButtonClicked"};

    Shared<CharacterInventoryInfo> characterInventoryInfo;
    DisplayListType selectType = DisplayListType::Basic;
    bool isOperability = true, isShowAuxiliaryEquipmentMode = false;
    bool isShowEquipmentInventory = false; // the player has gone to the inventory, and will return to this list
};

} // namespace yondel
