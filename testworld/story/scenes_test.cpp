/*
 * Plays cutscenes, event scenes, dramas and quest offers in a running client and checks that the
 * field, a battle or the next area works again afterwards. A test calls Enter first, which records
 * the field's state and begins to collect the client's reports of ended scenes. It then sends
 * messages as the server or replays a scene in the client, waits for a line of speech, and skips
 * the scene or lets it run out. ExpectEnd compares the reports and the field with what Enter
 * recorded. Many tests differ only in the moment at which a scene meets loading, a battle, an
 * offer or a lost connection, so their waits and the order of their messages are part of the case.
 */
#include "battle/hud/ui_battle_main.h"
#include "boot/yondel_scene_manager.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/platform/graphics_config.h"
#include "core/scope_exit.h"
#include "core/settings/game_config.h"
#include "engine/screen.h"
#include "field/camera/camera_component.h"
#include "field/camera/camera_util.h"
#include "field/effects/effect_controller.h"
#include "field/field_scene.h"
#include "field/map/block_manager.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "field/objects/states/object_state_controller.h"
#include "input_sound/input/key_input.h"
#include "input_sound/sound/sound_manager.h"
#include "net/game_date_time_manager.h"
#include "player/user_info_model.h"
#include "protocol/field.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "story/chapters/story_replays.h"
#include "story/cutscene_manager.h"
#include "story/cutscenes/cutscene_screen_camera.h"
#include "story/drama/drama_commands.h"
#include "story/drama/ui_drama_part.h"
#include "story/emotions/ui_emotion_window.h"
#include "story/event_scene_manager.h"
#include "story/event_scenes/event_character_data.h"
#include "story/event_scenes/event_scene_system.h"
#include "story/event_scenes/menu/race_rankings.h"
#include "story/ui_drama.h"
#include "testworld/battle/battle_world.h"
#include "testworld/field/area_world.h"
#include "testworld/field/effects_world.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/playing.h"
#include "testworld/story/quests_world.h"
#include "testworld/story/scenes_world.h"
#include "ui/window/window_manager.h"

#include "engine/ui/ui_screen.h"

namespace yondel {
namespace {

// Its helpers wait for states that the client reaches over several frames. An ASSERT that fails
// inside one of them ends just that helper, and the test that called it goes on.
class PlayingScenes : public Playing {
protected:
    /// All that a scene changes in the field, to compare before and after.
    struct FieldState {
        std::uint32_t map;
        int music;
        const CameraControl* cameraControl;
        const Camera* camera;
        bool isClockPaused, takesPart, hasMenu, hasLocations, hasGlow;
        GraphicsConfig::DistanceObjectClip distanceClip;
        int x, y, z;
        friend bool operator==(const FieldState&, const FieldState&) = default;
    };

    // Needs a player in the field, since it reads Self without a check. Tests that call it while
    // the field is being rebuilt have to wait for the player first.
    FieldState Field()
    {
        const auto& self = FieldManager::GetInstance()->Self;
        // Whole units keep tiny shifts from counting as a change: 3.2 and 3.4 both become 3.
        const glm::ivec3 place = glm::round(self->transform.Position());
        return {BlockManager::GetInstance()->NowBlockMapID, SoundManager::GetInstance()->PlayBGMID(),
            CameraUtil::GetCameraControl(), Camera::Main(), GameDateTimeManager::GetInstance()->Pause,
            self->IsEnable && self->object.Active() && !self->IsEventSceneHide(),
            !WindowManager::IsTemporarilyHidden(WindowIndex::FieldMenu),
            Scene::Current().Find("BlockEventLocationRoot") != nullptr,
            std::ranges::count(
                Scene::Current().All<EffectController>(), EffectsWorld::glow, &EffectController::EffectId) == 1,
            GraphicsConfig::Instance().DistanceClip, place.x, place.y, place.z};
    }

    // Has to come before Play and ExpectEnd in a test, because the recorded state must show the
    // field untouched by scenes and ends is null until then.
    void Enter()
    {
        EnterField();
        Wait(1.5f);
        before = Field();
        ends = &Watch<C2A_end_eventscene>();
    }
    void Play(std::uint64_t code) { world.area.Send(A2C_play_eventscene{.scenecode = code}); }
    // Looks in the menus of both kinds of scene, so the caller needn't know which one is playing.
    // The beginning of the line is enough.
    bool Says(std::string_view beginning)
    {
        return Until([&] {
            for (const char* label : {"UICutsceneMenu/talkTextLavel", "UIEventSceneMenu/talkTextLavel"})
                if (stage->Shows(label) && stage->Text(label).starts_with(beginning)) return true;
            return false;
        });
    }
    // Skipping takes two taps, one on the menu's button and one on YES in the dialog that asks for
    // confirmation.
    void Skip(const std::string& menu)
    {
        Tap(menu + "/OnClickSkip");
        Tap("CommonDialog/foot/buttons/YES");
    }
    /// Skips the scene that begins with "Wait for me".
    void SkipTheWatch()
    {
        ASSERT_TRUE(Says("Wait for me"));
        Skip("UIEventSceneMenu");
    }
    // The count covers all reports since Enter, so a test's second scene expects 2. As the number
    // must match exactly, a scene that reports its end twice fails here.
    void ExpectEnd(std::uint64_t code, std::size_t count = 1)
    {
        ASSERT_TRUE(Until([&] { return ends->size() == count && IsInField(); }));
        // Leaves a second for the field to settle before it is compared with the recorded state.
        Wait(1);
        EXPECT_EQ(ends->back().scenecode, code);
        EXPECT_TRUE(Field() == before);
        EXPECT_FALSE(FieldScene::IsPlayingSpecialScene());
        EXPECT_TRUE(Scene::Current().All<EventCharacterData>(true).empty());
        EXPECT_FALSE(stage->Shows("UIEventSceneMenu") || stage->Shows("UICutsceneMenu"));
    }
    static EventSceneSystem& Running() { return *EventSceneManager::GetInstance()->EventSystem; }
    // Asks whether an event is running before it touches the event system, so it can be called
    // while the scene still loads.
    bool Reaches(float seconds)
    {
        return Until([&] { return EventSceneManager::IsEvent() && Running().CommandTime() >= seconds; });
    }

