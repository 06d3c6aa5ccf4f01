/*
 * Tests what a block event writes and restores: its line for the servers, its snapshots, its JSON,
 * its object's name and the colour of its box. Each test starts from one event with id 7 and a
 * fixed position and scale in a fresh scene, changes the fields that matter, and compares the
 * result. The expected lines spell out every column, so they also record the format that
 * ExportString must keep.
 */
#include "masterdata/testing/test_master.h"
#include "tools/maps/block_events/block_event_data.h"

#include "engine/json.h"
#include "engine/scene.h"
#include "engine/scene_object.h"
#include "engine/transform.h"
#include "engine/world/renderer.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using namespace protocol;

struct BlockEventDataTest : testing::Test {
    BlockEventDataTest()
    {
        event.m_UniqueID = 7;
        // The third decimal of z shows the rounding: -3.256 must be exported as -3.26. The scales
        // 2 and 1.5 show that ScaleExportString adds no zeros.
        event.transform.SetLocalPosition({1, 2.5f, -3.256f});
        event.transform.SetLocalScale({2, 1.5f, 2});
    }
    // Must stay ahead of the event, whose initialiser already uses the scene.
    Scene scene;
    BlockEventData& event = scene.Create("event").Add<BlockEventData>();
};

TEST_F(BlockEventDataTest, LocationsExportTheColumnsOfTheirEventType)
{
    // The kind isn't set, because a new event is a LOCATION by default.
    event.m_BlockRectType = enum_blockrect_type::rect;
    // Every field gets a different value, so a column that is swapped or taken from the wrong
    // field changes the line.
    event.m_AreaID = 11, event.m_BlockID = 12, event.m_DestinationID = 13, event.m_SeID = 14, event.m_EffectID = 15;
    event.m_TableID = 16, event.m_Incidence = 1.5f, event.m_QuestID = 17, event.m_WallID = 18, event.m_Count = 19;
    event.m_BackGameObjectName = "gate";
    const struct {
        enum_event_type::type type;
        std::string columns;
    } cases[] = {{enum_event_type::areamove, "AREAMOVE,11,12,13,14"},
        {enum_event_type::dummy_blockmove, "DUMMY_BLOCKMOVE,12,13,14"}, {enum_event_type::buffarea, "BUFFAREA,15,16"},
        {enum_event_type::warppost, "WARPPOST,13,"}, {enum_event_type::material, "MATERIAL,15,1.5,16,17,"},
        {enum_event_type::fishing_tap, "FISHING_TAP,"}, {enum_event_type::wall2, "WALL2,18,"},
        {enum_event_type::battlenpcrect, "BATTLENPCRECT,16,19,"}, {enum_event_type::respawn, ""},
        {enum_event_type::conquestarea, ""}, {enum_event_type::unkown, ""}};
    for (const auto& one : cases) {
        event.m_EventType = one.type;
        // The part in front is the same for each type: id, shape, position, angle, scale and the
        // active flag as 1. Types without columns go straight on to the lock flag.
        EXPECT_EQ(event.ExportString(true), "7,RECT,1.00,2.50,-3.26,0.00,2,1.5,2,1," + one.columns + "False,gate,\n");
    }
}

