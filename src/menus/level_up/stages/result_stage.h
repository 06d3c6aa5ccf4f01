#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// One page of what the player sees after a battle that he has won. The win screen makes it, calls its Init, and waits
/// while it moves.
class ResultStage : public YondelBehaviour {
public:
    bool IsMove() const { return isMove; }
    /// The player's tap, or the win screen's timer.
    void OnConfTap();
    void SwitchConfirmButtonActive(bool active);

protected:
    explicit ResultStage(float secondsAfterConfirm) : secondsAfterConfirm(secondsAfterConfirm) {}
    void Begin();
    /// As it begins to go.
    virtual void OnConfirmed() = 0;

    static constexpr float scaleSeconds = 0.1f;

private:
    Field<Ref<SceneObject>> confirmObject{"confirmObject"};
    Handlers<&ResultStage::OnConfTap> handlers;
    const float secondsAfterConfirm;
    bool isMove = false, isConfirmed = false;
};

} // namespace yondel
