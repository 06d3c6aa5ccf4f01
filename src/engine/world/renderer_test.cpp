/*
 * Checks which material a renderer draws with once it has its own copy, how a material's value
 * overrides a global one, and which bounds a camera sees.
 */
#include "engine/world/renderer.h"

#include "engine/camera.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Renderer, OwnMaterialsAreCopiedOnceAndSharedOnesAffectAllRenderers)
{
    Scene scene;
    auto& first = scene.Create("first").Add<LineRenderer>();
    auto& second = scene.Create("second").Add<LineRenderer>();
    const auto material = std::make_shared<Material>("Toon");
    first.shared = second.shared = {material};
    const PropertyId power = Property("_Power");
    material->Set(power, 2.0f);
    first.Own(0).Set(power, 3.0f);
    EXPECT_EQ(&first.Own(0), &first.Own(0));
    EXPECT_EQ(first.Used(0)->Get<float>(power), 3.0f);
    EXPECT_EQ(second.Used(0)->Get<float>(power), 2.0f);
    EXPECT_THROW(first.Own(1), Error);
    const PropertyId wind = Property("_Wind");
    // A global value is read as long as the material hasn't set that property itself.
    Material::Global().Set(wind, 5.0f);
    EXPECT_EQ(second.Used(0)->Get<float>(wind), 5.0f);
    material->Set(wind, 1.0f);
    EXPECT_EQ(second.Used(0)->Get<float>(wind), 1.0f);

    scene.Create("camera").Add<Camera>();
    // The camera stands at the origin and looks along z, so the first line is in front of it and
    // the second behind.
    first.points = {{0, 0, 10}, {1, 0, 10}};
    second.points = {{0, 0, -10}, {1, 0, -10}};
    EXPECT_TRUE(first.Visible());
    EXPECT_FALSE(second.Visible());
}

} // namespace
} // namespace engine
