/*
 * Plays quests from the offer to the reward, and checks both what the client shows and what it
 * asks of the server. The tests act as the server through the pieces of the world, such as Offer
 * and Achieve, and as the player through taps and walks. Requests are recorded by Watch, which is
 * set up before the step that sends them, and later compared by number and quest code. Most steps
 * wait for a window or a state first, because messages and windows take time to arrive. The last
 * tests check the tables of quests and rewards themselves or the windows that present them.
 */
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/field_scene.h"
#include "field/map/navigation/auto_move_model.h"
#include "field/map/navigation/autopilot_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "net/messages.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "social/feed/cells/ui_active_feed.h"
#include "social/feed/ui_active_feed_list.h"
#include "story/quests/list/ui_quest_list_cell.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/ui_weekly_mission_window.h"
#include "story/ui_drama.h"
#include "testworld/battle/battle_world.h"
#include "testworld/field/area_world.h"
#include "testworld/items/purse.h"
#include "testworld/menus/maps_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/playing.h"
#include "testworld/story/chapters_world.h"
#include "testworld/story/quests_world.h"
#include "testworld/texts_seen.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

// The quest with the text "Sell five items." One test counts its sales, and another uses it
// because its button leads to the inventory.
constexpr std::uint32_t fiveSales = 3553;

class PlayingQuests : public Playing {
protected:
    QuestsWorld& Quests() { return world.Piece<QuestsWorld>(); }
    // The result is taken before the extra wait, which gives an opened window time to settle
    // before the next tap or picture.
    bool Sees(WindowIndex index)
    {
        const bool isOpen = Until([index] { return WindowManager::IsActiveWindow(index); }, 10);
        Wait(0.6f);
        return isOpen;
    }
    /// The player walks to where the quest goes on.
    static void Walk(std::uint32_t code)
    {
        // The quest must be set first, since the call below doesn't name it.
        AutoMoveModel::Get().SetAutoQuestId(code);
        AutoMoveModel::Get().CallAutoMoveAtQuest(false);
    }
    // A failed ASSERT leaves just this method, not the test that called it; the test goes on and
    // fails at its next step.
    void OpenList(const QuestCategories& categories)
    {
        WindowManager::CreateAndOpen<&UIQuestWindow::Setup>(categories, false, false);
        ASSERT_TRUE(Sees(WindowIndex::QuestList));
    }
};

// Follows one quest through the offer, the question whether to track it and the list, then starts
// a second quest from its details. Each stage is checked on the client and in the request that it
// sends.
TEST_F(PlayingQuests, AnOfferedQuestIsAcceptedAndTracked)
{
    const auto& tracked = Watch<C2A_request_active_quest>();
    const auto& answers = Watch<C2A_response_quest_order_window>();
    EnterField();
    // The mission known from the start has to arrive first, so that the offer below meets a client
    // whose quests are loaded.
    ASSERT_TRUE(Until([] { return QuestModel::Get().ActiveMissionQuestCode == QuestsWorld::greeting; }));

    Quests().Offer(QuestsWorld::leaves);
    ASSERT_TRUE(Sees(WindowIndex::QuestOrder));
    Picture("quest_offer");
    Tap("OnClickAccept");
    Tap("OnClickActive");
    ASSERT_TRUE(Until([] { return QuestModel::Get().ActiveQuestCode == QuestsWorld::leaves; }));
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].result, 0u);
    // Just the last request matters here, as others may have been sent before it.
    EXPECT_EQ(tracked.back().questcode, QuestsWorld::leaves);

    OpenList(UIQuestWindow::CategoriesAllQuest);
    // Other quests follow in the list, so the test compares the beginning, where the tracked quest
    // stands.
    EXPECT_TRUE(TextsSeen(*stage, "informationLabel").starts_with("Gather Ashen Leaves., "));
    WindowManager::CreateAndOpen<&UIQuestDetailWindow::Setup>(QuestModel::Get().GetQuestInfo(QuestsWorld::arch));
    ASSERT_TRUE(Sees(WindowIndex::QuestDetailWindow));
    Picture("quest_detail");
    // Watched from here on, so that the first entry belongs to the button in the details and not
    // to the quest that was tracked above.
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    Tap("OnClickActiveButton");
    ASSERT_TRUE(Until([&] { return !walks.empty(); }, 10));
    EXPECT_EQ(walks[0].questcode, QuestsWorld::arch);
    EXPECT_FALSE(UIQuestWindow::IfOpen());
}

