#pragma once
#include "core/common.h"
#include "engine/camera.h"
#include "engine/object_template.h"
#include "engine/ui/ui_label.h"
#include "field/effects/effect_root_controller.h"

namespace yondel {

/// The scene in which skills are made: where its parts are, and who is aimed at.
class SkillEditorRoot final : public Component, public MonoInstance<SkillEditorRoot> {
public:
    bool SkillEditorIsPlay = false;
    Field<Ref<Transform>> FieldHangar{"m_FieldHangar"}, EditCharacterHangar{"m_EditCharacterHangar"},
        TargetCharacterHangar{"m_TargetCharacterHangar"}, BodyColliderHangar{"m_BodyColliderHangar"};
    Field<Ref<SceneObject>> YondelFacilityRoomObject{"m_YondelFacilityRoomObject"};
    Field<Ref<Camera>> UI_Camera{"m_UI_Camera"};
    // From CreatePartsSetting on.
    Ref<Transform> CameraRootTransform, NormalCameraTransform;
    Ref<yondel::EffectRootController> EffectRootController;
    Ref<Camera> MainCamera;

    /// Makes the application, the cameras and the root of the effects.
    void CreatePartsSetting();
    /// Into the first free place, facing back; nowhere when all are taken.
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

/// A name in the interface, over an object of the world.
class SkillEditorUI_LableController final : public Component {
public:
    static constexpr const char* PrefabPath = "Editor/SkillEditor/Prefab/SkillEditorCharacterNameLabelPrefab.prefab";
    Field<Ref<engine::UILabel>> UILabel{"m_UILabel"};
    Field<Ref<Transform>> TargetTransform{"m_TargetTransform"};
    Field<Ref<Camera>> UI_Camera{"m_UI_Camera"};
    Vec3 TargetOffsetPosiiton{0};

    /// Shows or hides those that there are now.
    static void DrawSettingAll(bool isDraw);
    static SkillEditorUI_LableController* Find(const SceneObject& sceneObject)
    {
        return sceneObject.Get<SkillEditorUI_LableController>();
    }

private:
    void OnUpdate() override;
};

} // namespace yondel
