/*
 * Tests the action controller with its motions and effects on a small stage, and the text form of
 * sound rows. The fixture registers clips, effect prefabs and action files under made-up names,
 * and a test loads its actions from a string. Triggers and action ends are written into one string
 * in the order in which they happen, so a single comparison checks both what was played and when.
 * Time passes only through the stage, in After, Effects or Pass.
 */
#include "characters/models/character_base.h"
#include "characters/models/testing/model_stage.h"
#include "field/effects/effect_controller.h"
#include "field/objects/yondel_object_data.h"
#include "resources/resources_manager.h"
#include "resources/resources_path.h"

#include "engine/animation/animation_player.h"
#include "engine/effects/effect_instance.h"
#include "engine/effects/effect_runtime.h"

namespace yondel {
namespace {

/// A character whose clips all last half a second; those of idling, walking and running loop.
struct ActionTest : ModelStage {
    ActionTest()
    {
        for (const int id : {0, 10, 50, 56, 57, 700}) {
            const auto clip = std::make_shared<AnimationClip>();
            clip->length = 0.5f;
            // Clips 0, 10 and 50 loop, so their actions have no end of their own. The others end
            // after 0.5 seconds.
            clip->wrap = id <= 50 ? Wrap::Loop : Wrap::Default;
            files[std::to_string(id)] = clip;
        }
        motion.motionLoader = IMotionLoader([](std::uint32_t id) { return std::to_string(id); });
        action.onTrigger.Add(hero, [this](const std::string& type, const std::string&) { told += type; });
        // A trigger adds its type and an end adds a full stop: "ab." means that a and b were
        // played and then the action ended.
        action.onActionEnd.Add(hero, [this] { told += "."; });
        scene.Make(*std::dynamic_pointer_cast<ObjectTemplate>(LoadAsset("Fx/EffectRoot.prefab")));
        for (int id = 1; id <= 5; ++id) files[ResourcesPath::GetEffectPath(id)] = LoadAsset("Fx/Plain/nothing.prefab");
    }
    void Load(const std::string& text)
    {
        Text("file", text);
        action.LoadActionFile("file");
        action.LoadMotionFromActionList();
    }
    std::string After(float seconds)
    {
        Pass(seconds);
        return std::exchange(told, {});
    }
    std::vector<int> Effects()
    {
        // StartAction plays no rows of its action itself, so updates must pass before the effects
        // exist.
        Pass(2 * frame);
        std::vector<int> ids;
        for (const EffectController* effect : scene.All<EffectController>())
            if (!effect->IsDormancy() && !effect->IsDormancyRequest() && !effect->IsDeleted())
                ids.push_back(effect->EffectId);
        std::ranges::sort(ids);
        return ids;
    }

