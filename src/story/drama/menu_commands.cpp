/*
 * Opens game menus and other screens on behalf of commands in a drama's text. OpenMenu looks up
 * the command's first argument in a table of exact names and then tries it as a boss key; the
 * function it finds reads the remaining arguments itself. Many of these just open a window and let
 * the drama go on. Those for tickets and web pages hand a routine to the drama, which is paused
 * meanwhile, and the ticket routines may also choose the next branch.
 */
#include "story/drama/drama_commands.h"

#include "boot/avatar/character_avatar.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/ui_character_multi_select_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "core/platform/ui_web_view.h"
#include "field/field_scene.h"
#include "field/objects/field_manager.h"
#include "menus/dungeons/dungeon_windows.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/maps/expand/ui_expand_map.h"
#include "menus/tutorials/ui_tutorial_control.h"
#include "menus/web_windows.h"
#include "modes/bosses/ui_daily_boss_menu.h"
#include "modes/dungeons/ui_instance_dungeon_menu_window.h"
#include "modes/tower/tower_manager.h"
#include "net/messages.h"
#include "protocol/field.h"
#include "protocol/session.h"
#include "shop/item_use/ticket_windows.h"
#include "shop/ui_shop_window.h"
#include "social/guild/ui_guild_window.h"
#include "story/ui_drama.h"
#include "ui/window/window_routines.h"
#include "yondel/lobby/yondel_battle_model.h"

