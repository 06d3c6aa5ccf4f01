#pragma once
#include "ui/forward.h"
#include "ui/window/window_base.h"

namespace yondel {

class UIFieldMenu;

/// Base of the windows that explain a menu to a new player. A script is one routine over the words below, given to Run.
class UITutorialMenuBase : public WindowBase {
public:
    UITutorialMenuBase(); // where the classes of its widgets are known
    /// With a drama, after which it calls back.
    void PlayDramaAndFilter(int dramaId, int index, std::function<void()> onEnd);
    void HideOverlays();
    void OnCreate() override { HideOverlays(); }

protected:
    /// Takes the player's touches away, and closes the window when the script has ended, however it does.
    void Run(Routine script);
    /// Between two steps.
    static Routine Pause();
    /// Darkens all but this control, points at it, explains it at this height, and waits for the tap. The script then
    /// does what the control would. A control that isn't seen ends the script.
    Routine Spotlight(Ref<SceneObject> control, std::string textKey, float height);
    Routine SpotlightWithText(Ref<SceneObject> control, std::string text, float height);
    /// After any that is playing. The player has his touches back for that time.
    Routine PlayDrama(int dramaId, int index);
    // These end the script when it takes too long.
    static Routine WaitForWindow(WindowIndex index);
    static Routine WaitOpenedFieldMenu();
    static Routine WaitUntil(std::function<bool()> condition);
    /// Ends the script when there is none.
    static UIFieldMenu& FieldMenu();

    void OnAppear() override;
    void OnDisappear() override;

private:
    Routine RunToEnd(Routine script);

    Field<Ref<SceneObject>> guiFront{"guiFront"}, frontObjectsPanel{"frontObjectsPanel"}, menuExplain{"menuExplain"};
    Field<Ref<UIWidget>> guiFrontFilter{"guiFrontFilter"};
    Field<Ref<UILabel>> messageLabel{"explainLabel"};
    Ref<SceneObject> copiedButton;
};

} // namespace yondel
