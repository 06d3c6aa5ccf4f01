/*
 * Plays back the recorded steps of one stage on a map and in a log, for all players or a chosen
 * one. Setup fixes the stage and shows its newest step at once. After that the step buttons only
 * send requests, and the answer comes back through the history event to UpdateHistory, which
 * redraws the map and log and moves showIndex. Auto play is a coroutine that calls the next
 * button's handler, waits for isUpdatedHistory, pauses and repeats.
 */
#include "modes/enigma/history/ui_enigma_top_history.h"

#include "core/game_time.h"
#include "core/settings/game_settings_helper.h"
#include "modes/enigma/history/ui_enigma_history_map.h"
#include "modes/enigma_model.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

constexpr std::size_t displayCount = 50;

EnigmaHistory& History() { return EnigmaModel::Get().history; }

} // namespace

void UIEnigmaHistoryLogCell::Setup(const enigma_history_struct* step)
{
    const enigma_history_action_struct& action = step->action;
    // The account is looked up in the stage of the step itself. It can be null, in which case the
    // name becomes empty and the icon is given the null.
    const auto* account = History().Of(step->enigma_code).GetJoinedAccout(action.account_id);
    textLabel->SetText(UITextAnalysis::Analysis(action.text));
    timeLabel->SetText(
        Calendar(UnixTime::Convert(step->time_stamp), Zone::Local).Text(TextOf("DIC_ENIGMA_HISTORY_LOG_TIME_FORMAT")));
    UIUtility::SetActive(scoreLabel, action.score != 0);
    SetTextKey(scoreLabel, "DIC_ENIGMA_HISTORY_LOG_SCORE_FORMAT", action.score);
    ShowPlayersName(nameLabel, account ? account->name : "");
    logIcon->Show(action.icon, account);
}

void UIEnigmaHistoryAccountCell::Draw(std::string_view name, std::function<void()> onTap)
{
    ShowPlayersName(nameLabel, name);
    tapped = std::move(onTap);
}

void UIEnigmaTopHistory::OnAppear()
{
    Hear<&UIEnigmaTopHistory::UpdateHistory>(History().OnUpdateEnigmaHistory);
    SetNextButtonState(AutoPlayState::Play);
    ShowAccountList(false);
}

void UIEnigmaTopHistory::Setup(std::uint32_t enigmaCode)
{
    // Stored first, because GetAccountName and UpdateHistory read it further down; UpdateHistory
    // would otherwise drop the new stage's step as one of another stage.
    showEnigmaCode = enigmaCode;
    // The player chosen in another stage may not have taken part in this one.
    if (!History().Of(enigmaCode).GetJoinedAccout(showAccountId)) showAccountId = 0;
    historyMap->Setup(enigmaCode);
    historyMap->ShowHistory(nullptr);
    logCells.Clear();
    ShowPlayersName(selectAccountNameLabel, GetAccountName(showAccountId));
    const enigma_history_struct* latest = History().Of(enigmaCode).GetLatestHistory();
    showIndex = LatestHistoryIndex = latest ? latest->index : 0;
    UpdateHistory(latest);
    if (latest) EnigmaHistory::SaveSawHistoryIndex(enigmaCode, latest->index);
}

void UIEnigmaTopHistory::UpdateHistory(const enigma_history_struct* step)
{
    awaitedStep.End();
    // Raised before the early return, so an answer that is null or belongs to another stage also
    // releases the auto play loop, which then finds showIndex unchanged and ends.
    isUpdatedHistory = true;
    if (!step || step->enigma_code != showEnigmaCode) return;
    showIndex = step->index;
    historyMap->ShowHistory(step);
    const auto logs = History().Of(showEnigmaCode).GetAllPrevHistoryLogs(showIndex, showAccountId);
    // A span cannot give more elements than it has, hence the min: of 120 logs the 50 at places 70
    // to 119 are shown, of 12 logs all 12.
    logCells.Fill(
        logTable, logCell, std::span(logs).last(std::min(logs.size(), displayCount)), &UIEnigmaHistoryLogCell::Setup);
}

void UIEnigmaTopHistory::BeginStep()
{
    // Must run before the request is sent, or an answer delivered during that call would have its
    // flag lowered again. The flag is the reverse of what Begin returns, so a false result leaves
    // ShowAllHistory nothing to wait for. The callback raises the flag without moving showIndex.
    isUpdatedHistory = !awaitedStep.Begin(WhileAlive(*this, [this] { isUpdatedHistory = true; }));
}

