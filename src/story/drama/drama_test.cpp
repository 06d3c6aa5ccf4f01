/*
 * Plays short dramas from rows built in memory and checks which branch is reported, what is on
 * screen and which messages reach the server. The fixture's Play puts the rows into the drama
 * table under code 7 and starts UIDrama with a callback that fills `finished`; taps and elapsed
 * frames or seconds then drive the window. Tests for replays, server dramas and covered windows
 * start the drama themselves, as they need other callbacks. Some settings, such as auto mode, the
 * replay flag and the asset source, outlive a drama, so the tests that change them set them back.
 */
#include "story/ui_drama.h"

#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "engine/animation/animation_player.h"
#include "engine/asset.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/audio_system.h"
#include "engine/sound/heard_tones.h"
#include "engine/ui/ui_panel.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/builder.h"
#include "masterdata/writer.h"
#include "player/user_flag_model.h"
#include "protocol/quests.h"
#include "story/chapters/register.h"
#include "story/chapters/story_replays.h"
#include "story/chapters/ui_story_start_end_window.h"
#include "story/drama/drama_text.h"
#include "ui/server_stage.h"
#include "ui/window/field_window.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using enum DramaTarget;

struct DramaTest : testing::Test, ServerStage {
    // Stays empty while the drama runs and also if it was cut short, so an empty value and branch
    // 0 are different results. A bare EXPECT_TRUE(finished) asks only whether there is a value and
    // passes for branch 0 too.
    std::optional<int> finished; // the branch with which the drama has ended
    std::vector<DramaData> script;

    DramaTest() { RegisterDrama(); }
    // Can be called repeatedly in one test, because it first closes the drama of the previous
    // round. Rows without an index belong to branch 0. Two more rows give branches 1 and 2 a place
    // to lead to, so a jump to 2 is reported as 2, while a jump to 9 finds no row.
    void Play(std::vector<DramaData> rows, std::uint32_t option = 0)
    {
        WindowManager::Close(WindowIndex::Drama);
        Frames(4);
        for (const int branch : {1, 2}) rows.push_back({.index = branch, .target = EventOnly});
        // The table below is given a pointer and a size, so the rows move into a member that lives
        // longer than this call.
        script = std::move(rows);
        master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(script.data(), script.size())}});
        // Cleared only after the earlier drama has been closed, so that nothing from the previous
        // round is taken for a result of this one.
        finished.reset();
        UIDrama::Play({.code = 7, .option = option, .result = [this](const DramaEnd& end) {
                           if (!end.isCutShort) finished = end.index;
                       }});
        Frames(4);
    }
    void Touch()
    {
        Tap("OnTouch");
        Frames(3);
    }
};

TEST_F(DramaTest, FirstTapCompletesTheTextAndTheSecondContinues)
{
    // Long enough that the few frames in Play can't finish typing it, so the first tap still finds
    // an incomplete text.
    Play({{.target = Narration, .text = "A line that takes a good while to be typed out in full."}});
    Touch();
    EXPECT_FALSE(finished);
    Touch();
    EXPECT_EQ(finished, 0);
    EXPECT_TRUE(UIDrama::IsDramaMode()); // the caller has to close the window
}

TEST_F(DramaTest, ALineThatCantBeShownIsLeftOut)
{
    master.Set(&YondelDatabase::GameSettings, {{"FLAG_CURRENT_INSTANCE_DUNGEON", master.Rows<std::string_view>({"?"})}});
    Play({{.target = Narration, .text = "On to </instance_dungeon_name$1$1>!"}, {.target = WaitToTap}});
    // The unusable line must not block the drama: the taps have to lead to a reported end in
    // branch 0, not to an empty result.
    for (int taps = 0; taps < 3; ++taps) Touch();
    EXPECT_EQ(finished, 0);
}

