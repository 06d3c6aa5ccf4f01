/*
 * Runs the campaign's menu: a head with the season, score and points, and a page for each stage.
 * Init fills the head at once and starts ShowStages, which waits for the stages' data and then
 * builds the cells. A cell shows the progress and history of its stage, decides whether the stage
 * can be started, and asks for confirmation before it sends the start request. The other buttons
 * open separate windows, and the reward window gets the score and treasures that Init stored.
 */
#include "modes/enigma/menu/ui_enigma_top_menu.h"

#include "core/platform/ui_web_view.h"
#include "core/settings/game_settings_helper.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "masterdata/helpers/world_table_helper.h"
#include "menus/dungeons/ui_enigma_effective_info.h"
#include "menus/web_windows.h"
#include "modes/enigma/enigma_manager.h"
#include "modes/enigma/history/ui_enigma_history_map.h"
#include "modes/enigma/history/ui_enigma_top_history.h"
#include "modes/enigma/menu/information_windows.h"
#include "modes/enigma/menu/reward_windows.h"
#include "modes/enigma_model.h"
#include "player/user_info_model.h"
#include "shop/ui_shop_window.h"
#include "social/party/field_party_model.h"
#include "ui/dialog/notices.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

// Waits until the dialog is closed and returns true only if the yes callback has run, so closing
// it in another way counts as no. The flag is shared because the callback and this coroutine both
// hold it, and neither has to outlive the other.
RoutineOf<bool> Agrees(std::string_view question)
{
    const auto isYes = std::make_shared<bool>(false);
    AskYesNo(question, [isYes] { *isYes = true; });
    co_await DialogClosed();
    co_return *isYes;
}

// Each question is asked only if its condition holds, and a no ends the routine before anything is
// sent. A player in a party and in an elite area thus has to agree twice. The code is taken by
// value, so it stays valid across the waits.
Routine ConfirmEnigmaStart(std::uint32_t enigmaCode)
{
    if (FieldPartyModel::Get().isJoiningParty() && !co_await Agrees("DIC_FIELD_PARTY_DIALOG_DISSOLUTION")) co_return;
    if (WorldAreaTableHelper::IsEliteArea(UserInfoModel::Get().MasterAreaCode) &&
        !co_await Agrees("DIC_FIELD_ELITE_AREA_LEAVE_CONFIRM_MESSAGE"))
        co_return;
    // The manager may be absent by the time the dialogs are answered; then nothing is requested.
    if (const auto& manager = EnigmaManager::GetInstance()) manager->RequestEnigmaStart(enigmaCode);
}

void OpenPage(UIWebView::UrlType page) { UIWebViewWindow::OpenWindow(UIWebView::GetUrl(page, {}, true)); }

} // namespace

void UIEnigmaSeasonTime::Show()
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    const auto end = enigma.EnigmaSeasonEndTime();
    object.SetActive(end.has_value());
    // Without an end time the object stays hidden, and neither the label nor the time is touched.
    if (!end) return;
    // Before the season the countdown runs to its start, afterwards to its end; the label has to
    // follow the same choice.
    const bool isBefore = enigma.IsBeforeSeason();
    remainingTime->Set(isBefore ? enigma.EnigmaSeasonStartTime() : *end);
    SetTextKey(remainingTimeLabel, isBefore ? "DIC_ENIGMA_UNTIL_START_TIME" : "DIC_ENIGMA_UNTIL_END_TIME");
}

void UIEnigmaTopMenuInformationCell::SetUp(const EnigmaTopMenuInformation& info)
{
    // Stored first because ShowLatestHistory reads it. That call also has to follow the map's
    // Setup, which tells the map its stage.
    enigmaCode = info.enigmaData->code;
    SetLabelText(nameLabel, std::string(info.enigmaData->name));
    SetLabelText(bpLabel, std::to_string(info.enigmaData->recommendBattlePower));
    SetButtonStatus(info.statusData);
    SetProgressData(info.progressData);
    historyMap->Setup(enigmaCode);
    ShowLatestHistory();
    const auto& passives = info.progressData.passive;
    effectiveInfo->Setup(enigmaCode, passives.ally_passive_code, passives.enemy_passive_code);
}

