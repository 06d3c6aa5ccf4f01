#pragma once
#include "core/common.h"
#include "items/libraries/ui_character_library_window.h"
#include "masterdata/records.h"

namespace yondel {

/// Lets the player pick in the library the monster into which a staff turns him.
struct ChangeMonsterAvatarSelecter {
    Ref<UICharacterLibraryWindow> library;
    Row<StackItem> staff;

    void Setup();
    void OnTapCell(const CharacterLibraryData& cellData);
};

} // namespace yondel
