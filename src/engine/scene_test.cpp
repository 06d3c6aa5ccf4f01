/*
 * Tests the scene: the order of lifecycle callbacks, activation, destruction from within
 * callbacks, templates, loading and transforms. Components append what happens to one shared
 * string. The fixture clears it before each test and Said empties it at each reading, so an
 * expectation covers only what came since the last one. The tests run frames by hand, because
 * starts, updates and the release of destroyed objects come with scene.Frame.
 */
#include "engine/animation/clip.h"
#include "engine/scene.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

std::string said; // what the components of these tests have reported, in order

// Reports each callback as label and name, such as "a.start ". A test can set the label only after
// Add has returned, so what Add itself calls is reported under "?".
class Teller : public Component {
public:
    Field<std::string> label{"label", "?"};
    void OnCreate() override { Say("create"); }
    void OnEnable() override { Say("enable"); }
    void OnStart() override { Say("start"); }
    void OnUpdate() override { Say("update"); }
    void OnLateUpdate() override { Say("late"); }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override { Say("destroy"); }

private:
    void Say(const char* what) { said += label + "." + what + " "; }
};

class EarlyTeller : public Teller {
public:
    static constexpr int order = -10;
};

class SceneTest : public testing::Test {
protected:
    SceneTest() { said.clear(); }
    std::string Said() { return std::exchange(said, ""); }
    Scene scene;
};

TEST_F(SceneTest, CallsTheLifecycleCallbacksOfComponentsInOrder)
{
    SceneObject& object = scene.Create("a");
    object.Add<Teller>().label = "a";
    EXPECT_EQ(Said(), "?.create ?.enable ");
    SceneObject& early = scene.Create("b");
    early.Add<EarlyTeller>().label = "b";
    Said();
    scene.Frame(0.1f);
    EXPECT_EQ(Said(), "a.start b.start b.update a.update b.late a.late ");
    object.SetActive(false);
    // The object is off already, so this second call must not report another disable.
    object.SetActive(false);
    EXPECT_EQ(Said(), "a.disable ");
    scene.Frame(0.1f);
    object.SetActive(true);
    scene.Frame(0.1f);
    // The frame with a switched off holds only b's calls. When a comes back it is enabled at once,
    // but neither created nor started again.
    EXPECT_EQ(Said(), "b.update b.late a.enable b.update a.update b.late a.late ");
    object.SetActive(false);
    Said();
    scene.Destroy(&object);
    Ref<SceneObject> ref(&object);
    EXPECT_TRUE(ref) << "a destroyed object exists until the end of the frame";
    scene.Frame(0.1f);
    EXPECT_FALSE(ref);
    // Since a was disabled before, it is destroyed without another disable, and only after b's
    // update and late update of that frame.
    EXPECT_EQ(Said(), "b.update b.late a.destroy ");
}

TEST_F(SceneTest, NoCallbackIsCalledBeforeAnObjectIsFirstActivated)
{
    SceneObject& parent = scene.Create("parent");
    parent.SetActive(false);
    SceneObject& child = scene.Create("child", &parent.transform);
    // The child's own switch is on, but its parent is off, so Add must not call OnCreate.
    Teller& teller = child.Add<Teller>();
    teller.label = "c";
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(scene.Find("child"), nullptr);
    EXPECT_NE(parent.transform.Find("child"), nullptr) << "children are found also when inactive";
    EXPECT_EQ(parent.Below<Teller>().size(), 0u);
    EXPECT_EQ(parent.Below<Teller>(true).size(), 1u);
    parent.SetActive(true);
    EXPECT_EQ(Said(), "c.create c.enable ");
    scene.Create("child", &parent.transform).SetActive(false);
    // This puts the inactive namesake at index 0, so the search meets it before the wanted child.
    child.transform.SetIndex(1);
    EXPECT_EQ(scene.Find("parent/child"), &child) << "an inactive object of the same name is skipped";
    // Disabled before its first frame, so neither start nor update may follow.
    teller.SetEnabled(false);
    scene.Frame(0.1f);
    EXPECT_EQ(Said(), "c.disable ");
}

