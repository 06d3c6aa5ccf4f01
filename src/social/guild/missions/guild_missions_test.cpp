/*
 * Plays the exchange between the mission window and the server. The fixture supplies four seasons
 * and one table of personal rewards, Show opens a season and answers its request, and the tests
 * read the resulting labels and tabs. The seasons' years rely on a test clock between 2021 and
 * 2029.
 */
#include "masterdata/helpers/guild_table_helper.h"
#include "protocol/quests.h"
#include "social/guild/missions/ui_guild_mission_info_window.h"
#include "social/guild/testing/guild_stage.h"
#include "ui/window/communication_waiting.h"

namespace yondel {
namespace {

struct GuildMissionsTest : GuildStage {
    static constexpr std::uint32_t ranked = 1, gathering = 2, coming = 3, over = 4;
    GuildMissionsTest()
    {
        Data().Set(&YondelDatabase::StringTable,
            {{"DIC_GUILD_MISSION_RANKING_FORMAT", "#{0}"}, {"DIC_GUILD_MISSION_EMPTY_RANKING_FORMAT", "-"},
                {"DIC_GUILD_MISSION_POINT_FORMAT", "{0}p"},
                {"DIC_GUILD_MISSION_REWARD_PERSONAL_POINT_CONDITION", "{0}p"}});
        // Without an achieved reward code a season is a ranking, so gathering is the one that goes
        // by points.
        const auto season = [](std::uint32_t id, int from, int to, std::uint32_t achieved = 0) {
            return GuildMissionData{.seasonId = id,
                .startTime = NewYear(from),
                .endTime = NewYear(to),
                .rewardCodePerson = 1,
                .rewardCodeAchieved = achieved};
        };
        Data().Set(&YondelDatabase::GuildMissionSeasonTable,
            {{ranked, season(ranked, 2020, 2030)}, {gathering, season(gathering, 2020, 2030, 1)},
                {coming, season(coming, 2029, 2030)}, {over, season(over, 2020, 2021)}});
        GuildMissionPersonalRewardData steps[3];
        for (std::size_t i = 0; i < 3; ++i) {
            // The thresholds are out of order, so the expected ladder depends on the code sorting
            // them.
            thresholds[i].totalPoint = std::array{1000u, 100u, 500u}[i];
            // The rows point to their conditions, so these live in the fixture rather than in the
            // constructor.
            steps[i].condition = &thresholds[i];
        }
        Data().Set(
            &YondelDatabase::GuildMissionPersonalRewardTable, {{1, Data().Rows({steps[0], steps[1], steps[2]})}});
    }
    void Show(std::uint32_t season, std::vector<event_guild_ranking_struct> members)
    {
        UIGuildMissionInfoWindow::Show(GuildMissionSeasonTableHelper::Get(season));
        Exchange();
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
        Receive(A2C_response_event_ranking{{.event_id = season, .total_point = 2000}, std::move(members)});
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        Seconds(0.5f);
    }
    std::string Tabs()
    {
        std::string offered;
        for (const char* tab : {"topThirtyTab", "myGuildTab", "guildMemberTab"}) offered += Shows(tab) ? 'x' : '.';
        return offered;
    }
    GuildMissionConditionTotalPoint thresholds[3];
};

// Bob and the player tie at 100 points and share rank 2, which leaves rank 4 for Cy. The player's
// own label shows the place in the list instead, 3. The step at 100 is reached, so 500 is next.
TEST_F(GuildMissionsTest, EqualScoresShareARankAndTheNextRewardIsTheLowestNotReached)
{
    Join({Member(me, "Me")});
    Show(gathering, {{2, "Ann", 900}, {3, "Bob", 100}, {me, "Me", 100}, {4, "Cy", 50}});
    EXPECT_EQ(Texts("rankLabel"), "#1, #2, #2, #4");
    EXPECT_EQ(Text("myRankLabel"), "#3");
    EXPECT_EQ(Text("personalPointRewardCell/stepLabel"), "500p");
    Tap("OnClickRewardDetail");
    Tap("personalRewardTab");
    EXPECT_TRUE(Texts("stepLabel").ends_with("1000p, 500p, 100p"));
    Tap("UIGuildMissionRewardWindow/OnClickClose");

    Show(gathering, {{2, "Ann", 900}});
    EXPECT_EQ(Text("myRankLabel"), "-");
    // With an empty list the guild's 2000 points count as the player's score. That is beyond the
    // highest threshold, 1000, so the cell is shown as cleared.
    Show(gathering, {});
    EXPECT_EQ(Text("myEventPointLabel"), "2000p");
    EXPECT_TRUE(Shows("personalPointRewardCell/clearedSymbol"));
}

TEST_F(GuildMissionsTest, TheTabsDependOnTheSeasonAndOnMembership)
{
    // The cases without a guild come first, because Join isn't undone between them. The finished
    // season offers its tabs even then: after the end a row counts instead of membership, and an
    // empty reply gives the player one.
    for (const auto& [isMember, season, tabs] : {std::tuple(false, ranked, "x.."), {false, gathering, "..."},
             {false, over, "xxx"}, {true, ranked, "xxx"}, {true, gathering, "..x"}, {true, coming, "..."}}) {
        if (isMember) Join({Member(me, "Me")});
        Show(season, {});
        EXPECT_EQ(Tabs(), tabs) << isMember << season;
        EXPECT_EQ(IsEnabled("howToButton"), season != coming);
    }
}

} // namespace
} // namespace yondel
