#pragma once
#include "ui/forward.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"
#include "ui/window/temporarily_hide.h"

namespace yondel {

class UIGuildHistory;
class UIGuildInfo;
class UIGuildMaintenance;
class UIGuildMissionSelect;
class UIGuildPrivilege;
class UIGuildSearch;

/// The player's guild in seven tabs. Without a guild there are four, for finding or founding one.
class UIGuildWindow final : public FieldWindow, public GuildWindowTemporarilyHideInfo::Target {
public:
    UIGuildWindow(); // defined where its pages' classes are complete
    enum class GuildTabType { Info, Privilege, Search, Bbs, History, Event, Member };
    /// None until the window has been created.
    static UIGuildWindow* GetInstance();
    /// Call from the window's pages and from the windows that they open. The tab Info also updates which tabs are
    /// available.
    static void ToggleTo(GuildTabType tab);

    void ToggleToInfo() { tabs.Select(GuildTabType::Info); }
    void ToggleToSearch() { tabs.Select(GuildTabType::Search); }
    /// Opens the running season that began last, if there is one.
    void OpenGuildMissionInfoWindow();
    /// None while another tab is open.
    UIGuildInfo* GetUiGuildInfo() const;
    UIGuildMaintenance* UiGuildMaintenance() const;
    /// Call after the player has seen applications or invitations.
    void UpdateBadges();
    /// When the player has joined or left a guild, switches to the tabs for members or for others.
    void FollowMembership(bool waitsForPages = true);
    void HideGuildCurrency(bool hide) override;

    void OnCreate() override;
    void Open() override;

private:
    void OnAppear() override;
    void OnDisappear() override;
    void ShowTab(GuildTabType tab);
    void ShowOnly(std::optional<GuildTabType> tab);
    void SetTabRoot();
    void ShowUnread(bool hasComments, bool hasNotices);

    Field<Ref<UIGuildInfo>> uiGuildInfo{"uiGuildInfo"};
    Field<Ref<UIGuildPrivilege>> uiGuildPrivilege{"uiGuildPrivilege"};
    Field<Ref<UIGuildSearch>> uiGuildSearch{"uiGuildSearch"};
    Field<Ref<UIGuildHistory>> uiGuildBbs{"uiGuildBbs"}, uiGuildHistory{"uiGuildHistory"};
    Field<Ref<UIGuildMissionSelect>> uiGuildMissionSelect{"uiGuildMissionSelect"};
    Field<Ref<UIGuildMaintenance>> uiGuildMaintenance{"uiGuildMaintenance"};
    Field<Ref<UIToggle>> infoTab{"infoTab"}, privilegeTab{"privilegeTab"}, searchTab{"searchTab"}, bbsTab{"bbsTab"},
        historyTab{"historyTab"}, eventTab{"eventTab"}, maintenanceTab{"maintenanceTab"};
    Field<Ref<UILabel>> maintenanceTabLabel{"maintenanceTabLabel"};
    Field<Ref<UINumberBadgeController>> searchBadge{"guildSearchBadgeController"},
        maintenanceBadge{"guildMaintenanceBadgeController"};
    Field<Ref<UINotificationBadgeController>> bbsBadge{"guildBbsBadgeController"},
        historyBadge{"guildHistoryBadgeController"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> tabTweens{"guildWindowTabTweenScaleList"};

    Tabs<GuildTabType> tabs;
    std::optional<GuildTabType> shownTab;
    bool isJoin = false; // the current tabs are those for members
};

} // namespace yondel
