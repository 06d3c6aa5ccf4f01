#pragma once
#include "core/yondel_behaviour.h"
#include "engine/camera.h"
#include "masterdata/records.h"

namespace yondel {

/// A small scene of its own for a menu: a place for models, and the camera that looks at it.
class UIModelView : public YondelBehaviour {
public:
    /// Beside those that are shown; none while the scene has no place for any.
    static UIModelView* Add();
    Transform& ModelRootTransform();
    Camera* ViewCamera();
    /// In the middle, turned to the camera, and drawn as the interface draws characters.
    void AddModel(SceneObject& model);
};

/// Lets the player turn a model and zoom, on the object that he touches for it.
class UIModelTransformComponent : public YondelBehaviour {
public:
    bool FreezeRotationY = false;
    /// Without a reset it keeps the place and size to which the player has brought the model before it.
    void SetUp(Transform& target, Camera& camera, bool resetCam);
    void SetVerticalMovableRange(const PersonTableData& person);
    void SetInputActive(bool canInput);
    void SetFovToDefault();
};

} // namespace yondel
