/*
 * Drives the quest model and its windows with server messages and taps on named buttons. Tests
 * start from the same five quests, and some put their own rows into the quest table first. Hold
 * changes the held quests through an update message, Watch collects outgoing requests, and Frames
 * lets windows and banners move on before labels are read. Several expected values follow from the
 * limits and times set in the fixture's constructor.
 */
#include "items/icons/register.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/enigma_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "story/quests/filters/filter_windows.h"
#include "story/quests/filters/quest_filter_model.h"
#include "story/quests/filters/quest_sort_button.h"
#include "story/quests/list/ui_quest_memories.h"
#include "story/quests/list/ui_quest_window.h"
#include "story/quests/quest_model.h"
#include "story/quests/register.h"
#include "story/quests/rewards/ui_quest_reward_window.h"
#include "story/quests/ui_quest_order_window.h"
#include "story/quests/ui_quest_progress_notification_window.h"
#include "ui/server_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using State = quest_list_flag::type;
using Codes = std::vector<std::uint32_t>;

// Keeps the order of the list, so comparing the result checks both which quests are present and
// how they are arranged.
Codes CodesOf(const QuestInfos& infos)
{
    Codes codes;
    for (const auto& info : infos) codes.push_back(info->Code());
    return codes;
}

struct QuestsTest : testing::Test, ServerStage {
    QuestsTest()
    {
        RegisterItemIcons();
        RegisterQuestWindows();
        // Tests count on these values: three missions or one main quest fill their limit, flag 7
        // is set before the memories are opened, and the chest's week turns at hour 4.
        master.Settings(
            {{"DEFAULT_LIMIT_MISSION", "3"}, {"DEFAULT_LIMIT_MAIN_QUEST", "1"}, {"FLAG_TUTORIAL_MEMORIES_BATTLE", "7"},
                {"BATTLE_MEMORIES_WEEK_POINT_NUMBER", "1"}, {"BATTLE_MEMORIES_TERM_POINT_ADJUSTMENT_TIME", "4"}});
        // The rows differ where sorting and filtering need it: 2 and 4 tie on difficulty but
        // expire in different years, and 3 has no expiration. Missions 2, 3 and 4 have distinct
        // clear types and information texts.
        master.Set(&YondelDatabase::QuestTable,
            {{1, {.code = 1, .name = "Main", .category = 1, .showResult = 1, .clearType = quest_clear_type::shop_buy}},
                {2, {.code = 2,
                        .name = "Hunt",
                        .difficulty = 50,
                        .category = 2,
                        .informationText = "hunt",
                        .clearType = 1,
                        .expiration = 20300101000000}},
                {3, {.code = 3,
                        .name = "Talk",
                        .difficulty = 20,
                        .category = 2,
                        .informationText = "talk",
                        .clearType = 3}},
                {4, {.code = 4,
                        .name = "Buy",
                        .difficulty = 50,
                        .category = 2,
                        .informationText = "buy",
                        .clearType = 16,
                        .expiration = 20290101000000}},
                {5, {.code = 5, .name = "Daily", .category = 3}}});
        Quests().OnSetupReceiver();
    }
    static QuestModel& Quests() { return QuestModel::Get(); }
    // Goes through the same message as a server update, so the model's own handling of states is
    // exercised and not bypassed.
    void Hold(std::vector<quest_order_struct> quests) { Receive(A2C_update_order_quest{std::move(quests)}); }
};

TEST_F(QuestsTest, AnUpdateKeepsQuestsThatItOmitsAndTheFirstActiveMissionIsTracked)
{
    const auto& tracked = Watch<C2A_request_active_quest>();
    // Quest 4 comes first but already waits for its reward, so 3 is the first mission in state
    // order. Code 99 has no row in the quest table.
    Receive(A2C_response_quest_list{.active_daily_questcode = 5,
        .quests = {{4, State::get_bounty}, {3, State::order}, {2, State::order}, {99, State::order}, {1, State::order},
            {5, State::order}}});
    // An assertion and not an expectation, because the next line reads element 0.
    ASSERT_EQ(tracked.size(), 1u);
    EXPECT_EQ(tracked[0].questcode, 3u);
    // Missions 4, 3 and 2 fill the limit of 3, although 4 is already finished.
    EXPECT_FALSE(Quests().IsQuestOder(2));
    EXPECT_EQ(QuestModel::GetAchievementCount(*Quests().GetQuestInfo(2)), 0u);
    // A quest whose clear type has no count gives nullopt, unlike quest 2, which has a count and
    // stands at 0.
    EXPECT_EQ(QuestModel::GetAchievementCount(*Quests().GetQuestInfo(3)), std::nullopt);

    Hold({{1, State::cleared}, {5, State::cleared}, {3, State::blank}});
    // Quests 4 and 2 are absent from the update and stay. Main quest 1 leaves when cleared and 3
    // when blank, whereas the cleared daily 5 remains; 99 was never kept.
    EXPECT_EQ(CodesOf(Quests().InfoDict()), (Codes{4, 2, 5}));
    // With 3 gone, two missions are held against a limit of 3, so one fits again.
    EXPECT_TRUE(Quests().IsQuestOder(3));
}

