/*
 * Tests the helpers for scene objects together with small components, the object pool, timers and
 * UI functions. Most tests use a fixture with a scene, a root object and a component on it, and
 * the others create what they need. Time passes only when a test calls Frame or Frames on its
 * scene or moves a manual clock, so each expectation belongs to an exact moment. Callbacks append
 * to a string or raise a counter, which shows their number and often their order.
 */
#include "core/object_helpers.h"

#include "core/names.h"
#include "core/objects/object_pool.h"
#include "core/objects/schedule_component.h"
#include "core/objects/small_components.h"
#include "core/once_per_frame.h"
#include "core/remaining_time_control.h"
#include "core/ui_utility.h"
#include "core/widget_utility.h"
#include "engine/camera.h"
#include "engine/device_clock.h"
#include "engine/physics/physics.h"
#include "engine/scene.h"
#include "engine/ui/ui_button.h"
#include "engine/ui/ui_panel.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

class ObjectHelpers : public testing::Test {
protected:
    SceneObject& Make(const std::string& name, SceneObject* parent = nullptr, int layer = 0)
    {
        SceneObject& made = scene.Create(name, parent ? &parent->transform : nullptr);
        made.layer = layer;
        return made;
    }
    // Declared first, since members are initialized in this order: root is created in the scene,
    // and the component on root.
    Scene scene;
    SceneObject& root = Make("root");
    YondelBehaviour& component = root.Add<YondelBehaviour>();
};

TEST_F(ObjectHelpers, DelayedCallsAreMadeWhenDueAndCancelledWhenTheObjectIsDeactivated)
{
    std::string said;
    const auto say = [&](const char* what) { return [&said, what] { said += what; }; };
    int asked = 0;
    Delay(component, 0, say("now "));
    Delay(component, 0.5f, say("half "));
    DelayFrame(component, 2, say("two "));
    DelayNextFrame(component, say("next "));
    // The function is asked once right here and once in each frame, so the fourth call, in the
    // third frame, returns false.
    Wait(component, [&] { return ++asked < 4; }, say("waited "));
    EXPECT_EQ(said, "now ");
    // Frame 1 brings "next" and frame 2 "two". In frame 3 the game time reaches 0.6, which is past
    // 0.5, and the last wait ends as well.
    scene.Frames(3, 0.2f);
    EXPECT_EQ(said, "now next two half waited ");
    // Switching the object off drops this call for good; switching it on again doesn't bring it
    // back.
    DelayNextFrame(component, say("never"));
    root.SetActive(false);
    root.SetActive(true);
    scene.Frames(2);
    EXPECT_EQ(said, "now next two half waited ");
}

TEST_F(ObjectHelpers, AReactionOncePerFrameRunsOnceForAllCallsAndNotAfterItsOwnersEnd)
{
    int runs = 0;
    // Declared outside the block, so that it outlives the owner that the reaction depends on.
    std::function<void()> react;
    {
        const struct : Tracked {
        } owner;
        react = OncePerFrame(owner, [&] {
            // Only the first run asks for another one. So four frames bring two runs: one for the
            // hundred calls and one for this call.
            if (++runs == 1) react(); // what it does may call for it again
        });
        for (int call = 0; call < 100; ++call) react();
        EXPECT_EQ(runs, 0);
        scene.Frames(4);
        EXPECT_EQ(runs, 2);
        // This request is still open when the owner is destroyed at the end of the block, and it
        // must not run after that.
        react();
    }
    scene.Frames(2);
    EXPECT_EQ(runs, 2);
}

// Takes pointers that the condition copies, since the routine goes on after this call has
// returned. The caller's variables must outlive it.
Routine Ask(const bool* isAnswered, std::string* said)
{
    *said = co_await WaitAtMost(10, [=] { return *isAnswered; }) ? "answered" : "given up";
}

