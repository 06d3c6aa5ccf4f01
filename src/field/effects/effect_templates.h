#pragma once
#include "resources/resources_manager.h"

namespace yondel {

/// The kinds of requests for effects.
enum class EffectFamily { Normal, Transform, Target, DropItem, Interface };

/// Loads the effect's template; null, with a warning in the log, if it is missing. In a world without finished art, one
/// of a few built-in effects replaces a missing one.
void LoadEffectTemplate(int id, EffectFamily family, TemplateAction onResult);

} // namespace yondel
