/*
 * Declares the campaign's menu, the cell for one stage and the season's countdown. The menu is
 * filled by Init and not by Open, and its stage cells appear later, once a coroutine has gathered
 * their data. Each cell then works by itself: it keeps the code of its stage and opens the stage's
 * windows with it. The countdown is a separate type because the ranking window shows it as well.
 */
#pragma once
#include "battle/formations/views/paging.h"
#include "protocol/structs.h"
#include "ui/window/field_window.h"

#include "engine/ui/tween.h"

namespace yondel {

class UIEnigmaEffectiveInfo;
class UIEnigmaHistoryMap;
class UIRemainingTime;
struct EnigmaTopMenuInformation;

/// The time until the season begins or ends. Hidden while unknown.
class UIEnigmaSeasonTime : public YondelBehaviour {
public:
    void Show();

private:
    Field<Ref<UIRemainingTime>> remainingTime{"remainingTime"};
    Field<Ref<UILabel>> remainingTimeLabel{"remainingTimeLabel"};
};

/// One stage: the guild's progress there, and the entrance.
class UIEnigmaTopMenuInformationCell : public YondelBehaviour {
public:
    void SetUp(const EnigmaTopMenuInformation& info);
    void OnClickStartButton();
    void OnClickEnemyInformationButton();
    void OnShowEventHistory();

private:
    // Sets whether the start button is visible, whether it can be pressed and what it says, the
    // last two from the same condition.
    void SetButtonStatus(const enigma_status_information_struct& status);
    void SetProgressData(const enigma_progress_information_struct& progress);
    // Needs enigmaCode, and a historyMap that has already been set up for that stage.
    void ShowLatestHistory();

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, bpLabel{"bpLabel"}, currentPlayerCountLabel{"currentPlayerCountLabel"},
        progressRateLabel{"progressRateLabel"}, startButtonLabel{"startButtonLabel"};
    Field<Ref<UIProgressBar>> progressBar{"progressBar"};
    Field<Ref<UIButton>> startButton{"startButton"}, historyButton{"historyButton"};
    Field<Ref<UIEnigmaHistoryMap>> historyMap{"historyMap"};
    Field<Ref<UIEnigmaEffectiveInfo>> effectiveInfo{"effectiveInfo"};
    Field<Ref<TweenAlpha>> countRootTweenAlpha{"countRootTweenAlpha"};
    // May be missing, and is therefore checked before use, unlike the labels and buttons above.
    Field<Ref<UINotificationBadgeController>> historyBadgeController{"historyBadgeController"};
    using Cell = UIEnigmaTopMenuInformationCell;
    Handlers<&Cell::OnClickStartButton, &Cell::OnClickEnemyInformationButton, &Cell::OnShowEventHistory> handlers;
    // Stays 0 until SetUp. The button handlers pass it on, so they rely on SetUp having run.
    std::uint32_t enigmaCode = 0;
};

/// The menu of the guild's campaign, with a page for each stage.
class UIEnigmaTopMenu : public FieldWindow, private Paging {
public:
    using Statuses = std::vector<enigma_status_information_struct>;
    // Can be called again for fresh data: it replaces the stored score and treasures and restarts
    // the gathering of stages.
    void Init(std::uint32_t seasonCode, const Statuses& statusInfos, const enigma_score_information_struct& score,
        const std::vector<enigma_treasure_information_struct>& treasures);
    void Open() override;

    void OnClickRankingButton();
    void OnClickRewardButton();
    void OnClickBoardButton();
    void OnClickShopButton();
    void OnClickHelpButton();
    void OnClickScheduleButton();

private:
    void OnCreate() override;
    void OnAppear() override;
    Routine ShowStages(Statuses statusInfos);
    // Reads the player's current amount from the inventory, so it has to be called again whenever
    // the points may have changed.
    void UpdatePointLabel();
    void SetEnigmaBoardBadge(bool isActive);

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, scoreLabel{"scoreLabel"}, pointLabel{"pointLabel"};
    Field<Ref<UIEnigmaSeasonTime>> seasonTime{"seasonTime"};
    Field<Template<UIEnigmaTopMenuInformationCell>> infoCellBase{"infoCellBase"};
    Field<Ref<UINotificationBadgeController>> boardBadgeController{"boardBadgeController"};
    using Menu = UIEnigmaTopMenu;
    Handlers<&Menu::OnClickRankingButton, &Menu::OnClickRewardButton, &Menu::OnClickBoardButton,
        &Menu::OnClickShopButton, &Menu::OnClickHelpButton, &Menu::OnClickScheduleButton>
        handlers;
    CellList<UIEnigmaTopMenuInformationCell> informationCellList;
    // The running ShowStages, kept so that a new Init can stop it.
    Running gathering;
    // Copies of what Init received, held for the reward window, which may be opened much later.
    enigma_score_information_struct scoreInfo;
    std::vector<enigma_treasure_information_struct> treasureInfos;
};

} // namespace yondel
