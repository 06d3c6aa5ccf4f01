/*
 * Builds the objects for the parts of a yondel and finds the bones they can hang on. MakePart
 * drives the work: it stores the split model code in modelData, creates the model from it and adds
 * the components. Models and motion loaders are made from modelData, so it must describe the right
 * part before either is requested.
 */
#include "yondel/parts/yondel_parts_character.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "engine/text.h"
#include "engine/world/renderer.h"
#include "resources/resources_load_helper.h"
#include "resources/resources_manager.h"
#include "yondel/parts/yondel_parts_controller.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

SceneObject* YondelPartsModel::MakeModel()
{
    // The placeholder lets a part exist with its components but without loading a model.
    if (!isMakeModel) return &Scene::Current().Create("YondelParts");
    return Instantiate(ResourcesManager::GetInstance().LoadYondelModel(
        code.ModelType, code.ModelCategory, code.ModelId, code.Variation));
}

Routine YondelPartsModel::PreloadModelAsync() const
{
    return ResourcesLoadHelper::PreloadYondelModel(code.ModelType, code.ModelCategory, code.ModelId, code.Variation);
}

Routine YondelPartsModel::PreloadMotionAsync(const MotionIds& motionIds) const
{
    return ResourcesLoadHelper::PreloadYondelMotion(motionIds, code.ModelType, code.ModelCategory, code.ModelId);
}

Routine YondelPartsModel::MakeModelAsync(std::function<void(SceneObject*)> onMaked)
{
    // The preload is awaited first, so the callback runs later than the call that started the
    // routine. It receives the result of MakeModel, which may be null.
    co_await PreloadModelAsync();
    onMaked(MakeModel());
}

YondelPartsAction::YondelPartsAction(const YondelPartsModelData& data)
{
    SetOwnFile(ResourcesPath::GetActionPath(data.ModelType, data.ModelCategory, 0, data.Variation, 0, data.ModelId));
}

std::shared_ptr<ModelBase> YondelPartsCharacter::CreateCharacterModel()
{
    return std::make_shared<YondelPartsModel>(modelData, isCreateModel);
}

std::shared_ptr<ActionBase> YondelPartsCharacter::CreateCharacterAction() { return std::make_shared<YondelAction>(); }

void YondelPartsCharacter::SetupObjectComponent(SceneObject& part)
{
    // The field data keeps references to the other components, so code that has the part's data
    // can reach its motion, actions and position.
    auto& data = part.Need<YondelPartsFieldData>();
    data.MotionCtrl = &AttachAnimation(part);
    data.ActionCtrl = &part.Need<ActionController>();
    data.PositionCtrl = &part.Need<YondelPartsController>();
}

IMotionLoader YondelPartsCharacter::CreateMotionLoader() const
{
    return YondelMotionLoader(modelData.ModelType, modelData.ModelCategory, modelData.ModelId);
}

std::string YondelPartsCharacter::CreateYondelPartObjectName(std::uint32_t serial)
{
    return Format("YondelParts_{0}", serial);
}

std::vector<Ref<Transform>> YondelPartsCharacter::BonesOf(const SceneObject& yondel)
{
    // The bones of the first skin that belongs to the body are used; further skins are not
    // searched.
    for (const SkinnedMeshRenderer* skin : yondel.Below<SkinnedMeshRenderer>(true))
        // parts attached to the yondel have skins of their own
        if (!skin->object.Above<YondelPartsFieldData>()) return skin->bones;
    return {};
}

Transform* YondelPartsCharacter::FindBone(const SceneObject& yondel, std::string_view name)
{
    // Destroyed bones are skipped, and the first match wins if a name occurs twice.
    for (const Ref<Transform>& bone : BonesOf(yondel))
        if (bone && bone->object.name == name) return bone.Get();
    return nullptr;
}

SceneObject* YondelPartsCharacter::MakePart(const YondelPartsData& part, std::uint32_t serial)
{
    // Must precede CreateCharacterModel, which hands modelData to the new model. It stays changed
    // even if the model turns out to be missing.
    modelData = YondelPartsModelData(part);
    SceneObject* model = CreateCharacterModel()->MakeModel();
    if (!model) return nullptr;
    model->name = CreateYondelPartObjectName(serial);
    SetupObjectComponent(*model);
    return model;
}

} // namespace yondel
