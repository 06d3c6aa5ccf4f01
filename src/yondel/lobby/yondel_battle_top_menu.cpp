/*
 * Runs a menu with two levels, the choice between PvP and PvE and the search for rooms. Open()
 * sends a request for the player's battle data; SetupPlayerInfo() takes the reply, stores it in
 * the shared YondelBattleModel and fills the badge, the level, the stamina and the marks of the
 * open game types. ShowRooms() remembers the chosen type, and OpenGameSelect() later offers the
 * open games of that type along with the stamina from the last reply.
 */
#include "yondel/lobby/yondel_battle_top_menu.h"

#include "core/settings/game_settings_helper.h"
#include "core/widget_utility.h"
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "menus/tutorials/tutorial_manager.h"
#include "menus/web_windows.h"
#include "player/user_flag_keys.h"
#include "protocol/yondel_battle.h"
#include "shop/ui_shop_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/expected_content.h"
#include "ui/window/window_manager.h"
#include "yondel/battle/yondel_battle_manager.h"
#include "yondel/lobby/background_menu.h"
#include "yondel/lobby/badge_select_window.h"
#include "yondel/lobby/battle_level.h"
#include "yondel/lobby/game_select_window.h"
#include "yondel/lobby/player_badge.h"
#include "yondel/lobby/rooms/room_search_window.h"
#include "yondel/lobby/yondel_battle_option_menu.h"

