/*
 * Carries out the editor's buttons and the choices that come back from the windows they open.
 * Leader and formation choices pass through ChangeAndSave, which changes the team, redraws it and
 * saves unless the mode defends. Loading a deck, the recommended team and removal end the
 * selection first and then change the teams in edit. A tapped regulation demand either narrows the
 * character filter, with the player's own filter put aside until RestoreFilter, or selects the
 * demanded character.
 */
#include "battle/formations/battle_formation_model.h"
#include "battle/formations/editor/mode_teams.h"
#include "battle/formations/editor/ui_team_deck_select_window.h"
#include "battle/formations/editor/ui_team_formation.h"
#include "battle/formations/editor/ui_team_formation_character_list.h"
#include "battle/formations/editor/ui_team_formation_select_window.h"
#include "battle/formations/editor/ui_teamformation_leader_select_window.h"
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "colosseum/teams/ui_colosseum_input_name_menu.h"
#include "core/settings/game_config.h"
#include "items/inventory/item_inventory_model.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

/// Narrows the filter to characters that meet the demand.
void Narrow(InventoryFilterModel::CharacterFilter& filter, const TeamRegulation::Demand& demand)
{
    using Model = InventoryFilterModel;
    const auto value = static_cast<std::int32_t>(demand.argument);
    // Steps the converted value down by one for the bit number: 3 gives Bit(2), while 0 and 1 both
    // give Bit(0).
    const auto maskOf = [](auto converted) { return std::int32_t(Bit(std::max(static_cast<int>(converted) - 1, 0))); };
    // Drops the previous demand, so that two demands tapped in turn don't add up. A category
    // without a case leaves the filter cleared.
    filter.ClearFilterOnly();
    switch (demand.category) {
    case RegulationCategoryType::Gender:
        // The converted gender already is the bit number, without the step down that maskOf makes.
        filter.GenderFilter = static_cast<std::int32_t>(Bit(Model::ConvertEnumGender(value)));
        break;
    case RegulationCategoryType::Species:
        filter.RaceFilter = maskOf(Model::ConvertEnumRace(value));
        break;
    case RegulationCategoryType::Attribute:
        filter.AttributeFilter = maskOf(Model::ConvertEnumAttribute(value));
        break;
    case RegulationCategoryType::Roll:
        filter.RoleFilter = maskOf(Model::ConvertEnumRole(static_cast<std::uint32_t>(value)));
        break;
    default:
        break;
    }
}

} // namespace

void UITeamFormation::OnClickNameEdit()
{
    auto& names = Config::GetGameConfig().FieldTeamNames;
    // A team without an entry in the list of names can't be renamed, so no menu opens.
    if (edit.teamIndex >= std::ssize(names)) return;
    UIColosseumInputNameMenu::Show(TeamNameOf(edit.teamIndex),
        WhileAlive(*this, [this, &stored = names[std::size_t(edit.teamIndex)]](const std::string& name) {
            // This is a reference to the entry in the config's list, so the assignment changes the
            // setting that TeamNameOf is expected to show.
            stored = name;
            ShowSelectedTeam();
        }));
}

void UITeamFormation::ChangeAndSave(const std::function<bool(BattleFormationTeam&)>& change)
{
    // When the change returns false, nothing is redrawn or saved. The team is looked up at this
    // moment, not when the window was opened.
    if (!edit.Team() || !change(*edit.Team())) return;
    UpdateFormationPageList();
    if (!Has(ModeTrait::Defends)) SaveFormation(); // defence teams are sent together when the editor closes
}

void UITeamFormation::OnChangeLeaderButton()
{
    if (!edit.Team()) return;
    WindowManager::CreateAndOpen<&UITeamformationLeaderSelectWindow::SetUp>(
        *edit.Team(), WhileAlive(WhileHearing(), [this](std::uint32_t serial) {
            // Picking the present leader again counts as no change and so causes no save.
            ChangeAndSave([=](auto& team) { return serial != team.LeaderSerial && team.UpdateLeaderSerial(serial); });
        }));
}

void UITeamFormation::OnChangeFormationButton()
{
    if (!edit.Team()) return;
    WindowManager::CreateAndOpen<&UITeamFormationSelectWindow::Setup>(
        OrEmpty(edit.Team()->FormationData()).formationGroup, WhileAlive(WhileHearing(), [this](std::uint64_t code) {
            ChangeAndSave([=](BattleFormationTeam& team) {
                team.UpdateFormationCode(code);
                return true;
            });
        }));
}

