/*
 * Lists a hero's evolution forms with the materials for each step, and shows the countdown of an
 * evolution in progress. The window sorts the forms by rarity, cuts the list after the final one
 * and gives each cell its form together with the preceding one, from which the cell reads the
 * costs. The countdown is independent of the window: its control calls Show with the time left,
 * which updates the label and the bar and reports completion.
 */
#include "characters/growth/ui_evolution_infomation.h"

#include "characters/cells/character_cells.h"
#include "characters/character_display.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

void UIEvolutionCell::OnCreate()
{
    icon->ShowCollider(true);
    icon->onClick.Add(*this, [this] { OnTap(); });
}

void UIEvolutionCell::SetUp(const EvolutionCostData& cost)
{
    itemCode = cost.itemCode;
    icon->Show(itemCode);
    UIUtility::SetLabelText(ownedCountLabel, std::to_string(ItemInventoryModel::Get().GetPossessionCount(itemCode)));
    UIUtility::SetLabelText(requiredCountLabel, std::to_string(cost.count));
}

void UIEvolutionCell::OnTap()
{
    WindowManager::CreateAndOpen<&UIQuestRewardDetailWindow::Setup>(
        ItemTableHelper::GetItemData(itemCode), ItemInventoryModel::Get().GetPossessionCount(itemCode), true);
}

void UIEvolutionInfoCell::SetUp(const CharacterData& character, Row<CharacterData> baseCharacter)
{
    characterCell->IsCollectByLibrary = true;
    if (auto* icon = characterCell->ItemDataIcon()) icon->ShowLevel(false);
    characterCell->SetUp(character);
    characterCell->SetButtonActive(false);
    characterCell->UpdateIconShowStatus(InventoryFilterModel::eIconDisp::Off);
    // Slots without a cost must not stay visible, so all are hidden before the needed ones are
    // shown.
    for (const auto& cell : materialCells) UIUtility::SetActive(cell, false);
    auto free = materialCells.begin();
    // The costs of reaching this form are stored with the form before it. The first form has no
    // predecessor, so OrEmpty stands in for the missing row.
    for (const EvolutionCostData& cost :
        EvolutionCostTableHelper::GetEvolutionCostItems(OrEmpty(OrEmpty(baseCharacter).evolution).evolutionCostCode)) {
        // Gold takes no slot, and costs beyond the last slot are dropped. With three slots, the
        // costs gold, A, B, C, D show A, B and C.
        if (free == materialCells.end() || DataUtility::ToCodeToken(cost.itemCode) == enum_item_code_token::gold)
            continue;
        UIUtility::SetActive(*free, true);
        (*free++)->SetUp(cost);
    }
}

void UIEvolutionInfomation::SetUp(std::uint64_t baseCode)
{
    auto forms = FormsOf(baseCode);
    // Without forms the list is emptied and the header keeps its text.
    if (forms.empty()) return cells.Clear();
    std::ranges::sort(forms, {}, [](const auto& form) { return form->rarity; });
    // The final form is the first, by rarity, that evolves into nothing. Next codes of 12, 13, 0,
    // 0 keep three forms; if no code is 0, all stay.
    const auto last =
        std::ranges::find(forms, 0u, [](const auto& form) { return OrEmpty(form->evolution).characterCode; });
    if (last != forms.end()) forms.erase(last + 1, forms.end());
    UIUtility::SetLabelText(
        headerLabel, std::string(forms.front()->name) + "  " + TextOf("DIC_CHARACTER_MENU_ATTRIBUTE_EVOLUTION_INFO"));
    Row<CharacterData> previous;
    // The exchange hands over the old value and stores the current form, so the cells get (first,
    // none), (second, first) and so on. This relies on the cells being filled in list order.
    cells.Fill(table, cellTemplate, forms,
        [&](UIEvolutionInfoCell& cell, Row<CharacterData> form) { cell.SetUp(*form, std::exchange(previous, form)); });
}

void UIEvolutionRemainingTime::OnCreate()
{
    if (control.RecvTime == GameTime()) Show({-1000});
}

void UIEvolutionRemainingTime::Set(std::uint64_t evolutionCompleteTime, std::uint64_t totalSeconds)
{
    control.Init([this](TimeSpan remaining) { Show(remaining); });
    control.Set(evolutionCompleteTime, totalSeconds);
}

void UIEvolutionRemainingTime::Show(TimeSpan remaining)
{
    // A remainder of exactly zero already counts as complete.
    inProgress = remaining > TimeSpan{};
    if (!inProgress) {
        SetTextKey(evolutionTimeLabel, "DIC_EVOLUTION_COMPLETE");
        UIUtility::SetProgressBarValue(evolutionTimeBar, 1);
        // The callback is taken out before it is called, so it fires once even if Show runs again
        // with no time left, and it may install a new callback itself.
        return SafeInvoke(std::exchange(evolutionComplete, nullptr));
    }
    // For example, 3,725,000 ms are 3725 s: 1 hour, 62 % 60 = 2 minutes and 5 seconds.
    const std::int64_t all = remaining.milliseconds / 1000, hours = all / 3600, minutes = all / 60 % 60,
                       seconds = all % 60;
    UIUtility::SetLabelText(
        evolutionTimeLabel, hours > 0     ? TextOf("DIC_EVOLUTION_REMAINING_TIME_FORMAT1", hours, minutes, seconds)
                            : minutes > 0 ? TextOf("DIC_EVOLUTION_REMAINING_TIME_FORMAT2", minutes, seconds)
                                          : TextOf("DIC_EVOLUTION_REMAINING_TIME_FORMAT3", seconds));
    // The bar fills up as time passes: with 30 s left of 120 it stands at 1 - 0.25 = 0.75.
    UIUtility::SetProgressBarValue(
        evolutionTimeBar, 1 - float(remaining.milliseconds) / 1000 / float(control.TotalSeconds));
}

} // namespace yondel
