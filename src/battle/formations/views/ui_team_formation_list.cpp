/*
 * Builds the picture of a team from its slots. SetUp walks the slot indices, makes or reuses a
 * cell for each slot the team has, lets ShowCondition add what the edit mode demands, and puts the
 * cell on the formation's grid. CenterCells then moves and scales the finished group as a whole.
 * Cells stay in `cells` between calls, so a smaller team hides the surplus ones, and Cell reports
 * hidden ones as none.
 */
#include "battle/formations/views/ui_team_formation_list.h"

#include "core/text/key_named.h"
#include "items/inventory_windows/parameter_regulation_helper.h"
#include "protocol/result_name.h"
#include "ui/widgets.h"

namespace yondel {
namespace {

using Place = BattleFormationTableData::FormationCharacterInfo;
constexpr float gridStep = 140;

/// The slot's place in the formation; if the formation has none, slots stand in rows of three.
Place PlaceOf(Row<BattleFormationTableData> formation, std::uint32_t index)
{
    const auto& places = OrEmpty(formation).characterInfo;
    return index < places.size() ? places[index] : Place{.gridX = index % 3 + 1, .gridY = index / 3 + 1};
}

// Must run after the cell's own SetUp, which resets it. Without an HP list the HP bar and its mask
// aren't touched; with a list but no record for the character, the default HP is shown.
void ShowCondition(UITeamFormationCell& cell, const BattleFormationSlot& slot, const UITeamFormationList::Look& look)
{
    if (slot.IsEmpty()) return;
    const FormationCharacterHpData* record = look.hpList ? FindHpData(*look.hpList, slot.Serial) : nullptr;
    if (look.hpList) {
        cell.SetupHp(!record                                   ? FormationCharacterHpData::DEFAULT_HP_VALUE
                     : HasTrait(look.mode, ModeTrait::KeepsHp) ? record->HunderedFloorHPRate()
                                                               : record->HpRate);
        cell.ShowNoHpMask(record && record->IsDead());
    }
    if (look.mode == TeamEditMode::Enigma) cell.SetupEventStamina(EnigmaUseOf(record));
    if (IsCharacterUsed(look.mode, slot.Serial)) cell.SetupFrontLabel(true, TextOf("DIC_CMN_USED"));
    if (look.mode == TeamEditMode::WarAtk) cell.StopUpdateStamina();
    if (const auto owned = slot.InventoryInfo(); owned && look.battleCode != 0)
        cell.ShowArrow(ParameterRegulationHelper::GetRegulationInfo(*owned, look.battleCode).RestrictionState());
}

} // namespace

void CenterCells(Transform& root, Vec2 cellSize)
{
    // Inactive cells are left out, or the places of a former, larger team would shift the center.
    std::vector<Transform*> cells;
    std::ranges::copy_if(
        root.Children(), std::back_inserter(cells), [](Transform* cell) { return cell->object.ActiveSelf(); });
    if (cells.empty()) return;
    Vec3 least = cells.front()->LocalPosition(), most = least;
    for (const Transform* cell : cells) {
        least = glm::min(least, cell->LocalPosition());
        most = glm::max(most, cell->LocalPosition());
    }
    // Cells at x 0, 140 and 280 have their middle at 140 and move to -140, 0 and 140.
    for (Transform* cell : cells) cell->SetLocalPosition(cell->LocalPosition() - (least + most) * 0.5f);
    const UIWidget* room = root.Parent() ? root.Parent()->object.Get<UIWidget>() : nullptr;
    if (!room) return;
    // Positions are cell centers, so one cell size is added to reach the outer edges: 280 + 140 =
    // 420, which in a room 210 wide gives a scale of 0.5. The cap of 1 keeps small teams from
    // being enlarged.
    const Vec2 fit = Vec2(room->Width(), room->Height()) / (Vec2(most - least) + cellSize);
    root.SetLocalScale(Vec3(std::min({fit.x, fit.y, 1.f})));
}

UITeamFormationList::UITeamFormationList() = default;

UITeamFormationCell& UITeamFormationList::MakeCell(std::size_t index)
{
    if (!cells[index]) {
        cells[index] = &formationCellBase.Make(&cellRoot->transform);
        // Subscribed only when the cell is made; doing it on each SetUp would report one tap
        // several times.
        cells[index]->OnClickCellEvent.Add(*this, [this](int tapped) { OnClickSlotEvent(tapped); });
    }
    cells[index]->object.SetActive(true);
    return *cells[index];
}

void UITeamFormationList::SetUp(const BattleFormationTeam& team, const Look& look)
{
    const bool hidePlus = look.isReadOnly || (look.mode == TeamEditMode::Enigma && !team.CanAddMember());
    float delay = 0;
    for (std::uint32_t index = 0; index < cells.size(); ++index) {
        const BattleFormationSlot* slot = team.Slot(static_cast<int>(index));
        if (!slot) {
            UIUtility::SetActive(cells[index], false);
            continue;
        }
        UITeamFormationCell& cell = MakeCell(index);
        cell.SetUp(static_cast<int>(index), *slot, team.IsLeader(*slot) && look.mode != TeamEditMode::Tower, hidePlus);
        ShowCondition(cell, *slot, look);

        const Place place = PlaceOf(team.FormationData(), index);
        // Rows count downwards while y grows upwards: column 2, row 2 lands at (140, -140).
        cell.transform.SetLocalPosition(Vec3(float(place.gridX) - 1, 1 - float(place.gridY), 0) * gridStep);
        if (!slot->ShouldPlayFormationEffect || slot->IsEmpty() || place.effect == 0) continue;
        const std::string key = KeyNamed("DIC_TEAM_FORMATION_EFFECT_", EffectTypeName(place.effect));
        cell.PlayFormationEffectAnimation(TextOf(key, place.effectValue), delay);
        // Grows only for slots that announce something, so skipped slots leave no gap. With a step
        // of 1, the announcements start at 0, 1 and 2.
        delay += formationEffectDelayTimeAddValue;
    }
    CenterCells(cellRoot->transform, Vec2(gridStep));
}

UITeamFormationCell* UITeamFormationList::Cell(int index) const
{
    UITeamFormationCell* cell = index >= 0 && index < std::ssize(cells) ? cells[std::size_t(index)].Get() : nullptr;
    return cell && cell->object.ActiveSelf() ? cell : nullptr;
}

void UITeamFormationList::ShowMarks(const std::function<SlotMark(const BattleFormationSlot&)>& markOf)
{
    for (const auto& cell : cells)
        if (cell) cell->ShowStatus(markOf(cell->SlotInfo));
}

} // namespace yondel
