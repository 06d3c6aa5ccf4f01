/*
 * Tests effects from request to removal in a simulated scene: caching, cloning, following targets,
 * suppression by settings, and the components that request effects for windows, routes, weapons
 * and gates. The EffectRoot fixture builds small templates in memory and answers asynchronous
 * loads on the next frame, which lets a test act between a request and its answer. Frames and
 * Seconds run the scene, while the clock that cache deadlines use moves only by hand. Most tests
 * then compare how many effects are awake, where they are, or whether the same object came back.
 */
#include "core/names.h"
#include "core/settings/game_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_component.h"
#include "field/effects/attached/effect_target_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/effects/attached/model_link_effect_controller.h"
#include "field/effects/attached/move_line_effect_controller.h"
#include "field/effects/attached/warp_effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "field/effects/glimra.h"
#include "field/effects/register.h"
#include "field/effects/scenery_effects.h"
#include "field/effects/ui_effects.h"
#include "field/map/weather/weather_manager.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/shake_effect_component.h"
#include "ui/server_stage.h"

#include "engine/camera.h"
#include "engine/device_clock.h"
#include "engine/effects/effect_runtime.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Missing gets no template in the fixture, so requests for it must fail.
enum Id { Flash = 1, Follower, Enchantment, OnBone, Tether, Missing };

/// Templates are delivered one frame after they were requested.
class EffectRoot : public testing::Test, public ServerStage, public Tracked {
protected:
    EffectRoot()
    {
        RegisterEffectComponents();
        scene.Service<EffectRuntime>().Initialize(&ResourcesManager::OnGlimraLoadResourceEvent);
        const auto add = [&](int id, const std::string& components, const char* children = "") {
            const std::string path = ResourcesPath::GetEffectPath(id);
            // `components` continues a JSON list that already holds the GlimraInstance, so a text
            // that isn't empty must begin with a comma.
            assets[path] = std::make_shared<ObjectTemplate>(Json::Parse(R"({ "components": [ { "type": "GlimraInstance",
                "effect": "test" })" + components + R"( ], "children": [)" +
                                                                        children + "] }"),
                path);
        };
        // Left open on purpose: each template below appends its own positionType, closes the
        // component and may add others.
        const std::string follows = R"(, { "type": "EffectTransformController", "positionType": )";
        // The child has a layer of its own, so that a test can tell whether a reset restores each
        // object's layer or gives all of them the same one.
        add(Flash, "", R"({ "layer": 3 })");
        add(EffectID::CharacterMoveLastPoint, "");
        add(EffectID::CharacterMoveTargetLine, R"(, { "type": "LineRenderer" })");
        add(Follower, follows + R"("Center" }, { "type": "MeshRenderer" })");
        add(Enchantment, follows + R"("Root", "isPresistentEffect": true })");
        add(OnBone, follows + R"("BoneInput" })");
        add(Tether, R"(, { "type": "EffectTargetController", "aimTransform": "#aim", "lengthMin": 1, "lengthMax": 6 })",
            R"({ "id": "aim" })");
        const auto file = std::make_shared<TextAsset>();
        // The effect lasts one second, so the tests treat one that doesn't loop as over after 1.2
        // seconds. Triggers 3 and 4 exist only to be kicked: 3 reports a plain event, and 4 a
        // camera shake whose IntParam1 is the key of the shake's master data.
        file->text = R"({ "length": 1, "emitters": [ { "trigger": 1, "burst": 1, "life": [0.5, 0.5] } ],
            "events": [ { "trigger": 3, "kind": "kicked" }, { "trigger": 4, "kind": "shake", "IntParam1": 5 } ] })";
        assets["test.bytes"] = file;
        const auto source = [this](const std::string& path) { return assets[path]; };
        SetAssetSource(source, [=, this](const std::string& path, auto loaded) {
            // Counts only effect templates, not the effect file that they refer to, so `loads`
            // shows whether a request was served by reuse or cloning instead.
            loads += path.starts_with("Fx/");
            pending.push_back([=] { loaded(source(path)); });
        });
        scene.AddStep(FrameStep::Input, [this] {
            // The list is emptied before the answers run, because an answer may request another
            // asset. That request then waits for the next frame and doesn't change the list during
            // the loop.
            for (const auto& answer : std::exchange(pending, {})) answer();
        });
    }
    ~EffectRoot() override { ResourceStore::Instance().Serve("content"); }

    /// Sends a request and waits for the effect.
    template <auto Create = &EffectRootController::CreateEffectToController, class... A>
    EffectController* Get(const EffectRequest& request, const A&... arguments)
    {
        // Unset means that no answer has come yet, which differs from an answer of null. Reused
        // and cloned effects are reported during the call; a loaded one needs the frame below. If
        // there is still no answer, value() throws and the test fails.
        std::optional<EffectController*> result;
        (root.*Create)(request, arguments..., {*this, [&](EffectController* effect) { result = effect; }});
        if (!result) Frames();
        return result.value();
    }
    EffectController* Attach(int id, const EffectAttachment& to)
    {
        // The effect loops, so it ends only when a test ends it or its target goes away, not by
        // its own length.
        return Get<&EffectRootController::CreateTransformEffectToController>({.id = id, .loop = true}, to);
    }
    struct Fighter : YondelObjectData {
        bool dead = false;
        bool IsBattleData() const override { return true; }
        bool IsDead() const override { return dead; }
    };
    Fighter& AddFighter(Vec3 place = Vec3(0))
    {
        auto& fighter = scene.Create("fighter").Add<Fighter>();
        fighter.transform.SetPosition(place);
        return fighter;
    }
    void AddCamera()
    {
        auto& cameraRoot = scene.Create("CameraRoot").Add<CameraRootComponent>();
        cameraRoot.NormalCameraRoot = &scene.Create("NormalCameraRoot", &cameraRoot.transform).Add<CameraComponent>();
    }
    // Counts the effects in use: dormant ones stay in the cache but aren't found here.
    std::size_t Awake() { return scene.All<EffectController>().size(); }

    // Moves only through Pass, in milliseconds, so the frames that Seconds runs don't bring a
    // cache deadline any closer.
    ManualClock clock{DateTime{1'000'000}};
    std::map<std::string, std::shared_ptr<Asset>> assets;
    std::vector<std::function<void()>> pending;
    int loads = 0;
    EffectRootController& root = scene.Create("EffectRoot").Add<EffectRootController>();
};

