// The developers' test scenes, each started as by --scene NAME.
#include "account_kit/link_system.h"
#include "battle/battle_manager.h"
#include "battle/formations/battle_formation_model.h"
#include "battle/hud/debug/ui_battle_monitor_window.h"
#include "field/field_scene.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "resources/resource_store.h"
#include "testworld/tools/playing_developer.h"
#include "tools/debug/test_scenes/content_samples.h"
#include "tools/debug/test_scenes/developer_scenes.h"
#include "tools/debug/test_scenes/offline_scenes.h"
#include "tools/debug/test_scenes/skill_editor.h"
#include "tools/debug/test_scenes/test_scene_components.h"

#include "engine/animation/animation_player.h"
#include "engine/ui/ui_texture.h"

namespace yondel {
namespace {

class TestScenes : public PlayingDeveloper {
protected:
    // Starts a client and goes straight to a scene. The newcomer and the worlds are set before
    // Start, for the scenes that log in by themselves.
    void Begin(const std::string& scene)
    {
        world.newcomer = {.hasAgreed = true, .name = "Mira"};
        world.PublishWorlds({world.World(1, "Brackenward")});
        Start();
        ASSERT_TRUE(stage->scene.Load(scene));
    }
    // Waits for the scene's component, as loading may take some frames. It returns a value, so it
    // can't use ASSERT, which needs a void function.
    template <class T> T& The()
    {
        EXPECT_TRUE(Until([this] { return !stage->scene.All<T>().empty(); }, 5));
        return *stage->scene.All<T>().at(0);
    }
};

TEST_F(TestScenes, ABattleBeginsWithoutAnyServer)
{
    Begin("ActionTest");
    ASSERT_TRUE(Until([this] { return stage->Shows("targetInfoLabel"); }, 60));
    Picture("scene_action");
    EXPECT_TRUE(stage->Text("targetInfoLabel").starts_with("1000:"));
    // Counts afresh on each call, for the comparison before and after the button.
    const auto fighters = [] { return BattleManager::GetInstance()->CharacterList.Count(); };
    const auto before = fighters();
    Press("CreateMob");
    EXPECT_EQ(fighters(), before + 1);

    // The window is closed so that the picture below shows the label over the fighter.
    WindowManager::Close(WindowIndex::BattleDebug);
    const auto& fighter = BattleManager::GetInstance()->CharacterList.GetElementAccessValue(0);
    auto& info = fighter->object.Add<DebugInfoGenerator>();
    // The flag is a switch that the generator follows while running: set, it makes one label for
    // its fighter; cleared, it takes the label away. Both take effect a little later, hence the
    // waits.
    info.m_makeBattleCharacterInfo = true;
    EXPECT_TRUE(Until([this] { return stage->scene.All<DebugBattleCharacterInfo>().size() == 1; }, 2));
    Wait(0.5f);
    Picture("scene_action_info");
    EXPECT_TRUE(
        stage->scene.All<DebugBattleCharacterInfo>()[0]->object.Get<UILabel>()->Text().ends_with(" : Traveller"));
    info.m_makeBattleCharacterInfo = false;
    EXPECT_TRUE(Until([this] { return stage->scene.All<DebugBattleCharacterInfo>().empty(); }, 2));

    // Hides the debug buttons, so the one used above can no longer be found.
    Press("off");
    EXPECT_FALSE(Button("CreateMob"));
    // No player entered the world's server during the whole battle.
    EXPECT_EQ(world.entered, 0);
}

TEST_F(TestScenes, ThePlayerWalksThroughABlockWithoutAServer)
{
    Begin("BlockTest");
    auto& block = The<_BlockTestSet>();
    // The block is built up over time, and Self is used only once that's finished.
    ASSERT_TRUE(Until([&] { return block.IsInitialized; }, 60));
    Wait(2);
    Picture("scene_block");
    const Vec3 start = block.Self->Position();
    // Sends the player towards a point 8 units ahead and returns how far they are from the start
    // after half a second. It measures speed only if the player stands at the start when it's
    // called.
    const auto walked = [&] {
        FieldManager::GetInstance()->SendObjectMoveRequest(*block.Self, {start + Vec3(0, 0, 8)}, 1);
        Wait(0.5f);
        return HorizontalDistance(block.Self->Position(), start);
    };
    const float usual = walked();
    EXPECT_GT(usual, 0.5f);
    Press("+");
    Press("Start");
    // "Start" has brought the player back, which the second measurement depends on.
    EXPECT_LT(HorizontalDistance(block.Self->Position(), start), 0.1f);
    // After "+" the same half second must lead clearly farther: with a usual distance of 1, more
    // than 1.3. The margin allows for uneven frames.
    EXPECT_GT(walked(), usual * 1.3f);
    Picture("scene_block_walked");
}

TEST_F(TestScenes, TouchesEffectsAndDramasCanBeTriedOut)
{
    Begin("ScreenInputTest");
    Wait(2);
    stage->Down({900, 500});
    Wait(0.1f);
    stage->Up({900, 500});
    // The touch hit no part of the interface, so the scene reports null for it.
    EXPECT_EQ(stage->Text("startLabel"), "StartUI: null");

    // Builds the objects from a description in which "#" and an id refer to another object of it.
    // Here both controllers act on the object they sit on.
    stage->Make(R"({ "children": [ { "id": "character", "components": [
        { "type": "AnimationPlayer", "clips": [ { "asset": "Camera/BattleWin.anim" } ] },
        { "type": "TestCharacterMotionController", "Animators": [ "#character" ] },
        { "type": "TestCharacterActionController", "MotionController": "#character",
          "animations": [ { "asset": "Camera/BattleWin.anim" } ] } ] } ] })");
    // The button carries the name of the clip that it plays.
    Press("BattleWin");
    EXPECT_TRUE(stage->Get<AnimationPlayer>("character").Playing("BattleWin"));

    stage->Make(R"({ "children": [ { "id": "runner", "components": [
        { "type": "AnimationPlayer" }, { "type": "DebugPlayerControl" } ] } ] })");
    auto& runner = stage->Get<DebugPlayerControl>("runner");
    runner.OnMoved({1, 0});
    Wait(0.2f);
    // For this control, a push to the right moves the runner towards negative x.
    EXPECT_LT(runner.transform.Position().x, 0);

    stage->Make(R"({ "components": [ { "type": "SkillEditorRoot", "m_TargetTransformArray": [ "#place" ],
        "m_CreateCameraRootPrefab": { "asset": "Camera/CameraRoot.prefab" },
        "m_CreateEffectRootControllerPrefab": { "asset": "Fx/EffectRoot.prefab" } } ],
        "children": [ { "id": "place" }, { "id": "target" } ] })");
    auto& editor = The<SkillEditorRoot>();
    // Makes the camera and effect roots from the two prefabs given above, so the three members
    // checked next are empty without it.
    editor.CreatePartsSetting();
    EXPECT_TRUE(editor.CameraRootTransform && editor.MainCamera && editor.EffectRootController);
    Transform& target = stage->Find("target").transform;
    EXPECT_FALSE(editor.IsTargetFullSetting());
    editor.TargetTransformSetting(target);
    // The editor has one place for a target, so a single target fills it.
    EXPECT_TRUE(editor.IsTargetFullSetting());
    // The target is turned round on being placed. Half a turn may be reported as 180 or -180,
    // hence the absolute value.
    EXPECT_NEAR(std::abs(target.WorldAngles().y), 180, 0.1f);
    const Template<SceneObject> name(
        ResourceStore::Instance().LoadResource<const ObjectTemplate>(SkillEditorUI_LableController::PrefabPath));
    auto& label = *name.Make(&stage->Find("UIRoot").transform).Get<SkillEditorUI_LableController>();
    label.TargetTransform = &target;
    label.UILabel->SetText("Hero");
    Wait(0.2f);
    // Acts on all labels at once, this one included.
    SkillEditorUI_LableController::DrawSettingAll(false);
    EXPECT_FALSE(label.UILabel->Enabled());
    // A Ref becomes empty when its object is destroyed. Only the target is destroyed here, and the
    // label has to follow by itself within the wait.
    const Ref<SceneObject> shown = &label.object;
    stage->scene.DestroyNow(&target.object);
    Wait(0.2f);
    EXPECT_FALSE(shown);

    // Starts the client again, so the objects made above are gone from the scene.
    Begin("UITest");
    auto& test = The<_UITestScene>();
    Wait(3);
    Press("Effect");
    // The effect appears some time after the tap; the two buttons pressed next work on it and have
    // to wait for it.
    ASSERT_TRUE(Until([&] { return bool(test.effect); }, 10));
    Picture("scene_ui");
    Press("Trigger");
    Press("End it");
    EXPECT_FALSE(test.effect);
    // Chosen directly on the scene, before the button reads it.
    test.dramaCode = 1;
    Press("Drama");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::Drama); }, 10));
    WindowManager::Close(WindowIndex::Drama);
    Wait(1);
    Press("Title");
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }));
}

