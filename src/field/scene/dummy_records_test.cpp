/*
 * Checks that reading the offline battle settings keeps the good lines and drops the rest without
 * losing its place.
 */
#include "field/scene/dummy_records.h"

#include "field/map/testing/map_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct DummyRecordsTest : testing::Test, MapStage {};

TEST_F(DummyRecordsTest, UnreadableLinesInTheFileOfAnOfflineBattleAreSkipped)
{
    // Of the seven lines, the first and last have an unknown kind, player 2 has a letter as its
    // code, and yondel 4 lacks coordinates. Player 1, mob 3 and yondel 5 remain; the extra word
    // after the mob does no harm.
    TextFile("BlockCheck/offline_battle_settings",
        "//player,9,1,1,0,0,0,0\nplayer,1,60102000203,5,1,2,3,90\nplayer,2,x,5,1,2,3,90\nmob,3,1,77,9,4,5,6,180,more\n"
        "yondel,4,0,0\nyondel,5,7,8,9,0\ntree,6\n");
    battle_initialize_object_struct objects;
    DummyRecords::ReadOfflineBattleSettings(objects);
    // An assertion that ends the test, because the lines below index the lists.
    ASSERT_EQ(
        std::tuple(objects.characters.size(), objects.monsters.size(), objects.yondels.size()), std::tuple(1u, 1u, 1u));
    EXPECT_EQ(objects.characters[0].characterinfo.level.level, 5u);
    EXPECT_EQ(objects.characters[0].baseinformation.position.direction, 90u);
    const battle_monster_struct& monster = objects.monsters[0];
    EXPECT_EQ(std::tuple(
                  monster.code, monster.baseinformation.modelsocket.parentobjectid, monster.baseinformation.position.x),
        std::tuple(77u, 1u, 4.0f));
    EXPECT_EQ(objects.yondels[0].baseinformation.battleobjectid, 5u);
}

} // namespace
} // namespace yondel
