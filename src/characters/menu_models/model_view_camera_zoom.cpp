/*
 * Moves a model and its viewport between a default and a close-up state, and ends the close-up
 * after a set time. Requests only change the state, and OnUpdate does the movement. Both
 * directions share one nearness value from 0 to 1, so a reversed zoom goes on from where it is.
 */
#include "characters/menu_models/model_view_camera_zoom.h"

#include "engine/scene.h"
#include "engine/ui/ui_anchor.h"

namespace yondel {

void ModelViewCameraZoom::OnStart()
{
    viewPort = object.Get<UIViewport>();
    if (viewPort) defaultSize = viewPort->fullSize;
    if (viewModel) defaultModelPosition = viewModel->transform.LocalPosition();
}

void ModelViewCameraZoom::RequestZoomIn()
{
    // A model that is already near stays there, and only its waiting time starts again.
    if (zoomState != ZOOMSTATE::ZOOM) zoomState = ZOOMSTATE::ZOOMIN;
    zoomEndWaitTime = AutoZoomEndTime;
}

void ModelViewCameraZoom::RequestZoomOut()
{
    if (zoomState != ZOOMSTATE::ZOOMIN && zoomState != ZOOMSTATE::ZOOM) return;
    zoomState = ZOOMSTATE::ZOOMOUT;
    OnZoomoutStart();
}

void ModelViewCameraZoom::AllongementAutoZoomReset()
{
    if (zoomState == ZOOMSTATE::ZOOM) zoomEndWaitTime = AutoZoomEndTime;
}

void ModelViewCameraZoom::OnUpdate()
{
    const float delta = object.GetScene().time.smoothDelta;
    if (zoomState == ZOOMSTATE::DEFAULT) return;
    if (zoomState == ZOOMSTATE::ZOOM) {
        if ((zoomEndWaitTime -= delta) < 0) RequestZoomOut();
        return;
    }
    const bool comesNear = zoomState == ZOOMSTATE::ZOOMIN;
    const float goal = comesNear ? 1 : 0;
    // A zoomTime of 0 jumps straight to the goal, which also avoids dividing by zero.
    nearness = zoomTime > 0 ? MoveTowards(nearness, goal, delta / zoomTime) : goal;
    if (viewModel) viewModel->transform.SetLocalPosition(Lerp<Vec3>(defaultModelPosition, zoomModelPosition, nearness));
    if (viewPort) viewPort->fullSize = Lerp<float>(defaultSize, zoomSize, nearness);
    if (nearness == goal) zoomState = comesNear ? ZOOMSTATE::ZOOM : ZOOMSTATE::DEFAULT;
}

} // namespace yondel
