/*
 * Defines the one-shot effect call as just the NOT_BUILT_YET macro.
 */
#include "field/effect_root_controller.h"

#include "engine/log.h"

namespace yondel {

void EffectRootController::CreateOneShotUIEffect(int, std::function<void(engine::SceneObject&)>) { NOT_BUILT_YET(); }

} // namespace yondel