namespace yondel::drama_commands {
namespace {

// Word 0 is the command and word 1 the menu's key, so a menu's own arguments begin at 2.
std::uint32_t CodeOf(const DramaWord& word) { return word.Get<std::uint32_t>(2); }

void OpenShop(UIDrama&, const DramaWord& word)
{
    // The extra number is read only if there are exactly four words; otherwise 0 is passed.
    UIShopWindow::OpenShopWindow(CodeOf(word), word.size() == 4 ? word.Get<std::uint32_t>(3) : 0, {}, {}, false, {});
}

// The title is taken as a string of its own, because the routine goes on after the command that
// started it has returned.
Routine AskForTicket(UIDrama& drama, std::uint32_t area, std::string title, int hour, int yes, int no)
{
    using Window = UIUseTicketSelectionWindow;
    const bool isShown = co_await ShowUntilClosed<Window>([=](Window& window) { window.SetUp(area, hour, title); });
    // The answer is read from the window after it has closed. A window that couldn't be shown
    // counts as "no", so the drama gets a branch in either case.
    const Window* window = isShown ? WindowManager::GetWindow<Window>() : nullptr;
    drama.AnalysisChainIndex = window && window->Result ? yes : no;
}

void OpenTicket(UIDrama& drama, const DramaWord& word)
{
    // In "</open_menu_window$ticket$1$Title$5$1$2>" the area is 1, the hour 5, and the branches
    // are 1 for yes and 2 for no. With one word missing, nothing opens and the drama isn't paused.
    if (word.size() != 7) return;
    drama.PauseBehind(
        AskForTicket(drama, CodeOf(word), std::string(word[3]), word.Get<int>(4), word.Get<int>(5), word.Get<int>(6)));
}

Routine AskWhichTicket(UIDrama& drama, std::uint32_t area, int no)
{
    using Window = UIUseMultiTicketSelectionWindow;
    // Filled only if the player confirms a ticket. Cancelling, or a window that can't be shown,
    // leaves it empty.
    Answer<stack_item_struct> ticket;
    co_await ShowUntilClosed<Window>(
        [area, confirm = ticket.Callback()](Window& window) { window.SetUp(area, confirm, [] {}); });
    // With a ticket, the move to the area is requested and the drama's branch is left as it is;
    // only without one does `no` apply. The answer is already there at this point, so taking it
    // doesn't suspend the routine again.
    if (ticket.Ready())
        Sender().Send(C2A_request_areamove_with_cost{.code = area, .stackitems = {ticket.await_resume()}});
    else
        drama.AnalysisChainIndex = no;
}

void OpenMultiTicket(UIDrama& drama, const DramaWord& word)
{
    if (word.size() != 4) return;
    // The player has to decide something here, so skipping ends before the window is shown.
    drama.IsSkip = false;
    drama.PauseBehind(AskWhichTicket(drama, CodeOf(word), word.Get<int>(3)));
}

void OpenDuel(UIDrama&, const DramaWord&) { UIColosseumMenu::Show(UIColosseumMenu::MenuType::Duel); }

void OpenDuelTutorial(UIDrama&, const DramaWord&)
{
    WindowManager::PerformedToCreateAndWindow<UITutorialControl>([](UITutorialControl& control) {
        control.RequestColosseumTutorial(UITutorialControl::TutorialType::Duel, {});
    });
}

void OpenColosseumTutorial(UIDrama&, const DramaWord&)
{
    // Both information windows are closed before the menu is shown.
    WindowManager::Close({WindowIndex::UserInformationCharacter, WindowIndex::UserInformation});
    UIColosseumMenu::Show(UIColosseumMenu::MenuType::Tutorial);
}

void OpenNpcColosseum(UIDrama&, const DramaWord& word)
{
    const std::uint32_t team = CodeOf(word);
    ColosseumManager::RefreshIDAndFlag();
    // The team is captured by value, since the window may call back after this function has
    // returned. Its formation is set up before the view is switched to the team.
    WindowManager::ShowCharacterWindow([team](WindowBase& opened) {
        auto& window = dynamic_cast<CharacterWindow&>(opened);
        window.SetupNpcColosseumFormation(team);
        window.ToggleToTeamFormation(false, 0);
    });
    FieldManager::ForceSelfMoveStop(false);
}

void OpenTowerSelectMenu(UIDrama&, const DramaWord&)
{
    // Does nothing if there is no tower manager.
    if (const auto& towers = TowerManager::GetInstance()) towers->RequestOpenTowerSelectWindow();
}

void OpenGuildSearch(UIDrama&, const DramaWord&)
{
    // The guild window is created from inside the game menu's own callback, so the menu exists
    // before its main window is chosen.
    WindowManager::ShowGameMenu([](WindowBase& menu) {
        dynamic_cast<UIGameMenu&>(menu).OpenMainWindow(
            [](WindowBase&) { WindowManager::CreateAndOpen<&UIGuildWindow::ToggleToSearch>(); });
    });
}

Routine ShowPage(std::string url)
{
    // If the window can't be created, the routine ends at once and the drama isn't held up.
    // Otherwise it lasts until the player closes the page.
    if (!co_await MakeWindow<UIWebViewWindow>()) co_return;
    UIWebViewWindow::OpenWindow(url);
    co_await WaitForClose(WindowManager::GetWindow<UIWebViewWindow>());
}

void OpenWebView(UIDrama& drama, const DramaWord& word)
{
    // Without an address in the command there is nothing to show, and the drama isn't paused.
    if (word.size() > 2) drama.PauseFor(ShowPage(UIWebView::GetUrl(UIWebView::UrlType::None, word[2], true)));
}

void OpenFavoriteHeroes(UIDrama&, const DramaWord&)
{
    WindowManager::PerformedToCreateAndWindow<UICharacterMultiSelectWindow>([](UICharacterMultiSelectWindow& window) {
        // The window is opened first and only then switched to the mode for favourites.
        WindowBase::OpenWnd(&window);
        window.OpenAsHeroTapFavoriteMode();
    });
}

// The method is a template argument, so each use is a plain function that fits into the table
// below without a wrapper of its own.
template <auto Method> void OpenWithCode(UIDrama&, const DramaWord& word)
{
    WindowManager::CreateAndOpen<Method>(CodeOf(word));
}

constexpr std::pair<std::string_view, Command*> menus[] = {
    {"shop", OpenShop},
    {"ticket", OpenTicket},
    {"multi_ticket", OpenMultiTicket},
    {"duel", OpenDuel},
    {"duel_tutorial", OpenDuelTutorial},
    {"colosseum_tutorial", OpenColosseumTutorial},
    {"colosseum_npc", OpenNpcColosseum},
    {"areaboss", OpenWithCode<&UIDailyBossMenu::SetUpAreaBoss>},
    {"tower", [](UIDrama&, const DramaWord& word) { TowerManager::OpenTowerMenu(CodeOf(word)); }},
    {"tower_select", OpenTowerSelectMenu},
    {"instance_dungeon", OpenWithCode<&UIInstanceDungeonMenuWindow::Setup>},
    {"instance_light_dungeon", OpenWithCode<&UIInstanceLightDungeonMenuWindow::Setup>},
    {"guild_search", OpenGuildSearch},
    {"web_view", OpenWebView},
    {"hero_tap_favorite", OpenFavoriteHeroes},
};

// The key of a boss menu combines a kind and a difficulty.
constexpr std::pair<std::string_view, BossType> bossKinds[] = {
    {"dailyboss_", BossType::Daily}, {"weeklyboss_", BossType::Weekly}, {"legendaryboss_", BossType::Legendary}};
// The rest of a key has to equal one of these names in full, so "veryhard" can't be taken for
// "hard".
constexpr std::pair<std::string_view, BossDifficulty> difficulties[] = {{"easy", BossDifficulty::Easy},
    {"normal", BossDifficulty::Normal}, {"hard", BossDifficulty::Hard}, {"veryhard", BossDifficulty::Veryhard},
    {"hell", BossDifficulty::Hell}, {"dynast", BossDifficulty::Dynast}};

void SetUpAvatar(AvatarSelectMode mode)
{
    // Outside a field scene the command has no effect.
    if (const auto& field = FieldScene::GetInstance()) field->SettingAvatarCustomScene(mode);
}

} // namespace

// A key such as "legendaryboss_hell" isn't in the first table. It begins with "legendaryboss_",
// and the remaining "hell" gives the difficulty. Just the legendary kind needs a code as its next
// argument; for the others 0 is passed. A key that matches nothing opens nothing.
void OpenMenu(UIDrama& drama, const DramaWord& word)
{
    const std::string_view key = word[1];
    for (const auto& [name, open] : menus)
        if (key == name) return open(drama, word);
    for (const auto& [kind, type] : bossKinds)
        for (const auto& [name, difficulty] : difficulties)
            if (key.starts_with(kind) && key.substr(kind.size()) == name)
                return WindowManager::CreateAndOpen<&UIDailyBossMenu::SetUp>(
                    type, difficulty, type == BossType::Legendary ? CodeOf(word) : 0);
}

void OpenWorldMap(UIDrama&, const DramaWord&)
{
    UIExpandMap::OpenWorldMap();
    FieldManager::ForceSelfMoveStop(true);
}

void GoToAvatarSetup(UIDrama&, const DramaWord&) { SetUpAvatar(AvatarSelectMode::Initial); }
void GotoAvatarItemPurchase(UIDrama&, const DramaWord&) { SetUpAvatar(AvatarSelectMode::Makeover); }

void StartTutorial(UIDrama&, const DramaWord& word)
{
    // This command has no menu key, so its number is word 1 and not 2. It goes to the field
    // scene's own handler for a tutorial start, and is dropped if there is no such scene.
    if (const auto& field = FieldScene::GetInstance()) field->OnRecvTutorialStart({word.Get<std::uint32_t>(1)});
}

void YondelBattleTopMenu(UIDrama&, const DramaWord&) { YondelBattleModel::Get().OpenYondelBattleTopMenu(); }

} // namespace yondel::drama_commands
