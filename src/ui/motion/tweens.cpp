/*
 * Adapts tweens to this game's objects: one fades a material through its colour's alpha, one
 * limits how often a colour is applied, and two small components set up or restart a tween that
 * sits elsewhere.
 */
#include "ui/motion/tweens.h"

#include "engine/scene.h"
#include "engine/ui/ui_widget.h"
#include "engine/world/renderer.h"

namespace yondel {

// Null when there is no renderer below the object or it has no material. Value then reports 1 and
// SetValue does nothing.
Material* YondelTweenAlpha::Target() const
{
    auto* renderer = object.FirstBelow<Renderer>(true);
    return renderer && !renderer->shared.empty() ? &renderer->Own(0) : nullptr;
}

float YondelTweenAlpha::Value() const
{
    const Material* material = Target();
    return material && material->Has(Property("_Color")) ? material->Get<Vec4>(Property("_Color")).w : 1;
}

void YondelTweenAlpha::SetValue(float alpha)
{
    Material* material = Target();
    if (!material) return;
    const PropertyId color = Property("_Color");
    const Vec4 now = material->Has(color) ? material->Get<Vec4>(color) : Vec4(1);
    // Replaces just the alpha; the other three channels are written back as they were read.
    material->Set(color, Vec4(now.x, now.y, now.z, alpha));
}

void UIYondelTweenColor::Apply(float eased, bool finished)
{
    if (!finished) {
        // With a WaitTime of 0.1 and frames of 0.04 seconds, the first call applies, then every
        // third one. A finished tween skips this and the widget check, so its final colour is set
        // in any case.
        if (WaitTime > 0 && (wait -= object.GetScene().time.delta) > 0) return;
        wait = WaitTime;
        const auto* widget = object.Get<UIWidget>();
        if (!widget || !widget->Enabled()) return;
    }
    TweenColor::Apply(eased, finished);
}

void UITweenScaleTemplateHelper::OnStart()
{
    const auto* pattern = tweenScalePrefab ? tweenScalePrefab->Get<TweenScale>() : nullptr;
    if (!tween) tween = object.Get<TweenScale>();
    // Without a template or a tween of its own, the object keeps the values it has.
    if (!pattern || !tween) return;
    tween->from = Vec3(pattern->from);
    tween->to = Vec3(pattern->to);
    tween->curve = Curve(pattern->curve);
    tween->duration = float(pattern->duration);
}

void UITweenScaleTemplateHelper::PlayForward()
{
    if (!tween) return;
    // Rewound first, so that each call plays from the start wherever the last run stopped.
    tween->Rewind();
    tween->PlayForward();
}

void UITweenRestarter::OnEnable()
{
    if (!tween) return;
    tween->Rewind();
    tween->PlayForward();
}

} // namespace yondel
