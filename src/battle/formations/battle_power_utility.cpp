/*
 * Turns stats, equipment and skills into battle powers. Character powers are summed over a team's
 * slots and scaled by its formation; the yondel's power is added unscaled afterwards. The formulas
 * work in floats, but characters, yondel and team are each cut to a whole number before the next
 * step uses them, so merging steps would change the results. Empty slots count as 0. The powers
 * last reported by GetUpdateCharacterBp are kept in a model between calls.
 */
#include "battle/formations/battle_power_utility.h"

#include "battle/formations/battle_formation_model.h"
#include "core/settings/game_settings_helper.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/yondel_table_helper.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

float RoleRate(std::uint32_t role)
{
    static constinit GameSettingCache<float> rates[] = {{"BATTLE_POWER_ROLL_ATTACKER", "1"},
        {"BATTLE_POWER_ROLL_MAGIC_KNIGHT", "1"}, {"BATTLE_POWER_ROLL_SHOOTER", "1"},
        {"BATTLE_POWER_ROLL_MAGICIAN", "1"}, {"BATTLE_POWER_ROLL_TANKER", "1"}, {"BATTLE_POWER_ROLL_HEALER", "1"},
        {"BATTLE_POWER_ROLL_BUFFER", "1"}, {"BATTLE_POWER_ROLL_JAMMER", "1"}, {"BATTLE_POWER_ROLL_TRICKSTER", "1"}};
    // An unknown role gets 5, which turns the factor 5 / RoleRate into 1; a rate of 1 turns it
    // into 5.
    return role < std::size(rates) ? rates[role].Value() : 5;
}

std::uint32_t PowerOf(const Shared<CharacterInventoryInfo>& character)
{
    return character ? BattlePowerUtility::GetCharacterBattlePower(*character) : 0;
}

const CharacterRecords& Owned() { return ItemInventoryModel::Get().CharacterInventoryInfoDic(); }

} // namespace

/// A model, so that it is reset when another account logs in.
struct ReportedBattlePowers : Model {
    // The power that GetUpdateCharacterBp last returned for each serial.
    std::map<std::uint32_t, std::uint32_t> bySerial;
};

// The server computes the same number: keep the single precision and the order of the steps.
std::uint32_t BattlePowerUtility::GetCharacterBattlePower(const CharacterInventoryInfo& character)
{
    const auto data = character.Data();
    if (!data) return 0;
    const CharacterParameterInfo& stats = character.AnimaEnhanceInvokedParameterInfo();
    const float sum = float(stats.Hp) / 5 + float(stats.PhysicsAttack) + float(stats.MagicAttack) +
                      float(stats.PhysicsDefense) + float(stats.MagicDefense);
    // Widened to a signed 64-bit value so that an intellect below 100 gives a factor under 1: 150
    // gives 1.05, 50 gives 0.95.
    const float intellectFactor = float(std::int64_t{OrEmpty(data->statusParam).intellect} - 100) / 1000 + 1;
    float damage = 0, summon = 0;
    for (const auto& equipment : character.EquipmentInventoryInfos()) {
        const ArmorParam armor = equipment->NowArmorParam();
        // Adds one rate after the other; adding their sum instead could round differently.
        damage = damage + float(armor.Get(STATUS::DAMAGE_RATE)) + float(armor.Get(STATUS::GAVE_DAMAGE_RATE));
        summon += float(armor.Get(STATUS::SUMMON_STATUS_UP_RATE));
    }
    std::int64_t skillLevels = 0;
    for (const auto& skill : character.GetPassiveSkillDataListAfterAnimaEnhance()) skillLevels += skill->skillLevel;
    // Rates are percentages and count half. A sum of 1000 with intellect 100, damage 40, summon 0,
    // 10 skill levels and a role rate of 1 gives about 1000 * 1 * 1.2 * 1 * 1.1 * 5 = 6600.
    return TruncateTo<std::uint32_t>(sum * intellectFactor * (damage / 100 * 0.5f + 1) * (summon / 100 * 0.5f + 1) *
                                     (float(skillLevels) * 0.01f + 1) * (5 / RoleRate(data->roll)));
}

std::uint32_t BattlePowerUtility::GetYondelBattlePower()
{
    auto* self = OwnPlayer();
    if (!self || self->YondelLevel() == 0) return 0;
    return GetYondelBattlePower(self->YondelLevel(), self->YondelInfo.equipparts);
}

