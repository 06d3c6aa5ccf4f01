/*
 * Plays the heroes' stories as a player would, by taps on the client's windows, while
 * ChaptersWorld answers as the server. The tests watch the messages that the client sends, push
 * flags and progress from the world's side, and read the texts and objects that are then on the
 * stage. A story told by the watchman becomes progress in the world, which the story window then
 * shows and whose log can replay it. Whatever the world describes on entering an area, such as the
 * watchman, must be set before the move there. Some tests only check the master data or call the
 * condition checks directly.
 */
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/helpers/yondel_facility_talk_table_helper.h"
#include "menus/maps/warp/warp_point_model.h"
#include "player/user_flag_model.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "resources/resources_path.h"
#include "story/chapters/story_conditions.h"
#include "story/chapters/story_lists.h"
#include "story/chapters/ui_main_story_content.h"
#include "story/chapters/ui_story_start_end_window.h"
#include "story/chapters/ui_story_window.h"
#include "story/cutscene_manager.h"
#include "story/event_scene_manager.h"
#include "story/quests/quest_model.h"
#include "story/ui_drama.h"
#include "testworld/modes/playing_mode.h"
#include "testworld/story/chapters_world.h"

#include "engine/camera.h"

namespace yondel {

namespace {

using enum WindowIndex;
using World = ChaptersWorld;

class PlayingChapters : public PlayingMode {
protected:
    // Skipping an event scene takes two taps, because the button of its menu only brings up a
    // dialog that has to be confirmed. Cutscenes have another menu, so their test taps that one
    // itself.
    void SkipScene()
    {
        Tap("UIEventSceneMenu/OnClickSkip");
        Tap("CommonDialog/foot/buttons/YES");
    }
    // Opens the window directly rather than through the menus, for the hero whose first episode is
    // cleared from the start.
    void OpenStories(UIStoryWindow::TabType tab)
    {
        UIStoryWindow::OpenStoryWindow(*CharacterTableHelper::GetBaseCharacterData(World::hero), tab, {});
        ASSERT_TRUE(Opens(StoryWindow));
    }
    /// Talks to the watchman and chooses one of his answers after another, counted from 0.
    void AskFor(std::initializer_list<std::size_t> answers)
    {
        Sender().Send(C2A_block_objecttouch{.toobjectid = World::watchman});
        for (const std::size_t answer : answers) {
            ASSERT_TRUE(Until([this] { return stage->Shows("questionButtonList"); }, 10));
            // A tap that follows the appearance of the answers too closely isn't taken as an
            // answer, as the drama tests show, so the list gets a second first.
            Wait(1);
            Picture(Format("watchman_asks{0}", answer));
            // The index counts within the list on show. {4, 5, 5} takes the fifth entry of the
            // first list, which leads to a second list, and then the sixth entry of the second and
            // of the third.
            stage->Tap(stage->Find("lineUp").transform.Children().at(answer)->object);
            Wait(1);
        }
    }
    // Returns the outcome instead of asserting it, so that a test can join it with further
    // conditions.
    bool PlaysAScene() { return Until(EventSceneManager::IsEvent, 20); }
};

TEST_F(PlayingChapters, TheStoryWindowRunsItsCallbackOnlyWhenThePlayerClosesIt)
{
    // Counted across both rounds: 0 after the window was deleted, 1 after it was closed by its
    // button. A late call from the first window would make it 2.
    int returns = 0;
    for (const bool isLedElsewhere : {true, false}) {
        UIStoryWindow::OpenStoryWindow(*CharacterTableHelper::GetBaseCharacterData(World::hero),
            UIStoryWindow::TabType::MainStory, {}, [&] { ++returns; });
        ASSERT_TRUE(Opens(StoryWindow));
        if (isLedElsewhere)
            WindowManager::Delete(WindowTag::Field);
        else
            Press(StoryWindow, "OnClickClose");
        Wait(0.5f);
        EXPECT_EQ(returns, isLedElsewhere ? 0 : 1);
    }
}

TEST_F(PlayingChapters, ThePlayerOpensAnEpisodeCollectsItsRewardAndTracksTheNextQuest)
{
    // Watched from before the window opens, so that a message sent by the opening itself would
    // count as well.
    const auto& marks = Watch<C2A_request_setflag>();
    const auto& bounties = Watch<C2A_request_story_quest_bounty>();
    OpenStories(UIStoryWindow::TabType::MainStory);
    Picture("story_strip");
    EXPECT_EQ(Texts(StoryWindow, "selectedStoryTitle"), "What the Embers Remember");
    EXPECT_EQ(Texts(StoryWindow, "newLabel"), TextOf("DIC_CMN_NEW"));
    Press(StoryWindow, "OnClickStory", 0);
    Press(StoryWindow, "OnClickStory", 1);
    EXPECT_EQ(Texts(StoryWindow, "newLabel"), "");
    // Two episodes were pressed, but only one mark goes out. Its index 50 is that of Brenna's
    // story in ChaptersWorld, and its value 4 has the single bit 2 set.
    ASSERT_EQ(marks.size(), 1u);
    EXPECT_EQ(std::tuple(marks[0].category, marks[0].index, marks[0].value), std::tuple(17u, 50u, 1 << 2));

    const UIMainStoryContent& content = *WindowManager::GetWindow<UIStoryWindow>()->MainStoryContent();
    // The point is taken once, before the first tap, because the cell is gone as soon as the
    // reward has been paid. Both taps thus hit the same place, whatever is there by then.
    const Vec2 chest = stage->PointOn(content.GetClearCell()->RewardButton()->object);
    world.delay = {1500};
    for (int taps = 2; taps > 0; --taps) { // a second tap while the server is slow
        stage->Down(chest);
        stage->Up(chest);
        Wait(0.7f);
    }
    ASSERT_TRUE(Opens(QuestReward));
    // The delay was for the two taps only; the requests further down expect prompt answers.
    world.delay = {};
    Wait(1.5f);
    // Two taps, one request: the tap made during the wait for the answer must not ask for the
    // reward again.
    ASSERT_EQ(bounties.size(), 1u);
    EXPECT_EQ(bounties[0].storycode, World::firstEpisode);
    EXPECT_EQ(Seen(StoryWindow, "openChest").size(), 1u) << "the chosen episode's chest is still closed";
    // With the reward of the first episode collected, no cell is left that offers one.
    EXPECT_EQ(content.GetClearCell(), nullptr);
    Tap("OnClickConfirm");
    Wait(1);

    Press(StoryWindow, "OnClickStoryButton");
    ASSERT_TRUE(Opens(StoryLogWindow));
    Picture("story_log");
    EXPECT_EQ(Texts(StoryLogWindow, "conditionLabel"),
        "Clear Brenna's episode \"A Stranger at the Arch\"., Brenna has reached level 15.");
    // An episode that the player hasn't heard yet can't be replayed.
    EXPECT_TRUE(Seen(StoryLogWindow, "OnClickReadLog").empty());
    Press(StoryLogWindow, "OnClickRestrictionDetailButton");
    Picture("story_linked");
    EXPECT_EQ(Texts(StoryRestrictionDetailWindow, "storyTitleLabel"), "What the Embers Remember, Twelve Arrows");
    Press(StoryRestrictionDetailWindow, "OnClickClose");
    // The button has two outcomes. While the quest isn't ordered it opens the warp window; once
    // the server reports the quest as ordered, the same button makes it the active quest and
    // closes the log.
    Press(StoryLogWindow, "OnClickProgress");
    ASSERT_TRUE(Opens(YondelWarpWindow));
    WindowManager::Close(YondelWarpWindow);

    const auto& tracked = Watch<C2A_request_active_quest>();
    // Only the order flag is set, with no progress, which is enough for the log to track the quest
    // instead of offering a warp.
    world.area.Send(A2C_update_order_quest{{{World::secondQuest, quest_list_flag::order, 0, {0}}}});
    Wait(1);
    Press(StoryLogWindow, "OnClickProgress");
    ASSERT_EQ(tracked.size(), 1u);
    EXPECT_FALSE(IsOpen(StoryLogWindow));
    EXPECT_TRUE(StoryModel::Get().CanAdvanceStory(World::hero));
}

TEST_F(PlayingChapters, TheSecondEpisodeIsToldWhereTheStoryLogSendsThePlayer)
{
    // The destination comes from the episode's own record, so the test fails if the log would send
    // the player to an area without the watchman.
    const std::uint32_t there = OrEmpty(CharacterStoryTableHelper::GetCharacterStory(World::secondEpisode)).warpPoint;
    world.Piece<World>().hasWatchman = true;
    Sender().Send(C2A_request_areamove{.code = there});
    ASSERT_TRUE(EntersAgain());
    Wait(2);
    Picture("misty_meadow");
    // Answer 0 is Brenna. Her progress is 10, which covers the first episode only, so the watchman
    // goes on with the second.
    AskFor({0});
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Press(StoryStartEndWindow, "startButton");
    ASSERT_TRUE(Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 10));
    Wait(3);
    Picture("story_watchman");
    // Skipping the drama still counts as having heard it: the end window follows and the progress
    // moves on.
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Press(StoryStartEndWindow, "endOpenButton");
    ASSERT_TRUE(Opens(StoryWindow));
    // The title changes only when the new progress has reached the client, hence the wait instead
    // of a plain comparison.
    EXPECT_TRUE(Until([] { return Texts(StoryWindow, "selectedStoryTitle") == "The Long Way Home"; }, 5));
}

TEST_F(PlayingChapters, TheWatchmanTellsTheStoryThatThePlayerChoosesAndItCanBeReplayed)
{
    world.Piece<World>().hasWatchman = true;
    // Area 2 is the one block to which ChaptersWorld adds the watchman.
    Sender().Send(C2A_request_areamove{.code = 2});
    ASSERT_TRUE(EntersAgain());
    Wait(2);
    AskFor({1});
    ASSERT_TRUE(Opens(StoryStartEndWindow)) << "Corin's story needn't wait for Brenna's";
    Press(StoryStartEndWindow, "OnClickClose");
    // Closing the start window declines the story but leaves the drama open, so that has to be
    // skipped too. It must be over before the watchman is touched again.
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Until([] { return !UIDrama::IsDramaModeAndUIActived(); }, 10));
    AskFor({4, 5, 5}); // the last of all heroes
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Press(StoryStartEndWindow, "OnClickClose");
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Until([] { return !UIDrama::IsDramaModeAndUIActived(); }, 10));
    AskFor({2});
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Picture("story_of_joss");
    Press(StoryStartEndWindow, "startButton");
    ASSERT_TRUE(Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 10));
    Wait(3);
    Picture("story_of_joss_told");
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Press(StoryStartEndWindow, "endOpenButton");
    ASSERT_TRUE(Opens(StoryWindow));
    EXPECT_EQ(Texts(StoryWindow, "selectedStoryTitle"), "The Goat, Again");
    Press(StoryWindow, "OnClickStoryButton");
    Press(StoryLogWindow, "OnClickReadLog");
    // The replay has to get as far as a drama that takes taps; a scene that starts but never
    // speaks would fail here.
    ASSERT_TRUE(PlaysAScene() && Until([this] { return stage->Shows("UIDrama/OnTouch"); }, 10));
    Wait(2);
    Picture("story_of_joss_replayed");
    Tap("UIDrama/OnClickSkip");
    EXPECT_TRUE(Until([] { return !EventSceneManager::IsEvent(); }, 20));
}

