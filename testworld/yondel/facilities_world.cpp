/*
 * Plays the server's part for the yondel's facilities, their figures and the exterior presets.
 * What the player owns lies in the purse, and where it stands lies in the list of installed
 * facilities; the two are matched by serial, and an owned facility without an entry is in the
 * warehouse. On entering, the list is copied into the client's start data, and later changes reach
 * the client as updates sent from the handlers. The refusal is read when a request arrives, so a
 * test can switch it at any moment.
 */
#include "testworld/yondel/facilities_world.h"

#include "masterdata/helpers/yondel_table_helper.h"
#include "protocol/battle.h"
#include "protocol/quests.h"
#include "testworld/clock.h"
#include "testworld/items/anima_accessories_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/purse.h"
#include "testworld/items/skills_world.h"
#include "testworld/items/smithing_world.h"
#include "testworld/memory.h"
#include "testworld/yondel/parts_world.h"

namespace yondel {

namespace {

using World = FacilitiesWorld;

// Derives the code from the last two digits of the serial: 4602 gives 22'000'460'001 + 2 * 100 =
// 22'000'460'201. Serials that share these digits would get the same code.
item_struct ItemOf(std::uint32_t serial)
{
    constexpr std::uint64_t codes = 22'000'460'001;
    return {.serial = serial, .itemcode = codes + serial % 100 * 100, .count = 1};
}

// The storehouse and the treasury are put here but not installed by the constructor, which is what
// places them in the warehouse.
const Purse::Stock stock([](Purse& purse) {
    for (const std::uint32_t serial :
        {World::digging, World::storehouse, World::musicRoom, World::treasury, World::mapTable, World::drillYard})
        purse.Put(ItemOf(serial));
    // This code doesn't follow the rule of ItemOf, so it is spelled out.
    purse.Put(item_struct{.serial = World::rainBarrel, .itemcode = 22'000'610'401, .count = 1});
});

const WorldPiece::Joins<FacilitiesWorld> joins;

} // namespace

World::FacilitiesWorld(TestWorld& in)
    : WorldPiece(in),
      installed{{.serial = digging, .grid = {1, 3, 2, 0}, .time = Now()}, {.serial = musicRoom, .grid = {1, 4, 0, 0}},
          {.serial = mapTable, .grid = {1, 5, 3, 0}}, {.serial = SampleEquipment::runeTable, .grid = {1, 0, 0, 0}},
          {.serial = SampleEquipment::trainingForge, .grid = {1, 1, 0, 0}}},
      presets{{.slot = 1, .description = "Preset 1"}, {.slot = 2, .description = "Preset 2"},
          {.slot = 3, .description = "Preset 3"}}
{
    // Each sample facility gets the next x from 0 upwards, in row 3 of the second floor; the
    // following loop fills row 2 in the same way.
    for (std::uint32_t x = 0; const std::uint32_t serial : SampleSmithing::facilities)
        installed.push_back({.serial = serial, .grid = {2, x++, 3, 0}});
    for (std::uint32_t x = 0; const std::uint32_t serial : SampleAnima::facilities)
        installed.push_back({.serial = serial, .grid = {2, x++, 2, 0}});
    world.On<C2A_request_set_yondel_facility>([this](const auto& request) { Set(request.facilities); });
    world.On<C2A_request_receive_facility_bounty>([this](const auto& request) { Collect(request.serial); });
    AnswerFigures();
    AnswerPresets();
    installed.push_back({.serial = PartsWorld::forge, .grid = {2, 0, 0, 0}});
    installed.push_back({.serial = SampleSkills::study, .grid = {2, 5, 0, 0}});
    installed.push_back({.serial = drillYard, .grid = {2, 3, 0, 0}});
    installed.push_back({.serial = rainBarrel, .grid = {2, 4, 0, 0}});
}

void World::Describe(A2C_area_initialize& start) { start.self.yondelinfo.facilities = installed; }

// The refusal is left out, as it is a switch for tests and not part of the player's state.
void World::Keep(Memory& memory) { memory.Keep("facilities", installed, presets, favourites, presents); }

void World::Set(const std::vector<setting_yondel_facility_struct>& settings)
{
    // The answer goes out first, with the settings repeated. When it refuses, nothing is changed
    // and no update follows.
    world.area.Send(A2C_response_set_yondel_facility{refusal, settings});
    if (refusal != 0) return;
    for (const setting_yondel_facility_struct& setting : settings) {
        // A facility that already stands only gets a new place. Its time stays, so moving a gold
        // mine doesn't lose what it has yielded so far; a new one starts from now.
        const auto standing = std::ranges::find(installed, setting.serial, &yondel_facility_struct::serial);
        if (standing == installed.end())
            installed.push_back({.serial = setting.serial, .grid = setting.grid, .time = Now()});
        else
            standing->grid = setting.grid;
        // Runs after the place was set, so a serial that wasn't installed is added and removed
        // again, which leaves the list as it was.
        if (setting.attach == 0)
            std::erase_if(installed, [&](const auto& one) { return one.serial == setting.serial; });
    }
    // The copy of the player in the last area is brought up to date as well, because tests and
    // later updates read it.
    field_self_playerinformation_struct& self = world.lastArea.self;
    self.yondelinfo.facilities = installed;
    world.area.Send(A2C_update_self_yondel{self.displayinfo.blockobject.baseinformatin.objectid, self.yondelinfo});
}

void World::Collect(const std::vector<std::uint32_t>& serials)
{
    Purse& purse = world.Piece<Purse>();
    // Goes through the owned items rather than the requested serials. A serial that isn't owned,
    // isn't installed or yields no gold is thus passed over silently, and one named twice is
    // credited once.
    for (const item_struct& item : purse.Owned().another.items) {
        const YondelFacilityData& data = OrEmpty(YondelFacilityTableHelper::GetItem(item.itemcode));
        const auto mine = std::ranges::find(installed, item.serial, &yondel_facility_struct::serial);
        if (data.effectType != enum_yondelfacility_effect_type::gold_digging_expansion || mine == installed.end() ||
            std::ranges::count(serials, item.serial) == 0)
            continue;
        // Copied before the time is reset, since both the elapsed time and the update need the old
        // record.
        const yondel_facility_struct before = *mine;
        mine->time = Now();
        // Times are in milliseconds and the effect time in seconds. With a value of 10 per 60
        // seconds, 90'000 elapsed give 900'000 / 60'000 = 15; dividing first would lose the half
        // period and give 10.
        const std::uint64_t gold = (mine->time - before.time) * data.effectValue / (data.effectTime * 1000);
        // The limit is applied in 64 bits, before the amount is narrowed for the purse.
        purse.Give(Purse::gold, static_cast<std::uint32_t>(std::min<std::uint64_t>(gold, data.effectStackLimit)));
        world.area.Send(A2C_update_yondel_facility{{{*mine, before}}});
    }
}

void World::Own(std::uint32_t serial, std::optional<yondl_facility_grid_struct> grid)
{
    world.Piece<Purse>().Put(ItemOf(serial));
    // Appends without looking for an existing entry, so give a serial a place only once. Its yield
    // counts from now.
    if (grid) installed.push_back({.serial = serial, .grid = *grid, .time = Now()});
}

void World::Occupy(std::uint32_t serial, std::uint32_t character)
{
    for (yondel_facility_struct& facility : installed) {
        if (facility.serial != serial) continue;
        // The client is sent the new and the old record as a pair, so the old one is copied first.
        // For a serial that isn't installed nothing is sent.
        const yondel_facility_struct before = facility;
        facility.jointserial = character;
        world.area.Send(A2C_update_yondel_facility{{{facility, before}}});
    }
}

void World::AnswerFigures()
{
    world.On<C2A_request_acquired_dramabonus_characters>(
        [this](const auto&) { world.area.Send(A2C_response_acquired_dramabonus_characters{}); });
    world.On<C2A_request_get_herotap_available>(
        [this](const auto&) { world.area.Send(A2C_response_get_herotap_available{}); });
    world.On<C2A_request_get_herotap_favorite>(
        [this](const auto&) { world.area.Send(A2C_response_get_herotap_favorite{favourites}); });
    world.On<C2A_request_herotap_regist_favorite>([this](const auto& request) {
        // The request carries the whole selection, which replaces the former one.
        favourites = request.basecodes;
        world.area.Send(A2C_response_herotap_regist_favorite{});
    });
    world.On<C2A_request_monster_favorability>(
        [this](const auto&) { world.area.Send(A2C_response_monster_favorability{}); });
    world.On<C2A_request_monster_favorability_up>([this](const auto& request) {
        // The base code is the character's code without its last two digits, as 12'345 becomes
        // 123. For a beast that the purse doesn't know, no answer is sent.
        if (const auto beast = world.Piece<Purse>().Character(request.monsterserialcode))
            world.area.Send(A2C_response_monster_favorability_up{{.basecode = beast->code / 100, .favorability = 1}});
    });
    world.On<C2A_request_beastfloor_get_monster_present>([this](const auto& request) {
        const stack_item_struct present{Purse::crystal, 20};
        // The present goes into the purse before the answer. The count is raised first, so the
        // first present is reported as 1.
        world.Piece<Purse>().Give(present.itemcode, present.count);
        world.area.Send(
            A2C_response_beastfloor_get_monster_present{0, request.monsterserialcode, ++presents, {present}});
    });
}

void World::AnswerPresets()
{
    world.On<C2A_request_get_yondel_exterior>(
        [this](const auto&) { world.area.Send(A2C_response_get_yondel_exterior{presets}); });
    world.On<C2A_request_set_yondel_exterior>([this](const auto& request) {
        // Slots count from 1, so slot 1 is stored at index 0; a slot outside 1 to 3 makes at()
        // throw. A refused request is still answered, with the exterior it asked for.
        if (refusal == 0) presets.at(request.exterior.slot - 1) = request.exterior;
        world.area.Send(A2C_response_set_yondel_exterior{refusal, request.exterior});
    });
    world.On<C2A_request_change_yondel_exterior_description>([this](const auto& request) {
        // Only the description changes; the body and the parts saved in the slot stay.
        if (refusal == 0) presets.at(request.slot - 1).description = request.description;
        world.area.Send(A2C_response_change_yondel_exterior_description{refusal, request.slot, request.description});
    });
}

} // namespace yondel
