#include "menus/tutorials/tutorial_manager.h"

#include "engine/log.h"

namespace yondel {

void TutorialManager::InitializeManager() { NOT_BUILT_YET(); }
void TutorialManager::FinalizeManager() { NOT_BUILT_YET(); }

void TutorialManager::StartMenuTutorial(std::string_view) { NOT_BUILT_YET(); }

} // namespace yondel
