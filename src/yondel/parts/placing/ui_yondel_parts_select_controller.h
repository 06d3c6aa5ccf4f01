#pragma once
#include "engine/camera.h"
#include "ui/ui_view.h"

namespace yondel {

class UIYondelExteriorEdit;

/// Tells the exterior editor what the player has tapped: the guide, a part or something else.
class UIYondelPartsSelectController final : public UIView {
public:
    /// Only taps on `backCollider` are used.
    void Initialization(Camera* camera, UIYondelExteriorEdit& editor, SceneObject& backCollider);

private:
    void OnAppear() override;
    void OnScreenTapped(SceneObject* tapped, Vec2 position);

    Ref<Camera> camera;
    Ref<UIYondelExteriorEdit> editor;
    Ref<SceneObject> backCollider;
};

} // namespace yondel
