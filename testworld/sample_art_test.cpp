/*
 * Draws the sample content and checks the pictures, and also tests its collision, navigation,
 * shaders and the handling of a damaged model. The fixture reads assets through a cache, places
 * them in one scene with one camera, takes a picture with Look and picks single pixels from it
 * with Seen. Comparing two pictures works only while the camera stands at the same place for both.
 * The last test does without the fixture and loads packed content through a ContentStage instead.
 */
#include "client/components.h"
#include "core/game_shaders.h"
#include "core/names.h"
#include "engine/animation/animation_player.h"
#include "engine/asset_file.h"
#include "engine/camera.h"
#include "engine/data_asset.h"
#include "engine/graphics/display.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/graphics.h"
#include "engine/graphics/quality.h"
#include "engine/graphics/shader.h"
#include "engine/log.h"
#include "engine/physics/mover.h"
#include "engine/platform/files.h"
#include "engine/text.h"
#include "engine/world/light.h"
#include "engine/world/navigation.h"
#include "engine/world/renderer.h"
#include "resources/bundles/content_packer.h"
#include "resources/testing/content_stage.h"

#include <gtest/gtest.h>

#include <atomic>
#include <sstream>

namespace yondel {
namespace {

using namespace engine;

/// Tests the small world's area and models with the engine alone, without the game's loaders.
class SampleArt : public testing::Test {
protected:
    // The asset source has to be set before the sky is loaded, so that assets which the material
    // names can be found through it. The components are registered before any template is made
    // into an object.
    SampleArt()
    {
        RegisterComponents();
        quality = {};
        SetAssetSource([this](const std::string& path) { return Load<Asset>(path); });
        RenderSettings::Current() = {.fog = true,
            .fogColor = {0.8f, 0.89f, 0.96f},
            .fogStart = 25,
            .fogEnd = 210,
            .ambient = {0.58f, 0.6f, 0.68f},
            .sky = Load<Material>("world/field/sample/sky/sky.mat")};
    }
    // The source holds a pointer to this fixture and the render settings are shared by all tests,
    // so both are reset before the fixture goes.
    ~SampleArt() override
    {
        SetAssetSource({});
        RenderSettings::Current() = {};
    }

    template <class T> std::shared_ptr<T> Load(const std::string& path)
    {
        // Loading may come back here through the asset source for assets that this one names. The
        // reference stays valid meanwhile, because inserting into a std::map does not move its
        // entries.
        auto& asset = assets[path];
        if (!asset)
            asset = ReadAssetFile(
                path, ReadFile("testworld/content/" + path).value(), [](auto& named) { return LoadAsset(named); });
        return AssetAs<T>(asset);
    }

    void BuildArea()
    {
        // With spaces for commas, a line such as "world/a.prefab,1,0,2,0,90,0,1,1,1" can be read
        // by >> as a path, position, angles and scale. Paths must therefore contain neither spaces
        // nor commas, and the first value that cannot be read ends the loop.
        std::istringstream lines(Replace(Load<TextAsset>("world/field/sample/art.txt")->text, ",", " "));
        std::string path;
        for (Vec3 at, turn, size;
            lines >> path >> at.x >> at.y >> at.z >> turn.x >> turn.y >> turn.z >> size.x >> size.y >> size.z;) {
            // Drops whatever precedes "world/", so "x/world/a.prefab" becomes "world/a.prefab". A
            // path without it throws, as substr then starts at npos.
            Transform& made = scene.Make(*Load<ObjectTemplate>(path.substr(path.find("world/")))).transform;
            made.SetPosition(at);
            made.SetAngles(turn);
            made.SetLocalScale(size);
            // skips the rest of the line: times and point lights
            lines.ignore(std::numeric_limits<std::streamsize>::max(), '\n');
        }
    }

