/*
 * Drives the forging, the merging of items and equipment and the recycling of monsters through
 * their windows, as a player would, and checks the texts shown, the requests sent and what is
 * owned afterwards. The test world answers the requests, and the fixture waits for its stock
 * before a test begins. Watch collects the requests of one type, including those that are refused,
 * so their indexes count both. Setting the wallet's refusal makes the world refuse, and a test
 * that expects a success afterwards has to set it back to 0.
 */
#include "characters/pickers/ui_character_list_window.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/ui_inventory_item_cell.h"
#include "items/inventory_windows/inventory_lists.h"
#include "items/inventory_windows/ui_inventory_window_base.h"
#include "items/libraries/ui_material_library_detail_window.h"
#include "items/smithing/forge/equip_smithing_model.h"
#include "items/smithing/forge/material_windows.h"
#include "items/smithing/forge/product_windows.h"
#include "items/smithing/forge/ui_equip_smithing_top_menu.h"
#include "items/smithing/recycling/ui_recycle_monster_window.h"
#include "items/smithing/synthesis/synthesis_model.h"
#include "items/smithing/synthesis/synthesis_result_choice.h"
#include "items/smithing/synthesis/ui_item_synthesis_window.h"
#include "items/spending/count_picker.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/items.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/equipment_world.h"
#include "testworld/items/playing_workshop.h"
#include "testworld/items/smithing_world.h"

#include "engine/ui/ui_input.h"

