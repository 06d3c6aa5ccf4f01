#pragma once
#include "core/common.h"
#include "protocol/field_forward.h"

#include "engine/tracked.h"

#include <map>

namespace yondel {

class FieldFishCharcterData;
class FieldObjectData;

/// The fishers of other players. Each exists from the server's notice until its player moves or leaves.
class OtherFishers : public Tracked {
public:
    void OnCharacterChangeToFisher(const A2C_change_fishing_mode& notice);
    void OnRecvOtherFishCharaStart(const A2C_player_fishing_start& notice);
    /// Removes the player's fisher, and shows the player again.
    void Remove(FieldObjectData& player);
    /// Shows each fisher only while its player would be visible.
    void Update();
    void Clear();

private:
    FieldFishCharcterData* GetOtherFishingCharacter(std::uint32_t objectId) const;

    std::map<std::uint32_t, Ref<FieldFishCharcterData>> othersFishingCharacter; // by the object id of the player
};

} // namespace yondel