TEST_F(EffectRoot, AnEffectIsLoadedOnceAndReusedUntilItsTimeInTheCacheEnds)
{
    // The second request comes while the first effect is playing, so it is served by a clone, and
    // `loads` stays at 1 to the end.
    const Ref<EffectController> first = Get({.id = Flash, .pos = Vec3(1, 2, 3)}), second = Get({.id = Flash});
    EXPECT_EQ(first->transform.Position(), Vec3(1, 2, 3));
    EXPECT_EQ(second->transform.Position(), EffectRootController::DefaultCreatePosition);
    int finished = 0;
    first->OnFinished.Add(*this, [&](auto&) { ++finished; });
    Seconds(1.2f);
    EXPECT_EQ(Awake(), 0u);
    // Both effects are dormant by now, and the first comes back first. While it plays, the next
    // request gets the second.
    EXPECT_EQ(first, Get({.id = Flash}));
    EXPECT_TRUE(first->IsPlay());
    EXPECT_EQ(second, Get({.id = Flash}));
    Seconds(1.2f);
    EXPECT_EQ(finished, 1); // only fired for the use in which it was subscribed
    EXPECT_EQ(loads, 1);

    // The first effect was reused once, so it is kept for 50,000 ms: it must survive exactly that
    // long and go one millisecond later. The second was cloned and then reused, which gives it
    // 60,000 ms, so it outlives the first. The seconds in between give the root time to look
    // through its cache.
    clock.Pass({50'000}); // 40 seconds plus 10 for each reuse; cloning counts as one
    Seconds(1.1f);
    EXPECT_TRUE(first);
    clock.Pass({1});
    Seconds(1.1f);
    EXPECT_FALSE(first);
    EXPECT_TRUE(second);
}

TEST_F(EffectRoot, ClonedAndReusedEffectsLookLikeTheirTemplate)
{
    const auto look = [](const EffectController& effect) {
        return std::tuple(effect.object.layer, effect.transform.Child(0).object.layer, effect.transform.WorldScale(),
            effect.transform.Forward());
    };
    EffectController& first = *Get({.id = Flash, .loop = true});
    const auto own = look(first);
    UIUtility::SetLayer(&first.object, LayerUtility::UiModel.Layer);
    first.transform.SetLocalScale(Vec3(3));
    first.transform.SetAngles({0, 90, 0});
    // This request clones the first effect, whose layer, scale and angles were just changed. None
    // of that may carry over to the clone.
    EXPECT_EQ(look(*Get({.id = Flash, .loop = true})), own);
    first.RequestForceDormancy();
    // The clone is still looping, so the first effect is the only dormant one, and the changes
    // made above must be undone on the object itself.
    ASSERT_EQ(Get({.id = Flash}), &first);
    EXPECT_EQ(look(first), own);
}

TEST_F(EffectRoot, AnEffectsTriggerFiresOnceAtTheRequestedTimeUnlessTheEffectLoops)
{
    int kicks = 0;
    EffectInstance::happened.Add(*this, [&](const auto&) { ++kicks; });
    // The first row starts a new effect and the second reuses it, so the trigger must be armed
    // again for each use. The row with time 0.1 and the looping row expect no kick at all.
    for (const auto& [time, loop, wanted] :
        {std::tuple{0.5f, false, 1}, {0.5f, false, 1}, {0.1f, false, 0}, {0.5f, true, 0}}) {
        kicks = 0;
        Get({.id = Flash, .loop = loop, .triggerInvocationTime = time, .triggerNumber = 3});
        // Stops shortly before the requested 0.5 seconds, to catch a trigger that fires too early.
        Seconds(0.4f);
        EXPECT_EQ(kicks, 0);
        Seconds(1);
        EXPECT_EQ(kicks, wanted) << time << loop;
    }
}

TEST_F(EffectRoot, AStoppedLoopingEffectFinishesBeforeItIsReusedOrCloned)
{
    EffectController& loop = *Get({.id = Flash, .loop = true});
    Seconds(3);
    // This only asks for the end: the effect leaves its loop and plays its finish, which takes
    // between 0.3 and 0.6 seconds here.
    loop.OnDormancy();
    Seconds(0.3f);
    EXPECT_TRUE(loop.IsDormancyRequest());
    Get({.id = Flash});
    // An effect that is finishing may be neither reused nor cloned, so the request must load the
    // template a second time.
    EXPECT_EQ(loads, 2);
    Seconds(0.3f);
    EXPECT_TRUE(loop.IsDormancy());
}

TEST_F(EffectRoot, ReleasingAHandleCancelsItsRequestButNeverEndsAReusedEffect)
{
    EffectOwner owner;
    // The owner is disposed before the answer arrives, so the callback must not run.
    root.CreateEffectToController({.id = Flash}, {owner, [](auto*) { ADD_FAILURE(); }});
    owner.Dispose();
    EffectHandle handle;
    root.CreateEffectToController({.id = Flash}, handle.Expect([](auto&) { ADD_FAILURE(); }));
    // A second Expect on the same handle replaces the first, whose callback must then stay silent.
    // Of the three requests only this one leaves an effect.
    root.CreateEffectToController({.id = Flash}, handle.Expect());
    Frames();
    EXPECT_EQ(Awake(), 1u);
    Seconds(1.2f);
    // The first of these reuses the effect that the handle once received, and the other two are
    // clones. The handle's claim ended with that earlier use, so releasing it must leave all three
    // awake.
    for (int i = 0; i < 3; ++i) Get({.id = Flash});
    handle.Release();
    EXPECT_EQ(Awake(), 3u);
    // Each of these must be answered with null; if one were left without an answer, Get would
    // throw.
    for (const int id : {0, -5, int{Missing}}) EXPECT_EQ(Get({.id = id}), nullptr);
}

TEST_F(EffectRoot, ThePlayersQualityAndDistanceSettingsSuppressEffects)
{
    AddCamera();
    GameConfig& config = Config::GetGameConfig();
    const struct {
        int level, range, rangeIndex, radius;
        // The effect is 20 away from the camera. The first row suppresses it, as it lies outside
        // the radius of 15. Each of the next three rows changes one value, radius to 25, range to
        // 20 or index to 3, and the effect is made. The last row has generous distances, so only
        // its level can be what suppresses it.
        bool made;
    } cases[] = {{5, 10, 2, 15, false}, {5, 10, 2, 25, true}, {5, 20, 2, 15, true}, {5, 10, 3, 15, true},
        {6, 1000, 3, 99, false}};
    for (const auto& one : cases) {
        master.Set(
            &YondelDatabase::EffectOptionTable, {{Flash, {.code = Flash, .level = one.level, .range = one.range}}});
        config.EffectRangeIndex = one.rangeIndex;
        config.EffectRangeRadius = one.radius;
        EXPECT_EQ(Get({.id = Flash, .pos = Vec3(20, 0, 0)}) != nullptr, one.made) << &one - cases;
        // Stays unset if neither callback runs, and then the comparison below fails as well.
        // Effects of the interface depend on the level alone, whatever their distance.
        std::optional<bool> shown;
        EffectRootController::CreateOneShotUIEffect(
            {.id = Flash, .pos = Vec3(20, 0, 0)}, [&](auto&) { shown = true; }, [&] { shown = false; });
        Frames();
        EXPECT_EQ(shown, one.level <= 5);
    }
}

TEST_F(EffectRoot, AnEffectShakesTheCameraOnlyIfMasterDataDefineTheShake)
{
    AddCamera();
    EffectController& effect = *Get({.id = Flash, .loop = true, .pos = Vec3(0)});
    const Transform& camera = Find("CameraRoot").transform;
    effect.KickTrigger(4);
    Frames(3);
    EXPECT_EQ(camera.Position(), Vec3(0));
    // Key 5 is the IntParam1 of the shake event in the fixture's effect file. Before this row
    // exists, the same trigger must leave the camera where it is.
    master.Set(&YondelDatabase::ShakeCameraTable, {{5, master.Rows({ShakeCameraData{5, 1, 1, 0, 1, 0.5f, 10, 5}})}});
    for (int i = 0; i < 2; ++i) { // the second shake begins during the first
        effect.KickTrigger(4);
        Frames(3);
        EXPECT_GT(glm::length(camera.Position()), 0);
    }
    Seconds(0.6f);
    // The second shake started while the camera was displaced, so this fails if it took the
    // displaced position for the place to return to.
    EXPECT_TRUE(Near(camera.Position(), Vec3(0)));
}

TEST_F(EffectRoot, AnEffectFollowsHidesAndEndsWithItsTarget)
{
    Fighter &ann = AddFighter(), &bob = AddFighter({5, 0, 0});
    EffectController& effect = *Attach(Follower, EffectAttachment::To(ann));
    ann.transform.SetPosition({1, 0, 0});
    ann.object.layer = LayerUtility::UiModel.Layer;
    Frames();
    // Follower attaches to the target's center, which is 1 above its position here, and it takes
    // over the target's layer as well.
    EXPECT_EQ(effect.transform.Position(), Vec3(1, 1, 0));
    EXPECT_EQ(effect.object.layer, LayerUtility::UiModel.Layer);
    ann.object.layer = 0;
    ann.object.SetActive(false);
    Frames();
    EXPECT_EQ(effect.object.layer, LayerUtility::TransparentFX.Layer);
    EXPECT_FALSE(effect.object.Get<GlimraInstance>()->Enabled());
    EXPECT_FALSE(effect.object.Get<MeshRenderer>()->Enabled());

    root.ForceDormancy(EffectDeleteType::All);
    // The same object must come back, to show that being hidden with the first target and that
    // target's layer don't carry over to the next one.
    ASSERT_EQ(Attach(Follower, EffectAttachment::To(bob)), &effect);
    // The effect now belongs to the other fighter, so clearing the effects of its former target
    // must not end it.
    ann.ClearAttachedEffect();
    Seconds(1);
    EXPECT_EQ(effect.transform.Position(), Vec3(5, 1, 0));
    EXPECT_EQ(effect.object.layer, 0);
    EXPECT_TRUE(effect.object.Get<GlimraInstance>()->ActiveAndEnabled());
    EXPECT_TRUE(effect.object.Get<MeshRenderer>()->Enabled());
    scene.Destroy(&bob.object);
    Seconds(1);
    EXPECT_TRUE(effect.IsDormancy());
}

TEST_F(EffectRoot, ClearingEffectsCanSpareEnchantmentsAndEffectsOnOtherLayers)
{
    const EffectAttachment to = EffectAttachment::To(AddFighter());
    const Ref<EffectController> enchantment = Attach(Enchantment, to), follower = Attach(Follower, to),
                                other = Get({.id = Flash, .loop = true});
    other->object.layer = 9;
    // The enchantment is spared by the delete type and `other` by its layer 9, which isn't listed.
    // Only the follower ends, which leaves two awake.
    root.ForceDormancy(EffectDeleteType::PresistentEffectExclusion, std::array{0, 1});
    EXPECT_TRUE(follower->IsDormancy());
    EXPECT_EQ(Awake(), 2u);
    root.DeleteAllEffect(EffectDeleteType::PresistentEffectExclusion);
    const Ref<EffectController> next = Attach(Follower, to); // must not reuse the effect that is being destroyed
    Frames();
    EXPECT_TRUE(enchantment && next && !follower && !other);
    EXPECT_EQ(root.GetTransformEnchantEffects().size(), 1u);
    root.DeleteAllEffect();
    Frames();
    EXPECT_FALSE(enchantment);
}

TEST_F(EffectRoot, AnEffectBetweenTwoFightersIsHiddenWhileTheTargetIsDeadAndEndsWhenTheSourceDies)
{
    Fighter &source = AddFighter({1, 0, 0}), &target = AddFighter();
    EffectController& effect = *Get<&EffectRootController::CreateTargetEffectToController>(
        {.id = Tether, .loop = true}, Ref(&source.object), Ref(&target.object));
    // The length is the full distance, but the effect turns only horizontally: from the source at
    // (1, 0, 0) the first target is 3 up and 4 ahead, so the length is 5 and the end lies at z 5.
    // The second target, 21 away, is cut to the maximum of 6, and the third, 0.5 away, is
    // stretched to the minimum of 1.
    for (const auto& [place, end] :
        {std::pair<Vec3, Vec3>{{1, 3, 4}, {1, 0, 5}}, {{-20, 0, 0}, {-5, 0, 0}}, {{1, 0, -0.5f}, {1, 0, -1}}}) {
        target.transform.SetPosition(place);
        Frames();
        EXPECT_TRUE(Near(effect.transform.Child(0).Position(), end, 0.001f));
    }
    EXPECT_EQ(root.FindTargetEffect(source.object), effect.myTargetCtrl.Get());
    // A dead target only hides the effect, which must return when the target lives again. The
    // source's death, further down, ends it for good.
    for (const bool dead : {true, false}) {
        target.dead = dead;
        Frames();
        EXPECT_EQ(effect.object.Get<GlimraInstance>()->Enabled(), !dead);
    }
    source.dead = true;
    Seconds(1);
    EXPECT_TRUE(effect.IsDormancy());
}

TEST_F(EffectRoot, AnEffectIsHiddenWhileItIsFarFromTheCameraOrPhotoModeHidesIt)
{
    auto& camera = scene.Create("camera").Add<Camera>();
    camera.object.tag = TagName::MainCamera;
    auto& effect =
        *Make(R"({ "components": [ { "type": "GlimraInstance", "ShowHideDistance": 10 } ] })").Get<GlimraInstance>();
    // The camera is at the effect's own position here, so only the photo mode flag can hide the
    // effect. It is lifted before the distance is tested.
    effect.SetEnable(false, GlimraInstance::cDisableFlagPhotoMode);
    Frames();
    EXPECT_FALSE(effect.Enabled());
    effect.SetEnable(true, GlimraInstance::cDisableFlagPhotoMode);
    // The limit itself already hides the effect: at distance 10 it is disabled, at 9 it is shown.
    for (const float distance : {10.0f, 9.0f}) {
        camera.transform.SetPosition({distance, 0, 0});
        Frames();
        EXPECT_EQ(effect.Enabled(), distance < 10);
    }
}

TEST_F(EffectRoot, TheFullScreenEffectWindowClosesWhenItsLastEffectEndsIsSkippedOrIsMissing)
{
    using Window = UIOneShotFullScreenEffectWindow;
    const Running waiting = root.StartRoutine(Window::PlayAndWait(Flash, false));
    Seconds(0.7f);
    // Joins the window 0.7 seconds after the first effect. At 1.4 seconds the first is over but
    // this one isn't, so the routine still waits; at 2.1 seconds both have ended and the window
    // closes.
    Window::Play(Flash, true);
    Seconds(0.7f);
    EXPECT_FALSE(waiting.Done());
    Seconds(0.7f);
    EXPECT_TRUE(waiting.Done());

    for (const int id : {Flash, Missing}) {
        const Running next = root.StartRoutine(Window::PlayAndWait(id, true));
        Frames(3);
        // Far less than the effect's one second has passed, so only the skip can end the wait. The
        // missing effect gets no tap, because the window must close by itself.
        if (id == Flash) Tap("OnClickSkipButton");
        Frames(3);
        EXPECT_TRUE(next.Done());
        EXPECT_EQ(Awake(), 0u);
    }
}

TEST_F(EffectRoot, HidingAUIEffectPlayerEndsItsEffectButAUIPartsEffectPlayerKeepsIt)
{
    for (const std::string type : {"UIEffectPlayer", "UIPartsEffectPlayer"}) {
        SceneObject& player = Make(R"({ "layer": 9, "position": [30, 0, 0], "components": [ { "type": ")" + type +
                                   R"(", "effectID": 1, "startDelayTime": 0.5 } ] })");
        // The start delay is 0.5 seconds: there is no effect at 0.4 and one at 0.7.
        Seconds(0.4f);
        EXPECT_EQ(Awake(), 0u);
        Seconds(0.3f);
        EffectController& effect = *scene.All<EffectController>().at(0);
        EXPECT_EQ(effect.object.layer, 9);
        EXPECT_TRUE(Near(effect.transform.Position(), {30, 0, 0}, 0.01f));
        EXPECT_NEAR(effect.transform.WorldScale().y, 1000, 0.1f);
        player.SetActive(false);
        Seconds(1);
        EXPECT_EQ(effect.IsDormancy(), type == "UIEffectPlayer");
        player.SetActive(true);
        Seconds(1);
        // Shown again, either kind of player must have exactly one effect: a new use for the one
        // that ended its effect, and no second one beside the effect that was kept.
        EXPECT_EQ(Awake(), 1u);
        // The effect must end with its player, as the next round begins by expecting none awake.
        scene.Destroy(&player);
        Seconds(1);
    }
}

