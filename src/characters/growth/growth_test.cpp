/*
 * Drives the limit break, evolution, mutation and training windows with taps, dialog answers and
 * prepared server replies, and checks the texts, the buttons and the requests that result. A
 * scenario first fills the inventory with `Have` and `Own`, then acts, feeds in a reply and lets
 * time pass before it checks. `BeginMutation` plays an evolution up to its question, where the
 * mutation scenarios branch. Several scenarios take the failing path, where a refusal or a lost
 * connection must not leave the screen blocked.
 */
#include "characters/growth/training_windows.h"
#include "characters/growth/ui_character_evolution.h"
#include "characters/menu/character_window.h"
#include "characters/testing/character_stage.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/window/communication_waiting.h"

namespace yondel {
namespace {

using enum CommonDialog::ButtonType;

struct GrowthTest : CharacterStage {
    CharacterWindow& OpenOn(std::string_view tab)
    {
        auto& window = OpenWindow();
        Tap(tab);
        return window;
    }
    /// Evolves Ann up to the question whether the player accepts a mutation.
    void BeginMutation(std::uint32_t limitBreaks)
    {
        // With one limit break the game asks a second time before it mutates Ann; with 0 the first
        // YES already sends the request.
        auto hero = Character(1, ann);
        hero.level.limitbreakcount = limitBreaks;
        Have({hero});
        Own({{gold, 500}, {leaf, 2}});
        OpenOn("characterEvolutionTab");
        Tap("OnClickEvolve");
        Answer();
        // The type in the reply is what turns a plain evolution into a mutation. The question
        // follows the presentation, so the clock has to run on before a test can answer.
        Receive(A2C_response_evolution{.itemcode = ann, .serialcode = 1, .type = enum_evolution_type::mutation});
        Seconds(9);
    }
    void TapScreen()
    {
        // Press and release at the same point make a tap; the extra second lets the waiting
        // presentation react to it.
        Down({50, 500});
        Up({50, 500});
        Seconds(1);
    }
};

TEST_F(GrowthTest, LimitBreakButtonNeedsAnimaButNotGold)
{
    Have({Character(1, ann)});
    OpenOn("limitBreakTab");
    EXPECT_EQ(Text("requiredGoldLabel"), "12,345");
    EXPECT_FALSE(IsEnabled("confirmButton"));
    // The anima alone enables the button. Gold is still short of 12,345, so the tap leads to the
    // window for selling items instead of the confirmation.
    Own({{annsAnima, 10}});
    EXPECT_TRUE(IsEnabled("confirmButton"));
    EXPECT_TRUE(Text("confirmButtonLabel").ends_with("DIC_CMN_GOLD"));
    Tap("OnClickConfirm");
    EXPECT_EQ(DialogText(), "");
    EXPECT_TRUE(Shows("UISellGoldItemWindow"));
}

TEST_F(GrowthTest, AFailedLimitBreakShowsAnErrorAndUnblocksTheScreen)
{
    // The watched list keeps growing as requests go out, so it is held by reference; a copy taken
    // here would stay empty.
    const auto& requests = Watch<C2A_request_character_limitbreak>();
    Have({Character(1, ann)});
    Own({{gold, 20000}, {annsAnima, 10}});
    OpenOn("limitBreakTab");
    Tap("OnClickConfirm");
    // The anima drops to 9 while the confirmation is open, so the costs must be checked again on
    // the answer and no request may go out.
    Own({{annsAnima, 9}});
    Answer();
    EXPECT_EQ(DialogKey(), "DIC_CHARACTER_GROWTH_CHANGED");
    Answer();
    EXPECT_TRUE(requests.empty());

    Own({{annsAnima, 10}});
    Tap("OnClickConfirm");
    Answer();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].characterserial, 1u);
    Receive(A2C_response_character_limitbreak{.result = enum_result_state::error_less_cost});
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
    Answer();

    // Here no reply comes at all: losing the connection has to end the waiting just as a refusal
    // does.
    Tap("OnClickConfirm");
    Answer();
    server.HangUp();
    Exchange();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_FALSE(Shows("screenFilter"));
}

