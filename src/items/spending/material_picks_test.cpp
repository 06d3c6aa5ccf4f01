/*
 * Checks with small numbers how MaterialPicks shares out a need and returns a surplus, and how
 * TakeInOrder uses up a stock.
 */
#include "items/spending/material_picks.h"
#include "items/testing/item_counts.h"

#include <gtest/gtest.h>

namespace yondel {

namespace {

using Items = MaterialPicks::Items;

TEST(MaterialPicksTest, SpreadTakesFromAllCellsInTurnAndSortsTheCellsByTheCountUsed)
{
    // The cell with 2 pieces runs out, so the other two share the remaining 8.
    MaterialPicks picks{{{1, 2}, {}, {2, 9}, {3, 5}}, 10};
    picks.Spread();
    EXPECT_EQ(CountsOf(picks.Used()), (Counts{{3, 4}, {2, 4}, {1, 2}}));
    // The stock is 2 + 9 + 5 = 16, so 83 of 99 stay missing.
    picks.need = 99;
    picks.Spread();
    EXPECT_EQ(picks.Missing(), 83u);
    // The single piece comes from the smallest stock, and the other cells are emptied.
    picks.need = 1;
    picks.Spread();
    EXPECT_EQ(picks.Codes(), std::vector<std::uint64_t>{1});
}

TEST(MaterialPicksTest, ACellTakesNoMoreThanIsMissingAndTrimReturnsASurplusFromEachCellInTurn)
{
    MaterialPicks picks{{{}, {1, 8, 8}, {2, 9, 6}, {3, 9, 1}}, 10};
    // The other cells already use 8 + 6 + 1 = 15, more than needed.
    EXPECT_EQ(picks.Limit(3), 0u);
    picks.Trim();
    EXPECT_EQ(CountsOf(picks.Used()), (Counts{{1, 6}, {2, 4}}));
    // Trim has moved the empty cell to the end, so index 0 is now item 1.
    picks.Use(0, 2);
    picks.Use(1, 100);
    EXPECT_EQ(CountsOf(picks.Used()), (Counts{{1, 2}, {2, 8}}));
}

TEST(MaterialPicksTest, TakeInOrderUsesUpTheFirstMaterialsFirst)
{
    Items stock{{1, 4}, {2, 4}, {3, 7}};
    for (const Counts& expected : {Counts{{1, 4}, {2, 1}}, Counts{{2, 3}, {3, 2}}, Counts{{3, 5}}}) {
        Items taken;
        EXPECT_TRUE(TakeInOrder(stock, 5, taken));
        EXPECT_EQ(CountsOf(taken), expected);
    }
    Items taken;
    EXPECT_FALSE(TakeInOrder(stock, 1, taken));
}

} // namespace

} // namespace yondel
