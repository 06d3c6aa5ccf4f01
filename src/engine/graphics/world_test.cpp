/*
 * Draws small scenes with a real graphics device and compares single pixels with colours worked
 * out by hand. The fixture opens a picture of 64 by 64 pixels, hands it to the scene's drawing
 * service and sets up one camera. A test adds objects and calls At, which runs a frame and reads
 * the pixel at a place in the world, so a change to the scene shows in the next At. The last test
 * swaps in a recording display and looks at the draw calls instead.
 */
#include "engine/camera.h"
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/quality.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/graphics/shader.h"
#include "engine/screen.h"
#include "engine/ui/ui_panel.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_texture.h"
#include "engine/world/light.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr Color black{0, 0, 0}, red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

// The tolerance of 0.03 leaves room for rounding, as 8 bits cannot store 0.5 exactly. Alpha is not
// compared.
testing::AssertionResult Like(Color seen, Color wanted)
{
    if (Near({seen.r, seen.g, seen.b}, {wanted.r, wanted.g, wanted.b}, 0.03f)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it is " << seen.r << ", " << seen.g << ", " << seen.b;
}

/// A real graphics device, and a camera that shows -4 to 4 of the world's x and y.
class WorldPicture : public testing::Test {
protected:
    WorldPicture()
    {
        SetScreenSize({64, 64});
        drawing.SetDisplay(display.get());
    }
    // The screen size, the render settings and the quality are shared by the whole process, so
    // they are put back for the next test.
    ~WorldPicture() override
    {
        SetScreenSize(screenBefore);
        RenderSettings::Current() = {};
        quality = {};
    }
    Camera& AddCamera()
    {
        auto& made = scene.Create("camera").Add<Camera>();
        made.orthographic = true;
        made.orthographicSize = 4;
        return made;
    }
    template <class T = MeshRenderer> T& Add(Vec3 place, Color color, std::string_view shader = ShaderName::unlit)
    {
        auto& renderer = scene.Create("thing").Add<T>();
        renderer.transform.SetPosition(place);
        // Line renderers have no mesh, so they skip this and bring their own points.
        if constexpr (requires { renderer.mesh; }) renderer.mesh = Mesh::Quad();
        renderer.SetOwn({std::make_shared<Material>(shader)});
        renderer.Own(0).Set(Property("_Color"), color);
        return renderer;
    }
    Color At(float x, float y)
    {
        scene.Frames(1);
        // The camera shows 8 units on 64 pixels, 8 pixels to a unit with the origin at 32. At(2,
        // 1) reads pixel (48, 40).
        return drawing.Capture().At(static_cast<int>(32 + x * 8), static_cast<int>(32 + y * 8));
    }

    // The order of these members matters: the old screen size is read before the constructor's
    // body changes it, the device needs the display, and the scene is destroyed before the display
    // that it draws on.
    const Vec2 screenBefore = ScreenSize();
    std::unique_ptr<Display> display = OpenPicture(64, 64);
    Graphics& device = display->Device();
    Scene scene;
    Drawing& drawing = scene.Service<Drawing>();
    Camera& camera = AddCamera();
};

TEST_F(WorldPicture, NearObjectsHideFarOnesAndTransparentOnesAreDrawnBackToFront)
{
    // Added nearest first, so that the order of creation would give a wrong result. Red hides what
    // lies behind it, green over it gives (0.5, 0.5, 0), and blue over that gives (0.25, 0.25,
    // 0.5).
    Add({2, 1, 3}, blue.WithAlpha(0.5f), ShaderName::sprite);
    Add({2, 1, 4}, green.WithAlpha(0.5f), ShaderName::sprite);
    Add({2, 1, 5}, red);
    Add({2, 1, 6}, Color{});
    Add({2, 1, 7}, Color{}, ShaderName::additive);
    EXPECT_TRUE(Like(At(2, 1), {0.25f, 0.25f, 0.5f}));

    auto& other = Add({-2, 0, 5}, red);
    // A negative scale reverses the winding of the triangles, which would make the front look like
    // the back if culling ignored it.
    other.transform.SetLocalScale({-1, 1, 1});
    EXPECT_TRUE(Like(At(-2, 0), red)) << "a mirrored mesh still shows its front";
    other.transform.SetAngles({0, 180, 0});
    EXPECT_TRUE(Like(At(-2, 0), black)) << "the back of a mesh is not drawn";
    camera.invertCulling = true;
    EXPECT_TRUE(Like(At(-2, 0), red));
    // Clears the bit of layer 0, where the object is.
    camera.layers = ~1u;
    EXPECT_TRUE(Like(At(-2, 0), black));
}

TEST_F(WorldPicture, LitObjectsShowTheColoursOfSunAmbientLightAndFog)
{
    Add({0, 0, 10}, Color{}, "a shader that nobody has");
    auto& sun = scene.Create("sun").Add<Light>();
    sun.color = red;
    sun.transform.SetAngles({60, 0, 0});
    RenderSettings& settings = RenderSettings::Current();
    settings.ambient = {0, 0.4f, 0};
    // The sun is tilted by 60 degrees against the quad's normal, so cos 60 = 0.5 of its red
    // arrives. Ambient light adds 0.4 green.
    EXPECT_TRUE(Like(At(0, 0), {0.5f, 0.4f, 0}));
    settings.fog = true;
    settings.fogColor = blue;
    settings.fogEnd = 20;
    // At distance 10 of 20 the fog covers half: the colour above is halved and 0.5 blue is added.
    EXPECT_TRUE(Like(At(0, 0), {0.25f, 0.2f, 0.5f}));
}

TEST_F(WorldPicture, ASkinnedMeshFollowsItsBonesAndBlendShapesEvenIfABoneIsDestroyed)
{
    auto& skin = Add<SkinnedMeshRenderer>({0, 0, 5}, red);
    // A copy, because the test changes the mesh and Mesh::Quad() is used elsewhere too.
    skin.mesh = std::make_shared<Mesh>(*Mesh::Quad());
    skin.mesh->bindPoses.assign(2, Mat4(1));
    skin.mesh->weights.assign(4, {{0, 1}, {0.5f, 0.5f, 0, 0}});
    skin.mesh->blendShapes = {{"raised", std::vector(4, Vec3(0, 4, 0))}};
    Transform &first = scene.Create("first").transform, &second = scene.Create("second").transform;
    skin.bones = std::vector<Ref<Transform>>{&first, &second};
    first.SetPosition({1, 0, 5});
    second.SetPosition({3, 0, 5});
    // Each corner follows both bones by half, so the quad is centred at 0.5 * 1 + 0.5 * 3 = 2.
    EXPECT_TRUE(Like(At(2, 0), red));
    // Weights are percentages: 50 of a shape that raises by 4 lifts the quad by 2.
    skin.SetBlendShapeWeight(0, 50);
    EXPECT_TRUE(Like(At(2, 2), red));
    EXPECT_TRUE(Like(At(2, 0), black));
    scene.DestroyNow(&second.object);
    // The half of the lost bone adds nothing to x, which leaves 0.5 * 1 = 0.5.
    EXPECT_TRUE(Like(At(0.5f, 2), red));

    // The quad has 4 vertices, so index 99 points outside of them.
    skin.mesh->corners.back() = 99;
    skin.mesh->Changed();
    EXPECT_TRUE(Like(At(0.5f, 2), black)) << "a mesh that is not sound is left out";
}

TEST_F(WorldPicture, DrawsLinesFacingTheCameraAndMeshInstancesAtTheirPositions)
{
    auto& line = Add<LineRenderer>({}, red);
    line.points = {{-3, 2, 5}, {3, 2, 9}};
    const Material plain(ShaderName::unlit);
    // The fourth number is the size: the blue quad reaches from x = 1 to 3 and covers 2.8, where
    // one of size 1 would end at 2.5.
    const MeshInstance copies[] = {{{-2, -2, 5, 1}, green}, {{2, -2, 5, 2}, blue}};
    camera.afterDraw.Add(camera, [&] {
        const MeshDraw draw{.mesh = Mesh::Quad().get(), .material = &plain, .instances = copies};
        device.DrawMeshes(*device.CurrentTarget(), drawing.ViewOf(camera), {&draw, 1});
    });
    EXPECT_TRUE(Like(At(0, 2.2f), red));
    EXPECT_TRUE(Like(At(-2, -2), green));
    EXPECT_TRUE(Like(At(2.8f, -2), blue));
}

class Inverting final : public ImageStep {
public:
    void OnRenderImage(const std::shared_ptr<Texture>& from, const std::shared_ptr<Texture>&) override
    {
        static const Shader& shader = Shader::Register({"Inverting",
            {{"uniform sampler2D _MainTex; void main() { result = vec4(1.0 - texture(_MainTex, uv).rgb, 1.0); }"}}});
        const Material material(shader.name);
        // Without a target the blit goes to the screen.
        object.GetScene().Service<Drawing>().Device().Blit(from.get(), nullptr, &material);
        height = from->height;
    }
    int height = 0;
};

TEST_F(WorldPicture, PostEffectsUseTheResolutionFromTheGraphicsSettings)
{
    Add({2, 2, 5}, red);
    auto& step = camera.object.Add<Inverting>();
    quality.resolution = {32, 32};
    EXPECT_TRUE(Like(At(2, 2), {0, 1, 1}));
    // The step gets the picture at the 32 lines of the quality setting, not at the 64 of the
    // screen.
    EXPECT_EQ(step.height, 32);
    step.SetEnabled(false);
    EXPECT_TRUE(Like(At(2, 2), red));
}

TEST_F(WorldPicture, BlitsCanReadTheirOwnTargetAndADepthTextureAndUseTexelOffsets)
{
    const Shader& shader = Shader::Register({"Passes", {{R"(uniform sampler2D _MainTex; uniform vec4 _MainTex_TexelSize;
             void main() { result = texture(_MainTex, uv + taps[1] * _MainTex_TexelSize.xy); })"},
                                                           {.fragment = R"(uniform sampler2D _Depth; uniform float _Far;
             void main() {
             #ifdef IN_BLUE
                 result = vec4(0.0, 0.0, DistanceOfDepth(texture(_Depth, uv).r) / _Far, 0.0);
             #endif
             })",
                                                               .blend = Blend::Add}}});
    EXPECT_TRUE(device.Supports(shader));
    EXPECT_FALSE(device.Supports(Shader::Register({"Broken", {{"void main() {"}}})));
    Add({0, 0, 5}, red);
    const auto target = device.Target(64, 64, 24, true);
    camera.SetTarget(target);
    // This call also runs the frame that fills the target and its depth, which the blits below
    // read.
    EXPECT_TRUE(Like(At(0, 0), black)) << "nothing reaches the screen";

    Material material(shader.name);
    material.SetKeyword("IN_BLUE", true);
    material.Set(Property("_Depth"), target->depth);
    material.Set(Property("_Far"), 10.0f);
    const auto picture = device.Target(64, 64);
    device.Blit(target.get(), picture.get());
    // Adds the distance as blue: 5 of 10 gives 0.5 on top of the copied red.
    device.Blit(nullptr, picture.get(), &material, 1);
    const Vec2 taps[] = {{0, 0}, {-16, 0}};
    // Reads and writes the same picture. Pixel 48 takes its colour from 48 - 16 = 32, the middle
    // of the quad.
    device.Blit(picture.get(), picture.get(), &material, 0, taps);
    EXPECT_TRUE(Like(device.Pixels(*picture).At(48, 32), {1, 0, 0.5f}));
    EXPECT_TRUE(Like(device.Pixels(*target).At(32, 32), red));
}

