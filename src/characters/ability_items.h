#pragma once
#include <cstdint>
#include <optional>

namespace yondel {

/// The rows in which a character's parameters are listed, in their order.
enum class AbilityItems : std::int32_t {
    HP,
    PhysicalAttack,
    MagicAttack,
    PhysicalDefense,
    MagicDefense,
    Speed,
    Intelligence,
    DamageIncrease,
    DamageDecrease,
    Stamina,
    DuelCost,
    SummonStatusUp,
    AiTarget,
    NumOfAbilityItems,
};

// The effect types add_hp to add_intellect, and rate_hp to rate_intellect, are in the order of the rows.
constexpr std::uint32_t firstFixedEffect = 1, firstRateEffect = 100;

/// By an amount, not by a percentage.
constexpr bool IsFixedEffect(std::uint32_t effectType) { return effectType < firstRateEffect; }

/// The parameter that a passive skill or an accessory's ability raises; none for all other effects.
constexpr std::optional<AbilityItems> EffectTypeToAbilityItems(std::uint32_t effectType)
{
    const std::uint32_t row = effectType - (IsFixedEffect(effectType) ? firstFixedEffect : firstRateEffect);
    if (row > static_cast<std::uint32_t>(AbilityItems::Intelligence)) return std::nullopt;
    return static_cast<AbilityItems>(row);
}

} // namespace yondel