class Quitter : public Component {
public:
    void OnUpdate() override
    {
        object.GetScene().DestroyNow(&object);
        steps = 1; // the component's memory must still be there
    }
    int steps = 0;
};

TEST_F(SceneTest, AComponentMayDestroyItselfAndAnErrorStopsNoOtherComponent)
{
    class Thrower : public Component {
    public:
        void OnUpdate() override { throw Error(ErrorKind::None, "meant to fail"); }
    };
    // The first object throws in its update and the second destroys itself there; the last must
    // still get its start, update and late update in the same frame.
    scene.Create("thrower").Add<Thrower>();
    Ref<Quitter> quitter(&scene.Create("quitter").Add<Quitter>());
    SceneObject& last = scene.Create("last");
    last.Add<Teller>();
    Said();
    scene.Frame(0.1f);
    EXPECT_FALSE(quitter);
    EXPECT_EQ(Said(), "?.start ?.update ?.late ");
}

TEST_F(SceneTest, StopsAnObjectThatActivatesAndDeactivatesItselfEndlessly)
{
    // Each callback undoes the switch that led to it, so the calls nest until the depth limit in
    // SetActive ends them.
    class Flickering : public Component {
        void OnEnable() override { object.SetActive(false); }
        void OnDisable() override { object.SetActive(true); }
    };
    scene.Create("flickering").Add<Flickering>();
    // The limit's state is static, so another object shows whether it was cleared once the nested
    // calls had returned.
    SceneObject& other = scene.Create("other");
    other.SetActive(false);
    EXPECT_FALSE(other.Active());
}

/// Destroys its object or the one above it, or adds a child, while it is being disabled or destroyed.
class Unruly : public Component {
public:
    // The case to play: "disable" acts in OnDisable, the other three in OnDestroy. While it is
    // empty, nothing is destroyed or added.
    std::string when;
    void OnDisable() override
    {
        if (when == "disable") object.GetScene().DestroyNow(&object);
    }
    void OnDestroy() override
    {
        said += "destroy ";
        if (when == "destroy") object.GetScene().DestroyNow(&object);
        if (when == "parent") object.GetScene().DestroyNow(&transform.Parent()->object);
        if (when == "child") object.GetScene().Create("late", &transform);
    }
};

TEST_F(SceneTest, ObjectsMayBeDestroyedAgainWhileTheyAreBeingDestroyed)
{
    for (const char* when : {"disable", "destroy", "parent", "child"}) {
        SceneObject& parent = scene.Create("parent");
        SceneObject& object = scene.Create("object", &parent.transform);
        object.Add<Unruly>().when = when;
        object.Add<Teller>();
        Said();
        scene.DestroyNow(&object);
        // The same text is expected in all four cases, because a destruction begun again inside
        // another must not repeat a callback.
        EXPECT_EQ(Said(), "?.disable ?.destroy destroy ") << when;
        EXPECT_EQ(parent.Destroyed(), std::string_view(when) == "parent");
        // The destroyed object can still be used until the next frame, but nothing may be attached
        // to it any more.
        EXPECT_THROW(scene.Create("x").transform.SetParent(&object.transform), Error);
        scene.Frame(0.1f);
        // The child made during the destruction must go with its parent.
        EXPECT_EQ(scene.Find("late"), nullptr);
    }
}

struct Row : Record {
    Field<int> count{"count"};
    Field<Ref<Teller>> teller{"teller"};
};

enum class Mode { Slow, Fast };
// An unknown name returns false and leaves the mode as it was.
bool ReadName(std::string_view name, Mode& mode)
{
    if (name != "Slow" && name != "Fast") return false;
    mode = name == "Fast" ? Mode::Fast : Mode::Slow;
    return true;
}

