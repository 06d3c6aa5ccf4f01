/*
 * Checks the rules for placing facilities on the grid, for the amount shown when a facility's
 * product is collected, and for choosing the recommended facility. The tests build their own small
 * tables, so the expected results can be worked out from the values written here.
 */
#include "masterdata/testing/test_master.h"
#include "protocol/enums.h"
#include "ui/window_stage.h"
#include "yondel/facilities/figures/recommendation.h"
#include "yondel/facilities/floor/facility_grid.h"
#include "yondel/facilities/floor/ui_yondel_facility_event_balloon.h"

#include "engine/ui/ui_label.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

TEST(FacilityGrid, FacilityFitsOnlyOnOpenUnoccupiedBlocksOfTheFloor)
{
    TestMaster master;
    const auto row = [&](std::uint8_t y, std::initializer_list<std::uint8_t> blocks) {
        return Entry<std::uint8_t, YondelFacilityBlockData>{y, {.y = y, .x = master.Rows(blocks)}};
    };
    // The position in a list is x. The 1 at x 3, y 1 is the plain block of the cases below, and
    // the 7 at x 2, y 2 the closed one. Row 0 is one block too long and row 3 two blocks too short
    // for a floor four blocks wide.
    const std::array rows{row(0, {0, 0, 0, 0, 0}), row(1, {0, 0, 0, 1}), row(2, {0, 0, 7, 0}), row(3, {0, 0})};
    const FacilityGrid grid(master.Entries(std::span<const Entry<std::uint8_t, YondelFacilityBlockData>>(rows)));
    const GridSquare taken[] = {{{0, 0}, 1}};

    const std::tuple<const char*, GridSquare, bool> cases[] = {{"free", {{1, 0}, 2}, true},
        {"taken", {{0, 0}, 2}, false}, {"a plain block", {{2, 0}, 2}, false}, {"a closed block", {{1, 1}, 2}, false},
        {"a row that is too long", {{4, 0}, 1}, false}, {"a row that is too short", {{2, 3}, 1}, false},
        {"the last corner", {{0, 2}, 2}, true}, {"over the edge", {{0, 3}, 2}, false}};
    for (const auto& [what, square, fits] : cases) EXPECT_EQ(grid.CanInstalled(square, taken), fits) << what;
    // The square at 0, 1 would be free as well, so this also fixes the search order: x advances
    // before y.
    EXPECT_EQ(grid.FirstFree(2, taken), (GridPlace{1, 0}));
    // A 3 by 3 square inside a 4 by 4 floor covers the block at 2, 2 wherever it lies, and that
    // block is closed.
    EXPECT_FALSE(grid.FirstFree(3, taken));
    // The results fit blocks of size 1 on a floor centred on the origin, with y growing as z
    // falls. Here -1.4 lies between -2 and -1, which is x 0, and 0.4 lies between 1 and 0, which
    // is y 1.
    EXPECT_EQ(grid.Near({-1.4f, 0, 0.4f}), (GridPlace{0, 1}));
    EXPECT_EQ(grid.Near({-1, 0, 1}), (GridPlace{0, 0})) << "the corner between four blocks";
    EXPECT_EQ(grid.Near({-0.95f, 0, 0.95f}), (GridPlace{1, 1})) << "beside that corner";
    EXPECT_EQ(grid.Near({-0.93f, 0, 0.5f}), (GridPlace{1, 1})) << "beside the edge to another block";
    EXPECT_FALSE(grid.Near({-2.2f, 0, 1.5f})) << "beside the floor";
}

TEST(FacilityBalloon, CollectedAmountIncludesWhatTheFacilityHasProducedSinceTheLastUpdate)
{
    struct Case {
        std::uint32_t effectTime, limit, left;
        std::uint64_t after, amount;
    };
    // From 1000 to 61'000 is 60 seconds, one effectTime, which adds 10 to the 5 held before. The
    // 15 is cut to a limit of 12 in the second case and reduced by the 4 left over in the third;
    // 40 left over gives 0 rather than a negative amount. An effectTime of 0 or an update time
    // before the first one adds nothing.
    for (const Case& one : {Case{60, 100, 0, 61'000, 15}, Case{60, 12, 0, 61'000, 12}, Case{60, 100, 4, 61'000, 11},
             Case{60, 100, 40, 61'000, 0}, Case{0, 100, 0, 61'000, 5}, Case{60, 100, 0, 0, 5}}) {
        EXPECT_EQ(UIYondelFacilityEventBalloon::CollectedAmount({.time = 1000, .basevalue = 5},
                      {.time = one.after, .basevalue = one.left},
                      {.effectValue = 10, .effectTime = one.effectTime, .effectStackLimit = one.limit}),
            one.amount);
    }
}

TEST(FacilityBalloon, TheCollectedAmountStaysAfterASecondTapButNotAfterAChangeOfFloor)
{
    TestMaster master;
    WindowStage stage;
    auto& balloon = stage.Open<UIYondelFacilityEventBalloon>();
    int told = 0;
    balloon.OnCollect.Add(balloon, [&] { ++told; });
    const YondelFacilityData mine{
        .effectType = enum_yondelfacility_effect_type::gold_digging_expansion, .effectStackLimit = 100};
    const yondel_facility_struct full{.time = 1000, .basevalue = 15}, empty{.time = 1000};
    // The first call drops from 15 to 0 and counts as a collection. The second finds 0 before and
    // after, so it must neither overwrite the 15 nor notify again.
    balloon.Set(empty, &mine, full);
    balloon.Set(empty, &mine, empty);
    const SceneObject& amount = stage.Find("incomeNumberLabel");
    EXPECT_EQ(amount.Get<UILabel>()->Text(), "15");
    EXPECT_EQ(told, 1);
    balloon.object.SetActive(false); // as when the player goes to another floor
    balloon.object.SetActive(true);
    EXPECT_FALSE(amount.Active());
}

TEST(FacilityRecommendation, OnlyAMoreUrgentUpgradeReplacesTheMostUrgentMissingFacility)
{
    TestMaster master;
    master.Set(&YondelDatabase::YondelFacilityTable,
        {{1, {.code = 1, .level = 1}}, {2, {.code = 2, .level = 1, .recommendedPriority = 1}},
            {3, {.code = 3, .level = 1, .recommendedPriority = 5}},
            {4, {.code = 4, .level = 1, .recommendedPriority = 5}},
            {5, {.code = 5, .level = 2, .recommendedPriority = 5}},
            {6, {.code = 6, .level = 2, .recommendedPriority = 4}}});
    RecommendationChoice<YondelFacilityData> choice(Master().YondelFacilityTable, Is(&YondelFacilityData::code, 2));
    // A lower number is more urgent. Code 1 has no priority and code 2 is held already, while 5
    // and 6 are of level 2 and so not offered as missing. Of 3 and 4, which tie at 5, the first
    // wins.
    EXPECT_EQ(choice.target->code, 3u);
    const YondelFacilityData asUrgent{.code = 7, .level = 1, .evolutionCode = 5},
        moreUrgent{.code = 8, .level = 1, .evolutionCode = 6};
    // The priority comes from the facility evolved into: code 5 has 5, which only ties with the
    // target, while code 6 has 4 and wins. The target then becomes the facility to be evolved,
    // code 8, not its result.
    EXPECT_FALSE(choice.OfferEvolution(asUrgent));
    EXPECT_TRUE(choice.OfferEvolution(moreUrgent));
    EXPECT_EQ(choice.target->code, 8u);
}

} // namespace

} // namespace yondel
