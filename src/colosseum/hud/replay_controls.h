#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// How fast a replay runs.
class UIColosseumBattleSpeedContoroller final : public YondelBehaviour {
public:
    UIColosseumBattleSpeedContoroller(); // where the classes of its widgets are known
    void OnClickSpeedButton();
    void OnClickPlayPauseButton();

private:
    void OnEnable() override { PlaySpeedUpdate(); }
    void OnDisable() override;
    /// A phone that has slept gives the time its usual pace.
    void OnPause(bool) override { PlaySpeedUpdate(); }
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
