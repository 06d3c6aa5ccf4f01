/*
 * Tests which parts FieldYondelParts reuses, leaves out or destroys, and how parts and body then
 * move. The fixture gives a body two bones and fills the table with three parts, one of them
 * without a model. Wear() stores the built list in the body, as MakeYondelParts() demands of its
 * caller, and lets a frame pass, so that the tests see the positions after an update.
 */
#include "characters/models/testing/model_stage.h"
#include "characters/models/yondel/yondel_character.h"
#include "core/names.h"
#include "engine/physics/physics.h"
#include "engine/world/renderer.h"
#include "field/objects/data/yondel_field_data.h"
#include "yondel/parts/field_yondel_parts.h"
#include "yondel/parts/yondel_parts_field_data.h"
#include "yondel/parts/yondel_pose_controller.h"

namespace yondel {

namespace {

class FieldYondelPartsTest : public ModelStage {
protected:
    static constexpr std::uint64_t cannon = 21'000'000'001, plate = 21'000'000'002, withoutModel = 21'000'000'003;

    FieldYondelPartsTest()
    {
        // Only the cannon has an attackAction, and it is the part that the tests expect to turn to
        // a target.
        master.Set(&YondelDatabase::YondelPartsTable,
            {{cannon, {.code = cannon, .partModel = 3'002'000'101, .attackAction = 1}},
                {plate, {.code = plate, .partModel = 3'003'000'101}}, {withoutModel, {.code = withoutModel}}});
        auto& skin = body.object.Add<SkinnedMeshRenderer>();
        for (const char* name : {"Head", "X_F_Weapon1"}) {
            SceneObject& bone = scene.Create(name);
            bone.transform.SetParent(&body.transform);
            // Both bones are 2 above the body, which is where the height of 2 in the expected
            // positions comes from.
            bone.transform.SetLocalPosition({0, 2, 0});
            skin.bones.emplace_back(&bone.transform);
        }
    }

    static equip_yondel_parts_struct Worn(std::uint64_t code, std::uint32_t serial, const char* bone = "Head")
    {
        return {
            .code = code, .serial = serial, .grid = {.direction = {0, 0, 0, 1}, .position = {1, 0, 0}, .bone = bone}};
    }

    // The result refers to the body's list, which the next call replaces. A test that compares two
    // rebuilds has to copy it.
    const FieldYondelParts::Parts& Wear(const std::vector<equip_yondel_parts_struct>& parts, bool makeParts = true)
    {
        body.YondelPartsData = FieldYondelParts(parts, body, false).MakeYondelParts(makeParts);
        Pass(frame);
        return body.YondelPartsData;
    }

    Transform& Bone(const char* name) const { return *body.transform.Find(name); }

    YondelFieldData& body = scene.Create("Yondel").Add<YondelFieldData>();
};

TEST_F(FieldYondelPartsTest, RebuildReusesPartsAndLeavesOutPartsWithoutDataOrAModel)
{
    auto hidden = Worn(plate, 3);
    hidden.invisible = 1;
    // Two of five remain: the hidden plate is skipped because invisibleIgnore is false,
    // 21'000'000'099 has no row, and the last one has no model.
    const auto first = Wear({Worn(cannon, 1), Worn(plate, 2), hidden, Worn(21'000'000'099, 4), Worn(withoutModel, 5)});
    ASSERT_EQ(first.size(), 2u);

    // The plate matches by code and is reused under the serial 7. Nobody asks for the cannon any
    // more, so it is destroyed and first[0] becomes empty.
    const auto second = Wear({Worn(plate, 7, "no such bone")});
    ASSERT_EQ(second.size(), 1u);
    EXPECT_FALSE(first[0]);
    EXPECT_EQ(second[0], first[1]);
    EXPECT_EQ(second[0]->object.name, "YondelParts_7");
    EXPECT_FALSE(second[0]->PositionCtrl->Enabled());
    EXPECT_TRUE(Wear({Worn(plate, 7)})[0]->PositionCtrl->Enabled());

    // Until now the same plate has been reused each time, so second[0] still refers to it and
    // shows that it is destroyed here.
    EXPECT_TRUE(Wear({Worn(plate, 7)}, false).empty());
    EXPECT_FALSE(second[0]);
}

TEST_F(FieldYondelPartsTest, PartsFollowTheirBonesAndOnlyWeaponsTurnToTheTarget)
{
    const auto parts = Wear({Worn(cannon, 1), Worn(plate, 2)});
    Bone("Head").SetLocalAngles({0, 90, 0});
    Pass(frame);
    // The offset (1, 0, 0) turns with the head by 90 degrees into (0, 0, -1), and the head's
    // height adds 2.
    EXPECT_TRUE(Near(parts[0]->transform.Position(), {0, 2, -1}, 1e-4f));
    EXPECT_TRUE(Near(parts[0]->transform.Forward(), rightAxis, 1e-4f));
    EXPECT_TRUE(parts[0]->object.FirstBelow<SkinnedMeshRenderer>()->Enabled());

    SceneObject& target = scene.Create("target");
    target.transform.SetPosition({0, 2, 9});
    for (const auto& part : parts) part->PositionCtrl->OnAttackAction(&target);
    // By now the cannon points at the target straight ahead, while the plate still follows its
    // bone. After the next 1.6 the cannon is about halfway back, at 45 degrees, and after another
    // 1.8 it is in line with the bone again.
    Pass(0.9f);
    EXPECT_TRUE(Near(parts[0]->transform.Forward(), forwardAxis, 1e-3f));
    EXPECT_TRUE(Near(parts[1]->transform.Forward(), rightAxis, 1e-3f));
    Pass(1.6f);
    EXPECT_NEAR(YawOf(parts[0]->transform.Forward()), 45, 4);
    Pass(1.8f);
    EXPECT_TRUE(Near(parts[0]->transform.Forward(), rightAxis, 1e-3f));

    // A part isn't left behind when its bone is destroyed; three frames are enough for it to go
    // too.
    UIUtility::DeleteObject(&Bone("Head").object);
    Pass(3 * frame);
    EXPECT_FALSE(parts[0]);
}

TEST_F(FieldYondelPartsTest, CutsceneWeaponStartsWithItsBonesRotationAndTurnsWithTheHead)
{
    Bone("X_F_Weapon1").SetLocalAngles({0, 30, 0});
    const auto parts = FieldYondelParts({Worn(cannon, 1, "X_F_Weapon1")}, body, false).MakeCutsceneYondelParts();
    // The head turns only after the part is made, so its 40 degrees are added to the 30 that the
    // weapon took from its own bone, which gives 70.
    Bone("Head").SetLocalAngles({0, 40, 0});
    Pass(frame);
    EXPECT_NEAR(YawOf(parts.at(0)->transform.Forward()), 70, 0.01f);
}

TEST_F(FieldYondelPartsTest, YondelAlignsWithASlopeAndKeepsTheAngleInTheAir)
{
    SceneObject& slope = scene.Create("slope");
    slope.layer = LayerUtility::MapHit.Layer;
    slope.transform.SetLocalAngles({0, 0, 15});
    auto& ground = slope.Add<BoxCollider>();
    ground.size = Vec3(20, 0.02f, 20);
    ground.Changed();
    body.object.Add<YondelPoseController>();
    Pass(3);
    EXPECT_LT(AngleBetween(body.transform.Up(), slope.transform.Up()), 1);
    // High above the slope the body has to keep its tilt instead of turning upright.
    body.transform.SetPosition({0, 50, 0});
    Pass(30);
    EXPECT_LT(AngleBetween(body.transform.Up(), slope.transform.Up()), 1);
}

} // namespace

} // namespace yondel
