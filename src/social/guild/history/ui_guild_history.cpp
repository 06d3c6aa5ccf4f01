/*
 * Shows the guild's log, or an enigma's board, as a table that starts at the newest entry. Setup
 * or SetupEnigma chooses the list and sends a request; the reply updates GuildModel, whose event
 * calls SetHistoryInfo. That marks entries as seen, filters them, cuts them to the loaded pages
 * and refills the table. OnUpdate adds an older page when the player reaches the top, and a filter
 * redraws from the model, both without a new request. The dialog at the end posts comments, and
 * the server's answer makes the list ask again.
 */
#include "social/guild/history/ui_guild_history.h"

#include "boot/common_dialog_template.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/ngword_table_helper.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/dungeons.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/history/guild_history_cells.h"
#include "social/guild/history/guild_history_info.h"
#include "social/guild/ui_guild_effect_contribute.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/ui/touch.h"

#include <algorithm>
#include <ranges>

namespace yondel {
namespace {

using FilterType = UIGuildHistory::FilterType;

// Group 1 has bit 1, group 2 bit 2 and group 3 bit 4. `none` has no bit, so no filter can let it
// through.
std::uint32_t BitOf(FilterType group) { return group == FilterType::none ? 0 : 1u << (int(group) - 1); }

/// Rows of the table are equally high. An entry covers its own row and empty ones below it.
constexpr int mostEmptyRows = 5;
// No result may exceed mostEmptyRows, because the table uses that number to keep partly visible
// entries. A comment takes 1 + 2 = 3 rows, a shared replay 1 + 5 = 6.
int EmptyRowsBelow(const GuildHistoryInfo& entry)
{
    return entry.LogType == enum_guild_log_type::replay_share      ? mostEmptyRows
           : entry.LogType == enum_guild_log_type::duel_battle_end ? 3
                                                                   : 2;
}

// Relies on the newest entry being last. Entries count in seconds, the dates of the last look in
// milliseconds.
bool EndsAfter(const GuildModel::Histories& entries, std::uint64_t milliseconds)
{
    return !entries.empty() && milliseconds < entries.back()->CreatedAtRoot * 1000;
}

/// Whether an entry will move. The list keeps its distance from the bottom, so an entry moves when something changes
/// below it.
bool WillMove(const GuildModel::Histories& rows, const GuildModel::Histories& next)
{
    // Empty rows and the mark of older entries both count as 0, so neither is taken for an entry
    // that moves.
    const auto idOf = [](const auto& row) { return row ? row->HistoryId : 0; };
    // Compares from the bottom up to the first difference; the old entries from there on have
    // moved. A new comment below entry 2 differs at once, so 2 moves. An older page differs just
    // above the old entries, where nothing but the mark is left, so none moves.
    const auto moved = std::ranges::mismatch(rows | std::views::reverse, next | std::views::reverse, {}, idOf, idOf);
    return std::any_of(moved.in1, rows.rend(), idOf);
}

} // namespace

UIGuildHistory::UIGuildHistory() = default;

// `none` means that the log leaves the entry out, except for comments, which ShownEntries lets
// through by their type.
FilterType UIGuildHistory::GroupOf(const GuildHistoryInfo& entry)
{
    const auto duelIf = [](bool isShown) { return isShown ? FilterType::duel : FilterType::none; };
    switch (entry.LogType) {
    case enum_guild_log_type::comment:
    case enum_guild_log_type::duel_end:
        return FilterType::none;
    case enum_guild_log_type::duel:
        return duelIf(entry.AccountId != UserInfoModel::Get().AccountId);
    case enum_guild_log_type::duel_battle_end:
        // An entry whose replay couldn't be parsed is left out here, before a cell would need the
        // replay.
        return duelIf(entry.Replay.has_value());
    case enum_guild_log_type::replay_share:
        return duelIf(entry.ShareReplay.has_value());
    case enum_guild_log_type::item_request:
        return FilterType::item;
    default:
        // Depends on the order of the enum: types after level_up that have no case above stay
        // hidden.
        return entry.LogType <= enum_guild_log_type::level_up ? FilterType::history : FilterType::none;
    }
}

void UIGuildHistory::OnAppear()
{
    pageCount = 1;
    // The list isn't changed locally after posting or deleting. Success fetches it anew, and a
    // refusal is told to the player.
    const auto requestAnew = [this](const auto& reply) {
        if (reply.result == enum_result_state::success)
            Request();
        else
            CommonDialogTemplate::TellRefusal(reply.result);
    };
    Hear<A2C_request_guild_comment_result>(requestAnew);
    Hear<A2C_response_guild_history_delete>(requestAnew);
    Hear<A2C_response_enigma_board_add>(requestAnew);
    Hear<A2C_response_enigma_board_delete>(requestAnew);
    Hear<&UIGuildHistory::OnPresentResult>();
    Hear<&UIGuildHistory::SetHistoryInfo>(GuildModel::Get().OnUpdateGuildHistoryDict);
}

void UIGuildHistory::Setup(ListType listType)
{
    currentListType = listType;
    isEnigmaComment = false;
    ShowFilter();
    Request();
}

void UIGuildHistory::SetupEnigma()
{
    currentListType = ListType::comment;
    isEnigmaComment = true;
    ShowFilter();
    Request();
}

// The request is the same for each tab of the log; ShownEntries later picks the kinds that the tab
// shows.
void UIGuildHistory::Request() const
{
    if (isEnigmaComment)
        Sender().Send(C2A_request_enigma_board{});
    else
        Sender().Send(C2A_request_get_guild_history{.logtype = enum_guild_history_type::log});
}

void UIGuildHistory::OnPresentResult(const A2C_guild_response_item_assign& reply)
{
    const bool isGiven = reply.result == enum_result_state::success;
    Tell(isGiven ? "DIC_GUILD_ITEM_DETAIL_PRESENT_MASSAGE_OK" : "DIC_GUILD_ITEM_DETAIL_PRESENT_MASSAGE_NG");
    // Kept until the new log arrives, because SetHistoryInfo plays the effect after it has drawn
    // the list.
    if (isGiven) earnedContribution = reply.contribute;
    // Reloads after a refusal too, so that the counts and the button show the request's present
    // state.
    Setup(ListType::all);
}

void UIGuildHistory::SetHistoryInfo()
{
    GuildModel& model = GuildModel::Get();
    // A reply may still arrive when the player no longer belongs to a guild.
    if (!model.IsBelongingGuild()) return;
    if (!isEnigmaComment) MarkAsSeen();
    ShowPages(ShownEntries());
    model.SetItemRequestTime();
    OnSetItemRequestWait();
    // The exchange empties the value, so that later redraws don't repeat the effect.
    if (const auto earned = std::exchange(earnedContribution, {}))
        UIGuildEffectContribute::Create(uiGuildEffectContribute, *earned, *earned, effectSetRoot, effectPosition);
}

void UIGuildHistory::MarkAsSeen()
{
    GuildModel& model = GuildModel::Get();
    const std::uint64_t now = GameTime::Now().time;
    const bool showsComments = currentListType != ListType::notify, showsNotices = currentListType != ListType::comment;
    // The tab with all entries counts as both, so opening it marks comments and notices as seen
    // together.
    if (showsComments) model.CheckedGuildCommentLogDate = now;
    if (showsNotices) model.CheckedGuildNotifyLogDate = now;
    const bool hasComments =
        !showsComments && EndsAfter(model.GuildCommentHistoryDict, model.CheckedGuildCommentLogDate);
    const bool hasNotices = !showsNotices && EndsAfter(model.GuildNotifyHistoryDict, model.CheckedGuildNotifyLogDate);
    OnUnread(hasComments, hasNotices);

    auto& seen = Config::GetGameConfig().CheckedGuildLogDate;
    // The saved date is in seconds and moves forward just when neither kind has unseen entries. A
    // saved text that is no number counts as 0 and is replaced.
    if (!hasComments && !hasNotices && Parse<std::uint64_t>(seen.Value()).value_or(0) < now / 1000)
        seen = std::to_string(now / 1000);
}

GuildModel::Histories UIGuildHistory::ShownEntries() const
{
    const GuildModel& model = GuildModel::Get();
    // A copy, so the filter below leaves the model's list whole.
    GuildModel::Histories entries = isEnigmaComment                        ? model.EnigmaCommentHistoryDict
                                    : currentListType == ListType::comment ? model.GuildCommentHistoryDict
                                    : currentListType == ListType::notify  ? model.GuildNotifyHistoryDict
                                                                           : model.GuildHistoryDict;
    // No chosen group means no filter, so all bits are set. Entries in group `none` still drop
    // out, as their bit is 0.
    const std::uint32_t groups = model.HistoryTypeFilter != 0 ? model.HistoryTypeFilter : ~0u;
    std::erase_if(entries, [groups](const auto& entry) {
        return entry->LogType != enum_guild_log_type::comment && (BitOf(GroupOf(*entry)) & groups) == 0;
    });
    return entries;
}

void UIGuildHistory::ShowPages(GuildModel::Histories entries)
{
    const std::size_t most = GameSettingsHelper::GuildOneDrawHistoryListNum * pageCount; // 0: all
    isAddDraw = most != 0 && entries.size() > most;
    if (isAddDraw) {
        // Keeps the newest entries at the end: with one page of 40 and 121 entries, the first 81
        // go.
        entries.erase(entries.begin(), entries.end() - static_cast<std::ptrdiff_t>(most));
        // This entry has no content; its flag makes the cell show the mark for older entries.
        const auto older = Shared<GuildHistoryInfo>::Make();
        older->IsAddDraw = true;
        entries.insert(entries.begin(), older);
    }
    // Starts the wait in OnUpdate again, so that the next page can't load before the list has
    // settled.
    sinceShown = 0;
    UIUtility::SetActive(emptyLabel, entries.empty());

    // Older pages are added at the top, so the distance from the bottom keeps the player's place.
    const auto unseenHeight = [this] {
        scrollView->InvalidateBounds();
        // At least 1, because the height is a divisor below and a short list has nothing out of
        // view.
        return std::max(scrollView->Bounds().Size().y - scrollView->Panel().ViewSize().y, 1.0f);
    };
    // Must be measured before the refill. With 1000 out of view and a drag amount of 0.25, the
    // player is 750 from the bottom. If the refill makes that 3000, the amount becomes 1 - 750 /
    // 3000 = 0.75. With a single page the list goes to the bottom.
    const float fromBottom = pageCount < 2 ? 0 : (1 - scrollView->DragAmount().y) * unseenHeight();
    GuildModel::Histories rows;
    for (const auto& entry : entries) {
        rows.push_back(entry);
        rows.insert(rows.end(), EmptyRowsBelow(*entry), nullptr);
    }
    // An entry is drawn from its own row, which may already be above the view while its lower part
    // is still visible. The table has to keep that many rows more.
    uiTable->coveredRows = mostEmptyRows;
    // The question before a comment is deleted doesn't name the comment.
    TouchInput& touches = TouchInput::Get();
    // Must come before Refill, while `cells` still holds the old rows to compare with.
    if (!touches.Current() && WillMove(cells.Entries(), rows)) touches.IgnoreQuickTaps(uiTable->object);
    cells.Refill(uiTable, baseUIGuildHistoryCell, std::move(rows),
        [this](UIGuildHistoryCell& cell, const auto& entry) { cell.SetUp(*this, entry); });
    const float amount = std::clamp(1 - fromBottom / unseenHeight(), 0.0f, 1.0f);
    scrollView->StopMoving();
    scrollView->SetDragAmount(0, scrollView->Overflows() ? amount : 0, true);
}

void UIGuildHistory::OnUpdate()
{
    constexpr float settling = 0.1f, atTop = 0.001f;
    sinceShown += object.GetScene().time.delta;
    if (!isAddDraw || sinceShown < settling || scrollView->IsDragging()) return;
    // A list too short to scroll can't be pulled to the top, so it loads the next page without
    // that.
    if (scrollView->Overflows() && scrollView->DragAmount().y > atTop) return;
    // Cleared here because SetHistoryInfo may return before ShowPages sets it again; the page
    // count would then grow with each frame.
    isAddDraw = false;
    ++pageCount;
    SetHistoryInfo();
}

void UIGuildHistory::OnClickFilter(int filterType)
{
    std::uint32_t& chosen = GuildModel::Get().HistoryTypeFilter;
    // Toggles one group: with 1 chosen, a tap on group 2 gives 3, and another tap gives 1 again.
    // Removing the last group leaves 0, which shows everything, as `none` does.
    chosen = FilterType(filterType) == FilterType::none ? 0 : chosen ^ BitOf(FilterType(filterType));
    ShowFilter();
    SetHistoryInfo();
}

void UIGuildHistory::ShowFilter()
{
    UIUtility::SetActive(filterButtons, currentListType != ListType::comment);
    UIUtility::SetActive(commentButton, currentListType != ListType::notify);
    const std::uint32_t chosen = GuildModel::Get().HistoryTypeFilter;
    for (int group = 0; const auto& mark : filterMarks) {
        // The first mark stands for no filter; the others follow the groups' numbers.
        UIUtility::SetActive(mark, group == 0 ? chosen == 0 : (chosen & BitOf(FilterType(group))) != 0);
        ++group;
    }
}

void UIGuildHistory::OnClickCommentCreate()
{
    // The empty entry tells the dialog that the comment is new.
    WindowManager::CreateAndOpen<&UIGuildHistoryCommentDialog::SetUp>(isEnigmaComment, Shared<GuildHistoryInfo>());
}

// With an entry to rewrite, the input starts with its text, and OnClickConfirm sends an update
// instead of a new comment.
void UIGuildHistoryCommentDialog::SetUp(bool forEnigma, const Shared<GuildHistoryInfo>& rewritten)
{
    isEnigmaComment = forEnigma;
    historyInfo = rewritten;
    commentInput->characterLimit = static_cast<int>(GameSettingsHelper::GuildChatLengthMax.Value());
    if (rewritten) commentInput->SetValue(rewritten->Keyword(0));
}

void UIGuildHistoryCommentDialog::OnClickConfirm()
{
    if (isDuringCloseAnimation()) return; // the first tap has already sent and emptied the text
    const std::string text = NgwordTableHelper::AnalysisNGWord(commentInput->Value());
    // The board is checked first, so a text for it is sent as a new message even if an entry was
    // passed to SetUp.
    if (isEnigmaComment)
        Sender().Send(C2A_request_enigma_board_add{.message = text});
    else if (historyInfo)
        Sender().Send(C2A_request_guild_comment_update{.history_id = historyInfo->HistoryId, .comment = text});
    else
        Sender().Send(C2A_request_guild_comment{.comment = text});
    commentInput->SetValue("");
    Close();
}

} // namespace yondel
