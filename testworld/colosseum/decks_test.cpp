/*
 * Tests how decks for the colosseum are edited, checked and saved. The first test drives DeckEdit
 * and the rules directly with tables of taps, and the others press the buttons of the menu and the
 * editor. They watch the requests that the client sends and read the small world's decks to see
 * what was saved and when. Some replace or withhold the server's answer, to cover late and refused
 * changes.
 */
#include "characters/menu/character_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "colosseum/teams/deck_cost.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "items/inventory/item_inventory_model.h"
#include "testworld/colosseum/playing_colosseum.h"

namespace yondel {

namespace {

using Serials = std::vector<std::uint32_t>;

// Adds shortcuts for an owned character and for a deck built from serials, where 0 stands for an
// empty slot.
class PlayingDecks : public PlayingColosseum {
protected:
    static Shared<CharacterInventoryInfo> Owned(std::uint32_t serial)
    {
        return ItemInventoryModel::Get().CharacterInventoryInfoDic().Find(serial);
    }
    /// A deck whose slots come in reverse order, as some servers send them.
    static ColosseumFormation DeckOf(const Serials& serials)
    {
        colosseum_team_struct team{.team_id = 1};
        // Counts down, so {brenna, corin} gives slot 2 with Corin and then slot 1 with Brenna.
        // Code that took the order for the number would swap them. The test for 0 comes before the
        // unsigned number could wrap.
        for (auto number = std::uint32_t(serials.size()); number > 0; --number)
            team.slots.push_back({1, number, serials[number - 1]});
        return {10, 1, {team}};
    }
};

TEST_F(PlayingDecks, TwoTapsAddMoveReplaceOrRemoveACharacterOfADeck)
{
    constexpr std::uint32_t remove = 0; // taps: 0 removes, 1 to 4 choose a slot, other numbers are characters' serials
    // Each row gives a deck, the taps made on it and the deck expected afterwards. `isOver` is
    // false where the last tap leaves a choice open. In the first row, tapping slots 1 and 2 swaps
    // Brenna and Corin.
    const struct {
        const char* what;
        Serials before, taps, after;
        bool isOver = true;
    } cases[] = {
        {"slot, then slot", {brenna, corin, 0, 0}, {1, 2}, {corin, brenna, 0, 0}},
        {"slot, then empty slot", {brenna, corin, 0, 0}, {1, 4}, {0, corin, 0, brenna}},
        {"member, then empty slot", {brenna, corin, 0, 0}, {corin, 3}, {brenna, 0, corin, 0}},
        {"member, then another member's slot", {brenna, corin, 0, 0}, {corin, 1}, {corin, brenna, 0, 0}},
        {"member, then their own slot", {brenna, corin, 0, 0}, {corin, 2}, {brenna, corin, 0, 0}, false},
        {"new character, then a member's slot", {brenna, corin, 0, 0}, {ilse, 1}, {ilse, corin, 0, 0}},
        {"empty slot, then member", {brenna, corin, 0, 0}, {4, brenna}, {0, corin, 0, brenna}},
        {"empty slot, then another slot and removal", {brenna, 0, 0, 0}, {4, 1, remove}, {brenna, 0, 0, 0}, false},
        {"slot, then the member in that slot", {brenna, corin, 0, 0}, {2, corin}, {brenna, 0, 0, 0}},
        {"last member's slot, then that member or removal", {brenna, 0, 0, 0}, {1, brenna, 1, remove},
            {brenna, 0, 0, 0}},
        {"removal, then an empty slot and the last member's", {brenna, 0, 0, 0}, {remove, 2, 1}, {0, 0, 0, 0}},
        {"new character, then another and the first again", {brenna, 0, 0, 0}, {ilse, corin, ilse}, {brenna, 0, 0, 0}},
    };
    for (const auto& [what, before, taps, after, isOver] : cases) {
        DeckEdit edit;
        edit.formation = DeckOf(before);
        // Taps 1 to 4 become slots 0 to 3. Characters' serials begin at 60, so they can't be
        // mistaken for slots.
        for (const std::uint32_t tap : taps)
            tap >= 1 && tap <= 4 ? edit.TapSlot(int(tap) - 1) : edit.TapCharacter(Owned(tap));
        EXPECT_EQ(SerialsOf(edit.Team()->GetColosseumTeamStruct(), 4), after) << what;
        EXPECT_EQ(edit.Status() == DeckEdit::EditStatus::None, isOver) << what;
    }

    EXPECT_EQ(CalculateAverageCost(1, DeckOf({imp, secondImp, 0})), 3u) << "each of two equal monsters costs one more";
    // The formation has only team 1, so the cost of team 2 is 0.
    EXPECT_EQ(CalculateAverageCost(2, DeckOf({imp})), 0u);
    using Rules = ColosseumRegulationUtility;
    EXPECT_TRUE(Rules::IsSafeRegulation(4501, *DeckOf({brenna, corin, 0}).Team(0)));
    EXPECT_FALSE(Rules::IsSafeRegulation(4501, *DeckOf({brenna, petra}).Team(0)));
    EXPECT_TRUE(Rules::IsBuffTake(4501, *Owned(corin)));
    EXPECT_FALSE(Rules::IsBuffTake(4501, *Owned(brenna))) << "Brenna's row grants no bonus";
}

TEST_F(PlayingDecks, TheEditorSavesWhenThePlayerSwitchesDecksRenamesOneOrLeaves)
{
    const auto& changes = Watch<C2A_request_change_colosseum_team>();
    OpenMenu(Type::Duel);
    // The deck that is later saved lowers this average to 3, which shows that the menu takes up
    // the change.
    EXPECT_EQ(Texts(menu, "averageCostLabel"), "4");
    Press(menu, "OnClickTeamEdit");
    ASSERT_TRUE(Opens(editor));
    UIColosseumTeamFormation& view = *CharacterWindow::Active()->ColosseumTeamFormationView();
    Press(editor, "OnClickCell", 0);
    Picture("colosseum_editor");
    Press(editor, "OnClickCell", 0);
    Press(editor, "OnTap", 1);
    const auto chosen = view.Edit().SelectedCharacter();
    ASSERT_TRUE(chosen);
    Press(editor, "OnTap", 1);
    // Here the character is chosen first and then the slot. Cells count from 0, so the imp goes to
    // the fourth slot, as the saved deck shows.
    view.OnClickedCharacterCell(Owned(imp));
    Press(editor, "OnClickCell", 3);
    // Edits stay in the editor and are sent together when it closes, in exactly one request.
    EXPECT_TRUE(changes.empty());
    Press(editor, "closeButton");
    ASSERT_TRUE(Opens(menu));
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(SerialsOf(changes[0].update_team[0], 5), (Serials{brenna, corin, ilse, imp, 0}));
    EXPECT_EQ(Texts(menu, "averageCostLabel"), "3");

    Press(menu, "OnClickTeamEdit");
    ASSERT_TRUE(Opens(editor));
    // Pages count from 0 too, so page 3 is deck 4, which is found at teams[3].
    Press(editor, "OnClickPage", 3);
    EXPECT_EQ(Server().activeTeam, 4u);
    Press(editor, "OnClickAutoSetTeam");
    Press(editor, "OnClickNameInputButton");
    ASSERT_TRUE(Opens(WindowIndex::ColosseumNameInputMenu));
    Write(WindowIndex::ColosseumNameInputMenu, " Best ");
    Press(WindowIndex::ColosseumNameInputMenu, "OnClickDecision");
    // The spaces around the name are kept.
    EXPECT_EQ(Server().teams[3].team_name, " Best ");
    // No empty slot among the ten means that the automatic choice filled the whole deck.
    EXPECT_EQ(std::ranges::count(SerialsOf(Server().teams[3], 10), 0u), 0);
    Press(editor, "OnClickClearTeam");
    Press(editor, "closeButton");
    EXPECT_EQ(Read(), "One of your decks is empty.");
    EXPECT_EQ(Server().teams[3].slots[0].serial, 0u);

    // Remembers the count, since the earlier steps have already saved several times.
    const std::size_t saved = changes.size();
    Press(menu, "crossButton");
    WindowManager::CreateAndOpen<CharacterWindow>();
    ASSERT_TRUE(Opens(editor));
    EXPECT_EQ(changes.size(), saved) << "the window wasn't opened to edit a deck";
}

TEST_F(PlayingDecks, ChangesMadeBeforeTheServersAnswerAreKept)
{
    OpenMenu(Type::Duel);
    Press(menu, "OnClickTeamEdit");
    ASSERT_TRUE(Opens(editor));
    // The small world must not answer by itself, so that the test can choose when the answer
    // comes.
    world.Ignore<C2A_request_change_colosseum_team>();
    const auto& changes = Watch<C2A_request_change_colosseum_team>();
    Press(editor, "OnClickPage", 3);
    ASSERT_EQ(changes.size(), 1u);
    Press(editor, "OnClickAutoSetTeam");
    // the late answer to the first change
    world.area.Send(A2C_update_colosseum_team{10, changes[0].team_id, changes[0].update_team});
    // The late answer has to be handled before the editor closes, or it couldn't overwrite the new
    // deck and the test would miss that.
    Wait(0.5f);
    Press(editor, "closeButton");
    ASSERT_TRUE(Until([&] { return changes.size() == 2; }, 3));
    // Decks are numbered from 1 but stored from 0. A deck that was missing from the request would
    // make `at` throw.
    const auto& deck = changes[1].update_team.at(changes[1].team_id - 1);
    // The old answer held the deck from before the automatic choice, so a full deck shows that the
    // later edit was kept.
    EXPECT_EQ(std::ranges::count(SerialsOf(deck, 10), 0u), 0);
}

TEST_F(PlayingDecks, AfterARefusedChangeTheServersDecksAreShownAndAMatchCanStart)
{
    OpenMenu(Type::Duel);
    // The usual answer is taken away first, so that the client gets only the refusal sent below.
    world.Ignore<C2A_request_change_colosseum_team>();
    world.area.On<C2A_request_change_colosseum_team>([this](const auto&) {
        world.area.Send(A2C_response_change_colosseum_team{enum_result_state::error_colosseum_setposition_invalid});
    });
    Press(menu, "OnClickPage", 3);
    EXPECT_EQ(Texts(menu, "averageCostLabel"), "4") << "the cost of the first deck, which stays in use";
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    Press(menu, "OnClickStart");
    EXPECT_EQ(Dialog(), "Decks of fewer than 8 heroes are filled up with rented ones.");
    Tap("CommonDialog/foot/buttons/OK");
    Wait(0.5f);
    // Agreeing to rented heroes starts the match once, despite the refused change.
    EXPECT_EQ(connects.size(), 1u);
}

TEST_F(PlayingDecks, DecksOfLentCharactersAreStoredOnlyOnTheDevice)
{
    const auto& changes = Watch<C2A_request_change_colosseum_team>();
    OpenMenu(Type::DuelEvent);
    Press(menu, "OnClickStart");
    EXPECT_EQ(Read(), "Your deck doesn't meet the rules of this battle.");
    Press(menu, "OnClickTeamEdit");
    ASSERT_TRUE(Opens(editor));
    Press(editor, "OnClickAutoSetTeam");
    Press(editor, "closeButton");
    ASSERT_TRUE(Opens(menu));
    Picture("colosseum_event");
    // Nothing was sent although the deck is now full, so it can only have been stored by the
    // client.
    EXPECT_TRUE(changes.empty());
    EXPECT_TRUE(ColosseumManager::GetInstance()->IDAndFlag.IsFullSelectDuelTeam());
    EXPECT_EQ(Seen(menu, "costLabel").size(), 10u);

    // Without the colosseum's menu behind it, the editor shows the player's own decks.
    Press(menu, "crossButton");
    WindowManager::CreateAndOpen<CharacterWindow>([](CharacterWindow& window) {
        window.IsColosseum = true;
        window.ToggleToTeamFormation(false, 0);
    });
    ASSERT_TRUE(Opens(editor));
    Press(editor, "OnClickAutoSetTeam");
    Press(editor, "closeButton");
    // The same two presses now do send a request, which shows that the decks are the player's own
    // again.
    EXPECT_TRUE(Until([&] { return !changes.empty(); }, 3));
}

TEST_F(PlayingDecks, TheSixthDeckIsForBattlesAgainstNpcTeams)
{
    WindowManager::CreateAndOpen<CharacterWindow>([](CharacterWindow& window) {
        // The number of the opposing team comes back below as the target of the connection.
        window.SetupNpcColosseumFormation(45);
        window.ToggleToTeamFormation(false, 0);
    });
    ASSERT_TRUE(Opens(editor));
    Picture("colosseum_npc");
    Press(editor, "OnClickEnemyInfo");
    ASSERT_TRUE(Opens(WindowIndex::ColosseumNpcEnemyInfoWindow));
    Picture("colosseum_npc_deck");
    EXPECT_EQ(Texts(WindowIndex::ColosseumNpcEnemyInfoWindow, "costNumberLabel"), "4, 5, 5")
        << "each of two equal heroes costs one more";
    stage->Back();
    Wait(0.5f);
    // An empty deck must be refused first, so that the later start is known to depend on the
    // automatic choice.
    Press(editor, "OnClickClearTeam");
    Press(editor, "OnClickSally");
    EXPECT_EQ(Read(), "Your deck doesn't meet the rules of this battle.");
    Press(editor, "OnClickAutoSetTeam");
    const auto& connects = Watch<C2A_request_colosseum_connect>();
    Press(editor, "OnClickSally");
    ASSERT_TRUE(Until([&] { return !connects.empty(); }, 10));
    EXPECT_EQ(connects[0].type, enum_colosseum_type::npcbattle);
    EXPECT_EQ(connects[0].targetaccountid, 45u);
    EXPECT_EQ(Server().activeTeam, 6u);
    // The first deck is as it was, so filling the sixth has not touched it.
    EXPECT_EQ(SerialsOf(Server().teams.at(0), 4), (Serials{brenna, corin, ilse, 0}));
}

} // namespace

} // namespace yondel
