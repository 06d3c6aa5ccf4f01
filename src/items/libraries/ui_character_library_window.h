#pragma once
#include "menus/widgets/field_selecter_views.h"
#include "ui/window/window_base.h"

namespace yondel {

struct CharacterLibraryData;

/// The library of all heroes, monsters and things. Others use it to let the player choose.
class UICharacterLibraryWindow : public WindowBase, public FieldSelecterViews {
public:
    Event<const CharacterLibraryData&> OnTapCell;
    void ToggleToHeroTab();
    /// Heroes, beasts, VIPs, materials and equipment.
    void ShowAllTabs();
    void OpenDetail(const CharacterLibraryData& entry);
    Event<> OnTapDefaultDeckLeader, OnTapNonUseServant;
    /// Entries for which it holds look as if the player didn't know them.
    std::function<bool(const CharacterLibraryData&)> isClosed;
};

} // namespace yondel
