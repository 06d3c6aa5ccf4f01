/*
 * Drives the game's camera with simulated touches, pinches and frames of chosen length and checks
 * where it ends up and what it draws. The fixture attaches a field camera to a target at the
 * origin, so that a test starts from a known view. Tests then send input, exchange the active
 * control or call CameraUtil, and let frames pass before they look at the result. The game and
 * graphics settings outlive a test, which is why the fixture's destructor or the test itself puts
 * them back.
 */
#include "battle/camera/battle_camera_control.h"
#include "colosseum/battle/colosseum_camera_control.h"
#include "core/names.h"
#include "core/platform/graphics_config.h"
#include "core/settings/game_config.h"
#include "field/camera/camera_util.h"
#include "field/camera/character_zoom_camera.h"
#include "field/camera/field_camera_control.h"
#include "field/camera/in_game_main_camera.h"
#include "field/map/testing/map_stage.h"
#include "field/presentation/shake_effect_component.h"
#include "input_sound/input/input_control.h"
#include "story/event_scenes/event_scene_camera_control.h"

#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/quality.h"
#include "engine/screen.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Type = CameraAttributeHolder::CameraControlType;

// The target's initializer runs after the MapStage base is built and before the constructor's
// body, so Attach can already use it there.
struct CameraTest : testing::Test, MapStage {
    CameraTest()
    {
        scene.Create("input").Add<ScreenInputController>();
        Attach(Type::Field);
        // Needs the control that Attach has just created, because field() dereferences it.
        field().InitializeCameraPosition();
    }
    ~CameraTest() override
    {
        GameConfig& config = Config::GetGameConfig(); // not reset between tests
        config.FieldCameraDepthScale = 0.5f;
        config.FieldCameraFovScale = 0.5f;
        config.IsReverseCameraOperationLR = false;
    }
    void Attach(Type type)
    {
        CameraAttributeHolder attributes;
        attributes.ControlType = type;
        attributes.PositionLerpSpeed = 0.5f;
        camera->AttachCameraControl(attributes);
        camera->SetTargetObject(&target);
    }
    FieldCameraControl& field() { return *camera->FieldControl; }
    // Presses, drags in four equal steps with a frame before each, and releases. The last frame
    // lets the camera react to the release, so inertia may already have begun when this returns.
    void Swipe(Vec2 from, Vec2 step)
    {
        Down(from);
        for (float i = 1; i <= 4; ++i) {
            Frames();
            Move(from + step * i);
        }
        Frames();
        Up(from + step * 4.0f);
        Frames();
    }
    SceneObject& target = scene.Create("target");
};

TEST_F(CameraTest, ADragOnTheRightHalfOfTheScreenTurnsTheCameraWithInertia)
{
    EXPECT_TRUE(Near(field().Position(), {0, 4.68f, -8.8f}, 0.01f))
        << "the camera starts behind the player, at half of its range";
    // This swipe begins on the left half of the screen and must leave the angle at exactly its
    // starting value of 180.
    Swipe({200, 500}, {40, 0});
    EXPECT_EQ(field().HorizontalAngle, 180);
    for (const bool isReversed : {false, true}) {
        Config::GetGameConfig().IsReverseCameraOperationLR = isReversed;
        field().InitializeCameraPosition();
        Swipe({1000, 500}, {20, 0});
        const float released = field().HorizontalAngle - 180;
        Frames(60);
        const float atRest = field().HorizontalAngle - 180;
        EXPECT_EQ(released < 0, isReversed);
        // After the release, inertia alone must add more than 5 degrees.
        EXPECT_GT(std::abs(atRest), std::abs(released) + 5);
        Frames(5);
        // Exact equality is intended: the speed must have been cut to zero by now, not merely have
        // become small.
        EXPECT_EQ(field().HorizontalAngle - 180, atRest);
    }
}

TEST_F(CameraTest, ANewDragTurnsTheCameraOnlyByItsOwnLength)
{
    using enum InputControl::EventType;
    // Lets just presses and drags through, so the camera doesn't learn that the finger was lifted.
    // The second press must then begin a new drag by itself. If the old position were kept, the
    // jump from 1080 back to 1000 would count as a step and undo the first turn.
    InputControl::GetInstance()->AddValidator(
        field(), [](auto type, Vec2) { return type == Pressed || type == Dragged; });
    Swipe({1000, 500}, {20, 0});
    const float turned = field().HorizontalAngle - 180;
    Swipe({1000, 500}, {20, 0});
    EXPECT_FLOAT_EQ(field().HorizontalAngle - 180, 2 * turned);
}

