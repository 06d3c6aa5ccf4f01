#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"

namespace yondel {

/// Makes a flat object, whose up axis is its normal, a mirror for the main camera.
class MirrorReflection final : public YondelBehaviour {
public:
    void StartRef();
    /// `plane` is a normal and a distance.
    static Mat4 CalculateReflectionMatrix(Vec4 plane);
    /// Changes the projection's near plane to `clipPlane`, which is in view space.
    static Mat4 CalculateObliqueMatrix(Mat4 projection, Vec4 clipPlane);

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisable() override;

private:
    void OnPreCull();

    Field<int> renderTextureSize{"renderTextureSize", 256};
    Field<float> clipPlaneOffset{"clipPlaneOffset", 0.01f};
    Field<bool> Call_StartRef{"Call_StartRef"};
    Ref<Camera> mainCam, reflectionCamera;
};

} // namespace yondel
