/*
 * Plays the server's side of fishing, from the cast to the reward, and answers requests for
 * records and rankings. A cast with bait sets the time of a bite; Update turns a due bite into a
 * call to pull and sets the time of the escape. A pull before then lands or loses the fish, and
 * without one Update reports a timeout. The number of catches alone decides the next fish and its
 * size, so tests can rely on exact values.
 */
#include "testworld/modes/fishing_world.h"

#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"
#include "testworld/test_world.h"

#include "engine/device_clock.h"

namespace yondel {
namespace {

const WorldPiece::Joins<FishingWorld> joins;

constexpr std::uint64_t expPerCatch = 25;

} // namespace

FishingWorld::FishingWorld(TestWorld& in) : WorldPiece(in)
{
    world.On<C2A_request_fishing_start>([this](const auto& cast) {
        const bool hasBait = world.Piece<Purse>().Take({{cast.feedcode, 1}});
        const std::uint32_t result = hasBait ? 0 : enum_result_state::error_fishing_not_enough_cost;
        world.area.Send(A2C_response_fishing_start{result, cast.lodcode, cast.feedcode, cast.target, 1});
        // Without bait the client gets an error and no bite is planned.
        if (hasBait) bite = DeviceNow() + TimeSpan{3000};
    });
    world.On<C2A_response_fishing_rodaction_start>([this](const auto& pull) {
        // Clearing the deadline while testing it lets one pull count per bite; a pull without a
        // bite, or after the timeout, is ignored.
        if (!std::exchange(escape, std::nullopt)) return;
        if (pull.gauge >= 30 && pull.gauge <= 85) return Land();
        world.area.Send(A2C_fishing_result{.result = enum_result_state::error_fishing_fail});
    });
    world.On<C2A_request_fishing_cancel>([this](const auto&) {
        bite = escape = std::nullopt;
        world.area.Send(A2C_response_fishing_cancel{});
    });
    world.On<C2A_request_fishing_record>([this](const auto&) {
        A2C_response_fishing_record answer{.arearecords = {{.fish_area_code = 1}}};
        for (const auto& [kind, fish] : largest) {
            answer.records.push_back({kind, fish.fish_size >= 40 ? 2u : 1u, fish});
            // Kind 1 sets bit 40, kind 2 bit 41 and kind 3 bit 42.
            answer.arearecords[0].history |= 1ull << (39 + kind);
        }
        world.area.Send(answer);
    });
    // The client knows from its request which ranking it gets: neither answer names it.
    world.On<C2A_request_fishing_season_ranking>([this](const auto&) {
        fishing_fish_struct best;
        for (const auto& [kind, fish] : largest)
            if (fish.fish_size > best.fish_size) best = fish;
        world.area.Send(A2C_response_fishing_season_ranking{.self = {.fish = best}, .ranking = Ranking(best)});
    });
    world.On<C2A_request_fishing_record_ranking>([this](const auto& request) {
        if (const auto own = largest.find(static_cast<std::uint32_t>(request.fishbasecode)); own != largest.end())
            world.area.Send(A2C_response_fishing_record_ranking{.ranking = Ranking(own->second)});
    });
}

std::vector<fish_ranking_struct> FishingWorld::Ranking(const fishing_fish_struct& own) const
{
    // A fish code of 0 means that nothing has been caught. The rival then gets fish 101 and stands
    // alone in the ranking.
    const std::uint64_t code = own.fish_code != 0 ? own.fish_code : 101;
    std::vector<fish_ranking_struct> ranking{{1, "Old Tamsin", {.fish_code = code, .fish_size = own.fish_size + 20}}};
    if (own.fish_code != 0) ranking.push_back({2, world.Visitor().name, own});
    return ranking;
}

void FishingWorld::Describe(A2C_area_initialize& start)
{
    if (!isOpen) return;
    const auto add = [&](std::uint32_t id, enum_event_type::type kind, vector3_direction_struct at,
                         vector3_struct size) {
        // Needs at least one block in the area's description.
        start.areas.blocks.front().eventlocations.push_back({.eventlocid = id,
            .type = enum_blockrect_type::rect,
            .position = at,
            .scale = size,
            .active = true,
            .locationtype = static_cast<std::uint32_t>(kind)});
    };
    add(631, enum_event_type::fishing_spot, {shore.x, shore.y, shore.z}, {5, 6, 8});
    add(632, enum_event_type::fishing_tap, {22, -0.35f, -6}, {13, 0.1f, 13});
}

void FishingWorld::OnEnter()
{
    if (!isOpen) return;
    TellFlags();
    Purse& purse = world.Piece<Purse>();
    // The rod marks a player who has been equipped before, so entering again doesn't refill the
    // worms.
    if (purse.Count(rod) != 0) return;
    purse.Set(rod, 1);
    purse.Set(longRod, 1);
    purse.Set(worm, 20);
}

void FishingWorld::TellFlags()
{
    constexpr std::uint64_t story = 1, mayFish = 63, exp = 64;
    A2C_request_flag flags{.flagcategory = story, .flags = {{.index = mayFish, .value = 1}, {.index = exp}}};
    // Must agree with the experience in the latest result: 2 catches give 50.
    flags.flags[1].value = static_cast<decltype(flags.flags[1].value)>(catches * expPerCatch);
    world.area.Send(flags);
}

void FishingWorld::Update()
{
    if (bite && DeviceNow() >= *bite) {
        bite.reset();
        // The deadline is 3000 later than the end time sent to the client, so a pull made at the
        // last moment still counts.
        escape = DeviceNow() + TimeSpan{11'000};
        world.area.Send(A2C_request_fishing_rodaction_start{
            .hitspotid = 1, .phase = 1, .endtime = 8000, .gaugecode = 1, .lasthp = 100});
    }
    if (escape && DeviceNow() >= *escape) {
        escape.reset();
        world.area.Send(A2C_fishing_result{.result = enum_result_state::error_fishing_timeout});
    }
}

void FishingWorld::Keep(Memory& memory) { memory.Keep("fishing", largest, catches); }

void FishingWorld::Land()
{
    world.Piece<RewardsWorld>().OnDeed(RewardsWorld::firstFish);
    // Catches 0, 1, 2 and 3 give kinds 1, 2, 3 and 1, with sizes 31.5, 35.5, 39.5 and 43.5.
    const std::uint32_t kind = catches % 3 + 1;
    const float size = 31.5f + 4 * static_cast<float>(catches);
    const fishing_fish_struct fish{
        .fish_code = kind * 100 + 1, .fish_size = size, .fish_weight = size / 50, .spotid = 1};
    // Sizes grow with every catch, so the new fish can replace the record without a comparison.
    // For a kind not caught before, the map supplies an empty fish, whose code 0 earns the
    // achievement for a first catch.
    A2C_fishing_result result{.new_fish = fish,
        .old_fish = std::exchange(largest[kind], fish),
        .reward = {{worm, 2}, {worm, 3}},
        .before_exp = catches * expPerCatch,
        .after_exp = (catches + 1) * expPerCatch};
    if (result.old_fish.fish_code == 0) result.avchievements = {kind * 10 + 1};
    // Follows the result, which needs the old count for its experience, and precedes TellFlags,
    // which needs the new one.
    ++catches;
    // The sum of the two rewards in the result, 2 + 3.
    world.Piece<Purse>().Give(worm, 5);
    TellFlags();
    world.area.Send(result);
}

} // namespace yondel
