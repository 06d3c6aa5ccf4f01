#pragma once
#include "ui/forward.h"
#include "ui/window/window_manager.h"

namespace yondel {

class UIFieldMenu;
class UITutorialOverlay;

/// Base of the windows that explain a menu to a new player. A script is one routine that uses the steps below and is
/// given to Run. The tutorial ends if something is missing or takes too long, but it waits for the player without a
/// time limit.
class UITutorialMenuBase : public WindowBase {
public:
    UITutorialMenuBase(); // defined where its widgets' classes are complete
    /// For tutorials without a script.
    void PlayDramaAndFilter(int dramaId, int index, std::function<void()> onEnd);
    void HideOverlays();
    void OnCreate() override { HideOverlays(); }

protected:
    static constexpr float WaitSecond = 0.5f, WaitIconLoadSecond = 1.5f, BackgroundAlpha = 0.6f;

    /// The object of a control or of one of its components; may be none.
    struct Control : Ref<SceneObject> {
        template <class T> Control(T* control) : Ref<SceneObject>(control ? &Of(*control) : nullptr) {}
        template <class T> Control(const Ref<T>& control) : Control(control.Get()) {}

    private:
        static SceneObject& Of(SceneObject& object) { return object; }
        static SceneObject& Of(const Component& component) { return component.object; }
    };
    /// Lets a script wait for a callback or an event.
    class Signal {
    public:
        auto Raiser() const
        {
            return [isRaised = isRaised](const auto&...) { *isRaised = true; };
        }
        bool operator()() const { return *isRaised; }

    private:
        std::shared_ptr<bool> isRaised = std::make_shared<bool>();
    };

    /// Blocks the player's touches, and closes the window when the script ends or fails.
    void Run(Routine script);
    /// `undo` runs when the window closes; the last one added runs first.
    void Finally(std::function<void()> undo) { undos.push_back(std::move(undo)); }
    /// A short wait between two steps.
    static Routine Pause();
    /// Plays a part of a drama over a shade of this opacity, and hides some windows meanwhile.
    Routine Drama(int dramaId, int index, float alpha = BackgroundAlpha, std::vector<WindowIndex> hidden = {});
    /// Plays a part of a drama without a shade.
    Routine PlayDrama(int dramaId, int index) { return Drama(dramaId, index, 0); }

    // These steps shade everything but one place, point at it, explain it in a balloon at this height (none with an
    // empty key), and wait for the tap. The script then does what the control would do.
    Routine Spotlight(Control control, std::string textKey = {}, float height = 0, float alpha = BackgroundAlpha);
    Routine SpotlightWithText(Control control, std::string text, float height, float alpha = BackgroundAlpha);
    /// Leaves the whole cell unshaded, but only its button takes the tap.
    Routine SpotlightIn(Control cell, Control button, std::string textKey, float height = 0);
    /// For a control that is rebuilt or replaced now and then: it is looked up again in each frame. The text is shown
    /// for `delay` seconds before the control is pointed at.
    Routine SpotlightFound(std::function<Control()> find, std::string textKey = {}, float delay = 0);
    /// For a position in the interface, without a shade. `place` returns none while it is out of sight.
    Routine TapAt(std::function<std::optional<Vec3>()> place, std::string textKey, float height);
    /// Points at the common dialog's OK button, and presses it after the tap.
    Routine PressDialogOk(std::string textKey = {}, float height = 0);
    /// Leaves the control unshaded until the next step. It can't be tapped.
    void Show(Control control);
    /// Leaves the control unshaded during the next drama. It can't be tapped.
    void Exhibit(Control control) { exhibit = control; }
    /// Lets the player's touches through until the next step.
    void LetPlayerAct() { HideOverlays(); }
    /// Waits until the player has closed the window, if it is open.
    Routine LetPlayerClose(WindowIndex window);

    Routine WaitUntil(std::function<bool()> condition);
    /// Waits, with the indicator, until the window has finished opening.
    Routine WaitForWindow(WindowIndex index, float delay = WaitSecond);
    template <class T>
    RoutineOf<Ref<T>> WaitFor(WindowIndex index = *WindowManager::ClassToWindowIndex<T>(), float delay = WaitSecond)
    {
        co_await WaitForWindow(index, delay);
        co_return WindowManager::GetWindow<T>(index);
    }
    Routine WaitOpenedFieldMenu();
    template <class T> static T& GetWindow() { return *Ref<T>(WindowManager::GetWindow<T>()); }
    static UIFieldMenu& FieldMenu();

    // These changes are undone when the window closes.
    void Hide(Hidden window, bool isHidden = true);
    void DisableMenuTutorials();
    void PauseInput(bool isPaused = true);
    void LockCamera();

    void OnAppear() override;
    void OnDisappear() override;
    void OnUpdate() override;

private:
    using Area = std::function<std::optional<Rect>()>;
    /// Whether something has come up meanwhile that the player has to read or answer.
    bool IsInterrupted() const;
    Routine RunToEnd(Routine script);
    Routine DramaThen(int dramaId, int index, std::function<void()> onEnd);
    void Explain(const std::string& text, float height, float alpha);
    Routine AwaitTap(Area lit, Area tapped);

    Field<Ref<UITutorialOverlay>> overlay{"overlay"};
    Ref<SceneObject> exhibit;
    std::optional<int> playingDrama;
    int dramaBefore = 0; // the one during which the tutorial has begun
    std::vector<std::function<void()>> undos;
};

} // namespace yondel
