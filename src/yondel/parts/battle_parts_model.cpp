/*
 * Gives the functions for preloading, making, animating and mounting a part's model their bodies,
 * each of which consists of NOT_BUILT_YET alone.
 */
#include "yondel/parts/battle_parts_model.h"

#include "core/object_helpers.h"

#include "engine/log.h"

namespace yondel {

Routine BattlePartsModel::PreloadAsync(Row<YondelPartsData>) { NOT_BUILT_YET(ConcatSerial({})); }
SceneObject* BattlePartsModel::Make(Row<YondelPartsData>, bool) { NOT_BUILT_YET(nullptr); }
void BattlePartsModel::LoadActions(YondelObjectData&, Row<YondelPartsData>, std::string_view) { NOT_BUILT_YET(); }
void BattlePartsModel::Mount(SceneObject&, Transform&, Vec3, Quat, Row<YondelPartsData>) { NOT_BUILT_YET(); }

} // namespace yondel
