#pragma once
#include "core/game_time.h"
#include "protocol/structs.h"

namespace yondel {

/// The yondel's mana, as the server has told it.
class YondelMana {
public:
    void Set(const protocol::yondel_mana_struct& mana) { told = mana; }
    const protocol::yondel_mana_struct& Told() const { return told; }

    /// With what it has recovered since.
    std::uint32_t Now() const { return told.mana + RecoveryValue(); }
    std::uint32_t Max() const { return told.maxmana; }
    bool IsMax() const { return Now() >= Max(); }
    std::uint32_t RecoveryValue() const;
    /// Recoveries by items and stones that he has used, and may use.
    std::uint32_t RecoveryCount() const { return told.mana_recovery_count; }
    static std::uint32_t RecoveryCountLimit();
    GameTime RecoveryStartTime() const { return GameTime(told.based_at); }
    TimeSpan TotalRecoveryTimeSpan() const { return RecoveryEndTime() - RecoveryStartTime(); }
    GameTime RecoveryEndTime() const { return GameTime(told.recovery_time); }

private:
    protocol::yondel_mana_struct told;
};

} // namespace yondel
