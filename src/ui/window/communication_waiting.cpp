/*
 * Shows the waiting windows and holds back field events until story and result windows have
 * closed. CommunicationWaiting counts its requests: OpenWnd adds one, CloseWnd takes one off, and
 * the window closes only at zero; ForceClose drops the whole count. WaitUIProcessController checks
 * a fixed list of windows, every 0.2 seconds for queued callbacks or every frame for routines that
 * wait themselves. It also clears the field's windows before an event.
 */
#include "ui/window/communication_waiting.h"

#include "core/ui_utility.h"
#include "player/surroundings.h"
#include "ui/window/if_open.h"
#include "ui/window/window_manager.h"
#include "ui/window/withdraw_openings.h"

#include "engine/log.h"
#include "engine/scene.h"
#include "engine/ui/touch.h"

#include <algorithm>

namespace yondel {

void CommunicationWaiting::OpenWnd(const std::string& text)
{
    // Counted here and not in the callback, which may run later, once the window has been made. A
    // CloseWnd in between then brings the count back to 0.
    ++count;
    WindowManager::PerformedToCreateAndWindow<CommunicationWaiting>(
        [text](CommunicationWaiting& window) {
            if (count == 0) return; // answered before the window had loaded
            window.Open();
            if (window.loadLabel) window.loadLabel->SetText(text);
            UIUtility::SetActive(window.loadLabel, !text.empty());
        },
        WindowIndex::CommunicationWaiting);
}

void CommunicationWaiting::CloseWnd()
{
    // After ForceClose has set the count to 0, a late CloseWnd would make it -1; the next OpenWnd
    // would then only reach 0 and show nothing.
    count = std::max(0, count - 1);
    if (const auto& manager = WindowManager::GetInstance())
        manager->object.GetScene().Service<TouchInput>().ContinuePlayerRequest();
    if (WindowBase* window = WindowManager::GetWindow(WindowIndex::CommunicationWaiting)) window->Close();
}

void CommunicationWaiting::ForceClose()
{
    ++forcedCloses;
    // The count must be 0 before Close is called, since Close does nothing while requests are
    // counted.
    if (std::exchange(count, 0) == 0) return;
    if (WindowBase* window = WindowManager::GetWindow(WindowIndex::CommunicationWaiting)) window->Close();
}

void CommunicationWaiting::Open()
{
    // A further request leaves the tweens of an open window alone; a window that is just closing
    // is opened afresh.
    if (!IsOpen() || isDuringCloseAnimation()) WaitUI::Open();
}
void CommunicationWaiting::Close()
{
    if (count == 0 && IsOpen()) WaitUI::Close();
}

void Indicator::OpenWnd(const std::string& msg)
{
    WindowManager::PerformedToCreateAndWindow<Indicator>(
        [msg](Indicator& window) {
            window.SetMessage(msg);
            WindowBase::OpenWnd(&window);
        },
        WindowIndex::Indicator);
}
void Indicator::CloseWnd() { WindowManager::Close(WindowIndex::Indicator); }
bool Indicator::IsOpened() { return IfOpen(WindowIndex::Indicator) != nullptr; }
void Indicator::SetMessage(const std::string& msg)
{
    if (message) message->SetText(msg);
}
void Indicator::OnUpdate()
{
    if (!icon) return;
    Transform& place = icon->transform;
    // Scaled by the frame time, so the speed doesn't depend on the frame rate: at -180 per second,
    // a frame of 0.02 s adds -3.6.
    place.SetLocalRotation(place.LocalRotation() * Turn({0, 0, anglePerSecond * object.GetScene().time.delta}));
}

std::vector<WindowIndex> WaitUIProcessController::GetWindowIndexes(std::optional<WindowIndex> caller)
{
    std::vector<WindowIndex> indexes{WindowIndex::Drama, WindowIndex::QuestOrder, WindowIndex::QuestReward,
        WindowIndex::DungeonResultWindow, WindowIndex::InstanceDungeonResultWindow};
    // Without a caller, no index equals the empty optional and the full list stays.
    std::erase_if(indexes, [&](WindowIndex index) { return index == caller; });
    return indexes;
}

namespace {
/// Also counts windows that are still being made; otherwise two would open at once.
bool AnyOpen(const std::vector<WindowIndex>& indexes)
{
    return std::ranges::any_of(indexes, [](WindowIndex index) { return WindowManager::IsActiveWindow(index); });
}
} // namespace

void WaitUIProcessController::SetAction(std::function<void()> endCallback, std::optional<WindowIndex> caller)
{
    StartRoutine(WaitForClose(GetWindowIndexes(caller), std::move(endCallback)));
}

Routine WaitUIProcessController::WaitForClose(
    std::vector<WindowIndex> windowIndexList, std::function<void()> endCallback)
{
    while (AnyOpen(windowIndexList)) {
        waitingCloseWindow = true;
        co_await Seconds(scanTimeInterval);
    }
    if (!endCallback) co_return;
    waitingCloseWindow = false;
    endCallback();
}

Routine WaitUIProcessController::WaitForNextProcessStart(std::optional<WindowIndex> caller)
{
    ExpectPlayer();
    while (AnyOpen(GetWindowIndexes(caller))) {
        co_await NextFrame();
        // Another reward, offer or drama that waits for the same windows comes first. It opens within one scan.
        const bool isLast = !AnyOpen(GetWindowIndexes(caller));
        // 1.5 * 0.2 s = 0.3 s is longer than one scan, so the queued callback can run first; the
        // loop condition then sees the window it opened and the wait goes on.
        if (isLast && GetInstance() && GetInstance()->WaitingCloseWindow()) co_await Seconds(1.5f * scanTimeInterval);
    }
}

void WaitUIProcessController::ExpectPlayer()
{
    if (Surroundings::IsLoadingScreenShown())
        Log(LogKind::Error, "waits for the player's input behind the loading screen");
}

bool WaitUIProcessController::IsEnabledBattleStart()
{
    return !AnyOpen(GetWindowIndexes()) && !Surroundings::IsPlayingEventScene();
}

void WaitUIProcessController::CloseWindowsWhenEventStart(bool gameMenuSkip)
{
    if (!gameMenuSkip) WithdrawOpenings(WindowTag::Field, WindowTag::AlWaysOpen);
    for (int i = 0; i < windowCount; ++i) {
        WindowBase* window = WindowManager::GetWindow(WindowIndex(i));
        if (!window || !window->IsOpen() || !window->IsTagged(WindowTag::Field) ||
            WindowIndex(i) == WindowIndex::FieldMenu)
            continue;
        auto* menu = dynamic_cast<GameMenuTemporarilyHideInfo::Target*>(window);
        if (!menu) {
            // Uses Close and not OnClickClose, which in FieldWindow would bring back the previous
            // window.
            window->ForgetWayBack();
            window->Close();
        } else if (!gameMenuSkip) {
            menu->OnClickClose();
        }
    }
}

} // namespace yondel
