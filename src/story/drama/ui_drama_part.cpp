/*
 * Puts one side's character on the drama's stage and keeps it in step with the rows. Request notes
 * the wanted action, face and mouth, and Speak asks the cast for a model when the speaker's looks
 * change. Since the model may arrive later, OnCharacterLoadFinish applies the noted state again
 * once the model's components are known. OnUpdate then returns finished actions to action 0 and
 * copies the movement of the animation area.
 */
#include "story/drama/ui_drama_part.h"

#include "characters/character_inventory_info.h"
#include "characters/menu_models/ui_model_view.h"
#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/chara_material_control.h"
#include "characters/models/rig/character_face_controller.h"
#include "core/ui_utility.h"
#include "field/objects/yondel_object_data.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "story/drama/drama_cast.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {
namespace {

// Prefers a component on the model's own object to one below it. The result can be null, so
// callers test it before use.
template <class T> T* GetComponentFromCharacter(SceneObject& model)
{
    T* own = model.Get<T>();
    return own ? own : model.FirstBelow<T>(true);
}

// Decides whether the present model can stay when the speaker changes. Two npcs that share whole
// model 5 may pass, subject to the person checks, but two with 0 pass only if their codes are
// equal.
bool LookAlike(const FieldNpcData& a, const FieldNpcData& b)
{
    if (a.code == b.code) return true;
    // Characters composed of several parts have no whole model to compare.
    const std::uint32_t whole = OrEmpty(a.personData).defaultAllModel;
    return whole != 0 && whole == OrEmpty(b.personData).defaultAllModel &&
           !PersonTableHelper::IsDifferentCheckForInventory(a.personCode, b.personCode) &&
           !PersonTableHelper::IsDifferentPartCategoryDisplaySetting(a.personCode, b.personCode);
}

std::string NameOf(const FieldNpcData& npc)
{
    // An owned character's own name is used only if its person has no whole model; otherwise the
    // npc row's name is shown.
    const auto owned = DramaCast::OwnedCharacter(npc);
    return owned && npc.personData->defaultAllModel == 0 ? owned->Name : std::string(npc.name);
}

/// The person row that defines the model's position.
const PersonTableData& PlacedAs(const FieldNpcData& npc)
{
    const PersonTableData& own = OrEmpty(npc.personData);
    if (!own.ShouldCheckForInventory()) return own;
    // Starts as the npc's own row and is passed on so that the inventory can put another person in
    // its place. The model id is only needed for the call.
    Row<PersonTableData> person = npc.personData;
    std::optional<std::uint32_t> modelId;
    ItemInventoryModel::Get().ReplaceWithInventoryPerson(own.series, person, modelId);
    if (own.ShouldConvertPersonData())
        if (const auto converted =
                PersonTableHelper::GetConvertedPersonTableData(own.checkForInventoryType, person->code))
            return *converted;
    return *person;
}

} // namespace

// Must run before the first Request, because the side decides which columns of a row are read and
// Speak loads through the cast.
void UIDramaPart::Setup(DramaTarget side, DramaCast& models, Transform& animationArea)
{
    target = side;
    cast = &models;
    animated = &animationArea;
}

void UIDramaPart::Request(const DramaData& row)
{
    const bool isLeft = target == DramaTarget::LeftChara;
    // Action and face come before Speak, while characterData still holds the previous speaker that
    // OnDramaAction compares with.
    OnDramaAction(row, isLeft ? row.actionLeft : row.actionRight);
    OnDramaFace(row, isLeft ? row.faceLeft : row.faceRight);
    if (row.target) {
        // A row aimed at the other side gives no speaker here, so this side's mouth stops talking
        // while its character stays.
        const auto speaker =
            row.target == target ? FieldNpcTableHelper::GetFieldNpcData(row.dramaCharacterCode) : nullptr;
        isTalking = speaker && !row.text.empty();
        mouthSize = row.talkMouthSize;
        if (speaker) Speak(speaker);
        ShowMouth();
    }
    PlayCurrentAction();
}

// A negative action removes the character and any other number becomes the wanted action. Without
// a number, the action is kept only if the row names the same character: with npc 10 here, a row
// for npc 20 sets it back to 0.
void UIDramaPart::OnDramaAction(const DramaData& row, std::optional<std::int32_t> action)
{
    if (action && *action < 0)
        ResetCharacter();
    else if (action)
        actionId = static_cast<std::uint32_t>(*action);
    else if (characterData && characterData->code != row.dramaCharacterCode)
        actionId = 0;
}

void UIDramaPart::OnDramaFace(const DramaData& row, std::optional<std::int32_t> face)
{
    const auto previous = std::exchange(faceCode, face);
    if (row.target == target) faceNpcCode = row.dramaCharacterCode;
    ShowFace(faceNpcCode);
    // The old face goes only after the new one is added, and not if both are equal, since that
    // would remove the face just shown. Face 3 followed by 5 removes 3, and 3 followed by none
    // removes 3 as well.
    if (faces && previous && previous != face) faces->Remove(*previous);
}

