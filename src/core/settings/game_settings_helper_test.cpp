/*
 * Tests how game settings are read from rows of texts, converted, cached and replaced by defaults.
 * Load installs a source that serves the fixture's own rows, the tests read through the named
 * settings, and Failure turns a thrown error into its kind for comparison. The source and the
 * cache generation are static, so the fixture resets both after each test. The last test also
 * takes the rows through the config into the player's chat phrases.
 */
#include "core/settings/game_config.h"

#include "core/settings/chat_shortcut_words.h"
#include "core/settings/game_settings_helper.h"

#include "engine/platform/scripted.h"

#include <gtest/gtest.h>
#include <limits>
#include <map>

namespace yondel {
namespace {

using Rows = std::map<std::string, std::vector<std::string_view>, std::less<>>;

class GameSettingsTest : public testing::Test {
protected:
    ~GameSettingsTest() override
    {
        // The source holds a pointer to this fixture, so it must go before the fixture does.
        GameSettingsHelper::SetSource(nullptr);
        // Keeps values that this test has cached out of the next one.
        GameSettingsHelper::ClearCache();
    }
    void Load(Rows newRows)
    {
        // The source looks into this member and its spans point to the texts' vectors here, so
        // rows handed out by an earlier Load are no longer valid.
        rows = std::move(newRows);
        GameSettingsHelper::SetSource([this](std::string_view key) {
            // The transparent std::less<> of Rows lets find take the string_view without building
            // a string.
            const auto row = rows.find(key);
            // A missing key gives an empty optional, not an empty span: Read uses the default for
            // the first but throws for the second.
            return row == rows.end() ? GameSettingsHelper::Row() : GameSettingsHelper::Row(row->second);
        });
    }
    static ErrorKind Failure(const std::function<void()>& read)
    {
        try {
            read();
        } catch (const Error& error) {
            return error.kind;
        }
        // Reached only when nothing was thrown. Exceptions that are not an Error pass through and
        // fail the test.
        return ErrorKind::None;
    }
    Rows rows;
};

TEST_F(GameSettingsTest, EveryDefaultFitsTheTypeOfItsSetting)
{
    // The parameters mirror the arguments of a setting: key, default and parameter index, the last
    // accepted but not used. A setting with an empty default may fail to parse, as an empty text
    // is no number.
    const auto check = [](auto read, const char* key, std::string_view defaultValue = "", int = 0) {
        const bool isReadable = Failure([&] { read(); }) == ErrorKind::None;
        EXPECT_TRUE(isReadable || defaultValue.empty()) << key;
    };
// Including the list with these macros turns each of its entries into one check. Nothing is loaded
// in this test, so every Value() parses the default.
#define SETTING(kind, name, ...) check([] { return GameSettingsHelper::name.Value(); }, __VA_ARGS__);
#define CACHED SETTING
#include "core/settings/game_settings.def"
#undef SETTING
#undef CACHED
    EXPECT_EQ(GameSettingsHelper::FieldAddTalkRange, 1.5f);
    EXPECT_EQ(GameSettingsHelper::YondelFacilityScholerModelID, 3100300201u);
}

TEST_F(GameSettingsTest, ConvertsTextsToTheTypeOfTheSettingAndThrowsForInvalidOnes)
{
    Load({{"SHOP_CODE_GUILD", {" 12 "}}, {"BATTLE_FINISH_EFFECT_WAIT_TIME", {"1"}},
        {"FRIEND_LIMIT_NUM", {"99999999999"}}, {"USE_MOB_POOL_MANAGER", {"2"}},
        {"AUTO_SKILL_BUTTON_EFFECT_SET_BATTLE_ID", {"1|2|3"}}, {"EXIT_BUTTON_EFFECT_SET_BATTLE_ID", {"1||3"}},
        {"TUTORIAL_STORY_QUEST_CODE_0", {"5"}}, {"TUTORIAL_STORY_QUEST_CODE_1", {"6"}},
        {"TUTORIAL_STORY_QUEST_CODE_3", {"8"}}});
    EXPECT_EQ(GameSettingsHelper::GuildShopCode, 12u);
    EXPECT_EQ(GameSettingsHelper::DuelShopCode, 12u);
    // Any number other than 0 is true, here 2.
    EXPECT_TRUE(GameSettingsHelper::UseMobPoolManager);
    EXPECT_EQ(GameSettingsHelper::AutoSkillButtonEffectSetBattleId(), (std::vector{1, 2, 3}));
    EXPECT_EQ(GameSettingsHelper::GetTutorialStoryQuestCodeList(), (std::vector<std::uint64_t>{5, 6}));
    EXPECT_EQ(GameSettingsHelper::EffectCacheTime(2), 40u);
    EXPECT_EQ(GameSettingsHelper::BenchmarkBestScore(), std::numeric_limits<float>::lowest());
    // The row has a single text, while this setting reads a later parameter.
    EXPECT_EQ(Failure([] { GameSettingsHelper::BattleFinishEffectWaitTime.Value(); }), ErrorKind::OutOfRange);
    // 99999999999 is a whole number but too large for 32 bits, hence Overflow and not Format.
    EXPECT_EQ(Failure([] { GameSettingsHelper::FriendLimit.Value(); }), ErrorKind::Overflow);
    EXPECT_EQ(Failure([] { GameSettingsHelper::ExitButtonEffectSetBattleId(); }), ErrorKind::Format);
}

TEST_F(GameSettingsTest, CachedSettingsAreReadAgainAfterTheCacheIsCleared)
{
    // This read happens without a source, so it must not mark the value as cached; otherwise the 5
    // below would not be seen.
    EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 0);
    Load({{"CHAT_VIEW_LIMIT", {"5"}}});
    EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 5) << "values read without master data are not cached";
    Load({{"CHAT_VIEW_LIMIT", {"6"}}});
    // The rows now say 6, but the generation is unchanged, so the cached 5 is still returned.
    EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 5);
    GameSettingsHelper::ClearCache();
    EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 6);
}

