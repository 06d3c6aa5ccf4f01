/*
 * Copies authored or live input onto transforms, cameras and materials on each frame. The camera
 * converter reads its settings from a scale in the late update, the view controller turns mouse
 * movement into camera movement, and the area components follow a target and show its size and
 * colour.
 */
#include "tools/maps/authoring_components.h"

#include "input_sound/input/input_control.h"

#include "engine/camera.h"
#include "engine/graphics/material.h"
#include "engine/graphics/shader.h"
#include "engine/input/raw_input.h"
#include "engine/world/renderer.h"

namespace yondel {

void MayaCameraConverter::OnCreate()
{
    CachedTransform = &transform;
    m_camera = object.FirstBelow<Camera>(true);
}

void MayaCameraConverter::OnLateUpdate()
{
    if (!m_camera || !CachedTransform) return;
    const Vec3 scale = CachedTransform->LocalScale();
    m_camera->nearPlane = scale.x;
    m_camera->farPlane = scale.y;
    m_camera->fieldOfView = scale.z;
}

void SceneViewCameraController::OnUpdate()
{
    if (ControlViewMode != CameraContorlViewMode::GameView) return;
    constexpr int left = -1, right = -2, middle = -3;
    const auto& input = object.GetScene().Service<RawInput>();
    const Vec2 pointer = input.Pointer();
    const float wheel = MyInput::GetAxis(InputName::MouseScrollWheel);
    transform.SetPosition(transform.Position() + transform.Forward() * wheel * float{wheelSpeed});
    // Starting from the place of the press keeps the pointer's earlier travel out of the drag.
    for (const int button : {left, right, middle})
        if (input.MouseWentDown(button)) mousePosition = pointer;

    // The exchange stores the new position on every frame, even when no button is held, so each
    // movement is counted once.
    const Vec2 way = pointer - std::exchange(mousePosition, pointer);
    if (glm::length(way) < 0.00001f) return;
    if (input.MouseHeld(middle)) {
        // A drag of 100 pixels in a frame of 0.1 seconds at speed 0.3 gives 3 units. It is
        // subtracted, so the camera moves against the pointer.
        const Vec2 step = way * (object.GetScene().time.delta * moveSpeed);
        transform.SetPosition(transform.Position() - transform.Rotation() * Vec3(step, 0));
    } else if (input.MouseHeld(right)) {
        // The pitch turns about the camera's own right axis and the yaw about the world's up axis,
        // which keeps the horizon level.
        const Quat pitched = TurnAbout(transform.Rotation() * rightAxis, -way.y * rotateSpeed) * transform.Rotation();
        transform.SetRotation(TurnAbout(upAxis, way.x * rotateSpeed) * pitched);
    }
}

void GizmosCubeArea::OnUpdate()
{
    if (m_TargetTransform) transform.SetPosition(m_TargetTransform->Position());
}

void CubeArea::OnCreate()
{
    // A renderer assigned in the authored data keeps its own shader.
    if (m_MeshRenderer) return;
    m_MeshRenderer = object.Get<MeshRenderer>();
    if (m_MeshRenderer && m_MeshRenderer->Used(0)) m_MeshRenderer->Own(0).shader = ShaderName::sprite;
}

void CubeArea::OnUpdate()
{
    GizmosCubeArea::OnUpdate();
    if (m_MeshRenderer && m_MeshRenderer->Used(0)) m_MeshRenderer->Own(0).Set(Property("_Color"), m_Color);
    transform.SetLocalScale(m_Area);
}

} // namespace yondel
