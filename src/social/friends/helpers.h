#pragma once
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"

namespace yondel {

/// Whether anybody can help the player to shorten work: a friend, or another guild member.
inline bool HasHelpers()
{
    const GuildModel& guild = GuildModel::Get();
    return FriendModel::Get().FriendInfoDict().size() > 0 ||
           (guild.IsBelongingGuild() && guild.GuildMemberInfoDict.size() >= 2);
}

} // namespace yondel