TEST_F(PlayingChapters, TheWatchmanOffersEachEpisodeAndAllCanBeReplayed)
{
    constexpr std::int32_t question = 5300;
    std::string answers;
    // All rows are joined into one text, since the answers are spread over several lists.
    for (const DramaData& row : DramaTableHelper::GetDramaList(question)) answers += row.text;
    for (const auto& [hero, rows] : Master().CharacterStoryTable) {
        for (const auto& episode : CharacterStoryTableHelper::GetCharacterStories(hero, StoryType::NORMAL)) {
            SCOPED_TRACE(episode->title);
            const std::string scene = ResourcesPath::GetEventSceneFilePath(episode->logCutSceneCode);
            // A ten-digit code that starts with 2 denotes a cutscene: 2000000005 / 1000000000 is
            // 2. Those need no text file here, while the scene of any other code must have one
            // under testworld/content.
            const bool isCutscene = episode->logCutSceneCode / 1'000'000'000 == 2;
            EXPECT_TRUE(isCutscene || std::filesystem::exists("testworld/content/" + scene + ".txt"));
            if (episode->orderNo == 1)
                EXPECT_EQ(episode->characterStoryConditionCode, 0u) << "the story window offers it from the start";
            if (episode->code == World::firstEpisode) continue; // told before the player came
            // An answer names its branch at the start of a tag. For hero 601340001 the remainder
            // is 1, so "<1/" is sought; the slash keeps it from matching "<1" in "<12/".
            // ChaptersWorld::Tell gets the hero back from the same number.
            EXPECT_NE(answers.find(Format("<{0}/", hero % 1000)), answers.npos);
            EXPECT_TRUE(WarpPointModel::Get().IsActiveWarpPoint(episode->warpPoint));
            // The drama of an episode has the episode's code. Branch 1 must exist in particular,
            // because the world counts an episode as heard only when its drama ends there.
            for (const std::int32_t branch : {0, 1, 2})
                EXPECT_FALSE(DramaTableHelper::GetDramaList(std::int32_t(episode->code), branch).empty()) << branch;
        }
    }
}

