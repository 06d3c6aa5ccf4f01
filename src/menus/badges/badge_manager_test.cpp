/*
 * Tests the badge manager against inventory and guild messages fed in as if from the server. The
 * fixture sets up the config, the character table and the inventory model before the manager
 * starts; each test then sends its messages and compares the badges. Three areas are covered: new
 * characters, limit breaks and the guild log.
 */
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/badges/badge_manager.h"
#include "protocol/items.h"
#include "protocol/social.h"
#include "social/guild/guild_model.h"
#include "ui/server_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Dividing by 100 gives the base codes 600'000'001 and 600'000'002; the last two digits fall away.
constexpr std::uint64_t hero = 60'000'000'103, other = 60'000'000'203,
                        gold = DataUtility::TokenToCode(enum_item_code_token::gold);

struct BadgeManagerTest : testing::Test, ServerStage {
    BadgeManagerTest()
    {
        Config::Renew();
        master.Set(&YondelDatabase::CharacterTable, {{hero, {.code = hero, .baseCharacterCode = hero / 100}},
                                                        {other, {.code = other, .baseCharacterCode = other / 100}}});
        ItemInventoryModel::Get().OnSetupReceiver();
        BadgeManager::SetInstance(badges);
        badges.InitializeManager();
    }
    void Own(std::vector<characterinformation_struct> characters)
    {
        // The flag goes with the part of the message that is filled: 4 with characters here, 2
        // with the stack items further down.
        Receive(A2C_update_inventory{{.flag = 4, .character = {.characters = std::move(characters)}}});
    }

    BadgeManager badges;
};

TEST_F(BadgeManagerTest, CharactersCountAsNewUntilThePlayerHasSeenOrDevelopedThem)
{
    int told = 0;
    badges.OnUpdateNewCharacters.Add(badges, [&] { ++told; });
    // Serials 1 and 2 share a base code and count once, so together with the third character the
    // result is 2. The third one's level data makes it count as developed later.
    Own({{.serial = 1, .code = hero}, {.serial = 2, .code = hero}, {.serial = 3, .code = other, .level = {2, 150}}});
    EXPECT_EQ(badges.NewCharactersCount(), 2);
    badges.IsReplay.Set(badges, true);
    EXPECT_EQ(badges.NewCharactersCount(), 0);
    // The game menu still has its mark because HasNewCharacter, unlike NewCharactersCount, doesn't
    // look at IsReplay.
    EXPECT_TRUE(badges.CheckGameMenu());
    badges.IsReplay.GiveBack();

    badges.CheckUnnecessaryNewBadgeCharacter();
    EXPECT_TRUE(badges.ContainsCheckedCharacter(other / 100));
    EXPECT_EQ(badges.NewCharactersCount(), 1);
    badges.CheckCharacter(hero / 100);
    badges.CheckCharacter(hero / 100);
    // One event comes from CheckUnnecessaryNewBadgeCharacter and one from the first
    // CheckCharacter; the repeated call returns before raising any.
    EXPECT_EQ(told, 2);
    EXPECT_FALSE(badges.CheckGameMenu());
}

TEST_F(BadgeManagerTest, TheLimitBreakBadgeCountsCharactersWithEnoughAnimaAndGoldForTheNextLimitBreak)
{
    master.Set(
        &YondelDatabase::LimitBreakTable, {{0, master.Entries<std::uint32_t, LimitBreakData>(
                                                   {{0, {.cost = 10, .gold = 500}}, {1, {.limitBreakLevel = 1}}})}});
    const struct {
        std::uint32_t steps, anima, gold;
        // The first case meets both prices exactly, and the next two miss one of them by 1. In the
        // last the character already has the highest level, so even plenty of anima and gold gives
        // 0.
        int count;
    } cases[] = {{0, 10, 500, 1}, {0, 9, 500, 0}, {0, 10, 499, 0}, {1, 99, 999, 0}};
    for (const auto& one : cases) {
        Own({{.serial = 1, .code = hero, .level = {.limitbreakcount = one.steps}}});
        Receive(A2C_update_inventory{{.flag = 2,
            .stackitem = {
                .stackitems = {{gold, one.gold}, {ItemInventoryModel::GetAnimaCode(hero / 100), one.anima}}}}});
        EXPECT_EQ(badges.LimitBreakableCharacterCount(), one.count) << one.steps << " " << one.anima << " " << one.gold;
    }
}

TEST_F(BadgeManagerTest, OnlyGuildMembersRequestTheGuildLogsDateAndANewerLogIsUnread)
{
    const auto& asked = Watch<C2A_request_guild_history_update_date>();
    // Sent without a guild, this request must not go out; the one after joining is the single
    // message counted below.
    badges.RequestGuildLog();
    GuildModel::Get().GuildInfo.emplace().GuildId = 5;
    badges.RequestGuildLog();
    // An equal date counts as read, so 700 leaves the menu unmarked and 701 marks it.
    Config::GetGameConfig().CheckedGuildLogDate = "700";
    Receive(A2C_response_guild_history_update_date{700});
    EXPECT_EQ(asked.size(), 1u);
    EXPECT_FALSE(badges.CheckGuildMenu());
    Receive(A2C_response_guild_history_update_date{701});
    EXPECT_TRUE(badges.CheckGuildMenu());
}

} // namespace

} // namespace yondel
