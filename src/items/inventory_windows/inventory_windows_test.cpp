/*
 * Plays through the inventory windows as a player and a server would. The fixture supplies master
 * data, limits and owned items; the tests then open windows, tap widgets by name, feed in replies
 * with `Receive` or new counts with `Own`, and compare labels, dialogs and the requests that were
 * sent. Models, settings and static callbacks keep their state within a test, so the steps can't
 * be reordered freely. Replies are sent by hand, so a request stays unanswered until the test
 * answers it.
 */
#include "core/settings/game_config.h"
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/anima_accessories/anima/ui_anima_detail_window.h"
#include "items/equipment/ui_equipment_detail_window.h"
#include "items/filters/sort_buttons.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/cell_parameter.h"
#include "items/inventory_windows/cells/ui_advanced_inventory_item_cell.h"
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/details/guild_item_order.h"
#include "items/inventory_windows/details/ui_consumable_item_detail.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "items/inventory_windows/details/ui_material_detail_window.h"
#include "items/inventory_windows/inventory_lists.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "items/inventory_windows/ui_advanced_inventory_window.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/spending/count_picker.h"
#include "items/spending/point_shops.h"
#include "items/spending/ui_stack_item_count.h"
#include "items/testing/item_stage.h"
#include "masterdata/helpers/item_table_helper.h"
#include "menus/game_menu/yondel_detail_windows.h"
#include "menus/widgets/ui_menu_tutorial_button.h"
#include "protocol/enums.h"
#include "protocol/items.h"
#include "protocol/social.h"
#include "protocol/structs.h"
#include "resources/resources_manager.h"
#include "resources/window_index.h"
#include "shop/item_use/ui_sell_many_window.h"
#include "shop/register.h"
#include "shop/shop_model.h"
#include "social/guild/guild_model.h"
#include "ui/dialog/common_dialog.h"
#include "ui/dialog/common_dialog_manager.h"
#include "ui/widgets.h"
#include "ui/window/communication_waiting.h"
#include "ui/window/window_manager.h"
#include "ui/window_stage.h"
#include "yondel/parts/windows/ui_yondel_parts_detail_window.h"

#include "engine/physics/physics.h"
#include "engine/ui/ui_widget.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;
using Category = InventoryTabs::InventoryWindowCategory;
using Button = CommonDialog::ButtonType;

constexpr std::uint64_t herb = 2'000'000'001, gem = 2'000'000'002, relic = 2'000'000'003;
constexpr std::uint64_t tonic = 8'000'000'001, pack = 8'000'000'002, beastOrb = 8'000'000'003;
constexpr std::uint64_t hero = 60'000'000'103, anima = 62'600'000'001;

// The materials add up to 10 + 8 + 1 = 19 of the 20 allowed, so one more fills the warehouse. The
// tonic belongs to another category and doesn't count.
struct InventoryWindowsTest : ItemStage {
    InventoryWindowsTest()
    {
        constexpr auto material = StackItem::Category::Material, other = StackItem::Category::Other;
        // The limits are small so that a test reaches them with a few items.
        master.Settings({{"DEFAULT_LIMIT_GOLD", "1000"}, {"DEFAULT_LIMIT_MATERIAL_WAREHOUSE", "20"},
            {"ITEMINVENTORY_SELECT_MAX", "2"}, {"PRESENT_LOTTERY_PACK_OPEN_MAX_COUNT", "10"}});
        master.Set(&YondelDatabase::StackedItemTable,
            {{herb, {.id = herb,
                        .name = "Herb",
                        .rarity = 1,
                        .category = material,
                        .salePrice = 10,
                        .sellable = true,
                        .index = 1,
                        .groupId = 7}},
                {gem, {.id = gem,
                          .name = "Gem",
                          .rarity = 3,
                          .category = material,
                          .salePrice = 100,
                          .sellable = true,
                          .index = 2}},
                {relic, {.id = relic, .name = "Relic", .rarity = 2, .category = material, .index = 3}},
                {tonic, {.id = tonic,
                            .name = "Tonic",
                            .category = other,
                            .effectType = 20,
                            .groupId = 7,
                            .displayUseButtonToWarehouse = true}},
                {pack, {.id = pack, .name = "Pack", .category = other, .effectType = 80}},
                {beastOrb, {.id = beastOrb, .category = other, .effectType = 200}}});
        // Herb and tonic have group 7, and this row makes the group convertible.
        master.Set(&YondelDatabase::StackedItemConvertTable, {{7, {}}});
        // The format with the exclamation mark lets a test see from the text that the warehouse is
        // full. "Rarity" is the text by which a test picks that key in the sort list.
        master.Set(&YondelDatabase::StringTable,
            {{"DIC_CMN_FRACTION_FORMAT2", "{0}/{1}"}, {"DIC_CMN_FRACTION_FORMAT3", "{0}/{1}!"},
                {"DIC_CMN_FRACTION_FORMAT4", "{0}"}, {"DIC_CMN_NUMBER_FORMAT3", "x{0}"},
                {"DIC_SORTKEY_RARITY", "Rarity"}});
        Own({{herb, 10}, {gem, 8}, {relic, 1}, {tonic, 2}});
    }

