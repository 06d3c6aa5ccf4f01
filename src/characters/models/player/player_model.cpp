/*
 * Assembles the models of avatars and heroes from parts. Both start with a base object whose
 * settings component takes in the body, face, hair, cap, accessory and weapons one by one. Make
 * chooses between the two ways, and the preload routines make the same choice, so that they ask
 * for the resources of the right kind. A missing optional part is left out, while a missing base
 * means no model. The Replace methods exchange single parts of a finished avatar.
 */
#include "characters/models/player/player_model.h"

#include "characters/models/materials/chara_material_control.h"
#include "core/object_helpers.h"
#include "field/presentation/character_base_model_setting.h"
#include "field/presentation/weapon_controller.h"
#include "masterdata/helpers/person_table_helper.h"
#include "resources/resources_load_helper.h"
#include "resources/resources_manager.h"

#include "engine/scene.h"

namespace yondel {

namespace {

using std::uint32_t;
using Settings = CharacterBaseModelSetting;
using Category = CHARA_MODEL_PART_CATEGORY;
constexpr uint32_t hairCategory = 11;

ResourcesManager& Resources() { return ResourcesManager::GetInstance(); }

// A part that has been made and attached. It counts as true if the object exists, whatever the
// renderer is.
struct BoundPart {
    SceneObject* object = nullptr;
    SkinnedMeshRenderer* renderer = nullptr;
    explicit operator bool() const { return object != nullptr; }
};

// Makes an instance of the template and attaches it to the model. A missing template gives an
// empty part, which lets the setters below skip their work without a test of their own.
BoundPart Bind(Settings& settings, const TemplatePtr& from)
{
    if (!from) return {};
    SceneObject& part = Scene::Current().Make(*from);
    return {&part, PlayerModel::SetPart(settings, part)};
}

// faceIndex tells the settings which of the two faces this is: 1 for an avatar's face and a hero's
// FACE_1, 2 for FACE_2.
bool SetFacePart(Settings& settings, const TemplatePtr& from, int faceIndex)
{
    const BoundPart face = Bind(settings, from);
    if (face) settings.SetFace(face.renderer, face.object, faceIndex);
    return bool(face);
}

bool SetHairPart(Settings& settings, const TemplatePtr& from, uint32_t color)
{
    const BoundPart hair = Bind(settings, from);
    if (!hair) return false;
    settings.SetHair(hair.renderer, hair.object);
    // The colour follows SetHair, so that the settings already know the new hair.
    settings.HairColorRefrect(color);
    return true;
}

void SetCapPart(Settings& settings, const TemplatePtr& from)
{
    if (const BoundPart cap = Bind(settings, from)) settings.SetCap(cap.object);
}

void SetAccessoryPart(Settings& settings, const TemplatePtr& from)
{
    if (const BoundPart accessory = Bind(settings, from)) settings.SetAccessory(accessory.object);
}

/// Also sets eyes and eyebrows.
bool SetAvatarFace(Settings& settings, const PlayerModelData& data)
{
    // A negative number means no face. If the face is missing too, the eyes and eyebrows stay as
    // they are.
    if (data.face < 0 || !SetFacePart(settings, Resources().LoadFace(data.face, data.ModelType()), 1)) return false;
    PlayerModel::ReplaceAvatarEyeTexture(settings, data);
    settings.EyebrowColorRefrect(data.haircolor, 1);
    return true;
}

bool SetAvatarHair(Settings& settings, const PlayerModelData& data)
{
    return data.hairstyle >= 0 &&
           SetHairPart(settings, Resources().LoadHairstyle(data.hairstyle, data.ModelType()), data.haircolor);
}

// Makes the material control gather its renderers again after parts were added or exchanged. A
// model without a control needs nothing.
void CollectRenderers(Settings& settings)
{
    if (auto* control = settings.object.Get<CharaMaterialControl>()) control->SetupRenderers();
}

void CreateAndSetWeapon(Settings& settings, uint32_t mainWeaponId, uint32_t subWeaponId, uint32_t type,
    uint32_t category, EquipmentObjectReferenceData* equipmentRef, Row<PartCategoryDisplaySettingData> display)
{
    const auto set = [&](uint32_t id, Category hand, SlotSwitchType slot) -> SceneObject* {
        // A hand that the display settings hide gets no weapon at all, rather than an invisible
        // one.
        if (!PersonTableHelper::IsShowPartCategory(display, hand)) return nullptr;
        SceneObject* weapon = PlayerModel::SetWeapon(settings, id, type, category);
        if (!weapon) return nullptr;
        auto& controller = weapon->Need<WeaponController>();
        controller.SwitchType = slot;
        controller.ModelId = id;
        return weapon;
    };
    // The braces guarantee that the main weapon is made and attached before the sub weapon.
    const EquipmentObjectReferenceData made{set(mainWeaponId, Category::EQUIPMENT_1, SlotSwitchType::Main),
        set(subWeaponId, Category::EQUIPMENT_2, SlotSwitchType::Sub)};
    // Both references are overwritten, and a hand without a weapon gets null.
    if (equipmentRef) *equipmentRef = made;
}

} // namespace

// Adds the settings component if the base has none, and sets it up before any part is attached.
Settings& PlayerModel::GetSettings(SceneObject& baseModel)
{
    auto& settings = baseModel.Need<Settings>();
    settings.Setup();
    return settings;
}

SkinnedMeshRenderer* PlayerModel::SetPart(Settings& settings, SceneObject& part)
{
    SkinnedMeshRenderer* renderer = settings.PartReflect(&part);
    settings.SetChild(&part, true, true, true);
    // The new part takes over the layer of the base, including its children, so that the whole
    // model is drawn on one layer.
    SetCharacterLayerRecursively(part, settings.object.layer);
    return renderer;
}

// Attaches one weapon and returns it, or null for the id 0 or if it can't be placed. Part weapons
// are bound to the model like a piece of the body; the others hang from the socket that belongs to
// their id.
SceneObject* PlayerModel::SetWeapon(Settings& settings, uint32_t id, uint32_t modelType, uint32_t modelCategory)
{
    if (id == 0) return nullptr;
    SceneObject* weapon = nullptr;
    if (ResourcesPath::IsPartWeapon(id)) {
        weapon = Bind(settings, Resources().LoadPartWeapon(id, modelType, modelCategory)).object;
    } else if (Transform* socket = settings.GetSocket(WeaponIdToSocket(id))) {
        weapon = Instantiate(Resources().LoadWeapon(id));
        settings.WeaponReflect(socket, weapon);
        settings.SetChild(weapon, true, true, false);
    }
    // The weapon has brought new renderers, which the material control must know to colour them
    // too.
    CollectRenderers(settings);
    return weapon;
}

SceneObject* PlayerModel::LoadAvatarModelForAttach(
    const PlayerModelData& data, EquipmentObjectReferenceData* equipmentRef, eCreationType creationType)
{
    const uint32_t type = data.ModelType();
    SceneObject* base = Instantiate(Resources().LoadAvatarBaseModel(type));
    if (!base) return nullptr;
    Settings& settings = GetSettings(*base);
    // FaceOnly skips the body and returns after the face. BodyOnly skips just the face, and still
    // gets hair, cap, accessory and weapons.
    if (creationType != eCreationType::FaceOnly && data.body != 0)
        Bind(settings, Resources().LoadAvatarModelParts(data.body, type));
    if (creationType != eCreationType::BodyOnly) SetAvatarFace(settings, data);
    // equipmentRef isn't touched in this case.
    if (creationType == eCreationType::FaceOnly) return base;
    SetAvatarHair(settings, data);
    if (data.cap > 0) SetCapPart(settings, Resources().LoadCap(data.cap, type));
    if (data.commonAccessory > 0) SetAccessoryPart(settings, Resources().LoadAccessory(data.commonAccessory, type));
    // Avatars have no model category and no display settings here, hence 0 and null.
    CreateAndSetWeapon(settings, data.weaponRight, data.weaponLeft, type, 0, equipmentRef, nullptr);
    return base;
}

SceneObject* PlayerModel::LoadAllyModel(const BuildFigureData& data, Row<PartCategoryDisplaySettingData> display,
    EquipmentObjectReferenceData* equipmentRef)
{
    const uint32_t type = data.modelType, category = data.modelCategory;
    const auto part = [&](auto partCategory, uint32_t index, uint32_t variation) {
        return Resources().LoadAllyModel(type, category, static_cast<uint32_t>(partCategory), index, variation);
    };
    const auto shows = [&](Category shown) { return PersonTableHelper::IsShowPartCategory(display, shown); };

    // Loaded before the base is made, so that a hero without a body leaves no half-built object in
    // the scene. The exception is a person whose settings allow equipment without a body.
    const TemplatePtr body = part(Category::BODY, data.bodyVariation, data.variation);
    if (!body && !PersonTableHelper::IsNoBodyAndShowEquipment(display)) return nullptr;
    SceneObject* base = Instantiate(Resources().LoadAllyBaseModel(type, category));
    if (!base) return nullptr;
    Settings& settings = GetSettings(*base);
    // The template may exist and still be hidden by the display settings.
    if (shows(Category::BODY)) Bind(settings, body);
    // The base model itself says whether its face and hair are separate parts. FACE_2 below
    // depends on the display settings alone.
    if (settings.useFaceModelForHero && shows(Category::FACE_1))
        SetFacePart(settings, part(Category::FACE_1, data.faceIndex, 0), 1);
    if (settings.useHairModelForHero) SetHairPart(settings, part(hairCategory, data.hairIndex, 0), 0);
    if (shows(Category::FACE_2)) SetFacePart(settings, part(Category::FACE_2, data.faceIndex, 0), 2);
    if (data.cap != 0) SetCapPart(settings, Resources().LoadAllyModel(type, category, data.cap));
    if (data.accessory != 0) SetAccessoryPart(settings, Resources().LoadAllyModel(type, category, data.accessory));
    for (const Category additional : {Category::ADDITIONAl_1, Category::ADDITIONAl_2}) {
        if (!shows(additional)) continue;
        // These parts come in the same variation as the body, while the faces and the hair use
        // variation 0.
        if (const BoundPart bound = Bind(settings, part(additional, 1, data.variation)))
            settings.SetAdditionalModel(static_cast<uint32_t>(additional), bound.object);
    }
    CreateAndSetWeapon(settings, data.weaponRight, data.weaponLeft, type, category, equipmentRef, display);
    return base;
}

// Translates the player's data into the form that LoadAllyModel takes. SetModelCode derives type,
// category and variation from the full body's code. The person code and motion type aren't copied,
// so callers take the display settings and the motion type from modelData.
BuildFigureData PlayerModel::AsHero() const
{
    BuildFigureData hero;
    hero.SetModelCode(modelData.fullBody);
    hero.bodyVariation = modelData.bodyvariation;
    hero.weaponRight = modelData.weaponRight;
    hero.weaponLeft = modelData.weaponLeft;
    hero.faceIndex = static_cast<uint32_t>(modelData.face);
    hero.hairIndex = static_cast<uint32_t>(modelData.hairstyle);
    hero.cap = static_cast<uint32_t>(modelData.cap);
    hero.accessory = static_cast<uint32_t>(modelData.commonAccessory);
    return hero;
}

// Makes nothing until the data meets its condition. A full body is always built whole, so
// creationType matters only for avatars.
SceneObject* PlayerModel::Make(EquipmentObjectReferenceData* equipmentRef, eCreationType creationType) const
{
    if (!modelData.satisfyMakeCondition) return nullptr;
    return modelData.IsFullBodyModel() ? LoadAllyModel(AsHero(), modelData.partCategoryDisplaySetting, equipmentRef)
                                       : LoadAvatarModelForAttach(modelData, equipmentRef, creationType);
}

Routine PlayerModel::PreloadModelAsync() const
{
    const PlayerModelData& data = modelData;
    if (!data.IsFullBodyModel())
        return ResourcesLoadHelper::PreloadAvatarModel(data.ModelType(), 0, data.body, data.face, data.eyeColor,
            data.hairstyle, data.cap, data.commonAccessory, data.GetWeapons());
    // Goes through the same translation as Make, so that both name the same type, variation and
    // parts.
    const BuildFigureData hero = AsHero();
    return ResourcesLoadHelper::PreloadAllyModel(hero.modelType, hero.modelCategory, hero.variation, hero.faceIndex,
        hero.hairIndex, hero.cap, hero.accessory, data.partCategoryDisplaySetting, hero.weapons(), hero.bodyVariation);
}

Routine PlayerModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    return ResourcesLoadHelper::PreloadPlayerModelMotion(
        motionIds, modelData.ModelType(), modelData.ModelCategory(), modelData.motionType);
}

// Exchanges the hair of a finished avatar. If the new hair can't be loaded, the renderers aren't
// gathered again, as nothing has changed.
void PlayerModel::ReplaceAvatarHairModel(Settings& settings, const PlayerModelData& data)
{
    if (SetAvatarHair(settings, data)) CollectRenderers(settings);
}

void PlayerModel::ReplaceAvatarFaceModel(Settings& settings, const PlayerModelData& data)
{
    if (SetAvatarFace(settings, data)) CollectRenderers(settings);
}

void PlayerModel::ReplaceAvatarEyeTexture(Settings& settings, const PlayerModelData& data)
{
    // Without an eye colour, the face keeps the eyes of its own material.
    if (!data.eyeColor) return;
    // The texture depends on the face as well as the colour, so it must be set again after each
    // change of face. SetAvatarFace does this.
    if (const auto eyes = Resources().LoadEye(*data.eyeColor, data.face, data.ModelType())) settings.SetEye(eyes, 1);
}

} // namespace yondel