    // The field as Enter found it. The first test changes the expected place, since talking moves
    // the player.
    FieldState before{};
    const std::vector<C2A_end_eventscene>* ends = nullptr;
};

TEST_F(PlayingScenes, ACutsceneShowsItsActorsAndSkippingItLeadsBackToTheField)
{
    // Runs on each way out of the test, also after a failed ASSERT, so later tests get the usual
    // screen size.
    const ScopeExit restores([size = ScreenSize()] { SetScreenSize(size); });
    world.Piece<ScenesWorld>().hasStoryteller = true;
    Enter();
    SetScreenSize({1200, 900});
    Sender().Send(C2A_block_objecttouch{.toobjectid = ScenesWorld::storyteller});
    ASSERT_TRUE(Until([this] { return stage->Shows("lineUp/OnClick"); }));
    Wait(2); // the player steps in front of the storyteller
    const FieldState talking = Field();
    // The expected state takes over the new x and z, while the height, the music, the menu and the
    // rest must still return to what they were before the talk.
    std::tie(before.x, before.z) = std::tie(talking.x, talking.z);
    Tap("lineUp/OnClick");
    ASSERT_TRUE(Says("Every evening"));
    Wait(1);
    Picture("cutscene");
    // A cutscene brings its own map and hour, so both differ from the field's while it plays.
    // ExpectEnd later checks that the map is back.
    EXPECT_EQ(BlockManager::GetInstance()->NowBlockMapID, 2000102u);
    EXPECT_EQ(GameDateTimeManager::GetInstance()->NowHour(), 16);
    EXPECT_FALSE(Field().hasMenu || Field().takesPart);
    EXPECT_EQ(Camera::Main()->transform.Parent()->object.name, "1_CameraRoot");
    for (const char* actor : {"Tamsin", "Avatar", "Yondel", "Imp"}) {
        // The camera hangs below a camera root, and the actors are looked up by name below that
        // root's parent.
        const Transform* place = Camera::Main()->transform.Parent()->Parent()->Find(actor);
        const auto* model = place->object.FirstBelow<CharaMaterialControl>();
        ASSERT_TRUE(model) << actor;
        EXPECT_NEAR(model->transform.Position().y, 0, 0.5f) << actor << " stands on the ground";
    }

    ASSERT_TRUE(Says("And who is that"));
    EXPECT_EQ(Camera::Main()->transform.Parent()->object.name, "2_CameraRoot");
    // Checked right after the second line appears, because the fade from one camera to the next
    // must still be under way.
    EXPECT_GT(Scene::Current().All<CutsceneScreenCamera>().at(0)->CrossFadeRate, 0);
    Skip("UICutsceneMenu");
    ExpectEnd(ScenesWorld::turnipThief);
}

TEST_F(PlayingScenes, ACutsceneEndsByItselfAndAMissingOneAtOnce)
{
    Enter();
    Play(ScenesWorld::turnipThief);
    ASSERT_TRUE(Says("And who is that"));
    // Lets the second shot run on for the picture. Nothing is skipped after it, so the end that
    // follows is the cutscene's own.
    Wait(1.8f);
    Picture("cutscene_graded");
    ExpectEnd(ScenesWorld::turnipThief);
    // There is no scene with this code, yet the server must still hear of an end, or it would wait
    // for one. It is the second report of this test.
    Play(ScenesWorld::turnipThief + 100);
    ExpectEnd(ScenesWorld::turnipThief + 100, 2);
}

TEST_F(PlayingScenes, TheServerIsToldOfTheEndOfACutsceneThatFails)
{
    Enter();
    // Throws at the first call and then stays quiet, since the exchange turns hasFailed to true.
    // The failure thus strikes while this cutscene ends, and later ends aren't disturbed.
    CutsceneManager::GetInstance()->EndCutsceneEvent.Add(world, [hasFailed = false]() mutable {
        if (!std::exchange(hasFailed, true)) throw Error(ErrorKind::None, "meant to fail");
    });
    Play(ScenesWorld::turnipThief);
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    ExpectEnd(ScenesWorld::turnipThief);
    // A loader that still believed it was busy would hold up whatever is loaded next.
    EXPECT_FALSE(YondelSceneManager::GetInstance()->IsLoading());
}

TEST_F(PlayingScenes, AnEventScenePlaysToItsEndAndCanBeSkipped)
{
    Enter();
    Play(ScenesWorld::nightWatch);
    ASSERT_TRUE(Says("Wait for me"));
    const FieldState during = Field();
    // A scene takes over the player, the menu and the camera, and all three are checked at once.
    EXPECT_FALSE(during.takesPart || during.hasMenu || during.cameraControl == before.cameraControl);
    ASSERT_TRUE(Reaches(2.8f));
    Picture("event_talk");

    ASSERT_TRUE(Reaches(5.5f));
    EXPECT_LT(HorizontalDistance(Running().GetCharaData(2)->Position(), {-1, 0, 3.8f}), 0.3f);
    // Compares directions rather than plain numbers, so a yaw of -250 would count as 110.
    EXPECT_NEAR(DeltaAngle(Running().GetCharaData(2)->Yaw(), 110), 0, 2);
    EXPECT_NEAR(Camera::Main()->fieldOfView, 37, 0.3f);
    // Counts the effects within 0.15 of the place and expects exactly one, so an effect that is
    // missing or was made twice fails.
    EXPECT_EQ(std::ranges::count_if(Scene::Current().All<EffectController>(),
                  [](const auto* effect) { return Near(effect->transform.Position(), {-0.3f, 2, 3.66f}, 0.15f); }),
        1);
    Picture("event_camera_move");

    ASSERT_TRUE(Until(UIDrama::IsDramaMode));
    Wait(2);
    // The scene's clock has to stand still during the drama. It had reached at least 5.5, so two
    // more seconds of running would have brought it to 7.5 or beyond.
    EXPECT_LT(Running().CommandTime(), 7.1f);
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Until([&] { return stage->Shows("UIEventSceneMenu/talkTextLavel"); }));
    // The scene goes on with its next line after the drama was skipped, instead of ending together
    // with it.
    EXPECT_EQ(stage->Text("UIEventSceneMenu/talkTextLavel"), "Then it is settled. We keep watch tonight.");
    Wait(0.3f);
    EXPECT_EQ(Running().GetCharaData(1)->StateCtrl->GetActiveState(), OBJECT_STATE::REACTION);
    ExpectEnd(ScenesWorld::nightWatch);

