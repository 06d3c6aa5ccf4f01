/*
 * Plays fishing through the client's own windows and taps, against a FishingWorld that answers as
 * the server. A fixture opens the pond, enters the field and walks the player to the shore; Begin
 * then enters fishing mode and Cast throws a line. The tests follow the client's FishState from
 * Idle through Wait and Atk to the result and back, and compare the labels on screen with the
 * requests that Watch has collected. Where the world wouldn't produce a case by itself, a test
 * sends the server's message directly.
 */
#include "characters/models/character_object_root_controller.h"
#include "core/settings/game_config.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "modes/fishing/fishing_mode.h"
#include "net/vectors.h"
#include "testworld/field/objects_world.h"
#include "testworld/modes/fishing_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/modes/tap_place.h"

namespace yondel {
namespace {

using enum WindowIndex;

class PlayingFishing : public PlayingMode {
protected:
    // The pond must be open before EnterField, because the world reads isOpen when it describes
    // the area and when the player enters. The walk to the shore brings up the balloon that Begin
    // taps.
    void SetUp() override
    {
        world.Piece<FishingWorld>().isOpen = true;
        EnterField();
        FieldManager& field = *FieldManager::GetInstance();
        field.SendObjectMoveRequest(*field.Self, {Vec3(6, 0, -5), s3cVector(FishingWorld::shore)}, 1);
        ASSERT_TRUE(Shows("balloonRoot", 20));
        Wait(2);
    }