TEST_F(EffectRoot, TheRouteLineShortensAsThePlayerWalksAndShowsTheRouteWithTheHighestPriority)
{
    using enum MoveLineEffectController::UseType;
    auto& route = scene.Create("player").Add<MoveLineEffectController>();
    route.Set(AutoMove, {{0, 0, 2}, {0, 0, 4}, {4, 0, 4}}, true);
    Frames(3);
    const auto line = [&] { return std::vector<Vec3>(scene.All<LineRenderer>().at(0)->points); };
    // The line starts at the player, so three route points make four line points.
    EXPECT_EQ(line().size(), 4u);
    route.transform.SetPosition({0, 0, 3});
    Frames();
    // The player at z 3 has passed the point at z 2, so that point is gone and the line begins at
    // the player. Its points lie 1 above the route.
    const std::vector<Vec3> ahead{{0, 1, 3}, {0, 1, 4}, {4, 1, 4}};
    EXPECT_EQ(line(), ahead);
    route.Set(TutorialMove, {{9, 0, 9}}, false);
    Seconds(1);
    EXPECT_EQ(line().back(), Vec3(9, 1, 9));
    EXPECT_EQ(Awake(), 1u);
    // The lower route was only covered, not dropped, so it must show at once, without another
    // frame. It was set with `true` and has two effects awake, while the tutorial's route had just
    // the line.
    route.Clear(TutorialMove);
    EXPECT_EQ(line(), ahead);
    EXPECT_EQ(Awake(), 2u);
    route.Clear(AutoMove);
    Seconds(1);
    EXPECT_EQ(Awake(), 0u);
}

