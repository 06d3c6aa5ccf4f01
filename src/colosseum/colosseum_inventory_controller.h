#pragma once
#include "core/common.h"
#include "engine/math.h"

namespace engine {
class SceneObject;
}

namespace yondel {

class BattleObjectData;
class YondelObjectData;

enum class WeakType;

/// The cards of a colosseum battle and the characters that they call.
class ColosseumInventoryController {
public:
    /// A new character of the card whose data the object carries; none for other objects and outside of a battle.
    static SceneObject* CreateCharacter(const SceneObject& card);
    /// Of both sides.
    static std::vector<BattleObjectData*> CreatedCharacters();
    static void RemoveCreatedCharacter(YondelObjectData& character);
    static void MakeDamage(int damage, WeakType weakType, Vec3 point, BattleObjectData& target);
    static void MakeRecovery(int recovery, Vec3 point, BattleObjectData& target);
};

} // namespace yondel