TEST_F(BlockEventDataTest, UnitsAndBattlesExportLinesInTheirOwnFormat)
{
    event.m_GroupID = 2, event.m_TypeID = 3, event.m_Level = 4, event.m_AI_FileName = "wolf.ai", event.m_EventIndex = 9;
    event.m_ActionFileID = 5, event.m_AttachInformationID = 6, event.m_PopInformationID = 8;
    event.m_IsLockUniqueID = true;
    event.m_BlockEventType = BlockEventType::MONSTER;
    // The third column reads LOCATION although the event is a monster, since the servers expect
    // that word for every kind. The 1 after the AI file is the tap mode.
    const std::string unit = "7,2,LOCATION,3,Default,4,wolf.ai,1,1.00,2.50,-3.26,0.00,5,6,8,";
    // The event type is still unknown here, so no event columns stand before the lock flag.
    EXPECT_EQ(event.ExportString(true), unit + "True,,\n");
    event.m_EventType = enum_event_type::movestop;
    EXPECT_EQ(event.ExportString(true), unit + "MOVESTOP,True,,\n");
    event.m_EventType = enum_event_type::raid;
    EXPECT_EQ(event.ExportString(true), unit + "RAID,9,True,,\n");

    event.m_Comment = "by the gate\nat night";
    event.m_IsCommentOut = true;
    event.m_BlockEventType = BlockEventType::BATTLE_FORMATION;
    // A formation has no columns of its own, which leaves the comment, the "#" that disables the
    // line, and the two closing columns.
    EXPECT_EQ(event.ExportString(true), "# by the gate\n# at night\n#True,,\n");
    EXPECT_EQ(event.ExportString(false), "\n# by the gate\n# at night\n#True,,\n");
    event.m_BlockEventType = BlockEventType::BATTLE;
    // The comment and the disabling flag are still set, but a battle line shows neither. It starts
    // with the group 2, followed by the id 7.
    EXPECT_EQ(event.ExportString(false), "2,7,4,1.00,2.50,-3.26,0.00,wolf.ai\n");
}

TEST_F(BlockEventDataTest, AnglesAreCutToWholeDegreesDespiteRoundingErrors)
{
    // Goes through every whole degree, because setting an angle and reading it back may return
    // slightly less, and a plain cut would then give the degree below.
    for (int degrees = 0; degrees < 360; ++degrees) {
        event.transform.SetAngles({0, static_cast<float>(degrees), 0});
        EXPECT_EQ(event.IntRotationY_ExportString(), std::to_string(degrees) + ".00");
    }
    // The angle equals 359.7 degrees and must be cut to 359, not rounded up to a full turn.
    event.transform.SetAngles({0, -0.3f, 0});
    EXPECT_EQ(event.IntRotationY_ExportString(), "359.00");
}

TEST_F(BlockEventDataTest, ANameThatWouldBreakItsLineOrShiftColumnsIsNotExported)
{
    event.m_BlockEventType = BlockEventType::CHARACTER;
    // Puts the text into the chosen field, exports, and then resets the field to a harmless name,
    // so that one case can't make the next one fail.
    const auto exports = [&](std::string BlockEventRecord::* name, const char* text) {
        event.*name = text;
        const bool isExported = !event.ExportString(true).empty();
        event.*name = "Ann";
        return isExported;
    };
    for (const char* text : {"Ann, the smith", "Ann\n", "Ann\r"}) {
        EXPECT_FALSE(exports(&BlockEventRecord::m_UnitName, text));
        EXPECT_FALSE(exports(&BlockEventRecord::m_AI_FileName, text));
    }
    EXPECT_FALSE(exports(&BlockEventRecord::m_BackGameObjectName, "Ann\n"));
    EXPECT_FALSE(exports(&BlockEventRecord::m_BackGameObjectName, "Ann\r"));
    // This name fills the last column, so a comma in it shifts nothing behind it.
    EXPECT_TRUE(exports(&BlockEventRecord::m_BackGameObjectName, "Ann, the smith"));
}

