/*
 * Looks a fighter up by id, in the colosseum while the field scene is in one, otherwise in the
 * battle manager, with null without a manager.
 */
#include "battle/find_fighter.h"

#include "battle/battle_manager.h"
#include "battle/battle_object_data.h"
#include "colosseum/colosseum_manager.h"
#include "field/field_scene.h"

namespace yondel {

BattleObjectData* FindFighter(std::uint32_t objectId)
{
    if (FieldScene::IsInColosseum()) return ColosseumManager::GetCreatedObjectData(objectId);
    const auto& battle = BattleManager::GetInstance();
    return battle ? battle->GetBattleData(objectId) : nullptr;
}

} // namespace yondel