    // The window is set up for the category Others, so `tab` has to be one of that category.
    // `Setup` comes before `ToggleTab`, which needs the tabs of the window.
    template <class Window> Window& Show(TabType tab)
    {
        auto& window = Open<Window>();
        window.Setup(Category::Others, false, true);
        window.ToggleTab(tab);
        Frames(2);
        return window;
    }
    template <class Window> static bool IsOpen()
    {
        // A closed window can still exist, so finding it isn't enough.
        const Window* window = WindowManager::GetWindow<Window>();
        return window && window->IsOpen();
    }
    void TapTile(std::size_t place)
    {
        // `place` counts the grid cells from 0; `at` throws if there are fewer.
        WindowStage::Tap(Root().Below<UIAdvancedInventoryItemCell>().at(place)->object);
        Exchange();
    }
    void ShowForSale(std::uint64_t code)
    {
        // The item is dereferenced for its count, so the player must own `code`.
        const auto item = ItemInventoryModel::Get().FindStackItem(code);
        Open<UIInventoryItemInfo>().SetUp(item, false, item->Count);
        Frames(2);
    }
    void ShowForUse(std::uint64_t code)
    {
        auto& window = Open<UIConsumableItemDetail>();
        window.SetItem(ItemInventoryModel::Get().FindStackItem(code));
        window.OpenWindow(window);
        Frames(2);
    }
};

TEST_F(InventoryWindowsTest, ATabKeepsItsSortOrderDuringUpdatesButNotAfterASwitchOfTabs)
{
    Show<UIInventoryWindow>(TabType::Materials);
    EXPECT_EQ(Text("inventoryCountLabel"), "19/20");
    Get<UIPopupList>("sortButton").SetValue("Rarity");
    // One more herb makes 20 and triggers an update of the list. The rarities 3, 2 and 1 still
    // decide the order, so the update has kept the chosen key.
    Own({{herb, 11}});
    EXPECT_EQ(Texts("itemNameLabel"), "Gem, Relic, Herb");
    EXPECT_EQ(Text("inventoryCountLabel"), "20/20!");
    EXPECT_TRUE(Shows("autoButton") && Shows("filterButton") && !Shows("partsTab"));

    // No runes are owned, so the message for an empty list appears. The rune tab has no filter,
    // and automatic sale belongs to the materials.
    Tap("runeTab");
    EXPECT_TRUE(Shows("itemMessage") && !Shows("autoButton") && !Shows("filterButton"));
    Tap("othersTab");
    // The tonic can be used from the warehouse. It has no merge button although its group is
    // convertible.
    EXPECT_TRUE(Shows("useItemButton") && !Shows("mergeItemButton") && !Shows("sellItemButton"));
    Tap("materialsTab");
    // Back in the tab, the items are in index order again: 1, 2, 3.
    EXPECT_EQ(Texts("itemNameLabel"), "Herb, Gem, Relic");
    EXPECT_TRUE(Shows("mergeItemButton") && !Shows("useItemButton"));
    Tap("OnClickClose");
    // Closing stores the number of the open tab, by which a later inventory can find it.
    EXPECT_EQ(Config::GetGameConfig().InventoryType.Value(), static_cast<int>(TabType::Materials));

    Own({{gem, 0}});
    Show<UIInventoryWindow>(TabType::Materials);
    // An item with a count of 0 disappears from the list.
    EXPECT_EQ(Texts("itemNameLabel"), "Herb, Relic");
}

