/*
 * Shows teams without letting the player edit them here, by handing each one to a read-only
 * UITeamFormationList and adding a summary. The simple view builds on the same cell and can
 * forward slot taps, while the window fills one cell per team and starts at page 0.
 */
#include "battle/formations/views/ui_team_formation_view_window.h"

#include "ui/widgets.h"

namespace yondel {

void UITeamFormationViewCell::Setup(
    const BattleFormationTeam& team, const std::optional<FormationHpList>& hpList, std::uint32_t bp)
{
    teamFormationList->SetUp(team, {.hpList = hpList, .isReadOnly = true});
    ShowSummary(team, bp);
}

void UISimpleTeamFormationView::Setup(const BattleFormationTeam& team, const std::optional<FormationHpList>& hpList,
    bool enableCellTap, bool enableTeamformationEdit)
{
    UITeamFormationViewCell::Setup(team, hpList, 0);
    // Setup may run again on the same view, so earlier handlers go first. Otherwise taps would be
    // reported twice, or still be reported after enableCellTap became false.
    teamFormationList->OnClickSlotEvent.Clear();
    if (enableCellTap) teamFormationList->OnClickSlotEvent.Add(*this, [this](int index) { OnClickSlotEvent(index); });
    UIUtility::SetActive(formationButton, enableTeamformationEdit);
}

void UITeamFormationViewWindow::OnAppear()
{
    using enum WindowIndex;
    HideWhileOpen({WarFieldEffectListWindow, WarBattleConfirmationWindow, ArenaTopMenu, ArenaOpponentWindow,
        ArenaBattleConfirmationWindow});
}

void UITeamFormationViewWindow::Setup(const std::vector<BattleFormationTeam>& teams,
    const std::optional<FormationHpList>& hpList, const std::vector<std::uint32_t>& teamBPList)
{
    std::size_t page = 0;
    cellList.Fill(pageTable, cellTemplate, teams, [&](UITeamFormationViewCell& cell, const BattleFormationTeam& team) {
        // Relies on Fill visiting the teams in order. With three teams and two powers, the third
        // gets 0 and has its power computed.
        cell.Setup(team, hpList, page < teamBPList.size() ? teamBPList[page] : 0);
        ++page;
    });
    ShowPages(0);
}

void UITeamFormationViewWindow::SetupCharaCountLabel(bool show, std::uint32_t current, std::uint32_t total)
{
    UIUtility::SetActive(enemyCharacterRemainingLabel, show);
    SetTextKey(enemyCharacterRemainingLabel, "DIC_WAR_MEMBER_LIST_REMAINING_PEOPLE_FORMAT", current, total);
}

} // namespace yondel
