/*
 * Runs the guild window: it switches between seven pages, keeps the tabs in line with the player's
 * membership and updates the badges. A selected tab calls ShowTab, which first makes its page the
 * only active one and then sets it up. isJoin holds the membership for which the tabs were last
 * arranged; FollowMembership compares it with the model to notice joining or leaving. shownTab
 * names the visible page and is empty while the window is away.
 */
#include "social/guild/ui_guild_window.h"

#include "core/object_helpers.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/guild_table_helper.h"
#include "net/answers.h"
#include "net/network_manager.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/history/ui_guild_history.h"
#include "social/guild/members/ui_guild_maintenance.h"
#include "social/guild/missions/ui_guild_mission_info_window.h"
#include "social/guild/missions/ui_guild_mission_select.h"
#include "social/guild/search/ui_guild_search.h"
#include "social/guild/support/ui_guild_item_support_result_window.h"
#include "social/guild/ui_guild_info.h"
#include "social/guild/ui_guild_privilege.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UIGuildWindow::UIGuildWindow() = default;

UIGuildWindow* UIGuildWindow::GetInstance()
{
    return WindowManager::GetWindow<UIGuildWindow>(WindowIndex::GuildWindow);
}

void UIGuildWindow::ToggleTo(GuildTabType tab)
{
    // Does nothing unless the window exists and is open. Otherwise the selection reaches ShowTab
    // through the callback connected in OnCreate.
    if (auto* window = GetInstance(); window && window->IsOpen()) window->tabs.Select(tab);
}

void UIGuildWindow::OnCreate()
{
    tabs.Connect(*this, {infoTab, privilegeTab, searchTab, bbsTab, historyTab, eventTab, maintenanceTab},
        [this](GuildTabType tab) { ShowTab(tab); });
    tabs.Animate(tabCommonTweenScale, tabTweens);
}

void UIGuildWindow::OnAppear()
{
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}, WindowIndex::GameMenu,
        WindowIndex::CharacterWindow});
    GuildModel& model = GuildModel::Get();
    Hear<&UIGuildWindow::UpdateBadges>(model.OnUpdateGuildRequestInfoDict);
    Hear<&UIGuildWindow::UpdateBadges>(model.OnUpdateOwnedGuildInviteRequestInfoDict);
    // Waits a frame, so that FollowMembership sees the model after the rest of the update.
    Hear(model.OnUpdateGuildInfoDict, [this] { DelayNextFrame(*this, [this] { FollowMembership(); }); });
    // Open requests this history. An empty one opens no result window.
    Hear(model.OnUpdateGuildItemRequestHistoryInfoList, [] {
        if (!GuildModel::Get().GuildItemRequestHistoryInfoList.empty())
            WindowManager::CreateAndOpen<&UIGuildItemSupportResultWindow::Setup>();
    });
    // All three logs report to the same two badges, including the one inside the info page.
    for (UIGuildHistory* log : {&*uiGuildBbs, &*uiGuildHistory, &uiGuildInfo->History()})
        Hear<&UIGuildWindow::ShowUnread>(log->OnUnread);
    // Code that opens the window has selected a tab by now. No tab is selected if the window has returned after another
    // one was closed.
    DelayNextFrame(*this, [this] {
        if (!shownTab) ToggleToInfo();
    });
}

// Clears shownTab too; that is how the delayed check in OnAppear recognises a return without a
// selected tab.
void UIGuildWindow::OnDisappear() { ShowOnly({}); }

void UIGuildWindow::Open()
{
    FieldWindow::Open();
    SetTabRoot();
    // Clears the badges from the last time until the logs report again.
    ShowUnread(false, false);
    Sender().Send(C2A_request_guild_item_request_history{.delete_flag = 1});
}

void UIGuildWindow::SetTabRoot()
{
    // Records the membership that FollowMembership compares with. Without a guild three tabs are
    // hidden, and the maintenance tab is labelled for creating one.
    isJoin = GuildModel::Get().IsBelongingGuild();
    for (const auto* tab : {&privilegeTab, &bbsTab, &historyTab}) SetActive(*tab, isJoin);
    SetTextKey(maintenanceTabLabel, isJoin ? "DIC_GUILD_TAB_MAINTENANCE" : "DIC_GUILD_TAB_CREATE");
    UpdateBadges();
}

