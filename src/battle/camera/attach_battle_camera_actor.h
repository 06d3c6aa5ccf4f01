/*
 * Works out how much shorter the camera's distance becomes after a quiet spell. UpdateActor runs a
 * timer through Idle, Zoom and Back, and StopActorZoom cuts a zoom short. The caller reads
 * ActorZoomOffset and must go on calling UpdateActor for the way back.
 */
#pragma once
#include "core/easing.h"

#include <algorithm>

namespace yondel {

/// Moves the battle camera slowly closer while it is idle, and back as soon as it isn't.
class AttachBattleCameraActor {
public:
    static constexpr float ACTOR_ZOOM_IDLE_TIME = 3.5f, ACTOR_ZOOM_DURATION = 3, ACTOR_ZOOM_REVERSE_DURATION = 0.25f;
    static constexpr float ACTOR_ZOOM_OFFSET_MAX = 3;

    float ActorZoomOffset = 0; // how much shorter the camera's distance is

    void UpdateActor(float deltaTime)
    {
        zoomTimer += deltaTime;
        if (zoomState == ZoomState::Idle) {
            if (zoomTimer >= ACTOR_ZOOM_IDLE_TIME) Enter(ZoomState::Zoom);
        } else if (zoomState == ZoomState::Zoom) {
            ActorZoomOffset = Eased(EasingType::OutCubic, ACTOR_ZOOM_DURATION, 0, ACTOR_ZOOM_OFFSET_MAX);
        } else {
            // Starts from the offset already reduced, so the way back outruns a linear one: 3
            // falls to 1.5 at half time, then to 0.375 at three quarters.
            ActorZoomOffset = Eased(EasingType::Linear, ACTOR_ZOOM_REVERSE_DURATION, ActorZoomOffset, 0);
            if (ActorZoomOffset <= 0 || zoomTimer >= ACTOR_ZOOM_REVERSE_DURATION) InitializeActor();
        }
    }
    void StopActorZoom()
    {
        // Entering Idle again restarts the 3.5 second wait, while Back is left alone so that
        // repeated calls can't restart its timer.
        if (zoomState != ZoomState::Back) Enter(zoomState == ZoomState::Zoom ? ZoomState::Back : ZoomState::Idle);
    }
    void InitializeActor() { *this = {}; }

private:
    using EasingType = EasingFunction::EasingType;
    enum class ZoomState { Idle, Zoom, Back };
    void Enter(ZoomState state)
    {
        zoomState = state;
        zoomTimer = 0;
    }
    float Eased(EasingType type, float duration, float from, float to) const
    {
        return EasingFunction::Easing(type, std::min(zoomTimer, duration), duration, from, to);
    }

    ZoomState zoomState = ZoomState::Idle;
    float zoomTimer = 0;
};

} // namespace yondel
