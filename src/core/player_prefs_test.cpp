/*
 * Tests the stored preferences, shared and per account, and the values that MySaveData keeps in
 * files. The preference tests remove what they stored, because the store is shared.
 */
#include "core/player_prefs.h"
#include "core/settings/my_save_data.h"

#include "engine/platform/files.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(PlayerPrefs, Stores64BitNumbersAsText)
{
    MyPlayerPrefs::SetLong("order", -42);
    EXPECT_EQ(MyPlayerPrefs::GetString("order"), "-42");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), -42);
    // The key exists, so unreadable text gives 0 and not the default 7; only after DeleteKey does
    // the default apply.
    MyPlayerPrefs::SetString("order", "abc");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), 0);
    MyPlayerPrefs::DeleteKey("order");
    EXPECT_EQ(MyPlayerPrefs::GetLong("order", 7), 7);
}

TEST(PlayerPrefs, EachAccountHasValuesOfItsOwn)
{
    YondelPlayerPrefs::SetInt("tower", 1);
    YondelPlayerPrefs::SetAccount("A1");
    EXPECT_FALSE(YondelPlayerPrefs::HasKey("tower"));
    YondelPlayerPrefs::SetInt("tower", 2);
    // Reads the account's value through the shared preferences, which pins the exact stored key.
    EXPECT_EQ(MyPlayerPrefs::GetInt("tower_GameMainObject+WorldConnectionInfo_A1"), 2);
    YondelPlayerPrefs::SetAccount("");
    // With no account the key has no suffix again, so the first value reappears untouched.
    EXPECT_EQ(YondelPlayerPrefs::GetInt("tower"), 1);
    MyPlayerPrefs::DeleteAll();
}

TEST(MySaveData, StoresValuesInFiles)
{
    ScriptedPlatform platform;
    const std::vector<int> levels{3, 5};
    MySaveData::Set("levels", levels, "tower/floors");
    // A second value in the same file must leave the first one readable.
    MySaveData::Set("name", std::string("Bob"), "tower/floors");
    EXPECT_EQ(MySaveData::Get<std::vector<int>>("levels", {}, "tower/floors"), levels);
    EXPECT_EQ(MySaveData::Get<int>("levels", 7), 7) << "the list is in another file";
    MySaveData::SaveToFile("one", 4);
    EXPECT_EQ(MySaveData::LoadFromFile("one", 0), 4);
    // Damages the file on purpose: loading must then give the default 9 instead of failing.
    WriteFile(platform.device.DataFolder() / MySaveData::GetSaveDataPath("one"), "{");
    EXPECT_EQ(MySaveData::LoadFromFile("one", 9), 9);
    MySaveData::DeleteAll();
    EXPECT_FALSE(MySaveData::HasFile("tower/floors"));
}

} // namespace
} // namespace yondel
