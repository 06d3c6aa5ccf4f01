/*
 * Builds the parts of the skill designing scene from templates, gives places to the targets of
 * skills, and keeps labels on the screen over objects in the world. The camera and effect
 * references are filled by CreatePartsSetting, so they are null before it runs and stay null where
 * a template or component is absent. Whether a place is taken is not stored but read from the
 * hierarchy: a place is free while nothing is parented to it.
 */
#include "tools/debug/test_scenes/skill_editor.h"

#include "core/names.h"
#include "field/camera/camera_component.h"

#include "engine/scene.h"

namespace yondel {

SceneObject* SkillEditorRoot::MakePart(const Template<SceneObject>& from)
{
    if (!from) return nullptr;
    SceneObject& part = from.Make(&transform);
    part.transform.SetPosition(Vec3(0));
    return &part;
}

void SkillEditorRoot::CreatePartsSetting()
{
    if (m_CreateDebugGameMainObjectPrefab) m_CreateDebugGameMainObjectPrefab.Make(&transform);
    SceneObject* cameras = MakePart(m_CreateCameraRootPrefab);
    SceneObject* effects = MakePart(m_CreateEffectRootControllerPrefab);
    if (cameras) {
        cameras->transform.SetRotation(noTurn);
        // Cuts the suffix off, so "Cameras(Clone)" becomes "Cameras". Without a suffix, find gives
        // npos and substr keeps the whole name.
        cameras->name = cameras->name.substr(0, cameras->name.find("(Clone)"));
        CameraRootTransform = &cameras->transform;
        const auto* root = cameras->Get<CameraRootComponent>();
        if (root && root->NormalCameraRoot) {
            NormalCameraTransform = &root->NormalCameraRoot->transform;
            NormalCameraTransform->SetLocalPosition({0, 10, -15});
            NormalCameraTransform->SetAngles({30, 0, 0});
        }
    }
    MainCamera = Camera::Main();
    if (MainCamera) MainCamera->layers = MainCamera->layers | LayerUtility::UiModel.Mask;
    if (effects) EffectRootController = effects->Get<yondel::EffectRootController>();
}

Transform* SkillEditorRoot::FreeTarget() const
{
    for (const Ref<Transform>& place : m_TargetTransformArray)
        if (place && place->Count() == 0) return place.Get();
    return nullptr;
}

void SkillEditorRoot::TargetTransformSetting(Transform& targetTransform)
{
    Transform* place = FreeTarget();
    if (!place) return;
    // The parent is set first because the local position and scale below are relative to it.
    targetTransform.SetParent(place);
    targetTransform.SetLocalPosition(Vec3(0));
    targetTransform.SetAngles(place->WorldAngles() + Vec3(0, 180, 0));
    targetTransform.SetLocalScale(Vec3(1));
}

void SkillEditorUI_LableController::DrawSettingAll(bool isDraw)
{
    for (const auto* label : Scene::Current().All<SkillEditorUI_LableController>())
        if (label->UILabel) label->UILabel->SetEnabled(isDraw);
}

void SkillEditorUI_LableController::OnUpdate()
{
    if (!TargetTransform) return object.GetScene().Destroy(&object);
    const Camera* camera = Camera::Main();
    if (!UI_Camera || !camera) return;
    // The world point goes through the main camera to viewport coordinates and from there into the
    // space of the UI camera.
    const Vec3 place = UI_Camera->FromViewport(camera->ToViewport(TargetTransform->Position() + TargetOffsetPosiiton));
    transform.SetPosition({place.x, place.y, 0});
}

} // namespace yondel
