#pragma once
#include "core/yondel_behaviour.h"

#include <optional>

namespace yondel {

struct ActiveBlockEventLocation;

/// On the player's character: whenever a walk ends, chooses the nearest monster or gathering point and walks there.
class AutopilotComponent final : public YondelBehaviour {
public:
    enum AutopilotMode : std::uint32_t { None, Battle, Material, Both };

    AutopilotMode Mode() const { return mode; }
    bool HasMode(AutopilotMode bits) const { return (mode & bits) == bits; }
    bool IsActive() const { return mode != None; }

    /// Searches around `pin`, or around the character if it is empty.
    void Activate(AutopilotMode newMode, std::optional<Vec3> pin);
    void Deactivate();
    /// Lets the search choose gathering points again that it has chosen before.
    void ResetFinders() { foundLocations.clear(); }
    void FindTarget();

private:
    static constexpr float TargetSearchInterval = 2;

    void OnEnable() override;
    void OnDisable() override;
    SceneObject* FindTargetObject();
    void WalkTo(SceneObject& target);
    /// Both functions reduce `range` to the distance of the object that they return.
    static SceneObject* FindCloserFieldObject(Vec3 position, float& range);
    SceneObject* FindCloserEventLocation(Vec3 position, float& range);
    Routine TimeoutRoutine();

    AutopilotMode mode = None;
    std::optional<Vec3> pinPoint;
    std::vector<Ref<ActiveBlockEventLocation>> foundLocations;
    bool isFirstFind = false; // true after the first search
    Running timeoutRoutine;
};

} // namespace yondel
