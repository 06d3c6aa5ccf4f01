#pragma once

namespace yondel {

/// The numbers by which the field is tuned. Times are seconds; those called ...Length are squares of distances, but for
/// ServantLoveLength.
struct AttachFieldManagerInfo {
    // Leading the player's character by a drag. Sizes are pixels.
    float DirectMoveRange = 10; // so far ahead lies its goal
    float DirectMovePlayAreaSize = 12, DirectMoveInputAreaMax = 100;
    float DirectMoveUpdateInterval = 0.066f;
    float DebugFieldSpeedScale = 1;

    // Telling the server where it is.
    float C2AMoveUpdateInterval = 0.25f, C2AMoveUpdateLength = 0.1f;

    // Other players.
    double AnotherPlayerMoveSpeed = 1.25; // the time in which one gets to where he has said he is
    float AnotherPlayerWarpLength = 225, AnotherPlayerWarpMovePower = 0.5f;
    int CharaViewUpdateFixTime = 90; // frames between two looks at who is out of sight

    float TraceCameraLengthtMax = 35, TraceCameraLengthtMin = 20;
    float DraggedCameraMoveRatio = 0.9f, DraggedCameraMoveLimit = 0.82f, CameraFakeBoundRadius = 0.38f;

    int PhotoModeTouchCount = 3;
    float PhotoModeMoveSpeed = 0.2f, PhotoModeMoveCollision = 0.01f, PhotoModeMoveLength = 80;
    float PhotoModeMoveBack = 0.1f, PhotoModeMoveHeight = 3;

    int FishingLineRayCastRange = 1000;

    float ServantLoveLength = 1; // the gap between it and its master
    float ServantWarpLimitLength = 900, ServantTraceStartLength = 49, ServantMaterialMoveLength = 36;
    float ServantLeaveLength = 0.01f;
    float ServantTraceTime = 2.5f, ServantSamePositionMoveTime = 0.5f, ServantWarpRestartTime = 0.2f;
    float ServantIdleMotionTime = 15, ServantGravitySpeed = 0.48f, ServantFavoritetPosAngle = 135;
};

} // namespace yondel
