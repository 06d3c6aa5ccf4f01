#pragma once
#include "net/hearing.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"

#include "engine/event.h"

#include <cstdint>
#include <vector>

namespace yondel {

/// A channel: a separate copy of the area with its own players.
struct ChannelInfo {
    int ChannelNo = 0; // from 1
    // whether a friend, guild member or party member is in the channel
    bool IsFriend = false, IsGuildMember = false, IsPartyMember = false;
    bool IsSelf = false;
    std::uint32_t instanceId = 0, userCount = 0;
    /// How many of these three groups (friends, guild, party) have somebody in the channel.
    int sortCount() const { return IsFriend + IsGuildMember + IsPartyMember; }
};

class ChannelModel final : public ListeningModel {
public:
    static ChannelModel& Get() { return GetModel<ChannelModel>("ChannelModel"); }
    /// Call when the player has entered an area: requests the area's channels.
    void InitializeData();
    void RequestChannelList();
    void RequestChannelMove(std::uint32_t instanceId);
    bool CanChannnelMove() const { return !ChannelList.empty(); }

    int CurrentChannel = 1;
    std::vector<ChannelInfo> ChannelList; // sorted by number
    Event<const std::vector<ChannelInfo>&> OnUpdateChannel;

private:
    void Listen() override;
    void OnResponseChannelList(const A2C_response_channel_list& reply);
    void OnRequestChannelMove(const A2C_request_channel_move& reply);
    static ChannelInfo MakeChannel(int number, const channel_detail_struct& detail);
};

} // namespace yondel
