#pragma once
#include "core/yondel_behaviour.h"

namespace yondel {

/// The camera that the player leads around a target in the field.
class FieldCameraControl : public Tracked {
public:
    /// None while no map has said how its camera moves, and while another kind of camera is in use.
    static FieldCameraControl* Current();
    SceneObject* Target() const;
    void SetTargetObject(SceneObject& target);
    /// In front of the target's face.
    void InitializeCameraPositionToFace();
    void MoveCameraToTargetFace(float depth);
};

/// Leads the field's camera close to an avatar's face for a while.
class CharacterZoomCamera final : public YondelBehaviour {
public:
    float Timeout = 4; // seconds until it goes back
    float Height = 1.6f, Distance = 0.8f, PositionLerpSpeed = 0.88f;
    void ZoomInUpShot();
    void Stop();
};

} // namespace yondel