TEST_F(EffectRoot, LampsShineAtTheirLightingLevelsAndAModelsEffectIsNeitherDuplicatedNorReplaced)
{
    WeatherManager weather;
    WeatherManager::SetInstance(weather);
    Fighter& yondel = AddFighter();
    auto& links = yondel.object.Add<ModelLinkEffectController>();
    links.Initialize(yondel);
    links.AddFixingLinkEffects(master.Rows({ModelLinkEffectData{
        .effectCode = Follower, .targetWeatherLightingLevel = master.Rows<std::uint8_t>({2, 3})}}));
    const Transform& glass = Make(R"({ "components": [ { "type": "DisplayTimeController", "useWeatherLightLevel": true,
        "displayedWeatherLightLevel": [2, 3], "updateDurationSecond": 1 } ],
        "children": [ { "components": [ { "type": "DisplayTimeTargetController" } ] } ] })")
                                 .transform.Child(0);
    // Both the linked effect and the glass are for levels 2 and 3. The final 1 checks that they go
    // out again, and two seconds leave room for the one-second update interval.
    for (const int level : {1, 2, 3, 1}) {
        weather.nowWeatherData.emplace().weatherLightingLevel = level;
        Seconds(2);
        EXPECT_EQ(Awake(), level > 1 ? 1u : 0u);
        EXPECT_EQ(glass.LocalScale().x, level > 1 ? 1 : 0);
    }
    // The second call comes while the first effect is still loading and must not add a duplicate.
    // The later request for the same type, with another effect, must not replace it either.
    for (int i = 0; i < 2; ++i) links.AddDynamicLinkEffect(DynamicLinkEffectType::None, Enchantment);
    Seconds(1);
    links.AddDynamicLinkEffect(DynamicLinkEffectType::None, Follower);
    Seconds(1);
    ASSERT_EQ(Awake(), 1u);
    EXPECT_EQ(scene.All<EffectController>()[0]->EffectId, Enchantment);
}

