#pragma once
#include "core/yondel_behaviour.h"
#include "engine/camera.h"

namespace yondel {

/// A widget that follows an object in a model view.
class UIYondelObjectPartsInfo : public YondelBehaviour {
public:
    Ref<Transform> TargetObject;
    Ref<Camera> TargetCamera;
    float UIHeight = 0; // above the object's origin

    void SetTemporarilyHide(bool hide);
    void SetOffSet(float x, float y);
    void UpdateCharacter();
    void OnLateUpdate() override { UpdateCharacter(); }

private:
    Field<Ref<SceneObject>> displayRoot{"displayRoot"};
    Field<float> uiOffsetX{"uiOffsetX"}, uiOffsetY{"uiOffsetY"}, clampOffsetY{"clampOffsetY", 10};
    bool temporarilyHide = false;
};

} // namespace yondel
