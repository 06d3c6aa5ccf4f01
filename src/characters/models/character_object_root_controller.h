#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// Holds the characters of a scene, and draws their outlines by their distance.
class CharacterObjectRootController final : public YondelBehaviour {
public:
    void AddPlayerCharacter(SceneObject& character);
};

} // namespace yondel