    // The second round shows that a scene that ran to its end can be played again and skipped.
    Play(ScenesWorld::nightWatch);
    SkipTheWatch();
    ExpectEnd(ScenesWorld::nightWatch, 2);
}

TEST_F(PlayingScenes, ARaceSceneReplacesTheCurrentSceneAndRanksItsRunners)
{
    Enter();
    Play(ScenesWorld::nightWatch);
    ASSERT_TRUE(Until(UIDrama::IsDramaMode));
    // Arrives while the drama of the first scene is open. ExpectEnd below asks for a single report
    // with the race's code, so the replaced scene must not report an end.
    Play(ScenesWorld::greatRace);
    // Gives the place of the cell whose frame is active, counted from 1, or 0 if none is framed.
    // If the third cell has the frame, the result is 3.
    const auto framedPlace = [&](const char* list) {
        for (int place = 1; const auto* cell : stage->Find(list).Below<UIEventRaceRankingCell>()) {
            if (Utility::FindSceneObject(cell->object, "playerFlame")->Active()) return place;
            ++place;
        }
        return 0;
    };
    ASSERT_TRUE(Until([&] { return stage->Shows("raceRankingContent"); }));
    // The player climbs from third to second during the race and is first in the result, so the
    // list must be sorted anew while it is shown.
    EXPECT_EQ(framedPlace("raceRankingContent"), 3);
    ASSERT_TRUE(Reaches(2.8f));
    EXPECT_EQ(framedPlace("raceRankingContent"), 2);
    Picture("event_race");
    ASSERT_TRUE(Reaches(7.5f));
    EXPECT_EQ(framedPlace("raceResultContent"), 1);
    EXPECT_TRUE(stage->Shows("raceWinEffectContent"));
    EXPECT_FALSE(stage->Shows("raceRankingContent") || stage->Shows("raceLoseEffectContent"));
    Picture("event_race_result");
    ExpectEnd(ScenesWorld::greatRace);
}

TEST_F(PlayingScenes, AConnectionThatIsGoneForTenSecondsLosesNeitherASceneNorItsEnd)
{
    Enter();
    Play(ScenesWorld::nightWatch);
    ASSERT_TRUE(Says("Wait for me"));
    PassTunnel();
    // The drama belongs to a later part of the scene, so reaching it shows that the scene didn't
    // stop while the connection was gone.
    ASSERT_TRUE(UIDrama::IsDramaMode()) << "the scene has gone on";
    Tap("UIDrama/OnClickSkip");
    ExpectEnd(ScenesWorld::nightWatch);

    // The night watch has already reported its end, so the two scenes below bring the number to 2
    // and then 3.
    std::size_t count = 1;
    for (const std::uint64_t code : {ScenesWorld::greatRace, ScenesWorld::turnipThief}) {
        Play(code);
        // Waits for a moment from which each scene runs out during the gap: the race's result, or
        // a line of the cutscene.
        ASSERT_TRUE(Until([&] { return stage->Shows("raceResultContent") || stage->Shows("talkTextLavel"); }));
        PassTunnel(); // the scene ends meanwhile
        // The report can't have arrived during the gap. ExpectEnd then waits for the client to
        // deliver it, and for one copy only.
        EXPECT_EQ(ends->size(), count);
        ExpectEnd(code, ++count);
    }

    const auto& answers = Watch<C2A_end_play_drama>();
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
    ASSERT_TRUE(Until([this] { return stage->Shows("lineUp/OnClick"); }));
    Wait(1);
    // The choice is made just before the connection goes, so the answer has to survive the gap and
    // arrive once.
    Tap("lineUp/OnClick");
    PassTunnel();
    EXPECT_TRUE(Until([&] { return answers.size() == 1; }, 5));
    EXPECT_TRUE(Until([] { return !UIDrama::IsDramaModeAndUIActived(); }, 5));
}

TEST_F(PlayingScenes, ASceneThatPlaysTwoOtherScenesReportsItsOwnEndToTheServer)
{
    Enter();
    // This scene plays a cutscene and then an event scene. The single report at the end must carry
    // the outer code, not that of either part.
    Play(ScenesWorld::bothTales);
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    SkipTheWatch();
    ExpectEnd(ScenesWorld::bothTales);
}

TEST_F(PlayingScenes, AChangeOfAreaOrABattleEndsAReplayedScene)
{
    Enter();
    FieldScene& scene = *FieldScene::GetInstance();
    // Starts the replay in the client itself, without a message from the server, so these scenes
    // aren't checked through ends.
    const auto lookAgain = [&](std::uint64_t code, const char* beginning) {
        scene.PlayMemoriesEventScene(code, {}, false);
        return Says(beginning);
    };
    // Sends the player to a block and tells whether the field is whole again: no special scene,
    // the menu visible and the player taking part.
    const auto enter = [this](std::uint32_t block) {
        world.Piece<AreaWorld>().block = block;
        world.SendArea();
        const bool enters = EntersAgain();
        Wait(2);
        return enters && !FieldScene::IsPlayingSpecialScene() && Field().hasMenu && Field().takesPart;
    };
    ASSERT_TRUE(lookAgain(ScenesWorld::turnipThief, "Every evening"));
    EXPECT_TRUE(enter(2));
    EXPECT_EQ(Field().map, 2000102u) << "the player has to arrive in the new block";
    ASSERT_TRUE(lookAgain(ScenesWorld::nightWatch, "Wait for me"));
    EXPECT_TRUE(SoundManager::GetInstance()->_IsPlayingBGM());
    // Pausing by hand makes sure that the music is silent when the area changes, so the check
    // below shows that entering starts it again.
    SoundManager::PauseBGM(false); // scenes pause the music
    // Back in the first block, so that the whole state can be compared with the one recorded by
    // Enter.
    EXPECT_TRUE(enter(1));
    EXPECT_TRUE(SoundManager::GetInstance()->_IsPlayingBGM());
    EXPECT_TRUE(Field() == before);

    for (const std::uint64_t code : {ScenesWorld::nightWatch, ScenesWorld::turnipThief}) {
        scene.PlayMemoriesEventScene(code, {}, false);
        // Waits for the special scene rather than for a line of speech, and the battle begins
        // three seconds later wherever the scene is by then.
        ASSERT_TRUE(Until(&FieldScene::IsPlayingSpecialScene, 20));
        Wait(3);
        world.Piece<BattleWorld>().Begin();
        ASSERT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }));
        EXPECT_FALSE(FieldScene::IsPlayingSpecialScene() || stage->Shows("UIEventSceneMenu")) << code;
        // Sending the area also ends the battle, so the next round starts from the field.
        EXPECT_TRUE(enter(1));
        EXPECT_TRUE(Field() == before);
    }

    // The field for the code is a 32-bit number, so only the last nine digits are stored: at most
    // 999,999,999, which fits.
    const YondelFacilityTalkData talk{
        .cutsceneCode = static_cast<std::int32_t>(ScenesWorld::turnipThief % 1'000'000'000)};
    ASSERT_TRUE(StoryReplays::PlayTalk(talk, {}));
    ASSERT_TRUE(Says("Every evening"));
    EXPECT_TRUE(enter(2));
    EXPECT_FALSE(UIDrama::IsDramaMemories) << "otherwise the player could not enter another block any more";
}

TEST_F(PlayingScenes, ABattleOrAnotherAreaEndsADramaAndTheFieldHandlesKeysAgain)
{
    Enter();
    // Names whoever handles the keys at this moment. It is read once in the plain field and
    // compared after each interruption.
    const auto keys = [] { return KeyInputUIPriorityManager::Instance().GetCurrentHighPriorityTarget(); };
    const auto* const keysInField = keys();
    FieldScene& scene = *FieldScene::GetInstance();
    // The first round interrupts as soon as the drama mode is on, perhaps before its window shows.
    // The second waits until the window is visible.
    for (const bool isMade : {false, true}) {
        world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
        ASSERT_TRUE(Until([&] { return isMade ? stage->Shows("UIDrama") : UIDrama::IsDramaMode(); }));
        // Makes sure that the drama really took the keys, as the check at the end of the round
        // would otherwise prove nothing.
        EXPECT_NE(keys(), keysInField);
        world.Piece<BattleWorld>().Begin();
        ASSERT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }));
        EXPECT_FALSE(UIDrama::IsDramaModeAndUIActived()) << isMade;
        world.SendArea();
        EXPECT_TRUE(EntersAgain());
        Wait(2);
        EXPECT_EQ(keys(), keysInField) << isMade;
    }
    // The drama and the battle wait until the player has closed the quest's reward.
    WindowManager::CreateAndOpen(WindowIndex::QuestReward);
    Wait(0.5f);
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
    world.Piece<BattleWorld>().Begin();
    Wait(1);
    WindowManager::Close(WindowIndex::QuestReward);
    ASSERT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }));
    EXPECT_FALSE(UIDrama::IsDramaModeAndUIActived());
    world.SendArea();
    EXPECT_TRUE(EntersAgain());

    // Without its window the drama has to build a new one, and the area changes as soon as the
    // mode is on.
    WindowManager::Delete(WindowIndex::Drama);
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
    ASSERT_TRUE(Until(&UIDrama::IsDramaMode));
    world.SendArea();
    EXPECT_TRUE(EntersAgain());
    EXPECT_FALSE(UIDrama::IsDramaModeAndUIActived()) << "a drama must not go on in another area";

    // This time the drama is still held back by the reward when the area changes, so there is no
    // open drama to end, just one in waiting.
    WindowManager::CreateAndOpen(WindowIndex::QuestReward);
    Wait(0.5f);
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question}});
    Wait(0.5f);
    world.SendArea();
    EXPECT_TRUE(EntersAgain());
    EXPECT_FALSE(UIDrama::IsDramaModeAndUIActived()) << "a drama that was still waiting must not start in another area";
}

