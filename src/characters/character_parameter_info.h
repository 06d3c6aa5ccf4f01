#pragma once
#include "characters/ability_items.h"
#include "core/common.h"
#include "masterdata/records.h"

#include <map>
#include <span>

namespace yondel {

class CharacterInventoryInfo;
class EquipmentInventoryInfo;

/// A number for each of the seven stats.
struct AddCharacterParameterInfo {
    float Hp = 0, PhysicsAttack = 0, PhysicsDefense = 0, MagicAttack = 0, MagicDefense = 0, Speed = 0, Intellect = 0;

    /// `item` is one of HP to Intelligence.
    float& operator[](AbilityItems item);
    float operator[](AbilityItems item) const;
};

/// Amounts to add to the stats.
struct CharacterParameterAdderInfo : AddCharacterParameterInfo {};

/// Factors for the stats: 1.1 is ten percent more.
struct CharacterParameterMultiplierInfo : AddCharacterParameterInfo {
    CharacterParameterMultiplierInfo() : AddCharacterParameterInfo{1, 1, 1, 1, 1, 1, 1} {}
};

/// What one passive skill or ability does to the stats.
struct PassiveSkillParameterInfo {
    CharacterParameterAdderInfo Adder;
    CharacterParameterMultiplierInfo Multiplier;
};

/// The stats of a character at one level. The server computes the same numbers, so the conversions, the rounding and
/// the single precision matter.
struct CharacterParameterInfo {
    std::uint32_t Level = 1;
    std::int32_t Hp = 0, PhysicsAttack = 0, PhysicsDefense = 0, MagicAttack = 0, MagicDefense = 0;
    float Speed = 0;
    std::int32_t Intellect = 0;
    std::uint32_t ExpCode = 0; // only set in base stats

    /// None for a level that is missing in the master data.
    Row<CharacterExpData> ExpData() const;

    /// The base stats, without equipment, skills and bonuses; none for a level without growth data.
    static std::optional<CharacterParameterInfo> GetCharacterParameterInfo(
        Row<CharacterData> data, std::uint32_t level);
    static std::optional<CharacterParameterInfo> GetCharacterParameterInfo(
        const CharacterInventoryInfo& info, std::optional<std::uint32_t> level = {});

    /// Adds the amounts to the stats. Each amount is first truncated to a whole number, except for the speed.
    static CharacterParameterInfo Add(CharacterParameterInfo set, std::span<const CharacterParameterAdderInfo> adders);
    static CharacterParameterInfo Add(const CharacterParameterInfo& set, const CharacterParameterAdderInfo& adder)
    {
        return Add(set, std::span(&adder, 1));
    }
    /// Rates add up: twice 10% is 20%. Throws if a stat overflows.
    static CharacterParameterInfo Multiply(
        CharacterParameterInfo set, std::span<const CharacterParameterMultiplierInfo> multipliers);

    static PassiveSkillParameterInfo GetPassiveSkillParameterInfo(Row<PassiveSkillData> skill);
    static PassiveSkillParameterInfo GetPassiveSkillParameterInfo(std::uint32_t passiveSkillCode);
    static PassiveSkillParameterInfo GetPassiveSkillParameterInfo(std::uint32_t effectType, float effectValue);
    static CharacterParameterAdderInfo GetEquipmentParameterAdderInfo(const EquipmentInventoryInfo& equipment);
    static float ConvertToMultiplieValue(float percent) { return percent / 100 + 1; }

    /// The stats that have risen, and by how much.
    friend std::map<AbilityItems, std::string> operator-(
        const CharacterParameterInfo& after, const CharacterParameterInfo& before);
};

} // namespace yondel
