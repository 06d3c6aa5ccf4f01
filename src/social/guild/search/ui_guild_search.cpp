/*
 * Runs the search page with its lists of guilds found, applications and invitations. The listeners
 * in OnAppear redraw the open tab when replies or model updates arrive. Each list becomes rows of
 * GuildRequestInfo in one table, where a null row means that more guilds can be loaded. Joining or
 * answering an invitation sets IsAwaitingAnswer, and the reply leads to GoOn, which clears it. The
 * detailed search window only sends conditions, and its result reaches the page like that of any
 * other search.
 */
#include "social/guild/search/ui_guild_search.h"

#include "core/object_helpers.h"
#include "core/settings/game_settings_helper.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/guild_views.h"
#include "social/guild/search/guild_application.h"
#include "social/guild/search/guild_summary.h"
#include "social/guild/search/ui_guild_detail_window.h"
#include "social/guild/ui_guild_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// The flag `request` accepts the invitation and `cancel` declines it. OnAgreeResult reads the same
// values in the reply.
void AskToAnswerInvitation(
    std::string_view question, std::uint32_t guildId, std::uint32_t flag, const Ref<UIGuildSearch>& page)
{
    Ask(question, [=] {
        SendAndWait<A2C_guild_agree_result>(C2A_request_guild_agree{.guild_id = guildId, .flag = flag});
        // The page may be gone by the time the player confirms. The answer is sent all the same,
        // and only the waiting is left out.
        if (page) page->IsAwaitingAnswer = true;
    });
}

// The order is minimum, then maximum. A text that isn't an unsigned number counts as 0, so an
// empty minimum and "20" give {0, 20}.
std::vector<std::uint32_t> RangeIn(const UIInput& least, const UIInput& most)
{
    return {Parse<std::uint32_t>(least.Value()).value_or(0), Parse<std::uint32_t>(most.Value()).value_or(0)};
}

} // namespace

void UIGuildSearch::OnCreate()
{
    tabs.Connect(*this, {foundTab, applyTab, inviteTab}, [this](Tab tab) { ShowTab(tab); });
}

void UIGuildSearch::OnAppear()
{
    GuildModel& model = GuildModel::Get();
    // Only the open tab is redrawn. The others lose nothing, because ShowTab reads the model again
    // when they are chosen.
    Hear(model.OnUpdateOwnedGuildRequestInfoDict, [this] {
        if (tabs.Current() == Tab::Apply) ShowTab(Tab::Apply);
    });
    Hear(model.OnUpdateOwnedGuildInviteRequestInfoDict, [this] {
        if (tabs.Current() == Tab::Invite) ShowTab(Tab::Invite);
        inviteBadgeController->SetNumber(GuildModel::GetNewGuildInviteRequestNum());
    });
    // Searches by name and by conditions share one page size, while the recommendations below have
    // their own.
    const auto onSearched = [this](const auto& reply) {
        OnFound(reply.guild_list, GameSettingsHelper::GuildOneDrawSearchListNum);
    };
    Hear<A2C_response_search_guild_by_name>(onSearched);
    Hear<A2C_response_search_guild_by_detail>(onSearched);
    Hear<A2C_response_search_guild>([this](const auto& reply) {
        OnFound(reply.guild_list, GameSettingsHelper::GuildOneDrawRecommendSearchListNum);
    });
    Hear<&UIGuildSearch::OnApplyResult, &UIGuildSearch::OnAgreeResult>();
    Hear<&UIGuildSearch::OnReachedEnd>(cells.OnReachedEnd);
    inviteBadgeController->SetNumber(GuildModel::GetNewGuildInviteRequestNum());
}

