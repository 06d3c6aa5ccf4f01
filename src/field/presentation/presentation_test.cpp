/*
 * Tests the presentation components by what they leave in transforms, materials and table rows.
 * Most tests build a few objects in a fresh scene, let simulated time pass in steps of 10 ms and
 * compare the result with numbers worked out from the durations and rows involved. A changed
 * duration in a component therefore needs changed numbers here.
 */
#include "characters/models/materials/chara_material_control.h"
#include "core/game_shaders.h"
#include "field/map/block_manager.h"
#include "field/presentation/camera_effect_component.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/character_object_cache.h"
#include "field/presentation/character_shader_utility.h"
#include "field/presentation/hit_ground_info.h"
#include "field/presentation/map_cam_fade.h"
#include "field/presentation/model_light_component.h"
#include "field/presentation/shake_effect_component.h"
#include "field/presentation/stamp_controller.h"
#include "field/presentation/weapon_controller.h"
#include "masterdata/testing/test_master.h"

#include "engine/physics/physics.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class Presentation : public testing::Test {
protected:
    // Rounded, because a product such as 0.15 * 100 can land just below a whole number, and a
    // plain cast would then lose a frame.
    void Pass(float seconds) { scene.Frames(static_cast<int>(std::lround(seconds * 100)), 0.01f); }
    // Creates an object with one renderer. Each pair is the name and shader of a shared material,
    // and the order of the pairs is the order of the slots.
    template <class T = SkinnedMeshRenderer>
    T& AddPart(std::initializer_list<std::pair<const char*, std::string>> materials, Transform* parent = nullptr)
    {
        auto& renderer = scene.Create("part", parent).Add<T>();
        for (const auto& [name, shader] : materials)
            renderer.shared.emplace_back(std::make_shared<Material>(shader))->name = name;
        return renderer;
    }

    // Members are destroyed in reverse order, so the scene goes first, while the master data and
    // the platform still exist.
    ScriptedPlatform platform;
    TestMaster master;
    Scene scene;
};

TEST_F(Presentation, AWeakerOrUnknownCameraVibrationDoesNotInterruptTheCurrentOne)
{
    // `lasts` counts from the second start, which comes 0.5 s after the first. Effect 5 takes 2 s,
    // so 1.5 s are left when the weaker 4 is refused. Effect 4 takes 1.5 s: the unknown 99 leaves
    // it its last 1 s, while another 4 restarts it for the full time.
    const struct {
        int first, second;
        float lasts;
    } cases[] = {{5, 4, 1.5f}, {4, 5, 2}, {4, 4, 1.5f}, {99, 1, 0.3f}, {4, 99, 1}};
    for (const auto& [first, second, lasts] : cases) {
        VibrationCameraEffect vibration;
        vibration.StartVibration(first);
        vibration.OnUpdate(0.5f);
        vibration.StartVibration(second);
        // Checked 0.05 s before the expected end, and then 0.05 s after it.
        EXPECT_NE(vibration.OnUpdate(lasts - 0.05f), Vec3(0)) << first << second;
        EXPECT_EQ(vibration.OnUpdate(0.1f), Vec3(0));
        EXPECT_FALSE(vibration.IsValid());
    }
}

TEST_F(Presentation, ACameraZoomStopsAtItsDistanceAndIsUndoneWhenItEnds)
{
    auto& camera = scene.Create("camera").Add<CameraEffectComponent>();
    // The third number is the offset after 0.25 s: half the distance for a zoom of 0.5 s, but all
    // of it for a zoom time of 0, which jumps at once.
    for (const auto& [time, distance, halfWay] :
        {std::tuple{0.5f, 3.0f, 1.5f}, {0.5f, -3.0f, -1.5f}, {0.0f, 3.0f, 3.0f}, {0.0f, 0.0f, 0.0f}}) {
        camera.ZoomStart(time, distance);
        Pass(0.25f);
        EXPECT_NEAR(camera.transform.LocalPosition().z, halfWay, 0.01f);
        Pass(1);
        EXPECT_EQ(camera.transform.LocalPosition().z, distance);
        camera.ZoomEnd();
        Pass(0.6f);
        EXPECT_EQ(camera.transform.LocalPosition(), Vec3(0));
    }
    // With no zoom running, the component must leave a position alone that was set from outside.
    camera.transform.SetLocalPosition(upAxis);
    Pass(0.1f);
    EXPECT_EQ(camera.transform.LocalPosition(), upAxis);
}

