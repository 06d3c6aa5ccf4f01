/*
 * Builds the list of characters the window offers, picks the selected one and shows both as large
 * cells, or as thumbnails beside a model. Changes to filter, sorting or inventory go through
 * SetupCharacterLists, which rebuilds characters, settles activeCharacterInfo, fills the cells and
 * then updates the display. That order matters, since the selection is looked up in the fresh list
 * and the cells compare themselves with the selection. A replay or duel selection swaps the
 * player's inventory for a fixed team but shares the rest of the path. Models load in a delayed
 * routine, of which one is kept at a time.
 */
#include "boot/common_dialog_template.h"
#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "characters/growth/ui_character_evolution.h"
#include "characters/menu/character_display_panel.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "characters/pickers/character_sort_filter_window.h"
#include "items/filters/sort_buttons.h"
#include "items/inventory/item_inventory_model.h"
#include "menus/badges/badge_manager.h"
#include "protocol/items.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using Tab = CharacterWindow::Tab;
using UIUtility::SetActive;

/// The sort order that begins with the characters for which the tab can do something.
CharacterSorting::InventorySortType SortTypeOf(Tab tab)
{
    using enum CharacterSorting::InventorySortType;
    switch (tab) {
    case Tab::Equipment:
        return CharacterEquipment;
    case Tab::LevelUp:
        return CharacterLevelUp;
    case Tab::Evolution:
        return CharacterEvolution;
    case Tab::LimitBreak:
        return CharacterLimitBreak;
    default:
        return Default;
    }
}

} // namespace

// Falls back to the default key as long as there is no sort button.
CharacterSorting::InventorySortKey CharacterWindow::GetSortKey() const
{
    return characterSortButton ? characterSortButton->SortKey() : InventorySortKey::Default;
}

// Refills characters from the fixed team or from the player's inventory. If a filter leaves
// nothing, the player is told and the filter is loosened, so the list stays empty only if there is
// nothing to show even without one.
void CharacterWindow::BuildCharacters()
{
    // Reads the filter and sort key anew on each call, so that running it again after the filter
    // was edited gives the wider list.
    const auto build = [this] {
        characters = InventoryToCurrentStyleCharacterList(
            IsReplay || IsSelectDuel ? ItemInventoryModel::Get().GetSortedCharacters(
                                           ListOf(replayCharacterInventory), GetSortKey(), &CharacterFilter(), true)
                                     : FilteredCharacters(GetSortKey(), SortTypeOf(currentTab)));
    };
    auto& filter = CharacterFilter();
    build();
    if (characters.empty() && filter.IsFiltering()) {
        // Clears the name filter first, and the other filters only if the list is still empty.
        Tell("DIC_CHARACTER_FILTER_ALL_NOTHING");
        // The input is emptied along with the filter, or it would still show a search that no
        // longer applies.
        filter.NameFilter.clear();
        if (searchNamesInput) searchNamesInput->SetValue("");
        build();
        if (characters.empty()) {
            filter.ClearFilter();
            build();
        }
    }
    // Comes last because the steps above may have cleared the filter that the button indicates.
    if (filterButtonRoot) filterButtonRoot->UpdateButtonView(filter.IsFiltering());
}

// Selects by serial, with the first listed character as the fallback and null for an empty list.
// With serials 1, 2 and 3 listed, asking for 9 selects 1.
void CharacterWindow::SetActiveCharacter(std::uint32_t serial)
{
    const auto found =
        std::ranges::find(characters, serial, [](const Character& character) { return character->Serial; });
    activeCharacterInfo = found != characters.end() ? *found : characters.empty() ? nullptr : characters.front();
}

