/*
 * Keeps a fighter's barriers in step with the server's notices and shows them through effects,
 * material and colour. A notice either invokes or removes the barrier of one attribute, and the
 * map entry for that attribute holds its values, table row and effect handle. Subscribers hear of
 * each value update and of each removal.
 */
#include "battle/conditions/barrier_controller.h"

#include "characters/models/materials/chara_material_changer.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "field/effects/effect_root_controller.h"
#include "field/objects/yondel_object_data.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "protocol/structs.h"

namespace yondel {

void BarrierController::OnCreate() { objectData = object.Get<YondelObjectData>(); }

void BarrierController::OnRecvUpdateBarrier(const battle_barrier_notify_struct& barrierNotify)
{
    const battle_barrier_struct& barrier = barrierNotify.update_barrier;
    if (barrier.active)
        InvokeBarrier(barrier);
    else
        RemoveBarrierByAttribute(barrier.attribute);
}

void BarrierController::InvokeBarrier(const battle_barrier_struct& barrier)
{
    if (!barrier.active) return;
    // try_emplace leaves an existing entry alone, so a repeated notice changes ResistValue without
    // starting the effect or the material again. ResistMaxValue keeps its first value.
    const auto [place, isNew] = RecievedBarrierArray.try_emplace(barrier.attribute);
    BarrierInfo& info = place->second;
    info.ResistValue = barrier.value;
    if (isNew) {
        info.Attribute = barrier.attribute;
        info.ResistMaxValue = barrier.max_value;
        info.look = BarrierTableHelper::Get(barrier.attribute);
        if (info.look) Show(info);
    }
    OnUpdateBarrier(info);
}

void BarrierController::Show(BarrierInfo& barrier)
{
    if (barrier.look->battleEffectId != 0 && objectData->EffectRoot)
        objectData->EffectRoot->CreateTransformEffectToController(
            {.id = static_cast<int>(barrier.look->battleEffectId), .loop = true}, EffectAttachment::To(*objectData),
            barrier.effect.Expect());
    const int color = barrier.look->colorTableCode;
    if (color <= 0) return;
    // The colour is added in the callback. The callback holds its own reference to the fighter and
    // tests it, since the fighter may be gone when it runs.
    objectData->MaterialChanger->ChangeMaterial(
        CharaMaterialChanger::MaterialType::Barrier, [data = objectData, color] {
            if (data && data->ColorCtrl) data->ColorCtrl->Add(color);
        });
}

void BarrierController::RemoveBarrierByAttribute(std::uint32_t attribute)
{
    const auto found = RecievedBarrierArray.find(attribute);
    if (found == RecievedBarrierArray.end()) return;
    const BarrierData& look = OrEmpty(found->second.look);
    if (look.colorTableCode > 0) {
        objectData->MaterialChanger->Reset();
        if (objectData->ColorCtrl) objectData->ColorCtrl->Delete(look.colorTableCode);
    }
    // Subscribers get a reference into the map, so they must be told before the entry is erased.
    OnDeleteBarrier(found->second);
    RecievedBarrierArray.erase(attribute);
    if (look.battleDisableEffectId != 0 && objectData->EffectRoot)
        objectData->EffectRoot->CreateTransformEffectToController({.id = static_cast<int>(look.battleDisableEffectId)},
            EffectAttachment::To(*objectData), EffectLoadNotification(*objectData->effectOwner));
}

// Each removal erases the first entry, so the loop fetches begin() anew instead of keeping an
// iterator.
void BarrierController::ClearBarrier()
{
    while (!RecievedBarrierArray.empty()) RemoveBarrierByAttribute(RecievedBarrierArray.begin()->first);
}

} // namespace yondel
