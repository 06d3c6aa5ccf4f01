#include "battle/formations/battle_memories_manager.h"
#include "battle/formations/regulation/ui_regulation_team_formation.h"
#include "battle/testing/formation_stage.h"
#include "protocol/social.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using enum RegulationCategoryType;

struct RegulationTest : FormationStage {
    enum : std::uint64_t { anybody = 1, three, earthAndA, noWater, exactlyEandV, withoutA, secret };
    RegulationTest()
    {
        RegulationTeamTableData hidden = Rule(secret, Attribute, {1});
        hidden.hideRegulationFlag = true;
        hidden.openDramaFlag = master.One(RegulationTeamTableData::OpenDramaFlag{5, 1, 1});
        master.Set(&YondelDatabase::RegulationTeamTable,
            {Rule(anybody, Attribute, {TeamRegulation::wildcard}), Rule(three, Capacity, {3}),
                Rule(earthAndA, Attribute, {1}), Rule(earthAndA, CharacterBaseCode, {'A', TeamRegulation::wildcard}),
                Rule(noWater, Attribute, {2}, 1), Rule(exactlyEandV, CharacterBaseCode, {'E', 'V'}),
                Rule(exactlyEandV, Capacity, {2}), Rule(withoutA, CharacterBaseCode, {'A'}, 1),
                Rule(withoutA, Capacity, {1}), hidden});
    }
    void Meet(EntoryStatus status, std::uint64_t regulation)
    {
        CharacterWindow& window = OpenWindow();
        window.BattleInstanceID = 77;
        window.ShowRegulationTeamFormation(Teams({"A*B----"}), {regulation, status, 12, 3});
        Frames(3);
    }
};

TEST_F(RegulationTest, EachRequirementNeedsADifferentTeamMember)
{
    const std::tuple<std::uint64_t, std::string_view, bool> cases[] = {{0, "V", true}, {anybody, "C*", true},
        {three, "A*B-C", true}, {three, "A*BEC", false}, {three, "A*VW", true}, {earthAndA, "A*E", false},
        {earthAndA, "A*B", true}, {earthAndA, "B*E", false}, {noWater, "A*E", true}, {noWater, "A*C", false}};
    for (const auto& [id, team, passes] : cases) EXPECT_EQ(TeamRegulation(id).Check(Team(team)).passes, passes) << team;
    EXPECT_TRUE(TeamRegulation(three).Check(Team("A*VW")).hasDuplicates);
}

TEST_F(RegulationTest, TeamIsAdaptedToTheRegulationWithoutShowingMessages)
{
    const std::tuple<std::uint64_t, std::string_view, std::string_view> cases[] = {{anybody, "ABCVE*", "ABCVE*"},
        {three, "ABCVE*", "AB--E*"}, {three, "A*-BC--", "A*-B---"}, {exactlyEandV, "A*BC", "E*V-"},
        {withoutA, "CB*", "-B*"}};
    for (const auto& [id, before, after] : cases)
        EXPECT_EQ(Written(*TeamRegulation(id).GetRegulationTeam(Teams({before})).Team(0)), after);
    EXPECT_EQ(Told(), "");
}

TEST_F(RegulationTest, PartyGuestAnswersOnceAndRefusesTheBattleWhenTheTimeIsUp)
{
    master.Settings({{"FIELDPARTY_REGULATION_BTL_WAIT_TIME_REQUEST_INVITE", "3"}});
    const auto& asHost = Watch<C2A_response_battle_team_regulation>();
    const auto& asGuest = Watch<C2A_pop_encount_regulation_battle_party_member>();
    Meet(EntoryStatus::Guest, three);
    EXPECT_EQ(Text("timeCountLabel"), "3");
    Seconds(3);
    EXPECT_FALSE(CharacterWindow::Active());
    Meet(EntoryStatus::Guest, three);
    const Vec2 escape = PointOn(Find("OnClickEscape"));
    Down(escape);
    Up(escape);
    Seconds(1);
    ASSERT_TRUE(CharacterWindow::Active()) << "a tap right after the question appeared must not answer it";
    Tap("OnClickSally");
    EXPECT_TRUE(CharacterWindow::Active());
    Seconds(4);
    EXPECT_FALSE(CharacterWindow::Active()) << "the host has left, and no battle will begin";
    ASSERT_EQ(asGuest.size(), 2u);
    EXPECT_EQ(std::tuple(asGuest[0].accountid, asGuest[0].battleid, asGuest[0].result), std::tuple(12u, 77u, 0u));
    EXPECT_EQ(asGuest[1].result, 1u);
    EXPECT_EQ(asGuest[1].customteam.leader_serial, std::uint32_t('A'));
    EXPECT_TRUE(asHost.empty());
}

TEST_F(RegulationTest, ClosingTheTeamEditorRefusesTheBattleOnce)
{
    const auto& answers = Watch<C2A_response_battle_team_regulation>();
    Meet(EntoryStatus::Host, three);
    CharacterWindow::Active()->Close();
    OpenWindow().ToggleToTeamFormation(true, 0);
    CharacterWindow::Active()->Close();
    Exchange();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].result, 0u);
}

TEST_F(RegulationTest, TeamForAPastBattleIsStoredOnlyIfItMeetsTheRegulation)
{
    HaveTeams({"E*"});
    for (const auto& [regulation, kept] : {std::pair{three, "A*B----"}, {withoutA, "A*B----"}}) {
        Meet(EntoryStatus::Memories, regulation);
        Tap("OnClickEscape");
        EXPECT_EQ(Written(*BattleMemoriesManager::GetFormationData(3).Team(0)), kept);
    }
}

TEST_F(RegulationTest, StoryLogHidesARegulationThatThePlayerMayNotKnowYet)
{
    auto& cell = Open<UIStoryLogRegulationCell>();
    const auto count = [&](std::string_view name) {
        return std::ranges::count_if(cell.object.Below<UIRegulationTeamFormationIcon>(),
            [&](auto* icon) { return Utility::FindSceneObject(icon->object, name)->Active(); });
    };
    cell.SetUpTeamFormation(secret);
    EXPECT_EQ(count("hideSprite"), 6);
    EXPECT_EQ(count("touchFilter"), 0);
    cell.SetUpTeamFormation(exactlyEandV);
    EXPECT_EQ(count("hideSprite"), 0);
    EXPECT_EQ(count("capacitySprite"), 4);
}

} // namespace
} // namespace yondel