void UIGuildSearch::Setup()
{
    searchList.clear();
    withdrawn.clear();
    // A count left from an earlier visit would swallow the dialog of a withdrawal that the player
    // asks for, and a leftover IsAwaitingAnswer would hold back the guild window.
    dialogSkip = 0;
    IsAwaitingAnswer = false;
    searchInput->SetValue("");
    searchInput->SetDefaultText(TextOf("DIC_GUILD_GUILD_NAME_INPUT_MASSAGE"));
    // Comes after searchList is cleared, or the tab could draw guilds from an earlier search until
    // the new reply.
    tabs.Select(Tab::Search);
    Sender().Send(C2A_request_search_guild{});
    StartRoutine(ShowWaitFor<A2C_response_search_guild>());
}

void UIGuildSearch::OnClickSearch()
{
    Sender().Send(C2A_request_search_guild_by_name{.guild_name = searchInput->Value()});
    StartRoutine(ShowWaitFor<A2C_response_search_guild_by_name>());
}

void UIGuildSearch::OnClickDetailedSearch() { WindowManager::CreateAndOpen<UIGuildDetailedSearchWindow>(); }

void UIGuildSearch::ShowTab(Tab tab)
{
    searchInputContainer->SetActive(tab == Tab::Search);
    centerLavel->SetText("");
    // A newly chosen tab and a new search result both start at the first page. OnReachedEnd
    // therefore calls SetSearchList directly: through here, the list could never grow.
    pageCount = 1;
    if (tab == Tab::Search) SetSearchList();
    if (tab == Tab::Apply) ShowApplications();
    if (tab == Tab::Invite) ShowInvitations();
}

void UIGuildSearch::ShowRows(std::vector<Shared<GuildRequestInfo>> rows, bool keepsPlace)
{
    // Keeps the tab for which the list was filled, so that a cell set up later still gets the
    // buttons that suit its row.
    const auto setUp = [this, tab = tabs.Current()](
                           UIGuildSearchCell& cell, const auto& row) { cell.Setup(row, tab, *this); };
    if (keepsPlace)
        cells.Refill(uiTable, guildCell, std::move(rows), setUp);
    else
        cells.Fill(uiTable, guildCell, std::move(rows), setUp);
}

void UIGuildSearch::ShowApplications()
{
    const GuildModel& model = GuildModel::Get();
    // A member sees no applications, even if the model still holds some. The empty ShowRows is
    // needed to remove the rows of the tab shown before.
    if (model.IsBelongingGuild() || model.OwnedGuildRequestInfoDict.empty()) {
        SetTextKey(centerLavel, "DIC_GUILD_EMPTY_SEND_APPLY");
        return ShowRows({});
    }
    std::vector<Shared<GuildRequestInfo>> rows;
    for (const auto& [id, application] : model.OwnedGuildRequestInfoDict) {
        // A guild with 9 of 10 members is listed. With 10 of 10, its application is withdrawn
        // instead.
        if (application->GuildInfoData.MemberNum < application->GuildInfoData.MemberMax) {
            rows.push_back(application);
        } else if (withdrawn.insert(id).second) {
            // `insert` succeeds once for each id, so redrawing while the model still holds the
            // application doesn't send another withdrawal.
            GuildApplication::Withdraw(id);
            // OnApplyResult takes one off for a cancel reply and shows no dialog for it, since the
            // player didn't ask for this withdrawal.
            ++dialogSkip;
        }
    }
    ShowRows(std::move(rows));
}

void UIGuildSearch::ShowInvitations()
{
    const GuildModel& model = GuildModel::Get();
    std::vector<Shared<GuildRequestInfo>> rows;
    for (const auto& [id, invitation] : model.OwnedGuildInviteRequestInfoDict) rows.push_back(invitation);
    if (rows.empty()) SetTextKey(centerLavel, "DIC_GUILD_EMPTY_RECEIVE_INVITE");
    ShowRows(std::move(rows));
    // Must precede the two badge updates, so that they count what this call leaves as new.
    model.CheckGuildInviteRequests();
    inviteBadgeController->SetNumber(GuildModel::GetNewGuildInviteRequestNum());
    if (auto* window = UIGuildWindow::GetInstance()) window->UpdateBadges();
}

