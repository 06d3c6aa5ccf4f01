#include "boot/avatar/ui_avatar_component.h"

#include "engine/log.h"

namespace yondel {

void UIAvatarComponent::BuildAvatar(const UIAvatarModel&, std::function<void(Transform&)>) { NOT_BUILT_YET(); }
void UIAvatarComponent::PutCharacterInCamera(Transform&, float, float) { NOT_BUILT_YET(); }

} // namespace yondel
