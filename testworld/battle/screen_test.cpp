/*
 * Plays battles through the battle screen of a test world: gestures go in through the stage,
 * server messages through world.area, and the checks compare what the scene shows with what the
 * client sends back. Each test enters the field and starts a battle with Fights() before it
 * touches the screen. Watch<T>() comes before the gesture that it observes, and its result is held
 * by reference, so that messages arriving later are counted as well. Windows and fades need time,
 * so the tests poll with Until or Comes, and use Wait where an exact moment matters.
 */
#include "battle/battle_manager.h"
#include "battle/hud/gauges/indicators.h"
#include "battle/hud/gauges/ui_battle_character_hp.h"
#include "battle/hud/gauges/ui_battle_damage_number.h"
#include "battle/hud/pallet/ui_action_pallet.h"
#include "battle/hud/pallet/ui_action_target_button.h"
#include "battle/hud/tutorials/battle_tutorials.h"
#include "battle/hud/ui_battle_main.h"
#include "battle/results/ui_battle_win_window.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "input_sound/input/input_control.h"
#include "masterdata/helpers/string_table_helper.h"
#include "menus/level_up/stages/treasure_stages.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "story/ui_drama.h"
#include "testworld/battle/playing_battle.h"
#include "testworld/items/purse.h"
#include "testworld/texts_seen.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"

namespace yondel {
namespace {

class BattleScreenTest : public PlayingBattle {
protected:
    // Searches all gauges of the scene for one that aims at the object with this id and has a
    // progress bar below it. A gauge without a target is passed over before its ObjectID is read.
    bool ShowsGaugeOf(std::uint32_t id)
    {
        return std::ranges::any_of(stage->scene.All<UIBattleCharacterHP>(), [id](const auto* gauge) {
            return gauge->Target() && gauge->Target()->ObjectID == id &&
                   gauge->object.template FirstBelow<UIProgressBar>();
        });
    }
};

// Follows one battle from its first wave to the monster that joins. The reward pages can only be
// reached in this order, each through the button of the page before, so a page that doesn't come
// ends the test.
TEST_F(BattleScreenTest, TheBattleScreenShowsTheFightAndThenTheRewardsOfTheWin)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const auto& pallets = UIBattleMain::Get()->ActionPallet->SkillPallets();
    ASSERT_EQ(pallets.size(), 2u);
    EXPECT_EQ(pallets[0]->TargetObject()->ObjectID, W::hero);
    EXPECT_FALSE(Button(0, 2).object.Active()) << "this hero has two skills";
    EXPECT_EQ(TextsSeen(*stage, "nameLabel"), "Mira, Wanderer") << "a hero without a name is shown with their kind";
    EXPECT_EQ(pallets[0]->TargetObject()->Name, "Mira") << "the name is also shown above the hero's head";
    const auto& modes = Watch<C2A_battle_change_aimode>();
    Tap("OnClickSkillOn");
    // The wave comes first and the number of waves second, so {2, 3} must be shown as "2/3".
    world.area.Send(A2C_battle_update_wave_information{2, 3});
    Wait(0.5f);
    ASSERT_EQ(modes.size(), 1u);
    EXPECT_EQ(modes[0].newaimode, 1u);
    EXPECT_EQ(stage->Text("waveLabel"), "2/3");

    // The imp has no gauge until it is hit; the same question is asked again after the skill has
    // done its damage.
    EXPECT_FALSE(ShowsGaugeOf(W::imp));
    stage->Tap(Button(0, 0).object);
    ASSERT_TRUE(Comes("m_targetLabel"));
    Wait(0.1f);
    EXPECT_EQ(stage->Text("m_targetLabel"), "100");
    EXPECT_TRUE(ShowsGaugeOf(W::imp));
    EXPECT_TRUE(Button(0, 0).IsCoolDowning());
    // Cooling down concerns the used skill alone. The first button of the other pallet must stay
    // ready, because the battle is finished with it further down.
    EXPECT_FALSE(Button(1, 0).IsCoolDowning());
    Picture("screen_fight");

