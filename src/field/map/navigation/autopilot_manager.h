#pragma once
#include "field/map/navigation/autopilot_component.h"

#include "engine/event.h"

namespace yondel {

/// Lets the player's character fight and gather by itself, and tells the server so.
class AutopilotManager : public ManagerBase<AutopilotManager> {
public:
    using AutopilotMode = AutopilotComponent::AutopilotMode;
    static constexpr std::size_t ExclusionMobListAllowableCount = 20;

    AutopilotMode Mode() const { return mode; }
    bool IsAutopilotActive() const { return mode != AutopilotMode::None; }
    bool IsAutopilotModeBattle() const { return (mode & AutopilotMode::Battle) != 0; }
    bool IsAutopilotModeMaterial() const { return (mode & AutopilotMode::Material) != 0; }
    Event<> OnStateChange;

    /// In the mode that the player has used last. Without a pin the last one stays.
    void ActivateAutopilot(SceneObject& go, std::optional<Vec3> pin = {});
    void ActivateAutopilot(SceneObject& go, AutopilotMode newMode, std::optional<Vec3> pin = {});
    void DeactivateAutopilot();
    static void SaveAutopilotModeConfig();
    void FinalizeManager() { RemoveInstance(); }

    /// The server has refused a battle with this monster, or no way leads to it: others are chosen.
    void ExcludeMob(std::uint32_t objectId);

    Ref<AutopilotComponent> Autopilot;
    bool AutoPilotPlayVoice = false; // at the next target
    std::vector<std::uint32_t> SearchExclusionMobList;

private:
    AutopilotMode mode = AutopilotMode::None;
    bool isSaveAutoPilotMode = false;
    std::optional<Vec3> pinPoint;
};

} // namespace yondel