// Selects a character even if the filter hides it. If another one was selected instead although
// the inventory has the serial, the filter is dropped and the search repeated. An unknown serial
// leaves the filter alone and keeps the fallback.
void CharacterWindow::ReSetActiveCharacter(std::uint32_t serial)
{
    BuildCharacters();
    SetActiveCharacter(serial);
    if (activeCharacterInfo && activeCharacterInfo->Serial != serial &&
        ItemInventoryModel::Get().GetCharacterFromSerial(serial)) {
        CharacterFilter().ClearFilter();
        BuildCharacters();
        SetActiveCharacter(serial);
    }
    SetupCharacterLists(true);
}

// Rebuilds the list, keeps the selection if possible and redraws. With reposition the list scrolls
// to the selected character; without it the scroll position is left alone. Does nothing until
// hasTab is set.
void CharacterWindow::SetupCharacterLists(bool reposition)
{
    if (!hasTab) return;
    BuildCharacters();
    // Lent characters have no serial to find them by, so the selected one stays if it is listed.
    if (std::ranges::count(characters, activeCharacterInfo) == 0)
        SetActiveCharacter(activeCharacterInfo ? activeCharacterInfo->Serial : 0);
    SetUpUpperCurrencyMenu();
    UpdateTabBadges();
    // Team formation has its own list, which ResetCells refreshes after this method has rebuilt
    // characters.
    if (IsTeamFormaitonCharacterListMode()) return;
    ShowList(reposition);
    SetDisplayCharacter(activeCharacterInfo, false, true);
}

void CharacterWindow::ResetCells()
{
    SetupCharacterLists(true);
    if (hasTab && IsTeamFormaitonCharacterListMode()) ResetFormationList();
}

// Shows one of the two layouts and fills only the table that belongs to it. Expects characters and
// activeCharacterInfo to be up to date.
void CharacterWindow::ShowList(bool reposition)
{
    const bool isLarge = IsListView();
    SetActive(characterListArea, isLarge);
    SetActive(searchNames, isLarge);
    SetActive(characterThumbnailScrollArea, !isLarge);
    // The single display also needs a character, so it is hidden when the list is empty.
    SetActive(display, !isLarge && activeCharacterInfo);
    SetActive(tabArea, bool(activeCharacterInfo));
    // Generic because the two tables have different cell types. Refill leaves the scrolling alone,
    // while Fill is followed by a jump to the selected character's index, if it is listed.
    const auto fill = [&](auto& cells, const Ref<CarouselTableView>& table, const Ref<UIScrollView>& view,
                          const auto& from, auto show) {
        if (!reposition) return cells.Refill(table, from, characters, show);
        cells.Fill(table, from, characters, show);
        const auto place = std::ranges::find(characters, activeCharacterInfo);
        if (table && place != characters.end()) table->FocusScrollPosition(view.Get(), int(place - characters.begin()));
    };
    if (!isLarge)
        return fill(smallCells, smallCelltableView, characterThumbnailScroll, smallCharacterCellBase,
            [this](UICharacterCellSmall& cell, const Character& character) { ShowCell(cell, character, 4); });
    fill(largeCells, largeCelltableView, characterListScroll, largeCharacterCellBase,
        [this](UICharacterCellLarge& cell, const Character& character) {
            ShowCell(cell, character, 3);
            cell.ShowStyleChange(character == activeCharacterInfo);
            cell.OnChangeStyle = [this](const Character& chosen) { OnStyleWindowClose(chosen); };
        });
}

// Sets up what both cell sizes have in common. The tap handler holds its own copy of the
// character, so it doesn't depend on the list entry, which a rebuild replaces.
void CharacterWindow::ShowCell(UICharacterCellBase& cell, const Character& character, int toggleGroup)
{
    cell.Setup(character,
        {.teamIcon = IsTeamAffiliation(character->Serial),
            .selected = character == activeCharacterInfo,
            .toggleGroup = toggleGroup,
            .onTap = [this, character](UICharacterCellBase&) { SetDisplayCharacterByInventoryInfo(character); },
            .isReplay = IsReplay});
    cell.UpdateIconShowStatus(CharacterFilter().IconDisp);
    UpdateCharacterCellBadge(cell);
}

