/*
 * Takes the player from a tapped event banner to the place it advertises. Follow picks the errand
 * by the banner's type and uses its first parameter either as an address or as a number, depending
 * on that type. Menus that may still be locked are tested first, and the player gets a notice
 * instead of the menu. The way to the guild missions leads through several windows, each opened
 * from the callback of the one before.
 */
#include "menus/campaigns/banner_errands.h"

#include "colosseum/menus/ui_colosseum_menu.h"
#include "engine/numbers.h"
#include "engine/platform/device.h"
#include "engine/platform/platform.h"
#include "field/objects/field_manager.h"
#include "menus/campaigns/ui_event_info_window.h"
#include "menus/campaigns/ui_world_challenge_window.h"
#include "menus/game_menu/ui_game_menu.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/web_windows.h"
#include "modes/arena/arena_model.h"
#include "player/user_flag_model.h"
#include "shop/lottery/ui_lottery_window.h"
#include "social/guild/ui_guild_window.h"
#include "story/quests/list/ui_quest_window.h"
#include "ui/dialog/notices.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

namespace {

/// Whether the menu is still locked. If it is, tells the player.
bool IsShut(std::string_view menuFlag)
{
    // A set flag means locked here, the opposite of the tutorial bit that OpenDuelMenu reads.
    const bool isShut = UserFlagModel::GetCategory(UserFlagKey::CategoryMenuItem).GetFlag(menuFlag);
    if (isShut) Tell("DIC_COLOSSEUMMENU_UNOPENED");
    return isShut;
}

/// While this exists, menus don't start their tutorials.
class SilentMenus {
public:
    // The destructor switches the tutorials on again without restoring an earlier value, so two of
    // these must not overlap. Copying is deleted because the end of a copy would lift the silence
    // too early.
    SilentMenus() { Silence(true); }
    SilentMenus(const SilentMenus&) = delete;
    ~SilentMenus() { Silence(false); }

private:
    static void Silence(bool isSilent)
    {
        // The manager is looked up at each change, and without one there is nothing to silence.
        if (const auto& tutorials = TutorialManager::GetInstance()) tutorials->DisableMenuTutorial = isSilent;
    }
};

void OpenGuildMissions()
{
    UIGameMenu::Show([](UIGameMenu& menu) {
        // The game menu's main window is only a step on the way to the guild window, so its tutorial must not start.
        const auto silence = std::make_shared<std::optional<SilentMenus>>(std::in_place);
        // The callback holds the shared pointer, so the silence lasts beyond this function until
        // the main window is there.
        menu.OpenMainWindow([silence](WindowBase&) {
            // Resetting the optional ends the silence at this very point, even though the callback
            // still holds the pointer. It comes before the guild window is created, so that window
            // is not silenced.
            silence->reset();
            WindowManager::CreateAndOpen<UIGuildWindow>([](UIGuildWindow& guild) {
                guild.ToggleToInfo();
                guild.OpenGuildMissionInfoWindow();
            });
        });
    });
}

void OpenQuests(const QuestCategories& categories, void (UIQuestWindow::*toTab)() = nullptr)
{
    WindowManager::CreateAndOpen<UIQuestWindow>([categories, toTab](UIQuestWindow& window) {
        window.Setup(categories, false, false);
        // The tab is chosen after Setup has given the window its categories; without a tab method
        // the window stays as Setup left it.
        if (toTab) (window.*toTab)();
    });
}

void OpenInBrowser(const std::string& url) { Platform::Current().device->OpenUrl(url); }

} // namespace

void BannerErrands::Follow(const EventBannerTableData& banner)
{
    const std::string param(banner.param1);
    // Only the world challenge and event info cases use the number. Where the parameter is an
    // address it doesn't parse, and the resulting 0 goes unused.
    const std::uint32_t code = Parse<std::uint32_t>(param).value_or(0);
    // There is no default branch, so a type that isn't listed does nothing.
    switch (banner.eventType) {
    case EventBannerType::ColosseumEvent:
        if (!IsShut(UserFlagKey::IndexMenuFieldColosseum)) OpenColosseumMenu();
        return;
    case EventBannerType::DuelEvent:
        // No IsShut test is needed here, because OpenDuelMenu checks its own condition and tells
        // the player itself.
        OpenDuelMenu();
        return;
    case EventBannerType::GuildEvent:
        if (!IsShut(UserFlagKey::IndexMenuFieldGuild)) OpenGuildMissions();
        return;
    case EventBannerType::GachaEvent:
        // The lottery depends on an installed facility and not on a menu flag, so it has its own
        // test and notice.
        if (!YondelFacilityInstallModel::Get().IsLotteryFacility()) return Tell("DIC_LOTTERY_MENU_DIALOG");
        return UILotteryWindow::OpenYondelLotteryWindow(false, 0);
    case EventBannerType::Quest:
        return OpenQuests(UIQuestWindow::CategoriesAllQuest);
    case EventBannerType::Mission:
        return OpenQuests(UIQuestWindow::CategoriesMission);
    case EventBannerType::Infomation:
        return OpenInBrowser(param);
    case EventBannerType::ImportantInfo:
        return UIWebViewWindow::OpenWindow(param);
    case EventBannerType::LiveInfo:
        return UIYoutubeWebViewWindow::OpenWindow(param);
    case EventBannerType::BrackenwardLive:
        // The lambda takes its own copy of the address, since the answer to the question may come
        // after Follow has returned.
        return Ask("DIC_INFOMATION_LIVE", [param] { OpenInBrowser(param); });
    case EventBannerType::LimitedEvent:
        return OpenQuests(UIQuestWindow::CategoriesSubQuest, &UIQuestWindow::ToggleToEvent);
    case EventBannerType::Arena:
        return ArenaModel::RequestOpenArenaTopMenu();
    case EventBannerType::WorldChallenge:
        return WindowManager::CreateAndOpen<&UIWorldChallengeWindow::Setup>(code);
    case EventBannerType::ReproductionEvent:
        return OpenQuests(UIQuestWindow::CategoriesSubQuest, &UIQuestWindow::ToggleToReproduction);
    case EventBannerType::EventInfo:
        return WindowManager::CreateAndOpen<&UIEventInfoWindow::Setup>(code);
    }
}

void BannerErrands::OpenColosseumMenu() { UIColosseumMenu::Show(UIColosseumMenu::MenuType::Colosseum); }

// Returns whether the menu was opened, so a caller can tell that apart from the case where the
// player just got the notice.
bool BannerErrands::OpenDuelMenu()
{
    const bool isOpen =
        UserFlagModel::GetCategory(UserFlagKey::CategorySnario).GetBitValue(UserFlagKey::IndexAndKeyTutorialDuel) != 0;
    if (isOpen)
        UIColosseumMenu::Show(UIColosseumMenu::MenuType::Duel);
    else
        Tell("DIC_COLOSSEUMMENU_UNOPENED");
    return isOpen;
}

void BannerErrands::StopPlayer() { FieldManager::ForceSelfMoveStop(true); }

} // namespace yondel