TEST_F(DramaTest, TheEndOfADramaIsReportedOnlyOnceHoweverItEnds)
{
    // Two branches with one row each: a drama started without an index ends after a single tap,
    // and one started at index 1 can be told apart by its answer.
    const DramaData rows[] = {{.target = WaitToTap}, {.index = 1, .target = WaitToTap}};
    master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(rows, 2)}});
    const auto& answers = Watch<C2A_end_play_drama>();
    int lessons = 0;
    // A server drama reports its end with a message, which `answers` collects, and a local one
    // through its callback, which counts `lessons`.
    const auto begin = [&](bool isOfServer) {
        if (isOfServer)
            UIDrama::PlayForServer({.code = 7});
        else
            UIDrama::Play(7, 0, [&] { ++lessons; });
        Frames(4);
    };
    // Compares running totals, so each call builds on the ones before it. Exchange comes first
    // because an answer is counted only once it has been delivered.
    const auto expect = [&](std::size_t itsAnswers, int itsLessons, bool isPlaying) {
        Exchange();
        EXPECT_EQ(
            std::tuple(answers.size(), lessons, UIDrama::IsDramaMode()), std::tuple(itsAnswers, itsLessons, isPlaying));
    };
    // The local drama replaces the server's before any tap. Nothing is reported at that moment; a
    // single tap then brings both totals from 0 to 1.
    begin(true);
    begin(false);
    expect(0, 0, true);
    Touch();
    expect(1, 1, false); // both dramas report their end, also the one that was replaced

    // Here the server drama ends by a tap, giving the second answer, before the local one starts.
    // The late call must leave the local drama playing and its callback uncalled.
    begin(true);
    Touch();
    begin(false);
    UIDrama::EndForServer(); // arrives late, during the second drama
    expect(2, 1, true);
    WindowManager::Close(WindowIndex::Drama); // happens when a battle begins
    expect(2, 2, false);

    // Closing the window under a server drama still produces an answer, the third, since the
    // server would otherwise not learn of the end.
    begin(true);
    WindowManager::Close(WindowIndex::Drama);
    expect(3, 2, false);
    begin(true);
    UIDrama::EndForServer(); // the server ends the drama without waiting for an answer
    expect(3, 2, false);

    // One server drama replaces another. The total rises only from 3 to 4, so the two share one
    // answer, and its code 1 is the index with which the second was started.
    begin(true);
    UIDrama::PlayForServer({.code = 7, .index = 1});
    Frames(4);
    WindowManager::Close(WindowIndex::Drama);
    expect(4, 2, false);
    EXPECT_EQ(answers[3].resultcode, 1u) << "the answer is that of the second drama";
}

TEST_F(DramaTest, AnInterruptedReplayIsCleanedUpWithoutCallingTheCallback)
{
    const DramaData row{.target = WaitToTap};
    master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(&row, 1)}});
    int restored = 0, returns = 0;
    // The first function given to HoweverItEnds runs after any ending, the second only if the
    // replay was played to its end.
    const auto play = [&] {
        StoryReplays::PlayTalk({.dramaCode = 7}, StoryReplays::HoweverItEnds([&] { ++restored; }, [&] { ++returns; }));
    };
    play();
    WindowManager::Close(WindowIndex::Drama); // before the window has opened
    Frames(4);
    // Exchange sets `restored` back to 0, so the loop below starts counting afresh.
    EXPECT_EQ(std::pair(std::exchange(restored, 0), returns), std::pair(1, 0));
    // The counts carry over between the rounds: the interrupted replay gives 1 and 0, and the
    // completed one raises them to 2 and 1.
    for (const bool isCutShort : {true, false}) {
        play();
        Frames(4);
        EXPECT_TRUE(UIDrama::IsDramaMemories);
        if (isCutShort)
            WindowManager::Close(WindowIndex::Drama);
        else
            Touch();
        EXPECT_FALSE(UIDrama::IsDramaMemories);
        EXPECT_EQ(std::pair(restored, returns), isCutShort ? std::pair(1, 0) : std::pair(2, 1));
    }
    // Starts a server drama while a replay is still on screen, so the replay flag has to be
    // cleared by the new drama and not by a tap or a closed window.
    StoryReplays::PlayTalk({.dramaCode = 7}, {});
    Frames(4);
    UIDrama::PlayForServer({.code = 7});
    EXPECT_FALSE(UIDrama::IsDramaMemories) << "a drama started by the server is no replay";
}

TEST_F(DramaTest, AutoModeWaitsByTextLengthAndPausesWhileTheBacklogIsOpen)
{
    // The text has ten characters. Three seconds with the backlog open would be enough to end the
    // line, but they must not count. After closing it, the drama is still waiting at 1.7 seconds
    // and has ended by 2.3.
    Play({{.target = LeftChara, .text = "Ten letter"}});
    Tap("OnClickAuto");
    Tap("OnClickHistory");
    Seconds(3);
    Tap("history/OnClickClose");
    Seconds(1.7f);
    EXPECT_FALSE(finished);
    Seconds(0.6f);
    EXPECT_TRUE(finished);
    // The button changes the game's settings and not just this window, so a later test would
    // otherwise begin in auto mode.
    Config::GetGameConfig().AutoDramaButton = false;
}