    // All three numbers arise at the same fighter with no time between them, which is when they
    // would most easily cover each other.
    for (const int recovery : {111, 222, 333}) Battle().MakeRecovery(recovery, {}, *Battle().GetBattleData(W::hero));
    // Maps the text of each number to its x position, so that the pairs below can be looked up by
    // what the player reads.
    std::map<std::string, float> places;
    for (const auto* number : stage->scene.All<UIBattleDamageNumber>())
        places[number->object.FirstBelow<UILabel>()->Text()] = number->transform.Position().x;
    // Compares each of the three numbers with both others. Positions of 0, 100 and 200 would pass,
    // while 0, 100 and 180 would fail, since the last two are only 80 apart.
    for (const auto& [one, other] : {std::pair("111", "222"), std::pair("222", "333"), std::pair("333", "111")})
        EXPECT_GT(std::abs(places[one] - places[other]), 90) << "each number can be read";
    // Asks for 40 more numbers on top of the three above, so that the count has to stop at its
    // limit of 32.
    for (int hit = 0; hit < 40; ++hit) Battle().MakeRecovery(hit, {}, *Battle().GetBattleData(W::hero));
    EXPECT_EQ(stage->scene.All<UIBattleDamageNumber>().size(), 32u);

    const auto& answers = Watch<C2A_request_battle_invite_monster>();
    stage->Tap(Button(1, 1).object);
    // An effect with the right id is not enough: it must also lie on the tapped button, to within
    // 0.01. Until repeats the search for up to one second, as the glow need not be there in the
    // frame of the tap.
    EXPECT_TRUE(Until(
        [this] {
            return std::ranges::any_of(stage->scene.All<EffectController>(), [](const EffectController* glow) {
                return glow->EffectId == EffectID::SkillPreparationUIEffect &&
                       Near(glow->transform.Position(), Button(1, 1).transform.Position(), 0.01f);
            });
        },
        1));
    Wait(1.5f);
    stage->Tap(Button(1, 0).object);
    ASSERT_TRUE(Comes("banner"));
    Wait(1);
    Picture("screen_victory");
    ASSERT_TRUE(Comes("OnConfTap"));
    // Keeps the place on the screen and not the button, because the following pages have buttons
    // of their own with the same name. Their places are compared with this one.
    const Vec2 next = stage->PointOn(stage->Find("OnConfTap"));
    Tap("OnConfTap");
    ASSERT_TRUE(Comes("itemGrid"));
    Wait(3);
    Picture("screen_items");
    // The path names the window as well, so that the button of this page is found and not the one
    // of another reward page.
    EXPECT_EQ(stage->PointOn(stage->Find("UITreasureOpenStageWindow/OnConfTap")), next);
    Tap("UITreasureOpenStageWindow/OnConfTap");
    ASSERT_TRUE(Comes("UILevelUpWindow/OnConfTap"));
    EXPECT_EQ(stage->PointOn(stage->Find("UILevelUpWindow/OnConfTap")), next) << "the button stays under the finger";
    Tap("UILevelUpWindow/OnConfTap");
    ASSERT_TRUE(Comes("OnJoin"));
    Picture("screen_join");
    // The monster that asks to join must still exist in the battle and stand within the view while
    // the question is open.
    const BattleObjectData* monster = Battle().GetBattleData(UIBattleWinWindow::joinMonsterObjectId);
    ASSERT_TRUE(monster);
    EXPECT_TRUE(ScreenPlace::Of(monster->Position()).isInside);
    Tap("OnJoin");
    Wait(2);
    // Exactly one answer may be sent. Agreeing is sent as 1, with an empty discharge list.
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].answer, 1u);
    EXPECT_TRUE(answers[0].discharge.empty());
    ASSERT_TRUE(WindowManager::IsActiveWindow(WindowIndex::CharacterJoinDetailWindow));
    WindowManager::Close(WindowIndex::CharacterJoinDetailWindow);
    EXPECT_TRUE(Until(IsInField));
}

// The touch begins while the item page is still fading in and ends after the fade, so it belongs
// to neither state entirely. A complete tap after it must still close the page.
TEST_F(BattleScreenTest, ATapOnNextCountsAlsoIfThePlayersFingerWasDownThereWhenThePageAppeared)
{
    EnterField();
    ASSERT_TRUE(Fights());
    // This message ends the battle at once, without a blow. The bait gives the item page something
    // to show.
    world.area.Send(A2C_battle_result_win{.gold = {{.basevalue = 5}}, .items = {{W::bait, 1}}});
    ASSERT_TRUE(Comes("OnConfTap"));
    const Vec2 next = stage->PointOn(stage->Find("OnConfTap"));
    const auto tap = [&] {
        stage->Down(next);
        stage->Up(next);
        Wait(0.2f);
    };
    Wait(1);
    tap();
    // Looks the page up anew on each call and gives null once it is gone, so no pointer to a
    // closed page is kept. Until uses it both for the arrival and, negated, for the closing.
    const auto items = [this] {
        const auto pages = stage->scene.All<UITreasureOpenStageWindow>();
        return pages.empty() ? nullptr : pages[0];
    };
    ASSERT_TRUE(Until(items, 5));
    Wait(0.4f);
    // This check and the one after the touch pin down the timing: the fade still runs after 0.4
    // seconds and is over 0.2 seconds later, with the finger still down. If the fade gets another
    // length, they fail rather than let the test miss its case.
    ASSERT_FALSE(items()->IsFadeInEnd());
    stage->Down(next);
    Wait(0.2f);
    ASSERT_TRUE(items()->IsFadeInEnd());
    stage->Up(next);
    Wait(0.1f);
    tap();
    EXPECT_TRUE(Until([&] { return !items(); }, 0.5f));
}

