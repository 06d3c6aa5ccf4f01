/*
 * Passes colours from animated channel fields to widgets, and sets the colours and sprites of
 * buttons. The modifiers write in the late update while `enable` is set. The button helpers change
 * the stored looks of the states first and then have the button show its state again.
 */
#include "ui/motion/colors.h"

#include "ui/motion/labels.h"

#include "engine/scene.h"

namespace yondel {

void WidgetColorModificationBase::Take(const Color& color)
{
    r = color.r;
    g = color.g;
    b = color.b;
    a = color.a;
}

void WidgetColorModificationBase::Give(UIWidget* target) const
{
    if (!target || !target->Enabled()) return;
    // Type_Alpha keeps the red, green and blue that the widget has at the moment and replaces only
    // its alpha.
    target->SetColor(updateType == UpdateType::Type_Alpha ? target->Color().WithAlpha(a) : Color{r, g, b, a});
}

void WidgetColorModification::OnStart()
{
    // Starting from the widget's own colour replaces the channel values set in the fields.
    if (!widget) widget = object.Get<UIWidget>();
    if (widget) Take(widget->Color());
}

bool ChildWidgetColorModification::FindChildWidget()
{
    list.clear();
    for (UIWidget* found : object.Below<UIWidget>()) list.emplace_back(found);
    findUI = false;
    // An empty result switches the colouring off; a later successful search does not switch it on
    // again.
    if (list.empty()) enable = false;
    return IsValid();
}

void ChildWidgetColorModification::OnStart()
{
    if (list.empty()) FindChildWidget();
}

void ChildWidgetColorModification::OnLateUpdate()
{
    // Searching first means that newly found widgets are coloured in the same frame.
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
    // Set before the call below, which refreshes the button, so that a disabled button shows the
    // new colour too.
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
    // Any state other than Disabled clears the flag again.
    button.keepsState = state == UIButton::State::Disabled;
    button.SetState(state, immediate);
}

void PlydraExtensions::SetColorRecursive(
    UIButton& button, bool enabled, const Color& enabledColor, const Color& disabledColor)
{
    SetColorAll(button, enabled ? enabledColor : disabledColor);
    for (UILabel* label : button.object.Below<UILabel>(true)) {
        auto* controller = label->object.FirstBelow<UILabelColorController>(true);
        // The controller records the label's colours once, when it is added. Later calls reuse it,
        // as recording again could take a dimmed colour for the original.
        if (!controller) {
            controller = &label->object.Add<UILabelColorController>();
            controller->Initialize();
        }
        controller->ChangeColor(enabled, enabledColor, disabledColor);
    }
}

} // namespace yondel
