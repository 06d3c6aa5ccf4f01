/*
 * Keeps one waiting window on screen while components load. Each loading component adds itself to
 * the shared controlList; the first one opens the window, and the last one to be disabled closes
 * it. CommonUIManager makes that window from its prefab on first use and deletes it when it is
 * destroyed itself.
 */
#include "ui/window/common_ui_manager.h"

#include "core/ui_utility.h"
#include "engine/scene.h"
#include "engine/ui/ui_widget.h"

namespace yondel {

void WaitUI::Open()
{
    WindowBase::Open();
    for (const auto& tween : tweens) {
        if (!tween) continue;
        tween->Rewind();
        tween->PlayForward();
    }
}

void WaitUI::Close()
{
    for (const auto& widget : widgets)
        if (widget) widget->SetAlpha(0);
    WindowBase::Close();
}

WaitUI* CommonUIManager::waitUI()
{
    if (!waiting) {
        waiting = UIUtility::InstantiateGetComponent(&object, waitUIPrefab);
        if (waiting) waiting->object.SetActive(false);
    }
    return waiting.Get();
}

void CommonUIManager::OnDestroy()
{
    RemoveInstance(*this);
    if (waiting) waiting->DeleteThisObject();
}

void WaitUIControl::LoadStart()
{
    isStarted = true;
    waitForReady.Stop();
    waitForReady = StartRoutine(WaitForReady());
}

Routine WaitUIControl::WaitForReady()
{
    // Dead references would keep the list from being empty, so `first` would be false and the
    // window would stay closed.
    std::erase_if(controlList, [](const auto& control) { return !control; });
    const bool first = controlList.empty();
    controlList.emplace_back(this);
    const auto& common = CommonUIManager::GetInstance();
    if (WaitUI* indicator = first && common ? common->waitUI() : nullptr; indicator && !indicator->IsOpen()) {
        WindowBase::OpenWnd(indicator);
        co_await NextFrame();
    }
    co_await Load();
    isComplete = true;
    DestroyThis();
}

void WaitUIControl::DestroyThis() { object.GetScene().Destroy(this); }

void WaitUIControl::OnEnable()
{
    // A load cut off by OnDisable starts again from the beginning, since isStarted stays true.
    if (isStarted && !isComplete) LoadStart();
}

void WaitUIControl::OnDisable()
{
    if (!isStarted) return;
    waitForReady.Stop();
    // Repeated LoadStart calls may have added this component more than once; every entry goes.
    std::erase_if(controlList, [this](const auto& control) { return !control || control == this; });
    const auto& common = CommonUIManager::GetInstance();
    if (controlList.empty() && common) WindowBase::CloseWnd(common->waitUI());
}

} // namespace yondel
