/*
 * Tests the rendering components in a small scene, in two ways. Some tests let the effects draw to
 * a recording device and compare the passes and sizes of the recorded calls; others draw real
 * pictures and compare single pixels, or read the values that components leave in meshes,
 * materials and transforms. Seen switches the fixture from recording to drawing when it is first
 * called. Changes to components take effect through Frames, which Seen calls itself.
 */
#include "core/names.h"
#include "field/effects/glimra.h"
#include "field/effects/register.h"
#include "field/map/weather/weather_manager.h"
#include "field/rendering/circular_sector_mesh_renderer.h"
#include "field/rendering/environment.h"
#include "field/rendering/image_effects/bloom.h"
#include "field/rendering/image_effects/blur.h"
#include "field/rendering/image_effects/cutscene_render_camera.h"
#include "field/rendering/image_effects/depth_of_field.h"
#include "field/rendering/image_effects/stylizing_effects.h"
#include "field/rendering/light_controller.h"
#include "field/rendering/mirror_reflection.h"
#include "field/rendering/point_light.h"
#include "field/rendering/relation_line.h"
#include "field/rendering/ring_renderer.h"
#include "field/rendering/uv_animation.h"
#include "story/cutscenes/cutscene_screen_camera.h"

#include "engine/effects/effect_runtime.h"
#include "engine/effects/radial_blur.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/graphics/shader.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Pure colours, so that a single channel tells which object a pixel shows.
constexpr Color red{1, 0, 0}, green{0, 1, 0};

/// A camera at the origin, with a graphics device that either records its calls or really draws.
class Rendering : public testing::Test, public UIStage {
protected:
    Rendering() : UIStage(128, 128)
    {
        RegisterEffectComponents();
        camera.object.tag = TagName::MainCamera;
        // With 90 degrees, the view reaches as far to each side as it is deep. At a depth of 4,
        // the 128 pixels cover 8 units, so one unit is 16 pixels.
        camera.fieldOfView = 90;
    }
    // Runs before the members are destroyed, so `drawing` lets go of the display while it still
    // exists.
    ~Rendering() override { drawing.SetDisplay(nullptr); }

    // Works only while the recording device is in use; after Seen has set a display, the cast
    // throws std::bad_cast.
    std::vector<RecordingGraphics::Call>& Calls() { return dynamic_cast<RecordingGraphics&>(drawing.Device()).calls; }
    /// The passes of the blits since the last call; a plain copy is "-".
    std::string Passes()
    {
        std::string passes;
        // Takes the calls out of the record, so a test must look at single calls before it asks
        // for their passes. The pass numbers don't tell which shader they belong to.
        for (const auto& call : std::exchange(Calls(), {})) passes += call.material ? std::to_string(call.pass) : "-";
        return passes;
    }
    MeshRenderer& AddQuad(Vec3 place, float size, Color color, std::string_view shader = ShaderName::unlit)
    {
        auto& quad = scene.Create("quad").Add<MeshRenderer>();
        quad.transform.SetPosition(place);
        quad.transform.SetLocalScale(Vec3(size));
        quad.mesh = Mesh::Quad();
        // Each quad gets a material of its own, so that its colour doesn't change the others.
        quad.SetOwn({std::make_shared<Material>(shader)});
        quad.Own(0).Set(Property("_Color"), color);
        return quad;
    }
    CutsceneScreenCamera& MakeCutscene()
    {
        camera.object.Add<CutsceneRenderCamera>();
        auto& screen = scene.Create("screen").Add<CutsceneScreenCamera>();
        screen.ColorBufferTex = Texture::NewTarget(128, 128, 24, true);
        return screen;
    }
    /// Draws the scene and returns a pixel's colour: `beside` pixels to the side of where the camera sees `place`.
    Color Seen(Vec3 place, int beside = 0)
    {
        // The display is opened once and kept for later calls in the same test.
        if (!display) drawing.SetDisplay((display = OpenPicture(128, 128)).get());
        Frames();
        // Projected after the frames have run, so that the place fits the camera as it was drawn.
        // `beside` is added in pixels, which lets a test look just inside or outside an edge.
        const Vec3 pixel = camera.ToScreen(place);
        return drawing.Capture().At(static_cast<int>(pixel.x) + beside, static_cast<int>(pixel.y));
    }

