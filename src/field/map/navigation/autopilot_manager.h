#pragma once
#include "field/map/navigation/autopilot_component.h"

#include "engine/event.h"

namespace yondel {

/// Makes the player's character fight and gather automatically, and reports that to the server.
class AutopilotManager : public ManagerBase<AutopilotManager> {
public:
    using AutopilotMode = AutopilotComponent::AutopilotMode;
    static constexpr std::size_t ExclusionMobListAllowableCount = 20;

    AutopilotMode Mode() const { return mode; }
    bool IsAutopilotActive() const { return mode != AutopilotMode::None; }
    bool IsAutopilotModeBattle() const { return (mode & AutopilotMode::Battle) != 0; }
    bool IsAutopilotModeMaterial() const { return (mode & AutopilotMode::Material) != 0; }
    Event<> OnStateChange;

    /// Uses the mode that the player chose last. `pin` is the position around which to search; without it, the last one
    /// is kept.
    void ActivateAutopilot(SceneObject& go, std::optional<Vec3> pin = {});
    void ActivateAutopilot(SceneObject& go, AutopilotMode newMode, std::optional<Vec3> pin = {});
    void DeactivateAutopilot();
    static void SaveAutopilotModeConfig();
    void FinalizeManager() { RemoveInstance(); }

    /// Excludes a monster that the character can't reach, or a battle that the server has refused.
    void ExcludeMob(std::uint32_t objectId);

    Ref<AutopilotComponent> Autopilot;
    bool AutoPilotPlayVoice = false; // the character speaks when the next target is chosen
    std::vector<std::uint32_t> SearchExclusionMobList;

private:
    AutopilotMode mode = AutopilotMode::None;
    bool isSaveAutoPilotMode = false;
    std::optional<Vec3> pinPoint;
};

} // namespace yondel
