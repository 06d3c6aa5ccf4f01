#pragma once
#include "ui/forward.h"
#include "ui/window/window_manager.h"

namespace yondel {

class UIFieldMenu;
class UITutorialOverlay;

/// Base of the windows that explain a menu to a new player. A script is one routine over the words below, given to Run.
/// Whatever is missing or takes too long ends it; only the player may take his time.
class UITutorialMenuBase : public WindowBase {
public:
    UITutorialMenuBase(); // where the classes of its widgets are known
    /// For a tutorial without a script.
    void PlayDramaAndFilter(int dramaId, int index, std::function<void()> onEnd);
    void HideOverlays();
    void OnCreate() override { HideOverlays(); }

protected:
    static constexpr float WaitSecond = 0.5f, WaitIconLoadSecond = 1.5f, BackgroundAlpha = 0.6f;

    /// The object of a control, or of any of its components; perhaps none.
    struct Control : Ref<SceneObject> {
        template <class T> Control(T* control) : Ref<SceneObject>(control ? &Of(*control) : nullptr) {}
        template <class T> Control(const Ref<T>& control) : Control(control.Get()) {}

    private:
        static SceneObject& Of(SceneObject& object) { return object; }
        static SceneObject& Of(const Component& component) { return component.object; }
    };
    /// For a callback or an event that a script waits for.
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

    /// Takes the player's touches away, and closes the window when the script has ended, however it does.
    void Run(Routine script);
    /// Is done when the window goes, the last one first.
    void Finally(std::function<void()> undo) { undos.push_back(std::move(undo)); }
    /// Between two steps.
    static Routine Pause();
    /// Over a shade of this opacity, with these windows out of the way.
    Routine Drama(int dramaId, int index, float alpha = BackgroundAlpha, std::vector<WindowIndex> hidden = {});
    /// Without a shade.
    Routine PlayDrama(int dramaId, int index) { return Drama(dramaId, index, 0); }

    // These shade all else, point, explain at a height (an empty key: not at all), and wait for the tap. The script
    // then does what the control would.
    Routine Spotlight(Control control, std::string textKey = {}, float height = 0, float alpha = BackgroundAlpha);
    Routine SpotlightWithText(Control control, std::string text, float height, float alpha = BackgroundAlpha);
    /// All of the cell is lit, and its button takes the tap.
    Routine SpotlightIn(Control cell, Control button, std::string textKey, float height = 0);
    /// One that is made anew now and then.
    Routine SpotlightFound(std::function<Control()> find, std::string textKey);
    /// A place of the interface, without a shade; none while it is out of sight.
    Routine TapAt(std::function<std::optional<Vec3>()> place, std::string textKey, float height);
    /// Presses the common dialog's OK after the tap.
    Routine PressDialogOk(std::string textKey = {}, float height = 0);
    /// Lit until the next step, and not to be tapped.
    void Show(Control control);
    /// Lit behind the next drama, and not to be tapped.
    void Exhibit(Control control) { exhibit = control; }
    /// The player's touches reach the game until the next step.
    void LetPlayerAct() { HideOverlays(); }
    /// If it is open, for as long as he likes.
    Routine LetPlayerClose(WindowIndex window);

    Routine WaitUntil(std::function<bool()> condition);
    /// Until it has finished opening, with the indicator.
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

    // What these switch comes back when the window goes.
    void Hide(Hidden window, bool isHidden = true);
    void DisableMenuTutorials();
    void PauseInput(bool isPaused = true);
    void LockCamera();

    void OnAppear() override;
    void OnDisappear() override;

private:
    using Area = std::function<std::optional<Rect>()>;
    Routine RunToEnd(Routine script);
    Routine DramaThen(int dramaId, int index, std::function<void()> onEnd);
    void Explain(const std::string& text, float height, float alpha);
    Routine AwaitTap(Area lit, Area tapped);

    Field<Ref<UITutorialOverlay>> overlay{"overlay"};
    Ref<SceneObject> exhibit;
    std::optional<int> playingDrama;
    std::vector<std::function<void()>> undos;
};

} // namespace yondel
