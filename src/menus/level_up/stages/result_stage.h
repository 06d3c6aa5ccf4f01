#pragma once
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// One page of the results after a won battle. The win screen creates it, calls its Init, and waits until it has
/// closed.
class ResultStage : public YondelBehaviour {
public:
    bool IsMove() const { return isMove; }
    /// Called for the player's tap or by the win screen's timer.
    void OnConfTap();
    void SwitchConfirmButtonActive(bool active);

protected:
    explicit ResultStage(float secondsAfterConfirm) : secondsAfterConfirm(secondsAfterConfirm) {}
    void Begin();
    /// Called when the page begins to close.
    virtual void OnConfirmed() = 0;

    static constexpr float scaleSeconds = 0.1f;

private:
    Field<Ref<SceneObject>> confirmObject{"confirmObject"};
    Handlers<&ResultStage::OnConfTap> handlers;
    const float secondsAfterConfirm;
    bool isMove = false, isConfirmed = false;
};

} // namespace yondel
