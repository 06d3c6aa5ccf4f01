#pragma once
#include "core/common.h"
#include "engine/component.h"

#include <array>
#include <functional>
#include <string>
#include <vector>

namespace yondel {

/// Shows developers the frame rate, memory use and log of the running game, and sends their commands to the servers. It
/// is made on first use and survives changes of scene.
class DebugManager final : public Component, public MonoInstance<DebugManager> {
public:
    enum OptionTypes { FPS, DebugInfo, MemMonitor, DebugConsole, LogDebug, LogWarning, LogError, OptionCount };

    static DebugManager& CreateInstance();
    static bool IsMenuActive(OptionTypes type) { return isActive[type]; }
    static void ShowUI(OptionTypes type, bool status);

    /// The title and the field call this when they start. It opens the displays that are switched on.
    static void OnSceneStartCreateDebugInfo();
    // These functions do nothing unless the frame rate is being shown.
    static void BeginStatsFrame();
    static void EndStatsFrame();

    /// Sends a command to the present server. On the production servers it asks the developer first. `then` is called
    /// once the command is sent.
    static void SendDebugCommand(const std::string& command, std::function<void()> then = {});
    static void SendDebugCommands(std::vector<std::string> commands, std::function<void()> then = {});
    /// Sends without asking, for what the developer has already confirmed.
    static void SendAgreed(const std::string& command);
    /// The warning at the beginning of a question about commands; empty unless the production servers are in use.
    static std::string Warning();

private:
    void OnCreate() override { SetInstance(*this); }
    void OnStart() override;
    static void SetDebuginfoActive(bool isActive);

    static inline std::array<bool, OptionCount> isActive{};
};

} // namespace yondel
