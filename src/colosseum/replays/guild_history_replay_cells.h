#pragma once
#include "colosseum/replays/replay_cell.h"
#include "core/shared.h"

namespace yondel {

class UIIcon;
class UIItemDataIcon;

struct GuildHistoryInfo;

/// A member of the guild, beside an entry about them in the guild's log.
class GuildLeaderInfo final : public YondelBehaviour {
public:
    GuildLeaderInfo(); // defined where its widgets' classes are complete
    /// `authLevel` is empty for a player who has left the guild.
    void SetUp(const std::string& name, std::optional<std::uint32_t> authLevel, std::uint64_t leaderCode,
        std::uint32_t gender);

private:
    Field<Ref<UIItemDataIcon>> LeaderIcon{"LeaderIcon"};
    Field<Ref<UISprite>> LeaderRankIcon{"LeaderRankIcon"};
    Field<Ref<UILabel>> LeaderRankLabel{"LeaderRankLabel"}, LeaderNameLabel{"LeaderNameLabel"};
};

/// A duel between members, in the guild's log.
class UIGuildHistoryReplayCell final : public ReplayCell {
public:
    UIGuildHistoryReplayCell(); // defined where its widgets' classes are complete
    /// The entry must have a Replay. The player's team is shown on the left, or the first team if the player didn't
    /// fight.
    void SetData(const Shared<GuildHistoryInfo>& info);

private:
    Routine ResetButtons(std::uint64_t startTime, std::vector<std::uint32_t> recorders, bool isMine);

    Field<Ref<GuildLeaderInfo>> leftLeaderInfo{"leftLeaderInfo"}, rightLeaderInfo{"rightLeaderInfo"};
    Field<Ref<UILabel>> dateLabel{"dateLabel"};
};

/// A battle that a member has shared with the guild.
class UIGuildHistoryShareReplayCell final : public ReplayCell {
public:
    UIGuildHistoryShareReplayCell(); // defined where its widgets' classes are complete
    /// The entry must have a ShareReplay.
    void SetUp(const Shared<GuildHistoryInfo>& info);

private:
    Routine ResetButtons(std::uint64_t startTime, std::vector<std::uint32_t> recorders);

    Field<Ref<GuildLeaderInfo>> memberInfo{"memberInfo"};
    Field<Ref<UILabel>> replayRankRabel{"replayRankRabel"}, commentLabel{"commentLabel"}, timeLabel{"timeLabel"};
    // Each of these lists has one entry for each team.
    Field<std::vector<Ref<UIIcon>>> guildFlagIcons{"guildFlagIcons"};
    Field<std::vector<Ref<UILabel>>> guildNameLabels{"guildNameLabels"}, nameLabels{"nameLabels"};
};

} // namespace yondel
