/*
 * Shows one stacked item with its owned count, the actions it allows and the places where it can
 * be found. SetupByStackItemId() stores the record and refreshes each part in turn; the click
 * handlers then pass that record, or its master data row, to the models and windows that do the
 * work. Purchases started from the list of places come back through the callback set in
 * OnAppear(), which refreshes the count.
 */
#include "items/inventory_windows/details/ui_material_detail_window.h"

#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/guild_item_order.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/inventory_entry.h"
#include "items/inventory_windows/stack_item_actions.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/effect_table_helper.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "masterdata/helpers/quest_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"
#include "masterdata/types.h"
#include "menus/game_menu/ui_game_menu.h"
#include "protocol/enums.h"
#include "protocol/social.h"
#include "resources/window_index.h"
#include "ui/widget/grey_button.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/field_types.h"
#include "engine/sound/hearing.h"

namespace yondel {
namespace {

/// A grey button still takes taps, which tell the player what is missing.
template <class IsPossible> void Offer(const Ref<UIButton>& button, bool isShown, IsPossible isPossible)
{
    UIUtility::SetActive(button, isShown);
    if (isShown) GreyButton(button, !isPossible());
}

} // namespace

UIMaterialDetailWindow::UIMaterialDetailWindow() = default;

void UIMaterialDetailWindow::OnAppear()
{
    Hear<A2C_guild_response_item>(GuildItemOrder::OnRecvRequestItemResult);
    // The value passed by the purchase is ignored, as the label reads the total from the inventory
    // again.
    purchase.Follow(WhileHearing(), object, [this](std::uint64_t) { UpdateOwnedCountLabel(); });
}

void UIMaterialDetailWindow::SetupByStackItemId(const Shared<StackItemInventoryInfo>& info)
{
    // A null record leaves the previous item on display.
    if (!info) return;
    // Must be stored before UpdateOwnedCountLabel(), which reads the item code from it.
    itemInfo = info;
    const StackItem& item = *info->Data();
    uiIcon->Show(item);
    itemNameLabel->SetText(std::string(item.name));
    detailMessage->SetText(std::string(item.description));
    UpdateOwnedCountLabel();
    ShowButtons(item);
    ShowPlaces(item);
}

void UIMaterialDetailWindow::UpdateOwnedCountLabel()
{
    // Asks the inventory for the total of this code instead of using the Count of the stored
    // record, so the label can follow a purchase even if the record doesn't.
    stackCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(itemInfo->ItemCode)));
}

void UIMaterialDetailWindow::ShowButtons(const StackItem& item)
{
    const SynthesisModel& synthesis = SynthesisModel::Get();
    UIUtility::SetActive(sellItemButton, item.sellable);
    UIUtility::SetActive(useItemButton, StackItemActions::IsUsable(item));
    // Unlike the buttons below, a blocked use button is disabled and not just greyed.
    UIUtility::EnableButton(useItemButton, !StackItemActions::IsUseBlocked(item));
    // Merging into equipment depends on another facility than merging into items. If that
    // facility's state has no value, the button is grey.
    Offer(mergeItemButton, StackItemActions::IsMergeable(item), [&] {
        return StackItemActions::MergesIntoEquipment(item)
                   ? YondelFacilityInstallModel::Get().ItemEquipmentSynthesis().value_or(false)
                   : synthesis.ValidateItemSynthesisFacilityFunction(item, false, false);
    });
    Offer(generateItemButton, item.mixFacility != 0,
        [&] { return synthesis.ValidateItemSynthesisFacilityFunction(item, true, false); });
    // An empty obstacle means that nothing stands in the way of the request.
    Offer(requestItemButton, GuildItemOrder::ExistGuildRequestItem(item),
        [&] { return GuildItemOrder::Obstacle(item).empty(); });
    // Shown only if the material type leads to a character's base code.
    Offer(equipmentSmithingButton,
        !EquipProductMaterialTableHelper::GetCharacterBaseCodeFromMaterialType(item.materialType).empty(),
        [] { return EquipSmithingModel::Get().ValidateFacilityFunction(false); });
}