void UIEnigmaTopMenuInformationCell::SetButtonStatus(const enigma_status_information_struct& status)
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    // The first hindrance that applies wins: a stage that is closed and cannot be attacked reads
    // as cleared, not as unreleased. An empty key means that nothing stands in the way.
    const std::string_view hindrance = !enigma.IsEnigmaChallengeablePeriod() ? "DIC_ENIGMA_BUTTON_PREPARATION"
                                       : status.closed                       ? "DIC_ENIGMA_BUTTON_CLEARED"
                                       : !status.can_attack                  ? "DIC_ENIGMA_BUTTON_UNRELEASED"
                                                                             : "";
    // While the mode is already running the button is hidden, whatever the state of the stage.
    SetActive(startButton, !enigma.IsNowEnigmaMode());
    startButton->SetEnabled(hindrance.empty());
    SetTextKey(startButtonLabel, hindrance.empty() ? "DIC_ENIGMA_BUTTON_CHALLENGEABLE" : hindrance);
}

void UIEnigmaTopMenuInformationCell::SetProgressData(const enigma_progress_information_struct& progress)
{
    SetTextKey(currentPlayerCountLabel, "DIC_CMN_PEOPLE_FORMAT", progress.population);
    if (progress.population != 0) {
        countRootTweenAlpha->PlayForward();
    } else {
        // Stopping the tween would leave the label at whatever alpha it had reached, so it is set
        // back to fully visible.
        countRootTweenAlpha->SetEnabled(false);
        countRootTweenAlpha->SetValue(1);
    }
    // A maximum of 0 would divide by zero and counts as no progress. The casts keep the fraction
    // that an integer division would lose.
    const float rate = progress.progress_max == 0 ? 0 : float(progress.progress) / float(progress.progress_max);
    progressBar->SetValue(rate);
    // Cuts to two decimals instead of rounding, so an unfinished stage does not read as 100: a
    // rate of 0.99999 becomes 9999.9, then 9999, and is shown as 99.99.
    SetTextKey(progressRateLabel, "DIC_CMN_FORMAT_PERCENTAGE", std::floor(rate * 100 * 100) / 100);
}

// Also called after the history window has been set up, so it reads the latest step afresh each
// time. A stage without history disables the button and gives the map a null.
void UIEnigmaTopMenuInformationCell::ShowLatestHistory()
{
    const EnigmaHistory& history = EnigmaModel::Get().history;
    const enigma_history_struct* latest = history.Of(enigmaCode).GetLatestHistory();
    historyButton->SetEnabled(latest != nullptr);
    historyMap->ShowHistory(latest);
    if (historyBadgeController)
        historyBadgeController->SetVisible(latest && history.IsSawHistory(enigmaCode, latest->index));
}

void UIEnigmaTopMenuInformationCell::OnClickStartButton()
{
    if (UIYondelAlertRazuz::AsksToWait()) return;
    StartRoutine(ConfirmEnigmaStart(enigmaCode));
}

void UIEnigmaTopMenuInformationCell::OnClickEnemyInformationButton()
{
    WindowManager::CreateAndOpen<&UIEnigmaEnemyInformationWindow::SetUp>(enigmaCode);
}

void UIEnigmaTopMenuInformationCell::OnShowEventHistory()
{
    // The cell may be gone when the window is ready, since ShowStages clears the list; WhileAlive
    // guards the captured pointer. Setup has to come first, because it saves the index of the step
    // that was seen.
    WindowManager::CreateAndOpen<UIEnigmaTopHistory>(WhileAlive(*this, [this](UIEnigmaTopHistory& window) {
        window.Setup(enigmaCode);
        ShowLatestHistory(); // removes the "new" mark, since the player sees the history now
    }));
}

void UIEnigmaTopMenu::OnCreate()
{
    ConnectPages(*this, AtEnd::Hides);
    // The swipe sound is added only if the table lies within a scroll view.
    if (auto* view = pageTable->object.Above<UIScrollView>())
        view->onDragStarted.Add(*this, [] { SoundManager::OneShotSE(Sound::SEID::Swipe); });
}

