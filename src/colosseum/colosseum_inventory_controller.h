#pragma once
#include "core/common.h"

namespace engine {
class SceneObject;
}

namespace yondel {

/// The cards of a colosseum battle and the characters that they call.
class ColosseumInventoryController {
public:
    /// A new character of the card whose data the object carries; none for other objects and outside of a battle.
    static SceneObject* CreateCharacter(const SceneObject& card);
};

} // namespace yondel
