#pragma once
#include "core/common.h"

#include "engine/math.h"

#include <optional>

namespace yondel {

class AutoMoveModel;
class FieldManager;
class FieldObjectData;

/// Watches the walk that the player's character takes by itself: whether it has arrived, gets on, and still has a
/// target.
class AutoMoveWatch : public Tracked {
public:
    explicit AutoMoveWatch(FieldManager& field) : field(field) {}
    void Initialize();
    /// While the player is in control.
    void Update(float delta);
    /// After a change of area or block.
    void CheckAndRebootAutoMove();
    /// The server has found no way.
    static void OnFailedAutoMove();

private:
    void OnAutoMoveUpdate(AutoMoveModel& model);
    void FindAutoMoveNpc(AutoMoveModel& model);
    void UpdateStopOverPoint(AutoMoveModel& model);
    void UpdateAutoMoveForTarget(AutoMoveModel& model, float delta);
    void CheckProgress(AutoMoveModel& model, float delta);
    void CheckTargetExistence(const AutoMoveModel& model);

    FieldManager& field;
    float reachingDistance = 0, stopOverReachingDistance = 0, leastProgress = 0, progressInterval = 0;
    float arrivalDelay = 0; // until it looks whether a character that stands still has arrived
    float untilProgressCheck = 0;
    std::optional<Vec3> lastCheckedPlace;
    std::uint32_t searches = 0; // of the route, when it last changed
};

} // namespace yondel
