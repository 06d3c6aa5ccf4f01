#pragma once
#include "engine/event.h"
#include "engine/ui/reporting.h"
#include "engine/ui/touch.h"
#include "engine/ui/ui_widget.h"

namespace engine {

/// A switch. Of the toggles with the same group number, at most one is on.
class UIToggle : public Component, public TouchListener, public Reporting<UIToggle> {
public:
    Field<Calls> onChange{"onChange"};
    Event<> onTapAgain;        // raised by a tap on a toggle that is on and stays on
    Field<int> group{"group"}; // 0: no group
    Field<bool> startsOn{"startsOn"};
    Field<bool> mayBeNone{"mayBeNone"};                // a tap may switch off the only one of its group that is on
    Field<Ref<UIWidget>> activeSprite{"activeSprite"}; // visible while the toggle is on
    Field<bool> fades{"fades", true};
    /// The next change is shown without fading.
    bool oneshotInstantTween = false;

    bool Value() const { return started ? value : startsOn; }
    /// Code may always switch it off; a tap may only with `mayBeNone`. Called before the toggle's start, it decides how
    /// the toggle starts, whatever its template says.
    void SetValue(bool on, bool notify = true);
    static UIToggle* ActiveOf(int group);
    /// The enabled toggles.
    static const std::vector<UIToggle*>& All() { return all; }

    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;
    void OnClick() override;

private:
    void Show(bool immediately);
    static inline std::vector<UIToggle*> all;
    bool value = false;
    bool started = false;
    // Numbers the choices by code or taps, so that the latest one in a group wins; 0: never chosen.
    static inline unsigned choices = 0;
    unsigned choice = 0;
    bool quiet = false; // the choice before the start raises no event
};

} // namespace engine