TEST_F(GameSettingsTest, ChatLimitsDependOnTheChatType)
{
    Load({{"CHAT_LOG_LIMIT_WORLD", {"1"}}, {"CHAT_LOG_LIMIT_WAR_GROUP", {"14"}}, {"CHAT_COOL_TIME_WISPER", {"9"}}});
    EXPECT_EQ(GameSettingsHelper::ChatLogLimit(enum_chattype::type{0}), 1);
    EXPECT_EQ(GameSettingsHelper::ChatLogLimit(enum_chattype::type{14}), 14);
    EXPECT_EQ(GameSettingsHelper::ChatCoolTime(enum_chattype::type{9}), 9);
    // Type 1 has a log limit but no cool time, 13 has neither, 15 lies just past the table and -1
    // before it.
    for (const int none : {1, 13, 15, -1})
        EXPECT_EQ(GameSettingsHelper::ChatCoolTime(enum_chattype::type{none}), 0) << none;
}

TEST_F(GameSettingsTest, ASeasonalEventCanHaveQuestIconsOfItsOwn)
{
    Load({{"FIELD_MAP_ICON_SEASON_EVENT_QUEST_07", {"x", "y"}}, {"FIELD_MAP_ICON_SEASON_EVENT_QUEST_08", {"x"}}});
    const auto icon = [](std::uint32_t event, int state) {
        return GameSettingsHelper::GetSeasonEventQuestIconName(event, state, "blank", "received", "bounty");
    };
    // The joined text shows all three states at once: "x" for open, "y" for received, and the
    // default "bounty", which a season does not replace.
    EXPECT_EQ(icon(7, 0) + icon(7, 1) + icon(7, 2), "xybounty");
    // Event 8 has only one sprite, so both of its states use the defaults. State 2 without an
    // event gives "received".
    EXPECT_EQ(icon(8, 0) + icon(8, 1) + icon(0, 2), "blankreceivedreceived");
}

TEST_F(GameSettingsTest, TheDuelTournamentsOpeningTimesAreInJapaneseTime)
{
    const auto at = [](int day, int hour, int second) {
        return Calendar(2021, 6, day, hour, 0, second).Instant(Zone::Japan);
    };
    EXPECT_FALSE(GameSettingsHelper::IsDuelTornamentOpen(at(2, 0, 0)));
    Load({{"DUEL_TOURNAMENT_START_AND_END", {"2021/06/01 10:00:00", "2021/06/03 10:00:00"}}});
    EXPECT_FALSE(GameSettingsHelper::IsDuelTornamentOpen(at(1, 9, 59)));
    // If the texts were read as UTC, the opening would be at 19:00 in Japan and this check would
    // fail.
    EXPECT_TRUE(GameSettingsHelper::IsDuelTornamentOpen(at(1, 10, 0)));
    EXPECT_FALSE(GameSettingsHelper::IsDuelTornamentOpen(at(3, 10, 0)));
}

TEST_F(GameSettingsTest, ExpandsPlaceholdersInInitialChatPhrasesButNotInThePlayersOwn)
{
    // Has to exist before Renew, so that the config works on the scripted platform.
    const ScriptedPlatform platform;
    Config::Renew();
    GameConfig& config = Config::GetGameConfig();
    config.InitObjectSettings();
    // Without master data there are no phrases to fill in, so the list stays empty until the call
    // after Load.
    EXPECT_TRUE(config.ChatShortcutWordSetting.Value().ShortcutWords.empty());

    Load({{"CHAT_SHORTCUT_MAX_COUNT", {"3"}}, {"CHAT_SHORTCUT_INITIAL_COUNT", {"2"}},
        {"CHAT_INITIAL_SHORTCUT_MESSAGE_1", {"I am </user_name>"}}, {"CHAT_INITIAL_SHORTCUT_MESSAGE_2", {"Hi"}}});
    config.InitObjectSettings();
    ChatShortcutWordSetting words = config.ChatShortcutWordSetting.Value();
    ASSERT_EQ(words.ShortcutWords.size(), 3u);
    // No expandText is set yet, so the placeholder is kept and can still be expanded by a later
    // call.
    EXPECT_EQ(words.ShortcutWords[0].Message, "I am </user_name>");
    EXPECT_TRUE(words.ShortcutWords[1].Active);
    // The third phrase exists because of the maximum of 3, but is inactive as only 2 are initial
    // ones.
    EXPECT_FALSE(words.ShortcutWords[2].Active);

    words.ShortcutWords[1].Message = "<3 </user_name>";
    config.ChatShortcutWordSetting = words;
    ChatShortcutWordSetting::expandText = [](const std::string&) { return "I am Bob"; };
    config.InitObjectSettings();
    // The function is static, so it is taken back before the checks and can't affect other tests.
    ChatShortcutWordSetting::expandText = nullptr;
    words = config.ChatShortcutWordSetting.Value();
    EXPECT_EQ(words.ShortcutWords[0].Message, "I am Bob");
    EXPECT_EQ(words.ShortcutWords[1].Message, "<3 </user_name>") << "a text that the player has written is kept";
}

} // namespace
} // namespace yondel
