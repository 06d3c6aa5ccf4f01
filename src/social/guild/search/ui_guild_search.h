#pragma once
#include "core/shared.h"
#include "protocol/social_forward.h"
#include "protocol/structs_forward.h"
#include "social/guild/guild_choices.h"
#include "ui/ui_view.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

#include <set>

namespace yondel {

class GuildSummary;
class UIGuildSearchCell;

/// Guilds that the player could join: search results, guilds that the player has applied to, and invitations.
class UIGuildSearch : public UIView {
public:
    enum class Tab { Search, Apply, Invite };
    void Setup();
    void OnClickSearch();
    void OnClickDetailedSearch();
    /// A reply is on its way whose result this page must show.
    bool IsAwaitingAnswer = false;
    void OnCreate() override;

private:
    void OnAppear() override;
    void ShowTab(Tab tab);
    void ShowRows(std::vector<Shared<GuildRequestInfo>> rows, bool keepsPlace = false);
    void ShowApplications();
    void ShowInvitations();
    void SetSearchList();
    void OnReachedEnd();
    void OnFound(const guild_search_information_struct& found, std::uint32_t pageSize);
    void OnApplyResult(const A2C_guild_aplly_result& reply);
    void OnAgreeResult(const A2C_guild_agree_result& reply);
    void GoOn();

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Template<UIGuildSearchCell>> guildCell{"guildCell"};
    Field<Ref<UIInput>> searchInput{"searchInput"};
    Field<Ref<SceneObject>> searchInputContainer{"searchInputContainer"};
    Field<Ref<UILabel>> centerLavel{"centerLavel"};
    Field<Ref<UIToggle>> foundTab{"foundTab"}, applyTab{"applyTab"}, inviteTab{"inviteTab"};
    Field<Ref<UINumberBadgeController>> inviteBadgeController{"inviteBadgeController"};
    Handlers<&UIGuildSearch::OnClickSearch, &UIGuildSearch::OnClickDetailedSearch> handlers;

    Tabs<Tab> tabs;
    CarouselList<UIGuildSearchCell, Shared<GuildRequestInfo>> cells{
        [](const auto& row) { return row ? row->GuildId : 0; }};
    std::vector<Shared<GuildRequestInfo>> searchList;
    std::size_t drawListMax = 0, pageCount = 1; // a `drawListMax` of 0 shows all at once
    std::set<std::uint32_t> withdrawn;          // full guilds, whose applications the client has withdrawn by itself
    int dialogSkip = 0;                         // expected replies to automatic withdrawals; they show no dialog
};

/// A guild with the buttons of this tab. Without a guild, the row tells that further ones follow.
class UIGuildSearchCell : public YondelBehaviour {
public:
    UIGuildSearchCell(); // defined where its widgets' classes are complete
    void Setup(const Shared<GuildRequestInfo>& row, UIGuildSearch::Tab tab, UIGuildSearch& page);
    void OnClickDetail();
    void OnClickApply();
    void OnClickApplyDeny();
    void OnClickInviteApply();
    void OnClickInviteDeny();

private:
    Field<Ref<SceneObject>> mainWindow{"mainWindow"}, addDrawWindow{"addDrawWindow"},
        searchButtonsRoot{"searchButtonsRoot"}, requestButtonsRoot{"requestButtonsRoot"},
        inviteButtonsRoot{"inviteButtonsRoot"};
    Field<Ref<GuildSummary>> summary{"summary"};
    Field<Ref<UILabel>> messageContent{"messageContent"}, joinButtonLabel{"joinButtonLabel"};
    Field<Ref<UIButton>> joinButton{"joinButton"};
    Handlers<&UIGuildSearchCell::OnClickDetail, &UIGuildSearchCell::OnClickApply, &UIGuildSearchCell::OnClickApplyDeny,
        &UIGuildSearchCell::OnClickInviteApply, &UIGuildSearchCell::OnClickInviteDeny>
        handlers;
    Shared<GuildRequestInfo> requestInfo;
    Ref<UIGuildSearch> uiGuildSearch;
};

/// Conditions for a search. Those for a guild's activity and for the level that it requires aren't sent, since the
/// request has no fields for them.
class UIGuildDetailedSearchWindow final : public FieldWindow, GuildConditionsForm {
public:
    void OnCreate() override { OfferConditions(true); }
    void OnClickOk();
    /// Restores the former choices, but keeps the typed text.
    void OnClickClose() override;

private:
    void OnAppear() override;

    Field<Ref<UIInput>> LevelMinInput{"LevelMinInput"}, LevelMaxInput{"LevelMaxInput"},
        MemberNumMinInput{"MemberNumMinInput"}, MemberNumMaxInput{"MemberNumMaxInput"};
    Handlers<&UIGuildDetailedSearchWindow::OnClickOk> handlers;
    std::array<std::optional<std::uint32_t>, 4> formerChoices;
};

} // namespace yondel
