#pragma once
#include "core/common.h"

#include "engine/event.h"
#include "engine/math.h"

#include <optional>
#include <vector>

namespace yondel {

class FieldObjectData;

/// An automatic walk of the player's character: its route, target and purpose. AutoMoveWatch checks its progress in
/// each frame.
class AutoMoveModel : public Model {
public:
    static AutoMoveModel& Get() { return GetModel<AutoMoveModel>(); }
    AutoMoveModel();

    Event<AutoMoveModel&> OnPointUpdate, OnAutoMoveStart, OnAutoMoveStop;
    void Refresh() { OnPointUpdate(*this); }

    std::vector<Vec3> PointList;
    std::optional<Vec3> TargetPoint;   // the end of the route
    std::optional<Vec3> StopOverPoint; // where the player has tapped during the walk
    bool IsAutoMoving() const { return TargetPoint.has_value(); }
    std::uint32_t AreaMapCode = 0; // the map on which the route was found
    std::uint32_t ResearchedCount = 0;
    float WaitSecondInStopOver = 0;
    bool NotifyOnce = false; // shows a notice when the next route is set
    bool NotifyOnStartEnd = false;

    std::uint64_t TargetNpcCode = 0;
    FieldObjectData* TargetObject() const;
    void SetTargetObject(FieldObjectData* target);
    bool TargetObjectSpecified = false; // stays true when the target object has disappeared
    bool IsTarget(const FieldObjectData& objectData) const;

    // If no route is found, the player is told, and the current walk continues.
    void RequestAutoMove(FieldObjectData& target, bool notify);
    void RequestAutoMove(Vec3 targetPoint, bool notify, std::uint64_t targetNpcCode = 0,
        const std::function<void()>& OnFoundReachableArea = {});
    /// Calls `onFound` before the walk begins.
    bool Request(Vec3 targetPoint, bool notify, const std::function<void()>& onFound = {});
    void RequestAgain();
    /// Walks to the same target by way of this position. False if no route leads from there to the target.
    bool RequestRouteChange(Vec3 position);
    void SendRouteRequest(std::vector<Vec3> route, bool notify);
    void Set(std::uint32_t mapCode, Vec3 point, std::vector<Vec3> list, bool notify);

    /// Called when the character has arrived.
    void Attainment();
    /// Ends the walk, but keeps the quest and the habitat that it was for.
    void Clear(bool isUseOnAutoMoveStop);
    /// Removes the line that shows the route, but keeps the walk's target.
    void Suspend(bool isUseOnAutoMoveStop);
    void OnAreaBlockChange() { Suspend(true); }
    void OnInitializeAreaImmediatelyFollowing(bool isAreaChange);
    static void ClearLineEffect();

    /// A walk to a monster's habitat, which begins after the next warp.
    struct MoveTargetInformation {
        std::uint32_t areaId = 0, blockCode = 0, rectId = 0, personCode = 0;
    };
    std::optional<MoveTargetInformation> moveTargetInformation;
    void ReserveHabitatAutoMove(
        std::uint32_t areaId, std::uint32_t blockCode, std::uint32_t rectId, std::uint32_t personCode)
    {
        moveTargetInformation = MoveTargetInformation{areaId, blockCode, rectId, personCode};
    }
    bool IsReservedHabitatAutoMove() const { return moveTargetInformation.has_value(); }
    void CancelHabitatAutoMove() { moveTargetInformation.reset(); }

    /// The quest that the walk is for; empty once it is cleared.
    std::optional<std::uint32_t> autoQuestId();
    /// Fired when a walk for a quest continues after a stop-over.
    Event<std::uint32_t> OnQuestAutoMoveStart;
    void SetAutoQuestId(std::optional<std::uint32_t> quest) { questId = quest == 0u ? std::nullopt : quest; }
    bool isEndDramaQuestAutoMove = false;
    void CallAutoMoveWhenCloseDrama();
    void CallAutoMoveAtQuest(bool requestWarpWindowOpen);
    /// `isAutoMove` is whether the master data allow automatic walks for the quest. If not, this does nothing.
    void DoAutoMoveByQuestInfo(std::uint32_t questCode, bool isAutoMove);

private:
    void EndWalk();
    void LookForHabitatMonster() const;

    Ref<FieldObjectData> targetObject;
    std::optional<std::uint32_t> questId;
};

} // namespace yondel
