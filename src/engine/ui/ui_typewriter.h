#pragma once
#include "engine/ui/calls.h"
#include "engine/ui/ui_label.h"

namespace engine {

/// Shows the text of its object's label letter by letter, from when it is switched on.
class UITypewriter : public Component {
public:
    Field<int> charsPerSecond{"charsPerSecond", 20};
    Field<Calls> onFinished{"onFinished"};

    bool IsActive() const { return active; }
    void ResetToBeginning();
    /// Shows the whole text at once.
    void Finish();
    void OnEnable() override { ResetToBeginning(); }
    void OnUpdate() override;

private:
    bool active = false;
    float shown = 0;
};

} // namespace engine
