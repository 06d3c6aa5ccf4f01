#pragma once
#include "core/common.h"
#include "core/shared.h"

namespace yondel {

struct GuildHistoryInfo;

/// A duel between members, in the guild's log.
class UIGuildHistoryReplayCell : public YondelBehaviour {
public:
    /// The entry has a Replay. The player's team goes left, or else the first.
    void SetData(const Shared<GuildHistoryInfo>& info);
};

/// A battle that a member shows his guild.
class UIGuildHistoryShareReplayCell : public YondelBehaviour {
public:
    /// The entry has a ShareReplay.
    void SetUp(const Shared<GuildHistoryInfo>& info);
};

} // namespace yondel