// Has fields of many kinds, so that one template can try references, records, patterns, colors,
// enums and defaults together.
class Panel : public Component {
public:
    void OnClick(int number) { clicked += number; }
    Field<Ref<Teller>> title{"title"};
    Field<std::vector<Row>> rows{"rows"};
    Field<Template<Teller>> cell{"cell"};
    Field<Color> color{"color"};
    Field<Mode> mode{"mode"};
    Field<float> width{"width", 3.5f};
    Field<Curve> curve{"curve"};
    Handler<&Panel::OnClick> onClick{"OnClick"};
    int clicked = 0;
};

// Mixes good values with ones that must not stop the reading: an unknown field, text for a number,
// a curve key with a single number and a component type that is not registered. The names "#title"
// and "#cell" refer to the ids of the children.
constexpr const char* panelText = R"({ "name": "Panel", "components": [
      { "type": "Panel", "title": "#title", "cell": "#cell", "color": "#ff000080", "mode": "Fast", "nonsense": 1, "width": "wide", "curve": [[0]],
        "rows": [ { "count": 7, "teller": "#title" }, { "count": 8 } ] } ],
    "children": [ { "id": "title", "position": [1, 2, 3], "components": [ { "type": "Teller", "label": "title" } ] },
                  { "id": "cell", "active": false, "components": [ { "type": "Teller", "label": "cell" } ] },
                  { "id": "other", "components": [ { "type": "Unheard" } ] } ] })";

TEST_F(SceneTest, TemplatesFillFieldsBeforeAnyCallbackAndCopiesReferToTheirOwnObjects)
{
    RegisterComponent<Panel>();
    RegisterComponent<Teller>();
    const auto form = ObjectTemplate::Parse(panelText, "panel.prefab");
    SceneObject& made = scene.Make(*form);
    EXPECT_EQ(made.name, "Panel(Clone)");
    // The label is filled in before OnCreate, or this would read "?.create". The cell reports
    // nothing because its object is inactive.
    EXPECT_EQ(Said(), "title.create title.enable ");
    SceneObject& copy = scene.Clone(made);
    for (SceneObject* object : {&made, &copy}) {
        Panel& panel = *object->Get<Panel>();
        // For the copy this fails if its reference still leads to the title of the object it was
        // cloned from.
        EXPECT_EQ(panel.title.Get(), object->transform.Find("title")->object.Get<Teller>());
        EXPECT_EQ(panel.title->transform.LocalPosition(), Vec3(1, 2, 3));
        ASSERT_EQ(panel.rows.size(), 2u);
        EXPECT_EQ(panel.rows[0].count, 7);
        EXPECT_EQ(panel.rows[0].teller, panel.title);
        EXPECT_THROW(panel.rows[2].count = 9, Error) << "the template fills fewer elements";
        // Red is ff, which is 255 of 255 and so 1.
        EXPECT_EQ(panel.color.r, 1.0f);
        EXPECT_EQ(panel.mode, Mode::Fast);
        EXPECT_EQ(panel.width, 3.5f) << "a value of another kind leaves the default";
        Teller& cell = panel.cell.Make(&object->transform);
        EXPECT_EQ(std::string(cell.label), "cell");
        EXPECT_FALSE(cell.object.ActiveSelf()) << "a copy of an inactive pattern is inactive";
        // Send finds the method by the name given to the Handler. The copy counts its own clicks,
        // so both objects end at 5.
        object->Send("OnClick", 5);
        EXPECT_EQ(panel.clicked, 5);
        EXPECT_FALSE(object->Send("OnClickNothing"));
    }
}

