/*
 * Checks the team editor on two levels. TeamEditTest plays taps against a bare TeamEdit and
 * compares the resulting team, while TeamEditorTest drives the real character window and feeds it
 * server messages by hand. Teams are written as strings: a letter for the character in a slot, a
 * star after the leader, a dash for an empty slot. The letters double as serials. In the window
 * tests, Frames lets the UI advance and Exchange passes requests on, so the order of these calls
 * decides what has been sent at each check.
 */
#include "battle/formations/editor/team_edit.h"
#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "battle/formations/editor/ui_team_formation_select_window.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "battle/testing/formation_stage.h"
#include "modes/arena/arena_model.h"
#include "modes/enigma_model.h"
#include "modes/war_models.h"
#include "protocol/dungeons.h"
#include "protocol/war.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using enum TeamEditMode;

struct TeamEditTest : FormationStage {
    /// A digit taps that slot, a letter that character, and `x` the remove cell.
    static void Play(TeamEdit& edit, std::string_view taps)
    {
        for (const char tap : taps) {
            // Digits sort below letters, so one comparison tells slots from characters; slot '1'
            // is index 0.
            if (tap <= '9')
                edit.TapSlot(tap - '1');
            else
                edit.TapCharacter(tap == 'x' ? nullptr : Owned(tap));
        }
    }
    static TeamEdit Editing(TeamEditMode mode, BattleFormation formation)
    {
        TeamEdit edit;
        edit.mode = mode;
        *edit.formation = std::move(formation);
        // E has 0 hit points, which only the modes with RefusesDead turn down.
        edit.hpList = {{'E', 0}, {'B', 40}};
        return edit;
    }
};

