/*
 * Makes a constant of each entry in talk_kinds.def and sorts the numbers into battle, field and
 * common ranges by comparing them with marker entries.
 */
#pragma once
#include <cstdint>

namespace yondel::TalkKind {

#define KIND(name, number) constexpr std::uint32_t name = number;
#include "social/talk/talk_kinds.def"
#undef KIND

// The end marker itself is outside the range.
constexpr bool IsCommonKind(std::uint32_t kind) { return kind >= Line_CommonStart && kind < Line_CommonEnd; }
// Common kinds count for battles wherever their range lies.
constexpr bool IsBattleKind(std::uint32_t kind) { return kind < Line_FieldStart || IsCommonKind(kind); }
constexpr bool IsFieldKind(std::uint32_t kind) { return kind >= Line_FieldStart && kind < Line_CommonEnd; }
/// Ordinary lines don't interrupt lines of these kinds.
constexpr bool IsImportantKind(std::uint32_t kind)
{
    return kind == ActiveSkill1 || kind == ActiveSkill2 || kind == Dead || kind == BattleResult ||
           kind == ColosseumStart || kind == RaidPartsBreak;
}

} // namespace yondel::TalkKind