std::uint32_t BattlePowerUtility::GetYondelBattlePower(
    std::uint32_t level, const std::vector<equip_yondel_parts_struct>& parts)
{
    std::uint32_t hp = 0, physicsAttack = 0, magicAttack = 0, physicsDefense = 0, magicDefense = 0;
    const auto add = [&](const auto& row) {
        hp += row.hp;
        physicsAttack += row.physicsAttack;
        magicAttack += row.magicAttack;
        physicsDefense += row.physicsDefense;
        magicDefense += row.magicDefense;
    };
    add(OrEmpty(YondelLevelTableHelper::GetYondelLevelData(level)));
    int weapons = 0, weaponLevels = 0;
    for (const auto& equipped : parts) {
        const auto part = YondelPartsTableHelper::GetItem(equipped.code);
        // Parts without a table row count neither for the stats nor as weapons.
        if (!part) continue;
        add(*part);
        if (part->partsCategory() != YondelPartsCategory::Main && part->partsCategory() != YondelPartsCategory::Sub)
            continue;
        ++weapons;
        weaponLevels += part->level;
    }
    const float sum =
        float(hp) / 5 + float(physicsAttack) + float(magicAttack) + float(physicsDefense) + float(magicDefense);
    // Two weapons of levels 10 and 20 give the factor 30 * 0.01 * (2 / 5 + 1) + 1 = 1.42. Without
    // weapons it is 1.
    return TruncateTo<std::uint32_t>(sum * (float(weaponLevels) * 0.01f * (float(weapons) / 5 + 1) + 1));
}

float BattlePowerUtility::GetFormationCorrectionValue(std::uint64_t formationCode)
{
    // Only the last two decimal digits of the code count: 203 gives 1.053.
    return float(formationCode % 100) * 0.001f + 1 + 0.05f;
}

std::uint32_t BattlePowerUtility::GetPartyBattlePower(
    std::uint32_t totalCharaBp, std::uint32_t yondelBp, std::uint64_t formationCode)
{
    // With 10000 from the characters, code 203 and a yondel of 500 this gives about 10530 + 500 =
    // 11030.
    return TruncateTo<std::uint32_t>(
        GetFormationCorrectionValue(formationCode) * float(totalCharaBp) + float(yondelBp));
}

std::uint32_t BattlePowerUtility::GetPartyBattlePower(const BattleFormationTeam& team, std::uint32_t yondelBp)
{
    std::uint32_t sum = 0;
    for (const auto& slot : team.FormationSlots) sum += PowerOf(slot.InventoryInfo());
    return GetPartyBattlePower(sum, yondelBp, team.FormationCode);
}

std::uint32_t BattlePowerUtility::GetPartyBattlePower(const BattleFormationTeam& team)
{
    return GetPartyBattlePower(team, GetYondelBattlePower());
}

std::uint32_t BattlePowerUtility::GetTotalBattlePowerForColosseumNpc(
    const std::vector<Shared<CharacterInventoryInfo>>& deck)
{
    std::uint32_t sum = 0;
    for (const auto& character : deck) sum += PowerOf(character);
    return sum;
}

std::uint32_t BattlePowerUtility::GetActivePartyBattlePower()
{
    const BattleFormationTeam* team = BattleFormationModel::Get().GetActiveFormationTeam();
    return team ? GetPartyBattlePower(*team) : 0;
}

std::uint32_t BattlePowerUtility::GetTotalBattlePowerForProfile()
{
    std::uint32_t sum = GetYondelBattlePower();
    for (const auto& [serial, character] : Owned()) sum += PowerOf(character);
    return sum;
}

std::uint32_t BattlePowerUtility::GetPartyBattlePowerForProfile()
{
    // Each team is computed with the yondel's current power; without teams the result is 0.
    std::uint32_t best = 0;
    for (const auto& team : BattleFormationModel::Get().BattleFormationInfo().FormationTeams)
        best = std::max(best, GetPartyBattlePower(team));
    return best;
}

std::pair<std::uint32_t, std::uint32_t> BattlePowerUtility::GetCharacterBattlePowerForProfile()
{
    // Only a strictly greater power replaces the best, so the first of equals wins, and without a
    // power above 0 the result is {0, 0}.
    std::pair<std::uint32_t, std::uint32_t> best;
    for (const auto& [serial, character] : Owned())
        if (const std::uint32_t power = PowerOf(character); power > best.second) best = {serial, power};
    return best;
}

std::map<std::uint32_t, std::uint32_t> BattlePowerUtility::GetUpdateCharacterBp()
{
    // Each change is returned once and then counts as reported: a power of 100 comes back on the
    // first call, not on the second, and the next entry follows once it is 120.
    auto& known = GetModel<ReportedBattlePowers>().bySerial;
    std::map<std::uint32_t, std::uint32_t> changed;
    for (const auto& [serial, character] : Owned()) {
        const std::uint32_t power = PowerOf(character);
        // try_emplace leaves an existing entry alone, so entry->second is still the old power
        // here. A new entry already equals power, hence the separate isNew.
        const auto [entry, isNew] = known.try_emplace(serial, power);
        if (isNew || entry->second != power) changed[serial] = entry->second = power;
    }
    return changed;
}

} // namespace yondel