TEST_F(TestScenes, TheSandboxShowsModelsAndFormationsAndStaysOpenOverTheTitle)
{
    Begin("SandboxTest");
    auto& sandbox = The<_DeveloperSandboxScene>();
    Wait(3);
    Press("Models");
    // Counts the entries whose model has been loaded so far, since they come in one by one.
    const auto models = [&] {
        return std::ranges::count_if(sandbox.ModeInfoList, [](const auto& info) { return bool(info.Model); });
    };
    EXPECT_TRUE(Until([&] { return models() == 2; }, 20));
    Picture("scene_sandbox");
    Press("Formations");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::CharacterWindow); }, 20));
    // The window alone could be open and empty, so the data behind it is checked too: three teams,
    // and a character found by serial.
    EXPECT_EQ(BattleFormationModel::Get().BattleFormationInfo().FormationTeams.size(), 3u);
    EXPECT_TRUE(ItemInventoryModel::Get().GetCharacterFromSerial(22));
    Picture("scene_sandbox_formations");
    WindowManager::Close(WindowIndex::CharacterWindow);
    Wait(1);
    Press("Developers");
    EXPECT_TRUE(Until([] { return IsOpen(WindowIndex::PreproDebug); }, 5));
    WindowManager::Close(WindowIndex::PreproDebug);
    Wait(1);
    Press("Title");
    ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
    // The sandbox's own buttons must still be there after the change to the title scene.
    EXPECT_TRUE(Button("Models"));
}

