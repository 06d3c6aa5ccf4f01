#pragma once
#include "core/common.h"
#include "engine/camera.h"
#include "engine/object_template.h"
#include "engine/ui/ui_label.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

/// The scene in which skills are designed: gives access to its parts and to the targets of skills.
class SkillEditorRoot final : public Component, public MonoInstance<SkillEditorRoot> {
public:
    bool SkillEditorIsPlay = false;
    Field<Ref<Transform>> FieldHangar{"m_FieldHangar"}, EditCharacterHangar{"m_EditCharacterHangar"},
        TargetCharacterHangar{"m_TargetCharacterHangar"}, BodyColliderHangar{"m_BodyColliderHangar"};
    Field<Ref<SceneObject>> YondelFacilityRoomObject{"m_YondelFacilityRoomObject"};
    Field<Ref<Camera>> UI_Camera{"m_UI_Camera"};
    // These objects are set by CreatePartsSetting.
    Ref<Transform> CameraRootTransform, NormalCameraTransform;
    Ref<yondel::EffectRootController> EffectRootController;
    Ref<Camera> MainCamera;

    /// Creates the application, the cameras and the root of the effects.
    void CreatePartsSetting();
    /// Moves the target to the first free place, turned by 180 degrees. Does nothing if all places are taken.
    void TargetTransformSetting(Transform& targetTransform);
    bool IsTargetFullSetting() const { return !FreeTarget(); }

private:
    void OnCreate() override { SetInstance(*this); }
    void OnDestroy() override { RemoveInstance(*this); }
    Transform* FreeTarget() const;
    SceneObject* MakePart(const Template<SceneObject>& from);

    Field<Template<SceneObject>> m_CreateDebugGameMainObjectPrefab{"m_CreateDebugGameMainObjectPrefab"},
        m_CreateCameraRootPrefab{"m_CreateCameraRootPrefab"},
        m_CreateEffectRootControllerPrefab{"m_CreateEffectRootControllerPrefab"};
    Field<std::vector<Ref<Transform>>> m_TargetTransformArray{"m_TargetTransformArray"};
};

/// A label on the screen that follows an object in the world.
class SkillEditorUI_LableController final : public Component {
public:
    static constexpr const char* PrefabPath = "Editor/SkillEditor/Prefab/SkillEditorCharacterNameLabelPrefab.prefab";
    Field<Ref<engine::UILabel>> UILabel{"m_UILabel"};
    Field<Ref<Transform>> TargetTransform{"m_TargetTransform"};
    Field<Ref<Camera>> UI_Camera{"m_UI_Camera"};
    Vec3 TargetOffsetPosiiton{0};

    /// Shows or hides all present labels.
    static void DrawSettingAll(bool isDraw);
    static SkillEditorUI_LableController* Find(const SceneObject& sceneObject)
    {
        return sceneObject.Get<SkillEditorUI_LableController>();
    }

private:
    void OnUpdate() override;
};

} // namespace yondel
