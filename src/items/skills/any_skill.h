#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

// The last digit of a skill code is the level. The digits before it identify the skill family, which all levels share.

constexpr std::uint64_t CalcBaseSKillCode(std::uint64_t code) { return code - code % 10; }
constexpr bool IsAdvanceSkill(std::uint64_t a, std::uint64_t b) { return CalcBaseSKillCode(a) == CalcBaseSKillCode(b); }
/// The skill of `family` at the level of `code`. If `family` is 0, `code` itself.
constexpr std::uint64_t OverrideSkillCode(std::uint64_t code, std::uint64_t family)
{
    return family == 0 ? code : CalcBaseSKillCode(family) + code % 10;
}

/// An entry in a character's list of skills. The normal attack is an active skill, ancient skills are passive ones.
struct SkillContainer {
    std::uint64_t code = 0;
    // only for the library: the skills that equipment of rarity 5 and 6 gives instead
    std::uint64_t codeRank5 = 0, codeRank6 = 0;
    std::int32_t animaEnhancedTimes = 0;
    bool normalSkill = false, activeSkill = false, ancientSkill = false;
};

/// An active or passive skill at one level, or none.
struct AnySkill {
    Row<SkillData> active;
    Row<PassiveSkillData> passive;

    AnySkill() = default;
    AnySkill(Row<SkillData> row) : active(row) {}
    AnySkill(Row<PassiveSkillData> row) : passive(row) {}
    static AnySkill Of(std::uint64_t code, bool isActive);
    explicit operator bool() const { return active || passive; }
    bool operator==(const AnySkill&) const = default;

    std::uint64_t Code() const { return active ? active->code : OrEmpty(passive).code; }
    std::uint32_t Level() const { return static_cast<std::uint32_t>(Code() % 10); }
    std::string Name() const { return std::string(active ? active->name : OrEmpty(passive).name); }
    std::string Description() const { return std::string(active ? active->description : OrEmpty(passive).description); }

    /// The highest level that can be bought. Anima can raise passive skills further.
    std::uint32_t UpgradeLimit() const { return active ? 5 : OrEmpty(passive).maxLevel; }
    /// The highest level in the master data.
    std::uint32_t LastLevel() const;
    AnySkill AtLevel(std::uint32_t level) const { return Of(CalcBaseSKillCode(Code()) + level, bool(active)); }
    /// The skill after anima have enhanced it this many times.
    AnySkill Enhanced(std::int32_t times) const;
    /// The next level of a passive skill; none after the last one.
    AnySkill Evolved() const { return Of(OrEmpty(passive).evolutionCode, false); }
    /// The active skill with which a passive counter skill answers an attack; none for other skills.
    Row<SkillData> CounterSkill() const;
    static bool IsCounterSkillType(std::uint32_t effectType);
};

} // namespace yondel
