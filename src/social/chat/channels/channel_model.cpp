/*
 * Keeps the list of the area's channels and sends requests to move between them. InitializeData
 * empties the list and asks for a new one; the reply rebuilds it, finds the player's own channel
 * and fires OnUpdateChannel. MakeChannel compares the users of a channel with the friend, guild
 * and party models, so the flags show the state at the last reply.
 */
#include "social/chat/channels/channel_model.h"

#include "masterdata/helpers/string_table_helper.h"
#include "net/messages.h"
#include "player/user_info_model.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"

namespace yondel {

void ChannelModel::Listen() { Hear<&ChannelModel::OnResponseChannelList, &ChannelModel::OnRequestChannelMove>(); }

void ChannelModel::InitializeData()
{
    // Emptied before the reply comes, so CanChannnelMove is false in the meantime.
    ChannelList.clear();
    RequestChannelList();
}
void ChannelModel::RequestChannelList() { Sender().Send(C2A_request_channel_list{.begin = 0, .count = 100}); }
void ChannelModel::RequestChannelMove(std::uint32_t instanceId)
{
    Sender().Send(C2A_request_channel_move{.instanceid = instanceId});
}

void ChannelModel::OnResponseChannelList(const A2C_response_channel_list& reply)
{
    std::vector<channel_detail_struct> channels = reply.channels;
    // The numbers follow the order of the instance ids, not that of the reply: ids 40, 12 and 25
    // become channels 3, 1 and 2.
    std::ranges::stable_sort(channels, {}, &channel_detail_struct::instanceid);
    ChannelList.clear();
    // Stays 1 if the player is in none of the listed channels.
    CurrentChannel = 1;
    for (const channel_detail_struct& detail : channels) {
        ChannelList.push_back(MakeChannel(static_cast<int>(ChannelList.size()) + 1, detail));
        if (ChannelList.back().IsSelf) CurrentChannel = ChannelList.back().ChannelNo;
    }
    // Fired last, so listeners see the new list and the new CurrentChannel together.
    OnUpdateChannel(ChannelList);
}

ChannelInfo ChannelModel::MakeChannel(int number, const channel_detail_struct& detail)
{
    ChannelInfo channel{.ChannelNo = number,
        .instanceId = detail.instanceid,
        .userCount = static_cast<std::uint32_t>(detail.users.size())};
    for (const std::uint32_t accountId : detail.users) {
        if (accountId == UserInfoModel::Get().AccountId) {
            channel.IsSelf = true;
            // The player's own membership must not set the flags for friends, guild or party.
            continue;
        }
        channel.IsFriend |= FriendModel::Get().FriendInfoDict().Contains(accountId);
        channel.IsGuildMember |= GuildModel::Get().GuildMemberInfoDict.Contains(accountId);
        channel.IsPartyMember |= FieldPartyModel::Get().IsInSameParty(accountId);
    }
    return channel;
}

/// The server replies only to a failed request.
void ChannelModel::OnRequestChannelMove(const A2C_request_channel_move&) { Tell("DIC_CHANNEL_ERROR"); }

} // namespace yondel
