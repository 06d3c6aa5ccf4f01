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

/// The player's guild behind seven tabs; without one he has four, to find or to found one.
class UIGuildWindow final : public FieldWindow, public GuildWindowTemporarilyHideInfo::Target {
public:
    UIGuildWindow(); // where the classes of its pages are known
    enum class GuildTabType { Info, Privilege, Search, Bbs, History, Event, Member };
    /// None before it has been made.
    static UIGuildWindow* GetInstance();
    /// For its pages, and the windows that they open. The first tab also brings the tabs up to date.
    static void ToggleTo(GuildTabType tab);

    void ToggleToInfo() { tabs.Select(GuildTabType::Info); }
    void ToggleToSearch() { tabs.Select(GuildTabType::Search); }
    /// Of the season that began last, when one runs.
    void OpenGuildMissionInfoWindow();
    /// None while another tab is shown.
    UIGuildInfo* GetUiGuildInfo() const;
    UIGuildMaintenance* UiGuildMaintenance() const;
    /// After the player has seen applications or invitations.
    void UpdateBadges();
    /// Shows a new member his guild, and whoever has left it the way to another.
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
    bool isJoin = false; // the tabs are those of a member
};

} // namespace yondel
