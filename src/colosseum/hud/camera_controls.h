#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

#include "engine/ui/ui_progress_bar.h"

namespace yondel {

/// The buttons that change the camera's view, put it back, and keep touches from moving it.
class UIColosseumCameraChangeController final : public YondelBehaviour {
public:
    UIColosseumCameraChangeController(); // where the classes of its widgets are known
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
    UIColosseumBattleButtonController(); // where the classes of its widgets are known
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
