/*
 * Opens the windows for war, arena and another player's decks with invented opponents, and checks
 * their labels, decks and buttons. The tests first fill the shared models WarModel and ArenaModel
 * where a window needs them, and then open it with the remaining data as arguments. The player's
 * own side comes from the formation and inventory models, which is why SetUp waits until the
 * leader is known. Opponents are built from the player's own characters under other serials.
 */
#include "battle/formations/battle_formation_model.h"
#include "battle/formations/versus/ui_arena_battle_confirmation_window.h"
#include "battle/formations/versus/ui_arena_battle_history_window.h"
#include "battle/formations/versus/ui_user_information_team_window.h"
#include "battle/formations/versus/ui_war_battle_confirmation_window.h"
#include "battle/formations/versus/ui_war_battle_start.h"
#include "battle/formations/views/ui_team_deck_view_cell.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "modes/arena/arena_model.h"
#include "modes/war_models.h"
#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

/// Shows the windows with other players' teams, filled with data as war and arena set them.
class VersusWindows : public Playing {
protected:
    void SetUp() override
    {
        EnterField();
        // The formation may arrive after the field does. OwnTeam() dereferences the active team
        // and needs it to be there.
        ASSERT_TRUE(Until([] { return BattleFormationModel::Get().LeaderCharaInfo() != nullptr; }));
    }
    // Copies the active team into a formation of its own, so the result doesn't change with the
    // model it came from.
    static BattleFormation OwnTeam()
    {
        return {0, 1, std::vector{*BattleFormationModel::Get().GetActiveFormationTeam()}};
    }
    /// The characters have the serials `first`, `first` + 1 and `first` + 2.
    static BattleFormationTeam Opponents(std::uint32_t first)
    {
        battleformation_struct team{1, FormationsWorld::shieldWall, first};
        std::vector<BattleFormationTeam::ForeignCharacter> members;
        // Of the six slots, the first three are filled and the others hold 0 for nobody.
        // Opponents(4) gives the serials 4, 5, 6, 0, 0, 0.
        for (std::uint32_t i = 0; i < 6; ++i) team.slots.push_back({1, i + 1, i < 3 ? first + i : 0});
        // Borrows the data of three of the player's own characters, petra and the two serials
        // after it, which therefore must be in the inventory.
        for (std::uint32_t i = 0; i < 3; ++i)
            members.push_back({first + i, ItemInventoryModel::Get().GetCharacterFromSerial(petra + i)->Data(), 9});
        return {team, members};
    }
    // Waits up to ten seconds for the object, then 0.7 more so that the window can settle before
    // it is tapped or pictured. It returns the result so that the caller can assert it.
    bool Comes(const std::string& name)
    {
        const bool isThere = Until([&] { return stage->Shows(name); }, 10);
        Wait(0.7f);
        return isThere;
    }
    // Dereferences what it finds, so the window must already be open.
    UITeamDeckViewCell& Deck(const std::string& in) { return *stage->Find(in).FirstBelow<UITeamDeckViewCell>(); }
};

