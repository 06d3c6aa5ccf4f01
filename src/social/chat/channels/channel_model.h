#pragma once
#include "net/hearing.h"
#include "protocol/forward.h"

#include "engine/event.h"

#include <cstdint>
#include <vector>

namespace yondel {

/// A copy of the field's area with players of its own.
struct ChannelInfo {
    int ChannelNo = 0;                                                   // from 1
    bool IsFriend = false, IsGuildMember = false, IsPartyMember = false; // one of them is there
    bool IsSelf = false;
    std::uint32_t instanceId = 0, userCount = 0;
    /// How many kinds of people the player knows there.
    int sortCount() const { return IsFriend + IsGuildMember + IsPartyMember; }
};

class ChannelModel final : public ListeningModel {
public:
    static ChannelModel& Get() { return GetModel<ChannelModel>("ChannelModel"); }
    /// In a new area.
    void InitializeData();
    void RequestChannelList();
    void RequestChannelMove(std::uint32_t instanceId);
    bool CanChannnelMove() const { return !ChannelList.empty(); }

    int CurrentChannel = 1;
    std::vector<ChannelInfo> ChannelList; // by number
    Event<const std::vector<ChannelInfo>&> OnUpdateChannel;

private:
    void Listen() override;
    void OnResponseChannelList(const A2C_response_channel_list& reply);
    void OnRequestChannelMove(const A2C_request_channel_move& reply);
    static ChannelInfo MakeChannel(int number, const channel_detail_struct& detail);
};

} // namespace yondel
