// The way into yondel battles.
#include "field/field_scene.h"

#include "engine/log.h"

namespace yondel {

void FieldScene::SetupReceiverOfYondelBattles() { NOT_BUILT_YET(); }

} // namespace yondel