TEST_F(InventoryWindowsTest, TemporarySettingsOfTheInventorySurviveASwitchOfItsViewButNotItsClosing)
{
    InventoryLists::TemporarilyDisableItemAction = [](const StackItemInventoryInfo& item) {
        return item.ItemCode == herb;
    };
    // Keeps the restriction to the materials tab when the view is switched; the missing rune tab
    // below proves it.
    UIInventoryWindowBase::KeepTabListOnToggle = true;
    Show<UIInventoryWindow>(TabType::Materials).ShowOnlySpecifiedTab({TabType::Materials});
    Tap("SwitchDisplayMode");
    ASSERT_TRUE(IsOpen<UIAdvancedInventoryWindow>() && !IsOpen<UIInventoryWindow>());
    EXPECT_TRUE(Config::GetGameConfig().IsShowInventoryAdvancedMode);
    EXPECT_FALSE(Shows("runeTab"));
    EXPECT_EQ(Texts("itemCountLabel"), "x10, x8, x1");
    // The first tile, the herb, is disabled, so the selection starts at the next one.
    EXPECT_EQ(Text("itemNameLabel"), "Gem");
    TapTile(2);
    // A tap on the disabled herb must not take the selection away from the relic, nor may the
    // update that follows.
    TapTile(0);
    Own({{gem, 7}});
    EXPECT_EQ(Text("itemNameLabel"), "Relic");
    // The relic isn't marked as sellable in the master data.
    EXPECT_FALSE(Shows("sellItemButton"));

    Tap("OnClickClose");
    Show<UIAdvancedInventoryWindow>(TabType::Materials);
    // The herb can be selected again, which shows that closing has reset the callback.
    EXPECT_EQ(Text("itemNameLabel"), "Herb");
}

TEST_F(InventoryWindowsTest, TheListStaysOpenUntilTheGridHasLoaded)
{
    Show<UIInventoryWindow>(TabType::Materials).SwitchDisplayMode();
    // The loop ends as soon as the grid is open and gives up after 10 rounds, so a grid that never
    // loads fails the check below instead of hanging the test.
    for (int frame = 0; frame < 10 && !IsOpen<UIAdvancedInventoryWindow>(); ++frame) {
        EXPECT_TRUE(IsOpen<UIInventoryWindow>()) << "frame " << frame;
        Frames();
    }
    EXPECT_TRUE(IsOpen<UIAdvancedInventoryWindow>() && !IsOpen<UIInventoryWindow>());
}

TEST_F(InventoryWindowsTest, DuringASynthesisOnlyMaterialsOfTheRecipeCanBePicked)
{
    SynthesisModel& synthesis = SynthesisModel::Get();
    synthesis.IsInventorySynthesisMode = true;
    synthesis.SynthesisGroupId = 7;
    const auto cellOf = [](std::uint64_t code) {
        return CellParameter::Of(ItemInventoryModel::Get().FindStackItem(code));
    };
    // No level limit has been set yet, so even a material of the right group is disabled.
    EXPECT_TRUE(cellOf(herb).Disabled);
    synthesis.ItemSynthesisLimitLevel = 3;
    // With limit 3 the herb of group 7 can be picked, but not sold, although its master data
    // allows a sale. The gem has no group and stays disabled.
    EXPECT_TRUE(!cellOf(herb).Disabled && !cellOf(herb).isSellable && cellOf(gem).Disabled);
    synthesis.ItemSynthesisItemCodes = {herb};
    // A material that is already part of the synthesis can't be picked twice.
    EXPECT_TRUE(cellOf(herb).Disabled);

    auto& window = Show<UIInventoryWindow>(TabType::Materials);
    // Creates the synthesis window and leaves it closed, so that the inventory has a window to
    // return to.
    Open(WindowIndex::ItemSynthesisWindow).Close();
    synthesis.CurrentItemSynthesisWindow = WindowIndex::ItemSynthesisWindow;
    Tap("UIInventoryWindow/OnClickClose");
    // During a synthesis the close button brings the synthesis window to the front and leaves the
    // inventory open.
    EXPECT_TRUE(window.IsOpen() && WindowManager::IsActiveWindow(WindowIndex::ItemSynthesisWindow));
    // The reference `window` must not be used from here on.
    WindowManager::Delete(WindowTag::Field); // the windows are deleted, as when a battle begins
    EXPECT_FALSE(synthesis.IsInventorySynthesisMode);

    synthesis.IsInventorySynthesisMode = true; // left over from an inventory that was about to switch its mode
    Show<UIInventoryWindow>(TabType::Materials);
    Tap("OnClickClose");
    // With a leftover mode, the close button must really close the inventory and end the mode, or
    // the player would be stuck in it.
    EXPECT_FALSE(IsOpen<UIInventoryWindow>() || synthesis.IsInventorySynthesisMode);
}