TEST_F(SceneTest, RejectsBrokenAndMissingTemplatesAndStopsRecursiveOnes)
{
    EXPECT_THROW(ObjectTemplate::Parse("{ \"name\": ", "x.prefab"), Error);
    // A template field that was never filled has nothing to make.
    EXPECT_THROW(Template<Teller>().Make(nullptr), Error);
    EXPECT_FALSE(scene.Load("NowhereScene"));
    const auto endless = ObjectTemplate::Parse(R"({ "children": [ { "use": "a" }, { "use": "a" } ] })", "a");
    // Whatever asset is asked for, the answer is this same template, so each of its two children
    // would contain it again without end.
    SetAssetSource([&](const std::string&) { return std::const_pointer_cast<ObjectTemplate>(endless); });
    EXPECT_EQ(scene.Make(*endless).transform.Count(), 2);
    // The source refers to a local variable of this test, so it must be gone before the test
    // returns.
    SetAssetSource({});
}

TEST_F(SceneTest, LoadReplacesAllObjectsThatAreNotKept)
{
    Ref<SceneObject> kept(&scene.Create("kept")), old(&scene.Create("old"));
    scene.Keep(*kept);
    scene.sceneSource = [](const std::string&) {
        return ObjectTemplate::Parse(R"({"children":[{"id":"CameraRoot","children":[{"id":"main"}]}]})", "FieldScene");
    };
    std::string loaded;
    // The listener throws after noting the name; the load must be completed all the same.
    scene.loaded.Add(*kept, [&](const std::string& name) {
        loaded = name;
        throw Error(ErrorKind::None, "meant to fail");
    });
    EXPECT_TRUE(scene.Load("FieldScene"));
    // Load leaves the old objects alone until the next frame, so code that runs in between can
    // still use them.
    EXPECT_TRUE(old);
    scene.Frame(0.1f);
    EXPECT_EQ(loaded, "FieldScene");
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    EXPECT_NE(scene.Find("CameraRoot/main"), nullptr);
    // The template's children become roots of the scene, with no object for the template itself
    // above them.
    EXPECT_EQ(scene.Find("CameraRoot")->transform.Parent(), nullptr);
}

TEST(Transform, WorldPositionAndScaleFollowTheParent)
{
    Scene scene;
    Transform& parent = scene.Create("parent").transform;
    Transform& child = scene.Create("child", &parent).transform;
    parent.SetPosition({10, 0, 0});
    parent.SetAngles({0, 90, 0});
    parent.SetLocalScale({2, 2, 2});
    child.SetLocalPosition({0, 0, 3});
    // The scale makes 3 along z into 6, the turn by 90 degrees about y lays that along x, and the
    // parent's 10 is added: 16.
    EXPECT_TRUE(Near(child.Position(), {16, 0, 0}, 1e-4f));
    // Leaving the parent must not move or resize the child, so the parent's scale of 2 passes into
    // its local scale.
    child.SetParent(nullptr);
    EXPECT_TRUE(Near(child.Position(), {16, 0, 0}, 1e-4f));
    EXPECT_TRUE(Near(child.LocalScale(), {2, 2, 2}, 1e-4f));
    EXPECT_THROW(parent.SetParent(&parent), Error);
    // A pitch of 30 points the axis down by sin 30 = 0.5 and leaves cos 30 = 0.866, which the yaw
    // of 90 turns to x. The roll of 40 is about the axis itself and changes nothing.
    EXPECT_TRUE(Near(Turn({30, 90, 40}) * forwardAxis, {0.866f, -0.5f, 0}, 1e-3f));
    // The angles must come back as the same numbers, so 350 may not return as -10.
    for (const Vec3 angles : {Vec3(30, 90, 40), Vec3(350, 10, 300), Vec3(0, 180, 0)})
        EXPECT_TRUE(Near(Angles(Turn(angles)), angles, 0.01f));
    child.SetPosition({0, 0, 0});
    // Straight up is the hard case, as the view is parallel to the up axis, which then gives no
    // sideways direction.
    child.LookAt({0, 5, 0});
    EXPECT_TRUE(Near(child.Forward(), upAxis, 1e-4f));
}

} // namespace
} // namespace engine