    static FieldObjectData& Self() { return *FieldManager::GetInstance()->Self; }
    // A hidden character keeps its object and position and has just its child parts switched off,
    // so the parts are what is checked.
    static bool IsSeen(const FieldObjectData& one)
    {
        return std::ranges::any_of(one.transform.Children(), [](Transform* part) { return part->object.Active(); });
    }
    static FishState State() { return FishingMode::GetInstance()->CurrentFishState(); }
    // The limit of 15 seconds leaves room for the world's own delays, such as the one between a
    // cast and its bite.
    bool Becomes(FishState state)
    {
        return Until([=] { return State() == state; }, 15);
    }
    // Watching starts before the tap, so that modes[0] is the request that this tap causes.
    // Character 1 is expected whatever the settings hold.
    void Begin()
    {
        const auto& modes = Watch<C2A_request_fishing_mode>();
        Tap("balloonRoot");
        ASSERT_TRUE(Opens(FishingWindow) && Until([&] { return !modes.empty(); }, 10));
        EXPECT_EQ(modes[0].charactercode, 1u);
        EXPECT_EQ(modes[0].rodcode, FishingWorld::rod);
    }
    // Needs fishing mode in its idle state. The bait is set directly, which spares the tests the
    // equipment window, and is set again for each cast.
    void Cast()
    {
        FishingMode::UpdateFishingBaitCode(FishingWorld::worm);
        TapPlace(farWater);
        ASSERT_TRUE(Becomes(FishState::Wait) && Opens(FishingActionWindow));
    }
    // It lies 11.5 m from the shore (x 26 against 14.5), beyond the reach of the line, so a cast
    // towards it is cut to 8 m and ends near x 22.5.
    static constexpr Vec3 farWater{26, -0.35f, -5};
};

TEST_F(PlayingFishing, ThePlayerCatchesAFishAndSeesItsRewardAndTheRecords)
{
    const auto& casts = Watch<C2A_request_fishing_start>();
    const auto& pulls = Watch<C2A_response_fishing_rodaction_start>();
    const auto& ends = Watch<C2A_request_fishing_resultend>();
    Begin();
    EXPECT_FALSE(IsSeen(Self()));
    // The next level needs 20 points and a catch gives 25, so the one catch below is enough for a
    // level-up.
    EXPECT_EQ(Texts(FishingWindow, "currentFishExpRateLabel"), "0/20");
    TapPlace(farWater);
    EXPECT_EQ(Read(), "You need a bait to fish.");
    Press(FishingWindow, "OnClickFishingBait");
    ASSERT_TRUE(Opens(FishingEquipmentWindow));
    Picture("fishing_tackle");
    Press(FishingEquipmentWindow, "OnClickEquipment", 1);
    Press(FishingEquipmentWindow, "OnClickClose");
    EXPECT_EQ(Texts(FishingWindow, "labelBaitCount"), "×20");
    Press(FishingWindow, "OnClickMenu");
    Picture("fishing_idle");

    TapPlace({8, 0, -5});
    EXPECT_EQ(State(), FishState::Idle) << "a tap on land casts no line";
    TapPlace(farWater);
    // Closing the window during a cast has no effect, as the next check shows.
    WindowManager::Close(FishingWindow);
    EXPECT_TRUE(IsOpen(FishingWindow));
    // The tap alone sends nothing: after 1.5 seconds there is still no request, and it has gone
    // out by the time the action window opens.
    Wait(1.5f);
    EXPECT_TRUE(casts.empty());
    ASSERT_TRUE(Opens(FishingActionWindow));
    ASSERT_EQ(casts.size(), 1u);
    EXPECT_EQ(casts[0].feedcode, FishingWorld::worm);
    EXPECT_NEAR(HorizontalDistance(s3cVector(casts[0].target), Self().Position()), 8, 0.01)
        << "the rod's line is 8 m long";
    Picture("fishing_cast");

    ASSERT_TRUE(Becomes(FishState::Atk));
    // This tap comes before the gauge's message is shown and sends no pull, which is why exactly
    // one pull is counted after the second tap.
    stage->Tap("OnClickStop"); // stops the gauge too early
    ASSERT_TRUE(Shows("popMsgLabel"));
    // At half a sweep a second, this wait brings the gauge a little past its middle, well inside
    // the zone from 30 to 85 in which the world lands the fish.
    Wait(1.1f);
    stage->Tap("OnClickStop");
    ASSERT_TRUE(Opens(FishingResultWindow));
    ASSERT_EQ(pulls.size(), 1u);
    EXPECT_NEAR(pulls[0].gauge, 58, 8) << "the gauge makes half a sweep in a second";
    ASSERT_TRUE(Shows("mainContainer", 20));
    Wait(2);
    Picture("fishing_result");
    EXPECT_EQ(Texts(FishingResultWindow, "fishNameLabel"), "Reed Perch");
    EXPECT_EQ(Texts(FishingResultWindow, "normalLengthLabel"), "31.5 cm");
    EXPECT_EQ(Texts(FishingResultWindow, "expLabel"), "+25");
    EXPECT_EQ(Seen(FishingResultWindow, "newBadge").size(), 1u);
    Press(FishingResultWindow, "OnClickClose");
    ASSERT_TRUE(Opens(SimpleGetItemWindow));
    EXPECT_EQ(Seen(SimpleGetItemWindow, "itemIcon").size(), 1u) << "worms from several rewards share an icon";
    Press(SimpleGetItemWindow, "OnClickClose");
    ASSERT_TRUE(Opens(FishingLevelUpWindow));
    Picture("fishing_level_up");
    EXPECT_EQ(Texts(FishingLevelUpWindow, "afterLevellabel"), "Lv 2");
    // The client reports the end of the result after the last of its windows, so nothing may have
    // been sent while the level-up is still open.
    EXPECT_TRUE(ends.empty());
    Press(FishingLevelUpWindow, "OnClickClose");
    ASSERT_TRUE(Until([&] { return ends.size() == 1; }, 5));
    EXPECT_EQ(ends[0].fish_code, 101u);
    Wait(0.5f);
    Press(FishingWindow, "OnClickExp");
    ASSERT_TRUE(Opens(FishingLevelInformationWindow));
    // With 25 points the player is past the last threshold, and the dash stands in place of a next
    // one.
    EXPECT_EQ(Texts(FishingLevelInformationWindow, "expLabel"), "25/-");
    Press(FishingLevelInformationWindow, "OnClickClose");

    Cast();
    // Cancelling also makes the world drop the pending bite, which would otherwise arrive while
    // the library is open.
    Press(FishingActionWindow, "OnClickCancel");
    ASSERT_TRUE(Becomes(FishState::Idle));

    Press(FishingWindow, "OnClickFishLibrary");
    ASSERT_TRUE(Opens(FishingAreaRecordWindow));
    Picture("fishing_areas");
    EXPECT_EQ(Texts(FishingAreaRecordWindow, "fishingAreaNameLabel"), "Lily Pond, ???");
    // One of the pond's three fish is caught, hence 33%; the second area has no record at all.
    EXPECT_EQ(Texts(FishingAreaRecordWindow, "completeRateLabel"), "33%, 0%");
    EXPECT_EQ(Texts(FishingAreaRecordWindow, "fishNameLabel"), "Reed Perch, ..., ...");
    Press(FishingAreaRecordWindow, "OnClickFullLibraryWindow");
    ASSERT_TRUE(Opens(FishingLibraryWindow));
    Picture("fishing_library");
    EXPECT_EQ(Texts(FishingLibraryWindow, "labelFishName"), "Reed Perch, ???, ???");
    Press(FishingLibraryWindow, "OnClickMe");
    ASSERT_TRUE(Opens(FishingLibraryInfoWindow));
    Picture("fishing_fish");
    EXPECT_EQ(Texts(FishingLibraryInfoWindow, "labelFishSpot"), "Lily Pond");
    Press(FishingLibraryInfoWindow, "toggleBonus");
    EXPECT_EQ(Texts(FishingLibraryInfoWindow, "stepLabel"), "Reed Perch: over 40 cm, Reed Perch: first catch");
    Press(FishingLibraryInfoWindow, "toggleRanking");
    // The world puts a rival 20 cm ahead of the player's own fish: 31.5 + 20 = 51.5.
    EXPECT_EQ(Texts(FishingLibraryInfoWindow, "pointLabel"), "51.5 cm, 31.5 cm");
    WindowManager::Close({FishingLibraryInfoWindow, FishingLibraryWindow, FishingAreaRecordWindow});
    Wait(0.8f);

    Press(FishingWindow, "OnClickFishRanking");
    ASSERT_TRUE(Opens(FishingRankingWindow));
    Wait(0.5f);
    Picture("fishing_ranking");
    EXPECT_EQ(Texts(FishingRankingWindow, "labelTitle"), "The Pond Cup");
    EXPECT_EQ(Texts(FishingRankingWindow, "labelPeriod"), "11/1 to 12/31, 4:00");
    EXPECT_EQ(Texts(FishingRankingWindow, "rankLabel"), "No. 1, No. 2");
    Press(FishingRankingWindow, "OnClickRewardInfo");
    ASSERT_TRUE(Opens(FishingRankingRewardWindow));
    EXPECT_EQ(Texts(FishingRankingRewardWindow, "stepLabel"), "No. 1, No. 2 to 10");
    EXPECT_EQ(Texts(FishingRankingRewardWindow, "labelFishSize"), "31.5 cm");
}

// Runs through a timeout, a bad pull, an unknown gauge, a refused cast and a catch cut short by
// entering the area again. The steps share one session, so each must leave the client able to cast
// for the next.
TEST_F(PlayingFishing, EveryFailedCastLetsThePlayerFishAgain)
{
    const auto& pulls = Watch<C2A_response_fishing_rodaction_start>();
    const auto& ends = Watch<C2A_request_fishing_resultend>();
    const auto& cancels = Watch<C2A_request_fishing_cancel>();
    Begin();
    Cast();
    ASSERT_TRUE(Shows("popMsgLabel"));
    Picture("fishing_gauge");
    ASSERT_TRUE(Becomes(FishState::Idle)) << "the time runs out";
    EXPECT_TRUE(pulls.empty() && !IsOpen(FishingActionWindow));
    EXPECT_TRUE(Until([] { return Texts(FishingWindow, "notificationText") == "The fish got away."; }, 3));

    Cast();
    ASSERT_TRUE(Shows("popMsgLabel"));
    // The gauge has only just started, so its value is below 30 and the world answers with a
    // failure. A failed pull opens the result window too, but sends no request for the result's
    // end.
    stage->Tap("OnClickStop");
    ASSERT_TRUE(Shows("centerCloseButton"));
    Press(FishingResultWindow, "OnClickClose");
    ASSERT_TRUE(Becomes(FishState::Idle));
    EXPECT_TRUE(ends.empty());

    Cast();
    // Sent before the world's own bite is due. The client has no gauge with this code and gives up
    // the cast by itself, with one cancel request that also clears the world's bite.
    world.area.Send(A2C_request_fishing_rodaction_start{.gaugecode = 999});
    ASSERT_TRUE(Becomes(FishState::Idle));
    EXPECT_EQ(cancels.size(), 1u);

    // A record without rewards, and with an unknown achievement.
    world.area.Send(A2C_fishing_result{
        .new_fish = {101, 45}, .old_fish = {101, 30}, .avchievements = {999}, .before_exp = 0, .after_exp = 20});
    ASSERT_TRUE(Shows("lastAchievementUnLockedObjRoot", 25));
    Wait(2);
    EXPECT_EQ(Texts(FishingResultWindow, "newLengthLabel"), "45.0 cm");
    Press(FishingResultWindow, "OnClickClose");
    // 20 points reach the threshold exactly, and that already counts as a level-up.
    ASSERT_TRUE(Opens(FishingLevelUpWindow));
    Press(FishingLevelUpWindow, "OnClickClose");
    ASSERT_TRUE(Becomes(FishState::Idle));

    // Silences the world's own answer, so that the refusal below is the first one the client gets.
    // The world then takes no bait and plans no bite either.
    world.Ignore<C2A_request_fishing_start>();
    Cast();
    world.area.Send(A2C_response_fishing_start{.result = 1});
    EXPECT_EQ(Read(), "You can't fish here just now.");
    // The refusal shows a message but doesn't end the cast.
    EXPECT_EQ(State(), FishState::Wait);
    // Earlier results in this test may have been reported already, so the check below counts from
    // here.
    const std::size_t seen = ends.size();
    world.area.Send(A2C_fishing_result{.new_fish = {102, 45}});
    ASSERT_TRUE(Becomes(FishState::Up));
    // Entering the area again interrupts the catch while the fish is being pulled up. The client
    // must still report it, leave fishing mode and show the player's character again.
    world.SendArea();
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(State(), FishState::Idle);
    ASSERT_EQ(ends.size(), seen + 1) << "a catch that the player had no time to look at";
    EXPECT_EQ(ends.back().fish_code, 102u);
    EXPECT_FALSE(FieldManager::GetInstance()->IsInFishingMode || IsOpen(FishingWindow));
    EXPECT_TRUE(IsSeen(Self()));
}

TEST_F(PlayingFishing, OnlyOwnedFishingCharactersCanBeChosenAndAFairyStandsBesideThePlayer)
{
    // Must be set before Begin, whose check for character 1 then proves that the client falls back
    // to an owned one.
    Config::GetGameConfig().CurrentFishCharacterTableCode = 2; // a fishing character that the player doesn't own
    Begin();
    // Begin has already caused one request; this watch starts after it, so that modes[0] is the
    // change of character.
    const auto& modes = Watch<C2A_request_fishing_mode>();
    Press(FishingWindow, "OnClickMenu");
    Press(FishingWindow, "OnClickShop");
    ASSERT_TRUE(Opens(ShopWindow));
    WindowManager::Close(ShopWindow);
    Wait(1);
    Press(FishingWindow, "OnClickCharaSelect");
    ASSERT_TRUE(Opens(FishingCharacterWindow));
    Press(FishingCharacterWindow, "OnClickTabFairyChara");
    Press(FishingCharacterWindow, "OnClickMe", 1);
    // The second fairy isn't owned: pressing it selects nothing and offers a purchase instead.
    EXPECT_EQ(Seen(FishingCharacterWindow, "objLight").size(), 0u);
    EXPECT_EQ(Seen(FishingCharacterWindow, "purchaseButton").size(), 1u);
    Press(FishingCharacterWindow, "OnClickMe");
    Picture("fishing_fishers");
    Press(FishingCharacterWindow, "OnClickChangeCharacter");
    ASSERT_TRUE(Until([&] { return !modes.empty(); }, 10));
    EXPECT_EQ(modes[0].charactercode, 3u);
    // Unlike the fishing character in the first test, which replaces the player, a fairy leaves
    // the player visible and stands 1.2 m away.
    EXPECT_TRUE(IsSeen(Self()));
    EXPECT_NEAR(HorizontalDistance(FishingMode::GetInstance()->SelfFisher()->Position(), Self().Position()), 1.2, 0.01);
}

TEST_F(PlayingFishing, AnotherPlayersFishingCharacterAppearsOnceWhereTheyStopAndDisappearsWhenTheyMove)
{
    constexpr std::uint32_t id = 6301;
    FieldManager& field = *FieldManager::GetInstance();
    field.CreateAreaBlockAnotherPlayer({world.Piece<ObjectsWorld>().Player(id, "Ann", {14, 0, -3})});
    ASSERT_TRUE(Until([&] { return field.GetFieldData(id) && field.GetFieldData(id)->IsVisibleInField; }, 15));
    Wait(2);
    FieldObjectData& ann = *field.GetFieldData(id);
    // Searches the scene anew at each call, so that leftovers and duplicates are counted.
    const auto fishers = [&] { return field.characterRoot->object.Below<FieldFishCharcterData>(true); };
    const A2C_change_fishing_mode begins{.objectid = id, .charactercode = 1, .rodcode = FishingWorld::rod};
    world.area.Send(begins);
    // Repeated on purpose: a second message for the same player must not create a second fishing
    // character.
    world.area.Send(begins);
    ASSERT_TRUE(Until([&] { return !IsSeen(ann); }, 10));
    ASSERT_EQ(fishers().size(), 1u);
    world.area.Send(A2C_player_fishing_start{.objectid = id, .target = {22, 0, -3}});
    Wait(1.5f);
    // The target lies straight along x from Ann, from 14 to 22 at the same z, which is a yaw of 90
    // degrees.
    EXPECT_NEAR(fishers()[0]->Yaw(), 90, 1);

    world.area.Send(A2C_block_update_position{{{id, {14, 0, -8}}}});
    // Short enough that the 5 m walk is still under way: the first movement, not the arrival, must
    // end the fishing.
    Wait(0.2f);
    EXPECT_TRUE(IsSeen(ann));
    EXPECT_TRUE(fishers().empty());

    // The player is still shown on the way when they begin to fish at its end.
    world.area.Send(A2C_block_move_stop{{{id, {14, 0, -8, 90}}}});
    world.area.Send(begins);
    Wait(2);
    ASSERT_EQ(fishers().size(), 1u);
    EXPECT_LT(HorizontalDistance(fishers()[0]->Position(), {14, 0, -8}), 0.01f);
}

} // namespace
} // namespace yondel
