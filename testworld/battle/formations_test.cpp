/*
 * Plays the team editor and the windows around it through taps and drags, and checks what the
 * player sees against the messages that leave the client and the teams that the test server keeps.
 * The fixture gives team 1 five members before the field is entered, and its helpers open windows,
 * tap slots and characters and read the six slots back as serials, with 0 for an empty one. Tests
 * start to watch a message before the action that sends it, since the watched list grows as they
 * go on. Some send server messages by hand, to bring about requests, refusals and late answers.
 */
#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_utility.h"
#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "battle/formations/editor/ui_team_formation_select_window.h"
#include "battle/formations/questions/ui_battle_select_team_window.h"
#include "battle/formations/regulation/ui_regulation_team_formation_icon.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "testworld/battle/battle_world.h"
#include "testworld/battle/formations_world.h"
#include "testworld/characters/characters_world.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Serials = std::vector<std::uint32_t>;
using World = FormationsWorld;

// Keeps the slots' order and the zeros of empty ones, so that comparing two lists also compares
// places.
Serials SerialsOf(const battleformation_struct& team)
{
    Serials serials;
    for (const auto& slot : team.slots) serials.push_back(slot.serial);
    return serials;
}

class PlayingFormations : public Playing {
protected:
    void SetUp() override
    {
        // Replaces the two-member team that the world starts with. This comes before EnterField,
        // so that the client is sent these five from the start.
        Server().teams[0] = World::Team(1, World::wedge, {brenna, corin, ilse, maro, sayid});
        EnterField();
        // Tests compare labels with this power right after the editor opens, so the setup ends
        // only once the value has passed 1000.
        ASSERT_TRUE(Until([] { return BattlePowerUtility::GetActivePartyBattlePower() > 1000; }));
    }
    World& Server() { return world.Piece<World>(); }
    static CharacterWindow& Window() { return *Ref(CharacterWindow::Active()); }
    static UITeamFormation& Editor() { return *Ref(Window().object.FirstBelow<UITeamFormation>()); }
    static Serials Shown()
    {
        Serials serials;
        for (int index = 0; index < 6; ++index)
            serials.push_back(Editor().GetSelectedTeamFormationPageList()->Cell(index)->SlotInfo.Serial);
        return serials;
    }
    // Can be called again after the editor was closed: the game menu is tapped only if it isn't
    // already the active window.
    void OpenEditor()
    {
        if (!WindowManager::IsActiveWindow(WindowIndex::GameMenu)) Tap("OnClickGameMenu");
        Tap("OnClickCharacter");
        Tap("OnClickCellTeamOrganization");
        ASSERT_TRUE(Until([this] { return stage->Shows("formationChangeButton"); }));
        Wait(1);
    }
    void TapSlot(int index) { stage->Tap(Editor().GetSelectedTeamFormationPageList()->Cell(index)->object); }
    // The cell is looked up after the scrolling and a short wait, because GetCell gives nothing
    // for a character that the list doesn't currently show.
    void TapCharacter(std::uint32_t serial)
    {
        auto& list = *Window().GetTeamFormaitonCharacterList();
        list.ScrollToSelectedCharacter(ItemInventoryModel::Get().GetCharacterFromSerial(serial));
        Wait(0.3f);
        stage->Tap(Ref(list.GetCell(serial))->object);
    }
    // The window must exist already, as its pointer is used unchecked; call Opens first.
    template <class T> std::vector<T*> Below(WindowIndex index)
    {
        return WindowManager::GetWindow(index)->object.Below<T>();
    }
    bool Opens(WindowIndex index)
    {
        // GetWindow is tested for null first, since the window may not have been created yet when
        // the waiting begins.
        const bool isOpen =
            Until([=] { return WindowManager::GetWindow(index) && WindowManager::GetWindow(index)->IsOpen(); }, 10);
        Wait(0.5f);
        return isOpen;
    }
};

