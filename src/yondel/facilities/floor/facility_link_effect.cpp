/*
 * Wraps one effect that loads in the background, so that callers can show, trigger or exchange it
 * without waiting. Requests made before loading are stored, and Adopt applies them when the effect
 * arrives. The callbacks capture this, so the object must keep its address.
 */
#include "yondel/facilities/floor/facility_link_effect.h"

#include "core/object_helpers.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

void FacilityLinkEffect::Show(bool show)
{
    isShown = show;
    if (handle) return handle->object.SetActive(show);
    // Without an effect root nothing is loaded, although isShown is set; a later call of Show has
    // to try again.
    if (EffectRootController* root = EffectRootController::FindEffectRoot(); root && show && !handle.IsLoading())
        root->CreateEffectToController(
            {.id = id, .loop = true}, handle.Expect([this](EffectController& effect) { Adopt(effect); }));
}

void FacilityLinkEffect::Adopt(EffectController& effect)
{
    effect.object.name = name;
    if (requestFinishTrigger) effect.SetFinishKickTrigger(std::exchange(requestFinishTrigger, {}));
    if (requestTrigger) effect.KickTrigger(*std::exchange(requestTrigger, {}));
    onResult(effect);
    // Show may have been called with false during loading, so the latest wish is applied last.
    effect.object.SetActive(isShown);
}

void FacilityLinkEffect::KickTrigger(int trigger)
{
    if (handle)
        handle->KickTrigger(trigger);
    else
        requestTrigger = trigger;
}

void FacilityLinkEffect::SetFinishKickTrigger(int trigger)
{
    if (handle)
        handle->SetFinishKickTrigger(trigger);
    else
        requestFinishTrigger = trigger;
}

void FacilityLinkEffect::SetEffectID(int newId)
{
    // An unchanged id leaves the running effect alone instead of restarting it.
    if (std::exchange(id, newId) == newId) return;
    handle.Release();
    Show(isShown);
}

void FacilityLinkEffect::Delete()
{
    handle.Release();
    isShown = false;
    requestTrigger = requestFinishTrigger = std::nullopt;
}

void FacilityLinkEffect::Hang(EffectController& effect, SceneObject& holder, float scale)
{
    constexpr Vec3 EffectOffset{0, 0.1f, 0};
    effect.transform.SetParent(&holder.transform, false);
    effect.transform.SetLocalPosition(EffectOffset);
    effect.transform.SetLocalRotation(noTurn);
    effect.transform.SetLocalScale(Vec3(scale));
    SetLayerRecursively(effect.object, holder.layer);
}

} // namespace yondel
