/*
 * Creates the effects of a colosseum battle through the shared effect root. PreloadEffects makes
 * them once in advance and puts them to sleep, and the other functions create them where they are
 * needed. Looping effects are bound to an EffectHandle, which is either the caller's or
 * SignalEffectCtrl, and run until it releases them. The functions that look up the effect root
 * themselves do nothing if there is none.
 */
#include "colosseum/battle/colosseum_effect_controller.h"

#include "colosseum/battle/colosseum_object_data.h"
#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

namespace {

// The handle gets its effect through the callback from Expect, not from this call. Without an
// effect root the marker stays as it was.
void CreateMarker(int id, EffectHandle& marker, Vec3 position)
{
    if (auto* root = EffectRootController::FindEffectRoot())
        root->CreateEffectToController({.id = id, .loop = true, .pos = position}, marker.Expect());
}

auto MovingTo(const Transform& widget)
{
    // Copies the widget's position now instead of keeping the widget, which may be gone when the
    // effect arrives. The effect therefore doesn't follow a widget that moves later.
    return [place = widget.Position()](EffectController& effect) { effect.transform.SetPosition(place); };
}

} // namespace

ColosseumEffectController::~ColosseumEffectController() { FinalizeEffect(); }

void ColosseumEffectController::PreloadEffects()
{
    using namespace EffectID;
    auto* root = EffectRootController::FindEffectRoot();
    if (!root) return;
    const EffectLoadNotification putToSleep(RootEffectOwner, [](EffectController* effect) {
        // The pointer is tested because the notification can come without an effect.
        if (effect) effect->RequestForceDormancy();
    });
    // These effects need a target to sit on. No particular unit is meant while preloading, so the
    // root's own transform serves.
    for (const int id : {EffectTransformID::ColosseumPopPlayer, EffectTransformID::PopEnemy})
        root->CreateTransformEffectToController({.id = id}, {.target = &root->transform}, putToSleep);
    for (const int id : {ColosseumElixirUp, ColosseumElixirMax, ColosseumTowerScoreChange, ColosseumInstallationEffect,
             ColosseumRestraint, ColosseumTimerEffect, ColosseumTimeupCount})
        root->CreateEffectToController({.id = id}, putToSleep);
}

void ColosseumEffectController::CreatePlayerEffect(ColosseumObjectData& character)
{
    if (auto* root = EffectRootController::FindEffectRoot())
        root->CreateTransformEffectToController(
            {.id = EffectTransformID::ColosseumPopPlayer}, EffectAttachment::To(character));
}

void ColosseumEffectController::CreateSignalEffect(bool isTurned)
{
    if (auto* root = EffectRootController::FindEffectRoot())
        root->CreateEffectToController({.id = EffectTransformID::ColosseumSignal,
                                           .loop = true,
                                           .pos = Vec3(0),
                                           .lookAt = isTurned ? -forwardAxis : forwardAxis},
            SignalEffectCtrl.Expect());
}

void ColosseumEffectController::CreatePlacementMarkerEffect(EffectHandle& marker, Vec3 position)
{
    CreateMarker(EffectID::ColosseumInstallationEffect, marker, position);
}

void ColosseumEffectController::CreateWaittingMarkerEffect(EffectHandle& marker, Vec3 position)
{
    CreateMarker(EffectID::ColosseumRestraint, marker, position);
}

void ColosseumEffectController::PlayOver(int effectId, const Transform& widget)
{
    EffectRootController::CreateOneShotUIEffect({.id = effectId}, MovingTo(widget));
}

void ColosseumEffectController::PlayOver(int effectId, const Transform& widget, EffectHandle& handle)
{
    // Expect wraps the callback that sets the position, so one arrival both fills the handle and
    // moves the effect to the widget.
    EffectRootController::CreateOneShotUIEffect({.id = effectId, .loop = true}, handle.Expect(MovingTo(widget)));
}

} // namespace yondel
