#pragma once
#include "masterdata/records.h"
#include "ui/window/window_base.h"

namespace yondel {

struct CharacterLibraryData;

/// All rarities of one hero or monster.
class UICharacterRarityWindow : public WindowBase {
public:
    /// The icon of the one that was tapped.
    Event<const IconData&> OnTapCell;
    Event<const CharacterData&> OnTapCharacter; // the same tap
    Event<std::uint64_t> OnTapCostumeCell;
    void Setup(const CharacterLibraryData& entry, bool showCostume);
};

} // namespace yondel
