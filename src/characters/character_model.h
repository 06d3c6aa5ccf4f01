#pragma once
#include "boot/avatar/ui_avatar_component.h"

namespace yondel {

class ActionController;
class CharacterInventoryInfo;

// A character's model in a window.

/// As it is, with its equipment, and perhaps with the actions of one more file.
UIAvatarModel AvatarModelOf(const CharacterInventoryInfo& character, std::string_view addActionPath = {});
/// Where the person's row says, or else so that it is seen whole.
void PlaceModel(UIAvatarComponent& avatar, Transform& modelRoot, const PersonTableData& person, float width);
/// Builds it; none when it doesn't come in time. It is the object below which the model lies.
RoutineOf<Ref<Transform>> BuildModel(Ref<UIAvatarComponent> avatar, UIAvatarModel model);
/// With the motions of these actions loaded; none for a model without actions.
RoutineOf<Ref<ActionController>> LoadActions(Ref<Transform> modelRoot, std::vector<std::uint32_t> actionIds);
/// Until the action that plays has ended, but not for ever.
Routine ActionEnd(Ref<ActionController> actions);

} // namespace yondel
