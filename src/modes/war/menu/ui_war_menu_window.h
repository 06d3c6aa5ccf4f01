/*
 * Declares the war menu window and the state it keeps between redraws. What it shows comes from
 * the models, so its own state is limited to the current tab, the entry picture, two timers, a
 * poll and a flag for the ranking. Setup may be called repeatedly and restarts the timers and the
 * poll as needed. OnDisappear stops them and clears the flag, so the next Setup starts afresh.
 */
#pragma once
#include "ui/layout/icon.h"

#include "engine/ui/ui_popup_list.h"
#include "modes/shared/late_picture.h"
#include "modes/shared/phase_timer.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/season_menu.h"
#include "modes/war/ui_field_war_banner.h"
#include "ui/widget/tabs.h"

namespace yondel {

/// The war's phase and sides, the player's defence teams, and the rankings, or the entry form while entries are open.
class UIWarMenuWindow : public SeasonMenu {
public:
    // Redraws the whole window from WarModel, which must therefore be up to date before the call.
    void Setup();

    void OnClickEntry();
    void OnClickStart();
    void OnClickFieldSituation();
    void OnClickAllyMembers();
    void OnClickEnemyMembers();
    void OnClickEditDefenseTeam();
    void OnClickReward();
    void OnClickHistory();
    void OnClickPointShop();
    void OnClickHelp() { OpenHelp(UIWebView::UrlType::War); }
    void OnChangeSpecies();

private:
    // The order must match the toggles passed to tabs.Connect in OnCreate: players, guilds,
    // friends.
    enum class RankingTab { Players, Guilds, Friends };
    void OnCreate() override;
    void OnAppear() override;
    void OnDisappear() override;
    void ShowGroups();
    void SetWarPoint();
    void ShowTimes();
    void ShowDeck();
    void ShowEntryForm();
    // Does nothing while hasAskedForRanking is false. Otherwise it blanks the ranking, and the
    // rows come later through SetRankingTable.
    void RequestRanking(RankingTab tab);
    // The rows do not say which ranking they belong to, so the current tab decides how the own
    // rank is found.
    void SetRankingTable(const RankingRows& rows);

    Field<Ref<UILabel>> roundLabel{"roundLabel"}, speciesScoreLabel{"speciesScoreLabel"},
        speciesRankingLabel{"speciesRankingLabel"}, warPointLabel{"warPointLabel"};
    Field<Ref<SceneObject>> speciesScoreRoot{"speciesScoreRoot"};
    Field<Ref<UIRaceIcon>> raceIcon{"raceIcon"};
    Field<Ref<UILabel>> roundNextStateLabel{"roundNextStateLabel"}, roundNextStateTimeLabel{"roundNextStateTimeLabel"},
        seasonStartTimeLabel{"seasonStartTimeLabel"}, seasonEndTimeLabel{"seasonEndTimeLabel"},
        seasonEndRemainingTimeLabel{"seasonEndRemainingTimeLabel"};
    // ShowGroups keeps exactly one of these two active.
    Field<Ref<SceneObject>> groupEnabledObject{"groupEnabledObject"}, groupReadyObject{"groupReadyObject"};
    Field<Ref<WarGroupBanner>> allyBanner{"allyBanner"}, enemyBanner{"enemyBanner"};
    Field<Ref<UIButton>> allyGroupMenberListButton{"allyGroupMenberListButton"},
        enemyGroupMenberListButton{"enemyGroupMenberListButton"};

    Field<Ref<SceneObject>> rankingObject{"rankingObject"};
    Field<Ref<BareRankingList>> ranking{"ranking"};
    // The second label has text only after an empty ranking arrived; each new request blanks both.
    Field<Ref<UILabel>> myRankLabel{"myRankLabel"}, aggregatingLavel{"aggregatingLavel"};
    Field<Ref<UIToggle>> playerRankingTab{"playerRankingTab"}, guildRankingTab{"guildRankingTab"},
        friendRankingTab{"friendRankingTab"};
    Field<Ref<UIPopupList>> rankingOptionPopupList{"rankingOptionPopupList"};

    Field<Ref<SceneObject>> defenseDeckRootObject{"defenseDeckRootObject"},
        defenseDeckFilledObject{"defenseDeckFilledObject"};
    Field<Ref<DefenseDeckPages>> defenseDecks{"defenseDecks"};
    Field<Ref<UILabel>> canTeamEditLabel{"canTeamEditLabel"}, inPartyCharacterCountLabel{"inPartyCharacterCountLabel"};

    Field<Ref<SceneObject>> entryFormObject{"entryFormObject"},
        entryFormBeforeEntryObject{"entryFormBeforeEntryObject"},
        entryFormAfterEntryObject{"entryFormAfterEntryObject"};
    Field<Ref<UITexture>> entryFormImage{"entryFormImage"};
    Field<Ref<UIButton>> defenseTeamEditButton{"defenseTeamEditButton"}, entryButton{"entryButton"},
        startButton{"startButton"};
    Field<Ref<UILabel>> entryButtonLabel{"entryButtonLabel"}, startButtonLabel{"startButtonLabel"};
    using Self = UIWarMenuWindow;
    Handlers<&Self::OnClickEntry, &Self::OnClickStart, &Self::OnClickFieldSituation, &Self::OnClickAllyMembers,
        &Self::OnClickEnemyMembers, &Self::OnClickEditDefenseTeam, &Self::OnClickReward, &Self::OnClickHistory,
        &Self::OnClickPointShop, &Self::OnClickHelp, &Self::OnChangeSpecies>
        handlers;

    Tabs<RankingTab> tabs;
    LatePicture entryImage;
    // Two timers, because the end of the phase and the end of the season are counted down at the
    // same time.
    PhaseTimer phaseTimer, seasonTimer;
    // Holds at most one waiting request for the sides. ShowGroups stops it before it may start
    // another.
    Running groupPoll;
    // True once the ranking was asked for in this appearance of the window and outside the entry
    // phase. It keeps repeated Setups from asking again and blocks the events that tabs raise too
    // early.
    bool hasAskedForRanking = false;
};

} // namespace yondel