TEST_F(CameraTest, APinchZoomsWithinTheMapsLimitsAndTheZoomIsSaved)
{
    const auto pinch = [](float distance) {
        InputControl::GetInstance()->ScreenPinched(nullptr, Vec2(0), {distance, 0});
    };
    // The first distance only sets the starting point, so the depth stays at 8.8. The next one is
    // 200 pixels wider and brings the camera 2 units closer, which is 100 pixels per unit.
    pinch(100);
    EXPECT_FLOAT_EQ(field().Depth, 8.8f);
    pinch(300);
    EXPECT_FLOAT_EQ(field().Depth, 6.8f);
    Attach(Type::Field);
    field().InitializeCameraPosition();
    EXPECT_NEAR(field().Depth, 6.8f, 0.001f);
    // The pinch was never ended, so this continues from 300: 100 pixels more are 1 unit. A control
    // left over from the first map that still listened could apply the step twice.
    pinch(400);
    EXPECT_NEAR(field().Depth, 5.8f, 0.001f) << "the camera follows a pinch once, also on its second map";
    // 3600 pixels would be 36 units, far past the target, so the depth must stop at its lower
    // limit of 1.6.
    pinch(4000);
    Frames(10);
    EXPECT_EQ(field().Depth, 1.6f);
    EXPECT_NEAR(Camera::Main()->fieldOfView, 40, 0.01f);
}

TEST_F(CameraTest, WallsPullTheCameraInAndCharactersTooCloseToItAreHidden)
{
    SceneObject& wall = Solid({0, 5, -5}, {20, 10, 1});
    Frames(40);
    // The wall is 1 thick around z = -5, so its face towards the target is at -4.5, and the camera
    // must stay more than 0.5 before it.
    EXPECT_GT(field().Position().z, -4.5f + 0.5f);
    // Stands exactly where the camera is, on a layer that HideCloseCharacters searches.
    SceneObject& other = Solid(field().Position(), Vec3(1), LayerUtility::Friend.Layer);
    const auto& body = other.Add<MeshRenderer>();
    Frames();
    EXPECT_FALSE(body.Enabled());
    const auto& hat = scene.Create("hat", &other.transform).Add<MeshRenderer>();
    Frames();
    EXPECT_FALSE(hat.Enabled()) << "a part that was added later is hidden, too";
    // Without the wall the camera returns to its full distance, away from the character, whose
    // parts must both reappear.
    wall.SetActive(false);
    Frames(40);
    EXPECT_NEAR(field().Position().z, -8.8f, 0.01f);
    EXPECT_TRUE(body.Enabled() && hat.Enabled());

    // This wall reaches from z = -1.4 to -0.4, so close that a sphere cast from the target may
    // already touch it at the start. PullInBeforeWall then depends on its ray.
    Solid({0, 5, -0.9f}, {20, 10, 1});
    Frames(40);
    EXPECT_GT(field().Position().z, -0.4f) << "the camera stays before a wall that the target leans against";
}

TEST_F(CameraTest, AHiddenCharacterComesBackWhenAnotherCameraTakesOver)
{
    const auto& body = Solid(field().Position(), Vec3(1), LayerUtility::Friend.Layer).Add<MeshRenderer>();
    Frames(2);
    EXPECT_FALSE(body.Enabled());
    // Holds on to the player's control, so that the same one can be put back after the event
    // scene.
    const auto own = camera->Control;
    camera->SetCameraControl(std::make_shared<EventSceneCameraControl>(camera->object));
    Frames(2);
    EXPECT_TRUE(body.Enabled()) << "an event scene controls the camera";
    camera->SetCameraControl(own);
    Frames(2);
    EXPECT_FALSE(body.Enabled());
    CameraUtil::Deactivate();
    Frames(2);
    EXPECT_TRUE(body.Enabled()) << "a cutscene uses its own camera";
}

TEST_F(CameraTest, LookingUpPutsTheCameraOnTheGroundNearItsTarget)
{
    // The top of this ground is at y = 0, so the expected height of 0.6 is how far the camera
    // stays above it.
    Solid({0, -0.5f, 0}, {40, 1, 40});
    field().SetVerticalAngle(-45);
    Frames(60);
    EXPECT_TRUE(Near(field().Position(), {0, 0.6f, -4.4f}, 0.1f)) << field().Position().y;
}

