/*
 * Shows what the next limit break brings and costs, and sends it once the player confirms. SetUp
 * reads the present, the next and the last step, and passes the resulting level and cost on to the
 * stats and material cells. SendLimitBreak waits for the count on the live character to change,
 * then starts the presentation or, if there is none, refreshes the character lists.
 */
#include "characters/growth/ui_character_limit_break.h"

#include "boot/common_dialog_template.h"
#include "characters/character_display.h"
#include "characters/growth/stat_changes.h"
#include "characters/growth/ui_character_limit_break_result.h"
#include "characters/menu/character_window.h"
#include "characters/stats/ability_info.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "items/spending/requirement_cells.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "yondel/ui_yondel_alert_razuz.h"

namespace yondel {

using UIUtility::SetLabelText;

void UICharacterLimitBreak::OnCreate()
{
    GrowthPanel::OnCreate();
    AddSwipeSound(statsScrollView);
}

void UICharacterLimitBreak::SetUp(const Character& character)
{
    characterInfo = character;
    const LimitBreakData &row = OrEmpty(character->LimitBreakData()), &maxRow = OrEmpty(character->MaxLimitBreakData());
    const auto next = character->NextLimitBreakData();
    // Without a next step the stats are shown for the highest level. If the present step allows
    // level 50 and the next one 60, the labels read 50 and 60; at the last step the first label
    // and the arrow disappear.
    const std::uint32_t targetLevel = next ? next->maxLevel : maxRow.maxLevel;
    if (itemIcon) itemIcon->Setup(character->Data());
    SetLabelText(limitBreakCountLabel, std::to_string(character->LimitBreakCount));
    SetTextKey(limitBreakMaxCountLabel, "DIC_CMN_MAX_FORMAT", maxRow.limitBreakLevel);
    SetLabelText(currentMaxLevelLabel, std::to_string(row.maxLevel));
    UIUtility::SetActive(currentMaxLevelLabel, bool(next));
    UIUtility::SetActive(levelArrowSprite, bool(next));
    SetLabelText(nextMaxLevelLabel, next ? std::to_string(targetLevel) : TextOf("DIC_LIMITBREAK_MAX_COUNT_NEXT_LEVEL"));
    ShowStats(targetLevel);
    // Anima and gold are taken from the present row, not the next one. At the last step
    // RenderMaterials may still return true, so `next` is tested as well.
    const bool hasAnima = RenderMaterials(row.cost, !next);
    ShowPrice(
        next ? row.gold : 0, CampaignType::CharacterLimitBreak, &GuildPrivilegeData::limitbreak, next && hasAnima);
}

void UICharacterLimitBreak::ShowStats(std::uint32_t level)
{
    SetTextKey(
        statusDescriptionLabel, "DIC_LIMITBREAK_DESCRIPTION_FORMAT", OrEmpty(characterInfo->Data()).rarity, level);
    // The values are worked out for the target level, not the present one. A failed lookup gives
    // default values, so the rows are still filled.
    const auto set =
        CharacterParameterInfo::GetCharacterParameterInfo(*characterInfo, level).value_or(CharacterParameterInfo());
    stats.Refill(statsTable, statRow, growingStats, [&](UIAbilityBasicInfo& row, AbilityItems item) {
        row.SetUp(CharacterStatsExtensions::ToDisplayName(item),
            CharacterStatsExtensions::ToDisplayValue(set, *characterInfo, item));
    });
}

bool UICharacterLimitBreak::RenderMaterials(std::uint32_t cost, bool isLast)
{
    const std::uint32_t owned = ItemInventoryModel::Get().GetAnimaCount(characterInfo->AnimaCode());
    materialCells.Refill(materialTable, materialCell, std::array{characterInfo->AnimaCode()},
        [&](UIMaterialCell& cell, std::uint64_t code) {
            cell.SetUpEvolutionCostCell(ItemTableHelper::GetItemData(code), isLast ? 0 : cost, owned, false);
            // Set after the cell's set-up, so that the text replaces the required count of 0.
            if (isLast) cell.RequiredMaterialCountLabel().SetText(TextOf("DIC_LIMITBREAK_MAX_COUNT_COST"));
        });
    return owned >= cost;
}

void UICharacterLimitBreak::OnClickConfirm()
{
    Confirm("DIC_LIMITBREAK_CONFIRM", [this](const Offer& offer) {
        if (UIYondelAlertRazuz::AsksToWaitForBattle()) return;
        StartRoutine(SendLimitBreak(characterInfo, offer));
    });
}

Routine UICharacterLimitBreak::SendLimitBreak(Character character, Offer offer)
{
    // The offer keeps the count from before the request while `character` is the live object, so a
    // different count means that the limit break has arrived.
    const auto change = co_await AwaitedChange::Send<A2C_response_character_limitbreak>(
        C2A_request_character_limitbreak{offer.serial, offer.campaignCode},
        [=] { return character->LimitBreakCount != offer.limitBreakCount; });
    // A refusal is told only if the server has replied; without a reply the routine just ends.
    if (change.reply && !change.Succeeded()) CommonDialogTemplate::TellRefusal(change.reply->result);
    if (!change.Succeeded()) co_return;
    if (const auto result =
            co_await GrowthPresentation::Make<UICharacterLimitBreakResult>(ResourceID::LimitBreakResult))
        result->SetUp(character, {});
    else if (auto* window = CharacterWindow::Active())
        window->SetupCharacterLists(true);
}

} // namespace yondel