TEST_F(InventoryWindowsTest, ItemsTickedForSaleAreNumberedAndLimitedAndClosingReturnsToTheList)
{
    RegisterShopComponents();
    Show<UIInventoryWindow>(TabType::Accessory);
    Tap("sellManyButton");
    // The string table has no entry for this message, so the dialog shows its key.
    EXPECT_TRUE(DialogText().ends_with("PACKAGESELL_NO_SUPPORT_TYPE_ACCESSORY"));
    Answer();
    Tap("materialsTab");
    Tap("sellManyButton");
    Frames(3);
    auto& window = *WindowManager::GetWindow<UIAdvancedInventoryWindow>();
    // Looks the cells up anew at each call, since a switch of tabs can rebuild them.
    const auto tick = [&](std::size_t place) {
        window.object.Below<UIAdvancedInventoryItemCell>().at(place)->OnClickButton();
    };
    // The relic can't be sold and gets no number. The gem is ticked next and becomes 1, the herb
    // 2; the labels are read in tile order, hence "2, 1".
    for (const std::size_t place : {2, 1, 0}) tick(place);
    EXPECT_EQ(Texts("selectNumber"), "2, 1");
    window.ToggleTab(TabType::Others);
    window.ToggleTab(TabType::Materials);
    tick(1);
    // The switch of tabs has cleared the ticks, so numbering starts again at 1.
    EXPECT_EQ(Texts("selectNumber"), "1");

    // While a sale is in progress the grid ignores updates: the herb still shows x10 although its
    // count is now 0.
    window.IsSellManyProcess = true;
    Own({{herb, 0}});
    EXPECT_EQ(Texts("itemCountLabel"), "x10, x8, x1");
    window.OnClickClose();
    Frames(3);
    EXPECT_TRUE(IsOpen<UIInventoryWindow>() && !window.IsOpen() && !IsOpen<UISellManyWindow>());
}

TEST_F(InventoryWindowsTest, ASaleSuggestsACountWithinTheGoldLimitAndAsksAboutRareItemsAndLostGold)
{
    // `Watch` returns a reference to a list that grows with each request of this type, so it can
    // be checked again later.
    const auto& sales = Watch<C2A_request_sellitem>();
    // There is room for 1000 - 750 = 250 gold. At 100 per gem, 2 of the 8 gems fit, which gives
    // the suggested price of 200.
    Own({{gold, 750}});
    ShowForSale(gem);
    // The sale window must ignore this reply, because it hasn't sent a request itself.
    Receive(A2C_response_sellitem{}); // the answer to an automatic sale
    EXPECT_EQ(Text("sellPriceLabel"), "200");
    EXPECT_FALSE(Shows("overLimitCautionLabel"));
    // A third gem raises the gold to 1050, which is allowed but brings up the warning.
    Tap("OnClickIncrease");
    EXPECT_TRUE(Shows("overLimitCautionLabel"));
    Tap("OnClickSell");
    Tap("toggle");
    // Cancelling sends nothing, but the ticked box is remembered.
    Tap("OnClickCancel");
    EXPECT_TRUE(sales.empty());

    Tap("OnClickSell"); // the player isn't asked about rarity again, since the box was ticked
    // 750 + 300 is 50 above the limit, and this gold would be lost.
    EXPECT_EQ(Text("goldOverflowCountLabel"), "50");
    Tap("checkBoxToggle");
    Tap("OnClickOk");
    ASSERT_EQ(sales.size(), 1u);
    EXPECT_EQ(std::tuple(sales[0].state, sales[0].stacklitems.at(0).itemcode, sales[0].stacklitems.at(0).count),
        std::tuple(0u, gem, 3u));
    // A refused sale also closes the window once the message is answered.
    Receive(A2C_response_sellitem{.result = enum_result_state::error_less_item});
    EXPECT_EQ(DialogKey(), "DIC_REFUSED");
    Answer();
    EXPECT_FALSE(IsOpen<UIInventoryItemInfo>());

    Own({{gold, 1001}});
    ShowForSale(herb);
    // With 1001 gold the limit is already exceeded, so there is no room for the price of even one
    // herb.
    EXPECT_FALSE(Get<UIButton>("sellItemButton").Enabled());
    ShowForSale(relic); // an item with a price of 0
    // The free gold can't be divided by a price of 0, so the count has to come from another rule;
    // it must be 1 here, although the gold is over the limit.
    EXPECT_EQ(Get<UIInput>("countInput").Value(), "1");
}