TEST_F(CameraTest, AMapDeterminesTheKindOfCameraExceptDuringAnEventScene)
{
    master.Set(&YondelDatabase::MapTable, {{.id = 1, .realWidth = 40, .realHeight = 10}});
    blocks.NowAreaID = 1;
    Attach(Type::Rail);
    // Far outside the map, which is 40 wide: the camera must stop 3.31 before the edge instead of
    // following.
    target.transform.SetPosition({99, 0, 0});
    Frames(40);
    EXPECT_NEAR(camera->transform.Position().x, 40 - 3.31f, 0.01f);
    InputControl::GetInstance()->ScreenScrolled(nullptr, 1);
    EXPECT_FLOAT_EQ(field().Depth, 8.8f) << "the field's camera ignores the wheel while another one is in use";

    Attach(Type::Battle);
    // A battle camera starts stopped, which is why other tests clear Stop before they expect it to
    // move.
    EXPECT_TRUE(camera->GetCameraControl<BattleCameraControl>() && camera->Stop);
    camera->SetCameraControl(std::make_shared<EventSceneCameraControl>(camera->object));
    Attach(Type::Field);
    EXPECT_TRUE(camera->GetCameraControl<EventSceneCameraControl>());
    // A control attached during an event scene doesn't replace the scene's own; it waits in
    // BeforeEventControl until the scene ends.
    EXPECT_EQ(camera->BeforeEventControl, camera->FieldControl);
}

TEST_F(CameraTest, CamerasFollowTheirTargetAtTheSameSpeedAtAnyFrameRate)
{
    // Large enough that the edges of the map don't hold back a camera that follows its target from
    // x = 20 to 30.
    master.Set(&YondelDatabase::MapTable, {{.id = 1, .realWidth = 100, .realHeight = 100}});
    blocks.NowAreaID = 1;
    for (const Type kind : {Type::Field, Type::Rail, Type::Battle, Type::YondelBattle}) {
        const auto follow = [&](int fps) {
            target.transform.SetPosition({20, 0, 20});
            Attach(kind);
            camera->Stop = false;
            camera->Control->Attribute.PositionLerpSpeed = 0.05f;
            if (auto* battle = camera->GetCameraControl<BattleCameraControl>()) battle->AutoTrackingTarget = &target;
            // Nine seconds are enough for the camera to settle at the first place before the
            // target jumps.
            Frames(90, 0.1f);
            target.transform.SetPosition({30, 0, 20});
            // Lasts a third of a second at each tested rate: a single long frame at 3 frames per
            // second, 48 short ones at 144.
            Frames(fps / 3, 1 / static_cast<float>(fps));
            return camera->Control->Position().x;
        };
        const float usual = follow(60);
        // If 0.05 of the way is covered per frame at 60 frames per second, 0.95 to the power of
        // 20, about 0.36, remains after 20 frames. That puts the camera near x = 26.4.
        EXPECT_TRUE(usual > 24 && usual < 28) << static_cast<int>(kind) << ": " << usual;
        for (const int fps : {3, 15, 30, 144})
            EXPECT_NEAR(follow(fps), usual, 0.2f) << static_cast<int>(kind) << " at " << fps;
    }
}

TEST_F(CameraTest, InertiaAfterADragDoesNotDependOnTheFrameRate)
{
    const auto turned = [&] { return field().HorizontalAngle; };
    // The factor brings positions to a size where the same threshold of 10 suits them and the
    // field camera's degrees; here it means one unit.
    const auto moved = [&] { return camera->Control->Position().x * 10; };
    const struct {
        std::string_view name;
        Type type;
        std::function<float()> place;
    } kinds[] = {{"field", Type::Field, turned}, {"battle", Type::Battle, moved}, {"duel", Type::Battle, moved}};
    for (const auto& [name, type, place] : kinds) {
        const auto flick = [&](int fps) {
            Attach(type);
            // A copy, because the duel replaces the control that holds the attributes and then
            // needs them for its own setup.
            const CameraAttributeHolder attributes = camera->Control->Attribute;
            if (name == "duel") camera->SetCameraControl(std::make_shared<ColosseumCameraControl>(camera->object, 1u));
            camera->Control->LoadCameraData(attributes);
            camera->Control->InitializeCameraPosition();
            camera->Stop = false;
            const float seconds = 1 / static_cast<float>(fps);
            Down({1000, 500});
            Frames(1, seconds);
            // The finger moves at 1600 pixels per second for a fifth of a second, so the drag has
            // the same speed at each rate and ends at or near x = 680. At 144 frames per second,
            // 28 steps reach about 689.
            for (int i = 1; i <= fps / 5; ++i) {
                Move({1000 - 1600 * static_cast<float>(i) * seconds, 500});
                Frames(1, seconds);
            }
            Up({680, 500});
            const float released = place();
            Frames(fps, seconds);
            return place() - released;
        };
        const float usual = flick(60);
        EXPECT_GT(std::abs(usual), 10) << name;
        // The ratio removes sign and unit. The tolerance is wide because the number of drag steps
        // differs with the rate.
        for (const int fps : {15, 30, 144}) EXPECT_NEAR(flick(fps) / usual, 1, 0.3f) << name << " at " << fps;
    }
}

