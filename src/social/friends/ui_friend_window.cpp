/*
 * Runs the window of friends, requests, blocked accounts and player search. A tab choice empties
 * the list and calls ShowTabPage, which reads FriendModel and passes copies to ShowPlayers. The
 * Search tab asks the server instead, and the replies arrive through the listeners set in OnAppear
 * and go on to ShowFound. A changed relation redraws the open tab, or on Search replaces just the
 * changed account. A separate tutorial window plays a drama for a player without friends.
 */
#include "social/friends/ui_friend_window.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "net/messages.h"
#include "player/user_flag_keys.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "social/friends/friend_model.h"
#include "social/friends/ui_support_window.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// Copies the entries, so later changes to the model don't alter the returned list.
std::vector<FriendInfo> Players(const FriendModel::FriendInfos& list)
{
    std::vector<FriendInfo> players;
    for (const auto& [id, info] : list) players.push_back(*info);
    return players;
}
/// If an account appears more than once, its last entry counts.
template <class T> std::vector<FriendInfo> Players(const std::vector<T>& found)
{
    FriendModel::FriendInfos players;
    for (const T& player : found) players.Put(player.account_id, Shared<FriendInfo>::Make(player));
    return Players(players);
}
std::vector<FriendInfo> WithoutBlocked(std::vector<FriendInfo> players)
{
    std::erase_if(players, [](const FriendInfo& info) { return FriendModel::Get().IsInBlackList(info.AccountId); });
    return players;
}

/// When the window first opens: explains to a player without friends how to find some.
void ShowTutorial(bool hasFriends)
{
    const auto& tutorials = TutorialManager::GetInstance();
    if (!tutorials || TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialFriend)) return;
    if (hasFriends)
        TutorialManager::SendTutorialEnd(UserFlagKey::IndexTutorialFriend);
    else
        tutorials->StartMenuTutorial(UserFlagKey::IndexTutorialFriend);
}

} // namespace

// Sets the mode, its label and the input's hint together, and empties the input, since a typed
// name is no use as an id.
void UIFriendSearchCell::UpdateSearchType(SearchType searchType)
{
    currentSearchType = searchType;
    const bool byId = searchType == SearchType::ID;
    searchModeLabel->SetText(
        StringTableHelper::Get(byId ? "DIC_FRIEND_CELL_BUTTON_SEARCH_ID" : "DIC_FRIEND_CELL_BUTTON_SEARCH_NAME"));
    nameUIInput->SetDefaultText(StringTableHelper::Get(byId ? "DIC_FRIEND_INPUT_ID" : "DIC_FRIEND_INPUT_NAME"));
    nameUIInput->SetValue("");
}
void UIFriendSearchCell::OnClickSearchModeButton()
{
    UpdateSearchType(currentSearchType == SearchType::Name ? SearchType::ID : SearchType::Name);
}
void UIFriendSearchCell::OnClickNameSearch()
{
    if (currentSearchType == SearchType::ID)
        Sender().Send(C2A_request_search_player_display_id{.display_id = nameUIInput->Value()});
    else
        Sender().Send(C2A_request_search_player_account_name{.account_name = nameUIInput->Value()});
    // Waits for the reply that UIFriendWindow listens for in OnAppear; both kinds of search are
    // answered by the same message.
    StartRoutine(ShowWaitFor<A2C_request_search_player>());
}

void UIFriendWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::GameMenu, WindowIndex::CharacterWindow,
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}});
    BlurWhileOpen();
    // Other tabs are read anew from the model, so an account that no longer belongs there drops
    // out. Search can't do this, as ShowTabPage would replace the results with new
    // recommendations. There the entry with the same id is swapped: in results 5, 8, 9 a change of
    // 8 replaces the second, and a change of 7 leaves the list as it is.
    Hear(FriendModel::Get().OnUpdateFriendInfo, [this](const FriendInfo& changed) {
        if (tabs.Current() != TabType::Search) return ShowTabPage(tabs.Current());
        std::vector<FriendInfo> found = cells.Entries(); // a changed relation doesn't remove a player from the results
        std::ranges::replace_if(
            found, [&](const FriendInfo& player) { return player.AccountId == changed.AccountId; }, changed);
        ShowPlayers(found);
    });
    Hear(GuildModel::Get().OnUpdateGuildRequestInfoDict, [this] {
        // The cells work out their guild invite button from GuildModel in SetUp, so filling the
        // list again updates it.
        if (tabs.Current() == TabType::Friends) ShowTabPage(TabType::Friends);
        GuildModel::Get().IsInviteRequestChange = false;
    });
    Hear<A2C_request_recommand_players>([this](const A2C_request_recommand_players& reply) {
        // A reply that comes after a change of tab must not overwrite that tab's list.
        if (tabs.Current() == TabType::Search) ShowFound(Players(reply.players));
    });
    Hear<A2C_request_search_player>([this](const A2C_request_search_player& reply) {
        // Looks at the reply before blocked players are taken out, so a search that finds only
        // them gives an empty list without this notice.
        if (reply.players.empty()) Tell("DIC_FRIEND_SEARCH_NOT_FOUND");
        if (tabs.Current() == TabType::Search) ShowFound(Players(reply.players));
    });
}

