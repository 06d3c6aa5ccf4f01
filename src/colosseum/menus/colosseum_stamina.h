#pragma once
#include "colosseum/menus/menu_type.h"
#include "core/game_time.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"

namespace yondel {

/// How many battles of a kind the player has left.
struct ColosseumStamina {
    std::uint32_t count = 0;
    std::uint64_t recoveryTime = 0; // Unix seconds

    /// As the server last told the manager.
    static ColosseumStamina Of(ColosseumMenuType type);
    static std::uint32_t Maximum(ColosseumMenuType type);
    /// Until he gets more; never below 0.
    std::int64_t MinutesToRecovery(ColosseumMenuType type, DateTime now) const;
};

class ColosseumStaminaView : public YondelBehaviour {
public:
    ColosseumStaminaView(); // where the classes of its widgets are known
    void SetupStamina(ColosseumMenuType type);

private:
    Field<std::vector<Ref<SceneObject>>> staminaIcons{"staminaIcons"};
    Field<Ref<UILabel>> staminaLabel{"staminaLabel"}, staminaRecoveryTimeLabel{"staminaRecoveryTimeLabel"};
    Field<Ref<SceneObject>> staminaRecoveryTimeObject{"staminaRecoveryTimeObject"};
};

} // namespace yondel
