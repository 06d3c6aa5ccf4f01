#pragma once
#include "story/event_scenes/event_scene_command_base.h"

namespace yondel::EventScene {

/// Base of commands that change something gradually over their span.
class TimedCommand : public EventSceneCommandBase {
    /// False if there is nothing to change.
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

/// A path through several points with rounded corners, followed at constant speed.
class MovePath {
public:
    int CurveSplit = 0; // steps per corner; above 0, the first point isn't part of the path
    std::vector<Vec3> MovePoints;

    /// False if the path has no length.
    bool Prepare();
    Vec3 At(float rate) const;

private:
    std::vector<Vec3> points;
    std::vector<float> distances; // distance of each point from the first one
};

} // namespace yondel::EventScene