// The counterpart of the test above: here the walk is requested by tracking the offered quest,
// without opening its details.
TEST_F(PlayingQuests, AnAcceptedQuestWithADestinationStartsTheAutoMoveAtOnce)
{
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    EnterField();
    Quests().Offer(QuestsWorld::arch);
    ASSERT_TRUE(Sees(WindowIndex::QuestOrder));
    Tap("OnClickAccept");
    Tap("OnClickActive");
    ASSERT_TRUE(Until([&] { return !walks.empty(); }, 5));
    EXPECT_EQ(walks[0].questcode, QuestsWorld::arch);
}

// The quest is achieved before the player leaves for the coast, so what remains is the report in
// the first region. The confirmed offer must load an area again, and the name of its block shows
// that it is the right one.
TEST_F(PlayingQuests, InAnotherRegionTheYondelOffersToTakeThePlayerToWhereAQuestIsReported)
{
    EnterField();
    Quests().Achieve(QuestsWorld::geese);
    Sender().Send(C2A_request_areamove{.code = MapsWorld::coast});
    ASSERT_TRUE(EntersAgain());
    AutoMoveModel::Get().DoAutoMoveByQuestInfo(QuestsWorld::geese, true);
    ASSERT_TRUE(Sees(WindowIndex::YondelWarpWindow));
    Picture("quest_warp");
    Tap("OnConfirm");
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(FieldScene::GetCurrentBlockData()->blockName, "Greenhollow Meadow");
}

TEST_F(PlayingQuests, AQuestThatIsActivatedAutomaticallyStartsItsAutoMove)
{
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    // Watch still records the request, which is what the test waits for below.
    world.Ignore<C2A_request_start_auto_questtarget_move>();
    EnterField();
    Config::GetGameConfig().QuestOrderActiveType = 1; // new quests are made active without a question
    Quests().Offer(QuestsWorld::beyond);
    ASSERT_TRUE(Sees(WindowIndex::QuestOrder));
    // The client must not know the quest yet. Otherwise the check at the end would also pass if
    // the notice took its data from the list.
    ASSERT_FALSE(QuestModel::Get().GetQuestInfo(QuestsWorld::beyond));
    Tap("OnClickAccept");
    ASSERT_TRUE(Until([&] { return !walks.empty(); }, 5));
    EXPECT_TRUE(AutoMoveModel::Get().NotifyOnce) << "the notice must not need the list of quests, which arrives later";
}

// Claims the same reward twice: the first time the purse refuses because the inventory is full,
// the second time it pays. The client has to keep the mission claimable after the refusal.
TEST_F(PlayingQuests, AMissionsRewardCanBeClaimedOnceTheInventoryHasRoom)
{
    EnterField();
    Quests().Achieve(QuestsWorld::greeting);
    ASSERT_TRUE(Until([&] { return TextsSeen(*stage, "achievedQuestNameLabel") == "A Word to the World"; }, 10));
    Wait(0.6f);
    Picture("quest_banner");
    // The banner must be gone before the list is opened and the reward is tapped.
    ASSERT_TRUE(Until([] { return QuestModel::Get().NotificationQueue.empty(); }, 10));
    OpenList(UIQuestWindow::CategoriesMission);
    Picture("quest_list");

    // Both the refused claim and the paid one are recorded here, which is why two are expected
    // below.
    const auto& claims = Watch<C2A_request_quest_clear>();
    world.Piece<Purse>().refusal = enum_result_state::error_inventory_limit_over;
    Tap("OnClickClearButton");
    ASSERT_TRUE(Until([&] { return stage->Shows("UIOverflowPopup"); }, 10));
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestReward));

    world.Piece<Purse>().refusal = 0;
    constexpr std::uint64_t leaf = 2000540014;
    // Both amounts are read after the refusal and before the second claim, so the differences
    // below come from the paid reward alone.
    const std::uint32_t leaves = world.Piece<Purse>().Count(leaf);
    const std::uint64_t score = world.Piece<RewardsWorld>().leaves;
    Wait(5);
    Tap("OnClickClearButton");
    // Tapped directly and without a wait, so it hits the moment in which the first request is
    // still under way. The button has to be out of reach by then.
    EXPECT_ANY_THROW(stage->Tap("OnClickClearButton")) << "the reward must not be requested twice";
    ASSERT_TRUE(Sees(WindowIndex::QuestReward));
    ASSERT_EQ(claims.size(), 2u);
    EXPECT_EQ(claims[1].questcode, QuestsWorld::greeting);
    EXPECT_FALSE(QuestModel::Get().IsQuestAccepted(QuestsWorld::greeting));
    EXPECT_TRUE(QuestModel::Get().IsQuestAccepted(QuestModel::Get().ActiveMissionQuestCode)) << "the next mission";
    EXPECT_TRUE(stage->Shows("extendRewardAreaGo"));
    EXPECT_EQ(world.Piece<Purse>().Count(leaf), leaves + 3) << "two because they have Brenna, one for her rarity";
    // The score rises by more than the purse's count of this leaf: 3 of these and 4 Azure Leaves
    // make 7.
    EXPECT_EQ(world.Piece<RewardsWorld>().leaves, score + 7)
        << "these and four Azure Leaves count for the world challenge";
    Picture("quest_reward");
    Tap("itemsTable/OnClickRewardIcon");
    ASSERT_TRUE(Sees(WindowIndex::QuestRewardDetailWindow));
    EXPECT_EQ(stage->Text("defaultContent/nameLabel"), "Tonic of Practice");
    Picture("quest_item");
}