// Loses the same battle twice, first reviving and then giving up, and escapes from a second
// battle. The watched lists go on growing, so responses[0] belongs to the revival and responses[1]
// to giving up.
TEST_F(BattleScreenTest, ThePlayerCanReviveOrGiveUpAfterADefeatAndCanEscapeFromABattle)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const auto& responses = Watch<C2A_battle_result_lose_response>();
    const auto& ends = Watch<C2A_battle_end_result>();
    // The player is dragging the view and lifts the finger only when the battle is over.
    InputControl& input = *InputControl::GetInstance();
    // The drag goes straight to the input control in two steps that fit together: from 900 it
    // moves by -5 to 895, where the finger is lifted later.
    input.OnScreenPressed(nullptr, true, {900, 300});
    input.OnScreenDragged(nullptr, nullptr, {-5, 0}, {895, 300}, false);
    world.Piece<W>().Lose();
    ASSERT_TRUE(Comes("OnRetryButton"));
    input.OnScreenPressed(nullptr, false, {895, 300});
    Wait(1);
    Picture("screen_lose");
    Tap("OnRetryButton");
    Tap("OnClickBuy");
    // The revival is complete only when the hero lives and the battle screen is back; either alone
    // would let the test go on too early.
    ASSERT_TRUE(Until([] { return !Battle().GetBattleData(W::hero)->IsDead() && !UIBattleMain::IsHide(); }, 10));
    Wait(2);
    ASSERT_EQ(responses.size(), 1u);
    // Reviving is answered with 1 and giving up with 0. A revived battle goes on, so no end result
    // may have been sent yet.
    EXPECT_EQ(responses[0].result, 1u);
    EXPECT_TRUE(ends.empty());
    EXPECT_TRUE(Button(0, 0).object.Active() && Button(0, 0).IsAvailableSkill());
    // Indicators without a target don't count, since they point at nobody.
    EXPECT_EQ(std::ranges::count_if(stage->scene.All<UIBattleCharacterIndicator>(),
                  [](const auto* arrow) { return arrow->GetTarget() != nullptr; }),
        3)
        << "arrows point again at fighters who are out of sight";
    const auto& moves = Watch<C2A_battle_move_speed>();
    // The tap switches to choosing a target but must not send anyone off by itself, so the list of
    // moves stays empty.
    stage->Tap(stage->scene.All<UIActionTargetButton>()[0]->object);
    EXPECT_TRUE(Battle().CanTargeting());
    Wait(0.2f);
    EXPECT_TRUE(moves.empty());

    Tap("OnClickChat"); // opens the chat, which then lies behind the question
    world.Piece<W>().Lose();
    Tap("OnGiveUpButton");
    Tap("YES");
    ASSERT_TRUE(Until(IsInField));
    ASSERT_EQ(responses.size(), 2u);
    EXPECT_EQ(responses[1].result, 0u);
    EXPECT_EQ(ends.size(), 1u);

    ASSERT_TRUE(Fights());
    const auto& escapes = Watch<C2A_request_battle_escape>();
    Tap("OnClickEscape");
    Tap("YES");
    EXPECT_TRUE(Until(IsInField));
    EXPECT_EQ(escapes.size(), 1u);
}

