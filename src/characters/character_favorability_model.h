#pragma once
#include "core/common.h"

namespace yondel {

/// How much the characters like the player.
class CharacterFavorabilityModel : public Model {
public:
    static CharacterFavorabilityModel& Get() { return GetModel<CharacterFavorabilityModel>(); }
    void OnSetupReceiver();
    void OnRemoveReceiver();
};

} // namespace yondel
