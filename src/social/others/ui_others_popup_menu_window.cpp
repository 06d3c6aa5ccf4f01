/*
 * Opens the windows, web pages and dialogs behind the entries of a popup menu. Most entries are
 * rows of the table `ways`, which `Go` looks up by entry; it creates the row's window and usually
 * hands it to `Arrive`, which raises the transition event, sets the window up, links it back and
 * closes the menu, as far as the flags ask for it. Entries with a method of their own call
 * `Arrive` too where they need those steps. `ShowPage` and `ShowPopup` switch between the parts
 * inside the menu, while `OnStart` and `UpdateMenuButton` disable the entries that can't be used.
 */
#include "social/others/ui_others_popup_menu_window.h"

#include "account_kit/link_system.h"
#include "boot/account/transfer_windows.h"
#include "boot/game_main_object.h"
#include "boot/title/title_scene.h"
#include "boot/title/ui_term_of_service_window.h"
#include "colosseum/menus/rankings/ui_bp_ranking_window.h"
#include "core/platform/deployment.h"
#include "core/platform/device_services.h"
#include "core/platform/platform_configs.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "items/libraries/character_library_model.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/announcements/login_bonus_model.h"
#include "menus/options/ui_option_menu_window.h"
#include "menus/presents/contents_reward_windows.h"
#include "menus/presents/ui_present_box_window.h"
#include "menus/web_windows.h"
#include "modes/bosses/ui_daily_boss_menu.h"
#include "modes/dungeon_models.h"
#include "modes/dungeons/ui_instance_dungeon_menu_window.h"
#include "modes/fishing/records/fishing_ranking_windows.h"
#include "modes/fishing/records/ui_fishing_area_record_window.h"
#include "modes/tower/ui_tower_menu.h"
#include "modes/war_models.h"
#include "net/messages.h"
#include "net/network_manager.h"
#include "player/user_info_model.h"
#include "protocol/session.h"
#include "shop/money/ui_stone_detail_window.h"
#include "social/friends/friend_model.h"
#include "social/party/field_party_model.h"
#include "social/profile/ui_user_information.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/platform/device.h"
#include "engine/platform/http.h"
#include "engine/platform/platform.h"

