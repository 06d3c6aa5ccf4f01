#pragma once
#include "core/yondel_behaviour.h"

#include "engine/camera.h"

namespace yondel {

/// Copies the view of another camera, which is found by name, to the camera of its object.
class ImitationCamera final : public YondelBehaviour {
private:
    void OnStart() override;
    void OnUpdate() override;

    Field<std::string> m_cameraName{"m_cameraName"};
    Field<float> m_cameraSearchTime{"m_cameraSearchTime", 3}; // seconds between two attempts to find the other camera
    float m_workTime = 0;
    Ref<Camera> m_camera, m_imitationCamera;
};

/// Sets the direction of view with which the shaders of the ground or of rivers compute highlights.
class FakeSpecularCamera final : public Component {
public:
    enum class Type { BG, River };

private:
    void OnUpdate() override;

    Field<Type> m_Type{"m_Type"};
    Field<float> m_Power{"m_Power", 0.7f};
};

} // namespace yondel
