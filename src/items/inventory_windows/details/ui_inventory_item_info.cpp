/*
 * Fills the window for one item and sells the chosen number of it. SetUp() stores the entry and
 * its master data and starts the count picker, whose callback keeps the price, the gold warning
 * and the sell button up to date. A tap on the sell button goes through an optional rarity
 * question, then the overflow check, and only then sends the request. The isSelling flag links
 * that request to its answer, which closes the window.
 */
#include "items/inventory_windows/details/ui_inventory_item_info.h"

#include "boot/common_dialog_template.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/count_picker.h"
#include "items/spending/item_sale.h"
#include "items/spending/sale_dialogs.h"
#include "masterdata/item_data.h"
#include "net/network_manager.h"
#include "protocol/enums.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/field_types.h"
#include "engine/sound/hearing.h"

namespace yondel {
namespace {

// The initial choice: as many as can be sold before gold is lost. Rounds down, so with 10 items at
// 30 each and an overflow of 100, (300 - 100) / 30 gives 6. A total of 0 returns early, which also
// keeps a free item from causing a division by zero.
std::uint32_t CountThatFits(const IYondelItemData& item, std::uint32_t owned)
{
    const std::uint64_t all = ItemSale::PriceOf(item, owned);
    return all == 0 ? owned : static_cast<std::uint32_t>((all - ItemSale::Overflow(all)) / ItemSale::PriceOf(item, 1));
}

} // namespace

void UIInventoryItemInfo::OnAppear()
{
    isSelling = false;
    Hear<&UIInventoryItemInfo::OnSold>(ItemInventoryModel::Get().OnRecvSellItem);
}

void UIInventoryItemInfo::SetUp(const InventoryEntry& entry, bool isUsable, std::uint32_t count)
{
    item = entry;
    itemData = entry.Data();
    const bool isAccessory = entry->Kind() == enum_item_code_token::accessory;
    const bool isPart = entry->Kind() == enum_item_code_token::yondel_parts;
    itemIcon->Show(itemData, {.level = isPart ? entry.Level() : std::nullopt});
    itemNameLabel->SetText(std::string(itemData.Name));
    itemDescriptionLabel->SetText(std::string(itemData.Description));
    // Accessories show the number owned of the same code, while the picker below is still bounded
    // by the passed count.
    itemCountLabel->SetText(
        std::to_string(isAccessory ? ItemInventoryModel::Get().GetPossessionCount(itemData.Code) : count));
    UIUtility::SetActive(clockArea, isUsable);
    UIUtility::SetActive(useItemButton, isUsable);
    countPicker->Setup({.most = count}, CountThatFits(itemData, count), [this] { ShowPrice(); });
}

std::uint64_t UIInventoryItemInfo::Price() const { return ItemSale::PriceOf(itemData, countPicker->Count()); }
bool UIInventoryItemInfo::CanSellItem() const { return countPicker->Count() > 0; }

// Also true when the player's gold is already at the limit, whatever the price. This only warns
// and changes the sounds; the sell button depends on the count alone.
bool UIInventoryItemInfo::GoldLimitOver() const
{
    return ItemSale::Overflow(Price()) != 0 ||
           ItemInventoryModel::Get().GetGoldAmount() >= ItemInventoryModel::GoldLimit();
}

void UIInventoryItemInfo::ShowPrice()
{
    sellPriceLabel->SetText(std::to_string(Price()));
    sellPriceLabel->SetColor(GoldLimitOver() ? maxColor : normalColor);
    UIUtility::SetActive(overLimitCautionLabel, GoldLimitOver());
    sellItemButton->SetEnabled(CanSellItem());
}

void UIInventoryItemInfo::OnClickSell()
{
    if (!NetworkManager::ExistSender() || !CanSellItem()) return;
    // The coin sound is kept for a sale that needs no further answer; otherwise the dialogs follow
    // and a plain sound is played.
    const bool isFinal = !NeedsRarityQuestion() && !GoldLimitOver();
    if (NeedsRarityQuestion())
        AskForRarity();
    else
        Sell();
    SoundManager::OneShotSE(isFinal ? Sound::SEID::DecidedCoin2 : Sound::SEID::Decided);
}

// Accessories have their own rarity threshold. For other items, those that IsGoldItem() accepts
// are sold without this question, however rare.
bool UIInventoryItemInfo::NeedsRarityQuestion() const
{
    if (!Config::GetGameConfig().IsConfirmSaleHighRealityItem) return false;
    if (item->Kind() == enum_item_code_token::accessory)
        return std::cmp_greater_equal(itemData.Rarity, GameSettingsHelper::AccessoryRemoveWarningRarity.Value());
    return itemData.Rarity >= GameSettingsHelper::ItemInventoryConfirmRarity && !ItemSale::IsGoldItem(itemData.Code);
}

void UIInventoryItemInfo::AskForRarity()
{
    const int sound = GoldLimitOver() ? Sound::SEID::Selected : Sound::SEID::DecidedCoin2;
    if (item->Kind() == enum_item_code_token::accessory) {
        // For buttons, the number of a sound is given without its last digit.
        return CommonDialogManager::Open_YesNo(TextOf("DIC_INVENTORY_RARITY_SELL_CONFIRM"),
            WhileAlive(WhileOpen(), [this] { Sell(); }), {}, false, sound / 10);
    }
    const auto sell = [this, sound] {
        Sell();
        SoundManager::OneShotSE(sound);
    };
    WindowManager::CreateAndOpen<&UIConfirmSaleHighRealityItemDialog::Setup>(WhileAlive(WhileOpen(), sell), nullptr);
}

void UIInventoryItemInfo::Sell()
{
    // The price is taken now, but the count is read when the sale is confirmed. The flag must be
    // set before sending, or OnSold() would ignore the answer.
    ItemSale::ConfirmOverflow(Price(), WhileAlive(WhileOpen(), [this] {
        isSelling = true;
        ItemInventoryModel::SendSellItem(*item, countPicker->Count());
    }));
}

void UIInventoryItemInfo::OnSold(std::uint32_t result)
{
    if (!isSelling) return; // the answer belongs to another sale
    // A refusal is shown to the player, and the window closes in both cases.
    if (result != enum_result_state::success) CommonDialogTemplate::TellRefusal(result);
    Close();
}

} // namespace yondel