TEST_F(TestScenes, TheEffectTestPlaysEffectsOneAfterTheOther)
{
    Begin("EffectTest");
    Wait(2);
    // Looked for in the order of play, each within 10 seconds of finding the one before. Objects
    // made from a template bear its name with "(Clone)".
    for (const char* effect : {"flash(Clone)", "sparkle(Clone)", "ring(Clone)"})
        EXPECT_TRUE(Until([=, this] { return stage->scene.Find(effect); }, 10)) << effect;
    Picture("scene_effects");
    Press("laurel");
    // Press waits a moment after each tap, so the laurel has had time to appear before all effects
    // are deleted.
    Press("Effect All Delete");
    EXPECT_FALSE(stage->scene.Find("laurel(Clone)"));
}

TEST_F(TestScenes, PicturesLoadFromBundlesVariantsAndBuiltInFiles)
{
    Begin("AssetBundleTest");
    // This object shows up once the content is ready; before that the images may have no texture.
    ASSERT_TRUE(Until([this] { return stage->scene.Find("TestImage"); }, 60));
    Picture("scene_content");
    // The images get their pictures in different ways, and each must end up with a texture,
    // "notExistVariant" included.
    for (const char* image : {"common", "notExistVariant", "fromResoureces", "fromExternalResoureces", "tw"})
        EXPECT_TRUE(stage->Get<UITexture>(image).GetTexture()) << image;
}