namespace yondel {
namespace {

constexpr auto menu = WindowIndex::OthersPopupMenuWindow;

// Flags that can be joined: Tells | Returns | Leaves is 1 + 2 + 4 = 7. `OpensLast` and
// `OpensItself` choose a path in `Go` that doesn't reach `Arrive`, so the other flags have no
// effect beside them.
enum How : unsigned {
    Stays = 0,
    Tells = 1,   // raises OnWindowTransition
    Returns = 2, // the window returns to the menu
    Leaves = 4,  // the menu closes
    // `Go` calls Open() once setUp has run
    OpensLast = 8,
    // `Go` doesn't call Open(), so opening is left to setUp
    OpensItself = 16,
};

// Throws if the window has another type, so a table row that pairs a window with the wrong setUp
// fails with the window's name.
template <class T> T& As(WindowBase& window)
{
    if (auto* typed = dynamic_cast<T*>(&window)) return *typed;
    throw Error(ErrorKind::WrongType, "window " + window.object.name + " is no " + std::string(TypeName<T>()));
}
/// Calls a method of the opened window.
template <auto operation, auto... arguments> void With(WindowBase& window)
{
    (As<methods::ClassOf<operation>>(window).*operation)(arguments...);
}
// The category is a template argument because `Way::setUp` is a plain function pointer and can't
// carry data of its own.
template <UITermOfServiceWindow::DisplayCategory category> void ShowTerms(WindowBase& window)
{
    As<UITermOfServiceWindow>(window).Request(category);
}
void SetUpLibrary(WindowBase& window)
{
    auto* library = &As<UICharacterLibraryWindow>(window);
    library->HideFieldUse();
    // This callback holds a plain pointer to the library, so it is registered with the library
    // itself as its owner.
    library->OnTapCell.SetOnly(*library, [library](const CharacterLibraryData& entry) { library->OpenDetail(entry); });
    library->ToggleToHeroTab();
    library->ActionOnClosed.Add(*library, [](WindowBase& closed) { closed.ClearAction(); });
}

struct Way {
    WindowIndex window;
    unsigned how;
    // Null where a row names none. `Arrive` tests for that, but the other path in `Go` calls it
    // directly, so rows with `OpensLast` or `OpensItself` must have one.
    void (*setUp)(WindowBase&);
};
// Expanded from the same list as the enum `Entry`, so the number of an entry is the index of its
// row. The two must never be filled from different lists.
constexpr Way ways[] = {
#define ENTRY(name, window, how, ...) {WindowIndex::window, how, __VA_ARGS__},
#include "social/others/others_menu.def"
#undef ENTRY
};

void OpenBrowser(const std::string& address) { Platform::Current().device->OpenUrl(address); }

} // namespace

void UIOthersPopupMenuWindow::Go(Entry entry)
{
    const Way& way = ways[static_cast<int>(entry)];
    // These windows need their setUp before they open, whereas `CreateAndOpen` below runs it on a
    // window that is already being opened.
    if (way.how & (OpensLast | OpensItself))
        return WindowManager::PerformedToCreateAndWindow<WindowBase>(
            [&way](WindowBase& window) {
                way.setUp(window);
                if (way.how & OpensLast) window.Open();
            },
            way.window);
    // The window arrives in a callback that uses the menu, so the callback is tied to the menu's
    // lifetime. `way` may be held by reference because the table is static.
    WindowManager::CreateAndOpen(
        way.window, {}, WhileAlive(*this, [this, &way](WindowBase& window) { Arrive(window, way.how, way.setUp); }));
}
// Finishes the opening of a window by its flags. The order matters: listeners hear of the window
// before it is set up, and the menu closes last.
void UIOthersPopupMenuWindow::Arrive(WindowBase& opened, unsigned how, void (*setUp)(WindowBase&))
{
    if (how & Tells) {
        // The event is copied and cleared before it is raised. Each listener is so told once, and
        // one that registers again during the call is kept for the next window.
        const auto tell = OnWindowTransition;
        OnWindowTransition.Clear();
        tell(opened);
    }
    if (setUp) setUp(opened);
    if (how & Returns) opened.previousWindow = menu;
    if (how & Leaves) Close();
}

// Disables or enables the button and recolours its widgets; an entry without a button still gets
// its colours.
void UIOthersPopupMenuWindow::PopupMenuButton::SetActive(
    bool isEnabled, const Color& spriteColor, const Color& labelColor) const
{
    if (button) button->SetEnabled(isEnabled);
    for (const auto& sprite : sprites) sprite->SetColor(spriteColor);
    for (const auto& label : labels) label->SetEffectColor(labelColor);
}

void UIOthersPopupMenuWindow::OnStart()
{
    UIUtility::SetActiveObjects(androidObjects, true);
    // Checked only here, while the party entry is checked again on each `OnAppear`.
    if (InstanceDungeonModel::Get().IsNowInstanceDungeon() || WarModel::Get().IsNowWarMode()) {
        for (const auto& button : instanceDungeonDisableButton) button->SetEnabled(false);
        for (const auto& sprite : instanceDungeonDisableSprite) sprite->SetColor(disabledButtonColor);
        for (const auto& label : instanceDungeonDisableLabel) label->SetEffectColor(disabledLabelColor);
    }
    // These entries are disabled whatever the mode is.
    for (const PopupMenuButton& button : defaultDisableButtons)
        button.SetActive(false, disabledButtonColor, disabledLabelColor);
}
void UIOthersPopupMenuWindow::OnAppear()
{
    HideWhileOpen({{WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::HideFieldUIElements},
        {WindowIndex::FieldMenu, FieldMenuTemporarilyHideInfo::ForceCloseFieldMenuBar}, WindowIndex::GameMenu,
        WindowIndex::CharacterWindow});
    BlurWhileOpen();
    UpdateMenuButton();
}
void UIOthersPopupMenuWindow::OnDisappear() { ClearAction(); }
// Refreshes what can change between two appearances: whether a party is possible and whether
// friend requests are waiting.
void UIOthersPopupMenuWindow::UpdateMenuButton()
{
    // War mode rules out a party even when the menu item itself is unlocked.
    const bool hasParty = FieldPartyModel::Get().IsPartyEnabled() && !WarModel::Get().IsNowWarMode();
    if (partyButton) partyButton->SetEnabled(hasParty);
    if (partySprite) partySprite->SetColor(hasParty ? Color() : disabledButtonColor);
    if (partyLabel) partyLabel->SetEffectColor(hasParty ? Color() : disabledLabelColor);
    if (badgeController) badgeController->SetVisible(!FriendModel::Get().FriendInfoRequestReceivingDict().empty());
}

void UIOthersPopupMenuWindow::ShowPage(bool isMain)
{
    UIUtility::SetActive(mainRootObject, isMain);
    UIUtility::SetActive(subRootObject, !isMain);
}
// Shows one of the two inner menus, or hides both and their root when `set` is null.
void UIOthersPopupMenuWindow::ShowPopup(const Ref<SceneObject>& set)
{
    UIUtility::SetActive(popRootObject, bool(set));
    // The test of `set` comes first so that a null `set` can't match a field that is null itself.
    for (const auto& one : {popWebSetObject, popFishSetObject}) UIUtility::SetActive(one, set && one == set);
}
// Goes back to the main page first, so the menu doesn't reappear on the page or inner menu that
// was left. `Arrive` calls Close() alone and leaves both as they are.
void UIOthersPopupMenuWindow::OnClickClose()
{
    ShowPage(true);
    ShowPopup(nullptr);
    Close();
}
/// Closes the inner menu first.
void UIOthersPopupMenuWindow::OnBackKey()
{
    if (popRootObject->Active())
        OnClickPopClose();
    else
        OnClickClose();
}

// Entries that open a window in another way

void UIOthersPopupMenuWindow::OnClickProfile()
{
    UIUserInformation::Options options{.previousWindow = menu};
    options.onOpened = WhileAlive(*this, [this](WindowBase& window) { Arrive(window, Tells | Returns | Leaves); });
    UIUserInformation::Show(UserInfoModel::Get().AccountId, options);
}
void UIOthersPopupMenuWindow::OnClickWebHelp()
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::HelpTop, "", true),
        WhileAlive(*this, [this](UIWebViewWindow& window) { Arrive(window, Tells | Returns | Leaves); }));
}
void UIOthersPopupMenuWindow::OnClickEvent()
{
    // With `Returns` alone the menu stays open behind the page, and a listener of
    // `OnWindowTransition` stays registered.
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::EventPage, "", true),
        WhileAlive(*this, [this](UIWebViewWindow& window) { Arrive(window, Returns); }));
}
void UIOthersPopupMenuWindow::OnClickNews()
{
    // Without a callback the page gets no link back to the menu, and the menu stays open.
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::Info, "", true));
}
void UIOthersPopupMenuWindow::OnClickYoutube()
{
    // The title is URL-encoded, since spaces or an `&` in it would otherwise break the query.
    UIYoutubeWebViewWindow::OpenWindow(Deployment::Get("videoSearch.site") + "/results?" +
                                       UrlEncoded({{"search_query", Deployment::Get("videoSearch.title")}}));
}
void UIOthersPopupMenuWindow::OnClickInheritance()
{
    if (PlatformConfigs::IsFellarySiteApplication()) {
        const std::vector<std::string> addresses = ZumbrelLink::LinkSystem::Config().LinkExportUrls;
        // The second address is the one used: a list of two opens index 1, while an empty list or
        // a single address opens nothing. Either way the window below isn't created.
        if (addresses.size() > 1) OpenBrowser(addresses[1]);
        return;
    }
    WindowManager::CreateAndOpen<UIInheritanceMenu>(WhileAlive(*this, [this](UIInheritanceMenu& window) {
        // Runs before `Arrive`, which may already close the menu.
        window.SetUp(true);
        Arrive(window, Returns | Leaves);
    }));
}
void UIOthersPopupMenuWindow::OnClickWarMenu()
{
    // No window is opened here; the menu only asks for the data and closes.
    WarModel::Get().RequestWarData(true);
    Close();
}
void UIOthersPopupMenuWindow::OnClickNotImplimented() { Tell("DIC_ERROR_NO_WINDOW"); }

