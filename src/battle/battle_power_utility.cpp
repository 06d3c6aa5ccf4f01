/*
 * Reduces a character to one whole number that stands for its strength. A weighted sum of the
 * stats is multiplied by factors for intellect, equipment rates, passive skill levels and role,
 * and only the final product is cut to an integer. RoleRate supplies the divisor for the last
 * factor from the game settings.
 */
#include "battle/battle_power_utility.h"

#include "characters/character_inventory_info.h"
#include "core/settings/game_settings_helper.h"
#include "items/equipment/equipment_inventory_info.h"

#include "engine/log.h"
#include "engine/numbers.h"

namespace yondel {
namespace {

// The role number is the index into the table, so the entries must keep their order. A rate of 1
// makes the caller's factor 5 / 1 = 5, while a role beyond the table gets 5 and so a factor of 1.
float RoleRate(std::uint32_t role)
{
    static constinit GameSettingCache<float> rates[] = {{"BATTLE_POWER_ROLL_ATTACKER", "1"},
        {"BATTLE_POWER_ROLL_MAGIC_KNIGHT", "1"}, {"BATTLE_POWER_ROLL_SHOOTER", "1"},
        {"BATTLE_POWER_ROLL_MAGICIAN", "1"}, {"BATTLE_POWER_ROLL_TANKER", "1"}, {"BATTLE_POWER_ROLL_HEALER", "1"},
        {"BATTLE_POWER_ROLL_BUFFER", "1"}, {"BATTLE_POWER_ROLL_JAMMER", "1"}, {"BATTLE_POWER_ROLL_TRICKSTER", "1"}};
    return role < std::size(rates) ? rates[role].Value() : 5;
}

} // namespace

// The server computes the same number: single precision, in this order.
std::uint32_t BattlePowerUtility::GetCharacterBattlePower(const CharacterInventoryInfo& character)
{
    const auto data = character.Data();
    if (!data) return 0;
    const CharacterParameterInfo& stats = character.AnimaEnhanceInvokedParameterInfo();
    const float sum = float(stats.Hp) / 5 + float(stats.PhysicsAttack) + float(stats.MagicAttack) +
                      float(stats.PhysicsDefense) + float(stats.MagicDefense);
    // An intellect of 100 is neutral: 150 gives 1.05 and 50 gives 0.95. The 64-bit subtraction
    // keeps values below 100 negative instead of wrapping.
    const float intellectFactor = float(std::int64_t{OrEmpty(data->statusParam).intellect} - 100) / 1000 + 1;
    float damage = 0, summon = 0;
    for (const auto& equipment : character.EquipmentInventoryInfos()) {
        const ArmorParam armor = equipment->NowArmorParam();
        // Written out because += would add the two rates to each other first, which can round
        // differently.
        damage = damage + float(armor.Get(STATUS::DAMAGE_RATE)) + float(armor.Get(STATUS::GAVE_DAMAGE_RATE));
        summon += float(armor.Get(STATUS::SUMMON_STATUS_UP_RATE));
    }
    // Summed as integers and converted once, so no rounding builds up.
    std::int64_t skillLevels = 0;
    for (const auto& skill : character.GetPassiveSkillDataListAfterAnimaEnhance()) skillLevels += skill->skillLevel;
    return TruncateTo<std::uint32_t>(sum * intellectFactor * (damage / 100 * 0.5f + 1) * (summon / 100 * 0.5f + 1) *
                                     (float(skillLevels) * 0.01f + 1) * (5 / RoleRate(data->roll)));
}

std::uint32_t BattlePowerUtility::GetYondelBattlePower() { NOT_BUILT_YET(0); }
std::uint32_t BattlePowerUtility::GetActivePartyBattlePower() { NOT_BUILT_YET(0); }
std::uint32_t BattlePowerUtility::GetTotalBattlePowerForProfile() { NOT_BUILT_YET(0); }
std::uint32_t BattlePowerUtility::GetPartyBattlePowerForProfile() { NOT_BUILT_YET(0); }
std::pair<std::uint32_t, std::uint32_t> BattlePowerUtility::GetCharacterBattlePowerForProfile() { NOT_BUILT_YET({}); }
std::map<std::uint32_t, std::uint32_t> BattlePowerUtility::GetUpdateCharacterBp() { NOT_BUILT_YET({}); }

} // namespace yondel
