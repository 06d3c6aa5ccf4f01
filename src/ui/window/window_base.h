#pragma once
#include "core/yondel_behaviour.h"
#include "input_sound/input/key_input.h"
#include "resources/window_index.h"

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
///     BackKey<&UIMailWindow::OnClickClose> backKey;
template <auto Method> class BackKey : Handler<Method> {
public:
    BackKey() : Handler<Method>("BackButtonEvent") {}
};

/// Base of every window. Made once, it is opened and closed any number of times: open is its object while it is active.
/// Heirs that override a notice or a step of opening and closing call this class's own.
class WindowBase : public YondelBehaviour, public IKeyInputPriorityInfo {
public:
    using WindowChangeAction = Event<WindowBase&>;
    /// Told at every open and close, and when each has finished. Openers set them; ClearAction drops all.
    WindowChangeAction ActionOnOpen, ActionOnOpened, ActionOnClose, ActionOnClosed;

    /// The window to go back to.
    std::optional<WindowIndex> previousWindow;
    std::optional<WindowIndex> ThisWindowIndex;

    bool IsOpen() const { return object.Active(); }
    /// Open, with its opening finished.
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
    /// Hides the window's parts or shows them again; it stays open meanwhile.
    virtual void TemporirityDisplay(bool show);
    virtual bool IsCallItFromTemporarilyHideCountUpdate() const { return IsOpen(); }

    std::vector<ShortcutKeyCode> UsingKeyCodes() const override { return {}; }
    void ClearKeys() override { pressedKeyCodeList.clear(); }
    void AddPressedKey(ShortcutKeyCode code) override { pressedKeyCodeList.push_back(code); }

    void OnEnable() override;
    void OnDisable() override;

protected:
    /// Whether it claims its shortcuts while it is open.
    virtual bool HighPriority() const { return false; }
    bool GetKey(ShortcutKeyCode code) const;
    bool GetKeyOnHeatTime(ShortcutKeyCode code) const;
    virtual void Opened();
    virtual void Closed();
    /// Seconds that a managed close keeps the object alive.
    virtual float GetManageCloseWaitTime() const { return 0.6f; }
    void ManageOpen();
    void ManageClose();

    UIPanel* uiPanel() const { return object.Get<UIPanel>(); }
    void PlayAnimation(const std::string& name, PlayDirection dir);
    static void ObjectActivate(const Ref<SceneObject>& obj, bool is_active);

    Field<Ref<AnimationPlayer>> animTarget{"animTarget"};
    Field<std::string> openAnimClipName{"openAnimClipName"}, closeAnimClipName{"closeAnimClipName"};
    Field<PlayDirection> openAnimDirection{"openAnimDirection", PlayDirection::Forward};
    Field<PlayDirection> closeAnimDirection{"closeAnimDirection", PlayDirection::Forward};
    /// What TemporirityDisplay hides; with neither, all children.
    Field<std::vector<Ref<UIPanel>>> hideTargetPanelsForTemporarily{"hideTargetPanelsForTemporarily"};
    Field<std::vector<Ref<SceneObject>>> hideTargetObjectsForTemporarily{"hideTargetObjectsForTemporarily"};

private:
    void OnActiveAnimationOpened();
    std::vector<Ref<SceneObject>> GetHideTargetObjectsForTemporarily() const;
    Routine ManageCloseWait(float seconds);

    std::vector<ShortcutKeyCode> pressedKeyCodeList; // in this frame
    bool isOpend = false;
    bool duringOpenAnimation = false;
    bool duringCloseAnimation = false;
    bool duringManageClose = false;
    bool temporarilyHidden = false;
    std::vector<Ref<SceneObject>> temporarilyHiddenObjects;
    std::optional<int> defaultPanelDepth;
    Running manageCloseWait;
};

} // namespace yondel
