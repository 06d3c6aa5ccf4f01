#pragma once
#include "boot/avatar/ui_avatar_component.h"

namespace yondel {

class ActionController;
class CharacterInventoryInfo;

// A character's model in a window.

/// Describes the character with its equipment. `addActionPath` names a further action file.
UIAvatarModel AvatarModelOf(const CharacterInventoryInfo& character, std::string_view addActionPath = {});
/// Places the model as the row `person` says, or else so that all of it is in view.
void PlaceModel(UIAvatarComponent& avatar, Transform& modelRoot, const PersonTableData& person, float width);
/// Builds the model and returns the object that holds it; none if that takes too long.
RoutineOf<Ref<Transform>> BuildModel(Ref<UIAvatarComponent> avatar, UIAvatarModel model);
/// Loads the motions of these actions; none for a model without actions.
RoutineOf<Ref<ActionController>> LoadActions(Ref<Transform> modelRoot, std::vector<std::uint32_t> actionIds);
/// Waits until the playing action has ended, for some seconds at most.
Routine ActionEnd(Ref<ActionController> actions);

} // namespace yondel
