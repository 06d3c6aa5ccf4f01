/*
 * Runs the team editor on the formation held in edit, from opening to saving. SetUp loads the
 * formation and mode, SetUpTeamFormation builds the pages and the character list, and taps on
 * either go through edit, whose outcome Apply turns into a redraw. The mode's traits decide which
 * widgets appear, whether all teams get pages and where editing starts. SetUp and OnAppear may
 * come in either order: the pages are built once both have run. OnDisappear saves and then empties
 * edit.
 */
#include "battle/formations/editor/ui_team_formation.h"

#include "battle/formations/battle_formation_model.h"
#include "battle/formations/battle_power_notification_model.h"
#include "battle/formations/editor/mode_teams.h"
#include "battle/formations/editor/ui_team_formation_character_list.h"
#include "battle/formations/regulation/ui_regulation_team_formation.h"
#include "battle/formations/views/ui_team_formation_list.h"
#include "characters/menu/character_window.h"
#include "core/once_per_frame.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/inventory/item_inventory_model.h"
#include "modes/enigma/ui_enigma_team_formation.h"
#include "modes/tower/tower_manager.h"
#include "social/talk/real_time_talk_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {
namespace {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

// An upper limit: the pages also end at the first index without a team.
constexpr int maxPages = 6;
constexpr std::uint32_t joinsTeamTalk = 1009;

/// The name of a team for war or arena.
std::string VersusTeamName(TeamEditMode mode, int teamIndex)
{
    // The attack team has a fixed name, while defence teams are numbered from 1, so index 0 is
    // shown as team 1.
    return HasTrait(mode, ModeTrait::Attacks) ? TextOf("DIC_FORMATION_DECK_SELECT_TAB_WAR_ATTACK")
                                              : TextOf("DIC_FORMATION_DECK_SELECT_TAB_WAR_DEFENCE", teamIndex + 1);
}

} // namespace

UITeamFormation::UITeamFormation() = default;

void UITeamFormation::OnCreate()
{
    ConnectPages(*this, AtEnd::Wraps);
    regulationTeamFormation->OnClickRegulationCell.Add<&UITeamFormation::OnClickRegulationCell>(*this);
}

void UITeamFormation::SetUp(const Ref<UITeamFormationCharacterList>& list, const Editing& editing)
{
    WindowManager::Close(WindowIndex::UserInformation);
    characterList = list;
    fixedDeckName = editing.deckName;
    onOpenEnemyInformationAction = editing.showEnemyInfo;

    BattleFormation formation = editing.formation.value_or(BattleFormationModel::Get().BattleFormationInfo());
    if (editing.mode == EditMode::Regulation)
        formation = TeamRegulation(editing.regulation.regulationId).GetRegulationTeam(std::move(formation));
    // Formation ids count from 1 and team indexes from 0, so index 2 activates id 3.
    if (editing.teamIndex) formation.UpdateActiveFormationId(static_cast<std::uint32_t>(*editing.teamIndex) + 1);
    edit = {};
    edit.mode = editing.mode;
    edit.hpList = editing.hpList;
    *edit.formation = std::move(formation);
    // Reads both the mode and the formation, so it has to follow their assignment.
    edit.teamIndex = FirstTeamIndex();
    // The character list sorts its entries and chooses their arrows by this code, so it must be
    // set before the list is.
    if (const auto& towers = TowerManager::GetInstance(); towers && edit.mode == EditMode::ElementTower)
        edit.battleCode = OrEmpty(towers->GetCurrentFloorData()).battleCode;

    ChangeFormationDisplayMode();
    const BattleFormationTeam team = edit.Team() ? *edit.Team() : BattleFormationTeam();
    // The panels get their team before SetUpTeamFormation runs, because ShowSelectedTeam then
    // updates the regulation panel in the modes that show it.
    if (edit.mode == EditMode::Regulation) regulationTeamFormation->Setup(team, editing.regulation);
    if (edit.mode == EditMode::Raid) regulationTeamFormation->SetupRaid(team, editing.raid);
    if (edit.mode == EditMode::Enigma) enigmaTeamFormation->Setup(edit.formation);
    // If the view hasn't appeared yet, OnAppear builds the pages from the state prepared here.
    if (IsHearing()) SetUpTeamFormation(edit.teamIndex);
    BattleFormationModel::RequestInfo();
}

