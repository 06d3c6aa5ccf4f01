#pragma once
#include "modes/bosses/boss_info.h"
#include "modes/shared/countdown_label.h"
#include "modes/shared/late_picture.h"
#include "modes/shared/mode_menu.h"
#include "modes/shared/pending_request.h"
#include "ui/layout/cell_list.h"

namespace yondel {

class RewardRow;
struct CharacterLibraryData;
class UIBossRankingPanel;
class UIDailyBossCharacterCell;
class UIElementIcon;

/// The menu from which the player fights a daily, weekly, legendary or area boss.
class UIDailyBossMenu : public ModeMenu {
public:
    /// With code 0 the menu keeps its previous legendary boss. The server names the daily and weekly bosses.
    void SetUp(BossType type, BossDifficulty difficulty, std::uint32_t legendaryBossCode);
    void SetUpAreaBoss(std::uint32_t areaBossCode) { SetUp(BossType::Area, BossDifficulty::Easy, areaBossCode); }

    void OnClickBattleStartButton();
    void OnClickTeamEditButton();
    void OnClickLibraryButton();
    void OnClickPointShopButton();
    void OnClickRewardButton();
    void OnClickScheduleButton() { OpenPage(UIWebView::UrlType::DailyBossSchedule); }
    void OnClickHelpButton() { OpenPage(UIWebView::UrlType::DailyBoss); }
    void OnClickRankingHistoryButton();

private:
    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override { timeLeft.Update(); }
    void Reload() override { SetUp(currentBossType, currentDifficulty, 0); }
    void CloseForSchedule();
    void SwitchLayout();
    void ForgetBoss();
    void OnPlayerData(bool isLegendary);
    void ShowBoss();
    void ShowLibraryButton();
    /// The boss's entry in the library, once the player has met the boss.
    std::optional<CharacterLibraryData> KnownBoss() const;
    void ShowRanking();
    void ShowHeroPoints();
    void ShowDeck();
    void OnError(const std::string& message);

    /// Whether the player has a try left, or can buy one. Only the tries against daily bosses are limited.
    bool CanBattle() const;
    void UpdateBattleButton();
    void OfferRetry();
    void CheckParty();
    void OnPartyData();
    void OpenPreparation();

    Field<Ref<UILabel>> titleLabel{"titleLabel"}, bossNameLabel{"bossNameLabel"}, descriptionLabel{"descriptionLabel"},
        damagePointTitleLabel{"damagePointTitleLabel"}, damagePointLabel{"damagePointLabel"},
        remainingTimeLabel{"remainingTimeLabel"}, heroPointTitleLabel{"heroPointTitleLabel"},
        heroPointLabel{"heroPointLabel"}, deckNameLabel{"deckNameLabel"}, battleButtonLabel{"battleButtonLabel"};
    Field<Ref<UITexture>> bossTexture{"bossTexture"};
    Field<Ref<UIElementIcon>> elementIcon{"elementIcon"};
    Field<Ref<UIButton>> battleButton{"battleButton"}, rewardButton{"rewardButton"};
    Field<Ref<SceneObject>> challengedIcon{"challengedIcon"}, rankingHistoryButton{"rankingHistoryButton"},
        teamEditButton{"teamEditButton"}, libraryButton{"libraryButton"}, areaLayout{"areaLayout"};
    Field<Ref<RewardRow>> areaRewards{"areaRewards"};
    Field<Ref<UIBossRankingPanel>> rankingPanel{"rankingPanel"};
    Field<Ref<UITable>> deckGrid{"deckGrid"};
    Field<Template<UIDailyBossCharacterCell>> deckCell{"deckCell"};
    Handlers<&UIDailyBossMenu::OnClickBattleStartButton, &UIDailyBossMenu::OnClickTeamEditButton,
        &UIDailyBossMenu::OnClickLibraryButton, &UIDailyBossMenu::OnClickPointShopButton,
        &UIDailyBossMenu::OnClickRewardButton, &UIDailyBossMenu::OnClickScheduleButton,
        &UIDailyBossMenu::OnClickHelpButton, &UIDailyBossMenu::OnClickRankingHistoryButton>
        handlers;

    BossType currentBossType = BossType::Daily;
    BossDifficulty currentDifficulty = BossDifficulty::None;
    std::uint32_t bossCode = 0, scheduleCode = 0;
    GameTime endDate;
    std::optional<BossInfo> boss; // none until the server has sent the player's data
    CellList<UIDailyBossCharacterCell> deck;
    CountdownLabel timeLeft;
    LatePicture picture;
    PendingRequest awaitedBattlePower, awaitedParty;
};

} // namespace yondel
