/*
 * Gets the view object's state controller, stores its address in the event data and registers four
 * states, so the data points to a component of the view object.
 */
#include "field/presentation/event_character_make_helper.h"

#include "field/objects/states/object_state_controller.h"
#include "field/objects/yondel_object_data.h"

namespace yondel {

void EventCharacterMakeHelper::SetEventStateController(YondelObjectData& eventData, SceneObject& viewObject)
{
    auto& states = viewObject.Need<ObjectStateController>();
    eventData.StateCtrl = &states;
    using enum OBJECT_STATE;
    for (const OBJECT_STATE state : {IDLE, MOVE_REMOTE, REACTION, ROTATION_REMOTE}) states.AddObjectState(state);
}

} // namespace yondel