// Hides the timer behind a drama and lets time pass meanwhile, to show that the deadline counts on
// although nothing displays it.
TEST_F(BattleScreenTest, TheBattleTimerIsHiddenDuringADramaButGoesOn)
{
    EnterField();
    ASSERT_TRUE(Fights());
    world.area.Send(A2C_battle_update_limittime{GameTime::BattleNow().time + 100'000});
    ASSERT_TRUE(Comes("timerLabel"));
    world.area.Send(A2C_play_drama{{.code = 1}});
    ASSERT_TRUE(Until(UIDrama::IsDramaMode));
    Wait(2);
    EXPECT_FALSE(stage->Shows("timerLabel"));
    clock.Pass({60'000});
    Tap("UIDrama/OnClickSkip");
    WindowManager::Close(WindowIndex::Drama);
    ASSERT_TRUE(Comes("timerLabel"));
    // Of the 100 seconds, 60 pass in one leap and at least two in the wait before it, which leaves
    // at most 38. The check accepts 30 to 39 and so leaves room for the waits in between.
    EXPECT_EQ(stage->Text("timerLabel").substr(0, 4), "00:3");
}

TEST_F(BattleScreenTest, BaitIsThrownOnceAndANoticeAppearsIfThePlayerHasNone)
{
    EnterField();
    Purse& purse = world.Piece<Purse>();
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    // The first round has one bait, which is thrown: the button goes and no notice comes. The
    // second has none: the button stays and the notice appears.
    for (const std::uint32_t count : {1u, 0u}) {
        purse.Set(W::bait, count);
        Wait(0.5f);
        ASSERT_TRUE(Fights());
        Wait(0.5f);
        EXPECT_EQ(stage->Text("countLabel"), TextOf("DIC_BATTLE_KIBIDAN_COUNT", count));
        Tap("OnClickKibidan");
        Wait(0.5f);
        Picture(count == 0 ? "screen_no_bait" : "screen_bait_thrown");
        EXPECT_EQ(stage->Shows("OnClickKibidan"), count == 0);
        EXPECT_EQ(stage->Shows("errorLabel"), count == 0);
        // Ends the battle from the server's side, so that the next round starts from the field
        // again.
        world.area.Send(A2C_battle_result_force_end{});
        ASSERT_TRUE(Until(IsInField));
    }
    // Counts over both rounds, so the tap without bait has sent no request.
    ASSERT_EQ(uses.size(), 1u);
    EXPECT_EQ(std::pair(uses[0].itemcode, uses[0].count), std::pair(std::uint64_t{W::bait}, 1u));
    EXPECT_EQ(purse.Count(W::bait), 0u);
}

TEST_F(BattleScreenTest, ABattleTutorialAllowsOnlyItsGestureUntilTheAttackHitsOrTheBattleEnds)
{
    // Asks the input control whether it would let a tap through, without making one.
    const auto allowsTaps = [] { return InputControl::GetInstance()->Validate(InputControl::EventType::Tapped, {}); };
    EnterField();
    ASSERT_TRUE(Fights());
    WindowManager::CreateAndOpen(WindowIndex::TutorialBattleAttack);
    ASSERT_TRUE(Comes("dragLineSprite"));
    Wait(0.6f);
    Picture("screen_tutorial");
    EXPECT_FALSE(allowsTaps());
    // Aims 0.7 above the imp's position and converts the point to the screen, where the stage's
    // gestures take place.
    const Vec2 imp = Camera::Main()->ToScreen(Battle().GetBattleData(W::imp)->Position() + upAxis * 0.7f);
    stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
    Wait(0.1f);
    stage->Move(imp);
    Wait(0.3f);
    stage->Up(imp);
    EXPECT_TRUE(Until([this] { return !stage->Shows("dragLineSprite"); }, 10));
    EXPECT_TRUE(allowsTaps());

    // Opens the tutorial again but leaves its gesture undone. The end of the battle must lift the
    // restriction as well, or the player would be unable to tap in the field.
    WindowManager::CreateAndOpen(WindowIndex::TutorialBattleAttack);
    ASSERT_TRUE(Comes("dragLineSprite"));
    world.area.Send(A2C_battle_result_force_end{});
    ASSERT_TRUE(Until(IsInField));
    EXPECT_TRUE(allowsTaps());
}

TEST_F(BattleScreenTest, ADragScrollsTheViewOnlyWhenItComesBackToTheEdge)
{
    EnterField();
    ASSERT_TRUE(Fights());
    Wait(1);
    // Moves the finger, gives the view half a second to follow, and returns the camera's x, which
    // falls when the view scrolls to the left.
    const auto drag = [this](Vec2 to) {
        stage->Move(to);
        Wait(0.5f);
        return Camera::Main()->transform.Position().x;
    };
    const float before = Camera::Main()->transform.Position().x;
    stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
    Wait(0.1f);
    EXPECT_NEAR(drag({200, 400}), before, 0.05f) << "the monster stays where the player aims";
    EXPECT_NEAR(drag({900, 600}), before, 0.05f);
    // The finger has been in the middle since it left the button, so now the left edge scrolls the
    // view. The move to x = 200 before it had no such effect.
    EXPECT_LT(drag({50, 600}), before - 0.5f);
    stage->Up({50, 600});

    stage->Down(stage->PointOn(Button(0, 0).object));
    Wait(3);
    ASSERT_TRUE(Battle().IsPreparing());
    const float middle = Camera::Main()->transform.Position().x;
    // Goes straight to the input control instead of the held skill button. Such a drag scrolls at
    // the edge at once, without having been in the middle first.
    InputControl::GetInstance()->OnScreenDragged(nullptr, nullptr, {}, {50, 600}, false);
    Wait(0.5f);
    EXPECT_LT(Camera::Main()->transform.Position().x, middle - 0.5f) << "a drag that begins on the field";
}

// Sends both heroes to one point. A distance between 1 and 2 shows that they neither stand inside
// each other nor end up far apart.
TEST_F(BattleScreenTest, HeroesWhomThePlayerSendsToOnePlaceStandSideBySide)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const Vec2 place = Camera::Main()->ToScreen({-2, 0, -1});
    Tap("OnClickAllSelect");
    stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
    stage->Move(place);
    Wait(0.2f);
    stage->Up(place);
    Wait(3);
    Picture("screen_side_by_side");
    const float distance = HorizontalDistance(Fighter(W::hero)->Position(), Fighter(W::partner)->Position());
    EXPECT_TRUE(distance > 1 && distance < 2) << distance;
}

TEST_F(BattleScreenTest, ASkillIsUsedOnTheMonsterOntoWhichThePlayerDragsIt)
{
    EnterField();
    ASSERT_TRUE(Fights());
    Wait(1);
    const auto& uses = Watch<C2A_battle_request_use_skill>();
    // Drags the first skill along the given places and lifts the finger at the last one, so the
    // list must not be empty. Whether the skill is used or dropped, it may not remain in
    // preparation afterwards.
    const auto drag = [&](std::initializer_list<Vec2> way) {
        const Vec2 button = stage->PointOn(Button(0, 0).object);
        stage->Down(button);
        Wait(0.1f);
        for (const Vec2 place : way) {
            stage->Move(place);
            Wait(0.3f);
        }
        stage->Up(std::data(way)[way.size() - 1]);
        Wait(0.3f);
        EXPECT_FALSE(Battle().IsPreparing());
    };
    // Computes the place anew for each drag, because the imp and the camera may have moved since
    // the last one.
    const auto imp = []() -> Vec2 {
        return Camera::Main()->ToScreen(Battle().GetBattleData(W::imp)->Position() + upAxis * 0.7f);
    };
    drag({imp(), stage->PointOn(Button(0, 0).object)});
    EXPECT_TRUE(uses.empty()) << "the player has changed their mind";
    drag({imp(), {1500, 500}});
    EXPECT_TRUE(uses.empty()) << "nobody is there";
    drag({imp()});
    ASSERT_EQ(uses.size(), 1u);
    EXPECT_EQ(uses[0].targetid, W::imp);
}

// All heroes are selected first, so a release that was taken for an order would send a move
// request. The last y of -100 lies outside the window.
TEST_F(BattleScreenTest, ADragOfTheViewThatEndsOutsideTheWindowOrdersNothing)
{
    EnterField();
    ASSERT_TRUE(Fights());
    Tap("OnClickAllSelect");
    const auto& moves = Watch<C2A_battle_move_speed>();
    stage->Down({900, 600}, -1);
    for (const float y : {500.0f, 300.0f, -100.0f}) {
        stage->Move({900, y}, -1);
        Wait(0.1f);
    }
    stage->Up({900, -100}, -1);
    Wait(0.3f);
    EXPECT_TRUE(moves.empty());
}

// The tutorial opens while the finger is on its way. The running drag must still reach the imp and
// order one move.
TEST_F(BattleScreenTest, ADragThatBeganBeforeATutorialCanBeCompleted)
{
    EnterField();
    ASSERT_TRUE(Fights());
    const auto& moves = Watch<C2A_battle_move_speed>();
    const Vec2 imp = Camera::Main()->ToScreen(Battle().GetBattleData(W::imp)->Position() + upAxis * 0.7f);
    stage->Down(stage->PointOn(stage->Find("targetCharaButton")));
    Wait(0.1f);
    stage->Move({900, 400});
    Wait(0.1f);
    WindowManager::CreateAndOpen(WindowIndex::TutorialBattleSkill);
    ASSERT_TRUE(Comes("tapObject"));
    stage->Move(imp);
    Wait(0.3f);
    stage->Up(imp);
    Wait(0.3f);
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].moves[0].subtagetobjectid, W::imp);
    // Shows that the tutorial does refuse drags, so the one above got through because it had begun
    // earlier.
    EXPECT_FALSE(InputControl::GetInstance()->Validate(InputControl::EventType::Dragged, {}));
}

} // namespace
} // namespace yondel
