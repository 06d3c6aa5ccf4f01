#include "core/object_helpers.h"
#include "engine/log.h"
#include "field/field_scene.h"

// What the field does in areas, event scenes and without servers.
namespace yondel {

void FieldScene::SetupReceiverInBlock() { NOT_BUILT_YET(); }
void FieldScene::RemoveReceiverInBlock() { NOT_BUILT_YET(); }
Routine FieldScene::FinalizeArea() { NOT_BUILT_YET(ConcatSerial({})); }

void FieldScene::StartOfflineInitializeArea() { NOT_BUILT_YET(); }
void FieldScene::OnOfflineInitializeBattle() { NOT_BUILT_YET(); }
void FieldScene::OnOffLineInitializeColosseum() { NOT_BUILT_YET(); }

void FieldScene::OnRecvPlayEventscene(const A2C_play_eventscene&) { NOT_BUILT_YET(); }
void FieldScene::ClearSpecialSceneFlag() { NOT_BUILT_YET(); }
void FieldScene::PlayEventScene(std::uint64_t, std::function<void()> onResult, bool, bool, bool)
{
    SafeInvoke(onResult); // as if the player had passed over it
    NOT_BUILT_YET();
}

} // namespace yondel
