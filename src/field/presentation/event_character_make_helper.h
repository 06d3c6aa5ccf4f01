#pragma once
#include "core/common.h"

namespace engine {
class SceneObject;
}

namespace yondel {
class YondelObjectData;

namespace EventCharacterMakeHelper {
/// Adds the few states that a character of an event scene needs.
void SetEventStateController(YondelObjectData& eventData, SceneObject& viewObject);
} // namespace EventCharacterMakeHelper

} // namespace yondel
