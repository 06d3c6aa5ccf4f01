/*
 * Tests a model's face, head and feet by letting scene time pass and comparing the pose with
 * worked-out values. RigTest builds a player model linked to the hero object, and NewModel
 * replaces the one that Bone looks in; FaceTest adds a small table of expressions whose weights
 * tell which row is showing. Changes take effect gradually, so time is simulated before a pose is
 * checked.
 */
#include "characters/models/character_base.h"
#include "characters/models/player/player_model.h"
#include "characters/models/rig/character_attention_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "characters/models/rig/foot_grounder.h"
#include "characters/models/rig/head_look_controller.h"
#include "characters/models/testing/model_stage.h"
#include "core/names.h"
#include "core/ui_utility.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/character_base_model_setting.h"

#include "engine/physics/physics.h"
#include "engine/world/renderer.h"

namespace yondel {
namespace {

struct RigTest : ModelStage {
    MotionController& NewModel()
    {
        SceneObject* made = PlayerModel(PlayerModelData(Find(Master().CharacterTable, traveller), {}, {})).MakeModel();
        CharacterBase::LinkCharacter(made, &hero);
        model = made;
        return CharacterBase::AttachAnimation(*made);
    }
    Transform& Bone(const char* name) const { return Utility::FindSceneObject(*model, name)->transform; }

