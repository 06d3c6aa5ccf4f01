/*
 * Tests cutscenes from the template text to the finished picture. The helpers of CutsceneTest
 * build actors and clips as JSON; Load makes the cutscene and runs its setup, and GoTo jumps to
 * single frames, where a test looks at the models, the camera or the pixels. Several tests check a
 * frame within a clip's span and one after it, since the effect must appear and go away again.
 */
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/rig/foot_grounder.h"
#include "characters/models/rig/head_look_controller.h"
#include "characters/models/rig/spring_bones.h"
#include "characters/models/testing/model_stage.h"
#include "engine/animation/animation_player.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/image.h"
#include "engine/screen.h"
#include "engine/world/renderer.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/weapon_controller.h"
#include "field/rendering/image_effects/cutscene_render_camera.h"
#include "story/cutscene_manager.h"
#include "story/cutscenes/cutscene_actor.h"
#include "story/cutscenes/cutscene_player.h"
#include "story/cutscenes/cutscene_screen_camera.h"

namespace yondel {
namespace {

using Status = CutscenePlayer::ePlayerStatus;

struct CutsceneTest : ModelStage {
    Ref<CutscenePlayer> player;

    CutsceneTest() { RegisterCutscenes(); }

    /// Loads a cutscene with a screen camera, an object to look at and the given objects.
    void Load(const std::string& objects, const std::string& settings = "")
    {
        // PlayerStatus is static, so a previous player left in the scene would run along with the
        // new one.
        if (player) scene.DestroyNow(&player->object);
        const std::string text = R"({ "components": [ { "type": "CutscenePlayer" )" + settings + R"( } ], "children": [
            { "name": "Screen", "components": [ { "type": "Camera", "depth": 10, "layers": 0 }, { "type": "CutsceneScreenCamera" } ] },
            { "id": "Mark", "position": [10, 0, 0] }, )" +
                                 objects + "] }";
        player = scene.Make(*ObjectTemplate::Parse(text, "test")).Get<CutscenePlayer>();
        const Running setUp = player->StartRoutine(player->Setup(true));
        while (!setUp.Done()) Pass(frame);
    }
    static std::string Clip(std::string_view kind, int begin, int end, std::string_view settings = "")
    {
        return R"({ "ClipType": ")" + std::string(kind) +
               Format(R"(", "BeginFrame": {0}, "EndFrame": {1}, )", begin, end) + R"("Settings": {)" +
               std::string(settings) + "} }";
    }
    static std::string Actor(const std::string& fields, const std::string& clips, const std::string& others = "")
    {
        // All clips go into a single track. `others` stands before the actor's own component, so
        // each entry in it ends with a comma.
        return R"({ "name": "Actor", "components": [ )" + others + R"({ "type": "CutsceneActor", )" + fields +
               R"(, "TrackDatas": [ { "ClipDatas": [)" + clips + "] } ] } ] }";
    }
    static std::string Hero(const std::string& clips, const std::string& fields = "")
    {
        return Actor(
            R"("ActorType": "Character", "CharacterType": "Chara", "CharacterCode": "60102000203")" + fields, clips);
    }
    /// Jumps to the frame in one step, and then runs the rest of a frame.
    void GoTo(float target)
    {
        CutscenePlayer::PlayerStatus = Status::EdittingMode_Play;
        // Advance multiplies by 60 again, so the clock lands on the target if the play speed is 1.
        // A target before the current frame gives negative seconds and moves the clock back.
        player->Advance((target - player->clock.CurrentFrame) / 60);
        CutscenePlayer::PlayerStatus = Status::PlayingMode_Pause;
        Pass(frame);
    }
    template <class T> T& The() { return *player->object.Below<T>(true).at(0); }
    Material& Skin() { return The<SkinnedMeshRenderer>().Own(0); }
};

TEST_F(CutsceneTest, ClipsApplyTheirEffectDuringTheirSpanAndRevertIt)
{
    files["walk"] = AnimationClip::Parse(R"({ "length": 3, "channels": [] })", "walk");
    // For the Motion clips. With StartFrame 30 and speed 2, frame 25 is 15 frames into the clip:
    // 30 + 15 * 2 = 60 frames, or 1 s. The jump from 55 to 99 leaves the clip without setting the
    // time again, so it stays at 2 s. With a speed curve, the 2.5 frames elapsed at 12.5 count as
    // 3: (30 + 3) / 60.
    const auto time = [&] { return The<AnimationPlayer>().State("walk")->time; };
    // For the IKDisable clips. With a BlendFrame of 10, the weight at frame 15 is 1 - 5 / 10 =
    // 0.5, and it is the same 5 frames before the end. The second case goes backwards, from beyond
    // the clip into it and then before its begin, which must restore the weight too.
    const auto feet = [&] { return float{The<FootGrounder>().weight}; };
    // Opacity is the opposite of transparency: 4 frames into the clip the curve is at 0.4, which
    // leaves 0.6. Those keys count frames, whereas Grayscale's AlphaCurve spans the whole clip:
    // frame 40 is 30 of 60 frames, so 0.5.
    const auto value = [&](const char* name) { return [=, this] { return Skin().Get<float>(Property(name)); }; };
    const struct {
        std::string clip;
        std::function<float()> seen;
        std::vector<std::pair<float, float>> expected; // frame, value
    } cases[] = {
        {Clip("IKDisable", 10, 110, R"("BlendFrame": 10)"), feet, {{5, 1}, {15, 0.5f}, {60, 0}, {105, 0.5f}, {111, 1}}},
        {Clip("IKDisable", 15, 20), feet, {{30, 1}, {18, 0}, {14, 1}}},
        {Clip("LookAt", 10, 18, R"("Target": "#Mark")"), [&] { return The<HeadLookController>().effect; },
            {{14, 0.8f}, {16, 0.4f}, {19, 0}}},
        {Clip("Motion", 10, 90, R"("ClipPath": "walk", "Speed": 2, "StartFrame": 30)"), time,
            {{25, 1}, {55, 2}, {99, 2}}},
        {Clip("Motion", 10, 90, R"("ClipPath": "walk", "StartFrame": 30, "SpeedCurve": [[0, 1], [9, 1]])"), time,
            {{12.5f, 33 / 60.0f}}},
        {Clip("ActorTransparency", 10, 20, R"("Transparency": [[0, 0], [10, 1]])"), value("_Opacity"),
            {{14, 0.6f}, {21, 1}}},
        {Clip("ActorLightControl", 10, 20, R"("Intensity": [[0, 3]])"), value("_ForceLightIntensity"),
            {{14, 3}, {21, 0}}},
        {Clip("RimLight", 10, 20, R"("RimIntensity": [[0, 4]])"),
            [&] { return float{The<CharaMaterialControl>().rimLightIntensity}; }, {{14, 4}, {21, 1}}},
        {Clip("ReplaceCharaShader", 10, 20, R"("DefaultShaderName": "Unlit")"),
            [&] { return Skin().shader == "Unlit"; }, {{14, 1}, {21, 0}}},
        {Clip("BodyHide", 10, 20), [&] { return player->object.Below<SkinnedMeshRenderer>().empty(); },
            {{14, 1}, {21, 0}}},
        {Clip("Grayscale", 10, 70, R"("AlphaCurve": [[0, 0], [1, 1]])"),
            [&] { return The<CutsceneScreenCamera>().EnableGrayscale * The<CutsceneScreenCamera>().GrayscaleColor.a; },
            {{40, 0.5f}, {71, 0}}},
    };
    for (const auto& [clip, seen, expected] : cases) {
        Load(Hero(clip));
        for (const auto& [at, wanted] : expected) {
            GoTo(at);
            EXPECT_NEAR(seen(), wanted, 0.001f) << clip << " at " << at;
        }
    }
}

TEST_F(CutsceneTest, ClipsHideWeaponsAndYondelPartsAndStopSpringBonesDuringTheirSpan)
{
    RegisterComponent<AttachWeaponController>();
    Prefab("prop",
        R"({ "components": [ { "type": "CharacterBaseModelSetting" }, { "type": "SpringManager", "boneNames": ["Tail"] } ],
        "children": [ { "name": "Root", "children": [ { "name": "Back", "position": [0, 2, 0] } ] },
            { "name": "b_left", "components": [ { "type": "AttachWeaponController" } ], "children": [ {} ] },
            { "name": "a_right", "components": [ { "type": "AttachWeaponController" } ], "children": [ {} ] },
            { "name": "YondelParts_1" }, { "name": "Tail", "children": [ { "name": "Tip", "position": [0, -1, 0] } ] } ] })");
    Load(Actor(R"("ActorType": "Character", "DirectTemplate": { "asset": "prop" })",
        Clip("WeaponHide", 10, 20, R"("HideTarget": 1)") + "," + Clip("YondelPartsHide", 10, 20) + "," +
            Clip("WeaponAttach", 10, 11, R"("TargetBone": "Back")") + "," + Clip("PhysicsDisable", 10, 20)));
    const auto part = [&](const char* name) { return CutsceneData::FindDeep(&player->object, name); };
    // Moves the actor by 1 to the right at each call. With working spring bones the tip lags
    // behind by more than 0.1; without them it moves along rigidly.
    const auto trails = [&] {
        Transform& actor = part("Actor")->transform;
        actor.SetPosition(actor.Position() + rightAxis);
        Pass(frame);
        return part("Tip")->transform.Position().x < actor.Position().x - 0.1f;
    };
    GoTo(15);
    EXPECT_FALSE(part("a_right")->Active() || part("YondelParts_1")->Active() || trails());
    EXPECT_TRUE(part("b_left")->Active());
    GoTo(21);
    EXPECT_TRUE(part("a_right")->Active() && part("YondelParts_1")->Active() && trails());
    // The WeaponAttach clip, 10 to 11, was jumped over on the way to frame 15 but entered all the
    // same, and its effect outlasts it: the weapon is at the height of Back.
    EXPECT_FLOAT_EQ(part("b_left")->transform.Position().y, 2);
}

TEST_F(CutsceneTest, AYondelsBodyCanBePartlyHiddenAndFollowsItsAttachTarget)
{
    master.Set(&YondelDatabase::YondelTable, {{7, {.code = 7, .personData = master.One(Person(7, 3'000'200'101))}}});
    Load(Actor(R"("ActorType": "Character", "CharacterType": "Yondel", "CharacterCode": "7", "AttachTarget": "#Mark")",
        Clip("YondelBodyHide", 10, 20)));
    const Renderer& body = *The<CharacterBaseModelSetting>().baseSkinnedMeshRenderer;
    const Renderer::Materials before = body.AllUsed();
    GoTo(15);
    // The renderer stays, but its second material gets a shader that draws nothing, while the
    // first one is unchanged.
    EXPECT_TRUE(body.Used(0) == before[0] && body.Used(1)->shader == GameShader::notDrawn);
    EXPECT_EQ(The<CharacterBaseModelSetting>().transform.Position(), Vec3(10, 0, 0));
    GoTo(21);
    EXPECT_EQ(body.AllUsed(), before);
}

TEST_F(CutsceneTest, AnActorWithoutAModelPlaysItsClipsButOneWhoseConditionsFailDoesnt)
{
    const std::string noise = Clip("Noise", 0, 9);
    Load(Hero(noise, R"(, "CreationConditions": 4, "CreationConditionsMissing": 1)"));
    GoTo(1);
    EXPECT_FALSE(The<CutsceneScreenCamera>().EnableNoise || player->object.FirstBelow<SkinnedMeshRenderer>());

    // Neither the code without a model nor the unknown clip type in front may keep the Noise clip
    // from playing.
    Load(Actor(R"("ActorType": "Character", "CharacterType": "Npc", "CharacterCode": "x")",
        Clip("Nonsense", 0, 1) + "," + noise));
    GoTo(1);
    EXPECT_TRUE(The<CutsceneScreenCamera>().EnableNoise);
    EXPECT_NE(warnings.back().find("no model"), std::string::npos);
}

TEST_F(CutsceneTest, TheClockStartsAtTheStartFrameAndEndsEvenWithAnInvalidSpeed)
{
    // From 120 to 180 at speed 1 are 60 frames, so 1 s. 60 frames at speed 0.5 take 2 s; there
    // LengthFrame is the limit, as GoalFrame defaults to 600. At a speed of 0 or below,
    // FastForward doesn't leave frame 0 and the first update ends the cutscene.
    const struct {
        const char* settings;
        float start, seconds;
    } cases[] = {{R"(, "StartFrame": 120, "GoalFrame": 180)", 120, 1},
        {R"(, "LengthFrame": 60, "PlaySpeed": 0.5)", 0, 2}, {R"(, "StartFrame": 120, "PlaySpeed": 0)", 0, 0},
        {R"(, "StartFrame": 120, "PlaySpeed": -1)", 0, 0}};
    for (const auto& [settings, start, seconds] : cases) {
        Load("{}", settings);
        // Rounding may make FastForward take one more step, so the clock may stand a frame later.
        EXPECT_NEAR(player->clock.CurrentFrame, start, 1.01f) << settings;
        CutscenePlayer::PlayerStatus = Status::PlayingMode_Play;
        float played = 0;
        for (; player->IsPlaying && played < 5; played += frame) Pass(frame);
        EXPECT_NEAR(played, seconds, 2 * frame) << settings;
    }
}

TEST_F(CutsceneTest, ClipsAimRollAndFocusTheCamera)
{
    // Seen from the origin, Mark lies to the right, which is a yaw of 90 degrees. The roll and the
    // focus end at frame 4, but LookWorldTarget only at 9.
    Load(Actor(R"("ActorType": "Camera")",
        Clip("LookWorldTarget", 1, 9, R"("TargetObject": "#Mark")") + "," +
            Clip("ApplyYUp", 1, 4, R"("EnableCurve": true, "Roll": [[0, 30]])") + "," +
            Clip("LookMoveDirection", 10, 20) + "," + Clip("DoF", 1, 4, R"("FocalTarget": "#Mark")"),
        R"({ "type": "CutsceneCamera" }, { "type": "CutsceneRenderCamera" }, )"));
    Transform& camera = The<CutsceneActor>().transform;
    GoTo(2);
    EXPECT_TRUE(Near(camera.WorldAngles(), {0, 90, 30}, 0.01f) && The<CutsceneRenderCamera>().EnableDepthOfField);
    GoTo(6);
    EXPECT_TRUE(Near(camera.WorldAngles(), {0, 90, 0}, 0.01f) && !The<CutsceneRenderCamera>().EnableDepthOfField);
    GoTo(12); // the camera hasn't moved, so it keeps its direction
    EXPECT_TRUE(Near(camera.Forward(), rightAxis, 0.001f));
    // From the origin to z = -1 the camera moves backwards, so it must then look that way.
    camera.SetPosition({0, 0, -1});
    GoTo(13);
    EXPECT_TRUE(Near(camera.Forward(), -forwardAxis, 0.001f));
}

TEST_F(CutsceneTest, FadeCoversThePictureButNotTheBlackBands)
{
    const Vec2 usual = ScreenSize();
    // The points lie on either side of a band's edge. On 144 x 108 the bands are 0.125 * 108 =
    // 13.5 pixels high, between y 12 and 15; on 216 x 108 they are 12 pixels wide, between x 11
    // and 13.
    const struct {
        Vec2 screen;
        glm::ivec2 band, picture;
    } screens[] = {{{144, 108}, {72, 12}, {72, 15}}, {{216, 108}, {11, 54}, {13, 54}}};
    for (const auto& [screen, band, picture] : screens) {
        SetScreenSize(screen);
        // The colour has an alpha value of 0, which the fade ignores. The clip has no length, and
        // its fade must still be there at frame 50.
        Load(Actor(R"("ActorType": "System")", Clip("FadeOut", 5, 5, R"("FadeColor": "#ff000000")")));
        GoTo(5);
        GoTo(50);
        const Image shown = scene.Service<Drawing>().TakePicture({0, 0, 1, 1});
        EXPECT_EQ(shown.At(band.x, band.y), (Color{0, 0, 0, 1})) << screen.x;
        EXPECT_EQ(shown.At(picture.x, picture.y), (Color{1, 0, 0, 1})) << screen.x;
    }
    SetScreenSize(usual);
}

TEST_F(CutsceneTest, ThePictureKeepsItsShapeWhenTheWindowChanges)
{
    const Vec2 usual = ScreenSize();
    // The places tell a square of the right shape from a distorted one. From 432 to 192 pixels it
    // spans x 69 to 123 and covers 74; squeezed, it would begin at 84. From 192 to 432 it begins
    // at 189, so 165 is green; stretched, it would begin at about 155.
    const struct {
        Vec2 before, after;
        glm::ivec2 place;
        bool isWhite; // there is a white square in the middle of a green picture
    } changes[] = {{{432, 108}, {192, 108}, {74, 54}, true}, {{432, 108}, {108, 108}, {42, 54}, true},
        {{192, 108}, {432, 108}, {165, 54}, false}};
    for (const auto& [before, after, place, isWhite] : changes) {
        SetScreenSize(before);
        Load("{}");
        Image drawn(static_cast<int>(before.x), 108, {0, 1, 0, 1});
        for (int y = 27; y < 81; ++y)
            for (int x = drawn.width / 2 - 27; x < drawn.width / 2 + 27; ++x) drawn.Set(x, y, {1, 1, 1, 1});
        The<CutsceneScreenCamera>().ColorBufferTex = std::make_shared<Texture>(drawn);
        SetScreenSize(after);
        const Color shown = scene.Service<Drawing>().TakePicture({0, 0, 1, 1}).At(place.x, place.y);
        EXPECT_GT(shown.g, 0.1f) << after.x;
        EXPECT_EQ(shown.r > 0.1f, isWhite) << before.x << " to " << after.x;
    }
    SetScreenSize(usual);
}

} // namespace
} // namespace yondel