TEST_F(DramaTest, SkipRunsCommandsAndStopsAtAQuestion)
{
    // The skip has to open the old tale on its way but not sit through the 60 seconds. In the
    // question, "oops" has no slash and is dropped, and "2/Red/Blue" is divided at its first slash
    // only, so the first button reads "Red/Blue" and leads to branch 2.
    Play({{.target = LeftChara, .text = "One"}, {.target = AnalysisOnly, .text = "</old_tale$open></wait_seconds$60>"},
        {.target = RightChara, .text = "Two"}, {.target = Question, .text = "<-1/Which?><oops><2/Red/Blue><1/Green>"}});
    Tap("OnClickSkip");
    Seconds(1);
    EXPECT_TRUE(Shows("oldTaleObject"));
    EXPECT_FALSE(Shows("dramaSkipObject"));
    EXPECT_EQ(Text("centerQuestionLabel"), "Which?");
    EXPECT_EQ(Text("lineUp/textLabel"), "Red/Blue");
    Tap("lineUp/OnClick");
    Seconds(0.5f);
    EXPECT_EQ(finished, 2);
}

TEST_F(DramaTest, AfterASkipFromADarkScreenTheNextLinesAreVisible)
{
    // With Once the blackout comes to rest at its end, with Loop it starts over again and again.
    // The skip has to leave a clear screen in both cases, though the row that fades back in is
    // among those skipped.
    for (const Wrap wrap : {Wrap::Once, Wrap::Loop}) {
        Play({{.target = AnalysisOnly, .text = "</flash_anim$play$DramaBlackOut>"},
            {.target = AnalysisOnly, .text = "</flash_anim$wait>"}, {.target = LeftChara, .text = "Who's there?"},
            {.target = AnalysisOnly, .text = "</flash_anim$play$DramaBlackIn>"}, {.target = WaitToTap}});
        // Fetched again in each round, because Play has closed the window of the round before.
        AnimationPlayer& flash = *UIDrama::Instance->flashAnimation;
        flash.State("DramaBlackOut")->wrap = wrap;
        Seconds(1.2f);
        // Makes sure that the screen really is dark before the skip; without this the final check
        // for 0 would prove nothing.
        EXPECT_GT(flash.object.Get<UIPanel>()->Alpha(), 0);
        Tap("OnClickSkip");
        Seconds(0.5f);
        EXPECT_TRUE(Shows("pleaseTapObject"));
        EXPECT_EQ(flash.object.Get<UIPanel>()->Alpha(), 0);
    }
}

TEST_F(DramaTest, QuickTapDoesNotAnswerAQuestion)
{
    Play({{.target = Narration, .text = "Hm."}, {.target = Question, .text = "<-1/Give him the key?><1/Yes><2/No>"}});
    // Gives the short text time to be complete, so that the following touch moves on to the
    // question instead of finishing the line.
    Seconds(1);
    Touch();
    const Vec2 choice = PointOn(Find("lineUp/OnClick"));
    // Presses at a position, 0.3 seconds apart, starting right after the touch that brought up the
    // question. The third comes 0.6 seconds after the first and must still be ignored, so a series
    // of quick taps doesn't get through by lasting longer.
    for (int i = 0; i < 3; ++i) {
        Down(choice);
        Up(choice);
        Seconds(0.3f);
    }
    EXPECT_FALSE(finished);
    Tap("lineUp/OnClick");
    Seconds(0.5f);
    EXPECT_EQ(finished, 1);
}

