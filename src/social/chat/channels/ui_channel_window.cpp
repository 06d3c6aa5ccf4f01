/*
 * Shows the channels held by ChannelModel and lets the player move to one. The window subscribes
 * to OnUpdateChannel before it requests the list, and is filled when the reply fires that event. A
 * cell keeps a copy of its channel for the click, which asks for confirmation before the move is
 * sent.
 */
#include "social/chat/channels/ui_channel_window.h"

#include "core/ui_utility.h"
#include "masterdata/lookup.h"
#include "player/user_info_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIChannelCell::Setup(const ChannelInfo& info, std::uint32_t maxUserCount)
{
    channelInfo = info;
    channelLabel->SetText(std::to_string(info.ChannelNo));
    // A limit of 0 counts as full, which also avoids a division by zero. The product is computed
    // in 64 bits so that it can't overflow. With a limit of 40, 19 users give 47 (comfortable), 39
    // give 97 (lively) and 40 give 100 (congestion).
    const std::uint64_t percent = maxUserCount == 0 ? 100 : std::uint64_t{info.userCount} * 100 / maxUserCount;
    SetTextKey(channelStatusLabel, percent < 50    ? "DIC_CHANNEL_COMFORTABLE"
                                   : percent < 100 ? "DIC_CHANNEL_LIVELY"
                                                   : "DIC_CHANNEL_CONGESTION");
    UIUtility::SetActive(friendSprite, info.IsFriend);
    UIUtility::SetActive(guildMemberSprite, info.IsGuildMember);
    UIUtility::SetActive(partyMemberSprite, info.IsPartyMember);
}
void UIChannelCell::OnClickChannelMove()
{
    // Copies the id, because the cell may show another channel by the time the player answers.
    const auto move = [instanceId = channelInfo.instanceId] {
        // Checked at the answer, not at the click, as the situation may change while the question
        // is open.
        if (WindowManager::InvalidWarp()) return;
        ChannelModel::Get().RequestChannelMove(instanceId);
        WindowManager::Close(WindowIndex::ChannelWindow);
    };
    AskYesNo("DIC_CHANNEL_MOVE", move, channelInfo.ChannelNo);
}

void UIChannelWindow::OnAppear()
{
    Hear<&UIChannelWindow::UpdateChannel>(ChannelModel::Get().OnUpdateChannel);
    ChannelModel::Get().RequestChannelList();
}
// Hides the old list; the next UpdateChannel shows the table again.
void UIChannelWindow::OnDisappear() { UIUtility::SetActive(tableView, false); }

void UIChannelWindow::UpdateChannel(const std::vector<ChannelInfo>& channelList)
{
    const std::uint32_t maxUserCount = OrEmpty(UserInfoModel::Get().MasterAreaData()).maxUser;
    std::vector<ChannelInfo> channels = channelList;
    // Channels with players from more groups (friends, guild, party) come first. Among equals, party members count
    // most.
    std::ranges::stable_sort(channels, std::greater(), [](const ChannelInfo& info) {
        // A friend plus a guild member (count 2) comes before a party member alone (count 1).
        return std::tuple(info.sortCount(), info.IsPartyMember, info.IsGuildMember, info.IsFriend);
    });
    // Cut only after sorting, so the channels with known players are the last to be dropped.
    if (channels.size() > channelViewCount) channels.resize(channelViewCount);
    // Searches the full list, since the player's own channel may have been cut from the copy.
    if (const auto own = std::ranges::find(channelList, true, &ChannelInfo::IsSelf); own != channelList.end())
        currentChannel->Setup(*own, maxUserCount);
    UIUtility::SetActive(tableView, true);
    cells.Fill(tableView, channelCellPrefab, std::move(channels),
        [=](UIChannelCell& cell, const ChannelInfo& info) { cell.Setup(info, maxUserCount); });
}

} // namespace yondel