// Visits the cells of both layouts, including the one that is hidden at the moment.
void CharacterWindow::ForEachCell(const std::function<void(UICharacterCellBase&)>& visit) const
{
    largeCells.ForEachCell(visit);
    smallCells.ForEachCell(visit);
}

std::vector<UICharacterCellLarge*> CharacterWindow::GetCharacterCellLarges() const
{
    return characterListScroll ? characterListScroll->object.Below<UICharacterCellLarge>()
                               : std::vector<UICharacterCellLarge*>();
}

// Finds a cell by base code among the existing large cells; the result is null if none of them
// shows that character. Cells without a character are skipped.
UICharacterCellLarge* CharacterWindow::GetLargeCharacterCell(std::uint64_t baseCharaCode) const
{
    for (UICharacterCellLarge* cell : GetCharacterCellLarges())
        if (cell->CharacterInfo() && cell->CharacterInfo()->BaseCharacterCode() == baseCharaCode) return cell;
    return nullptr;
}

SceneObject* CharacterWindow::GetCharacterSingleDisplayArea() const { return &display->object; }

// The level-up effect plays on the model in the single view and on the selected character's cell
// in the list view. Null means there is currently nothing to play it on.
SceneObject* CharacterWindow::GetLevelUpEffectTarget() const
{
    if (!IsLargeCellCharacterListMode()) return display->ModelRoot() ? &display->ModelRoot()->object : nullptr;
    for (UICharacterCellLarge* cell : GetCharacterCellLarges())
        if (cell->CharacterInfo() == activeCharacterInfo) return &cell->object;
    return nullptr;
}

// Selects by base code among the listed characters only. If the filter hides the character, it
// returns false and changes nothing.
bool CharacterWindow::ChangeAndCheckSelectCharacter(std::uint64_t baseCode)
{
    const auto found = std::ranges::find(
        characters, baseCode, [](const Character& character) { return character->BaseCharacterCode(); });
    if (found == characters.end()) return false;
    // Passes a copy because found points into characters, and a rebuild during the call would
    // invalidate it.
    SetDisplayCharacterByInventoryInfo(Character(*found));
    if (!IsTeamFormaitonCharacterListMode()) ShowList(true);
    return true;
}

// Selects the chosen style and drops the outfit being tried on before the lists are rebuilt. The
// scroll position stays, as the player is still looking at the same cell.
void CharacterWindow::OnStyleWindowClose(const Character& lastSelectedCharacter)
{
    SetActiveCharacter(lastSelectedCharacter);
    display->fitting = {};
    SetupCharacterLists(false);
}

// Acts only if the toggle differs from the stored mode, so a call without a real change costs
// nothing.
void CharacterWindow::SwitchDisplayMode()
{
    if (listViewToggle && listViewToggle->Value() != isLastListView) ToggleToSpecificCharacterListView(!isLastListView);
}

void CharacterWindow::ToggleToSpecificCharacterListView(bool toggleListView)
{
    // The new mode is stored before the toggles are set. If setting them led back to
    // SwitchDisplayMode, it would find both values equal and stop.
    const bool isOther = std::exchange(isLastListView, toggleListView) != toggleListView;
    if (listViewToggle) listViewToggle->SetValue(toggleListView, false);
    if (singleViewToggle) singleViewToggle->SetValue(!toggleListView, false);
    if (isOther) SetupCharacterLists(true);
}