void UIGuildWindow::FollowMembership(bool waitsForPages)
{
    const bool isMember = GuildModel::Get().IsBelongingGuild();
    // Other changes of the guild end here, so they don't throw the player back to the first page.
    if (isMember == isJoin) return;
    // These two pages may still have to show the result of a request, and then lead on by themselves.
    if (waitsForPages && ((uiGuildSearch->object.Active() && uiGuildSearch->IsAwaitingAnswer) ||
                             (uiGuildMaintenance->object.Active() && uiGuildMaintenance->IsAwaitingAnswer())))
        return Delay(*this, answerTimeLimit, [this] { FollowMembership(false); });
    // These windows are of use only to members, so they close when the player has left the guild.
    if (!isMember)
        WindowManager::Close({WindowIndex::GuildMemberWindow, WindowIndex::GuildRequestWindow,
            WindowIndex::GuildItemSupportWindow, WindowIndex::GuildColosseumSettingWindow});
    ToggleToInfo();
}

void UIGuildWindow::ShowOnly(std::optional<GuildTabType> tab)
{
    shownTab = tab;
    const Ref<Component> pages[] = {uiGuildInfo, uiGuildPrivilege, uiGuildSearch, uiGuildBbs, uiGuildHistory,
        uiGuildMissionSelect, uiGuildMaintenance};
    // The pages must stand in the order of GuildTabType, as the position is converted to a tab:
    // index 2 is shown for the tab with the value 2. An empty `tab` equals none of them, so all
    // pages are hidden.
    for (int i = 0; const auto& page : pages) SetActive(page, tab == GuildTabType(i++));
}

void UIGuildWindow::ShowTab(GuildTabType tab)
{
    // A selection made while the window is closed changes nothing, and shownTab stays as it was.
    if (!IsOpen()) return;
    // The page is made active before its Setup, since the info page puts off its Setup while it
    // isn't listening.
    ShowOnly(tab);
    switch (tab) {
    case GuildTabType::Info:
        // The tabs are arranged anew here because the info tab is where a change of membership
        // leads.
        SetTabRoot();
        return uiGuildInfo->Setup();
    case GuildTabType::Privilege:
        return uiGuildPrivilege->Setup(GuildModel::Get().GuildInfo.value_or(GuildInfo()).GuildLevel);
    case GuildTabType::Search:
        return uiGuildSearch->Setup();
    case GuildTabType::Bbs:
        return uiGuildBbs->Setup(UIGuildHistory::ListType::comment);
    case GuildTabType::History:
        return uiGuildHistory->Setup(UIGuildHistory::ListType::notify);
    case GuildTabType::Event:
        return uiGuildMissionSelect->Setup();
    case GuildTabType::Member:
        return uiGuildMaintenance->Setup();
    }
}

UIGuildInfo* UIGuildWindow::GetUiGuildInfo() const
{
    // Null while another page is shown, so callers must check the result.
    return shownTab == GuildTabType::Info ? uiGuildInfo.Get() : nullptr;
}

UIGuildMaintenance* UIGuildWindow::UiGuildMaintenance() const
{
    return shownTab == GuildTabType::Member ? uiGuildMaintenance.Get() : nullptr;
}

void UIGuildWindow::UpdateBadges()
{
    maintenanceBadge->SetNumber(GuildModel::GetNewGuildRequestNum());
    searchBadge->SetNumber(GuildModel::GetNewGuildInviteRequestNum());
    // The maintenance page is told only while it is shown; at other times its Setup runs when its
    // tab is selected.
    if (auto* maintenance = UiGuildMaintenance()) maintenance->OnUpdateGuildRequestInfoDict();
}

void UIGuildWindow::ShowUnread(bool hasComments, bool hasNotices)
{
    bbsBadge->SetVisible(hasComments);
    historyBadge->SetVisible(hasNotices);
}

void UIGuildWindow::HideGuildCurrency(bool hide) { uiGuildInfo->HideGuildCurrency(hide); }

void UIGuildWindow::OpenGuildMissionInfoWindow()
{
    // Shows the first open mission, and opens nothing if there is none.
    if (const auto missions = GuildMissionSeasonTableHelper::GetOpenMissions(); !missions.empty())
        UIGuildMissionInfoWindow::Show(missions.front());
}

} // namespace yondel
