/*
 * Assembles a character from a base body and separate parts. Setup collects the sockets and the
 * body's renderer, which GetSocket and PartReflect rely on, so it has to run before them unless
 * the object is a clone that already has these fields. The Set methods then store the finished
 * parts in slots, and Replace destroys whatever a slot held before. The colour methods read a row
 * of the master data and write it to the materials of the stored hair and eyebrows.
 */
#include "field/presentation/character_base_model_setting.h"

#include "core/ui_utility.h"
#include "field/presentation/weapon_controller.h"
#include "masterdata/lookup.h"

#include "engine/scene.h"
#include "engine/text.h"

namespace yondel {
namespace {

constexpr std::string_view TARGET_BONE_NAME = "ES_chest";

// Accepts an S followed by exactly two digits: S07 is a socket, S7 and S007 are not.
bool IsSocket(std::string_view name)
{
    return name.size() == 3 && name[0] == 'S' && name.find_first_not_of("0123456789", 1) == std::string_view::npos;
}

} // namespace

void CharacterBaseModelSetting::Setup()
{
    // Without this, a second Setup would list each socket twice.
    sockets.clear();
    if (Transform* hips = transform.Find("Root/Hips")) {
        UIUtility::ExecuteActionRecursively(*hips, [this](Transform& bone) {
            if (IsSocket(bone.object.name)) sockets.emplace_back(&bone);
        });
    }
    baseSkinnedMeshRenderer = object.FirstBelow<SkinnedMeshRenderer>(!object.Active());
}

Transform* CharacterBaseModelSetting::GetSocket(std::uint32_t socket) const
{
    // The number is padded to the two digits that IsSocket demands, so 7 looks for S07. Bones that
    // have been destroyed since Setup are skipped.
    const std::string name = Format("S{0:00}", socket);
    for (const auto& bone : sockets)
        if (bone && bone->object.name == name) return bone.Get();
    return nullptr;
}

// If the root or the bone isn't found, effectTargetBone keeps its earlier value.
void CharacterBaseModelSetting::FindEffectTargetBone()
{
    const Transform* root = transform.Find("Root");
    if (Transform* bone = root ? FindChildRecursive(root->object, TARGET_BONE_NAME) : nullptr)
        effectTargetBone = &bone->object;
}

Transform* CharacterBaseModelSetting::FindChildRecursive(SceneObject& object, std::string_view name)
{
    if (object.name == name) return &object.transform;
    // Searches depth first. An inactive child hides its whole branch, but the object that the
    // search starts from isn't tested.
    for (Transform* child : object.transform.Children()) {
        if (Transform* found = child->object.ActiveSelf() ? FindChildRecursive(child->object, name) : nullptr)
            return found;
    }
    return nullptr;
}

void CharacterBaseModelSetting::SetChild(SceneObject* part, bool resetPosition, bool resetRotation, bool resetScale)
{
    if (!part) return;
    part->transform.SetParent(&transform);
    // The resets follow SetParent because local values are relative to the new parent.
    if (resetPosition) part->transform.SetLocalPosition(Vec3(0));
    if (resetRotation) part->transform.SetLocalRotation(noTurn);
    if (resetScale) part->transform.SetLocalScale(Vec3(1));
}

SkinnedMeshRenderer* CharacterBaseModelSetting::PartReflect(SceneObject* part) const
{
    auto* renderer = part && baseSkinnedMeshRenderer ? part->FirstBelow<SkinnedMeshRenderer>(true) : nullptr;
    if (!renderer) return nullptr;
    // A skinned mesh refers to bones by their position in this list. Sharing the body's list makes
    // the part follow the body's motion, provided that the part's mesh was made for the same bones
    // in the same order.
    renderer->rootBone = baseSkinnedMeshRenderer->rootBone;
    renderer->bones = baseSkinnedMeshRenderer->bones;
    return renderer;
}

SkinnedMeshRenderer* CharacterBaseModelSetting::PartWeaponReflect(SceneObject* weapon) const
{
    if (weapon) weapon->Need<WeaponController>();
    return PartReflect(weapon);
}

// Hangs the weapon on a single socket, whereas PartWeaponReflect binds its mesh to the whole
// skeleton.
void CharacterBaseModelSetting::WeaponReflect(Transform* socket, SceneObject* weapon) const
{
    if (weapon) weapon->Need<AttachWeaponController>().SetParent(socket, weaponScale);
}

void CharacterBaseModelSetting::Replace(Ref<SceneObject>& slot, SceneObject* part)
{
    // Setting the same part again must not destroy it. A null part destroys the old one and leaves
    // the slot empty.
    if (slot && slot != part) slot->GetScene().Destroy(slot.Get());
    slot = part;
}

void CharacterBaseModelSetting::SetAdditionalModel(std::uint32_t partsCategory, SceneObject* part)
{
    // For other categories nothing is stored or destroyed, so the part stays with the caller.
    const auto category = static_cast<CHARA_MODEL_PART_CATEGORY>(partsCategory);
    if (category == CHARA_MODEL_PART_CATEGORY::ADDITIONAl_1) Replace(AdditionalModel1ObjectRoot, part);
    if (category == CHARA_MODEL_PART_CATEGORY::ADDITIONAl_2) Replace(AdditionalModel2ObjectRoot, part);
}

void CharacterBaseModelSetting::SetHair(SkinnedMeshRenderer* renderer, SceneObject* part)
{
    Replace(HairObjectRoot, part);
    HairSkinnedMeshRenderer = renderer;
}

void CharacterBaseModelSetting::SetFace(SkinnedMeshRenderer* renderer, SceneObject* part, int faceIndex)
{
    // The first part for an index adds an entry, and later ones reuse it. Adding can move the
    // existing entries in memory, so don't keep a pointer from FindFace across this call.
    if (!FindFace(faceIndex)) FaceObjectRoot.emplace_back().faceIndex = faceIndex;
    FaceModelObject& face =
        *std::ranges::find_if(FaceObjectRoot, [&](const auto& one) { return one.faceIndex == faceIndex; });
    Replace(face.ObjectRoot, part);
    face.SkinnedMeshRenderer = renderer;
    // While useEyeSetting is off the entry's EyeSetting isn't filled in here, and SetEye and
    // EyebrowColorRefrect skip a face that has none.
    if (useEyeSetting) face.EyeSetting = part ? part->Get<CharacterEyeSetting>() : nullptr;
}

const CharacterBaseModelSetting::FaceModelObject* CharacterBaseModelSetting::FindFace(int faceIndex) const
{
    for (const FaceModelObject& face : FaceObjectRoot)
        if (face.faceIndex == faceIndex) return &face;
    return nullptr;
}

void CharacterBaseModelSetting::SetEye(std::shared_ptr<Texture> tex, int faceIndex) const
{
    if (const auto* face = FindFace(faceIndex); face && face->EyeSetting)
        face->EyeSetting->SetEyeTexture(std::move(tex));
}

void CharacterBaseModelSetting::SetPoseControlActive(bool act) const
{
    if (!poseCtrl) return;
    // The component is recognised by the name of its type, so renaming that type would make this
    // do nothing without an error.
    for (Component* component : poseCtrl->Components())
        if (component->Type().name == "YondelPoseController") component->SetEnabled(act);
}

SkinnedMeshRenderer* CharacterBaseModelSetting::GetFaceMeshRenderer(int index) const
{
    // Zero stands for a position, other numbers for a faceIndex: if face 2 was set before face 1,
    // index 0 returns face 2.
    const FaceModelObject* face = index == 0 && !FaceObjectRoot.empty() ? &FaceObjectRoot.front() : FindFace(index);
    return face ? face->SkinnedMeshRenderer.Get() : nullptr;
}

void CharacterBaseModelSetting::AddFaceBlendShapeList(std::string blendShapeName, int faceIndex)
{
    FaceBlendShapesInfo& shape = faceBlendShapeList.emplace_back();
    shape.name = std::move(blendShapeName);
    shape.index = static_cast<int>(faceBlendShapeList.size()) - 1;
    shape.target = faceIndex;
}

void CharacterBaseModelSetting::HairColorRefrect(std::uint32_t colorCode) const
{
    // hairColorType selects the group of colours and colorCode the row in it. The eyebrows get the
    // same pair, so they match the hair.
    const auto color = GetAvatarItemColorData(colorCode, static_cast<std::uint32_t>(hairColorType));
    if (!HairSkinnedMeshRenderer || !color) return;
    for (const auto& material : HairSkinnedMeshRenderer->OwnAll()) SetMaterialParameter(material.get(), *color);
    EyebrowColorRefrect(colorCode, 1);
}

void CharacterBaseModelSetting::EyebrowColorRefrect(std::uint32_t colorCode, int faceIndex) const
{
    const auto color = GetAvatarItemColorData(colorCode, static_cast<std::uint32_t>(hairColorType));
    const FaceModelObject* face = FindFace(faceIndex);
    if (color && face && face->EyeSetting) SetMaterialParameter(face->EyeSetting->GetEyebrowMaterial(), *color);
}

Row<AvatarItemColorCodeData> CharacterBaseModelSetting::GetAvatarItemColorData(std::uint32_t code, std::uint32_t type)
{
    const auto colors = FindOrEmpty(Master().AvatarItemColorCodeTable, type);
    const auto found = First(colors, Is(&AvatarItemColorCodeData::code, code));
    // This is still null if the type is unknown or has no code 0, so callers must check the
    // result.
    return found ? found : First(colors, Is(&AvatarItemColorCodeData::code, 0));
}

void CharacterBaseModelSetting::SetMaterialParameter(Material* material, const AvatarItemColorCodeData& row)
{
    // A face without an eyebrow material passes null here.
    if (!material) return;
    material->Set(Property("_SpecularShinness"), row.specularShinness);
    material->Set(Property("_HairShadowPower"), row.hairShadowPower);
    material->Set(Property("_HairColor0"), Color::OfBytes(row.hair1Red, row.hair1Green, row.hair1Blue, row.hair1Alpha));
    material->Set(Property("_HairColor1"), Color::OfBytes(row.hair2Red, row.hair2Green, row.hair2Blue, row.hair2Alpha));
}

void CharacterCombineMaterialSetting::Copy(SkinnedMeshRenderer& target) const
{
    // The first material decides whether anything is copied: without it, the shadow settings stay
    // unchanged too.
    const auto material = SettingMeshRenderer ? SettingMeshRenderer->Used(0) : nullptr;
    if (!material) return;
    target.castsShadows = SettingMeshRenderer->castsShadows;
    target.receivesShadows = SettingMeshRenderer->receivesShadows;
    const PropertyId normalMapScale = Property("_NormalMapScale");
    if (target.Used(0)) target.Own(0).Set(normalMapScale, material->Get<float>(normalMapScale));
}

} // namespace yondel
