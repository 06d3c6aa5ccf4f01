#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace engine {
class UIViewport;
}

namespace yondel {

/// On a viewport: zooms in on its model, holds the close-up for a while and zooms out again. A request in between
/// reverses the motion from the current position.
class ModelViewCameraZoom final : public YondelBehaviour {
public:
    Event<> OnZoomoutStart;

    void RequestZoomIn();
    void RequestZoomOut();
    /// Restarts the time of the close-up.
    void AllongementAutoZoomReset();

private:
    enum class ZOOMSTATE { DEFAULT, ZOOMIN, ZOOM, ZOOMOUT };

    void OnStart() override;
    void OnUpdate() override;

    Field<Ref<SceneObject>> viewModel{"m_ViewModel"};
    Field<float> zoomSize{"m_ZoomSize", 1}, zoomTime{"m_ZoomTime", 1}, AutoZoomEndTime{"AutoZoomEndTime", 5};
    Field<Vec3> zoomModelPosition{"m_ZoomModelPosition", {0, -267, 521}};
    Handlers<&ModelViewCameraZoom::RequestZoomIn, &ModelViewCameraZoom::RequestZoomOut,
        &ModelViewCameraZoom::AllongementAutoZoomReset>
        handlers;

    Ref<UIViewport> viewPort;
    float defaultSize = 1;
    Vec3 defaultModelPosition{0};
    ZOOMSTATE zoomState = ZOOMSTATE::DEFAULT;
    float nearness = 0; // 1 in the close-up
    float zoomEndWaitTime = 0;
};

} // namespace yondel
