#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

/// The buttons that switch the camera's view, reset it, and lock it against touches.
class UIColosseumCameraChangeController final : public YondelBehaviour {
public:
    UIColosseumCameraChangeController(); // defined where its widgets' classes are complete
    void OnClickCameraChange();
    void InitializeCameraConfiguration();
    void OnClickFumbleGuard();

private:
    void OnStart() override { Show(); }
    void Show();

    using Self = UIColosseumCameraChangeController;
    Field<Ref<UILabel>> buttonLabel{"buttonLabel"};
    Field<Ref<SceneObject>> objFumbleGuardOn{"objFumbleGuardOn"};
    Handlers<&Self::OnClickCameraChange, &Self::InitializeCameraConfiguration, &Self::OnClickFumbleGuard> handlers;
};

/// For developers: the camera's height and angle.
class UIColosseumBattleButtonController final : public YondelBehaviour {
public:
    UIColosseumBattleButtonController(); // defined where its widgets' classes are complete
    void OnClickCameraInitializeButton();
    void OnPositionSlider();
    void OnAngleSlider();

private:
    using Self = UIColosseumBattleButtonController;
    Field<Ref<UISlider>> positionSlider{"positionSlider"}, angleSlider{"angleSlider"};
    Field<Ref<UILabel>> positionLabel{"positionLabel"}, angleLabel{"angleLabel"};
    Handlers<&Self::OnClickCameraInitializeButton, &Self::OnPositionSlider, &Self::OnAngleSlider> handlers;
};

} // namespace yondel
