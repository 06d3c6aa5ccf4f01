#pragma once
#include "core/yondel_behaviour.h"
#include "field/presentation/character_eye_setting.h"
#include "masterdata/records.h"

#include "engine/world/renderer.h"

namespace yondel {

/// On the base body of a character: binds parts to its skeleton, and holds them. A new part destroys the old one in its
/// slot. Missing parts or sockets are ignored.
class CharacterBaseModelSetting final : public Component {
public:
    struct FaceBlendShapesInfo : Record {
        Field<std::string> name{"name"};
        Field<int> index{"index"};   // in the mesh's list of blend shapes
        Field<int> target{"target"}; // the index of the face whose mesh has the blend shape
    };
    struct FaceModelObject : Record {
        Field<int> faceIndex{"faceIndex"}; // 1 or 2
        Field<Ref<SceneObject>> ObjectRoot{"ObjectRoot"};
        Field<Ref<engine::SkinnedMeshRenderer>> SkinnedMeshRenderer{"SkinnedMeshRenderer"};
        Field<Ref<CharacterEyeSetting>> EyeSetting{"EyeSetting"};
    };

    Field<float> weaponScale{"weaponScale", 1};
    Field<bool> useHairModelForHero{"useHairModelForHero"}, useFaceModelForHero{"useFaceModelForHero"},
        useAdditionalFaceModelForHero{"useAdditionalFaceModelForHero"};
    Field<int> hairColorType{"hairColorType"};
    Field<bool> useEyeSetting{"useEyeSetting"};
    Field<std::vector<FaceBlendShapesInfo>> faceBlendShapeList{"faceBlendShapeList"};
    Field<Ref<SceneObject>> effectTargetBone{"effectTargetBone"};

    // Also declared as Fields, so that clones of a finished model have its parts.
    Field<Ref<SkinnedMeshRenderer>> baseSkinnedMeshRenderer{"baseSkinnedMeshRenderer"},
        HairSkinnedMeshRenderer{"HairSkinnedMeshRenderer"};
    Field<Ref<SceneObject>> HairObjectRoot{"HairObjectRoot"}, CapObjectRoot{"CapObjectRoot"},
        AccessoryObjectRoot{"AccessoryObjectRoot"}, AdditionalModel1ObjectRoot{"AdditionalModel1ObjectRoot"},
        AdditionalModel2ObjectRoot{"AdditionalModel2ObjectRoot"};
    // in the order in which the faces were first set
    Field<std::vector<FaceModelObject>> FaceObjectRoot{"FaceObjectRoot"};

    /// Finds the sockets and the body's renderer.
    void Setup();
    Transform* GetSocket(std::uint32_t socket) const;
    void FindEffectTargetBone();
    /// The object itself, or the first active object with this name below it.
    static Transform* FindChildRecursive(SceneObject& object, std::string_view name);

    void SetChild(SceneObject* part, bool resetPosition = true, bool resetRotation = true, bool resetScale = true);
    /// Binds the part's mesh to the body's skeleton, and returns its renderer.
    SkinnedMeshRenderer* PartReflect(SceneObject* part) const;
    SkinnedMeshRenderer* PartWeaponReflect(SceneObject* weapon) const;
    void WeaponReflect(Transform* socket, SceneObject* weapon) const;

    void SetCap(SceneObject* part) { Replace(CapObjectRoot, part); }
    void SetAccessory(SceneObject* part) { Replace(AccessoryObjectRoot, part); }
    void SetAdditionalModel(std::uint32_t partsCategory, SceneObject* part);
    void SetHair(SkinnedMeshRenderer* renderer, SceneObject* part);
    void SetFace(SkinnedMeshRenderer* renderer, SceneObject* part, int faceIndex);
    void SetEye(std::shared_ptr<Texture> tex, int faceIndex) const;
    void SetPoseControlActive(bool act) const;

    const FaceModelObject* FindFace(int faceIndex) const;
    /// Index 0 is the face that was set first.
    SkinnedMeshRenderer* GetFaceMeshRenderer(int index) const;
    SkinnedMeshRenderer* GetDefaultFaceMeshRenderer() const { return GetFaceMeshRenderer(0); }
    void AddFaceBlendShapeList(std::string blendShapeName, int faceIndex);

    /// Also colours the eyebrows of the face with the index 1.
    void HairColorRefrect(std::uint32_t colorCode) const;
    void EyebrowColorRefrect(std::uint32_t colorCode, int faceIndex) const;
    /// If the type doesn't have the code, returns its code 0.
    static Row<AvatarItemColorCodeData> GetAvatarItemColorData(std::uint32_t code, std::uint32_t type);
    static void SetMaterialParameter(Material* material, const AvatarItemColorCodeData& colorData);

private:
    static void Replace(Ref<SceneObject>& slot, SceneObject* part);

    Field<std::vector<Ref<Transform>>> sockets{"sockets"};
    Field<Ref<SceneObject>> poseCtrl{"poseCtrl"}; // the object with the YondelPoseController
};

/// Belongs on a body whose meshes have been combined into one.
class CharacterCombineMaterialSetting final : public Component {
public:
    Field<Ref<SkinnedMeshRenderer>> SettingMeshRenderer{"SettingMeshRenderer"};
    Field<int> TexAnisoLevel{"TexAnisoLevel", 6};
    /// Gives the combined renderer the drawing settings of SettingMeshRenderer.
    void Copy(SkinnedMeshRenderer& target) const;
};

} // namespace yondel
