/*
 * Tests the guild model by feeding it server messages and checking the state they leave behind,
 * and tests how history entries are read. The stage behind the model's tests supplies the model,
 * the player `me`, the clock, the master data and helpers such as Join. Steps within a test build
 * on each other, so their order matters. The last test needs no stage and builds its entries
 * directly.
 */
#include "core/settings/game_config.h"
#include "protocol/dungeons.h"
#include "protocol/field.h"
#include "social/friends/friend_model.h"
#include "social/guild/history/guild_history_info.h"
#include "social/guild/testing/guild_stage.h"

namespace yondel {
namespace {

using GuildModelTest = GuildStage;

TEST_F(GuildModelTest, AnUpdateOfThePlayerReplacesAllGuildDataAndDropsInvitationsOfBlockedMasters)
{
    // The friend model has to be listening before the area message arrives, as that message
    // carries the blocked account 66.
    FriendModel::Get().OnSetupReceiver();
    Data().Set(&YondelDatabase::GuildFlagTable, {{.code = 31}, {.code = 32}});
    A2C_area_initialize area;
    area.self.friendinfo.friends = {{.account_id = 66, .status = enum_friend_status::blacklist}};
    Receive(area);
    Join({Member(me, "Me")});
    Receive(A2C_request_get_guild_history{{{{.history_id = 1}}}});
    EXPECT_TRUE(Config::GetGameConfig().OpenGuildChat);
    // Join sets no flag here, so the first of the codes 31 and 32 is expected.
    EXPECT_EQ(model.FlagID(), 31u) << "a guild without a flag has the first";

    A2C_area_updata_player update;
    // The update names no guild, so the player is in none afterwards. Of the requests, the
    // invitation to guild 2 comes from the blocked master 66 and has to vanish, while 3 and 4 must
    // land in separate dictionaries.
    update.playerdata.guildinfo.request = {
        {.guild_id = 2, .accept_type = invitation, .guild_data = {{.master_id = 66}}},
        {.guild_id = 3, .accept_type = invitation}, {.guild_id = 4, .accept_type = application}};
    Receive(update);
    EXPECT_FALSE(model.IsBelongingGuild() || Config::GetGameConfig().OpenGuildChat);
    EXPECT_TRUE(model.GuildMemberInfoDict.empty() && model.GuildHistoryDict.empty());
    EXPECT_TRUE(model.OwnedGuildInviteRequestInfoDict.size() == 1 && model.OwnedGuildInviteRequestInfoDict.Contains(3));
    EXPECT_TRUE(model.OwnedGuildRequestInfoDict.size() == 1 && model.OwnedGuildRequestInfoDict.Contains(4));

    // Join again and refill the history, so that the empty dictionary below can be due only to the
    // data of guild 99.
    Join({Member(me, "Me")});
    Receive(A2C_request_get_guild_history{{{{.history_id = 1}}}});
    Receive(A2C_get_guild_data{{.guild_id = 99}});
    EXPECT_TRUE(model.GuildHistoryDict.empty()) << "the player has gone to another guild";
}

TEST_F(GuildModelTest, AFullGuildDropsApplicationsAndSendsNoInvitations)
{
    using enum GuildModel::NotInviteType;
    const A2C_get_guild_request_all_data waiting{{{{.accept_account_id = 20, .accept_type = application},
        {.accept_account_id = 21, .accept_type = application}, {.accept_account_id = 22, .accept_type = application},
        {.accept_account_id = 30, .accept_type = invitation}}}};
    // Two of three places are taken, so a single approval fills the guild.
    Join({Member(me, "Me", ace), Member(2, "Ann", 1)}, 3);
    Receive(waiting);
    EXPECT_EQ(model.CheckInviteOk(me, 40, 0), none);
    // Player 30 is invited and in guild 5 as well; the invitation is reported first.
    EXPECT_EQ(model.CheckInviteOk(me, 30, 5), invited);
    EXPECT_EQ(model.CheckInviteOk(me, 40, 5), joined);
    // Ann's level is below ace, so she can't invite anyone.
    EXPECT_EQ(model.CheckInviteOk(2, 40, 0), etc);
    Receive(A2C_guild_approval_result{20, refused, 0});
    Receive(A2C_guild_approval_result{21, 0, 1});
    // Two of the three applications are left, so only one of the two replies has removed one.
    EXPECT_EQ(model.GuildRequestInfoDict.size(), 2u);
    Receive(A2C_guild_approval_result{20, 0, 0});
    // Player 20 takes the last place, and the application of 22 goes too, although no reply named
    // it.
    EXPECT_TRUE(model.GuildRequestInfoDict.empty());

    Receive(A2C_update_guild_member{20, {Member(me, "Me", ace), Member(2, "Ann"), Member(20, "Bob")}});
    Receive(waiting);
    // With three members, the same list loses its applications on arrival but keeps the invitation
    // of player 30.
    EXPECT_TRUE(model.GuildRequestInfoDict.empty() && model.CheckInviteRequestMember(30));
    // Player 30 is still invited, but the full guild is now the reason given.
    EXPECT_EQ(model.CheckInviteOk(me, 30, 0), member_full);
}

TEST_F(GuildModelTest, MembersCanCollectANewDailyStampFromAConfiguredHourOfTheDay)
{
    Data().Settings({{"GUILD_LOGIN_DATE_CHANGE_HOUR", "5"}});
    // Local time in milliseconds, the unit of the stamp; SetTime takes seconds, hence the division
    // below.
    const auto at = [](int day, int hours, int minutes) {
        return UnixTime::Convert(Calendar(2023, 11, day, hours, minutes).Instant(Zone::Local));
    };
    // Before Join the player has no member record, so no stamp can be due.
    EXPECT_FALSE(model.CanGuildLogin());
    Join({Member(me, "Me")});
    // The day begins at 05:00. The first two cases lie on either side of that hour on the 10th.
    // The last two cross the end of the month: 31 November stands for 1 December.
    for (const auto [stamp, then, may] :
        {std::tuple(at(10, 4, 30), at(10, 4, 59), false), {at(10, 4, 30), at(10, 5, 1), true},
            {at(30, 5, 30), at(31, 4, 59), false}, {at(30, 5, 30), at(31, 5, 1), true}}) {
        Receive(A2C_guild_response_daily_stamp{0, stamp});
        SetTime(then / 1000);
        EXPECT_EQ(model.CanGuildLogin(), may) << stamp << " " << then;
    }
    Receive(A2C_guild_response_daily_stamp{refused});
    // The four accepted stamps above have each added one member, the refused one none.
    EXPECT_EQ(model.GuildInfo->LoginMemberCount, 4u);
}

TEST_F(GuildModelTest, TheTimeOfTheNextItemRequestNeverMovesBack)
{
    Data().Settings({{"GUILD_ITEM_REQUEST_WAIT_HOUR", "8"}});
    auto self = Member(me, "Me");
    // The member's `request_at` is in milliseconds, unlike `created_at` in the history, which
    // takes seconds.
    self.request_at = (now - 2 * hour) * 1000;
    Join({self});
    const auto request = [](std::uint32_t account, std::uint64_t time) {
        return guild_history_data_struct{
            .account_id = account, .type = enum_guild_log_type::item_request, .created_at = time};
    };
    // With a wait of 8 hours, the request of 2 hours ago ends in 6. Another member's entry changes
    // nothing, the player's own entry of an hour ago moves the end to 7 hours, and an entry at
    // time 0 doesn't move it back.
    for (const auto& [entry, end] : {std::pair(request(2, now), now + 6 * hour),
             {request(me, now - hour), now + 7 * hour}, {request(me, 0), now + 7 * hour}}) {
        Receive(A2C_request_get_guild_history{{{entry}}});
        model.SetItemRequestTime();
        EXPECT_EQ(UnixTime::Convert(model.ItemRequestDate()), end * 1000);
    }
}

TEST_F(GuildModelTest, OnlyDisplayedMissionSeasonsHaveABadgeForNewRewards)
{
    const auto shown = [](std::uint32_t id) {
        return GuildMissionData{.seasonId = id, .displayEndTime = NewYear(2030)};
    };
    Data().Set(&YondelDatabase::GuildMissionSeasonTable, {{4, shown(4)}, {6, shown(6)}});
    auto& stored = Config::GetGameConfig().CheckRewardDetailBadge;
    // Season 3 is unchecked and no longer displayed, season 4 is checked, and season 6 has no mark
    // yet.
    stored = {30, 41};
    GuildModel::SetRewardDetailBadgeInfoList();
    EXPECT_EQ(stored.Value(), (std::set<std::uint64_t>{41, 60}));
    EXPECT_TRUE(GuildModel::GetRewardDetailCheckFlag(3) && !GuildModel::GetRewardDetailCheckFlag(6));
    GuildModel::SetRewardDetailCheckFlag(6, true);
    // Season 9 has no mark, so this call must not add one.
    GuildModel::SetRewardDetailCheckFlag(9, true);
    EXPECT_EQ(stored.Value(), (std::set<std::uint64_t>{41, 61}));
}

TEST(GuildHistoryInfo, AnUnreadableTeamOrReplayDoesNotRemoveTheRestOfTheEntry)
{
    const auto entry = [](std::uint32_t type, std::string text) {
        return GuildHistoryInfo({.keyword = {std::move(text)}, .type = type});
    };
    // Numbers may come as strings, as in "5" and "255". The second team has too few fields and is
    // left out, but the replay and the first team stay.
    const auto duel = entry(enum_guild_log_type::duel_battle_end,
        R"({"history_id": "5", "startdate": 1700000000000, "team2data": {"account_id": 3},
        "team1data": {"account_id": 2, "authlevel": "255", "name": "Ann", "result": 1, "leader_character": [60102000203, "1", 9]}})");
    ASSERT_TRUE(duel.Replay && duel.Replay->Team1Data);
    EXPECT_EQ(duel.Replay->StartDate, 1'700'000'000'000u);
    EXPECT_EQ(duel.Replay->Team1Data->LeaderCharacter.code, 60102000203u);
    EXPECT_FALSE(duel.Replay->Team2Data);
    // A shared replay holds its teams as arrays whose values are told apart by position. The score
    // can be negative, and an array with one value isn't a team.
    const auto shared = entry(enum_guild_log_type::replay_share,
        R"({"comment": "Look", "historyid": 1, "replayrank": 2, "seasonid": 3, "starttime": 4,
        "team1": [2, "Ann", "Wolves", 31, -7], "team2": [3]})");
    ASSERT_TRUE(shared.ShareReplay && shared.ShareReplay->team1 && !shared.ShareReplay->team2);
    EXPECT_EQ(shared.ShareReplay->team1->score, -7);
    // None of these yields a replay: empty text, broken JSON, a negative id, a missing start date,
    // and an array in place of an object.
    for (const char* text : {"", "{history_id", R"({"history_id": -1, "startdate": 1})", R"({"history_id": 1})", "[1]"})
        EXPECT_FALSE(entry(enum_guild_log_type::duel_battle_end, text).Replay) << text;
}

} // namespace
} // namespace yondel
