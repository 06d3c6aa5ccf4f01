/*
 * Declares the component that presents one selected facility with its name and the buttons acting
 * on it. Show takes the facility, its name and the yondel level, and the clicks arrive at the
 * methods listed in `handlers`. Of these, only the use click carries an index, because there can
 * be several use buttons. Their buttons, sprites, locks and labels are kept in four separate
 * lists.
 */
#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class FacilityObjectData;
class FacilitySelection;
class UINotificationBadgeController;

/// The name and the buttons of the selected facility.
class SelectedMenu final : public YondelBehaviour {
public:
    SelectedMenu();

    void Show(const FacilityObjectData& facility, const std::string& name, std::uint32_t yondelLevel);
    /// Enables or disables the buttons to use, move and store the facility, and the one for the warehouse.
    void SwitchButtonStatus(bool isEnabled);
    /// None if there is no such button.
    UIButton* GetSelectedMenuUseButton(std::size_t index) const;

    void OnSelectedMenuClickBuildUp();
    void OnSelectedMenuClickInfo();
    void OnSelectedMenuClickUse(int index);
    void OnSelectedMenuClickWarehouse();
    void OnSelectedMenuClickMove();
    void OnSelectedMenuClickStore();
    void OnSelectedMenuClickReplace();

    Field<Ref<UIButton>> SelectedMenuBuildUpButton{"SelectedMenuBuildUpButton"},
        SelectedMenuMoveButton{"SelectedMenuMoveButton"};

private:
    FacilitySelection& Selection() const;
    void ShowUseButton(const FacilityObjectData& facility, std::size_t index);

    Field<Ref<UILabel>> SelectedFacilityNameLabel{"SelectedFacilityNameLabel"};
    Field<Ref<SceneObject>> SelectedMenuBuildUpLockObject{"SelectedMenuBuildUpLockObject"};
    // The string is spelled "Buildup", unlike "BuildUp" in the neighbouring fields, so it must not
    // be derived from the member names.
    Field<Ref<UINotificationBadgeController>> buildUpBadge{"SelectedMenuBuildupButtonNotificationController"};
    Field<std::vector<Ref<UIButton>>> useButtons{"SelectedMenuUseButton"};
    Field<std::vector<Ref<UISprite>>> useSprites{"SelectedMenuUseButtonSprite"};
    Field<std::vector<Ref<SceneObject>>> useLocks{"SelectedMenuUseLockObject"};
    Field<std::vector<Ref<UILabel>>> useLabels{"SelectedFacilityButtonLabel"};
    Field<Ref<UIButton>> SelectedMenuStoreButton{"SelectedMenuStoreButton"},
        SelectedMenuWarehouseButton{"SelectedMenuWarehouseButton"};
    // A click method must be listed here as well as declared above; OnSelectedMenuClickUse is the
    // one that takes an int.
    Handlers<&SelectedMenu::OnSelectedMenuClickBuildUp, &SelectedMenu::OnSelectedMenuClickInfo,
        &SelectedMenu::OnSelectedMenuClickUse, &SelectedMenu::OnSelectedMenuClickWarehouse,
        &SelectedMenu::OnSelectedMenuClickMove, &SelectedMenu::OnSelectedMenuClickStore,
        &SelectedMenu::OnSelectedMenuClickReplace>
        handlers;
};

} // namespace yondel
