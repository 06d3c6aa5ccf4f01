#pragma once
#include "story/event_scenes/event_scene_command_base.h"

namespace yondel::EventScene {

/// Leads something from one state to another over its span.
class TimedCommand : public EventSceneCommandBase {
    /// False when there is nothing to lead.
    virtual bool Begin() = 0;
    virtual void Apply(float rate) = 0;

    void OnEnable() final { isLeading = Begin(); }
    void OnUpdate() final
    {
        if (isLeading) Apply(Rate());
    }
    void OnDisable() final
    {
        if (isLeading) Apply(1);
    }

    bool isLeading = false;
};

/// A way through points, with its corners rounded, to be followed at an even speed.
class MovePath {
public:
    int CurveSplit = 0; // steps for each corner; with any, the first point is not on the way
    std::vector<Vec3> MovePoints;

    /// False when it has no length.
    bool Prepare();
    Vec3 At(float rate) const;

private:
    std::vector<Vec3> points;
    std::vector<float> distances; // of each from the first
};

} // namespace yondel::EventScene
