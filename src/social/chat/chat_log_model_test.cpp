/*
 * Drives the chat log through its public calls and checks the text that comes back. The fixture
 * sets tiny limits, starts with fresh models and settings, and moves the clock by hand, so that
 * the dates of lines are known. The log's tests add lines with Say and compare the joined
 * messages, or the stored whisper partners, with an expected string. The battle test instead lets
 * a test server send messages to the model, with a small battle manager that resolves object ids.
 * The last test checks the link markup alone, with a table of messages.
 */
#include "social/chat/chat_log_model.h"

#include "battle/battle_manager.h"
#include "battle/objects/object_kinds.h"
#include "core/settings/game_config.h"
#include "masterdata/testing/test_master.h"
#include "net/test_server.h"
#include "player/user_info_model.h"
#include "protocol/battle.h"
#include "protocol/field.h"
#include "protocol/social.h"
#include "social/chat/direct_chat_saved_info.h"
#include "social/party/field_party_model.h"

#include "engine/device_clock.h"
#include "engine/platform/scripted.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// The fixture makes this the player's account. Say treats a line with this id as the player's own;
// its default speaker, 7, is somebody else.
constexpr std::uint32_t self = 100;

struct ChatLogTest : testing::Test {
    ChatLogTest()
    {
        // The limits are small enough to overflow within a few lines: the world chat keeps 3,
        // whispers keep 3 partners with 2 lines each. Tab 2 is active but missing in the badge
        // list, and tabs 3 and 9 have the same filter; the badge test depends on both.
        master.Settings({{"CHAT_LOG_LIMIT_WORLD", "3"}, {"CHAT_LOG_LIMIT_NORMAL", "9"}, {"CHAT_LOG_LIMIT_GUILD", "9"},
            {"CHAT_LOG_LIMIT_PARTY", "9"}, {"CHAT_LOG_LIMIT_BATTLELOG", "9"}, {"CHAT_WISPER_MEMBER_LIMIT", "3"},
            {"CHAT_WISPER_LOG_LIMIT", "2"}, {"CHAT_COOL_TIME_PARTY_RECRUIT", "60"}, {"CHAT_CATEGORY_COUNT", "10"},
            {"CHAT_CATEGORY_ACTIVE", "1|2|3|9|10"}, {"CHAT_CATEGORY_SHOW_BADGE", "1|3|9|10"},
            {"CHAT_CATEGORY_FILTER_DEFAULT_1", "0|6"}, {"CHAT_CATEGORY_FILTER_DEFAULT_2", "7"},
            {"CHAT_CATEGORY_FILTER_DEFAULT_3", "8"}, {"CHAT_CATEGORY_FILTER_DEFAULT_9", "8"}});
        // Models and settings are global and would carry lines from one test into the next. The
        // account and name must be set after this, or they would go to a model that is then
        // deleted.
        Database::GetInstance().DeleteModelAll();
        Config::Renew();
        UserInfoModel::Get().AccountId = self;
        UserInfoModel::Get().Name = "Me";
    }
    static ChatLogModel& Log() { return ChatLogModel::GetChatLog(); }
    void Say(enum_chattype::type type, std::string message, std::uint32_t accountId = 7, std::uint64_t time = 0)
    {
        // A time of 0 means now, so lines get the manual clock's date unless a test passes a time
        // of its own.
        Log().AddChatLog({.type = type,
            .accountId = accountId,
            .nickName = "P" + std::to_string(accountId),
            .message = std::move(message),
            .time = time,
            .fromActionServer = accountId != self});
        // Ten milliseconds between lines give successive lines different dates. Without this, the
        // same speaker repeating a text would look like a duplicate, and sorting by date would
        // have ties.
        clock.Pass({10});
    }
    static std::string Text(const ChatLines& lines)
    {
        // Each message is followed by a space, also the last one, so expected strings end with a
        // space.
        std::string text;
        for (const ChatLine& line : lines) text += line->Message + " ";
        return text;
    }
    std::string Shown(std::vector<enum_chattype::type> types, int count = 99, std::uint32_t partner = 0)
    {
        // The default count of 99 is above all limits in the settings, so the result shows what
        // the log has kept.
        return Text(Log().GetChatLogList(types, count, partner));
    }
    // Writes the stored partners in their stored order: the name, a "!" if there are unread
    // whispers, a colon, then the messages, each with a comma. It reads the settings directly, not
    // through the model.
    static std::string Partners()
    {
        std::string text;
        for (const auto& user : Config::GetGameConfig().DirectChatHistory.Value().Users) {
            text += user.Name + (user.Confirmed() ? ":" : "!:");
            for (const auto& log : user.Log) text += log.Msg + ",";
            text += " ";
        }
        return text;
    }

