/*
 * Lets the player edit colosseum teams, either their own decks, the deck against a
 * computer-controlled opponent or a lent team for a duel. SetUp fixes the mode, then the teams
 * arrive through OnReceiveInfo, or through SetTeamdata for a duel. Taps go to `edit`, which holds
 * all teams and the current pick; afterwards OnEdited copies the teams to the manager and redraws
 * everything from `edit`. SaveFormation does the actual saving, when the player changes tabs,
 * names a deck, starts a fight or leaves.
 */
#include "colosseum/teams/ui_colosseum_team_formation.h"

#include "battle/formations/battle_power_utility.h"
#include "battle/formations/views/paging.h"
#include "characters/character_inventory_info.h"
#include "colosseum/battle/ui_colosseum_npc_enemy_info_window.h"
#include "colosseum/colosseum_manager.h"
#include "colosseum/menus/colosseum_start.h"
#include "colosseum/menus/ui_colosseum_menu.h"
#include "colosseum/teams/colosseum_regulation_utility.h"
#include "colosseum/teams/deck_cost.h"
#include "colosseum/teams/ui_colosseum_input_name_menu.h"
#include "colosseum/teams/ui_colosseum_team_formation_character_list.h"
#include "colosseum/teams/ui_colosseum_team_formation_list.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "masterdata/helpers/colosseum_table_helper.h"
#include "modes/shared/ranking_list.h"
#include "story/ui_drama.h"
#include "ui/dialog/notices.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <numeric>