// Sends two messages of a kind without a pause between them. The second window must wait until the
// first has been closed, and neither may be lost or change places.
TEST_F(PlayingQuests, RewardsAndOffersThatArriveTogetherAreShownOneAfterTheOther)
{
    const auto& answers = Watch<C2A_response_quest_order_window>();
    // Returns the title of the window and closes it. If the window doesn't open, the text is
    // empty, so the comparison fails and the test can go on.
    const auto read = [this](WindowIndex window, const std::string& title) {
        const std::string text = Sees(window) ? stage->Text(title) : "";
        stage->Back();
        Wait(1);
        return text;
    };
    EnterField();
    for (const std::uint32_t code : {QuestsWorld::greeting, QuestsWorld::letter})
        world.area.Send(A2C_response_quest_clear{.questcode = code});
    EXPECT_EQ(read(WindowIndex::QuestReward, "UIQuestRewardWindow/titleLabel"), "A Word to the World");
    EXPECT_EQ(read(WindowIndex::QuestReward, "UIQuestRewardWindow/titleLabel"), "A Letter for the Lake");

    for (const std::uint32_t code : {QuestsWorld::leaves, QuestsWorld::arch}) Quests().Offer(code);
    EXPECT_EQ(read(WindowIndex::QuestOrder, "UIQuestOrderWindow/titleLabel"), "Leaves for the Kettle");
    EXPECT_EQ(read(WindowIndex::QuestOrder, "UIQuestOrderWindow/titleLabel"), "Lights Beyond the Arch");
    // The offers were left with the back key, and that counts as an answer too: two offers, two
    // answers.
    EXPECT_EQ(answers.size(), 2u);
}

// Rewards, an offer and the news all become due on entering an area. The news window must hold
// back until the last of the others has been closed.
TEST_F(PlayingQuests, TheNewsWaitUntilAllRewardsAndOffersHaveBeenRead)
{
    EnterField();
    world.Piece<RewardsWorld>().Greet();
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day, when the client is new
    // The messages are sent as the client reports the end of loading, so they arrive together with
    // whatever else the entry brings. The handler must be in place before SendArea.
    world.On<C2A_end_area_initialize>([this](const auto&) {
        world.area.Send(A2C_response_quest_clear{.questcode = QuestsWorld::greeting});
        world.area.Send(A2C_response_quest_clear{.questcode = QuestsWorld::letter});
        Quests().Offer(QuestsWorld::leaves);
    });
    world.SendArea();
    for (const WindowIndex index : {WindowIndex::QuestReward, WindowIndex::QuestReward, WindowIndex::QuestOrder}) {
        ASSERT_TRUE(Sees(index));
        // Gives the news time to appear wrongly; a check right after the window opened could pass
        // too early.
        Wait(2);
        EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::EventBonusWindow));
        stage->Back();
        Wait(0.5f);
    }
    EXPECT_TRUE(Sees(WindowIndex::EventBonusWindow));
}