void UIDramaPart::Speak(Row<FieldNpcData> speaker)
{
    nameLabel->SetText(NameOf(*speaker));
    const bool stays = characterData && LookAlike(*characterData, *speaker);
    const PersonTableData& person = OrEmpty(speaker->personData);
    const bool hasModel = person.defaultAllModel != 0 || person.defaultBodyModel != 0;
    // Must precede the change of characterData, whose code is needed to return the old model.
    // ReturnCharacter keeps the noted action and face for the next model, whereas ResetCharacter
    // clears them.
    if (!stays && hasModel) ReturnCharacter();
    if (!stays && !hasModel) ResetCharacter();
    characterData = speaker;
    if (stays || !hasModel) return;
    UIUtility::SetActive(loadingObject, true);
    cast->Load(target, *speaker,
        WhileAlive(*this, [this, speaker](SceneObject& loaded) { OnCharacterLoadFinish(speaker, loaded); }));
}

void UIDramaPart::OnCharacterLoadFinish(Row<FieldNpcData> npc, SceneObject& loaded)
{
    UIUtility::SetActive(loadingObject, false);
    UIUtility::SetActive(nameObject, true);
    if (!view) MakeView();
    // Without a view the model can't be shown, so it goes straight back under the code it was
    // loaded for.
    if (!view) return cast->ReturnObject(npc->code, loaded);
    model = &loaded;
    view->AddModel(loaded);
    // Has to follow the assignment of the model, because ShowView hides a view that has none.
    ShowView();

    const PersonTableData& person = PlacedAs(*npc);
    const bool isLeft = target == DramaTarget::LeftChara;
    loaded.transform.SetLocalPosition(isLeft ? Vec3(person.camLeftX, person.camLeftY, person.camLeftZ)
                                             : Vec3(person.camRightX, person.camRightY, person.camRightZ));
    loaded.transform.SetLocalAngles({0, isLeft ? person.camLeftRot : person.camRightRot, 0});

    actions = GetComponentFromCharacter<ActionController>(loaded);
    faces = GetComponentFromCharacter<CharacterFaceController>(loaded);
    if (auto* data = GetComponentFromCharacter<YondelObjectData>(loaded)) data->IsDramaCharacter = true;
    if (auto* materials = GetComponentFromCharacter<CharaMaterialControl>(loaded))
        materials->charaMaterialControlType = CharaMaterialControlType::UI;
    // Requests made during loading found no components to act on, so action, face and mouth are
    // applied now.
    PlayCurrentAction();
    ShowFace(npc->code);
    ShowMouth();
}

void UIDramaPart::MakeView()
{
    view = UIModelView::Add();
    if (!view) return;
    // Sits between the view and the model root. It takes on the animated movement each frame, so
    // the root's own offset is never overwritten.
    modelAnimationArea = &object.GetScene().Create("ModelAnimationArea", &view->transform).transform;
    view->ModelRootTransform().SetParent(modelAnimationArea.Get(), false);
    view->ModelRootTransform().SetLocalPosition(modelRootOffset);
    view->AddCharacterRootController();
    view->ShowOver(object);
    if (Camera* camera = view->ViewCamera()) camera->viewport = static_cast<const Vec4&>(cameraRect);
    view->ShiftPicture(cameraShift);
}

void UIDramaPart::ShowView()
{
    if (view) view->object.SetActive(model && ActiveAndEnabled());
}

void UIDramaPart::ReturnCharacter()
{
    // Cancels a pending load first, so that a model no longer wanted doesn't arrive afterwards.
    // The faces are removed while the model is still held.
    if (cast) cast->Cancel(target);
    if (faces) faces->RemoveAll();
    if (model) cast->ReturnObject(characterData->code, *model);
    model = nullptr;
    actions = nullptr;
    faces = nullptr;
}

void UIDramaPart::ResetCharacter()
{
    ReturnCharacter();
    UIUtility::SetActive(loadingObject, false);
    UIUtility::SetActive(nameObject, false);
    actionId = 0;
    faceCode.reset();
    faceNpcCode = 0;
    characterData = nullptr;
    // Empties the field before removing the view, so the next loaded character gets a new one.
    if (const auto gone = std::exchange(view, {})) gone->Remove();
}

// Returns false if there is no model or the model lacks the action. An action already playing
// counts as success and isn't restarted.
bool UIDramaPart::PlayAction(std::uint32_t action)
{
    if (!actions || !actions->ExistAction(action)) return false;
    if (actions->IsNowPlayingAction(action)) return true;
    if (action != 0) actions->LoadMotionFromID(action);
    actions->StartAction(action);
    return true;
}

void UIDramaPart::PlayCurrentAction()
{
    // Without a model both attempts fail, and actionId stays noted until loading has finished.
    if (!PlayAction(actionId)) PlayAction(0);
}

void UIDramaPart::ShowFace(std::uint64_t npcCode)
{
    if (faces && faceCode)
        faces->Add(*faceCode, 0, FieldNpcTableHelper::GetBaseCharacterCode(npcCode),
            FieldNpcTableHelper::GetPersonCode(npcCode));
}

void UIDramaPart::ShowMouth()
{
    if (faces) faces->SetTalkMouth(isTalking, mouthSize);
}

void UIDramaPart::OnUpdate()
{
    // Catches actions that have ended as well as those the model doesn't have, and goes back to
    // action 0.
    if (actionId != 0 && actions && !actions->IsNowPlayingAction(actionId)) {
        actionId = 0;
        PlayCurrentAction();
    }
    if (!modelAnimationArea || !animated) return;
    modelAnimationArea->SetLocalPosition(animated->LocalPosition());
    modelAnimationArea->SetLocalRotation(animated->LocalRotation());
    modelAnimationArea->SetLocalScale(animated->LocalScale());
}

void UIDramaPart::OnDestroy()
{
    if (view) view->Remove();
}

} // namespace yondel
