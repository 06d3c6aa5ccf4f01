/*
 * Declares the arena's menu, which shows one season at a time from its own copy of the record.
 * ShowSeason is the single path by which that copy changes, and the private Setup methods draw
 * from it. The tabs fetch rankings through RequestRanking, while the timer counts down to the next
 * change of phase.
 */
#pragma once
#include "modes/arena/arena_records.h"
#include "modes/arena/arena_widgets.h"
#include "modes/shared/phase_timer.h"
#include "modes/shared/ranking_list.h"
#include "modes/shared/season_menu.h"
#include "ui/widget/tabs.h"

namespace yondel {

/// The arena's season, the player's standing and defence teams, and the rankings.
class UIArenaTopMenu : public SeasonMenu {
public:
    // Also where the player lands after closing the result of a season.
    void SetupAsDefaultTop();
    // Shows an empty season unless the model already holds the previous one, so OnClickDisplayType
    // requests it beforehand.
    void SetupAsPrevious();
    /// Switches between this season and the previous one.
    void OnClickDisplayType();
    void OnClickOpenOpponentWindow();
    void OnClickHisotry();
    void OnClickRewarWindow();
    void OnClickEditDefenseTeam();
    void OnClickOpenArenaShop();
    void OnClickHelpButton() { OpenHelp(UIWebView::UrlType::Arena); }

private:
    using RankingKind = enum_arena_ranking_type::type;
    void OnCreate() override;
    // The timer's end requests this menu, so a running one would bring it back after the player
    // has left.
    void OnDisappear() override { timer.Stop(); }
    // Entering isn't enough: there is no rank until battles begin, and it remains once they are
    // over.
    bool IsRanked() const { return season.IsEntried && (season.IsInBattle() || season.IsOver()); }
    void ShowSeason(const std::optional<ArenaInfo>& shown);
    void SetupTimeUpdate();
    void SetupStanding();
    void SetupSelfDefenseDeckView();
    // For an unranked player the list is left empty and nothing is requested.
    void RequestRanking(RankingKind kind);

    Field<Ref<UILabel>> currentStateLabel{"currentStateLabel"}, leftTimeDescriptionLabel{"leftTimeDescriptionLabel"},
        currentStateStartTimeLabel{"currentStateStartTimeLabel"}, currentStateEndTimeLabel{"currentStateEndTimeLabel"},
        currentStateTimeLeftLabel{"currentStateTimeLeftLabel"}, seasonDescriptionLabel{"seasonDescriptionLabel"},
        bonusUpRateLabel{"bonusUpRateLabel"}, selfRanklabe{"selfRanklabe"}, selfScoreLabe{"selfScoreLabe"},
        selfArenaPointLabel{"selfArenaPointLabel"}, usedCharaCountValueLabe{"usedCharaCountValueLabe"},
        charaCountMaxLabel{"charaCountMaxLabel"}, displayTypeLabel{"displayTypeLabel"};
    Field<Ref<RankingList>> ranking{"ranking"};
    Field<Ref<UIToggle>> allTab{"playerRankTabAllplayerToggle"}, guildTab{"playerRankTabGuildToggle"},
        friendsTab{"playerRankTabFriendsToggle"};
    Field<Ref<SceneObject>> bonusCharaRoot{"bonusCharaRoot"}, startButton{"startButton"}, defenceArea{"defenceArea"},
        seasonOverMessage{"seasonOverMessage"};
    Field<Ref<UITable>> bonusCharaGrid{"bonusCharaGrid"};
    Field<Template<UIArenaCharacterCell>> bonusCharaCellTemplate{"bonusCharaCellTemplate"};
    Field<Ref<DefenseDeckPages>> defenseDecks{"defenseDecks"};
    using Self = UIArenaTopMenu;
    Handlers<&Self::OnClickDisplayType, &Self::OnClickOpenOpponentWindow, &Self::OnClickHisotry,
        &Self::OnClickRewarWindow, &Self::OnClickEditDefenseTeam, &Self::OnClickOpenArenaShop, &Self::OnClickHelpButton>
        handlers;
    // Refilled for each season shown, and hidden with its root when the season has no bonus
    // characters.
    CellList<UIArenaCharacterCell> bonusCharaList;
    Tabs<RankingKind> tabs;
    PhaseTimer timer;
    // A copy, so the menu stays consistent if the model's season changes while it is open. It may
    // be empty.
    ArenaInfo season;
    // The phase can't replace this flag, because the current season can be over too. It decides
    // the texts, the score shown and whether a countdown runs.
    bool isPrevious = false;
};

} // namespace yondel
