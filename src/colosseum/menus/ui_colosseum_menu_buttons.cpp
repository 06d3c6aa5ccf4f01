/*
 * Handles the buttons of the colosseum's menu. Buttons that lead to a full window mostly pass
 * through GiveWayTo, which closes this menu and gives the other window a callback that shows it
 * again. The shop gets the same callback directly, while web pages, the help and the duel room's
 * window open without closing the menu. MenuTypeData, the kind of colosseum shown, decides the
 * shop, the help page and what the ranking windows are set up with.
 */
#include "characters/menu/character_window.h"
#include "colosseum/menus/colosseum_start.h"
#include "colosseum/menus/rankings/season_rankings.h"
#include "colosseum/menus/rankings/ui_colosseum_ranking_reward.h"
#include "colosseum/menus/ui_colosseum_container_menu_top.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/menus/ui_help_window.h"
#include "colosseum/replays/ui_colosseum_replay_menu.h"
#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/field_manager.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/web_windows.h"
#include "shop/ui_shop_window.h"
#include "story/ui_drama.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

namespace {

void OpenPage(UIWebView::UrlType page) { UIWebViewWindow::OpenWindow(UIWebView::GetUrl(page, {}, true)); }

} // namespace

// The callback holds a bare this and may run long after the menu has closed, hence WhileAlive.
// MenuTypeData is read when the callback runs, not when it is made.
std::function<void()> UIColosseumMenu::ComeBack()
{
    return WhileAlive(*this, [this] { Show(MenuTypeData); });
}

template <class Window> void UIColosseumMenu::GiveWayTo(std::function<void(Window&)> setUp)
{
    // The menu closes only when the other window is ready. Otherwise the field's buttons would show for a moment.
    WindowManager::PerformedToCreateAndWindow<Window>(
        WhileAlive(WhileOpen(), [this, setUp = std::move(setUp)](Window&) {
            // ComeBack() is still called on this menu after Close, so the code relies on the
            // object outliving its closing.
            Close();
            WindowManager::CreateAndOpen<Window>([setUp, comeBack = ComeBack()](Window& window) {
                // The way back is set before setUp runs, so setUp already finds it in place.
                window.SetWayBack(comeBack);
                setUp(window);
            });
        }));
}

void UIColosseumMenu::OnClickClose()
{
    // the tutorial hides the button, so the back key doesn't close the menu either
    if (crossButton->object.ActiveSelf()) Close();
}

void UIColosseumMenu::OnClickStart()
{
    if (!menuTop->IsCampaignTimeLimitOver()) ColosseumStart::StartColosseum(MenuTypeData, true);
}

void UIColosseumMenu::OnClickCreateDuelRoom()
{
    if (UIDrama::IsDramaModeAndUIActived()) return;
    FieldManager::ForceSelfMoveStop(false);
    // The place is checked only if IsReady agrees, and the window opens only if both do.
    if (ColosseumStart::IsReady(*this) && ColosseumStart::CheckPlace())
        WindowManager::CreateAndOpen(WindowIndex::ColosseumConfirmDuelRoomWindow);
}

void UIColosseumMenu::OnClickStartTutorial()
{
    constexpr std::int32_t lesson = 300;
    if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
    FieldManager::ForceSelfMoveStop(false);
    if (ColosseumStart::CheckPlace()) UIDrama::Play({.code = lesson});
}

void UIColosseumMenu::OnClickTeamEdit()
{
    // The regulation is read at the click and captured by value, so the set-up doesn't depend on
    // the menu, which is closed by then.
    GiveWayTo<CharacterWindow>([regulation = RegulationId()](CharacterWindow& window) {
        window.IsColosseum = true;
        window.ToggleToTeamFormation(false, regulation);
    });
}

void UIColosseumMenu::OnClickBattleHistory()
{
    GiveWayTo<UIColosseumReplayMenu>(
        [](auto& window) { window.CreateList(UIColosseumReplayMenu::ListType::MineHistory); });
}

void UIColosseumMenu::OnClickWorldHistory()
{
    GiveWayTo<UIColosseumReplayMenu>(
        [](auto& window) { window.CreateList(UIColosseumReplayMenu::ListType::WorldHistory); });
}

void UIColosseumMenu::OnClickRanking()
{
    GiveWayTo<UIColosseumRankingReward>(
        [season = SeasonId(), type = MenuTypeData](auto& window) { window.InitializeOpen(season, type); });
}

void UIColosseumMenu::OnClickEventRanking()
{
    GiveWayTo<UIColosseumEventRankingWindow>([type = MenuTypeData](auto& window) { window.Initialize(type); });
}

void UIColosseumMenu::OnClickShop()
{
    // Duel kinds open the shop of DuelShopCode at category 44, all others that of
    // ColosseumShopCode at 41.
    constexpr std::uint32_t colosseumCategory = 41, duelCategory = 44;
    const bool isDuel = IsDuelKind(MenuTypeData);
    UIShopWindow::OpenShopWindow(
        isDuel ? GameSettingsHelper::DuelShopCode.Value() : GameSettingsHelper::ColosseumShopCode.Value(),
        isDuel ? duelCategory : colosseumCategory, {}, ComeBack(), false, {});
    Close();
}

void UIColosseumMenu::OnClickExteriorButton()
{
    Close();
    // The cast is to a reference, so a menu of another class would throw std::bad_cast instead of
    // giving null.
    WindowManager::ShowGameMenu([](WindowBase& menu) { dynamic_cast<UIGameMenu&>(menu).OpenExterior(); });
}

void UIColosseumMenu::OnClickSchedule() { OpenPage(UIWebView::UrlType::DuelSchedule); }

void UIColosseumMenu::OnClickDetailHelp()
{
    OpenPage(IsEventKind(MenuTypeData) ? UIWebView::UrlType::ColosseumEvent : UIWebView::UrlType::Colosseum);
}

void UIColosseumMenu::OnClickQuestion() { WindowManager::CreateAndOpen<&UIHelpWindow::StartHelp>(); }

} // namespace yondel
