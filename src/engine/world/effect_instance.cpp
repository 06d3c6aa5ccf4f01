/*
 * Defines the static event that effect instances share; listeners receive the instance, a kind and
 * a number.
 */
#include "engine/world/effect_instance.h"

#include "engine/log.h"

namespace engine {

Event<const EffectInstance::Happening&> EffectInstance::happened;

void EffectInstance::Play() { NOT_BUILT_YET(); }
void EffectInstance::Stop() { NOT_BUILT_YET(); }
void EffectInstance::Kick(int) { NOT_BUILT_YET(); }
bool EffectInstance::Playing() const { NOT_BUILT_YET(false); }

} // namespace engine
