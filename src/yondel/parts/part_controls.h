#pragma once
#include "core/yondel_behaviour.h"
#include "engine/camera.h"
#include "protocol/structs.h"

namespace yondel {

class UIYondelExteriorEdit;
class YondelPartsFieldData;

/// Puts a part where the player taps the yondel.
class UIYondelPartsController : public YondelBehaviour {
public:
    using OperatingAction = std::function<void(const Transform& part, bool isOnBody)>;
    void Begin(SceneObject& backCollider, YondelPartsFieldData& part, SceneObject& yondel, Camera* camera,
        OperatingAction action);
    void End();
    yondl_parts_grid_struct GetPartsEditInfo();
    bool IsInstallYondelBody = false;
};

/// The buttons that turn and nudge it.
class UIYondelPartsEdit : public YondelBehaviour {
public:
    void Set(UIYondelPartsController& controller);
};

/// Tells which part the player has tapped.
class UIYondelPartsSelectController : public YondelBehaviour {
public:
    void Initialization(Camera* camera, UIYondelExteriorEdit& editor, std::function<void(YondelPartsFieldData*)> onPart,
        std::function<void(SceneObject*)> onAnything);
};

} // namespace yondel
