#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// Controls the speed of a replay.
class UIColosseumBattleSpeedContoroller final : public YondelBehaviour {
public:
    UIColosseumBattleSpeedContoroller(); // defined where its widgets' classes are complete
    void OnClickSpeedButton();
    void OnClickPlayPauseButton();

private:
    void OnEnable() override { PlaySpeedUpdate(); }
    void OnDisable() override;
    /// FieldScene resets the speed of time when the game is paused or resumed, so it is set again here.
    void OnPause(bool) override { PlaySpeedUpdate(); }
    void PlaySpeedUpdate();

    using Self = UIColosseumBattleSpeedContoroller;
    Field<Ref<UILabel>> battleSpeedLabel{"battleSpeedLabel"};
    Field<Ref<SceneObject>> pauseButtonSprite{"pauseButtonSprite"};
    Handlers<&Self::OnClickSpeedButton, &Self::OnClickPlayPauseButton> handlers;
    std::size_t nowPlaySpeed = 1;
    bool isPlay = true;
};

/// The controls of a replay. A tap shows them for a few seconds.
class UIColosseumFadeUI final : public YondelBehaviour {
public:
    void Initialize();

private:
    Routine ShowForAWhile();

    Running showing;
};

} // namespace yondel