TEST_F(CameraTest, ThePlayerCanTurnTheCameraAfterAnEventSceneHasClosedTheMapWindow)
{
    CameraUtil::SetCameraEnableInteractive(false); // as when the map window opens
    camera->BeforeEventControl = camera->Control;
    camera->SetCameraControl(std::make_shared<EventSceneCameraControl>(camera->object));
    // The event scene's control is active now. If this call reached only that one, the player's
    // control would stay locked after its return and the swipe below would do nothing.
    CameraUtil::SetCameraEnableInteractive(true);
    camera->SetCameraControl(std::exchange(camera->BeforeEventControl, nullptr));
    Swipe({1000, 500}, {20, 0});
    EXPECT_NE(field().HorizontalAngle, 180);
}

TEST_F(CameraTest, AShakeMovesTheCameraInBattlesAndDuelsAndRestoresItsPosition)
{
    const ShakeCameraData row{.xValue = 1, .yValue = 1, .speed = 1, .lifeTime = 0.5f, .radius = 30};
    for (const bool isDuel : {false, true}) {
        Attach(Type::Battle);
        const CameraAttributeHolder attributes = camera->Control->Attribute;
        if (isDuel) camera->SetCameraControl(std::make_shared<ColosseumCameraControl>(camera->object, 1u));
        camera->Control->LoadCameraData(attributes);
        camera->Stop = false;
        Frames(20);
        const Transform& lens = Camera::Main()->transform;
        const Vec3 place = lens.Position(), ahead = lens.Forward();
        for (const bool isPutBack : {false, true}) {
            CameraUtil::GetShakeEffectComponent()->StartEffect(&row, place);
            Frames(4);
            EXPECT_GT(glm::distance(lens.Position(), place), 0.05f) << isDuel;
            EXPECT_TRUE(Near(lens.Forward(), ahead));
            // Moves the root to where it already rests, in the middle of the shake.
            // PlaceCameraRoot must tell the shake about the new base, or the shake could end at a
            // wrong place.
            if (isPutBack) CameraUtil::PlaceCameraRoot(*camera->transform.Parent(), Vec3(0), noTurn);
            // Together with the four frames before, this must outlast the shake's 0.5 seconds.
            Frames(32);
            EXPECT_TRUE(Near(lens.Position(), place, 0.001f)) << isDuel << isPutBack;
        }
    }
}

TEST_F(CameraTest, AZoomToTheFaceEndsByItself)
{
    auto& zoom = camera->object.Add<CharacterZoomCamera>();
    zoom.ZoomInUpShot();
    Seconds(3);
    EXPECT_TRUE(Near(field().Position(), {0, 1.628f, -0.8f}, 0.01f));
    // Asking again prolongs the close view: it still holds three seconds later and is over after
    // six. Its depth of 0.8 is below the limit for pinches.
    zoom.ZoomInUpShot();
    Seconds(3);
    EXPECT_EQ(field().Depth, 0.8f);
    Seconds(3);
    EXPECT_TRUE(Near(field().Position(), {0, 4.68f, -8.8f}, 0.01f));
}

TEST_F(CameraTest, TheWorldIsNotDrawnWhileLoadingOrBehindAStillMenuBackground)
{
    // Renders first, because the camera's layers are checked as the drawing leaves them; no layers
    // means no world.
    const auto isDrawn = [this] {
        scene.Service<Drawing>().Render(*Camera::Main());
        return Camera::Main()->layers != 0u;
    };
    for (const auto& [enable, expected] : {std::pair(false, true), {true, true}, {false, false}, {true, true}}) {
        CameraUtil::RenderingEnabled(RendererDisableFlag::SceneLoad, enable);
        EXPECT_EQ(isDrawn(), expected);
    }
    GraphicsConfig::Instance().SimpleMenuBackground = true;
    CameraUtil::SetEffectBlurEnabled(true);
    EXPECT_FALSE(isDrawn());
    CameraUtil::RebootBlur();
    // A reboot brings the layers back for one new still picture; the render in the next check
    // switches them off again.
    EXPECT_NE(Camera::Main()->layers, 0u);
    EXPECT_FALSE(isDrawn());
    CameraUtil::SetEffectBlurEnabled(false);
    EXPECT_TRUE(isDrawn());
    GraphicsConfig::Instance().SimpleMenuBackground = false;
}