namespace yondel {

namespace {

using Sample = SampleSmithing;
using Index = WindowIndex;
constexpr std::uint64_t toveBase = 601'340'007;

// Holds the steps that several tests share. They rely on the half-second waits between opening a
// window and tapping in it.
class PlayingSmithing : public PlayingWorkshop {
protected:
    void SetUp() override
    {
        EnterField();
        // The amounts that the tests expect start from the stock of the small world, so nothing
        // may begin before the tin has arrived.
        ASSERT_TRUE(Until([] { return Owned(Sample::tin) != 0; }));
    }
    // Goes from the empty cell of the top menu through the character list to the crafting window,
    // and leaves that one open. The top menu has to be open or about to open.
    void ChooseTove()
    {
        ASSERT_TRUE(Opens(Index::EquipSmithingTopMenu));
        Wait(0.5f);
        stage->Tap(WindowManager::GetWindow<UIEquipSmithingTopMenu>()->GetEmptyCharacterCell()->object);
        ASSERT_TRUE(Opens(Index::CharacterListWindow));
        Wait(0.5f);
        stage->Tap(WindowManager::GetWindow<UICharacterListWindow>()->GetCharacterCell(toveBase)->object);
        ASSERT_TRUE(Opens(Index::EquipSmithingCraftWindow));
    }
    /// Taps the merge button of this item in the open inventory.
    void TapMergeOf(std::uint64_t code)
    {
        ASSERT_TRUE(Until(WindowManager::GetOpenedInventoryWindow, 5));
        // The cast to a reference throws if another kind of window is open, so nothing is tapped
        // in the wrong one.
        auto& inventory = dynamic_cast<UIInventoryWindowBase&>(*WindowManager::GetOpenedInventoryWindow());
        Wait(0.5f);
        // Puts the item at the head of the list, where it is visible.
        InventoryLists::TemporarilyPickupStackItemCode.Set(inventory, code);
        // The list is built anew here, with the item that was just set at its head. The setting is
        // given back only after a second, when the list has had time to appear.
        inventory.UpdateCurrentTabDisplay(true);
        Wait(1);
        InventoryLists::TemporarilyPickupStackItemCode.GiveBack();
        for (UIItemDataIcon* icon : inventory.object.Below<UIItemDataIcon>()) {
            // Cells without an item have no data. An icon of the right item that lies outside an
            // inventory cell doesn't end the search either, and if no cell is found the test fails
            // with the item's code.
            if (!icon->ItemData() || icon->ItemData()->Code != code) continue;
            if (auto* cell = icon->object.Above<UIInventoryItemCell>())
                return stage->Tap(*Utility::FindSceneObject(cell->object, "mergeItemButton"));
        }
        FAIL() << code;
    }
    // Finds the cell by serial rather than by code, so that two monsters of the same kind can be
    // told apart. Cells without a character are passed over.
    void TapMonster(std::uint32_t serial)
    {
        Wait(0.5f);
        stage->Tap(Seek<UICharacterCellRecycleMonster>([=](const auto& cell) {
            return cell.CharacterInfo() && cell.CharacterInfo()->Serial == serial;
        }).object);
    }
    void MakeFavourite(std::uint32_t serial)
    {
        // Changes a copy and stores it again, keeping the other flags. The serial must belong to
        // an owned character, because the result is used without a check.
        auto monster = *Wallet().Character(serial);
        monster.statusflag |= Bit(enum_character_status_flag::favorite);
        Wallet().Put(monster);
        Wait(0.5f);
    }
    static std::size_t Slots() { return UIEquipSmithingTopMenu::GetCurrentSmithingCellProducts().size(); }
};

// Follows one job from the choice of materials to the finished swords, with a refused start and a
// refused cancel on the way. Neither refusal may lose what the player has set up.
TEST_F(PlayingSmithing, TheSmithyForgesWithTheRecommendedMaterialsAndThePlayerCollectsTheResult)
{
    const auto& pushes = Watch<C2A_request_push_equipment_product_queue>();
    Use(Sample::smithy);
    ChooseTove();
    Tap("OnClickRecommended");
    Tap("OnClickIncrease");
    Look("smithing_craft");
    const auto labels = WindowManager::GetWindow(Index::EquipSmithingCraftWindow)->object.Below<UILabel>();
    EXPECT_EQ(std::ranges::count(labels, "88 to 187 points", &UILabel::Text), 1);
    EXPECT_EQ(stage->Text("currentMaterialPointLabel"), "187 points");
    EXPECT_EQ(stage->Text("rateLabel"), "10.0%");
    Tap("OnClickCreate");
    Look("smithing_top");
    // Two slots at a minute each: the world adds 60'000 milliseconds for a slot, 120'000 in all.
    EXPECT_EQ(stage->Text("timeLabel"), "02:00");
    stage->Tap(CellOf<UIEquipSmithingCharacterSelectCell>(Index::EquipSmithingTopMenu, 2).object);
    EXPECT_EQ(Read(), "This slot needs a better smithy.");

    Wallet().refusal = enum_result_state::error_less_item;
    Tap("OnClickStartSmithing");
    // The first Read gets past the question that follows the tap, so the next one finds the
    // message of the refusal.
    Read();
    EXPECT_NE(Read(), "");
    EXPECT_EQ(Slots(), 2u) << "a refusal keeps the slots";
    Wallet().refusal = 0;
    Tap("OnClickStartSmithing");
    Read();
    ASSERT_TRUE(Until([] { return !IsOpen(Index::EquipSmithingTopMenu); }, 5));
    // Another dialog may or may not appear once the menu has closed, so it is read only if there
    // is one.
    if (!Dialog().empty()) Read();
    // The refused push was sent too, so the accepted one is the second.
    ASSERT_EQ(pushes.size(), 2u);
    ASSERT_EQ(pushes[1].product_queue.size(), 2u);
    EXPECT_EQ(pushes[1].product_queue[0].characterbasecode, toveBase);
    // The first slot takes four of the five steel and both drake horns. That leaves one steel for
    // the second slot, which fills up with three tin and uses goat horns instead.
    EXPECT_EQ(CountsOf(pushes[1].product_queue[0].stackitems), (Counts{{Sample::steel, 4}, {Sample::drakeHorn, 2}}));
    EXPECT_EQ(CountsOf(pushes[1].product_queue[1].stackitems),
        (Counts{{Sample::steel, 1}, {Sample::tin, 3}, {Sample::goatHorn, 2}}));

    Wallet().refusal = enum_result_state::error_less_item;
    // Cancels through the model instead of a window. The job has to survive the refusal, because
    // the rest of the test speeds it up and collects it.
    EquipSmithingModel::SendEquipmentProductCancel();
    Wait(1);
    ASSERT_TRUE(EquipSmithingModel::Get().SmithingInProgressInfo) << "a refused cancel leaves the job";
    Wallet().refusal = 0;
    Touch(Sample::smithy);
    Tap("immediatelyCompleteButton");
    ASSERT_TRUE(Opens(Index::FastForwardMenu));
    Tap("payImmediatelyCompleteButton");
    Tap("btnOk");
    EXPECT_TRUE(Until([this] { return stage->Text("completionTimeLabel") == "00:00"; }, 5));
    stage->Back();
    Wait(1);
    Touch(Sample::smithy);
    stage->Tap(CellOf<UIEquipSmithingCompleteItemCell>(Index::EquipSmithingCompleteWindow, 0).object);
    Look("smithing_complete");
    EXPECT_EQ(stage->Text("equipmentNameLabel"), "River Sword");
    EXPECT_EQ(stage->Text("atkLabel"), "48");
    // The world makes one River Sword for a slot, so two of the five are new and three were there
    // before.
    EXPECT_EQ(Owned(SampleEquipment::riverSword), 5u);
    EXPECT_FALSE(EquipSmithingModel::Get().SmithingInProgressInfo);
}

// Fills the first slot by hand and the second through the filter, then takes materials away while
// the question before forging is open. The client has to notice this itself: no request goes out
// and the slots are emptied.
TEST_F(PlayingSmithing, MaterialsAreChosenByHandOrByRarityAndCheckedAgainBeforeForging)
{
    const auto& pushes = Watch<C2A_request_push_equipment_product_queue>();
    EquipSmithingModel::Get().OpenEquipSmithingWindowFromMaterialDetail(*ItemTableHelper::GetStackItem(Sample::tin));
    ASSERT_TRUE(Opens(Index::EquipSmithingFromMaterialCharacterListWindow));
    Look("smithing_by_material");
    Tap("OnClickCell");
    const auto openType = [&](std::size_t type) {
        stage->Tap(CellOf<UIEquipSmithingSelectMaterialTypeCell>(Index::EquipSmithingCraftWindow, type).object);
    };
    // Looks the cell up anew at each call, so it also works after the window was closed and opened
    // for another type. The return type keeps it a reference to the picker itself.
    const auto row = [&](std::size_t place) -> auto& {
        return CellOf<CountPicker>(Index::EquipSmithingSelectMaterialWindow, place);
    };
    openType(0);
    row(0).SetCount(1);
    row(1).SetCount(9);
    Look("smithing_materials");
    // Nine were asked for, but a slot takes four of this type and the first row already has one,
    // so three remain. The first test shows the same sum: four steel, or one steel and three tin.
    EXPECT_EQ(row(1).Count(), 3u);
    stage->Back();
    openType(1);
    row(1).SetCount(2);
    stage->Back();
    Tap("OnClickOpenProvidableEquipmentsList");
    ASSERT_TRUE(Opens(Index::ProvidableEquipmentsWindow));
    Look("smithing_providable");
    EXPECT_EQ(stage->Text("itemName1"), "Oak Ring");
    stage->Back();
    Tap("OnClickCreate");
    Wait(0.5f);
    // 88 is the lower end of the range that the first test reads in the crafting window.
    EXPECT_EQ(stage->Text("materialPointLabel"), "88 points");

    // The second slot offers only materials that the first one leaves, here limited to common ones by the filter.
    ChooseTove();
    Tap("OnClickRecommended");
    openType(0);
    ASSERT_TRUE(Opens(Index::EquipSmithingMaterialFilterWindow));
    Tap("OnClickRarityButton");
    Look("smithing_filter");
    Tap("OnClickOk");
    Tap("OnClickIncrease");
    Tap("OnClickCreate");
    // One slot made by hand and one through the filter. In the first test the tap on the increase
    // button made the second slot, but here it adds no third.
    ASSERT_EQ(Slots(), 2u);
    EXPECT_EQ(CountsOf(UIEquipSmithingTopMenu::GetCurrentSmithingCellProducts()[1].stackitems),
        (Counts{{Sample::tin, 4}, {Sample::drakeHorn, 2}}));

    Tap("OnClickStartSmithing");
    // The slots need seven tin together, three for the first and four for the second, so six are
    // one too few. The change comes after the tap on start, which makes the check at that tap out
    // of date.
    Wallet().Set(Sample::tin, 6);
    Wait(0.5f);
    Read();
    EXPECT_EQ(Read(), "Some of the materials are gone. Please choose anew.");
    EXPECT_TRUE(pushes.empty());
    EXPECT_EQ(Slots(), 0u);
    // Sends a request straight from the model, to check that no waiting sign stays when the server
    // is lost.
    EquipSmithingModel::Get().SendRequestEquipmentProduct({}, 0);
    ExpectNoWaitAfterLosingTheServer();
}

// Covers a synthesis from one material, one from two, and the ways it can fail: a refusal, too
// little gold, and a series of which only a part succeeds.
TEST_F(PlayingSmithing, ItemSynthesisTurnsMaterialsIntoAnotherItem)
{
    const auto& requests = Watch<C2A_request_recycleitem>();
    Use(Sample::mixingVat);
    Tap("TouchIcon");
    TapMergeOf(Sample::riverSand);
    ASSERT_TRUE(Opens(Index::ItemSynthesisWindow));
    Look("smithing_item_synthesis");
    // A glass bead takes five sand, so the 23 in stock are enough for four: 20 sand and 200 gold,
    // at 50 each. Three sand are left over.
    EXPECT_EQ(stage->Text("currentMaterialNumLabel"), "20");
    EXPECT_EQ(stage->Text("priceNum"), "200");
    auto& typed = *stage->Find("synthesisCount").FirstBelow<UIInput>();
    typed.SetSelected(true);
    // While the field is selected, even an empty text has to stay as typed. If it were corrected
    // at once, the player couldn't clear the old count, and the amount of material would jump.
    for (const char* text : {"", "4"}) {
        typed.SetValue(text);
        EXPECT_EQ(typed.Value(), text) << "the player replaces the count";
        EXPECT_EQ(stage->Text("currentMaterialNumLabel"), "20");
    }
    typed.SetSelected(false);
    Tap("OnClickConfirmButton");
    Read();
    ASSERT_TRUE(Opens(Index::ItemSynthesisResultDialog));
    Look("smithing_item_result");
    ASSERT_EQ(requests.size(), 1u);
    // Four syntheses travel as four recipes in one request, with five sand in each, not as one
    // recipe with twenty.
    ASSERT_EQ(requests[0].recipes.size(), 4u);
    EXPECT_EQ(requests[0].recipes[3].recipe_id, 5601u);
    EXPECT_EQ(CountsOf(requests[0].recipes[3].material_items), (Counts{{Sample::riverSand, 5}}));
    EXPECT_EQ(Owned(Sample::riverSand), 3u);
    EXPECT_EQ(Owned(Sample::glassBead), 4u);
    Tap("UIItemSynthesisResultDialog/OnClickCell");
    ASSERT_TRUE(Opens(Index::QuestRewardDetailWindow));
    stage->Back();
    ASSERT_TRUE(Until([] { return !IsOpen(Index::QuestRewardDetailWindow); }, 3));
    stage->Back();

    // A synthesis from two kinds of sand, the second chosen in the inventory.
    auto& times = *stage->Find("synthesisCount").Get<CountPicker>();
    times.SetCount(1);
    CellOf<UIItemSynthesisMaterialCell>(Index::ItemSynthesisWindow, 1).TouchIcon();
    EXPECT_TRUE(SynthesisModel::Get().IsInventorySynthesisMode);
    // The three river sand left from before are filled up with two dune sand to make five.
    TapMergeOf(Sample::duneSand);
    // The world refuses a merge before it takes anything, so the materials remain in the wallet.
    Wallet().refusal = enum_result_state::error_injustice_param;
    Tap("OnClickConfirmButton");
    Read();
    EXPECT_EQ(Read(), "These can't be merged.");
    EXPECT_EQ(CountsOf(requests.back().recipes.at(0).material_items),
        (Counts{{Sample::riverSand, 3}, {Sample::duneSand, 2}}));

    // Another synthesis needs gold, which the player has to get first. If only some syntheses succeed, their results
    // are shown before the refusal.
    const synthesis_result_struct great{enum_result_state::success_great, {}, {{Sample::glassBead, 2}}};
    // The world's own answers have neither a great success nor mixed results, so the test sends
    // these replies itself.
    world.area.Send(A2C_response_recycleitem{{great}});
    // One less than the 50 gold that a synthesis costs. The window for getting gold opens instead
    // of a request going out, so the count of requests stays at two.
    Wallet().Set(Purse::gold, 49);
    Tap("OnClickSuccessiveSynthesisButton");
    ASSERT_TRUE(Opens(Index::SellGoldItemWindow));
    EXPECT_EQ(requests.size(), 2u);
    WindowManager::Close(Index::SellGoldItemWindow);
    world.area.Send(A2C_response_recycleitem{{great, {enum_result_state::error_less_cost}}});
    ASSERT_TRUE(Opens(Index::ItemSynthesisResultDialog));
    // The refusal has to wait: no dialog may show while the results are open, and it appears once
    // they are closed.
    EXPECT_EQ(Dialog(), "");
    WindowManager::Close(Index::ItemSynthesisResultDialog);
    EXPECT_NE(Read(), "");
    EXPECT_FALSE(IsOpen(Index::ItemSynthesisWindow));
    EXPECT_FALSE(SynthesisModel::Get().IsInventorySynthesisMode);

    SynthesisModel::Get().OpenItemSynthesisWindowFromGenerate(
        *ItemInventoryModel::Get().FindStackItem(Sample::glassBead));
    ASSERT_TRUE(Opens(Index::ItemSynthesisWindow));
    EXPECT_EQ(stage->Text("currentMaterialNumLabel"), "5");
    SynthesisModel::Get().SendRequestItemSynthesis({{Sample::riverSand, 5}}, 5, 1);
    ExpectNoWaitAfterLosingTheServer();
}

// The first synthesis begins on a library page and is given up, the second begins at the vat.
// Going back from the second mustn't lead to the page where the first one began.
TEST_F(PlayingSmithing, ClosingTheSynthesisWindowDoesntOpenTheLibraryPageOfAnEarlierSynthesis)
{
    const LibraryData sand{.code = Sample::riverSand};
    WindowManager::CreateAndOpen<&UIMaterialLibraryDetailWindow::SetUp>(sand, false, true);
    ASSERT_TRUE(Opens(Index::MaterialLibraryDetailWindow));
    Tap("OnTapSynthesisItem");
    auto& cell = CellOf<UIItemSynthesisMaterialCell>(Index::ItemSynthesisWindow, 0);
    cell.TouchIcon(); // empties the cell
    // The cell is empty now, so this touch opens the inventory.
    cell.TouchIcon();
    ASSERT_TRUE(Until(WindowManager::GetOpenedInventoryWindow, 5));
    WindowManager::GetOpenedInventoryWindow()->Close(); // the player closes the inventory without choosing an item
    Use(Sample::mixingVat);
    ASSERT_TRUE(Opens(Index::ItemSynthesisWindow));
    Wait(0.5f);
    stage->Back();
    ASSERT_TRUE(Until([] { return !IsOpen(Index::ItemSynthesisWindow); }, 3));
    EXPECT_FALSE(IsOpen(Index::MaterialLibraryDetailWindow));
}

// Checks that a request holds what the confirmation showed, even if the wallet changes while it is
// open, and that the flag for choosing the first material follows the windows.
TEST_F(PlayingSmithing, EquipmentIsMergedExactlyAsTheConfirmationShowedIt)
{
    using Equipment = SampleEquipment;
    const auto& requests = Watch<C2A_request_recycle_equipment>();
    // A reference, so the checks below see the present value of the flag and not the one at this
    // point.
    const auto& isChoosingFirst = SynthesisModel::Get().IsFirstMaterialCellSelecting;
    Use(Sample::meltingPot);
    ASSERT_TRUE(Opens(Index::EquipmentSynthesisWindow));
    WindowManager::Close(Index::EquipmentSynthesisWindow);
    EXPECT_FALSE(isChoosingFirst) << "the next inventory would offer nothing but materials";
    WindowManager::Open(Index::EquipmentSynthesisWindow);
    Tap("TouchIcon");
    ASSERT_TRUE(Opens(Index::InventoryWindow));
    EXPECT_TRUE(isChoosingFirst);
    TapMergeOf(Equipment::tideRing);
    Tap("OnClickRecommendMaterial");
    EXPECT_FALSE(stage->Get<UIButton>("synthesisButton").Enabled()) << "no result is chosen";
    // The first cell sets the item for a success and the second the one for a failure. Both have
    // to be chosen, and the request below names them as the Storm Edge and the River Sword.
    for (const std::size_t outcome : {0u, 1u}) {
        stage->Tap(CellOf<UIEquipmentSynthesisSelectResultCell>(Index::EquipmentSynthesisWindow, outcome).object);
        ASSERT_TRUE(Opens(Index::CommonSynthesisSelectResultWindow));
        Look("smithing_choose_result");
        if (outcome == 0) Tap("subOffer/selectButton"); // has no effect, because the small world lacks this equipment
        Tap("mainOffer/selectButton");
    }
    Look("smithing_equipment_synthesis");

    Tap("OnClickStartSynthesis");
    // Losing the hammer while the confirmation is open has to close it, because it would show
    // something the player no longer has.
    Wallet().Set(Sample::hammer, 0);
    ASSERT_TRUE(Until([&] { return !stage->Shows("synthesisConfirmWindow"); }, 2));
    Wallet().refusal = enum_result_state::error_less_cost;
    Tap("OnClickStartSynthesis");
    // The opposite case: the confirmation was opened without a hammer, and the nine that arrive
    // now mustn't slip into the request. This is why its extra items are expected to be empty.
    Wallet().Set(Sample::hammer, 9);
    Look("smithing_equipment_confirm");
    Tap("OnClickConfirm");
    EXPECT_NE(Read(), "");
    EXPECT_FALSE(IsOpen(Index::EquipmentSynthesisResultDialog));
    Wallet().refusal = 0;
    Tap("OnClickStartSynthesis");
    Tap("OnClickConfirm");
    ASSERT_TRUE(Opens(Index::EquipmentSynthesisResultDialog));
    Look("smithing_equipment_result");
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].success_itemcode, Equipment::stormEdge);
    EXPECT_EQ(requests[0].failed_itemcode, Equipment::riverSword);
    EXPECT_EQ(CountsOf(requests[0].equipment_items), (Counts{{Equipment::tideRing, 2}, {Equipment::riverSword, 1}}));
    EXPECT_TRUE(requests[0].extra_items.empty());
    // The refused merge gave nothing and the accepted one gave a single item, so two of the three
    // were there before.
    EXPECT_EQ(Owned(Equipment::stormEdge), 3u);
}

