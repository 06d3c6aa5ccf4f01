/*
 * Takes a window through opening and closing, with or without an animation, and ends its effects
 * on other windows when it disappears. Open leads to Opened and Close to Closed, at once if no
 * clip has started, otherwise when the clip finishes. The functions named WhileOpen store
 * registrations, which OnDisable calls with false. OnDisable also completes a closing that was cut
 * short because the object was switched off.
 */
#include "ui/window/window_base.h"

#include "core/ui_utility.h"
#include "engine/ui/touch.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {

void WindowBase::OpenWnd(const Ref<WindowBase>& wnd)
{
    if (!wnd) return;
    // During the closing animation the object is still active, so such a window goes to ReOpen,
    // which turns the closing around.
    if (!wnd->IsOpen()) return wnd->Open();
    TouchInput::Get().IgnoreQuickTapsUnlessRequested(wnd->object); // the window's content is about to change
    wnd->ReOpen();
}
void WindowBase::CloseWnd(const Ref<WindowBase>& wnd)
{
    if (!wnd) return;
    if (wnd->IsOpen())
        wnd->Close();
    else
        wnd->ReClose();
}

void WindowBase::OpenPreviousWindow()
{
    if (!previousWindow) return;
    if (WindowBase* window = WindowManager::GetWindow(*previousWindow)) window->Open();
}
void WindowBase::ClosePreviousWindow()
{
    if (!previousWindow) return;
    if (WindowBase* window = WindowManager::GetWindow(*previousWindow)) window->Close();
}

int WindowBase::NowPanelDepth() const
{
    const UIPanel* panel = uiPanel();
    return panel ? panel->Depth() : 0;
}

void WindowBase::Open()
{
    isOpend = duringOpenAnimation = duringCloseAnimation = false;
    // Stored at the first opening only, so DefaultPanalDepth still gives the original depth when
    // the panel's depth changes later.
    if (!defaultPanelDepth && uiPanel()) defaultPanelDepth = NowPanelDepth();
    // Of windows with the same depth, the one that was opened last is in front.
    const Transform* parent = transform.Parent();
    if (!object.Active() && parent && parent->object.Get<WindowManager>()) transform.SetIndex(parent->Count());
    object.SetActive(true);
    if (!object.ActiveSelf()) return; // closed at once, because another window hides it
    if (HighPriority()) KeyInputUIPriorityManager::Instance().Add(*this);
    if (animTarget && !openAnimClipName.empty()) {
        // If no run comes back, the flag stays false and Opened is called directly below, so the
        // window doesn't wait for an animation that never ends.
        if (ClipRun* run = ClipRun::Play(animTarget, openAnimClipName, openAnimDirection, {.activateFirst = true})) {
            run->onFinished.SetOnly<&WindowBase::OnActiveAnimationOpened>(*this);
            duringOpenAnimation = true;
        }
        animTarget->Sample();
    }
    ActionOnOpen(*this);
    if (!duringOpenAnimation) Opened();
}

void WindowBase::OnActiveAnimationOpened()
{
    Opened();
    // Anchored parts adapt to where the animation has ended.
    for (UIRect* rect : object.Below<UIRect>()) rect->ResetAnchors();
}

void WindowBase::Opened()
{
    ActionOnOpened(*this);
    isOpend = true;
    duringOpenAnimation = false;
}

void WindowBase::ReOpen()
{
    if (duringCloseAnimation) Open();
}

void WindowBase::Close()
{
    // Added with |= so that a second Close from the game during the animation doesn't erase that
    // the player began it. Closed resets it.
    isClosedByPlayer |= object.GetScene().Service<TouchInput>().IsPlayerRequest();
    duringOpenAnimation = duringCloseAnimation = false;
    if (animTarget && !closeAnimClipName.empty()) {
        const PlayDirection end =
            closeAnimDirection == PlayDirection::Forward ? PlayDirection::Forward : PlayDirection::Reverse;
        if (ClipRun* run = ClipRun::Play(animTarget, closeAnimClipName, closeAnimDirection, {.deactivateAfter = end})) {
            run->onFinished.SetOnly<&WindowBase::Closed>(*this);
            duringCloseAnimation = true;
        }
        animTarget->Sample();
    }
    ActionOnClose(*this);
    if (!duringCloseAnimation) Closed();
}

void WindowBase::Closed()
{
    // Becomes empty if one of the steps below destroys the window; its own event is then not
    // called.
    const Ref<WindowBase> alive = this;
    const WindowChangeAction tell = ActionOnClosed; // a copy, since closing may clear the event
    // Taken out before any handler runs, so the way back is used once, still works if the window
    // is destroyed, and one that a handler sets now is kept for the next closing.
    const auto leadBack = std::exchange(wayBack, {});
    const bool wasClosedByPlayer = std::exchange(isClosedByPlayer, false);
    duringCloseAnimation = duringManageClose = false; // otherwise OnDisable would call this again
    object.SetActive(false);
    if (HighPriority()) KeyInputUIPriorityManager::Instance().Remove(*this);
    // Without a finger on the screen, presses and drags that began on the window end.
    TouchInput& touches = object.GetScene().Service<TouchInput>();
    if (touches.Down().empty()) touches.ForgetAll();
    if (wasClosedByPlayer) touches.ContinuePlayerRequest(); // the same tap may open another window
    // Comes last, so that handlers find everything restored that the window had hidden, and may open it again.
    if (alive) tell(*this);
    SafeInvoke(leadBack);
}

