/*
 * Independent controls for the battle screen and for replays. The antenna collects the server's
 * silence between two redraws and turns it into missing bars. The camera classes change the
 * current camera, if there is one, and display what it then holds. The crisis notice reacts to
 * changes of HP, while the replay classes steer the scene's time scale and bring up their panel on
 * a tap.
 */
#include "colosseum/hud/small_controls.h"

#include "colosseum/battle/colosseum_battle.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "input_sound/input/input_control.h"
#include "net/network_manager.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/tween.h"

namespace yondel {

namespace {

// Both limits have to be exceeded: exactly 10 seconds costs no bar, and exactly 20 costs only one.
constexpr float poorSeconds = 10, badSeconds = 20;
constexpr std::array playSpeed = {0.5f, 1.0f, 2.0f, 4.0f};

} // namespace

UIColosseumAntenna::UIColosseumAntenna()
    : timer(
          3, 0.5f, [this] { ShowBars(); },
          [this](float) {
              const auto& network = NetworkManager::GetInstance();
              // Once a sample exceeds 10 seconds it is kept until ShowBars takes it, so an answer
              // in between doesn't wipe out the silence. Sampling then starts again, and a silence
              // that has meanwhile passed 20 seconds is seen in full.
              if (network && noResponseTime <= poorSeconds) noResponseTime = network->serverTime.NoResponseTime();
          })
{
}

void UIColosseumAntenna::OnUpdate() { timer.OnUpdate(object.GetScene().time.delta); }

void UIColosseumAntenna::ShowBars()
{
    // Taking the value resets it, so each redraw judges only the samples since the last one.
    const float silence = std::exchange(noResponseTime, 0);
    const std::size_t lost = silence > badSeconds ? 2 : silence > poorSeconds ? 1 : 0;
    // Bars go from the end of the list. With three bars and one lost, index 2 fails the test and 0
    // and 1 stay.
    for (std::size_t i = 0; i < bars.size(); ++i) UIUtility::SetActive(bars[i], i + lost < bars.size());
}

UIColosseumCameraChangeController::UIColosseumCameraChangeController() = default;

void UIColosseumCameraChangeController::OnClickCameraChange()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->ChangeCameraType();
    // Has to follow the change, because the label is read back from the camera.
    Show();
}

void UIColosseumCameraChangeController::InitializeCameraConfiguration()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->ResetPositionAndDepth();
}

void UIColosseumCameraChangeController::OnClickFumbleGuard()
{
    if (auto* camera = ColosseumCameraControl::Current()) camera->IsFumbleGuard = !camera->IsFumbleGuard;
    Show();
}

void UIColosseumCameraChangeController::Show()
{
    using enum ColosseumCameraControl::CameraType;
    const auto* camera = ColosseumCameraControl::Current();
    // Without a camera, the label and the mark keep what they last showed.
    if (!camera) return;
    UIUtility::SetLabelText(
        buttonLabel, camera->cameraType == TopView
                         ? TextOf("DIC_COLOSSEUM_CAMERA_TOP")
                         : TextOf("DIC_COLOSSEUM_CAMERA") + (camera->cameraType == PlayerCamera ? "１" : "２"));
    UIUtility::SetActive(objFumbleGuardOn, camera->IsFumbleGuard);
}

UIColosseumBattleButtonController::UIColosseumBattleButtonController() = default;

void UIColosseumBattleButtonController::OnClickCameraInitializeButton()
{
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    camera->VerticalAngle = 30;
    // Clears the whole offset, sideways shifts included, whereas the slider sets only its height.
    camera->CameraTargetMoveTo = Vec3(0);
}

void UIColosseumBattleButtonController::OnPositionSlider()
{
    constexpr float cameraMaxHeight = 30;
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    // A slider value of 0.25 gives a height of 7.5.
    camera->CameraTargetMoveTo.y = positionSlider->Value() * cameraMaxHeight;
    UIUtility::SetLabelText(positionLabel, Format("{0:f1}", camera->CameraTargetMoveTo.y));
}

void UIColosseumBattleButtonController::OnAngleSlider()
{
    constexpr float cameraMaxAngle = 80;
    auto* camera = ColosseumCameraControl::Current();
    if (!camera) return;
    camera->VerticalAngle = angleSlider->Value() * cameraMaxAngle;
    // The cast cuts the fraction off rather than rounding: 26.9 is shown as 26.
    UIUtility::SetLabelText(angleLabel, std::to_string(static_cast<int>(camera->VerticalAngle)));
}

void UIColosseumYondelCrisisNotification::InitializeUI()
{
    const ColosseumBattle& battle = ColosseumBattle::Get();
    BattleObjectData* yondel = battle.RootInventoryController.GetYondel(battle.IDAndFlag.TeamID);
    // Without a yondel for the team, nothing is registered and the notice stays as it is.
    if (!yondel) return;
    // The event belongs to the yondel itself, so the captured pointer is good whenever the event
    // fires. HP is looked at only on a change, not at registration.
    yondel->OnChangeHP.Add(*this, [this, yondel] {
        // Exactly the limit counts as well. This handler only switches the notice on; recovery
        // doesn't switch it off here.
        if (yondel->PercentageHP() <= percentageActivate) widget->SetActive(true);
    });
}

UIColosseumBattleSpeedContoroller::UIColosseumBattleSpeedContoroller() = default;

void UIColosseumBattleSpeedContoroller::OnClickSpeedButton()
{
    // The remainder wraps the last step round to the first, so 4 is followed by 0.5.
    if (isPlay) nowPlaySpeed = (nowPlaySpeed + 1) % playSpeed.size();
    PlaySpeedUpdate();
}

void UIColosseumBattleSpeedContoroller::OnClickPlayPauseButton()
{
    isPlay = !isPlay;
    PlaySpeedUpdate();
}

void UIColosseumBattleSpeedContoroller::PlaySpeedUpdate()
{
    object.GetScene().time.scale = isPlay ? playSpeed[nowPlaySpeed] : 0;
    // Shows the chosen speed even during a pause, when the scale itself is 0.
    SetTextKey(battleSpeedLabel, "DIC_COLOSSEUM_REPLAY_SPEED_FORMAT", playSpeed[nowPlaySpeed]);
    UIUtility::SetActive(pauseButtonSprite, !isPlay);
}

// Gives the scene its normal speed back, even if the replay was paused or sped up.
void UIColosseumBattleSpeedContoroller::OnDisable() { object.GetScene().time.scale = 1; }

void UIColosseumFadeUI::Initialize()
{
    TweenAlpha::Begin(object, 0, 0);
    InputControl::makeInstance().ScreenTapped.Add(*this, [this](SceneObject*, Vec2) {
        showing.Stop();
        // An inactive panel ignores the tap, but any earlier run has been stopped by then.
        if (object.Active()) showing = StartRoutine(ShowForAWhile());
    });
}

Routine UIColosseumFadeUI::ShowForAWhile()
{
    const auto fadeTime = GameSettingsHelper::Read_Num<float>("COLOSSEUM_FADE_UI_TIME", 0, "0.5");
    TweenAlpha::Begin(object, fadeTime, 1);
    // The wait starts together with the fade-in and therefore includes it. With 0.5 and 2, the
    // fade-out begins 2.5 seconds after the tap.
    co_await RealSeconds(fadeTime + GameSettingsHelper::Read_Num<float>("COLOSSEUM_FADE_UI_DISPLAY_TIME", 0, "2"));
    TweenAlpha::Begin(object, fadeTime, 0);
}

} // namespace yondel