// The same offer arrives twice before the player answers. Accepting it must also settle the
// repeated one, yet a later offer of the same quest must open the window again.
TEST_F(PlayingQuests, AnOfferThatASlowServerRepeatsIsAnsweredOnce)
{
    const auto& answers = Watch<C2A_response_quest_order_window>();
    EnterField();
    for (int tap = 0; tap < 2; ++tap) Quests().Offer(QuestsWorld::leaves);
    ASSERT_TRUE(Sees(WindowIndex::QuestOrder));
    Tap("OnClickAccept");
    Wait(0.5f);
    Tap("OnClickNonActive");
    Wait(2);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestOrder));
    Quests().Offer(QuestsWorld::leaves); // as after the player has given the quest up
    EXPECT_TRUE(Sees(WindowIndex::QuestOrder));
    // The third offer is open but unanswered, so the count still stands at the one answer given
    // above.
    EXPECT_EQ(answers.size(), 1u);
}

// The banner lies over the list, and the back key must reach the list all the same. The check
// follows without a wait, so the window has to close at once.
TEST_F(PlayingQuests, TheBackKeyClosesAWindowWhileAQuestsBannerIsShownOverIt)
{
    EnterField();
    OpenList(UIQuestWindow::CategoriesMission);
    Quests().Achieve(QuestsWorld::greeting);
    ASSERT_TRUE(Until([&] { return TextsSeen(*stage, "achievedQuestNameLabel") == "A Word to the World"; }, 10));
    stage->Back();
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestList));
}

// Walks from the first conversation to the last reward. Along the way a side quest is tracked,
// other rewards wait and a banner comes up during loading, because each of these could stop the
// story or its walk.
TEST_F(PlayingQuests, ThePlayerWalksThroughTheWholeStoryByItsQuestsAutoMoves)
{
    // False also for a quest that the client doesn't have, so waiting for a state covers the time
    // until the quest arrives.
    const auto isAt = [](std::uint32_t code, std::uint32_t state) {
        const auto quest = QuestModel::Get().GetQuestInfo(code);
        return quest && quest->Stateflag == state;
    };
    StartWorld({}); // for a new player
    world.Piece<ChaptersWorld>().hasWatchman = true;
    EnterField();
    Quests().Achieve(QuestsWorld::letter);
    Walk(QuestsWorld::letter);
    Tap("OnClickSkip"); // Tamsin talks about each quest
    ASSERT_TRUE(Sees(WindowIndex::QuestReward)) << "a side quest gives its reward, too";
    stage->Back();
    // The next quest of the story must not be there yet: the side quest's reward doesn't open it,
    // the conversation about the lights does.
    EXPECT_FALSE(QuestModel::Get().GetQuestInfo(QuestsWorld::arch));
    // Tracks a side quest from here to the end, where the test checks that the story hasn't
    // replaced it.
    QuestModel::Get().SendActiveQuestRequest(QuestsWorld::geese);
    Walk(QuestsWorld::lights);
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([&] { return isAt(QuestsWorld::arch, quest_list_flag::order); }, 10));
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestReward)) << "nothing is paid for listening";

    // Both quests now wait for their reward at the same time, and the walk below has to end with
    // the story's one.
    for (const std::uint32_t code : {QuestsWorld::geese, QuestsWorld::arch}) Quests().Achieve(code);
    Walk(QuestsWorld::arch); // the reward of another finished quest still waits
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([&] { return isAt(QuestsWorld::beyond, quest_list_flag::order); }, 30));
    ASSERT_TRUE(Sees(WindowIndex::QuestReward));
    stage->Back();
    Walk(QuestsWorld::beyond);
    // The player starts in block 1, so another number means that the walk has led through an exit.
    ASSERT_TRUE(Until([this] { return world.Piece<AreaWorld>().block != 1; }, 60));
    Quests().Achieve(QuestsWorld::greeting); // while the next block loads
    ASSERT_TRUE(Until([this] { return stage->Shows("talkBalloon"); }, 60)) << "the watchman speaks behind the arch";
    Wait(2);
    Picture("watchman_at_his_fire");
    // Arriving isn't enough: the quest stays open until the conversation with the watchman has
    // ended.
    EXPECT_TRUE(isAt(QuestsWorld::beyond, quest_list_flag::order));
    Tap("OnClickSkip");
    ASSERT_TRUE(Until([&] { return isAt(QuestsWorld::beyond, quest_list_flag::get_bounty); }, 10));
    // Waits the full time and expects that no walk begins, unlike the quests before, where the
    // test itself starts the way back.
    EXPECT_FALSE(Until([] { return AutoMoveModel::Get().IsAutoMoving(); }, 5)) << "the player decides when to go back";
    EXPECT_TRUE(Until([] { return QuestModel::Get().NotificationQueue.empty(); }, 15))
        << "the news about the quest appear in the next block";

    // Cells without data are skipped, as the list may hold empty ones.
    const auto isListed = [] {
        return std::ranges::any_of(UIActiveFeedList::Current()->activeFeedCells,
            [](const auto& cell) { return cell && cell->BaseInfo && cell->BaseInfo->Code == QuestsWorld::beyond; });
    };
    EXPECT_EQ(QuestModel::Get().ActiveQuestCode, QuestsWorld::geese) << "the story goes on beside a tracked side quest";
    ASSERT_TRUE(isListed());
    // The report is made by talking directly instead of walking back.
    ASSERT_TRUE(Quests().Talk());
    Tap("OnClickSkip");
    EXPECT_TRUE(Until([&] { return !isListed(); }, 5)) << "the last main quest leaves the list with its reward";
}

