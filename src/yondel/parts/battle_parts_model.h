#pragma once
#include "core/common.h"
#include "masterdata/records.h"

#include "engine/math.h"
#include "engine/routine.h"

namespace yondel {

class YondelObjectData;

/// The model of a part that a yondel carries into a party's battle.
namespace BattlePartsModel {
Routine PreloadAsync(Row<YondelPartsData> part);
/// Without `isCreateModel` it has no meshes.
SceneObject* Make(Row<YondelPartsData> part, bool isCreateModel);
/// Its own actions, then the shared ones, with their motions.
void LoadActions(YondelObjectData& data, Row<YondelPartsData> part, std::string_view commonActionPath);
/// It follows the bone from now on.
void Mount(SceneObject& model, Transform& bone, Vec3 position, Quat direction, Row<YondelPartsData> part);
} // namespace BattlePartsModel

} // namespace yondel
