#pragma once
#include "social/chat/channels/channel_model.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class UIChannelCell : public YondelBehaviour {
public:
    /// `maxUserCount` is the number of players who fit into the channel.
    void Setup(const ChannelInfo& info, std::uint32_t maxUserCount);
    void OnClickChannelMove();

private:
    Field<Ref<UILabel>> channelLabel{"channelLabel"}, channelStatusLabel{"channelStatusLabel"};
    Field<Ref<UISprite>> guildMemberSprite{"guildMemberSprite"}, friendSprite{"friendSprite"},
        partyMemberSprite{"partyMemberSprite"};
    Handlers<&UIChannelCell::OnClickChannelMove> handlers;
    ChannelInfo channelInfo;
};

/// Lists the area's channels: how full they are, and in which ones the player knows somebody.
class UIChannelWindow final : public FieldWindow {
private:
    void OnAppear() override;
    void OnDisappear() override;
    void UpdateChannel(const std::vector<ChannelInfo>& channelList);
    static constexpr std::size_t channelViewCount = 100;
    Field<Ref<UIChannelCell>> currentChannel{"currentChannel"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIChannelCell>> channelCellPrefab{"channelCellPrefab"};
    Field<Ref<CarouselTableView>> tableView{"tableView"};
    CarouselList<UIChannelCell, ChannelInfo> cells;
};

} // namespace yondel