TEST_F(Presentation, ACameraShakeGetsWeakerWithDistance)
{
    const ShakeCameraData row{
        .xValue = 0, .yValue = 0.01f, .speed = 0.5f, .lifeTime = 100, .radius = 10, .damping = 10};
    auto& shake = scene.Create("camera").Add<ShakeEffectComponent>();
    // The shake has full strength within the radius of 10 and loses it over the next 10 units: at
    // 15 the share is 1 - 5 / 10 = 0.5, and at 20 nothing is left.
    for (const auto& [distance, share] : {std::pair{5.0f, 1.0f}, {15.0f, 0.5f}, {20.0f, 0.0f}}) {
        shake.StartEffect(&row, {distance, 0, 0});
        float widest = 0;
        for (int i = 0; i < 30; ++i) {
            Pass(0.01f);
            // The offset swings around zero, so a single frame says little. The widest of 30
            // frames stands for the strength.
            widest = std::max(widest, std::abs(shake.transform.Position().y));
        }
        EXPECT_NEAR(widest / row.yValue, share, 0.05f);
    }
}

TEST_F(Presentation, AnObjectsFadeCanBeReversedMidwayAndDoesNotAffectSharedMaterials)
{
    auto& tree =
        AddPart<MeshRenderer>({{"leaves", std::string(GameShader::map)}, {"lantern", std::string(GameShader::map)}});
    MapCamFadeCall::FadeOut(tree.object);
    Pass(0.1f);
    for (const std::size_t slot : {0u, 1u})
        EXPECT_NEAR(tree.Used(slot)->GetColor(Property("_Color")).a, 0.6f, 0.001f) << slot;
    // The shared material must keep its shader, since the fade works on the renderer's own copies.
    EXPECT_EQ(tree.shared[0]->shader, GameShader::map);
    MapCamFadeCall::FadeIn(tree.object);
    // The way back from 0.6 takes 0.4 * 0.4 s = 0.16 s, so the fade shader is still there after
    // 0.15 s and gone after 0.17 s.
    Pass(0.15f);
    EXPECT_EQ(tree.Used(0)->shader, GameShader::mapFade);
    Pass(0.02f);
    EXPECT_EQ(tree.Used(0)->shader, GameShader::map);
}

TEST_F(Presentation, TheGroundsKindDependsOnItsColourOrElseOnTheMap)
{
    const MapGroundAttributeInfo water{.waterSurfaceEffect = 1}, grass{.groundEffect = 2}, sand{.groundEffect = 3};
    // The second row calls black water, to show that black is never looked up in this table.
    master.Set(&YondelDatabase::MapGroundAttributeTable, {{0, 0, 255, &water}, {0, 0, 0, &water}});
    master.Set(&YondelDatabase::MapGroundTable, {{1, {1, &grass}}, {8, {8, &sand}}});
    auto& ground = scene.Create("ground").Add<MapGroundAttributeSetting>().object.Add<MeshCollider>();
    ground.mesh = std::make_shared<Mesh>(*Mesh::Quad());
    // Triangle 0 starts at vertex 0, which is blue and has a row. Triangle 1 starts at the fourth
    // index, vertex 3, whose red has none.
    ground.mesh->corners = {0, 1, 2, 3, 2, 1};
    ground.mesh->colors = {{0, 0, 1}, {}, {}, {1, 0, 0}};
    HitGroundInfo info;
    info.Set({.collider = &ground, .triangle = 0});
    EXPECT_FALSE(info.IsWaterArea()); // always false without a BlockManager

    BlockManager blocks;
    BlockManager::SetInstance(blocks);
    // Red falls back to the row of map 8. Triangle 77 lies outside the mesh and counts as black,
    // and as map 9 has no row either, the default map 1 supplies grass.
    for (const auto& [map, triangle, wanted] : {std::tuple{8, 0, &water}, {8, 1, &sand}, {9, 77, &grass}}) {
        blocks.NowBlockMapID = map;
        info.Set({.collider = &ground, .triangle = triangle});
        EXPECT_EQ(&*info.groundAttributeTableInfo(), wanted) << triangle;
    }
}

