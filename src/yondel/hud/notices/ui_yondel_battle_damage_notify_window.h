#pragma once
#include "ui/window/window_base.h"

namespace yondel {

/// What hurts the player's yondel: hits, by their direction, and the zone that it is in.
class UIYondelBattleDamageNotifyWindow final : public WindowBase {
public:
    /// With the seconds until it comes back.
    void OnSelfCharaDead(std::uint64_t respawnSeconds);
};

} // namespace yondel
