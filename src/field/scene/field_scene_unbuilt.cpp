// The ways into battles, the colosseum and yondel battles.
#include "core/object_helpers.h"
#include "field/field_scene.h"

#include "engine/log.h"

namespace yondel {

void FieldScene::SetupReceiverOfBattles() { NOT_BUILT_YET(); }
void FieldScene::FinalizeBattle() { NOT_BUILT_YET(); }
void FieldScene::InitializePlayerBattleCamera() { NOT_BUILT_YET(); }
Routine FieldScene::DisplayBattleBlockMembers() { NOT_BUILT_YET(ConcatSerial({})); }
void FieldScene::OnOffLineInitializeColosseum() { NOT_BUILT_YET(); }
void FieldScene::SetupReceiverOfYondelBattles() { NOT_BUILT_YET(); }

} // namespace yondel
