/*
 * Runs a replay's speed and pause buttons and fades its panel in and out. The buttons change a
 * step and a play flag, which PlaySpeedUpdate turns into the scene's time scale and the display.
 * The panel waits in real seconds, because a pause sets that scale to 0.
 */
#include "colosseum/hud/replay_controls.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "input_sound/input/input_control.h"
#include "ui/widget/label_text.h"
#include "ui/widgets.h"

#include "engine/scene.h"
#include "engine/ui/tween.h"

namespace yondel {

namespace {

constexpr std::array playSpeed = {0.5f, 1.0f, 2.0f, 4.0f};

} // namespace

UIColosseumBattleSpeedContoroller::UIColosseumBattleSpeedContoroller() = default;

void UIColosseumBattleSpeedContoroller::OnClickSpeedButton()
{
    // Goes from 1 to 2, 4, 0.5 and back to 1. During a pause the step stays as it is.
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
    SetTextKey(battleSpeedLabel, "DIC_COLOSSEUM_REPLAY_SPEED_FORMAT", playSpeed[nowPlaySpeed]);
    UIUtility::SetActive(pauseButtonSprite, !isPlay);
}

// The scale belongs to the whole scene, so it mustn't outlast these controls.
void UIColosseumBattleSpeedContoroller::OnDisable() { object.GetScene().time.scale = 1; }

void UIColosseumFadeUI::Initialize()
{
    TweenAlpha::Begin(object, 0, 0);
    InputControl::makeInstance().ScreenTapped.Add(*this, [this](SceneObject*, Vec2) {
        // Ends the earlier run, which would otherwise fade the panel out too soon after this tap.
        showing.Stop();
        if (object.Active()) showing = StartRoutine(ShowForAWhile());
    });
}

Routine UIColosseumFadeUI::ShowForAWhile()
{
    const auto fadeTime = GameSettingsHelper::Read_Num<float>("COLOSSEUM_FADE_UI_TIME", 0, "0.5");
    TweenAlpha::Begin(object, fadeTime, 1);
    co_await RealSeconds(fadeTime + GameSettingsHelper::Read_Num<float>("COLOSSEUM_FADE_UI_DISPLAY_TIME", 0, "2"));
    TweenAlpha::Begin(object, fadeTime, 0);
}

} // namespace yondel
