// The ways into the colosseum and yondel battles.
#include "field/field_scene.h"

#include "engine/log.h"

namespace yondel {

void FieldScene::OnOffLineInitializeColosseum() { NOT_BUILT_YET(); }
void FieldScene::SetupReceiverOfYondelBattles() { NOT_BUILT_YET(); }

} // namespace yondel
