#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <array>
#include <optional>

namespace yondel {

/// A summoned character or gimmick as the player reads of it.
struct SummonsParameterInfo {
    std::string HP, PhysicalAttack, MagicAttack, PhysicalDefense, MagicDefense, Speed, Intelligence, Stamina, DuelCost;
    std::optional<std::uint32_t> Roll;
    std::uint32_t HeightType = 0;
    std::int32_t Attribute = 0;
    std::array<std::uint32_t, 4> ResistParam{}; // slash, blow, stab, magic
    std::string Name;
    Row<CharacterData> character; // none for a gimmick
    std::uint64_t normalSkill = 0, activeSkill = 0;

    /// At its summoner's level. The five main values are `coe` times its own, and then those of its first equipment.
    /// None for a code that the master data lack.
    static std::optional<SummonsParameterInfo> Of(std::uint64_t code, std::uint32_t level, float coe);
};

} // namespace yondel
