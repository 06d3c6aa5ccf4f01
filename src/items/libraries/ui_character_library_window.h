#pragma once
#include "ui/window/window_base.h"

namespace yondel {

struct CharacterLibraryData;

/// The library of all heroes, monsters and things. Others use it to let the player choose.
class UICharacterLibraryWindow : public WindowBase {
public:
    Event<const CharacterLibraryData&> OnTapCell;
    void ToggleToHeroTab();
    void OpenDetail(const CharacterLibraryData& entry);
    /// Without what the field's avatar and servant need.
    void HideFieldUse();
};

} // namespace yondel
