/*
 * Applies colours, alpha and scale to widgets, buttons and materials, mostly on behalf of clips
 * and tweens. The colour modifications hold four channels and write them to their widgets in each
 * late update while enabled. The button helpers set the stored state colours or sprites first and
 * then have the button show its state. The tween classes limit, restart or configure a tween, and
 * the small components at the end act once or hand out their values.
 */
#include "ui/widget/colors.h"

#include "ui/widget/labels.h"

#include "engine/scene.h"

#include <algorithm>

namespace yondel {

void WidgetColorModificationBase::Take(const Color& color)
{
    r = color.r;
    g = color.g;
    b = color.b;
    a = color.a;
}
// Skips missing and disabled widgets. In alpha mode the widget keeps its own red, green and blue.
void WidgetColorModificationBase::Give(UIWidget* target) const
{
    if (!target || !target->Enabled()) return;
    target->SetColor(updateType == UpdateType::Type_Alpha ? target->Color().WithAlpha(a) : Color{r, g, b, a});
}
// Starts from the widget's present colour, which replaces the channel values set before, so that
// enabling the modification causes no jump.
void WidgetColorModification::OnStart()
{
    if (!widget) widget = object.Get<UIWidget>();
    if (widget) Take(widget->Color());
}

// Finding nothing also clears `enable`, and a later successful search does not set it again.
bool ChildWidgetColorModification::FindChildWidget()
{
    list.clear();
    for (UIWidget* found : object.Below<UIWidget>()) list.emplace_back(found);
    findUI = false;
    if (list.empty()) enable = false;
    return IsValid();
}
void ChildWidgetColorModification::OnStart()
{
    // A list that is already filled is kept; the search is just the fallback.
    if (list.empty()) FindChildWidget();
}
void ChildWidgetColorModification::OnLateUpdate()
{
    // Searching before the update lets newly found widgets take the colour in this same frame.
    if (findUI) FindChildWidget();
    WidgetColorModificationBase::OnLateUpdate();
}
void ChildWidgetColorModification::UpdateColor()
{
    for (const auto& found : list) Give(found.Get());
}

void PlydraExtensions::SetColorAllWithoutDisable(UIButton& button, const Color& color)
{
    button.normal.color = button.hover.color = button.pressed.color = color;
    button.ShowState();
}
void PlydraExtensions::SetColorAll(UIButton& button, const Color& color)
{
    // Comes first because the call below ends by showing the state; afterwards, a disabled button
    // would still show its old colour.
    button.disabled.color = color;
    SetColorAllWithoutDisable(button, color);
}
void PlydraExtensions::SetSpriteAll(UIButton& button, const std::string& spriteName)
{
    button.normal.sprite = button.hover.sprite = button.pressed.sprite = button.disabled.sprite = spriteName;
    button.ShowState();
}
void PlydraExtensions::SetColorState(UIButton& button, UIButton::State state, bool immediate)
{
    button.keepsState = state == UIButton::State::Disabled;
    button.SetState(state, immediate);
}
void PlydraExtensions::SetColorRecursive(
    UIButton& button, bool enabled, const Color& enabledColor, const Color& disabledColor)
{
    SetColorAll(button, enabled ? enabledColor : disabledColor);
    for (UILabel* label : button.object.Below<UILabel>(true)) {
        auto* controller = label->object.FirstBelow<UILabelColorController>(true);
        // An existing controller is reused, and Initialize runs just for a new one, before its
        // first ChangeColor.
        if (!controller) {
            controller = &label->object.Add<UILabelColorController>();
            controller->Initialize();
        }
        controller->ChangeColor(enabled, enabledColor, disabledColor);
    }
}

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
    // A material without the colour property starts from white: alpha 0.5 then gives (1, 1, 1,
    // 0.5). Otherwise just the fourth component changes.
    const Vec4 now = material->Has(color) ? material->Get<Vec4>(color) : Vec4(1);
    material->Set(color, Vec4(now.x, now.y, now.z, alpha));
}

// The finished step skips both checks, so the end colour is applied even in the middle of a wait
// or on a disabled widget.
void UIYondelTweenColor::Apply(float eased, bool finished)
{
    if (!finished) {
        // With a WaitTime of 0.1 and frames of 0.03, the first step passes at once, then `wait`
        // runs 0.07, 0.04, 0.01, -0.02 and the fourth frame passes again.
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
    // Looked up before the return below, so that PlayForward works without a template too.
    if (!tween) tween = object.Get<TweenScale>();
    if (!pattern || !tween) return;
    tween->from = Vec3(pattern->from);
    tween->to = Vec3(pattern->to);
    tween->curve = Curve(pattern->curve);
    tween->duration = float(pattern->duration);
}
void UITweenScaleTemplateHelper::PlayForward()
{
    if (!tween) return;
    tween->Rewind();
    tween->PlayForward();
}
void UITweenRestarter::OnEnable()
{
    if (!tween) return;
    tween->Rewind();
    tween->PlayForward();
}

// The scale is the local one, so scaling of a parent does not show in it.
Ring RingObject::GetCreateRing() const
{
    return {transform.Position(), transform.Rotation(), transform.LocalScale(), InnerPercentage, FanAngle, color};
}

void UIPlatformContolActive::OnCreate()
{
    if (IsDisablePhone) object.SetActive(false);
}
void SwapMeshCollider::OnStart()
{
    object.Add<MeshCollider>().mesh = static_cast<const std::shared_ptr<Mesh>&>(swapMesh);
    // The mesh was assigned after the collider had been added, so the collider has to be told.
    object.Get<MeshCollider>()->Changed();
    SetEnabled(false);
}

} // namespace yondel