TEST_F(ObjectHelpers, TimeInTheBackgroundDoesNotCountTowardsATimeout)
{
    for (const bool isAnswered : {true, false}) {
        bool answer = false;
        std::string said;
        component.StartRoutine(Ask(&answer, &said));
        // If this frame counted in full, the limit of 10 seconds would be exceeded and the routine
        // would give up here.
        scene.Frame(3600); // the game was in the background for an hour
        EXPECT_EQ(said, "");
        // Set only after the long frame, so the routine has to be still waiting in order to notice
        // it.
        answer = isAnswered;
        scene.Frames(10, 1);
        EXPECT_EQ(said, isAnswered ? "answered" : "given up");
    }
}

TEST_F(ObjectHelpers, ALoadDoesntCallBackAfterItsComponentIsDestroyed)
{
    std::function<void(std::shared_ptr<Asset>)> answer;
    // The source only keeps the callback, so the test decides when a load ends and with what. Each
    // new load replaces the callback kept before.
    SetAssetSource({}, [&](const std::string&, auto loaded) { answer = loaded; });
    int loads = 0;
    const std::function<void(std::shared_ptr<TextAsset>)> count = [&](const std::shared_ptr<TextAsset>& text) {
        // A found asset counts 1 and a missing one 10, so a total of 11 means exactly one call of
        // each kind.
        loads += text ? 1 : 10;
    };
    LoadResourceAsync(component, "a.txt", count);
    answer(std::make_shared<TextAsset>());
    component.StartRoutine(LoadResourceAsyncRoutine(Ref<Component>(&component), "a.txt", count));
    answer(nullptr);
    // Gives the routine a frame to go on with its answer before the calls are counted.
    scene.Frame(0.1f);
    EXPECT_EQ(loads, 11);
    LoadResourceAsync(component, "a.txt", count);
    component.DeleteThisObject();
    EXPECT_FALSE(root.Active());
    // The destruction is carried out in this frame, so the answer that follows comes too late for
    // the component.
    scene.Frame(0.1f);
    answer(std::make_shared<TextAsset>());
    EXPECT_EQ(loads, 11);
    // The source refers to a local variable of this test and must not stay in place after it.
    SetAssetSource({});
}

TEST_F(ObjectHelpers, ALayerIsSetForAWholeTreeExceptForHiddenPartsOfACharacter)
{
    SceneObject& hidden = Make("hidden", &root, LayerUtility::Hide.Layer);
    SceneObject& parked = Make("parked", &hidden, 3);
    SceneObject& shown = Make("shown", &root, 4);
    SetCharacterLayerRecursively(root, 7);
    // Both objects have got layer 7.
    EXPECT_EQ(root.layer + shown.layer, 14);
    // The object above it is on the layer "Hide", which ends the descent there, although this one
    // is on layer 3 itself.
    EXPECT_EQ(parked.layer, 3);
    UIUtility::SetLayer(&root, 7);
    EXPECT_EQ(parked.layer, 3) << "the root is on the layer already";
    // Unlike the function for characters, this one goes on below the hidden object.
    UIUtility::SetLayer(&component, 8);
    EXPECT_EQ(parked.layer, 8);
}

