/*
 * Holds the choices of the colosseum status window and the two sets of controls they switch
 * between. The handlers only change showsInstances or filter and then call Display, which reads
 * both, so a choice lasts until the next change. Decks and map characters each have their own cell
 * type, grid, root object and cell list.
 */
#pragma once
#include "tools/debug/pages/colosseum_character_cells.h"
#include "ui/layout/cell_list.h"
#include "ui/window/window_base.h"

namespace yondel {

/// Lists the characters in a battle of the colosseum: those of both decks, or those on the map.
class UIColosseumCharacterStatusWindow final : public WindowBase {
    // The order matters, because OnChangeDisplayFilter casts the number it gets: 0 is both teams,
    // 1 the player's and 2 the enemy's.
    enum class DisplayFilter { All, MyTeam, EnemyTeam };
    void OnAppear() override { Display(); }
    void OnClickClose() { Close(); }
    void OnClickReload() { Display(); }
    void OnChangeDisplayType(int instances);
    void OnChangeDisplayFilter(int newFilter);
    void Display();
    using Rows = std::vector<UIColosseumCharacterCellBase::RowOfCell>;
    Rows RowsOf(std::uint32_t team) const;

    Field<Ref<UILabel>> gameTimerLabel{"gameTimerLabel"}; // the battle's time when the list was made
    Field<Template<UIColosseumDeckCharacterCell>> deckTypeCellPrefab{"deckTypeCellPrefab"};
    Field<Template<UIColosseumInstanceCharacterCell>> instanceTypeCellPrefab{"instanceTypeCellPrefab"};
    Field<Ref<UITable>> deckTypeGrid{"deckTypeGrid"}, instanceTypeGrid{"instanceTypeGrid"};
    Field<Ref<SceneObject>> deckTypeRootObject{"deckTypeRootObject"}, instanceTypeRootObject{"instanceTypeRootObject"};
    using Self = UIColosseumCharacterStatusWindow;
    Handlers<&Self::OnClickClose, &Self::OnClickReload, &Self::OnChangeDisplayType, &Self::OnChangeDisplayFilter>
        handlers;
    BackKey<&Self::OnClickClose> backKey;
    bool showsInstances = false;
    DisplayFilter filter = DisplayFilter::All;
    CellList<UIColosseumDeckCharacterCell> deckCells;
    CellList<UIColosseumInstanceCharacterCell> instanceCells;
};

} // namespace yondel
