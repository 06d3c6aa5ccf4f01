/*
 * Stresses the scene with random changes from two sides. The test creates, moves, clones and
 * destroys objects, sends touches and runs frames, while a component among those objects makes
 * changes of its own from inside the scene's callbacks. Nothing is compared with an expected
 * result: a run fails by crashing, by an exception that isn't caught or by a sanitizer's report.
 * Both generators start from the number of the round, so a failing round can be repeated.
 */
#include "engine/platform/random.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_screen.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Filled only while a round runs. When it is empty, Act does nothing.
std::optional<Random> dice;

/// Changes the scene now and then, during any of its callbacks.
class Rash : public Component, public TouchListener {
public:
    void OnCreate() override { Act(); }
    void OnEnable() override
    {
        Act();
        StartRoutine(ActAgain());
    }
    void OnStart() override { Act(); }
    void OnUpdate() override { Act(); }
    void OnDisable() override { Act(); }
    void OnDestroy() override { Act(); }
    void OnTreeChange() override { Act(); }
    void OnPress(bool) override { Act(); }
    void OnDrag(Vec2) override { Act(); }
    void OnSelect(bool) override { Act(); }

private:
    Routine ActAgain()
    {
        // Acts in five later frames as well, so that changes also come from within a resumed
        // routine.
        for (int i = 0; i < 5; ++i) {
            co_await NextFrame();
            Act();
        }
    }
    void Act()
    {
        Scene& scene = object.GetScene();
        SceneObject* above = transform.Parent() ? &transform.Parent()->object : nullptr;
        // The upper bound is excluded, and 8 of the 50 values do something, so about one call in
        // six changes the scene. Each case returns at once, as this object may be gone by then.
        switch (dice ? dice->Range(0, 50) : -1) {
        case 0:
            return scene.DestroyNow(&object);
        case 1:
            return scene.DestroyNow(above);
        case 2:
            return scene.DestroyNow(this);
        case 3:
            return scene.Destroy(&object);
        case 4:
            return object.SetActive(false);
        case 5:
            return transform.SetParent(nullptr);
        case 6:
            // The clone can contain a Rash too, so these objects can multiply.
            scene.Clone(object, transform.Parent());
            return;
        case 7:
            scene.Create("made", &transform).AddComponent(*FindComponentType("UITexture"));
            return;
        }
    }
};

/// Makes, moves, changes and destroys objects of all kinds in any order. The sanitizers report any use of a destroyed
/// object.
TEST(Disorder, RandomChangesOfTheSceneUseNoDestroyedObjects)
{
    RegisterComponent<Rash>();
    // UIPanel stands here twice to be drawn twice as often.
    constexpr const char* kinds[] = {"UIPanel", "UIPanel", "UILabel", "UITexture", "UIButton", "UIToggle",
        "BoxCollider", "UIScrollView", "UITable", "UICentering", "UIDragForwarder", "UIInput", "UIPopupList",
        "TweenAlpha", "UIAnchor", "UISlider", "AudioSource", "Camera", "Rash"};
    for (int seed = 0; seed < 40; ++seed) {
        Random random(static_cast<std::uint64_t>(seed));
        UIStage stage;
        Scene& scene = stage.scene;
        dice.emplace(static_cast<std::uint64_t>(seed));
        for (int step = 0; step < 250; ++step) {
            // Collected anew in every step, since the last one may have destroyed any of these.
            // The list grows while the loop walks it, until it holds the whole tree.
            std::vector<Transform*> all = scene.Roots();
            for (std::size_t i = 0; i < all.size(); ++i) {
                const std::vector<Transform*> below = all[i]->Children();
                all.insert(all.end(), below.begin(), below.end());
            }
            // `any` needs at least one object to choose from.
            if (all.empty()) all.push_back(&scene.Create("first").transform);
            const auto any = [&]() -> Transform& { return *all[random.Range(0, int(all.size()))]; };
            const Vec2 place(random.Range(420.0f, 1020.0f), random.Range(240.0f, 840.0f));
            Transform &one = any(), &other = any();
            // What can't be done, such as moving an object below itself, throws an Error.
            const int what = all.size() > 300 ? 0 : random.Range(0, 12);
            try {
                // Above 300 objects `what` is 0 in every step, which shrinks the tree again.
                // Otherwise 8 to 11 create something, a third of the draws.
                if (what == 0) scene.DestroyNow(&one.object);
                if (what == 1) one.SetParent(&other);
                if (what == 2) one.object.SetActive(random.Range(0, 2) == 1);
                if (what == 3) scene.Clone(one.object, &other);
                if (what == 4) one.SetIndex(random.Range(0, 5));
                // Presses, moves and releases come in no sensible order, so a release may have no
                // press before it.
                if (what == 5) stage.Down(place);
                if (what == 6) stage.Move(place);
                if (what == 7) stage.Up(place);
                if (what > 7) {
                    SceneObject& made = scene.Create("made", &one);
                    // Uses the same range of pixels as the touches, so that they can hit the new
                    // objects.
                    made.transform.SetPosition({scene.Service<UIScreen>().ToUnits(place), 0});
                    for (int i = random.Range(0, 5); i > 0; --i)
                        made.AddComponent(*FindComponentType(kinds[random.Range(0, int(std::size(kinds)))]));
                }
            } catch (const Error&) {
            }
            // A frame runs in about one step of three, so several changes can pile up before it.
            if (random.Range(0, 3) == 0) scene.Frame(0.03f);
            scene.Service<UIScreen>().Layers();
        }
        // The stage is destroyed after this, at the end of the round. Without dice, the callbacks
        // this causes change nothing.
        dice.reset();
    }
}

} // namespace
} // namespace engine
