#include "characters/models/character_object_root_controller.h"

#include "engine/log.h"

namespace yondel {

void CharacterObjectRootController::AddPlayerCharacter(SceneObject& character)
{
    character.transform.SetParent(&transform);
    NOT_BUILT_YET();
}

} // namespace yondel