    std::unique_ptr<Display> display;
    Drawing& drawing = scene.Service<Drawing>();
    Camera& camera = scene.Create("camera").Add<Camera>();
    // Odd sizes that don't divide evenly, so that the rounding of the smaller targets is tested
    // too.
    std::shared_ptr<Texture> from = Texture::NewTarget(1001, 601), to = Texture::NewTarget(1001, 601);
};

TEST_F(Rendering, TheGraphicsDeviceSupportsAllRenderingShaders)
{
    // A real device is needed here, but its size doesn't matter as nothing is drawn. The list
    // below is kept by hand, so a new shader has to be added to it.
    display = OpenPicture(8, 8);
    using namespace RenderingShader;
    for (const auto name :
        {bloom, blur, depthOfField, depthOfFieldBlur, colorCopy, mirror, ocean, oceanNormals, skydome, enigma, rings})
        EXPECT_TRUE(display->Device().Supports(*Shader::Find(name))) << name;
}

TEST_F(Rendering, ImageEffectsRunTheirPassesInOrder)
{
    struct : RestoreCameraRT {
        void RestoreRT() override {}
    } owner;
    camera.object.Add<Bloom>().OnRenderImageImpl(*from, owner);
    // The last call joins the glow with the picture, so the one before it writes the smallest
    // level. A 32nd of 1001 by 601 is 31.3 by 18.8, which is rounded down.
    const Texture& smallest = *Calls()[Calls().size() - 2].to;
    EXPECT_EQ(std::pair(smallest.width, smallest.height), std::pair(31, 18));
    // Pass 2 extracts or shrinks, and 3 and 4 blur. The first row prepares two levels, which pass
    // 0 adds; the third prepares four, which pass 1 joins with the picture.
    EXPECT_EQ(Passes(), "2234234"
                        "0"
                        "2234234234234"
                        "1");

    auto& blur = camera.object.Add<Blur>();
    blur.OnRenderImageImpl(*from, *from);
    // Index 2 is the third blur pass, because Passes has emptied the record before.
    EXPECT_EQ(Calls()[2].taps[2], Vec2(1.1f));
    EXPECT_EQ(Passes(), "000-");

    auto& depth = camera.object.Add<DepthOfField>();
    depth.OnRenderImageImpl(*from, *to);
    // Without an object to focus on, the picture is merely copied.
    EXPECT_EQ(Passes(), "-");
    depth.objectFocus = &camera.transform;
    depth.OnRenderImageImpl(*from, *to);
    // The digits mix the passes of the depth of field shader with those of its blur shader.
    EXPECT_EQ(Passes(), "364460030"
                        "562211-4");
    depth.quality = DepthOfField::Dof34QualitySetting::OnlyBackground;
    depth.bluriness = DepthOfField::DofBlurriness::VeryHigh;
    depth.visualize = true;
    depth.OnRenderImageImpl(*from, *to);
    EXPECT_EQ(Calls().back().to, to.get());
    // With only the background there is no pass 5, which measures the blur in front. The last pass
    // is 2, which shows the blur amount in green.
    EXPECT_EQ(Passes(), "36446"
                        "000000"
                        "32");

    auto& edges = camera.object.Add<EdgeDetection>();
    // The first shader exists and gives pass 3. The second doesn't, so the effect copies the
    // picture and disables itself.
    for (const std::string_view shader : {ShaderName::unlit, std::string_view("unknown")}) {
        edges.edgeDetectShader = shader;
        edges.OnRenderImageImpl(*from, *to);
    }
    camera.object.Add<Vignetting>().OnRenderImageImpl(from, *to);
    EXPECT_EQ(Passes(), "3--");
    EXPECT_FALSE(edges.Enabled());
}

