/*
 * Fills the rows of the guild log with one entry each. UIGuildHistoryCell::SetUp picks the view
 * that suits the entry's type and calls that view's own SetUp. The comment, notice and level-up
 * views there pass the entry and its text to ShowEntry, which stores the entry and draws the
 * author, time and text; what is special to the type follows. The tap handlers read the stored
 * entry, so a view must be set up before it can be tapped. Cells are filled again with other
 * entries, so a setup must also undo what the last entry left.
 */
#include "social/guild/history/guild_history_cells.h"

#include "colosseum/menus/guild_colosseum_windows.h"
#include "colosseum/replays/guild_history_replay_cells.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/translated.h"
#include "modes/shared/ranking_list.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/friends/friend_info.h"
#include "social/guild/guild_views.h"
#include "social/guild/history/guild_history_info.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/support/ui_guild_item_support_detail_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/physics/physics.h"

namespace yondel {
namespace {

namespace LogType = enum_guild_log_type;
using UIUtility::SetActive;

// Types that need just the first keyword come from the table; a rank change and an item request
// need more values and are built below. Any other type gives an empty text.
std::string NoticeText(const GuildHistoryInfo& entry)
{
    static constexpr std::pair<std::uint32_t, std::string_view> keys[] = {{LogType::create, "DIC_GUILD_LOG_CREATE"},
        {LogType::system, "DIC_GUILD_LOG_SYSTEM"}, {LogType::invite, "DIC_GUILD_LOG_INVITE"},
        {LogType::apply, "DIC_GUILD_LOG_APPLY"}, {LogType::member_in, "DIC_GUILD_LOG_MEMBER_IN"},
        {LogType::member_leave, "DIC_GUILD_LOG_MEMBER_LEAVE"}, {LogType::expulsion, "DIC_GUILD_LOG_EXPULSION"},
        {LogType::duel, "DIC_GUILD_LOG_COMMENT"}, {LogType::master, "DIC_GUILD_LOG_MASTER"}};
    for (const auto& [type, key] : keys)
        if (type == entry.LogType) return TextOf(key, entry.Keyword(0));
    if (entry.LogType == LogType::auth) {
        // A second keyword that is missing or no number gives an empty rank name instead of an
        // error.
        const auto rank = Parse<std::uint32_t>(entry.Keyword(1));
        return TextOf("DIC_GUILD_LOG_AUTH", entry.Keyword(0), rank ? GuildModel::GetRankName(*rank) : "");
    }
    if (entry.LogType != LogType::item_request) return "";
    const auto& request = entry.ItemRequest;
    return TextOf("DIC_GUILD_LOG_ITEM_ORDER", ItemTableHelper::GetItemData(request.item_code).Name, request.now_count,
        request.request_count);
}

// The numbers are unsigned, so the smaller one is subtracted to keep an overfilled request from
// wrapping round: 3 of 10 leaves 7, and 12 of 10 leaves 10 - 10 = 0.
std::uint32_t Outstanding(const guild_item_request_struct& request)
{
    return request.request_count - std::min(request.request_count, request.now_count);
}

} // namespace

void GuildHistoryView::ShowEntry(const Shared<GuildHistoryInfo>& info, std::string text)
{
    guildHistoryInfo = info;
    // The author may no longer be a member. Then there is no record to read, and the entry shows
    // "----", no leader and no rank.
    const auto author = GuildModel::Get().GetGuildMember(info->AccountId);
    ShowPlayersName(memberNameLabel, author ? author->Name : "----");
    GuildViews::ShowLeader(memberIcon, author ? author->LeaderCharacterData() : nullptr);
    // Hidden first because SetRankIcon runs just for a known author; a reused cell could otherwise
    // keep the rank of the author before.
    SetActive(memberRankIcon, false);
    if (author) GuildModel::SetRankIcon(author->AuthLevel, memberRankIcon, memberRankLabel);
    timeLabel->SetText(LastLoginText(info->CreatedAt, false, false));
    GuildViews::ShowComment(commentLabel, std::move(text));
}

void UIGuildHistoryCommentCell::SetUp(const Shared<GuildHistoryInfo>& info, bool isOfEnigma)
{
    // Kept for OnClickDelete, which has to choose between two requests.
    isEnigmaComment = isOfEnigma;
    ShowEntry(info, info->Keyword(0));
    const auto self = GuildModel::Get().SelfGuildMemberInfo();
    // Authors may delete their own comments, and maintainers anyone's. The player's own member
    // record can be missing, hence the check before it is used.
    SetActive(deleteButton, info->AccountId == UserInfoModel::Get().AccountId || (self && self->IsMaintainer()));
}

void UIGuildHistoryCommentCell::OnClickDelete()
{
    // The id and the flag are copied when the question opens. The cell may hold another entry by
    // the time the player answers, and the wrong comment would be deleted.
    Ask("DIC_GUILD_DIALOG_HISTORY_DELETE_CONFIRM", [id = guildHistoryInfo->HistoryId, isOfEnigma = isEnigmaComment] {
        if (isOfEnigma)
            Sender().Send(C2A_request_enigma_board_delete{.id = id});
        else
            Sender().Send(C2A_request_guild_history_delete{.history_id = id});
    });
}

void UIGuildHistoryNotifyCell::SetUp(UIGuildHistory& list, const Shared<GuildHistoryInfo>& info)
{
    uiGuildHistory = &list;
    ShowEntry(info, NoticeText(*info));
    const std::uint32_t type = info->LogType;
    SetActive(memberLeaveIcon, type == LogType::member_leave);
    SetActive(expulsionIcon, type == LogType::expulsion);
    // The icon for leaving or expulsion replaces the author's. This must come after ShowEntry,
    // which fills that icon.
    if (type == LogType::member_leave || type == LogType::expulsion) SetActive(memberIcon, false);
    // Counting starts at 1 because `none` has no icon, so the first icon belongs to the group with
    // value 1.
    for (int group = 1; const auto& icon : filterIcons) SetActive(icon, group++ == int(UIGuildHistory::GroupOf(*info)));
    SetActive(colosseumButton, type == LogType::duel);
    SetActive(timeLabel, type != LogType::item_request);
    SetActive(itemPresentRoot, type == LogType::item_request);
    // A countdown left from the cell's last entry would otherwise run on and call EndItemRequest
    // under the new one.
    timeLeft.Stop();
    if (type == LogType::item_request) ShowItemRequest();
}

void UIGuildHistoryNotifyCell::ShowItemRequest()
{
    const GuildHistoryInfo& entry = *guildHistoryInfo;
    const std::uint32_t owned = ItemInventoryModel::Get().GetPossessionCount(entry.ItemRequest.item_code);
    haveItemNumLabel->SetText(std::to_string(owned));
    const DateTime end = GuildModel::ItemRequestEnd(entry.CreatedAt);
    // A request that has already expired gets no countdown and goes straight to its final state.
    if (!GuildModel::IsAhead(end)) return EndItemRequest();
    // Giving needs three things: the request is another member's, the player owns at least one of
    // the items, and some are still outstanding.
    itemPresentButton->SetEnabled(
        entry.AccountId != UserInfoModel::Get().AccountId && owned != 0 && Outstanding(entry.ItemRequest) != 0);
    timeLeft.Start(
        presentTimeLabel, GameTime(UnixTime::Convert(end)), GuildViews::HoursAndMinutes, [this] { EndItemRequest(); });
}

// Reached both from a request that is already over when shown and from the countdown when it runs
// out on screen.
void UIGuildHistoryNotifyCell::EndItemRequest()
{
    timeLeft.Stop();
    presentTimeLabel->SetText(Translated("なし"));
    itemPresentButton->SetEnabled(false);
}

void UIGuildHistoryNotifyCell::OnClickGuildColosseum()
{
    if (GuildViews::MayEnterColosseum())
        WindowManager::CreateAndOpen<&UIGuildColosseumMenuWindow::initialize>(guildHistoryInfo->AccountId);
}

void UIGuildHistoryNotifyCell::OnClickItemOrder()
{
    const auto& request = guildHistoryInfo->ItemRequest;
    uiGuildHistory->SetEffectInfo(itemPresentButton->transform);
    // The window gets the amount still outstanding at the time of the tap, not the amount first
    // requested.
    WindowManager::CreateAndOpen<&UIGuildItemSupportDetailWindow::SetUpPresent>(
        request.item_code, Outstanding(request), guildHistoryInfo->HistoryId);
}

void UIGuildHistoryLevelUpCell::SetUp(const Shared<GuildHistoryInfo>& info)
{
    ShowEntry(info, TextOf("DIC_GUILD_LOG_LEVEL_UP", info->Keyword(0)));
    // Emptied before the early return below, so that a reused cell shows no privilege of another
    // level.
    privilegeLabel->SetText("");
    percentLabel->SetText("");
    // The table has one row for each level.
    const auto& rows = GuildPrivilegeTableHelper::GuildPrivilegeTable();
    // A keyword that is missing or no number becomes level 0, which the next check turns away.
    const std::size_t level = Parse<std::uint32_t>(info->Keyword(0)).value_or(0);
    // Level n is row n - 1 and is compared with row n - 2. Level 1 has no row before it, and a
    // level above the table's size has no row of its own.
    if (level < 2 || level > rows.size()) return;
    // The first privilege that rose wins, and its new value is shown, not the difference. If
    // evolution and limitbreak both rise, the one listed earlier in `privileges` is named.
    for (const auto& [key, percent] : GuildViews::privileges) {
        if (rows[level - 1].*percent <= rows[level - 2].*percent) continue;
        SetTextKey(privilegeLabel, key);
        return SetTextKey(percentLabel, "DIC_GUILD_LEVELUP_PRVILEGE_PERCENT", rows[level - 1].*percent);
    }
}

UIGuildHistoryCell::UIGuildHistoryCell() = default;

void UIGuildHistoryCell::SetUp(UIGuildHistory& list, const Shared<GuildHistoryInfo>& info)
{
    // False for an empty row and for the mark of older entries, so that each view below is hidden
    // for them.
    bool needsView = info && !info->IsAddDraw;
    // Shows or hides one view and reports whether it was chosen. It must run for each view, even
    // after a match, to hide those used before. For a level-up entry the comment view is hidden,
    // the level-up view is shown and clears `needsView`, and the rest are hidden.
    const auto takes = [&](const Ref<Component>& view, std::optional<std::uint32_t> type) {
        const bool isIt = needsView && (!type || info->LogType == type);
        SetActive(view, isIt);
        needsView = needsView && !isIt;
        return isIt;
    };
    SetActive(addDrawCell, info && info->IsAddDraw);
    if (takes(commentCell, LogType::comment)) commentCell->SetUp(info, list.IsEnigmaComment());
    if (takes(levelUpCell, LogType::level_up)) levelUpCell->SetUp(info);
    if (takes(replayCell, LogType::duel_battle_end)) replayCell->SetData(info);
    if (takes(shareReplayCell, LogType::replay_share)) shareReplayCell->SetUp(info);
    // Without a type this view accepts whatever is left, so it has to stay last.
    if (takes(notifyCell, {})) notifyCell->SetUp(list, info);
    // An empty row lies over the entry above it, whose buttons must get the player's taps.
    if (auto* touched = object.Get<BoxCollider>()) touched->SetEnabled(info != nullptr);
}

} // namespace yondel