// Runs after the description is set, because a library introduction, if there is one, replaces
// that text. Of the list of places, the hint and the "no places" object, exactly one is visible at
// the end: an item with places shows the list, an evolution item without places but with a known
// story shows the hint, and an item without a library entry shows the "no places" object.
void UIMaterialDetailWindow::ShowPlaces(const StackItem& item)
{
    const auto entry = LibraryTableHelper::GetByItemCode(item.id);
    if (const auto introduction = entry ? Find(Master().IntroductionTable, entry->code) : nullptr)
        detailMessage->SetText(UITextAnalysis::Analysis(introduction->story));
    // The code is copied because the purchase starts from a later tap, when the reference to the
    // item may be gone.
    const auto buy = [this, code = item.id](
                         const PointShop& shop) { purchase.BuyItem(code, shop.shopCode, shop.priceCode); };
    UIUtility::SetActive(placeRootObject, true); // the rows can be measured only while they are visible
    const bool hasPlaces = entry && habitats.Show(cellTable, habitatCell, entry->code, 0, {&item, false, buy});
    const std::string hint = entry && !hasPlaces ? GetEvolutionItemInfoText(item.id) : "";
    UIUtility::SetActive(placeRootObject, hasPlaces);
    UIUtility::SetActive(noWarppointObject, !hasPlaces && hint.empty());
    UIUtility::SetActive(evolutionItemInfoLabel, !hint.empty());
    evolutionItemInfoLabel->SetText(hint);
}

// Follows the item code to a story reward, the reward to a character story, and the story to its
// characters, of which the first is named. A break at any step, including a reward code of 0,
// gives an empty text, which ShowPlaces() takes as "no hint".
std::string UIMaterialDetailWindow::GetEvolutionItemInfoText(std::uint64_t itemCode)
{
    if (DataUtility::ToCodeToken(itemCode) != enum_item_code_token::evolution) return {};
    const std::uint32_t reward = QuestRewardTableHelper::SearchStoryRewardCodeByItemCode(itemCode);
    const auto story = reward != 0 ? CharacterStoryTableHelper::GetCharacterStoryByRewardCode(reward) : nullptr;
    if (!story) return {};
    const auto characters = CharacterTableHelper::GetByBaseCharacterCodes(story->baseCharacterCode);
    return characters.empty()
               ? ""
               : TextOf("DIC_LIBRARY_MATERIAL_DETAIL_EVOLUTION_ITEM", characters.front()->name, story->orderNo);
}

void UIMaterialDetailWindow::OnClickUseItem()
{
    UIGameMenu::OpenStackItemInventoryDetail(itemInfo, WindowManager::GetOpenedInventoryWindow(), {});
}

void UIMaterialDetailWindow::OnClickSellItem()
{
    // Passing false hides the use button and the clock area in the sale window. The record's Count
    // is the most that can be sold there.
    WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(InventoryEntry(itemInfo), false, itemInfo->Count);
}

void UIMaterialDetailWindow::OnClickMergeItem()
{
    SynthesisModel::Get().OpenSynthesisWindow(itemInfo->Data(), WindowIndex::InventoryWindow, {});
}
void UIMaterialDetailWindow::OnTapGenerateItem()
{
    SynthesisModel::Get().OpenItemSynthesisWindowFromGenerate(*itemInfo);
}
void UIMaterialDetailWindow::OnClickRequestItemToGuild() { GuildItemOrder::Begin(*itemInfo->Data()); }
void UIMaterialDetailWindow::OnClickEquipmentSmithing()
{
    EquipSmithingModel::Get().OpenEquipSmithingWindowFromMaterialDetail(*itemInfo->Data());
}

} // namespace yondel
