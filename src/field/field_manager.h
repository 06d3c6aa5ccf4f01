#pragma once
#include "core/common.h"
#include "field/block_manager.h"
#include "masterdata/records.h"
#include "protocol/structs.h"

#include "engine/event.h"

#include <any>

namespace yondel {

class SelfPlayerFieldData;
class YondelFieldData;

/// Drives the field with all that is in it. What players say in it goes to ChatLogModel by itself, and what the server
/// tells of a player to PlayerInformation.
class FieldManager : public ManagerBase<FieldManager> {
public:
    Ref<SelfPlayerFieldData> Self;        // none before the player is in the field
    std::vector<boost_struct> SelfBoosts; // that the player is under
    /// Whether the player in the field has a yondel.
    static bool HasYondel();
    Event<YondelFieldData&> NotifyUpdateSelfYondel;
    /// One of EventActionName, with what it is about.
    Event<std::string_view, const std::any&> NotifyFieldUIEvent;
    /// The skill of the team's leader, and whether it works where the player is.
    Row<LeaderSkillData> ActiveLeaderSkill() const;
    bool CanUseLeaderSkill() const;
    /// The player's character has stepped into a place that does something.
    void SendBlockRectTouch(const BlockManager::RectInfo& place);
    bool IsInFishingMode() const;
    Event<bool> OnEnterLeaveFishingMode;
    /// The warp point of the post that is nearest to the player; 0 without one.
    std::uint32_t GetNearYondelPost() const;
    /// The player's own character stands still; a finger that leads it is forgotten when `clearsSwipe`.
    void ForceSelfMoveStop(bool clearsSwipe);
    void PauseSelf(bool pause);
    void OnClearGameCaches();
    void InitializeManager();
    void OnUpdate();
    void FinalizeManager();
};

} // namespace yondel
