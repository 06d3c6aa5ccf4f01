#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class UICharacterLibraryWindow;

/// For staffs that turn the player into a monster: the player chooses the monster in the library.
struct ChangeMonsterAvatarSelecter {
    /// Uses the library window for this choice until it closes.
    static void Setup(UICharacterLibraryWindow& library, Row<StackItem> staff);
};

} // namespace yondel