// Opens the filter window. For a fixed team it also passes a counter that works on a copy of that
// team, since the number of matches must not come from the player's own inventory.
void CharacterWindow::OnClickOpenFilterWindow()
{
    CharacterSortFilterWindow::Count count;
    if (IsReplay || IsSelectDuel)
        count = [team = ListOf(replayCharacterInventory)] {
            return ItemInventoryModel::Get()
                .GetSortedCharacters(team, InventorySortKey::Default, &CharacterFilter(), false)
                .size();
        };
    // The copy in before is taken on opening. The cells are rebuilt only if the filter now differs
    // from it and IsChange is set; the flag is consumed in the same step, so one change causes one
    // rebuild.
    CharacterSortFilterWindow::Open(
        CharacterFilter(), count, WhileAlive(WhileOpen(), [this, before = CharacterFilter()] {
            auto& filter = CharacterFilter();
            if ((filter.IconDisp != before.IconDisp || !filter.Equal(before)) && std::exchange(filter.IsChange, false))
                ResetCells();
        }));
}

void CharacterWindow::OnClickSearchNames() { UpdateCellsByNameFilter(searchNamesInput->Value()); }

void CharacterWindow::OnClickSearchNameButton()
{
    WindowManager::CreateAndOpen<UINameFilterWindow>(WhileAlive(WhileOpen(), [this](UINameFilterWindow& window) {
        window.OnEndSettingFilter.SetOnly(
            WhileOpen(), [this](const std::string& name) { UpdateCellsByNameFilter(name); });
    }));
}

// Treats the input's placeholder text as an empty search. Repeating the current search does
// nothing, because exchange returns the old name and it equals the new one.
void CharacterWindow::UpdateCellsByNameFilter(const std::string& name)
{
    const std::string wanted = name == TextOf("DIC_CMN_INPUT_NAME") ? "" : name;
    if (std::exchange(CharacterFilter().NameFilter, wanted) != wanted) ResetCells();
}

// Makes the given team the source of the list. The caller must set IsReplay or IsSelectDuel first,
// or BuildCharacters would read the player's inventory.
void CharacterWindow::ShowFixedTeam(const CharacterInfos& team, const PageStatuses& statuses)
{
    SetPageStatuses(statuses);
    HideWhileOpen({WindowIndex::FieldMenu});
    replayCharacterInventory = team;
    // Empty slots arrive as null, and the list code dereferences its entries.
    std::erase(replayCharacterInventory, nullptr);
    BuildCharacters();
}

// Shows a replay's team with the given hero selected, or the first one if the serial isn't in the
// team. ResetCells comes last, when source, page statuses and selection are settled.
void CharacterWindow::SetupColosseumCharacterLists(std::uint32_t activeSerial, const CharacterInfos& slots)
{
    using enum PageStatus;
    IsReplay = true;
    SetActive(replayNotViewField, false);
    if (const auto& badges = BadgeManager::GetInstance()) badges->IsReplay.Set(WhileOpen(), true);
    CharacterFilter().ClearFilterOnly();
    CharacterInfos team;
    // The style flag is set on clones, so the caller's characters keep theirs.
    for (const Character& character : slots)
        // The list would hide this hero if the player uses another style.
        if (character) team.emplace_back(character->Clone())->IsCurrentStyle = true;
    ShowFixedTeam(team, {Inactive, PageStatus::Active, Inoperability, Inoperability, Inactive, Inactive, Inactive});
    SetActiveCharacter(activeSerial);
    UpdateBadgeAll();
    ResetCells();
}

void CharacterWindow::SetupSelectDuel(const CharacterInfos& selectDuelTeam)
{
    using enum PageStatus;
    IsSelectDuel = true;
    ShowFixedTeam(selectDuelTeam, {PageStatus::Active, Inactive, Inactive, Inactive, Inactive, Inactive, Inactive});
    // Selects the first entry, as no particular hero is asked for.
    SetActiveCharacter(0);
}

