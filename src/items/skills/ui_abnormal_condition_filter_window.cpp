/*
 * Lets the player tick status effects and writes the choice back to the character filter window.
 * Setup fills the list for one of two modes, attack or resistance, and ticks what that window
 * already has; OnClickOK replaces the list of the current mode and keeps the other. Setup must run
 * first, as it stores the target window and the mode.
 */
#include "items/skills/ui_abnormal_condition_filter_window.h"

#include "characters/pickers/character_sort_filter_window.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

namespace yondel {

void UIAbnormalConditionFilterCell::Setup(std::uint32_t effectType, std::string_view effectName)
{
    EffectType = effectType;
    effectNameLabel->SetText(std::string(effectName));
}

bool UIAbnormalConditionFilterCell::IsChecked() const { return checkToggle->Value(); }
void UIAbnormalConditionFilterCell::SetChecked(bool isChecked) { checkToggle->SetValue(isChecked, false); }

void UIAbnormalConditionFilterWindow::Setup(Ref<CharacterSortFilterWindow> window, bool resistance)
{
    using Condition = AbnormalConditionData;
    filterWindow = window;
    isResistance = resistance;
    SetTextKey(wndTitleLabel, resistance ? "DIC_CHARACTER_FILTER_DISP_ABNORMAL_CONDITION_RESISTANCE"
                                         : "DIC_CHARACTER_FILTER_DISP_ABNORMAL_CONDITION_ATTACK");
    const auto& table = Master().PartialData->AbnormalConditionTable;
    // The comparison with the mode puts each displayed condition in exactly one of the two lists.
    const auto offered = All(table, &Condition::isDisplay, [=](const Condition& row) {
        return AbnormalConditionTableHelper::IsAbnormalConditionResistance(row.effectType) == resistance;
    });
    const auto& chosen =
        resistance ? window->AbnormalConditionResistanceFilter() : window->AbnormalConditionAttackFilter();
    filterCells.Fill(
        grid, cellTemplate, SortedBy(offered, &Condition::orderIndex), [&](auto& cell, Row<Condition> row) {
            // The name comes from the first row of the whole table with this effect type, so rows
            // that share a type also share a name. The row itself is in the table, so there is a
            // match.
            cell.Setup(row->effectType, First(table, Is(&Condition::effectType, row->effectType))->name);
            cell.SetChecked(std::ranges::count(chosen, row->effectType) != 0);
        });
    // With nothing to choose, the window closes after the notice. The callback uses `this`, hence
    // the tie to the window still being open.
    if (offered.empty())
        Tell("DIC_CHARACTER_FILTER_ALL_NOTHING", {.then = WhileAlive(WhileOpen(), [this] { Close(); })});
}

void UIAbnormalConditionFilterWindow::OnClickOK()
{
    std::vector<std::uint32_t> checked;
    for (const auto& cell : filterCells)
        if (cell->IsChecked()) checked.push_back(cell->EffectType);
    // Both lists are set in one call, so the one for the other mode is read back and passed on
    // unchanged. If the filter window is gone, the choice is dropped and this window still closes.
    if (filterWindow)
        filterWindow->SetAbnormalConditionFilters(
            isResistance ? filterWindow->AbnormalConditionAttackFilter() : checked,
            isResistance ? checked : filterWindow->AbnormalConditionResistanceFilter());
    Close();
}

// Clears only the boxes; the filter itself changes when OnClickOK runs.
void UIAbnormalConditionFilterWindow::OnClickReset()
{
    for (const auto& cell : filterCells) cell->SetChecked(false);
}

} // namespace yondel
