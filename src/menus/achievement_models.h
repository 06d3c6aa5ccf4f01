#pragma once
#include "core/common.h"
#include "engine/event.h"

namespace yondel {

/// What the player has achieved.
class AchievementModel : public Model {
public:
    static AchievementModel& Get() { return GetModel<AchievementModel>(); }
    void InitializeData();
    enum class TabCategory : int;
    void RequestUnReceipt();
    Event<const std::string&, TabCategory> OnUnlockNotify;
    /// So many have a reward waiting.
    std::uint32_t GetBadgePoint() const;
    Event<> FinishCountupUnReceipt;
};

/// Titles that the player may wear.
class HonorTitleModel : public Model {
public:
    static HonorTitleModel& Get() { return GetModel<HonorTitleModel>(); }
    void InitializeData();
};

/// Tasks for adventurers.
class AdventurerGuideModel : public Model {
public:
    static AdventurerGuideModel& Get() { return GetModel<AdventurerGuideModel>(); }
    void OnSetupReceiver();
    void InitializeData();
    bool IsRewardRecived(std::uint64_t code) const;
    bool CanRewardRecived(std::uint64_t code) const;
    bool ClearedBadgeFlag = false;
    Event<> OnRefreshList;
    Event<> OnUpdateInfo;
};

} // namespace yondel