TEST_F(PlayingScenes, AfterASceneDuringABattleTheBattlesMapAndCameraAreRestored)
{
    Enter();
    world.Piece<BattleWorld>().Begin();
    const FieldScene& scene = *FieldScene::GetInstance();
    ASSERT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }));
    Wait(2);
    const std::uint32_t map = BlockManager::GetInstance()->NowBlockMapID;
    // Drags a finger across the screen and tells whether the camera moved by more than half a
    // unit, which shows that the battle's camera obeys the player.
    const auto turns = [this] {
        const Vec3 from = Camera::Main()->transform.Position();
        stage->Down({1000, 500});
        // The pause after each step spreads the drag over several frames instead of one jump.
        for (const float x : {900.f, 800.f, 700.f}) stage->Move({x, 400}), Wait(0.1f);
        stage->Up({700, 400});
        Wait(0.5f);
        return glm::distance(from, Camera::Main()->transform.Position()) > 0.5f;
    };
    // Tried before any scene, so that a camera that doesn't turn later can be blamed on the scene.
    EXPECT_TRUE(turns());
    std::size_t count = 0;
    for (const auto& [code, menu] : {std::pair(ScenesWorld::nightWatch, "UIEventSceneMenu"),
             std::pair(ScenesWorld::turnipThief, "UICutsceneMenu")}) {
        Play(code);
        ASSERT_TRUE(Says(code == ScenesWorld::nightWatch ? "Wait for me" : "Every evening"));
        Skip(menu);
        ++count;
        // ExpectEnd won't do here, since it waits for the field and compares with it, while the
        // battle is meant to go on.
        ASSERT_TRUE(Until([&] { return ends->size() == count; }));
        Wait(2);
        EXPECT_EQ(BlockManager::GetInstance()->NowBlockMapID, map) << code;
        EXPECT_TRUE(turns()) << code;
    }
}

