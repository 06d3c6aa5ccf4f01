#pragma once
#include "core/common.h"

#include <vector>

namespace engine {
class SceneObject;
}

namespace yondel::CharacterGenerator {

/// Combines a base model and its parts into one skinned mesh on the base. The mesh replaces the base's renderers, whose
/// names select the matching parts: "CM_01" takes a weapon "CM_01_x_y", and "CM_x_01" a body "CM_x_01_y_z" (any part if
/// the model isn't an avatar). With `isPackTexture` one material draws everything. The caller keeps the parts.
/// Returns false and changes nothing if the base's name contains no model type, or if a part needs a bone that the
/// replaced renderers lack.
bool Generate(SceneObject& baseModel, const std::vector<Ref<SceneObject>>& partsModels, bool isPackTexture);

} // namespace yondel::CharacterGenerator
