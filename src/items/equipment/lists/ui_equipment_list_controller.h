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

/// The equipment page of the character window: three lists, of which one is seen.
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
    /// Whether all that would fit is listed beside the auxiliary places.
    void SwitchAuxiliaryEquipmentMode();
    void OnEquipmentInventoryButtonClicked();

    // For the tutorials.
    UIBasicEquipmentList& GetBasicEquipmentList() const;
    UIStandardEquipmentList& GetStandardEquipmentList() const;
    UIAccessoryList& GetAccessoryList() const;
    /// Of the list of candidates; none while that isn't open.
    static UIEquipmentSelectCell* GetEquipSelectCell(std::size_t index);

private:
    void OnAppear() override;
    void OnDisappear() override;

    Field<Ref<UIBasicEquipmentList>> basicList{"basicList"};
    Field<Ref<UIAuxiliaryEquipmentList>> auxiliaryList{"auxiliaryList"};
    Field<Ref<UIDisplayEquipmentList>> displayList{"displayList"};
    Field<std::vector<Ref<SceneObject>>> listMarks{"listMarks"}; // on the buttons, by DisplayListType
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
    bool isShowEquipmentInventory = false; // from there the player comes back to the list that he left
};

} // namespace yondel