TEST_F(PlayingFormations, AChangedTeamIsSavedOnceWhenTheEditorCloses)
{
    const auto& asked = Watch<C2A_request_battleformationlist>();
    const auto& saved = Watch<C2A_request_change_battleformation>();
    OpenEditor();
    EXPECT_EQ(asked.size(), 1u);
    // Team 1 has five members, so the sixth slot reads 0.
    EXPECT_EQ(Shown(), (Serials{brenna, corin, ilse, maro, sayid, 0}));
    const std::string before = std::to_string(BattlePowerUtility::GetActivePartyBattlePower());
    EXPECT_EQ(stage->Text("formationArea/battlePowerLabel"), before);

    TapSlot(5);
    Picture("formation_slot_picked");
    TapCharacter(petra);
    const std::string after = stage->Text("formationArea/battlePowerLabel");
    ASSERT_TRUE(Until([&] { return stage->Shows("plusView"); }, 5));
    // The view starts from the old total and moves to the new one, so the old text has to be
    // checked as soon as the view appears.
    EXPECT_EQ(stage->Text("plusView/battlePowerLabel"), before);
    EXPECT_TRUE(Until([&] { return stage->Text("plusView/battlePowerLabel") == after; }, 2));
    // Tapping two filled slots in turn swaps them: petra moves from slot 5 to slot 1, and corin
    // from 1 to 5.
    TapSlot(1);
    TapSlot(5);
    Wait(0.5f);
    Picture("formation_editor");
    // Slot 0 holds the leader. The refused monster must leave brenna there, so the expected team
    // below differs from the first one only by petra and the swap.
    TapSlot(0);
    TapCharacter(imp);
    EXPECT_EQ(Read(), "A monster can't lead a team.");
    const Serials edited{brenna, petra, ilse, maro, sayid, corin};
    EXPECT_EQ(Shown(), edited);
    EXPECT_TRUE(saved.empty());

    Window().OnClickClose();
    // The text in "after" was read before the swap, so this also expects that changing places
    // leaves the power as it was.
    ASSERT_TRUE(Until([&] { return std::to_string(BattlePowerUtility::GetActivePartyBattlePower()) == after; }, 5));
    ASSERT_TRUE(Until([&] { return saved.size() == 1; }, 5));
    EXPECT_EQ(saved[0].active_formation_id, 1u);
    // All three teams are sent although only the first was edited; the server replaces its whole
    // list with them.
    ASSERT_EQ(saved[0].update_formation.size(), 3u);
    EXPECT_EQ(SerialsOf(saved[0].update_formation[0]), edited);
    EXPECT_EQ(saved[0].update_formation[0].leader_serial, brenna);
    OpenEditor();
    EXPECT_EQ(Shown(), edited);
    Wait(0.5f);
    EXPECT_EQ(saved.size(), 1u) << "an unchanged team isn't sent again";
}

TEST_F(PlayingFormations, ThePlayerChoosesAnotherTeamAndLeaderUnlessTheServerRefuses)
{
    OpenEditor();
    stage->Drag("pageScroll", {-250, 0});
    Wait(1);
    EXPECT_EQ(stage->Text("teamNameLabel"), "Team 2");
    // From team 2 the first tap leads to team 1 and the second wraps round to team 3.
    Tap("leftButton");
    Tap("leftButton");
    EXPECT_EQ(stage->Text("teamNameLabel"), "Team 3");
    Tap("OnClickSelectTeamDeckButton");
    ASSERT_TRUE(Opens(WindowIndex::TeamDeckSelectWindow));
    Picture("formation_decks");
    // Row 1 is team 2, which the world fills with petra and tove; the other four slots read 0.
    stage->Tap(*Utility::FindSceneObject(
        Below<UITable>(WindowIndex::TeamDeckSelectWindow)[0]->GetChildList()[1]->object, "OnClickSelectButton"));
    Wait(1);
    EXPECT_EQ(Shown(), (Serials{petra, tove, 0, 0, 0, 0}));

    const auto chooseLeader = [&](std::size_t row) {
        Tap("OnChangeLeaderButton");
        ASSERT_TRUE(Opens(WindowIndex::TeamformationLeaderSelectWindow));
        stage->Tap(Below<UITable>(WindowIndex::TeamformationLeaderSelectWindow)[0]->GetChildList()[row]->object);
        Picture("formation_leader");
        Tap("OnConfirmButton");
    };
    chooseLeader(1);
    EXPECT_TRUE(Until([] { return BattleFormationModel::Get().LeaderSerial() == tove; }, 5));
    // The server sets this only from an accepted change request, so the request must have named
    // team 2 as the active one.
    EXPECT_EQ(Server().activeId, 2u);

    // Set only now, because the first change of leader had to succeed. From here the server
    // answers with the error and leaves its teams alone, and the editor has to go back to tove.
    Server().refusal = enum_result_state::error_invalid_formation;
    chooseLeader(0);
    EXPECT_EQ(Read(), "This team was not accepted.");
    EXPECT_EQ(Editor().Edit().Team()->LeaderSerial, tove);
}

