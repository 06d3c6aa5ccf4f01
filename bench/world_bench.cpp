// A crowded field: 60 animated characters of 60 bones and three parts among 1,000 map objects, all in sight. Measures a
// frame without the graphics driver's work, and with it. Also measures a ray among 1,000 colliders, against the same
// ray in a bare world of the physics library.
#include "allocations.h"
#include "core/game_shaders.h"
#include "engine/animation/animation_player.h"
#include "engine/camera.h"
#include "engine/graphics/drawing.h"
#include "engine/graphics/recording_graphics.h"
#include "engine/physics/bullet.h"
#include "engine/world/renderer.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace engine {
namespace {

constexpr int characters = 60, bones = 60, mapObjects = 1000;

// Rows of 32, 3 units apart: index 33 gives (-45, 0, 3), and 1,000 objects fill 31 rows and 8
// places of another.
Vec3 InGrid(int index) { return Vec3(index % 32 - 16, 0, index / 32) * 3.0f; }

/// Five limbs of twelve bones.
std::string PathOf(int bone) { return (bone % 12 == 0 ? "" : PathOf(bone - 1) + "/") + "Bone" + std::to_string(bone); }

/// A clip that turns every bone, with 30 keys a second.
std::shared_ptr<AnimationClip> MakeClip()
{
    auto clip = std::make_shared<AnimationClip>();
    clip->length = 1;
    clip->wrap = Wrap::Loop;
    for (int bone = 0; bone < bones; ++bone) {
        // The channel names its bone by path, so PathOf has to match the hierarchy that Crowd
        // builds: Bone13 is at "Bone12/Bone13". There is one curve for each part of the
        // quaternion.
        auto& curves = clip->channels.emplace_back(PathOf(bone), "turn", std::vector<Curve>(4)).curves;
        for (int key = 0; key <= 30; ++key) {
            const Quat turn = Turn(Vec3(key, bone, 0));
            for (int part = 0; part < 4; ++part)
                curves[part].keys.push_back({static_cast<float>(key) / 30, turn[part]});
        }
    }
    return clip;
}

void Crowd(Scene& scene)
{
    yondel::RegisterGameShaders();
    scene.Create("camera").Add<Camera>().transform.SetPosition({0, 10, -110});
    const auto stone = std::make_shared<Material>(yondel::GameShader::map);
    for (int i = 0; i < mapObjects; ++i) {
        auto& renderer = scene.Create("object").Add<MeshRenderer>();
        renderer.transform.SetPosition(InGrid(i));
        renderer.mesh = Mesh::Cube();
        renderer.SetShared({stone});
    }
    const auto clip = MakeClip();
    // A copy, because the bind poses and weights must not end up in the cube of the map objects.
    const auto skin = std::make_shared<Mesh>(*Mesh::Cube());
    // One identity pose for each of the 60 bones in renderer.bones, and then one weight entry for
    // each vertex.
    skin->bindPoses.assign(bones, Mat4(1));
    skin->weights.resize(skin->points.size());
    for (int i = 0; i < characters; ++i) {
        SceneObject& character = scene.Create("character");
        character.transform.SetPosition(InGrid(i));
        std::vector<Ref<Transform>> skeleton;
        // Each bone hangs below the one before, except at multiples of 12, where a new limb starts
        // at the character: the parent of Bone13 is Bone12, but that of Bone12 is the character.
        for (int bone = 0; bone < bones; ++bone)
            skeleton.emplace_back(
                &scene.Create("Bone" + std::to_string(bone), bone % 12 ? skeleton.back().Get() : &character.transform)
                    .transform);
        for (int part = 0; part < 3; ++part) {
            auto& renderer = scene.Create("part", &character.transform).Add<SkinnedMeshRenderer>();
            renderer.mesh = skin;
            renderer.bones = skeleton;
            // A material for each part, 180 in all, while the map objects share one.
            renderer.SetOwn({std::make_shared<Material>(yondel::GameShader::chara)});
        }
        auto& player = character.Add<AnimationPlayer>();
        player.onlyWhenSeen = true;
        player.Add(clip, "run");
        player.Play("run");
        // Spreads the characters over the one second of the clip: number 15 starts at 0.25 s, so
        // they do not all read the same keys.
        player.State("run")->time = static_cast<float>(i) / characters;
    }
}

/// A device that draws nothing. It only keeps how many meshes it was last told to draw.
class Counting final : public Graphics, public Display {
public:
    std::size_t drawn = 0;
    void DrawMeshes(Texture&, const WorldView&, std::span<const MeshDraw> draws) override { drawn = draws.size(); }

