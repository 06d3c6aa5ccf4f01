#pragma once
#include "modes/bosses/boss_rankings.h"
#include "modes/shared/ranking_list.h"
#include "ui/widget/tabs.h"

namespace yondel {

inline constexpr RankingStyle bossRankingStyle{.rankKey = "DIC_DAILYBOSSMENU_RANKING_FORMAT",
    .noRankKey = "DIC_DAILYBOSSMENU_RANKING_CELL_NO_RANK",
    .noScoreKey = "DIC_DAILYBOSSMENU_RANKING_CELL_NO_POINT"};

class UILegendaryBossAllPlayerScoreMemberCell : public YondelBehaviour {
public:
    void Set(const LegendaryBossRankingTeamMemberData& member);

private:
    Field<Ref<UILabel>> guildNameLabel{"guildNameLabel"}, playerNameLabel{"playerNameLabel"};
};

/// A party in the ranking of a legendary boss.
class UILegendaryBossAllPlayerScoreCell : public YondelBehaviour {
public:
    /// None stands for a party without a rank.
    void Set(const std::optional<BossRankings::Team>& team);

private:
    Field<Ref<UILabel>> rankLabel{"rankLabel"}, clearTimeLabel{"clearTimeLabel"}, scoreLabel{"scoreLabel"};
    Field<std::vector<Ref<UILegendaryBossAllPlayerScoreMemberCell>>> memberCells{"memberCells"};
};

/// The rankings of a boss in three tabs: players, guilds and friends.
class UIBossRankingPanel : public YondelBehaviour {
public:
    /// Includes the player's own row. Opens the tab of the players, unless `keepsTab`.
    void ShowDaily(std::uint32_t scheduleCode, RankRange ranks = {}, bool keepsTab = false);
    void ShowLegendary(std::uint32_t bossCode);
    /// Removes all rows, and ignores replies that are still to come.
    void Clear();

private:
    enum class Tab { Player, Guild, Friend };
    struct Subject : Tracked {
        Subject(std::uint32_t key, bool isLegendary, RankRange ranks) : key(key), isLegendary(isLegendary), ranks(ranks)
        {
        }
        std::uint32_t key;
        bool isLegendary;
        RankRange ranks;
    };
    void OnCreate() override;
    void RequestRanking(Tab tab);
    void ShowTeams(const std::vector<BossRankings::Team>& teams, const std::optional<BossRankings::Team>& own);

    Field<Ref<UIToggle>> playerTab{"playerTab"}, guildTab{"guildTab"}, friendTab{"friendTab"};
    Field<Ref<RankingList>> ranking{"ranking"};
    Field<Ref<SceneObject>> teamsRoot{"teamsRoot"}, noTeamsLabel{"noTeamsLabel"};
    Field<Ref<CarouselTableView>> teamTableView{"teamTableView"};
    Field<Template<UILegendaryBossAllPlayerScoreCell>> teamCell{"teamCell"};
    Field<Ref<UILegendaryBossAllPlayerScoreCell>> myLegendaryRankCell{"myLegendaryRankCell"};

    Tabs<Tab> tabs;
    CarouselList<UILegendaryBossAllPlayerScoreCell, BossRankings::Team> teamCells;
    std::optional<Subject> subject;
};

} // namespace yondel
