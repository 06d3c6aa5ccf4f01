/*
 * Fastens a part's object to a socket on its monster's model. SetPart and SetParent supply the two
 * sides, and Refrection joins them once both show a model; until then it gives up quietly and a
 * later model change tries again. After that, OnUpdate keeps a limb's collider on the socket.
 */
#include "field/objects/data/mob_part_object_controller.h"

#include "characters/models/rig/character_model_switch_controller.h"
#include "characters/models/rig/range_switch_model_controller.h"
#include "field/objects/yondel_object_data.h"
#include "field/presentation/character_base_model_setting.h"

#include "engine/physics/mover.h"
#include "engine/scene_object.h"

namespace yondel {
namespace {

/// Null while the object shows no model.
SceneObject* ModelRootOf(const YondelObjectData& target)
{
    if (const auto& ranges = target.RangeSwithModelCtrl)
        return ranges->IsActiveEmptyModel() ? nullptr : ranges->ActiveRootObject();
    return target.ModelSwitchCtrl ? target.ModelSwitchCtrl->ActiveRootObject() : &target.object;
}

} // namespace

void MobPartObjectController::SetPart(YondelObjectData& objectData, std::uint32_t partsIndex, std::uint32_t socketIndex)
{
    ObjectData = &objectData;
    PartsIndex = partsIndex;
    // Part 3 with a socket index of 0 goes to socket 3.
    SocketIndex = socketIndex != 0 ? socketIndex : partsIndex;
}

void MobPartObjectController::SetParent(YondelObjectData* parentObjectData)
{
    ParentObjectData = parentObjectData;
    Refrection();
}

void MobPartObjectController::OnResetModel()
{
    // Refrection does nothing while a socket is set, so it must be cleared for the part to be
    // attached to the new model.
    Socket = nullptr;
    Refrection();
}

void MobPartObjectController::Refrection()
{
    if (!ParentObjectData || !ObjectData || Socket) return;
    transform.SetParent(&ParentObjectData->transform, false);
    SceneObject *ownerModel = ModelRootOf(*ParentObjectData), *model = ModelRootOf(*ObjectData);
    if (!ownerModel || !model) return;
    auto* setting = ownerModel->Get<CharacterBaseModelSetting>();
    if (!setting) (setting = &ownerModel->Add<CharacterBaseModelSetting>())->Setup();
    Socket = setting->GetSocket(SocketIndex);
    // Limbs are set to no offset and no turn under the parent before their model is joined to the
    // owner's; weapons, from index 90 on, need a socket.
    if (!IsWeaponType()) {
        transform.SetLocalPosition(Vec3(0));
        transform.SetLocalRotation(noTurn);
        setting->PartReflect(model);
    } else if (Socket) {
        setting->WeaponReflect(Socket.Get(), &object);
    }
    ObjectData->SetCollisionRootTransform(Socket.Get());
}

void MobPartObjectController::OnUpdate()
{
    // Weapons are left out, so their colliders aren't moved here.
    if (IsWeaponType() || !Socket || !ObjectData || !ObjectData->CharacterCtrl) return;
    Transform& collider = ObjectData->CharacterCtrl->transform;
    collider.SetPosition(Socket->Position());
    collider.SetRotation(Socket->Rotation());
}

} // namespace yondel