TEST_F(BlockEventDataTest, ASnapshotRestoresOnlyTheFieldsStoredForItsKindOfEvent)
{
    TestMaster master;
    master.Set(&YondelDatabase::FieldNpcTable, {{8, {.code = 8, .name = "Bram"}}});
    // The id needs more than 32 bits, so it would come back changed if the way through JSON
    // narrowed it.
    event.m_UniqueID = 20'000'000'001;
    // The unit name differs from the table's "Bram", which shows that the lookup replaces only the
    // name for the scene object.
    event.m_TypeID = 8, event.m_UnitName = "Smith", event.m_EventType = enum_event_type::battle;
    // The height differs from the default 0.3, so the check below can tell a field that was
    // skipped from one that was copied.
    event.m_BlockEventType = BlockEventType::CHARACTER, event.m_MapHitCheckFixPos = 1;
    event.transform.SetAngles({0, 90, 0});
    event.m_UnitEventJsonData.Update();

    auto& other = scene.Create("other").Add<BlockEventData>();
    event.m_UnitEventJsonData.BlockEventDataSetting(other);
    EXPECT_EQ(other.m_UniqueID, 20'000'000'001u);
    EXPECT_EQ(other.m_UnitName, "Smith");
    EXPECT_EQ(other.m_EventType, enum_event_type::battle);
    EXPECT_EQ(other.m_MapHitCheckFixPos, 0.3f); // not stored for this kind
    EXPECT_EQ(other.m_BackGameObjectName, "Bram");
    EXPECT_EQ(other.PositionExportString(), "1.00,2.50,-3.26");
    // The exported text is rounded anyway, so only the raw coordinate proves that the snapshot
    // itself stored -3.26.
    EXPECT_EQ(other.transform.LocalPosition().z, -3.26f);
    EXPECT_EQ(other.IntRotationY_ExportString(), "90.00");
    EXPECT_EQ(other.ScaleExportString(), "2,1.5,2");

    // Changes the snapshot and not the event, and Update isn't called again, as it would bring
    // back type 8. The table has no row for 9.
    event.m_UnitEventJsonData.m_TypeID = 9;
    event.m_UnitEventJsonData.BlockEventDataSetting(other);
    EXPECT_EQ(other.m_BackGameObjectName, "FieldNpcTable Not Found!");
}

TEST_F(BlockEventDataTest, CopiesAndJsonKeepTheWholeRecord)
{
    event.m_BlockEventType = BlockEventType::MONSTER;
    // A binary float can't hold 0.1 exactly, so equal JSON also shows that writing and reading it
    // again loses nothing.
    event.m_BackGameObjectName = "Wolf", event.m_GroupID = 3, event.m_Incidence = 0.1f;
    const std::string json = BlockEventData::ToJson(event);
    // Comparing the JSON covers all fields of the record at once. The clone matches only if the
    // constructor has declared them to the engine.
    EXPECT_EQ(BlockEventData::ToJson(*scene.Clone(event.object).Get<BlockEventData>()), json);
    const BlockEventData& read = BlockEventData::FromJson(json);
    EXPECT_EQ(BlockEventData::ToJson(read), json);
    // FromJson names the new object itself. The zeros are the two information ids, which follow
    // because the monster has a name.
    EXPECT_EQ(read.object.name, "7_3_MOB_Wolf_0_0");
    EXPECT_THROW(BlockEventData::FromJson("{"), Error);
}

TEST_F(BlockEventDataTest, ObjectsAreNamedAfterTheirKind)
{
    event.m_GroupID = 2, event.m_Level = 5, event.m_AI_FileName = "ai", event.m_EventIndex = 4;
    event.m_BattleoOjectAttribute = enum_battleobject_attribute::boss;
    // No name from the master data is set, so no result may end in a stray underscore. The battle
    // takes "boss" from its attribute, and the formation uses only its index 4.
    const std::pair<BlockEventType, const char*> cases[] = {{BlockEventType::LOCATION, "7_UNKOWN"},
        {BlockEventType::CHARACTER, "7_2_NPC"}, {BlockEventType::MONSTER, "7_2_MOB"},
        {BlockEventType::BATTLE, "2_7_5_ai_boss"}, {BlockEventType::BATTLE_FORMATION, "4_BattleFormation"}};
    for (const auto& [kind, name] : cases) {
        event.m_BlockEventType = kind;
        event.UpdateObjectName();
        EXPECT_EQ(event.object.name, name);
    }
}

TEST_F(BlockEventDataTest, AreaMoveEventsHaveABoxOfTheirOwnColour)
{
    auto& box = event.object.Add<MeshRenderer>();
    // Without a material in the first slot, Update would return before it sets a colour.
    box.shared = {std::make_shared<Material>()};
    event.m_MeshRenderer = &box;
    event.m_EventType = enum_event_type::areamove;
    event.m_EventlocationJsonData.Update();
    EXPECT_EQ(box.Used(0)->GetColor(Property("_Color")).r, 0);
    // The same box is coloured again, so red must return to 1 and not keep the 0 of the areamove.
    event.m_EventType = enum_event_type::effect;
    event.m_EventlocationJsonData.Update();
    EXPECT_EQ(box.Used(0)->GetColor(Property("_Color")).r, 1);
    EXPECT_EQ(box.Used(0)->GetColor(Property("_Color")).a, BlockEventData::BoxAlpha);
}

} // namespace
} // namespace yondel
