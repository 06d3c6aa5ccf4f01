/*
 * Lets the loadout window change a yondel's body and parts while it is on show. Each slot loads
 * its part, mounts it with MountPart and then reports it through onLoad; the container clears
 * slots before it fills them again. The parts load in coroutines, so the yondel may disappear
 * between the start of loading and the creation of a model.
 */
#include "yondel/battle/fighters/yondel_battle_yondel_model.h"

#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/player/player_model.h"
#include "core/names.h"
#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "engine/text.h"
#include "yondel/battle/fighters/part_mount.h"
#include "yondel/battle/fighters/yondel_battle_battle_data.h"
#include "yondel/lobby/loadout_presets.h"
#include "yondel/parts/yondel_parts_field_data.h"

namespace yondel {

SceneObject* YondelBattleYondelModel::CreateBodyModelCustomer(CharacterBaseModelSetting& settings) const
{
    SceneObject* body = MakePiece(modelData.Body);
    if (body) PlayerModel::SetPart(settings, *body);
    return body;
}

// The old body is deleted first, so if the new one can't be created, bodyModel is null and the
// yondel stays without a body.
SceneObject* YondelBattleYondelModel::RecreateBodyModel()
{
    if (!baseModel) return nullptr;
    UIUtility::DeleteObject(bodyModel.Get());
    bodyModel = CreateBodyModelCustomer(PlayerModel::GetSettings(*baseModel));
    return bodyModel.Get();
}

Routine YondelBattleLoadPartsCharacter::Initialize(SetInfo setInfo, Ref<YondelBattleBattleData> yondel, OnLoad onLoad)
{
    Clear();
    // Stored before the first wait, so GetEquipSlotSetInfo already names the new part while it
    // loads.
    extendSetInfo = setInfo;
    const Row<masterdata::YondelPartsData> part = setInfo->ExtendData->YondelPartData;
    modelData = YondelPartsModelData(*part);
    co_await CreateCharacterModel()->PreloadModelAsync();
    // If the yondel is gone or no model results, onLoad isn't called.
    SceneObject* made = yondel ? CreateCharacterModel()->MakeModel() : nullptr;
    if (!made) co_return;
    made->name = Format("YondelParts_{0}_{1}", SlotName(setInfo->Slot), setInfo->Serial);
    fieldPartData = &made->Need<YondelPartsFieldData>();
    fieldPartData->Initialize({.code = part->code, .serial = setInfo->Serial}, part);
    fieldPartData->ColorCtrl = &made->Need<CharacterMaterialColorController>();
    MountPart(*made, yondel->object, setInfo->SlotPos, setInfo->BoneName,
        {setInfo->CurrentSlotPositionOffset, setInfo->CurrentSlotRotation}, setInfo->ExtendData->YondelBattlePartData);
    SetLayerRecursively(*made, LayerUtility::UiModel.Layer);
    SafeInvoke(onLoad, fieldPartData.Get());
}

void YondelBattleLoadPartsCharacter::Clear()
{
    if (fieldPartData) UIUtility::DeleteObject(&fieldPartData->object);
    fieldPartData = nullptr;
    extendSetInfo = {};
}

YondelBattleYondelLoadParts::YondelBattleYondelLoadParts(YondelBattleBattleData& battleData) : battleData(&battleData)
{
}

// Empties all slots, including those missing from the list, then loads one part at a time. onLoad
// comes once at the end, even if the list was empty or no model could be made for some part.
Routine YondelBattleYondelLoadParts::MakeYondelParts(std::vector<SetInfo> setInfoList, std::function<void()> onLoad)
{
    for (auto& [slot, part] : partsCharacters) part.Clear();
    for (const SetInfo& set : setInfoList)
        if (!set->IsEmpty()) co_await partsCharacters[set->Slot].Initialize(set, battleData);
    SafeInvoke(onLoad);
}

Routine YondelBattleYondelLoadParts::ReplaceEquipSlot(
    Slot slot, SetInfo setInfo, YondelBattleLoadPartsCharacter::OnLoad onLoad)
{
    // std::map keeps this reference valid even if other slots are added during the wait.
    YondelBattleLoadPartsCharacter& part = partsCharacters[slot];
    part.Clear();
    if (setInfo) co_await part.Initialize(setInfo, battleData, std::move(onLoad));
}

void YondelBattleYondelLoadParts::ShowEquipSlot(Slot slot, bool show)
{
    if (const auto& part = partsCharacters[slot].fieldPartData) part->object.SetActive(show);
}
void YondelBattleYondelLoadParts::ShowAllEquipSlot()
{
    for (const auto& [slot, part] : partsCharacters) ShowEquipSlot(slot, true);
}

} // namespace yondel
