#pragma once
#include "ui/window/window_base.h"

namespace yondel {

struct CharacterLibraryData;

/// The library of all heroes, monsters and things. Others use it to let the player choose.
class UICharacterLibraryWindow : public WindowBase {
public:
    Event<const CharacterLibraryData&> OnTapCell;
    void ToggleToHeroTab();
    /// Heroes, beasts, VIPs, materials and equipment.
    void ShowAllTabs();
    void OpenDetail(const CharacterLibraryData& entry);
    /// Without what the field's avatar and servant need.
    void HideFieldUse();

    /// For choosing whom others see in the field: only those who can be, and a way to have none.
    enum class FieldUse { Avatar, Servant };
    void ShowFieldUse(FieldUse use);
    Event<> OnTapDefaultDeckLeader, OnTapNonUseServant;
    /// Entries for which it holds look as if the player didn't know them.
    std::function<bool(const CharacterLibraryData&)> isClosed;
};

} // namespace yondel
