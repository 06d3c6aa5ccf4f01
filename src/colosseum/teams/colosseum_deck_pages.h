#pragma once
#include "battle/formations/views/paging.h"
#include "colosseum/teams/colosseum_formation.h"
#include "colosseum/teams/ui_colosseum_character_cell.h"

namespace yondel {

class ColosseumDeckPage : public YondelBehaviour {
public:
    ColosseumDeckPage(); // defined where its widgets' classes are complete
    void SetUp(const ColosseumFormationTeam& team, std::uint64_t regulationId, bool raisesCosts);

private:
    Field<Ref<UILabel>> teamNameLabel{"teamNameLabel"};
    Field<Ref<UITable>> deckGrid{"deckGrid"};
    Field<Template<UIColosseumCharacterCell>> rootCharacterItem{"rootCharacterItem"};
    CellList<UIColosseumCharacterCell> cells;
};

/// The player's decks, one on each page. The deck on the page that the player turns to becomes the active one, on the
/// server too.
class ColosseumDeckPages : public YondelBehaviour, private Paging {
public:
    ColosseumDeckPages(); // defined where its widgets' classes are complete
    /// Without `raisesCosts`, as in the tutorial, each card shows its own cost, whatever other cards the deck has.
    void SetupDeck(const ColosseumFormation& formation, std::uint64_t regulationId = 0, bool raisesCosts = true);
    void Clear();
    /// The player's decks; empty before they have arrived.
    const std::optional<ColosseumFormation>& Formation() const { return formationInfo; }

private:
    void OnCreate() override;
    void OnPageTurned() override;
    void SaveActiveTeamID(std::uint32_t deckNumber);

    Field<Template<ColosseumDeckPage>> pageTemplate{"pageTemplate"};
    Field<Ref<UILabel>> averageCostLabel{"averageCostLabel"};

    CellList<ColosseumDeckPage> pages;
    std::optional<ColosseumFormation> formationInfo;
};

} // namespace yondel