void UIEnigmaTopMenu::Open()
{
    SoundManager::OneShotSE(Sound::SEID::WindowOpen);
    FieldWindow::Open();
}

void UIEnigmaTopMenu::OnAppear()
{
    using Part = FieldMenuTemporarilyHideInfo;
    BlurWhileOpen();
    HideWhileOpen({{WindowIndex::FieldMenu, Part::HideFieldUIElements},
        {WindowIndex::FieldMenu, Part::ForceCloseFieldMenuBar}, WindowIndex::GameMenu, WindowIndex::CharacterWindow});
    Hear<&UIEnigmaTopMenu::SetEnigmaBoardBadge>(EnigmaModel::Get().OnUpdateEnigmaBoardNewMessage);
}

void UIEnigmaTopMenu::Init(std::uint32_t seasonCode, const Statuses& statusInfos,
    const enigma_score_information_struct& score, const std::vector<enigma_treasure_information_struct>& treasures)
{
    // An unknown season leaves the title as it was.
    if (const auto season = EnigmaSeasonTableHelper::GetEnigmaSeasonData(seasonCode))
        SetLabelText(titleLabel, std::string(season->description));
    scoreInfo = score;
    treasureInfos = treasures;
    SetLabelText(scoreLabel, std::to_string(score.score));
    UpdatePointLabel();
    // Cleared before the board's latest message time is updated, so that a badge raised by that
    // update is not wiped out again.
    SetEnigmaBoardBadge(false);
    seasonTime->Show();
    // A run left from an earlier Init is stopped, or it could fill the list with old stages after
    // the new ones.
    gathering.Stop();
    gathering = StartRoutine(ShowStages(statusInfos));
    EnigmaModel::Get().UpdateLatestBoardMessageTime();
    ClosePreviousWindow();
}

// The statuses are taken by value because the routine is suspended while it waits, and the
// caller's vector may be gone by then. The old cells are removed before the wait, and the pages
// are set up again once the new cells are in.
Routine UIEnigmaTopMenu::ShowStages(Statuses statusInfos)
{
    informationCellList.Clear();
    ShowPages(0);
    const auto stages = co_await EnigmaModel::GetEnigmaTopMenuInformationCoroutine(std::move(statusInfos));
    informationCellList.Fill(pageTable, infoCellBase, stages, &UIEnigmaTopMenuInformationCell::SetUp);
    ShowPages(0);
}

void UIEnigmaTopMenu::UpdatePointLabel()
{
    SetLabelText(pointLabel,
        std::to_string(ItemInventoryModel::Get().GetCurrecyCount(ItemInventoryModel::CurrencyType::Enigma)));
}

void UIEnigmaTopMenu::SetEnigmaBoardBadge(bool isActive)
{
    // The badge is optional, so a menu without one simply shows nothing.
    if (boardBadgeController) boardBadgeController->SetVisible(isActive);
}

void UIEnigmaTopMenu::OnClickRankingButton() { WindowManager::CreateAndOpen<&UIEnigmaRankingWindow::SetUp>(); }

void UIEnigmaTopMenu::OnClickRewardButton()
{
    WindowManager::CreateAndOpen<&UIEnigmaRewardWindow::SetUp>(scoreInfo, treasureInfos);
}

void UIEnigmaTopMenu::OnClickBoardButton()
{
    // Opening the board counts as reading it, so the badge goes out without waiting for an event.
    SetEnigmaBoardBadge(false);
    WindowManager::CreateAndOpen<&UIEnigmaBoardWindow::SetUp>();
}

void UIEnigmaTopMenu::OnClickShopButton()
{
    constexpr std::uint32_t category = 43;
    // The callback reads the points again, since purchases may have changed them. The shop can
    // outlast this menu, hence WhileAlive.
    UIShopWindow::OpenShopWindow(
        GameSettingsHelper::EnigmaShopCode, category, {}, WhileAlive(*this, [this] { UpdatePointLabel(); }));
}

void UIEnigmaTopMenu::OnClickHelpButton() { OpenPage(UIWebView::UrlType::Enigma); }
void UIEnigmaTopMenu::OnClickScheduleButton() { OpenPage(UIWebView::UrlType::EnigmaSchedule); }

} // namespace yondel