TEST_F(EffectRoot, AWeaponsEffectAttachesToItsBoneOnceTheModelIsLoaded)
{
    using Rows = List<EquipmentEffectTableData>;
    const auto row = [&](int id) {
        return master.Rows<EquipmentEffectTableData>({{.effectId = id, .effectParentTransformName = "Hand"}});
    };
    const auto weapons = master.Entries<std::uint32_t, Rows>({{50, row(OnBone)}, {51, row(Missing)}}),
               bodies = master.Entries<std::uint32_t, Rows>({{60, row(Follower)}});
    master.Set(&YondelDatabasePartial::EquipmentEffectTable,
        {{7, master.Entries<std::uint32_t, Table<std::uint32_t, Rows>>({{0, weapons}, {1, bodies}})}});
    auto& equipment = scene.Create("model").Add<EquipmentEffectController>();
    int setUps = 0;
    equipment.OnEndSetup.Add(*this, [&] { ++setUps; });
    equipment.SetupEffects(70, 60, 0, 0);
    equipment.StartRoutine(equipment.WaitSetupsEffects(70, 0, 50, 51));
    EXPECT_EQ(setUps, 1);
    // Comes before the effect has been loaded. The setting must be remembered and applied once the
    // effect exists.
    equipment.ShowWeaponEffects(50, false);
    Frames(3);
    // Both setups have reported their end, although weapon 51 refers to an effect without a
    // template. Such an effect must not hold up the others.
    EXPECT_EQ(setUps, 2);
    // The master data name the bone only as Hand, and no such bone existed until now. The loaded
    // effect must wait for it and then take its position.
    Transform& hand = scene.Create("Hand_R", &equipment.transform).transform;
    equipment.object.Add<SkinnedMeshRenderer>().bones = std::vector<Ref<Transform>>{&equipment.transform, &hand};
    hand.SetPosition({1, 2, 3});
    Seconds(1);
    EXPECT_EQ(Awake(), 1u);
    // The first setup asked for body 60, but the second passed 0 in its place, so no body effect
    // may remain.
    EXPECT_TRUE(equipment.AttachedEffectList(EquipmentEffectTargetType::Body).empty());
    const auto glow = equipment.WeaponAttachedEffectControllers().at(0);
    EXPECT_EQ(glow->transform.Position(), Vec3(1, 2, 3));
    EXPECT_TRUE(glow->IsTemporaryHide()) << "the weapon was put away while its effect was loading";
    equipment.ShowWeaponEffects(50, true);
    EXPECT_FALSE(glow->IsTemporaryHide());
}

