/*
 * Equips yondels for the field and for facilities, and changes what they wear. A field yondel gets
 * its controllers in SetupObjectComponent, which links them in its data for later steps. Covers go
 * through YondelCover, a component on the base model that loads three materials and puts them on
 * together. A facility yondel comes from a coroutine that preloads model and motions, builds the
 * object, starts its idle motion and only then hands it over.
 */
#include "characters/models/yondel/yondel_character.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/rig/character_face_controller.h"
#include "field/effects/attached/model_link_effect_controller.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/data/yondel_field_data.h"
#include "field/objects/data/yondel_move_controller.h"
#include "field/objects/own_player.h"
#include "field/objects/states/object_state_controller.h"
#include "masterdata/helpers/yondel_table_helper.h"
#include "resources/resource_store.h"
#include "resources/resources_path.h"

#include "engine/graphics/material.h"
#include "engine/log.h"
#include "engine/scene_object.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

/// On a yondel's base model: applies the latest requested cover.
class YondelCover final : public Component {
public:
    // Each request gets a number. If a second cover is requested before the first has arrived,
    // `latest` is 2 while the first callback holds 1, so it does nothing. A slow load therefore
    // can't replace a newer cover.
    void Load(YondelModelCode code)
    {
        std::vector<std::string> paths;
        for (const char* suffix : {"A", "B", "C"})
            paths.push_back(ResourcesPath::GetYondelCoverMaterialPath(
                code.ModelType, code.ModelCategory, code.ModelId, code.Variation, suffix));
        ResourceStore::Instance().PreloadMultipleAsync(paths, WhileAlive(*this, [this, paths, request = ++latest] {
            if (request == latest) PutOn(paths);
        }));
    }

private:
    void PutOn(const std::vector<std::string>& paths) const
    {
        const Transform* body = transform.Find(YondelModelData::YondelBodyName);
        Renderer* renderer = body ? body->object.Get<Renderer>() : nullptr;
        if (!renderer) return;
        // Read before SetOwn replaces them, since the new materials take over the light of the
        // first one.
        const Renderer::Materials worn = renderer->AllUsed();
        Renderer::Materials cover;
        for (const std::string& path : paths) {
            const auto material = ResourceStore::Instance().LoadResource<Material>(path);
            // One missing material gives up the whole cover, and the worn materials stay on.
            if (!material) return Log(LogKind::Warning, "no yondel cover material " + path);
            // A copy, so that the light values set next stay with this renderer and don't change
            // the loaded material.
            cover.push_back(std::make_shared<Material>(*material));
            if (!worn.empty() && worn.front()) TakeLight(*cover.back(), *worn.front());
        }
        renderer->SetOwn(std::move(cover));
        // Comes after SetOwn, so that the control finds the new materials and not the old ones.
        if (auto* control = object.Get<CharaMaterialControl>()) control->SetupRenderers();
    }

    static void TakeLight(Material& to, const Material& from)
    {
        // A property that the worn material lacks keeps the cover's own value.
        for (const char* name : {"_CharaLight", "_CharaAmbient", "_RimLight"})
            if (const Material::Value* value = from.Find(Property(name))) to.Set(Property(name), *value);
    }

    unsigned latest = 0;
};

} // namespace

std::shared_ptr<ModelBase> YondelCharacter::CreateCharacterModel() { return std::make_shared<YondelModel>(modelData); }

std::shared_ptr<ActionBase> YondelCharacter::CreateCharacterAction() { return std::make_shared<YondelAction>(); }

void YondelCharacter::SetupObjectComponent(SceneObject& yondelObject)
{
    auto& data = yondelObject.Need<YondelFieldData>();
    // Later steps rely on the pointers stored here: ResetPlayerModel calls through ActionCtrl
    // without checking it.
    data.MotionCtrl = &AttachAnimation(yondelObject);
    data.ActionCtrl = &yondelObject.Need<ActionController>();
    data.StateCtrl = &yondelObject.Need<FieldObjectStateController>();
    data.YondelMoveCtrl = &yondelObject.Need<YondelMoveController>();
    data.FaceCtrl = &yondelObject.Need<CharacterFaceController>();
}

IMotionLoader YondelCharacter::MakeMotionLoader(const YondelModelData& data)
{
    return YondelMotionLoader(data.Base.ModelType, data.Base.ModelCategory, data.Base.ModelId);
}

void YondelCharacter::ResetPlayerModel(
    YondelObjectData& objectData, const YondelModelData& modelData, MotionController& motionCtrl)
{
    // The loader goes in first, so that LoadAllMotion at the end works with the motions of the new
    // model.
    motionCtrl.motionLoader = MakeMotionLoader(modelData);
    objectData.ActionCtrl->AttachAnimationController(&motionCtrl);
    objectData.LoadAllMotion();
}