TEST_F(PlayingScenes, TheFieldIsRestoredAfterACutsceneThatBeganWhileItLoaded)
{
    Enter();
    // Two moments of loading, one early and one late, because the field may have built different
    // parts of itself by then.
    for (const float seconds : {0.3f, 1.2f}) {
        world.SendArea();
        Wait(seconds);
        Play(ScenesWorld::turnipThief);
        ASSERT_TRUE(Says("Every evening"));
        Skip("UICutsceneMenu");
        // Polls the whole state for up to 30 seconds, since the field has to finish the loading
        // that the cutscene cut into.
        EXPECT_TRUE(Until([this] { return IsInField() && Field() == before; }, 30)) << seconds;
    }
}

TEST_F(PlayingScenes, OfTwoScenesThatBeginWhileTheFieldLoadsTheLatterPlays)
{
    Enter();
    world.SendArea();
    Wait(0.3f);
    // Both messages go out without a wait between them. The first scene must give way without a
    // report, so the one expected end is that of the second.
    Play(ScenesWorld::greatRace);
    Play(ScenesWorld::nightWatch);
    SkipTheWatch();
    ExpectEnd(ScenesWorld::nightWatch);
}

TEST_F(PlayingScenes, ASceneThatBeginsWhileACutsceneLoadsReplacesTheCutscene)
{
    Enter();
    Play(ScenesWorld::turnipThief);
    // Waits until the loader is busy, so that the second scene arrives while the cutscene is being
    // loaded and not while it plays.
    ASSERT_TRUE(Until([] { return YondelSceneManager::GetInstance()->IsLoading(); }, 5));
    Play(ScenesWorld::nightWatch);
    SkipTheWatch();
    ExpectEnd(ScenesWorld::nightWatch);
}

TEST_F(PlayingScenes, TheNextBlockIsEnteredAfterACutsceneThatBeganWhileItLoaded)
{
    Enter();
    const auto& changes = Watch<C2A_end_block_change>();
    // Touching the exit asks for the next block. Half a second later the cutscene comes in
    // between.
    Sender().Send(C2A_block_recttouch{.rectid = AreaWorld::exit});
    Wait(0.5f);
    Play(ScenesWorld::turnipThief);
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    // The change must be finished and reported even though the cutscene interrupted it, and the
    // player must then stand in the new block's map.
    EXPECT_TRUE(Until([&] { return IsInField() && !changes.empty(); }, 30));
    EXPECT_EQ(Field().map, 2000102u);
}

TEST_F(PlayingScenes, ABattleStartsAfterASceneThatInterruptedItsLoading)
{
    Enter();
    const FieldScene& scene = *FieldScene::GetInstance();
    // Interrupts the battle's loading early and then late. The area sent at the end of a round
    // leads out of the battle, so the next one can begin.
    for (const float seconds : {0.3f, 1.5f}) {
        world.Piece<BattleWorld>().Begin();
        Wait(seconds);
        Play(ScenesWorld::nightWatch);
        SkipTheWatch();
        EXPECT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }, 30));
        world.SendArea();
        ASSERT_TRUE(EntersAgain());
    }
}

