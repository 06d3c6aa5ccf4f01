#pragma once
#include "modes/shared/reward_ladder.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// The rewards of a season of guild missions.
namespace GuildMissionRewards {

/// Whether guilds are rewarded by rank; otherwise by the points that each guild has gathered.
bool IsRankingMission(Row<GuildMissionData> mission);
/// The rewards for the guild's rank, best rank first.
std::vector<RewardStep> ForRank(Row<GuildMissionData> mission, std::uint32_t rank);
/// The rewards for points, lowest points first. The first step that isn't reached yet is the current one.
std::vector<RewardStep> ForGuildPoints(Row<GuildMissionData> mission, std::uint32_t points);
std::vector<RewardStep> ForOwnPoints(Row<GuildMissionData> mission, std::uint32_t points);

} // namespace GuildMissionRewards

/// All rewards of a season, for the guild and for the player.
class UIGuildMissionRewardWindow final : public FieldWindow {
public:
    void Setup(
        Row<GuildMissionData> mission, std::uint32_t guildPoint, std::uint32_t guildRank, std::uint32_t personalPoint);
    void OnCreate() override;

private:
    enum class Tab { Guild, Personal };

    Field<Ref<UIToggle>> guildRewardTab{"guildRewardTab"}, personalRewardTab{"personalRewardTab"};
    Field<Ref<RewardLadder>> rewardList{"rewardList"};
    Field<Ref<UILabel>> guildAcquiredPointLabel{"guildAcquiredPointLabel"}, guildRankLabel{"guildRankLabel"},
        personalAcquiredPointLabel{"personalAcquiredPointLabel"};
    Field<std::vector<Ref<UITexture>>> pointIcons{"pointIcons"};
    Tabs<Tab> tabs;
    std::vector<RewardStep> guildSteps, personalSteps;
};

} // namespace yondel
