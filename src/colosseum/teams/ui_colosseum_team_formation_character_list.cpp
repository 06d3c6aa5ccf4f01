/*
 * Builds the list of characters that can be put into a deck and keeps its cells in step with the
 * editor. SetUp remembers the editor, collects the entries and fills the table, which draws each
 * cell through RefreshTableCell. That reads the team, the regulation and the marks from the
 * editor, and a tap goes back to the editor. The entry at index 0 is null and stands for the
 * remove cell, so code that walks the entries has to expect it.
 */
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"

#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "colosseum/teams/deck_cost.h"
#include "colosseum/teams/ui_colosseum_team_formation.h"
#include "core/scope_exit.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using IconDisp = InventoryFilterModel::eIconDisp;

// Cancel is the one mark with a second step: the style change is offered on a character's cell but
// not on the remove cell, which can carry this mark too.
void ShowMark(UICharacterCellTeamFormation& cell, DeckEdit::CharacterMark mark)
{
    using enum DeckEdit::CharacterMark;
    switch (mark) {
    case Normal:
        return cell.NormalStatus();
    case Replace:
        return cell.ReplaceStatus();
    case Delete:
        return cell.DeleteStatus();
    case Disabled:
        return cell.DisabledStatus();
    case NotSelect:
        return cell.NotSelectStatus();
    case Cancel:
        cell.CancelStatus();
        return cell.ShowStyleChange(cell.MyCellType == UICharacterCellTeamFormation::CellType::Character);
    }
}

} // namespace

UIColosseumTeamFormationCharacterList::UIColosseumTeamFormationCharacterList() = default;

// Takes the lent characters if the deck is a lent one, otherwise the player's inventory, and
// reduces either to the current styles before the regulation is applied.
auto UIColosseumTeamFormationCharacterList::Entries() const -> std::vector<Character>
{
    const CharacterWindow* window = CharacterWindow::Active();
    const auto sortKey = window ? window->GetSortKey() : CharacterSorting::InventorySortKey::Default;
    // This has no effect: neither the filter nor the order depends on the icon.
    const IconDisp chosenIcon = std::exchange(CharacterFilter().IconDisp, IconDisp::Cost);
    // Puts the player's icon back on every way out, including an exception.
    const ScopeExit restore([=] { CharacterFilter().IconDisp = chosenIcon; });
    CharacterList lent;
    for (const Character& character : uiTeamFormation->LentCharacters())
        lent.emplace_back(character->Serial, character);
    const ItemInventoryModel& inventory = ItemInventoryModel::Get();
    CharacterInfos entries = InventoryToCurrentStyleCharacterList(
        uiTeamFormation->Edit().isLent ? inventory.GetSortedCharacters(lent, sortKey, &CharacterFilter(), true)
                                       : inventory.SortedCharacterInventoryInfoDic(sortKey, true));
    // Has to run before the null entry is inserted, because the condition dereferences each
    // character.
    std::erase_if(entries, [this](const Character& character) {
        return !ColosseumRegulationUtility::IsSafeRegulation(uiTeamFormation->RegulationId(), *character);
    });
    // With three characters of whom one breaks the regulation, the result is null followed by the
    // other two. It therefore has at least one entry.
    entries.insert(entries.begin(), nullptr);
    return entries;
}

void UIColosseumTeamFormationCharacterList::SetUp(UIColosseumTeamFormation& editor)
{
    uiTeamFormation = &editor;
    std::vector<Character> entries = Entries();
    // The comparison includes the order, so the same characters sorted differently also lead to a
    // new fill.
    if (entries == cells.Entries()) return cells.Refresh();
    cells.Fill(tableView, characterCell, std::move(entries),
        [this](Cell& cell, const Character& character) { RefreshTableCell(cell, character); });
}

// Nothing in this class sets the flag back, so it also holds for later calls of SetUp.
void UIColosseumTeamFormationCharacterList::UpdateCellsShowStatus()
{
    followsFilterIcon = true;
    cells.Refresh();
}

void UIColosseumTeamFormationCharacterList::RefreshTableCell(Cell& cell, const Character& character)
{
    // The reference is empty before the first SetUp, and there is nothing to draw from without an
    // editor.
    if (!uiTeamFormation) return;
    const DeckEdit& edit = uiTeamFormation->Edit();
    if (character) {
        const ColosseumFormationTeam* team = edit.Team();
        // Without a team, or in the tutorial, the cell gets a count of 0 for same characters.
        const bool isRaised = team && uiTeamFormation->MenuType() != ColosseumMenuType::Tutorial;
        cell.Setup(character, team && team->GetIndexBySerialAndCode(character->Serial, character->ItemCode) >= 0,
            uiTeamFormation->RegulationId(), isRaised ? GetNumSameCharacter(character, *team, true) : 0);
        // The cell always shows the cost. So where the filter names the cost, the icon shows the party instead.
        const IconDisp icon = followsFilterIcon ? CharacterFilter().IconDisp : IconDisp::Cost;
        cell.UpdateIconShowStatus(icon == IconDisp::Cost ? IconDisp::Party : icon);
        cell.ChangeColosseumType();
    } else {
        cell.SetupRemoveButton();
    }
    // The cell is asked at the time of the tap, not now, so the editor receives whatever the cell
    // shows by then.
    cell.SetOnTap([this, &cell](UICharacterCellBase&) {
        uiTeamFormation->OnClickedCharacterCell(
            cell.MyCellType == Cell::CellType::Character ? cell.CharacterInfo() : Character());
    });
    // The cell may report a style change after this list is gone; WhileAlive drops such a call.
    cell.OnChangeStyle = WhileAlive(*this, [this](const Character& chosen) { OnChangeStyle(chosen); });
    ShowMark(cell, edit.MarkOf(character));
}

// Ends the edit, rebuilds the entries and then scrolls to the chosen style, since a new fill would
// leave the list at its start. The position counts the remove cell, so the first character is at
// 1. If the regulation excludes the chosen style, it isn't found and no scrolling follows.
void UIColosseumTeamFormationCharacterList::OnChangeStyle(const Character& chosen)
{
    uiTeamFormation->EndEdit();
    SetUp(*uiTeamFormation);
    const auto& entries = cells.Entries();
    if (const auto place = std::ranges::find(entries, chosen); place != entries.end())
        tableView->FocusScrollPosition(scrollView.Get(), static_cast<int>(place - entries.begin()));
}

auto UIColosseumTeamFormationCharacterList::CharacterInventoryInfoList() const -> std::vector<Character>
{
    std::vector<Character> characters = cells.Entries();
    std::erase(characters, nullptr);
    return characters;
}

// The type is checked first so that the remove cell can't match.
auto UIColosseumTeamFormationCharacterList::GetCharacterCell(const Character& character) const -> Cell*
{
    Cell* found = nullptr;
    cells.ForEachCell([&](Cell& cell) {
        if (cell.MyCellType == Cell::CellType::Character && cell.CharacterInfo() == character) found = &cell;
    });
    return found;
}

} // namespace yondel
