#include "boot/game_main_object.h"

#include "engine/log.h"
#include "engine/scene.h"

namespace yondel {
namespace {

class OutsideRoutines final : public engine::Component {};
engine::Ref<OutsideRoutines> outsideRoutines;

} // namespace

bool GameMainObject::WorldConnectionInfo::IsExistAvatar() const { NOT_BUILT_YET(false); }
bool GameMainObject::IsGlobalSetupFinished() { NOT_BUILT_YET(true); }
void GameMainObject::GoToTitle() { NOT_BUILT_YET(); }
void GameMainObject::ClearGameCaches() { NOT_BUILT_YET(); }

engine::Running GameMainObject::StartCoroutineFromOutside(engine::Routine routine)
{
    if (!outsideRoutines) {
        engine::SceneObject& object = engine::Scene::Current().Create("Routines");
        object.GetScene().Keep(object);
        outsideRoutines = &object.Add<OutsideRoutines>();
    }
    return outsideRoutines->StartRoutine(std::move(routine));
}

std::string GameMainObject::CdnUrl() { NOT_BUILT_YET({}); }
std::string GameMainObject::ActionSvHost() { NOT_BUILT_YET({}); }
int GameMainObject::ActionSvPort() { NOT_BUILT_YET(0); }
bool GameMainObject::IsOfflineMode() { NOT_BUILT_YET(false); }

} // namespace yondel