    /// Places a base model with its parts, in the middle of a clip.
    SceneObject& Stand(Vec3 place, float yaw, const std::string& clip, const std::vector<std::string>& models)
    {
        SceneObject& base = scene.Make(*Load<ObjectTemplate>("Chara/" + models[0] + ".prefab"));
        base.transform.SetPosition(place);
        base.transform.SetAngles({0, yaw, 0});
        // The clip moves the bones of the base only. Each part gives up its own bones for these,
        // which works only if its mesh counts them in the same order; the check below covers just
        // their number.
        const auto& skeleton = *base.FirstBelow<SkinnedMeshRenderer>();
        for (const std::string& part : std::span(models).subspan(1)) {
            auto& skin = *scene.Make(*Load<ObjectTemplate>("Chara/" + part + ".prefab"), &base.transform)
                              .FirstBelow<SkinnedMeshRenderer>();
            EXPECT_EQ(skin.bones.size(), skeleton.bones.size()) << part;
            skin.bones = skeleton.bones;
            skin.rootBone = skeleton.rootBone;
        }
        auto& player = base.Add<AnimationPlayer>();
        player.Add(Load<AnimationClip>("Chara/" + clip + ".anim"), "clip");
        player.Play("clip");
        // A clip of 2 seconds is shown at 0.4. Sample applies that pose at once, without a frame
        // having to pass.
        player.State("clip")->time = player.State("clip")->Length() * 0.2f;
        player.Sample();
        return base;
    }

    // Builds the paths from padded numbers. Gender 2 with hair 1 and motion 50 gives the clip
    // "000/002/0000/anim/CA_002_0000_00050" and the hair
    // "000/002/0000/11/prefab/CP_002_0000_11_001_00".
    SceneObject& Avatar(Vec3 place, float yaw, int gender, int face, int hair, int motion)
    {
        const std::string folder = Format("000/{0:d3}/0000/", gender);
        const auto part = [&](int kind, int number) {
            return folder + Format("{1:d2}/prefab/CP_{0:d3}_0000_{1:d2}_{2:d3}_00", gender, kind, number);
        };
        return Stand(place, yaw, folder + Format("anim/CA_{0:d3}_0000_{1:d5}", gender, motion),
            {folder + Format("prefab/CP_{0:d3}_0000", gender), part(1, 1), part(10, face), part(11, hair)});
    }

    /// Draws the area; with PICTURES=FOLDER the picture is saved there.
    Image Look(const std::string& name, Vec3 from, Vec3 at)
    {
        camera.transform.SetPosition(from);
        camera.transform.LookAt(at);
        Image picture = scene.Service<Drawing>().TakePicture({});
        if (const char* folder = std::getenv("PICTURES")) SavePng(picture, folder + ("/" + name) + ".png");
        return picture;
    }

    // Projects with the camera as it stands now, so call this before another Look moves it away
    // from where the picture was taken.
    Color Seen(const Image& picture, Vec3 place) const
    {
        const glm::ivec2 pixel = camera.ToScreen(place);
        return picture.At(pixel.x, pixel.y);
    }

