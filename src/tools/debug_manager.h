#pragma once
#include "core/common.h"
#include "engine/component.h"

#include <array>
#include <functional>
#include <string>
#include <vector>

namespace yondel {

/// What developers see of the running game, and what they tell the servers. Made when it is first needed, it outlives
/// the scenes.
class DebugManager final : public Component, public MonoInstance<DebugManager> {
public:
    enum OptionTypes { FPS, DebugInfo, MemMonitor, DebugConsole, LogDebug, LogWarning, LogError, OptionCount };

    static DebugManager& CreateInstance();
    static bool IsMenuActive(OptionTypes type) { return isActive[type]; }
    static void ShowUI(OptionTypes type, bool status);

    /// Each scene calls it when it starts: the window with the game's figures comes up, if it is wanted.
    static void OnSceneStartCreateDebugInfo();
    // These do nothing before that window exists.
    static void BeginStatsFrame();
    static void EndStatsFrame();

    /// To the server in use; where players are, it asks first. `then` is called once they have been sent.
    static void SendDebugCommand(const std::string& command, std::function<void()> then = {});
    static void SendDebugCommands(std::vector<std::string> commands, std::function<void()> then = {});
    /// What the developer has agreed to already.
    static void SendAgreed(const std::string& command);
    /// The beginning of a question whose answer stands for many commands; empty where no players are.
    static std::string Warning();

private:
    void OnCreate() override { SetInstance(*this); }
    void OnStart() override;
    static void SetDebuginfoActive(bool isActive);

    static inline std::array<bool, OptionCount> isActive{};
};

} // namespace yondel
