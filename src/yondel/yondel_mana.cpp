/*
 * Estimates how much mana has come back since the server's last message by interpolating between
 * its two times.
 */
#include "yondel/yondel_mana.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {

std::uint32_t YondelMana::RecoveryValue() const
{
    // The min keeps the unsigned subtraction from wrapping: 150 of 120 leaves 0 missing.
    const std::uint32_t missing = told.maxmana - std::min(told.mana, told.maxmana);
    const std::uint64_t now = GameTime::Now().time;
    if (told.recovery_time <= now) return missing;
    if (now <= told.based_at) return 0;
    // The checks above leave based_at < now < recovery_time, so the divisor is positive.
    return static_cast<std::uint32_t>(
        static_cast<double>(now - told.based_at) / static_cast<double>(told.recovery_time - told.based_at) * missing);
}

std::uint32_t YondelMana::RecoveryCountLimit() { return GameSettingsHelper::ManaRecoveryCountLimit; }

} // namespace yondel
