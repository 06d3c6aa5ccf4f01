/*
 * Plays the server's side of a two-block field for the client: it completes the message that opens
 * the area, answers touches and stops, and sends what follows from them. The handlers registered
 * in the constructor change the shared state, above all `block`, `place`, `fogs`, `addressed` and
 * `regrowth`, and Describe writes the lasting part of it into the next area message. ChangeBlock
 * takes its data from `world.lastArea`, so an area must have been sent before a touch can lead
 * anywhere. What has to wait, such as turning to an NPC or regrowing materials, happens in Update.
 */
#include "testworld/field/area_world.h"

#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "protocol/social.h"
#include "testworld/field/away.h"
#include "testworld/field/objects_world.h"
#include "testworld/items/purse.h"
#include "testworld/memory.h"
#include "testworld/menus/rewards_world.h"

#include "engine/device_clock.h"

namespace yondel {

namespace {

const WorldPiece::Joins<AreaWorld> joins;

eventlocation_struct Location(
    std::uint32_t id, enum_event_type::type kind, vector3_struct place, vector3_struct size, std::int32_t argument = 0)
{
    return {.eventlocid = id,
        .type = enum_blockrect_type::rect,
        .position = {place.x, place.y, place.z},
        .scale = size,
        .active = kind != enum_event_type::wall,
        .locationtype = static_cast<std::uint32_t>(kind),
        .typeargs = {argument}};
}

constexpr std::int32_t barrier = 500000100, glitter = 100390010;
// Arrivals stand a few steps inside the block and look away from the exit they came by. The arch's
// exit lies at z = 38, so z = 30 keeps the player from touching it again at once and being sent
// back.
constexpr vector3_direction_struct beforeArch{.z = 30, .direction = 180}, northWest{-32, 0, 30, 135};

/// One location of each kind that the first block lacks, in all shapes.
std::vector<eventlocation_struct> FurtherLocations()
{
    using namespace enum_blockrect_type;
    using namespace enum_event_type;
    // The order of the rows matters, because the ids are counted from it. Every row starts active,
    // `wall2` too, unlike the wall that Location makes.
    const struct {
        enum_event_type::type kind;
        std::uint32_t shape;
        vector3_direction_struct place;
        vector3_struct size;
        std::vector<std::int32_t> arguments;
    } all[] = {
        {blockmove, lrect, {-38, 0, 30, 60}, {6, 10, 2}, {}},
        {areamove, pole, {-34, 0, 38, 45}, {1.5f, 10, 0}, {}},
        {storytag, crect, {14, 0, -34, 30}, {3, 4, 3}, {0}},
        {buffarea, circle, {6, 0, -8, 0}, {2, 8, 2}, {}},
        {battle, srect, {10, 0, -20, 30}, {3, 8, 3}, {}},
        {respawn, pop, {}, {}, {}},
        {warppost, circle, {-4, 0, -6, 200}, {1, 4, 1}, {}},
        {movestop, srect, {14, 0, -29, 0}, {4, 8, 1}, {}},
        {raid, pole, {-36, 0, 0, 0}, {2, 8, 2}, {}},
        {battlenpcrect, rect, {8, 0, 8, 20}, {4, 8, 4}, {}},
        {dummy_blockmove, crect, {43, 0, 0, 90}, {6, 10, 2}, {}},
        {wall2, lrect, {20, 0, -29, 15}, {4, 2, 0.5f}, {barrier}},
        {fishing_spawn, pole, {22, -0.3f, -6, 0}, {2, 2, 2}, {glitter}},
    };
    std::vector<eventlocation_struct> locations;
    // The first four rows get the ids 4 to 7 and so must match `path`, `post`, `offer` and
    // `stoneCircle` in the header; the other nine get 8 to 16. A new row belongs at the end, or
    // the touches handled in the constructor change their meaning.
    for (std::uint32_t id = AreaWorld::path; const auto& [kind, shape, place, size, arguments] : all)
        locations.push_back({id++, shape, place, size, true, static_cast<std::uint32_t>(kind), arguments});
    return locations;
}

constexpr float reach = 3; // how close to a monster a battle may begin at once

} // namespace

AreaWorld::AreaWorld(TestWorld& in) : WorldPiece(in)
{
    const auto fadeIn = [this](const auto&) { world.area.Send(A2C_screen_fade_in{}); };
    world.On<C2A_end_area_initialize>(fadeIn);
    world.On<C2A_end_block_change>(fadeIn);
    // Exit and path change the block within the running area, whereas the post has the whole area
    // sent anew, which also passes through Describe. As `path` exists in the second block only,
    // ChangeBlock leads from there to the first.
    world.On<C2A_block_recttouch>([this](const auto& touch) {
        if (touch.rectid == exit) ChangeBlock(beforeArch);
        if (touch.rectid == path) ChangeBlock(northWest);
        // The assignment inside the condition flips the state first, so the first touch after an
        // area message sends 1, the next one 0.
        if (touch.rectid == stoneCircle)
            world.area.Send(A2C_change_special_weather{(isSpecialWeather = !isSpecialWeather) ? 1u : 0u});
        if (touch.rectid == post) {
            GoTo(1);
            world.SendArea();
        }
        if (touch.rectid == gatheringPoint) Gather();
    });
    world.On<C2A_request_gametime>(
        [this](const auto&) { world.area.Send(A2C_response_gametime{world.lastArea.gamecalender}); });
    world.On<C2A_request_move_stop>([this](const auto& stop) {
        // Object 1 is the player. Stops in a mode's area are ignored, since their coordinates
        // would be wrong in the field to which the player returns.
        if (stop.objectid != 1 || world.Piece<Away>().Area() != 0) return;
        const vector3_direction_struct quiet = AwayFromMonsters(stop.position);
        // The shifted place can lie beside a second monster. Then the earlier `place` is kept, so
        // a returning player doesn't begin within reach of a battle.
        if (!MonsterBeside(quiet)) place = quiet;
    });
    world.On<C2A_block_objecttouch>([this](const auto& touch) { addressed = touch.toobjectid; });
    // The player has come to gather a material, or to fight the monsters that leave it.
    world.On<C2A_request_automove>([this](const auto& request) {
        if (world.Piece<Away>().Area() != 0) return; // the client asks again back in the field
        if (request.rect_id == gatheringPoint)
            world.area.Send(A2C_show_moveguide{true, gatheringPlace});
        else
            world.area.Send(A2C_show_moveguide_objectid{true, world.Piece<ObjectsWorld>().PresentMonster()});
    });
    world.On<C2A_request_update_mapfog>([this](const auto& request) {
        // The reported bits replace the stored ones. Describe and ChangeBlock send them back, so
        // cleared cells stay clear when the player returns to a block.
        fogs[request.blockid] = request.fogclear;
        world.area.Send(A2C_response_update_mapfog{});
    });
}

void AreaWorld::Describe(A2C_area_initialize& start)
{
    // The message below describes the materials as active, so a regrowth still pending from the
    // last area would have nothing left to do.
    regrowth.reset();
    isSpecialWeather = false;
    // The second block has to be added before the loop, which gives both blocks their fog and
    // common locations, and before the use of `back()`, which must find this block.
    start.areas.blocks.push_back({.blockid = 2, .background = {.mapcode = 2000102}});
    for (block_data_struct& one : start.areas.blocks) {
        // A block without an entry gets one with 0, which means that none of its cells is clear.
        one.fog = fogs[one.blockid];
        one.eventlocations.push_back(Location(exit, enum_event_type::blockmove, {0, 0, 38}, {8, 20, 2}));
        one.eventlocations.push_back(Location(wall, enum_event_type::wall, {0, 0, -11}, {8, 2, 0.5f}, barrier));
        one.eventlocations.push_back(
            Location(gatheringPoint, enum_event_type::material, gatheringPlace, {2, 2, 2}, glitter));
    }
    std::ranges::copy(FurtherLocations(), std::back_inserter(start.areas.blocks.back().eventlocations));
    auto& at = start.self.displayinfo.blockobject.baseinformatin.position;
    at.blockid = block;
    // `servertime` comes in as the present and goes out as the start of the game's day. With
    // `hour` = 12, the day began 12 * 60 = 720 game minutes ago, each `minuterate` long, so the
    // client's clock shows noon.
    const std::uint64_t now = start.gamecalender.servertime - hour * 60 * start.gamecalender.minuterate;
    // With `goesOn`, a dawn once set is kept, so the clock runs on across areas and `hour` counts
    // only the first time. 0 means that no dawn has been set yet.
    if (!goesOn || dawn == 0) dawn = now;
    start.gamecalender.servertime = dawn;
    if (goesOn) at.position = place;
}

void AreaWorld::OnEnter()
{
    constexpr std::uint64_t clientSettings = 3, hasSeenNewOptions = 40;
    world.area.Send(
        A2C_request_flag{.flagcategory = clientSettings, .flags = {{.index = hasSeenNewOptions, .value = 1}}});
}

void AreaWorld::Keep(Memory& memory)
{
    // Without `goesOn` nothing is kept, so no run inherits the place or the fog of an earlier one.
    if (goesOn) memory.Keep("place", block, place, dawn, fogs);
}

// Puts the player 1.8 in front of the NPC, face to face. An NPC at z = 5 with direction 180 gets
// the player at z = 3.2 with direction (180 + 180) % 360 = 0. An id that belongs to no NPC in the
// block changes nothing.
void AreaWorld::FaceNpc(std::uint32_t id)
{
    constexpr float distance = 1.8f;
    for (const blockobject_struct& object : world.lastArea.areas.blocks.at(block - 1).blockobjects) {
        const baseinformation_struct& npc = object.baseinformatin;
        if (npc.objectid != id || npc.type != enum_baseobject_type::npccharacter) continue;
        const vector3_direction_struct& at = npc.position.position;
        const Vec3 ahead = DirectionOfYaw(static_cast<float>(at.direction)) * distance;
        place = {at.x + ahead.x, at.y, at.z + ahead.z, (at.direction + 180) % 360};
        world.area.Send(A2C_block_move_stop{{{1, place}}});
    }
}

// Returns the first monster in the list that is nearer than `reach` on the ground, not necessarily
// the nearest one; height doesn't count. Null means that the place is quiet.
const baseinformation_struct* AreaWorld::MonsterBeside(const vector3_direction_struct& at) const
{
    for (const blockobject_struct& object : world.lastArea.areas.blocks.at(block - 1).blockobjects) {
        const baseinformation_struct& one = object.baseinformatin;
        if (one.type == enum_baseobject_type::monstercharacter &&
            std::hypot(one.position.position.x - at.x, one.position.position.z - at.z) < reach)
            return &one;
    }
    return nullptr;
}

// Goes from the monster towards the player's previous stop and ends 1.1 * reach = 3.3 away from
// the monster. With the monster at x = 0, the previous stop at x = 10 and `at` at x = 1, the share
// is 3.3 / 10 = 0.33 and the result x = 3.3. The tenth on top keeps the result outside
// MonsterBeside's strict limit.
vector3_direction_struct AreaWorld::AwayFromMonsters(vector3_direction_struct at) const
{
    const baseinformation_struct* monster = MonsterBeside(at);
    if (!monster) return at;
    const auto& from = monster->position.position;
    const float way = std::hypot(place.x - from.x, place.z - from.z);
    // If the previous stop was on the monster itself, there is no direction to go. The share 0
    // then returns the monster's own place, which the caller rejects through MonsterBeside.
    const float share = way > 0 ? 1.1f * reach / way : 0;
    at.x = from.x + (place.x - from.x) * share;
    at.z = from.z + (place.z - from.z) * share;
    return at;
}

void AreaWorld::Gather()
{
    constexpr std::uint32_t count = 3;
    constexpr TimeSpan growth{60'000};
    // A set `regrowth` means that the materials are already taken, so a repeated touch gives
    // nothing.
    if (regrowth) return;
    regrowth = DeviceNow() + growth;
    for (const HabitatData& material : Master().PartialData->HabitatTable) {
        if (!GrowsHere(material)) continue;
        world.Piece<Purse>().Give(material.code, count);
        world.Piece<RewardsWorld>().OnGather(material.code, count);
        world.area.Send(A2C_get_field_material{gatheringPoint, material.code, {.basevalue = count}});
    }
    // The location goes inactive even if no material matched; Update activates it again when the
    // time is up.
    world.area.Send(A2C_block_eventlocation_active{{{gatheringPoint, false}}});
}

// `rectid` and `blockcode` belong together by index, so the material grows here if one such pair
// names both the gathering point and the present block of the present area.
bool AreaWorld::GrowsHere(const HabitatData& material) const
{
    for (std::size_t i = 0; i < material.rectid.size(); ++i) {
        const BlockData& place = OrEmpty(Find(Master().BlockTable, material.blockcode[i]));
        if (material.rectid[i] == gatheringPoint && place.areaCode == world.lastArea.areas.code &&
            place.blockId == block)
            return true;
    }
    return false;
}

void AreaWorld::Update()
{
    // after the answer to the touch, because a talk that begins stops the player
    const std::uint32_t npc = std::exchange(addressed, 0);
    if (npc != 0 && world.Piece<Away>().Area() == 0) FaceNpc(npc);
    if (!regrowth || DeviceNow() < *regrowth) return;
    regrowth.reset();
    world.area.Send(A2C_block_eventlocation_active{{{gatheringPoint, true}}});
}

void AreaWorld::ChangeBlock(vector3_direction_struct arrival)
{
    // The block data sent below show the materials as grown, so the timer of the block left behind
    // must not run on.
    regrowth.reset();
    block = block == 1 ? 2 : 1;
    place = arrival;
    // Both parts are copies from the last area message, so what has changed since then, the fog
    // and the player's position, is written over them before sending.
    A2C_block_change change{.blockdata = world.lastArea.areas.blocks.at(block - 1), .self = world.lastArea.self};
    change.blockdata.fog = fogs[block];
    auto& at = change.self.displayinfo.blockobject.baseinformatin.position;
    at.blockid = block;
    at.position = place;
    world.area.Send(change);
}

} // namespace yondel