void UIEnigmaTopHistory::OnClickLatestHistory() { History().RequestLatestHistory(showEnigmaCode, showAccountId); }

void UIEnigmaTopHistory::OnClickOldestHistory()
{
    BeginStep();
    History().RequestOldestHistory(showEnigmaCode, showAccountId);
}

void UIEnigmaTopHistory::OnClickNextHistory()
{
    BeginStep();
    History().RequestNextHistory(showEnigmaCode, showAccountId, showIndex);
}

void UIEnigmaTopHistory::OnClickPrevHistory()
{
    BeginStep();
    History().RequestPrevHistory(showEnigmaCode, showAccountId, showIndex);
}

void UIEnigmaTopHistory::SetNextButtonState(AutoPlayState state)
{
    // The counter follows the order of the enum, so the button at the state's place is shown and
    // the others are hidden. A state names the button on offer: Stop is set while auto play runs.
    for (int look = 0; const auto& button : autoPlayButtons)
        UIUtility::SetActive(button, AutoPlayState(look++) == state);
}

void UIEnigmaTopHistory::AutoPlay(std::uint32_t startIndex)
{
    // An earlier run is stopped first, since two loops would share showIndex and the flag.
    autoPlayCoroutine.Stop();
    showIndex = startIndex;
    SetNextButtonState(AutoPlayState::Stop);
    autoPlayCoroutine = StartRoutine(ShowAllHistory());
}

// Suppose the latest index is 5 and showIndex is 3. An answer with step 4 leads to a pause and
// another request, and step 5 ends the loop without a pause. When no later step arrives, showIndex
// does not grow and the loop ends too.
Routine UIEnigmaTopHistory::ShowAllHistory()
{
    for (;;) {
        const std::uint32_t before = showIndex;
        OnClickNextHistory();
        co_await Until([this] { return isUpdatedHistory; });
        // The last step of a single player can be earlier than the last of the stage.
        if (showIndex >= LatestHistoryIndex || showIndex <= before) break;
        co_await Seconds(GameSettingsHelper::EnigmaHistoryAutoPlayCoolTime);
    }
    SetNextButtonState(AutoPlayState::Play);
}

void UIEnigmaTopHistory::OnClickStopAutoPlay()
{
    // showIndex is left alone, so that Continue goes on from the step last shown.
    autoPlayCoroutine.Stop();
    SetNextButtonState(AutoPlayState::Continue);
}

std::string UIEnigmaTopHistory::GetAccountName(std::uint32_t accountId) const
{
    if (accountId == 0) return TextOf("DIC_ENIGMA_HISTORY_ALL_PLAYER");
    const auto* account = History().Of(showEnigmaCode).GetJoinedAccout(accountId);
    return account ? account->name : "";
}

void UIEnigmaTopHistory::ShowAccountList(bool isShown)
{
    UIUtility::SetActive(accountList, isShown);
    UIUtility::SetActive(historyLog, !isShown);
}

void UIEnigmaTopHistory::OnClickSelectAccount()
{
    ShowAccountList(!accountList->Active());
    // Id 0 leads the list as the entry for all players; GetAccountName turns it into its text
    // without a lookup.
    std::vector<std::uint32_t> ids{0};
    for (const auto& [id, account] : History().Of(showEnigmaCode).HistoryAccountDict) ids.push_back(id);
    accountCells.Fill(accountTable, accountCell, ids, [this](UIEnigmaHistoryAccountCell& cell, std::uint32_t id) {
        cell.Draw(GetAccountName(id), [this, id] { OnShowAccountChanged(id); });
    });
}

void UIEnigmaTopHistory::OnShowAccountChanged(std::uint32_t accountId)
{
    showAccountId = accountId;
    ShowAccountList(false);
    ShowPlayersName(selectAccountNameLabel, GetAccountName(accountId));
    // UpdateHistory returns early on null, so the previous player's log would stay on screen if it
    // were not cleared here.
    logCells.Clear();
    historyMap->ShowHistory(nullptr); // the chosen player may have no steps
    OnClickLatestHistory();
}

} // namespace yondel