TEST_F(PlayingFormations, AnUpgradedFormationAppliesToAllItsTeamsAndANewOneCanBeUnlocked)
{
    const auto& requests = Watch<C2A_request_get_battleformation>();
    // Searches the cells anew at each call, so it also finds a row whose code has changed since.
    // It returns null while no row has the code, which lets Until wait for one to appear.
    const auto row = [&](std::uint64_t code) {
        for (auto* cell : Below<UITeamFormationSelectCell>(WindowIndex::TeamFormationSelectWindow))
            if (cell->FormationData->code == code) return cell;
        // The cast gives both return statements the same type; a plain nullptr would break the
        // deduction of the lambda's return type.
        return static_cast<UITeamFormationSelectCell*>(nullptr);
    };
    const auto openUpgrade = [&](std::uint64_t code) {
        stage->Tap(*Utility::FindSceneObject(Ref(row(code))->object, "enhanceButton"));
        ASSERT_TRUE(Opens(WindowIndex::TeamFormationUpgradeWindow));
    };
    // The path names the window because the rows of the selection window have an "enhanceButton"
    // too.
    const auto decide = [&] { Tap("UITeamFormationUpgradeWindow/enhanceButton"); };
    OpenEditor();
    Tap("OnChangeFormationButton");
    ASSERT_TRUE(Opens(WindowIndex::TeamFormationSelectWindow));
    Picture("formation_select");

    // The first attempt is refused by the purse, and the second, after the refusal is cleared,
    // goes through. Both send a request.
    world.Piece<Purse>().refusal = enum_result_state::error_less_item;
    openUpgrade(World::wedge);
    Picture("formation_upgrade");
    decide();
    EXPECT_EQ(Read(), "You lack something that this needs.");
    world.Piece<Purse>().refusal = 0;
    openUpgrade(World::wedge);
    decide();
    ASSERT_TRUE(Until([&] { return row(World::wedge + 1); }, 5));
    // The request carries the code to be reached, not the one owned: 380102 for the upgrade of
    // 380101.
    EXPECT_EQ(requests.back().formation_code, World::wedge + 1);
    const auto& teams = Editor().Edit().formation->FormationTeams;
    // Teams 1 and 3 both use the wedge and rise together from 380101 to 380102, while team 2 keeps
    // its shield wall.
    EXPECT_EQ(teams[0].FormationCode, World::wedge + 1);
    EXPECT_EQ(teams[1].FormationCode, World::shieldWall);
    EXPECT_EQ(teams[2].FormationCode, World::wedge + 1);
    EXPECT_TRUE(Until([&] { return stage->Shows("plusView"); }, 5));

    openUpgrade(World::shieldWall); // one upgrade manual is left
    EXPECT_EQ(stage->Text("resultLabel"), "You don't have enough materials.");
    // Tapped although the materials are short, to show that no request goes out; the count of
    // requests below would be 4 otherwise.
    decide();
    Tap("UITeamFormationUpgradeWindow/OnClickClose");
    openUpgrade(World::crescent);
    decide();
    // An upgrade replaces its earlier level and a new formation is added: 380102, 380201 and
    // 380301 make three.
    ASSERT_TRUE(Until([] { return BattleFormationModel::Get().OwnBattleFormationList().size() == 3; }, 5));
    // The refused wedge, the accepted wedge and the crescent; the shield wall sent none.
    EXPECT_EQ(requests.size(), 3u);
    stage->Tap(row(World::crescent)->object);
    Tap("OnDecideButton");
    EXPECT_TRUE(Until([&] { return Server().teams[0].formation_code == World::crescent; }, 5));
    EXPECT_EQ(stage->Text("formationNameLabel"), "Crescent ");
}

TEST_F(PlayingFormations, ARequestToChooseATeamIsAnsweredOnceByATapOrAtTheTimeout)
{
    constexpr auto window = WindowIndex::BattleNormalSelectTeamWindow;
    const auto& answers = Watch<C2A_battle_response_select_team>();
    world.area.Send(A2C_battle_request_select_team{});
    ASSERT_TRUE(Opens(window));
    Picture("formation_question");
    const auto buttons = Below<UIBattleSelectTeamButton>(window);
    // Team 3 has no members and gets no button, so index 1 stands for team 2.
    ASSERT_EQ(buttons.size(), 2u);
    stage->Tap(buttons[1]->object);
    // Longer than the timeout, so a countdown that went on after the tap would show up as a second
    // answer.
    Wait(7);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].teamid, 2u);

    world.area.Send(A2C_battle_request_select_team{});
    ASSERT_TRUE(Opens(window));
    Tap("OnClickCheckBox");
    // Nothing may be sent after three seconds, but an answer must be there after seven. Ticking
    // the box doesn't answer the open question; the timeout does, with the active team 1.
    Wait(3);
    EXPECT_EQ(answers.size(), 1u);
    Wait(4);
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[1].teamid, 1u);
    EXPECT_TRUE(FieldManager::GetInstance()->Self->IsEnable);

    // Makes team 2 the active one on the client, as the server would after a change.
    world.area.Send(A2C_update_battleformation{2, Server().teams});
    world.Piece<BattleWorld>().asksForTeam = true;
    Sender().Send(C2A_block_objecttouch{.toobjectid = ObjectsWorld::otherMonster});
    // One second is well below the timeout, so an answer by now can only come from the remembered
    // choice.
    Wait(1);
    EXPECT_EQ(answers.size(), 3u) << "the player has chosen that the client answers without asking";
    EXPECT_TRUE(Until(FieldScene::IsInBattle, 20));
}