TEST_F(WorldPicture, AModelIsDrawnBetweenTwoPanelsOrIntoATexture)
{
    const auto addPanel = [&](int depth, Color color, Vec2 place, int size) -> UITexture& {
        auto& panel = scene.Create("panel").Add<UIPanel>();
        panel.SetDepth(depth);
        auto& area = scene.Create("area", &panel.transform).Add<UITexture>();
        area.transform.SetLocalPosition({place, 0});
        area.SetPlain(true);
        area.SetColor(color);
        area.SetSize(size, size);
        return area;
    };
    // 1080 units of the interface span the 8 units of the world, 135 to one. Blue fills the
    // screen, green covers x from 0 to 4, and the model, 4 wide, covers -2 to 2.
    const UITexture& back = addPanel(1, blue, {0, 0}, 1080);
    UITexture& front = addPanel(3, green, {270, 0}, 540);
    Add({0, 0, 5}, red).transform.SetLocalScale(Vec3(4));
    Camera& modelView = AddCamera();
    modelView.depth = -1;
    modelView.clear = CameraClear::Depth;
    modelView.overLayer = 0;
    modelView.overDepth = 2;
    EXPECT_TRUE(Like(At(-3, 0), blue));
    EXPECT_TRUE(Like(At(-1, 0), red));
    EXPECT_TRUE(Like(At(1, 0), green));

    // The model between two windows of the same depth.
    back.Panel()->SetDepth(2);
    front.Panel()->SetDepth(2);
    EXPECT_TRUE(Like(At(1, 0), red));
    // With equal depths the model lay over both panels. Tied to the back one, it goes below the
    // front one again.
    modelView.object.Add<CameraInWindow>().window = &back.Panel()->transform;
    EXPECT_TRUE(Like(At(-1, 0), red));
    EXPECT_TRUE(Like(At(1, 0), green));

    modelView.clear = CameraClear::Color;
    modelView.SetTarget(Texture::NewTarget(32, 32));
    // The front panel now shows the camera's 8 units on a width of 4, so the model shrinks to x
    // from 1 to 3, and 3.6 shows the background.
    front.SetTexture(modelView.target);
    front.SetColor({});
    EXPECT_TRUE(Like(At(-1, 0), blue));
    EXPECT_TRUE(Like(At(2, 0), red));
    EXPECT_TRUE(Like(At(3.6f, 0), black));
}

TEST_F(WorldPicture, ObjectsOutOfSightAreNotDrawn)
{
    RecordingDisplay recording({64, 64});
    drawing.SetDisplay(&recording);
    camera.orthographic = false;
    camera.farPlane = 2000;
    camera.layerDistances[3] = 20;
    // One lies behind the camera, one far to the side and one beyond the far plane of 2000. The
    // next two are past their layer's limit of 20 and disabled, so just the one at 1500 remains.
    for (const Vec3 place : {Vec3(0, 0, -5), Vec3(30, 0, 10), Vec3(0, 0, 2100)}) Add(place, red);
    Add({0, 0, 30}, red).object.layer = 3;
    Add({0, 0, 30}, red).SetEnabled(false);
    const auto& seen = Add({0, 0, 1500}, red);
    scene.Frames(1);
    const auto& calls = static_cast<RecordingGraphics&>(recording.Device()).calls;
    const auto call = std::ranges::find(calls, RecordingGraphics::Call::Kind::Meshes, &RecordingGraphics::Call::kind);
    ASSERT_NE(call, calls.end());
    ASSERT_EQ(call->meshes.size(), 1u);
    EXPECT_EQ(call->meshes[0].material, seen.Used(0).get());
}

} // namespace
} // namespace engine
