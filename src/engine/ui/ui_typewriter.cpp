/*
 * Reveals a label's text by raising its count of shown characters each update, until the layout's
 * count is reached and Finish raises the event.
 */
#include "engine/ui/ui_typewriter.h"

#include "engine/scene.h"

namespace engine {

void UITypewriter::ResetToBeginning()
{
    auto* label = object.Get<UILabel>();
    active = label != nullptr;
    shown = 0;
    if (label) label->SetShownCharacters(0);
}

void UITypewriter::OnUpdate()
{
    auto* label = object.Get<UILabel>();
    if (!active || !label) return;
    // The fraction carries over: at 20 per second, an update of 0.02 seconds adds 0.4.
    shown += static_cast<float>(charsPerSecond) * object.GetScene().time.realDelta;
    if (shown >= static_cast<float>(label->Layout().CharacterCount()))
        Finish();
    else
        label->SetShownCharacters(static_cast<int>(shown));
}

void UITypewriter::Finish()
{
    if (!active) return;
    // Cleared before the event, so a handler that calls Finish again does nothing.
    active = false;
    if (auto* label = object.Get<UILabel>()) label->SetShownCharacters(std::numeric_limits<int>::max());
    onFinished(object);
}

} // namespace engine
