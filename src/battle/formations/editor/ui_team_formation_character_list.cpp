/*
 * Shows the characters that can be put into the edited team, with a remove cell in front. SetUp
 * gathers the sorted entries and fills the table; each cell is then drawn from the editor's
 * TeamEdit, which supplies mode, team, kept HP and marks. The list holds no selection of its own:
 * a tap goes to the editor, which changes its state and calls ShowMarks or UpdateCellsShowStatus
 * in return. SetUp has to come first, since it stores the editor that the other steps read.
 */
#include "battle/formations/editor/ui_team_formation_character_list.h"

#include "battle/formations/editor/ui_character_cell_team_formation.h"
#include "battle/formations/editor/ui_team_formation.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/parameter_regulation_helper.h"
#include "masterdata/helpers/dungeon_table_helper.h"
#include "modes/arena/arena_model.h"
#include "modes/enigma_model.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Cell = UICharacterCellTeamFormation;
using Mode = TeamEditMode;

// Modes without a sort type of their own, enigma and raid among them, use the default.
CharacterSorting::InventorySortType SortTypeOf(Mode mode)
{
    using Type = CharacterSorting::InventorySortType;
    return mode == Mode::ArenaAtk       ? Type::ArenaAtk
           : mode == Mode::ArenaDefense ? Type::ArenaDefense
           : mode == Mode::ElementTower ? Type::RegulationBattle
                                        : Type::Default;
}

void ShowEnigmaMarks(Cell& cell, const CharacterInventoryInfo& character, const FormationCharacterHpData* record)
{
    const EnigmaModel& enigma = EnigmaModel::Get();
    // A character without a record still counts as available; being out takes both a record and
    // the model's refusal.
    const bool isOut = record && !enigma.IsAvailableCharacter(character.Serial);
    cell.ShowEventStamina(EnigmaUseOf(record));
    cell.ActiveAbstentionEffectObject(isOut, TextOf("DIC_ENIGMA_FORMATION_CAN_NOT_USE"));
    // The two marks exclude each other: a character that is out gets no buff mask, even if it is a
    // buff target.
    cell.ShowBuffMask(!isOut && EnigmaCharacterBuffTableHelper::IsBuffTargetCharacter(
                                    enigma.CurrentEnigmaCode(), character.BaseCharacterCode()));
}

} // namespace

UITeamFormationCharacterList::UITeamFormationCharacterList() = default;

std::vector<UITeamFormationCharacterList::Character> UITeamFormationCharacterList::Entries() const
{
    const TeamEdit& edit = uiTeamFormation->Edit();
    const CharacterWindow* window = CharacterWindow::Active();
    CharacterInfos entries =
        InventoryToCurrentStyleCharacterList(ItemInventoryModel::Get().SortedCharacterInventoryInfoDic(
            window ? window->GetSortKey() : CharacterSorting::InventorySortKey::Default, true, SortTypeOf(edit.mode),
            edit.battleCode));
    // In this mode the HP list also decides who may take part, so characters without a record are
    // left out.
    if (edit.mode == Mode::InstanceDungeonField)
        std::erase_if(entries, [&](const Character& character) { return !FindHpData(edit.hpList, character->Serial); });
    // The null entry becomes the remove cell. It shifts the characters by one, so the first of
    // them has index 1.
    entries.insert(entries.begin(), nullptr);
    return entries;
}

void UITeamFormationCharacterList::SetUp(UITeamFormation& editor)
{
    uiTeamFormation = &editor;
    std::vector<Character> entries = Entries();
    // With the same entries in the same order the existing cells are just redrawn. This is the
    // usual case when a team is set up again without a new filter or sort order.
    if (entries == cells.Entries()) return cells.Refresh();
    cells.Fill(tableView, characterCell, std::move(entries),
        [this](Cell& cell, const Character& character) { RefreshTableCell(cell, character); });
}

void UITeamFormationCharacterList::RefreshTableCell(Cell& cell, const Character& character)
{
    if (!uiTeamFormation) return;
    if (character)
        ShowCharacter(cell, character);
    else
        cell.SetupRemoveButton();
    // The character is read from the cell at the tap and not captured here, so a cell that has
    // been refilled reports the one it now shows.
    cell.SetOnTap([this, &cell](UICharacterCellBase&) { OnClickCell(cell); });
    cell.OnChangeStyle = WhileAlive(*this, [this](const Character& chosen) { OnChangeStyle(chosen); });
    // Comes last, because the mark depends on the character that the cell was given above.
    ShowMark(cell);
}