TEST_F(PlayingScenes, TheDailyNoticesDontCoverASceneThatBeginsWhileTheFieldLoads)
{
    Enter();
    auto& rewards = world.Piece<RewardsWorld>();
    rewards.Fill();
    rewards.Greet(6);
    for (const auto& [code, line, menu] : {std::tuple(ScenesWorld::nightWatch, "Wait for me", "UIEventSceneMenu"),
             {ScenesWorld::turnipThief, "Every evening", "UICutsceneMenu"}}) {
        for (const char* model : {"LoginBonusModel", "DailyAnnounceModel"}) // as on the next day
            Database::GetInstance().DeleteModel(model);
        // With the two models gone the client would show its notices again on entering, and the
        // scene arrives before it gets that far.
        world.SendArea();
        Wait(0.3f);
        Play(code);
        ASSERT_TRUE(Says(line));
        EXPECT_FALSE(stage->Shows("UIEventBonusWindow"));
        Skip(menu);
        ASSERT_TRUE(Until(IsInField, 30));
        // The window must not pop up at the moment the field is back either.
        EXPECT_FALSE(stage->Shows("UIEventBonusWindow"));
    }
}

TEST_F(PlayingScenes, AStampCardThatASceneInterruptsIsShownInTheNextArea)
{
    Enter();
    world.Piece<RewardsWorld>().Greet(6);
    Database::GetInstance().DeleteModel("LoginBonusModel"); // as on the next day
    const auto& asked = Watch<C2A_request_get_event_bonus>();
    world.SendArea();
    // The scene may start only after the client has asked for its card, so that the interruption
    // falls between the request and the display.
    ASSERT_TRUE(Until([&] { return !asked.empty(); }));
    Play(ScenesWorld::nightWatch);
    SkipTheWatch();
    ASSERT_TRUE(Until(IsInField, 30));
    world.SendArea();
    EXPECT_TRUE(Until([this] { return stage->Shows("UIEventBonusWindow"); }, 30));
    // The card is shown from the first answer. A second request would mean that the client had
    // lost it and asked again.
    EXPECT_EQ(asked.size(), 1u);
}

TEST_F(PlayingScenes, ACutsceneReplayedBeforeTheDailyNoticesLeadsBackToTheField)
{
    Enter();
    // With no answer to this request the client is still waiting before its notices when the
    // replay begins.
    world.Ignore<C2A_request_support_history>();
    const auto& asked = Watch<C2A_request_support_history>();
    UserInfoModel::Get().OnLogined();
    world.SendArea();
    ASSERT_TRUE(Until([&] { return !asked.empty(); }));
    FieldScene::GetInstance()->PlayMemoriesEventScene(ScenesWorld::turnipThief, {}, false);
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    EXPECT_TRUE(Until(IsInField, 30));
}

TEST_F(PlayingScenes, AChangeOfBlockDuringAReplayOrWhileTheFieldLoadsIsCarriedOutAfterwards)
{
    Enter();
    const auto leave = [] { Sender().Send(C2A_block_recttouch{.rectid = AreaWorld::exit}); };
    FieldScene::GetInstance()->PlayMemoriesEventScene(ScenesWorld::nightWatch, {}, false);
    ASSERT_TRUE(Says("Wait for me"));
    // The exit is touched in the middle of the replay, so the change has to wait until the scene
    // has been skipped.
    leave();
    Wait(0.5f);
    Skip("UIEventSceneMenu");
    ASSERT_TRUE(EntersAgain());
    EXPECT_EQ(Field().map, 2000102u);

    world.SendArea();
    // Now the touch falls into the loading of the field. The player is in the second block, so the
    // exit leads back to the first one and its map.
    Wait(1.2f);
    leave();
    const auto& self = FieldManager::GetInstance()->Self;
    // The player is checked before Field, which reads it, because there may be none while the area
    // is rebuilt. As self is a reference, it sees the new player as soon as it is set.
    EXPECT_TRUE(Until([&] { return IsInField() && self && Field().map == before.map; }, 40));

    // Some servers send both the area and the block for each arrival.
    const auto tellBlock = [this](const auto&) {
        world.area.Send(A2C_block_change{.blockdata = world.lastArea.areas.blocks.at(0), .self = world.lastArea.self});
    };
    // From now on each request for the area's data is followed by a block change to the block just
    // entered. The client must cope with both and still arrive.
    world.area.On<C2A_request_initialize_data>(tellBlock);
    Sender().Send(C2A_request_initialize_data{});
    EXPECT_TRUE(EntersAgain());
}

TEST_F(PlayingScenes, AQuestThatIsOfferedOnArrivalCanBeAnsweredBeforeTheNextSceneBegins)
{
    Enter();
    // The offer and the scene are sent together as soon as the client reports its arrival.
    world.area.On<C2A_end_area_initialize>([this](const auto&) {
        world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
        Play(ScenesWorld::turnipThief);
    });
    world.SendArea();
    // Long enough for the scene to have begun if it didn't wait. The button must still be there to
    // tap.
    Wait(12);
    Tap("OnClickReject");
    EXPECT_TRUE(Says("Every evening"));
}

