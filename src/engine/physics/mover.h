#pragma once
#include "engine/physics/physics.h"

namespace engine {

/// An upright capsule that is moved by displacements: it slides along walls and slopes and climbs low steps. It does
/// not fall by itself; callers add gravity. Its size follows its object's scale.
class Mover final : public Collider {
public:
    Field<float> radius{"radius", 0.4f};
    Field<float> height{"height", 1.6f}; // from end to end
    Field<float> skin{"skin", 0.02f};    // distance that the mover keeps from obstacles
    Field<float> slopeLimit{"slopeLimit", 80};
    Field<float> stepOffset{"stepOffset", 0.2f};
    Field<float> minMoveDistance{"minMoveDistance"}; // shorter moves are ignored

    /// The layers that stop movers; the game sets them once.
    static inline LayerMask solidLayers = allLayers;
    LayerMask alsoSolid = 0; // further layers that stop this one

    void Move(Vec3 displacement);
    /// Sets the mover down on ground that is at most this far below it, if there is any.
    void StepDown(float depth);
    /// Whether the last move ended on ground that is not too steep.
    bool Grounded() const { return grounded; }
    std::unique_ptr<Shape> MakeShape() const override;

private:
    Vec3 PushedOut(Vec3 place) const;
    std::optional<Hit> Sweep(Vec3 from, Vec3 way) const;
    Vec3 Slide(Vec3 from, Vec3 way, bool& touchedGround) const;
    bool Walkable(Vec3 normal) const;
    bool grounded = false;
    Vec3 lastEnd{endless}; // end of the last move; if the mover is elsewhere, other code has placed it there
};

} // namespace engine
