/*
 * Builds a yondel for menus and completes one that is already on show. The model, its motions and
 * the parts are preloaded, then the body is made, and cover, actions and parts are added in that
 * order before the callback runs. The object's name, made from its id, is the link between the two
 * entry points: the repair finds the yondel in the view by that name.
 */
#include "characters/menu_models/preview_yondel_character.h"

#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/actions/motion_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "field/objects/data/yondel_field_data.h"
#include "yondel/parts/field_yondel_parts.h"
#include "yondel/parts/yondel_parts_field_data.h"
#include "yondel/parts/yondel_pose_controller.h"

#include "engine/physics/physics.h"
#include "engine/scene_object.h"
#include "engine/ui/tween.h"
#include "engine/world/renderer.h"

namespace yondel {

namespace {

/// Makes the part touchable, and able to react with its colour and scale.
void AddPartsUIComponent(YondelPartsFieldData& part)
{
    // The collider takes the mesh of the part's first skinned renderer, so touches follow its
    // shape. Changed() has to come after the mesh is set.
    auto& collider = part.object.Add<MeshCollider>();
    if (const auto* renderer = part.object.FirstBelow<SkinnedMeshRenderer>(true)) collider.mesh = renderer->mesh;
    collider.Changed();
    part.ColorCtrl = &part.object.Need<CharacterMaterialColorController>();
    part.ScaleTween = &part.object.Need<TweenScale>();
}

void AddYondelPartsModel(const PreviewYondelCharacter::Parts& parts, YondelFieldData& yondel)
{
    yondel.YondelPartsData = FieldYondelParts(parts, yondel, true).MakeYondelParts(true, AddPartsUIComponent);
}

} // namespace

// Building and repairing both use this name. If they differed, RepairYondelCharacter would find no
// yondel and do nothing.
std::string PreviewYondelCharacter::CreateYondelObjectName(std::uint32_t objectId)
{
    return Format("Yondel_{0}", objectId);
}

std::shared_ptr<ActionBase> PreviewYondelCharacter::CreateCharacterAction()
{
    return std::make_shared<ActionWith<YondelAction>>(ActionWith<YondelAction>({PreviewActionPath, ActionPath}));
}

void PreviewYondelCharacter::SetupObjectComponent(SceneObject& yondel)
{
    auto& data = yondel.Need<YondelFieldData>();
    data.MotionCtrl = &SetMotionLoader(yondel);
    data.ActionCtrl = &yondel.Need<ActionController>();
    // A pose controller is optional here. It is switched off, so that it doesn't work against the
    // preview motions.
    if (auto* pose = yondel.Get<YondelPoseController>()) pose->SetEnabled(false);
}

Routine PreviewYondelCharacter::MakeYondelCharacter(
    std::uint32_t objectId, std::uint64_t coverCode, Parts partsStructs, OnModelLoaded onLoadEnd)
{
    co_await CreateCharacterModel()->PreloadModelWithMotionAsync(
        CreateCharacterAction()->DataFilePaths(), LOAD_TYPE::MINIMUM);
    co_await FieldYondelParts::PreloadYondelPartsAsync(partsStructs);

    SceneObject* yondel = MakeCharacter();
    // Without a body, the routine ends and the callback isn't called.
    if (!yondel) co_return;
    yondel->name = CreateYondelObjectName(objectId);
    SetupObjectComponent(*yondel);
    auto& data = yondel->Need<YondelFieldData>();
    data.SetYondelBody(yondel);
    AddYondelCover(data, coverCode);
    SetupAction(*data.ActionCtrl);
    data.ActionCtrl->LoadMotionFromActionList(LOAD_TYPE::MINIMUM);
    data.MotionCtrl->InstantPlayMotion(F_IDLE);
    AddYondelPartsModel(partsStructs, data);
    onLoadEnd(*yondel, data.MotionCtrl.Get());
}

// Works at once, without preloading. It does nothing if the yondel isn't in the view or has no
// field data. An empty part list counts as complete, because all_of is true for it.
void PreviewYondelCharacter::RepairYondelCharacter(
    UIModelView& yondelView, std::uint32_t objectId, const Parts& partsStructs, const OnModelLoaded& onLoadEnd)
{
    const Transform* yondel = yondelView.ModelRootTransform().Find(CreateYondelObjectName(objectId));
    auto* data = yondel ? yondel->object.Get<YondelFieldData>() : nullptr;
    // Reads `yondel` without a check. That holds because the condition below tests `data` first,
    // and `data` is null whenever `yondel` is.
    const auto isThere = [&](const equip_yondel_parts_struct& part) {
        return yondel->Find(FieldYondelParts::CreateYondelPartObjectName(part.serial)) != nullptr;
    };
    if (!data || std::ranges::all_of(partsStructs, isThere)) return;
    AddYondelPartsModel(partsStructs, *data);
    onLoadEnd(data->object, data->MotionCtrl.Get());
}

} // namespace yondel
