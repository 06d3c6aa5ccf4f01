/*
 * Fills the pages of the search result window and the character cells on its first page. Setup
 * takes over the model and shows experience and gold. Each OnConfrim then moves one page on,
 * filling one shared list first with items and then with monsters, and closes the window after the
 * last page. A character's earlier level is worked out from the old experience, while the later
 * one is read from the inventory.
 */
#include "field/map/auto_search/ui_auto_search_result.h"

#include "characters/cells/character_cells.h"
#include "characters/character_inventory_info.h"
#include "core/ui_utility.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "ui/widgets.h"

#include "engine/ui/touch.h"

namespace yondel {

void UIAutoSearchResultExpCell::Setup(const result_autosearch_character_exp& info)
{
    // The cell may be filled again, so the effect of its former character has to go before the
    // early return below.
    effectObject.Release();
    const auto character = ItemInventoryModel::Get().GetCharacterFromSerial(info.searialid);
    object.SetActive(character != nullptr); // the player may no longer have the character
    if (!character) return;
    characterCell->Setup(character);
    characterCell->SetStaminaBar(false);
    characterCell->SetButtonActive(false);
    characterCell->SetHoldButtonActive(false);

    const std::uint32_t curve = OrEmpty(character->Data()).expCode;
    const std::uint32_t before =
        OrEmpty(CharacterExpTableHelper::GetCharacterLevelParamByNowTotalExp(curve, info.oldexp)).level;
    nameLabel->SetText(character->Name);
    // Never negative: 500 before and 400 after shows 0.
    SetTextKey(addtionalExpLabel, "DIC_CMN_FORMAT_ADDITION", std::max(info.newexp, info.oldexp) - info.oldexp);
    beforeLevelLabel->SetText(std::to_string(before));
    afterLevelLabel->SetText(std::to_string(character->Level));
    SetTextKey(beforeMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    SetTextKey(afterMaxLevelLabel, "DIC_CMN_MAX_FORMAT", character->MaxLevel());
    const CharacterExpData& level = OrEmpty(character->ParameterInfo().ExpData());
    const float gained = static_cast<float>(character->Expericence) - static_cast<float>(level.totalExp);
    // With 1300 in total, at a level whose totalExp is 1000 and whose requiredExp is 400, the bar
    // shows 0.75. A level that requires nothing shows a full bar, which also avoids a division by
    // zero.
    expBar->SetValue(level.requiredExp == 0 ? 1 : gained / static_cast<float>(level.requiredExp));
    if (before != character->Level) StartResultEffect(character->Level == character->MaxLevel());
}

void UIAutoSearchResultExpCell::StartResultEffect(bool isLevelMax)
{
    EffectRootController::CreateOneShotUIEffect(
        {.id = isLevelMax ? EffectID::LevelMaxIconEffect : EffectID::LevelUpIconEffect},
        effectObject.Expect([this](EffectController& effect) {
            EffectRootController::PlaceInInterface(effect, &characterCell->transform);
        }));
}

void UIAutoSearchResult::Setup(AutoSearchResultModel result)
{
    model = std::move(result);
    Show(DisplayType::ExpResult);
    earnedGoldLabel->SetText(std::to_string(model.EarnedGold));
    characters.Fill(itemTable, resultCellTemplate, model.ExpResults, &UIAutoSearchResultExpCell::Setup);
}

void UIAutoSearchResult::OnConfrim()
{
    if (displayType == DisplayType::MonsterResult) return Close();
    // Taken before Show changes displayType, since the label and the list below still depend on
    // the page that was left.
    const bool isItems = displayType == DisplayType::ExpResult;
    Show(isItems ? DisplayType::StackedItemResult : DisplayType::MonsterResult);
    SetTextKey(
        descriptionLabel, isItems ? "DIC_AUTO_SEARCH_RESULT_LABEL_GET_ITEM" : "DIC_AUTO_SEARCH_RESULT_LABEL_GET_BEAST");
    prizes.Fill(tableView, resultCell, isItems ? model.EarnedStackedItems : model.EarnedMonsters,
        [](UIAutoSearchDetailCell& cell, const stack_item_struct& prize) {
            // isPickup is not given here, so it keeps its default.
            cell.Setup({.itemCode = prize.itemcode, .itemCount = prize.count});
        });
}

void UIAutoSearchResult::Show(DisplayType page)
{
    displayType = page;
    // The same button leads to the next page, so a quick second tap would skip one.
    TouchInput::Get().IgnoreRepeatedTaps(object);
    // The item and monster pages share one panel.
    UIUtility::SetActive(charaExpResult, page == DisplayType::ExpResult);
    UIUtility::SetActive(itemResult, page != DisplayType::ExpResult);
}

} // namespace yondel