namespace yondel {

using UIUtility::SetActive;

YondelBattleTopMenu::YondelBattleTopMenu() = default;

void YondelBattleTopMenu::OnAppear()
{
    BlurWhileOpen();
    YondelBattleBackGroundMenu::ShowBackgroundForWindow(*this);
    YondelBattleModel& model = YondelBattleModel::Get();
    model.StopWeatherBGM.Set(WhileOpen(), true);
    YondelBattleMusic::Play(YondelBattleManager::BGM_MenuInPvP);
    // The badge can change while the menu is open, so this event redraws it alone, without a new
    // request for the user data.
    Hear(model.onRecvBadgeUdated, [this](std::uint64_t code) {
        if (YondelBattleTableHelper::GetBadgeData(code)) ShowBadge(code); // a refusal may contain no badge
    });
    // The reply to the request in Open() arrives here.
    Hear<&YondelBattleTopMenu::SetupPlayerInfo>();
    SetActive(scheduleDetailRootObj, false);
}

void YondelBattleTopMenu::OnDisappear()
{
    // Undoes ShowBackgroundForWindow() from OnAppear(), so the two calls have to stay paired.
    YondelBattleBackGroundMenu::HideBackgroundForWindow(*this);
    // Rooms have their own music.
    if (!WindowManager::IsActiveWindow(WindowIndex::YondelBattleRoomWindow)) YondelBattleMusic::Leave();
}

void YondelBattleTopMenu::Open()
{
    WindowBase::Open();
    // The callbacks capture this menu without owning it, so the search window may call them only
    // while the menu exists.
    searchWindow->OnChangeSearchType = [this](bool isSearchRoom) { OnChangeSearchType(isSearchRoom); };
    searchWindow->onLeave = [this] { OnClickBackToGameTypeSelect(); };
    Sender().Send(C2A_request_yondelbattle_userdata{});
    StartRoutine(ShowWaitFor<A2C_response_yondelbattle_userdata>());
    // The callback above reports changes, so the texts for the search mode that is already set
    // have to be chosen once by hand.
    OnChangeSearchType(searchWindow->IsSearchRoom());
    // Each opening starts at the choice of the game type, even if the menu was left while it
    // showed the rooms.
    OnClickBackToGameTypeSelect();
    CheckTutorial();
}

void YondelBattleTopMenu::CheckTutorial()
{
    if (!TutorialManager::IsTutorialEnd(UserFlagKey::IndexTutorialYondelBattleTopMenu))
        WindowManager::CreateAndOpen(WindowIndex::TutorialYondelBattleTopMenu);
}

// The model has to be filled first, because ShowOpenTypes() reads OpeningGameList from there and
// not from the reply.
void YondelBattleTopMenu::SetupPlayerInfo(const A2C_response_yondelbattle_userdata& reply)
{
    YondelBattleModel& model = YondelBattleModel::Get();
    model.UpdateUserData(reply.userdata);
    model.OpeningGameList = reply.opengames;
    ShowBadge(reply.userdata.equipment_badgecode);
    ShowLevel(reply.userdata);
    ShowOpenTypes();
}

// The callback captures nothing. It takes the list from the model and the code from the badge when
// it runs, so it can't hold on to a code that has been replaced since.
void YondelBattleTopMenu::ShowBadge(std::uint64_t code)
{
    playerBadge->Setup(code, [](UIYondelBattlePlayerBadge& badge) {
        WindowManager::CreateAndOpen<&YondelBattleBadgeSelectWindow::SetupBadgeData>(
            YondelBattleModel::Get().BadgeList, badge.Code());
    });
}

void YondelBattleTopMenu::ShowLevel(const yondelbattle_userdata_struct& userdata)
{
    const YondelBattleLevel level(userdata.experience);
    playerLvLabel->SetText(std::to_string(level.Current.code));
    expBar->SetValue(level.Progress());
    // The last level has no next one and thus no span, so a placeholder text takes the place of
    // the number.
    nextFullLvExpLabel->SetText(level.Next ? std::to_string(level.Span()) : TextOf("DIC_CMN_EMPTY_NUM"));
    nextLvUntilExpLabel->SetText(std::to_string(level.Gained()));

    // Kept in the member because OpenGameSelect() passes it on later, when the reply is gone.
    currentStamina = userdata.battleenergy;
    const std::uint32_t most = level.Current.maxStamina;
    currentStaminaLabel->SetText(std::to_string(currentStamina));
    maxStaminaLabel->SetText(std::to_string(most));
    // A maximum of 0 would divide by zero, so the bar then counts as full. Stamina above the
    // maximum is cut for the bar only: 12 of 10 fills it to 1, while the label still says 12.
    // Without the casts, 3 of 10 would be an integer division and give 0.
    UIUtility::SetProgressBarValue(
        staminaBar, most == 0 ? 1 : std::min(1.0f, static_cast<float>(currentStamina) / static_cast<float>(most)));
}

void YondelBattleTopMenu::OpenMark::Show(bool isOpen) const
{
    SetActive(opening, isOpen);
    SetActive(closing, !isOpen);
    SetActive(filter, !isOpen);
}

// A type is open if at least one code in the list has master data, is of this type, has a
// joinPermission of 0 and isn't a tutorial. A list with nothing but a tutorial therefore marks
// both types as closed. The marks are for display: ShowRooms() doesn't consult them.
void YondelBattleTopMenu::ShowOpenTypes()
{
    const auto isOpen = [](YondelBattleGameType type) {
        return std::ranges::any_of(YondelBattleModel::Get().OpeningGameList, [type](std::uint32_t code) {
            const auto game = YondelBattleTableHelper::GetYondebBattleGameData(code);
            return game && game->gameType == type && game->joinPermission == 0 &&
                   game->gameMode != YondelBattleGameMode::Tutorial;
        });
    };
    OpenMark{pvpOpeningObj, pvpClosingObj, pvpClosingFilter}.Show(isOpen(YondelBattleGameType::PvP));
    OpenMark{pveOpeningObj, pveClosingObj, pveClosingFilter}.Show(isOpen(YondelBattleGameType::PvE));
}

void YondelBattleTopMenu::ShowRooms(YondelBattleGameType type)
{
    // The buttons shown below lead to OpenGameSelect(), which lists the games of this type.
    selectedType = type;
    SetActive(gameTypeSelectRootObj, false);
    SetActive(searchWindow, true);
    SetActive(quickMatchButton, true);
    SetActive(roomCreateButton, true);
    searchWindow->RequestUpdateListByType(type, true);
    SetActive(currentGameTypeLabel, true);
    SetTextKey(currentGameTypeLabel,
        type == YondelBattleGameType::PvP ? "DIC_Qvx_MENU_ITEM_TOP_PVP" : "DIC_Qvx_MENU_ITEM_TOP_PVE");
}

// Leaves selectedType as it is, since ShowRooms() sets it again before it shows the buttons that
// depend on it.
void YondelBattleTopMenu::OnClickBackToGameTypeSelect()
{
    SetActive(gameTypeSelectRootObj, true);
    SetActive(searchWindow, false);
    SetActive(quickMatchButton, false);
    SetActive(roomCreateButton, false);
    SetActive(currentGameTypeLabel, false);
}

void YondelBattleTopMenu::OnClickClose()
{
    // The search window's own visibility tells the level of the menu, so there is no separate flag
    // to keep in step.
    if (searchWindow->object.Active())
        OnClickBackToGameTypeSelect();
    else
        FieldWindow::OnClickClose();
}

void YondelBattleTopMenu::OpenGameSelect(bool isQuickMatch)
{
    auto games = YondelBattleTableHelper::GetYondelBattleGameDataListByType(selectedType);
    // Keeps the order of the master data, not that of the server: with games 1, 2 and 3 and the
    // open list {3, 1}, the games 1 and 3 remain in this order.
    std::erase_if(games, [](const Row<YondelBattleGameData>& game) {
        return std::ranges::count(YondelBattleModel::Get().OpeningGameList, game->code) == 0;
    });
    if (games.empty()) return Tell("DIC_Qvx_NO_OPEN_GAME_DIALOG");
    WindowManager::CreateAndOpen<&YondelBattleGameSelectWindow::SetupData>(
        std::move(games), isQuickMatch, selectedType, currentStamina);
}

void YondelBattleTopMenu::OnClickSearchRoomById()
{
    // Room keys and battle keys share this input and go the same way. Empty input is ignored
    // without a notice.
    if (!keyInput->Value().empty()) YondelBattleModel::Get().RequestJoinRoom(keyInput->Value());
}

void YondelBattleTopMenu::OnChangeSearchType(bool isSearchRoom)
{
    keyInput->SetDefaultText(TextOf(isSearchRoom ? "DIC_Qvx_MENU_ITEM_DEFAULT_INPUT_ROOM_KEY_LABEL"
                                                 : "DIC_Qvx_MENU_ITEM_DEFAULT_INPUT_BATTLE_KEY_LABEL"));
    // A key typed for the other kind of search is dropped, so that it can't be sent under the new
    // title.
    keyInput->SetValue("");
    SetTextKey(keyInputTitle, isSearchRoom ? "DIC_Qvx_MENU_ITEM_INPUT_ROOM_KEY" : "DIC_Qvx_MENU_ITEM_INPUT_BATTLE_KEY");
}

void YondelBattleTopMenu::OnClickStartTutorial()
{
    constexpr std::uint32_t tutorialGame = 5030000;
    // Creates a room with a fixed game code, so neither the chosen type nor the list of open games
    // plays a part.
    YondelBattleModel::Get().RequestCreateRoom({.gamecode = tutorialGame, .optionvalue = {0, 0, 0}});
    Close();
}

void YondelBattleTopMenu::OnClickTopOptionWindow()
{
    WindowManager::CreateAndOpen<YondelBattleOptionMenu>([](YondelBattleOptionMenu& menu) {
        menu.SetUp(false, {});
        menu.RequestChangeTag(YondelBattleOptionMenu::OptionPanelTag::General, true);
    });
}

void YondelBattleTopMenu::OnClickShop()
{
    constexpr std::uint32_t category = 53;
    UIShopWindow::OpenShopWindow(GameSettingsHelper::YondelBattleShopCode, category);
}

void YondelBattleTopMenu::OnClickHelp()
{
    UIWebViewWindow::OpenWindow(UIWebView::GetUrl(UIWebView::UrlType::YondelBattle, {}, true), [](UIWebViewWindow&) {});
}

void YondelBattleTopMenu::OnClickOpenScheduleDetail() { SetActive(scheduleDetailRootObj, true); }
void YondelBattleTopMenu::OnClickCloseScheduleDetail() { SetActive(scheduleDetailRootObj, false); }

} // namespace yondel
