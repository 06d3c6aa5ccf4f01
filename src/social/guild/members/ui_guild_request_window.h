/*
 * Declares a window whose three tabs share one table and one cell template. OnCreate connects the
 * tabs, and Setup then selects the first and requests the guild's records. Only the search results
 * are stored here; the other two lists belong to GuildModel.
 */
#pragma once
#include "protocol/quests_forward.h"
#include "protocol/social_forward.h"
#include "social/guild/members/ui_guild_member_cell.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Possible members in three lists: players to invite, open invitations, and applications.
class UIGuildRequestWindow final : public FieldWindow {
public:
    enum class Tab { InviteSearch, Invite, Apply };
    void Setup();
    void OnClickSearch();
    void OnCreate() override;

private:
    void OnAppear() override;
    void ShowTab(Tab tab);
    void ShowRows();
    // Enough by itself when only the player's rank or the number of members has changed, as the
    // rows stay the same.
    void ShowNotice();
    void OnPlayersFound(const A2C_request_search_player& reply);
    void OnInviteResult(const A2C_guild_invite_result& reply);
    void OnApprovalResult(const A2C_guild_approval_result& reply);

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIGuildMemberCell>> baseUiGuildMemberCell{"baseUiGuildMemberCell"};
    Field<Ref<UIInput>> searchInput{"playerNameInput"};
    Field<Ref<SceneObject>> searchInputContainer{"searchInputContainer"};
    Field<Ref<UIButton>> searchButton{"playerSearchButton"};
    Field<Ref<UILabel>> centerLavel{"centerLavel"};
    Field<Ref<UIToggle>> inviteSearchTab{"inviteSearchTab"}, inviteTab{"inviteTab"}, applyTab{"applyTab"};
    Field<Ref<UINumberBadgeController>> applyBadge{"applyNumberBadgeController"};
    Handlers<&UIGuildRequestWindow::OnClickSearch> handlers;

    Tabs<Tab> tabs;
    CarouselList<UIGuildMemberCell, Shared<GuildRequestInfo>> cells{&GuildRequestInfo::AccountId};
    // Survives a change of tab; Setup and the next accepted search reply empty it.
    std::vector<Shared<GuildRequestInfo>> searchInfoList;
};

} // namespace yondel
