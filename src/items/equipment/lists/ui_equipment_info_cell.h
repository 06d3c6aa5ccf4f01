#pragma once
#include "items/equipment/lists/ui_equip_cell.h"

namespace yondel {

/// An item that a character wears, with buttons to replace and strengthen it. Beside each stat stands what auxiliary
/// equipment adds.
class UIEquipmentInfoCell : public UIEquipCell {
public:
    static constexpr std::uint64_t EquipmentTrainingFacilityID = 22200180001;

    void SetUp(const Equipment& equipment, const Character& wearer, std::uint8_t equipSlot) override;
    /// Hides the buttons, for a character that the player can only look at.
    void SetButtonActive(bool active);
    /// Covers this cell while the player changes something else.
    void BlockFilterOn();
    void ResetFilter();

    std::function<void()> onTapBlockFilter, onTapStrengthenEquipment;
    void OnClickChangeEquipment() override;
    void OnClickEquipmentBoard();
    void OnClickTrainingButton();
    void OnClickBlockFilter() { SafeInvoke(onTapBlockFilter); }

    UIButton* GetChangeEquipmentButton() const { return changeEquipmentButton.Get(); }
    UIButton* GetStrengthenButton() const { return strengthenEquipmenButton.Get(); }

private:
    void OnAppear() override;
    void ShowAuxiliaryBonus();
    void ShowAwakeGauge();
    void ShowTrainingButton(bool isAvailable);
    void UpdateNotificationBadge();

    Field<Ref<SceneObject>> selectFilter{"selectFilter"}, awakeGaugeObj{"awakeGaugeObj"};
    Field<Ref<SceneObject>> buttonsRoot{"buttonsRoot"}; // only used by layouts
    Field<Ref<UIButton>> blockFilter{"blockFilter"}, changeEquipmentButton{"changeEquipmentButton"},
        strengthenEquipmenButton{"strengthenEquipmenButton"}, trainingButton{"trainingButton"},
        disableTrainingButton{"disableTrainingButton"};
    Field<Ref<UINotificationBadgeController>> notificationBadgeController{"notificationBadgeController"};
    Field<Ref<UIProgressBar>> awakeGaugeSlider{"awakeGaugeSlider"};
    Handlers<&UIEquipmentInfoCell::OnClickEquipmentBoard, &UIEquipmentInfoCell::OnClickTrainingButton,
        &UIEquipmentInfoCell::OnClickBlockFilter>
        ownHandlers;

    bool isOperable = true;
};

} // namespace yondel
