/*
 * Derives the present stamina from the server's snapshot and the estimated time on each call, with
 * nothing stored in between. The elapsed whole intervals times the unit give the recovery, capped
 * at what the snapshot lacked.
 */
#include "characters/character_stamina.h"

#include "core/settings/game_settings_helper.h"

namespace yondel {

bool CharacterStamina::IsMax() const { return snapshot.based_at == 0 || Now() >= Max(); }

std::uint32_t CharacterStamina::RecoveryValue() const
{
    // Also keeps the unsigned subtraction below from wrapping.
    if (Max() <= snapshot.stamina) return 0;
    return static_cast<std::uint32_t>(
        std::min<std::uint64_t>(std::uint64_t{RecoveredIntervalCount()} * RecoveryUnit(), Max() - snapshot.stamina));
}

std::uint32_t CharacterStamina::RequiredRecoveryIntervalCount() const
{
    if (RecoveryUnit() == 0 || Max() <= snapshot.stamina) return 0;
    // Rounds up: 10 missing points at 3 per step give (10 - 1) / 3 + 1 = 4 steps.
    return (Max() - snapshot.stamina - 1) / RecoveryUnit() + 1;
}

std::uint32_t CharacterStamina::RecoveredIntervalCount() const
{
    // The estimated server time may lag behind a new snapshot.
    const GameTime now = GameTime::Now();
    if (!Recovers() || now < RecoveryStartTime()) return 0;
    return static_cast<std::uint32_t>(
        std::min<std::uint64_t>((now.time - snapshot.based_at) / snapshot.recovery_interval, UINT32_MAX));
}

TimeSpan CharacterStamina::RestInterval() const
{
    if (!Recovers()) return {};
    // Counted from the start of the recovery: with interval 300 and 700 elapsed, 2 steps are done
    // and the third ends at 900, so 200 remain.
    const std::uint64_t steps = std::uint64_t{RecoveredIntervalCount()} + 1;
    return GameTime(snapshot.based_at + steps * snapshot.recovery_interval) - GameTime::Now();
}

std::uint32_t CharacterStamina::RecoveryCountLimit() { return GameSettingsHelper::StaminaRecoveryCountLimit; }

Color CharacterStamina::StatusColor(Band band)
{
    // In the order of Band.
    static const Color colors[] = {{0, 0, 0, 0.5f}, {1, 0, 0, 0.5f}, {1, 0.5f, 0, 0.5f}, {1, 1, 1, 0}};
    return colors[static_cast<int>(band)];
}

float CharacterStamina::ShareOf(std::uint32_t value) const
{
    return Max() == 0 ? 0 : static_cast<float>(value) / static_cast<float>(Max());
}

} // namespace yondel
