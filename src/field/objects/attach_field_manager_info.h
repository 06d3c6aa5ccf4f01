#pragma once

namespace yondel {

/// The field's tuning values. Times are in seconds. Values named ...Length are squared distances, except for
/// ServantLoveLength.
struct AttachFieldManagerInfo {
    // Moving the player's character by a drag. The sizes of areas on the screen are in pixels.
    float DirectMoveRange = 10; // how far ahead of the character its next destination is, in the world's units
    float DirectMovePlayAreaSize = 12, DirectMoveInputAreaMax = 100;
    float DirectMoveUpdateInterval = 0.066f;
    float DebugFieldSpeedScale = 1;

    // Reporting the position of the player's character to the server.
    float C2AMoveUpdateInterval = 0.25f, C2AMoveUpdateLength = 0.1f;

    // The characters of other players.
    double AnotherPlayerMoveSpeed = 1.25; // seconds in which another player's character reaches its reported position
    float AnotherPlayerWarpLength = 225, AnotherPlayerWarpMovePower = 0.5f;
    int CharaViewUpdateFixTime = 90; // frames between two checks of who is too far away to be shown

    float TraceCameraLengthtMax = 35, TraceCameraLengthtMin = 20;
    float DraggedCameraMoveRatio = 0.9f, DraggedCameraMoveLimit = 0.82f, CameraFakeBoundRadius = 0.38f;

    int PhotoModeTouchCount = 3;
    float PhotoModeMoveSpeed = 0.2f, PhotoModeMoveCollision = 0.01f, PhotoModeMoveLength = 80;
    float PhotoModeMoveBack = 0.1f, PhotoModeMoveHeight = 3;

    int FishingLineRayCastRange = 1000;

    float ServantLoveLength = 1; // the distance between a servant and its master
    float ServantWarpLimitLength = 900, ServantTraceStartLength = 49, ServantMaterialMoveLength = 36;
    float ServantLeaveLength = 0.01f;
    float ServantTraceTime = 2.5f, ServantSamePositionMoveTime = 0.5f, ServantWarpRestartTime = 0.2f;
    float ServantIdleMotionTime = 15, ServantGravitySpeed = 0.48f, ServantFavoritetPosAngle = 135;
};

} // namespace yondel