// Switches the teams to the player's new level of their formation after an upgrade.
void UITeamFormation::CheckAllFormationCode()
{
    const BattleFormationModel& model = BattleFormationModel::Get();
    bool isChanged = false;
    for (auto& team : edit.formation->FormationTeams) {
        const auto used = team.FormationData();
        const auto owned = used ? model.OwnedOfGroup(used->formationGroup) : nullptr;
        // A team is left alone if its formation is unknown, the player owns none of that group, or
        // its code is still among the owned ones. Only a code that is no longer owned gives way to
        // the owned one of the same group.
        if (!owned || std::ranges::count(model.OwnBattleFormationList(), team.FormationCode) > 0) continue;
        team.UpdateFormationCode(owned->code);
        isChanged = true;
    }
    if (!isChanged) return;
    SetUpTeamFormation(edit.teamIndex);
    // The call above has rebuilt the pages; this one also hands the changed teams to KeepEdited
    // and, in normal mode, reports the power.
    UpdateFormationPageList();
}

void UITeamFormation::OnClickSelectTeamDeckButton()
{
    // The deck window reads its teams from the model and not from edit, so the edits are saved
    // before it opens.
    SaveFormation();
    WindowManager::CreateAndOpen<&UITeamDeckSelectWindow::SetUp>(teamDeckSelectButtonLabel->Text(),
        WhileAlive(WhileHearing(), [this](const BattleFormationTeam& deck) { OnSelectDeck(deck); }));
}

void UITeamFormation::OnSelectDeck(const BattleFormationTeam& deck)
{
    // Here the decks are the very teams being edited, so a choice just turns to the page with the
    // same index and copies nothing.
    if (edit.mode == EditMode::Normal) return TurnTo(static_cast<int>(deck.DeckIndex));
    if (!Has(ModeTrait::LoadsDeck) || !edit.Team()) return;
    edit.EndEdit();
    edit.Team()->Update(deck.GetBattleFormationStruct(), false, !Has(ModeTrait::LeaderCanLeave));
    UpdateFormationPageList();
}

void UITeamFormation::AutoReorganizeTeam()
{
    auto recommended = ModeTeams::Recommend(edit.mode, *edit.formation, edit.teamIndex);
    // Without a recommendation the teams and the current selection stay as they are.
    if (!recommended) return;
    edit.EndEdit();
    *edit.formation = std::move(*recommended);
    SetUpTeamFormation(FirstTeamIndex());
    ModeTeams::KeepEdited(edit.mode, *edit.formation);
}

void UITeamFormation::RemoveAll()
{
    if (!IsVersus(edit.mode) || !edit.Team()) return;
    edit.EndEdit();
    edit.Team()->RemoveTeamExceptLeader();
    edit.formation->UpdateActiveFormationId(edit.Team()->FormationId);
    UpdateFormationPageList();
}

void UITeamFormation::OnClickRegulationCell(const TeamRegulation::Demand& demand)
{
    CharacterWindow* window = CharacterWindow::Active();
    if (!window || !characterList) return;
    if (demand.category != RegulationCategoryType::CharacterBaseCode) {
        // Saves the filter on the first demand only. A second one would otherwise store the
        // narrowed filter over the player's own.
        if (!std::exchange(isFilterNarrowed, true)) CharacterFilter().QuickSaveFilter();
        Narrow(CharacterFilter(), demand);
        return window->ResetCells();
    }
    // The list is renewed first, because FindByBaseCode searches its present entries.
    window->ResetCells();
    if (const Character listed = characterList->FindByBaseCode(demand.argument)) {
        characterList->ScrollToSelectedCharacter(listed);
        return OnClickedCharacterCell(listed);
    }
    // A character that the list doesn't contain is taken from the inventory and selected directly,
    // with no cell to tap.
    edit.SelectAndStartEdit(ItemInventoryModel::Get().GetCharacterFromBase(demand.argument));
    ShowEditStatus();
}

bool UITeamFormation::RestoreFilter()
{
    // The flag is cleared as it is read, so a second call, such as OnDisappear after a placement,
    // doesn't load the saved filter again.
    if (!std::exchange(isFilterNarrowed, false)) return false;
    CharacterFilter().LoadQuickSavedFilter();
    CharacterFilter().IsChange = false;
    if (!CharacterWindow::Active()) CharacterFilter().NameFilter.clear(); // the search ends with the window
    return true;
}

} // namespace yondel