// Entries that open something outside of the game

void UIOthersPopupMenuWindow::OnClickMailForm() { CommonDialogManager::Open_OfficialMailForm(); }
void UIOthersPopupMenuWindow::OnClickAchievement()
{
    // Does nothing where the service has no instance.
    if (auto* service = PlayGamesService::GetInstance()) service->ShowAchievements();
}
void UIOthersPopupMenuWindow::OnClickPublicSite() { OpenBrowser(GameSettingsHelper::OfficialSiteUrl); }
void UIOthersPopupMenuWindow::OnClickPublicCommunicationSite()
{
    // Without a selected world there is no address, and the click has no effect.
    if (const auto* world = GameMainObject::SelectedWorld()) OpenBrowser(world->AccountSvUrl);
}

// Entries that ask the player something

void UIOthersPopupMenuWindow::OnClickEsc()
{
    CommonDialogManager::Open_YesNo(TextOf("DIC_OTHER_POPUP_MENU_ESC_DIALOG"), [] {
        // Tested when the player answers, not when the question opens, since there is no server to
        // send to in offline mode.
        if (!GameMainObject::IsOfflineMode()) Sender().Send(debugcommand{.commnad = "esc"});
    });
}
void UIOthersPopupMenuWindow::OnClickGoToTitle()
{
    Ask("DIC_OTHER_POPUP_MENU_GOTO_TITLE_DIALOG", [] {
        // Offline there is no connection to end, so the scene change is requested directly. Online
        // only the connection is closed here.
        if (GameMainObject::IsOfflineMode())
            TitleScene::RequestSceneMove();
        else if (const auto& network = NetworkManager::GetInstance())
            network->DisconnectServer();
    });
}
void UIOthersPopupMenuWindow::OnClickDownLoadData()
{
    CommonDialogManager::Open_YesNo(
        TextOf("DIC_OTHERS_MENU_BUTTON_DOWNLOAD_MSG"), [] { GameMainObject::RequestDownloadAllAssetInGame(); });
}
void UIOthersPopupMenuWindow::OnClickEventBonus()
{
    const auto& field = FieldScene::GetInstance();
    // The routine runs on the field scene rather than on this window, so it doesn't depend on the
    // menu staying open. A bonus that is already on view isn't started twice.
    if (field && !LoginBonusModel::Get().IsView()) field->StartRoutine(LoginBonusModel::Get().ViewLoginBonus());
}

} // namespace yondel
