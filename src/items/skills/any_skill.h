#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

// The last digit of a skill's code is its level; those before tell its family.

constexpr std::uint64_t CalcBaseSKillCode(std::uint64_t code) { return code - code % 10; }
constexpr bool IsAdvanceSkill(std::uint64_t a, std::uint64_t b) { return CalcBaseSKillCode(a) == CalcBaseSKillCode(b); }
/// The other family at this skill's level; without one the skill itself.
constexpr std::uint64_t OverrideSkillCode(std::uint64_t code, std::uint64_t family)
{
    return family == 0 ? code : CalcBaseSKillCode(family) + code % 10;
}

/// One skill in a character's list. The normal attack counts as active, too; an ancient skill is a passive one.
struct SkillContainer {
    std::uint64_t code = 0;
    std::uint64_t codeRank5 = 0, codeRank6 = 0; // in the library: what equipment of these rarities makes of it
    std::int32_t animaEnhancedTimes = 0;
    bool normalSkill = false, activeSkill = false, ancientSkill = false;
};

/// An active or a passive skill at one level, or none.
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

    /// The last level that the player can pay for. Anima takes passive skills beyond it.
    std::uint32_t UpgradeLimit() const { return active ? 5 : OrEmpty(passive).maxLevel; }
    /// The last level that the master data have.
    std::uint32_t LastLevel() const;
    AnySkill AtLevel(std::uint32_t level) const { return Of(CalcBaseSKillCode(Code()) + level, bool(active)); }
    /// What it evolves into, so many times.
    AnySkill Enhanced(std::int32_t times) const;
    /// Of a passive skill; none for the last.
    AnySkill Evolved() const { return Of(OrEmpty(passive).evolutionCode, false); }
    /// The active skill with which a passive one answers an attack, if it does.
    Row<SkillData> CounterSkill() const;
    static bool IsCounterSkillType(std::uint32_t effectType);
};

} // namespace yondel
