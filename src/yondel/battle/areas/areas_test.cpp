/*
 * Checks through the battle stage what the areas report to the server and what they make of its
 * messages. One test moves fighters in and out of a conquest area and a buff area and watches the
 * join messages. The other feeds team information to a conquest area and compares the states it
 * announces.
 */
#include "yondel/battle/areas/yondel_battle_areas.h"
#include "yondel/battle/testing/yondel_battle_stage.h"
#include "yondel/hud/plates/ui_yondel_battle_conquest_area_info.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

struct YondelBattleAreasTest : testing::Test, YondelBattleStage {
    // For a conquest area, the scale gives the radius (20 + 10) / 2 = 15.
    static eventlocation_struct Area(std::uint32_t id, int type, float x, bool active = true)
    {
        return {.eventlocid = id,
            .type = enum_blockrect_type::rect,
            .position = {.x = x},
            .scale = {20, 10, 10},
            .active = active,
            .locationtype = static_cast<std::uint32_t>(type)};
    }
    // Placing the fighter reports nothing by itself. The area checks have to run and the messages
    // have to be exchanged before the caller looks at the results.
    void MoveTo(YondelBattleFieldCharacterBase& fighter, Vec3 place)
    {
        fighter.BattleData->transform.SetPosition(place);
        Pass(0.04f);
        Exchange();
    }
};

TEST_F(YondelBattleAreasTest, ReportsThisClientsFightersEnteringAndLeavingAreas)
{
    auto& self = Join(1, 1, {0, 0.02f, 60});
    auto& other = Join(2, 2, {0, 0.02f, 60});
    battle.OnUpdateEventLocation({Area(11, enum_event_type::conquestarea, 0), Area(12, enum_event_type::buffarea, 40)});
    const auto& conquests = Watch<C2T_yondelbattle_conquest_joinarea>();
    const auto& buffs = Watch<C2T_yondelbattle_rectjoin>();
    std::vector<bool> isInDeadZone;
    battle.onRuningInToDeadZone.Add(battle, [&](bool isIn) { isInDeadZone.push_back(isIn); });

    // The other player's fighter stands in the middle of area 11, but its own client has to report
    // it.
    MoveTo(other, {0, 0.02f, 0});
    EXPECT_TRUE(conquests.empty());
    MoveTo(self, {0, 0.02f, 14}); // the area's radius is 15
    ASSERT_EQ(conquests.size(), 1u);
    EXPECT_EQ(conquests[0].conquestareaid, 11u);
    EXPECT_EQ(conquests[0].joinobjectid, 1u);
    EXPECT_EQ(conquests[0].joinflag, 1u);
    // One move leaves area 11, now 40 away, and enters area 12, so each kind of message grows by
    // one.
    MoveTo(self, {40, 0.02f, 0});
    ASSERT_EQ(conquests.size(), 2u);
    EXPECT_EQ(conquests[1].joinflag, 0u);
    ASSERT_EQ(buffs.size(), 1u);
    EXPECT_EQ(buffs[0].rectid, 12u);

    // When an area is disabled, the fighters in it count as having left.
    battle.OnUpdateEventLocation({Area(12, enum_event_type::buffarea, 40, false)});
    // The place stays the same. The call gives the area check a chance to notice that the area is
    // off, which sends the second buff message.
    MoveTo(self, {40, 0.02f, 0});
    EXPECT_EQ(buffs.size(), 2u);
    EXPECT_EQ(isInDeadZone, (std::vector{true, false}));
}

TEST_F(YondelBattleAreasTest, AnAreasStateTellsWhichTeamConquersOrOwnsIt)
{
    battle.OnUpdateEventLocation({Area(11, enum_event_type::conquestarea, 0)});
    ASSERT_EQ(battle.conquestAreas.size(), 1u);
    YondelBattleConquestArea& area = *battle.conquestAreas[0];
    std::vector<YondelBattleConquestAreaState> states;
    area.onStateUpdated.Add(area, [&](auto state, auto) { states.push_back(state); });
    // Each listed team gets one object, since a team without objects doesn't count as an invader.
    const auto tell = [&](std::uint32_t owner, std::uint32_t advantage, std::vector<std::uint32_t> teams) {
        yondelbattle_conquest_conquestarea_information info{
            .areaid = 11, .ownerteamid = owner, .advantageteamid = advantage};
        for (const std::uint32_t team : teams) info.teams.push_back({team, {team}});
        battle.onRecvConquestAreaUpdate(info);
    };
    tell(0, 1, {1});
    tell(0, 2, {1, 2});
    tell(0, 0, {1, 2});
    // The only team present is the owner, so there is no invader and the area is idle.
    tell(1, 0, {1});
    battle.onRecvAreaDominated(3, {.areaid = 11, .ownerteamid = 2});
    // No area has the id 99, so this must not add a sixth state.
    battle.onRecvAreaDominated(3, {.areaid = 99, .ownerteamid = 1});
    using enum YondelBattleConquestAreaState;
    EXPECT_EQ(states, (std::vector{AdvantageBlue, AdvantageRed, Standing, Idle, Red}));
    EXPECT_EQ(area.OwnerTeamId, 2u);
}

} // namespace
} // namespace yondel
