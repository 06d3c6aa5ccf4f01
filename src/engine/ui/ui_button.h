#pragma once
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_sprite.h"

namespace engine {

/// Tells a tap, and shows by colour and sprite what it is ready for. Switched off it looks disabled and tells nothing.
class UIButton : public Component, public TouchListener, public Reporting<UIButton> {
public:
    enum class State { Normal, Hover, Pressed, Disabled };
    struct Look : Record {
        Field<Color> color{"color"};
        Field<std::string> sprite{"sprite"}; // empty: the normal one
    };

    Field<Calls> onClick{"onClick"};
    Field<Look> normal{"normal"}, hover{"hover"}, pressed{"pressed"}, disabled{"disabled"};
    /// The widget whose colour and sprite change; none: its own.
    Field<Ref<UIWidget>> target{"target"};
    Field<bool> changesColor{"changesColor", true};
    Field<float> duration{"duration", 0.2f}; // of a change of colour

    /// Touches don't change how it looks.
    bool keepsState = false;

    UIButton();
    void SetEnabled(bool on);
    State GetState() const { return state; }
    void SetState(State newState, bool immediately = false);
    Look& LookOf(State which);
    /// After looks have been changed.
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
    Field<bool> knowsNormalLook{"knowsNormalLook"}; // so does a copy, whose widget may show another state
};

} // namespace engine
