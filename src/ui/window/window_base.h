#pragma once
#include "input_sound/input/key_input.h"
#include "resources/window_index.h"
#include "ui/ui_view.h"

#include "engine/event.h"
#include "engine/ui/clip_run.h"
#include "engine/ui/ui_panel.h"

#include <optional>

namespace yondel {

/// Groups of windows, for closing, deleting and hiding many at once.
enum class WindowTag : std::uint32_t {
    None = 1,
    Field = 2,
    Battle = 4,
    Common = 8,
    Event = 16,
    Notification = 32,
    Foreground = 64,
    AlWaysOpen = 128,
    Child = 256,
    FrequentlyUsedFieldUI = 512,
    FieldNotYondel = 1024,
};
constexpr WindowTag operator|(WindowTag a, WindowTag b) { return WindowTag(std::uint32_t(a) | std::uint32_t(b)); }
constexpr WindowTag operator&(WindowTag a, WindowTag b) { return WindowTag(std::uint32_t(a) & std::uint32_t(b)); }
constexpr bool HasAny(WindowTag tags, WindowTag wanted) { return (tags & wanted) != WindowTag{}; }
constexpr bool HasAll(WindowTag tags, WindowTag wanted) { return (tags & wanted) == wanted; }

/// The method that the device's back key calls on its window:
///     BackKey<&FieldWindow::OnClickClose> backKey;
template <auto Method> class BackKey : Handler<Method> {
public:
    BackKey() : Handler<Method>("BackButtonEvent") {}
};

/// Base of every window. A window is made once, then opened and closed any number of times; it is open while its object
/// is active. Subclasses that override a step of opening or closing must call this class's.
///
/// A window that the player opens reacts to taps at once. One that a server or a timer opens ignores them for a moment,
/// because the player meant what was there before.
class WindowBase : public UIView, public IKeyInputPriorityInfo {
public:
    using WindowChangeAction = Event<WindowBase&>;
    /// Called when the window opens or closes, and when its animation for that has finished. ClearAction removes all
    /// handlers.
    WindowChangeAction ActionOnOpen, ActionOnOpened, ActionOnClose, ActionOnClosed;

    /// The window to go back to.
    std::optional<WindowIndex> previousWindow;
    std::optional<WindowIndex> ThisWindowIndex;
    /// Sets an action that leads the player back after the next closing; it replaces the previous one. When the game
    /// itself closes the window to show something else, it calls ForgetWayBack before.
    void SetWayBack(std::function<void()> action) { wayBack = std::move(action); }
    void ForgetWayBack();

    bool IsOpen() const { return object.Active(); }
    /// Whether the window is open and its opening animation is over.
    bool IsOpend() const { return IsOpen() && isOpend; }
    bool isDuringOpenAnimation() const { return duringOpenAnimation; }
    bool isDuringCloseAnimation() const { return duringCloseAnimation; }
    bool IsTemporarilyHidden() const { return temporarilyHidden; }
    bool IsTagged(WindowTag tags) const { return HasAll(GetTags(), tags); }

    static void OpenWnd(const Ref<WindowBase>& wnd);
    static void CloseWnd(const Ref<WindowBase>& wnd);
    void OpenPreviousWindow();
    void ClosePreviousWindow();
    int NowPanelDepth() const;
    int DefaultPanalDepth() const { return defaultPanelDepth.value_or(NowPanelDepth()); }

    virtual WindowTag GetTags() const { return WindowTag::None; }
    virtual void ReOpen();
    virtual void Open();
    virtual void ReClose() {}
    virtual void Close();
    virtual void ClearAction();
    /// Hides the window or shows it again. A hidden window stays open and keeps running, but is invisible and takes no
    /// taps.
    virtual void TemporirityDisplay(bool show);
    virtual bool IsCallItFromTemporarilyHideCountUpdate() const { return IsOpen(); }

    std::vector<ShortcutKeyCode> UsingKeyCodes() const override { return {}; }
    void ClearKeys() override { pressedKeyCodeList.clear(); }
    void AddPressedKey(ShortcutKeyCode code) override { pressedKeyCodeList.push_back(code); }

    void OnEnable() final;
    void OnDisable() final;

protected:
    /// A window that is hidden, or one part of it, as ui/window/temporarily_hide.h numbers them.
    struct Hidden {
        Hidden(WindowIndex window, int part = 0) : window(window), part(part) {}
        WindowIndex window;
        int part;
    };
    // Call these functions in OnAppear. Their effect ends when the window disappears.
    void HideWhileOpen(std::initializer_list<Hidden> windows);
    /// Hides the windows that are open now and have any of the tags.
    void HideWhileOpen(WindowTag tags);
    void Hide3DUIWhileOpen(int categoryIndex = 0);
    void HideBattleUIWhileOpen(int categoryIndex = 0);
    void BlurWhileOpen();            // blurs what is behind the window
    void CountAsMenuWhileOpen();     // WindowManager::IsActivedMenu() returns true meanwhile
    void BlockFieldTouchWhileOpen(); // characters in the field take no taps meanwhile
    /// Pass this to WhileAlive for callbacks that must not run after the window has closed.
    const Tracked& WhileOpen() const { return WhileHearing(); }

    /// Whether the window gets its shortcut keys by priority while it is open.
    virtual bool HighPriority() const { return false; }
    bool GetKey(ShortcutKeyCode code) const;
    bool GetKeyOnHeatTime(ShortcutKeyCode code) const;
    static void ResetHeatTime() { KeyInputTransfer::Instance().ResetHeatTime(); }
    virtual void Opened();
    virtual void Closed();
    /// Seconds for which ManageClose keeps the object active.
    virtual float GetManageCloseWaitTime() const { return 0.6f; }
    void ManageOpen();
    void ManageClose();

    UIPanel* uiPanel() const { return object.Get<UIPanel>(); }
    void PlayAnimation(const std::string& name, PlayDirection dir);
    static void ObjectActivate(const Ref<SceneObject>& obj, bool is_active);

    Field<Ref<AnimationPlayer>> animTarget{"m_animTarget"};
    Field<std::string> openAnimClipName{"m_openAnimClipName"}, closeAnimClipName{"m_closeAnimClipName"};
    Field<PlayDirection> openAnimDirection{"m_openAnimDirection", PlayDirection::Forward};
    Field<PlayDirection> closeAnimDirection{"m_closeAnimDirection", PlayDirection::Forward};
    /// What TemporirityDisplay hides. If both are empty, it hides the whole window.
    Field<std::vector<Ref<UIPanel>>> hideTargetPanelsForTemporarily{"hideTargetPanelsForTemporarily"};
    Field<std::vector<Ref<SceneObject>>> hideTargetObjectsForTemporarily{"hideTargetObjectsForTemporarily"};

private:
    void RegisterWhileOpen(std::function<void(bool isUse)> registration);
    void OnActiveAnimationOpened();
    Routine ManageCloseWait(float seconds);

    std::vector<ShortcutKeyCode> pressedKeyCodeList; // the keys pressed in this frame
    std::vector<std::function<void(bool)>> registrations;
    std::function<void()> wayBack;
    bool isOpend = false;
    bool duringOpenAnimation = false;
    bool duringCloseAnimation = false;
    bool duringManageClose = false;
    bool temporarilyHidden = false;
    bool isClosedByPlayer = false;
    std::optional<int> defaultPanelDepth;
    Running manageCloseWait;
};

} // namespace yondel
