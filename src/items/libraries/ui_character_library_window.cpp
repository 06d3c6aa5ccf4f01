#include "items/libraries/ui_character_library_window.h"

#include "engine/log.h"

namespace yondel {

void UICharacterLibraryWindow::ToggleToHeroTab() { NOT_BUILT_YET(); }
void UICharacterLibraryWindow::ShowAllTabs() { NOT_BUILT_YET(); }
void UICharacterLibraryWindow::OpenDetail(const CharacterLibraryData&) { NOT_BUILT_YET(); }

} // namespace yondel
