/*
 * Shows a team as a row of small member cells. The cell is either empty, normal or wholly
 * defeated: Setup and SetupAsEmpty begin with Clear, which hides all three views, and then switch
 * on the one that applies.
 */
#include "battle/formations/views/ui_team_deck_view_cell.h"

#include "ui/widgets.h"

namespace yondel {

using UIUtility::SetActive;

UITeamDeckViewCell::UITeamDeckViewCell() = default;

void UITeamDeckViewCell::Clear()
{
    cells.Clear();
    team.reset();
    aliveCount = 0;
    isEmpty = true;
    UIUtility::SetActiveObjects({emptySprite, normalRoot, allDeafeatedRoot}, false);
}

void UITeamDeckViewCell::SetupAsEmpty()
{
    Clear();
    SetActive(emptySprite, true);
}

void UITeamDeckViewCell::Setup(const BattleFormationTeam* newTeam, TeamEditMode mode,
    const std::optional<FormationHpList>& hpList, std::uint32_t bp)
{
    // a copy, since `newTeam` may point to this cell's own team
    auto shown = newTeam ? std::optional(*newTeam) : std::nullopt;
    Clear();
    team = std::move(shown);
    isEmpty = false;
    SetActive(team ? normalRoot : allDeafeatedRoot, true);
    if (!team) return;
    ShowSummary(*team, bp);
    int index = 0;
    cells.Fill(uiGrid, cellTemplate, team->FormationSlots, [&](UITeamFormationCell& cell, const auto& slot) {
        cell.SetUp(index++, slot, team->IsLeader(slot), true);
        // SetUp has to come first because it resets what ShowSlot adds. An empty slot gets no
        // record, so it has no HP bar and isn't counted as alive.
        ShowSlot(cell, slot, mode, hpList && !slot.IsEmpty() ? FindHpData(*hpList, slot.Serial) : nullptr);
    });
}

void UITeamDeckViewCell::ShowSlot(UITeamFormationCell& cell, const BattleFormationSlot& slot, TeamEditMode mode,
    const FormationCharacterHpData* record)
{
    // SetUp has just allowed the stamina display again, so it must be stopped here for each cell.
    if (HasTrait(mode, ModeTrait::Attacks)) cell.StopUpdateStamina();
    if (record) cell.SetupHp(record->HpRate);
    if (record && !record->IsDead()) ++aliveCount;
    if (record && record->IsDead() && mode == TeamEditMode::EnemyView) {
        cell.SetupDisableMask(true);
        cell.SetupFrontLabel(true, TextOf("DIC_WAR_BATTLE_FINISH_KILL"));
    }
    // This runs last, so its label and mask replace those of a defeated member. Only WarAtk
    // darkens a used character; other modes just label it.
    if (IsCharacterUsed(mode, slot.Serial)) {
        cell.SetupDisableMask(mode == TeamEditMode::WarAtk);
        cell.SetupFrontLabel(true, TextOf("DIC_CMN_USED"));
    }
}

} // namespace yondel