TEST_F(PlayingScenes, AQuestOfferCanBeAnsweredWhenASceneCutsATalkShortOrBeginsWithADarkScreen)
{
    Enter();
    const auto offer = [this] { world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting}); };
    // The scene is sent before the answer, so it has to wait for the tap and begin afterwards.
    const auto expectAnswerAndScene = [this] {
        Play(ScenesWorld::bothTales);
        Tap("OnClickReject");
        EXPECT_TRUE(Says("Every evening"));
        Skip("UICutsceneMenu");
        SkipTheWatch();
    };
    world.area.Send(A2C_play_drama{{.code = 1}});
    ASSERT_TRUE(Until([] { return UIDrama::IsDramaModeAndUIActived(); }));
    offer(); // opens after the talk
    expectAnswerAndScene();
    ExpectEnd(ScenesWorld::bothTales);

    offer();
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickReject"); }));
    // The screen goes dark while the offer is open and before the scene is sent, yet its button
    // must remain usable.
    world.area.Send(A2C_screen_fade_out{});
    expectAnswerAndScene();
    ExpectEnd(ScenesWorld::bothTales, 2);

    offer();
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickReject"); }));
    // Here the order is reversed: the scene is already waiting when the screen is told to go dark.
    Play(ScenesWorld::bothTales);
    Wait(0.3f);
    world.area.Send(A2C_screen_fade_out{}); // must not cover the offer, for whose answer the scene waits
    Wait(2);
    Tap("OnClickReject");
    EXPECT_TRUE(Says("Every evening"));
}

TEST_F(PlayingScenes, AQuestThatIsOfferedJustAfterASceneHasBegunWaitsForItsEnd)
{
    Enter();
    Play(ScenesWorld::bothTales);
    // Sent right behind the scene, which hasn't said a word yet. The offer must neither stop it
    // nor get lost, so the button is tapped after both parts.
    world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    SkipTheWatch();
    Tap("OnClickReject");

    Play(ScenesWorld::nightWatch);
    ASSERT_TRUE(Says("Wait for me"));
    world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
    Wait(0.5f);
    // The running scene is replaced while an offer waits for its end. The offer then has to wait
    // for the new scene too.
    Play(ScenesWorld::bothTales);
    ASSERT_TRUE(Says("Every evening"));
    Skip("UICutsceneMenu");
    SkipTheWatch();
    Tap("OnClickReject");
}

TEST_F(PlayingScenes, AQuestThatIsOfferedDuringASceneIsStillOfferedAfterABattleOrAnotherAreaHasEndedTheScene)
{
    Enter();
    const FieldScene& scene = *FieldScene::GetInstance();
    for (const bool isBattle : {true, false}) {
        // The first round ends a cutscene by a battle, the second an event scene by a new area, so
        // both kinds are covered.
        Play(isBattle ? ScenesWorld::turnipThief : ScenesWorld::nightWatch);
        ASSERT_TRUE(Says(isBattle ? "Every evening" : "Wait for me"));
        world.area.Send(A2C_request_quest_order_window{QuestsWorld::greeting});
        Wait(0.5f);
        if (isBattle) {
            world.Piece<BattleWorld>().Begin();
            ASSERT_TRUE(Until([&] { return scene.InternalState() == FieldScene::InternalStateType::BattleScene; }));
        }
        // In the first round this also leads out of the battle, and in the second it is what ends
        // the scene.
        world.SendArea();
        ASSERT_TRUE(EntersAgain());
        Wait(1);
        Picture(isBattle ? "offer_after_battle" : "offer_in_next_area");
        Tap("OnClickReject");
    }
}

TEST_F(PlayingScenes, AnOfferThatFollowsAnotherIsAnsweredBeforeASceneThatBeginsBetweenThem)
{
    Enter();
    const auto offer = [this](std::uint32_t quest) { world.area.Send(A2C_request_quest_order_window{quest}); };
    offer(QuestsWorld::greeting);
    ASSERT_TRUE(Until([this] { return stage->Shows("OnClickReject"); }));
    // Waits behind the first offer. The scene sent next must come after both, although it arrives
    // before the second is shown.
    offer(QuestsWorld::training);
    Wait(0.5f);
    Play(ScenesWorld::bothTales);
    Wait(0.3f);
    // Closes the first window directly, without choosing an answer, so the next offer has to
    // follow from the closing alone.
    WindowManager::Close(WindowIndex::QuestOrder);
    Wait(1);
    EXPECT_TRUE(stage->Shows("OnClickReject"));
    EXPECT_FALSE(EventSceneManager::IsEvent());
}

TEST_F(PlayingScenes, ADramaCanBeginWithATitleThatWaitsForATap)
{
    Enter();
    const auto& results = Watch<C2A_end_play_drama>();
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question, .index = 4}});
    ASSERT_TRUE(Until([&] { return stage->Shows("pleaseTapObject"); }));
    EXPECT_EQ(stage->Text("headlineLabel"), "Long ago, in Brackenward");
    EXPECT_TRUE(stage->Shows("oldTaleObject"));
    Wait(0.7f);
    Picture("drama_headline");
    Tap("OnTouch");
    ASSERT_TRUE(Until([&] { return stage->Shows("TextLabel"); }));
    Wait(2);
    Tap("OnTouch");
    ASSERT_TRUE(Until(
        [&] { return stage->Shows("rightCharacter") && stage->Get<UIDramaPart>("rightCharacter").CharacterObject(); }));
    // the player's own name for the hero, not that of the drama's row
    EXPECT_EQ(stage->Text("rightCharacter/nameLabel"), "Brenna");
    Picture("drama_hero");
    Tap("UIDrama/OnClickSkip");
    ASSERT_TRUE(Until([&] { return stage->Shows("UIDramaDescription_01"); }));
    // The title's decoration must be gone when the description appears, since both belong to the
    // same drama window.
    EXPECT_FALSE(stage->Shows("oldTaleObject") || stage->Shows("headlineLabel"));
    Wait(0.5f);
    Picture("drama_description");
    // Turns the prompt's place into pixels and touches the screen there, so the touch must find
    // its own way to whatever lies under the prompt.
    const Vec2 prompt =
        stage->scene.Service<UIScreen>().ToPixels(Vec2(stage->Find("pleaseTapObject").transform.WorldPoint(Vec3(0))));
    stage->Down(prompt);
    stage->Up(prompt);
    ASSERT_TRUE(Until([&] { return !results.empty(); }));
    // The drama was started with index 4, and its result carries the same number.
    EXPECT_EQ(results[0].resultcode, 4u);
}

