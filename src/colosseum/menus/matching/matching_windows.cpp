/*
 * Keeps the player informed during matchmaking with a message, a countdown and, in one window,
 * tips. The base window's OnUpdate moves the dots on each frame and counts down while the timer
 * flag is set. When the time is up, a dialog leads to the manager's cancel request. Reset restores
 * the full time but leaves the timer stopped, so StartMatchingTimer has to follow.
 */
#include "colosseum/menus/matching/matching_windows.h"

#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/rank_class_view.h"
#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "ui/dialog/notices.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

namespace {

std::vector<Row<LoadingTipsData>> GetTipsList()
{
    const auto& manager = ColosseumManager::GetInstance();
    // Picks the column of the tips table that fits the coming scene; the filter below keeps the
    // rows where it isn't 0.
    const auto flag = !manager ? &LoadingTipsData::flagSceneUnkown
                      : manager->IDAndFlag.ColosseumType() == enum_colosseum_type::duel
                          ? &LoadingTipsData::flagSceneFieldToDuel
                          : &LoadingTipsData::flagSceneFieldToColosseum;
    return All(Master().LoadingTipsTable, [flag](const LoadingTipsData& tip) { return tip.*flag != 0; });
}

} // namespace

MatchingCountdownWindow::MatchingCountdownWindow() = default;

void MatchingCountdownWindow::Reset()
{
    StopMatchingTimer();
    requestCountTime = 0;
    matchingTime = GameSettingRows::Read_Num<float>("COLOSSEUM_MATCHING_TIME", 0, "0");
    SetLabelText(matchingTimeLabel, "");
}

void MatchingCountdownWindow::RequestCancel()
{
    if (const auto& manager = ColosseumManager::GetInstance()) manager->OnRequestMatchingCancel();
}

void MatchingCountdownWindow::PlayLoopAnim(std::string message)
{
    loopMessage = std::move(message);
    loopTime = 0;
    ShowDots();
}

Routine MatchingCountdownWindow::PlayOneShot(std::string message)
{
    // Without this, the next OnUpdate would overwrite the message with the looping one.
    loopMessage.reset();
    SetLabelText(matchingMessageLabel, std::move(message));
    co_await Seconds(oneShotDisplaySeconds);
}

void MatchingCountdownWindow::ShowDots()
{
    // The whole seconds of loopTime choose the dots: 0.5 gives one and 2.9 gives three.
    if (loopMessage)
        SetLabelText(matchingMessageLabel, *loopMessage + std::string(1 + static_cast<std::size_t>(loopTime), '.'));
}

void MatchingCountdownWindow::OnUpdate()
{
    const float seconds = Scene::Current().time.delta;
    // The remainder stays below 3, so even a long frame can't produce a fourth dot: 2.9 + 0.3
    // wraps to about 0.2.
    loopTime = std::fmod(loopTime + seconds, 3.0f);
    ShowDots();
    if (isPlayingMatchingTimer) CountDown(seconds);
}

void MatchingCountdownWindow::CountDown(float seconds)
{
    constexpr float requestInterval = 2;
    matchingTime -= seconds;
    requestCountTime += seconds;
    // Fractions are cut off, so 9.8 shows as 9 and the last second as 0; after that the label is
    // blank.
    SetLabelText(matchingTimeLabel, matchingTime > 0 ? std::to_string(static_cast<std::int64_t>(matchingTime)) : "");
    if (matchingTime <= 0) {
        // Stopped before the dialog opens, or each following frame would report the timeout again.
        StopMatchingTimer();
        // In a duel room two windows count down, and only one of them may tell the player.
        if (!CommonDialogManager::IsCommonDialogOpened() || ThisWindowIndex == WindowIndex::ColosseumMatchingWindow)
            Tell("DIC_COLOSSEUM_MATCHING_TIMEOUT_MESSAGE", {.then = &RequestCancel});
    } else if (requestCountTime >= requestInterval) {
        // Starts from 0 and drops any excess, so requests are at least two seconds of frame time
        // apart.
        requestCountTime = 0;
        if (const auto& manager = ColosseumManager::GetInstance()) manager->OnRequestMatchingTime();
    }
}

UIColosseumMatchingWindow::UIColosseumMatchingWindow() = default;

void UIColosseumMatchingWindow::Initialize()
{
    // The list must be filled before OnClickBackGround below draws the first tip from it.
    displayTipsList = GetTipsList();
    Reset();
    SetActiveCnacelButton(false);
    OnClickBackGround();
}

void UIColosseumMatchingWindow::SetActiveCnacelButton(bool isActive)
{
    UIUtility::SetActiveObjects(matchingObjects, isActive);
    // Showing the objects again doesn't resume the countdown; StartMatchingTimer must be called
    // for that.
    if (!isActive) StopMatchingTimer();
}

void UIColosseumMatchingWindow::OnClickCancel()
{
    RequestCancel();
    // Once the timer is stopped nothing refreshes this label, so the old number would stay
    // visible.
    SetLabelText(matchingTimeLabel, "");
    StopMatchingTimer();
}

void UIColosseumMatchingWindow::OnClickBackGround()
{
    const int count = static_cast<int>(displayTipsList.size());
    // An empty list yields an empty record and thus blank labels. The draw doesn't exclude the
    // current tip, so the same one can come up again.
    const auto& tip =
        OrEmpty(count > 0 ? displayTipsList[static_cast<std::size_t>(UIUtility::Random(0, count - 1))] : nullptr);
    SetLabelText(tipsLabel, UITextAnalysis::Analysis(tip.text));
    SetLabelText(titleLabel, UITextAnalysis::Analysis(tip.title));
}

UIColosseumWaitDuelRoomWindow::UIColosseumWaitDuelRoomWindow() = default;

void UIColosseumWaitDuelRoomWindow::Initialize()
{
    Reset();
    UpdateKeywordLabel(false);
    const auto& manager = ColosseumManager::GetInstance();
    // A level without a row in the table, or a missing manager with no row for 0, shows the "not
    // set" message instead of the rank.
    const auto limit = DuelRankingTableHelper::Get(manager ? manager->IDAndFlag.TowerLevel : 0);
    towerRankContainer->Show(limit);
    SetActive(towerRankContainer, bool(limit));
    SetActive(towerNotSetMessage, !limit);
}

void UIColosseumWaitDuelRoomWindow::FinalizeUI()
{
    // With the timer stopped here and the loop message cleared by the base, OnUpdate no longer
    // changes the labels.
    StopMatchingTimer();
    MatchingCountdownWindow::FinalizeUI();
}

void UIColosseumWaitDuelRoomWindow::UpdateKeywordLabel(bool isShown)
{
    isDisplayKeyword = isShown;
    const auto& manager = ColosseumManager::GetInstance();
    const std::string password = manager ? manager->IDAndFlag.Password : "";
    // Counts UTF-16 units instead of bytes, so a password of three kana, nine bytes in UTF-8,
    // shows three asterisks.
    ShowPlayersName(passwordLabel, isShown ? password : std::string(Utf16Length(password), '*'));
}

} // namespace yondel
