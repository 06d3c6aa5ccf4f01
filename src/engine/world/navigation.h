#pragma once
#include "engine/scene_object.h"

#include <limits>

namespace engine {

/// Plans ways over the navigation meshes; it never moves its object, the movers do.
class NavAgent final : public Component {
public:
    Field<float> speed{"speed", 1};
    Field<float> stoppingDistance{"stoppingDistance"};
    bool stopped = false;
    void SetDestination(Vec3 place);
    Vec3 NextCorner() const;
    /// Endless without a mesh or a way.
    float Remaining() const;
    void Warp(Vec3 place);
};

} // namespace engine
