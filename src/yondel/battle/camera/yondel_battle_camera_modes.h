#pragma once
#include "core/common.h"

#include "engine/event.h"

namespace engine {
class SceneObject;
}

namespace yondel {

class YondelBattleManager;

/// The last three are for who only watches.
enum class YondelBattleCameraMode { NormalPlay, SniperPlay, FreeWatch, FollowWatch, FollowWatchFixedHorizon };

/// Which way the player looks at a yondel battle, and at whom. A part of the YondelBattleManager.
class YondelBattleCameraModes {
public:
    explicit YondelBattleCameraModes(YondelBattleManager& battle) : battle(battle) {}

    YondelBattleCameraMode CurrentCameraMode() const { return currentCameraMode; }
    void SetCurrentCameraMode(YondelBattleCameraMode mode);
    Event<YondelBattleCameraMode, SceneObject*> OnChangeCameraMode; // and whom it looks at, if anybody
    /// The player's own yondel, or the one that he watches.
    SceneObject* GetCameraLookTargetObject();

    // For who watches.
    int VisitTargetPlayerIndex = 0; // among the players' yondels
    void CountUpVisitTargetPlayerIndex() { MoveVisitTarget(1); }
    void CountDownVisitTargetPlayerIndex() { MoveVisitTarget(-1); }
    void SwitchVisitorCameraMode();

protected:
    ~YondelBattleCameraModes() = default;

private:
    void MoveVisitTarget(int step);

    YondelBattleManager& battle;
    YondelBattleCameraMode currentCameraMode{};
};

} // namespace yondel
