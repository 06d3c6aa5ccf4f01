/*
 * Lays out the slots of one deck as cells and reports clicks on them. SetUp refills the table from
 * the team, and each cell then raises OnClickSlotEvent with its index and serial.
 */
#include "colosseum/teams/ui_colosseum_team_formation_list.h"

#include "colosseum/teams/colosseum_formation.h"
#include "colosseum/teams/deck_cost.h"
#include "ui/widgets.h"

namespace yondel {

UIColosseumTeamFormationList::UIColosseumTeamFormationList() = default;

void UIColosseumTeamFormationList::SetUp(
    const ColosseumFormationTeam& team, std::uint64_t regulationId, ColosseumMenuType type)
{
    cells.Refill(
        formationTable, formationCellBase, team.FormationSlots, [&](auto& cell, const ColosseumFormationSlot& slot) {
            const std::uint32_t ofKind =
                type == ColosseumMenuType::Tutorial ? 0 : GetNumSameCharacter(slot.InventoryInfo, team, false);
            // The character itself doesn't count as additional: three of a kind give 2, one gives
            // 0. The maximum keeps a count of 0 from wrapping around, as the type is unsigned.
            cell.SetUp(slot.InventoryInfo, regulationId, std::max(ofKind, 1u) - 1);
            // Slots count from 1 and the event's index from 0, so slot 5 reports 4. Both values
            // are copied here and stay as they were at SetUp.
            cell.OnClickCellEvent = [this, index = static_cast<int>(slot.Slot - 1),
                                        serial = slot.InventoryInfo ? slot.Serial : 0] {
                OnClickSlotEvent(index, serial);
            };
        });
}

int UIColosseumTeamFormationList::GetTableColumnNum() const { return formationTable->columns; }

} // namespace yondel
