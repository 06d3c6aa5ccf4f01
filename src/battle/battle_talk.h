#pragma once
#include <cstdint>

namespace yondel {

/// The occasions in a battle on which characters speak, as RealTimeTalkManager numbers them.
namespace BattleTalk {
constexpr std::uint32_t WaveUpdate = 2, BattleStart = 10, Damage = 14, CriticalDamage = 15, Dead = 16, Focused = 18,
                        Recover = 19, YondelDangerous = 22, RaidStart = 28, RaidPartsBreak = 30, PlayerRecover = 31,
                        GoodCondition = 32, BadCondition = 33, DyingDamage = 34, RecoverMildDisease = 35,
                        RecoverHeavyDisease = 36;
}

} // namespace yondel