    std::map<std::string, std::shared_ptr<Asset>> assets;
    Scene scene;
    // Refers into the scene, which must therefore be declared first.
    Camera& camera = scene.Create("camera").Add<Camera>();
};

TEST_F(SampleArt, SkyGrassAndAllFourKindsOfCharactersAreVisible)
{
    BuildArea();
    const Vec3 from{1.5f, 2.3f, -7.5f}, at{0, 1.7f, 0};
    // Taken before any figure stands there, as the background that the second picture is compared
    // with.
    const Image empty = Look("sample_area", from, at);
    const Color sky = Seen(empty, {0, 24, 70}), grass = Seen(empty, {-4, 0, 5});
    EXPECT_GT(sky.b, std::max(sky.g, 0.8f));
    EXPECT_GT(grass.g, std::max(grass.r, grass.b) + 0.1f);

    const SceneObject* figures[] = {&Avatar({0.4f, 0, -2}, 140, 2, 1, 1, 50),
        &Stand({-1.9f, 0, -0.8f}, 150, "400/0001/anim/CA_400_0001_00010", {"400/0001/prefab/CP_400_0001_00"}),
        &Stand({3, 0, -0.5f}, 215, "200/0001/anim/CA_200_0001_00050", {"200/0001/prefab/CP_200_0001_00"}),
        &Stand({-1.6f, 0, 3}, 145, "300/01/001/anim/CA_300_01_001_00050",
            {"300/01/001/prefab/CP_300_01_001_01", "300/02/001/prefab/CP_300_02_001_01",
                "300/10/001/prefab/CP_300_10_001_01"})};
    const Image picture = Look("sample_characters", from, at);
    for (const SceneObject* figure : figures) {
        // A point just above the hips lies on the body, so its pixel must change once the figure
        // is there. Each figure needs a "Root/Hips" for this.
        const Vec3 chest = figure->transform.Find("Root/Hips")->Position() + upAxis * 0.2f;
        EXPECT_NE(Seen(picture, chest), Seen(empty, chest)) << figure->name;
    }
    Look("sample_from_above", {34, 22, -36}, {0, 0, 0});
}

TEST_F(SampleArt, HairAndFacesHaveTheBonesOfTheirAvatarAndEyesCanClose)
{
    camera.fieldOfView = 20;
    Transform* first = nullptr;
    for (const int gender : {1, 2}) {
        for (int hair = 1; hair <= 5; ++hair) {
            // Hair 4, for example, stands at x = 1 with a yaw of 195 and face 1. Stand checks the
            // bones of each part on the way.
            SceneObject& avatar = Avatar(
                Vec3(hair - 3, (gender - 1) * 1.8f, 0), 135.0f + 15.0f * hair, gender, (hair - 1) % 3 + 1, hair, 0);
            if (hair == 3 && !first) first = &avatar.transform;
        }
    }
    // The avatar with hair 3 stands at x = 0 with a yaw of 180, so its face is turned to the
    // camera. The eye's place is fixed once and used for both pictures.
    const Vec3 from{0, 1.8f, -11}, at{0, 1.8f, 0},
        eye = first->Find("Root/Hips/Spine/Neck/Head")->WorldPoint({0.078f, 0.135f, 0.18f});
    const Image open = Look("sample_avatars", from, at);
    for (auto* skin : first->object.Below<SkinnedMeshRenderer>())
        skin->SetBlendShapeWeight(skin->mesh->FindBlendShape("eye"), 100);
    // A closed lid shows skin where the eye was, which makes the pixel much redder.
    EXPECT_GT(Seen(Look("sample_blinking", from, at), eye).r, Seen(open, eye).r + 0.3f);
}

TEST_F(SampleArt, TheWallStopsAWalkerAndTheNavigationMeshLeadsRoundIt)
{
    BuildArea();
    EXPECT_NEAR(PhysicsOf(scene).Ground({-22, 0, 22}, LayerUtility::MapCollision, 50).value().point.y, 4.5f, 1)
        << "the height of the hill";
    auto& walker = scene.Create("walker").Add<Mover>();
    walker.transform.SetPosition({0, 1, 8});
    // Sixty steps of 0.15 would lead from z = 8 to 17, but the wall must hold the walker near
    // 13.1. The downward part keeps it on the ground.
    for (int i = 0; i < 60; ++i) walker.Move({0, -0.1f, 0.15f});
    EXPECT_TRUE(Near(walker.transform.Position(), {0, 0.8f, 13.1f}, 0.1f));

    ASSERT_TRUE(NavigationOf(scene).Use(*Load<NavMeshData>("NavMesh/2000101.asset")));
    const std::vector<Vec3> way = NavigationOf(scene).FindWay({0, 0, 8}, {4, 0, 24});
    ASSERT_GT(way.size(), 2u);
    EXPECT_LT(HorizontalDistance(way.back(), {4, 0, 24}), 0.1f);
    // The straight line stays between x = 0 and 4, so a corner beyond 6.5 on either side proves a
    // detour.
    EXPECT_TRUE(std::ranges::any_of(way, [](Vec3 corner) { return std::fabs(corner.x) > 6.5f; }));
}

TEST_F(SampleArt, EveryShaderThatContentMayNameExistsAndIsSupported)
{
    const auto display = OpenPicture(1, 1);
    std::vector<std::string> names;
    for (const std::string_view name :
        {GameShader::map, GameShader::mapFade, GameShader::transparentEffect, GameShader::notDrawn})
        names.emplace_back(name);
    for (const std::string hair : {"", "_hair"}) {
        for (const char* look : {"", "_Transparent", "_Transparent_Cut", "_InHouse"})
            names.push_back(std::string(GameShader::chara) + hair + look);
    }
    // Find comes first, so an unknown name fails the check instead of being dereferenced.
    for (const std::string& name : names)
        EXPECT_TRUE(Shader::Find(name) && display->Device().Supports(*Shader::Find(name))) << name;
}

TEST_F(SampleArt, ObjectsThatHaveFadedOutHideNoEffectsBehindThem)
{
    const auto add = [this](Vec3 place, std::string_view shader, Color color) -> Material& {
        auto& renderer = scene.Create("thing").Add<MeshRenderer>();
        renderer.transform.SetPosition(place);
        renderer.mesh = Mesh::Quad();
        renderer.SetOwn({std::make_shared<Material>(shader)});
        renderer.Own(0).Set(Property("_Color"), color);
        return renderer.Own(0);
    };
    const std::string character = std::string(GameShader::chara) + "_Transparent";
    add({-1, 0, 4}, GameShader::mapFade, Color{}.WithAlpha(0));
    add({1, 0, 4}, character, Color{}.WithAlpha(0));
    // The later queue draws these red sprites after the faded things, whose depth would hide them
    // if it were written. The line of sight to x = 1 at z = 5 crosses z = 4 at 0.8, still within
    // the thing centred at 1.
    for (const float x : {-1.0f, 1.0f})
        add({x, 0, 5}, ShaderName::sprite, {1, 0, 0}).queue = RenderQueue::transparent + 1;
    const Image picture = Look("sample_faded", {0, 0, 0}, {0, 0, 5});
    for (const float x : {-1.0f, 1.0f}) {
        const Color seen = Seen(picture, {x, 0, 5});
        EXPECT_TRUE(seen.r > 0.9f && seen.g < 0.1f) << (x < 0 ? GameShader::mapFade : character);
    }
}

TEST(SampleModels, ATruncatedModelFileIsLoggedAndThePlaceholderStillLoads)
{
    const std::string model = "Chara/200/0001/model/CM_200_0001_00.glb";
    ContentFiles files = ReadContent("testworld/content");
    files.at(model).resize(files.at(model).size() / 2);
    const PackedContent packed = PackContent(files);
    // Packing does not notice the cut, so the damage has to show up when the model is loaded.
    EXPECT_EQ(packed.problems, std::vector<std::string>());
    ContentStage stage;
    stage.server.Publish(packed);
    ASSERT_TRUE(stage.Choose());

    std::atomic<bool> named = false;
    const int listener =
        AddLogListener([&](LogKind, std::string_view line) { named = named || line.find(model) != line.npos; });
    EXPECT_FALSE(stage.Load("Chara/200/0001/prefab/CP_200_0001_00.prefab"));
    // The listener refers to a local variable and must be gone before the test returns.
    RemoveLogListener(listener);
    EXPECT_TRUE(named);
    EXPECT_TRUE(AssetAs<ObjectTemplate>(stage.Load("Chara/shadow/100/prefab/KP_100.prefab")));
}

} // namespace
} // namespace yondel
