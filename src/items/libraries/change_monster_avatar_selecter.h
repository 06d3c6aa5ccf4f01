#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

class UICharacterLibraryWindow;

/// Lets the player pick in the library the monster into which a staff turns him.
struct ChangeMonsterAvatarSelecter {
    /// Takes the window over until it closes.
    static void Setup(UICharacterLibraryWindow& library, Row<StackItem> staff);
};

} // namespace yondel