void UITeamFormationCharacterList::ShowCharacter(Cell& cell, const Character& character) const
{
    const TeamEdit& edit = uiTeamFormation->Edit();
    // May be null; the cell then shows the character as neither a member nor the leader.
    const BattleFormationTeam* team = edit.Team();
    cell.Setup(character, team && team->IsCharacterInParty(character->Serial), 0, 0);
    cell.UpdateIconShowStatus(CharacterFilter().IconDisp);
    cell.SetLeaderIcon(team && team->LeaderSerial == character->Serial);
    cell.ShowArrow(ParameterRegulationHelper::GetRegulationInfo(*character, edit.battleCode).RestrictionState());
    cell.ClearBadge();
    cell.ShowLowStaminaObject(!IsVersus(edit.mode) && edit.mode != Mode::ElementTower);
    cell.ActiveAbstentionEffectObject(IsCharacterUsed(edit.mode, character->Serial), TextOf("DIC_CMN_USED"));

    const bool keepsHp = HasTrait(edit.mode, ModeTrait::KeepsHp);
    if (keepsHp) ShowKeptHp(cell, *character);
    // Kept HP takes the place of stamina, so a cell never shows both. The element tower shows no
    // stamina in any case.
    cell.ShowStamina(!keepsHp && edit.mode != Mode::ElementTower);
    cell.EnableCenterAlignNameLabel(edit.mode == Mode::ElementTower);
    if (edit.mode == Mode::ArenaAtk || edit.mode == Mode::ArenaDefense)
        cell.ShowBuffMask(ArenaModel::Get().IsBonusChara(character->Data()));
}

void UITeamFormationCharacterList::ShowKeptHp(Cell& cell, const CharacterInventoryInfo& character) const
{
    const TeamEdit& edit = uiTeamFormation->Edit();
    const FormationCharacterHpData* record = FindHpData(edit.hpList, character.Serial);
    // No record means that the character hasn't been used yet, so the default HP value is shown.
    cell.SetupHp(record ? record->HunderedFloorHPRate() : FormationCharacterHpData::DEFAULT_HP_VALUE);
    // Enigma draws marks of its own, so the two tower masks below are skipped.
    if (edit.mode == Mode::Enigma) return ShowEnigmaMarks(cell, character, record);
    // Having a record is enough for the join mask, whereas the mask for no HP also needs the
    // record to say that the character is dead.
    cell.ShowJoinTowerMask(record != nullptr);
    cell.ShowNoHpMask(record && record->IsDead());
}

void UITeamFormationCharacterList::ShowMark(Cell& cell) const
{
    switch (uiTeamFormation->Edit().MarkOf(cell.CharacterInfo())) {
    case CharacterMark::Normal:
        return cell.NormalStatus();
    case CharacterMark::Replace:
        return cell.ReplaceStatus();
    case CharacterMark::Delete:
        return cell.DeleteStatus();
    case CharacterMark::Disabled:
        return cell.DisabledStatus();
    case CharacterMark::Cancel:
        cell.CancelStatus();
        // Of the five marks, this is the one that also offers the change of style.
        return cell.ShowStyleChange(true);
    }
}

void UITeamFormationCharacterList::ShowMarks()
{
    if (uiTeamFormation) cells.ForEachCell([this](Cell& cell) { ShowMark(cell); });
}

void UITeamFormationCharacterList::OnClickCell(Cell& cell)
{
    // Read before the tap is passed on, because the tap itself may start or end an edit.
    const bool wasIdle = uiTeamFormation->Edit().Status() == TeamEdit::EditStatus::None;
    uiTeamFormation->OnClickedCharacterCell(cell.CharacterInfo());
    // A character that can't be chosen may have another style that can.
    if (wasIdle) cell.ShowStyleChange(true);
}

void UITeamFormationCharacterList::OnChangeStyle(const Character& chosen)
{
    // The selection may refer to the style that is being replaced, so it ends before the entries
    // are gathered again. Scrolling comes last, since it looks for the chosen style among the new
    // entries.
    uiTeamFormation->EndEdit();
    SetUp(*uiTeamFormation);
    ScrollToSelectedCharacter(chosen);
}

void UITeamFormationCharacterList::ScrollToSelectedCharacter(const Character& character)
{
    const auto& entries = cells.Entries();
    // The index counts the remove cell, as the table does, so it can be used without correction. A
    // character that isn't listed causes no scrolling.
    if (const auto place = std::ranges::find(entries, character); place != entries.end())
        tableView->FocusScrollPosition(scrollView.Get(), static_cast<int>(place - entries.begin()));
}

UITeamFormationCharacterList::Character UITeamFormationCharacterList::FindByBaseCode(
    std::uint64_t baseCharacterCode) const
{
    // The null entry of the remove cell is passed over. If several entries share the base code,
    // the first in the sort order is returned.
    for (const Character& character : cells.Entries())
        if (character && character->BaseCharacterCode() == baseCharacterCode) return character;
    return nullptr;
}

Cell* UITeamFormationCharacterList::GetCell(std::uint32_t serial) const
{
    // Searches the cells and not the entries, so the result is null for a character that no cell
    // shows at the moment.
    Cell* found = nullptr;
    cells.ForEachCell([&](Cell& cell) {
        if (cell.CharacterInfo() && cell.CharacterInfo()->Serial == serial) found = &cell;
    });
    return found;
}

} // namespace yondel
