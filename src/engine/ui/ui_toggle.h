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
    Event<> onTapAgain;        // it is on, and a tap leaves it so
    Field<int> group{"group"}; // 0: alone
    Field<bool> startsOn{"startsOn"};
    Field<bool> mayBeNone{"mayBeNone"};                // a tap switches the one of its group off that is on
    Field<Ref<UIWidget>> activeSprite{"activeSprite"}; // seen while it is on
    Field<bool> fades{"fades", true};
    /// The next change is shown without fading.
    bool oneshotInstantTween = false;

    bool Value() const { return started ? value : startsOn; }
    /// Code may always switch it off, a tap only when its group may be without. Before its start this is what it starts
    /// with, whatever templates say.
    void SetValue(bool on, bool notify = true);
    static UIToggle* ActiveOf(int group);
    /// The enabled ones.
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
    // What code chose before the start; 0: nothing. The latest choice in a group holds.
    static inline unsigned choices = 0;
    unsigned choice = 0;
    bool quiet = false; // that is not to be told
};

} // namespace engine
