#pragma once
#include "input_sound/input/press_reactions.h"
#include "input_sound/input/virtual_button.h"

namespace yondel {

/// A button on the screen that plays clips, makes objects and can destroy itself when it is pressed or released.
class AnimationButton : public VirtualButton, public PressReactions {
public:
    void ButtonDown() { OnButtonDown(); }
    void OnStart() override;

protected:
    void OnButtonDown() override;
    void OnButtonUp() override;

private:
    Field<bool> ButtonDownDie{"ButtonDownDie"}, ButtonUpDie{"ButtonUpDie"};
    // if false, the press or the release has no effect
    Field<bool> UseDownAnim{"UseDownAnim", true}, UseUpAnim{"UseUpAnim", true};
};

} // namespace yondel
