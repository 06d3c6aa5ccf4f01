/*
 * Shows another player's teams, one to a page, with a panel for the chosen character. Setup fills
 * the pages and turns to the active team; turning a page chooses its first cell, and a click
 * chooses another. Both ways lead to OpenCaracterInfo, which keeps the marks and the panel in
 * step.
 */
#include "battle/formations/versus/ui_user_information_team_window.h"

#include "characters/panels/ui_character_info_window.h"
#include "colosseum/teams/deck_cost.h"
#include "items/icons/ui_item_data_icon.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

void UIUserInformationTeamCell::SetUp(const Character& characterInfo, bool isRental)
{
    // Stored even when empty, because the window later asks the cell for its character.
    characterInventoryInfo = characterInfo;
    const auto data = characterInfo ? characterInfo->Data() : nullptr;
    SetActive(icon, bool(data));
    SetActive(costSprite, bool(data));
    SetActive(rentalIcon, data && isRental);
    // A place without a character keeps its cell but shows no icon or cost.
    if (!data) return;
    icon->SetupWithLevel(data, characterInfo->Level);
    SetLabelText(costLabel, std::to_string(data->colosseumCost));
}

// Orders a copy by slot number, so slots sent as 3, 1, 2 appear as 1, 2, 3. A serial of 0, or one
// missing among the owner's characters, gives an empty place.
void UIUserInformationTeamPage::SetUp(const colosseum_team_struct& team, const field_player_information_struct& owner)
{
    auto slots = team.slots;
    std::ranges::stable_sort(slots, {}, &colosseum_team_slot_struct::slot);
    std::vector<Shared<CharacterInventoryInfo>> deck;
    cells.Fill(deckGrid, rootCharacterItem, slots, [&](UIUserInformationTeamCell& cell, const auto& slot) {
        const auto& all = owner.characters_info;
        const auto found = std::ranges::find(all, slot.serial, &characterinformation_struct::serial);
        deck.push_back(slot.serial != 0 && found != all.end() ? Shared<CharacterInventoryInfo>::Make(*found) : nullptr);
        cell.SetUp(deck.back(), slot.serial == 0);
    });
    SetLabelText(teamNameLabel, team.team_name);
    // Has to follow the filling of the cells, which also collects the deck. Empty places are in it
    // as null.
    SetLabelText(averageCostLabel, std::to_string(AverageColosseumCost(deck)));
}

void UIUserInformationTeamWindow::Show(
    const target_field_player_information_struct& player, bool isColosseum, WindowIndex from)
{
    // The player's data is copied into the callback, so the caller needn't keep it until the
    // window is set up.
    WindowManager::CreateAndOpen<UIUserInformationTeamWindow>(
        [=](UIUserInformationTeamWindow& window) { window.Setup(player, isColosseum); }, from);
}

void UIUserInformationTeamWindow::OnCreate()
{
    ConnectPages(*this, AtEnd::Wraps);
    // The back key closes the character info as if it were a separate window; this window has to close with it.
    if (uiCharacterInfoWindow) uiCharacterInfoWindow->ActionOnClose.Add(*this, [this](WindowBase&) { OnClickClose(); });
}

void UIUserInformationTeamWindow::Setup(const target_field_player_information_struct& player, bool isColosseum)
{
    SetTextKey(titleLabel, isColosseum ? "DIC_PLAYER_DETAIL_COLOSSEUM_DECK" : "DIC_PLAYER_DETAIL_DUEL_DECK");
    pages.Fill(pageTable, pageTemplate, player.teams, [&](UIUserInformationTeamPage& page, const auto& team) {
        page.SetUp(team, player.player_info);
        for (const auto& cell : page.cells)
            cell->OnClickCellEvent.SetOnly(*this, [this](UIUserInformationTeamCell& it) { OpenCaracterInfo(&it); });
    });
    // Team ids count from 1 and pages from 0: team 3 is on page 2.
    ShowPages(static_cast<int>(player.active_team_id - 1));
    // Called directly, so that a character is chosen even if the page shown is the one already in
    // place.
    OnPageTurned();
}

void UIUserInformationTeamWindow::OnPageTurned()
{
    // A negative index becomes a huge unsigned one and fails the check below, like any page past
    // the end. Then, as on a page without cells, nobody is chosen.
    const auto page = static_cast<std::size_t>(PageIndex());
    OpenCaracterInfo(page < pages.size() && pages[page].cells.size() > 0 ? &pages[page].cells[0] : nullptr);
}

// Goes through the cells of all pages, so a mark left on another page is cleared too. Null clears
// every mark and hides the panel; an empty cell is marked, but the panel stays hidden.
void UIUserInformationTeamWindow::OpenCaracterInfo(const UIUserInformationTeamCell* chosen)
{
    for (const auto& page : pages)
        for (const auto& cell : page->cells) cell->SetSelected(cell.Get() == chosen);
    const bool isAnybody = chosen && chosen->CharacterInfo();
    SetActive(uiCharacterInfoWindow, isAnybody);
    if (isAnybody) uiCharacterInfoWindow->SetCharacter(chosen->CharacterInfo(), true);
}

void UIUserInformationTeamWindow::OnDisappear()
{
    if (uiCharacterInfoWindow) uiCharacterInfoWindow->ListReset();
}

} // namespace yondel
