#pragma once
#include "characters/models/build_model_data.h"
#include "core/common.h"
#include "field/objects/states/object_state.h"

#include "engine/component.h"

// Shared by the builders of field characters.
namespace yondel {

class FieldObjectData;
class ModelBase;
class YondelObjectData;

/// Adds the controllers for actions, states, colours and face.
void AddFieldControllers(FieldObjectData& data);
void AddObjectStates(YondelObjectData& data, std::initializer_list<OBJECT_STATE> states);
/// Moves the object to the server's position, so that the first model is chosen for the real distance.
void PlaceForFirstRange(FieldObjectData& data);
/// Takes a model from the field's pool, or copies the cached template, which is created if necessary, or makes a new
/// model.
SceneObject* TakeFieldModel(ModelBase& model, std::optional<std::uint64_t> poolId, bool canBeCached);

} // namespace yondel
