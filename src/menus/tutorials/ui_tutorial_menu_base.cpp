#include "menus/tutorials/ui_tutorial_menu_base.h"

#include "engine/log.h"

namespace yondel {

void UITutorialMenuBase::PlayDramaAndFilter(int, int, std::function<void()> onEnd)
{
    onEnd();
    NOT_BUILT_YET();
}
void UITutorialMenuBase::HideOverlays() { NOT_BUILT_YET(); }

} // namespace yondel
