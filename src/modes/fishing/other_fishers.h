#pragma once
#include "core/common.h"
#include "protocol/forward.h"

#include "engine/tracked.h"

#include <map>

namespace yondel {

class FieldFishCharcterData;
class FieldObjectData;

/// The fishers of other players: one for each, from when he is told of until his player moves or goes.
class OtherFishers : public Tracked {
public:
    void OnCharacterChangeToFisher(const A2C_change_fishing_mode& notice);
    void OnRecvOtherFishCharaStart(const A2C_player_fishing_start& notice);
    /// The player is seen again.
    void Remove(FieldObjectData& player);
    /// Each is seen while his player would be.
    void Update();
    void Clear();

private:
    FieldFishCharcterData* GetOtherFishingCharacter(std::uint32_t objectId) const;

    std::map<std::uint32_t, Ref<FieldFishCharcterData>> othersFishingCharacter; // by the player's object
};

} // namespace yondel
