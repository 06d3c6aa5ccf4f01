/*
 * Walks a single draft through changes, sendings, answers and news from the servers, where each
 * step builds on the state before.
 */
#include "core/draft.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(Draft, HisVersionCountsUntilItIsAnswered)
{
    Draft<int> draft;
    draft.Take(1);
    draft.Set(2);
    draft.Take(1); // of the time before
    EXPECT_EQ(*draft, 2);
    draft.Send(2);
    draft.Send(3);
    draft.Answer(true);
    draft.Take(2);
    EXPECT_EQ(*draft, 3) << "the second is still on its way";
    draft.Answer(true);
    EXPECT_EQ(*draft, 3);
    draft.Take(4);
    EXPECT_EQ(*draft, 4) << "the servers have the last word";

    draft.Send(5);
    draft.Set(6);
    draft.Answer(true);
    EXPECT_EQ(*draft, 6) << "he has gone on since";
    draft.Send(6);
    // Refusing 6 discards his version, and what shows again is the 5 accepted before.
    draft.Answer(false);
    EXPECT_EQ(*draft, 5);
    draft.Answer(false);
    EXPECT_EQ(*draft, 5) << "to nothing that he has sent";
}

} // namespace
} // namespace yondel