TEST_F(InventoryWindowsTest, WaitsForTheCharacterMadeOfAnimaUpToATimeLimit)
{
    // `hero / 100` is 600'000'001, which is also the end of the anima's code.
    master.Set(&YondelDatabase::CharacterTable, {{hero, {.code = hero, .baseCharacterCode = hero / 100, .rarity = 3}}});
    master.Set(&YondelDatabase::LotteryAnimaConvRateTable, {{3, {.rarity = 3, .animaToCharacterCount = 50}}});
    const auto& releases = Watch<C2A_request_conv_anima_to_character>();
    // A character of rarity 3 costs 50 anima. With 49 nothing is asked; with 50 a confirmation
    // appears before the request is sent.
    Own({{anima, 49}});
    auto& window = Show<UIInventoryWindow>(TabType::Anima);
    window.ReleaseCharacter(anima);
    EXPECT_EQ(DialogText(), "");
    Own({{anima, 50}});
    window.ReleaseCharacter(anima);
    Answer(Button::YES);
    ASSERT_EQ(releases.size(), 1u);
    EXPECT_EQ(releases[0].animacode, anima);
    Receive(A2C_response_anima_to_character{.result = enum_result_state::error_less_item});
    EXPECT_EQ(DialogKey(), "DIC_ANIMA_RELEASE_ERROR_MESSAGE");
    Answer();

    Receive(A2C_response_anima_to_character{.code = hero});
    // 130 frames of 0.25 seconds are 32.5 seconds, longer than the window waits for the character
    // to arrive in the inventory.
    Frames(130, 0.25f);
    EXPECT_EQ(DialogKey(), "DIC_ERROR_COMMUNICATION");
    Answer();
    // A successful reply starts a new wait. It doesn't close the window by itself; the inventory
    // update that contains the character does.
    Receive(A2C_response_anima_to_character{.code = hero});
    EXPECT_TRUE(window.IsOpen());
    Receive(A2C_update_inventory{
        {.flag = ItemInventoryModel::Characters, .character = {.characters = {{.serial = 5, .code = hero}}}}});
    EXPECT_FALSE(window.IsOpen());
}

TEST_F(InventoryWindowsTest, UsesEachItemAccordingToItsEffect)
{
    const auto& uses = Watch<C2A_request_use_stackeditem>();
    const auto& tickets = Watch<C2A_request_use_ticket>();
    Own({{pack, 3}, {beastOrb, 1}});

    ShowForUse(pack);
    // The typed 9 is cut to the 3 packs that the player owns, which is below the limit of 10 per
    // use.
    TypeCount("useCountPicker", "9");
    Tap("OnClickOk");
    // The ticked box skips the confirmation next time, so for the second pack `OnClickOk` alone
    // sends the request.
    Tap("lotteryPackCheckBox");
    Tap("OnClickConfirmYes");
    ASSERT_EQ(tickets.size(), 1u);
    EXPECT_EQ(std::pair(tickets[0].itemcode, tickets[0].count), std::pair(pack, 3u));
    EXPECT_FALSE(IsOpen<UIConsumableItemDetail>()) << "the invisible window would catch the next back key";
    // No reply comes in this test, so the waiting state has to be ended by hand before the next
    // item is used.
    CommunicationWaiting::ForceClose();
    ShowForUse(pack);
    Tap("OnClickOk");
    EXPECT_EQ(tickets.size(), 2u);
    CommunicationWaiting::ForceClose();

    ShowForUse(beastOrb);
    Tap("OnClickOk");
    // The player owns no characters, so the orb has nothing to act on and no request is sent.
    EXPECT_EQ(DialogKey(), "DIC_INVENTORY_NO_TARGET_CHARACTER");
    Answer();
    Tap("OnClickCancel");

    // A listener that the opener adds is removed when the window closes.
    int ownUses = 0;
    for (const bool hasOwnUse : {true, false}) {
        ShowForUse(tonic);
        auto& window = *WindowManager::GetWindow<UIConsumableItemDetail>();
        // The opener's listener replaces the normal use: the first round raises `ownUses` and
        // sends nothing, the second sends the one request counted below.
        if (hasOwnUse) window.OnItemUse.Add(window, [&] { ++ownUses; });
        Tap("OnClickOk");
        Tap("OnClickConfirmYes");
        window.Close();
    }
    EXPECT_EQ(ownUses, 1);
    ASSERT_EQ(uses.size(), 1u);
    EXPECT_EQ(std::pair(uses[0].itemcode, uses[0].count), std::pair(tonic, 1u));
    EXPECT_TRUE(CommunicationWaiting::IsWaiting()) << "otherwise the player could use another item";
}

