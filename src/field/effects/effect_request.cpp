/*
 * Describes what an effect follows and passes results on to requesters, with a state shared
 * between copies so that clearing one copy cancels them all.
 */
#include "field/effects/effect_request.h"

#include "field/effects/effect_controller.h"
#include "field/objects/yondel_object_data.h"

namespace yondel {

EffectAttachment EffectAttachment::To(YondelObjectData& objectData)
{
    return {&objectData.CollisionRootTransform(), objectData.Height, objectData.FxScale, &objectData};
}

EffectLoadNotification::EffectLoadNotification(const Tracked& owner, OnResult onResultController)
    : state(std::make_shared<State>(owner.Life(), std::move(onResultController)))
{
}

void EffectLoadNotification::ResultController(EffectController* effect) const
{
    const auto kept = state; // a copy, because the callback may destroy this notification
    // A notification made by default has no state; its effect is left playing without an owner.
    if (!kept) return;
    if (kept->owner.expired()) {
        if (effect) effect->OnDormancy();
    } else if (kept->onResult) {
        kept->onResult(effect);
    }
}

void EffectLoadNotification::Clear()
{
    // Makes the owner look expired, so an effect arriving later goes dormant and the callback is
    // skipped.
    if (state) state->owner.reset();
}

} // namespace yondel
