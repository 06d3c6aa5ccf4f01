#include "menus/tutorials/ui_tutorial_control.h"

#include "engine/log.h"

namespace yondel {

void UITutorialControl::RequestColosseumTutorial(TutorialType, std::function<void()>) { NOT_BUILT_YET(); }

void UITutorialControl::RequestFieldTutorial(std::uint32_t, std::function<void()>) { NOT_BUILT_YET(); }
void UITutorialControl::RequestTutorialType(TutorialType) { NOT_BUILT_YET(); }
void UITutorialControl::RequestBattleTutorial(const std::string&, std::uint32_t, std::function<void()>)
{
    NOT_BUILT_YET();
}

} // namespace yondel
