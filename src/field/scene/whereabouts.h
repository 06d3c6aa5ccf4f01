#pragma once
#include "core/common.h"
#include "field/scene/area_block_visit_history.h"
#include "masterdata/records.h"

#include "engine/event.h"

#include <optional>

namespace yondel {

/// Where the player is in the field scene, or which place they are entering, and until when they may stay.
class Whereabouts {
public:
    enum class InternalStateType {
        SceneInitializing,
        SceneDestroying,
        AreaInitalize,
        AreaBlockMove,
        AreaScene,
        BattleInitialize,
        BattleScene,
        ColosseumInitialize,
        ColosseumScene,
        YondelBattleStandBy,
        YondelBattleinitialize,
        YondelBattleScene
    };

    InternalStateType InternalState() const { return internalState; }
    void SetInternalState(InternalStateType state);
    void SetYondelBattleStandbyScene() { SetInternalState(InternalStateType::YondelBattleStandBy); }
    static bool IsAreaScene(InternalStateType state);
    static bool IsBattleScene(InternalStateType state);
    bool IsAreaScene() const { return IsAreaScene(internalState); }
    bool IsBattleScene() const { return IsBattleScene(internalState); }
    bool IsColosseumScene() const;
    bool IsYondelBattleScene() const;
    /// Whether the player is creating an avatar or changing its look.
    static bool IsAvatarScene();
    bool IsInEliteDungeon() const;
    // The kind of place in which the player was before.
    bool IsBackupInternalStateBattle() const;
    bool IsBackupInternalStateTitle() const { return BackUpInternalState == InternalStateType::SceneInitializing; }

    // The player's current location, from UserInfoModel, which outlives the scene.
    static Row<WorldAreaData> GetCurrentAreaData();
    static Row<BlockData> GetCurrentBlockData();
    static Row<MapRegionData> GetCurrentRegionData();
    // for the current area; empty before the player's first area
    std::optional<AreaBlockVisitHistory> areaBlockVisitHistory;

    /// Whether the notices that follow the entry into an area are being shown.
    bool IsOnLoginProcess = false;
    /// Whether the notices that follow the entry into an area are over, so that other dialogs may open.
    bool HasCompletedPerformanceOfAfterAreaInitialization = false;

    // In some areas the player may only stay until a certain server time.
    bool HasLimitTime = false;
    std::uint64_t LimitTime = 0;
    void OnNotifyAreaLimitTime(std::uint64_t limit_time);
    /// Only valid while HasLimitTime is true.
    bool IsOverLimitTime() const;
    Event<std::uint64_t, std::uint64_t> UpdateLimitTime; // passes the limit and the current time
    Event<> OnReceiveTimeoutMessage;
    /// Tells the server that the player has read the notice about the end of their time.
    static void ResponseLeaveAreaLimitedTime();

private:
    InternalStateType internalState{}, BackUpInternalState{};
};

} // namespace yondel