// Each case starts from a fresh edit, so that no open selection leaks into the next. The order of
// taps matters: in Normal mode 1W reports that a monster can't lead, while W1 says nothing.
TEST_F(TeamEditTest, TwoTapsChangeTheTeamWithinTheRulesOfItsMode)
{
    constexpr const char *beast = "DIC_FORMATION_DIALOG_CHANGE_LEADER_BEAST", *full = "DIC_FORMATION_LIMIT_OVER",
                         *stays = "DIC_INSTANCE_DUNGEON_CANNOT_DELETE_MEMBER";
    // Swapping slots moves the leader along: A*B-- with taps 13 becomes -BA*-. Replacing the
    // leader hands the star to the newcomer: E1 gives E*B--.
    const struct {
        TeamEditMode mode;
        std::string_view before, taps, after; // "..." means that an edit is still open
        std::string_view told = "";
    } cases[] = {
        {Normal, "A*B--", "13", "-BA*-"},
        {Normal, "A*B--", "12", "BA*--"},
        {Normal, "A*B--", "22", "A*B--"},
        {Normal, "A*B--", "34", "A*B--"},
        {Normal, "A*B--", "3E", "A*BE-"},
        {Normal, "A*B--", "E3", "A*BE-"},
        {Normal, "A*B--", "E1", "E*B--"},
        {Normal, "A*B--", "B1", "BA*--"},
        {Normal, "A*B--", "4B", "A*--B"},
        {Normal, "A*B--", "B2", "A*B--..."},
        {Normal, "A*B--", "BB", "A*B--"},
        {Normal, "A*B--", "BE", "A*B--..."},
        // Removing members from the team.
        {Normal, "A*B--", "2B", "A*---"},
        {Normal, "A*B--", "2x", "A*---"},
        {Normal, "A*B--", "x2", "A*---"},
        {Normal, "A*B--", "xx", "A*B--"},
        {Normal, "A*B--", "x3", "A*B--..."},
        {Normal, "A*B--", "x1", "A*B--..."},
        {Normal, "A*B--", "1x", "A*B--..."},
        {Normal, "A*B--", "1A", "A*B--"},
        {Tower, "A*BC-", "x1", "-BC*-"},
        {Tower, "A*B--", "1x", "-B*--"},
        {ElementTower, "A*B--", "x1", "-B*--"},
        {ElementTower, "A*B--", "1x", "A*B--..."},
        {Tower, "A*---", "x1", "A*---"},
        {InstanceDungeonField, "A*B--", "x", "A*B--", stays},
        {InstanceDungeonField, "A*B--", "2B", "A*B--...", stays},
        // Adding monsters, which can't lead a team.
        {Normal, "A*B--", "1W", "A*B--...", beast},
        {Normal, "A*B--", "W1", "A*B--..."},
        {Tower, "A*B--", "1W", "A*B--", beast},
        {Tower, "A*B--", "W1", "A*B--", beast},
        {Normal, "----", "W", "----"},
        {Normal, "----", "2W", "----..."},
        {Normal, "----", "2B", "-B*--"},
        // Adding members to a full team of three.
        {Normal, "A*BC-", "E4", "A*BC-...", full},
        {Normal, "A*BC-", "4E", "A*BC-...", full},
        {Normal, "A*BC-", "E2", "A*EC-"},
        // Adding another style of a hero who is in the team.
        {Normal, "A*C--", "D3", "A*C--..."},
        {Normal, "A*C--", "3D", "A*C--..."},
        {Normal, "A*C--", "D2", "A*D--"},
        {Normal, "A*C--", "2D", "A*D--"},
        // Hero E is dead, which the tower refuses, and in another team, which the defence modes refuse.
        {Tower, "A*---", "E", "A*---"},
        {Tower, "A*---", "2E", "A*---..."},
        {Tower, "A*---", "2B", "A*B--"},
        {WarDefense, "A*---", "2E", "A*---..."},
        {ArenaDefense, "A*---", "E", "A*---"},
        {ArenaDefense, "A*B--", "B3", "A*-B-"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(Format("mode {0}: {1} {2}", int(one.mode), one.before, one.taps));
        TeamEdit edit = Editing(one.mode, Teams({one.before, "E*"}, 3));
        Play(edit, one.taps);
        // An edit that is still open adds the dots, so a case checks the team and the pending
        // selection at once.
        EXPECT_EQ(Written(*edit.Team()) + (edit.Status() == TeamEdit::EditStatus::None ? "" : "..."), one.after);
        EXPECT_EQ(Told(), one.told);
    }
}

TEST_F(TeamEditTest, RegulationOfATowerFloorDecidesWhichCharactersCanBeChosen)
{
    using enum RegulationCategoryType;
    // Rules with the same code belong together. Code 3 has two SpecifiedOnly rows whose characters
    // are pooled, A with E and V.
    master.Set(&YondelDatabase::RegulationTeamTable,
        {Rule(1, HeroOrBeast, {}, 1), Rule(1, SpecifiedOnly, {'A'}), Rule(2, HeroOrBeast, {}),
            Rule(3, SpecifiedOnly, {'A'}), Rule(3, SpecifiedOnly, {'E', 'V'}), Rule(4, IgnoreSameBeast, {})});
    master.Set(&YondelDatabase::BattleTable, {{1, {.regulationCode = 1}}, {2, {.regulationCode = 2}},
                                                 {3, {.regulationCode = 3}}, {4, {.regulationCode = 4}}});
    TeamEdit edit = Editing(ElementTower, Teams({"A*V--"}));
    // The first pass uses a battle code without a regulation, so all five can be chosen. The
    // passes after it go through codes 1 to 4; in the last, W drops out while V is in the team.
    for (const std::string_view allowed : {"ABEVW", "VW", "ABE", "AEVW", "ABEV"}) {
        std::string choosable;
        for (const char letter : std::string_view("ABEVW"))
            if (edit.MarkOf(Owned(letter)) == CharacterMark::Normal) choosable += letter;
        EXPECT_EQ(choosable, allowed) << edit.battleCode;
        ++edit.battleCode;
    }
}

// The second of the two teams is active, so C*E---- is the team that normal mode opens with.
struct TeamEditorTest : FormationStage {
    TeamEditorTest() { HaveTeams({"A*B----", "C*E----"}, 2); }
    static UITeamFormation& Editor() { return *CharacterWindow::Active()->object.FirstBelow<UITeamFormation>(); }
    // Reads the editor's own team, which can differ from the formation that the model keeps.
    static std::string Shown() { return Written(*Editor().Edit().Team()); }
    std::string Showing(std::initializer_list<const char*> names)
    {
        std::string shown;
        for (const char* name : names) shown += Shows(name) ? '1' : '0';
        return shown;
    }
    void Put(int slot, char letter)
    {
        // Slot first, then character: the second tap completes the edit. Slots count from 0 here.
        Editor().OnClickedFormationSlot(slot);
        Editor().OnClickedCharacterCell(Owned(letter));
        Frames();
    }
    /// Reopens the team before the server has answered the save.
    void ExpectKept(CharacterWindow& window, const std::function<void()>& open, char added, const std::string& changed)
    {
        open();
        Frames(3);
        Put(2, added);
        EXPECT_EQ(Shown(), changed);
        // Switching to the stats tab leaves the editor with the change made. It is reopened before
        // Exchange runs, so the changed team can't come from a server answer.
        window.ToggleToStatsTab();
        Frames(3);
        open();
        Frames(3);
        EXPECT_EQ(Shown(), changed);
        window.Close();
        Exchange();
    }
};

TEST_F(TeamEditorTest, EachModeShowsItsButtonsAndOnlyNormalModeSavesTheNormalTeams)
{
    const auto& saved = Watch<C2A_request_change_battleformation>();
    // The digits follow the list of names below: 1101001 for Normal means that leaderChangeButton,
    // teamDeckSelectButton, leaderSkillContainer and rightButton are shown. Normal comes last, so
    // the request count has to stay 0 until then.
    const std::pair<TeamEditMode, std::string_view> cases[] = {{DailyBoss, "1110000"}, {Tower, "0110000"},
        {Regulation, "1100010"}, {InstanceDungeonField, "1101000"}, {WarDefense, "1000101"}, {Enigma, "1000000"},
        {Raid, "1100010"}, {Normal, "1101001"}};
    CharacterWindow& window = OpenWindow();
    window.ToggleToTeamFormation(true, 0);
    for (const auto& [mode, shown] : cases) {
        // The same editor is set up again for each mode, so elements of the previous one must
        // disappear.
        Editor().SetUp(window.GetTeamFormaitonCharacterList(), {.mode = mode});
        Frames(2);
        EXPECT_EQ(Showing({"leaderChangeButton", "teamDeckSelectButton", "enemyInformationButton",
                      "leaderSkillContainer", "RemoveAll", "sallyButton", "rightButton"}),
            shown)
            << int(mode);
        Editor().SaveFormation();
        Exchange();
        EXPECT_EQ(saved.size(), mode == Normal ? 1u : 0u);
    }
    EXPECT_EQ(saved.at(0).active_formation_id, 2u);
}

TEST_F(TeamEditorTest, TeamOfASpecialModeSurvivesAnUpdateOfTheNormalTeamsAndCanBeLoadedFromADeck)
{
    CharacterWindow& window = OpenWindow();
    window.ToggleToTeamFormation(true, 0);
    window.ShowInstanceDungeonFormation(Teams({"E*V----", "B*-----"}), "Boss");
    // Replaces the normal teams while a special team is being edited; the editor must not follow.
    HaveTeams({"B*A----"});
    EXPECT_EQ(Shown(), "E*V----");
    // Without choosing a deck first, these taps load the first normal team, as received above.
    Tap("OnClickSelectTeamDeckButton");
    Tap("OnClickSelectButton");
    EXPECT_EQ(Shown(), "B*A----");
}

TEST_F(TeamEditorTest, TeamReopenedBeforeTheSaveIsAnsweredShowsThePlayersChanges)
{
    const auto& saved = Watch<C2A_request_change_battleformation>();
    CharacterWindow& window = OpenWindow();
    ExpectKept(window, [&] { window.ToggleToTeamFormation(true, 0); }, 'B', "C*EB---");
    ASSERT_FALSE(saved.empty());
    EXPECT_EQ(Written(BattleFormationTeam(saved.back().update_formation.at(1), 0)), "C*EB---");
}

TEST_F(TeamEditorTest, ChangedTeamsAreSavedWhenTheGameGoesToTheBackground)
{
    const auto& saved = Watch<C2A_request_change_battleformation>();
    OpenWindow().ToggleToTeamFormation(true, 0);
    Frames(3);
    Put(2, 'B');
    // Neither the tab nor the window changes here, so the pause alone must trigger the save.
    scene.Pause(true);
    Exchange();
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(Written(BattleFormationTeam(saved[0].update_formation.at(1), 0)), "C*EB---");
}

TEST_F(TeamEditorTest, SelectionAndChangesSurviveServerUpdatesUntilTheSaveIsAnswered)
{
    const auto tellAsBefore = [this] { HaveTeams({"A*B----", "C*E----"}, 2); };
    const auto kept = [] { return Written(*BattleFormationModel::Get().GetActiveFormationTeam()); };
    CharacterWindow& window = OpenWindow();
    window.ToggleToTeamFormation(true, 0);
    Frames(3);
    Editor().OnClickedFormationSlot(2);
    // Arrives between the two taps of one edit; the open selection of slot 2 must survive.
    tellAsBefore();
    Editor().OnClickedCharacterCell(Owned('B'));
    // Repeats the old teams after the edit, which must not undo it.
    tellAsBefore();
    EXPECT_EQ(Shown(), "C*EB---");
    window.ToggleToStatsTab();
    Frames(3);
    // The editor has been left and the save is unanswered, so the model itself must hold on to the
    // change.
    tellAsBefore();
    EXPECT_EQ(kept(), "C*EB---");
    // The refusal ends the waiting: the player is told, and the server's last teams return.
    Receive(A2C_response_change_battleformation{enum_result_state::error_less_item});
    EXPECT_NE(Told(), "");
    EXPECT_EQ(kept(), "C*E----");
}

TEST_F(TeamEditorTest, EnigmaTeamReopenedBeforeTheSaveIsAnsweredShowsThePlayersChanges)
{
    const auto& saved = Watch<C2A_request_update_enigma_formation>();
    // Enigma 1 belongs to season 2, whose limits leave room for a third member.
    master.Set(&YondelDatabasePartial::EnigmaTable, {{1, {.code = 1, .seasonCode = 2}}});
    master.Set(&YondelDatabasePartial::EnigmaSeasonTable,
        {{.code = 2, .limitCharacterCount = 9, .limitUseCountPerCharacter = 5}});
    EnigmaModel& enigma = EnigmaModel::Get();
    // Must come before the answer below, so that the model receives it.
    enigma.OnSetupReceiver();
    enigma.OnInitializeEnigmaArea({.enigma_info = {.code = 1}}, {});
    Receive(A2C_response_enigma_formation{{Struct("A*B----")}, {}});
    CharacterWindow& window = OpenWindow();
    ExpectKept(window, [&] { window.ShowEnigmaFormation(false); }, 'E', "A*BE---");
    ASSERT_FALSE(saved.empty());
    EXPECT_EQ(Written(BattleFormationTeam(saved.back().formation.at(0), 0)), "A*BE---");
}

TEST_F(TeamEditorTest, InsideADungeonOnlyThePartysCharactersAreListedWithTheirRemainingHp)
{
    CharacterWindow& window = OpenWindow();
    window.ShowInstanceDungeonFieldFormation(Teams({"A*B----"}), {{'A', 57}, {'B', 0}});
    Frames(3);
    const auto& list = *window.GetTeamFormaitonCharacterList();
    // E is owned, yet not in the party.
    EXPECT_FALSE(list.GetCell('E'));
    // The bar shows the remaining share: 57 at 0.5 means a maximum of 114.
    EXPECT_FLOAT_EQ(list.GetCell('A')->object.FirstBelow<UIProgressBar>()->Value(), 0.5f);
    const auto isDead = [](const Component* cell) {
        return Utility::FindSceneObject(cell->object, "noHpObject")->Active();
    };
    EXPECT_FALSE(isDead(list.GetCell('A')));
    EXPECT_TRUE(isDead(list.GetCell('B')));
    EXPECT_TRUE(isDead(Editor().GetSelectedTeamFormationPageList()->Cell(1)));
}

TEST_F(TeamEditorTest, WarDefenseTeamsKeepEachChangeAndAreSentWhenTheEditorCloses)
{
    // Reads the war model's working copy of the second team, not the editor.
    const auto kept = [] { return Written(*WarModel::Get().EditDefenseTeam->value().Team(1)); };
    constexpr std::uint32_t war = 7;
    master.Set(&YondelDatabasePartial::WarTable, {{war, {.defenseDeckCount = 2, .recommendFormationDeckCode = 1}}});
    const A2C_response_war_top_information top{
        .war_code = war, .is_entry = 1, .deck_data = {{{'A', 'V'}, 'A', wedge}, {{'B', 0}, 'B', wedge}}};
    WarModel::Get().OnSetupReceiver();
    Receive(top);
    master.Set(&YondelDatabasePartial::RecommendFormationDeckTable, {{1, {1, 1}}});
    master.Set(&YondelDatabasePartial::RecommendFormationSlotTable,
        {{1, master.Rows<RecommendFormationSlotData>({{1, 1, 'A'}, {1, 2, 'V'}, {1, 3, 'E'}})}});
    OpenWindow().ShowWarDefenseFormation(Teams({"A*V", "B*-"}), 1);
    Frames(3);
    EXPECT_TRUE(Shows("notFullBadgeObj"));
    // Fills the last free slot, which also clears the badge.
    Put(1, 'E');
    EXPECT_EQ(kept(), "B*E");
    EXPECT_FALSE(Shows("notFullBadgeObj"));
    // RemoveAll spares the leader, B.
    Tap("RemoveAll");
    EXPECT_EQ(kept(), "B*-");
    // The pattern asks for A, V and E. A and V are in the first team, and a character can defend
    // in one team only, so B and W fill in.
    Tap("AutoReorganizeTeam");
    EXPECT_EQ(kept(), "---B*WE"); // the three slots that the pattern lacks have the number 0, so they come first
    Receive(top);                 // a late answer must not undo the edit
    const auto& sent = Watch<C2A_request_war_update_defense_deck>();
    WindowManager::Close(WindowIndex::CharacterWindow); // as happens when a battle begins
    Exchange();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].deck_data.at(1).character_serial, (std::vector<std::uint32_t>{0, 0, 0, 'B', 'W', 'E'}));
}

