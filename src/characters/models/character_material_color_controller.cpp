/*
 * Defines Add and Delete, whose bodies are just NOT_BUILT_YET and ignore the given code.
 */
#include "characters/models/character_material_color_controller.h"

#include "engine/log.h"

namespace yondel {

void CharacterMaterialColorController::Add(CharacterMaterialColorID) { NOT_BUILT_YET(); }
void CharacterMaterialColorController::Delete(CharacterMaterialColorID) { NOT_BUILT_YET(); }

} // namespace yondel
