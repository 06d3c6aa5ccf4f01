/*
 * Helps the builders of field monsters and NPCs to set up a root object and to obtain models. A
 * root first gets its controllers, then its data, and after that its states and position.
 * TakeFieldModel tries the pool, then the cache, then makes a new model.
 */
#include "characters/models/field/field_figures.h"

#include "characters/models/actions/action_controller.h"
#include "characters/models/materials/character_material_color_controller.h"
#include "characters/models/model_base.h"
#include "characters/models/rig/character_face_controller.h"
#include "field/objects/field_manager.h"
#include "field/objects/field_object_data.h"
#include "field/objects/states/object_state_controller.h"

#include "engine/scene_object.h"

namespace yondel {

void AddFieldControllers(FieldObjectData& data)
{
    data.ActionCtrl = &data.object.Need<ActionController>();
    data.StateCtrl = &data.object.Need<FieldObjectStateController>();
    data.ColorCtrl = &data.object.Need<CharacterMaterialColorController>();
    data.FaceCtrl = &data.object.Need<CharacterFaceController>();
}

void AddObjectStates(YondelObjectData& data, std::initializer_list<OBJECT_STATE> states)
{
    // Needs StateCtrl, so AddFieldControllers must have run.
    for (const OBJECT_STATE state : states) data.StateCtrl->AddObjectState(state);
}

void PlaceForFirstRange(FieldObjectData& data)
{
    // The position is read from the data, so callers initialise the data first.
    const auto& place = data.BaseInfo().position.position;
    data.transform.SetPosition({place.x, place.y, place.z});
}

SceneObject* TakeFieldModel(ModelBase& model, std::optional<std::uint64_t> poolId, bool canBeCached)
{
    const auto& field = FieldManager::GetInstance();
    // Without a FieldManager or an id the pool is skipped.
    if (SceneObject* pooled = field && poolId ? field->GetPoolObject(*poolId) : nullptr) {
        if (!pooled->Get<FieldObjectData>()) return pooled;
        // The pool also keeps whole characters under this code, so this one goes back.
        if (!field->StackPoolObject(*poolId, *pooled)) pooled->GetScene().Destroy(pooled);
    }
    if (!canBeCached) return model.MakeModel();
    if (SceneObject* copy = model.MakeModelFromCache()) return copy;
    SceneObject* made = model.MakeModel();
    // If the cache doesn't accept the new model, the caller gets that model itself.
    if (!made || !model.RegisterCache(*made)) return made;
    // The cache now has `made` as its template, so it is hidden and the caller gets a copy.
    made->SetActive(false);
    return model.MakeModelFromCache();
}

} // namespace yondel
