#pragma once
#include "engine/camera.h"
#include "engine/ui/ui_widget.h"

namespace engine {

/// Keeps its object at a side of another object, or of the screen.
class UIAnchor : public Component {
public:
    // the camera whose part of the screen is used; none: that of the interface
    Field<Ref<Camera>> camera{"camera"};
    Field<Ref<SceneObject>> container{"container"}; // none: the screen
    Field<Pivot> side{"side", Pivot::Center};
    Field<bool> runOnlyOnce{"runOnlyOnce", true};          // disables itself after the first time
    Field<Vec2> relativeOffset{"relativeOffset", Vec2(0)}; // offset as a share of the container's size
    Field<Vec2> pixelOffset{"pixelOffset", Vec2(0)};
    void OnUpdate() override;
};

/// Shows what its object's camera sees, inside of a rectangle of the interface.
class UIViewport : public Component {
public:
    Field<Ref<Camera>> sourceCamera{"sourceCamera"}; // the camera that draws the interface
    Field<Ref<Transform>> topLeft{"topLeft"}, bottomRight{"bottomRight"};
    // orthographic size of the camera for a rectangle that is as high as the screen
    Field<float> fullSize{"fullSize", 1};
    void OnLateUpdate() override;
};

} // namespace engine