TEST_F(ObjectHelpers, InstantiatesTemplatesBelowAParentAndDeletesObjects)
{
    root.layer = 5;
    SceneObject& pattern = Make("Cell");
    Make("below", &pattern);
    pattern.transform.SetLocalPosition({1, 2, 3});
    pattern.transform.SetLocalScale({2, 2, 2});
    // Made this way, the copy keeps the pattern's name, gets position 0 and scale 1, and passes
    // the root's layer 5 on to the objects below it.
    SceneObject* made = UIUtility::Instantiate(&root, Template<SceneObject>(pattern));
    EXPECT_EQ(made->name, "Cell");
    EXPECT_EQ(made->transform.LocalPosition(), Vec3(0));
    EXPECT_EQ(made->transform.LocalScale(), Vec3(1));
    EXPECT_EQ(made->transform.Child(0).object.layer, 5);
    EXPECT_EQ(UIUtility::Instantiate(nullptr, Template<SceneObject>(pattern))->name, "Cell(Clone)");
    EXPECT_EQ(UIUtility::Instantiate(&root, "missing"), nullptr);
    // This helper resets the scale only, so the pattern's position remains.
    EXPECT_EQ(InstantiateAsChild(root, Template<SceneObject>(pattern)).transform.LocalPosition(), Vec3(1, 2, 3));
    // Both copies below the root contain such an object, and the one in the first copy is found.
    EXPECT_EQ(Utility::FindSceneObject(root, "below"), &made->transform.Child(0).object);

    const Ref<SceneObject> ref(made);
    UIUtility::DeleteObject(ref);
    // The deleted copy leaves its parent at once, so only one of the two copies is left, even
    // before the next frame.
    EXPECT_EQ(root.transform.Count(), 1);
    // Having no object is allowed here and in the next call.
    UIUtility::DeleteObject(nullptr);
    UIUtility::SetActive(Ref<SceneObject>(), true);
    UIUtility::DeleteChildren(&root);
    scene.Frame(0.1f);
    EXPECT_FALSE(ref);
    EXPECT_EQ(root.transform.Count(), 0);
}

TEST_F(ObjectHelpers, ACharacterIsShownAndHiddenByItsScale)
{
    Utility::AppearCharachter(root.transform, 1.5f, true);
    EXPECT_TRUE(Utility::IsVisibleCharachter(root.transform));
    EXPECT_EQ(root.transform.LocalScale(), Vec3(1.5f));
    Utility::AppearCharachter(root.transform, 1.5f, false);
    EXPECT_FALSE(Utility::IsVisibleCharachter(root.transform));
}

TEST(Utility, SetsAndStoresWhichEquipmentIsShown)
{
    // The result has the second value's bits where the third has ones, and the first value's bits
    // elsewhere: 0010 and 1000 make 1010.
    EXPECT_EQ(Utility::SetFlags(0b1100, 0b0011, 0b0110), 0b1010u);
    // Position 35 becomes 35 - 32 = 3, whose bit is worth 8, and 255 - 8 = 247.
    EXPECT_EQ(Utility::SetShowEquipmentFlags(Utility::ShowAllEquipment, 35, false), 247u)
        << "positions wrap around after 31";
    EXPECT_EQ(Utility::GetSlotShowStateKey(42, SlotSwitchType::All), "SlotShowStateMain42");
    // The test has stored nothing for this slot yet, and it counts as shown.
    EXPECT_TRUE(Utility::GetCharacterSlotShowState(42, SlotSwitchType::Sub));
    Utility::SetCharacterSlotShowState(42, SlotSwitchType::Sub, false);
    EXPECT_FALSE(Utility::GetCharacterSlotShowState(42, SlotSwitchType::Sub));
    bool seen[3]{};
    // Both limits can be drawn. A hundred draws make it practically impossible to miss one of
    // them, and index 0 would reveal a value that is too low.
    for (int i = 0; i < 100; ++i) seen[UIUtility::Random(1, 2)] = true;
    EXPECT_TRUE(!seen[0] && seen[1] && seen[2]);
    // With 10 textures per file, 25 / 10 gives file 2 and the remainder 5 gives the index.
    EXPECT_EQ(UIUtility::GetTextureParamFromID(25, 10).file_index, 2);
    EXPECT_EQ(UIUtility::GetTextureParamFromID(25, 10).index, 5);
}

TEST(Division, OfColorsYieldsOneForChannelsWhoseDivisorIsZero)
{
    const Color result = Division({1, 2, 3, 4}, {2, 0, 3, 8});
    // Green is 1 because its divisor is 0, blue because 3 / 3 is 1.
    EXPECT_EQ(result, (Color{0.5f, 1, 1, 0.5f}));
}