void UIFriendWindow::OnCreate()
{
    // The toggles stand in the order of TabType; keep the two in step.
    tabs.Connect(
        *this, {friendsTab, searchTab, requestedsTab, requestingsTab, blacklistTab, inviteTab}, [this](TabType tab) {
            // ShowPlayers keeps the scroll position, which suits a refresh but not a different
            // list.
            cells.Clear();
            ShowTabPage(tab);
        });
    tabs.ShowAgainOnTap(*this, TabType::Search);
    tabs.Animate(tabCommonTweenScale, friendWindowTabTweenScaleList);
}

void UIFriendWindow::Open()
{
    FieldWindow::Open();
    GuildModel::Get().IsInviteRequestChange = false;
    friendSearchCell->UpdateSearchType(UIFriendSearchCell::SearchType::Name);
    tabs.Select(TabType::Friends);
}
void UIFriendWindow::Close()
{
    GuildModel::Get().IsInviteRequestChange = false;
    FieldWindow::Close();
}

void UIFriendWindow::ShowTabPage(TabType tab)
{
    friendSearchCell->object.SetActive(tab == TabType::Search);
    friendSupportButton->object.SetActive(tab == TabType::Friends);
    // Both labels are hidden first because Invite doesn't reach ShowPlayers, which decides on them
    // for the other tabs.
    noContentLabel->object.SetActive(false);
    listCountLabel->object.SetActive(false);
    const FriendModel& model = FriendModel::Get();
    switch (tab) {
    case TabType::Friends:
        ShowPlayers(Players(model.FriendInfoDict()), "DIC_FRIEND_NO_FRIEND", GameSettingsHelper::FriendLimit);
        // Runs each time the tab is shown; ShowTutorial returns at once when the tutorial has
        // ended.
        ShowTutorial(!model.FriendInfoDict().empty());
        break;
    case TabType::Requesteds:
        ShowPlayers(WithoutBlocked(Players(model.FriendInfoRequestReceivingDict())), "DIC_FRIEND_NO_REQUEST");
        break;
    case TabType::Requestings:
        ShowPlayers(Players(model.FriendInfoRequestSendingDict()), "DIC_FRIEND_NO_SENDING");
        break;
    case TabType::BlackList:
        ShowPlayers(
            Players(model.FriendInfoBlacklistDict()), "DIC_FRIEND_NO_BLACKLIST", GameSettingsHelper::BlacklistLimit);
        break;
    case TabType::Search:
        Sender().Send(C2A_request_recommand_players{});
        StartRoutine(ShowWaitFor<A2C_request_recommand_players>());
        // Empties the list until the reply arrives. Without a key, no text claims meanwhile that
        // there is nobody.
        ShowPlayers({});
        break;
    case TabType::Invite:
        break;
    }
    badgeController->SetNumber(static_cast<int>(model.FriendInfoRequestReceivingDict().size()));
}

void UIFriendWindow::ShowFound(std::vector<FriendInfo> players)
{
    cells.Clear();
    ShowPlayers(WithoutBlocked(std::move(players)));
}

void UIFriendWindow::ShowPlayers(
    const std::vector<FriendInfo>& players, std::string_view emptyKey, std::optional<int> limit)
{
    cells.Refill(uiTable, baseFriendCell, players, &UIFriendCell::SetUp);
    noContentLabel->object.SetActive(players.empty() && !emptyKey.empty());
    if (!emptyKey.empty()) noContentLabel->SetText(StringTableHelper::Get(emptyKey));
    listCountLabel->object.SetActive(limit.has_value());
    if (limit) SetTextKey(listCountLabel, "DIC_CMN_FRACTION_FORMAT2", players.size(), *limit);
}

void UIFriendWindow::OnClickSupportButton() { WindowManager::CreateAndOpen<&UISupportWindow::SetUp>(); }

void UITutorialFriend::Opened()
{
    UITutorialMenuBase::Opened();
    if (TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialFriend)) return Close();
    HideOverlays();
    // Sent before the drama starts, so the tutorial counts as ended even if there is no drama or
    // it is cut short. An id of 0 means there is none, and the window closes at once.
    TutorialManager::SendTutorialEnd(UserFlagKey::IndexTutorialFriend);
    const int dramaId = TutorialManager::GetMenuDramaId(UserFlagKey::IndexTutorialFriend);
    if (dramaId == 0) return Close();
    // The callback uses this window, hence WhileAlive.
    PlayDramaAndFilter(dramaId, 0, WhileAlive(*this, [this] { Close(); }));
}

} // namespace yondel
