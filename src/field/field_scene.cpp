#include "field/field_scene.h"

#include "engine/log.h"

namespace yondel {

bool FieldScene::IsInArea() { NOT_BUILT_YET(true); }

} // namespace yondel