TEST_F(TestScenes, ATestSceneLogsInWithoutATap)
{
    Begin("WorldAreaTest");
    // The same window appears after a login by hand. Here the scene gets there alone, so the login
    // window must not be open.
    EXPECT_TRUE(Until([this] { return stage->Shows("WebViewWindow"); }, 60)) << Dialog();
    EXPECT_FALSE(IsOpen(WindowIndex::Login));
}

TEST_F(TestScenes, TheAccountKitsTestSceneUsesTheServiceFromTheDeploymentSettings)
{
    Begin("AccountKitTest");
    // The environment is chosen first, because the login that follows uses it.
    Press("Env: Mock");
    Press("Login");
    ASSERT_TRUE(Until([this] { return Button("Open Shop"); }, 10));
    Picture("scene_account_kit");
    // The kit has to talk to the test's own account server.
    EXPECT_EQ(ZumbrelLink::LinkSystem::Config().LinkBaseUrl, world.accounts.http.Url());
    Press("Account");
    Press("Get LinkDeviceToken");
    // The log confirms the call but must not spell out the token.
    EXPECT_TRUE(stage->Text("logText").ends_with("LinkDeviceToken = -hidden-"));
    Picture("scene_account_kit_calls");
}

// Scenes that the developers' pages start from the title.

class OfflineStarts : public PlayingDeveloper {
protected:
    using State = FieldScene::InternalStateType;
    // Restarts the client and opens the debug pages from the title without logging in. Each start
    // needs this again, since the previous one has left the title.
    void GoToTitle()
    {
        world.newcomer = {.hasAgreed = true, .name = "Mira"};
        world.PublishWorlds({world.World(1, "Brackenward")});
        Start();
        ASSERT_TRUE(Until([this] { return IsTitleReady(); }));
        Tap("debugLoginButton");
        Tap("OnClickDebugOffline");
        ASSERT_TRUE(Until([] { return IsOpen(WindowIndex::PreproDebug); }, 10));
    }
    bool Reaches(State state)
    {
        // There's no field scene until the title has been left, so the instance is tested before
        // its state.
        return Until([=] { return FieldScene::GetInstance() && FieldScene::GetInstance()->InternalState() == state; });
    }
};

TEST_F(OfflineStarts, LeadToAreasBattlesAndTheColosseum)
{
    for (const auto& [button, state] :
        {std::pair("OnClickMoveArea", State::AreaScene), {"OnClickMoveBlock", State::AreaScene},
            {"OnClickMoveBattle", State::BattleScene}, {"OnClickMoveColosseum", State::ColosseumScene}}) {
        GoToTitle();
        Open("Area");
        Tap(button);
        EXPECT_TRUE(Reaches(state)) << button << Dialog();
        Picture("offline_" + std::string(button));
    }
    // All four ways lead into their scenes without a player entering the server.
    EXPECT_EQ(world.entered, 0);
}

TEST_F(OfflineStarts, PlayACutsceneInTheFieldAndAnEventSceneThatEndsAtTheTitle)
{
    GoToTitle();
    Open("EventScene");
    Type("EventSceneInput", "1");
    Tap("OnClickPlayEventScene");
    ASSERT_TRUE(Until([] { return FieldScene::GetInstance() && FieldScene::GetInstance()->IsPlayingEventScene(); }));
    Wait(2);
    Picture("offline_event");
    // The event scene runs to its end by itself and then returns to the title, which takes longer
    // than the usual wait.
    EXPECT_TRUE(Until([this] { return IsTitleReady(); }, 200)) << Dialog();

    GoToTitle();
    Open("Cutscene");
    Type("CutsceneInput_Capter", "100001");
    Type("CutsceneInput_Race", "1");
    Tap("OnClickPlayCutscene");
    // The instance is tested first, so the answer counts only once the field scene is there.
    EXPECT_TRUE(Until([] { return FieldScene::GetInstance() && FieldScene::IsPlayingSpecialScene(); }));
}

} // namespace
} // namespace yondel
