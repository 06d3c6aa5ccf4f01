/*
 * Checks the glow and the flash clip in small scenes that are advanced frame by frame. The first
 * test follows the pulse at its two extremes and compares the renderer's material with the shared
 * one. The second replaces the asset source with one that knows two clips and runs a table of
 * model names against it.
 */
#include "battle/objects/monster_animations.h"
#include "core/scope_exit.h"

#include "engine/animation/animation_player.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(MonsterAnimationsTest, GlowPulsesWithoutChangingTheSharedMaterial)
{
    Scene scene;
    SceneObject& body = scene.Create("body");
    const auto skin = std::make_shared<Material>();
    auto& renderer = body.Add<MeshRenderer>();
    renderer.SetShared({skin});
    auto& glow = body.Add<MonsterAdditiveAnimControl>();
    glow.value = 0.5f;
    scene.Frames(1, 0.1f);
    // A value of 0.5 without pulsing writes nothing, so the property is still absent.
    EXPECT_FALSE(renderer.Used(0)->Has(Property("_Add")));

    glow.pulses = true;
    glow.speed = 2;
    // Together with the first frame this makes 1.0 seconds, the top of the sine; 20 more frames
    // lead to 3.0 seconds, the bottom.
    scene.Frames(9, 0.1f);
    EXPECT_NEAR(renderer.Used(0)->GetColor(Property("_Add")).a, 1, 0.02f);
    scene.Frames(20, 0.1f);
    EXPECT_NEAR(renderer.Used(0)->GetColor(Property("_Add")).a, -1, 0.02f);
    EXPECT_FALSE(skin->Has(Property("_Add")));
}

TEST(MonsterAnimationsTest, AMonstersSecondClipMatchesItsFirstOneOrIsTheMonstersCommonClip)
{
    // Resets the asset source even if the test leaves early, so that other tests don't load
    // through this lambda.
    const ScopeExit restore([] { SetAssetSource({}); });
    SetAssetSource([](const std::string& path) -> std::shared_ptr<Asset> {
        const bool exists = path == "Chara/200/0001/flashanim/idle_fb.anim" ||
                            path == "Chara/200/0001/flashanim/CA_200_0001_99999_fb.anim";
        return exists ? AnimationClip::Parse(R"({"length": 5})", path) : nullptr;
    });
    const struct {
        // An empty `played` means that no player may be added to the box.
        std::string name, first, played;
    } cases[] = {{"CM_200_0001", "idle", "idle_fb"}, {"CM_200_0001", "run", "CA_200_0001_99999_fb"},
        {"CM_200_0002", "idle", ""}, {"Mob", "idle", ""}};
    for (const auto& [name, first, played] : cases) {
        Scene scene;
        SceneObject &model = scene.Create(name), &box = scene.Create("RootBox");
        box.transform.SetParent(&model.transform);
        model.Add<AnimationPlayer>().first = first;
        model.Add<MonsterCallFlashBlend>();
        scene.Frames(2, 0.1f);
        const auto* player = box.Get<AnimationPlayer>();
        EXPECT_TRUE(played.empty() ? !player : player && player->Playing(played)) << name << ' ' << first;
    }
}

} // namespace
} // namespace yondel
