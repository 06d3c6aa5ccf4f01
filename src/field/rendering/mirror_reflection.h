#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"

namespace yondel {

/// Makes a flat object whose up axis is its normal a mirror of what the main camera sees.
class MirrorReflection final : public YondelBehaviour {
public:
    void StartRef();
    /// Of a plane: its normal and distance.
    static Mat4 CalculateReflectionMatrix(Vec4 plane);
    /// With a plane of the view's space as its near plane.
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