TEST_F(QuestsTest, ARefusedClaimKeepsTheQuestsRewardAvailable)
{
    std::vector<bool> skipsWait;
    Quests().OnResponseQuestClear.Add(
        Quests(), [&](const QuestClear& clear) { skipsWait.push_back(clear.ignoreWait); });
    Hold({{1, State::get_bounty}});
    EXPECT_EQ(QuestModel::GetQuestTransitionType(*Quests().GetQuestInfo(1)), QuestTransitionType::AutoMove);
    // Added twice on purpose: the code must still be used up by a single successful clear.
    Quests().AddIgnoreWaitCode(1);
    Quests().AddIgnoreWaitCode(1);
    Receive(A2C_response_quest_clear{.result = 1, .questcode = 1});
    EXPECT_EQ(DialogKey(), "DIC_QUEST_FAIL_MSG");
    EXPECT_TRUE(Quests().GetQuestInfo(1)->IsRewardWaiting());
    // The refusal has not used up the ignore-wait code, so the first success reports true. The
    // unknown code 99 raises no event, and the second success for 1 reports false, which leaves
    // two entries.
    for (const std::uint32_t code : {1u, 99u, 1u}) Receive(A2C_response_quest_clear{.questcode = code});
    EXPECT_EQ(skipsWait, (std::vector{true, false}));
}

TEST_F(QuestsTest, QuestsAreSortedByEachSortKey)
{
    using Key = QuestSortButton::QuestSortKey;
    Hold({{4, State::order}, {3, State::get_bounty}, {2, State::order}});
    // Quests 2 and 4 tie at difficulty 50 and come as 2, 4 in both Bp orders, so the descending
    // order is not simply the ascending one reversed. Quest 3 has no expiration and comes last in
    // both expiration orders.
    const std::pair<Key, Codes> cases[] = {{Key::Default, {4, 3, 2}}, {Key::Bp, {3, 2, 4}}, {Key::BpDesc, {2, 4, 3}},
        {Key::Expiration, {4, 2, 3}}, {Key::ExpirationDesc, {2, 4, 3}}};
    for (const auto& [key, codes] : cases) {
        // Sort works in place, so each case takes a fresh copy and does not start from the order
        // left by the one before.
        QuestInfos quests = Quests().InfoDict();
        QuestSortButton::Sort(quests, key, 4);
        EXPECT_EQ(CodesOf(quests), codes) << int(key);
    }
}

TEST_F(QuestsTest, AFinishedQuestThatIsReportedToNobodyStillShowsItsGoal)
{
    // The row sets little beyond its goal text, and names nobody to report to. Even in state
    // get_bounty the list then has to show that text instead of the hint about reporting.
    master.Set(&YondelDatabase::QuestTable, {{6, {.code = 6, .category = 7, .informationText = "dance"}}});
    Hold({{6, State::get_bounty}});
    Open<UIQuestWindow>().Setup(UIQuestWindow::CategoriesSubQuest, false, false);
    Frames(30);
    EXPECT_EQ(Texts("informationLabel"), "dance");
    EXPECT_FALSE(Shows("bountyReportFilterGo"));
}

TEST_F(QuestsTest, FilterIsAppliedOnlyAfterConfirmation)
{
    Hold({{2, State::order}, {3, State::order}, {4, State::order}});
    Open<UIQuestWindow>().Setup(UIQuestWindow::CategoriesMission, false, false);
    // NO comes first: the full list expected at the start of the second round proves that the
    // declined filter was not applied.
    for (const auto answer : {CommonDialog::ButtonType::NO, CommonDialog::ButtonType::YES}) {
        Frames(30);
        EXPECT_EQ(Texts("informationLabel"), "hunt, talk, buy");
        Tap("OnClickOpenFilterWindow");
        Frames(30);
        WindowBase& filter = *WindowManager::GetWindow(WindowIndex::QuestSortFilterWindow);
        filter.object.FirstBelow<QuestTaskMask>()->object.Below<UIButton>().at(3)->OnClick();
        // Closing the filter window is what brings up the question answered below. The cast to a
        // reference throws if the window is not a FieldWindow, so a wrong type fails here.
        dynamic_cast<FieldWindow&>(filter).OnClickClose();
        Frames(30);
        Answer(answer);
    }
    Frames(30);
    EXPECT_EQ(Texts("informationLabel"), "talk");
    // Resetting takes effect without a question, unlike applying a filter.
    Tap("OnClickFilterReset");
    EXPECT_EQ(Texts("informationLabel"), "hunt, talk, buy");
}

