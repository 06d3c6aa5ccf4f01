/*
 * Shows a button's state on a widget and reports taps. Touches, enabling and disabling lead
 * through SetState to ShowState, which sets the sprite and sets or fades the colour. Before its
 * first change to the widget, ShowState records the widget's look as the normal one; later, a
 * pressed or disabled colour could be mistaken for it.
 */
#include "engine/ui/ui_button.h"

#include "engine/ui/tween.h"

namespace engine {

constexpr Color pressedShade{0.72f, 0.72f, 0.72f, 1}, disabledShade{0.5f, 0.5f, 0.5f, 1};

UIButton::UIButton()
{
    pressed.color = pressedShade;
    disabled.color = disabledShade;
}

UIButton::Look& UIButton::LookOf(State which)
{
    switch (which) {
    case State::Hover:
        return hover;
    case State::Pressed:
        return pressed;
    case State::Disabled:
        return disabled;
    default:
        return normal;
    }
}

void UIButton::SetEnabled(bool on)
{
    Component::SetEnabled(on);
    // An inactive object gets no callback that would show the change.
    SetState(on ? State::Normal : State::Disabled, true);
}

void UIButton::SetState(State newState, bool immediately)
{
    // Repeating a state doesn't restart its fade, unless the caller wants it shown immediately.
    const bool same = newState == state;
    state = newState;
    if (!same || immediately) ShowState(immediately);
}

void UIButton::ShowState(bool immediately)
{
    TakeNormalLook();
    UIWidget* shown = target ? target.Get() : object.Get<UIWidget>();
    if (!shown) return;
    if (auto* sprite = dynamic_cast<UISprite*>(shown)) {
        const std::string& name = LookOf(state).sprite;
        // A look without a sprite falls back to the normal one, which also removes the sprite of
        // the state before. If neither has a name, the widget keeps its own.
        if (!name.empty() || !normal.sprite.empty()) sprite->SetSpriteName(name.empty() ? normal.sprite : name);
    }
    if (!changesColor) return;
    const Color color = LookOf(state).color;
    // A tween on an inactive widget wouldn't advance, so the colour is set directly. A fade still
    // running is stopped, or it would overwrite that colour.
    if (immediately || !shown->ActiveAndEnabled()) {
        if (auto* tween = shown->object.Get<TweenColor>()) tween->SetEnabled(false);
        shown->SetColor(color);
    } else {
        TweenColor::Begin(shown->object, duration, color);
    }
}

void UIButton::OnCreate() { SetState(!Enabled() ? State::Disabled : keepsState ? state : State::Normal, true); }

/// Takes the widget's look in the template as the normal one, as far as the button doesn't state its own. A window may
/// enable or disable its buttons before they have been created.
void UIButton::TakeNormalLook()
{
    const UIWidget* shown = target ? target.Get() : object.Get<UIWidget>();
    if (!shown || knowsNormalLook) return;
    knowsNormalLook = true;
    // The default colour stands for "not stated".
    if (normal.color == Color()) {
        normal.color = shown->Color();
        if (hover.color == Color()) hover.color = shown->Color();
    }
    // Shades still at their default are applied to the normal colour: a channel of 0.5 becomes
    // 0.36 when pressed.
    if (pressed.color == pressedShade) pressed.color = normal.color * pressedShade;
    if (disabled.color == disabledShade) disabled.color = normal.color * disabledShade;
    if (const auto* sprite = dynamic_cast<const UISprite*>(shown); sprite && normal.sprite.empty())
        normal.sprite = sprite->SpriteName();
}

void UIButton::OnEnable()
{
    // The pointer may already be over the button when it appears.
    if (!keepsState) SetState(TouchInput::Get().Hovered() == &object ? State::Hover : State::Normal, true);
}
// If only the object became inactive, Enabled() is still true and the button goes back to normal
// instead of looking disabled.
void UIButton::OnDisable() { SetState(!Enabled() ? State::Disabled : keepsState ? state : State::Normal, true); }

void UIButton::OnHover(bool over)
{
    if (Enabled() && !keepsState) SetState(over ? State::Hover : State::Normal);
}
void UIButton::OnPress(bool down)
{
    if (!Enabled() || keepsState) return;
    const TouchInput& touches = TouchInput::Get();
    SetState(down ? State::Pressed : touches.Hovered() == &object ? State::Hover : State::Normal);
}
void UIButton::OnClick()
{
    const Touch* touch = TouchInput::Get().Current();
    // A click without a current touch counts too; one by a second finger or another mouse button
    // doesn't.
    if (Enabled() && (!touch || touch->First())) Report(*this, onClick);
}

} // namespace engine