    // Members are constructed in this order and before the constructor's body, so platform, clock
    // and master data are in place when the body renews the settings and creates models.
    ScriptedPlatform platform;
    ManualClock clock{{1'700'000'000'000}};
    TestMaster master;
};

TEST_F(ChatLogTest, KeepsTheNewestLinesOfEachChatTypeWithoutDuplicates)
{
    // Four lines meet a limit of 3, so the oldest, "a", is dropped.
    for (const char* text : {"a", "b", "c", "d"}) Say(enum_chattype::shut, text);
    EXPECT_EQ(Shown({enum_chattype::shut}), "b c d ");
    Say(enum_chattype::normal, "x", 7, 1'700'000'000'500);
    // Same speaker, text and time as the line before, so it is a duplicate. The next one differs
    // by a single millisecond and stays.
    Say(enum_chattype::normal, "x", 7, 1'700'000'000'500);
    Say(enum_chattype::normal, "x", 7, 1'700'000'000'501);
    EXPECT_EQ(Shown({enum_chattype::normal}), "x x ");
    // The count applies to the merged list. "d" was said 30 ms after the start and the two "x" are
    // dated 500 and 501 ms after it, so these are the newest three.
    EXPECT_EQ(Shown({enum_chattype::normal, enum_chattype::shut}, 3), "d x x ")
        << "lines of several kinds are sorted by date";
    Say(enum_chattype::recruitment, "y");
    // The type may be a number that the client doesn't know; adding such a line must do no harm.
    Say(static_cast<enum_chattype::type>(4'000'000'000u), "y");
    EXPECT_EQ(Shown({enum_chattype::recruitment}), "");

    // This line pushes "b" out of the world chat. After the clearing it is still there, while the
    // player's own line of type normal is gone: that is the kind the server sends again.
    Say(enum_chattype::shut, "mine", self);
    Say(enum_chattype::normal, "mine", self);
    Log().ClearSelfLocalChatLog();
    EXPECT_EQ(Shown({enum_chattype::shut, enum_chattype::normal}), "c d mine x x ");
}

TEST_F(ChatLogTest, PartyRecruitmentsInTheWorldChatGoToThePartyChatAndNearbyOnesExpire)
{
    Say(enum_chattype::shut, "[pt_recruit]5,2[/recruit]join");
    EXPECT_EQ(Shown({enum_chattype::party}), "[pt_recruit]5,2[/recruit]join ");
    // The recruitment from the world chat is found under the party type, but it isn't one of the
    // nearby recruitments, which come from lines of type normal.
    EXPECT_TRUE(Log().GetFieldPartyRecruitChatInfo().empty());
    Say(enum_chattype::normal, "[pt_recruit]5,2[/recruit]one");
    clock.Pass({10'000});
    // The same account has a recruitment that is about 10 seconds old and still valid, so this
    // second one is ignored.
    Say(enum_chattype::normal, "[pt_recruit]5,2[/recruit]two");
    ASSERT_EQ(Log().GetFieldPartyRecruitChatInfo().size(), 1u);
    EXPECT_EQ(Log().GetFieldPartyRecruitChatInfo()[0]->partyPurposeType, FieldPartyPurposeType::TYPE_2);
    // "one" is now about 61 seconds old, past the lifetime of 60. "two" would be only 51 seconds
    // old, so the empty list also proves that it wasn't kept.
    clock.Pass({51'000});
    EXPECT_TRUE(Log().GetFieldPartyRecruitChatInfo().empty());
    Say(enum_chattype::normal, "[pt_recruit]5,2[/recruit]three");
    EXPECT_EQ(Text(Log().GetFieldPartyRecruitChatInfo()), "[pt_recruit]5,2[/recruit]three ");
}

TEST_F(ChatLogTest, WhispersAreStoredByPartner)
{
    for (const std::uint32_t partner : {1u, 2u, 3u}) Say(enum_chattype::wisper, "hi", partner);
    // A new whisper moves its partner to the end of the list, so the partners who have been silent
    // longest come first.
    Say(enum_chattype::wisper, "again", 1);
    EXPECT_EQ(Partners(), "P2!:hi, P3!:hi, P1!:hi,again, ");
    Log().ConfirmWisperUser(1);
    // The player's own whisper is filed under its receiver, not under the speaker. As the third
    // line with partner 1 it pushes out "hi", because two lines are kept.
    Log().AddChatLog({.type = enum_chattype::wisper,
        .accountId = self,
        .nickName = "Me",
        .message = "yes?",
        .targetAccountId = 1,
        .targetName = "P1"});
    Log().AddChatLog(
        {.type = enum_chattype::wisper, .accountId = self, .message = "hey", .targetAccountId = 4, .targetName = "P4"});
    EXPECT_EQ(Partners(), "P2!:hi, P3!:hi, P1:again,yes?, P4!:hey, ") << "the player's own lines count as read";
    EXPECT_EQ(Shown({enum_chattype::wisper}, 99, 1), "again yes? ");
    // The list held four partners after the player's own whisper to P4. This incoming one brings
    // it back to three, dropping P2 and P3 from the front.
    Say(enum_chattype::wisper, "new", 5);
    EXPECT_EQ(Partners(), "P1:again,yes?, P4!:hey, P5!:new, ");
    EXPECT_EQ(Log().GetNewWisperUserCount(), 2);

    // A whisper that wasn't delivered.
    Log().AddChatLog({.type = enum_chattype::wisper, .accountId = 5, .nickName = "Error", .message = "gone"});
    // The error is filed with partner 5, next to "new". Its nickname "Error" must not replace the
    // partner's name, and its account id becomes 0, as for lines of the game.
    const auto lines = Log().GetDirectChatInfo(5);
    EXPECT_EQ(lines[0]->NickName, "P5");
    EXPECT_EQ(lines[1]->AccountId, 0u);

    // Partner 1 must still be there, with both lines and marked as read, after the settings have
    // been renewed: whispers don't live in the model's memory.
    Config::Renew();
    Log().DeleteWhisperAccounts({4, 5});
    EXPECT_EQ(Partners(), "P1:again,yes?, ");
}

TEST_F(ChatLogTest, ChatTabsHaveABadgeUntilThePlayerHasSeenTheirLines)
{
    EXPECT_FALSE(Log().ShouldShowBadgeAnyOne());
    Say(enum_chattype::normal, "x");
    EXPECT_TRUE(Log().ShouldShowBadgeCategory(ChatSetting::WORLD));
    Log().ConfirmChatCategory(ChatSetting::WORLD);
    clock.Pass({1});
    EXPECT_FALSE(Log().ShouldShowBadgeAnyOne());
    Say(enum_chattype::guild, "x");
    // The guild's tab is active without badges. Its line therefore counts as unread, also in the
    // check of all active tabs, but puts no badge on the tab or on the chat's button.
    EXPECT_TRUE(Log().HasUnconfirmedLog(ChatSetting::GUILD));
    EXPECT_TRUE(Log().HasUnconfirmedLog(std::nullopt));
    EXPECT_FALSE(Log().ShouldShowBadgeCategory(ChatSetting::GUILD)) << "badges are switched off for the guild's tab";
    EXPECT_FALSE(Log().ShouldShowBadgeAnyOne());

    // The party's two tabs share a chat type, but each has its own lines and badges.
    Say(enum_chattype::party, "[pt_recruit]5,2[/recruit]");
    EXPECT_FALSE(Log().HasUnconfirmedLog(ChatSetting::PARTY));
    EXPECT_TRUE(Log().HasUnconfirmedLog(ChatSetting::PARTY_RECRUITMENT));
    Say(enum_chattype::party, "hello");
    // Confirming one party tab must leave the other unread, although both read the same chat type:
    // the marks are kept by type and tab.
    Log().ConfirmChatCategory(ChatSetting::PARTY_RECRUITMENT);
    EXPECT_TRUE(Log().HasUnconfirmedLog(ChatSetting::PARTY));

    Say(enum_chattype::wisper, "x");
    EXPECT_TRUE(Log().ShouldShowBadgeWhisper());
    Log().ConfirmWisperUser(7);
    EXPECT_FALSE(Log().ShouldShowBadgeWhisper());

    // The server's clock is ahead of the player's.
    const std::uint64_t later = 1'700'000'005'000;
    Say(enum_chattype::wisper, "x", 7, later);
    Say(enum_chattype::normal, "x", 7, later);
    // Both lines are dated almost five seconds after the client's now. If confirming only noted
    // the current time, they would stay unread until the clock had caught up.
    Log().ConfirmWisperUser(7);
    Log().ConfirmChatCategory(ChatSetting::WORLD);
    EXPECT_FALSE(Log().ShouldShowBadgeWhisper() || Log().ShouldShowBadgeCategory(ChatSetting::WORLD));
}

// A fighter whose side and identity the test sets directly.
struct TestFighter : PlayerBattleData {
    bool IsEnemy() const override { return isEnemy; }
    bool IsSelf() const override { return isSelf; }
    bool isEnemy = false, isSelf = false;
};
// Resolves object ids from a map. An unknown id gives null, which the hit from object 9 makes use
// of.
struct TestBattle final : BattleManager {
    BattleObjectData* GetBattleData(std::uint32_t id) const override
    {
        const auto found = fighters.find(id);
        return found == fighters.end() ? nullptr : found->second;
    }
    void Add(std::uint32_t id, const std::string& name, bool isEnemy, bool isSelf)
    {
        // The scene owns the fighter and the map holds a plain pointer, so a Scene must exist
        // before Add and live longer than the use of the map.
        auto& fighter = Scene::Current().Create(name).Add<TestFighter>();
        fighter.Name = name;
        fighter.isEnemy = isEnemy;
        fighter.isSelf = isSelf;
        fighter.PlayerID = isEnemy ? 0 : id;
        fighters[id] = &fighter;
    }
    std::map<std::uint32_t, TestFighter*> fighters;
};

TEST_F(ChatLogTest, ABattlesDurationAndDamageAreWrittenToTheBattleLogOnce)
{
    // Patterns with little besides placeholders keep the expected log lines down to the numbers.
    master.Set(&YondelDatabase::StringTable,
        {{"DIC_CHAT_BATTLE_ENDINFO_TIME", "{0}:{1}"}, {"DIC_CHAT_BATTLE_ENDINFO_DAMAGE_CHARA", "{0}({1})"},
            {"DIC_CHAT_BATTLE_ENDINFO_DAMAGE_CONDITION", "+{0}"}});
    TestServer server;
    server.Connect();
    // The model must be listening before the server sends, or the messages below would not reach
    // it.
    Log().OnSetupReceiver();
    Scene scene;
    TestBattle battle;
    BattleManager::SetInstance(battle);
    battle.Add(1, "Hero", false, true);
    battle.Add(2, "Friend", false, false);
    battle.Add(3, "Wolf", true, false);
    const auto hit = [](std::uint32_t from, std::uint32_t to, int value) {
        return battle_damage_struct{.damage = {.value = value}, .fromobjectid = from, .targetobjectid = to};
    };
    server.Send(A2C_area_initialize{});
    server.Exchange();
    Log().InitializeBattle();
    // Only the player's positive damage to enemies counts: 600 + 400 = 1000. Left out are the
    // negative value, the hit on a friend, the hits by the friend and the wolf, and the one from
    // the unknown object 9.
    server.Send(A2C_battle_damage{
        {hit(1, 3, 600), hit(1, 3, 400), hit(1, 3, -50), hit(1, 2, 7), hit(2, 3, 7), hit(3, 1, 7), hit(9, 3, 7)}});
    server.Send(A2C_battle_condition_damage{{{.damage = 30, .targetobjectid = 3}, {.damage = 5, .targetobjectid = 1}}});
    server.Exchange();
    // 125 seconds are written as 2:5, and 1000 damage in that time is 8 per second. The condition
    // damage is 30, because the 5 on the player doesn't count.
    clock.Pass({125'000});
    Log().FinalizeBattle();
    EXPECT_EQ(Shown({enum_chattype::battle_log}), "2:5 1000(8) +30 ");
    // Ending a battle that has already ended must add no second summary.
    Log().FinalizeBattle();
    EXPECT_EQ(Shown({enum_chattype::battle_log}), "2:5 1000(8) +30 ");
}

TEST(ChatMarkupTest, FindsRecruitmentsAndLinksInMessages)
{
    using Type = SpecialChatMessageType;
    // Party and purpose are read independently of the type, so a message can be Normal or Location
    // and still give 5 and 1. The purpose 63 is the number of ALL, which stands in when a
    // recruitment can't be read.
    const struct {
        std::string_view msg;
        Type type;
        std::uint32_t party;
        std::int64_t purpose;
        std::string_view rest;
    } cases[] = {
        {"[pt_recruit]1234,2[/recruit]", Type::Recruit, 1234, 2, ""},
        {"hi [pt_recruit]1234[/recruit] all", Type::Recruit, 0, 63, "hi  all"},
        {"[pt_recruit]abc,2[/recruit]", Type::Recruit, 0, 63, ""},
        {"[pt_recruit]1,2", Type::Normal, 0, 0, "[pt_recruit]1,2"},
        {"[/recruit] x [pt_recruit]5,1[/recruit]", Type::Recruit, 5, 1, "[/recruit] x "},
        {"[pt_recruit]5,1\n[/recruit]", Type::Normal, 5, 1, "[pt_recruit]5,1\n[/recruit]"},
        {"[pt_recruit]5,1[/recruit][url=3,4]Post[/url]", Type::Location, 5, 1, "[pt_recruit]5,1[/recruit]"},
        {"hello, [guild_recruit]42,Join us[/guild_recruit]", Type::GuildRecruit, 0, 0, "hello, "},
        {"[url=[url=x[/url]", Type::Normal, 0, 0, "[url=[url=x[/url]"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(ChatMarkup::Find(one.msg).type, one.type) << one.msg;
        EXPECT_EQ(ChatMarkup::GetPartyIdFromMessage(one.msg).id, one.party) << one.msg;
        EXPECT_EQ(ChatMarkup::GetPartyIdFromMessage(one.msg).purpose, one.purpose) << one.msg;
        EXPECT_EQ(ChatMarkup::Without(one.msg, one.type), one.rest) << one.msg;
    }
    EXPECT_EQ(ChatMarkup::GetGuildIdFromMessage("hello, [guild_recruit]42,Join us[/guild_recruit]"), 42u);
    const auto place =
        ChatMarkup::GetLocationFromMessage("at " + ChatMarkup::GetLocationInputKey(3, 4, "Post") + " now");
    EXPECT_EQ(place.areaCode, 3u);
    EXPECT_EQ(place.warpPointId, 4u);
    // Without a comma the whole target is the area, and the warp point stays 0.
    EXPECT_EQ(ChatMarkup::GetLocationFromMessage("[url=9]x[/url]").areaCode, 9u);
    EXPECT_EQ(ChatMarkup::GetStampFromMessage(ChatMarkup::GetStampInputKey(7)), 7);
    EXPECT_EQ(ChatMarkup::GetStampFromMessage("</send_stamp"), std::nullopt);
}

} // namespace
} // namespace yondel
