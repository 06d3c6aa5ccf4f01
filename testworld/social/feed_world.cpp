/*
 * Keeps the player's feeds and plays the server's side of them. Add, Remove and EndAt change the
 * list and send the client the same change at once, so both sides stay alike; Track and
 * RemoveQuest are built on them. Category and type are part of a feed's id, and the code reads
 * them back from there instead of storing them again.
 */
#include "testworld/social/feed_world.h"

#include "core/settings/game_settings_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "protocol/field.h"
#include "testworld/clock.h"
#include "testworld/memory.h"
#include "testworld/social/guild_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<FeedWorld> joins;

using Type = enum_feed_type::type;

// Relies on the order of the enum's values, as it compares ranges. The main quest is named
// separately because the first range doesn't have to include it. A type outside the ranges counts
// as information.
enum_feed_category::type CategoryOf(Type type)
{
    if (type <= Type::active_daily || type == Type::active_main) return enum_feed_category::active;
    if (type >= Type::strength_yondel_facility && type <= Type::educate_character) return enum_feed_category::timer;
    const bool isSupport = type >= Type::support_strength_yondel_facility && type <= Type::support_educate_character;
    return isSupport ? enum_feed_category::support : enum_feed_category::information;
}

} // namespace

FeedWorld::FeedWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_feed_info>([this](const auto&) { world.area.Send(A2C_send_feed_info{feeds}); });
    world.On<C2A_select_feed>([this](const auto& request) {
        if (request.update_status == enum_feed_status::deleted) Remove(request.feed_id);
    });
    // The exchange empties the list while sending it, so help is told of once and a second request
    // gets an empty list.
    world.On<C2A_request_support_history>(
        [this](const auto&) { world.area.Send(A2C_response_support_history{std::exchange(helpReceived, {})}); });
    world.On<C2A_support>([this](const auto&) {
        // Loops over a copy, because Remove erases from feeds. The player's help count and the
        // guild reward go up once for each support feed; without a member entry only the count is
        // skipped.
        for (const feed_struct& feed : std::vector(feeds)) {
            if (DataUtility::FeedIdToCategory(feed.feed_base.id) != enum_feed_category::support) continue;
            Remove(feed.feed_base.id);
            GuildWorld& guilds = world.Piece<GuildWorld>();
            if (auto* helper = guilds.Member(GuildWorld::self)) ++helper->help_count;
            guilds.Reward(GameSettingsHelper::GuildHelpContribute);
        }
    });
}

/// Sets the flags of a player who is far enough for the feeds of missions and for the banner of the news.
void FeedWorld::OnEnter()
{
    constexpr std::uint64_t clientSettings = 3, news = 53, menuItems = 4, missions = 40, dailies = 41;
    world.area.Send(A2C_request_flag{.flagcategory = clientSettings, .flags = {{.index = news, .value = 1}}});
    world.area.Send(A2C_request_flag{
        .flagcategory = menuItems, .flags = {{.index = missions, .value = 1}, {.index = dailies, .value = 1}}});
}

// The last serial is kept along with the feeds, so ids made after loading don't repeat those of
// the loaded feeds.
void FeedWorld::Keep(Memory& memory) { memory.Keep("feeds", feeds, lastSerial); }

std::uint32_t FeedWorld::Add(Type type, feed_struct feed)
{
    // Overwrites whatever id and status the caller passed. The serial is raised before it is used,
    // so the first feed gets 1.
    feed.feed_base = {DataUtility::GenerateFeedId(CategoryOf(type), type, ++lastSerial), enum_feed_status::running};
    feeds.push_back(feed);
    world.area.Send(A2C_update_feed{.create_feeds = {feed}});
    return feed.feed_base.id;
}

void FeedWorld::Remove(std::uint32_t feedId)
{
    // The client is told only if something was erased, so an unknown id or a second removal sends
    // nothing.
    if (std::erase_if(feeds, [feedId](const feed_struct& feed) { return feed.feed_base.id == feedId; }) > 0)
        world.area.Send(A2C_update_feed{.update_feeds = {{.feed_base = {feedId, enum_feed_status::deleted}}}});
}

void FeedWorld::EndAt(std::uint32_t feedId, std::uint64_t time)
{
    for (feed_struct& feed : feeds) {
        if (feed.feed_base.id != feedId) continue;
        feed.expired_at = time;
        world.area.Send(A2C_update_feed{.update_feeds = {feed}});
    }
}

void FeedWorld::Track(Type type, std::uint32_t questCode)
{
    // Copies the list for the same reason as the support handler. With quest 5 tracked,
    // Track(type, 7) sends the removal of the old feed first and then the new one.
    for (const feed_struct& feed : std::vector(feeds))
        if (static_cast<Type>(DataUtility::FeedIdToType(feed.feed_base.id)) == type) Remove(feed.feed_base.id);
    if (questCode != 0) Add(type, {.code = questCode});
}

void FeedWorld::RemoveQuest(std::uint32_t questCode)
{
    // The category is checked as well because other feeds use the code for other things, such as a
    // facility, and must not be removed by an equal number.
    for (const feed_struct& feed : std::vector(feeds))
        if (DataUtility::FeedIdToCategory(feed.feed_base.id) == enum_feed_category::active && feed.code == questCode)
            Remove(feed.feed_base.id);
}

} // namespace yondel