TEST_F(Rendering, ACutsceneIsShownWithAndWithoutBloomAndCanCrossFade)
{
    CutsceneScreenCamera& screen = MakeCutscene();
    auto& bloom = camera.object.Add<Bloom>();
    // The quad reaches from -1 to 1, so 3 pixels beside x = 1 is outside it, and red found there
    // must be glow.
    AddQuad({0, 0, 4}, 2, {2, 2, 2});
    EXPECT_GT(Seen({1, 0, 4}, 3).r, 0.1f);
    bloom.BloomShader = "unknown";
    // Without its shader the bloom vanishes, but the picture must still arrive, with the quad's 2
    // shown as 1.
    EXPECT_EQ(Seen({1, 0, 4}, 3).r, 0);
    EXPECT_EQ(Seen({0, 0, 4}).r, 1);

    camera.object.Get<RadialBlur>()->strength = 0.4f;
    // Bloom is still off, so this red can only come from the radial blur pulling the quad over its
    // edge.
    EXPECT_GT(Seen({1, 0, 4}, 3).r, 0.3f);
    screen.CrossFadeBufferTex = std::make_shared<Texture>(Image(4, 4, green));
    screen.CrossFadeRate = 0.25f;
    // A quarter of pure green leaves three quarters of the red.
    EXPECT_NEAR(Seen({0, 0, 4}).r, 0.75f, 0.01f);
}

TEST_F(Rendering, TheWeatherLightsTheEffectsOfACutsceneAlsoAfterAnotherCameraHasDrawnEffects)
{
    WeatherManager weather;
    WeatherManager::SetInstance(weather);
    weather.nowWeatherData.emplace().ambientFxIntensity = 0.4f;
    weather.nowWeatherData->directionLightFxIntensity = 0.6f;
    MakeCutscene();
    SceneObject& other = scene.Create("other");
    // The second camera has effects of its own, and the test makes sure that its drawing doesn't
    // replace the values the weather gave the main camera.
    other.Add<Camera>().depth = -1;
    other.Add<GlimraCamera>();
    Seen({0, 0, 4});
    EXPECT_EQ(EffectsOf(camera).ambientScale, 0.4f);
    EXPECT_EQ(EffectsOf(camera).lightScale, 0.6f);
}

TEST_F(Rendering, OnlyObjectsInFocusStaySharp)
{
    MakeCutscene();
    camera.object.Add<DepthOfField>().maxBlurSpread = 8;
    // Both quads look equally large, as 2 / 4 equals 8 / 16. The near one's right edge is at x =
    // -1 and the far one's left edge at x = 4, and the pixels tested lie 2 and 1 inside them. Blur
    // mixes in the black beside the quad, so red falls below 0.9 there. Changing the focus must
    // swap the results.
    const MeshRenderer &near = AddQuad({-2, 0, 4}, 2, red), &far = AddQuad({8, 0, 16}, 8, red);
    auto& cutscene = *camera.object.Get<CutsceneRenderCamera>();
    cutscene.EnableDepthOfField = true;
    cutscene.DepthOfFieldFocalTarget = &near.object;
    EXPECT_GT(Seen({-1, 0, 4}, -2).r, 0.95f);
    EXPECT_LT(Seen({4, 0, 16}, 1).r, 0.9f);
    cutscene.DepthOfFieldFocalTarget = &far.object;
    EXPECT_LT(Seen({-1, 0, 4}, -2).r, 0.9f);
    EXPECT_GT(Seen({4, 0, 16}, 1).r, 0.95f);
}

TEST_F(Rendering, AMirrorShowsObjectsAboveItButNotThoseBelow)
{
    auto& floor = AddQuad({0, -1, 5}, 1, {}, RenderingShader::mirror);
    floor.mesh = Mesh::Cube();
    floor.transform.SetLocalScale({20, 0.001f, 10});
    floor.object.layer = LayerUtility::Water.Layer;
    floor.object.Add<MirrorReflection>().StartRef();
    // The red quad is 2 above the floor at y = -1, so its mirror image appears at y = -3. The
    // green one really is at y = -3, where the floor hides it, and it must not show up in the
    // reflection either.
    AddQuad({2, 1, 6}, 1, red);
    AddQuad({-2, -3, 6}, 1, green);
    EXPECT_EQ(Seen({2, -3, 6}), red);
    EXPECT_EQ(Seen({-2, -3, 6}).g + Seen({-2, -1.2f, 6}).g, 0);
    EXPECT_EQ(Seen({-2, -3, 6}).r, 0);
}

