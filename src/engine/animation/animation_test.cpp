/*
 * Checks playback through a real scene: the player sits on "body", and the test clip moves its
 * child "arm", changes two fields of Listener and calls its handler. The tests advance time with
 * Scene::Frame or write a pose with Sample, then compare the arm's x, the fields and the recorded
 * calls.
 */
#include "engine/animation/animation_player.h"

#include "engine/scene.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Records the arguments in the order of the calls, so one string comparison covers both order and
// number. Its fields are targets for the clip's channels.
class Listener : public Component {
public:
    void OnSound(int id) { said += std::to_string(id) + " "; }
    Field<float> alpha{"alpha", 1};
    Field<Color> color{"color"};
    Handler<&Listener::OnSound> onSound{"OnSound"};
    std::string said;
};

// The arm's x runs in a straight line from 0 to 10 within one second, so a tenth of it is the clip
// time shown. The calls lie at the start, middle and end, where the wrap modes differ.
std::shared_ptr<AnimationClip> TestClip(const char* wrap)
{
    return AnimationClip::Parse(std::string(R"({"length":1,"wrap":")") + wrap + R"(","channels":[
        {"path":"arm","field":"position","curves":[[[0,0],[1,10]],[[0,2]],[[0,0]]]},
        {"path":"","field":"Listener.alpha","curves":[[[0,0],[1,1]]]},
        {"path":"","field":"Listener.color.g","curves":[[[0,0],[1,1]]]}],
        "events":[{"time":0,"call":"OnSound","argument":0},{"time":0.5,"call":"OnSound","argument":5},{"time":1,"call":"OnSound","argument":9}]})",
        "anim/test.anim");
}

class AnimationTest : public testing::Test {
protected:
    Scene scene;
    SceneObject& object = scene.Create("body");
    SceneObject& arm = scene.Create("arm", &object.transform);
    Listener& listener = object.Add<Listener>();
    AnimationPlayer& player = object.Add<AnimationPlayer>();
    float X() { return arm.transform.LocalPosition().x; }
};

TEST_F(AnimationTest, TheWrapModeDecidesWhatHappensAtTheEndOfAClip)
{
    struct Case {
        const char* wrap;
        float x; // position after 1.25 s
        bool playing;
        const char* calls;
    };
    for (const Case& c : {Case{"Once", 10, false, "0 5 9 "}, Case{"Clamp", 10, true, "0 5 9 "},
             Case{"Loop", 2.5f, true, "0 5 9 0 "}, Case{"PingPong", 7.5f, true, "0 5 9 9 "}}) {
        SCOPED_TRACE(c.wrap);
        // Replaces the clip of the round before, as the name is the same.
        player.Add(TestClip(c.wrap), "test");
        listener.said.clear();
        EXPECT_TRUE(player.Play("test"));
        // Five frames make 1.25 s. Loop then shows 0.25, thus x = 2.5, and PingPong is on its way
        // back at 0.75, thus 7.5.
        for (int i = 0; i < 5; ++i) scene.Frame(0.25f);
        EXPECT_NEAR(X(), c.x, 1e-3f);
        EXPECT_EQ(player.Playing(), c.playing);
        EXPECT_EQ(listener.said, c.calls);
    }
    EXPECT_FALSE(player.Play("unknown"));
    EXPECT_EQ(AnimationClip::Parse(R"({ "length": -1 })", "backwards.anim")->length, 0);
}

TEST_F(AnimationTest, ClipsCanBeScrubbedPlayedBackwardsAndBlended)
{
    player.Add(TestClip("Clamp"), "a");
    auto still = std::make_shared<AnimationClip>();
    still->length = 1;
    still->wrap = Wrap::Loop;
    still->channels.push_back({"arm", "position", {Curve::Constant(0), Curve::Constant(0), Curve::Constant(0)}});
    player.Add(still, "still");
    AnimationState& state = *player.State("a");
    // Enables the state without Play, as scrubbing game code does.
    state.enabled = true;
    state.speed = 0;
    state.time = 0.3f;
    player.Sample();
    EXPECT_NEAR(X(), 3, 1e-4f);
    EXPECT_NEAR(listener.alpha, 0.3f, 1e-4f);
    EXPECT_EQ(listener.color, (Color{1, listener.alpha, 1, 1})) << "the clip animates only the green component";
    state.speed = -1;
    // Starts at the end because the speed is negative; after 0.25 s the clip is at 0.75.
    player.Play("a");
    scene.Frame(0.25f);
    EXPECT_NEAR(X(), 7.5f, 1e-4f);
    state.speed = 0;
    // Clip "a" now rests at 7.5 and "still" holds 0. After half of the fade both weigh 0.5, which
    // gives 3.75.
    player.CrossFade("still", 0.5f);
    scene.Frame(0.25f);
    EXPECT_NEAR(X(), 3.75f, 1e-3f) << "half way between both values";
    scene.Frame(0.25f);
    scene.Frame(0.01f);
    EXPECT_NEAR(X(), 0, 1e-3f);
    EXPECT_FALSE(player.Playing("a"));
}

} // namespace
} // namespace engine
