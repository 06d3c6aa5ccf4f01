/*
 * Lets the player pick the leader among the members of a team. Each cell reports a tap with its
 * character's serial, and the window keeps that serial and has all cells update their marks.
 * Nothing outside the window changes until the confirm button passes the serial on.
 */
#include "battle/formations/editor/ui_teamformation_leader_select_window.h"

#include "battle/formations/views/team_summary.h"
#include "characters/character_inventory_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "modes/dungeon_models.h"
#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

void UITeamformationLeaderSelectCell::SetUp(
    const BattleFormationSlot& slot, std::function<void(std::uint32_t)> onChosen)
{
    const auto member = slot.InventoryInfo();
    const bool canLead = BattleFormationTeam::CanBeSetLeader(slot.Serial);
    // Serial 0 makes the cell inert: it ignores taps and is never marked as leader.
    serial = canLead ? slot.Serial : 0;
    choose = std::move(onChosen);
    SetActive(icon, bool(slot.CharacterData()));
    if (member && member->Data()) icon->Show(member->Data(), {.level = member->Level});
    SetActive(disableObj, !canLead);
    SetActive(disableMonsterObj, member && member->IsMonster());
    // The member is used without a check here, so CanBeSetLeader must be false for any serial
    // without an inventory entry.
    const auto skill = canLead ? LeaderSkillOf(member->Data()) : nullptr;
    UIUtility::SetLabelText(skillTitleLabel, canLead ? LeaderSkillName(skill) : "");
    UIUtility::SetLabelText(skillDescriptionLabel, std::string(OrEmpty(skill).description));
}

void UITeamformationLeaderSelectCell::LeaderStatus(std::uint32_t leaderSerial)
{
    // A team without a leader has serial 0, which would otherwise match every cell that can't
    // lead.
    const bool isLeader = serial != 0 && serial == leaderSerial;
    SetActive(toggleFrame, isLeader);
    icon->ShowLeaderIcon(isLeader);
}

void UITeamformationLeaderSelectCell::OnTapped()
{
    if (serial != 0) SafeInvoke(choose, serial);
}

void UITeamformationLeaderSelectWindow::SetUp(
    const BattleFormationTeam& team, std::function<void(std::uint32_t)> onConfirm)
{
    onConfirmed = std::move(onConfirm);
    cells.Fill(teamTable, formationSelectCellBase, team.FormationSlots,
        [this](auto& cell, const auto& slot) { cell.SetUp(slot, [this](std::uint32_t serial) { Select(serial); }); });
    // Comes after Fill, because it marks the cells that exist at that time.
    Select(team.LeaderSerial);
}

void UITeamformationLeaderSelectWindow::Select(std::uint32_t serial)
{
    curSelectedLeaderSerial = serial;
    for (const auto& cell : cells) cell->LeaderStatus(serial);
}

void UITeamformationLeaderSelectWindow::OnConfirmButton()
{
    Close();
    // The callback is taken out before it runs, so a second tap can't run it again.
    SafeInvoke(std::exchange(onConfirmed, {}), curSelectedLeaderSerial);
    InstanceDungeonModel::Get().SetCurrentLeaderInfo(curSelectedLeaderSerial);
}

} // namespace yondel