void UITeamFormation::OnAppear()
{
    Hear<&UITeamFormation::OnReceiveInfo>(BattleFormationModel::Get().OnReceiveInfo);
    Hear<&UITeamFormation::CheckAllFormationCode>(BattleFormationModel::Get().OnUpdateBattleFormationList);
    // Inventory changes refresh just the shown page and the list, gathered so that a burst of them
    // costs one update in a frame.
    Hear(ItemInventoryModel::Get().OnUpdateCharacterInventoryInfo,
        OncePerFrame(WhileHearing(), [this] { UpdateFormationPageList(); }));
    // The list is null before the first SetUp and again after OnDisappear. In that state edit
    // holds nothing to show, and a later SetUp builds the pages itself.
    if (characterList) SetUpTeamFormation(edit.teamIndex);
}

void UITeamFormation::OnDisappear()
{
    RestoreFilter();
    // Has to run while edit still holds the teams, since without a team SaveFormation returns at
    // once.
    SaveFormation();
    edit = {}; // otherwise the window would save these teams again when it is next opened and closed
    characterList = nullptr;
}

/// A phone may end the game at any time while it is in the background.
void UITeamFormation::OnPause(bool paused)
{
    if (paused) SaveBeforeGameEnds();
}

void UITeamFormation::SaveBeforeGameEnds()
{
    // In other modes the player may still cancel, or another window saves the team.
    if (edit.mode == EditMode::Normal) SaveFormation();
}

void UITeamFormation::SaveFormation()
{
    if (!edit.Team()) return;
    // Makes the team on screen the active one in the formation that is saved, so a mode that
    // starts at the active team can reopen there.
    edit.formation->UpdateActiveFormationId(edit.Team()->FormationId);
    // When the scene is destroyed, the panels may already be gone.
    if (edit.mode == EditMode::Regulation && regulationTeamFormation)
        regulationTeamFormation->CheckRegulationAndSaveFormation(*edit.Team());
    if (edit.mode == EditMode::Enigma && enigmaTeamFormation) enigmaTeamFormation->SavaFormation();
    ModeTeams::Save(edit.mode, *edit.formation);
}

void UITeamFormation::OnReceiveInfo(const BattleFormation& received)
{
    // Other modes edit a formation of their own, which the player's normal teams must not replace.
    // While the select window is open, a reload could turn to another team, and the formation
    // chosen there would then go to the wrong one.
    if (edit.mode != EditMode::Normal || WindowManager::IsActiveWindow(WindowIndex::TeamFormationSelectWindow)) return;
    if (received == *edit.formation) return; // keeps the player's selection and page
    edit.EndEdit();
    *edit.formation = received;
    SetUpTeamFormation(FirstTeamIndex());
}

int UITeamFormation::FirstTeamIndex() const
{
    // Without the trait or an active formation, editing starts at the first team.
    const bool isAtActive = Has(ModeTrait::StartsAtActiveTeam) && edit.formation->GetActiveFormation();
    return isAtActive ? edit.formation->ActiveFormationIndex() : 0;
}

void UITeamFormation::ChangeFormationDisplayMode()
{
    SetActive(leaderChangeButton, Has(ModeTrait::LeaderButton));
    SetActive(teamDeckSelectButton, Has(ModeTrait::DeckButton));
    SetTextKey(teamDeckSelectButtonLabel,
        Has(ModeTrait::CaptionsLoad) ? "DIC_FORMATION_DECK_LOAD" : "DIC_FORMATION_DECK_SELECT");
    SetActive(enemyInformationButton, Has(ModeTrait::EnemyButton));
    SetActive(leaderSkillContainer, Has(ModeTrait::LeaderSkill));
    SetActive(teamNameLabel, Has(ModeTrait::TeamName) || IsVersus(edit.mode));
    SetActive(teamNameEditButtonObject, Has(ModeTrait::NameEditButton));
    UIUtility::SetActiveObjects(autoteamFormationEditObjects, IsVersus(edit.mode));
    SetActive(regulationTeamFormation, Has(ModeTrait::RegulationPanel));
    SetActive(enigmaTeamFormation, edit.mode == EditMode::Enigma);
    ShowTowerCharacterLabel();
}

