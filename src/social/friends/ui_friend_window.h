#pragma once
#include "menus/tutorials/ui_tutorial_menu_base.h"
#include "social/friends/ui_friend_cell.h"
#include "ui/forward.h"
#include "ui/widget/carousel_list.h"
#include "ui/widget/tabs.h"
#include "ui/window/field_window.h"

namespace yondel {

/// Searches for players by name or display id.
class UIFriendSearchCell : public YondelBehaviour {
public:
    enum class SearchType { Name, ID };
    void UpdateSearchType(SearchType searchType);
    void OnClickSearchModeButton();
    void OnClickNameSearch();

private:
    Field<Ref<UIInput>> nameUIInput{"nameUIInput"};
    Field<Ref<UILabel>> searchModeLabel{"searchModeLabel"};
    Handlers<&UIFriendSearchCell::OnClickSearchModeButton, &UIFriendSearchCell::OnClickNameSearch> handlers;
    SearchType currentSearchType = SearchType::Name;
};

/// The player's friends, requests and blocked accounts, and a search for other players.
class UIFriendWindow final : public FieldWindow {
public:
    enum class TabType { Friends, Search, Requesteds, Requestings, BlackList, Invite };
    void OnCreate() override;
    void Open() override;
    void Close() override;
    void OnClickSupportButton();

private:
    void OnAppear() override;
    void ShowTabPage(TabType tab);
    void ShowFound(std::vector<FriendInfo> players);
    /// Shows the number of players if there is a limit, and the text of `emptyKey` if there are none. The list keeps
    /// its scroll position.
    void ShowPlayers(
        const std::vector<FriendInfo>& players, std::string_view emptyKey = {}, std::optional<int> limit = {});

    Field<Ref<CarouselTableView>> uiTable{"uiTable"};
    Field<Ref<UIScrollView>> scrollView{"scrollView"};
    Field<Template<UIFriendCell>> baseFriendCell{"baseFriendCell"};
    Field<Ref<UIFriendSearchCell>> friendSearchCell{"friendSearchCell"};
    Field<Ref<UILabel>> noContentLabel{"noContentLabel"}, listCountLabel{"listCountLabel"};
    Field<Ref<UIButton>> friendSupportButton{"friendSupportButton"};
    Field<Ref<UIToggle>> friendsTab{"friendsTab"}, searchTab{"searchTab"}, requestedsTab{"requestedsTab"},
        requestingsTab{"requestingsTab"}, blacklistTab{"blacklistTab"}, inviteTab{"inviteTab"};
    Field<Ref<UINumberBadgeController>> badgeController{"badgeController"};
    Field<Ref<TweenScale>> tabCommonTweenScale{"tabCommonTweenScale"};
    Field<std::vector<Ref<TweenScale>>> friendWindowTabTweenScaleList{"friendWindowTabTweenScaleList"};
    Handlers<&UIFriendWindow::OnClickSupportButton> handlers;
    Tabs<TabType> tabs;
    CarouselList<UIFriendCell, FriendInfo> cells{&FriendInfo::AccountId};
};

/// Explains to a player without friends how to find some.
class UITutorialFriend final : public UITutorialMenuBase {
protected:
    void Opened() override;
};

} // namespace yondel