void UIGuildSearch::OnFound(const guild_search_information_struct& found, std::uint32_t pageSize)
{
    const auto& own = GuildModel::Get().GuildInfo;
    searchList.clear();
    // The player's own guild is left out before the list is divided into pages, so it takes no
    // place on them. `own` is null for a player without a guild, and then each result stays.
    for (const auto& one : found.search_list)
        if (!own || one.guild.guild_id != own->GuildId) searchList.push_back(Shared<GuildRequestInfo>::Make(one));
    drawListMax = pageSize;
    // While another tab is open, the result is only stored, and choosing the search tab draws it.
    if (tabs.Current() == Tab::Search) ShowTab(Tab::Search);
}

void UIGuildSearch::SetSearchList()
{
    // A copy, because the rows cut off below are needed again for the next page.
    auto rows = searchList;
    // A page size of 0 means no limit. With 14 guilds and a size of 12, the first page has 12 rows
    // and a null row, and the second allows 24 and shows all 14 without one.
    if (const std::size_t most = drawListMax * pageCount; most != 0 && rows.size() > most) {
        rows.resize(most);
        rows.emplace_back();
    }
    // From the second page on, the list grows under the player's eyes and must keep its place. A
    // first page is a new list and starts at the top.
    ShowRows(std::move(rows), pageCount > 1);
}

void UIGuildSearch::OnReachedEnd()
{
    constexpr float moment = 0.1f; // shows the last row briefly, so that the player sees that more is loading
    // Only a null row at the end means that more guilds are waiting.
    if (cells.Entries().empty() || cells.Entries().back()) return;
    Delay(*this, moment, [this, shown = cells.Entries()] {
        // Another tab or a new search may have replaced the rows during the delay, and they must
        // not be paged by mistake. A second call within the delay ends here too, because the first
        // has added rows by then.
        if (cells.Entries() != shown) return;
        ++pageCount;
        SetSearchList();
    });
}

void UIGuildSearch::OnApplyResult(const A2C_guild_aplly_result& reply)
{
    // Sets up the visible cells again, which enables a join button that OnClickApply disabled,
    // unless the application is now pending.
    cells.Refresh();
    if (reply.flag != enum_request_type::request && dialogSkip > 0)
        --dialogSkip;
    else if (!IsHidden(object)) // otherwise UIGuildDetailWindow shows the result
        GuildApplication::TellResult(reply);
    GoOn();
}

void UIGuildSearch::OnAgreeResult(const A2C_guild_agree_result& reply)
{
    const bool isDone = reply.result == enum_result_state::success;
    // An acceptance gets a dialog whatever its result. A refusal gets none if DenyInviteDialogSkip
    // is set, and reading that value also clears it, so it silences a single reply.
    if (reply.flag == enum_request_type::request)
        Tell(isDone                                                 ? "DIC_GUILD_DIALOG_APPROVE_INVITE_OK"
             : reply.result == enum_result_state::error_guild_limit ? "DIC_GUILD_MEMBAR_FULL_NOT_JOIN"
                                                                    : "DIC_GUILD_DIALOG_APPROVE_INVITE_NG");
    else if (!std::exchange(GuildModel::Get().DenyInviteDialogSkip, false))
        Tell(isDone ? "DIC_GUILD_DIALOG_DENY_INVITE_OK" : "DIC_GUILD_DIALOG_DENY_INVITE_NG");
    GoOn();
}

/// Lets the guild window follow a change of the membership, which it postpones while this page waits for a reply.
void UIGuildSearch::GoOn()
{
    // Has to be cleared before FollowMembership, which would otherwise find the page still waiting
    // and postpone the change again.
    IsAwaitingAnswer = false;
    if (auto* window = UIGuildWindow::GetInstance()) window->FollowMembership();
}

UIGuildSearchCell::UIGuildSearchCell() = default;