void UITeamFormation::ShowTowerCharacterLabel()
{
    const auto& towers = TowerManager::GetInstance();
    const bool isInTower = towers && (edit.mode == EditMode::Tower || edit.mode == EditMode::ElementTower);
    // Outside a tower this is an empty record, so saveCharacter can be read without a null check.
    const TowerData& tower = OrEmpty(isInTower ? towers->CurrentTowerData() : nullptr);
    // Tower mode shows the count in any case, the element tower just when its data has
    // saveCharacter set.
    SetActive(towerCharaCountContainer, isInTower && (edit.mode == EditMode::Tower || tower.saveCharacter));
    if (!isInTower) return;
    SetLabelText(charaCountLabel, std::to_string(towers->GetTowerCharacterCount()));
    SetTextKey(charaTotalCountLabel, "DIC_TOWERMENU_CHARACTER_MAX_FORMAT", tower.characterLimit);
}

void UITeamFormation::SetUpTeamFormation(int index)
{
    edit.EndEdit();
    edit.teamIndex = index;
    std::vector<BattleFormationTeam*> teams;
    // With the trait, each team gets a page, and page index and team index are the same. Otherwise
    // the one page shows the team that edit.teamIndex names.
    if (Has(ModeTrait::AllTeams))
        for (int i = 0; i < maxPages && edit.formation->Team(i); ++i) teams.push_back(edit.formation->Team(i));
    else if (edit.Team())
        teams = {edit.Team()};
    teamFormationPageList.Refill(pageTable, pageTemplate, teams,
        [this](UITeamFormationList& page, BattleFormationTeam* team) { SetUpFormationList(page, *team); });
    // A single page has index 0 even when it shows, say, team 3, so edit.teamIndex must not be
    // used as a page number there.
    ShowPages(Has(ModeTrait::AllTeams) ? index : 0);
    // Read back from the pages, so that edits go to the team on screen even if another page than
    // the requested one is shown.
    if (Has(ModeTrait::AllTeams)) edit.teamIndex = PageIndex();
    // The list comes after the pages and the index, because its cells ask edit for the current
    // team and its members.
    if (characterList) characterList->SetUp(*this);
    ShowSelectedTeam();
}

void UITeamFormation::SetUpFormationList(UITeamFormationList& page, BattleFormationTeam& team)
{
    page.SetUp(team, {edit.mode, Has(ModeTrait::KeepsHp) ? std::optional(edit.hpList) : std::nullopt, edit.battleCode});
    // A character in a place without an effect will announce the effect as soon as another formation provides one.
    const auto& places = OrEmpty(team.FormationData()).characterInfo;
    // Slots count from 1, so slot 3 reads places[2]. A slot of 0 would wrap round to a huge
    // unsigned number and fail the size check.
    for (auto& slot : team.FormationSlots)
        if (slot.Slot - 1 < places.size() && places[slot.Slot - 1].effect != 0) slot.ShouldPlayFormationEffect = false;
    // A page is set up again after each change of its team, so the handler is replaced, not added;
    // otherwise one tap would count several times.
    page.OnClickSlotEvent.SetOnly(*this, [this, &page](int index) {
        // Edits go to the selected team, so a tap on a neighbouring page that is partly in view
        // must not change it.
        if (&page == GetSelectedTeamFormationPageList()) OnClickedFormationSlot(index);
    });
}

UITeamFormationList* UITeamFormation::GetSelectedTeamFormationPageList() const
{
    return PageIndex() < PageCount() ? &teamFormationPageList[static_cast<std::size_t>(PageIndex())] : nullptr;
}

void UITeamFormation::OnPageTurned()
{
    // A single page always has index 0, which would overwrite the real team index.
    if (!Has(ModeTrait::AllTeams)) return;
    // The selection belongs to the page that was left, so it ends before teamIndex moves on.
    edit.EndEdit();
    edit.teamIndex = PageIndex();
    if (characterList) characterList->UpdateCellsShowStatus();
    ShowSelectedTeam();
}

