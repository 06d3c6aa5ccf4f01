/*
 * Copies, decorates, cross-fades and tints label texts. The copier does its work at one chosen
 * moment of the component's life. The fader is a chain in which the end of each tween starts the
 * next fade, until an empty list of texts breaks it. The colour controller works from colours that
 * must be recorded before the first change.
 */
#include "ui/motion/labels.h"

#include "core/object_helpers.h"

#include "engine/enum_names.h"
#include "engine/scene.h"

namespace yondel {

using UpdateTiming = UILabelCopyText::UpdateTiming;
constexpr EnumName<UpdateTiming> timingNames[] = {
    {UpdateTiming::OnEnable, "OnEnable"}, {UpdateTiming::OnUpdate, "OnUpdate"}, {UpdateTiming::OnStart, "OnStart"}};
bool ReadName(std::string_view name, UpdateTiming& timing) { return FindName(timingNames, name, timing); }

void UILabelCopyText::OnCreate()
{
    if (copyTargets.empty()) copyTargets.emplace_back(object.Get<UILabel>());
}

void UILabelCopyText::UpdateLabel()
{
    for (const auto& target : copyTargets)
        if (target && copySource) target->SetText(copySource->Text());
}

void UILabelCopyText::OnEnable()
{
    if (updateTiming == UpdateTiming::OnEnable) UpdateLabel();
}

void UILabelCopyText::OnStart()
{
    if (updateTiming == UpdateTiming::OnStart) UpdateLabel();
}

void UILabelCopyText::OnUpdate()
{
    if (updateTiming == UpdateTiming::OnUpdate) UpdateLabel();
}

void UILabelEffect::OnEnable()
{
    if (label) label->SetEffect(effect);
}

void UILabelEffect::OnDisable()
{
    // Sets no effect at all, rather than the one the label had before.
    if (label) label->SetEffect(TextEffect::None);
}

void UILabelTasitionControllerAlpha::OnCreate()
{
    if (!uiLabel) uiLabel = object.Get<UILabel>();
    // Without a label only this component is removed, not the object.
    if (!uiLabel) object.GetScene().Destroy(this);
    timesLeft = transitionTime;
}

void UILabelTasitionControllerAlpha::Setup(std::vector<std::string> texts)
{
    textArray = std::move(texts);
    displayIndex = 0;
    if (!uiLabel) return;
    if (textArray.empty()) {
        uiLabel->SetText("");
        uiLabel->SetAlpha(0);
        visible = false;
        if (tween) {
            // The chain must be cut here: another `NextFade` would take the index modulo a size of
            // 0.
            tween->onFinished.Clear();
            tween->SetEnabled(false);
        }
        return;
    }
    uiLabel->SetText(textArray.front());
    NextFade();
}

void UILabelTasitionControllerAlpha::NextFade()
{
    visible = !visible;
    // Only fades in are counted, and the text changes at the start of one, after the previous text
    // has faded out. With `transitionTime` 2, a text set here fades in twice before the next
    // change. After the last text the index wraps to 0.
    if (visible && --timesLeft <= 0) {
        timesLeft = transitionTime;
        displayIndex = (displayIndex + 1) % textArray.size();
        uiLabel->SetText(textArray[displayIndex]);
    }
    tween = &TweenAlpha::Begin(object, duration, visible ? 1.0f : 0.0f, delay);
    // Each fade leaves a single listener on the tween, so its end starts just one further fade.
    tween->onFinished.SetOnly<&UILabelTasitionControllerAlpha::NextFade>(*this);
}

void UILabelColorController::Initialize()
{
    label = object.FirstBelow<UILabel>();
    if (!label) return;
    defaultColor = label->Color();
    defaultEffectColor = label->EffectColor();
}

void UILabelColorController::ChangeColor(bool enabled, const Color& enabledColor, const Color& disabledColor)
{
    if (!label) return;
    // The factor is applied to the recorded colours, not the present ones, so repeated calls don't
    // add up. A factor of 0.5 turns a channel of 0.6 into 0.3 each time.
    const Color factor = enabled ? Color() : Division(disabledColor, enabledColor);
    label->SetColor(defaultColor * factor);
    label->SetEffectColor(defaultEffectColor * factor);
}

} // namespace yondel