TEST_F(InventoryWindowsTest, ItemsAreRequestedFromTheGuildOnlyIfAllConditionsAreMet)
{
    // The fields left out keep their defaults: the herb has no level to reach, while the gem needs
    // level 1.
    master.Set(&YondelDatabase::GuildItemRequestTable,
        {{.stackedItemCode = herb, .maxRequest = 5}, {.stackedItemCode = gem, .unlockLevel = 1}});
    const auto obstacle = [](std::uint64_t code) {
        return GuildItemOrder::Obstacle(*ItemTableHelper::GetStackItem(code));
    };
    // Membership is checked before the level, so the gem's level isn't mentioned until the player
    // has a guild.
    EXPECT_EQ(obstacle(gem), "DIC_GUILD_ITEM_ORDER_NOT_JOIN_GUILD");
    GuildModel::Get().GuildInfo.emplace().GuildId = 1;
    EXPECT_EQ(obstacle(gem), "DIC_GUILD_ITEM_ORDER_NOT_ENOUGH_YONDEL_LEVEL");
    EXPECT_EQ(obstacle(herb), "");
    // Up to 5 herbs may be requested, but 19 of 20 places are taken, so there is room for 1.
    EXPECT_EQ(GuildItemOrder::GetCanRequestCount(*ItemTableHelper::GetStackItem(herb)), 1u);
    Own({{herb, 30}});
    EXPECT_EQ(obstacle(herb), "DIC_GUILD_ITEM_ORDER_INVENTORY_NO_SPACE");

    Show<UIAdvancedInventoryWindow>(TabType::Materials);
    Receive(A2C_guild_response_item{});
    Answer();
    Tap("requestItemButton");
    // The guild's reply has started the waiting time. It is reported first, although the warehouse
    // is still too full for a request.
    EXPECT_EQ(DialogKey(), "DIC_GUILD_ITEM_ORDER_NOW_COOLTIME");
}

TEST_F(InventoryWindowsTest, APurchaseUsesOneReplyOfTheShopAndOnlyIfItListsTheItem)
{
    master.Set(&YondelDatabase::ShopTabLineUpItemTable,
        {{4, {.shopItemCode = 4, .itemCode = herb, .priceCode = 99, .sellLimit = 1}}});
    // One purchase has been made and the limit is 1, so a purchase of the herb that reaches this
    // reply ends in the limit message.
    const shop_struct soldOut{{{.items = {{.shopitemcode = 4, .buy_count = 1}}}}};
    // The shop model has to listen before the first reply is received.
    ShopModel::Get().OnSetupReceiver();
    PointShopPurchase purchase;
    const Ref<SceneObject> owner = &scene.Create("owner");
    purchase.Follow(*owner, *owner, {});
    // Delivers a reply of the shop and returns the key of the dialog it caused, or an empty text.
    // The key is copied before the dialog is closed, and the frames let it disappear so that it
    // can't be mistaken for the next one.
    const auto told = [&] {
        Receive(A2C_response_open_shop{.lineup = soldOut});
        const std::string key = DialogKey();
        CommonDialogManager::ForceClose();
        Frames(20);
        return key;
    };
    purchase.BuyItem(gem, 1, 99);
    // The reply doesn't list the gem, so the purchase ends without a message.
    EXPECT_EQ(told(), "");
    purchase.BuyItem(herb, 1, 99);
    EXPECT_EQ(told(), "DIC_SHOP_BUY_ITEM_LIMIT_LABEL");
    // The previous reply has used up the purchase, so the same reply again has no effect.
    EXPECT_EQ(told(), "");
}

} // namespace

} // namespace yondel