// Redraws the selected page in place, which keeps the other pages and the scroll position of the
// pager, unlike SetUpTeamFormation. The edited formation is then handed on for keeping, and in
// normal mode the team's battle power is reported too.
void UITeamFormation::UpdateFormationPageList()
{
    UITeamFormationList* page = GetSelectedTeamFormationPageList();
    if (!page || !edit.Team()) return;
    SetUpFormationList(*page, *edit.Team());
    if (characterList) characterList->UpdateCellsShowStatus();
    ShowSelectedTeam();
    ModeTeams::KeepEdited(edit.mode, *edit.formation);
    if (edit.mode == EditMode::Normal)
        BattlePowerNotificationModel::Instance().NotifyTeam(*edit.formation, edit.teamIndex);
}

void UITeamFormation::UpdatePageButtons()
{
    if (!Has(ModeTrait::Defends)) return;
    // Buttons and teams share their order: button 0 carries the badge of team 0, which tells
    // whether that team is full.
    for (int index = 0; const auto& button : pageButtons)
        button->SetActiveBadge(edit.formation->Team(index++)->IsFull());
}

void UITeamFormation::ShowSelectedTeam()
{
    // Comes before the check for a team, because the buttons must also be disabled when there is
    // none.
    ShowEditStatus();
    const BattleFormationTeam* team = edit.Team();
    if (!team) return;
    const std::uint32_t power = ShowSummary(*team);
    // A versus name wins over a fixed deck name, and that over the team's own name.
    SetLabelText(teamNameLabel, IsVersus(edit.mode)     ? VersusTeamName(edit.mode, edit.teamIndex)
                                : fixedDeckName.empty() ? TeamNameOf(edit.teamIndex)
                                                        : fixedDeckName);
    const auto leader = team->Leader();
    SetLabelText(leaderSkillNameLabel, LeaderSkillName(leader ? LeaderSkillOf(leader->Data()) : nullptr));
    UpdatePageButtons();
    if (!Has(ModeTrait::RegulationPanel)) return;
    regulationTeamFormation->UpdateRegulationStatus(*team);
    regulationTeamFormation->UpdateBpColor(power);
}

void UITeamFormation::ShowEditStatus()
{
    for (const auto& page : teamFormationPageList) {
        // The other pages are drawn without marks, which also wipes those left on a page that the
        // player has turned away from.
        const bool isEdited = page == GetSelectedTeamFormationPageList();
        page->ShowMarks([&](const BattleFormationSlot& slot) { return isEdited ? edit.MarkOf(slot) : SlotMark::None; });
    }
    if (characterList) characterList->ShowMarks();
    // These buttons work just while nothing is selected, so no other window opens in the middle of
    // an exchange.
    for (const Ref<UIButton>& button :
        {leaderChangeButton, formationChangeButton, teamDeckSelectButton, enemyInformationButton})
        UIUtility::EnableButton(button, edit.Team() && edit.Status() == TeamEdit::EditStatus::None);
}

void UITeamFormation::EndEdit()
{
    edit.EndEdit();
    ShowEditStatus();
}

void UITeamFormation::OnClickedFormationSlot(int index)
{
    SoundManager::OneShotSE(Sound::SEID::Selected);
    Apply(edit.TapSlot(index));
}

void UITeamFormation::OnClickedCharacterCell(Character character) { Apply(edit.TapCharacter(character)); }

void UITeamFormation::Apply(const TeamEdit::Outcome& outcome)
{
    // A change needs the page drawn again, and that path reaches ShowEditStatus through
    // ShowSelectedTeam. Without a change, new marks are enough.
    if (outcome.isChanged)
        UpdateFormationPageList();
    else
        ShowEditStatus();
    if (!outcome.placed) return;
    RealTimeTalkManager::Request(outcome.placed->Series(), joinsTeamTalk);
    // Once a character is placed, the narrowed list has done its work. RestoreFilter is reached
    // only with an open window; otherwise the filter waits for OnDisappear.
    if (CharacterWindow* window = CharacterWindow::Active(); window && RestoreFilter()) window->ResetCells();
}

std::uint32_t UITeamFormation::SelectedCharacterSerial() const
{
    const Character selected = edit.SelectedCharacter();
    return selected ? selected->Serial : DefaultSelectCharacter;
}

std::optional<std::uint32_t> UITeamFormation::RegularTeamFormationBattleId() const
{
    return edit.mode == EditMode::Regulation ? std::optional(regulationTeamFormation->BattleCode()) : std::nullopt;
}

} // namespace yondel
