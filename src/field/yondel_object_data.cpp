/*
 * Defines three queries that hand NOT_BUILT_YET a height of 0, a null transform and true for
 * IsInPool.
 */
#include "field/yondel_object_data.h"

#include "engine/log.h"
#include "engine/transform.h"

namespace yondel {

float YondelObjectData::UIHeight() const { NOT_BUILT_YET(0); }
Ref<Transform> YondelObjectData::CollisionRootTransform() const { NOT_BUILT_YET(nullptr); }
bool YondelObjectData::IsInPool() const { NOT_BUILT_YET(true); }

} // namespace yondel