namespace yondel {

using UIUtility::SetActive;
using UIUtility::SetLabelText;

UIColosseumTeamFormation::UIColosseumTeamFormation() = default;

void UIColosseumTeamFormation::OnAppear()
{
    Hear(teamFormationList->OnClickSlotEvent, [this](int index, std::uint32_t) { OnClickedFormationSlot(index); });
    if (const auto& manager = ColosseumManager::GetInstance())
        Hear<&Self::OnReceiveInfo>(manager->OnCompleteRcvTeamInfo);
}

void UIColosseumTeamFormation::OnDisappear()
{
    // Without teams there is nothing to save, for instance when the window closes before they have
    // arrived.
    if (!ColosseumManager::GetInstance() || !edit.formation) return;
    // This is only a notice: the teams are saved even if one of them is empty.
    if (mode != Mode::SelectDuel &&
        std::ranges::any_of(edit.formation->FormationTeams, &ColosseumFormationTeam::IsAllEmpty))
        Tell("DIC_COLOSSEUMMENU_ALL_EMPTY_ERROR");
    SaveFormation(edit.teamIndex);
    if (auto* menu = WindowManager::GetWindow<UIColosseumMenu>(); menu && mode != Mode::NpcColosseum)
        menu->SetupDeck(*edit.formation);
    edit = {}; // otherwise the window would save these teams again when it is next opened and closed
}

void UIColosseumTeamFormation::SetUp(const Ref<UIColosseumTeamFormationCharacterList>& list,
    std::uint64_t newRegulationId, ColosseumMenuType type, Mode newMode, const std::vector<Character>& selectable)
{
    CharacterList = list;
    regulationId = newRegulationId;
    colosseumMenuType = type;
    mode = newMode;
    charaInventoryList = selectable;
    // Has to be set before EndEdit redraws, because the marks of the slots depend on how
    // characters are told apart.
    edit.isLent = mode == Mode::SelectDuel;
    SetActive(regulationContainer, mode == Mode::NpcColosseum);
    SetActive(sallyButtons, mode == Mode::NpcColosseum);
    SetActive(normalContainer, mode == Mode::Nomal);
    CharacterList->SetUp(*this);
    EndEdit();
    // Requested last, so that the mode is already known when OnReceiveInfo handles the teams.
    if (const auto& manager = ColosseumManager::GetInstance()) manager->RequestTeamInfo();
}

void UIColosseumTeamFormation::SetupColosseumNpcId(std::uint32_t id)
{
    colosseumNpcData = ColosseumNpcTableHelper::Get(id);
    // An unknown id leaves `colosseumNpcData` null. The labels are then filled from an empty
    // record, and OnClickSally does nothing.
    const ColosseumNpcData& npc = OrEmpty(colosseumNpcData);
    SetTextKey(colosseumNpcTeamnameLabel, "DIC_COLOSSEUM_DECK_NAME_FORMAT",
        UITextAnalysis::Analysis(OrEmpty(ColosseumNpcTeamTableHelper::Get(npc.teamId)).name));
    UIUtility::EnableButton(enemyInfoButton, npc.isVisibleDeck);
    SetLabelText(regulationLabel, std::string(npc.regulationText));
    if (const auto& manager = ColosseumManager::GetInstance()) manager->IDAndFlag.NpcTeamId = id;
}

void UIColosseumTeamFormation::SetTeamdata(const std::vector<Character>& team)
{
    edit.formation = ColosseumFormation::OfLent(team);
    SelectTeam(0);
}

void UIColosseumTeamFormation::OnReceiveInfo(const ColosseumFormation& info)
{
    // Teams equal to the edited ones are ignored as well, since taking them over would end a
    // half-finished edit and could switch to another tab. Before the first arrival
    // `edit.formation` is empty and equals nothing, so the first teams always get through.
    if (mode == Mode::SelectDuel || edit.formation == info) return; // keeps what the player has selected
    ColosseumFormation& formation = edit.formation.emplace(info);
    if (mode != Mode::NpcColosseum) return SelectTeam(formation.ActiveTeamIndex());
    // The fight against a computer-controlled opponent has its own deck, which starts as a copy of
    // the first one. Team takes an index from 0, whereas the new team's number counts from 1,
    // hence the + 1.
    if (!formation.Team(NpcColosseumSlotId) && formation.Team(0))
        formation.CopyAndAddTeam(NpcColosseumSlotId + 1, *formation.Team(0));
    // Hands the added deck to the manager at once; otherwise it would exist only in this window
    // until the next tap or save.
    KeepEdited();
    SelectTeam(NpcColosseumSlotId);
}

void UIColosseumTeamFormation::SelectTeam(int index)
{
    edit.teamIndex = index;
    // A picked slot is only an index, so without this a pick made in one team would be applied to
    // the next.
    EndEdit();
}

void UIColosseumTeamFormation::EndEdit()
{
    edit.End();
    UpdateUIDisplay();
}

void UIColosseumTeamFormation::UpdateUIDisplay()
{
    const ColosseumFormationTeam none;
    // Until teams have arrived, or if the index has no team, an empty team is drawn instead.
    const ColosseumFormationTeam& team = edit.Team() ? *edit.Team() : none;
    teamFormationList->SetUp(team, regulationId, colosseumMenuType);
    for (int index = 0; const auto& cell : teamFormationList->cells) cell->ShowStatus(edit.MarkOfSlot(index++));
    // The list is null until SetUp, but arriving teams can cause a redraw before that.
    if (CharacterList) CharacterList->UpdateTeamIcon();
    ShowTabs();
    ShowPlayersName(teamNameLabel, team.TeamName);
    SetLabelText(teamNumberLabel, std::to_string(edit.teamIndex + 1));
    SetActive(fixedDecklabelObject, edit.formation && edit.formation->ActiveTeamId == 1);
    SetLabelText(averageCostLabel, std::to_string(AverageColosseumCost(team.Characters())));
    SetLabelText(bpLabel, std::to_string(BattlePowerUtility::GetTotalBattlePowerForColosseumNpc(team.Characters())));
    // Both buttons change slots without resetting the pick, so they are locked between the first
    // and the second tap.
    const bool isIdle = edit.Status() == DeckEdit::EditStatus::None;
    UIUtility::EnableButton(autoSetTeamButton, isIdle);
    UIUtility::EnableButton(clearTeamButton, isIdle);
}

void UIColosseumTeamFormation::ShowTabs()
{
    const int count = edit.formation ? static_cast<int>(edit.formation->FormationTeams.size()) : 0;
    std::vector<int> indices(static_cast<std::size_t>(count));
    std::iota(indices.begin(), indices.end(), 0);
    tabs.Refill(tabTable, tabTemplate, indices, [this](UITeamFormationPageButton& tab, int index) {
        tab.SetButtonLabelText(std::to_string(index + 1));
        tab.SetActiveBadge({});
        tab.SetSelected(index == edit.teamIndex);
        tab.onClick = [this, index] {
            // `edit.formation` holds every team, so this also saves the changes made in the tab
            // being left, while `index` already makes the new tab the active team.
            SaveFormation(index);
            SelectTeam(index);
        };
    });
}

void UIColosseumTeamFormation::SaveFormation(int index)
{
    const auto& manager = ColosseumManager::GetInstance();
    if (!manager || !edit.formation) return;
    // A lent team is kept apart from the player's own decks, and `index` plays no part here.
    if (mode == Mode::SelectDuel) {
        manager->IDAndFlag.UpdateSelectDuelTeam(*edit.Team());
        return manager->IDAndFlag.Save();
    }
    // Team ids are one above the index: the third tab has index 2 and id 3.
    edit.formation->UpdateActiveTeamId(static_cast<std::uint32_t>(index) + 1);
    manager->UpdateTeamInfo(*edit.formation);
}

std::uint32_t UIColosseumTeamFormation::SelectedCharacterSerial() const
{
    // Also 0 while the remove cell is picked, because its character is null.
    return edit.SelectedCharacter() ? edit.SelectedCharacter()->Serial : 0;
}

void UIColosseumTeamFormation::KeepEdited()
{
    const auto& manager = ColosseumManager::GetInstance();
    // Updates only the manager's copy after a tap; UpdateTeamInfo is left to SaveFormation. A lent
    // team must not get in here, as it would replace the player's own decks.
    if (manager && edit.formation && mode != Mode::SelectDuel) manager->ColosseumFormationInfo.Set(*edit.formation);
}

void UIColosseumTeamFormation::OnEdited()
{
    KeepEdited();
    // Redraws even if no slot has changed, since a first tap alters the marks on the slots and
    // characters.
    UpdateUIDisplay();
}

void UIColosseumTeamFormation::OnClickedFormationSlot(int index)
{
    SoundManager::OneShotSE(Sound::SEID::Selected);
    edit.TapSlot(index);
    OnEdited();
}

void UIColosseumTeamFormation::OnClickedCharacterCell(const Character& character)
{
    edit.TapCharacter(character);
    OnEdited();
}

void UIColosseumTeamFormation::OnClickAutoSetTeam()
{
    // Takes the candidates from the character list, so SetUp must have run.
    edit.AutoSet(CharacterList->CharacterInventoryInfoList());
    OnEdited();
}

void UIColosseumTeamFormation::OnClickClearTeam()
{
    edit.Clear();
    OnEdited();
}

void UIColosseumTeamFormation::OnClickNameInputButton()
{
    if (!edit.Team()) return;
    // OnReceiveInfo replaces all teams when different ones arrive, so edits are saved before the
    // new name can bring any.
    SaveFormation(edit.teamIndex);
    UIColosseumInputNameMenu::ShowForDeck(edit.Team()->TeamId, edit.Team()->TeamName);
}

void UIColosseumTeamFormation::OnClickSally()
{
    if (!colosseumNpcData || !edit.Team()) return;
    const ColosseumNpcData& npc = *colosseumNpcData;
    const std::uint64_t rules = OrEmpty(ColosseumNpcTeamTableHelper::Get(npc.teamId)).regulationId;
    // The regulation check skips empty slots and would let an empty team pass, so that case is
    // tested first.
    if (edit.Team()->IsAllEmpty() || !ColosseumRegulationUtility::IsSafeRegulation(rules, *edit.Team()))
        return Tell("DIC_COLOSSEUM_EVENT_NOT_MEET_REGULATION");
    SaveFormation(edit.formation->ActiveTeamIndex());
    WindowManager::Close(WindowIndex::CharacterWindow);
    const ColosseumStart start{.type = enum_colosseum_type::npcbattle,
        .accountId = npc.teamId,
        .isLimitParam = ColosseumRegulationUtility::IsLimitParam(rules)};
    UIDrama::Play(
        {.code = npc.battleStartDramaCode, .index = npc.battleStartDramaIndex, .result = [start](const DramaEnd& end) {
             if (end.isCutShort) return;
             WindowManager::Close(WindowIndex::Drama);
             start.Connect();
         }});
}

void UIColosseumTeamFormation::OnClickEscapeButton()
{
    WindowManager::Close(WindowIndex::CharacterWindow);
    // The cancel drama belongs to an opponent, so without one the window just closes.
    if (colosseumNpcData)
        UIDrama::Play(
            {.code = colosseumNpcData->battleCancelDramaCode, .index = colosseumNpcData->battleCancelDramaIndex});
}

void UIColosseumTeamFormation::OnClickEnemyInfo()
{
    if (colosseumNpcData) WindowManager::CreateAndOpen<&UIColosseumNpcEnemyInfoWindow::SetUp>(colosseumNpcData);
}

} // namespace yondel
