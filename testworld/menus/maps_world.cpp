/*
 * Plays the server's part for warp points, favourite points, map fog and the bonus for a real
 * place. The constructor registers a handler for each message type, and the handlers share a few
 * members: the opened points, the favourites and three flags. Requests that ask for something get
 * a reply through world.area, while changes to the favourites are stored silently and show in the
 * next list. Describe builds the area from the same flags, so a warp or a claimed reward changes
 * what the player finds there.
 */
#include "testworld/menus/maps_world.h"

#include "protocol/field.h"
#include "protocol/items.h"
#include "testworld/field/area_world.h"
#include "testworld/field/away.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/test_world.h"

namespace yondel {
namespace {

const WorldPiece::Joins<MapsWorld> joins;

constexpr std::uint32_t postCode = 43, manaCost = 10;
constexpr std::uint64_t leaf = 2000540012;

} // namespace

MapsWorld::MapsWorld(TestWorld& in) : WorldPiece(in)
{
    AnswerWarps();
    AnswerFavorites();
    AnswerFogs();
    AnswerGps();
}

void MapsWorld::Describe(A2C_area_initialize& start)
{
    // At the coast the area's code is all that changes. Returning here keeps the fog flag and the
    // warp post out of that area.
    if (isAtCoast) {
        start.areas.code = coastArea;
        return;
    }
    // The blocks must have been filled in before this call, because front() needs at least one.
    block_data_struct& block = start.areas.blocks.front();
    block.fog_received_reward = hasFogReward;
    blockobject_struct object{.state = enum_blockobjectstate_type::normal};
    object.baseinformatin = {.objectid = post, .type = enum_baseobject_type::npccharacter, .scale = {1, 1, 1}};
    // not behind a player who is fishing at the pond
    object.baseinformatin.position = {start.areas.areaid, block.blockid, {7, 0, -11}};
    object.baseinformatin.code = postCode;
    // The object carries two codes: post is the id that a touch is matched against, and pond is
    // the warp point it stands for.
    object.blocknpctableindex = pond;
    object.tapmode = 1;
    block.blockobjects.push_back(object);
}

// isAtCoast isn't among the kept values, so a new MapsWorld begins with it false.
void MapsWorld::Keep(Memory& memory) { memory.Keep("maps", opened, favorites, hasFogReward, hasGpsBonus); }

void MapsWorld::AnswerWarps()
{
    world.On<C2A_request_areamove_candidate_list>([this](const auto&) {
        A2C_response_areamove_candidate_list reply;
        // A std::set lists its points in ascending order: 1, 2, 4301 and 4303 at first, with 4302
        // before the last once the pond is open.
        for (const std::uint32_t point : opened) reply.candidatelist.push_back({point, manaCost});
        world.area.Send(reply);
    });
    world.On<C2A_block_objecttouch>([this](const auto& touch) {
        // insert() tells whether pond was new, so a second touch neither opens the post again nor
        // counts as another deed.
        if (touch.toobjectid != post || !opened.insert(pond).second) return;
        world.area.Send(A2C_open_warppost{pond, manaCost});
        world.Piece<RewardsWorld>().OnDeed(RewardsWorld::pondFound);
    });
    world.On<C2A_request_areamove>([this](const auto& request) {
        if (!opened.contains(request.code)) return world.area.Send(A2C_response_areamove{.result = 1});
        // Set before the move, so that Describe sees the new place. Code 4301 gives the coast and
        // GoTo(2), 4303 the coast and GoTo(1), 2 the meadow and GoTo(2).
        isAtCoast = request.code == coast || request.code == fair;
        world.Piece<AreaWorld>().GoTo(request.code == mistyMeadow || request.code == coast ? 2 : 1);
        world.Piece<Away>().Return();
    });
}

void MapsWorld::AnswerFavorites()
{
    world.On<C2A_request_warppost_favorite>([this](const auto&) {
        A2C_response_warppost_favorite reply;
        // The order number is the position in the vector, counted afresh for each reply.
        for (std::uint32_t order = 0; const std::uint32_t point : favorites) reply.favorite.push_back({point, order++});
        world.area.Send(reply);
    });
    world.On<C2A_warppost_favorite_entry>([this](const auto& request) { favorites.push_back(request.warppost_code); });
    world.On<C2A_warppost_favorite_remove>(
        [this](const auto& request) { std::erase(favorites, request.warppost_code); });
    world.On<C2A_warppost_favorite_change_order_num>([this](const auto& request) {
        const auto [point, order] = std::pair(request.favorite.warppost_code, request.favorite.order_num);
        const auto found = std::ranges::find(favorites, point);
        // Two favourites trade places and the rest stay: moving 4301 to order 0 in {1, 2, 4301}
        // gives {4301, 2, 1}. An unknown point or an order past the end changes nothing.
        if (found != favorites.end() && order < favorites.size()) std::swap(*found, favorites[order]);
    });
}

void MapsWorld::AnswerFogs()
{
    world.On<C2A_request_get_region_mapfog>([this](const auto& request) {
        A2C_response_get_region_mapfog reply{.map_region_code = request.map_region_code};
        if (request.map_region_code == 1) reply.mapfogs = {{1, world.Piece<AreaWorld>().fogs[1], hasFogReward}};
        world.area.Send(reply);
    });
    world.On<C2A_request_get_reward_mapfog>([this](const auto& request) {
        A2C_response_get_reward_mapfog reply{.area_code = request.area_code, .blockid = request.blockid};
        // exchange() returns the old flag while setting it, so the first request gets the leaves
        // and later ones get the error.
        if (std::exchange(hasFogReward, true)) {
            reply.result = enum_result_state::error_invalid;
        } else {
            reply.items = {{.itemcode = leaf, .count = 3}};
            world.Piece<Purse>().Give(leaf, 3);
        }
        world.area.Send(reply);
    });
}

void MapsWorld::AnswerGps()
{
    static constexpr std::uint32_t oldOak = 1, harbour = 2;
    world.On<C2A_request_gps_give_list>([this](const auto&) {
        A2C_response_gps_give_list reply{.give_list = {harbour}};
        if (hasGpsBonus) reply.give_list.push_back(oldOak);
        world.area.Send(reply);
    });
    world.On<C2A_request_gps_get_bonus>([this](const auto& request) {
        A2C_response_gps_get_bonus reply;
        // The place is checked first, so a request from elsewhere doesn't use up the bonus.
        // Latitude 10.55 is near enough, 10.7 is not.
        if (std::abs(request.latitude - 10.5f) > 0.1f || std::abs(request.longitude - 20.5f) > 0.1f)
            reply.result = enum_result_state::error_gps_not_found;
        else if (std::exchange(hasGpsBonus, true))
            reply = {.result = enum_result_state::error_gps_gave_bonus, .gave_list = {oldOak}};
        else
            reply.give_list = {oldOak};
        world.area.Send(reply);
    });
}

} // namespace yondel
