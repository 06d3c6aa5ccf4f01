#pragma once
#include "core/common.h"

namespace yondel {

/// All characters that the player has met.
class CharacterLibraryManager : public ManagerBase<CharacterLibraryManager> {
public:
    void InitializeManager();
    void FinalizeManager();
    void InitializeCharacterLibrary();
};

} // namespace yondel