bool WindowBase::GetKey(ShortcutKeyCode code) const
{
    return std::ranges::find(pressedKeyCodeList, code) != pressedKeyCodeList.end();
}

bool WindowBase::GetKeyOnHeatTime(ShortcutKeyCode code) const
{
    return GetKey(code) && KeyInputTransfer::Instance().HeatTime() <= 0;
}

void WindowBase::ForgetWayBack()
{
    previousWindow.reset();
    wayBack = {};
}

void WindowBase::ClearAction()
{
    wayBack = {};
    for (WindowChangeAction* action : {&ActionOnOpen, &ActionOnOpened, &ActionOnClose, &ActionOnClosed})
        action->Clear();
}

void WindowBase::OnEnable()
{
    // By default a closed window isn't told of requests to hide it, so those that came meanwhile
    // are applied now, before the window appears.
    if (const auto& manager = WindowManager::GetInstance(); manager && ThisWindowIndex)
        manager->RefreshTemporarilyHideWindow(*ThisWindowIndex);
    if (!ActiveAndEnabled()) return; // some windows close instead of being hidden
    if (!WindowMaking::IsUnderWay()) object.GetScene().Service<TouchInput>().IgnoreQuickTapsUnlessRequested(object);
    UIView::OnEnable();
}

void WindowBase::OnDisable()
{
    // The list is emptied before the calls, so each registration ends once and the next opening
    // starts without old ones.
    for (const auto& registration : std::exchange(registrations, {})) registration(false);
    UIView::OnDisable();
    // The window was switched off or destroyed from outside while it was closing.
    if (duringManageClose || duringCloseAnimation) Closed();
}

// Calls the registration with true now and keeps it for OnDisable to call with false. An inactive
// window registers nothing, because no OnDisable would follow to undo it.
void WindowBase::RegisterWhileOpen(std::function<void(bool isUse)> registration)
{
    if (!ActiveAndEnabled()) return;
    registration(true);
    registrations.push_back(std::move(registration));
}

void WindowBase::HideWhileOpen(std::initializer_list<Hidden> windows)
{
    for (const Hidden hidden : windows)
        RegisterWhileOpen([this, hidden](bool isUse) {
            WindowManager::SetTemporarilyHideWindow(*this, hidden.window, isUse, hidden.part);
        });
}
void WindowBase::HideWhileOpen(WindowTag tags)
{
    WindowManager::GetOpenedWindows(tags, {}, [this](const WindowBase& window, WindowIndex index) {
        if (&window != this) HideWhileOpen({index});
    });
}
void WindowBase::Hide3DUIWhileOpen(int categoryIndex)
{
    RegisterWhileOpen([=, this](bool isUse) { WindowManager::SetTemporarilyHide3DUI(*this, isUse, categoryIndex); });
}
void WindowBase::HideBattleUIWhileOpen(int categoryIndex)
{
    RegisterWhileOpen(
        [=, this](bool isUse) { WindowManager::SetTemporarilyHideBattleUI(*this, isUse, categoryIndex); });
}
void WindowBase::BlurWhileOpen()
{
    RegisterWhileOpen([this](bool isUse) { WindowManager::SetEffectBlurUser(*this, isUse); });
}
void WindowBase::CountAsMenuWhileOpen()
{
    RegisterWhileOpen([this](bool isUse) { WindowManager::SetActivedMenu(*this, isUse); });
}
void WindowBase::BlockFieldTouchWhileOpen()
{
    RegisterWhileOpen([this](bool isUse) { WindowManager::SetInvalidTouchCharacterWindow(*this, isUse); });
}

void WindowBase::ManageOpen()
{
    // Together with stopping the wait, this keeps a pending ManageClose from closing the window
    // that is opened again.
    duringManageClose = false;
    manageCloseWait.Stop();
    object.SetActive(true);
}

// Closes after a wait instead of an animation: with the default of 0.6 the object stays active for
// 0.6 seconds before Closed runs, with 0 or less it closes at once. Calling it again restarts the
// wait.
void WindowBase::ManageClose()
{
    manageCloseWait.Stop();
    const float seconds = GetManageCloseWaitTime();
    if (seconds <= 0) return Closed();
    duringManageClose = true;
    manageCloseWait = StartRoutine(ManageCloseWait(seconds));
}

Routine WindowBase::ManageCloseWait(float seconds)
{
    co_await Seconds(seconds);
    Closed();
}

void WindowBase::TemporirityDisplay(bool show)
{
    temporarilyHidden = !show;
    for (const auto& panel : hideTargetPanelsForTemporarily)
        if (panel) panel->SetHidden(!show);
    for (const auto& target : hideTargetObjectsForTemporarily)
        if (target) SetHidden(*target, !show);
    // Decided by the lists' sizes, so a list that holds only destroyed targets hides nothing
    // rather than the whole window.
    if (hideTargetPanelsForTemporarily.empty() && hideTargetObjectsForTemporarily.empty()) SetHidden(object, !show);
}

void WindowBase::PlayAnimation(const std::string& name, PlayDirection dir)
{
    if (!animTarget || name.empty()) return;
    ClipRun::Play(animTarget, name, dir);
    animTarget->Sample();
}

void WindowBase::ObjectActivate(const Ref<SceneObject>& obj, bool is_active) { UIUtility::SetActive(obj, is_active); }

} // namespace yondel
