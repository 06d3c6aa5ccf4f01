#pragma once
#include "core/common.h"

namespace yondel {

class MapAttributeDataReader;

/// How a map wants its camera to move. Angles are degrees; a LerpSpeed is the share of the way that one frame
/// takes, at 60 frames a second.
struct CameraAttributeHolder {
    enum class CameraControlType { Field, Battle, Rail, YondelBattle };

    CameraAttributeHolder() = default;
    explicit CameraAttributeHolder(const MapAttributeDataReader& reader);

    CameraControlType ControlType = CameraControlType::Field;
    bool IsBattleMode = false; // whatever the type says
    float MaxNear = 5, MaxFar = 15;
    float Depth = 8, DepthMax = 16, DepthMin = 1.6f; // the distance from the target
    float HeightOffset = 0;
    // The point looked at rises from the least height to the full one over the affected depth.
    float LookAtOffsetHeight = 1.6f, LookAtOffsetHeightMin = 0.4f, LookAtOffsetAffectedDepth = 6;
    float PositionLerpSpeed = 0.05f, RotationLerpSpeed = 0.8f, ZoomLerpSpeed = 0.88f;
    float MoveLerpSpeed = 0.88f;                                                   // while the player drags
    float VerticalAngle = 28, VerticalAngleMax = 89.9f, VerticalAngleMin = -89.9f; // above 0 it looks down
    float VerticalAngleEnigma = -85;                                               // the least during a raid
    float FieldOfView = 45, FieldOfViewMax = 50, FieldOfViewMin = 40;
    float AngleCorrectionDelayTime = 0.1f; // seconds before it turns behind a character who walks
    float HorizontalMoveSpeedRatio = 6, ZoomSpeedRatio = 1;
    float VerticalAngleMoveSpeedRatio = 0.4f, HorizontalAngleMoveSpeedRatio = 0.2f; // for each pixel dragged
    float HeightLimit = 60;
    float ColliderRadius = 0.5f, CollisionAvoidanceSpeedRate = 0.4f;
    float MomentumScrollThreshold = 0.25f, MomentumScrollDurationMin = 0.2f, MomentumScrollDurationMax = 1.5f;
    int HorizontalAngleLimit = 35;
};

/// What holds instead while the player steers his character with the stick.
struct CameraDirectAttributeHolder {
    CameraDirectAttributeHolder() = default;
    explicit CameraDirectAttributeHolder(const MapAttributeDataReader& reader);

    float PositionLerpSpeed = 0.3f, RotationLerpSpeed = 0.3f, MoveLerpSpeed = 0.3f, ColliderRadius = 0.5f;
};

} // namespace yondel
