/*
 * Hides scenery that is far from the camera by switching its mesh renderers. OnStart records where
 * each target stands, then checks them all once. After that, each frame checks the next slice of
 * the list in turn, which bounds the cost of a frame.
 */
#include "field/map/art/distance_clip.h"

#include "core/platform/graphics_config.h"
#include "core/ui_utility.h"
#include "field/camera/camera_util.h"
#include "story/event_scene_manager.h"

#include "engine/scene.h"
#include "engine/world/renderer.h"

namespace yondel {

void DistanceClipObject::Initialize()
{
    Position = transform.Position();
    ClipDistanceSq = ClipDistance * ClipDistance;
    isShow = true;
}

bool DistanceClipObject::ApplyShowHide(bool show)
{
    if (std::exchange(isShow, show) == show) return false;
    for (MeshRenderer* renderer : object.GetAll<MeshRenderer>()) renderer->SetEnabled(show);
    return true;
}

void DistanceClipController::OnStart()
{
    GraphicsConfig::Instance().OnShowAll.Add<&DistanceClipController::ShowAll>(*this);
    ResetCamera();
    for (const auto& target : TargetObjects)
        if (target) target->Initialize();
    Refresh();
}

void DistanceClipController::Refresh()
{
    StepActiveIndex = 0;
    UpdateDistanceClip(static_cast<int>(TargetObjects.size()));
}

void DistanceClipController::ResetCamera()
{
    const SceneObject* root = object.GetScene().Find("CameraRoot");
    SceneObject* camera = root ? Utility::FindSceneObject(*root, "Main Camera") : nullptr;
    TargetCamera = camera ? &camera->transform : nullptr;
}

// UpdateDistanceClip does nothing while the setting is None, so hidden objects need this to come
// back.
void DistanceClipController::ShowAll()
{
    for (const auto& target : TargetObjects)
        if (target) target->Show();
}

void DistanceClipController::UpdateDistanceClip(int stepCount)
{
    using Clip = GraphicsConfig::DistanceObjectClip;
    const GraphicsConfig& graphics = GraphicsConfig::Instance();
    if (graphics.DistanceClip == Clip::None) return;
    if (!TargetCamera) ResetCamera();
    if (!TargetCamera) return;

    // For a distance of 150, 22500 * 0.75 = 16875, which is a distance of about 130.
    const float factor = graphics.DistanceClip == Clip::Low ? 0.75f : 1; // applies to the squared distance
    const Vec3 eye = TargetCamera->Position();
    bool hasChanged = false;
    // With 250 targets and 100 steps, the frames check 0 to 99, 100 to 199, then 200 to 249 and 0
    // to 49. The cap keeps a target from being checked twice in one call, and an empty list never
    // reaches the modulo by zero.
    for (int left = std::min(stepCount, static_cast<int>(TargetObjects.size())); left > 0; --left) {
        DistanceClipObject* target = TargetObjects[StepActiveIndex++ % TargetObjects.size()].Get();
        if (!target) continue;
        const Vec3 way = target->Position - eye;
        // |= evaluates its right side even when the flag is already set, so every target in the
        // slice is updated.
        hasChanged |= glm::dot(way, way) < factor * target->ClipDistanceSq ? target->Show() : target->Hide();
    }
    if (hasChanged && graphics.SimpleMenuBackground && EventSceneManager::IsEvent()) CameraUtil::RebootBlur();
}

} // namespace yondel
