/*
 * Declares a window that shows another player's teams, one page for each team and one cell for
 * each character. The window inherits Paging privately, so turning pages stays an inner matter and
 * reaches it through OnPageTurned. Cells don't open anything themselves: a click raises an event,
 * and the listener decides what follows.
 */
#pragma once
#include "battle/formations/views/paging.h"
#include "core/shared.h"
#include "protocol/structs_forward.h"
#include "ui/window/field_window.h"

namespace yondel {

class CharacterInventoryInfo;
class UICharacterInfoWindow;

/// One place of another player's deck.
class UIUserInformationTeamCell : public YondelBehaviour {
public:
    using Character = Shared<CharacterInventoryInfo>;
    void SetUp(const Character& characterInfo, bool isRental);
    void SetSelected(bool selected) { UIUtility::SetActive(selectedFrame, selected); }
    const Character& CharacterInfo() const { return characterInventoryInfo; }

    // The event carries the clicked cell itself, so a listener can read CharacterInfo() or change
    // the selection without looking the cell up.
    Event<UIUserInformationTeamCell&> OnClickCellEvent;
    void onClickCell() { OnClickCellEvent(*this); }

private:
    Field<Ref<UIItemDataIcon>> icon{"icon"};
    Field<Ref<UISprite>> selectedFrame{"selectedFrame"};
    Field<Ref<SceneObject>> rentalIcon{"rentalIcon"}, costSprite{"costSprite"};
    Field<Ref<UILabel>> costLabel{"costLabel"};
    Handler<&UIUserInformationTeamCell::onClickCell> click;

    Character characterInventoryInfo;
};

/// A page with one of the other player's decks.
class UIUserInformationTeamPage : public YondelBehaviour {
public:
    void SetUp(const colosseum_team_struct& team, const field_player_information_struct& owner);
    CellList<UIUserInformationTeamCell> cells;

private:
    Field<Ref<UILabel>> teamNameLabel{"teamNameLabel"}, averageCostLabel{"averageCostLabel"};
    Field<Ref<UITable>> deckGrid{"deckGrid"};
    Field<Template<UIUserInformationTeamCell>> rootCharacterItem{"rootCharacterItem"};
};

/// The teams of another player for the colosseum or for duels.
class UIUserInformationTeamWindow : public FieldWindow, private Paging {
public:
    /// Closing the window leads back to `from`.
    static void Show(const target_field_player_information_struct& player, bool isColosseum, WindowIndex from);
    void Setup(const target_field_player_information_struct& player, bool isColosseum);

    void OnCreate() override;

private:
    void OnDisappear() override;
    // Paging calls this from TurnTo, so it follows arrows, number buttons and swipes that change
    // the page. ShowPages doesn't lead here, so whatever the first page needs must be done apart
    // from it.
    void OnPageTurned() override;
    void OpenCaracterInfo(const UIUserInformationTeamCell* chosen);

    Field<Ref<UILabel>> titleLabel{"titleLabel"};
    Field<Ref<UICharacterInfoWindow>> uiCharacterInfoWindow{"uiCharacterInfoWindow"};
    Field<Template<UIUserInformationTeamPage>> pageTemplate{"pageTemplate"};

    CellList<UIUserInformationTeamPage> pages;
};

} // namespace yondel
