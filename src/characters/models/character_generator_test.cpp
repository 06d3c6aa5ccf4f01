/*
 * Tests Generate on single-colour quads in a small scene. The fixture supplies the scene, the base
 * model and Add, which makes the renderers of the base and the parts alike. One test merges two
 * parts and looks at the mesh, bones and atlas; the other checks that a refused call leaves the
 * base as it was.
 */
#include "characters/models/character_generator.h"

#include "engine/graphics/image.h"
#include "engine/graphics/material.h"
#include "engine/graphics/mesh.h"
#include "engine/graphics/texture.h"
#include "engine/scene.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct CharacterGeneratorTest : testing::Test {
    /// A quad of one colour that follows the first of its bones.
    SceneObject& Add(SceneObject* model, const char* name, std::vector<const char*> bones, Color color = {})
    {
        SceneObject& object = scene.Create(name, model ? &model->transform : nullptr);
        auto& renderer = object.Add<SkinnedMeshRenderer>();
        // Each object gets its own copy of the quad, as weights are written into it.
        renderer.mesh = std::make_shared<Mesh>(*Mesh::Quad());
        renderer.mesh->weights.resize(renderer.mesh->points.size());
        for (const char* bone : bones) renderer.bones.emplace_back(&scene.Create(bone).transform);
        renderer.SetShared({std::make_shared<Material>()});
        renderer.shared[0]->SetMainTexture(std::make_shared<Texture>(Image(2, 2, color)));
        return object;
    }
    // Declared before `base`, whose initializer creates an object in it.
    Scene scene;
    SceneObject& base = scene.Create("CP_002_0000");
};

TEST_F(CharacterGeneratorTest, CombinesPartsIntoOneMeshWithOneAtlas)
{
    Add(&base, "CM_x_01", {"Hips", "Head"});
    Add(&base, "CM_07", {"Hand"});
    const Color red{1, 0, 0}, blue{0, 0, 1};
    // The list holds a null and a body that no renderer asks for, and has the weapon before the
    // body.
    ASSERT_TRUE(CharacterGenerator::Generate(base,
        {&Add(nullptr, "CM_x_02_y_z", {"Hips"}), nullptr, &Add(nullptr, "CM_07_x_y", {"Hand"}, blue),
            &Add(nullptr, "CM_x_01_y_z", {"Head"}, red)},
        true));
    scene.Frames(1);
    EXPECT_EQ(base.transform.Count(), 0);
    const auto& renderer = *base.Get<SkinnedMeshRenderer>();
    const Mesh& mesh = *renderer.mesh;
    EXPECT_EQ(mesh.Fault(), "");
    ASSERT_EQ(mesh.points.size(), 8u);
    const auto atlas = renderer.Used(0)->MainTexture();
    // Vertices 0 to 3 are the body's and 4 to 7 the weapon's: the order of the base's renderers,
    // not of the list.
    for (const auto& [first, bone, channel] : {std::tuple(0u, "Head", 0), std::tuple(4u, "Hand", 2)}) {
        EXPECT_EQ(renderer.bones[mesh.weights[first].bones[0]]->object.name, bone);
        Vec2 middle(0);
        // Adding the four corners times 256 gives their mean times 1024, a pixel in an atlas 1024
        // wide: u of 0, 0, 0.5 and 0.5 gives 256.
        for (unsigned i = 0; i < 4; ++i) middle += mesh.texturePlaces[first + i] * 256.0f;
        const auto pixel = atlas->Pixels().subspan((int(middle.y) * 1024 + int(middle.x)) * 4, 3);
        EXPECT_EQ(pixel[channel], 255);
        EXPECT_EQ(pixel[1], 0);
    }
}

TEST_F(CharacterGeneratorTest, RejectsPartsWithUnknownBones)
{
    Add(&base, "CM_x_01", {"Hips"});
    EXPECT_FALSE(CharacterGenerator::Generate(base, {&Add(nullptr, "CM_x_01_y_z", {"Tail"})}, false));
    // A frame passes first, so that a removal put off until then would show.
    scene.Frames(1);
    EXPECT_EQ(base.transform.Count(), 1);
    EXPECT_FALSE(base.Get<SkinnedMeshRenderer>());
}

} // namespace
} // namespace yondel
