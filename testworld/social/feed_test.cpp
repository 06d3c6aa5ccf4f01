/*
 * Runs the client against the test world and checks the list of feeds in the field: its buttons,
 * its folding, its texts, its order and the windows it opens. Feeds are put in through FeedWorld,
 * which sends them as a server would, and the tests then wait until the client has made cells for
 * them. Cells are found by the type of their feed, not by position. What the client sends back is
 * read from the lists that Watch returns, which have to be requested before the action in
 * question.
 */
#include "core/game_time.h"
#include "field/map/navigation/auto_move_model.h"
#include "menus/options/ui_option_menu_window.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "social/feed/cells/ui_active_feed.h"
#include "social/feed/quest_active_feed_model.h"
#include "social/feed/ui_active_feed_list.h"
#include "social/talk/talk_kind.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "testworld/playing.h"
#include "testworld/social/feed_world.h"
#include "testworld/story/quests_world.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Type = enum_feed_type::type;

struct PlayingFeeds : Playing {
    FeedWorld& Feeds() { return world.Piece<FeedWorld>(); }
    // Returns null while the list has no cell of this type. Cells can be empty or still without a
    // feed, hence the checks. Callers wait for the cell before they use it, since Press and the
    // checks on faces dereference the result directly.
    static UIActiveFeed* Cell(Type type)
    {
        for (const auto& cell : UIActiveFeedList::Current()->activeFeedCells)
            if (cell && cell->BaseInfo && cell->BaseInfo->FeedType == type) return cell.Get();
        return nullptr;
    }
    void Press(Type type) { stage->Tap(Cell(type)->GetAutoButton()->object); }
    // Waits up to 10 seconds for a window that both exists and is active.
    bool Sees(WindowIndex index)
    {
        return Until([index] { return WindowManager::GetWindow(index) && WindowManager::IsActiveWindow(index); }, 10);
    }
};

TEST_F(PlayingFeeds, FeedEntriesStartAnAutoMoveToAQuestOrCollectAReward)
{
    const auto& selected = Watch<C2A_select_feed>();
    // Added before the field is entered, while the product below is added afterwards, so feeds
    // from both moments are covered.
    const std::uint32_t reward = Feeds().Add(Type::info_raid_get_bounty);
    EnterField();
    const std::uint64_t now = GameTime::Now().time;
    // The work is a third done: 200'000 of 600'000 time units have passed.
    Feeds().Add(Type::equip_product, {.started_at = now - 200'000, .expired_at = now + 400'000});
    ASSERT_TRUE(Until([] { return Cell(Type::equip_product) && Cell(Type::active_mission); }, 10));
    ASSERT_TRUE(Cell(Type::active_main) && Cell(Type::info_raid_get_bounty));
    ASSERT_TRUE(Until([&] { return stage->Shows("OnClickBanner"); }, 10));

    Press(Type::active_main);
    Wait(0.6f);
    EXPECT_EQ(Cell(Type::active_main)->Face(), "feed_auto_on01");
    // The first press starts the auto move for the main quest, and the second one has to clear it
    // again, along with the button's picture.
    EXPECT_EQ(AutoMoveModel::Get().autoQuestId(), QuestsWorld::arch);
    Picture("feed_open");
    Press(Type::active_main);
    EXPECT_EQ(Cell(Type::active_main)->Face(), "feed_auto_off01");
    EXPECT_FALSE(AutoMoveModel::Get().autoQuestId());

    // The same button steps through the states: the first tap leads to the middle one, the second
    // to the folded one, and the tap after the checks opens the list again.
    for (const char* picture : {"feed_middle", "feed_folded"}) {
        Tap("feedOpenCloseButton");
        Wait(0.5f);
        Picture(picture);
    }
    EXPECT_FALSE(stage->Shows("widgetHideList"));
    EXPECT_FALSE(stage->Shows("overviewLabel") || stage->Shows("activeFeedButton"));
    Tap("feedOpenCloseButton");
    Wait(0.5f);

    // A tap on the background opens the quest list, unlike the auto button of the same cell, which
    // starts the move.
    stage->Tap(*Utility::FindSceneObject(Cell(Type::active_main)->object, "backgroundSprite"));
    ASSERT_TRUE(Sees(WindowIndex::QuestList));
    EXPECT_EQ(UIQuestWindow::IfOpen()->Category(), enum_quest_category::main_quest);
    Tap("OnClickClose");
    Wait(0.6f);

    // Scrolls the list before the cell of the product is pressed.
    stage->Drag("activeFeedGrid/backgroundSprite", {0, 300});
    Wait(1.5f);
    Picture("feed_scrolled");
    Press(Type::equip_product);
    ASSERT_TRUE(Sees(WindowIndex::FastForwardMenu));
    WindowManager::Close(WindowIndex::FastForwardMenu);
    Wait(0.6f);
    Press(Type::info_raid_get_bounty);
    // FeedWorld removes a feed on this request only if the status is the deleted one, so the
    // cell's end and the recorded request are two views of the same step.
    EXPECT_TRUE(Until([] { return !Cell(Type::info_raid_get_bounty); }, 10));
    ASSERT_EQ(selected.size(), 1u);
    EXPECT_EQ(std::pair(selected[0].feed_id, selected[0].update_status), std::pair(reward, 3u));
}

