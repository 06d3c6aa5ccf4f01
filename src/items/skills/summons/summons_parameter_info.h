#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include <array>
#include <optional>

namespace yondel {

/// The stats of a summoned character or gimmick, as texts.
struct SummonsParameterInfo {
    std::string HP, PhysicalAttack, MagicAttack, PhysicalDefense, MagicDefense, Speed, Intelligence, Stamina, DuelCost;
    std::optional<std::uint32_t> Roll;
    std::uint32_t HeightType = 0;
    std::int32_t Attribute = 0;
    std::array<std::uint32_t, 4> ResistParam{}; // slash, blow, stab, magic
    std::string Name;
    Row<CharacterData> character; // none for a gimmick
    std::uint64_t normalSkill = 0, activeSkill = 0;

    /// `level` is that of the summoner. The five main stats are the character's own ones times `coe`, plus those of its
    /// initial equipment. None for an unknown code.
    static std::optional<SummonsParameterInfo> Of(std::uint64_t code, std::uint32_t level, float coe);
};

} // namespace yondel