TEST_F(PlayingSmithing, ChosenMaterialsStayWhenThePlayerGetsAnotherItem)
{
    using Equipment = SampleEquipment;
    Use(Sample::meltingPot);
    ASSERT_TRUE(Opens(Index::EquipmentSynthesisWindow));
    Tap("TouchIcon");
    ASSERT_TRUE(Opens(Index::InventoryWindow));
    TapMergeOf(Equipment::tideRing);
    ASSERT_TRUE(Opens(Index::EquipmentSynthesisWindow));
    Wait(1);
    const std::string chosen = stage->Text("currentMaterialNumLabel");
    // Gold is no material of this merge, but getting it changes the wallet all the same. The label
    // is compared with the text read before, so the test doesn't depend on a certain amount.
    Wallet().Give(Purse::gold, 5);
    Wait(1);
    EXPECT_EQ(stage->Text("currentMaterialNumLabel"), chosen);
}

// The price stands for the choice of the imp: if it is the same at the end, the refused filter
// hasn't undone the choice.
TEST_F(PlayingSmithing, AFilterThatNoMonsterFitsIsRefusedAndLeavesTheRecyclingOpen)
{
    Use(Sample::spiritGate);
    ASSERT_TRUE(Opens(Index::RecycleMonsterWindow));
    TapMonster(imp);
    const std::string price = stage->Text("priceCountLabel");
    Tap("OnClickOpenFilterWindow");
    ASSERT_TRUE(Opens(Index::CharacterSortFilterWindow));
    Wait(0.5f);
    Tap("raceButtons/maskButtons1"); // humans
    Tap("OnClickOk");
    EXPECT_EQ(Read(), "No hero fits this filter.");
    // A second tap on the same button takes the mask off again, so the next confirmation is
    // accepted.
    Tap("raceButtons/maskButtons1");
    Tap("OnClickOk");
    Wait(1);
    EXPECT_TRUE(WindowManager::IsActiveWindow(Index::RecycleMonsterWindow));
    EXPECT_EQ(stage->Text("priceCountLabel"), price);
}

