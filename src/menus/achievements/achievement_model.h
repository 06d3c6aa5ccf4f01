#pragma once
#include "engine/routine.h"
#include "net/hearing.h"
#include "protocol/quests_forward.h"
#include <unordered_map>

namespace yondel {

/// The player's achievements, open and completed.
class AchievementModel : public ListeningModel {
public:
    static AchievementModel& Get() { return GetModel<AchievementModel>(); }

    enum class TabCategory { BattleTab, CollectionTab, GrowthTab, OtherTab, BeatGuide, AllTab = 10, None = 100 };
    /// In the order in which the achievements are listed. None: a later stage of a chain, which isn't listed yet.
    enum class AchievementItemStatus { None, UnReceipt, Running, Receipt };
    struct Entity {
        std::uint32_t Code = 0;
        std::int64_t Progress = 0;
        AchievementItemStatus Status = AchievementItemStatus::None;
    };

    /// Call after a login: resets all achievements and requests them from the server.
    void InitializeData();
    /// In the order of the master data. AllTab has all but those of the BeatGuide.
    std::vector<Entity> GetEntity(TabCategory category) const;
    AchievementItemStatus ActiveStatus(std::uint32_t code) const;
    bool IsCompletedAchievement(std::uint32_t index, std::uint32_t value) const;
    std::uint32_t GetBadgePoint() const { return UnReceiptBadgeCount; }

    void UpdateStatus(std::uint32_t code, AchievementItemStatus status);
    void UpdateProgress(std::uint32_t code, std::int64_t progress);
    /// Marks the first open stage of each chain as Running, and schedules the report to the games service.
    void UpdateEntity();
    void UpdateUnReceiptBadgePoints(std::uint32_t count);
    /// Marks the earlier stages of this achievement's chain as received.
    void UnlockLowEntity(std::uint32_t targetCode);

    void RequestUnReceipt();
    void RequestUnlockCategory();
    void RequestParam();
    void RequestReward(std::uint32_t code);

    Event<> FinishCountupUnReceipt, OnRcvReward, OnRcvOverflowReward, OnRcvParam;
    Event<const std::string&, TabCategory> OnUnlockNotify;
    /// Raised when the server refuses the reward of this achievement.
    Event<std::uint32_t> OnRewardRefused;

    /// Called in each frame of the field.
    void Refresh(float seconds);

private:
    void Listen() override;
    void RequestAll();
    void OnUnlockList(const A2C_response_unlock_achievement_list& reply);
    void OnParam(const A2C_response_achievement_param& reply);
    void OnReward(const A2C_response_achievement_reward& reply);
    void OnUnlock(const A2C_unlock_achievement& notice);
    void OnUnReceiptCount(const A2C_response_unreceipt_achievement_count_list& reply);
    void UnlockPlayServiceAchievement() const;

    std::unordered_map<std::uint32_t, Entity> entities;
    std::uint32_t UnReceiptBadgeCount = 0;
    float nowTime = 0;                // seconds since the last periodic request
    std::optional<float> untilReport; // seconds until changes are reported to the games service; none: no changes
};

} // namespace yondel