TEST_F(GrowthTest, BlocksInputAfterALimitBreakUntilTheInventoryIsUpdated)
{
    auto hero = Character(1, ann);
    Have({hero});
    Own({{gold, 20000}, {annsAnima, 10}});
    OpenOn("limitBreakTab");
    Tap("OnClickConfirm");
    Answer();
    // Success alone doesn't end the waiting. The screen stays blocked until the inventory brings
    // the character with its new limit break count, so that old values can't be acted on.
    Receive(A2C_response_character_limitbreak{.characterserial = 1});
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    hero.level.limitbreakcount = 1;
    Have({hero});
    Seconds(1);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(GrowthTest, EvolutionNeedsANextFormALevelAndMaterials)
{
    // `says` names the one label of the three that must show. The third row has the level but one
    // leaf too few: the level label stays, and only the button is disabled.
    const struct {
        std::uint64_t code;
        std::uint32_t level, leaves;
        bool isOffered;
        const char* says;
    } cases[] = {
        {ann, 2, 2, true, "currentLevelLabel"},
        {ann, 1, 2, false, "unevolableLabel"},
        {ann, 2, 1, false, "currentLevelLabel"},
        {grownAnn, 2, 2, false, "noNextFormLabel"},
    };
    Have({Character(1, ann)});
    OpenOn("characterEvolutionTab");
    for (const auto& each : cases) {
        // The window stays open through all rows, so this also checks that it follows inventory
        // updates.
        Have({Character(1, each.code, each.level)});
        Own({{gold, 500}, {leaf, each.leaves}});
        EXPECT_EQ(IsEnabled("confirmButton"), each.isOffered);
        for (const std::string_view text : {"currentLevelLabel", "unevolableLabel", "noNextFormLabel"})
            EXPECT_EQ(Shows(text), text == each.says) << text;
    }
}

TEST_F(GrowthTest, InventoryUpdatesAfterAFailedEvolutionDontShowASuccess)
{
    const auto& requests = Watch<C2A_request_evolution>();
    Have({Character(1, ann)});
    Own({{gold, 500}, {leaf, 2}});
    const auto& window = OpenOn("characterEvolutionTab");
    Tap("OnClickEvolve");
    Answer();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(std::pair(requests[0].itemcode, requests[0].serialcode), std::pair(ann, 1u));
    Receive(A2C_response_evolution{.result = enum_result_state::error_less_cost});
    Answer();
    // An update that arrives after the refusal could look like the result of the evolution. The
    // window must have stopped evolving by then.
    Have({Character(1, ann, 3)});
    EXPECT_FALSE(window.GetUICharacterEvolution()->IsEvolving());

    Tap("OnClickEvolve");
    Answer();
    server.HangUp();
    Exchange();
    EXPECT_FALSE(window.GetUICharacterEvolution()->IsEvolving());
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

TEST_F(GrowthTest, AsksTwiceBeforeAMutationThatResetsLimitBreaks)
{
    const auto& requests = Watch<C2A_request_mutation>();
    BeginMutation(1);
    // The first round answers YES and then NO, which must return to the first question without a
    // request. The second round answers YES twice and sends exactly one.
    for (const auto second : {NO, YES}) {
        EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_MUTATION_MESSAGE_FORMAT");
        Answer(YES);
        EXPECT_TRUE(requests.empty());
        Answer(second);
    }
    ASSERT_EQ(requests.size(), 1u);
    Receive(A2C_response_mutation{});
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    // Bob takes over serial 1, which is how the mutated character arrives. Then the presentation
    // runs to its outcome, which waits for a tap.
    Have({Character(1, bob)});
    Seconds(7);
    EXPECT_EQ(Text("outcome/nameLabel"), "Bob");
    TapScreen();
    EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_MUTATION_COMPLETE_MESSAGE");
    EXPECT_EQ(Text("characterNameLabel"), "Bob");
}

TEST_F(GrowthTest, ShowsAnErrorAndUnblocksTheScreenIfDecliningAMutationFails)
{
    const auto& requests = Watch<C2A_request_cancel_mutation>();
    BeginMutation(0);
    Answer(NO);
    EXPECT_EQ(requests.size(), 1u);
    Receive(A2C_response_cancel_mutation{.result = enum_result_state::error_less_cost});
    Seconds(1);
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
    EXPECT_FALSE(Shows("screenFilter"));
}

TEST_F(GrowthTest, AsksAboutAMutationAgainIfAnotherDialogReplacedTheQuestion)
{
    const auto& refusals = Watch<C2A_request_cancel_mutation>();
    BeginMutation(0);
    // Another dialog pushes the question away. That must not count as a refusal: the question
    // returns, and the single request at the end comes from the NO.
    Tell("DIC_SOMETHING_ELSE");
    Seconds(1);
    EXPECT_EQ(DialogKey(), "DIC_SOMETHING_ELSE");
    Answer();
    Seconds(1);
    EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_MUTATION_MESSAGE_FORMAT");
    Answer(NO);
    EXPECT_EQ(refusals.size(), 1u);
}

TEST_F(GrowthTest, AsksAboutTheMutationOfAHeroWithoutAPresentation)
{
    // With only row 2 in the table, no presentation is found for Ann. The question and the final
    // message must appear all the same, here without a tap on an outcome screen.
    master.Set(&YondelDatabase::BuildupEffectTable, {{2, {.code = 2}}});
    const auto& requests = Watch<C2A_request_mutation>();
    BeginMutation(0);
    EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_MUTATION_MESSAGE_FORMAT");
    Answer(YES);
    ASSERT_EQ(requests.size(), 1u);
    Receive(A2C_response_mutation{});
    Have({Character(1, bob)});
    Seconds(7);
    EXPECT_EQ(DialogKey(), "DIC_EVOLUTION_MUTATION_COMPLETE_MESSAGE");
    EXPECT_EQ(Text("characterNameLabel"), "Bob");
}

TEST_F(GrowthTest, LimitsTheTrainingToTheHoursNeededForTheMaximumLevel)
{
    const auto& requests = Watch<C2A_request_use_training_facility>();
    // Each hour gives 60 experience, and at most 8 hours can be stacked.
    const YondelFacilityData facility{.effectValue = 60, .effectTime = 1, .effectStackLimit = 8};
    auto grown = Character(1, ann, 3);
    grown.level.expericence = 250;
    Have({grown});
    auto& window = Open<UITrainingSelectCharacterWindow>(WindowIndex::TrainingSelectCharacterWindow);
    window.SetUp(7, &facility);
    EXPECT_EQ(Text("trainingHourLabel"), "1");
    EXPECT_FALSE(IsEnabled("trainingConfirmButton"));

    Have({Character(1, ann, 1)});
    window.SetUp(7, &facility);
    // The plan already opens at the hours that the maximum level needs, so adding one can't go
    // beyond 4. Three hours give 180 experience and reach only level 2.
    Tap("AddTrainingHour");
    EXPECT_EQ(Text("trainingHourLabel") + Text("afterLevelLabel"), "43");
    Tap("SubtractTrainingHour");
    EXPECT_EQ(Text("trainingHourLabel") + Text("afterLevelLabel"), "32");
    Tap("OnClickConfirm");
    Answer();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(std::tuple(requests[0].facility_serial, requests[0].chracterserial, requests[0].setsecond),
        std::tuple(7u, 1u, 3 * 3600u));
    EXPECT_FALSE(window.IsOpen());

    Have({grown});
    // The gain of 999 exceeds the 250 owned, so the start counts as 0 experience, which is level
    // 1. At the maximum level 3 there is nothing to continue.
    Open<UITrainingResultDialog>(WindowIndex::TrainingResultDialog).SetUp(Owned(1), 999, 7);
    EXPECT_EQ(Text("beforeLevelLabel") + " " + Text("beforeLabel") + " " + Text("afterLabel"), "1 100 300");
    EXPECT_FALSE(IsEnabled("continueButton"));
}

} // namespace

} // namespace yondel