TEST_F(PlayingChapters, EachSharedStoryIsToldInTheYondelsRooms)
{
    // The shared stories are still closed at the initial progress of 10.
    world.Piece<World>().Advance(20);
    Wait(0.5f);
    for (const auto& story : CharacterStoryTableHelper::GetAllCharacterStories(StoryType::CROSS)) {
        SCOPED_TRACE(story->title);
        const auto talk = YondelFacilityTalkTableHelper::GetYondelFacilityTalkDataByStoryCode(story->code);
        ASSERT_TRUE(talk);
        EXPECT_TRUE(StoryConditions::IsAchievedCrossStoryStatus(*talk));
        // A talk may do without a drama, shown by code 0; if it names one, its opening branch must
        // have rows.
        EXPECT_TRUE(talk->dramaCode == 0 || !DramaTableHelper::GetDramaList(talk->dramaCode, 0).empty());
        EXPECT_EQ(talk->baseCharacterSeries, 3401u) << "Brenna";
    }
}

TEST_F(PlayingChapters, TheStoryWindowSelectsTheNextEpisodeAndReplaysAClearedOne)
{
    OpenStories(UIStoryWindow::TabType::MainStory);
    Tap("clossStoryTab");
    EXPECT_FALSE(stage->Shows("mainStoryContent"));
    Tap("mainStoryTab");
    EXPECT_TRUE(stage->Shows("mainStoryContent"));
    // The progress arrives while the window is open, and the selection has to follow without a
    // tap.
    world.Piece<World>().Advance(30);
    Wait(0.5f);
    EXPECT_EQ(Texts(StoryWindow, "selectedStoryTitle"), "The Long Way Home");
    Press(StoryWindow, "OnClickStory", 0);
    Press(StoryWindow, "OnClickStoryButton");
    EXPECT_EQ(Texts(StoryLogWindow, "descriptionLabel"), "Nothing is needed.");
    // This reward comes unasked and belongs to the second episode, while the log shows the first.
    // The reward window opens all the same, but the log's own chest must stay closed.
    world.area.Send(A2C_response_story_quest_bounty{0, World::secondEpisode, {{2000610002, 1}}});
    ASSERT_TRUE(Opens(QuestReward));
    EXPECT_TRUE(Seen(StoryLogWindow, "openChest").empty()) << "the reward was for another episode";
    Tap("OnClickConfirm");
    Wait(1);
    Press(StoryLogWindow, "OnClickClose");
    // Index 1 is the second episode, whose replay runs as an event scene; the first one's runs as
    // a cutscene.
    Press(StoryWindow, "OnClickStory", 1);
    Press(StoryWindow, "OnClickStoryButton");
    Press(StoryLogWindow, "OnClickReadLog");
    EXPECT_TRUE(PlaysAScene());
}

