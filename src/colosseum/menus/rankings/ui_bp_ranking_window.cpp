/*
 * Requests and shows battle power rankings for a category, which says what is compared, and a
 * view, which says whose. A change of either tab leads to RequestRanking, which empties the window
 * and sends requests through the `senders` table. The replies pass HearRanking, which checks the
 * category, and RcvBpUserRanking, which checks the view by the option value they repeat. In the
 * world view the list and the player's own rank come in separate replies; in the other views the
 * own rank is found in the list. Nothing is requested before SetUp has been called.
 */
#include "colosseum/menus/rankings/ui_bp_ranking_window.h"

#include "core/platform/ui_web_view.h"
#include "menus/web_windows.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/items.h"
#include "social/friends/friend_model.h"
#include "social/guild/guild_model.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/once_closed.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

namespace {

using Ids = std::vector<std::uint32_t>;
using RankingType = UIBPRankingWindow::RankingType;

/// Values for a request's option field, which the reply repeats.
enum Option : std::uint32_t { OfWorld = 1, OfGuild, OfFriends, OfSelf };

// The categories use different message types of the same shape. These function pointers hide the
// types, so RequestRanking can pick a category at run time.
struct RankingSender {
    void (*range)(std::uint32_t option, std::uint32_t begin, std::uint32_t end);
    void (*select)(std::uint32_t option, Ids ids);
    Routine (*showWait)();
};

// Makes the sender for one category from its message types. The lambdas must not capture anything,
// or they couldn't be converted to plain function pointers.
template <class Range, class Select, class Reply> constexpr RankingSender senderOf{
    [](std::uint32_t option, std::uint32_t begin, std::uint32_t end) { Sender().Send(Range{option, begin, end}); },
    [](std::uint32_t option, Ids ids) { Sender().Send(Select{option, std::move(ids)}); }, &ShowWaitFor<Reply>};

/// Indexed by category.
constexpr RankingSender senders[] = {
    senderOf<C2A_request_battle_power_user_ranking_range, C2A_request_battle_power_user_ranking_select,
        A2C_response_battle_power_user_ranking>,
    senderOf<C2A_request_battle_power_team_ranking_range, C2A_request_battle_power_team_ranking_select,
        A2C_response_battle_power_team_ranking>,
    senderOf<C2A_request_battle_power_total_ranking_range, C2A_request_battle_power_total_ranking_select,
        A2C_response_battle_power_total_ranking>};

/// The ids of the player's friends and the player's own; empty if the player has no friends.
Ids FriendsAndSelf()
{
    const std::uint32_t self = UserInfoModel::Get().AccountId;
    Ids ids = FriendModel::Get().GetFriendIdList();
    // Erased first so that the player can't be listed twice. With friends 7 and 9 and the own id
    // 5, the result is 7, 9, 5.
    std::erase(ids, self);
    if (!ids.empty()) ids.push_back(self);
    return ids;
}

RankingRow RowOf(const battle_power_ranking_struct& line)
{
    RankingRow row =
        RankingRow::OfPlayer(line.rank, line.accountid, line.accountname, line.battlepower, line.guildinfo);
    row.Detail = UITextAnalysis::Analysis(line.charactername);
    return row;
}

/// The server sends ranks within the whole world; this replaces them by ranks within the list. Equal powers share a
/// rank: 1, 1, 3.
void RankAmongThemselves(RankingRows& rows)
{
    // The sort is stable, so equal powers keep the order of the reply. Powers of 900, 900 and 700
    // get rank 1, then the same rank again, then index 2 + 1 = 3.
    std::ranges::stable_sort(rows, std::greater(), &RankingRow::Score);
    for (std::uint32_t i = 0; i < rows.size(); ++i)
        rows[i].Rank = i > 0 && rows[i].Score == rows[i - 1].Score ? rows[i - 1].Rank : i + 1;
}

} // namespace

UIBPRankingWindow::UIBPRankingWindow() = default;

void UIBPRankingWindow::OnCreate()
{
    views.Connect(*this, {worldTab, guildTab, friendTab}, [this](RankingType) { RequestRanking(); });
    categories.Connect(
        *this, {characterButton, teamButton, totalButton}, [this](RankingCategory) { RequestRanking(); });
}

