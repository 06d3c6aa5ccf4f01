/*
 * Shows a material with its owned count, the places that offer it, and buttons for forging,
 * synthesis, making it and asking the guild for it. OpenByStackItemId leads to SetUp, which fills
 * all of this and sets stackItem. The setups for anima and characters use ShowItem alone and leave
 * stackItem empty. ShowButtons and the tap handlers rely on stackItem, so they belong to the path
 * through SetUp. OnAppear keeps the count and the buttons in step with the inventory while the
 * window is open.
 */
#include "items/libraries/ui_material_library_detail_window.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/guild_item_order.h"
#include "items/inventory_windows/details/ui_material_detail_window.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "items/spending/owned_count.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/library_table_helper.h"
#include "protocol/social.h"
#include "ui/dialog/notices.h"
#include "ui/layout/icon.h"
#include "ui/widget/badge.h"
#include "ui/widget/grey_button.h"
#include "ui/widget/ui_text_analysis.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"
#include "yondel/facilities/yondel_facility_install_model.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

/// The rarity of the items from which this material is made; none if it can't be made.
std::optional<std::int64_t> RarityOfSource(const StackItem& item)
{
    // Follows the conversion backwards, from this item's group to the group that is turned into
    // it. Equipment is searched before stacked items, so its rarity wins if both have the group.
    const std::uint64_t group = StackedItemConvertTableHelper::GetIngoingId(item.groupId);
    if (const auto equipment = First(Master().ItemTable, Is(&ItemData::groupId, group))) return equipment->rarity;
    if (const auto material = First(Master().StackedItemTable, Is(&StackItem::groupId, group))) return material->rarity;
    return std::nullopt;
}

} // namespace

UIMaterialLibraryDetailWindow::UIMaterialLibraryDetailWindow() = default;

void UIMaterialLibraryDetailWindow::OpenByStackItemId(
    std::uint64_t itemCode, bool isAcquirable, bool isEnableBottomButton)
{
    if (const auto row = LibraryTableHelper::GetByItemCode(itemCode))
        WindowManager::CreateAndOpen<&UIMaterialLibraryDetailWindow::SetUp>(*row, isAcquirable, isEnableBottomButton);
}

void UIMaterialLibraryDetailWindow::OnAppear()
{
    HideWhileOpen({WindowIndex::PackItemDetailWindow, WindowIndex::PurchaseConfirmDialog1});
    Hear<A2C_guild_response_item>(GuildItemOrder::OnRecvRequestItemResult);
    purchase.Follow(WhileOpen(), object, [this](std::uint64_t) { Close(); });
    Hear<&UIMaterialLibraryDetailWindow::ShowOwned>(ItemInventoryModel::Get().OnInventoryUpdated);
    ShowOwned(); // the count may have changed while the window was hidden
}

void UIMaterialLibraryDetailWindow::SetUp(const LibraryData& libraryData, bool isWanted, bool isEnableBottomButton)
{
    isAcquirable = isWanted;
    stackItem = StackedItemTableHelper::GetStackItem(libraryData.code, true);
    // ShowItem hides the places, the hint and the bottom buttons, so it must run before
    // EnableBottomButton and ShowPlaces, which decide on them anew.
    ShowItem(stackItem);
    // ShowPlaces and ShowButtons look things up by this code, so it is set before they run.
    itemCode = libraryData.code;
    // The story from the introduction table replaces the description that ShowItem has set;
    // without such a row the description stays.
    if (const auto introduction = Find(Master().IntroductionTable, itemCode))
        detailMessage->SetText(UITextAnalysis::Analysis(introduction->story));
    EnableBottomButton(isEnableBottomButton);
    ShowPlaces(isAcquirable);
    ShowButtons();
}

void UIMaterialLibraryDetailWindow::SetupByAnimaData(const IYondelItemData& anima)
{
    if (DataUtility::ToCodeToken(anima.Code) != enum_item_code_token::anima) return;
    // With stackItem empty, ShowOwned returns early on inventory updates. Otherwise it would count
    // itemCode, which isn't set here, and call ShowButtons, which dereferences stackItem.
    stackItem = nullptr;
    ShowItem(anima);
}

void UIMaterialLibraryDetailWindow::SetupByCharacterData(const IYondelItemData& character)
{
    if (DataUtility::ToCodeToken(character.Code) != enum_item_code_token::character) return;
    // Empty for the same reason as in SetupByAnimaData.
    stackItem = nullptr;
    ShowItem(character);
}

void UIMaterialLibraryDetailWindow::ShowOwned()
{
    if (!stackItem) return;
    stackCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(itemCode)));
    ShowButtons();
}

void UIMaterialLibraryDetailWindow::ShowItem(const IYondelItemData& item)
{
    uiIcon->Show(item);
    itemNameLabel->SetText(std::string(item.Name));
    detailMessage->SetText(std::string(item.Description));
    rarityStars->SetRarity(item.Rarity);
    // Uses the code of the item passed in, because itemCode may still be that of an earlier item:
    // SetUp assigns it only after this call.
    stackCountLabel->SetText(std::to_string(ItemInventoryModel::Get().GetPossessionCount(item.Code)));
    UIUtility::SetActiveObjects({placeRootObject, noWarppointObject, bottomButtonGo}, false);
    SetActive(evolutionItemInfoLabel, false);
}

