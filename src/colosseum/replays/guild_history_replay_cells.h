#pragma once
#include "colosseum/replays/replay_cell.h"
#include "core/shared.h"

namespace yondel {

class UIIcon;
class UIItemDataIcon;

struct GuildHistoryInfo;

/// A member of the guild, beside what he has done.
class GuildLeaderInfo final : public YondelBehaviour {
public:
    GuildLeaderInfo(); // where the classes of its widgets are known
    /// Without a rank he is no member any more.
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
    UIGuildHistoryReplayCell(); // where the classes of its widgets are known
    /// The entry has a Replay. The player's team goes left, or else the first.
    void SetData(const Shared<GuildHistoryInfo>& info);

private:
    Routine ResetButtons(std::uint64_t startTime, std::vector<std::uint32_t> recorders, bool isMine);

    Field<Ref<GuildLeaderInfo>> leftLeaderInfo{"leftLeaderInfo"}, rightLeaderInfo{"rightLeaderInfo"};
    Field<Ref<UILabel>> dateLabel{"dateLabel"};
};

/// A battle that a member shows his guild.
class UIGuildHistoryShareReplayCell final : public ReplayCell {
public:
    UIGuildHistoryShareReplayCell(); // where the classes of its widgets are known
    /// The entry has a ShareReplay.
    void SetUp(const Shared<GuildHistoryInfo>& info);

private:
    Routine ResetButtons(std::uint64_t startTime, std::vector<std::uint32_t> recorders);

    Field<Ref<GuildLeaderInfo>> memberInfo{"memberInfo"};
    Field<Ref<UILabel>> replayRankRabel{"replayRankRabel"}, commentLabel{"commentLabel"}, timeLabel{"timeLabel"};
    // Of both teams.
    Field<std::vector<Ref<UIIcon>>> guildFlagIcons{"guildFlagIcons"};
    Field<std::vector<Ref<UILabel>>> guildNameLabels{"guildNameLabels"}, nameLabels{"nameLabels"};
};

} // namespace yondel
