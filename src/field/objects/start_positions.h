#pragma once
#include "core/common.h"
#include "protocol/structs.h"

#include "engine/math.h"

namespace yondel {

class ServantFieldData;
class YondelFieldData;
class YondelObjectData;

/// Puts those on the ground who have just been made, or have come into another block.
namespace StartPositions {
/// The place itself where there is no ground.
Vec3 RaycastGroundPosition(Vec3 basePos);
// Who ignores gravity keeps his height.
void SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position);
void SetUpStartPosition(YondelObjectData& obj);
void SetUpRaidMobPartsStartPosition(YondelObjectData& raidMob);
/// So high above the ground, and turned as he was.
void SetUpStartPosition(YondelObjectData& obj, const vector3_direction_struct& position, float floatingHeight);
/// Behind its player.
void SetUpYondelPosition(YondelFieldData& yondel);
void SetUpServantPosition(ServantFieldData& servant);
} // namespace StartPositions

} // namespace yondel