    SceneObject& hero = scene.Create("hero");
    Ref<SceneObject> model;
};

struct FaceTest : RigTest {
    static constexpr int eye = 0, mouth = 1;
    FaceTest()
    {
        const auto pattern = [&](std::uint32_t priority,
                                 std::initializer_list<Entry<std::string_view, float>> weights) {
            // Only priority 0 has the automatic blink, and with equal least and greatest waits it
            // comes at a known time.
            return CharacterFacePatternData{.blendShapsParamList = master.Entries<std::string_view, float>(weights),
                .enableAutoWink = priority == 0,
                .winkWaitTimeMin = 1,
                .winkWaitTimeMax = 1,
                .winkSpeed = 5,
                .enableTalkMouth = true,
                .taklMouth = 60,
                .changeSpeed = 5,
                .priotiry = priority};
        };
        const auto forAll = [&](const CharacterFacePatternData& row) {
            return master.Entries<std::uint64_t, CharacterFacePatternData>({{0, row}});
        };
        // Expressions 3 and 4 leave out the mouth, to show what becomes of a shape that isn't
        // named. The rows 0, 7 and 8 of expression 4 differ in the eye weight, which tells them
        // apart.
        master.Set(&YondelDatabase::CharacterFacePatternTable,
            {{1, forAll(pattern(0, {{"eye", 0}, {"mouth", 0}}))}, {2, forAll(pattern(5, {{"eye", 20}, {"mouth", 20}}))},
                {3, forAll(pattern(5, {{"eye", 30}}))},
                {4, master.Entries<std::uint64_t, CharacterFacePatternData>({{0, pattern(9, {{"eye", 40}})},
                        {7, pattern(9, {{"eye", 47}})}, {8, pattern(9, {{"eye", 48}})}})}});
        face.OnResetModel(&NewModel());
    }
    float Weight(int shape) const
    {
        return model->Get<CharacterBaseModelSetting>()->GetFaceMeshRenderer(0)->BlendShapeWeight(shape);
    }
    Vec2 After(float seconds) { return Pass(seconds), Vec2(Weight(eye), Weight(mouth)); }
    float Widest(int shape, float seconds)
    {
        // A blink or a mouth movement can rise and fall within the span, so the largest weight is
        // collected frame by frame.
        float widest = 0;
        for (float time = 0; time < seconds; time += frame) widest = std::max(widest, After(frame)[shape]);
        return widest;
    }
    CharacterFaceController& face = hero.Add<CharacterFaceController>();
};

TEST_F(FaceTest, ShowsTheExpressionWithTheHighestPriorityEvenOnANewModel)
{
    face.Add(2);
    face.Add(3);
    EXPECT_EQ(After(0.3f), Vec2(20, 20));
    face.Add(4, 1, 7, 8);
    face.Add(4, 0.1f); // doesn't shorten the time of the expression
    // After 0.8 seconds the second Add with its 0.1 would have run out, but not the first with its
    // 1 second.
    EXPECT_EQ(After(0.8f), Vec2(48, 20));
    face.Remove(2);
    // Now 1.3 seconds have passed and expression 4 is over, so 3 sets the eye to 30; the mouth
    // stays at 20, as 3 doesn't name it.
    EXPECT_EQ(After(0.5f), Vec2(30, 20));
    face.OnModelSwitch(&NewModel());
    EXPECT_EQ(After(0.3f), Vec2(30, 0));
    face.RemoveAll();
    EXPECT_EQ(After(0.3f), Vec2(0, 0));
}

TEST_F(FaceTest, BlinksAndTalksUntilStopped)
{
    EXPECT_EQ(Widest(eye, 0.9f), 0);
    // The wait is 1 second, so the blink falls between 0.9 and 1.7.
    EXPECT_EQ(Widest(eye, 0.8f), 100);
    face.StopEyeAnimation();
    EXPECT_EQ(Widest(eye, 2), 0);
    face.SetTalkMouth(true);
    EXPECT_EQ(Widest(mouth, 0.5f), 60);
    face.SetTalkMouth(true, 90);
    EXPECT_EQ(Widest(mouth, 0.7f), 90);
    face.SetTalkMouth(false);
    // Gives the mouth time to close, or Widest would catch it still open.
    Pass(0.3f);
    EXPECT_EQ(Widest(mouth, 1), 0);
}

TEST_F(RigTest, HeadTurnsToTheMostInterestingTarget)
{
    struct Enemy : YondelObjectData {
        bool IsEnemy() const override { return true; }
    };
    hero.Add<YondelObjectData>();
    auto& attention = hero.Add<EventCharacterAttentionController>();
    attention.OnResetModel(&NewModel());
    auto add = [&, id = 0u](YondelObjectData& other, Vec3 place) mutable {
        other.ObjectID = ++id;
        other.IsEnable = true;
        other.transform.SetPosition(place);
        attention.AddObject(other);
    };
    const auto yaw = [&] { return Pass(4), YawOf(Bone("Head").Forward()); };

    add(scene.Create("behind").Add<Enemy>(), {0.5f, 0, -1});
    add(scene.Create("too far").Add<Enemy>(), {8, 0, 8});
    EXPECT_NEAR(yaw(), 0, 1);
    add(scene.Create("friend").Add<YondelObjectData>(), {2, 0, 2});
    EXPECT_NEAR(yaw(), 45, 3);
    // At about 7.1 away the enemy is farther than the friend at 2.8, and still wins.
    add(scene.Create("enemy").Add<Enemy>(), {-5, 0, 5});
    EXPECT_NEAR(yaw(), -45, 3);
    // Lies about 96 degrees to the side, past the limit, and outranks the enemy.
    attention.AddEventPosition({9, 1.3f, -1}, 1000);
    EXPECT_NEAR(yaw(), 70, 3); // the neck turns no further
    attention.RemoveEventPosition(1000);
    scene.Destroy(scene.Find("enemy"));
    scene.Destroy(scene.Find("friend"));
    EXPECT_NEAR(yaw(), 0, 1);
}

TEST_F(RigTest, FootStandsOnAStepWithTheKneeBentForward)
{
    NewModel();
    const Vec3 left = Bone("LeftFoot").Position(), right = Bone("RightFoot").Position();
    SceneObject& step = scene.Create("step");
    step.layer = LayerUtility::MapHit.Layer;
    // With a box one unit wide, a foot at x = -0.1 gives a centre of -0.58 and an inner edge of
    // -0.08, so only the left foot is above it. The top is at -0.4 + 0.5 = 0.1, the lift expected
    // below.
    step.transform.SetPosition({left.x + (left.x < 0 ? -0.48f : 0.48f), -0.4f, 0});
    step.Add<BoxCollider>();
    Pass(0.5f);
    EXPECT_TRUE(Near(Bone("LeftFoot").Position(), left + Vec3(0, 0.1f, 0), 0.01f));
    EXPECT_GT(Bone("LeftLeg").Position().z, 0.05f);
    EXPECT_TRUE(Near(Bone("RightFoot").Position(), right));
}

} // namespace
} // namespace yondel