// Tries to choose a favourite in two ways, recycles two imps, and then makes a monster a favourite
// while the questions are already open.
TEST_F(PlayingSmithing, MonstersAreRecycledOneByOneButNeverAFavourite)
{
    const auto& requests = Watch<C2A_request_recyclemonster>();
    MakeFavourite(puddle);
    Use(Sample::spiritGate);
    ASSERT_TRUE(Opens(Index::RecycleMonsterWindow));
    // Sets the favourite directly as well, since tapping its cell is not the only way to choose
    // it. The price and the requests below show that neither way worked.
    WindowManager::GetWindow<UIRecycleMonsterWindow>()->SetActiveCharacter(puddle);
    for (const std::uint32_t serial : {puddle, secondImp, imp}) TapMonster(serial);
    Look("smithing_recycle");
    EXPECT_EQ(stage->Text("priceCountLabel"), "200");
    const auto confirm = [&] {
        Tap("OnClickConfirm");
        Read();
        Read();
    };
    confirm();
    ASSERT_TRUE(Opens(Index::RecycleMonsterDirectionResultWindow));
    Wait(1);
    Look("smithing_recycle_walk");
    Tap("OnClickScreen");
    Tap("messageObject");
    ASSERT_TRUE(Opens(Index::RecycleResultDialog));
    // One request for a monster, in the order of the taps, and none for the favourite.
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].characterserial, secondImp);
    EXPECT_EQ(requests[1].characterserial, imp);
    stage->Back();

    Wallet().refusal = enum_result_state::error_less_cost;
    // The refused monster is still owned, and it is tapped again below for the second attempt.
    TapMonster(ember);
    confirm();
    EXPECT_EQ(Read(), "You haven't enough gold.");
    TapMonster(ember);
    Tap("OnClickConfirm");
    // The monster becomes a favourite after the tap on confirm, so the check has to be made again
    // before sending. The refusal is still set but would bring the message about gold, so the
    // other text and the unchanged three requests show that the client stopped by itself.
    MakeFavourite(ember);
    Read();
    Read();
    EXPECT_EQ(Read(), "This monster can't be recycled.");
    EXPECT_EQ(requests.size(), 3u);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

} // namespace

} // namespace yondel
