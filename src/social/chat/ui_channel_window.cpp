/*
 * Lists the channels and lets the player move to another. OnEnable subscribes to ChannelModel and
 * asks for the list; the answer reaches UpdateChannel, which sorts it, cuts it to channelViewCount
 * and fills a cell for each channel left. A tap on a cell asks for confirmation and then requests
 * the move.
 */
#include "social/chat/ui_channel_window.h"

#include "core/ui_utility.h"
#include "field/user_info_model.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIChannelCell::Setup(const ChannelInfo& info, std::uint32_t maxUserCount)
{
    channelInfo = info;
    channelLabel->SetText(std::to_string(info.ChannelNo));
    // Whole percent, rounded down: 30 of 60 users give 50, lively; 199 of 200 give 99, still
    // lively. A maximum of 0 counts as full, which also avoids a division by zero. The 64-bit
    // product can't overflow.
    const std::uint64_t percent = maxUserCount == 0 ? 100 : std::uint64_t{info.userCount} * 100 / maxUserCount;
    channelStatusLabel->SetText(StringTableHelper::Get(percent < 50    ? "DIC_CHANNEL_COMFORTABLE"
                                                       : percent < 100 ? "DIC_CHANNEL_LIVELY"
                                                                       : "DIC_CHANNEL_CONGESTION"));
    UIUtility::SetActive(friendSprite, info.IsFriend);
    UIUtility::SetActive(guildMemberSprite, info.IsGuildMember);
    UIUtility::SetActive(partyMemberSprite, info.IsPartyMember);
}
void UIChannelCell::OnClickChannelMove()
{
    CommonDialogManager::Open_YesNo(
        StringTableHelper::Format("DIC_CHANNEL_MOVE", channelInfo.ChannelNo), WhileAlive(*this, [this] {
            // Tested on the answer, as things may have changed while the dialog was open; if it
            // holds, the window stays open.
            if (WindowManager::InvalidWarp()) return;
            ChannelModel::Get().RequestChannelMove(channelInfo.instanceId);
            WindowManager::Close(WindowIndex::ChannelWindow);
        }));
}

void UIChannelWindow::OnEnable()
{
    FieldWindow::OnEnable();
    // Subscribed before the request, so that no answer is missed.
    ChannelModel::Get().OnUpdateChannel.Add(WhileOpen(), [this](const auto& channels) { UpdateChannel(channels); });
    ChannelModel::Get().RequestChannelList();
}
void UIChannelWindow::OnDisable()
{
    UIUtility::SetActive(tableView, false);
    FieldWindow::OnDisable();
}

void UIChannelWindow::UpdateChannel(const std::vector<ChannelInfo>& channelList)
{
    const std::uint32_t maxUserCount = OrEmpty(UserInfoModel::Get().MasterAreaData()).maxUser;
    std::vector<ChannelInfo> channels = channelList;
    // Where most of those are whom the player knows; of them the party counts first.
    std::ranges::stable_sort(channels, std::greater(), [](const ChannelInfo& info) {
        return std::tuple(info.sortCount(), info.IsPartyMember, info.IsGuildMember, info.IsFriend);
    });
    // Cut after sorting, so that the channels ranked first stay.
    if (channels.size() > channelViewCount) channels.resize(channelViewCount);
    // Searched in the full list, as the cut may have dropped the player's own channel.
    if (const auto own = std::ranges::find(channelList, true, &ChannelInfo::IsSelf); own != channelList.end())
        currentChannel->Setup(*own, maxUserCount);
    UIUtility::SetActive(tableView, true);
    cells.Fill(tableView, channelCellPrefab, std::move(channels),
        [=](UIChannelCell& cell, const ChannelInfo& info) { cell.Setup(info, maxUserCount); });
}

} // namespace yondel
