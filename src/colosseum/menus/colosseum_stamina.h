#pragma once
#include "colosseum/menus/menu_type.h"
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// How many battles of one type the player can still fight.
struct ColosseumStamina {
    std::uint32_t count = 0;
    std::uint64_t recoveryTime = 0; // Unix seconds

    /// The stamina that the server last reported to the manager.
    static ColosseumStamina Of(ColosseumMenuType type);
    static std::uint32_t Maximum(ColosseumMenuType type);
    /// Minutes until the player gets more stamina; never negative.
    std::int64_t MinutesToRecovery(ColosseumMenuType type, DateTime now) const;
};

class ColosseumStaminaView : public YondelBehaviour {
public:
    ColosseumStaminaView(); // defined where its widgets' classes are complete
    void SetupStamina(ColosseumMenuType type);

private:
    Field<std::vector<Ref<SceneObject>>> staminaIcons{"staminaIcons"};
    Field<Ref<UILabel>> staminaLabel{"staminaLabel"}, staminaRecoveryTimeLabel{"staminaRecoveryTimeLabel"};
    Field<Ref<SceneObject>> staminaRecoveryTimeObject{"staminaRecoveryTimeObject"};
};

} // namespace yondel
