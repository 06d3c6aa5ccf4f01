/*
 * Changes how an actor's model looks during a cutscene: its shaders and rim light, which parts are
 * visible, and where a weapon is attached. OnAwake collects the objects concerned, and the later
 * calls work on that collection. Clips that replace shaders or materials for a limited time keep
 * the previous ones and put them back in OnLeave.
 */
#include "story/cutscenes/clips/model_clips.h"
#include "characters/models/materials/chara_material_control.h"
#include "core/game_shaders.h"
#include "core/ui_utility.h"
#include "engine/graphics/material.h"
#include "engine/graphics/shader.h"
#include "field/effects/attached/effect_transform_controller.h"
#include "field/effects/attached/equipment_effect_controller.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/weapon_controller.h"

namespace yondel::CutsceneData {
namespace {

/// Keeps the current shader if there is none with this name.
void SetShader(Material& material, const std::string& name)
{
    if (Shader::Find(name)) material.shader = name;
}

// Works on its own copy of the name, so the material's shader isn't changed. The cast is needed
// because tolower doesn't accept negative character values.
bool IsHair(std::string shader)
{
    for (char& letter : shader) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return shader.find("hair") != std::string::npos;
}

template <class T> std::vector<Ref<T>> RefsBelow(const SceneObject& root)
{
    const auto found = root.Below<T>();
    return {found.begin(), found.end()};
}

} // namespace

void MaterialClip::OnAwake() { Targets = RefsBelow<Renderer>(*actor); }

// Asks the renderers again on each call, so materials exchanged since OnAwake are included. Empty
// slots are removed, which lets callers use each entry without a check.
Renderer::Materials MaterialClip::Materials() const
{
    Renderer::Materials all;
    for (const Ref<Renderer>& renderer : Targets)
        if (renderer) std::ranges::copy(renderer->OwnAll(), std::back_inserter(all));
    std::erase(all, nullptr);
    return all;
}

void MaterialClip::Set(std::string_view property, float value) const
{
    const PropertyId id = Property(property);
    for (const auto& material : Materials()) material->Set(id, value);
}

void ClipData_ActorTransparency::OnEnter(float)
{
    const std::string body(GameShader::chara), hair = body + "_hair";
    // Only exact names match, so a material that already has the suffix doesn't get it a second
    // time. If no transparent variant exists, SetShader keeps the current shader.
    for (const auto& material : Materials())
        if (material->shader == body || material->shader == hair)
            SetShader(*material, material->shader + "_Transparent_Cut");
}

void ClipData_RimLight::OnAwake() { Targets = RefsBelow<CharaMaterialControl>(*actor); }

void ClipData_RimLight::Set(Color color, float intensity, float curve) const
{
    for (const Ref<CharaMaterialControl>& target : Targets) {
        // A target may have disappeared since OnAwake.
        if (!target) continue;
        target->rimLight = color;
        target->rimLightIntensity = intensity;
        target->rimLightCurve = curve;
    }
}

void ClipData_CharacterStencil::OnAwake()
{
    shaderDic.clear();
    const Transform* parent = actor->transform.Parent();
    if (!parent) return;
    // Starts at the parent, to include models beside the actor. A material used by several
    // renderers is stored once, with the shader it has now.
    for (auto* renderer : parent->object.Below<SkinnedMeshRenderer>())
        for (const auto& material : renderer->OwnAll())
            if (material) shaderDic.emplace(material, material->shader);
}

void ClipData_CharacterStencil::OnEnter(float)
{
    // Hair is recognized by the material's current shader. Without a HairShaderName, hair gets the
    // default shader too.
    for (const auto& [material, before] : shaderDic)
        SetShader(*material, !HairShaderName.empty() && IsHair(material->shader) ? HairShaderName : DefaultShaderName);
}

void ClipData_CharacterStencil::OnLeave(float)
{
    for (const auto& [material, before] : shaderDic) SetShader(*material, before);
}

void HideClip::Hide(bool hide) const { UIUtility::SetActiveObjects(targets, !hide); }

void ClipData_WeaponHide::OnAwake()
{
    targets.clear();
    for (auto* weapon : actor->Below<WeaponController>(true)) targets.emplace_back(&weapon->object);
    // The empty list has to be ruled out here, since minmax needs at least one element.
    if (HideTarget == Target::All || targets.empty()) return;
    // The first weapon by name counts as the right one and the last as the left one. A single
    // weapon is both, so either choice selects it. The results are copies, so the list can be
    // replaced below.
    const auto [right, left] = std::ranges::minmax(targets, {}, [](const auto& weapon) { return weapon->name; });
    targets = {HideTarget == Target::Right ? right : left};
}

void ClipData_WeaponHide::Hide(bool hide) const
{
    HideClip::Hide(hide);
    // The effects have controllers of their own, so they are hidden and shown along with the
    // weapon.
    for (const Ref<SceneObject>& weapon : targets) {
        const auto* effects = weapon ? weapon->Above<EquipmentEffectController>() : nullptr;
        if (!effects) continue;
        for (const auto& effect : effects->WeaponAttachedEffectControllers())
            if (effect) effect->SetTemporaryHide(hide);
    }
}

void ClipData_BodyHide::OnAwake()
{
    targets.clear();
    const auto* model = actor->FirstBelow<CharaMaterialControl>();
    if (!model) return;
    // Only direct children are collected, but the skinned mesh may be anywhere below them. Weapons
    // are left out, so they stay visible without the body.
    for (Transform* child : model->transform.Children())
        if (!child->object.Get<WeaponController>() && child->object.FirstBelow<SkinnedMeshRenderer>())
            targets.emplace_back(&child->object);
}

void ClipData_YondelPartsHide::OnAwake()
{
    targets.clear();
    const auto* model = actor->FirstBelow<CharacterBaseModelSetting>();
    if (!model) return;
    UIUtility::ExecuteActionRecursively(model->transform, [this](Transform& part) {
        // Parts that are already inactive are left out; otherwise the end of the clip would show
        // them.
        if (part.object.Active() && part.object.name.find("YondelParts") != std::string::npos)
            targets.emplace_back(&part.object);
    });
}

void ClipData_YondelBodyHide::OnAwake()
{
    const auto* model = actor->FirstBelow<CharacterBaseModelSetting>();
    renderer = model ? model->baseSkinnedMeshRenderer.Get() : nullptr;
}

void ClipData_YondelBodyHide::OnEnter(float)
{
    if (!renderer) return;
    // Read here and not in OnAwake, since the yondel's cover may be loaded later than its model.
    Renderer::Materials materials = cachedMaterials = renderer->OwnAll();
    // The slots are filled with a material that isn't drawn instead of being removed, so the
    // others keep their positions. With two materials only slot 1 is replaced, and slot 0 stays
    // visible in any case.
    for (const std::size_t slot : {1u, 2u})
        if (slot < materials.size()) materials[slot] = std::make_shared<Material>(GameShader::notDrawn);
    renderer->SetOwn(std::move(materials));
}

void ClipData_YondelBodyHide::OnLeave(float)
{
    // Puts back the list read in OnEnter, including the materials that were not replaced.
    if (renderer) renderer->SetOwn(cachedMaterials);
}

void ClipData_WeaponAttach::OnAwake()
{
    const auto weapons = actor->Below<AttachWeaponController>();
    const auto at = [&](int index) {
        // An index outside the list, such as -1, gives no weapon.
        return index >= 0 && index < std::ssize(weapons) ? weapons[static_cast<std::size_t>(index)] : nullptr;
    };
    weapon = at(Index);
    if (!weapon) return;
    // The list can't be empty here, because a weapon was found at Index.
    const Transform* body = weapons.front()->transform.Parent();
    // A valid TargetIndex selects another weapon to search for the bone. Any other value selects
    // the body's "Root", found through the parent of the first weapon.
    const Transform* root = at(TargetIndex) ? &at(TargetIndex)->transform : body ? body->Find("Root") : nullptr;
    TargetObj = root ? FindDeep(&root->object, TargetBone) : nullptr;
}

void ClipData_WeaponAttach::OnEnter(float)
{
    // If the weapon or the bone is missing, the weapon stays where it is.
    if (weapon && TargetObj) weapon->ChangeParent(&TargetObj->transform, Rotation, Position);
}

} // namespace yondel::CutsceneData
