/*
 * Kicks a part back and up when it fires, then lets it glide back to its rest position.
 */
#include "yondel/battle/fighters/yondel_battle_parts_field_data.h"

#include "engine/scene.h"

namespace yondel {

void YondelBattlePartsFieldData::OnPartFired()
{
    constexpr float recoil_add = 0.6f;
    // Two quick shots give 1, not 1.2; one shot's 0.6 is gone after 0.6 of scene time.
    curRecoilStep = std::min(curRecoilStep + recoil_add, 1.0f);
}

void YondelBattlePartsFieldData::OnUpdate()
{
    constexpr float max_recoil_distance_z = 1, max_recoil_distance_y = 0.3f;
    if (curRecoilStep == 0) return;
    curRecoilStep = std::max(curRecoilStep - object.GetScene().time.delta, 0.0f);
    transform.SetLocalPosition(
        defualtLocalPosition + curRecoilStep * (upAxis * max_recoil_distance_y - forwardAxis * max_recoil_distance_z));
}

} // namespace yondel
