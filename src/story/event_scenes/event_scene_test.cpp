/*
 * Plays small event scene scripts frame by frame and checks captions, skipping, the camera,
 * dramas, race ranks and the benchmark. Play stores a script in a map that the asset source reads
 * from, then starts it through the manager, which a step of the frame loop keeps updating. RunTo
 * and Said advance the frames, after which a test reads the visible UI, the camera or the command
 * time. The last test goes the other way: it exports scene data to script text and reads that text
 * back.
 */
#include "core/settings/game_config.h"
#include "engine/camera.h"
#include "engine/ui/ui_panel.h"
#include "field/camera/camera_component.h"
#include "player/user_flag_model.h"
#include "story/event_scene_manager.h"
#include "story/event_scenes/authoring/event_scene_data.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/event_scenes/menu/race_rankings.h"
#include "story/ui_drama.h"
#include "tools/fps_counter.h"
#include "ui/server_stage.h"
#include <gtest/gtest.h>

namespace yondel {
namespace {

// Camera control that moves nothing and remembers whether its input is attached, so a test can
// tell if the player has control.
struct PlayersControl final : CameraControl {
    using CameraControl::CameraControl;
    void OnUpdate() override {}
    void LoadCameraData(const CameraAttributeHolder&) override {}
    void InitializeCameraPosition() override {}
    void AttachInputControlEvent() override { takesInput = true; }
    void DetachInputControlEvent() override { takesInput = false; }
    bool takesInput = true;
};

struct EventSceneTest : testing::Test, ServerStage {
    static constexpr std::string_view opening = "<InitializeCommands=0,><OpenEventMenu=0,>\n";
    EventSceneManager manager;
    std::map<std::string, std::string> scripts;
    int results = 0;
    // Members are initialized in this order: the camera needs the scene of the base class, and the
    // control needs the camera's object.
    CameraComponent& camera = scene.Create("root").Add<CameraComponent>();
    std::shared_ptr<PlayersControl> control = std::make_shared<PlayersControl>(camera.object);

    EventSceneTest()
    {
        RegisterDrama();
        RegisterEventScenes();
        EventSceneManager::SetInstance(manager);
        // The manager has no object in this scene, so its update is hooked into the input step of
        // each frame.
        scene.AddStep(FrameStep::Input, WhileAlive(manager, [this] { manager.OnUpdate(); }));
        SceneObject& lens = scene.Create("lens", &scene.Create("joint", &camera.transform).transform);
        lens.tag = "MainCamera";
        camera.MainCamera = &lens.Add<Camera>();
        camera.SetCameraControl(control);
        // Scripts written by a test come first; any other path falls back to the built-in assets.
        SetAssetSource([this](const std::string& path) -> std::shared_ptr<Asset> {
            if (!scripts.contains(path)) return ResourceStore::Instance().LoadBuiltIn(path);
            const auto script = std::make_shared<TextAsset>();
            script->text = scripts[path];
            return script;
        });
        const Table<std::uint32_t, CutsceneTalkTableData> lines = master.Entries<std::uint32_t, CutsceneTalkTableData>(
            {{1, {.text = "one"}}, {2, {.text = "two"}}, {3, {.text = "three"}}});
        master.Set(&YondelDatabase::CutsceneTalkTable, {{1, lines}, {2, lines}});
    }
    // The asset source captures this fixture and must be gone before the fixture is.
    ~EventSceneTest() override { SetAssetSource({}); }

