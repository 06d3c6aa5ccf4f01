/*
 * Plays two tutorials step by step, the way a player would tap through them. Listen waits for the
 * story scene with a given index and skips it, while Follow waits for a tutorial window to show a
 * message and taps its lit button. The tests chain these two in the order in which the game has to
 * present them, so a step that comes too late or not at all fails at its own wait.
 */
#include "story/ui_drama.h"
#include "testworld/colosseum/playing_colosseum.h"

namespace yondel {
namespace {

using enum WindowIndex;

class PlayingColosseumTutorial : public PlayingColosseum {
protected:
    void Listen(int index)
    {
        ASSERT_TRUE(Until(
            [=] { return UIDrama::IsDramaMode() && UIDrama::Instance && UIDrama::Instance->PlayingIndex == index; },
            10));
        Wait(0.5f);
        UIDrama::Instance->OnClickSkip();
        Wait(0.5f);
    }
    // The step only names the picture and the failure message; it doesn't select anything. An open
    // window isn't enough, its label must hold text before the button is tapped.
    void Follow(WindowIndex tutorial, const std::string& step)
    {
        ASSERT_TRUE(Until([&] { return IsOpen(tutorial) && !Seen(tutorial, "messageLabel").empty(); }, 10)) << step;
        Wait(0.5f);
        Picture("colosseum_tutorial_" + step);
        Tap("litButton");
        Wait(0.2f);
    }
};

TEST_F(PlayingColosseumTutorial, TheTutorialFillsADeckAndRequestsTheFirstBattle)
{
    const auto& battles = Watch<C2A_request_colosseum_connect>();
    world.Ignore<C2A_request_colosseum_connect>();
    // Empties the first team, so that the later check of slot 1 can only pass if the tutorial has
    // filled it.
    for (auto& slot : Server().teams[0].slots) slot.serial = 0;
    UIColosseumMenu::Show(Type::Tutorial);
    Listen(0);
    for (const char* step : {"edit", "character", "slot", "fill"}) Follow(TutorialMenuColosseum, step);
    Listen(1);
    EXPECT_NE(Server().teams[0].slots[1].serial, 0u);
    // The deck is full by now, but no battle may be requested before the "start" step is tapped.
    EXPECT_TRUE(battles.empty());
    Follow(TutorialMenuColosseum, "start");
    EXPECT_TRUE(Until([&] { return battles.size() == 1 && !IsOpen(TutorialMenuColosseum); }, 5));
    EXPECT_TRUE(Shows("crossButton", 3)) << "the player can leave when the server refuses the battle";
}

TEST_F(PlayingColosseumTutorial, TheTutorialShowsTheWayToTheDuels)
{
    AllowDuels();
    WindowManager::CreateAndOpen(TutorialDuel);
    for (const char* step : {"menu", "colosseum", "duel"}) Follow(TutorialDuel, step);
    Listen(1);
    Listen(2);
    EXPECT_TRUE(Until([] { return !IsOpen(TutorialDuel) && !IsOpen(GameMenu); }, 5));
}

} // namespace
} // namespace yondel
