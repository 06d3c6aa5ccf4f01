#pragma once
#include "core/common.h"

#include "engine/event.h"
#include "engine/math.h"

#include <optional>
#include <vector>

namespace yondel {

class FieldObjectData;

/// The walk that the player's character takes by itself: its route, its target and what it is for. The field manager
/// watches it in each frame.
class AutoMoveModel : public Model {
public:
    static AutoMoveModel& Get() { return GetModel<AutoMoveModel>(); }
    AutoMoveModel();

    Event<AutoMoveModel&> OnPointUpdate, OnAutoMoveStart, OnAutoMoveStop;
    void Refresh() { OnPointUpdate(*this); }

    std::vector<Vec3> PointList;
    std::optional<Vec3> TargetPoint;   // the route's end
    std::optional<Vec3> StopOverPoint; // where the player has tapped on the way
    bool IsAutoMoving() const { return TargetPoint.has_value(); }
    std::uint32_t AreaMapCode = 0; // of the map on which the route was set
    std::uint32_t ResearchedCount = 0;
    float WaitSecondInStopOver = 0;
    bool NotifyOnce = false; // at the next route, that the player is on his way
    bool NotifyOnStartEnd = false;

    std::uint64_t TargetNpcCode = 0;
    FieldObjectData* TargetObject() const;
    void SetTargetObject(FieldObjectData* target);
    bool TargetObjectSpecified = false; // also when it has gone since
    bool IsTarget(const FieldObjectData& objectData) const;

    // Without a route the player is told so, and a walk that is under way goes on.
    void RequestAutoMove(FieldObjectData& target, bool notify);
    void RequestAutoMove(Vec3 targetPoint, bool notify, std::uint64_t targetNpcCode = 0,
        const std::function<void()>& OnFoundReachableArea = {});
    /// `onFound` is called before the walk begins.
    bool Request(Vec3 targetPoint, bool notify, const std::function<void()>& onFound = {});
    void RequestAgain();
    /// On to the same target by way of this place. Answers whether one can get there from it.
    bool RequestRouteChange(Vec3 position);
    void SendRouteRequest(std::vector<Vec3> route, bool notify);
    void Set(std::uint32_t mapCode, Vec3 point, std::vector<Vec3> list, bool notify);

    /// The character has arrived.
    void Attainment();
    /// Ends the walk; its quest and its habitat stay.
    void Clear(bool isUseOnAutoMoveStop);
    /// Only the route's line goes.
    void Suspend(bool isUseOnAutoMoveStop);
    void OnAreaBlockChange() { Suspend(true); }
    void OnInitializeAreaImmediatelyFollowing(bool isAreaChange);
    static void ClearLineEffect();

    /// A walk to where a monster lives, which begins after the next warp.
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

    /// The quest to whose goal the walk leads; none once that is cleared.
    std::optional<std::uint32_t> autoQuestId();
    void SetAutoQuestId(std::optional<std::uint32_t> quest) { questId = quest == 0u ? std::nullopt : quest; }
    bool isEndDramaQuestAutoMove = false;
    void CallAutoMoveWhenCloseDrama();
    void CallAutoMoveAtQuest(bool requestWarpWindowOpen);
    /// Only for a quest that the master data mark for it.
    void DoAutoMoveByQuestInfo(std::uint32_t questCode, bool isAutoMove);

private:
    void EndWalk();
    void LookForHabitatMonster() const;

    Ref<FieldObjectData> targetObject;
    std::optional<std::uint32_t> questId;
};

} // namespace yondel