    std::shared_ptr<Texture> Screen() override { return screen; }
    // The one 16 by 9 texture serves for every target, whatever size is asked for.
    std::shared_ptr<Texture> Target(int, int, int, bool) override { return screen; }
    bool Supports(const Shader&) override { return true; }
    void ClearPart(Texture&, Vec4, std::optional<Color>) override {}
    void Draw(Texture&, const Rect&, std::span<const Layer>) override {}
    void Blit(const Texture*, Texture*, const Material*, int, std::span<const Vec2>) override {}
    void Place(const Texture&, Texture&, Vec4, bool) override {}
    Image Pixels(const Texture&) override { return {}; }
    Graphics& Device() override { return *this; }
    std::vector<RawEvent> Events() override { return {}; }
    void Show() override {}
    void BeginText(const Rect&) override {}
    void EndText() override {}
    bool KeyboardVisible() const override { return false; }

private:
    const std::shared_ptr<Texture> screen = Texture::NewTarget(16, 9, 24);
};

void RunFrames(benchmark::State& state, Display& display)
{
    // Declared in here, so that the scene is gone before the caller's display is.
    Scene scene;
    Crowd(scene);
    scene.Service<Drawing>().SetDisplay(&display);
    // Lets one-time work pass before the count and the clock start.
    scene.Frames(40);
    const std::size_t before = allocations;
    for (auto _ : state) scene.Frames(1);
    // The average for one frame: 3,000 allocations in 1,000 iterations show as 3.
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
}

void CrowdedFrame(benchmark::State& state)
{
    Counting device;
    RunFrames(state, device);
    state.counters["draws"] = static_cast<double>(device.drawn);
}
BENCHMARK(CrowdedFrame)->Unit(benchmark::kMillisecond);

/// No pixel is filled, but a software driver still transforms every vertex on this thread.
void CrowdedFrameWithTheDriver(benchmark::State& state)
{
    // Comes first, since the GL call below needs the context that the display brings.
    const auto display = OpenPicture(16, 9);
    glEnable(GL_RASTERIZER_DISCARD);
    RunFrames(state, *display);
}
BENCHMARK(CrowdedFrameWithTheDriver)->Unit(benchmark::kMillisecond);

// With boxes one unit wide, the ray stays above their tops until 11/12 of its way, where its
// height falls to 0.5, and then hits the one at (9, 0, 57). So it passes over many boxes first.
constexpr Vec3 rayFrom{-50, 6, -5}, rayTo{12, 0, 60};

void RayAmongColliders(benchmark::State& state)
{
    Scene scene;
    for (int i = 0; i < mapObjects; ++i) {
        SceneObject& object = scene.Create("box");
        object.transform.SetPosition(InGrid(i));
        object.Add<BoxCollider>();
    }
    const Physics& physics = PhysicsOf(scene);
    // A ray that misses would measure something else, so the benchmark ends with an error instead,
    // and the loop below runs no iteration.
    if (!physics.Line(rayFrom, rayTo)) state.SkipWithError("the ray hits nothing");
    for (auto _ : state) benchmark::DoNotOptimize(physics.Line(rayFrom, rayTo));
}
BENCHMARK(RayAmongColliders);

void RayInABareWorld(benchmark::State& state)
{
    // Half extents, so the box is one unit wide.
    btBoxShape box({0.5f, 0.5f, 0.5f});
    // Made at full size, since the world keeps pointers to the objects, which a growing vector
    // would move.
    std::vector<btCollisionObject> objects(mapObjects);
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher(&configuration);
    btDbvtBroadphase broadphase;
    // Keeps pointers to the three objects above, so it comes after them and is destroyed first.
    btCollisionWorld world(&dispatcher, &broadphase, &configuration);
    for (int i = 0; i < mapObjects; ++i) {
        objects[i].setCollisionShape(&box);
        objects[i].setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(InGrid(i))));
        world.addCollisionObject(&objects[i]);
    }
    for (auto _ : state) {
        // A new callback for each ray: it remembers the closest hit so far, and a used one would
        // turn down anything that is not closer.
        btCollisionWorld::ClosestRayResultCallback hit(ToBullet(rayFrom), ToBullet(rayTo));
        world.rayTest(ToBullet(rayFrom), ToBullet(rayTo), hit);
        benchmark::DoNotOptimize(hit);
    }
}
BENCHMARK(RayInABareWorld);

} // namespace
} // namespace engine

BENCHMARK_MAIN();
