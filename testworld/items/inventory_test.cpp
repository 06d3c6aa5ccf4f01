/*
 * Exercises the inventory through its windows: sorting, filtering, selling, using items, boosts,
 * the gold limit, both display modes and the item icons. The fixture opens tabs, finds cells by
 * item code and fills in input fields, while the world answers as the server. Amounts that a test
 * depends on are set in the purse before the player enters the field. The tests compare shown
 * texts and cell contents with the client's inventory and with watched requests.
 */
#include "boot/show_inventory.h"
#include "core/game_time.h"
#include "core/settings/game_config.h"
#include "items/boosts/stack_item_manager.h"
#include "items/boosts/ui_show_using_item_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/icons/ui_item_data_icon_settings.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/cells/ui_inventory_cell_base.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/inventory_tabs.h"
#include "items/inventory_windows/ui_inventory_window.h"
#include "items/spending/ui_sell_gold_item_window.h"
#include "net/messages.h"
#include "player/surroundings.h"
#include "protocol/items.h"
#include "protocol/quests.h"
#include "protocol/session.h"
#include "resources/resource_store.h"
#include "testworld/items/purse.h"
#include "testworld/playing.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include "engine/text.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using TabType = InventoryTabs::InventoryTabType;

constexpr std::uint64_t azureLeaf = 2'000'540'013, tonic = 8'000'540'001, moneyBoost = 8'000'540'002,
                        pennies = 8'000'540'101;

class PlayingInventory : public Playing {
protected:
    // Opens a tab directly, without the menu. A failed assertion here leaves only this method, so
    // the calling test goes on.
    void OpenInventory(TabType tab)
    {
        ShowInventory({.category = InventoryTabs::CategoryOf(tab), .type = tab});
        ASSERT_TRUE(Until([&] { return stage->Shows("inventoryCountLabel"); }));
        Wait(0.3f);
    }
    static UIInventoryItemCell& CellOf(std::uint64_t code)
    {
        // Needs the inventory window to be open with this item in its current tab.
        return *Ref(WindowManager::GetWindow<UIInventoryWindow>()->GetItemCell(code, false));
    }
    /// The names of the items whose cells are shown.
    std::vector<std::string_view> Shown()
    {
        // The views do not own their text, so they may be kept only as long as the items' data
        // exists.
        std::vector<std::string_view> names;
        for (const auto* cell : stage->Find("tableView").Below<UIInventoryCellBase>())
            names.push_back(cell->Item().Data().Name);
        return names;
    }
    UIScrollView& List() { return stage->Get<UIScrollView>("itemsScroll"); }
    void Type(const std::string& holder, const std::string& text)
    {
        ASSERT_TRUE(Until([&] { return stage->Shows(holder); }));
        UIInput& input = *stage->Find(holder).FirstBelow<UIInput>();
        input.SetValue(text);
        // Setting the value alone does not finish the entry; submitting does, as the enter key
        // would.
        input.Submit();
    }
};

