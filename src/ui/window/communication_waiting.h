#pragma once
#include "ui/window/common_ui_manager.h"

#include "engine/ui/ui_label.h"

namespace yondel {

/// "connecting...": shown while any request to the server waits for its answer. Whoever sends one opens it before and
/// closes it when the answer or the failure has come. Meanwhile no game button acts.
class CommunicationWaiting : public WaitUI {
public:
    static void OpenWnd(const std::string& text = "connecting...");
    static void CloseWnd();
    /// Whatever is still waited for.
    static void ForceClose();
    static bool IsWaiting() { return count > 0; }
    /// How often it has been closed by force: what was opened before isn't open any more.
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

/// Holds back what comes next in the field until the windows of stories and results are closed.
class WaitUIProcessController : public YondelBehaviour, public MonoInstance<WaitUIProcessController> {
public:
    static constexpr float scanTimeInterval = 0.2f;
    /// The windows that are waited for, but for the one that asks.
    static std::vector<WindowIndex> GetWindowIndexes(std::optional<WindowIndex> caller = {});
    /// Calls back once they are closed: at once when none is open.
    void SetAction(std::function<void()> endCallback, std::optional<WindowIndex> caller = {});
    Routine WaitForClose(std::vector<WindowIndex> windowIndexList, std::function<void()> endCallback = {});
    /// Looks every frame.
    static Routine WaitForNextProcessStart(std::optional<WindowIndex> caller = {});
    /// For whoever begins to wait for the player: behind the loading screen nobody can answer, which is an error.
    static void ExpectPlayer();
    static bool IsEnabledBattleStart();
    /// The field's windows before an event; the game menu stays when it is skipped.
    static void CloseWindowsWhenEventStart(bool gameMenuSkip = false);
    bool WaitingCloseWindow() const { return waitingCloseWindow; }

    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }

private:
    bool waitingCloseWindow = false;
};

} // namespace yondel
