/*
 * Simulates the server's side of guilds: it holds the guilds with their members, requests and
 * history, and answers the client's messages about them. The constructor fills in three guilds and
 * registers the handlers; these change the shared guilds through Join, Request, Close, Log and
 * Reward and send the results. What other players do is planned with Later and happens when Update
 * runs. AsPlayerSees gathers the player's view, which replies, area data and the saved state all
 * share. Membership is stored in the member lists alone, so GuildOf and Member search these anew
 * each time.
 */
#include "testworld/social/guild_world.h"

#include "protocol/enums.h"
#include "protocol/field.h"
#include "protocol/quests.h"
#include "protocol/social.h"
#include "testworld/characters/characters_world.h"
#include "testworld/clock.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/modes/dungeon_world.h"
#include "testworld/modes/ranking_board.h"
#include "testworld/social/feed_world.h"
#include "testworld/test_world.h"

#include <algorithm>

namespace yondel {
namespace {

namespace LogType = enum_guild_log_type;
namespace Rank = enum_guild_auth_level;

const WorldPiece::Joins<GuildWorld> joins;

// A result of 0 means success in the replies below, and refused is sent when a request can't be
// carried out.
constexpr std::uint32_t refused = enum_result_state::error_guild_invalid, places = 10, stampReward = 10, perItem = 5;
// Indexed by account - corin in NameOf, so the order must match the account constants, and there
// must be a name for each account up to lastPlayed.
constexpr const char* names[] = {"Corin", "Ilse", "Maro", "Wren", "Odo", "Sable", "Tilda"};

// Gives other players one of three heroes in turn and a level from 8 to 14, both derived from the
// account, so that the same player looks the same in every list. The player's own account is
// handled first and uses the visitor's avatar.
leader_character_struct LeaderOf(TestWorld& world, std::uint32_t account)
{
    constexpr std::uint64_t heroes[] = {60134000203, 60134000303, 60134000403};
    const bool isSelf = account == GuildWorld::self;
    return {.code = isSelf ? TravellerOf(world.Visitor().avatar) : heroes[(account - GuildWorld::corin) % 3],
        .level = isSelf ? 20 : 8 + account % 7};
}

} // namespace

// Populate sends no messages, because the player belongs to no guild while it runs.
GuildWorld::GuildWorld(TestWorld& in) : WorldPiece(in)
{
    Populate();
    ServeSearch();
    ServeJoining();
    ServeManagement();
    ServeBoard();
    ServeItems();
    ServeMissions();
}

// Creates one guild for each way of joining: by application, freely and by invitation. The tests
// depend on these contributions, members and flags.
void GuildWorld::Populate()
{
    guilds[lanterns] = {{lanterns, "Lantern Bearers", 2, 4200},
        {enum_guild_permit::able, 1, 2, 0, "We light the way. All are welcome who say hello!", 1}};
    guilds[wanderers] = {
        {wanderers, "Merry Wanderers", 1, 350}, {enum_guild_permit::disable, 0, 0, 1, "No rules, no hurry.", 2}};
    guilds[circle] = {
        {circle, "Silver Circle", 3, 19800}, {enum_guild_permit::invite, 3, 3, 3, "We will find you.", 3}};
    // The order of joining is the order of the member list. The first member is the one who asks
    // for support when the player joins and who answers the player's item requests.
    Join(lanterns, ilse, Rank::master);
    Join(lanterns, maro, Rank::sub_master);
    Join(lanterns, wren + 1, Rank::ace);
    Join(wanderers, wren + 2, Rank::master);
    Join(circle, wren + 3, Rank::master);
    Log(guilds[lanterns], LogType::level_up, ilse, {"2"});
    Log(guilds[lanterns], LogType::comment, ilse, {"Don't forget to check in every day, it helps us all."});
    // Needs Maro's membership from above, as AskForItem looks up his guild without a check. This
    // request for 10 leaves is what the player can give items to.
    AskForItem(maro, leaf, 10);
}

// Registers a handler that needs the player's guild. The guild is looked up at every message, so
// the handler gets the current one; while the player has none, the message is dropped without a
// reply.
template <class M> void GuildWorld::OnMember(std::function<void(Guild&, const M&)> handler)
{
    world.On<M>([this, handler](const M& request) {
        if (Guild* own = GuildOf(self)) handler(*own, request);
    });
}

void GuildWorld::ServeSearch()
{
    world.On<C2A_request_search_guild>(
        [this](const auto&) { world.area.Send(A2C_response_search_guild{Search([](const Guild&) { return true; })}); });
    // Matches a part of the name, with upper and lower case distinguished. An empty text is found
    // in every name and so lists all guilds.
    world.On<C2A_request_search_guild_by_name>([this](const auto& request) {
        world.area.Send(A2C_response_search_guild_by_name{Search(
            [&](const Guild& guild) { return guild.data.guild_name.find(request.guild_name) != std::string::npos; })});
    });
    // Compares the way of joining and ignores the other conditions of the detailed search.
    world.On<C2A_request_search_guild_by_detail>([this](const auto& request) {
        world.area.Send(A2C_response_search_guild_by_detail{
            Search([&](const Guild& guild) { return guild.setting.permit == request.searchdetail.permittype; })});
    });
    // An unknown guild is answered with blank data, so the client isn't left waiting for a reply.
    world.On<C2A_get_guild_data_by_id>([this](const auto& request) {
        const auto found =
            guilds.contains(request.guild_id) ? Summary(guilds.at(request.guild_id)) : guild_search_data_struct();
        world.area.Send(A2C_get_guild_data_by_id{found.guild, found.setting});
    });
    world.On<C2A_request_search_guild_member>([this](const auto& request) {
        if (guilds.contains(request.guild_id))
            world.area.Send(A2C_response_search_guild_member{guilds.at(request.guild_id).members});
    });
    // Goes through the accounts from corin to lastPlayed and reports those that fit. Players
    // without a guild get blank guild data. The two handlers below copy this function, since it is
    // a local variable that is gone when they run.
    const auto tellPlayers = [this](const std::function<bool(std::uint32_t)>& fits) {
        A2C_request_search_player reply;
        for (std::uint32_t account = corin; account <= lastPlayed; ++account) {
            if (!fits(account)) continue;
            const auto guild = GuildOf(account) ? GuildOf(account)->data : guild_data_information_struct();
            reply.players.push_back({.account_id = account,
                .account_name = NameOf(account),
                .display_id = DisplayIdOf(account),
                .last_login = {true, NowInSeconds()},
                .leader_character = LeaderOf(world, account),
                .guild_id = guild.guild_id,
                .guild_name = guild.guild_name});
        }
        world.area.Send(reply);
    };
    world.On<C2A_request_search_player_account_name>([this, tellPlayers](const auto& request) {
        tellPlayers([&](std::uint32_t account) { return NameOf(account) == request.account_name; });
    });
    world.On<C2A_request_search_player_display_id>([tellPlayers](const auto& request) {
        tellPlayers([&](std::uint32_t account) { return DisplayIdOf(account) == request.display_id; });
    });
}

void GuildWorld::ServeJoining()
{
    world.On<C2A_request_guild_create>([this](const auto& request) { Found(request.guildname, request.setting); });
    // Handles both applying and withdrawing. Applying needs an existing guild and a player without
    // one; withdrawing succeeds if there was a request to remove.
    world.On<C2A_request_guild_aplly>([this](const auto& request) {
        const std::uint32_t id = request.guild_id;
        const bool applies = request.flag == enum_request_type::request && guilds.contains(id) && !GuildOf(self);
        // Close stands first so that it runs in either case: an earlier request is removed before
        // a new one is added. The test of applies also guards guilds.at, which would throw for an
        // unknown guild.
        const bool isDone = Close(id, self) || applies,
                   isOpen = applies && guilds.at(id).setting.permit == enum_guild_permit::disable;
        // Must come before the reply, which contains the player's list of requests.
        if (applies && !isOpen) Request(id, self, enum_guild_accept_type::apply, request.comment);
        world.area.Send(A2C_guild_aplly_result{isDone ? 0 : refused, request.flag, AsPlayerSees().request});
        if (isOpen) return Join(id, self);
        // Plays the guild's approval after a while. Close returns false if the request has been
        // withdrawn in the meantime, and then nobody joins.
        Later([this, id] {
            if (Close(id, self)) Join(id, self);
        });
    });
    // Either answer uses up the invitation, but the player joins only by accepting it. A missing
    // invitation is refused.
    world.On<C2A_request_guild_agree>([this](const auto& request) {
        const bool wasInvited = Close(request.guild_id, self);
        world.area.Send(A2C_guild_agree_result{request.guild_id, wasInvited ? 0 : refused, request.flag});
        if (wasInvited && request.flag == enum_request_type::request) Join(request.guild_id, self);
    });
    world.On<C2A_get_guild_request_all_data>([this](const auto&) { TellRequests(); });
    // Accepting and rejecting both remove the application. An accepted player joins and at once
    // asks for 10 leaves, so that the new guild has a request to which the player can give items.
    OnMember<C2A_request_guild_approval>([this](Guild& own, const auto& request) {
        const bool hasApplied = Close(own.data.guild_id, request.account_id);
        world.area.Send(A2C_guild_approval_result{request.account_id, hasApplied ? 0 : refused, request.flag});
        if (!hasApplied || request.flag != enum_request_type::request) return;
        Join(own.data.guild_id, request.account_id);
        AskForItem(request.account_id, leaf, 10);
    });
    OnMember<C2A_request_guild_invite>([this](Guild& own, const auto& request) {
        const bool asks = request.flag == enum_request_type::request;
        // Close comes before asks so that withdrawing an invitation removes it too. If the guild
        // already holds an entry for this account, such as an application, inviting counts as
        // acceptance and the account joins directly.
        const bool hasApplied = Close(own.data.guild_id, request.account_id) && asks;
        world.area.Send(A2C_guild_invite_result{request.account_id, 0, request.flag});
        if (hasApplied) Join(own.data.guild_id, request.account_id);
        // Close has changed the list without telling the client. In the other case Request sends
        // the list itself.
        if (hasApplied) return TellRequests();
        if (asks) Request(own.data.guild_id, request.account_id, enum_guild_accept_type::invite, request.comment);
    });
}

void GuildWorld::ServeManagement()
{
    OnMember<C2A_request_guild_setting_update>([this](Guild& own, const auto& request) {
        // Stores the new setting and sends back the stored value in one step.
        world.area.Send(A2C_guild_setting_update{own.setting = request.setting});
    });
    OnMember<C2A_request_guild_member_auth_update>([this](Guild& own, const auto& request) {
        SetRank(request.account_id, request.authlevel);
        Log(own, LogType::auth, request.account_id, {NameOf(request.account_id), std::to_string(request.authlevel)});
    });
    OnMember<C2A_guild_request_master_transfer>([this](Guild& own, const auto& request) {
        // The new master must be in the same guild, which is checked by comparing addresses, and
        // the player must be its master. Member(self) can't be null here because OnMember has
        // found the player's guild.
        const bool may = GuildOf(request.account_id) == &own && Member(self)->authlevel == Rank::master;
        world.area.Send(A2C_guild_response_master_transfer{may ? 0 : refused, request.account_id});
        if (!may) return;
        SetRank(request.account_id, Rank::master);
        SetRank(self, Rank::rank1);
        Log(own, LogType::master, request.account_id, {NameOf(request.account_id)});
    });
    // Serves both leaving and expulsion; the account decides which of them is logged. The name is
    // still available after the member is erased, because NameOf doesn't read the member lists.
    OnMember<C2A_request_guild_leave>([this](Guild& own, const auto& request) {
        const std::uint32_t account = request.account_id;
        const bool hasLeft =
            std::erase_if(own.members, [=](const auto& member) { return member.account_id == account; });
        if (hasLeft) Log(own, account == self ? LogType::member_leave : LogType::expulsion, account, {NameOf(account)});
        world.area.Send(A2C_guild_member_leave_result{account, hasLeft ? 0 : refused});
    });
    OnMember<C2A_request_guild_dissolution>([this](Guild& own, const auto&) {
        // own refers to the erased guild and must not be used after this line. The conversion
        // makes a copy of the id, so the key doesn't vanish along with the guild.
        guilds.erase(std::uint32_t(own.data.guild_id));
        world.area.Send(A2C_request_guild_dissolution_result{});
    });
}

void GuildWorld::ServeBoard()
{
    OnMember<C2A_request_get_guild_history>(
        [this](Guild& own, const auto&) { world.area.Send(A2C_request_get_guild_history{{own.history}}); });
    // Log appends, so the last entry is the newest. A guild without history answers 0.
    OnMember<C2A_request_guild_history_update_date>([this](Guild& own, const auto&) {
        world.area.Send(
            A2C_response_guild_history_update_date{own.history.empty() ? 0 : own.history.back().created_at});
    });
    OnMember<C2A_request_guild_comment>([this](Guild& own, const auto& request) {
        Log(own, LogType::comment, self, {request.comment});
        world.area.Send(A2C_request_guild_comment_result{});
    });
    OnMember<C2A_request_guild_history_delete>([this](Guild& own, const auto& request) {
        std::erase_if(own.history, [&](const auto& entry) { return entry.history_id == request.history_id; });
        world.area.Send(A2C_response_guild_history_delete{});
    });
    // Counts the stamp for the guild and the player, and pays the reward. The reply doesn't
    // contain the contribution; Reward sends that later with the members.
    OnMember<C2A_guild_request_daily_stamp>([this](Guild& own, const auto&) {
        auto& player = *Member(self);
        ++own.data.member_daily_count;
        Reward(stampReward);
        world.area.Send(A2C_guild_response_daily_stamp{0, player.daily_timestamp = Now(), ++player.daily_continue});
    });
}

void GuildWorld::ServeItems()
{
    OnMember<C2A_guild_request_item>([this](Guild& own, const auto& request) {
        // AskForItem puts its entry at the end of the history, and history.back() below relies on
        // this. Nothing may be logged between the two.
        AskForItem(self, request.code, request.request_count);
        world.area.Send(A2C_guild_response_item{});
        const auto other =
            std::ranges::find_if(own.members, [](const auto& member) { return member.account_id != self; });
        // A guild with no other member has nobody who could give the item, so the request just
        // stays open.
        if (other == own.members.end()) return;
        const std::uint32_t giver = other->account_id;
        own.history.back().item_request.now_count = 1;
        gifts.push_back({giver, LeaderOf(world, giver), NameOf(giver), request.code, 1, NowInSeconds()});
    });
    world.On<C2A_request_guild_item_request_history>([this](const auto&) {
        // The gifts enter the purse when the client fetches them, not when they are made. The
        // exchange then empties the list, so that fetching again neither shows nor pays them
        // twice.
        for (const auto& gift : gifts) world.Piece<Purse>().Give(gift.item_code, gift.count);
        world.area.Send(A2C_response_guild_item_request_history{std::exchange(gifts, {})});
    });
    OnMember<C2A_guild_request_item_assign>([this](Guild& own, const auto& message) {
        const item_request_assign_struct& gift = message.request;
        const auto entry = std::ranges::find(own.history, gift.history_id, &guild_history_data_struct::history_id);
        Purse& purse = world.Piece<Purse>();
        // The function uses local variables by reference, so it may run only while this handler is
        // active. Giving 3 leaves is worth 3 * 5 = 15.
        purse.Answer(A2C_guild_response_item_assign{.contribute = gift.count * perItem}, [&](const auto& reply) {
            // The entry is checked first, so nothing is taken from the purse for a request that no
            // longer exists. If the purse can't pay, the function stops before any count changes.
            if (entry == own.history.end() || !purse.Take({{gift.item_code, gift.count}})) return false;
            entry->item_request.now_count += gift.count;
            // Counts items, while Reward adds the points they are worth.
            Member(self)->request_contribute += gift.count;
            Reward(reply.contribute);
            return true;
        });
    });
}

/// Guilds and members are ranked by their contributions.
void GuildWorld::ServeMissions()
{
    // Builds the rankings from the present contributions. The season merely labels the reply, so
    // all seasons show the same standings.
    const auto standings = [this](std::uint32_t season) {
        A2C_response_event_ranking reply{{.event_id = season}};
        auto& rows = reply.event_ranking.world_ranking;
        for (const auto& [id, guild] : guilds)
            rows.push_back(
                {0, id, guild.data.guild_name, std::uint32_t(guild.setting.flag_id), guild.data.guild_contribute});
        // Sorts from the highest to the lowest and then numbers the rows from 1. The stable sort
        // leaves equal guilds in their previous order, and they still get different ranks.
        std::ranges::stable_sort(rows, std::greater(), &event_ranking_struct::point);
        for (std::uint32_t rank = 0; auto& row : rows) row.rank = ++rank;
        const Guild* own = GuildOf(self);
        if (!own) return reply;
        reply.event_ranking.guild_ranking = rows;
        reply.event_ranking.total_point = own->data.guild_contribute;
        // The search can't fail, because the rows were made from all guilds, including the
        // player's.
        reply.event_ranking.rank = std::ranges::find(rows, own->data.guild_id, &event_ranking_struct::guild_id)->rank;
        for (const auto& member : own->members)
            reply.guild_ranking.push_back({member.account_id, member.name, member.contribute});
        std::ranges::stable_sort(reply.guild_ranking, std::greater(), &event_guild_ranking_struct::score);
        return reply;
    };
    world.On<C2A_request_event_ranking>(
        [this, standings](const auto& request) { world.area.Send(standings(request.event_id)); });
    world.On<C2A_request_event_ranking_list>([this, standings](const auto&) {
        const auto own = standings(1).event_ranking;
        world.area.Send(
            A2C_response_event_ranking_list{{{1, own.total_point, own.rank}, {2, own.total_point, own.rank}}});
    });
}

void GuildWorld::Found(const std::string& name, const guild_setting_information_struct& setting)
{
    // Refuses a player who already has a guild, and a name that is taken exactly. "Lantern" would
    // be allowed beside "Lantern Bearers".
    if (GuildOf(self) || !Search([&](const Guild& guild) { return guild.data.guild_name == name; }).search_list.empty())
        return world.area.Send(A2C_guild_create_result{enum_result_state::error_guild_sql_error});
    const std::uint32_t id = ++lastGuild;
    guilds[id] = {{id, name, 1}, setting};
    // Adds the founder directly instead of calling Join, which would send the whole guild before
    // the result of the founding and log an entry as well. It must precede the reply, as
    // AsPlayerSees finds the guild through this member.
    guilds[id].members.push_back({.account_id = self,
        .name = NameOf(self),
        .guild_id = id,
        .authlevel = Rank::master,
        .leader_character = LeaderOf(world, self),
        .last_login = {true, NowInSeconds()}});
    Log(guilds[id], LogType::create, self, {name});
    world.area.Send(A2C_guild_create_result{0, AsPlayerSees()});
    world.Piece<RewardsWorld>().OnDeed(RewardsWorld::ownGuild);
    // By the time this runs the guild may be dissolved or Corin may be in another one, so both are
    // checked again. The id is captured, not a reference to the guild, which might be gone by
    // then.
    Later([this, id] {
        if (guilds.contains(id) && !GuildOf(corin))
            Request(id, corin, enum_guild_accept_type::apply, "May I come along?");
    });
}

// Relies on guild_id in a member being the key of the guild that lists them; at() throws if the
// two disagree. Returns null for an account without a guild.
GuildWorld::Guild* GuildWorld::GuildOf(std::uint32_t account)
{
    const auto* member = Member(account);
    return member ? &guilds.at(member->guild_id) : nullptr;
}

// Searches all guilds and returns a pointer into a member list. Adding or erasing members can make
// it invalid, so it shouldn't be kept.
guild_member_information_struct* GuildWorld::Member(std::uint32_t account)
{
    for (auto& [id, guild] : guilds)
        for (auto& member : guild.members)
            if (member.account_id == account) return &member;
    return nullptr;
}

// Does nothing for an account that already has a guild, which keeps each account in one guild at
// most. An unknown guild makes at() throw.
void GuildWorld::Join(std::uint32_t guildId, std::uint32_t account, std::uint32_t rank)
{
    if (GuildOf(account)) return;
    Guild& guild = guilds.at(guildId);
    // A number from 1 to 10 derived from the account, so that members differ but stay the same in
    // each run. A zeal of 8 gives a contribution of 1120, 24 items and 16 helps. The player starts
    // with 0.
    const std::uint32_t zeal = account == self ? 0 : 1 + account * 7 % 10;
    guild.members.push_back({.account_id = account,
        .name = NameOf(account),
        .guild_id = guildId,
        .authlevel = rank,
        .contribute = zeal * 140,
        .request_contribute = zeal * 3,
        .help_count = zeal * 2,
        .leader_character = LeaderOf(world, account),
        .last_login = {account % 2 == 1, NowInSeconds() - zeal * 3600}});
    Log(guild, LogType::member_in, account, {NameOf(account)});
    // The player needs the complete data of the new guild, whereas for others a new member list is
    // enough, and only if they enter the player's guild.
    if (account == self) {
        const auto all = AsPlayerSees();
        world.area.Send(A2C_get_guild_all_data{all.guild, all.member, all.request, all.setting});
        world.Piece<RewardsWorld>().OnDeed(RewardsWorld::ownGuild);
        world.Piece<FeedWorld>().Add(
            enum_feed_type::support_equip_product, {.started_at = Now(), .option1 = guild.members.front().account_id});
    } else if (GuildOf(self) == &guild) {
        world.area.Send(A2C_update_guild_member{account, guild.members});
    }
}

// Adds an entry without looking for an earlier one; the handlers for applying and inviting call
// Close first for that reason. If it is the player's guild, the client gets the new list.
void GuildWorld::Request(std::uint32_t guildId, std::uint32_t account, std::uint32_t type, const std::string& comment)
{
    Guild& guild = guilds.at(guildId);
    guild.requests.push_back({account, NameOf(account), guildId, guild.data.guild_name, NowInSeconds(), type, comment,
        LeaderOf(world, account), Summary(guild)});
    if (GuildOf(self) == &guild) TellRequests();
    if (account == self && type == enum_guild_accept_type::invite)
        world.area.Send(A2C_guild_invite_receive{guildId, AsPlayerSees().request});
}

// Removes the account's applications and invitations at this guild and tells whether there were
// any. Callers use the result to learn if a request was still open. Sends nothing itself.
bool GuildWorld::Close(std::uint32_t guildId, std::uint32_t account)
{
    return guilds.contains(guildId) && std::erase_if(guilds.at(guildId).requests,
                                           [=](const auto& request) { return request.accept_account_id == account; });
}

// The account must be in a guild, as neither pointer is checked. Log creates the entry and the
// item is then filled in: none received so far, out of count.
void GuildWorld::AskForItem(std::uint32_t account, std::uint64_t code, std::uint32_t count)
{
    Guild& guild = *GuildOf(account);
    Log(guild, LogType::item_request, account, {});
    guild.history.back().item_request = {code, 0, count};
    Member(account)->request_at = Now();
}

// Guild points are paid even without a guild; the contribution needs one. Both contributions have
// to be raised before PayForMissions, which compares the new totals with the goals.
void GuildWorld::Reward(std::uint32_t points)
{
    world.Piece<Purse>().Give(Purse::guildPoints, points);
    auto* player = Member(self);
    if (!player) return;
    player->contribute += points;
    GuildOf(self)->data.guild_contribute += points;
    PayForMissions(points);
    // Later, because the client itself first adds the points of stamps and gifts to the contribution that it shows.
    Later([this] {
        if (const Guild* own = GuildOf(self)) world.area.Send(A2C_update_guild_member{self, own->members});
    });
}

// Counts the duel if the player is in a guild. Reward copes with both cases itself.
void GuildWorld::OnDuel(std::uint32_t points)
{
    if (auto* player = Member(self)) ++player->duel_count;
    Reward(points);
}

// Pays the steps that these points have just reached, so it must be called once per addition,
// after the totals include the points, and for a player in a guild.
void GuildWorld::PayForMissions(std::uint32_t points)
{
    const auto pay = [&](const auto& steps, std::uint32_t total) {
        for (const auto& step : steps) {
            const std::uint32_t goal = OrEmpty(step.condition).totalPoint;
            // Skips goals not yet reached and goals reached before. With a goal of 100 and a total
            // of 100 after 1 point, 101 <= 100 is false and it pays; 10 points later, 110 <= 110
            // is true and it doesn't. Adding instead of subtracting keeps the unsigned numbers
            // from going below 0.
            if (goal > total || goal + points <= total) continue;
            for (const ItemCountData& item : step.items)
                world.Piece<RewardsWorld>().PutPresent("For your guild's mission.", item.code, item.count);
        }
    };
    ForEach(Master().GuildMissionSeasonTable, [&](const GuildMissionData& mission) {
        // Personal rewards follow the player's contribution, the others that of the whole guild.
        pay(FindOrEmpty(Master().GuildMissionPersonalRewardTable, mission.rewardCodePerson), Member(self)->contribute);
        pay(FindOrEmpty(Master().PartialData->GuildMissionAchievedRewardTable, mission.rewardCodeAchieved),
            GuildOf(self)->data.guild_contribute);
    });
}

void GuildWorld::SetRank(std::uint32_t account, std::uint32_t rank)
{
    if (auto* member = Member(account))
        world.area.Send(A2C_guild_member_auth_update{account, member->authlevel = rank});
}

// Numbers the entries upwards across all guilds, so that a history_id is unique. item_request
// stays blank and is filled in by AskForItem.
void GuildWorld::Log(Guild& guild, std::uint32_t type, std::uint32_t account, std::vector<std::string> words)
{
    guild.history.push_back({++lastEntry, guild.data.guild_id, account, std::move(words), {}, type, NowInSeconds()});
}

// The action runs from Update, some time after the handler has returned. It should capture values
// and check again whether the guild and the request still exist.
void GuildWorld::Later(std::function<void()> action)
{
    constexpr std::int64_t moment = 4000;
    planned.Later(moment, std::move(action));
}

void GuildWorld::Update()
{
    // Runs first, so that the guild information below already includes what the planned actions
    // have changed.
    planned.Run();
    // The next change of block sends the player's data again, with the guild as it is now.
    world.lastArea.self.guildinfo = AsPlayerSees();
}

// Works in both directions: memory either stores own or, when recalling, replaces it, and the
// result is written back. Requests and history aren't restored. lastGuild is kept too, so that a
// guild founded later doesn't get an id already in use.
void GuildWorld::Keep(Memory& memory)
{
    guild_information_struct own = AsPlayerSees();
    memory.Keep("guild", own, lastGuild);
    if (own.guild.guild_id == 0) return;
    // Creates the guild if it doesn't exist, as is the case for one that the player founded in an
    // earlier world.
    Guild& guild = guilds[static_cast<std::uint32_t>(own.guild.guild_id)];
    std::tie(guild.data, guild.members, guild.setting) = std::tie(own.guild, own.member, own.setting);
}

// Tries the player, the fixed names, the ranking board and then the dungeon rooms, and returns an
// empty text for an unknown account.
std::string GuildWorld::NameOf(std::uint32_t account) const
{
    if (account == self) return world.Visitor().name;
    if (account >= corin && account <= lastPlayed) return names[account - corin];
    for (const RankingBoard::Line& line : world.Piece<RankingBoard>().players)
        if (line.id == account) return line.name;
    for (const auto& [id, room] : world.Piece<DungeonWorld>().rooms)
        for (const auto& member : room.members)
            if (member.account_id == account) return member.name;
    return "";
}

guild_search_data_struct GuildWorld::Summary(const Guild& guild) const
{
    guild_data_information_struct data = guild.data;
    data.member_num = static_cast<std::uint32_t>(guild.members.size());
    data.member_max = places;
    for (const auto& member : guild.members)
        if (member.authlevel == Rank::master)
            std::tie(data.master_id, data.master_name, data.leader_character) =
                std::tie(member.account_id, member.name, member.leader_character);
    return {data, guild.setting};
}

guild_search_information_struct GuildWorld::Search(const std::function<bool(const Guild&)>& fits) const
{
    guild_search_information_struct found;
    for (const auto& [id, guild] : guilds)
        if (fits(guild)) found.search_list.push_back(Summary(guild));
    return found;
}

// Collects the player's guild and the requests that concern the player personally, in whichever
// guild they are. Applications by others to the player's guild aren't included; TellRequests sends
// those. Without a guild, everything but the requests is blank.
guild_information_struct GuildWorld::AsPlayerSees()
{
    guild_information_struct all;
    if (const Guild* own = GuildOf(self)) all = {Summary(*own).guild, own->members, {}, own->setting};
    for (const auto& [id, guild] : guilds)
        std::ranges::copy_if(guild.requests, std::back_inserter(all.request),
            [](const auto& request) { return request.accept_account_id == self; });
    return all;
}

void GuildWorld::TellRequests()
{
    if (const Guild* own = GuildOf(self)) world.area.Send(A2C_get_guild_request_all_data{{own->requests}});
}

} // namespace yondel
