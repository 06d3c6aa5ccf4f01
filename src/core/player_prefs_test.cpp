#include "core/player_prefs.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(PlayerPrefs, KeepsLongNumbersAsText)
{
    MyPlayerPrefs::SetLong("order", -42);
    EXPECT_EQ(MyPlayerPrefs::GetString("order"), "-42");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), -42);
    MyPlayerPrefs::SetString("order", "abc");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), 0);
    MyPlayerPrefs::DeleteKey("order");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), 7);
}

TEST(PlayerPrefs, KeepsAccountsApart)
{
    YondelPlayerPrefs::SetInt("tower", 1);
    YondelPlayerPrefs::SetAccount("A1");
    EXPECT_FALSE(YondelPlayerPrefs::HasKey("tower"));
    YondelPlayerPrefs::SetInt("tower", 2);
    EXPECT_EQ(MyPlayerPrefs::GetInt("tower_GameMainObject+WorldConnectionInfo_A1"), 2);
    YondelPlayerPrefs::SetAccount("");
    EXPECT_EQ(YondelPlayerPrefs::GetInt("tower"), 1);
    MyPlayerPrefs::DeleteAll();
}

} // namespace
} // namespace yondel
