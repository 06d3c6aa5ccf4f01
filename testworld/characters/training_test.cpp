/*
 * Plays the training of heroes at drill yards through the client's windows and models, against the
 * small world's server. The first test follows one training from the choice of hours through its
 * shortening to the result and a second start. The others send requests or messages themselves, to
 * cover two yards at once and an inventory that comes late.
 */
#include "characters/auto_training_model.h"
#include "characters/cells/character_cells.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/playing_workshop.h"
#include "testworld/items/smithing_world.h"
#include "testworld/yondel/facilities_world.h"

namespace yondel {
namespace {

using PlayingTraining = PlayingWorkshop;

TEST_F(PlayingTraining, AHerosTrainingCanBeShortenedWithItemsAndRaisesTheirLevel)
{
    constexpr std::uint32_t yard = FacilitiesWorld::drillYard;
    constexpr std::uint64_t potion = SampleSmithing::hastePotion;
    const auto timeLeft = [&] { return stage->Text("completionTimeLabel"); };
    // Ilse starts at level 17, which the result compares with her level after the training.
    const auto isTraining = [] { return AutoTrainingModel::Get().IsCharacterInTrainingProgress(ilse); };
    EnterField();
    Use(yard);
    ASSERT_TRUE(Opens(WindowIndex::TrainingSelectCharacterWindow));
    stage->Tap(Seek<UICharacterCellLarge>([](const auto& cell) {
        // A cell can be without a character, so its info is checked before the serial is read.
        return cell.CharacterInfo() && cell.CharacterInfo()->Serial == ilse;
    }).object);
    EXPECT_EQ(stage->Text("trainingHourLabel"), "3") << "after three hours the hero can learn nothing more";
    Tap("SubtractTrainingHour");
    Look("training_choice");
    Tap("trainingConfirmButton");
    EXPECT_EQ(Read(), "Let Ilse train?");
    ASSERT_TRUE(Until(isTraining, 5));

    Touch(yard);
    Look("training_yard");
    Tap("immediatelyCompleteButton");
    ASSERT_TRUE(Opens(WindowIndex::FastForwardMenu));
    // One hour less than the three offered leaves two, of which a few seconds have passed.
    EXPECT_TRUE(timeLeft().starts_with("01:59")) << timeLeft();
    Tap("singleUseButton");
    ASSERT_TRUE(Until([&] { return timeLeft().starts_with("01:29"); }, 3)) << timeLeft();
    Tap("multipleUseButton");
    Tap("OnClickIncrease");
    Look("training_several");
    Tap("OnClickUseButton");
    // Another half hour is gone, and under an hour the label begins with the minutes.
    ASSERT_TRUE(Until([&] { return timeLeft().starts_with("59:"); }, 3)) << timeLeft();
    EXPECT_EQ(Owned(potion), 1u);
    Look("training_hurried");
    Tap("payImmediatelyCompleteButton");
    Look("training_stones");
    Tap("btnOk");
    ASSERT_TRUE(Until([&] { return timeLeft() == "00:00"; }, 3)) << timeLeft();
    EXPECT_EQ(Owned(Purse::stone), 294u);
    stage->Back();
    Wait(1);

    Touch(yard);
    ASSERT_TRUE(Opens(WindowIndex::TrainingResultDialog));
    Look("training_result");
    // Shortening moves only the end. The experience still counts the two hours chosen, enough for
    // two levels.
    EXPECT_EQ(stage->Text("beforeLevelLabel") + " " + stage->Text("afterLevelLabel"), "17 19");
    Tap("continueButton");
    ASSERT_TRUE(Opens(WindowIndex::TrainingContinueWindow));
    Look("training_again");
    Tap("trainingButton");
    EXPECT_TRUE(Until(isTraining, 5));
    EXPECT_FALSE(IsOpen(WindowIndex::TrainingResultDialog));
}

TEST_F(PlayingTraining, AHeroCanTrainAtEachDrillYard)
{
    constexpr std::uint32_t bought = 4812;
    world.Piece<FacilitiesWorld>().Own(bought, {{2, 1, 1, 0}});
    EnterField();
    const AutoTrainingModel& model = AutoTrainingModel::Get();
    model.SendRequestUseTrainingFacility(FacilitiesWorld::drillYard, ilse, 3600);
    model.SendRequestUseTrainingFacility(bought, corin, 3600);
    // Waits for the second request, so the first has been answered too when Ilse is checked.
    EXPECT_TRUE(Until([&] { return model.HasTrainingCharacter(bought); }, 5));
    EXPECT_TRUE(model.IsCharacterInTrainingProgress(ilse));
    EXPECT_TRUE(model.IsCharacterInTrainingProgress(corin));
}

TEST_F(PlayingTraining, TheClientAsksWhichHeroesAreTrainingEvenIfTheInventoryArrivesLate)
{
    // Keeps the small world from answering, so that the inventory comes only when the test sends
    // it, after the player has entered.
    world.Ignore<C2A_request_inventory>();
    EnterField();
    const auto& asked = Watch<C2A_request_active_training_facility>();
    A2C_response_inventory late{world.Piece<Purse>().Owned()};
    late.inventory.flag = 0xffffffff;
    world.area.Send(late);
    Tap("OnClickGameMenu");
    EXPECT_TRUE(Until([&] { return !asked.empty(); }, 3));
}

} // namespace
} // namespace yondel