TEST_F(VersusWindows, BeforeAWarBattleThePlayerSeesTheFirstUndefeatedEnemyTeamAndEditsTheirOwn)
{
    constexpr std::uint32_t hardy = 3401;
    WarModel& war = WarModel::Get();
    war.AttackFormation = OwnTeam();
    // Only one of these three buffs is expected in the player's grid: a factor of 1 changes
    // nothing, and the last one names skill 0. The enemy's 0.8 is below 1 and gives the downward
    // arrow.
    war.AllyGroup = {1, WarSpecies::Human, "The Hill Folk", 80, 120, {{1.2f, hardy}, {1, hardy}, {0.5f, 0}}};
    war.EnemyGroup = {2, WarSpecies::Elf, "The Wood Folk", 64, 120, {{0.8f, hardy}}};
    // One attack of five is used up, which the window must show as "4 of 5 left".
    war.AttackCount = 1, war.AttackCountMax = 5;
    WarModelEnemyPlayerInfo enemy{{1, 2, 6, 0, "Rurik", {}, 4, 2, 17}, {Opponents(1), Opponents(4)}, {7000, 5400}};
    // Characters 1 to 3 have no strength left, so the first team is defeated and the window passes
    // on to the second, with its power of 5400. There, 4 and 6 have a third value above zero and 5
    // has none, which makes two alive.
    enemy.CharacterInfoList = {{1}, {2}, {3}, {4, 2, 0.6f}, {5}, {6, 0, 1}};
    WindowManager::CreateAndOpen<&UIWarBattleConfirmationWindow::Setup>(enemy, false);
    ASSERT_TRUE(Comes("enemySide"));
    Picture("versus_war");
    EXPECT_EQ(stage->Text("enemySide/battlePowerLabel"), "5400");
    EXPECT_EQ(Deck("enemySide").GetCharacterAlive(), 2);
    EXPECT_EQ(stage->Text("enemySide/frontLabel"), "Defeated");
    EXPECT_EQ(stage->Text("battleTimesRemaingLabel"), "4 of 5 left");
    EXPECT_EQ(stage->Find("selfSide/battleBuffGrid").FirstBelow<UITable>()->GetChildList().size(), 1u);
    EXPECT_TRUE(stage->Shows("enemySide/arrowDown"));

    Tap("OnClickEnemyTeamView");
    ASSERT_TRUE(Comes("pageScroll"));
    EXPECT_FALSE(stage->Shows("enemySide"));
    Tap("rightButton");
    Wait(1);
    Picture("versus_view");
    // The team view has taken the place of the confirmation; going back brings it up again for the
    // next step.
    stage->Back();

    Tap("OnClickEditTeam");
    Tap("RemoveAll");
    Picture("versus_editor");
    CharacterWindow::Active()->OnClickClose();
    ASSERT_TRUE(Comes("selfSide"));
    // Removing all still leaves brenna in the team, and the confirmation window shows the edited
    // team once the editor is closed.
    EXPECT_EQ(Deck("selfSide").GetTeam()->GetCharacters(), std::vector<std::uint32_t>{brenna});

    // Without any entry for its characters, a team counts as defeated.
    enemy.CharacterInfoList = {};
    WindowManager::CreateAndOpen<&UIWarBattleConfirmationWindow::Setup>(enemy, true);
    ASSERT_TRUE(Comes("battleJoinLabel"));
    EXPECT_TRUE(Deck("enemySide").IsDefeated());
    stage->Back();

    war.BattleAllyPlayer = {.PlayerName = "Mira", .Ranking = 3};
    war.BattleEnemyPlayer = enemy;
    WindowManager::CreateAndOpen<&UIWarBattleStart::Setup>(2.f);
    ASSERT_TRUE(Comes("enemyInfo"));
    Picture("versus_start");
    // The start screen gets a duration of two seconds and must go away by itself, without a tap.
    EXPECT_TRUE(Until([this] { return !stage->Shows("enemyInfo"); }, 2));
}