    // Must stay before the members below, which are initialised from it in the order of
    // declaration.
    SceneObject& hero = scene.Create("hero");
    YondelObjectData& data = hero.Add<YondelObjectData>();
    ActionController& action = hero.Add<ActionController>();
    MotionController& motion = CharacterBase::AttachAnimation(hero);
    std::string told;
};

TEST_F(ActionTest, AnActionPlaysEachRowOnceAndEndsWithItsClip)
{
    // A line with b holds the action's ID, motion, loop flag and lifetime. The t lines after it
    // are its triggers, with the delay in the fourth column and the type in the fifth.
    Load("b,99999999,0\nt,0,,9,F,\nb,1000,700\nt,0,,0,a,\nt,0,,0.28,b,\nb,5,999\n");
    ASSERT_TRUE(action.StartAction(1000));
    // F has a delay of 9 but comes within StartAction, because the first direct action ignores
    // delays.
    EXPECT_EQ(std::exchange(told, {}), "F");
    EXPECT_EQ(After(0.25f), "a");
    EXPECT_TRUE(action.IsNowPlayingMotion(B_ATK1));
    EXPECT_EQ(After(0.35f), "b.");
    EXPECT_TRUE(action.IsActionDone());
    EXPECT_FALSE(action.IsNowPlayingMotion(B_ATK1));

    // At double speed, b comes after 0.14 seconds and the end after 0.25, so 0.3 seconds are
    // enough for both.
    data.AttackSpeedMultiplier = 2;
    action.StartAction(1000);
    EXPECT_EQ(After(0.3f), "ab.");
    action.StartAction(5); // this action has no clip
    EXPECT_EQ(After(frame), ".");
    action.StartAction(1000);
    // The unknown action 6 stops action 1000 before any update, so the end is told but a is not.
    EXPECT_FALSE(action.StartAction(6));
    EXPECT_EQ(After(0.3f), ".");
}

TEST_F(ActionTest, ALoopingActionRepeatsItsTriggersButNotItsMotionAndEffects)
{
    // The lifetime of 0.22 makes rounds that begin at about 0, 0.22 and 0.44 seconds. Each lasts
    // until the first update past 0.22, so they drift a little later.
    Load("b,50,50,1,0.22\nt,0,,0,s,\ne,0,1,1,0,,1\n");
    action.StartAction(50);
    EXPECT_EQ(After(0.7f), "sss");
    // If each round restarted the motion, its time would stay near or below 0.22.
    EXPECT_GT(motion.GetAnimationState(F_RUN)->time, 0.6f);
    EXPECT_EQ(Effects(), std::vector{1});
}

TEST_F(ActionTest, AMotionWhoseFileDoesntSayHowItEndsLoopsIfItsActionDoes)
{
    // Clip 700 doesn't loop by itself, so the action's rounds last 0.5 seconds. The trigger comes
    // at about 0.3 and 0.8, and the third would follow at 1.3.
    Load("b,550,700,1\nt,0,,0.3,s,\nb,1000,700\n");
    action.StartAction(550);
    EXPECT_EQ(After(1.2f), "ss");
    EXPECT_TRUE(action.IsNowPlayingMotion(B_ATK1));
    // The same clip in an action without the loop flag must end again, so the loop setting may not
    // stick to the clip.
    action.StartAction(1000);
    EXPECT_EQ(After(0.6f), ".");
    EXPECT_FALSE(action.IsNowPlayingMotion(B_ATK1));
}

TEST_F(ActionTest, ACharacterInAMenuGoesOnIdlingAlsoIfTheMotionsFileDoesntSayThatItLoops)
{
    for (const char* name : {"0", "130", "700"}) {
        const auto clip = std::make_shared<AnimationClip>();
        clip->length = 0.5f;
        files[name] = clip;
    }
    Load("b,0,0,1\nb,130,130,1\nb,1000,700\n");
    // No action is started here, so the looping can't come from the SetLoop call in StartAction.
    for (const MOTION_ID idling : {F_IDLE, F_FISH_IDLE}) {
        motion.InstantPlayMotion(idling);
        Pass(1.2f);
        EXPECT_TRUE(motion.IsAnimationPlaying()) << idling;
    }
    motion.InstantPlayMotion(B_ATK1);
    Pass(1.2f);
    EXPECT_FALSE(motion.IsAnimationPlaying());
}

TEST_F(ActionTest, HitStopFreezesActionAndMotion)
{
    Load("b,1000,700\nt,0,,0.18,a,\n");
    action.StartAction(1000);
    Pass(0.1f);
    action.RequestHitStop(0.4f);
    // The freeze began at 0.1 seconds of action time, before the trigger at 0.18.
    EXPECT_EQ(After(0.3f), "");
    EXPECT_LT(motion.GetAnimationState(B_ATK1)->time, 0.16f);
    // About 0.1 seconds of the freeze are left. The action then runs for some 0.3 more, past the
    // trigger but not to its end at 0.5.
    EXPECT_EQ(After(0.4f), "a");
    EXPECT_GT(motion.GetAnimationState(B_ATK1)->time, 0.2f);
}

TEST_F(ActionTest, TriggersMayStartAnotherAction)
{
    // Rows a, b and c are due together, and a starts action 0. Neither b and c nor the end of
    // action 1, whose lifetime is just 0.01, may be told after that.
    Load("b,1,700,0,0.01\nt,0,,0,a,\nt,0,,0,b,\nt,0,,0,c,\nb,0,0\nt,0,,0.2,d,\nb,2,0\nt,0,,0.12,e,\n");
    action.onTrigger.Add(hero, [this](const std::string& type, const std::string&) {
        if (type == "a") action.StartAction(0);
    });
    action.StartAction(1);
    EXPECT_EQ(After(0.4f), "ad");
    action.StartDirectAction(2);
    // The full stop comes from StartDirectAction itself. Trigger e follows after 0.12 seconds,
    // while action 0 goes on.
    EXPECT_EQ(After(1), ".e");
    EXPECT_TRUE(action.IsNowPlayingAction(0));
}

TEST_F(ActionTest, PlayTypesDecideWhenEffectsEnd)
{
    const auto row = [](int id, int playType, const char* trigger = "") {
        return Format("e,0,0,{0},0,{2},1,,,,,,,,1,{1}\n", id, playType, trigger);
    };
    Load("b,0,0\n" + row(1, 0) + row(2, 1) + row(3, 100) + row(4, 0, "9") + "b,10,10\n" + row(3, 100) + "b,50,50\n" +
         row(5, 100));
    action.StartAction(0);
    EXPECT_EQ(Effects(), (std::vector{1, 2, 3, 4}));
    action.StartAction(10);
    // Effect 1 with type 0 survives the change of action, and effect 2 with type 1 doesn't. Effect
    // 4 also has type 0, but its trigger time lets it end here.
    EXPECT_EQ(Effects(), (std::vector{1, 3}));
    action.StartAction(50);
    // Effects 3 and 5 both have type 100, and the new one replaces the old. StopAction then ends
    // effect 1 but leaves 5, which goes when the controller is destroyed.
    EXPECT_EQ(Effects(), (std::vector{1, 5}));
    action.StopAction();
    EXPECT_EQ(Effects(), std::vector{5});
    scene.Destroy(&action);
    EXPECT_EQ(Effects(), std::vector<int>{});
}

TEST_F(ActionTest, ALoopingEffectWithATriggerEndsOnceWithItsAction)
{
    Prefab(ResourcesPath::GetEffectPath(1), R"({ "components": [ { "type": "GlimraInstance", "effect": "fire" } ] })");
    const auto fire = std::make_shared<TextAsset>();
    fire->text = R"({ "length": 1, "emitters": [ { "trigger": 1, "burst": 1, "life": [0.5, 0.5] } ],
        "events": [ { "trigger": 1, "kind": "goes out" } ] })";
    files["fire.bytes"] = fire;
    scene.Service<EffectRuntime>().Initialize(&ResourcesManager::OnGlimraLoadResourceEvent);
    int endings = 0;
    EffectInstance::happened.Add(hero, [&](const auto&) { ++endings; });
    Load("b,1000,700\ne,0,0,1,0,0.3,1,,,,,,,,1,0,1,1\n");
    action.StartAction(1000);
    EXPECT_EQ(Effects(), std::vector{1});
    action.StopAction();
    Pass(1);
    EXPECT_EQ(Effects(), std::vector<int>{});
    EXPECT_EQ(endings, 1);
    // This effect doesn't loop and takes its trigger at 0.3 seconds by itself. The action's end at
    // 0.5 must not trigger it again.
    Load("b,10,700\ne,0,0,1,0,0.3,0,,,,,,,,1,0,1,1\n");
    action.StartAction(10);
    Pass(2);
    EXPECT_EQ(endings, 2) << "no second ending after its own one";
}

