#pragma once
#include "core/common.h"

namespace engine {
class SceneObject;
}

namespace yondel {
class YondelObjectData;

namespace EventCharacterMakeHelper {
/// Gives an actor of an event scene the few states that it needs.
void SetEventStateController(YondelObjectData& eventData, SceneObject& viewObject);
} // namespace EventCharacterMakeHelper

} // namespace yondel
