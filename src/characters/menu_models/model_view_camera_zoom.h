#pragma once
#include "core/yondel_behaviour.h"

#include "engine/event.h"

namespace engine {
class UIViewport;
}

namespace yondel {

/// Beside a viewport: brings its model near, holds it there for a while and takes it back. A request in the other
/// direction turns round where it is.
class ModelViewCameraZoom final : public YondelBehaviour {
public:
    Event<> OnZoomoutStart;

    void RequestZoomIn();
    void RequestZoomOut();
    /// It is held for its whole time again.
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