/// Also covers a world that is drawn at a lower resolution than the interface.
TEST_F(CameraTest, WithTheSimpleMenuBackgroundAMenuLiesOverAStillPictureOfTheWorld)
{
    const auto display = OpenPicture(96, 64);
    Drawing& drawing = scene.Service<Drawing>();
    drawing.SetDisplay(display.get());
    GraphicsConfig::Instance().SimpleMenuBackground = true;
    const auto resolution = std::exchange(quality.resolution, ScreenSize() / 2.0f);
    Camera& main = *Camera::Main();
    main.clear = CameraClear::Color;
    main.background = {0, 1, 0, 1};
    CameraUtil::SetEffectBlurEnabled(true);
    drawing.Render(main);
    // If the world were drawn again behind the open menu, the picture would turn from green to
    // red.
    main.background = {1, 0, 0, 1};
    drawing.Render(main);
    const Image seen = drawing.Capture();
    EXPECT_GT(seen.At(48, 32).g, 0.8f);
    EXPECT_LT(seen.At(48, 32).r, 0.2f);
    CameraUtil::SetEffectBlurEnabled(false);
    quality.resolution = resolution;
    GraphicsConfig::Instance().SimpleMenuBackground = false;
    // The display is a local object, so the drawing must let go of it before the test ends.
    drawing.SetDisplay(nullptr);
}

TEST_F(CameraTest, FieldBattleAndDramaEachHaveTheirOwnPostEffect)
{
    using enum PostEffectSceneType;
    const PostEffectData::PostEffectColorSettings red{.isActive = true, .r = 255}, blue{.isActive = true, .b = 255};
    master.Set(&YondelDatabasePartial::PostEffectTable,
        {{.code = 1, .colorSettings = &red}, {.code = 2, .colorSettings = &blue}});
    // Returns the tint after the given time, weighted by its strength, so a half faded-in red
    // gives 0.5; without the grayscale keyword it is zero.
    const auto tint = [this](float seconds, bool isMenuOpen = false) {
        Seconds(seconds);
        FilmNoise noise;
        const Material& pass = CameraUtil::FindInGameMainCamera()->postEffects.FinalMaterial(noise, isMenuOpen);
        if (!pass.keywords.contains("ENABLE_GRAYSCALE")) return Vec3(0);
        return Vec3(pass.Get<Vec4>(Property("_GrayscaleColor"))) * pass.Get<float>(Property("_PostEffectStrength"));
    };
    // With false as the last argument, an effect is only stored for its kind of scene. Field is
    // current, so red shows and blue waits.
    CameraUtil::SetPostEffect(1, Field, false);
    CameraUtil::SetPostEffect(2, Battle, false);
    EXPECT_NEAR(tint(0.25f).r, 0.5f, 0.1f);
    EXPECT_EQ(tint(2), Vec3(1, 0, 0));
    EXPECT_EQ(tint(0, true), Vec3(0));
    CameraUtil::SetPostEffect(2, Battle, true);
    EXPECT_EQ(tint(2), Vec3(0, 0, 1));
    CameraUtil::EndPostEffectSceneType();
    EXPECT_EQ(tint(2), Vec3(1, 0, 0));
    CameraUtil::SetPostEffectSceneType(Battle);
    EXPECT_EQ(tint(2), Vec3(0)) << "the battle's effect ended with the battle";

    CameraUtil::SetPostEffect(2, Battle, true);
    // Scene kinds lie on top of each other: ending the drama uncovers the battle's blue, and
    // ending the battle as well uncovers the field's red. The first round leaves the battle in
    // place for the second.
    for (const bool endsWithBattle : {false, true}) {
        CameraUtil::SetPostEffectSceneType(Drama);
        EXPECT_EQ(tint(2), Vec3(0));
        CameraUtil::EndPostEffectSceneType();
        if (endsWithBattle) CameraUtil::EndPostEffectSceneType();
        EXPECT_EQ(tint(3), endsWithBattle ? Vec3(1, 0, 0) : Vec3(0, 0, 1));
    }
}

} // namespace
} // namespace yondel
