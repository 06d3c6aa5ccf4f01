/*
 * Fills a list of reusable cells with characters, lets the player tap them into an ordered
 * selection and reports it through a callback. Setup stores the candidates, the limit and a forced
 * order, then shows the filtered candidates or, with characters to preselect, all candidates.
 * Sorting and filtering refill the cells and taps refresh them, and each time they are drawn from
 * `selected`, which the cells never own. `tapCheck` and `onTapCallBack` are already used during
 * Setup, so the owner assigns them first, and again after the list has disappeared.
 */
#include "characters/pickers/ui_character_multi_select_list.h"

#include "characters/auto_training_model.h"
#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "characters/pickers/character_lists.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "items/filters/sort_buttons.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

bool Contains(const CharacterInfos& characters, const Shared<CharacterInventoryInfo>& character)
{
    return std::ranges::find(characters, character) != characters.end();
}

} // namespace

void UICharacterMultiSelectList::OnCreate()
{
    if (sortButton) sortButton->OnChange.Add<&UICharacterMultiSelectList::ResetTable>(*this);
}

void UICharacterMultiSelectList::OnAppear()
{
    if (filterButton) filterButton->UpdateButtonView(CharacterFilter().IsFiltering());
}

void UICharacterMultiSelectList::OnDisappear()
{
    tapCheck = {};
    onTapCallBack = nullptr;
    candidates.clear();
    selected.clear();
    limit.reset();
    cells.Clear();
}

void UICharacterMultiSelectList::Setup(std::optional<std::uint32_t> selectableNum, CharacterInfos infoList,
    SortType sort, const CharacterInfos& forceSelectList, std::function<void(CharacterInfos&)> forceSort)
{
    if (sortButton) sortButton->Initialize();
    limit = selectableNum;
    candidates = std::move(infoList);
    sortType = sort;
    reorder = std::move(forceSort);
    selected.clear();
    // Without characters to preselect, the selection starts empty and `onTapCallBack` isn't
    // called, so the owner clears its own view of an earlier selection.
    if (forceSelectList.empty()) return ResetTable();

    CharacterFilter().ClearFilterOnly(); // the filter could hide some of the given characters
    // Characters to preselect that `infoList` lacks join the candidates, since the loop below only
    // selects characters that have an entry.
    for (const Character& character : forceSelectList)
        if (!Contains(candidates, character)) candidates.push_back(character);
    Show(candidates);
    // Follows the displayed order, so preselected characters are numbered from the top. Toggle
    // applies the limit and `tapCheck` here too: with a limit of 10 and 12 given characters that
    // can all be picked, the first 10 on display are selected.
    for (const Character& character : cells.Entries())
        if (Contains(forceSelectList, character)) Toggle(character);
    TellSelection();
}

CharacterInfos UICharacterMultiSelectList::FilteredCandidates() const
{
    const auto key = sortButton ? sortButton->SortKey() : CharacterSorting::InventorySortKey::Default;
    CharacterInfos characters = CharactersOf(FilteredCharacters(key, sortType));
    // An empty `candidates` means no restriction, not an empty list: everything that passes the
    // filter stays.
    if (!candidates.empty())
        std::erase_if(characters, [this](const Character& character) { return !Contains(candidates, character); });
    return characters;
}

void UICharacterMultiSelectList::ResetTable() { Show(FilteredCandidates()); }

void UICharacterMultiSelectList::Show(CharacterInfos entries)
{
    if (filterButton) filterButton->UpdateButtonView(CharacterFilter().IsFiltering());
    // Runs at every refill, after sorting, so that the forced order survives a change of the sort
    // key or the filter.
    if (reorder) reorder(entries);
    cells.Fill(carouselTableView, cellTemplate, std::move(entries),
        std::bind_front(&UICharacterMultiSelectList::RefreshTableCell, this));
}

void UICharacterMultiSelectList::RefreshTableCell(UICharacterCellLargeMulti& cell, const Character& character)
{
    const bool isInParty = IsTeamAffiliation(character->Serial);
    cell.Setup(character, {.teamIcon = isInParty, .onTap = [this, character](UICharacterCellBase&) {
                               Toggle(character);
                               TellSelection();
                           }});
    const auto place = std::ranges::find(selected, character);
    // Shows the place in the order of the taps, counted from 1. With A, B and C selected, C shows
    // 3, and once B is deselected, 2.
    cell.SetSelectNumber(place == selected.end() ? std::nullopt : std::optional(int(place - selected.begin()) + 1));
    cell.SetupDisabledMask(!UpdateCellCanTap(*character));
    const bool tellsWhy = sortType == SortType::MonsterDischarge;
    cell.SetupInBattlePartyObject(tellsWhy && isInParty);
    cell.SetupSelectedServantObject(tellsWhy && !isInParty && character->IsSelectedFieldServant());
    cell.UpdateIconShowStatus(CharacterFilter().IconDisp);
}

bool UICharacterMultiSelectList::UpdateCellCanTap(const CharacterInventoryInfo& info) const
{
    return !((tapCheck.favorite && info.IsFavorite()) || (tapCheck.inWarDefense && info.IsWarDefense()) ||
             (tapCheck.inArenaDefense && info.IsArenaDefense()) ||
             (tapCheck.selectedAvatar && info.IsSelectedFieldAvatar()) ||
             (tapCheck.selectedServant && info.IsSelectedFieldServant()) ||
             (tapCheck.inTeam && IsTeamAffiliation(info.Serial)) ||
             (tapCheck.inTraning && AutoTrainingModel::Get().IsCharacterInTrainingProgress(info.Serial)));
}

bool UICharacterMultiSelectList::DropWhoCantBePicked()
{
    // What `tapCheck` looks at, such as being a favourite or in a team, can change after the tap,
    // so the selection is checked again.
    if (std::erase_if(selected, [this](const auto& character) { return !UpdateCellCanTap(*character); }) == 0)
        return false;
    TellSelection();
    return true;
}

void UICharacterMultiSelectList::Toggle(const Character& character)
{
    // Removal comes first, so a selected character can be deselected even when the limit is
    // reached or it can no longer be picked. With a limit of 10 and 10 selected, tapping another
    // character changes nothing.
    if (std::erase(selected, character) == 0 && UpdateCellCanTap(*character) && (!limit || selected.size() < *limit))
        selected.push_back(character);
}

void UICharacterMultiSelectList::TellSelection()
{
    // Refreshes more than the tapped cell, because a removal moves up the numbers of all
    // characters selected later.
    cells.Refresh();
    SafeInvoke(onTapCallBack, selected);
}

void UICharacterMultiSelectList::OnClickOpenFilterWindow()
{
    CharacterSortFilterWindow::Open(
        CharacterFilter(), [list = Ref(this)] { return list ? list->FilteredCandidates().size() : 0; },
        WhileAlive(WhileHearing(), [this] {
            // Resets the flag while reading it, so that one change of the filter causes one
            // refill.
            if (std::exchange(CharacterFilter().IsChange, false)) ResetTable();
        }));
}

} // namespace yondel
