#pragma once
#include "characters/models/build_model_data.h"
#include "core/common.h"
#include "field/objects/states/object_state.h"

#include "engine/component.h"

// What the builders of the field's characters share.
namespace yondel {

class FieldObjectData;
class ModelBase;
class YondelObjectData;

/// Actions, states, colours and face.
void AddFieldControllers(FieldObjectData& data);
void AddObjectStates(YondelObjectData& data, std::initializer_list<OBJECT_STATE> states);
/// Where the server has put it, so that its first model is chosen by its real distance.
void PlaceForFirstRange(FieldObjectData& data);
/// From the field's pool; else a copy of the cache's template, which is made first when there is none; else new.
SceneObject* TakeFieldModel(ModelBase& model, std::optional<std::uint64_t> poolId, bool canBeCached);

} // namespace yondel