TEST_F(TeamEditorTest, ConfirmingWithoutASelectedFormationKeepsTheCurrentOne)
{
    // Only wall is received, while the team uses wedge, so the list opens with nothing selected.
    Receive(A2C_response_battleformationlist{{wall}});
    OpenWindow().ToggleToTeamFormation(true, 0);
    Frames(3);
    Tap("OnChangeFormationButton");
    Tap("OnDecideButton");
    EXPECT_EQ(Editor().Edit().Team()->FormationCode, wedge);
}

TEST_F(TeamEditorTest, FormationListOpensScrolledToTheTeamsFormation)
{
    const auto row = [](std::uint32_t group) {
        return Entry<std::uint64_t, BattleFormationTableData>{group, {.code = group, .formationGroup = group}};
    };
    // Twelve groups make the list longer than its visible part, so the last one is out of view
    // unless the list scrolls.
    master.Set(&YondelDatabase::BattleFormationTable,
        {row(1), row(2), row(3), row(4), row(5), row(6), row(7), row(8), row(9), row(10), row(11), row(12)});
    Receive(A2C_response_battleformationlist{{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}});
    Open<UITeamFormationSelectWindow>(WindowIndex::TeamFormationSelectWindow).Setup(12, {});
    Frames(3);
    const auto& frame = Get<UISprite>("selectedFrame");
    EXPECT_TRUE(frame.Panel()->Shows(frame.transform.Position()));
}