TEST_F(QuestsTest, QuestOfferIsAnsweredOnceAndNotAcceptedByDefault)
{
    const auto& answers = Watch<C2A_response_quest_order_window>();
    const auto& tracked = Watch<C2A_request_active_quest>();
    // Returns the window by reference, so the result of the first offer can be read again after
    // later ones.
    const auto offer = [&](std::uint32_t code) -> auto& {
        auto& window = Open<UIQuestOrderWindow>();
        window.OpenQuestQrderWindow(Master().QuestTable.Find(code), {}, UIQuestOrderWindow::QuestOrderType::As);
        Frames(30);
        return window;
    };
    auto& window = offer(2);
    Tap("OnClickAccept");
    // Ticking the box makes the choice to track the quest last, which the next offer depends on.
    Tap("OnClickActiveCheckBox");
    Tap("OnClickActive");
    EXPECT_TRUE(window.Result());
    offer(3);
    Tap("OnClickAccept"); // the quest is tracked now without another question
    EXPECT_EQ(tracked.size(), 2u);

    // Main quest 1 now fills the limit of 1 for its category, so offering it must show the notice
    // about the limit.
    Hold({{1, State::order}});
    offer(1);
    EXPECT_TRUE(Shows("orderLimitGo"));
    // The first offer left the result true; opening a new one has to reset it, so that a window
    // closed without an answer does not count as accepted.
    EXPECT_FALSE(window.Result());
    Tap("OnClickReject");
    ASSERT_EQ(answers.size(), 3u);
    // Result 0 stands for accepted and 1 for rejected. Three offers give exactly three answers, so
    // tracking a quest adds none.
    EXPECT_EQ(answers[1].result, 0u);
    EXPECT_EQ(answers[2].result, 1u);
}

TEST_F(QuestsTest, TheRewardWindowCallsBackOnceAndCanReopenAfterAQuestWithoutRewards)
{
    int closed = 0;
    UIQuestRewardWindow::OpenRewardWindow("Guide", {}, [&] { ++closed; }, false);
    Frames(30);
    Tap("OnClickConfirm");
    // Quest 1 comes with an empty reward list, so no window may stay active. The next opening
    // checks that this skipped one does not block the window.
    UIQuestRewardWindow::Show({{Master().QuestTable.Find(1u), {}}});
    Frames(30);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestReward));
    UIQuestRewardWindow::OpenReceiveStoryRewardWindow(1, {}, {});
    Frames(30);
    Tap("OnClickConfirm");
    Frames(30);
    // The second confirmation belongs to a window opened without a callback; a count of 2 would
    // mean that the first callback had been kept.
    EXPECT_EQ(closed, 1);
}

TEST_F(QuestsTest, AQuestBannerWaitsUntilTheBannerOnTheScreenHasEnded)
{
    Hold({{2, State::order}});
    // Gives the window a different banner to show first, so that the quest's progress arrives
    // while the screen is taken.
    EnigmaModel::Get().NotificationQueue.push_back({.state = 2});
    UIQuestProgressNotificationWindow::Activate();
    Frames(30);
    Receive(A2C_achievement_quest{2, true});
    // After 30 frames the first banner is still up, so the quest name must wait. It appears within
    // the next 75 frames, and 200 more are enough for the window to close itself.
    EXPECT_EQ(Texts("achievedQuestNameLabel"), "");
    Frames(75);
    EXPECT_EQ(Texts("achievedQuestNameLabel"), "Hunt");
    Frames(200);
    EXPECT_FALSE(WindowManager::IsActiveWindow(WindowIndex::QuestProgressNotification));
}

TEST_F(QuestsTest, TheWeekInWhichWinsCountForTheRewardChestEndsAtTheConfiguredWeekdayAndHour)
{
    const auto at = [](int day, int hour, int minute = 0) {
        // Fixing the zone keeps the expected instants the same on machines set to other time
        // zones.
        return Calendar(2024, 5, day, hour, minute).Instant(Zone::Japan);
    };
    EXPECT_EQ(UIQuestMemories::EndOfWeek(at(1, 12)), at(3, 4)); // a Wednesday
    // The end is exclusive: one minute before 4:00 on the 3rd still belongs to the old week, while
    // 4:00 itself already opens the next one, which ends on the 10th.
    EXPECT_EQ(UIQuestMemories::EndOfWeek(at(3, 3, 59)), at(3, 4));
    EXPECT_EQ(UIQuestMemories::EndOfWeek(at(3, 4)), at(10, 4));
}