// The second walk is very short, since the player already stands at its goal. Its notice could
// then come up again once the conversation and the reward have gone.
TEST_F(PlayingQuests, TheNoticeAboutAShortWalkDoesNotComeBackAfterTheConversationAtItsEnd)
{
    const auto isNoticeShown = [this] { return stage->Shows("notificationText"); };
    EnterField();
    for (const std::uint32_t code : {QuestsWorld::letter, QuestsWorld::geese}) Quests().Achieve(code);
    Walk(QuestsWorld::letter);
    Tap("OnClickSkip");
    ASSERT_TRUE(Sees(WindowIndex::QuestReward));
    stage->Back();
    OpenList(UIQuestWindow::CategoriesSubQuest);
    Tap("OnClickChangeActiveButton"); // the player still stands beside Tamsin
    ASSERT_TRUE(Until(isNoticeShown, 5));
    Tap("OnClickSkip");
    ASSERT_TRUE(Sees(WindowIndex::QuestReward));
    stage->Back();
    // Waits through the whole time, since a notice that is merely late would also be wrong.
    EXPECT_FALSE(Until(isNoticeShown, 3));
}

// The state of this quest follows the number of leaves in the purse. With 57 it is done, with 49
// it is open again, and with 57 it is done once more; the report then takes 50 and leaves 7.
TEST_F(PlayingQuests, AQuestForItemsThatThePlayerOwnsLeadsToItsRewardAndTakesThem)
{
    constexpr std::uint64_t leaf = 2000540011;
    constexpr std::uint32_t wanted = 50;
    Purse& purse = world.Piece<Purse>();
    // Asks the client's list, not the world, so each change has to arrive there before a wait
    // ends.
    const auto isDone = [] {
        const auto quest = QuestModel::Get().GetQuestInfo(QuestsWorld::leaves);
        return quest && quest->Stateflag == quest_list_flag::get_bounty;
    };
    EnterField();
    purse.Set(leaf, wanted + 7);
    Quests().Offer(QuestsWorld::leaves);
    ASSERT_TRUE(Sees(WindowIndex::QuestOrder));
    Tap("OnClickAccept");
    ASSERT_TRUE(Until(isDone, 5));
    // One below the goal, the nearest number at which the quest must fall back to being open.
    purse.Set(leaf, wanted - 1); // the player spends some
    EXPECT_TRUE(Until([&] { return !isDone(); }, 5));
    purse.Set(leaf, wanted + 7);
    ASSERT_TRUE(Until(isDone, 5));
    Tap("OnClickNonActive");
    Walk(QuestsWorld::leaves);
    Tap("OnClickSkip"); // the player has arrived at Tamsin
    ASSERT_TRUE(Sees(WindowIndex::QuestReward));
    EXPECT_EQ(purse.Count(leaf), 7u);
}

// Checks the tables without playing the quests. A quest with someone to report to needs a drama,
// and a quest with a reward must show that same reward first in its window.
TEST_F(PlayingQuests, EachQuestPaysWhatItsWindowShowsAndOldTamsinHasWordsForThoseThatEndWithHim)
{
    EnterField();
    for (const auto& [code, quest] : Master().QuestTable) {
        SCOPED_TRACE(code);
        EXPECT_TRUE(quest.reportCode == 0 || !DramaTableHelper::GetDramaList(std::int32_t(code), 0).empty());
        const auto shown = QuestModel::GetGroupQuestRewards(quest.groupCode);
        // The check for an empty list comes before front(), which needs at least one element.
        EXPECT_TRUE(quest.rewardCode == 0 || (!shown.empty() && shown.front()->code == quest.rewardCode));
    }
}

