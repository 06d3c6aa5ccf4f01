#pragma once
#include "core/common.h"

#include <vector>

namespace engine {
class SceneObject;
}

namespace yondel::CharacterGenerator {

/// Turns a base model and its parts into one skinned mesh on the base, in the place of the base's own renderers. Those
/// are slots that say by their names which renderer of a part they take: "CM_01" a weapon "CM_01_x_y", "CM_x_01" a body
/// "CM_x_01_y_z". Packed, all is drawn with one material. The parts stay the caller's.
/// False, and nothing has changed, when the base's name tells no model type or a part needs a bone that no slot has.
bool Generate(SceneObject& baseModel, const std::vector<Ref<SceneObject>>& partsModels, bool isPackTexture);

} // namespace yondel::CharacterGenerator
