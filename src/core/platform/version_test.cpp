/*
 * Checks the text and number forms of a version and the comparison with the one a server requires.
 */
#include "core/platform/version.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(ClientVersion, SufficesUnlessAServerRequiresANewerOne)
{
    const ClientVersion version{{3, 28, 2}};
    EXPECT_EQ(version.ToUlong(), 300280002u);
    EXPECT_EQ(version.ToInt(), 32802);
    EXPECT_EQ(version.ToIndication(), "3.28.2");
    EXPECT_EQ(version.ToJson(), R"({"master_version": {"major": 3, "minor": 28, "revision": 2}})");
    // Compared as numbers, 3.27.9 is 300270009 and lies below 300280002, although its revision is
    // higher; 3.28.3 is 300280003 and just exceeds it.
    const std::pair<Version, bool> cases[] = {
        {{3, 28, 2}, true}, {{3, 27, 9}, true}, {{3, 28, 3}, false}, {{4, 0, 0}, false}};
    for (const auto& [required, isEnough] : cases) EXPECT_EQ(version.Check(required), isEnough) << required.ToUlong();
}

} // namespace
} // namespace yondel
