/*
 * Plays through the bookshelf and the windows reached from it or near it, against the test world's
 * server. Most tests tap their way through the windows and then compare what is shown with the
 * requests that Watch has collected. ChaptersWorld holds the server's side, such as the refusal
 * code and the unreceived rewards, and the tests change it to provoke a case. One test needs no
 * window and checks how records are laid out on a sheet.
 */
#include "protocol/quests.h"
#include "protocol/social.h"
#include "story/bookshelf/bookshelf_model.h"
#include "story/bookshelf/bookshelf_sheet.h"
#include "story/bookshelf/ui_book_shelf_main_window.h"
#include "story/event_scene_manager.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/story/chapters_world.h"

namespace yondel {

namespace {

using enum WindowIndex;
constexpr auto shelf = BookShelfMainWindow, detail = BookShelfDetailWindow;

class PlayingBookshelf : public PlayingMode {
protected:
    void SkipScene()
    {
        Tap("UIEventSceneMenu/OnClickSkip");
        Tap("CommonDialog/foot/buttons/YES");
    }
    ChaptersWorld& Server() { return world.Piece<ChaptersWorld>(); }
    // A failed ASSERT leaves only this helper, not the calling test, which goes on and fails at
    // its next step.
    void OpenShelf()
    {
        WindowManager::CreateAndOpen<&UIBookShelfMainWindow::OpenMain>();
        ASSERT_TRUE(Opens(shelf));
    }
    void Choose(WindowIndex window, std::string_view title)
    {
        // Labels are compared by their whole title, and the tap goes to the button that encloses
        // the label. If no title matches, nothing is tapped, and only the caller's next check
        // shows it.
        for (SceneObject* label : Seen(window, "label"))
            if (label->FirstBelow<UILabel>()->Text() == title) stage->Tap(label->Above<UIButton>()->object);
        Wait(0.8f);
    }
};

TEST_F(PlayingBookshelf, ARefusedRewardCanBeClaimedAgain)
{
    const auto& claims = Watch<C2A_request_receive_reward_bookshelf>();
    OpenShelf();
    Picture("bookshelf");
    EXPECT_EQ(Seen(shelf, "historyButtonNewWidget").size(), 1u);
    Press(shelf, "OnClickHistory");
    Picture("bookshelf_history");
    EXPECT_EQ(Seen(shelf, "newLabel").size(), 1u);
    Choose(shelf, "???");
    EXPECT_FALSE(IsOpen(detail));

    Server().refusal = enum_result_state::error_inventory_limit_over;
    Choose(shelf, "The founding of the meadow");
    EXPECT_EQ(Read(), TextOf("DIC_PRESENT_BOX_STACK_LIMIT_MESSAGE"));
    EXPECT_TRUE(Seen(detail, "rewardWindow").empty());
    // Sent while the refusal still stands, and the server's list is then emptied. A client that
    // took over the content of the refused answer would lose its mark.
    BookshelfModel::Get().SendRequestGetRewardEventListInfo();
    Server().unreceived.clear();
    Wait(0.5f);
    EXPECT_EQ(Seen(shelf, "newLabel").size(), 1u) << "a refused list must not remove the marks";
    Press(detail, "OnClickClose");

    Server().refusal = 0;
    Choose(shelf, "The founding of the meadow");
    Picture("bookshelf_entry");
    EXPECT_EQ(Seen(detail, "OnClickRewardIcon").size(), 2u);
    Press(detail, "OnClickClose");
    // Opens the entry a third time. The refused claim and the successful one make two, so the
    // count below proves that a received reward isn't claimed again.
    Choose(shelf, "The founding of the meadow");
    ASSERT_EQ(claims.size(), 2u);
    EXPECT_EQ(claims[1].code, ChaptersWorld::founding);
    Press(detail, "OnClickClose");
    Press(shelf, "OnClickClose");
    EXPECT_TRUE(Seen(shelf, "historyButtonNewWidget").empty());
    Press(shelf, "OnClickDiary");
    EXPECT_EQ(Seen(shelf, "filter").size(), 1u);
    // The first close leaves the diary, the second closes the bookshelf itself.
    Press(shelf, "OnClickClose");
    Press(shelf, "OnClickClose");
    EXPECT_FALSE(IsOpen(shelf));
}

TEST_F(PlayingBookshelf, APeriodOfTheHistoryIsAsHighAsItsHighestEntry)
{
    const auto entry = [](std::uint64_t code, std::uint32_t species, std::uint32_t time, std::uint32_t type) {
        return BookshelfHistoryData{.code = code, .species = species, .timeCode = time, .playDataType = type};
    };
    // Records 2 and 3 share species and time but differ in type. The periods are listed with the
    // latest first, while the sheet is expected to begin with the earliest.
    const BookshelfHistoryData records[] = {
        entry(1, 7, 30, 4), entry(2, 7, 10, 4), entry(3, 7, 10, 1), entry(4, 2, 20, 6), entry(5, 2, 30, 5)};
    const BookshelfTimeData times[] = {{30, "Late"}, {10, "Early"}};
    const auto sheet = BookshelfSheet::OfHistory({records, 5}, {times, 2});
    std::string places;
    for (const auto& place : sheet.places) places += Format("{0}@{1},{2} ", place.entry.Code, place.column, place.row);
    // Each item reads code@column,row. Record 3 gets no place. Record 4, with time 20, lies
    // between the starts of the periods, 10 and 30, and so belongs to "Early". That period takes
    // rows 0 to 2, "Late" begins at row 3, and of the 5 rows 2 are left for it.
    EXPECT_EQ(places, "2@0,0 4@1,2 1@0,3 5@1,3 ");
    EXPECT_EQ(sheet.rowCount, 5);
    ASSERT_EQ(sheet.periods.size(), 2u);
    EXPECT_EQ(sheet.periods[1].row, 3);
}

TEST_F(PlayingBookshelf, AReplayedSceneIsReportedToTheServerAndTheBookshelfReopens)
{
    const auto& begins = Watch<C2A_request_play_begin_bookshelf>();
    const auto& ends = Watch<C2A_request_play_end_bookshelf>();
    OpenShelf();
    Press(shelf, "OnClickMovie");
    Picture("bookshelf_movies");
    Choose(shelf, "The night watch");
    SkipScene();
    ASSERT_TRUE(Until([&] { return !ends.empty(); }, 20));
    ASSERT_EQ(begins.size(), 1u);
    EXPECT_EQ(begins[0].code, 1001u);
    // Leaves time for a detail window to appear, so that its absence afterwards means something.
    Wait(2);
    EXPECT_FALSE(IsOpen(detail));
    Press(shelf, "OnClickClose");

    Press(shelf, "OnClickBrackenward");
    ASSERT_TRUE(Opens(BrackenwardMainWindow));
    Press(BrackenwardMainWindow, "OnClickDiary");
    Picture("brackenward_diary");
    std::size_t endsBeforeClaim = 0;
    // Notes how many scene ends the server had seen when the claim came. Two are right, the replay
    // above and this scene; one would mean that the claim came too early.
    world.area.On<C2A_request_receive_reward_bookshelf>([&](const auto&) { endsBeforeClaim = ends.size(); });
    Choose(BrackenwardMainWindow, "The first journey");
    SkipScene();
    ASSERT_TRUE(Until([&] { return IsOpen(SimpleGetItemWindow); }, 20));
    EXPECT_EQ(ends.at(1).code, ChaptersWorld::journey);
    EXPECT_EQ(endsBeforeClaim, 2u) << "the reward is requested only after the scene has ended";
    EXPECT_FALSE(Server().unreceived.contains(ChaptersWorld::journey));
}

TEST_F(PlayingBookshelf, PicturesAreMarkedAsNewUntilTheyAreSeen)
{
    constexpr auto hub = BrackenwardMainWindow, gallery = BrackenwardGalleryWindow;
    OpenShelf();
    Press(shelf, "OnClickBrackenward");
    ASSERT_TRUE(Opens(hub));
    Picture("brackenward");
    for (const char* link : {"OnClickVedio", "OnClickNicoNico"}) Press(hub, link);
    // Both links lead to the same page, so its address is expected twice.
    EXPECT_EQ(platform.device.opened, std::vector<std::string>(2, world.gate.Url("/pages/brackenward")));
    Press(hub, "OnClickGallery");
    // Two pictures are new at first. Since a seen one moves back, index 0 is a new picture in both
    // rounds, and the marks go from 2 to 1 to 0.
    for (const std::size_t unseen : {1u, 0u}) { // pictures that the player has seen move to the end
        Press(gallery, "OnClickIcon", 0);
        ASSERT_TRUE(Opens(BrackenwardGalleryDetailWindow));
        Picture("brackenward_picture");
        // A touch on the open picture leads back to the gallery, where the marks are counted.
        stage->Down({800, 400});
        stage->Up({800, 400});
        Wait(0.8f);
        EXPECT_EQ(Seen(gallery, "newSpriteObject").size(), unseen);
    }
    Press(gallery, "OnClickClose");
    EXPECT_TRUE(Seen(hub, "gallaryButtonNewBadge").empty());
    Press(hub, "OnClickClose");
    ASSERT_TRUE(Opens(shelf));
    Press(shelf, "OnClickClose");
    // This time the window is opened directly and not from the bookshelf, so closing it must not
    // bring the bookshelf back.
    WindowManager::Open(hub);
    WindowManager::Close(hub);
    Wait(1);
    EXPECT_FALSE(IsOpen(shelf)) << "the window leads back to the bookshelf only once";
}

TEST_F(PlayingBookshelf, ADefeatedMonsterUnlocksATitleThatThePlayerCanWear)
{
    const auto& rewards = Watch<C2A_request_achievement_reward>();
    const auto& worn = Watch<C2A_request_title_equip>();
    // Unlocked before the windows open, so that the list already holds one defeated monster, at
    // index 1, beside the undefeated one at index 0.
    world.Piece<RewardsWorld>().Unlock(RewardsWorld::firstImp);
    Tap("OnClickGameMenu");
    Tap("OnClickAchievement");
    ASSERT_TRUE(Opens(AchievementWindow));
    Press(AchievementWindow, "OnClickBeatGuide");
    ASSERT_TRUE(Opens(BeatGuideWindow));
    Picture("beat_guide");
    Press(BeatGuideWindow, "OnClickDetail", 0);
    Picture("beat_guide_undefeated");
    // For an undefeated monster the button must send nothing, neither a claim nor a title.
    Press(BeatGuideDetailWindow, "OnClickSetHonor");
    EXPECT_TRUE(rewards.empty() && worn.empty()) << "the first monster of the list is not defeated yet";
    Press(BeatGuideDetailWindow, "OnClickClose");
    Press(BeatGuideWindow, "OnClickDetail", 1);
    // Opening the details of the defeated monster is enough to claim the reward; the title is put
    // on only by the button pressed after that.
    ASSERT_EQ(rewards.size(), 1u);
    Picture("beat_guide_defeated");
    Press(BeatGuideDetailWindow, "OnClickSetHonor");
    ASSERT_EQ(worn.size(), 1u);
    EXPECT_EQ(worn[0].code, 6000000062u);
}

} // namespace

} // namespace yondel