TEST_F(PlayingInventory, ThePlayerSortsFiltersSellsAndUsesItems)
{
    world.Piece<Purse>().Set(Purse::gold, 50'000);
    EnterField();
    Tap("OnClickGameMenu");
    Tap("OnClickInventory");
    Tap("materialsTab");
    Picture("inventory");
    Tap("sortButton");
    Picture("inventory_sort");
    Tap("PopupList/Most stars");
    EXPECT_EQ(Shown().front(), "Sunlit Leaf");

    // The list is scrolled down first, so that the filter has to shorten a list whose position may
    // no longer exist.
    List().SetDragAmount(0, 0.6f);
    Tap("OnClickOpenFilterWindow");
    Tap("rarityButtons/maskButtons3");
    Picture("inventory_filter");
    // Leaving with the back key brings up a question, and YES applies the chosen filter, as the
    // next check shows.
    stage->Back();
    Tap("YES");
    EXPECT_TRUE(Until([&] { return Shown().front() == "Azure Leaf"; }));
    for (const auto* cell : stage->Find("tableView").Below<UIInventoryCellBase>())
        EXPECT_EQ(cell->Item().Data().Rarity, 3) << cell->Item().Data().Name;

    // Without the filter, the leaf is in the middle of a list that has been scrolled.
    Tap("OnClickOpenFilterWindow");
    Tap("OnClickReset");
    Tap("OnClickOK");
    const auto isLeafInTheMiddle = [&] {
        const auto names = Shown();
        const auto leaf = std::ranges::find(names, "Azure Leaf");
        // At least two cells have to follow the leaf: among five names, index 2 gives 5 - 2 = 3
        // and passes, while index 3 gives 2 and fails.
        return leaf != names.end() && names.end() - leaf > 2;
    };
    // Scrolls on by 2% at a time, with a pause for the cells to be refilled, until the leaf is
    // well inside the view.
    for (float amount = 0.05f; amount < 1 && !isLeafInTheMiddle(); amount += 0.02f) {
        List().SetDragAmount(0, amount);
        Wait(0.1f);
    }
    Wait(0.3f);
    // Compared again after the sale, to show that selling part of a stack neither scrolls nor
    // reorders the list.
    const auto before = Shown();
    const auto& sales = Watch<C2A_request_sellitem>();
    stage->Tap(CellOf(azureLeaf).GetSellItemButton()->object);
    Type("countPicker", "3");
    Picture("inventory_sell");
    Tap("OnClickSell");
    Tap("OnClickOk");
    // Three leaves at 90 gold each add 270 to the 50,000 set at the start.
    EXPECT_TRUE(Until([&] { return stage->Text("goldInfo/stackItemCountLabel") == "50270"; }));
    ASSERT_EQ(sales.size(), 1u);
    EXPECT_EQ(sales[0].state, 0u);
    // The sale took 3 of 23 leaves.
    EXPECT_EQ(CellOf(azureLeaf).Item().Count(), 20u);
    EXPECT_EQ(Shown(), before);

    Tap("othersTab");
    stage->Tap(CellOf(tonic).GetUseItemButton()->object);
    Wait(0.3f);
    Picture("inventory_use");
    // A boost that comes from another item.
    world.area.Send(
        A2C_notify_update_boost{{{.expired_at = GameTime::Now().time + 60'000, .from_item_code = moneyBoost}}});
    // Gives the client time to handle the other item's boost, which must not be mistaken for the
    // result of the tonic.
    Wait(0.3f);
    EXPECT_FALSE(stage->Shows("resultDialog/message")) << "the player has used nothing yet";
    Tap("OnClickOk");
    Tap("OnClickConfirmYes");
    ASSERT_TRUE(Until([&] { return stage->Shows("resultDialog/message"); }));
    EXPECT_EQ(stage->Text("resultDialog/message"), "More experience from battles for 30 minutes.");
    Picture("inventory_used");
    Tap("resultDialog/closeButton");
    EXPECT_EQ(CellOf(tonic).Item().Count(), 2u);

    WindowManager::CreateAndOpen<&UIShowUsingItemWindow::Setup>();
    ASSERT_TRUE(Until([&] { return stage->Shows("remainingTime"); }));
    // The boost lasts 30 minutes, so the text reaches this value five seconds after the use; six
    // seconds of waiting cover that.
    EXPECT_TRUE(Until([&] { return stage->Text("remainingTime") == "29:55 left"; }, 6));
    Picture("inventory_effects");
    // Thirty times 60,000 milliseconds pass at once, which outlasts the tonic's boost and the
    // one-minute boost from the other item.
    clock.Pass(TimeSpan{30 * 60'000});
    EXPECT_TRUE(Until([] { return StackItemManager::GetInstance()->GetAvailableBoostItemEffectState().empty(); }, 5));
}

TEST_F(PlayingInventory, ABoostThatBeginsWhileAnAreaLoadsStaysActive)
{
    EnterField();
    Sender().Send(C2A_request_initialize_data{}); // the server sends the area again
    // The boost has to arrive while the loading screen is up, so the test waits for the screen
    // before sending it.
    ASSERT_TRUE(Until(&Surroundings::IsLoadingScreenShown, 10));
    world.area.Send(
        A2C_notify_update_boost{{{.expired_at = GameTime::Now().time + 600'000, .from_item_code = moneyBoost}}});
    ASSERT_TRUE(EntersAgain());
    // Exactly one: the boost was neither dropped by the area's loading nor counted twice. Its ten
    // minutes are long enough to outlast the loading.
    EXPECT_EQ(StackItemManager::GetInstance()->GetAvailableBoostItemEffectState().size(), 1u);
}

TEST_F(PlayingInventory, TheBackKeyClosesTheInventoryAfterTheServerRefusedTheUseOfAnItem)
{
    EnterField();
    Tap("OnClickGameMenu");
    Tap("OnClickInventory");
    Tap("othersTab");
    Wait(0.3f);
    // The test sends the refusal itself, so the world must not answer the same request with a
    // success.
    world.Ignore<C2A_request_use_stackeditem>();
    stage->Tap(CellOf(tonic).GetUseItemButton()->object);
    Tap("OnClickOk");
    Tap("OnClickConfirmYes");
    world.area.Send(A2C_response_use_stackeditem{.result = enum_result_state::error_invalid});
    // Any message will do, as the wording is not what is tested.
    EXPECT_NE(Read(), "");
    Wait(3);
    // A single press has to be enough. If the refused use left a window or a wait behind, it would
    // catch the key and the inventory would stay.
    stage->Back();
    EXPECT_TRUE(Until([this] { return !stage->Shows("inventoryCountLabel"); }, 2));
}

TEST_F(PlayingInventory, ASaleWarnsOfTheGoldThatWouldExceedTheLimit)
{
    // With a limit of 999 and 900 gold in hand, one penny worth 100 would give 1000, which is 1
    // too much.
    world.PublishContent("DEFAULT_LIMIT_GOLD", "999");
    world.Piece<Purse>().Set(Purse::gold, 900);
    EnterField();
    UISellGoldItemWindow::OpenSellGoldItemWindow(100);
    Type("countPicker", "1");
    Picture("gold_sale");
    Tap("OnClickSell");
    ASSERT_TRUE(Until([&] { return stage->Shows("goldOverflowCountLabel"); }));
    EXPECT_EQ(stage->Text("goldOverflowCountLabel"), "1");
    // The loss has to be accepted with the box before the sale can be confirmed.
    Tap("checkBoxToggle");
    Tap("OnClickOk");
    // The gold stops at the limit, so the player gains 99 and not 100. Waiting for the sale window
    // to close as well makes sure that the sale is complete.
    EXPECT_TRUE(
        Until([&] { return ItemInventoryModel::Get().GetGoldAmount() == 999 && !stage->Shows("sellGoldLabel"); }));
    // The penny is used up in full, although part of its worth was lost: 29 of 30 remain.
    EXPECT_EQ(ItemInventoryModel::Get().GetPossessionCount(pennies), 29u);
}

TEST_F(PlayingInventory, BothInventoryWindowsListEveryKindOfItem)
{
    EnterField();
    for (const bool isAdvanced : {false, true}) {
        Config::GetGameConfig().IsShowInventoryAdvancedMode = isAdvanced;
        for (const TabType tab : {TabType::Equipment, TabType::Accessory, TabType::Materials, TabType::Rune,
                 TabType::Evolution, TabType::Anima, TabType::Others, TabType::YondelParts}) {
            OpenInventory(tab);
            EXPECT_FALSE(Shown().empty()) << static_cast<int>(tab);
            // The mode and the tab's number keep the 16 pictures apart, as in inventory_list_0 or
            // inventory_grid_0, depending on the tab's value.
            Picture(Format("inventory_{0}_{1}", isAdvanced ? "grid" : "list", static_cast<int>(tab)));
            stage->Back();
            // The old window must be gone before the next round, or OpenInventory would find its
            // count label and go on too early.
            EXPECT_TRUE(Until([&] { return !stage->Shows("inventoryCountLabel"); }, 3)) << static_cast<int>(tab);
        }
    }
}

TEST_F(PlayingInventory, AnItemIconHasAPictureForEveryKindOfItem)
{
    EnterField();
    // Has to be switched before the icons are made, because the test is about their real pictures.
    ResourceStore::Instance().showsPlainPictures = false;
    SceneObject& sheet = stage->Make(R"({ "layer": 5, "components": [ { "type": "UIPanel", "depth": 900 } ] })");
    int place = 0;
    // Makes an icon in the next free place and returns it, so that the caller can add a mark to
    // it.
    const auto add = [&](std::uint64_t code, const ItemIconDetails& details = {}) -> UIItemDataIcon& {
        SceneObject& holder = stage->Make(R"({ "layer": 5, "components": [
            { "type": "UIWidget", "width": 128, "height": 128 }, { "type": "UIItemDataIcon" } ] })",
            &sheet.transform);
        // Thirteen columns centred on zero, with rows going down. The icons are 128 wide and 140
        // apart: place 0 lies at (-840, 420), place 12 at (840, 420) and place 13 at (-840, 280).
        holder.transform.SetLocalPosition({140.f * float(place % 13 - 6), 140.f * float(3 - place / 13), 0});
        ++place;
        holder.Get<UIItemDataIcon>()->Show(code, details);
        return *holder.Get<UIItemDataIcon>();
    };
    // Each of the four series has six consecutive codes, one for each rarity from 0 to 5, which
    // makes 24 icons.
    for (const std::uint64_t first : {2'000'540'011u, 2'000'540'021u, 2'000'540'041u, 3'000'540'001u})
        for (std::uint64_t rarity = 0; rarity < 6; ++rarity) add(first + rarity);
    for (const std::uint64_t code :
        std::initializer_list<std::uint64_t>{1'000'540'001, 1'000'540'003, 5'000'540'003, pennies, 10'000'000'000,
            11'000'000'000, 13'000'000'000, 16'000'540'001, 21'000'540'001, 60'154'000'103, 62'601'540'001})
        add(code);
    // Each mark goes on an icon of its own, so that none can cover another in the picture.
    for (const auto mark : {&UIItemDataIcon::ShowLockIcon, &UIItemDataIcon::ShowLeaderIcon,
             &UIItemDataIcon::ShowTeamIcon, &UIItemDataIcon::ShowEquipmentIcon,
             &UIItemDataIcon::ShowManuallySelectFrame, &UIItemDataIcon::ShowWarningObject})
        (add(tonic).*mark)(true);
    for (const int arrow : {1, -1}) add(tonic).SetArrowState(arrow);
    add(tonic).SetSelectNumber(2);
    add(tonic, {.level = 12});
    add(tonic, {.level = 50, .isMaxLevel = true});
    add(tonic, {.possessionCount = 0});
    add(tonic, {.receiveCount = 25});
    add(tonic, {.isAcquirable = true});
    Wait(1);
    Picture("icons");
    // Asks every icon on the sheet, so a single picture that has not finished loading after the
    // wait fails the test.
    for (const auto* icon : sheet.Below<UIItemDataIcon>()) EXPECT_FALSE(Ref(icon->Setting())->Icon()->IsLoading());
}

} // namespace

} // namespace yondel