void UIGuildSearchCell::Setup(const Shared<GuildRequestInfo>& row, UIGuildSearch::Tab tab, UIGuildSearch& page)
{
    requestInfo = row;
    uiGuildSearch = &page;
    // A null row turns the cell into the sign that more is loading. Setup stops after that, since
    // there is no guild to draw.
    mainWindow->SetActive(bool(row));
    addDrawWindow->SetActive(!row);
    if (!row) return;
    summary->Show(row->GuildInfoData, row->GuildSettingInfoData);
    GuildViews::ShowComment(messageContent, row->Comment);
    searchButtonsRoot->SetActive(tab == UIGuildSearch::Tab::Search);
    requestButtonsRoot->SetActive(tab == UIGuildSearch::Tab::Apply);
    inviteButtonsRoot->SetActive(tab == UIGuildSearch::Tab::Invite);
    GuildApplication::ShowJoinButton(*joinButton, joinButtonLabel, row->GuildInfoData, row->GuildSettingInfoData);
}

void UIGuildSearchCell::OnClickDetail() { UIGuildDetailWindow::Show(requestInfo->GuildId); }

void UIGuildSearchCell::OnClickApply()
{
    // WhileAlive guards the callback, because the cell can be destroyed while the dialog is open.
    GuildApplication::Begin(
        requestInfo->GuildInfoData, requestInfo->GuildSettingInfoData, WhileAlive(*this, [this, row = requestInfo] {
            // Set when the request goes out and not when the dialog opens, so a cancelled dialog
            // leaves nothing to wait for.
            uiGuildSearch->IsAwaitingAnswer = true;
            // The cell may have been given another guild since the tap, and that guild's button
            // must not be disabled.
            if (row == requestInfo) joinButton->SetEnabled(false);
        }));
}

void UIGuildSearchCell::OnClickApplyDeny()
{
    // Copies the id now, so that the question keeps its guild even if the cell gets another row
    // before the player answers.
    Ask("DIC_GUILD_DIALOG_CANCEL_APPLY_CONFIRM", [id = requestInfo->GuildId] { GuildApplication::Withdraw(id); });
}

void UIGuildSearchCell::OnClickInviteApply()
{
    AskToAnswerInvitation(
        "DIC_GUILD_DIALOG_APPROVE_INVITE_CONFIRM", requestInfo->GuildId, enum_request_type::request, uiGuildSearch);
}

void UIGuildSearchCell::OnClickInviteDeny()
{
    AskToAnswerInvitation(
        "DIC_GUILD_DIALOG_DENY_INVITE_CONFIRM", requestInfo->GuildId, enum_request_type::cancel, uiGuildSearch);
}

void UIGuildDetailedSearchWindow::OnAppear()
{
    // Remembers the choices as they are on opening, for OnClickClose to put back. formerChoices
    // needs a place for each group.
    std::ranges::transform(Groups(), formerChoices.begin(), &GuildChoices::Selected);
}

void UIGuildDetailedSearchWindow::OnClickOk()
{
    // A group without a selection is sent as 0, just like an empty number.
    Sender().Send(C2A_request_search_guild_by_detail{{.guildlevelrange = RangeIn(*LevelMinInput, *LevelMaxInput),
        .memberrange = RangeIn(*MemberNumMinInput, *MemberNumMaxInput),
        .permittype = permit->Selected().value_or(0),
        .playstyle = style->Selected().value_or(0)}});
    // Calls the base class, because this window's own OnClickClose would undo the choices that the
    // player has just confirmed.
    FieldWindow::OnClickClose();
}

void UIGuildDetailedSearchWindow::OnClickClose()
{
    // Goes through the groups in the order used by OnAppear, so that each gets its own choice
    // back.
    for (std::size_t i = 0; GuildChoices * group : Groups()) group->Select(formerChoices[i++]);
    FieldWindow::OnClickClose();
}

} // namespace yondel