/// The player has touched a monster twice before a slow server asked.
TEST_F(PlayingFormations, ARepeatedRequestToChooseATeamLeavesTheChoiceToThePlayer)
{
    constexpr auto window = WindowIndex::BattleNormalSelectTeamWindow;
    const auto& answers = Watch<C2A_battle_response_select_team>();
    // The second request arrives while the first is still unanswered. It must neither answer for
    // the player nor add an answer of its own: one tap later, exactly one has been sent.
    for (int request = 0; request < 2; ++request) {
        world.area.Send(A2C_battle_request_select_team{});
        ASSERT_TRUE(Opens(window));
    }
    EXPECT_TRUE(answers.empty());
    stage->Tap(Below<UIBattleSelectTeamButton>(window).at(1)->object);
    Wait(0.5f);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].teamid, 2u);
}

TEST_F(PlayingFormations, ABattleWithTeamRulesAcceptsOnlyATeamThatMeetsThem)
{
    const auto& answers = Watch<C2A_response_battle_team_regulation>();
    const auto& saved = Watch<C2A_request_change_battleformation>();
    const auto meetBattle = [&] {
        world.area.Send(A2C_request_battle_team_regulation{World::regulatedBattle, World::regulatedBattle});
        ASSERT_TRUE(Until([this] { return stage->Shows("sallyButton"); }, 10));
        Wait(1);
        EXPECT_FALSE(stage->Shows("tabContainer") || stage->Shows("characterCount"));
    };
    const auto tapDemand = [&](std::size_t index) {
        stage->Tap(Window().object.Below<UIRegulationTeamFormationIcon>()[index]->object);
    };
    meetBattle();
    Picture("formation_regulation");
    // Of the five members only the first four are shown here; sayid is left out.
    EXPECT_EQ(Shown(), (Serials{brenna, corin, ilse, maro, 0, 0}));
    Tap("OnOpenRegulationInfo");
    ASSERT_TRUE(Opens(WindowIndex::RegulationInfoWindow));
    Tap("UIRegulationInfoWindow/rightButton");
    Wait(1);
    Picture("formation_waves");
    // One tap reaches the last page, where the button for the next one disappears.
    EXPECT_FALSE(stage->Shows("UIRegulationInfoWindow/rightButton"));
    stage->Back();
    // The team doesn't meet the rules yet, so this tap must send nothing; the single answer
    // counted further down covers it.
    Tap("OnClickSally");

    // Picking a demand filters the list, which is why brenna has no cell. Placing imp in slot 3,
    // where maro stood, ends the filtering.
    tapDemand(1);
    EXPECT_FALSE(Window().GetTeamFormaitonCharacterList()->GetCell(brenna));
    TapCharacter(imp);
    TapSlot(3);
    EXPECT_FALSE(CharacterFilter().IsFiltering());
    // Here no character is tapped: the demand and then slot 1 are enough to put tove in corin's
    // place, as the answer below shows.
    tapDemand(0);
    TapSlot(1);
    Tap("OnClickSally");
    // Neither a second tap nor closing the window may add an answer to the one already sent.
    Tap("OnClickSally");
    Window().Close();
    Wait(1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].result, 1u);
    // The team travels in the answer itself. It isn't saved as one of the player's teams, so no
    // change request may appear in the whole test.
    EXPECT_EQ(SerialsOf(answers[0].customteam), (Serials{brenna, tove, ilse, imp, 0, 0}));

    meetBattle();
    Tap("OnClickEscape");
    EXPECT_EQ(Read(), "Escape to safe ground?");
    Wait(1);
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[1].result, 0u);
    EXPECT_FALSE(CharacterWindow::Active());
    EXPECT_TRUE(saved.empty());
}

