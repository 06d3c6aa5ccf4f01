#include "characters/menu_models/ui_avatar_model_loader.h"

#include "ui/window/window_base.h"

#include "engine/log.h"

namespace yondel {

void UIAvatarModelLoader::Build(const Request&, std::function<void(SceneObject&)>, std::function<void(SceneObject&)>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