// Tells apart the ways in which a battle can end during a walk. Fleeing from a monster that merely
// stood in the way and winning against the quest's monster both resume the walk; fleeing from the
// quest's monster or losing to it ends it. The number of requests shows which of these happened.
TEST_F(PlayingQuests, TheWalkToAQuestsMonstersGoesOnAfterAVictoryButNotAfterFleeingFromOneOrLosing)
{
    BattleWorld& battle = world.Piece<BattleWorld>();
    battle.allImpsFight = true;
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    const auto fights = [this] { return Until([this] { return stage->Shows("OnClickEscape"); }); };
    // Two waits in a row: the player must first be back in the field, and then no battle may begin
    // for the rest of the time. The second wait has to run out for this to hold.
    const auto staysInField = [this] { return Until(IsInField, 30) && !Until([] { return !IsInField(); }, 15); };
    EnterField();
    Config::GetGameConfig().AutoResultButton = true; // the results close by themselves
    const auto flee = [this] {
        Tap("OnClickEscape");
        Tap("YES");
        ASSERT_TRUE(Until(IsInField, 30));
    };
    QuestModel::SendStartAutoQuestTargetMoveRequest(QuestsWorld::arch);
    ASSERT_TRUE(Until([] { return AutoMoveModel::Get().IsAutoMoving(); }, 5));
    battle.Begin(); // another monster attacks on the way
    ASSERT_TRUE(fights());
    flee();
    ASSERT_TRUE(fights()) << "the walk goes on to the quest's monster";
    // The victory is sent by the world directly, so the battle needn't be fought out.
    world.area.Send(A2C_battle_result_win{});
    ASSERT_TRUE(Until(IsInField, 30));
    ASSERT_TRUE(fights()) << "the quest's next monster";
    // One request started the walk, one followed the escape from the other monster and one
    // followed the victory. The escape below must not add a fourth.
    EXPECT_EQ(walks.size(), 3u);
    flee();
    EXPECT_TRUE(staysInField());

    QuestModel::SendStartAutoQuestTargetMoveRequest(QuestsWorld::arch);
    ASSERT_TRUE(fights());
    battle.Lose();
    Tap("OnGiveUpButton");
    Tap("YES");
    EXPECT_TRUE(staysInField());
    // Just the new start above has been added to the three, so the defeat has sent no request.
    EXPECT_EQ(walks.size(), 4u);
}

// Starting the walk while the autopilot runs switches the autopilot off, and the walk must still
// survive the change of block. A second request after the entry proves that it goes on.
TEST_F(PlayingQuests, TheWalkToAQuestGoesOnBeyondAnExitEvenIfItHasEndedTheAutopilot)
{
    const auto& walks = Watch<C2A_request_start_auto_questtarget_move>();
    EnterField();
    // Goes through the exit once beforehand, so the walk starts on its other side and has to cross
    // an exit itself.
    Sender().Send(C2A_block_recttouch{.objectid = 1, .rectid = AreaWorld::exit});
    ASSERT_TRUE(EntersAgain());
    AutopilotManager::GetInstance()->ActivateAutopilot(
        FieldManager::GetInstance()->Self->object, AutopilotComponent::Material);
    QuestModel::SendStartAutoQuestTargetMoveRequest(QuestsWorld::arch);
    // Checked right after the request, without a wait, because the autopilot must already be off
    // before the next block loads.
    ASSERT_FALSE(AutopilotManager::GetInstance()->IsAutopilotActive());
    ASSERT_TRUE(EntersAgain());
    // The first request comes from the call above, the second from the client after it has entered
    // the next block.
    EXPECT_TRUE(Until([&] { return walks.size() == 2; }, 5)) << "the walk has ended at the exit";
}

