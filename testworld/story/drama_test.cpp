/*
 * Tests dramas that the server starts: how taps, answers and interruptions act on them, and what
 * they leave behind in the field. The world sends a drama by code and branch, the tests tap on the
 * stage, and the branch reported at the end shows which way the player took. Several tests concern
 * the moment just after a drama, when the player may still be tapping and the field's menu has
 * only just come back.
 */
#include "protocol/field.h"
#include "protocol/quests.h"
#include "story/drama/ui_drama_part.h"
#include "story/ui_drama.h"
#include "testworld/field/objects_world.h"
#include "testworld/playing.h"
#include "testworld/story/quests_world.h"
#include "ui/window/window_manager.h"

#include "engine/camera.h"
#include "engine/ui/touch.h"

namespace yondel {
namespace {

class PlayingDrama : public Playing {
protected:
    static constexpr std::uint32_t darkness = 3801, fades = 0, loads = 1, talks = 2,
                                   hides = 3; // a drama and its branches

    void TapAt(Vec2 place)
    {
        stage->Down(place);
        stage->Up(place);
        Wait(0.3f);
    }
    /// Starts a conversation and taps this place until it ends.
    void TapThroughConversation(Vec2 place)
    {
        world.area.Send(A2C_play_drama{{.code = darkness, .index = talks}});
        ASSERT_TRUE(Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 10));
        // The limit of 100 taps, 0.3 seconds apart, ends the loop after about 30 seconds if the
        // conversation doesn't.
        for (int taps = 0; taps < 100 && UIDrama::IsDramaModeAndUIActived(); ++taps) TapAt(place);
    }
};

TEST_F(PlayingDrama, TheServerLearnsWhichBranchOfADramaThePlayerChose)
{
    EnterField();
    Wait(1.5f);
    const auto& results = Watch<C2A_end_play_drama>();
    const auto& orders = Watch<C2A_request_order_quest>();
    // The part of the window can be visible before its character has been loaded, so both are
    // checked.
    const auto stands = [&](const char* side) {
        return stage->Shows(side) && stage->Get<UIDramaPart>(side).CharacterObject();
    };
    world.area.Send(A2C_play_drama{{.code = world.Piece<ObjectsWorld>().story}});
    ASSERT_TRUE(Until([&] { return stands("leftCharacter"); }));
    Wait(2);
    Tap("OnTouch");
    ASSERT_TRUE(Until([&] { return stands("rightCharacter"); }));
    Wait(2);
    Picture("drama_speakers");
    // Noted before the question appears, to compare the button's place later.
    const Vec2 log = stage->PointOn(stage->Find("OnClickHistory"));

    Tap("OnClickHistory");
    Wait(0.5f);
    EXPECT_EQ(stage->Text("history/nameLabel"), "Bramble Imp");
    Picture("drama_backlog");
    Tap("history/OnClickClose");
    Tap("OnTouch");
    ASSERT_TRUE(Until([&] { return stage->Shows("questionButtonList"); }));
    Wait(0.5f);
    Picture("drama_question");
    EXPECT_EQ(stage->PointOn(stage->Find("OnClickHistory")), log) << "the log mustn't take the place of \"Skip\"";
    stage->Tap(stage->Find("lineUp").transform.Children()[1]->object);
    ASSERT_TRUE(Until([&] { return Dialog() == "Vouch for the imp?"; }));
    Tap("CommonDialog/foot/buttons/YES");
    // Skipping doesn't run past the page that the drama opens. The quest can be accepted only
    // after that page has been closed.
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([&] { return stage->Shows("WebViewWindow/OnClickClose"); }));
    Wait(1);
    EXPECT_FALSE(stage->Shows("OnClickAccept"));
    Tap("WebViewWindow/OnClickClose");
    Tap("OnClickAccept");
    Tap("OnClickNonActive");
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([&] { return !UIDrama::IsDramaModeAndUIActived(); }));
    ASSERT_EQ(results.size(), 1u);
    // The result proves that the server's answer to the order came back into the drama and chose
    // its branch.
    EXPECT_EQ(results[0].resultcode, 4u); // this branch follows only when the server has accepted the quest
    ASSERT_EQ(orders.size(), 1u);
    EXPECT_EQ(orders[0].questcode, QuestsWorld::leaves);
    EXPECT_TRUE(Until([&] { return stage->Shows("OnClickGameMenu"); }));
}

