#pragma once
#include "core/common.h"

#include "engine/math.h"
#include "engine/routine.h"

#include <optional>

namespace yondel {

class AutoMoveModel;
class FieldManager;
class FieldObjectData;

/// Watches the automatic walk of the player's character: whether it has arrived, makes progress, and still has a
/// target.
class AutoMoveWatch : public Tracked {
public:
    explicit AutoMoveWatch(FieldManager& field) : field(field) {}
    void Initialize();
    /// Must be called in each frame in which the player is in control.
    void Update(float delta);
    /// Continues the walk after a change of area or block.
    void CheckAndRebootAutoMove();
    /// Cancels a walk that is paused at a stop-over.
    void CancelPausedWalk();
    /// Called when the server has found no route.
    static void OnFailedAutoMove();

private:
    void OnAutoMoveUpdate(AutoMoveModel& model);
    void FindAutoMoveNpc(AutoMoveModel& model);
    void UpdateStopOverPoint(AutoMoveModel& model);
    void UpdateAutoMoveForTarget(AutoMoveModel& model, float delta);
    void CheckProgress(AutoMoveModel& model, float delta);
    void CheckTargetExistence(const AutoMoveModel& model);

    FieldManager& field;
    Running pausedWalk;
    float reachingDistance = 0, stopOverReachingDistance = 0, leastProgress = 0, progressInterval = 0;
    float arrivalDelay = 0; // seconds until a standing character is checked for arrival
    float untilProgressCheck = 0;
    std::optional<Vec3> lastCheckedPlace;
    std::uint32_t searches = 0; // AutoMoveModel::ResearchedCount at the route's last change
};

} // namespace yondel
