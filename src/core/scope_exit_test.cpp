/*
 * Checks that an exception in one ScopeExit stays inside it: failing is destroyed first, and other
 * must still run.
 */
#include "core/scope_exit.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace yondel {
namespace {

TEST(ScopeExit, AFunctionThatFailsDoesntEndTheGame)
{
    bool isOtherCalled = false;
    {
        const ScopeExit other([&] { isOtherCalled = true; });
        const ScopeExit failing([] { throw std::runtime_error("meant to fail"); });
    }
    EXPECT_TRUE(isOtherCalled);
}

} // namespace
} // namespace yondel