TEST(ObjectPoolManager, KeepsALimitedNumberOfObjectsForOneMinute)
{
    Scene scene;
    ObjectPoolManager pool;
    pool.InitializeManager(scene.Create("field"));
    const auto make = [&] { return Ref<SceneObject>(&scene.Create("monster")); };
    const Ref<SceneObject> a = make(), b = make(), c = make();
    // Refused because no pool has been created for this id.
    EXPECT_FALSE(pool.TryRecycle(1, *a));
    pool.CreatePool(1);
    pool.CreatePool(2);
    EXPECT_TRUE(pool.TryRecycle(1, *a) && pool.TryRecycle(1, *b) && pool.TryRecycle(1, *c));
    EXPECT_FALSE(a->Active());
    scene.DestroyNow(c.Get());
    EXPECT_EQ(pool.Spawn(1), b.Get()) << "the object that was pooled last has been destroyed";
    EXPECT_TRUE(b->Active());
    EXPECT_EQ(b->transform.Parent(), nullptr);
    EXPECT_EQ(pool.Spawn(2), nullptr);
    EXPECT_THROW(pool.Spawn(3), Error);
    // The first object still waits in pool 1, and the limit holds for both pools together. So 1 to
    // 15 objects are pooled before these calls, and 16 after them.
    for (int i = 0; i < 15; ++i) EXPECT_TRUE(pool.TryRecycle(2, *make())) << i;
    EXPECT_FALSE(pool.TryRecycle(2, *b));

    // Raises the limit for the length of a frame, so that the 60 seconds below count in full.
    scene.time.longest = 100;
    scene.Frame(60);
    // Exactly 60 seconds have passed, which is still within the limit, so nothing is destroyed.
    pool.OnUpdate();
    scene.Frame(0.5f);
    EXPECT_TRUE(a);
    a->SetActive(true); // other code uses it again
    // Now 60.5 seconds have passed. The active object is only taken out of its pool, while those
    // in pool 2 are destroyed.
    pool.OnUpdate();
    scene.Frame(0.5f);
    EXPECT_TRUE(a);
    EXPECT_EQ(pool.Spawn(2), nullptr) << "all have been pooled for too long";
    pool.ClearPool();
    EXPECT_FALSE(pool.IsPoolCreated(1));
}

TEST(ThreadingScheduleComponent, CallsBackInRealTimeEvenWhileTheGameIsPaused)
{
    Scene scene;
    auto& schedule = scene.Create("window").Add<ThreadingScheduleComponent>();
    // Game time stands still, so only real time can make the calls below due.
    scene.time.scale = 0;
    int calls = 0;
    const auto count = [&](ThreadingScheduleComponent&) { ++calls; };
    const auto callsAfter = [&](float seconds) {
        scene.Frame(seconds);
        // Returns the calls made in this frame and sets the counter back for the next check.
        return std::exchange(calls, 0);
    };
    schedule.OnTimeout.Add(schedule, count);
    schedule.SetTimeout(100);
    EXPECT_EQ(callsAfter(0.09f), 0);
    schedule.SetTimeout(100);
    EXPECT_EQ(callsAfter(0.09f), 0) << "the second time-out replaces the first";
    // 0.09 + 0.02 seconds are 110 ms since the second SetTimeout.
    EXPECT_EQ(callsAfter(0.02f), 1);
    // The time-out has removed its listener, so the next part has to add it again.
    EXPECT_TRUE(schedule.OnTimeout.Empty());
    schedule.OnTimeout.Add(schedule, count);
    // The first call is due at once and the next ones at 1, 2, 3 seconds and so on. The frames
    // below end at 0.1, 2.6, 2.9 and 3.1 seconds, so the calls due at 1 and 2 become a single one.
    schedule.SetInterval(1000, 0);
    EXPECT_EQ(callsAfter(0.1f), 1);
    EXPECT_EQ(callsAfter(2.5f), 1) << "once per frame";
    EXPECT_EQ(callsAfter(0.3f), 0);
    EXPECT_EQ(callsAfter(0.2f), 1);
    schedule.SetEnabled(false);
    callsAfter(1);
    schedule.SetEnabled(true);
    EXPECT_EQ(callsAfter(0.1f), 0) << "calls that were due while disabled are skipped";
    // The call due at 4 seconds fell into the disabled time; this is the one due at 5.
    EXPECT_EQ(callsAfter(1), 1);
    schedule.Stop();
    EXPECT_EQ(callsAfter(5), 0);
}

