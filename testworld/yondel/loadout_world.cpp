/*
 * Stocks the purse with parts and a body for battles, keeps four sets of equipment, and answers
 * the requests that load, save or choose them. Yondel turns the chosen set into the fighter that a
 * battle receives. Both sides share presets and player.use_presetno, so a saved or chosen set
 * counts the next time a fighter is built. A set names its parts by serial, and the purse supplies
 * their codes.
 */
#include "masterdata/helpers/yondel_battle_table_helper.h"
#include "protocol/yondel_battle.h"
#include "testworld/items/purse.h"
#include "testworld/yondel/battle_rooms_world.h"

// The bodies, roles and weapons of the player's yondel in battles.
namespace yondel {

namespace {

using World = BattleRoomsWorld;

// The values count up from gun, so mortar is 4902, twinGun 4904 and mill 4908. The codes below are
// computed from these distances, so a new entry in the middle would shift them.
enum Owned : std::uint32_t { gun = 4901, mortar, needle, twinGun, oakFender, tinFender, weathercock, mill };
constexpr std::uint64_t cottageBody = 20'000'000'001, millBody = 20'000'491'301;

const Purse::Stock stock([](Purse& purse) {
    constexpr std::uint64_t weapons = 21'000'491'100, accessories = 21'000'491'200;
    for (const std::uint32_t weapon : {gun, mortar, needle, twinGun})
        purse.Put(yondel_parts_struct{.serial = weapon, .code = weapons + weapon - gun + 1});
    for (const std::uint32_t accessory : {oakFender, tinFender, weathercock})
        purse.Put(yondel_parts_struct{.serial = accessory, .code = accessories + accessory - oakFender + 1});
    // A body is an ordinary item and not a yondel part, so it goes into another list of the purse.
    purse.Put(item_struct{.serial = mill, .itemcode = millBody, .count = 1});
});

} // namespace

void World::ServeLoadouts()
{
    // Each set's slot number equals its index, which the lookups below rely on. The list must
    // therefore be empty before this loop.
    for (std::uint32_t slot = 0; slot < 4; ++slot)
        presets.push_back({.presetslotno = slot,
            .description = "Set " + std::to_string(slot + 1),
            .rolecode = mediumRole,
            .bodycode = cottageBody,
            .parts = {{.slotid = 1, .serial = gun}}});
    presets[0].parts.push_back({.slotid = 2, .serial = mortar});
    presets[0].parts.push_back({.slotid = 4, .serial = oakFender, .position = {0, 0.1f, 0}, .bone = "X_F_Weapon_D_R"});
    presets[1].bodycode = millBody;
    // This replaces the gun from the loop, whereas the first set keeps it and gets two more parts.
    presets[1].parts = {{.slotid = 1, .serial = twinGun}};

    world.On<C2A_request_yondelbattle_preset>(
        [this](const auto&) { world.area.Send(A2C_response_yondelbattle_preset{presets}); });
    world.On<C2A_request_yondelbattle_preset_save>([this](const auto& request) {
        const std::uint32_t result = Refusal();
        // A refused request leaves the stored set as it was. A slot number beyond the list makes
        // at throw instead of adding a set.
        if (result == 0) presets.at(request.preset.presetslotno) = request.preset;
        world.area.Send(A2C_response_yondelbattle_preset_save{result, request.preset});
    });
    world.On<request_yondelbattle_change_usepresetslot>([this](const auto& request) {
        const std::uint32_t result = Refusal();
        if (result == 0) player.use_presetno = request.presetno;
        world.area.Send(response_yondelbattle_change_usepresetslot{result, request.presetno});
    });
}

yondelbattle_yondel_struct World::Yondel(yondelbattle_baseinformation_struct fighter)
{
    using Tables = YondelBattleTableHelper;
    // A copy, so the body that is filled in below never reaches the stored set.
    yondelbattle_equipment_preset_struct used = presets.at(player.use_presetno);
    // presets that an earlier version saved have no body
    if (used.bodycode == 0) used.bodycode = millBody;
    fighter.maxhp = OrEmpty(Tables::GetYondelBattleRoleData(used.rolecode)).baseHp +
                    OrEmpty(Tables::GetYondelBattleBodyData(used.bodycode)).hp;
    std::vector<yondelbattle_yondel_parts_struct> parts;
    for (const yondelbattle_equipment_parts_struct& part : used.parts) {
        const auto& owned = world.Piece<Purse>().Owned().yondelparts.parts;
        const auto found = std::ranges::find(owned, part.serial, &yondel_parts_struct::serial);
        // A part that the player no longer owns is left out and adds no hit points.
        if (found == owned.end()) continue;
        parts.push_back({part.slotid, found->code, part.direction, part.position, part.bone});
        fighter.maxhp += OrEmpty(Tables::GetYondelBattlePartData(found->code)).hp;
    }
    // The fighter starts unhurt. This has to follow the loop, as each part raises maxhp.
    fighter.hp = fighter.maxhp;
    return {fighter, used.rolecode, used.bodycode, used.covercode, parts};
}

} // namespace yondel
