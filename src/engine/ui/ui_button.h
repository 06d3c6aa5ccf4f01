#pragma once
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_sprite.h"

namespace engine {

/// Reports taps, and shows its state by colour and sprite. A disabled one looks disabled and reports nothing.
class UIButton : public Component, public TouchListener, public Reporting<UIButton> {
public:
    enum class State { Normal, Hover, Pressed, Disabled };
    struct Look : Record {
        Field<Color> color{"color"};
        Field<std::string> sprite{"sprite"}; // empty: the sprite of the normal look
    };

    Field<Calls> onClick{"onClick"};
    Field<Look> normal{"normal"}, hover{"hover"}, pressed{"pressed"}, disabled{"disabled"};
    /// The widget whose colour and sprite change; none: its own.
    Field<Ref<UIWidget>> target{"target"};
    Field<bool> changesColor{"changesColor", true};
    Field<float> duration{"duration", 0.2f}; // seconds that a change of colour takes

    /// When true, touches don't change the button's look.
    bool keepsState = false;

    UIButton();
    void SetEnabled(bool on);
    State GetState() const { return state; }
    void SetState(State newState, bool immediately = false);
    Look& LookOf(State which);
    /// Shows the current state. Called after looks have been changed.
    void ShowState(bool immediately = true);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnHover(bool over) override;
    void OnPress(bool down) override;
    void OnClick() override;

private:
    void TakeNormalLook();
    State state = State::Normal;
    Field<bool> knowsNormalLook{"knowsNormalLook"}; // copied, since a copy's widget may show another state
};

} // namespace engine
