/*
 * Tests how character models are loaded, assembled, placed before their cameras and moved by the
 * player. The fixture supplies a loader that records each finished model, and tests of whole
 * avatars add their component to a shared window object. Many tests hold back one asset through
 * slowPath, let time pass, change or cancel the request and then call Arrive. The late asset must
 * then leave no trace. The last test checks the timing of close-ups.
 */
#include "boot/avatar/ui_avatar_component.h"
#include "characters/menu_models/model_view_camera_zoom.h"
#include "characters/menu_models/ui_model_loader.h"
#include "characters/menu_models/ui_model_transform_component.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/testing/model_stage.h"
#include "core/names.h"
#include "input_sound/input/touch_panel.h"

#include "engine/world/renderer.h"

namespace yondel {
namespace {

struct MenuModelsTest : ModelStage {
    MenuModelsTest()
    {
        // Each callback adds one entry, so the size of the list is the number of finished loads.
        loader.Initialize(0x80000010,
            [this](std::uint32_t index, SceneObject& model, MotionController*) { loaded.emplace_back(index, &model); });
    }
    // These avatars differ only in their hair, so the hair on a model shows which request produced
    // it.
    static UIModelLoader::Avatar With(std::uint64_t hair) { return {2, 0, 0, 0, hair}; }

    SceneObject& window = scene.Create("window");
    UIModelLoader& loader = scene.Create("loader").Add<UIModelLoader>();
    std::vector<std::pair<std::uint32_t, Ref<SceneObject>>> loaded;
};

TEST_F(MenuModelsTest, CancelledLoadsDontCallBackAndLeaveNoModels)
{
    slowPath = "11_002";
    loader.LoadAvatar(3, traveller, 2, With(shortHair));
    Pass(0.2f);
    EXPECT_TRUE(loader.IsLoading(3));
    // Replaces the pending request for index 3, which waits for the slow hair. Only the version
    // with long hair may be reported there.
    loader.LoadAvatar(3, traveller, 2, With(longHair));
    loader.LoadAvatar(4, traveller + 1, 2, {});
    loader.LoadAvatar(5, traveller, 2, With(shortHair));
    Pass(0.2f);
    // Index 5 still waits for the slow hair. Switching the loader off must cancel it before Arrive
    // delivers the asset.
    loader.object.SetActive(false);
    Arrive();
    ASSERT_EQ(loaded.size(), 1u);
    EXPECT_EQ(loaded[0].first, 3u);
    EXPECT_EQ(CountBelow(*loaded[0].second, "11_004"), 1);
    EXPECT_TRUE(loaded[0].second->Get<ActionController>()->IsNowPlayingMotion(F_IDLE));
    // A cancelled load must not leave its root object behind, so just the one for index 3 remains.
    EXPECT_EQ(std::ranges::count_if(scene.Roots(), [](auto* root) { return root->object.name == "PlayerObject"; }), 1);
}

TEST_F(MenuModelsTest, AppliesTheLatestRequestedHairstyle)
{
    loader.LoadBattleAvatar(0, traveller, {2});
    Pass(0.2f);
    SceneObject& model = *loaded.at(0).second;
    EXPECT_TRUE(model.Get<ActionController>()->IsNowPlayingMotion(B_IDLE));
    slowPath = "11_002";
    loader.ReplaceAvatarHairModel(model, traveller, With(shortHair));
    // The first request is still waiting when this one is made. Its hair arrives later, but must
    // neither replace the long hair nor stay beside it.
    loader.ReplaceAvatarHairModel(model, traveller, With(longHair));
    Arrive();
    EXPECT_EQ(std::pair(CountBelow(model, "0000_11_"), CountBelow(model, "11_004")), std::pair(1, 1));
}

TEST_F(MenuModelsTest, AttachesAllPartsOfABossToItsBody)
{
    const auto npc = [&](std::uint64_t code, std::uint32_t model) {
        return Entry<std::uint64_t, FieldNpcData>{code, {.code = code, .personData = master.One(Person(1, model))}};
    };
    // Boss 1 gets NPCs 2 and 3 as its parts. Both use the same model, so two copies of it are
    // expected below the body.
    master.Set(&YondelDatabase::FieldNpcTable, {npc(1, 400000100), npc(2, 200000100), npc(3, 200000100)});
    master.Set(&YondelDatabasePartial::FieldNpcPartsTable,
        {{1, master.Rows<FieldNpcPartsData>({{.npctable_code = 2}, {.npctable_code = 3}})}});
    auto& avatar = window.Add<UIAvatarComponent>();
    int calls = 0;
    // The body is the slow asset here, so the parts are ready first and have to wait for it.
    slowPath = "CP_400";
    avatar.BuildLibraryBossCharacter({.CharacterCode = 1}, [&](Transform&) { ++calls; }, nullptr);
    Arrive();
    Pass(0.2f);
    const Transform* body = avatar.View()->ModelRootTransform().Find("CP_400_0001_00(Clone)");
    ASSERT_TRUE(body);
    EXPECT_TRUE(body->object.Active());
    EXPECT_EQ(CountBelow(body->object, "CP_200"), 2);
    // One call for the whole boss, not one for each part.
    EXPECT_EQ(calls, 1);
}

TEST_F(MenuModelsTest, PlacesModelViewsOutOfEachOthersSight)
{
    UIModelView &first = *UIModelView::Add(), &second = *UIModelView::Add(), &third = *UIModelView::Add();
    const float apart = second.transform.Position().x;
    // Neighbouring views stand at least two sight widths apart, so neither camera sees the other's
    // model.
    EXPECT_GE(apart, 2 * UIModelViewRootController::GetCameraSightWidth(first.ViewCamera()));
    EXPECT_GE(third.transform.Position().x, 2 * apart) << "the views of hidden windows stay active";
    first.Remove();
    // The removed view frees its place at 0, and the next new view takes it.
    EXPECT_EQ(UIModelView::Add()->transform.Position().x, 0);
    second.object.SetActive(false);
    second.object.SetActive(true);
    // Hiding a view doesn't give up its place, so it comes back where it was.
    EXPECT_EQ(second.transform.Position().x, apart);
}

TEST_F(MenuModelsTest, ShowsTheWholeCharacterAndLetsThePlayerRotateAndZoomIt)
{
    window.Add<UIScreenInputWidget>();
    auto& avatar = window.Add<UIAvatarComponent>();
    int setups = 0;
    avatar.OnAvatarSetup.Add(window, [&] { ++setups; });
    const UIAvatarModel description{.CharacterCode = traveller, .PersonData = master.One(Person(1, 0))};
    // The second round asks for the character that is already shown. It must not report another
    // setup or create a second view.
    for (int i = 0; i < 2; ++i) {
        avatar.BuildAvatar(description, [&](Transform& root) { avatar.PutCharacterInCamera(root, 1.6f, 0.4f); });
        Pass(0.2f);
    }
    EXPECT_EQ(setups, 1);
    ASSERT_TRUE(avatar.Model() && avatar.BuildedAvatarModel()->MotionController);
    EXPECT_EQ(scene.All<UIModelView>().size(), 1u);
    EXPECT_EQ(avatar.Model()->FirstBelow<Renderer>()->object.layer, LayerUtility::UiModel.Layer);
    EXPECT_EQ(
        avatar.Model()->FirstBelow<CharaMaterialControl>()->charaMaterialControlType, CharaMaterialControlType::UI);
    Transform& model = avatar.Model()->transform;
    const Camera& camera = *avatar.View()->ViewCamera();
    // The feet appear at about 0.12 of the view's height and the top, 1.6 units higher, at 0.8, so
    // the character fills roughly 0.68 of it.
    EXPECT_NEAR(camera.ToViewport(model.Position()).y, 0.12f, 0.03f);
    EXPECT_NEAR(camera.ToViewport(model.Position() + upAxis * 1.6f).y, 0.8f, 0.03f);

    auto& touch = *window.Get<UIModelTransformComponent>();
    touch.OnDrag({60, 5});
    Pass(0.3f);
    touch.OnDrag({0, 900}); // neither tilts the model nor, without zoom, moves it up
    Pass(0.3f);
    EXPECT_TRUE(Near(model.Forward(), DirectionOfYaw(150), 0.01f));
    EXPECT_EQ(model.LocalPosition().y, 0);
    touch.OnScroll(100);
    // The same drag that had no effect before now moves the model, because the view is zoomed in.
    touch.OnDrag({0, 900});
    Pass(1);
    EXPECT_NEAR(camera.fieldOfView, 24 / 3.5f, 0.05f);
    EXPECT_FLOAT_EQ(model.LocalPosition().y, 0.8f);
}

TEST_F(MenuModelsTest, CancelsLoadingAModelWhenTheWindowUnloadsIt)
{
    auto& avatar = window.Add<UIAvatarComponent>();
    slowPath = "11_001";
    // The callback fails the test, since unloading comes before the slow asset arrives.
    avatar.BuildAvatar({.CharacterCode = traveller}, [](Transform&) { FAIL(); });
    Pass(0.2f);
    avatar.UnloadAvatar();
    Arrive();
    EXPECT_TRUE(scene.All<Renderer>(true).empty());
}

TEST_F(MenuModelsTest, CloseUpsReverseFromTheirCurrentPositionAndEndByThemselves)
{
    Prefab("zoom", R"({"components": [{"type": "ModelViewCameraZoom", "m_ViewModel": "#model",
        "m_ZoomModelPosition": [0, 0, 10], "AutoZoomEndTime": 1}], "children": [{"id": "model"}]})");
    SceneObject& view = scene.Make(*std::dynamic_pointer_cast<ObjectTemplate>(LoadAsset("zoom")));
    const auto depthAfter = [&](float seconds) { return Pass(seconds), view.transform.Child(0).LocalPosition().z; };
    Pass(2);
    view.Send("RequestZoomIn");
    // After 0.6 seconds the model has covered 6 of its 10 units, so a full zoom takes one second.
    EXPECT_NEAR(depthAfter(0.6f), 6, 0.1f);
    view.Send("RequestZoomOut");
    // Zooming out starts from 6 rather than from the far end, so 0.2 seconds bring it to 4.
    EXPECT_NEAR(depthAfter(0.2f), 4, 0.1f);
    view.Send("RequestZoomIn");
    // The remaining 6 units take 0.6 seconds. The other 0.6 use up part of the one-second wait
    // before the automatic zoom out.
    EXPECT_EQ(depthAfter(1.2f), 10);
    view.Send("AllongementAutoZoomReset");
    // The reset starts the wait again. Without it, 0.6 + 0.9 seconds would have passed the limit
    // of 1 and the model would be moving back.
    EXPECT_EQ(depthAfter(0.9f), 10);
    // The last 0.1 seconds of waiting and one second of zooming out fit into 1.4 seconds.
    EXPECT_EQ(depthAfter(1.4f), 0);
}

} // namespace
} // namespace yondel