// Sells four and then one. The stack of four must count as four deeds and not as one sale, and the
// quest must still be open at that point.
TEST_F(PlayingQuests, AQuestForFiveSoldItemsCountsThemAndIsDoneOnlyAfterTheFifth)
{
    constexpr std::uint64_t leaf = 2000540011;
    EnterField();
    const auto sell = [](std::uint32_t count) {
        Sender().Send(C2A_request_sellitem{.state = enum_request_sell_state::sell, .stacklitems = {{leaf, count}}});
    };
    // Compares the count and the state together, so a right number with a wrong state doesn't
    // pass.
    const auto is = [](std::uint32_t count, std::uint32_t state) {
        const auto quest = QuestModel::Get().GetQuestInfo(fiveSales);
        return quest && QuestModel::GetAchievementCount(*quest) == count && quest->Stateflag == state;
    };
    sell(4);
    EXPECT_TRUE(Until([&] { return is(4, quest_list_flag::order); }, 5));
    OpenList(UIQuestWindow::CategoriesSubQuest);
    SeekText<UIQuestListCell>("Sell five items.");
    Picture("quest_sales");
    sell(1);
    EXPECT_TRUE(Until([&] { return is(5, quest_list_flag::get_bounty); }, 5));
}

// Opens the inventory through the quest's button instead of the menu, then uses an item in both of
// its forms, the plain one and the advanced one.
TEST_F(PlayingQuests, ItemsCanBeUsedInTheInventoryThatAQuestOpens)
{
    EnterField();
    OpenList(UIQuestWindow::CategoriesSubQuest);
    WindowManager::CreateAndOpen<&UIQuestDetailWindow::Setup>(QuestModel::Get().GetQuestInfo(fiveSales));
    ASSERT_TRUE(Sees(WindowIndex::QuestDetailWindow));
    Tap("OnClickActiveButton");
    ASSERT_TRUE(Sees(WindowIndex::InventoryWindow));
    Tap("othersTab");
    Wait(0.3f);
    Tap("OnClickUseItem");
    EXPECT_TRUE(Sees(WindowIndex::ConsumableItemInventory));
    // Closes the window of the used item, so that the button for the other form can be reached.
    stage->Back();
    Tap("SwitchDisplayMode");
    ASSERT_TRUE(Sees(WindowIndex::AdvancedInventoryWindow));
    Tap("OnClickUseItem");
    EXPECT_TRUE(Sees(WindowIndex::ConsumableItemInventory));
    Picture("quest_inventory_use");
}

// Looks first at the bonus rewards of a quest and then at the filter. The quest for leaves is
// accepted beforehand because it carries the bonus and is the one that must remain after
// filtering.
TEST_F(PlayingQuests, TheQuestListShowsBonusRewardsAndCanBeFiltered)
{
    EnterField();
    Quests().Offer(QuestsWorld::leaves);
    Tap("OnClickAccept");
    Tap("OnClickNonActive");
    OpenList(UIQuestWindow::CategoriesAllQuest);
    SeekText<UIQuestListCell>("Gather Ashen Leaves.");
    Tap("OnClickExtendRewardButton");
    ASSERT_TRUE(Sees(WindowIndex::QuestExtendRewardWindow));
    Picture("quest_bonus");
    EXPECT_EQ(TextsSeen(*stage, "conditionTitleLabel"), "If you have Brenna, If you have Brenna at ★3");
    // The part that takes the tap is the parent of the found object. It replaces the conditions by
    // the grades of rarity, which is why the titles differ below.
    stage->Tap(stage->Find("detailButtonGo").transform.Parent()->object);
    Wait(0.6f);
    Picture("quest_bonus_grades");
    EXPECT_EQ(TextsSeen(*stage, "conditionTitleLabel"), "If you have Brenna at ★4, If you have Brenna at ★3");
    // Closed twice, since the grades and the list of bonuses are closed one after the other.
    Tap("UIQuestExtendRewardWindow/OnClickClose");
    Tap("UIQuestExtendRewardWindow/OnClickClose");

    Tap("OnClickOpenFilterWindow");
    ASSERT_TRUE(Sees(WindowIndex::QuestSortFilterWindow));
    Tap("OnClickCurrentLocation");
    Wait(0.6f);
    Picture("quest_filter");
    Tap("clearTypeMask/maskButtons2");
    Tap("OnClickOk");
    Wait(1);
    Picture("quest_filtered");
    // The whole text is compared, so a second quest that slips through the filter would fail here.
    EXPECT_EQ(TextsSeen(*stage, "informationLabel"), "Gather Ashen Leaves.");
    Tap("OnClickLibraryDetail");
    ASSERT_TRUE(Sees(WindowIndex::MaterialLibraryDetailWindow));
    Picture("quest_library");
    Tap("UIMaterialLibraryDetailWindow/OnClickClose");
    Tap("OnClickFilterReset");
    Wait(0.6f);
    // Seeking a text that isn't in the list throws. Both quests have to be found, which shows that
    // the reset brought back what the filter had hidden.
    for (const char* goal : {"Drive off the Bramble Imps.", "Gather Ashen Leaves."})
        EXPECT_NO_THROW(SeekText<UIQuestListCell>(goal)) << goal;
}

