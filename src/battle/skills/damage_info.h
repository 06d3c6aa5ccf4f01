#pragma once
#include <algorithm>
#include <cstdint>

namespace yondel {

/// An amount of damage, limited to 24 bits. The server computes all damage.
class DamageInfo {
public:
    static constexpr std::uint32_t DamageMax = 16'777'215;

    explicit constexpr DamageInfo(std::uint32_t value) { SetDamage(value); }
    constexpr std::uint32_t Damage() const { return damage; }
    constexpr void SetDamage(std::uint32_t value) { damage = std::min(value, DamageMax); }

private:
    std::uint32_t damage = 0;
};

} // namespace yondel