TEST_F(Presentation, HairFaceAndWeaponAreBoundToTheSkeletonAndKeptInClonesOfTheModel)
{
    master.Set(&YondelDatabase::AvatarItemColorCodeTable,
        {{0, master.Rows<AvatarItemColorCodeData>({{.code = 4, .hair1Red = 255}, {.code = 0, .hair1Red = 51}})}});
    auto& body = AddPart({});
    Transform& hips = scene.Create("Hips", &scene.Create("Root", &body.transform).transform).transform;
    // S07 is found as socket 7 although it lies deeper in the skeleton, whereas S123 isn't
    // accepted as a socket.
    Transform& socket = scene.Create("S07", &scene.Create("S123", &hips).transform).transform;
    body.bones = std::vector<Ref<Transform>>{&hips};
    auto& setting = body.object.Add<CharacterBaseModelSetting>();
    setting.useEyeSetting = true;
    setting.Setup();
    EXPECT_EQ(setting.GetSocket(123), nullptr);

    const Ref<SkinnedMeshRenderer> oldHair = &AddPart({}), hair = &AddPart({{"hair", ""}}, &body.transform);
    // The second hair replaces the first, whose object is destroyed: `oldHair` is empty further
    // down.
    for (const auto& part : {oldHair, hair}) setting.SetHair(setting.PartReflect(&part->object), &part->object);
    auto& face = AddPart({{"face_eyebrows", ""}, {"face_eye", ""}}, &body.transform);
    face.object.Add<CharacterEyeSetting>().Find();
    setting.SetFace(&face, &face.object, 1);
    EXPECT_EQ(face.object.Get<CharacterEyeSetting>()->GetEyeMaterial(), face.Used(1).get());
    // Code 4 has a row with red 255, which is 1.0. Code 5 has none and gets the row of code 0,
    // where 51 / 255 = 0.2.
    for (const auto& [code, red] : {std::pair{4, 1.0f}, {5, 0.2f}}) {
        setting.HairColorRefrect(code);
        for (const auto& material : {hair->Used(0), face.Used(0)})
            EXPECT_FLOAT_EQ(material->GetColor(Property("_HairColor0")).r, red);
    }
    SceneObject& sword = scene.Create("sword");
    setting.WeaponReflect(setting.GetSocket(7), &sword);
    // Moved after the sword was attached, to show that the sword follows its socket.
    socket.SetPosition({1, 2, 3});
    Pass(0.01f);
    EXPECT_EQ(sword.transform.Position(), Vec3(1, 2, 3));
    EXPECT_FALSE(oldHair);
    // The hair was created without bones, so this one comes from the body.
    EXPECT_EQ(hair->bones.at(0), &hips);

    CharacterObjectCache cache;
    cache.Register(1, 2, 3, body.object);
    EXPECT_FALSE(cache.Register(1, 2, 3, sword));
    cache.Register(1, 2, 4, sword);
    const auto& clone = *cache.Get(1, 2, 3)->Get<CharacterBaseModelSetting>();
    // A clone must refer to its own children and not to those of the cached model.
    EXPECT_TRUE(clone.GetSocket(7)->IsBelow(clone.transform));
    EXPECT_TRUE(clone.GetDefaultFaceMeshRenderer()->transform.IsBelow(clone.transform));
    // The Get above made 1, 2, 3 the most recently used model, so 1, 2, 4 is the one to go.
    cache.ClearOldCache(1);
    EXPECT_TRUE(cache.IsCached(1, 2, 3));
    EXPECT_EQ(cache.Get(1, 2, 4), nullptr);
}

TEST_F(Presentation, AModelsShadersDependOnWhereItIsShownAndMenuLightsDontAffectIt)
{
    RegisterGameShaders();
    const std::string body(GameShader::chara);
    auto& model = AddPart({{"", body}, {"", body + "_hair"}, {"", "Unlit"}});
    auto& control = model.object.Add<CharaMaterialControl>();
    const auto shaders = [&] {
        return std::vector{model.Used(0)->shader, model.Used(1)->shader, model.Used(2)->shader};
    };
    CharacterShaderUtility::ChangeYondelCharacterShader(control);
    // Has no effect, because body and hair already have the other ending.
    CharacterShaderUtility::ChangeCharacterColosseumShader(control);
    EXPECT_EQ(shaders(), (std::vector<std::string>{body + "_InHouse", body + "_hair_InHouse", "Unlit"}));
    YondelShaderUtility::ChangeYondelBattleShader(control);
    EXPECT_EQ(shaders(), std::vector(3, body + "_Transparent"));

    scene.Create("field").Add<ModelLightComponent>().OnUpdateCharacterLight(2, {0.25f, 0, 0}, 1, {});
    // This light keeps its default colour, which would show on the model if the kinds weren't
    // compared.
    scene.Create("menu").Add<ModelLightComponent>().charaMaterialControlType = CharaMaterialControlType::UI;
    Pass(0.01f);
    EXPECT_EQ(model.Used(0)->GetColor(Property("_CharaLight")), (Color{0.5f, 0, 0}));
}

TEST_F(Presentation, ADeselectedStampShrinksFromItsCurrentSize)
{
    auto& stamp = scene.Create("stamp").Add<StampController>();
    stamp.Select();
    Pass(0.1f);
    stamp.Deselect();
    Pass(0.1f);
    EXPECT_NEAR(stamp.transform.LocalScale().x, 1.05f, 0.001f);
    // The reset ends the shrinking: one frame later the scale is exactly 1, not a value on the way
    // there.
    stamp.ResetState();
    Pass(0.01f);
    EXPECT_EQ(stamp.transform.LocalScale(), Vec3(1));
}

} // namespace
} // namespace yondel