TEST_F(PlayingChapters, NoLoadingScreenStaysAfterACutsceneReplayedFromTheStoryLog)
{
    OpenStories(UIStoryWindow::TabType::MainStory);
    world.Piece<World>().Advance(30);
    Wait(0.5f);
    Press(StoryWindow, "OnClickStory", 0);
    Press(StoryWindow, "OnClickStoryButton");
    Press(StoryLogWindow, "OnClickReadLog");
    ASSERT_TRUE(Until(&CutsceneManager::IsPlaying, 20));
    Tap("UICutsceneMenu/OnClickSkip");
    Tap("CommonDialog/foot/buttons/YES");
    ASSERT_TRUE(Until([] { return !CutsceneManager::IsPlaying(); }, 20));
    // The loading screen might come up only after the cutscene has ended, so an immediate check
    // could pass too early.
    Wait(5);
    EXPECT_FALSE(stage->Shows("loadingProgressBar"));
}

TEST_F(PlayingChapters, EachKindOfStoryConditionIsEvaluated)
{
    using enum CharacterStoryCondition;
    // Written straight into the client's model, without the server. The value 4 has only bit 2
    // set, on which the flag and event rows below rely.
    UserFlagModel::GetCategory(90).Update(1, 4);
    // The three later IS_EVENT rows differ from the first in one value each, so each failure has a
    // single cause. Missing values and the unknown type 7 must give false, whereas FREE holds
    // without any values.
    const struct {
        CharacterStoryCondition type;
        std::vector<std::uint64_t> values;
        bool holds;
    } cases[] = {{ACHIEVED_STORY, {World::firstEpisode}, true}, {ACHIEVED_STORY, {World::secondEpisode}, false},
        {ACHIEVED_STORY, {}, false}, {ACHIEVED_FLAG, {90, 1, 4, 4}, true}, {ACHIEVED_FLAG, {90, 1, 5, 9}, false},
        {ACHIEVED_CROSS_STORY, {World::crossStory}, false}, {ORDERED_QUEST, {3602}, true},
        {ACHIEVED_QUEST, {3602}, false}, {IS_EVENT, {90, 1, 2, 0, 209901010000}, true},
        {IS_EVENT, {90, 1, 1, 0, 209901010000}, false}, {IS_EVENT, {90, 1, 2, 0, 200001010000}, false},
        {IS_EVENT, {90, 1, 2, 0, 209913990000}, false}, {CHARACTER_RARITY, {3, 1}, true},
        {CHARACTER_RARITY, {6, 1}, false}, {CHARACTER_CHARA_RARITY, {World::hero, 3}, true},
        {CHARACTER_CHARA_RARITY, {World::hero, 4}, false}, {CHARACTER_CHARA_LEVEL, {1, 0}, false},
        {CHARACTER_CHARA_EQUIPMENT, {World::hero, 0, 0}, false}, {CHARACTER_CHARA_EQUIPMENT, {601340007, 0, 1}, true},
        {YONDEL_FACILITY, {999, 0}, false}, {IN_AREA, {987654}, false}, {FREE, {}, true},
        {CharacterStoryCondition(7), {}, false}};
    for (int row = 0; const auto& [type, values, holds] : cases) {
        const CharacterStoryConditionData condition{
            .conditionType = type, .conditionValues = {values.data(), values.size()}};
        EXPECT_EQ(StoryConditions::GetAchievedStatus(condition), holds) << "row " << row++;
    }
    // A span may run past midnight: from 22 to 4 it contains 22, 0 and 3. The end is excluded, so
    // hour 4 fails.
    for (const std::uint32_t hour : {22u, 0u, 3u}) EXPECT_TRUE(StoryConditions::CanAchieveByHour(22, 4, hour));
    EXPECT_FALSE(StoryConditions::CanAchieveByHour(22, 4, 4));
    // Equal start and end mean the whole day, so hour 5 is allowed although the span starts at 6.
    EXPECT_TRUE(StoryConditions::CanAchieveByHour(6, 6, 5));

    const auto conditions = CharacterStoryCondtionTableHelper::GetCharacterStoryCondtions(5002);
    WindowManager::CreateAndOpen<&UIStoryConditionWindow::SetUp>(conditions, true);
    ASSERT_TRUE(Opens(StoryConditionWindow));
    EXPECT_EQ(Texts(StoryConditionWindow, "title"), "Story, Level");
    // The second condition has a title but nothing to list.
    EXPECT_EQ(StoryConditions::ListText(conditions[1]), "");
}