TEST_F(PlayingFeeds, EachQuestsTextFitsIntoTheTwoLinesOfItsButton)
{
    EnterField();
    ASSERT_TRUE(Until([] { return Cell(Type::active_mission) != nullptr; }, 10));
    // One label is reused for the texts of all quests, so a single mission cell is enough.
    auto& label = Utility::FindSceneObject(Cell(Type::active_mission)->object, "overviewLabel")->Need<UILabel>();
    for (const auto& [code, quest] : Master().QuestTable) {
        label.SetText(QuestTexts::Overview(quest));
        EXPECT_LE(label.Layout().LineCount(), 2) << label.Text();
        // The lower bound on the font size matters as much as the line count: a text could
        // otherwise meet the limit just by being shrunk.
        EXPECT_GE(label.Layout().FontSize(), 22) << label.Text();
    }
    // A text too long for one line has to fill exactly two, which shows that the label does wrap
    // and that the limit above isn't met by single lines alone.
    label.SetText("Win twenty battles against the imps of the meadow this week, and then twenty more.");
    EXPECT_EQ(label.Layout().LineCount(), 2);
    Wait(0.1f);
    Picture("feed_long_text");
}

TEST_F(PlayingFeeds, TimersAreListedInTheOrderThatThePlayerHasSet)
{
    EnterField();
    // Both timers end at the same moment, so the remaining time can't explain their order.
    const std::uint64_t end = GameTime::Now().time + 400'000;
    Feeds().Add(Type::equip_product, {.expired_at = end});
    Feeds().Add(Type::strength_yondel_facility, {.serial = 4601, .code = 22'000'460'101, .expired_at = end});
    const auto height = [](Type type) { return Cell(type)->transform.Position().y; };
    const auto isSmithingFirst = [&] { return height(Type::equip_product) > height(Type::strength_yondel_facility); };
    ASSERT_TRUE(Until([] { return Cell(Type::equip_product) && Cell(Type::strength_yondel_facility); }, 10));
    // The opposite order is checked first. Without this, the test would also pass if moving the
    // entry did nothing.
    EXPECT_FALSE(isSmithingFirst());
    WindowManager::CreateAndOpen<&UIOptionMenuWindow::Init>(UIOptionMenuWindow::OptionTabType::OthersSetting);
    Tap("OnClickFeedOptionButton");
    Tap("OnClickDown");
    Wait(0.5f);
    Picture("feed_order");
    Tap("UIFeedOrderOptionWindow/OnClickClose");
    // The cells may move a while after the window has closed, so the order is awaited instead of
    // read once.
    EXPECT_TRUE(Until(isSmithingFirst, 5));
}

TEST_F(PlayingFeeds, AFinishedTrainingIsCollectedAndASupportRequestOpensItsWindow)
{
    const auto& fetched = Watch<C2A_request_take_training_facility>();
    constexpr std::uint32_t facility = 77;
    Feeds().Add(Type::support_equip_product);
    // This training gets no end time, and the test waits below until its cell counts as finished.
    // The serial is what the client has to send back when it collects the result.
    Feeds().Add(Type::educate_character, {.serial = facility});
    EnterField();
    ASSERT_TRUE(Until([] { return Cell(Type::educate_character) && Cell(Type::educate_character)->IsComplite; }, 10));
    // Calls the cell's handler directly, so the cell needn't be scrolled into view for a tap.
    Cell(Type::support_equip_product)->OnClickBackGround();
    ASSERT_TRUE(Sees(WindowIndex::SupportWindow));
    Tap("OnClickClose");
    Cell(Type::educate_character)->OnClickBackGround();
    ASSERT_TRUE(Until([&] { return !fetched.empty(); }, 20));
    EXPECT_EQ(fetched[0].facility_serial, facility);
}

TEST_F(PlayingFeeds, ANewQuestIsOfferedForTrackingAndAHeroSpeaksALineFromTheServer)
{
    EnterField();
    // The quest has to be accepted before it can be offered for tracking, so the test waits for
    // the model to know it.
    world.area.Send(A2C_update_order_quest{{{QuestsWorld::leaves, quest_list_flag::order, 0, {0}}}});
    ASSERT_TRUE(Until([] { return QuestModel::Get().IsQuestAccepted(QuestsWorld::leaves); }, 10));
    QuestActiveFeedModel::Get().PushQueueIfNeed(QuestsWorld::leaves, 0.5f);
    ASSERT_TRUE(Until([&] { return stage->Shows("view/OnClickOk"); }, 10));

    constexpr std::uint32_t brenna = 3401;
    world.area.Send(A2C_realtime_talk_event{brenna, TalkKind::MenuTestVoice});
    // The icon loads in the background. Waiting for it keeps the picture below from being taken
    // without the hero's face.
    ASSERT_TRUE(
        Until([&] { return stage->Shows("characterIcon") && !stage->Get<UIIcon>("characterIcon").IsLoading(); }, 10));
    EXPECT_EQ(stage->Text("textLabel"), "The wind has turned. We should be on our way before dark.");
    Wait(0.6f);
    Picture("talk_balloon");

    Tap("view/OnClickOk");
    // Agreeing to the offer has to bring a cell for the quest and close the offer. The hero's
    // balloon gets 5 seconds to go away.
    EXPECT_TRUE(Until([] { return Cell(Type::active_quest) != nullptr; }, 10));
    EXPECT_FALSE(stage->Shows("view/OnClickOk"));
    EXPECT_TRUE(Until([&] { return !stage->Shows("characterIcon"); }, 5));
}

} // namespace
} // namespace yondel
