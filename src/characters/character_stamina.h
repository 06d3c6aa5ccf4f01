#pragma once
#include "core/game_time.h"
#include "protocol/structs.h"

#include "engine/color.h"

namespace yondel {

/// A character's stamina: the server's last value, plus what has recovered in steps since then.
class CharacterStamina {
public:
    CharacterStamina() = default;
    explicit CharacterStamina(const stamina_struct& snapshot) : snapshot(snapshot) {}

    std::uint32_t Now() const { return snapshot.stamina + RecoveryValue(); }
    std::uint32_t Max() const { return snapshot.maxstamina; }
    /// Also true if the server has sent no start time for the recovery.
    bool IsMax() const;
    std::uint32_t RecoveryValue() const;
    std::uint32_t RecoveryUnit() const { return static_cast<std::uint32_t>(snapshot.recovery_stamina); }
    // Shares of the maximum; 0 if that is 0.
    float NormalizedStamina() const { return ShareOf(Now()); }
    float NormalizedRecoveryUnit() const { return ShareOf(RecoveryUnit()); }

    std::uint32_t RequiredRecoveryIntervalCount() const;
    std::uint32_t RecoveredIntervalCount() const;
    /// The time until the next recovery step.
    TimeSpan RestInterval() const;
    GameTime RecoveryStartTime() const { return GameTime(snapshot.based_at); }
    TimeSpan RecoveryInterval() const { return {static_cast<std::int64_t>(snapshot.recovery_interval)}; }
    /// How often the player has restored the stamina, and the limit for that.
    std::uint32_t RecoveryCount() const { return snapshot.stamina_recoverycount; }
    static std::uint32_t RecoveryCountLimit();

    /// The ranges that gauges distinguish.
    enum class Band { Empty, Low, Medium, High };
    static constexpr Band BandOf(float share)
    {
        return share <= 0 ? Band::Empty : share <= 0.2f ? Band::Low : share <= 0.5f ? Band::Medium : Band::High;
    }
    /// The colour that covers the character's icon.
    static Color StatusColor(Band band);
    static const char* GaugeSprite(Band band) { return band <= Band::Low ? "item_bar_alert" : "item_bar_stamina"; }

private:
    bool Recovers() const { return RecoveryUnit() != 0 && RecoveryInterval().milliseconds > 0; }
    float ShareOf(std::uint32_t value) const;

    stamina_struct snapshot;
};

} // namespace yondel
