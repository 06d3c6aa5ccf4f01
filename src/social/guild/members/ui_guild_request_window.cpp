/*
 * Runs three tabs over one list of cells. Invitations and applications are read from GuildModel at
 * each refill, while search results are kept in the window. Tab changes, model events and search
 * replies lead to ShowRows, which ends in ShowNotice. The replies to an invitation or an approval
 * only produce messages; the lists themselves change through the model's events.
 */
#include "social/guild/members/ui_guild_request_window.h"

#include "core/object_helpers.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/ui_guild_window.h"
#include "social/player_text.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIGuildRequestWindow::OnCreate()
{
    // The toggles stand in the order of the Tab values; keep the two in step.
    tabs.Connect(*this, {inviteSearchTab, inviteTab, applyTab}, [this](Tab tab) {
        cells.Clear(); // so that another list begins at its top
        ShowTab(tab);
    });
}

void UIGuildRequestWindow::OnAppear()
{
    GuildModel& model = GuildModel::Get();
    // This goes through ShowTab rather than ShowRows so that CheckGuildRequests and the badges
    // also follow applications that arrive while the Apply tab is open.
    Hear(model.OnUpdateGuildRequestInfoDict, [this] { ShowTab(tabs.Current()); });
    Hear<&UIGuildRequestWindow::ShowRows>(model.OnUpdateGuildInviteRequestInfoDict);
    Hear<&UIGuildRequestWindow::ShowNotice>(model.OnUpdateGuildMemberData);
    Hear<&UIGuildRequestWindow::OnPlayersFound, &UIGuildRequestWindow::OnInviteResult,
        &UIGuildRequestWindow::OnApprovalResult>();
}

void UIGuildRequestWindow::Setup()
{
    GuildModel::RequestGuildRequests();
    // Cleared before the tab is selected, so that the results of an earlier search don't show up
    // again.
    searchInfoList.clear();
    tabs.Select(Tab::InviteSearch);
    ClosePreviousWindow();
}

void UIGuildRequestWindow::ShowTab(Tab tab)
{
    searchInputContainer->SetActive(tab == Tab::InviteSearch);
    ShowRows();
    if (tab == Tab::Apply) {
        GuildModel::Get().CheckGuildRequests();
        if (auto* guild = UIGuildWindow::GetInstance()) guild->UpdateBadges();
    }
    // Read after CheckGuildRequests, so that the number already reflects that check.
    applyBadge->SetNumber(GuildModel::GetNewGuildRequestNum());
}

void UIGuildRequestWindow::ShowRows()
{
    using CellType = UIGuildMemberCell::CellType;
    const GuildModel& model = GuildModel::Get();
    const CellType type = tabs.Current() == Tab::Apply    ? CellType::Apply
                          : tabs.Current() == Tab::Invite ? CellType::Invite
                                                          : CellType::InviteSearch;
    // Refill takes this vector over by move. The search results are therefore copied into it, or
    // they would be gone at the next refresh.
    std::vector<Shared<GuildRequestInfo>> rows;
    if (type == CellType::InviteSearch)
        rows = searchInfoList;
    else
        for (const auto& [id, request] :
            type == CellType::Apply ? model.GuildRequestInfoDict : model.GuildInviteRequestInfoDict)
            rows.push_back(request);
    cells.Refill(uiTable, baseUiGuildMemberCell, std::move(rows),
        [type](UIGuildMemberCell& cell, const auto& row) { cell.SetUp(row, type); });
    ShowNotice();
}

// The first matching case wins: missing rights on the search tab, then a full guild, then an empty
// list. A full guild without applications thus shows the text for a full guild, not the one for no
// applications. An empty search gets no text here, because OnPlayersFound tells it.
void UIGuildRequestWindow::ShowNotice()
{
    const GuildModel& model = GuildModel::Get();
    const auto self = model.SelfGuildMemberInfo();
    const bool mayInvite = self && self->IsAceHigher();
    searchButton->SetEnabled(mayInvite && !model.CheckMemberFull());
    if (tabs.Current() == Tab::InviteSearch && !mayInvite)
        SetTextKey(centerLavel, "DIC_GUILD_DIALOG_ONLY_ACE_HIGHER");
    else if (model.CheckMemberFull())
        SetTextKey(centerLavel, "DIC_GUILD_MEMBAR_FULL_INVITED_WINDOW");
    else if (tabs.Current() != Tab::InviteSearch && cells.Entries().empty())
        SetTextKey(centerLavel,
            tabs.Current() == Tab::Apply ? "DIC_GUILD_EMPTY_RECEIVE_APPLY" : "DIC_GUILD_EMPTY_SEND_INVITE");
    else
        centerLavel->SetText("");
}

void UIGuildRequestWindow::OnClickSearch()
{
    const std::string name(PlayerText::Trimmed(searchInput->Value()));
    if (name.empty()) return Tell("DIC_GUILD_DIALOG_INVITE_NAME_INPUT_PLACEHOLDER");
    Sender().Send(C2A_request_search_player_account_name{.account_name = name});
}

void UIGuildRequestWindow::OnPlayersFound(const A2C_request_search_player& reply)
{
    // A reply that arrives after a change of tab is dropped, and the earlier results stay.
    if (tabs.Current() != Tab::InviteSearch) return;
    searchInfoList.clear();
    cells.Clear();
    for (const auto& player : reply.players) searchInfoList.push_back(Shared<GuildRequestInfo>::Make(player));
    ShowRows();
    if (searchInfoList.empty()) Tell("DIC_FRIEND_SEARCH_NOT_FOUND");
}

void UIGuildRequestWindow::OnInviteResult(const A2C_guild_invite_result& reply)
{
    if (reply.result != enum_result_state::success) return; // GuildModel tells it
    Tell(reply.flag == enum_request_type::request ? "DIC_GUILD_DIALOG_SEND_INVITE_OK"
                                                  : "DIC_GUILD_DIALOG_CANCEL_INVITE_OK");
}

void UIGuildRequestWindow::OnApprovalResult(const A2C_guild_approval_result& reply)
{
    const bool isDone = reply.result == enum_result_state::success;
    // Any flag other than request is treated as a denial.
    if (reply.flag != enum_request_type::request)
        return Tell(isDone ? "DIC_GUILD_DIALOG_DENY_APPLY_OK" : "DIC_GUILD_DIALOG_DENY_APPLY_NG");
    if (!isDone) return Tell("DIC_GUILD_DIALOG_APPROVE_APPLY_NG");
    // The new member's name arrives with the list of members.
    const auto member = [id = reply.account_id] { return GuildModel::Get().GetGuildMember(id); };
    // The lookup is repeated when the message is due, and it finds the member because the wait has
    // ended by then. The lambdas hold a copy of the account id, so they don't depend on the reply
    // staying alive.
    const auto tell = [=] { Tell("DIC_GUILD_DIALOG_APPROVE_APPLY_OK", PlayerText::Literal(member()->Name)); };
    Wait(*this, [=] { return !member(); }, tell);
}

} // namespace yondel
