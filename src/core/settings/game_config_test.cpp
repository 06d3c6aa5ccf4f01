/*
 * Tests how the game's settings fall back to defaults, survive a restart, follow the current
 * account and report changes. Tests write through the config or straight into the stored
 * preferences, then read through the config or the preferences to compare. Config::Renew plays the
 * part of a restart: values in memory go, stored ones stay. The current account is shared state,
 * so the order of SetAccount calls decides whose values a test sees.
 */
#include "core/settings/game_config.h"

#include "core/settings/chat_shortcut_words.h"

#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {

// A chat record that counts its readings. The count is static and never reset, so a test compares
// it with an earlier count, not with a fixed number.
struct DirectChatSavedInfo {
    std::vector<int> Users;
    void Fields(auto& f) { f("Users", Users); }
    void AfterReading() { ++readings; }
    static inline int readings = 0;
};

namespace {

class ConfigTest : public testing::Test {
protected:
    // Members are constructed before this body runs, so the scripted platform is in place when the
    // config is renewed.
    ConfigTest() { Config::Renew(); }
    // The account outlives the fixture and would otherwise leak into the next test. The platform
    // still exists here, as members are destroyed after this body.
    ~ConfigTest() override { YondelPlayerPrefs::SetAccount(""); }
    ScriptedPlatform platform;
    // Fetched at each use, so that no test keeps a reference from before a Renew.
    GameConfig& config() { return Config::GetGameConfig(); }
};

TEST_F(ConfigTest, SettingsSurviveARestartAndAreStoredAsInEarlierVersions)
{
    EXPECT_EQ(config().Fps, 60);
    EXPECT_EQ(config().FishEquipmentRod, 18000011001);
    EXPECT_EQ(config().YondelFacilityCameraPosition.Value(), Vec3(0, 9, -18));

    config().Fps = 30;
    config().IsMute = true;
    config().FishEquipmentRod = -1;
    config().YondelFacilityCameraPosition.SetValue(1, 2.5f, 3);
    config().CheckedCharacters.AddValue(5'000'000'000);
    config().CheckedCharacters.AddValue(7);
    config().FieldTeamNames[5] = "é";
    EXPECT_EQ(MyPlayerPrefs::GetInt("Config.IsMute"), 1);
    // The rod is stored as text: its default, 18000011001, would not fit into 32 bits.
    EXPECT_EQ(MyPlayerPrefs::GetString("Config.FishEquipmentRod"), "-1");
    EXPECT_EQ(MyPlayerPrefs::GetFloat("Config.YondelFacilityCameraPosition_y"), 2.5f);
    // The text is in ascending order, although 5000000000 was added before 7.
    EXPECT_EQ(MyPlayerPrefs::GetString("Config.CheckedCharacters"), "7|5000000000");

    Config::Renew();
    EXPECT_EQ(config().Fps, 30);
    EXPECT_TRUE(config().IsMute);
    EXPECT_EQ(config().YondelFacilityCameraPosition.Value(), Vec3(1, 2.5f, 3));
    EXPECT_TRUE(config().CheckedCharacters.Contains(5'000'000'000));
    EXPECT_EQ(config().FieldTeamNames[5].Value(), "é");

    config().YondelFacilityCameraPosition.Delete();
    // Assigning an empty set removes the key instead of storing an empty text.
    config().CheckedCharacters = {};
    EXPECT_EQ(config().YondelFacilityCameraPosition.Value(), Vec3(0, 9, -18));
    EXPECT_FALSE(MyPlayerPrefs::HasKey("Config.YondelFacilityCameraPosition_x"));
    EXPECT_FALSE(MyPlayerPrefs::HasKey("Config.CheckedCharacters"));
}

TEST_F(ConfigTest, ReportsOnlyChanges)
{
    struct Listener : Tracked {
    } listener;
    std::string heard;
    config().Fps.OnChange.Add(listener, [&](const std::int32_t& fps) { heard += std::to_string(fps) + " "; });
    config().CheckedYondelParts.OnChange.Add(listener, [&](const auto&) { heard += "parts "; });
    // Fps is heard once: 60 is already its value, and the second 30 changes nothing.
    config().Fps = 60;
    config().Fps = 30;
    config().Fps = 30;
    config().CheckedYondelParts.AddValue(1);
    config().CheckedYondelParts.AddValue(1);
    config().CheckedYondelParts = {1}; // set again as a whole
    EXPECT_EQ(heard, "30 parts parts ");
}

TEST_F(ConfigTest, ARecordThatWasSetIsNotReadBackFromItsText)
{
    config().DirectChatHistory = DirectChatSavedInfo{{1}};
    // Counted after the assignment, so only a reading caused by Value() would show.
    const int before = DirectChatSavedInfo::readings;
    EXPECT_EQ(config().DirectChatHistory.Value().Users, std::vector<int>{1});
    EXPECT_EQ(DirectChatSavedInfo::readings, before);
}

TEST_F(ConfigTest, EachAccountHasSettingsOfItsOwn)
{
    YondelPlayerPrefs::SetAccount("first");
    config().InventoryType = 1;
    config().CheckedCharacters.AddValue(11);
    config().DirectChatHistory = DirectChatSavedInfo{{1}};
    YondelPlayerPrefs::SetAccount("second");
    EXPECT_EQ(config().InventoryType, 4);
    EXPECT_FALSE(config().CheckedCharacters.Contains(11));
    EXPECT_TRUE(config().DirectChatHistory.Value().Users.empty());
    config().CheckedCharacters.AddValue(22);
    // Deleting under "second" must leave the 1 of "first" alone, which is checked after switching
    // back.
    config().InventoryType.Delete();
    YondelPlayerPrefs::SetAccount("first");
    EXPECT_EQ(config().InventoryType, 1);
    EXPECT_EQ(config().CheckedCharacters.Value(), std::set<std::uint64_t>{11});
    EXPECT_EQ(config().DirectChatHistory.Value().Users, std::vector<int>{1});
}

TEST_F(ConfigTest, TheFirstAccountTakesOverSettingsStoredForTheWholeDevice)
{
    MyPlayerPrefs::SetString("Config.CheckedCharacters", "3|4");
    MyPlayerPrefs::SetString("Config.NextDailyLotteryDate", "99");
    MyPlayerPrefs::SetString("Config.DirectChatHistory.v2", R"({"Users":[8]})");
    // The order matters: "first" takes over the device's values, so "second" finds none. "second"
    // is still the current account at the next two checks.
    for (const char* account : {"first", "second"}) {
        YondelPlayerPrefs::SetAccount(account);
        config().ChangeNewSaveData();
    }
    EXPECT_EQ(config().NextDailyLotteryDate.Value(), "0");
    EXPECT_FALSE(config().CheckedCharacters.Contains(3));
    YondelPlayerPrefs::SetAccount("first");
    EXPECT_EQ(config().NextDailyLotteryDate.Value(), "99");
    EXPECT_TRUE(config().CheckedCharacters.Contains(3));
    EXPECT_EQ(config().DirectChatHistory.Value().Users, std::vector<int>{8});
}

TEST_F(ConfigTest, UnreadableSettingsReadAsDefaultsAndUnreadableNumbersInListsAreSkipped)
{
    // Only 5 and 6 remain: the empty piece and "x" are no numbers, -1 is negative, and 99999999999
    // exceeds the 32 bits of the set's type.
    MyPlayerPrefs::SetString("Config.ColosseumReplayCools", "5||x|-1|6|99999999999");
    MyPlayerPrefs::SetString("Config.Fps", "text");
    MyPlayerPrefs::SetString("Config.DirectChatHistory.v2", "{broken");
    EXPECT_EQ(config().ColosseumReplayCools.Value(), (std::set<std::uint32_t>{5, 6}));
    EXPECT_EQ(config().Fps, 60);
    EXPECT_TRUE(config().DirectChatHistory.Value().Users.empty());
}

TEST_F(ConfigTest, ANewAccountStartsWithDefaultsExceptForSettingsOfTheDevice)
{
    config().NeedDisplayCharacterMenuPopup = false;
    config().TitleBGMVariation = 3;
    config().GraphicsShadow = 0;
    MyPlayerPrefs::SetString("Config.ChatSetting.v9", "{}");
    config().OnNewAccountRegistered();
    EXPECT_TRUE(config().NeedDisplayCharacterMenuPopup);
    EXPECT_EQ(config().TitleBGMVariation, 0);
    EXPECT_EQ(config().GraphicsShadow, 0) << "settings of the device are kept";
    EXPECT_FALSE(MyPlayerPrefs::HasKey("Config.ChatSetting.v9"));
}

TEST_F(ConfigTest, TheMouseWheelFactorFollowsItsSetting)
{
    // The factor is linear between 0, 50 and 100 and constant outside. Speed 25 gives 1 + (4 - 1)
    // * 25 / 50 = 2.5, and 75 gives 4 + (12 - 4) * 25 / 50 = 8.
    for (const auto& [speed, factor] :
        std::map<int, float>{{-5, 1}, {0, 1}, {25, 2.5f}, {50, 4}, {75, 8}, {100, 12}, {150, 12}}) {
        config().PcMouseWheelSpeed = speed;
        EXPECT_FLOAT_EQ(config().MouseScrollWheelScaleFactor(), factor) << speed;
    }
}

} // namespace
} // namespace yondel