void UIMaterialLibraryDetailWindow::ShowPlaces(bool isAcquirable)
{
    SetActive(placeRootObject, true); // the rows can be measured only while they are visible
    const bool hasPlaces = habitats.Show(cellTable, habitatCell, itemCode, 0,
        {stackItem, isAcquirable, [this](const PointShop& shop) { BuyItem(shop); }});
    // There are three outcomes: with places only the rows show; without places the evolution hint
    // shows if there is one; with neither, noWarppointObject does.
    const std::string hint = hasPlaces ? "" : UIMaterialDetailWindow::GetEvolutionItemInfoText(itemCode);
    SetActive(placeRootObject, hasPlaces);
    SetActive(noWarppointObject, !hasPlaces && hint.empty());
    SetActive(evolutionItemInfoLabel, !hint.empty());
    evolutionItemInfoLabel->SetText(hint);
}

// Needs stackItem to be set; ShowOwned checks this before calling.
void UIMaterialLibraryDetailWindow::ShowButtons()
{
    const StackItem& item = *stackItem;
    // While StoryStartEndWindow is active, the buttons that apply to the item stay visible but are
    // disabled.
    const bool mayLeave = !WindowManager::IsActiveWindow(WindowIndex::StoryStartEndWindow);
    // If no value is available, the facility counts as lacking.
    const bool lacksFacility = !YondelFacilityInstallModel::Get().ItemSynthesis().value_or(false);
    const auto offer = [=](const Ref<UIButton>& button, bool isShown, bool isGrey) {
        SetActive(button, isShown);
        button->SetEnabled(mayLeave);
        if (mayLeave) GreyButton(button, isGrey);
    };
    // Shown only if some base character's equipment is made with this type of material.
    offer(equipmentSmithingButton,
        !EquipProductMaterialTableHelper::GetCharacterBaseCodeFromMaterialType(item.materialType).empty(), false);
    offer(generateItemButton, item.mixFacility != 0, lacksFacility);
    // Synthesis uses up the item itself, so it is offered only if the player has one and its group
    // can be converted.
    offer(synthesisItemButton,
        ItemInventoryModel::Get().HasItem(itemCode) && StackedItemConvertTableHelper::IsConvertableItem(item.groupId),
        lacksFacility);
    offer(requestItemButton, GuildItemOrder::ExistGuildRequestItem(item), false);
    // The badges mark the two ways of getting the item, making it and asking the guild, when the
    // player wants it.
    ShowSpecialBadge(generateBadgeController, isAcquirable);
    ShowSpecialBadge(requestBadgeController, isAcquirable);
}

void UIMaterialLibraryDetailWindow::BuyItem(const PointShop& shop)
{
    // the purchase dialog must stay visible: it asks for the count
    WindowManager::SetTemporarilyHideWindow(*this, WindowIndex::PurchaseConfirmDialog1, false);
    purchase.BuyItem(itemCode, shop.shopCode, shop.priceCode);
}

void UIMaterialLibraryDetailWindow::OnTapEquipmentSmithing()
{
    using enum WindowIndex;
    EquipSmithingModel& smithing = EquipSmithingModel::Get();
    // If the facility check fails, nothing has been closed yet and the player stays in this
    // window.
    if (!smithing.ValidateFacilityFunction(true)) return;
    WindowManager::Close(
        {EquipSmithingCraftWindow, EquipSmithingSelectMaterialWindow, CharacterListWindow, EquipSmithingTopMenu});
    // Reads stackItem, so this window closes only afterwards.
    smithing.OpenEquipSmithingWindowFromMaterialDetail(*stackItem);
    Close();
}

void UIMaterialLibraryDetailWindow::OnTapSynthesisItem()
{
    using enum WindowIndex;
    SynthesisModel::Get().OpenSynthesisWindow(stackItem, MaterialLibraryDetailWindow, 0);
    // Library and smithy windows that may lie underneath are closed too, so that none of them
    // remains behind the synthesis window.
    WindowManager::Close({CharacterLibraryWindow, CharacterLibraryDetailWindow, EquipSmithingCraftWindow,
        EquipSmithingTopMenu, EquipSmithingSelectMaterialWindow});
    Close();
}

// Checks the facility, then the source, then the level. If one of them fails, this window stays
// open.
void UIMaterialLibraryDetailWindow::OnTapGenerateItem()
{
    const auto facility = YondelFacilityInstallModel::GetInstalledFacilityData(FacilityEffect::item_synthesis);
    if (!facility) return Tell("DIC_INVENTORY_CELL_BUTTON_MERGE_NEED_FACILITY_DIALOG");
    const auto rarity = RarityOfSource(*stackItem);
    if (!rarity) return;
    // The level is measured against the rarity of the source, not of the item made: level 3 is
    // refused for a source of rarity 4, level 4 is enough. cmp_less compares by value even if one
    // side is unsigned.
    if (std::cmp_less(facility->level, *rarity))
        return Tell("DIC_INVENTORY_CELL_BUTTON_MERGE_NEED_FACILITY_LEVEL_DIALOG");
    WindowManager::CreateAndOpen<&UIItemSynthesisWindow::SetupGenerate>(
        itemCode, WindowIndex::MaterialLibraryDetailWindow);
    Close();
}

// The answer arrives through the guild response handler that OnAppear registers.
void UIMaterialLibraryDetailWindow::OnTapRequestItemToGuild() { GuildItemOrder::Begin(*stackItem); }

} // namespace yondel
