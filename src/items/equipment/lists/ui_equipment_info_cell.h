#pragma once
#include "items/equipment/lists/ui_equip_cell.h"

namespace yondel {

/// An item that a character wears, with the ways to change it and to make it stronger. What its auxiliary equipment
/// adds stands beside its stats.
class UIEquipmentInfoCell : public UIEquipCell {
public:
    static constexpr std::uint64_t EquipmentTrainingFacilityID = 22200180001;

    void SetUp(const Equipment& equipment, const Character& wearer, std::uint8_t equipSlot) override;
    /// Off for a character that is only looked at.
    void SetButtonActive(bool active);
    /// While something else is being changed.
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
    Field<Ref<SceneObject>> buttonsRoot{"buttonsRoot"}; // only the layout needs it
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
