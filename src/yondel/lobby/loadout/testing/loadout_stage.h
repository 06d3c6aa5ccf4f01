/*
 * Sets up a small world for tests of the loadout code: master data, an inventory and, on demand,
 * two presets. The constructor fills the tables, registers both models as receivers and then
 * delivers the inventory as a server message. A test calls ReceivePresets when it needs presets,
 * and the models are reached through their shared instances. These outlive a single test, so the
 * destructor unregisters them again.
 */
#pragma once
#include "items/inventory/item_inventory_model.h"
#include "protocol/items.h"
#include "protocol/yondel_battle.h"
#include "ui/server_stage.h"
#include "yondel/lobby/loadout_presets.h"
#include "yondel/lobby/yondel_battle_model.h"

#include <gtest/gtest.h>

namespace yondel {

/// Fixture for a player with a gun, a cannon, two plates, two bodies for battles and two presets.
class LoadoutStage : public testing::Test, protected ServerStage {
protected:
    using Slot = YondelBattleYondelPartsSlot;
    static constexpr std::uint64_t gun = DataUtility::TokenToCode(enum_item_code_token::yondel_parts) + 1,
                                   cannon = gun + 1, plate = gun + 2, toy = gun + 3;
    static constexpr std::uint64_t beetle = DataUtility::TokenToCode(enum_item_code_token::yondel_body) + 1,
                                   crab = beetle + 1;
    // The code of scout equals the default role code in the preset code, so a preset that arrives
    // without a role ends up as scout.
    static constexpr std::uint64_t scout = 3'002'000'101, ranger = 3'002'000'201, guard = 3'002'000'301;

    LoadoutStage()
    {
        using enum YondelBattleRole;
        master.Set(&YondelDatabase::YondelTable,
            {{beetle, {.code = beetle, .name = "Beetle"}}, {crab, {.code = crab, .name = "Crab"}}});
        master.Set(&YondelDatabase::YondelPartsTable,
            {{gun, {.code = gun, .name = "Gun", .rarity = 1, .level = 3}},
                {cannon, {.code = cannon, .name = "Cannon", .rarity = 3, .level = 1}},
                {plate, {.code = plate, .name = "Plate", .rarity = 2, .level = 2}}, {toy, {.code = toy}}});
        // Two roles share ShortRange and one has LoneRange. The parts below list at most
        // ShortRange, so none of them fits guard.
        master.Set(&YondelDatabasePartial::YondelBattleRoleTable,
            {{scout, Role(scout, ShortRange, "Scout")}, {ranger, Role(ranger, ShortRange, "Ranger")},
                {guard, Role(guard, LoneRange, "Guard")}});
        master.Set(&YondelDatabasePartial::YondelBattleBodyTable,
            {{beetle, {.yondelTableCode = beetle, .hp = 20, .defense = 5}},
                {crab, {.yondelTableCode = crab, .hp = 30, .defense = 9}}});
        // Skill 7 is the only row. The toy refers to skill 99, finds nothing and is therefore left
        // out of the parts for battles.
        master.Set(&YondelDatabasePartial::YondelBattleSkilltable,
            {{7, {.code = 7, .damageGraphRatePvP = 3, .damageGraphRatePvE = 6}}});
        // Only the main and sub slots have a place, so the weapons don't fit the top slot. One
        // place sets just an offset and the other just a rotation.
        const auto places = master.Rows<YondelBattlePartsSlotTransformData>(
            {{.slotId = Slot::Main_Weapon, .positionOffset = master.Rows<float>({1, 2, 3})},
                {.slotId = Slot::Sub_Weapon, .rotation = master.Rows<float>({0, 90, 0})}});
        const auto roles = master.Rows({ShortRange});
        master.Set(&YondelDatabasePartial::YondelBattlePartsTable,
            {{gun,
                 {.yondelPartCode = gun, .skillCode = 7, .hp = 10, .roleList = roles, .slotTransformDataList = places}},
                {cannon, {.yondelPartCode = cannon,
                             .skillCode = 7,
                             .hp = 40,
                             .roleList = roles,
                             .slotTransformDataList = places}},
                {plate, {.yondelPartCode = plate,
                            .partsCategory = YondelBattlePartsCategory::Accessory,
                            .hp = 5,
                            .defense = 8,
                            .charaSpeedCorretcion = 0.5f,
                            .roleList = roles}},
                {toy, {.yondelPartCode = toy, .skillCode = 99}}}); // a weapon that can't shoot
        // The models must be registered before the message below, or it would not reach them.
        ItemInventoryModel::Get().OnSetupReceiver();
        YondelBattleModel::Get().OnSetupReceiver();
        // Serials 13 and 14 have the same code, which shows that parts are told apart by serial
        // and not by code.
        Receive(A2C_update_inventory{{.flag = ItemInventoryModel::YondelParts | ItemInventoryModel::Others,
            .yondelparts = {.parts = {{.serial = 11, .code = gun}, {.serial = 12, .code = cannon},
                                {.serial = 13, .code = plate}, {.serial = 14, .code = plate},
                                {.serial = 15, .code = toy}}},
            .another = {.items = {{.serial = 1, .itemcode = beetle}, {.serial = 2, .itemcode = crab}}}}});
    }
    ~LoadoutStage()
    {
        // Removes the receivers in the reverse order of their registration.
        YondelBattleModel::Get().OnRemoveReceiver();
        ItemInventoryModel::Get().OnRemoveReceiver();
    }

    static YondelBattleRoleData Role(std::uint64_t code, YondelBattleRole type, std::string_view name)
    {
        return {.baseModelId = code, .roleType = type, .name = name, .baseAttack = 7, .baseHp = 100};
    }

    static YondelBattleModel& Model() { return YondelBattleModel::Get(); }
    /// The first preset has a gun on the right side and a plate on the head; the second is in the server's initial
    /// state.
    void ReceivePresets()
    {
        // Covers the cases that Setup tells apart: slot 1 holds a weapon whose sent offset (9, 9,
        // 9) must lose to its mount, slot 4 an accessory that keeps its own place, slot 5 a serial
        // that the player doesn't own, and slots 0 and 77 lie outside the range of slots although
        // serial 12 is owned.
        Receive(A2C_response_yondelbattle_userdata{.userdata = {.use_presetno = 0},
            .preset = {
                {.presetslotno = 0,
                    .description = "Quick",
                    .rolecode = scout,
                    .bodycode = crab,
                    .parts = {{.slotid = 1, .serial = 11, .direction = {0, 45, 0, 1}, .position = {9, 9, 9}},
                        {.slotid = 4, .serial = 13, .direction = {0, 30, 0}, .position = {0, 1, 0}, .bone = "Head"},
                        {.slotid = 5, .serial = 99}, {.slotid = 0, .serial = 12}, {.slotid = 77, .serial = 12}}},
                {.presetslotno = 1}}});
    }
};

} // namespace yondel