TEST_F(DramaTest, AQuickTapAfterADramaDoesNotPressTheButtonThatItHasCovered)
{
    RegisterFor<FieldWindow>(WindowIndex::MailMainWindow);
    const WindowBase& covered = Open(WindowIndex::MailMainWindow);
    // Both points are taken while the window is uncovered, and are used later when the drama lies
    // above it.
    const Vec2 cross = PointOn(Find("OnClickClose")), besideCross = PointOn(Find("board"));
    const DramaData row{.target = WaitToTap};
    master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(&row, 1)}});
    const auto tap = [&](Vec2 place) {
        Down(place);
        Up(place);
        Seconds(0.3f);
    };
    const auto endDramaWithTap = [&](Vec2 place) {
        UIDrama::Play(7, 0);
        Seconds(1);
        tap(place);
        EXPECT_FALSE(UIDrama::IsDramaModeAndUIActived());
    };
    // The drama ends with a tap on the cross. A second tap there after 0.3 seconds is ignored,
    // whereas one that follows the last tap by 0.6 seconds closes the window.
    endDramaWithTap(cross);
    tap(cross);
    EXPECT_TRUE(covered.IsOpen());
    Seconds(0.3f);
    tap(cross);
    EXPECT_FALSE(covered.IsOpen());

    Open(WindowIndex::MailMainWindow);
    // The same 0.3 seconds pass here, but the drama was ended at another point, so the tap on the
    // cross is accepted at once.
    endDramaWithTap(besideCross);
    tap(cross);
    EXPECT_FALSE(covered.IsOpen()) << "a quick tap in another place counts";
}

TEST_F(DramaTest, AutoModeWaitsForTheVoiceAndATapStopsTheVoice)
{
    RegisterComponent<AudioSource>();
    // Any voice path yields an object whose AudioSource plays the generated tone, so no recorded
    // voices are needed. Other paths still go to the built-in assets, which the drama window
    // itself may need.
    SetAssetSource([](const std::string& path) -> std::shared_ptr<Asset> {
        if (path == "tone") return ToneClip(3000, 3);
        if (!path.starts_with("Sound/Voice")) return ResourceStore::Instance().LoadBuiltIn(path);
        return std::make_shared<ObjectTemplate>(
            Json::Parse(R"({"components": [{"type": "AudioSource", "clip": {"asset": "tone"}}]})"), path);
    });
    HeardTones heard(scene.Service<AudioSystem>().Output());
    const SoundManager& sound = scene.Create("sound").Add<SoundManager>();
    Play({{.target = LeftChara, .text = "A", .voiceID = 5}, {.target = LeftChara, .text = "B", .voiceID = 6}});
    Tap("OnClickAuto");
    // One letter alone would be over sooner, so voice 5 still sounding at 2.4 seconds shows that
    // the line waits for it. By 3.6 seconds the second line has begun with voice 6, and a tap then
    // ends both the drama and the voice.
    Seconds(2.4f);
    EXPECT_TRUE(sound.IsPlaying(5));
    Seconds(1.2f);
    EXPECT_TRUE(sound.IsPlaying(6));
    Touch();
    EXPECT_TRUE(finished && !sound.IsPlaying(6));
    Config::GetGameConfig().AutoDramaButton = false;
    SetAssetSource({});
}

TEST_F(DramaTest, ClearedQuestIsReportedAndItsRewardAwaitedForAtMostFiveSeconds)
{
    // The quest has to exist, since both commands do nothing for an option without a quest.
    master.Set(&YondelDatabase::QuestTable, {{36, {.code = 36}}});
    const auto& cleared = Watch<C2A_request_quest_clear>();
    Play({{.target = AnalysisOnly, .text = "</send_quest_clear>"},
             {.target = AnalysisOnly, .text = "</send_synchronize_quest_clear>"}},
        36);
    // Each of the two commands sends a request, hence two messages. No reward window ever opens,
    // so the second command waits its full five seconds: the drama is still held at 4 and has gone
    // on by 5.5.
    Seconds(4);
    Exchange();
    ASSERT_EQ(cleared.size(), 2u);
    EXPECT_EQ(cleared[1].questcode, 36u);
    EXPECT_FALSE(finished);
    Seconds(1.5f);
    EXPECT_EQ(finished, 0);
}

TEST_F(DramaTest, DecliningAStoryLeadsToAnotherBranchExceptInAReplay)
{
    RegisterStoryWindows();
    const CharacterStoryData story{.code = 9};
    master.Set(&YondelDatabase::CharacterStoryTable, {{1, List<CharacterStoryData>(&story, 1)}});
    const struct {
        const char* text;
        bool isReplay;
        int branch;
    } cases[] = {{"</story_start$9$1$2>", false, 2}, {"</story_start$9$0$2>", false, 0}, {"</story_end$9>", false, 0},
        {"</story_start$9$1$2>", true, 0}};
    // Closing the window without a choice counts as declining. Only the first case leads to branch
    // 2: the second doesn't allow declining, the third is an end and has no branch, and in a
    // replay the story window isn't shown at all.
    for (const auto& [text, isReplay, branch] : cases) {
        UIDrama::SetDramaMemories(isReplay);
        Play({{.target = AnalysisOnly, .text = text}});
        Seconds(0.5f);
        WindowManager::Close(WindowIndex::StoryStartEndWindow);
        Seconds(1);
        EXPECT_EQ(finished, branch) << text;
    }
    UIDrama::SetDramaMemories(false);
}

