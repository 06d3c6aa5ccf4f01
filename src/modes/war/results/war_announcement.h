#pragma once
#include "field/effects/effect_handle.h"
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Base of the results that are played over the field. Each reaches its end even if effects are missing, and the player
/// can skip to the end.
class WarAnnouncement : public WindowBase {
public:
    WindowTag GetTags() const override { return WindowTag::Field; }
    void OnClickSkip();
    void OnClickClose() { Close(); }

protected:
    /// Subclasses that override OnAppear or OnDisappear must call the base class's method.
    void OnAppear() override;
    void OnDisappear() override;
    /// ShowEnd is called after the steps, or instead of them if the player skips.
    void Play(Routine steps);
    virtual void ShowEnd() = 0;
    /// Plays the effect at the object until the effect is released or the window closes. Each object has only one
    /// effect in a presentation: later ones are ignored.
    void ShowEffect(int id, const Ref<SceneObject>& at);
    EffectHandle& EffectAt(const Ref<SceneObject>& at) { return effects[at.Get()]; }

private:
    Routine PlayToEnd(Routine steps);
    void FinishProduction();

    Field<Ref<SceneObject>> skipButton{"skipButton"}, finishButtons{"finishButtons"};
    Handlers<&WarAnnouncement::OnClickSkip, &WarAnnouncement::OnClickClose> ownHandlers;
    BackKey<&WarAnnouncement::OnClickClose> backKey;
    Running production;
    std::map<const SceneObject*, EffectHandle> effects;
};

} // namespace yondel