TEST_F(Rendering, ARingIsDrawnOnlyBetweenItsRadiiAndWithinItsAngle)
{
    // From a height of 4, looking straight down, the view covers 4 units to each side, so the
    // point at 3.5 is still in the picture.
    camera.transform.SetPosition({0, 4, 0});
    camera.transform.SetAngles({90, 0, 0});
    auto& ring = scene.Create("ring").Add<RingObject>();
    ring.transform.SetLocalScale(Vec3(6));
    ring.InnerPercentage = 0.5f;
    ring.color = red;
    scene.Create("rings").Add<RingRenderer>().RingObjectList.emplace_back(&ring);
    // With a scale of 6 as the diameter, the ring lies between the radii 1.5 and 3. The points are
    // on the ring, in its hole, outside it, and at a radius of 2.24 but 63 degrees to the side,
    // beyond its opening.
    for (const auto& [place, covered] :
        {std::pair<Vec3, float>{{0, 0, 2}, 1}, {{0, 0, 1}, 0}, {{0, 0, 3.5f}, 0}, {{2, 0, 1}, 0}})
        EXPECT_EQ(Seen(place).r, covered);
}

TEST_F(Rendering, ASectorsMeshMatchesItsSettings)
{
    using enum CircularSectorMeshRenderer::CollisionType;
    // The counts fit two points for each step plus one: 180 / 10 gives 18 steps and 37 points, and
    // 100 / 30 is rounded up to 4 steps and 9 points. With a near radius, 2 steps have four points
    // each. The last point lies at minus half the angle when the near radius is 0. Intervals of 0
    // or almost 0 must give an empty mesh instead of endless steps.
    const struct {
        CircularSectorMeshRenderer::CollisionType type;
        float degree, interval, near;
        std::size_t points;
        float lastYaw, up;
    } cases[] = {{Circular, 180, 10, 0, 37, -90, 1}, {Circular, 100, 30, 0, 9, -50, 1},
        {Circular, -90, 10, 0, 19, 45, 1}, {Circular, 90, 45, 1, 8, 0, 1}, {Circular, 90, 0, 0, 0},
        {Circular, 90, 1e-9f, 0, 0}, {Box, 0, 0, 1, 4, -45, -1}};
    auto& sector = scene.Create("sector").Add<CircularSectorMeshRenderer>();
    sector.m_Radius = 5;
    sector.m_BoxWidth = 10;
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        sector.m_CollisionType = one.type;
        sector.m_Degree = one.degree;
        sector.m_IntervalDegree = one.interval;
        sector.m_NearRadius = one.near;
        Frames();
        const Mesh& mesh = *sector.GetMeshRenderer().mesh;
        ASSERT_EQ(mesh.points.size(), one.points);
        // An empty mesh has no last point to compare.
        if (one.points == 0) continue;
        EXPECT_NEAR(YawOf(mesh.points.back()), one.lastYaw, 0.01f);
        EXPECT_NEAR(mesh.normals.back().y, one.up, 0.01f);
    }
    // The reference becomes empty when the object is destroyed, so it can be tested afterwards,
    // unlike `sector`.
    const Ref<SceneObject> shown = &sector.object;
    sector.m_TargetTransform = &camera.transform;
    sector.m_IsAutoDestroy = true;
    camera.transform.SetPosition({3, 0, 0});
    Frames();
    EXPECT_EQ(shown->transform.Position(), Vec3(3, 0.5f, 0));
    // With m_IsAutoDestroy set, the sector must disappear once its target is inactive.
    camera.object.SetActive(false);
    Frames();
    EXPECT_FALSE(shown);
}