// The explanation appears once per player, so its flag is cleared before the tab is chosen.
// Afterwards the player must be back in the list with that tab still selected.
TEST_F(PlayingQuests, OpeningThePastEventsTabForTheFirstTimeShowsAnExplanation)
{
    EnterField();
    UserFlagModel::GetInstance().Set(
        // the explanation hasn't been seen
        UserFlagKey::CategoryTutorial, UserFlagKey::IndexTutorialReproductionEvent, 0);
    OpenList(UIQuestWindow::CategoriesSubQuest);
    WindowManager::GetWindow<UIQuestWindow>()->ToggleToReproduction();
    ASSERT_TRUE(Until(UIDrama::IsDramaMode, 10));
    // Touches the drama each time the condition is checked, which turns its pages until both the
    // drama and its window are gone. The instance may be missing between checks, hence the test
    // before the touch.
    ASSERT_TRUE(Until(
        [] {
            if (UIDrama::Instance) UIDrama::Instance->OnTouch();
            return !UIDrama::IsDramaModeAndUIActived();
        },
        20));
    ASSERT_TRUE(Sees(WindowIndex::QuestList));
    auto& list = WindowManager::GetWindow<UIQuestWindow>()->object;
    EXPECT_TRUE(Utility::FindSceneObject(list, "reproductionEventTab")->Need<UIToggle>().Value());
}

// One victory is counted before the window opens. The first level asks for five, so the window
// must show 4 to the next level.
TEST_F(PlayingQuests, TheWeeklyMissionsShowTheirLevels)
{
    EnterField();
    Quests().OnWin();
    // The progress has to reach the client before the window is set up.
    Wait(0.1f);
    WindowManager::CreateAndOpen<&UIWeeklyMissionWindow::Setup>();
    ASSERT_TRUE(Sees(WindowIndex::WeeklyMissionWindow));
    EXPECT_TRUE(TextsSeen(*stage, "levelLabel").starts_with("Level 1, Level 2"));
    EXPECT_EQ(TextsSeen(*stage, "currentDescriptionLabel"), "Win five battles this week.");
    EXPECT_EQ(TextsSeen(*stage, "achievementMaxCountLabel"), "5");
    EXPECT_TRUE(TextsSeen(*stage, "untilNextLevelLabel").starts_with("4 to the next level"));
    Picture("weekly_missions");
}

// Compares the levels of each category in pairs, using the tables alone. If a lower level pays 3
// of an item, a higher one passes with 3 or more of it and fails with 2 or none.
TEST_F(PlayingQuests, EachLevelOfAWeeklyMissionPaysAtLeastWhatLowerLevelsPay)
{
    constexpr std::size_t readable = 4; // the icons of a longer list are too small
    EnterField();
    const auto& levels = Master().PartialData->WeeklyMissionQuestTable;
    const auto rewards = [](std::uint32_t quest) {
        return QuestRewardTableHelper::GetRewards(OrEmpty(QuestTableHelper::GetQuest(quest)).rewardCode);
    };
    for (const auto& [code, level] : levels) {
        EXPECT_LE(rewards(code).size(), readable) << code;
        for (const auto& [lowerCode, lower] : levels) {
            // Skips other categories and levels that aren't strictly lower, which includes the
            // level itself.
            if (lower.category != level.category || lower.lowerValue >= level.lowerValue) continue;
            for (const QuestRewardData& reward : rewards(lowerCode)) {
                const auto isAsMuch = [&](const QuestRewardData& other) {
                    return other.itemCode == reward.itemCode && other.count >= reward.count;
                };
                // The item must be found with enough pieces in a single entry; two smaller entries
                // of the same item aren't added up.
                EXPECT_TRUE(std::ranges::any_of(rewards(code), isAsMuch))
                    << code << " pays less of " << reward.itemCode << " than " << lowerCode;
            }
        }
    }
}

} // namespace

} // namespace yondel
