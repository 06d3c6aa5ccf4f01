#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

class HoldPressButton;
class UIYondelPartsController;

/// The buttons for turning and moving the part that is being placed.
class UIYondelPartsEdit final : public YondelBehaviour {
public:
    UIYondelPartsEdit();
    void Set(UIYondelPartsController& controller);

    /// Switches to the next axis.
    void OnClickModeChange();
    void OnClickLeft() { Turn(rotationStep); }
    void OnClickRight() { Turn(-rotationStep); }
    void OnClickUpMove() { Nudge(upAxis); }
    void OnClickDownMove() { Nudge(-upAxis); }
    void OnClickLeftMove() { Nudge(-rightAxis); }
    void OnClickRightMove() { Nudge(rightAxis); }
    /// Toggles whether parts align with the surface that they are put on. The setting is stored on the device.
    void SwitchIsAllowedRotatePartsOnMove();

private:
    using This = UIYondelPartsEdit;
    void OnCreate() override;
    void ChangeView();
    void Turn(float degrees);
    void Nudge(Vec3 direction);

    Field<std::vector<Ref<SceneObject>>> rotateAreas{"rotateAreas"}; // one for each axis
    Field<Ref<HoldPressButton>> leftButton{"leftButton"}, rightButton{"rightButton"};
    Field<Ref<UIToggle>> rotateOnMoveToggle{"rotateOnMoveToggle"};
    Field<float> rotationStep{"rotationStep", 5};
    Handlers<&This::OnClickModeChange, &This::OnClickUpMove, &This::OnClickDownMove, &This::OnClickLeftMove,
        &This::OnClickRightMove, &This::SwitchIsAllowedRotatePartsOnMove>
        handlers;
    Ref<UIYondelPartsController> partsController;
};

} // namespace yondel