void YondelCharacter::SetLinkEffect(YondelObjectData& objectData, std::uint32_t modelCode)
{
    const auto effects = Find(Master().YondelLinkEffectTable, modelCode);
    // Without effects for this model, no component is requested and ModelLinkEffectCtrl keeps its
    // value.
    if (!effects) return;
    objectData.ModelLinkEffectCtrl = &objectData.object.Need<ModelLinkEffectController>();
    objectData.ModelLinkEffectCtrl->Initialize(objectData);
    objectData.ModelLinkEffectCtrl->AddFixingLinkEffects(*effects);
}

void YondelCharacter::AddYondelCover(YondelFieldData& data, std::uint64_t coverCode)
{
    if (!data.baseYondelModel) return;
    // The old code goes in for comparison and the returned one is stored, so a request for 0 is
    // stored as DefaultCoverCode.
    data.yondelCoverCode = CreateCoverMaterial(*data.baseYondelModel, data.yondelCoverCode, coverCode);
    // Only the player's own yondel in the field has a serial.
    auto* self = OwnPlayer();
    if (data.YondelSerial != 0 && self) self->YondelCoverCode = data.yondelCoverCode;
}

std::uint64_t YondelCharacter::CreateCoverMaterial(
    SceneObject& baseModel, std::uint64_t baseCoverCode, std::uint64_t coverCode)
{
    if (coverCode == 0) coverCode = DefaultCoverCode;
    // Compared after 0 has been replaced, so a yondel that already wears the default cover loads
    // nothing when asked for 0.
    if (coverCode == baseCoverCode) return coverCode;
    const auto row = YondelCoverTableHelper::GetYondelCoverData(coverCode);
    // A cover without a row gets the material of the base model, yet its own code is returned. The
    // return doesn't wait for the materials.
    baseModel.Need<YondelCover>().Load(YondelModelCode(row ? row->coverMaterial : YondelModelData::YondelBaseModelId));
    return coverCode;
}

std::shared_ptr<ModelBase> YondelFacilityCharacter::CreateCharacterModel()
{
    return std::make_shared<YondelFacilityModel>(ModelData);
}

std::shared_ptr<ActionBase> YondelFacilityCharacter::CreateCharacterAction()
{
    return std::make_shared<YondelFacilityAction>(ModelData);
}

IMotionLoader YondelFacilityCharacter::CreateMotionLoader() const
{
    return YondelFacilityMotionLoader(ModelData.ModelType, ModelData.ModelCategory, ModelData.ModelId);
}

// Unlike a field yondel, this one gets no field data to link the components in, so
// MakeYondelFacilityCharacter asks for the ActionController again.
void YondelFacilityCharacter::SetupObjectComponent(SceneObject& object)
{
    AttachAnimation(object);
    object.Need<ActionController>();
    object.Need<CharacterMaterialColorController>();
}

// This object has to live until the routine ends, because MakeCharacter and SetupAction are called
// on it after the waits.
Routine YondelFacilityCharacter::MakeYondelFacilityCharacter(OnModelLoaded onLoadEnd)
{
    constexpr LOAD_TYPE loadTypes[] = {LOAD_TYPE::MINIMUM, LOAD_TYPE::CL_RESERVATION};
    const YondelFacilityModel model(ModelData);
    const YondelFacilityAction actions(ModelData);
    co_await model.PreloadModelAsync();
    for (const LOAD_TYPE type : loadTypes) co_await model.PreloadMotionAsync(actions.DataFilePaths(), type);

    SceneObject* facility = MakeCharacter();
    // In this case `onLoadEnd` is not called, so a caller can't count on it to learn that the
    // routine is over.
    if (!facility) co_return;
    SetupObjectComponent(*facility);
    facility->Need<CharaMaterialControl>().charaMaterialControlType = CharaMaterialControlType::UI_YondelFacility;
    MotionController& motion = SetMotionLoader(*facility);
    auto& action = facility->Need<ActionController>();
    action.AttachAnimationController(&motion);
    SetupAction(action);
    // The action list is filled by SetupAction and played by the attached controller, so both
    // steps come before this. The load types are the same as those preloaded above.
    for (const LOAD_TYPE type : loadTypes) action.LoadMotionFromActionList(type);
    // Starts before `onLoadEnd`, so the receiver gets a model that is already idling.
    motion.InstantPlayMotion(F_IDLE);
    onLoadEnd(*facility, &motion);
}

} // namespace yondel
