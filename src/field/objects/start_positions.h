#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/math.h"

namespace yondel {

class ServantFieldData;
class YondelFieldData;
class YondelObjectData;

/// Places objects on the ground when they are created or enter another block.
namespace StartPositions {
/// Returns `basePos` if there is no ground.
Vec3 RaycastGroundPosition(Vec3 basePos);
// Objects that ignore gravity keep their height.
void SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position);
void SetUpStartPosition(YondelObjectData& obj);
void SetUpRaidMobPartsStartPosition(YondelObjectData& raidMob);
/// Places the object at this height above the ground, and keeps its direction.
void SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position, float floatingHeight);
/// Places the yondel behind its player.
void SetUpYondelPosition(YondelFieldData& yondel);
void SetUpServantPosition(ServantFieldData& servant);
} // namespace StartPositions

} // namespace yondel
