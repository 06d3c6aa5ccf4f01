#pragma once
#include <cstdint>
#include <optional>

namespace yondel {

/// The stats of a character, in the order in which most windows list them.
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

// The effect types add_hp to add_intellect and rate_hp to rate_intellect have the order of AbilityItems.
constexpr std::uint32_t firstFixedEffect = 1, firstRateEffect = 100;

/// Whether the effect adds a fixed amount, not a percentage.
constexpr bool IsFixedEffect(std::uint32_t effectType) { return effectType < firstRateEffect; }

/// The stat that an effect of a passive skill or accessory ability raises; none for other effects.
constexpr std::optional<AbilityItems> EffectTypeToAbilityItems(std::uint32_t effectType)
{
    const std::uint32_t row = effectType - (IsFixedEffect(effectType) ? firstFixedEffect : firstRateEffect);
    if (row > static_cast<std::uint32_t>(AbilityItems::Intelligence)) return std::nullopt;
    return static_cast<AbilityItems>(row);
}

} // namespace yondel
