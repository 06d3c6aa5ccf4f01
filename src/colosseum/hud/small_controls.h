#pragma once
#include "colosseum/battle/colosseum_timer.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Loses bars while the server doesn't answer.
class UIColosseumAntenna final : public YondelBehaviour {
public:
    UIColosseumAntenna();

private:
    void OnUpdate() override;
    void ShowBars();

    Field<std::vector<Ref<SceneObject>>> bars{"bars"};
    ColosseumTimer timer;
    float noResponseTime = 0;
};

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

/// Blinks from when the player's yondel is about to fall.
class UIColosseumYondelCrisisNotification final : public YondelBehaviour {
public:
    void InitializeUI();

private:
    Field<Ref<SceneObject>> widget{"widget"};
    Field<int> percentageActivate{"percentageActivate", 30};
};

/// How fast a replay runs.
class UIColosseumBattleSpeedContoroller final : public YondelBehaviour {
public:
    UIColosseumBattleSpeedContoroller(); // where the classes of its widgets are known
    void OnClickSpeedButton();
    void OnClickPlayPauseButton();

private:
    void OnEnable() override { PlaySpeedUpdate(); }
    void OnDisable() override;
    void PlaySpeedUpdate();

    using Self = UIColosseumBattleSpeedContoroller;
    Field<Ref<UILabel>> battleSpeedLabel{"battleSpeedLabel"};
    Field<Ref<SceneObject>> pauseButtonSprite{"pauseButtonSprite"};
    Handlers<&Self::OnClickSpeedButton, &Self::OnClickPlayPauseButton> handlers;
    std::size_t nowPlaySpeed = 1;
    bool isPlay = true;
};

/// The controls of a replay, which a tap brings up for a few seconds.
class UIColosseumFadeUI final : public YondelBehaviour {
public:
    void Initialize();

private:
    Routine ShowForAWhile();

    Running showing;
};

} // namespace yondel