    void Write(int code, const std::string& items)
    {
        scripts[Format("EventScene/000000/{0}.txt", code)] = std::string(opening) + items;
    }
    // Always plays scene 1, replacing its previous script. The results counter shows how often the
    // end of a scene was reported.
    void Play(const std::string& items)
    {
        Write(1, items);
        camera.StartRoutine(manager.OnInitializeEvent(1, [this] { ++results; }));
    }
    // Stops at the first frame whose command time is beyond the given seconds, so RunTo(0) stops
    // just after the start. The limit of 300 frames, and the check for a missing system, end the
    // loop if the scene hangs or is over.
    void RunTo(float seconds)
    {
        Frames(2);
        for (int frame = 0; frame < 300 && manager.EventSystem && manager.EventSystem->CommandTime() <= seconds;
            ++frame)
            Frames(1, 0.05f);
    }
    /// All captions shown from now to the end of the scene.
    std::string Said()
    {
        std::string said, last;
        for (int frame = 0; frame < 300 && EventSceneManager::IsEvent(); ++frame) {
            Frames();
            const std::string now = Shows("talkTextLavel") ? Text("talkTextLavel") : "";
            // A caption counts when the text changes to something not empty. The same line is
            // therefore counted once while it stays, and again after a gap.
            if (now != std::exchange(last, now) && !now.empty()) said += said.empty() ? now : " " + now;
        }
        // The dots make a scene that never ends differ from every expected text.
        return EventSceneManager::IsEvent() ? said + " ..." : said;
    }
};

TEST_F(EventSceneTest, CommandsRunInOrderWithJumpsAndNestedScenes)
{
    // The flag has the value 5. Below, a limit of 5 makes the command jump to second 3, while a
    // limit of 4 doesn't, so a value equal to the limit still jumps.
    UserFlagModel::GetCategory(3).Update(4, 5);
    // Scene 2 is the one nested by PlayEventScene. The caption "two" before "one" shows that the
    // outer scene waits for it.
    Write(2, "<TalkCharacter=0,0.5,9,2,>");
    const std::string talks = "<TalkCharacter=1,2,9,1,><TalkCharacter=2,3,9,2,><TalkCharacter=3,4,9,3,>";
    // The talks start at 1, 2 and 3. A jump from 0.5 to 2 drops the first one, and a jump to 2.5
    // also drops the second, which would already have started. Jumps backwards, broken commands,
    // missing scenes and a scene that nests itself must neither stop nor repeat anything.
    const std::pair<std::string, const char*> cases[] = {
        {talks, "one two three"},
        {"<Goto=0.5,,2>" + talks, "two three"},
        {"<Goto=0.5,,2.5><Goto=0.5,,1>" + talks, "three"},
        {talks + "<Goto=2.5,,0.5>", "one two three"},
        {"<IfUnderUserFlagValueGoto=0,,3,4,5,3>" + talks, "three"},
        {"<IfUnderUserFlagValueGoto=0,,3,4,4,3><IfAvatarSpeciesGoto=0,,1,3>" + talks, "one two three"},
        {"<Goto=0><Goto=0,,x><Goto=0,,nan><goto=0,,9><Goto><MoveCamera=0,,0,1,2>\n//<Goto=0,,9>\n" + talks,
            "one two three"},
        {"<TalkCharacter=0,1,9,1,><TalkCharacter=0.5,2,9,2,><TalkCharacter=0.7,0.8,9,7,>", "one two"},
        {"<PlayEventScene=0,,2><TalkCharacter=0,1,9,1,>", "two one"},
        {"<PlayEventScene=0,,1><PlayEventScene=0,,404>", ""},
        {"<FadeOut=0,><FadeIn=0,><CreateNpc=0,,2,404,0,0,0,0,1><PlayMovie=0,,none><TalkCharacter=0,1,2,1,>", "one"},
    };
    for (int played = 0; const auto& [items, said] : cases) {
        Play(items);
        EXPECT_EQ(Said(), said) << items;
        // The end is reported exactly once per scene, also when nothing was said.
        EXPECT_EQ(results, ++played);
        EXPECT_FALSE(Shows("UIEventSceneMenu"));
    }
}

TEST_F(EventSceneTest, TheSkipButtonJumpsToTheEndOfTheLatestSkippableSectionAfterAConfirmation)
{
    // At 0.2 both sections are open. The later one ends at 5, so skipping leads to the talk from 5
    // to 6, not to 9.
    Play("<EventSkip=0,9><EventSkip=0.1,5><TalkCharacter=2,3,9,1,><TalkCharacter=5,6,9,2,><TalkCharacter=9,10,9,3,>");
    RunTo(0.2f);
    Tap("OnClickSkip");
    Answer(CommonDialog::ButtonType::NO);
    EXPECT_LT(manager.EventSystem->CommandTime(), 2);
    Tap("OnClickSkip");
    Answer(CommonDialog::ButtonType::YES);
    EXPECT_EQ(Text("talkTextLavel"), "two");
    // This dialog stays unanswered on purpose: when the remaining section ends at 9, both the
    // button and the dialog must disappear.
    Tap("OnClickSkip");
    RunTo(9.5f);
    EXPECT_FALSE(Shows("skipObject") || CommonDialogManager::IsCommonDialogOpened());
}

TEST_F(EventSceneTest, AfterASkipFromADarkScreenTheRestOfTheSceneIsVisible)
{
    const auto darkness = [this] { return Find("flashAnimation").FirstBelow<UIPanel>()->Alpha(); };
    // The skip from 2 to 5 jumps over the FadeIn at 4, so that command can't light up the screen.
    Play("<EventSkip=0,5><FadeOut=1,><FadeIn=4,><TalkCharacter=5,6,9,1,>");
    RunTo(2);
    EXPECT_EQ(darkness(), 1);
    Tap("OnClickSkip");
    Answer(CommonDialog::ButtonType::YES);
    RunTo(5.2f);
    EXPECT_EQ(Text("talkTextLavel"), "one");
    EXPECT_EQ(darkness(), 0);
}

TEST_F(EventSceneTest, CameraMovesEvenlyAndIsRestoredWhenTheSceneIsInterrupted)
{
    // Every case starts at 5,5,5 with yaw 350 and field of view 30 and is measured about halfway
    // through a move of 2 seconds. The first path is 1 + 0 + 9 = 10 long, so after half of it the
    // camera has gone 1 along x and 4 along z. RotateCamera goes through the plain numbers, (350 +
    // 10) / 2 = 180, and not the short way round. AddRotateCamera adds half of 40: 370, which is
    // 10.
    const struct {
        const char* move;
        Vec3 place;
        float yaw, fov;
    } cases[] = {
        {"<SimpleMoveCamera=0,2,0,0,0,0,1,0,0,1,0,0,1,0,9>", {1, 0, 4}, 350, 30},
        {"<SimpleMoveCamera=0,2,4,0,0,0,9,0,0><SimpleMoveCamera=0,2,0,1,1,1,1,1,1><MoveCamera=0,2,0,0,0,0,9,0,0>",
            {5, 5, 5}, 350, 30},
        {"<RotateCamera=0,2,0,10,0><ChangeFOV=0,2,,50>", {5, 5, 5}, 180, 40},
        {"<AddRotateCamera=0,2,0,40,0><ChangeFOV=0.5,0.55,10,20>", {5, 5, 5}, 10, 20},
        {"<SetCameraPosition=0.5,,1,2,3,0,70,0>", {1, 2, 3}, 70, 30},
    };
    // A position that no case uses, so the check after the interruption proves that the old place
    // came back.
    camera.transform.SetLocalPosition({7, 7, 7});
    for (const auto& [move, place, yaw, fov] : cases) {
        Play(std::string("<SwitchEventSceneCamera=0,9,5,5,5,0,350,0,30>") + move + "<FinalizeCommands=9,>");
        RunTo(1.01f);
        // The tolerances allow for one frame of 0.05 seconds: 5 units per second give 0.25, and
        // 170 degrees per second give 8.5.
        EXPECT_TRUE(Near(camera.transform.Position(), place, 0.3f)) << move;
        EXPECT_NEAR(camera.transform.WorldAngles().y, yaw, 9) << move;
        EXPECT_NEAR(camera.MainCamera->fieldOfView, fov, 0.6f) << move;
        EXPECT_FALSE(control->takesInput);
        // Interrupts the scene long before its last command at 9.
        manager.FinalizeEvent();
        Frames(3);
        EXPECT_FALSE(EventSceneManager::IsEvent() || Shows("UIEventSceneMenu"));
        EXPECT_TRUE(camera.Control == control && control->takesInput && camera.transform.Position() == Vec3(7));
    }
}

TEST_F(EventSceneTest, SceneContinuesWhenItsDramaIsClosedOrReplaced)
{
    // The drama waits for a tap that never comes, so it can end only by being closed or replaced.
    const DramaData row{.target = DramaTarget::WaitToTap};
    master.Set(&YondelDatabase::DramaTable, {{7, List<DramaData>(&row, 1)}});
    for (const bool isReplaced : {false, true}) {
        Play("<PlayDrama=0,,7><TalkCharacter=0,1,9,1,>");
        Seconds(2);
        // The command time stands still while the drama is open.
        EXPECT_EQ(manager.EventSystem->CommandTime(), 0);
        if (isReplaced)
            UIDrama::Play({.code = 7});
        else
            WindowManager::Close(WindowIndex::Drama);
        Seconds(2);
        EXPECT_FALSE(EventSceneManager::IsEvent());
        // A replacing drama belongs to nobody's scene and stays open, which is why it is closed
        // after the loop.
        EXPECT_EQ(UIDrama::IsDramaMode(), isReplaced);
    }
    WindowManager::Close(WindowIndex::Drama);
}

TEST_F(EventSceneTest, RankChangesInARacePlayOneAfterTheOtherAndInvalidRanksAreIgnored)
{
    // The player starts at rank 4 of 4. Rank 2 is reached through 3, ranks 5 and 0 are outside the
    // list, and rank 3 is one step back. The new ranking at second 3 then puts the player first,
    // which gives 4, 3, 2, 3, 1.
    Play("<SetUpRaceRanking=0,,4,1,2,3,4><DisplayRaceRanking=0,9><ChangePlayerRanking=0,,2><ChangePlayerRanking=0,,5>"
         "<ChangePlayerRanking=0,,0><ChangePlayerRanking=0,,3><SetUpRaceRanking=3,,1,1,2>");
    std::string places;
    for (RunTo(0); manager.EventSystem->CommandTime() < 4; Frames()) {
        for (const auto* cell : Find("raceRankingContent").Below<UIEventRaceRankingCell>()) {
            const std::string rank = cell->object.FirstBelow<UILabel>()->Text();
            // The framed cell is the player's. Its rank is noted when it differs from the last
            // one, as each rank stays for many frames.
            if (Utility::FindSceneObject(cell->object, "playerFlame")->Active() && !places.ends_with(rank))
                places += rank;
        }
    }
    EXPECT_EQ(places, "43231");
    EXPECT_EQ(Find("raceRankingContent").Below<UIEventRaceRankingCell>().size(), 2u);
}

TEST_F(EventSceneTest, BenchmarkRunsWithoutAFrameLimitAndRestoresTheSettings)
{
    // Copied as a number before the scene starts, to compare with the setting afterwards.
    const int quality = Config::GetGameConfig().GlobalGraphicsSettingData;
    Play("<Benchmark=0,,0><Benchmark=2,,x><EventSkip=0,3>");
    RunTo(1.5f);
    EXPECT_EQ(scene.time.targetFps, -1);
    EXPECT_NEAR(FPSCounter::GetInstance()->AverageFps(), 18.5, 1);
    RunTo(2.2f);
    EXPECT_EQ(scene.time.targetFps, Config::GetGameConfig().Fps.Value());
    EXPECT_EQ(Config::GetGameConfig().GlobalGraphicsSettingData.Value(), quality);
    EXPECT_FALSE(FPSCounter::Active());
}

TEST_F(EventSceneTest, ExportedScriptIsSortedByFrameAndCanBeReadAgain)
{
    using Data = EventSceneData;
    Data data;
    auto& avatar = data.AddActor(Data::eActorType::Character, "Avatar");
    avatar.CharacterType = Data::eCharacterType::Avator;
    auto& track = avatar.AddTrack("All");
    // The clips go through the types 0 to 19 in turn. The last ten start one frame earlier than
    // the others, so the export has to move them to the front.
    for (int count = 0; count < 150; ++count) {
        auto& clip = track.AddClip("");
        clip.ClipType = static_cast<Data::eClipType>(count % 20);
        clip.StartFrame = count < 140 ? 30 : 29;
        clip.EndFrame = 90;
        clip.ID = clip.TalkTableCode = clip.DoramaCode = "5";
        clip.CutFile = "EventScene/12/x";
        clip.Points = std::vector<Vec3>{{1, 2, 3}};
    }
    const std::string script = data.Script();
    // Frames become seconds at 60 per second: 29 is 0.4833333, 30 is 0.5 and 90 is 1.5. Expected
    // texts of two lines also check the order of the commands.
    for (const char* line : {"<LoadMap=0.0,0.0,0000000>\n<ChangeGameTime=0.0,0.0,1,0,0>\n",
             "<CreateNpc=0.0,10,1,00000000000,0,0,0,0,1>\n<CreateAvatar=0.0,10,2,1,0,0,0,0,1>\n",
             "<MoveCharacter=0.4833333,1.5,2,0,0,0,1,2,3>\n<PlayLoading=0.5,1.5>\n", "<ChangeFOV=0.5,1.5,,0>\n"})
        EXPECT_NE(script.find(line), script.npos) << line;

    EventSceneSystem& system = EventSceneSystem::Create();
    const auto rewritten = [&](const KeyValue& item) {
        return EventScene::EventSceneCommandBase::Read(system, item.key, item.value)->WriteCommand();
    };
    for (const KeyValue& item : ReadKeyValues(ControlText::Lines(script), "export")) {
        const std::string line = rewritten(item);
        // The first rewriting may change the number format, so the second is compared with the
        // first and not with the exported line.
        EXPECT_EQ(rewritten(ReadKeyValues(ControlText::Lines(line), "line").at(0)), line);
    }
    // An empty end time is written as the start time.
    EXPECT_EQ(rewritten({"ActionCharacter", "2,,1,300,"}), "<ActionCharacter=2.00,2.00,1,300,>\n");
}

} // namespace
} // namespace yondel