TEST_F(DramaTest, CommandsBranchPauseOrContinueTheDrama)
{
    // 33 is 32 + 1, so bits 0 and 5 are set. The "over" case with 33 shows that the limit itself
    // counts, and the failed "under" case with 32 leaves the branch chosen before it in place.
    UserFlagModel::GetCategory(3).Update(4, 33);
    // An empty result means that the drama is still held. Unknown commands and those with
    // unreadable arguments are passed over while the ones after them still run, and a ticket
    // window that can't be shown leads to the branch for "no".
    const std::pair<const char*, std::optional<int>> cases[] = {
        {"/chain_drama$2", 2},
        {"</wait_seconds$60></chain_drama$1>", 1},
        {"</wait_seconds$60></reset_balloon$0>", 0},
        {"</wait_seconds$60>", std::nullopt},
        {"</pause_on>", std::nullopt},
        {"</pause_on></pause_off>", 0},
        {"</chain_drama$9>", 0},
        {"</chain_drama$x></unknown></random_chain_drama$x$2>", 2},
        {"</if_chain_drama$user_flag_bit$3$4$5$32$1>", 1},
        {"</if_chain_drama$user_flag_bit$3$4$5$1$1>", 0},
        {"</if_chain_drama$user_flag_over$3$4$33$1>", 1},
        {"</chain_drama$2></if_chain_drama$user_flag_under$3$4$32$1>", 2},
        {"</if_chain_drama$platform$Android$1>", 1},
        {"</confirmation$Sure?$1$x>", 0},
        {"</open_menu_window$ticket$1$Title$5$1$2>", 2}, // this window isn't registered in the test
        {"</ui_effect$auto$1>", 0},
        {"</open_menu_window$multi_ticket$1$2>", 2},
        {"</open_menu_window$ticket$1$Title$5$1></open_menu_window$Shop$1></open_menu_window$legendaryboss_hell>", 0},
        {"</play_movie$none.mp4>", 0},
        {"</play_npc_join$1>", 0},
        {"</fade$out></effect$1>", 0},
        {"</flash_anim_back$play$DramaBlackOut></flash_anim$wait>", 0},
        {"</story_start$0$1$2></story_end$9></send_synchronize_quest_clear>", 0},
    };
    for (const auto& [text, branch] : cases) {
        Play({{.target = AnalysisOnly, .text = text}});
        // Half a second is plenty for commands that don't wait and far too short for the 60
        // seconds, so the two outcomes can't be confused.
        Seconds(0.5f);
        EXPECT_EQ(finished, branch) << text;
    }
}

TEST_F(DramaTest, TheBacklogKeepsTheLinesOfThePreviousDramaFromAnotherFile)
{
    // Restores the asset source even if the test is left early.
    const ScopeExit restore([] { SetAssetSource({}); });
    SetAssetSource([](const std::string& path) -> std::shared_ptr<Asset> {
        // The file's number is the drama's code without its last four digits: 123456 is looked for
        // in file 12 and 130000 in file 13.
        const bool isFirst = path == "Masters/DramaData_12.bytes";
        if (!isFirst && path != "Masters/DramaData_13.bytes") return nullptr;
        MasterBuilder dramas;
        dramas.Set(&YondelDatabase::DramaTable,
            {{isFirst ? 123456 : 130000,
                dramas.Rows<DramaData>({{.target = LeftChara, .text = isFirst ? "Here" : "There"}})}});
        const auto file = std::make_shared<TextAsset>();
        file->text = WriteFile(dramas.Root().DramaTable);
        return file;
    });
    // The second drama replaces the first without the window being closed in between, which is
    // what keeps the backlog. It then lists the newer line first.
    for (const int code : {123456, 130000}) {
        UIDrama::Play({.code = code, .result = [](const DramaEnd&) {}});
        Frames(4);
        EXPECT_EQ(UIDrama::Instance->PlayingCode, code);
    }
    Tap("OnClickHistory");
    Frames(2);
    EXPECT_EQ(Texts("textLabel"), "There, Here");
}

} // namespace
} // namespace yondel
