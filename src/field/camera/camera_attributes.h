#pragma once
#include "core/common.h"

namespace yondel {

class MapAttributeDataReader;

/// A map's settings for its camera. Angles are in degrees. A LerpSpeed is the share of the remaining way that the
/// camera covers in one frame at 60 frames per second.
struct CameraAttributeHolder {
    enum class CameraControlType { Field, Battle, Rail, YondelBattle };

    CameraAttributeHolder() = default;
    explicit CameraAttributeHolder(const MapAttributeDataReader& reader);

    CameraControlType ControlType = CameraControlType::Field;
    bool IsBattleMode = false; // selects the battle camera instead of ControlType, except during an event scene
    float MaxNear = 5, MaxFar = 15;
    float Depth = 8, DepthMax = 16, DepthMin = 1.6f; // distance from the target
    float HeightOffset = 0;
    // The height of the point that the camera looks at. It grows from the minimum to the full value as the camera moves
    // away to the affected depth.
    float LookAtOffsetHeight = 1.6f, LookAtOffsetHeightMin = 0.4f, LookAtOffsetAffectedDepth = 6;
    float PositionLerpSpeed = 0.05f, RotationLerpSpeed = 0.8f, ZoomLerpSpeed = 0.88f;
    float MoveLerpSpeed = 0.88f; // while the player drags
    // the camera looks down at angles above 0
    float VerticalAngle = 28, VerticalAngleMax = 89.9f, VerticalAngleMin = -89.9f;
    float VerticalAngleEnigma = -85; // minimum angle during a raid
    float FieldOfView = 45, FieldOfViewMax = 50, FieldOfViewMin = 40;
    float AngleCorrectionDelayTime = 0.1f; // unused: the camera turns after a walking character without a delay
    float HorizontalMoveSpeedRatio = 6, ZoomSpeedRatio = 1;
    float VerticalAngleMoveSpeedRatio = 0.4f, HorizontalAngleMoveSpeedRatio = 0.2f; // degrees per pixel of a drag
    float HeightLimit = 60;
    float ColliderRadius = 0.5f, CollisionAvoidanceSpeedRate = 0.4f;
    float MomentumScrollThreshold = 0.25f, MomentumScrollDurationMin = 0.2f, MomentumScrollDurationMax = 1.5f;
    int HorizontalAngleLimit = 35;
};

/// Replaces some of the settings while the player steers the character with the stick.
struct CameraDirectAttributeHolder {
    CameraDirectAttributeHolder() = default;
    explicit CameraDirectAttributeHolder(const MapAttributeDataReader& reader);

    float PositionLerpSpeed = 0.3f, RotationLerpSpeed = 0.3f, MoveLerpSpeed = 0.3f, ColliderRadius = 0.5f;
};

} // namespace yondel
