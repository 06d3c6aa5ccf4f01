#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardLadder;
class RewardRow;

/// All possible rewards of the raid in RaidManager::RaidHistoryDetail.
class UIRaidRewardDetail : public FieldWindow {
public:
    /// A rank of 0 means no rank.
    void Setup(std::uint32_t newPlayerRank, std::uint32_t newGuildRank);

private:
    enum class Tab { Players, Guilds, Score };
    void OnCreate() override;
    void ShowTab(Tab tab);
    void SetItemDataWinLose(UIItemDataIcon& icon, std::uint64_t rewardCode);

    Field<Ref<UILabel>> headLineLabel{"headLineLabel"}, pointLabel{"pointLabel"}, rankLabel{"rankLabel"};
    Field<Ref<UIToggle>> togglePlayerTab{"togglePlayerTab"}, toggleGuildTab{"toggleGuildTab"},
        toggleScoreTab{"toggleScoreTab"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
    Field<Ref<UIItemDataIcon>> itemIconWin{"itemIconWin"}, itemIconLose{"itemIconLose"};
    Tabs<Tab> tabs;
    std::uint32_t playerRank = 0, guildRank = 0;
};

/// The rewards that the player has just received for a raid.
class UIRaidGetReward : public FieldWindow {
public:
    void Setup(
        std::uint64_t raidCode, bool isWon, std::uint32_t score, std::uint32_t playerRank, std::uint32_t guildRank);

private:
    Field<Ref<UILabel>> resultLabel{"resultLabel"}, pointLabel{"pointLabel"}, myRankLabel{"myRankLabel"},
        guildRankLabel{"guildRankLabel"};
    // The rewards for the result, the score, the player's rank and the guild's rank.
    Field<std::vector<Ref<RewardRow>>> itemCells{"itemCells"};
    Field<std::vector<Ref<SceneObject>>> noneItems{"noneItems"};
};

/// The rewards for the ranks of a weekly event.
class UIRaidWeeklyReward : public FieldWindow {
public:
    void Setup(Row<RaidEventScheduleData> schedule);

private:
    Field<Ref<UILabel>> scheduleLabel{"scheduleLabel"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
};

} // namespace yondel
