/*
 * Declares the history window of a stage together with its log rows and its account rows. The
 * window keeps the current stage, player and step as plain numbers, and every request is built
 * from them. Answers arrive separately, so a requested step counts as pending until UpdateHistory
 * runs or the wait ends. Account rows know nothing of the window: they call back the function they
 * were drawn with.
 */
#pragma once
#include "modes/shared/pending_request.h"
#include "protocol/structs.h"
#include "ui/forward.h"
#include "ui/layout/cell_list.h"
#include "ui/window/field_window.h"

namespace yondel {

class EnigmaHistoryIcon;
class UIEnigmaHistoryMap;

class UIEnigmaHistoryLogCell : public YondelBehaviour {
public:
    void Setup(const enigma_history_struct* step);

private:
    Field<Ref<UILabel>> textLabel{"textLabel"}, nameLabel{"nameLabel"}, timeLabel{"timeLabel"},
        scoreLabel{"scoreLabel"};
    Field<Ref<EnigmaHistoryIcon>> logIcon{"logIcon"};
};

class UIEnigmaHistoryAccountCell : public YondelBehaviour {
public:
    void Draw(std::string_view name, std::function<void()> onTap);
    void OnClickSelectButton() { SafeInvoke(tapped); }

private:
    Field<Ref<UILabel>> nameLabel{"accountNameLabel"};
    Handlers<&UIEnigmaHistoryAccountCell::OnClickSelectButton> handlers;
    // Replaced by each Draw, so a row that is drawn again reacts for its new account.
    std::function<void()> tapped;
};

/// Steps through a stage's history, manually or automatically, for all players or for one.
class UIEnigmaTopHistory : public FieldWindow {
public:
    void Setup(std::uint32_t enigmaCode);

    void OnClickLatestHistory();
    void OnClickOldestHistory();
    void OnClickNextHistory();
    void OnClickPrevHistory();
    void OnClickAutoPlay() { AutoPlay(OldestHistoryIndex); }
    void OnClickStopAutoPlay();
    // Starts after the step on screen, whereas OnClickAutoPlay first sets showIndex back to the
    // oldest index.
    void OnClickAutoPlayContinue() { AutoPlay(showIndex); }
    void OnClickSelectAccount();

private:
    static constexpr std::uint32_t OldestHistoryIndex = 1;
    // The order must match the buttons in autoPlayButtons, because SetNextButtonState compares
    // places in that list with these values.
    enum class AutoPlayState { Play, Stop, Continue };

    void OnAppear() override;
    // Ends a pending wait when the window goes away.
    void OnDisappear() override { awaitedStep.End(); }
    void UpdateHistory(const enigma_history_struct* step);
    void BeginStep();
    std::string GetAccountName(std::uint32_t accountId) const;
    void OnShowAccountChanged(std::uint32_t accountId);
    void ShowAccountList(bool isShown);
    void SetNextButtonState(AutoPlayState state);
    void AutoPlay(std::uint32_t startIndex);
    Routine ShowAllHistory();

    Field<Ref<UIEnigmaHistoryMap>> historyMap{"historyMap"};
    Field<Ref<SceneObject>> historyLog{"historyLog"}, accountList{"accountList"};
    Field<Ref<UITable>> logTable{"logTable"}, accountTable{"accountTable"};
    Field<Template<UIEnigmaHistoryLogCell>> logCell{"logCell"};
    Field<Template<UIEnigmaHistoryAccountCell>> accountCell{"accountCell"};
    Field<Ref<UILabel>> selectAccountNameLabel{"selectAccountNameLabel"};
    Field<std::vector<Ref<SceneObject>>> autoPlayButtons{"autoPlayButtons"}; // indexed by AutoPlayState
    using Window = UIEnigmaTopHistory;
    Handlers<&Window::OnClickLatestHistory, &Window::OnClickOldestHistory, &Window::OnClickNextHistory,
        &Window::OnClickPrevHistory, &Window::OnClickAutoPlay, &Window::OnClickStopAutoPlay,
        &Window::OnClickAutoPlayContinue, &Window::OnClickSelectAccount>
        handlers;
    CellList<UIEnigmaHistoryLogCell> logCells;
    CellList<UIEnigmaHistoryAccountCell> accountCells;
    PendingRequest awaitedStep;
    Running autoPlayCoroutine;
    // showIndex 0 means that no step has been shown, and showAccountId 0 means all players.
    // LatestHistoryIndex is set in Setup and not by later updates, so it marks the end of auto
    // play as it was when the stage was opened.
    std::uint32_t showEnigmaCode = 0, showIndex = 0, showAccountId = 0, LatestHistoryIndex = 0;
    bool isUpdatedHistory = false; // the requested step has arrived, or the wait for it is over
};

} // namespace yondel
