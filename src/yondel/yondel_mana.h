#pragma once
#include "core/game_time.h"
#include "protocol/structs.h"

namespace yondel {

/// The yondel's mana, as sent by the server.
class YondelMana {
public:
    void Set(const protocol::yondel_mana_struct& mana) { told = mana; }
    const protocol::yondel_mana_struct& Told() const { return told; }

    /// Includes the mana recovered since the server's message.
    std::uint32_t Now() const { return told.mana + RecoveryValue(); }
    std::uint32_t Max() const { return told.maxmana; }
    bool IsMax() const { return Now() >= Max(); }
    std::uint32_t RecoveryValue() const;
    /// How many recoveries with items or stones the player has used, and the limit.
    std::uint32_t RecoveryCount() const { return told.mana_recovery_count; }
    static std::uint32_t RecoveryCountLimit();
    GameTime RecoveryStartTime() const { return GameTime(told.based_at); }
    TimeSpan TotalRecoveryTimeSpan() const { return RecoveryEndTime() - RecoveryStartTime(); }
    GameTime RecoveryEndTime() const { return GameTime(told.recovery_time); }

private:
    protocol::yondel_mana_struct told;
};

} // namespace yondel
