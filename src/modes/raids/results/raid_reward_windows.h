#pragma once
#include "masterdata/records.h"
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

class RewardLadder;
class RewardRow;

/// All that can be won in the raid whose detail the RaidManager has.
class UIRaidRewardDetail : public FieldWindow {
public:
    /// 0 is no rank.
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

/// What the player has just got for a raid.
class UIRaidGetReward : public FieldWindow {
public:
    void Setup(
        std::uint64_t raidCode, bool isWon, std::uint32_t score, std::uint32_t playerRank, std::uint32_t guildRank);

private:
    Field<Ref<UILabel>> resultLabel{"resultLabel"}, pointLabel{"pointLabel"}, myRankLabel{"myRankLabel"},
        guildRankLabel{"guildRankLabel"};
    // For the result, the score, the player's rank and his guild's.
    Field<std::vector<Ref<RewardRow>>> itemCells{"itemCells"};
    Field<std::vector<Ref<SceneObject>>> noneItems{"noneItems"};
};

/// What the ranks of a weekly event bring.
class UIRaidWeeklyReward : public FieldWindow {
public:
    void Setup(Row<RaidEventScheduleData> schedule);

private:
    Field<Ref<UILabel>> scheduleLabel{"scheduleLabel"};
    Field<Ref<RewardLadder>> ladder{"ladder"};
};

} // namespace yondel