// The type of the reply stands for its category, so a late reply for a category that is no longer
// selected is dropped here.
template <class Reply> void UIBPRankingWindow::HearRanking(RankingCategory category)
{
    Hear<Reply>([this, category](const Reply& reply) {
        if (category == categories.Current()) RcvBpUserRanking(reply.optiondata, RankingRowsOf(reply.rankdata, RowOf));
    });
}

void UIBPRankingWindow::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    using enum WindowIndex;
    BlurWhileOpen();
    HideWhileOpen({GameMenu, CharacterWindow, {FieldMenu, Part::SwitchHomeButton},
        {FieldMenu, Part::HideFieldUIElements}, {FieldMenu, Part::ForceCloseFieldMenuBar}});
    HearRanking<A2C_response_battle_power_user_ranking>(RankingCategory::Character);
    HearRanking<A2C_response_battle_power_team_ranking>(RankingCategory::Team);
    HearRanking<A2C_response_battle_power_total_ranking>(RankingCategory::Total);
}

void UIBPRankingWindow::SetUp()
{
    // While this is false, RequestRanking returns at once. Selecting the category thus sends
    // nothing, and the view's selection sends the request when both choices are set.
    isSetUp = false;
    categories.Select(RankingCategory::Character);
    isSetUp = true;
    views.Select(RankingType::Solo);
}

void UIBPRankingWindow::RequestRanking()
{
    constexpr std::uint32_t RankingBeginPosition = 1, RankingEndPosition = 100;
    if (!isSetUp) return;
    // Emptied before the reply arrives, so that the old rows don't pass for the ranking of the new
    // choice.
    ranking->Clear();
    UIUtility::SetLabelText(myRankLabel, "");
    // The category's value is the index, so `senders` must keep the order of RankingCategory.
    const RankingSender& sender = senders[static_cast<std::size_t>(categories.Current())];
    StartRoutine(sender.showWait());
    if (views.Current() == RankingType::Guild) return sender.select(OfGuild, GuildModel::Get().GetGuildMemberIds());
    if (views.Current() == RankingType::Friend) return sender.select(OfFriends, FriendsAndSelf());
    // The player may not be among the first 100, so a second request asks for their entry alone.
    // The options tell the replies apart: OfWorld fills the list, OfSelf only the label.
    sender.range(OfWorld, RankingBeginPosition, RankingEndPosition);
    sender.select(OfSelf, {UserInfoModel::Get().AccountId});
}

void UIBPRankingWindow::RcvBpUserRanking(std::uint32_t optiondata, RankingRows rows)
{
    const auto view = optiondata == OfGuild     ? RankingType::Guild
                      : optiondata == OfFriends ? RankingType::Friend
                                                : RankingType::Solo;
    // If the player switches from the guild to the friends before the guild's reply is there,
    // `view` is Guild but the current one is Friend, and the reply is dropped.
    if (view != views.Current()) return;
    // Has to return before the list is drawn, or the player's single row would replace the world's
    // ranking. An empty reply counts as rank 0, which means unranked.
    if (optiondata == OfSelf) return DrawOwnRankingLabel(rows.empty() ? 0 : rows.front().Rank);
    if (view != RankingType::Solo) {
        RankAmongThemselves(rows);
        // Searched after the ranks were replaced, so the label shows the place within this list
        // and not the one in the world.
        const auto own = std::ranges::find_if(rows, &RankingRow::IsOwn);
        DrawOwnRankingLabel(own != rows.end() ? own->Rank : 0);
    }
    ranking->Show(std::move(rows), {.rankKey = "DIC_BPRANKING_POSITION_FORMAT", .score = "{0}"});
}

void UIBPRankingWindow::DrawOwnRankingLabel(std::uint32_t rank)
{
    SetTextKey(myRankLabel, rank != 0 ? "DIC_BPRANKING_MYRANK_FORMAT" : "DIC_BPRANKING_NO_POINT", rank);
}

void UIBPRankingWindow::OnClickHelp()
{
    // Closing the help runs SetUp, which goes back to characters and the world's ranking; the tabs
    // chosen before aren't kept. The callback holds `this` and runs later, hence the WhileAlive
    // wrapper.
    const std::function<void()> again = WhileAlive(WhileOpen(), [this] { SetUp(); });
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::BPRankingHelp, {}, true),
        [again](UIWebViewWindow& window) { OnceClosed(window, again); });
}

} // namespace yondel