TEST_F(PlayingChapters, AnEpisodeCanBeStartedUnlessALinkedEpisodeBlocksIt)
{
    using Window = UIStoryStartEndWindow;
    const auto episode = CharacterStoryTableHelper::GetCharacterStory(World::secondEpisode);
    WindowManager::CreateAndOpen<&Window::SetupStart>(episode, Window::OPEN_STATUS::YESNO);
    ASSERT_TRUE(Opens(StoryStartEndWindow));
    Wait(2);
    Picture("story_start");
    Press(StoryStartEndWindow, "startButton");
    EXPECT_TRUE(WindowManager::GetWindow<Window>()->IsStart);
    // Index 50 is Brenna's story. The flag takes effect when the window is set up, so the window
    // is created anew, and it then has no start button.
    UserFlagModel::GetCategory(UserFlagKey::CategorySyncStory).Update(50, 2);
    WindowManager::CreateAndOpen<&Window::SetupStart>(episode, Window::OPEN_STATUS::YESNO);
    EXPECT_TRUE(Seen(StoryStartEndWindow, "startButton").empty());
    EXPECT_FALSE(WindowManager::GetWindow<Window>()->IsStart);
    // The block concerns only the start; the window for the end of an episode still leads to the
    // story window.
    WindowManager::CreateAndOpen<&Window::SetupEnd>(episode);
    Wait(1);
    Press(StoryStartEndWindow, "endOpenButton");
    EXPECT_TRUE(Opens(StoryWindow));
}