TEST_F(VersusWindows, TheArenaShowsBothTeamsAndPastBattles)
{
    ArenaModel& arena = ArenaModel::Get();
    arena.AttackFormation = OwnTeam();
    // The two characters that have already fought are the "2" in the label for used characters.
    arena.ParticipatedCharacaterList = {petra, tove};
    arena.CurrentArenaInfo = {{"Mira", "", 12}, 340, PassiveSkillTableHelper::GetPassiveSkillData(3401)};
    // These serials begin at brenna, so an opponent's character shares its serial with one of the
    // player's own.
    const ArenaOpponentDeckInfo opponent{{"Rurik", "", 9}, 410, 25, 5400, Opponents(brenna)};
    WindowManager::CreateAndOpen<&UIArenaBattleConfirmationWindow::Setup>(opponent);
    ASSERT_TRUE(Comes("enemyDeckView"));
    Picture("versus_arena");
    EXPECT_EQ(stage->Text("enemyDeckView/battlePowerLabel"), "5400");
    EXPECT_EQ(stage->Text("usedCharaCountValueLabe"), "2");
    EXPECT_EQ(stage->Text("enemyBuffCell/effectParamLabel"), "Hardy");
    // Shows the warning directly, so the test needs no team that would call for it.
    Utility::FindSceneObject(stage->Find("UIArenaBattleConfirmationWindow"), "warningWindow")->SetActive(true);
    Tap("OnClickParticipateCharaCheckBox");
    Picture("versus_warning");
    // Stands before the cancel, because ticking the box must change the setting by itself.
    EXPECT_FALSE(Config::GetGameConfig().ShowArenaParticipateCharaWarning);
    Tap("OnClickParticipateCharaWarningCancel");
    stage->Find("UIArenaBattleConfirmationWindow").FirstBelow<UIArenaBattleConfirmationWindow>()->Close();

    // This time falls on 14 November 2023 in UTC and on the 15th further east. The check compares
    // only the beginning, "2023/11/1", so it holds in any time zone. The false means that the
    // attacker lost.
    arena_battle_history_struct battle{1'700'000'000, false};
    battle.attacker = {{.name = "Mira", .rank = 12}, {{5, 20, 0, 1, 900}}};
    battle.defender.info = {.name = "Rurik", .rank = 9};
    const ArenaBattleHistoryInfo past(battle);
    // The characters of a past battle belong to nobody's inventory here, so their serial is 0.
    EXPECT_EQ(past.AttackerCharacterList.at(0).SerialId, 0u);
    using History = UIArenaBattleHistoryWindow;
    WindowManager::CreateAndOpen<&History::ShowHistory>(History::HistoryType::other, std::vector{past, past});
    ASSERT_TRUE(Comes("battleTimeLabel"));
    Picture("versus_history");
    EXPECT_TRUE(stage->Text("battleTimeLabel").starts_with("2023/11/1"));
    EXPECT_TRUE(stage->Shows("attacker/loseRoot") && stage->Shows("defender/winRoot"));
    EXPECT_EQ(stage->Text("UIArenaBattleHistoryWindow/titleLabel"), "Battles of the world");
}

TEST_F(VersusWindows, AnotherPlayersDecksOpenAtTheActiveDeckAndShowEachCharactersDetails)
{
    target_field_player_information_struct player{.active_team_id = 2};
    // Uses the characters the player really owns, so that the serials in the teams below lead to
    // details that can be shown.
    player.player_info.characters_info = world.Piece<Purse>().Owned().character.characters;
    // The second number of each entry is the slot, and the first team lists slot 2 before slot 1
    // on purpose: its page must still begin with Brenna. Slot 3 holds 0 and stays empty.
    player.teams = {
        {1, "Heroes", {{1, 2, corin}, {1, 1, brenna}, {1, 3, 0}}}, {2, "Imps", {{2, 1, imp}, {2, 2, secondImp}}}};
    UIUserInformationTeamWindow::Show(player, true, WindowIndex::GameMenu);
    ASSERT_TRUE(Comes("uiCharacterInfoWindow"));
    EXPECT_EQ(stage->Text("uiCharacterInfoWindow/nameLabel"), "Bramble Imp");
    const auto pages = stage->Find("pageTable").Below<UIUserInformationTeamPage>();
    const std::uint32_t impCost = ItemInventoryModel::Get().GetCharacterFromSerial(imp)->Data()->colosseumCost;
    // The label shows the mean of both imps: if the first cost 4 and the second 6, it would be 5,
    // which is the first one's cost plus 1.
    EXPECT_EQ(Utility::FindSceneObject(pages[1]->object, "averageCostLabel")->Get<UILabel>()->Text(),
        std::to_string(impCost + 1));
    // The decks opened at the second of two, so going right leads round to the first.
    Tap("rightButton");
    Wait(1);
    Picture("versus_decks");
    EXPECT_EQ(stage->Text("uiCharacterInfoWindow/nameLabel"), "Brenna");
    // The third cell is the empty slot; tapping it closes the details instead of showing those of
    // nobody.
    stage->Tap(pages[0]->cells[2].object);
    EXPECT_FALSE(stage->Shows("uiCharacterInfoWindow"));
}

} // namespace
} // namespace yondel
