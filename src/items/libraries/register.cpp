/*
 * Ties the library's windows to their WindowIndex values, so that the window manager can be asked
 * for them by type or index. In each call the window class comes first, followed by the classes of
 * components that belong to it.
 */
#include "items/libraries/register.h"

#include "characters/cells/character_cells.h"
#include "characters/cells/ui_character_cell.h"
#include "colosseum/battle/ui_character_colosseum_operation.h"
#include "items/libraries/characters/library_model_preview.h"
#include "items/libraries/characters/ui_character_equipment_library.h"
#include "items/libraries/characters/ui_character_library_detail_window.h"
#include "items/libraries/characters/ui_character_library_user_review_list.h"
#include "items/libraries/species_selector.h"
#include "items/libraries/ui_character_library_window.h"
#include "items/libraries/ui_equipment_library_detail_window.h"
#include "items/libraries/ui_library_filter_window.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "resources/resources_manager.h"
#include "ui/widget/badge.h"
#include "ui/widgets.h"

namespace yondel {

// Has to run before one of these windows is first requested. A new component class of a window
// belongs in the call of that window.
void RegisterLibraryWindows()
{
    using Index = WindowIndex;
    // The species tabs are listed beside their selector because it creates them from a template of
    // its own.
    RegisterFor<UICharacterLibraryWindow, SpeciesSelector, UISpeciesTab, UICharacterCell>(
        Index::CharacterLibraryWindow);
    RegisterFor<UILibraryFilterWindow, UILibraryEquipmentFilter>(Index::LibraryFilterWindow);
    RegisterFor<UICharacterLibraryDetailWindow, LibraryModelPreview, UIMonsterAcquisition, UICharacterEquipmentLibrary,
        UICharacterColosseumOperation>(Index::CharacterLibraryDetailWindow);
    RegisterFor<UICharacterLibraryUserReviewList, UIReviewColumn>(Index::CharacterLibraryUserReviewList);
    RegisterFor<UIMaterialLibraryDetailWindow, UIMaterialLibraryHabitatWarpPoint>(Index::MaterialLibraryDetailWindow);
    RegisterFor<UIEquipmentLibraryDetailWindow>(Index::EquipmentLibraryDetailWindow);
}

} // namespace yondel
