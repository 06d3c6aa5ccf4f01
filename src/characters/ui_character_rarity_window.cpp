/*
 * Holds the body of Setup, apart from the window's declaration.
 */
#include "characters/ui_character_rarity_window.h"

#include "engine/log.h"

namespace yondel {

void UICharacterRarityWindow::Setup(const CharacterLibraryData&, bool) { NOT_BUILT_YET(); }

} // namespace yondel