TEST_F(PlayingChapters, OnceRewardedAStoryOfTwoHeroesIsNotOfferedInTheNextAreaButCanBeReplayed)
{
    constexpr std::uint32_t series = 3401;
    world.Piece<World>().Advance(20); // only then does Brenna talk about the others
    Wait(0.5f);
    StoryModel& model = StoryModel::Get();
    // Brenna's own stories are left unread on purpose, so that the next check shows that they
    // alone don't count as new.
    for (const auto& [serial, one] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
        if (one->BaseCharacterCode() != World::hero) // marks the stories of all other heroes as read
            for (const auto& episode : model.GetStoriesByCharacterBaseCode(one->BaseCharacterCode(), StoryType::NORMAL))
                episode.SendAlreadyReadFlag();
    EXPECT_FALSE(model.IsExistNewStoryQuest()) << "a hero with a shared story never counts as new";
    EXPECT_TRUE(model.HasAchievableCrossStory(series) && model.CrossStoryTimeCheck(series));
    // The world notes the reward and answers, but the model keeps the story that it has already
    // chosen for this area.
    StoryModel::SendStoryGetBounty(World::crossStory);
    Wait(0.5f);
    EXPECT_TRUE(model.HasAchievableCrossStory(series)) << "the shared story has been chosen for this area";
    // Stands in for the change of area. The same question now has to lead to a different story,
    // because the reward of the first has been collected.
    model.ClearAchievedCrossStories();
    EXPECT_TRUE(model.HasAchievableCrossStory(series));
    EXPECT_NE(model.AchivedCrossStoryDic[series], World::crossStory) << "the next area has another one";

    // Marks the codes 5012 to 5030 as seen, which leaves 5011 as the only shared story that can
    // still carry the badge for new ones.
    for (std::uint64_t other = World::crossStory + 1; other < World::crossStory + 20; ++other)
        Config::GetGameConfig().CheckedCrossStories.AddValue(other);
    GraphicsConfig::Instance().SimpleMenuBackground = true; // nothing is drawn behind menus
    OpenStories(UIStoryWindow::TabType::ClossStory);
    Picture("story_shared");
    // Each cell must have a point that a tap can reach.
    for (SceneObject* story : Seen(StoryWindow, "OnTapCell")) EXPECT_NO_THROW(stage->PointOn(*story));
    EXPECT_EQ(Texts(StoryWindow, "title"), "With Corin, With Ilse, With Maro");
    EXPECT_EQ(Texts(StoryWindow, "speciesBadgeList", 1), TextOf("DIC_CMN_NEW"));
    Press(StoryWindow, "OnTapCell");
    ASSERT_TRUE(Opens(CrossStoryDetailWindow));
    // Opening the only unseen story clears both the badge of the hero and the label of the story.
    EXPECT_EQ(Texts(StoryWindow, "speciesBadgeList", 1) + Texts(StoryWindow, "newLabel"), "");
    Press(CrossStoryDetailWindow, "PlayLog");
    ASSERT_TRUE(PlaysAScene());
    Wait(3);
    Picture("story_two_cooks");
    // With the simple background the area behind menus isn't drawn, but a scene started from a
    // menu must be visible nevertheless.
    EXPECT_NE(Camera::Main()->layers, 0u);
    // The configuration is a single shared instance, so the setting would otherwise carry over
    // into later tests.
    GraphicsConfig::Instance().SimpleMenuBackground = false;
    SkipScene();
    // Both are needed: the scene has to be over, and the detail window from which it was started
    // has to be back.
    ASSERT_TRUE(Until([&] { return stage->Shows("PlayLog") && !EventSceneManager::IsEvent(); }, 20));
    Wait(2);
    Press(CrossStoryDetailWindow, "OnClickClose");
    Press(StoryWindow, "OnClickSpecies");
    Picture("story_heroes");
    // Three shared stories were listed before, so more than three cells show that the heroes have
    // taken their place.
    EXPECT_GT(Seen(StoryWindow, "OnTapCell").size(), 3u);
}

} // namespace

} // namespace yondel
