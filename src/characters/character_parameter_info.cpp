/*
 * Computes a character's stats as plain values: base stats from master data, then amounts and
 * rates on top. The table of stats links each ability to its float member, its whole-number member
 * and its armor status, so sums, products and differences are loops over one table.
 * GetPassiveSkillParameterInfo and GetEquipmentParameterAdderInfo produce the inputs that Add and
 * Multiply take. Those two work on a copy and clear ExpCode, so ExpData has to be asked of the
 * base stats.
 */
#include "characters/character_parameter_info.h"

#include "characters/character_inventory_info.h"
#include "items/equipment/equipment_inventory_info.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"

#include "engine/numbers.h"
#include "engine/text.h"

#include <limits>

namespace yondel {
namespace {

using Set = CharacterParameterInfo;
using Values = AddCharacterParameterInfo;

/// In the order of AbilityItems. Only the speed isn't a whole number.
constexpr struct Stat {
    AbilityItems item;
    float Values::* value;
    // Null for the speed, so a loop must test this before it uses it and handle the speed on its
    // own.
    std::int32_t Set::* whole;
    STATUS ofArmor;
} stats[] = {
    {AbilityItems::HP, &Values::Hp, &Set::Hp, STATUS::MAX_HP},
    {AbilityItems::PhysicalAttack, &Values::PhysicsAttack, &Set::PhysicsAttack, STATUS::ATK},
    {AbilityItems::MagicAttack, &Values::MagicAttack, &Set::MagicAttack, STATUS::MATK},
    {AbilityItems::PhysicalDefense, &Values::PhysicsDefense, &Set::PhysicsDefense, STATUS::DEF},
    {AbilityItems::MagicDefense, &Values::MagicDefense, &Set::MagicDefense, STATUS::MDEF},
    {AbilityItems::Speed, &Values::Speed, nullptr, STATUS::AGI},
    {AbilityItems::Intelligence, &Values::Intellect, &Set::Intellect, STATUS::INT},
};

constexpr float largest = std::numeric_limits<float>::max();

// Multiplies in single precision and drops the fraction: 1.15 times 101 is 116.15 and gives 116.
std::int32_t Grown(float glow, std::uint32_t base) { return TruncateTo<std::int32_t>(glow * static_cast<float>(base)); }

} // namespace

// The enum value is the index into the table, without a range check, so a new ability needs its
// row at the matching place.
float& Values::operator[](AbilityItems item) { return this->*stats[static_cast<int>(item)].value; }
float Values::operator[](AbilityItems item) const { return this->*stats[static_cast<int>(item)].value; }

Row<CharacterExpData> Set::ExpData() const
{
    return Find(CharacterExpTableHelper::GetCharacterLevelParam(ExpCode), Level);
}

std::optional<Set> Set::GetCharacterParameterInfo(Row<CharacterData> data, std::uint32_t level)
{
    if (!data) return std::nullopt;
    const auto glow = Find(CharacterGlowHelper::GetGlows(data->glowCode), level);
    if (!glow) return std::nullopt;
    const CharacterData::StatusParam& base = OrEmpty(data->statusParam);
    // Speed and intellect don't grow: they are taken from the base row whatever the level.
    return Set{.Level = level,
        .Hp = Grown(glow->glowHp, base.hp),
        .PhysicsAttack = Grown(glow->glowPhysicsAtk, base.physicsAttack),
        .PhysicsDefense = Grown(glow->glowPhysicsDef, base.physicsDefense),
        .MagicAttack = Grown(glow->glowMagicAtk, base.magicAttack),
        .MagicDefense = Grown(glow->glowMagicDef, base.magicDefense),
        .Speed = base.speed,
        .Intellect = static_cast<std::int32_t>(base.intellect),
        .ExpCode = data->expCode};
}

std::optional<Set> Set::GetCharacterParameterInfo(
    const CharacterInventoryInfo& info, std::optional<std::uint32_t> level)
{
    return GetCharacterParameterInfo(info.Data(), level.value_or(info.Level));
}

Set Set::Add(Set set, std::span<const CharacterParameterAdderInfo> adders)
{
    set.ExpCode = 0;
    for (const CharacterParameterAdderInfo& adder : adders) {
        set.Speed += adder.Speed;
        // Each fraction is dropped before the sum: two adders of 1.5 raise a stat by 2, not 3. The
        // sum is made in double, which holds each 32-bit integer exactly.
        for (const Stat& stat : stats)
            if (stat.whole)
                set.*stat.whole = TruncateTo<std::int32_t>(set.*stat.whole + std::trunc(double{adder.*stat.value}));
    }
    return set;
}

Set Set::Multiply(Set set, std::span<const CharacterParameterMultiplierInfo> multipliers)
{
    set.ExpCode = 0;
    for (const Stat& stat : stats) {
        float factor = 1;
        // Only the part above 1 is summed: 1.1 and 1.2 give 1.3, not 1.32. Without multipliers the
        // factor stays 1.
        for (const CharacterParameterMultiplierInfo& multiplier : multipliers) factor += multiplier.*stat.value - 1;
        if (!stat.whole) {
            set.Speed *= factor;
            continue;
        }
        // Halves go to the even neighbour: 5 times 0.5 is 2.5 and becomes 2, 7 times 0.5 is 3.5
        // and becomes 4.
        const double rounded = RoundHalfEven(factor * static_cast<float>(set.*stat.whole));
        set.*stat.whole = TruncateTo<std::int32_t>(rounded);
        // A value that didn't fit 32 bits differs from the rounded one after the conversion.
        if (set.*stat.whole != rounded) throw Error(ErrorKind::OutOfRange, "a character's stat overflows");
    }
    return set;
}

PassiveSkillParameterInfo Set::GetPassiveSkillParameterInfo(Row<PassiveSkillData> skill)
{
    if (!skill || skill->sourceType != 0) return {};
    return GetPassiveSkillParameterInfo(
        skill->effectType, static_cast<float>(std::clamp<double>(skill->effectValue, -largest, largest)));
}

PassiveSkillParameterInfo Set::GetPassiveSkillParameterInfo(std::uint32_t passiveSkillCode)
{
    return GetPassiveSkillParameterInfo(PassiveSkillTableHelper::GetPassiveSkillData(passiveSkillCode));
}

PassiveSkillParameterInfo Set::GetPassiveSkillParameterInfo(std::uint32_t effectType, float effectValue)
{
    PassiveSkillParameterInfo info;
    const auto item = EffectTypeToAbilityItems(effectType);
    if (!item) return info;
    const float value = std::clamp(effectValue, -largest, largest);
    // A fixed effect is an amount; another one is a percentage, so 10 becomes the factor 1.1.
    if (IsFixedEffect(effectType))
        info.Adder[*item] = value;
    else
        info.Multiplier[*item] = ConvertToMultiplieValue(value);
    return info;
}

CharacterParameterAdderInfo Set::GetEquipmentParameterAdderInfo(const EquipmentInventoryInfo& equipment)
{
    CharacterParameterAdderInfo adder;
    const ArmorParam armor = equipment.NowArmorParam();
    for (const Stat& stat : stats) adder.*stat.value = static_cast<float>(armor.Get(stat.ofArmor));
    return adder;
}

std::map<AbilityItems, std::string> operator-(const Set& after, const Set& before)
{
    std::map<AbilityItems, std::string> risen;
    // Stats that fell or stayed the same get no entry. The subtraction is done in 64 bits, as
    // 2000000000 minus -2000000000 doesn't fit 32.
    for (const Stat& stat : stats)
        if (stat.whole && after.*stat.whole > before.*stat.whole)
            risen[stat.item] = std::to_string(std::int64_t{after.*stat.whole} - before.*stat.whole);
    // The difference of two fractions has a rounding error that the player would see, as in 0.1999998.
    if (after.Speed > before.Speed) risen[AbilityItems::Speed] = Format("{0:0.####}", after.Speed - before.Speed);
    return risen;
}

} // namespace yondel