TEST(RemainingTimeControl, ReportsTheRemainingTimeEverySecondUntilItHasPassed)
{
    ManualClock clock;
    Scene scene;
    ServerClock::GetInstance().Set(10'000);
    RemainingTimeControl control;
    std::string said;
    control.Init([&](TimeSpan remaining) { said += std::to_string(remaining.milliseconds) + " "; });
    control.Set(13'500, 60);
    for (int i = 0; i < 20; ++i) {
        clock.Pass({250});
        scene.Frame(0.25f);
        control.Update();
    }
    // The steps add up to 5 seconds. After 4 of them the time has passed by 500 ms, which is
    // reported once, and the fifth second brings no report.
    EXPECT_EQ(said, "3500 2500 1500 500 -500 ");
    control.Set(0, 60);
    EXPECT_TRUE(control.IsComplete());
}

TEST(TextureScaleResizer, AdaptsTheTextureToTheCamerasAspectRatio)
{
    Scene scene;
    SceneObject& cameraObject = scene.Create("Main Camera");
    Camera& camera = cameraObject.Add<Camera>();
    SceneObject& screen = scene.Create("screen");
    const auto material = std::make_shared<Material>();
    // The renderer shares this material with the test, which can therefore read the scale from it.
    screen.Add<LineRenderer>().shared = std::vector{material};
    screen.Add<TextureScaleResizer>();
    const struct {
        // The longer side keeps scale 1 and the shorter one gets the ratio 1080 / 1920 = 0.5625.
        Vec2 pixels, scale;
    } cases[] = {{{1920, 1080}, {1, 0.5625f}}, {{1080, 1920}, {0.5625f, 1}}};
    for (const auto& [pixels, scale] : cases) {
        camera.targetSize = pixels;
        scene.Frame(0.1f);
        EXPECT_EQ(material->PlacingOf(Property("_MainTex")).scale, scale);
    }
}

TEST_F(ObjectHelpers, UIUtilityScrollsPanelsFindsTheNextFreeDepthAndDisablesButtons)
{
    UIPanel& panel = root.Add<UIPanel>();
    panel.SetBaseRegion({0, 0, 300, 200});
    UIUtility::SetPanelPosition(&panel, 40, -20);
    EXPECT_EQ(panel.BaseRegion(), Vec4(40, -20, 300, 200));
    // The object moves opposite to the region, so the two offsets cancel each other out and the
    // visible part stays in place.
    EXPECT_EQ(root.transform.LocalPosition(), Vec3(-40, 20, 0));
    UIUtility::ResetPanelPosition(&panel);
    scene.Frames(60);
    EXPECT_EQ(root.transform.LocalPosition(), Vec3(0));

    SceneObject& object = Make("sprite", &root);
    UISprite& sprite = object.Add<UISprite>();
    // The result is one more than the highest depth in use, also when that is negative: -5 gives
    // -4.
    EXPECT_EQ(UIUtility::CalculateNextDepth(&root), 1);
    sprite.SetDepth(-5);
    EXPECT_EQ(UIUtility::CalculateNextDepth(&root), -4);
    UIUtility::SetSprite(&sprite, "");
    EXPECT_FALSE(object.Active());
    // The sprite's object is inactive now and doesn't count, and without another widget the result
    // is 0.
    EXPECT_EQ(UIUtility::CalculateNextDepth(&root), 0);
    UIUtility::SetSprite(&sprite, "icon_7");
    EXPECT_TRUE(object.Active());

    UIButton& button = object.Add<UIButton>();
    UIUtility::EnableButton(&button, false);
    // Switching the object off and on must not enable the button again.
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(button.GetState(), UIButton::State::Disabled);
    EXPECT_FALSE(button.Enabled());
}

} // namespace
} // namespace yondel
