/*
 * Lets the player choose who holds the rod, from a tab of heroes and a tab of fairies, with a
 * model of the character on display. InitView starts with the character stored in the game config.
 * A tap on a cell changes only the list and the model; the change button then writes the config
 * and makes a running fishing mode create its character again. List and button are always rebuilt
 * by comparing the character on display with the stored one.
 */
#include "modes/fishing/tackle/ui_fishing_character_window.h"

#include "boot/avatar/ui_avatar_component.h"
#include "characters/character_inventory_info.h"
#include "characters/menu/character_window.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "core/settings/game_settings_helper.h"
#include "items/filters/inventory_filter_model.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/fishing_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "modes/fishing/fishing_display.h"
#include "modes/fishing/fishing_mode.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

namespace {

// Reads the config on each call, so a new choice shows at the next Refresh. Callers must allow for
// null.
Row<FishCharacterData> StoredFisher()
{
    return FishingTableHelper::GetFishCharacterData(
        static_cast<std::uint32_t>(int{Config::GetGameConfig().CurrentFishCharacterTableCode}));
}

Shared<CharacterInventoryInfo> HeroOf(const FishCharacterData& fisher)
{
    return ItemInventoryModel::Get().GetCharacterFromBase(fisher.baseCode);
}

// Prefers the data of the hero in the player's inventory and falls back to the base character, so
// that characters the player doesn't have can be shown too.
Row<CharacterData> CharacterOf(const FishCharacterData& fisher)
{
    const auto hero = HeroOf(fisher);
    return hero ? hero->Data() : CharacterTableHelper::GetBaseCharacterData(fisher.baseCode);
}

// An NPC is free for all players, a hero must be in the inventory, and a fairy needs its item
// unless requiredItemCode is 0. A row of another type is refused.
bool IsEnabled(const FishCharacterData& fisher)
{
    if (fisher.isNpc) return true;
    if (fisher.fisherType == FishCharaType::Character) return bool(HeroOf(fisher));
    return fisher.fisherType == FishCharaType::Fairy &&
           (fisher.requiredItemCode == 0 || ItemInventoryModel::Get().HasItem(fisher.requiredItemCode));
}

} // namespace

void UIFishingCharacterCell::Setup(Row<FishCharacterData> row, bool isSelected, bool isEquipment)
{
    fishCara = row;
    // Only a character who is not enabled and whose row has keepSelfChara gets the purchase button
    // and the sale.
    const bool isEnabled = IsEnabled(*row), mustBeBought = !isEnabled && row->keepSelfChara();
    const auto character = CharacterOf(*row);
    labelName->SetText(std::string(OrEmpty(character).name));
    labelDescription->SetText(std::string(row->description));
    labelGetDescription->SetText(std::string(row->getDescription));
    if (character)
        iconChara->Show(character);
    else
        iconChara->Clear();
    SetActive(objLight, isSelected);
    SetActive(objEquipment, isEquipment);
    // A fairy can be enabled by its item alone; without a hero in the inventory there is nobody to
    // dress.
    SetActive(objCostume, !row->isNpc && isEnabled && HeroOf(*row));
    SetActive(objRootEnable, isEnabled);
    SetActive(objRootDisable, !isEnabled);
    SetActive(purchaseButton, mustBeBought);
    ShowSale(mustBeBought ? ShopTabLineUpItemTableHelper::GetByItemCode(row->requiredItemCode) : nullptr);
}

void UIFishingCharacterCell::ShowSale(Row<ShopTabLineUpItemData> offer)
{
    SetActive(sellInfoRoot, bool(offer));
    if (!offer) return;
    const Calendar end(GameTime::UnixToDate(offer->expiredAt), Zone::Local);
    // An expiredAt of 0 stands for no time limit; as a date it would be in 1970.
    purchaseTimeLimitLabel->SetText(
        offer->expiredAt == 0 ? "" : TextOf("DIC_COSTUME_PURCHASE_LIMIT_TIME_LABEL_FORMAT", end.month, end.day));
    priceLabel->SetText(std::to_string(offer->priceCount));
    priceIcon->Set(ItemTableHelper::GetItemData(offer->priceCode).Icon);
}

void UIFishingCharacterCell::OnClickMe()
{
    // Stricter than the enabled look: anyone but an NPC also needs a hero in the inventory. The
    // callback is copied because it refreshes the list, which assigns onSelect again while it
    // runs.
    if (IsEnabled(*fishCara) && (fishCara->isNpc || HeroOf(*fishCara))) SafeInvoke(std::function(onSelect), fishCara);
}

void UIFishingCharacterCell::OnClickPurchaseButton()
{
    // The callback is captured by value, so it doesn't depend on this cell when the shop closes.
    Ask("DIC_FISHING_GO_PIXIESHOP_DIALOG_LABEL",
        [onClosed = onShopClosed] { OpenFishingShop(GameSettingsHelper::MenuShopCode, onClosed); });
}