TEST_F(PlayingDrama, QuickTapsAdvanceADramaButDontAnswerItsQuestion)
{
    EnterField();
    Wait(1.5f);
    const auto tapUntil = [this](const std::function<bool()>& condition, float limit) {
        const Vec2 middle(960, 540); // where the answers appear, too
        // The condition is checked before each tap, so tapping stops as soon as it holds.
        for (float time = 0; !condition() && time < limit; time += 0.2f) {
            stage->Down(middle);
            stage->Up(middle);
            Wait(0.2f);
        }
        return condition();
    };
    const auto isAsked = [this] { return stage->Shows("questionButtonList"); };
    world.area.Send(A2C_play_drama{{.code = world.Piece<ObjectsWorld>().story}});
    EXPECT_TRUE(tapUntil(isAsked, 20));
    // The same quick taps go on for 0.6 seconds on the place of the answers, and the question must
    // still be there afterwards.
    EXPECT_FALSE(tapUntil([&] { return !isAsked(); }, 0.6f));
}

TEST_F(PlayingDrama, QuickTapsThatGoOnAfterADramaDontReachTheField)
{
    EnterField();
    Wait(1.5f);
    int reached = 0;
    const struct : Tracked {
    } listener;
    TouchInput& touches = TouchInput::Get();
    // A tap that hits no object of the interface arrives as fallThrough, which is how a tap on the
    // field is recognised here.
    touches.clicked.Add(listener, [&](SceneObject* object) { reached += object == touches.fallThrough; });
    constexpr Vec2 place(960, 700);
    TapThroughConversation(place);
    // This tap comes right after the last one of the conversation and in the same place, so it is
    // taken as meant for the drama and dropped.
    TapAt(place);
    EXPECT_EQ(reached, 0);
    TapAt({1250, 450});
    EXPECT_EQ(reached, 1) << "a tap in another place is meant for the field";
    TapAt(stage->PointOn(stage->Find("OnClickGameMenu")));
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::GameMenu); }, 1))
        << "a tap on a button counts at once";
}

TEST_F(PlayingDrama, AQuickTapAfterADramaDoesNotPressTheFieldMenusButtonThatItHasHidden)
{
    EnterField();
    Wait(1.5f);
    // The button is hidden during the drama, so its place has to be found beforehand.
    const Vec2 button = stage->PointOn(stage->Find("OnClickGameMenu"));
    TapThroughConversation(button);
    TapAt(button);
    // The first tap must have no effect even after a while; the second one, in the same place,
    // then opens the menu.
    EXPECT_FALSE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::GameMenu); }, 0.4f));
    TapAt(button);
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::GameMenu); }, 1));
}

TEST_F(PlayingDrama, ADramaThatBeginsWhileTheFieldLoadsCanBeRead)
{
    constexpr std::uint32_t story = 1, isDue = 3801;
    EnterField();
    // The flag has to be with the client before the area is sent again, so that the drama falls
    // due during loading.
    world.area.Send(A2C_request_flag{.flagcategory = story, .flags = {{.index = isDue, .value = 1}}});
    Wait(0.5f);
    world.SendArea();
    ASSERT_TRUE(Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 30));
    Wait(3);
    EXPECT_NE(Camera::Main()->layers, 0u) << "the area is visible behind the drama";
    EXPECT_NO_THROW(stage->Tap("UIDrama/OnTouch"));
    EXPECT_TRUE(Until(&IsInField, 30));
}

TEST_F(PlayingDrama, ADramaThatIsInterruptedLeavesNeitherADarkScreenNorAFieldWithoutMenu)
{
    EnterField();
    Wait(1.5f);
    // Each branch is broken off by the server after three seconds. The menu button must then be
    // there to tap, whatever the drama had done to the screen.
    for (const std::uint32_t way : {fades, loads, hides}) {
        world.area.Send(A2C_play_drama{{.code = darkness, .index = way}});
        Wait(3);
        world.area.Send(A2C_end_drama{});
        Wait(5);
        EXPECT_NO_THROW(stage->Tap("OnClickGameMenu")) << way;
        // The tap above has opened the game menu, so the field's menu is brought back for the next
        // round.
        WindowManager::ShowFieldMenu();
        Wait(1);
    }
    // Here one drama replaces another without an end in between, while the first is still fading.
    world.area.Send(A2C_play_drama{{.code = darkness, .index = fades}});
    Wait(3);
    world.area.Send(A2C_play_drama{{.code = darkness, .index = talks}});
    Wait(3);
    EXPECT_NO_THROW(stage->Tap("OnTouch")) << "the next drama reacts to taps";
    world.area.Send(A2C_play_drama{{.code = darkness, .index = hides}});
    Wait(3);
    // The game is left while the drama has the field's menu hidden. Nothing of that may last into
    // the next entry, where the button must react again.
    End(); // the player closes the game
    EnterField();
    Wait(1.5f);
    EXPECT_NO_THROW(stage->Tap("OnClickGameMenu"));
}

} // namespace
} // namespace yondel