TEST_F(TeamEditorTest, CampaignReducesTheFormationPriceAndNothingIsSentWithoutEnoughGold)
{
    const auto& requests = Watch<C2A_request_get_battleformation>();
    master.Set(&YondelDatabasePartial::CampaignTable, {{9, CampaignType::Formation, 50, 2}});
    // The schedule runs from long before to long after the present day, so the campaign is active
    // whenever the test runs.
    master.Set(&YondelDatabasePartial::CampaignScheduleTable, {{9, {Date::ticksAt1970 / 2}, {Date::ticksAt1970 * 2}}});
    // One gold short of the reduced price of 500.
    Own({{leaf, 2}, {gold, 499}});
    auto& window = Open<UITeamFormationUpgradeWindow>(WindowIndex::TeamFormationUpgradeWindow);
    window.Setup(wall, true);
    EXPECT_EQ(Text("goldLabel"), "500");
    Tap("OnDecideButton");
    EXPECT_TRUE(requests.empty());
    // Tapping without enough gold opened this window instead of sending a request.
    WindowManager::Close(WindowIndex::SellGoldItemWindow);
    // Exactly the price is enough.
    Own({{gold, 500}});
    Tap("OnDecideButton");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].formation_code, wall);
    EXPECT_EQ(requests[0].campaigncode, 9u);
}

} // namespace
} // namespace yondel
