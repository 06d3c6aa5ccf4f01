/*
 * Keeps one on/off flag for each debug option and applies it to the display concerned, and sends
 * debug commands to the server. ShowUI is the path for each change: it stores the flag, makes sure
 * the manager exists, then switches the counter, the window or the overlay. The flags are static,
 * so they can be set before the manager exists, and OnStart applies them all again. Commands go
 * through SendDebugCommands, which may ask in a dialog before SendAgreed is reached.
 */
#include "tools/debug_manager.h"

#include "boot/game_main_object.h"
#include "net/network_manager.h"
#include "protocol/session.h"
#include "tools/debug/ui_debug_overlay.h"
#include "tools/debug/ui_fps_display.h"
#include "tools/fps_counter.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/window/window_manager.h"

#include "engine/scene.h"
#include "engine/text.h"

namespace yondel {

DebugManager& DebugManager::CreateInstance()
{
    if (!GetInstance()) {
        Scene& scene = Scene::Current();
        scene.Keep(scene.Create("DebugManagerObject").Add<DebugManager>().object);
    }
    return *GetInstance();
}

void DebugManager::OnStart()
{
    for (int type = FPS; type < OptionCount; ++type) ShowUI(OptionTypes(type), isActive[type]);
}

void DebugManager::ShowUI(OptionTypes type, bool status)
{
    // The flag is stored first because the overlay call below reads the flags of both boxes, not
    // the argument.
    isActive[type] = status;
    CreateInstance();
    if (type == FPS) FPSCounter::SetActive(status);
    if (type == DebugInfo) SetDebuginfoActive(status);
    if (type == MemMonitor || type == DebugConsole) UIDebugOverlay::Show(isActive[MemMonitor], isActive[DebugConsole]);
}

void DebugManager::SetDebuginfoActive(bool isActive)
{
    WindowManager::PerformedToCreateAndWindow<FPSDisplay>(
        [isActive](FPSDisplay& window) {
            if (isActive)
                window.Open();
            else
                window.Close();
        },
        WindowIndex::FPSDisplay);
}

void DebugManager::OnSceneStartCreateDebugInfo()
{
    for (const OptionTypes type : {DebugInfo, MemMonitor, DebugConsole})
        if (isActive[type]) ShowUI(type, true);
}

void DebugManager::BeginStatsFrame()
{
    if (WindowManager::GetWindow(WindowIndex::FPSDisplay)) FPSCounter::SetActive(true);
}
void DebugManager::EndStatsFrame()
{
    if (WindowManager::GetWindow(WindowIndex::FPSDisplay)) FPSCounter::SetActive(false);
}

void DebugManager::SendAgreed(const std::string& command)
{
    if (NetworkManager::ExistSender()) Sender().Send(debugcommand{command});
}

std::string DebugManager::Warning()
{
    const auto& game = GameMainObject::GetInstance();
    // The text ends in a line break, so the command follows on its own line in the dialog.
    return game && game->IsConnectedToProduction() ? "本番環境ですが実行しますか？\n" : "";
}

void DebugManager::SendDebugCommand(const std::string& command, std::function<void()> then)
{
    SendDebugCommands({command}, std::move(then));
}

void DebugManager::SendDebugCommands(std::vector<std::string> commands, std::function<void()> then)
{
    if (!NetworkManager::ExistSender() || commands.empty()) return;
    // Both strings are made before the list is moved into the lambda, which leaves nothing to read
    // here. For three commands the dialog shows the first and "(+2)".
    const std::string warning = Warning(), first = commands.front();
    const std::string more = commands.size() > 1 ? Format(" (+{0})", commands.size() - 1) : "";
    const auto send = [commands = std::move(commands), then = std::move(then)] {
        // The dialog may be answered much later, so the sender is checked again. If it is gone,
        // `then` is not called either.
        if (!NetworkManager::ExistSender()) return;
        for (const std::string& command : commands) SendAgreed(command);
        SafeInvoke(then);
    };
    if (warning.empty()) return send();
    CommonDialogManager::Open_OkCancel(warning + first + more, send);
}

} // namespace yondel
