/*
 * Shows one guild, found by its id, on three tabs. Setup empties the records, draws them and asks
 * the server, and OnGuild fills them and draws again, so ShowGuild has to cope with an empty
 * guild. The members are loaded only when their tab is chosen: ShowTab sends the request, and the
 * listener in OnAppear changes the page. Joining is left to GuildApplication.
 */
#include "social/guild/search/ui_guild_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "menus/tutorials/tutorial_manager.h"
#include "net/network_manager.h"
#include "player/user_flag_keys.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "social/guild/guild_views.h"
#include "social/guild/members/ui_guild_member_window.h"
#include "social/guild/search/guild_application.h"
#include "social/guild/search/guild_summary.h"
#include "social/guild/ui_guild_privilege.h"
#include "ui/widgets.h"
#include "ui/window/temporarily_hide.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Tab = UIGuildDetailWindow::GuildDetailTabType;

UIGuildDetailWindow::UIGuildDetailWindow() = default;

void UIGuildDetailWindow::Show(std::uint32_t guildId, std::function<void(WindowBase&)> onOpened)
{
    WindowManager::CreateAndOpen<UIGuildDetailWindow>([=](UIGuildDetailWindow& window) {
        window.Setup(guildId);
        SafeInvoke(onOpened, window);
    });
}

void UIGuildDetailWindow::OnCreate()
{
    tabs.Connect(*this, {infoTab, memberTab, privilegeTab}, [this](Tab tab) { ShowTab(tab); });
}

void UIGuildDetailWindow::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({GuildWindow, GuildMemberWindow, WarMenuWindow, CharacterWindow, ColosseumMenu, EnigmaOrderListWindow,
        ColosseumEventRankingWindow, InventoryWindow, AdvancedInventoryWindow, OthersPopupMenuWindow, PresentBoxWindow,
        FriendWindow, MailMainWindow, RaidBossListMenu, FishingRankingWindow, ExpandMap,
        {FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    Hear<&UIGuildDetailWindow::OnGuild>();
    // UIGuildSearch hears the same reply but stays silent while it is hidden, so the player sees
    // the result once.
    Hear<A2C_guild_aplly_result>(&GuildApplication::TellResult);
    Hear(GuildModel::Get().OnUpdateOtherGuildMemberInfoDict, [this] {
        // The player may have gone to another tab before the members arrived, and they must not
        // replace that page.
        if (tabs.Current() != Tab::Member) return;
        ShowPage(Tab::Member);
        uiGuildMember->Setup(UIGuildMemberCell::CellType::OtherGuildMember);
    });
    ShowGuild();
}

void UIGuildDetailWindow::Setup(std::uint32_t guildId)
{
    otherGuildId = guildId;
    // Setup can run again for another guild. Without this reset, the former guild would stay
    // visible, and could be applied to, until the reply arrives.
    guildInfo = {};
    guildSettingInfo = {};
    ShowGuild();
    tabs.Select(Tab::Info);
    Sender().Send(C2A_get_guild_data_by_id{.guild_id = guildId});
}

void UIGuildDetailWindow::OnGuild(const A2C_get_guild_data_by_id& reply)
{
    // Drops a late reply for a guild shown before: if the window has moved from guild 2 to guild
    // 3, the data of guild 2 no longer matches.
    if (reply.guild_data.guild_id != otherGuildId) return;
    guildInfo = GuildInfo(reply.guild_data);
    guildSettingInfo = GuildSettingInfo(reply.setting_data);
    ShowGuild();
}

void UIGuildDetailWindow::ShowGuild()
{
    summary->Show(guildInfo, guildSettingInfo);
    GuildViews::ShowComment(GuildMessageLabel, guildInfo.GuildId != 0 ? guildSettingInfo.Comment : "-");
    GuildApplication::ShowJoinButton(*joinButton, joinButtonLabel, guildInfo, guildSettingInfo);
    // This line and the next must follow ShowJoinButton, which shows the button to players without
    // a guild even for an empty record, and knows nothing of the tutorial.
    if (guildInfo.GuildId == 0) joinButton->object.SetActive(false);
    if (!TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialGuild)) joinButton->SetEnabled(false);
    uiGuildPrivilege->Setup(guildInfo.GuildLevel);
}

void UIGuildDetailWindow::ShowTab(Tab tab)
{
    // The previous page stays until the members have arrived.
    if (tab == Tab::Member) return Sender().Send(C2A_request_search_guild_member{.guild_id = otherGuildId});
    ShowPage(tab);
}

void UIGuildDetailWindow::ShowPage(Tab tab)
{
    infoPage->SetActive(tab == Tab::Info);
    UIUtility::SetActive(uiGuildMember, tab == Tab::Member);
    UIUtility::SetActive(uiGuildPrivilege, tab == Tab::Privilege);
}

// The button is hidden while guildInfo is empty, so Begin receives a guild that the server has
// described.
void UIGuildDetailWindow::OnClickApply() { GuildApplication::Begin(guildInfo, guildSettingInfo); }

} // namespace yondel
