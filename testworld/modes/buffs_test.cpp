/*
 * Tests the daily boost and the highlighting of boosts that need stones, by sending messages
 * through the simulated world and reading the game's models and windows. The first test depends on
 * its order: the new mark, a refused boost answer followed by a good one, the present, and last a
 * second entry into the field, where the mark must stay away.
 */
#include "modes/buffs/daily_buff_model.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "player/user_info_model.h"
#include "protocol/items.h"
#include "protocol/raids.h"
#include "testworld/items/purse.h"
#include "testworld/modes/playing_mode.h"

namespace yondel {

namespace {

using PlayingBuff = PlayingMode;

TEST_F(PlayingBuff, TheDailyBoostIsMarkedAsNewUntilItIsSeenAndItsPresentIsGivenOnce)
{
    constexpr std::uint32_t linnea = 601540001;
    DailyBuffModel& buffs = DailyBuffModel::Get();
    ASSERT_TRUE(Until([&] { return buffs.IsShow(); }, 10));
    ASSERT_EQ(buffs.TodayBuffDataList().size(), 1u);
    buffs.SaveDateToGameConfig();
    // Built before the refusal goes out, so it repeats the end time that the model holds at this
    // point.
    const A2C_response_dailybuff_data today{0, {1}, buffs.BuffEndTime};
    world.area.Send(A2C_response_dailybuff_data{enum_result_state::error_injustice_param});
    ASSERT_TRUE(Until([&] { return buffs.TodayBuffDataList().empty(); }, 5));
    world.area.Send(today);
    EXPECT_TRUE(Until([&] { return buffs.TodayBuffDataList().size() == 1; }, 5))
        << "the buffs arrive after a refusal, too";

    constexpr std::uint64_t leaf = 2'000'540'013;
    // Only the gain is compared, so the test does not depend on what the purse held before.
    const std::uint32_t before = world.Piece<Purse>().Count(leaf);
    std::vector<stack_item_struct> given;
    buffs.OnReceiveGetDailyPresent.Add(world, [&](Row<DailyBuffData>, const auto& items) { given = items; });
    buffs.RequestDailyPresentData(*buffs.GetDailyPresentData(linnea));
    ASSERT_TRUE(Until([&] { return !given.empty(); }, 5));
    EXPECT_EQ(std::pair(given[0].itemcode, given[0].count), std::pair(leaf, 5u));
    EXPECT_EQ(world.Piece<Purse>().Count(leaf), before + 5);
    EXPECT_FALSE(buffs.CheckCanAnniversaryTapEvent(linnea) || CommunicationWaiting::IsWaiting());

    End();
    EnterField();
    // A non-zero end time shows that the boost data have arrived. Without this wait, the check
    // below could pass merely because nothing had come yet.
    ASSERT_TRUE(Until([] { return DailyBuffModel::Get().BuffEndTime != 0; }, 10));
    EXPECT_FALSE(DailyBuffModel::Get().IsShow());
}

TEST_F(PlayingBuff, BoostsThatNeedStonesAreHighlightedWhenThePlayerHasEnough)
{
    EXPECT_FALSE(stage->Shows("strip"));
    world.Piece<Purse>().Set(Purse::stone, 100);
    Wait(0.5f);
    UserInfoModel::Get().OnChangeShowZumbrelBuff(true);
    Wait(1);
    EXPECT_EQ(Seen(WindowIndex::FieldMenu, "buffIcon").size(), 2u);
    EXPECT_EQ(Seen(WindowIndex::FieldMenu, "activeEffect").size(), 1u);
    Picture("stone_boosts");
}

} // namespace

} // namespace yondel