TEST_F(Rendering, AnObjectIsLitByTheFirstTwoOfItsLampsThatExist)
{
    // The manager searches for targets below its parent, so the wall is put under the camera as
    // well.
    auto& manager = scene.Create("lamps", &camera.transform).Add<PointLightManager>();
    for (const float x : {1.0f, 2.0f, 3.0f})
        scene.Create("lamp", &manager.transform).Add<PointLight>().transform.SetPosition({x, 0, 0});
    auto& wall = AddQuad(Vec3(0), 1, {});
    wall.transform.SetParent(&camera.transform);
    // There are three lamps, so -1 and 7 are skipped. Lamps 2 and 0 fill the two slots, with x = 3
    // and x = 1, and lamp 1 is left out.
    wall.object.Add<PointLightTarget>().PointLightIndex = std::vector{-1, 2, 7, 0, 1};
    manager.Initialize();
    Frames();
    EXPECT_EQ(wall.Used(0)->Get<Vec4>(Property("_PointLight1_XYZ_R")), Vec4(3, 0, 0, 5));
    EXPECT_EQ(wall.Used(0)->Get<Vec4>(Property("_PointLight2_XYZ_R")), Vec4(1, 0, 0, 5));
    // The intensity flickers between 3.2 and 3.3, so the tolerance around 3.25 accepts whatever
    // moment the frame hits.
    EXPECT_NEAR(wall.Used(0)->Get<Vec4>(Property("_PointLight2_RGB")).r, 3.25f, 0.051f);
}

TEST_F(Rendering, TheMapsLightCrossesTheSkyOnceByDayAndOnceByNightAndFadesAtBothEnds)
{
    // Day lasts 900 minutes, from 240 to 1140, and night the other 540. Midnight is 300 minutes
    // into the night, hence 300 / 540.
    for (const auto& [minute, rate] : {std::pair{240.f, 0.f}, {1140.f, 1.f}, {1141.f, 1.f / 540}, {0.f, 300.f / 540}})
        EXPECT_FLOAT_EQ(LightController::TimeRateAt(minute), rate);
    for (const auto& [degree, power] : {std::pair{25.f, 0.f}, {30.f, 0.4f}, {90.f, 1.f}, {150.f, 0.4f}})
        EXPECT_FLOAT_EQ(LightController::GetBlendRate(degree), power);
    auto& sun = scene.Create("sun").Add<LightController>();
    sun.EnableLightControl = true;
    Frames(30);
    // The light crosses 130 degrees starting at 25, so the midnight rate gives about 97.2 degrees.
    EXPECT_LT(AngleBetween(sun.transform.Rotation(), Turn({300.f / 540 * 130 + 25, 80, 0})), 0.1f);
}

TEST_F(Rendering, DigitsAreLaidOutSideBySideAndALineBetweenWidgetsReachesItsTarget)
{
    // The types must be registered before Make can create them by name.
    RegisterComponent<UVTileModel>();
    RegisterUI();
    auto& number =
        *Make(R"({ "components": [ { "type": "UVTileNumber", "UVTileTemplate": "#tile", "NumberRoot": "#tiles" } ],
        "children": [ { "id": "tiles" }, { "id": "tile", "components": [ { "type": "UVTileView" }, { "type": "UVTileModel", "tileData": [
            { "TileName": "1", "TextureRect": [0, 0, 10, 16] }, { "TileName": "2", "TextureRect": [10, 0, 12, 16] } ] } ] } ] })")
             .Get<UVTileNumber>();
    number.SetNumber("2222");
    // Fewer digits than before, so that a leftover fourth tile would be noticed.
    number.SetNumber("122");
    std::vector<float> places;
    for (const UVTileModel* tile : Find("tiles").Below<UVTileModel>())
        places.push_back(tile->transform.LocalPosition().x);
    // The widths 10, 12 and 12 add up to 34, so the first digit is at 17. Each next one is moved
    // by the width of the digit before it: 17 - 10 = 7 and 7 - 12 = -5.
    EXPECT_EQ(places, (std::vector<float>{17, 7, -5}));

    Make(
        R"({ "children": [ { "id": "line", "components": [ { "type": "UISprite" }, { "type": "RelationLine", "lineSprite": "#line" } ] } ] })");
    camera.transform.SetPosition({3, -4, 0});
    Get<RelationLine>("line").Setup(&camera.transform, true);
    // The way to (3, -4) has a length of 5, and divided by it gives the direction (0.6, -0.8).
    EXPECT_EQ(Get<UISprite>("line").Height(), 5);
    EXPECT_TRUE(Near(Find("line").transform.Up(), {0.6f, -0.8f, 0}));
}

} // namespace
} // namespace yondel