TEST_F(QuestsTest, GoingToAQuestFromTheListDoesNotReopenThePreviousWindow)
{
    master.Set(&YondelDatabase::QuestTable,
        {{6, {.code = 6, .category = 2, .clearType = quest_clear_type::instancedungeon_join}}});
    Hold({{6, State::order}});
    auto& window = Open<UIQuestWindow>();
    bool isBack = false;
    // The way back is what would reopen the previous window. Leaving for a quest must close the
    // list without calling it.
    window.SetWayBack([&] { isBack = true; });
    window.CloseToStateFromQuestInfo(Quests().GetQuestInfo(6));
    EXPECT_FALSE(window.IsOpen());
    EXPECT_FALSE(isBack);
}

/// More heroes than fit on the screen, each with a story.
struct ManyHeroes : TestMaster {
    ManyHeroes()
    {
        std::vector<Entry<std::uint64_t, CharacterData>> heroes;
        std::vector<Entry<std::uint64_t, List<CharacterStoryData>>> stories;
        // Each hero is its own base character, so the 90 codes give 90 separate heroes with one
        // story apiece and not variants of a few.
        for (std::uint32_t code = 1; code <= 90; ++code) {
            heroes.push_back({code, {.code = code, .baseCharacterCode = code, .species = 1}});
            stories.push_back({code, Rows<CharacterStoryData>({{.code = code, .baseCharacterCode = code}})});
        }
        Replace(&YondelDatabase::CharacterTable, Entries(std::span(std::as_const(heroes))));
        Replace(&YondelDatabase::CharacterStoryTable, Entries(std::span(std::as_const(stories))));
        // The quest that progresses in the test is a mission, so it changes none of the stories
        // listed.
        Set(&YondelDatabase::QuestTable, {{2, {.code = 2, .category = 2}}});
    }
};

TEST_F(QuestsTest, StoryListKeepsItsScrollPositionWhenAQuestProgresses)
{
    const ManyHeroes heroes;
    auto& window = Open<UIQuestWindow>();
    window.Setup(UIQuestWindow::CategoriesStory, false, false);
    Frames(3);
    auto& scroll = Get<UIScrollView>("storyScrollView");
    // Checked first because a list that fits on the screen has no position to lose, and the test
    // would prove nothing.
    ASSERT_TRUE(scroll.Overflows());
    scroll.SetDragAmount(0, 0.5f, true);
    // The update arrives while the story list is open and scrolled halfway. If the list were
    // rebuilt from the top, the position would fall back to 0, far outside the tolerance of 0.05.
    Hold({{2, State::order}});
    Frames(3);
    EXPECT_NEAR(scroll.DragAmount().y, 0.5f, 0.05f);
}

TEST_F(QuestsTest, TwoTapsOnTheRewardChestSendOneRequestAndARefusalRestoresTheButton)
{
    master.Set(&YondelDatabasePartial::BattleMemoriesDifficultyTable,
        {{.code = 8, .title = "Easy", .priority = 1, .needWinCount = 5}});
    // Flag 7 is the one named by FLAG_TUTORIAL_MEMORIES_BATTLE in the fixture's settings.
    UserFlagModel::GetCategory(UserFlagKey::CategoryTutorial).Update(7, 1);
    const auto& asked = Watch<C2A_request_battle_memories_bounty>();
    auto& window = Open<UIQuestWindow>();
    window.SetUpAndOpenMemories();
    Receive(A2C_response_battle_memories_info{{{.difficulty = 8, .clear_count = 7}}});
    Frames(30);
    // Seven wins are reported but five are needed, and the label stops at the needed number.
    EXPECT_EQ(Texts("labelMemoriesClearNowCount"), "5");
    EXPECT_TRUE(Shows("objClearMark"));
    Tap("OnClickGetBonus");
    // The first tap hides the button, so the second goes straight to the handler. This shows that
    // the handler itself ignores a repeat while a request is pending, and not just that the button
    // is gone.
    window.object.FirstBelow<UIQuestMemories>()->OnClickGetBonus();
    EXPECT_FALSE(Shows("OnClickGetBonus"));
    Receive(A2C_response_battle_memories_bounty{.result = 1, .difficulty = 8});
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].difficulty, 8u);
    // A result of 1 is a refusal, after which the player must be able to ask again.
    EXPECT_TRUE(Shows("OnClickGetBonus"));
}

} // namespace

} // namespace yondel