TEST_F(PlayingScenes, ADramaCanHideTheFieldMenuAndOpenAWindow)
{
    Enter();
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question, .index = 4}});
    ASSERT_TRUE(Until([&] { return stage->Shows("pleaseTapObject"); }));
    const struct {
        const char* command;
        WindowIndex window;
        bool isOpen;
    } cases[] = {{"/hide_menu$1", WindowIndex::FieldMenu, false}, {"/hide_menu$0", WindowIndex::FieldMenu, true},
        {"/open_menu_window$hero_tap_favorite", WindowIndex::CharacterMultiSelectWindow, true}};
    for (const auto& one : cases) {
        // Runs the command directly, so the test doesn't depend on a drama that contains it.
        RunDramaCommand(*UIDrama::Instance, one.command);
        const auto isOpen = [&] {
            // A window that was never made counts as closed, so hiding the menu passes either way.
            const WindowBase* window = WindowManager::GetWindow(one.window);
            return window && window->IsOpen();
        };
        EXPECT_TRUE(Until([&] { return isOpen() == one.isOpen; }, 5)) << one.command;
    }
    // None of the commands may end the drama that issued them.
    EXPECT_TRUE(UIDrama::IsDramaMode());
}

TEST_F(PlayingScenes, APlayerWhoseTimeInAnAreaEndsWhileADramaHidesTheMenuIsToldAfterwards)
{
    const auto& answers = Watch<C2A_response_leave_area_limited_time>();
    Enter();
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question, .index = 4}});
    ASSERT_TRUE(Until([&] { return stage->Shows("pleaseTapObject"); }));
    RunDramaCommand(*UIDrama::Instance, "/hide_menu$1");
    Wait(1);
    // Told while the menu is hidden. The notice has to be kept and shown when the second command
    // brings the menu back.
    world.area.Send(A2C_notify_leave_area_limited_time{});
    Wait(1);
    RunDramaCommand(*UIDrama::Instance, "/hide_menu$0");
    EXPECT_TRUE(Until([] { return WindowManager::IsActiveWindow(WindowIndex::AreaTimeOut); }, 5));
    // The client answers the server once, without a tap from the player.
    EXPECT_TRUE(Until([&] { return answers.size() == 1; }, 5));
}

TEST_F(PlayingScenes, HelpersAreStillShownInABattleAfterADramaThatHidTheMenu)
{
    Enter();
    world.Piece<BattleWorld>().Begin();
    // The battle's window may not exist yet while the battle loads, so it is checked before it is
    // asked.
    ASSERT_TRUE(Until([] { return UIBattleMain::Get() && UIBattleMain::Get()->IsOpen(); }, 30));
    Wait(5);
    UIBattleMain::Get()->ReceiveAnotherPlayerJoin({.playerid = 5, .playername = "Ilse"}, 0);
    // Looks for an active label with the helper's name, since a label that exists but is hidden
    // wouldn't be seen by the player.
    const auto seesHelper = [] {
        return std::ranges::any_of(UIBattleMain::Get()->object.Below<UILabel>(),
            [](const UILabel* label) { return label->Text() == "Ilse" && label->object.Active(); });
    };
    ASSERT_TRUE(Until(seesHelper, 5));
    world.area.Send(A2C_play_drama{{.code = ScenesWorld::question, .index = 4}});
    ASSERT_TRUE(Until([this] { return stage->Shows("pleaseTapObject"); }));
    // Hides the menu and shows it again, which must bring back the helper's label along with the
    // rest.
    for (const char* command : {"/hide_menu$1", "/hide_menu$0"}) {
        RunDramaCommand(*UIDrama::Instance, command);
        Wait(1);
    }
    UIDrama::Instance->Close();
    EXPECT_TRUE(Until(seesHelper, 5));
}

TEST_F(PlayingScenes, AChosenEmoteIsPlayedAndSentToTheServer)
{
    Enter();
    const auto& told = Watch<C2A_request_blockobject_emotion>();
    Tap("OnClickEmotion");
    ASSERT_TRUE(Until([&] { return stage->Shows("UIEmotionWindow"); }));
    Wait(1);
    Picture("emotions");
    const auto cells = stage->Find("UIEmotionWindow").Below<UIEmotionWindowCell>();
    ASSERT_EQ(cells.size(), 3u); // the fourth emotion belongs to a hero
    EXPECT_FALSE(stage->Shows("facialConfigRoot"));
    stage->Find("UIEmotionWindow").Send("OnClickInvertFacialConfig");
    // The button inverts the setting, so this holds because it was on before.
    EXPECT_FALSE(Config::GetGameConfig().IsReactionWithFacial);
    stage->Tap(cells[1]->object);
    ASSERT_TRUE(Until([&] { return !told.empty() && !stage->Shows("UIEmotionWindow"); }));
    const auto& self = FieldManager::GetInstance()->Self;
    // The second cell stands for emotion 2, and the message must name the player's own object.
    EXPECT_EQ(std::pair(told[0].objectid, told[0].emotioncode), std::pair(self->ObjectID, 2u));
    // The player has to start the movement within a second, with no reply from the server being
    // checked for.
    EXPECT_TRUE(Until([&] { return self->StateCtrl->GetActiveState() == OBJECT_STATE::REACTION; }, 1));
}

} // namespace
} // namespace yondel