TEST_F(PlayingFormations, ANameSearchedForATeamWithRulesIsForgottenWithTheEditor)
{
    world.area.Send(A2C_request_battle_team_regulation{World::regulatedBattle, World::regulatedBattle});
    ASSERT_TRUE(Until([this] { return stage->Shows("sallyButton"); }, 10));
    Wait(1);
    CharacterWindow::Active()->UpdateCellsByNameFilter("Brenna");
    // A demand is picked after the name was entered, so leaving must clear the name even when
    // another filter was set in between.
    stage->Tap(Window().object.Below<UIRegulationTeamFormationIcon>()[1]->object);
    Tap("OnClickEscape");
    EXPECT_EQ(Read(), "Escape to safe ground?");
    Wait(1);
    EXPECT_FALSE(CharacterWindow::Active());
    EXPECT_EQ(CharacterFilter().NameFilter, "") << "other windows would list nobody else";
}

/// A monster may attack just as the player comes back to a mode's menu.
TEST_F(PlayingFormations, DecliningABattleWithTeamRulesLeadsBackToTheMenuThatWasOpen)
{
    WindowManager::CreateAndOpen(WindowIndex::DailyBossMenu);
    // The menu must be fully open before the battle's request comes, as it is the window to return
    // to.
    ASSERT_TRUE(Opens(WindowIndex::DailyBossMenu));
    world.area.Send(A2C_request_battle_team_regulation{World::regulatedBattle, World::regulatedBattle});
    Tap("OnClickEscape");
    EXPECT_EQ(Read(), "Escape to safe ground?");
    EXPECT_TRUE(Until([this] { return stage->Shows("UIDailyBossMenu"); }, 5));
}

TEST_F(PlayingFormations, ChangesMadeBeforeTheServerSendsTheTeamsAreKept)
{
    // The server stays silent when the client asks for the teams, so that the test can choose when
    // they arrive.
    world.Ignore<C2A_request_battleformation_information>();
    const auto& saved = Watch<C2A_request_change_battleformation>();
    OpenEditor();
    TapSlot(5);
    TapCharacter(petra);
    const Serials changed{brenna, corin, ilse, maro, sayid, petra};
    EXPECT_EQ(Shown(), changed);
    // The server's copy still has an empty sixth slot, as nothing was saved. Taking it over would
    // drop petra from the open editor.
    world.area.Send(A2C_update_battleformation{1, Server().teams});
    Wait(0.5f);
    EXPECT_EQ(Shown(), changed);
    Window().OnClickClose();
    Wait(1);
    ASSERT_FALSE(saved.empty());
    // Closing the editor has to send the player's version, not the one that arrived in the
    // meantime.
    EXPECT_EQ(SerialsOf(saved.back().update_formation[0]), changed);
}

TEST_F(PlayingFormations, ARefusedOrUnansweredRequestToRepeatAPastBattleCanBeSentAgain)
{
    const auto& requests = Watch<C2A_request_battle_memories_create>();
    // With the world's own answer switched off, a request stays open until the test answers it by
    // hand.
    world.Ignore<C2A_request_battle_memories_create>();
    WindowManager::ShowCharacterWindow([](WindowBase& window) {
        dynamic_cast<CharacterWindow&>(window).ShowRegulationTeamFormation(
            BattleFormationModel::Get().BattleFormationInfo(),
            {.entoryStatus = EntoryStatus::Memories, .battleId = World::regulatedBattle});
    });
    ASSERT_TRUE(Until([this] { return stage->Shows("sallyButton"); }, 10));
    Wait(1);
    // Each round refuses the request with result 1, and the next tap must send a new one, so the
    // count equals the number of tries.
    for (const std::size_t tries : {1, 2}) {
        Tap("OnClickSally");
        Wait(0.5f);
        ASSERT_EQ(requests.size(), tries);
        world.area.Send(A2C_response_battle_memories_create{.result = 1});
        EXPECT_NE(Read(), "");
        Wait(0.5f);
    }
    // The third request gets no answer at all, so the message has to come from the client itself.
    Tap("OnClickSally");
    EXPECT_NE(Read(), "") << "the client tells the player that the server doesn't answer";
    EXPECT_FALSE(FieldManager::GetInstance()->IsEndMemoriesBattle) << "nothing leads back to the memories";
    Tap("OnClickSally");
    // Two refused requests, one unanswered and this one make four.
    EXPECT_TRUE(Until([&] { return requests.size() == 4; }, 5));
}

} // namespace
} // namespace yondel
