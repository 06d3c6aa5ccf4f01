/*
 * Components that act once per frame: one copies the local pose and field of view of another
 * camera, the other passes its own forward direction and power to the shaders as a global vector.
 * The near and far planes are copied just when the other camera is found.
 */
#include "field/camera/camera_helpers.h"

#include "field/camera/camera_util.h"

#include "engine/graphics/material.h"
#include "engine/scene.h"

namespace yondel {

void ImitationCamera::OnStart()
{
    m_camera = object.Get<Camera>();
    if (!m_camera) object.GetScene().Destroy(this);
}

void ImitationCamera::OnUpdate()
{
    if (!m_camera) return;
    if (!m_imitationCamera) {
        m_workTime -= object.GetScene().time.delta;
        // The timer starts at 0, so the first update already searches; after a failed search the
        // next one waits for m_cameraSearchTime.
        if (m_workTime > 0) return;
        m_workTime = m_cameraSearchTime;
        m_imitationCamera = CameraUtil::FindCameraFromName(m_cameraName);
        if (!m_imitationCamera) return;
        m_camera->nearPlane = m_imitationCamera->nearPlane;
        m_camera->farPlane = m_imitationCamera->farPlane;
    }
    transform.SetLocalPosition(m_imitationCamera->transform.LocalPosition());
    transform.SetLocalRotation(m_imitationCamera->transform.LocalRotation());
    m_camera->fieldOfView = m_imitationCamera->fieldOfView;
}

void FakeSpecularCamera::OnUpdate()
{
    static const PropertyId ground = Property("_FakeSpecularDirection_BG"),
                            river = Property("_FakeSpecularDirection_River");
    Material::Global().Set(m_Type == Type::BG ? ground : river, Vec4(transform.Forward(), float{m_Power}));
}

} // namespace yondel
