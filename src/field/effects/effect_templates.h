#pragma once
#include "resources/resources_manager.h"

namespace yondel {

/// How an effect is asked for.
enum class EffectFamily { Normal, Transform, Target, DropItem, Interface };

/// The effect's template, or none with a log line. In a world whose art isn't made yet, one of a few built-in effects
/// stands in for one that is missing.
void LoadEffectTemplate(int id, EffectFamily family, TemplateAction onResult);

} // namespace yondel