TEST_F(ActionTest, PlaysTransitionsIntoAndOutOfRunning)
{
    for (const MOTION_ID id : {F_IDLE, F_WALK, F_RUN, F_RUN_S_R3, F_RUN_E_L}) motion.RegisterMotion(id);
    motion.UseFineMotion = true;
    motion.PlayMotion(F_IDLE, 0, 1);
    // The second step asks for walking during the transition into running. The third still expects
    // running once the transition is over.
    const struct {
        std::optional<MOTION_ID> request;
        eRequireMotion direction;
        float wait;
        MOTION_ID expected;
    } steps[] = {{F_RUN, eRequireMotion::Run_Right_Back, 0.1f, F_RUN_S_R3}, {F_WALK, {}, 0.1f, F_RUN_S_R3},
        {{}, {}, 0.5f, F_RUN}, {F_IDLE, {}, 0.1f, F_RUN_E_L}, {{}, {}, 0.6f, F_IDLE},
        {F_RUN, eRequireMotion::Run_Left, 0.1f, F_RUN}}; // there is no clip for that direction
    for (const auto& step : steps) {
        motion.SetRequestState(step.direction);
        if (step.request) motion.RequestMotion(*step.request);
        Pass(step.wait);
        EXPECT_EQ(motion.NowMotionID(), step.expected);
    }
}

TEST_F(ActionTest, LoadsOnlyTheMotionsOfACategory)
{
    Load("b,0,0\nb,51,51\nb,130,130\nb,400,400\nb,500,500\nb,550,550\nb,99999999,9\n");
    data.MoveActionID = 550;
    // B_RUN is included because MoveActionID makes 550 one of the object's own actions.
    EXPECT_EQ(action.GetMotionFromActionList(LOAD_TYPE::FIELD_PLAYER), (MotionIds{F_IDLE, F_FISH_IDLE, B_RUN}));
    EXPECT_EQ(
        ActionController::GetMotionIds({"", "file"}, LOAD_TYPE::BATTLE, {51}), (MotionIds{F_RUN_S_L1, B_IDLE, B_RUN}));
}

TEST(SeData, ReadsAndWritesTheSoundsOfAnAction)
{
    const auto read = [](std::string_view row) {
        SeData data;
        data.Load(Split(row, ","));
        return data;
    };
    // The text is normalised: needless zeros go, and columns missing at the end are written with
    // their defaults.
    EXPECT_EQ(read("s,0,,0.50,100000,1,1.25000").ExportText(), "s,0,,0.5,100000,1,1.25,,0");
    EXPECT_EQ(read("s,0,,0,5,0.123456,1,hand,1").ExportText(), "s,0,,0,5,0.1235,1,hand,1");
    // For this flag, 1 alone means on.
    EXPECT_FALSE(read("s,0,,0,5,1,1,,2").enableListener);
    EXPECT_FALSE(read("s,0,,0,5,1,1,,").enableListener);
    // A missing pitch, a pitch that is no number and a flag that is no number are all refused.
    for (const char* row : {"s,0,,0,5,1", "s,0,,0,5,1,x", "s,0,,0,5,1,1,,x"}) EXPECT_THROW(read(row), Error) << row;
}

} // namespace
} // namespace yondel
