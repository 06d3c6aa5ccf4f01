#pragma once
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"

namespace yondel {

/// Whether the player has anybody who can shorten what takes long: a friend, or others in his guild.
inline bool HasHelpers()
{
    const GuildModel& guild = GuildModel::Get();
    return FriendModel::Get().FriendInfoDict().size() > 0 ||
           (guild.IsBelongingGuild() && guild.GuildMemberInfoDict.size() >= 2);
}

} // namespace yondel