void UIFishingCharacterCell::OnClickChangeCostume()
{
    constexpr int delayFrames = 3;
    const auto hero = HeroOf(*fishCara);
    if (!hero) return;
    InventoryFilterModel::Get().ResetCharacterFilter();
    // The fishing windows are closed only after the outfit view has been requested. The capture
    // keeps the hero alive until then.
    WindowManager::CreateAndOpen<CharacterWindow>([hero](CharacterWindow& window) {
        window.ShowCharacterOutfitView(hero, {}, delayFrames);
        WindowManager::Close({WindowIndex::FishingCharacterWindow, WindowIndex::FishingWindow});
    });
}

void UIFishingCharacterWindow::InitView()
{
    // Must be set before the tab, since Refresh compares it with the stored character.
    fishChara = StoredFisher();
    LoadAvater();
    OnClickTabNormalChara();
}

void UIFishingCharacterWindow::OnDisappear()
{
    if (avatarLoader) avatarLoader->UnloadAvatar();
}

void UIFishingCharacterWindow::SetupTab(FishCharaType type)
{
    selectingType = type;
    SetActive(normalTabSelectObj, type == FishCharaType::Character);
    SetActive(fairyTabSelectObj, type == FishCharaType::Fairy);
    charaCells.Clear();
    Refresh();
}

void UIFishingCharacterWindow::Refresh()
{
    const auto stored = StoredFisher();
    // Sorted by code, so the order of the cells doesn't depend on the table.
    const auto rows =
        SortedBy(All(FishingTableHelper::GetFishCharacterTable(), Is(&FishCharacterData::fisherType, selectingType)),
            &FishCharacterData::code);
    charaCells.Refill(tableRoot, objCharacterCell, rows, [&](UIFishingCharacterCell& cell, Row<FishCharacterData> row) {
        // The first flag marks the character on display and the second the stored one; they differ
        // from a tap until the change button is clicked.
        cell.Setup(row, row == fishChara, row == stored);
        cell.onSelect = [this](Row<FishCharacterData> tapped) { OnCallSelectCharacter(tapped); };
        // The window may be gone when the shop closes, so the call is guarded. The refresh then
        // shows a character bought there as enabled.
        cell.onShopClosed = WhileAlive(WhileOpen(), [this] { Refresh(); });
    });
    buttonChangeCharacter->SetEnabled(fishChara != stored);
}

void UIFishingCharacterWindow::OnCallSelectCharacter(Row<FishCharacterData> row)
{
    // The exchange stores the new row and returns the old one, so a tap on the character on
    // display doesn't load the model again.
    if (std::exchange(fishChara, row) == row) return;
    Refresh();
    LoadAvater();
}

void UIFishingCharacterWindow::LoadAvater()
{
    // Comes before the null check, so that no old model stays if there is no character to show.
    avatarLoader->UnloadAvatar();
    const auto character = fishChara ? CharacterOf(*fishChara) : nullptr;
    if (!character) return;
    // Loading can end after another tap, so the callback holds its own character instead of
    // reading fishChara.
    const auto onLoaded = WhileAlive(*this, [this, character](Transform&) {
        PoseModel(*avatarLoader, OrEmpty(character->personData), character->radiusPhysique);
    });
    const std::uint64_t rod = OrEmpty(FishingMode::GetFishRodTableData()).code;
    // NPCs are found by personCode. If none matches, the character is built below like the others.
    const auto npc = fishChara->isNpc
                         ? First(Master().FieldNpcTable, Is(&FieldNpcData::personCode, character->personCode))
                         : nullptr;
    if (npc)
        return avatarLoader->BuildNpcCharacter(
            {.CharacterCode = npc->code, .Avatar = {rod}, .PersonData = character->personData}, onLoaded);

    const auto hero = HeroOf(*fishChara);
    // Without a hero this is a list of zeros, long enough for the rod's slot. With one it is a
    // copy, so putting in the rod leaves the hero's own equipment as it is.
    auto avatar = hero ? hero->CloneAvatars() : std::vector<std::uint64_t>(enum_avatar_index::end);
    avatar[enum_avatar_index::slot1] = rod;
    avatarLoader->BuildAvatar(
        {.Index = 1, .CharacterCode = character->code, .Avatar = avatar, .PersonData = character->personData},
        onLoaded);
}

void UIFishingCharacterWindow::OnClickChangeCharacter()
{
    if (!fishChara) return;
    // Must be written before Refresh, which reads it back to move the equipment mark and disable
    // the button.
    Config::GetGameConfig().CurrentFishCharacterTableCode = static_cast<int>(fishChara->code);
    Refresh();
    // Without a running fishing mode only the config changes.
    if (const auto& mode = FishingMode::GetInstance()) mode->ReSelfCreateFishingCharacter();
}

} // namespace yondel
