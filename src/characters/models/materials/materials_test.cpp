/*
 * Tests how played colours, fades and battle conditions reach the materials that a model's
 * renderer uses. The fixture builds a hero with one model and fills a small colour table. The
 * tests then let time pass and read the properties or the shader of the renderer's first material.
 */
#include "characters/models/materials/chara_material_changer.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/testing/model_stage.h"
#include "field/objects/yondel_object_data.h"

#include "engine/graphics/material.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

struct MaterialsTest : ModelStage {
    MaterialsTest()
    {
        // The rows differ in the red of the additional colour, so that one number tells which code
        // is shown.
        const auto red = [](std::uint8_t red, float playTime, std::uint32_t priority, float blinkTime = 0) {
            return CharacterMaterialColorData{.additionalColorRed = red,
                .additionalIntensity = 1,
                .blinkTime = blinkTime,
                .playTime = playTime,
                .priotiry = priority};
        };
        // Code 1 is the default colour and 501 the silhouette. Code 2 ends after 1 second, 6
        // blinks, and the others have no end of their own.
        master.Set(&YondelDatabase::CharacterMaterialColorTable,
            {{1, red(0, -1, 1)}, {2, red(20, 1, 5)}, {3, red(30, -1, 5)}, {4, red(40, -1, 9)}, {5, red(50, -1, 1)},
                {6, red(200, -1, 5, 0.5f)}, {501, red(99, -1, 0)}});
    }
    Renderer& AddModel()
    {
        SceneObject& model = scene.Create("model", &hero.transform);
        auto& renderer = model.Add<MeshRenderer>();
        renderer.SetShared({skin, nullptr});
        model.Add<CharaMaterialControl>();
        return renderer;
    }
    int RedAfter(float seconds)
    {
        Pass(seconds);
        return static_cast<int>(std::lround(body->Used(0)->GetColor(Property("_Additional")).r * 255));
    }

    // The order of these members matters: AddModel uses skin and hero while body is being
    // initialised.
    const std::shared_ptr<Material> skin = std::make_shared<Material>("skin");
    SceneObject& hero = scene.Create("hero");
    Ref<Renderer> body = &AddModel();
    CharacterMaterialColorController& colors = hero.Add<CharacterMaterialColorController>();
};

TEST_F(MaterialsTest, WritesOnlyChangedTintsIntoTheModelsOwnMaterials)
{
    // Keeps the controller from writing its own colours, so that the edge rate is the only change.
    colors.SetEnabled(false);
    body->object.Get<CharaMaterialControl>()->edgeRate = 0.5f;
    Pass(frame);
    EXPECT_EQ(body->Used(0)->GetColor(Property("_EdgeColor")), (Color{1, 1, 1, 0.5f}));
    EXPECT_FALSE(body->Used(0)->Has(Property("_Modulate")));
    EXPECT_FALSE(skin->Has(Property("_EdgeColor")));
}

TEST_F(MaterialsTest, ShowsTheColourWithTheHighestPriorityUntilItEnds)
{
    for (const int code : {5, 77}) colors.Add(code); // one with the default's priority, and an unknown one
    EXPECT_EQ(RedAfter(frame), 0);
    colors.Add(2, 5.0f);
    colors.Add(3, 2.5f);
    EXPECT_EQ(RedAfter(frame), 20);
    colors.Add(4);
    EXPECT_EQ(RedAfter(0.7f), 40);
    colors.Delete(4);
    // Starts the one second of code 2 anew. Otherwise it would end during the next 0.8 seconds,
    // since more than 0.7 have passed.
    colors.Add(2);
    EXPECT_EQ(RedAfter(0.8f), 20);
    // Code 2 is over after 1.1 seconds, while code 3 has used about 1.8 of its 2.5.
    EXPECT_EQ(RedAfter(0.3f), 30);
    // Code 5 is still running, but it doesn't beat the default's priority.
    EXPECT_EQ(RedAfter(0.8f), 0);

    colors.Add(6);
    EXPECT_EQ(RedAfter(0.25f), 100);
    EXPECT_EQ(RedAfter(0.25f), 0);
    // The colour needs 0.5 seconds to return to 200. It may then fall again for 0.05 seconds,
    // which takes off a tenth, or 20.
    EXPECT_GE(RedAfter(0.55f), 180);
    colors.SetSilhouette();
    // The silhouette shows although its row has the lowest priority, and code 6 no longer blinks.
    EXPECT_EQ(RedAfter(0.3f), 99);
    EXPECT_EQ(body->Used(0)->Get<float>(Property("_Gray")), 1);
}

TEST_F(MaterialsTest, ANewModelKeepsTheColourAndCanBeFaded)
{
    colors.Add(4);
    Pass(frame);
    scene.DestroyNow(&body->object);
    body = &AddModel();
    colors.OnResetModel();
    colors.SetAlpha(0, 2);
    EXPECT_EQ(RedAfter(0.5f), 40);
    EXPECT_NEAR(body->Used(0)->Get<float>(Property("_Opacity")), 0.35f, 0.05f);
    Pass(2);
    // Exactly 0, because the fade ends with a jump: after 2.5 seconds at speed 2, less than 0.01
    // is left.
    EXPECT_EQ(body->Used(0)->Get<float>(Property("_Opacity")), 0);
}

TEST_F(MaterialsTest, BattleConditionsReplaceACharactersMaterialsUntilTheyEnd)
{
    using enum CharaMaterialChanger::MaterialType;
    files["Condition/Frozen/CH_Condition_Frozen01.mat"] = std::make_shared<Material>("ice");
    files["Condition/Stone/CH_Condition_Stone01.mat"] = std::make_shared<Material>("stone");
    auto& data = hero.Add<YondelObjectData>();
    CharaMaterialChanger changer(data);
    changer.OnResetModel();
    const auto look = [&] { return Pass(2 * frame), body->Used(0)->shader; };
    int changes = 0;

    changer.ChangeMaterial(Frozen, [&] { ++changes; });
    EXPECT_EQ(look(), "skin");
    data.IsEnable = true;
    EXPECT_EQ(look(), "ice");
    changer.OnResetModel(); // must not store the ice as the character's own material
    changer.Reset();
    EXPECT_EQ(look(), "skin");

    slowPath = "Stone";
    changer.ChangeMaterial(Stone, [&] { ++changes; });
    // Comes before the stone material has arrived, so the late arrival must not change the look.
    changer.Reset();
    Arrive();
    EXPECT_EQ(look(), "skin");
    EXPECT_EQ(changes, 1);
}

} // namespace
} // namespace yondel