// Reacts to inventory changes with the least work: new characters need a new list, while changed
// ones only need their cells refreshed.
void CharacterWindow::UpdateCharacterInfo(
    const CharacterRecords&, const CharacterRecords::Changes& updateList, const CharacterRecords::Changes& addList)
{
    if (!hasTab || IsTeamFormaitonCharacterListMode()) return;
    // These two tabs rebuild the list after their presentation.
    if (currentTab != Tab::LevelUp && currentTab != Tab::LimitBreak) {
        if (!addList.empty())
            SetupCharacterLists(true);
        else if (!updateList.empty())
            refreshCells();
    }
    // Runs on the two excluded tabs as well, so their page shows the new values at once. The
    // camera is not reset, because the hero is still the same.
    if (std::ranges::count(updateList, activeCharacterInfo.get()) != 0)
        SetDisplayCharacter(activeCharacterInfo, false, false);
}

// A refusal is reported and leaves the list as it is. On success the list is rebuilt without
// scrolling, since the favourite state may affect order and filter.
void CharacterWindow::OnResponseChangeCharacterFavorite(const A2C_response_change_character_favorite& reply)
{
    if (reply.result != enum_result_state::success) return CommonDialogTemplate::TellRefusal(reply.result);
    Tell(reply.mode == 1 ? "DIC_CHARACTER_MENU_FAVORITE_ON" : "DIC_CHARACTER_MENU_FAVORITE_OFF");
    SetupCharacterLists(false);
}

// Handles a tap on a cell. It updates the marks on existing cells instead of refilling the tables,
// and drops the outfit tried on by the previous hero.
void CharacterWindow::SetDisplayCharacterByInventoryInfo(const Character& character)
{
    display->fitting = {};
    SetActiveCharacter(character);
    ForEachCell([&](UICharacterCellBase& cell) { cell.SetSelected(cell.CharacterInfo() == character); });
    largeCells.ForEachCell(
        [&](UICharacterCellLarge& cell) { cell.ShowStyleChange(cell.CharacterInfo() == character); });
    SetDisplayCharacter(character, false, true);
}

// Updates the panel, the model and, once there are tabs, the current page. It ignores null and
// does nothing during a mutation evolution, whose view would otherwise be disturbed.
void CharacterWindow::SetDisplayCharacter(const Character& character, bool isForceAvatarLoad, bool resetCam)
{
    if (!character || (characterEvolutionView && characterEvolutionView->IsMutationEvolve())) return;
    display->Show(character);
    LoadAvatar(character, isForceAvatarLoad, resetCam);
    if (hasTab) SetUpView(currentTab);
}

// Previews other avatar data without changing the selection. The data must be in fitting before
// the display is updated, and the load is forced because the character itself may be the one
// already shown.
void CharacterWindow::SetDisplayCharacterWithOverrideAvatarData(
    const Character& character, std::vector<std::uint64_t> avatarData)
{
    display->fitting.avatarData = std::move(avatarData);
    display->Show(character);
    LoadAvatar(character, true, true);
}

void CharacterWindow::RefreshDisplayingCharacterModel(bool resetFitting)
{
    if (resetFitting) display->fitting = {};
    if (activeCharacterInfo) LoadAvatar(activeCharacterInfo, false, true);
}

// Stops the waiting request before starting the next, so an earlier choice can't replace a later
// one. Nothing is loaded while the window is closed.
void CharacterWindow::LoadAvatar(const Character& character, bool isForceLoad, bool resetCam)
{
    loadingAvatar.Stop();
    if (IsOpen()) loadingAvatar = StartRoutine(LoadAvatarLater(character, isForceLoad, resetCam));
}

// Waits until the model can be shown. A newer request replaces this one.
Routine CharacterWindow::LoadAvatarLater(Character character, bool isForceLoad, bool resetCam)
{
    // Waiting a frame merges requests made in quick succession: LoadAvatar stops the earlier
    // routines before they get past this point. The character is taken by value because the
    // routine outlives the caller's reference.
    co_await NextFrame();
    co_await Until([this] {
        return !display->UnChangeableModel() && !(characterEvolutionView && characterEvolutionView->IsEvolving());
    });
    display->LoadAvatar(character, isForceLoad, resetCam);
}

} // namespace yondel
