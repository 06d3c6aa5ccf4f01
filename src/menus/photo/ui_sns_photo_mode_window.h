#pragma once
#include "core/common.h"
#include "engine/scene_object.h"

namespace yondel {

/// Lets the player take pictures of the field.
class UISnsPhotoModeWindow {
public:
    static bool IsPhotoMode();
    static void EnterPhotoMode();
    /// What the camera looks at meanwhile.
    static SceneObject* ObjSnsCamera();
};

} // namespace yondel