TEST_F(EffectRoot, AWarpGateIsARowOfEffectsThatDependOnWhetherItCanBePassed)
{
    // The top of this floor is at y -3. The gate's effects are expected 1 above it, at y -2.
    Make(
        R"({ "layer": 12, "position": [0, -3.5, 0], "components": [ { "type": "BoxCollider", "size": [50, 1, 50] } ] })");
    // A width of 1 with a spacing of 0.2 gives 6 effects, as both ends count; a width of 2 expects
    // 10. A spacing of 0 must give an empty gate.
    for (const auto& [width, spacing, count] : {std::tuple{1.0f, "0.2", 6}, {2.0f, "0.2", 10}, {2.0f, "0", 0}}) {
        SceneObject& place = scene.Create("gate");
        place.transform.SetLocalScale({width, 1, 1});
        place.transform.SetAngles({0, 90, 0});
        auto& gate = *Make(std::string(R"({ "components": [ { "type": "WarpEffectController", "m_PassableEffectID": 1,
            "m_CanNotPassEffectID": 360002021, "m_RelativeDistance": )") +
                               spacing + " } ] }",
            &place.transform)
                          .Get<WarpEffectController>();
        for (const bool passable : {true, false}) {
            gate.IsPassable = passable;
            // The gate is told to rebuild its row after the change. The second frame is for
            // templates that still have to be loaded.
            gate.IsReset = true;
            Frames(2);
            ASSERT_EQ(gate.transform.Count(), count);
            if (count == 0) continue;
            // The gate is turned by 90 degrees, so its width runs along z and the first effect
            // stands at half the width.
            EXPECT_TRUE(Near(gate.transform.Child(0).Position(), {0, -2, width / 2}, 0.01f));
            // The LineRenderer tells the two effects apart: the template for the closed gate has
            // one, and Flash has none.
            EXPECT_EQ(gate.transform.Child(0).object.Get<LineRenderer>() == nullptr, passable);
        }
    }
}

TEST(EffectIds, TheEffectOfAHitDependsOnItsKindAndElement)
{
    namespace Hit = enum_hit_attribute_type;
    namespace Damage = enum_damage_type;
    EXPECT_EQ(EffectID::HitEffect(Hit::slash, Damage::physics, enum_attribute::none), 10103110);
    EXPECT_EQ(EffectID::HitEffect(Hit::stab, Damage::magic, enum_attribute::darkness), 10103236);
    // A hit kind outside the named ones still gets an effect. Recovery has none and gives 0, an id
    // that LoadEffectTemplate answers with null.
    EXPECT_EQ(EffectID::HitEffect(Hit::type(9), Damage::physics, enum_attribute::fire), 10103143);
    EXPECT_EQ(EffectID::HitEffect(Hit::blow, Damage::recover, enum_attribute::fire), 0);
}

} // namespace
} // namespace yondel
