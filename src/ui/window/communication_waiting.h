#pragma once
#include "ui/window/common_ui_manager.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// "connecting...": shown while any request waits for its reply. The sender of a request opens it before and closes it
/// when the reply has come or the request has failed. No game button acts meanwhile.
class CommunicationWaiting : public WaitUI {
public:
    static void OpenWnd(const std::string& text = "connecting...");
    static void CloseWnd();
    /// Closes the window regardless of the requests that still wait.
    static void ForceClose();
    static bool IsWaiting() { return count > 0; }
    /// The number of ForceClose calls. If it has changed, a window opened before that is no longer open.
    static int ForcedCloses() { return forcedCloses; }

    void Open() override;
    void Close() override;

private:
    Field<Ref<UILabel>> loadLabel{"loadLabel"};
    static inline int count = 0, forcedCloses = 0;
};

/// A message beside a turning icon.
class Indicator : public WindowBase {
public:
    static void OpenWnd(const std::string& msg);
    static void CloseWnd();
    static bool IsOpened();
    void SetMessage(const std::string& msg);
    void OnUpdate() override;

private:
    Field<Ref<UIWidget>> icon{"icon"};
    Field<Ref<UILabel>> message{"message"};
    Field<float> anglePerSecond{"anglePerSecond", -180};
};

/// Delays the field's next event until the windows of stories and results are closed.
class WaitUIProcessController : public YondelBehaviour, public MonoInstance<WaitUIProcessController> {
public:
    static constexpr float scanTimeInterval = 0.2f;
    /// The windows to wait for, except the caller's own.
    static std::vector<WindowIndex> GetWindowIndexes(std::optional<WindowIndex> caller = {});
    /// Calls `endCallback` once these windows are closed: at once if none is open.
    void SetAction(std::function<void()> endCallback, std::optional<WindowIndex> caller = {});
    Routine WaitForClose(std::vector<WindowIndex> windowIndexList, std::function<void()> endCallback = {});
    /// Waits for these windows and checks them in every frame.
    static Routine WaitForNextProcessStart(std::optional<WindowIndex> caller = {});
    /// Call this before waiting for the player's input. Logs an error if the loading screen is shown, since it takes no
    /// input.
    static void ExpectPlayer();
    static bool IsEnabledBattleStart();
    /// Closes the field's windows before an event. With `gameMenuSkip`, the game menu stays open.
    static void CloseWindowsWhenEventStart(bool gameMenuSkip = false);
    bool WaitingCloseWindow() const { return waitingCloseWindow; }

    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }

private:
    bool waitingCloseWindow = false;
};

} // namespace yondel
