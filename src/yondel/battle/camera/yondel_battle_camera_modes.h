#pragma once
#include "core/common.h"

#include "engine/event.h"

namespace engine {
class SceneObject;
}

namespace yondel {

class YondelBattleManager;

/// The last three are for spectators.
enum class YondelBattleCameraMode { NormalPlay, SniperPlay, FreeWatch, FollowWatch, FollowWatchFixedHorizon };

/// Manages the camera's mode and target in a yondel battle. A part of YondelBattleManager.
class YondelBattleCameraModes {
public:
    explicit YondelBattleCameraModes(YondelBattleManager& battle) : battle(battle) {}

    YondelBattleCameraMode CurrentCameraMode() const { return currentCameraMode; }
    void SetCurrentCameraMode(YondelBattleCameraMode mode);
    // the new mode, the object that the camera looks at or null
    Event<YondelBattleCameraMode, SceneObject*> OnChangeCameraMode;
    /// The player's own yondel or, for a spectator, the one being watched.
    SceneObject* GetCameraLookTargetObject();

    // Used only by spectators.
    int VisitTargetPlayerIndex = 0; // index among the players' yondels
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
