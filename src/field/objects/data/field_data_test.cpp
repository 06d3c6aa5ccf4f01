/*
 * Puts field objects on a stage and checks the label height, state or position they end up with.
 * The fixture enters the field first, then a test adds its objects with Add, initialises or wires
 * them, and lets Pass advance the time before it compares. The label test needs no Pass, because
 * Initialize alone sets the height. The move controllers are wired by hand, so their target and
 * owner must be set before time passes.
 */
#include "field/map/block_manager.h"
#include "field/objects/data/another_player_field_data.h"
#include "field/objects/data/servant_field_data.h"
#include "field/objects/data/servant_move_controller.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/testing/field_stage.h"
#include "protocol/field.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct FieldDataTest : testing::Test, FieldStage {

    // The comma operator runs Enter() before field.Self is read, so the reference is bound to a
    // player who is already in the field.
    SelfPlayerFieldData& self = *(Enter(), field.Self);
};

TEST_F(FieldDataTest, TheHeightOfAPlayersLabelFollowsTheirCostumeOrTransformation)
{
    constexpr std::uint64_t hero = 60000000001, giant = 60000000002;
    const PersonTableData small{.height = 1.5f, .addUiHeight = 0.25f}, tall{.height = 3, .characterCode = giant};
    master.Set(&YondelDatabase::PersonTable, {{2, tall}});
    master.Set(&YondelDatabase::CharacterTable,
        {{hero, {.code = hero, .personData = &small}}, {giant, {.code = giant, .personData = &tall}}});
    // At a scale of 2 the hero's label is at 1.5 * 2 + 0.25 = 3.25, so the added height isn't
    // scaled. The giant's is at 3 * 2 = 6, whether it comes from the sixth avatar entry or the
    // change staff. A list of five is too short to hold a costume.
    const struct {
        characterinformation_struct shown;
        float uiHeight;
    } cases[] = {
        {{.code = hero, .avatar = {0, 0, 0, 0, 0, giant}}, 6},
        {{.code = hero, .avatar = {0, 0, 0, 0, 0}}, 3.25f},
        {{.code = hero}, 3.25f},
        {{.code = hero, .changestaff = {.is_active = true, .code = giant}}, 6},
        {{.code = 1}, 2},
    };
    for (const auto& [shown, uiHeight] : cases) {
        field_another_playerinformation_struct info;
        info.displayinfo.displayercharacter = shown;
        info.displayinfo.blockobject.baseinformatin.scale.x = 2;
        auto& player = Add<AnotherPlayerFieldData>(0, {9, 0, 9});
        player.Initialize(info);
        EXPECT_EQ(player.UIHeight, uiHeight);
    }
}

TEST_F(FieldDataTest, AStateThatArrivesBeforeItsPlayerAppearsIsAppliedOnce)
{
    using State = enum_blockobjectstate_type::type;
    Receive(A2C_blockobject_change_state{{{7, State::fishing}, {7, State::battle_sos_level2}}});
    field_another_playerinformation_struct info;
    info.displayinfo.blockobject = {.state = State::normal, .baseinformatin = {.objectid = 7}};
    // Both players have object id 7. The first uses up the state kept for that id, so the second
    // starts idle.
    for (const OBJECT_STATE expected : {OBJECT_STATE::REPEAT_SWING, OBJECT_STATE::IDLE}) {
        auto& player = Add<AnotherPlayerFieldData>(0, {9, 0, 9});
        player.Initialize(info);
        Pass(0.1f);
        EXPECT_EQ(player.StateCtrl->GetActiveState(), expected);
    }
}

TEST_F(FieldDataTest, AYondelAvoidsCharactersAndKeepsItsHeightWhereThereIsNoGround)
{
    const YondelLevelTableData level{.movementStartDistance = 30, .jumpStartDistance = 500};
    auto& yondel = Add<YondelFieldData>(0, {10, 0, 0});
    yondel.YondelLevelData = &level;
    yondel.BodyRadius = 2;
    auto& mover = yondel.object.Add<YondelMoveController>();
    mover.targetCharacter = &self;
    mover.yondelFieldData = &yondel;
    Add<AnotherPlayerFieldData>(7, {9, 0, 0});
    // The yondel starts 1 away from the other player and ends about 4 away, at 13.
    Pass(2.6f);
    EXPECT_NEAR(yondel.Position().x, 13, 0.15f);
    EXPECT_EQ(yondel.StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);

    mover.SetWarpPosition({150, 3, 0});
    Pass(1);
    EXPECT_NEAR(yondel.Position().x, 145, 0.2f);
    EXPECT_EQ(yondel.Position().y, 3);
}

TEST_F(FieldDataTest, AServantReachesItsPlaceBehindItsMasterFromAnywhere)
{
    BlockManager blocks;
    BlockManager::SetInstance(blocks);
    auto& servant = Add<ServantFieldData>(0, {0, 0, 0});
    auto& mover = servant.object.Add<ServantMoveController>();
    mover.targetCharacter = &self;
    mover.myCharacter = &servant;
    mover.stateCtr = servant.StateCtrl;
    const Vec3 favourite(std::sqrt(2.0f), 0, -std::sqrt(2.0f));
    // From 40 a single frame must be enough, so a servant that is far away can't simply walk.
    const struct {
        Vec3 start;
        float after, distanceAtMost;
    } cases[] = {{self.Position(), 0.1f, 0.1f}, {{8, 0, 0}, 1, 0.1f}, {{40, 0, 0}, frame, 2.1f}};
    for (const auto& [start, after, distanceAtMost] : cases) {
        servant.transform.SetPosition(start);
        Pass(after);
        EXPECT_LT(glm::distance(servant.Position(), favourite), distanceAtMost) << start.x;
        Pass(4);
        EXPECT_LT(glm::distance(servant.Position(), favourite), 0.01f) << start.x;
        EXPECT_EQ(servant.StateCtrl->GetActiveState(), OBJECT_STATE::IDLE);
    }
    servant.transform.SetPosition({5, 0, 0});
    Pass(1);
    EXPECT_EQ(servant.Position().x, 5) << "the servant is near enough to stay";

    // The steps split 0.4 s into 10, 20 or 40 frames and 0.32 s into 8, 16 or 32, so the runs
    // cover equal times and must agree within the tolerance.
    for (const float step : {0.04f, 0.02f, 0.01f}) {
        servant.transform.SetPosition({3, 5, 0});
        Pass(0.4f, step);
        EXPECT_NEAR(servant.Position().y, 2.6f, 0.2f) << "falling at a frame of " << step;
        Pass(2);
        servant.transform.SetPosition({12, 0, 0});
        Pass(0.32f, step);
        EXPECT_NEAR(servant.Position().x, 4.2f, 0.4f) << "catching up at a frame of " << step;
        Pass(4);
    }
}

} // namespace
} // namespace yondel
