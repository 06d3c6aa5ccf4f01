/*
 * Plays the accessory windows as a player would: a ring is put on, enhanced, composed and merged.
 * Taps find a widget mostly by the name of its click handler; the checks then look at the requests
 * that Watch recorded and at what the windows and the client's inventory show. The tests share the
 * server's purse with the code that answers the requests, so a refusal set through Wallet() before
 * a tap changes the following answers until it is set back to 0. Messages are taken one at a time
 * with Read(), in the order in which they appear.
 */
#include "boot/show_inventory.h"
#include "characters/menu/character_window.h"
#include "core/settings/game_config.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_confirm_window.h"
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"
#include "items/anima_accessories/accessories/ui_accessory_list.h"
#include "items/anima_accessories/accessories/ui_accessory_select_list_window.h"
#include "items/anima_accessories/accessories/ui_accessory_synthesis_window.h"
#include "items/filters/sort_buttons.h"
#include "protocol/items.h"
#include "testworld/characters/characters_world.h"
#include "testworld/items/anima_accessories_world.h"
#include "testworld/items/playing_workshop.h"

namespace yondel {

namespace {

using Sample = SampleAnima;
using Index = WindowIndex;

// Each test starts in the field with the sample rings already known to the client, so a slot id
// from SampleAnima can be used at once.
class PlayingAccessory : public PlayingWorkshop {
protected:
    void SetUp() override
    {
        EnterField();
        // The rings reach the client some time after the field is entered. A failed ASSERT in
        // SetUp keeps the body of the test from running, so no test works on an empty inventory.
        ASSERT_TRUE(Until([] { return bool(Ring(Sample::emberRing)); }));
    }
    // Looks the slot up anew on each call, so after a change it gives the present state; the
    // result converts to false while the client has no such ring.
    static Shared<AccessoryInventoryInfo> Ring(std::uint32_t slotId)
    {
        return ItemInventoryModel::Get().AccessoryInventoryDic().Find(slotId);
    }
    void OpenInventory()
    {
        // Set before the inventory is opened, because the tests look for their tiles in
        // AdvancedInventoryWindow.
        Config::GetGameConfig().IsShowInventoryAdvancedMode = true;
        ShowInventory({InventoryTabs::InventoryWindowCategory::Others, InventoryTabs::InventoryTabType::Accessory});
    }
    /// The cell of this slot id; none when the window doesn't list it.
    SceneObject* Tile(Index window, std::uint32_t slotId)
    {
        Opens(window);
        // An open window may not have its cells yet, so the list gets a moment to fill before it
        // is searched.
        Wait(0.3f);
        // Cells without an item are passed over. For an accessory the Serial of the item is its
        // inventory slot id.
        for (auto* cell : WindowManager::GetWindow(window)->object.Below<UIAdvancedInventoryItemCell>())
            if (cell->Item() && cell->Item()->Serial == slotId) return &cell->object;
        return nullptr;
    }
    // Only for rings that the window lists, since Tile returns null for the others. To check that
    // a ring is absent, call Tile itself.
    void TapRing(Index window, std::uint32_t slotId) { stage->Tap(*Ref(Tile(window, slotId))); }
};

// Goes from a successful change to a refused removal and ends with a request that gets no answer.
// The order counts: the removal needs the ring that was put on before.
TEST_F(PlayingAccessory, AHeroPutsOnARingAndARefusedRemovalIsReported)
{
    const auto& requests = Watch<C2A_request_accessory_equipment>();
    const auto hero = ItemInventoryModel::Get().GetCharacterFromSerial(tove);
    Tap("OnClickGameMenu");
    Tap("OnClickCharacter");
    Tap("OnClickCellEquipment");
    ASSERT_TRUE(Until([] { return CharacterWindow::Active(); }));
    Wait(0.5f);
    CharacterWindow::Active()->ChangeSelectCharacter(hero->BaseCharacterCode());
    ASSERT_TRUE(Until([&] { return stage->Shows("OnChangeButtonClicked"); }, 5));
    stage->Drag("standardList", {0, 700});
    // Marks the cell with index 1, which holds the Ember Ring, but doesn't confirm it: nothing is
    // sent until OnClickEquipButton is tapped.
    const auto choose = [&] {
        Tap("OnChangeButtonClicked");
        stage->Tap(CellOf<UIAccessorySelectListCell>(Index::AccessorySelectListWindow, 1).object);
    };
    choose();
    Look("accessories_select");
    // The filter is confirmed without any change, and even that drops the mark set by choose().
    // The cell therefore has to be tapped again before the ring can be put on.
    Tap("OnFilterButtonClicked");
    ASSERT_TRUE(Opens(Index::AccessoryFilterWindow));
    Look("accessories_filter");
    Tap("OnOKButtonClicked");
    Tap("OnClickEquipButton");
    EXPECT_TRUE(requests.empty()) << "a list that is made anew has no choice";
    stage->Tap(CellOf<UIAccessorySelectListCell>(Index::AccessorySelectListWindow, 1).object);
    Tap("OnClickEquipButton");
    // Waits for the worn ring and for the end of the communication, as the next taps need a window
    // that is no longer waiting. The hero is the client's own object, so the change shows up in it
    // without another lookup.
    ASSERT_TRUE(Until([&] { return hero->Accessories[0] && !CommunicationWaiting::IsWaiting(); }, 5));
    Look("accessories_worn");
    EXPECT_EQ(stage->Text("accessoryList/infoView/nameLabel"), "Ember Ring");
    // Places count from 1 in the request and from 0 in hero->Accessories: place 1 is
    // Accessories[0].
    EXPECT_EQ(requests.at(0).equipslotid, 1u);
    EXPECT_EQ(requests.at(0).accessoryinventoryslotid, Sample::emberRing);
    Tap("OnAbilityLimitConfirmationClicked");
    ASSERT_TRUE(Opens(Index::AccessoryAbilityLimitConfirmationWindow));
    Look("accessories_limits");
    // The 8 is the value of the first ability that the sample stock gives the Ember Ring.
    EXPECT_EQ(stage->Text("ratioLabel"), "8 / 15");
    stage->Back();

    Wallet().refusal = enum_result_state::error_accessory_less_cost;
    Tap("OnChangeButtonClicked");
    Tap("OnReleaseButtonClicked");
    EXPECT_EQ(Read(), "The accessory could not be changed.");
    // Taking a ring off is the same request as putting one on, with slot id 0 in place of a ring.
    // It is the second one recorded, hence index 1.
    EXPECT_EQ(requests.at(1).accessoryinventoryslotid, 0u);
    // From here the request stays unanswered, so the client is still waiting when the server is
    // lost.
    world.Ignore<C2A_request_accessory_equipment>();
    choose();
    Tap("OnClickEquipButton");
    ExpectNoWaitAfterLosingTheServer();
}

// One ring goes through all the steps, so the later numbers depend on the earlier ones: the
// favourite set halfway changes what is sent for the enhancement.
TEST_F(PlayingAccessory, EnhancingARingUsesNoFavouritesAndComposingKeepsTheChosenAbilities)
{
    const auto& enhancements = Watch<C2A_request_accessory_enhancement>();
    const auto& compositions = Watch<C2A_request_accessory_composite>();
    OpenInventory();
    TapRing(Index::AdvancedInventoryWindow, Sample::emberRing);
    Look("accessories_detail");
    Wallet().refusal = enum_result_state::error_accessory_unkown;
    Tap("OnClickFavorite");
    EXPECT_NE(Read(), "");
    EXPECT_FALSE(Ring(Sample::emberRing)->favorite);
    // Without this the enhancement and the composition below would be refused as well.
    Wallet().refusal = 0;

    Tap("OnClickEnhanceItem");
    // The keepsake is a favourite from the start, and the Ember Ring is the one being enhanced:
    // neither may be offered as material.
    EXPECT_FALSE(Tile(Index::AccessoryEnhanceWindow, Sample::keepsake));
    EXPECT_FALSE(Tile(Index::AccessoryEnhanceWindow, Sample::emberRing));
    // The order of the taps matters, because the request lists the materials in the same order.
    for (const auto ring : {Sample::secondMossRing, Sample::shellRing, Sample::mossRing})
        TapRing(Index::AccessoryEnhanceWindow, ring);
    Look("accessories_enhance");
    // The shell ring is already chosen when it becomes a favourite in this dialog, which has to
    // take it out of the choice again.
    UIAccessoryDetailDialog::Create(Ring(Sample::shellRing), false);
    ASSERT_TRUE(Opens(Index::AccessoryDetailWindow));
    Tap("OnClickFavorite");
    ASSERT_TRUE(Until([] { return Ring(Sample::shellRing)->favorite; }, 5));
    Look("accessories_dialog");
    stage->Back();
    // The changed ring now reaches the client before the reply does, and the result window must
    // still show the gain.
    Wallet().updatesBeforeAnswer = true;
    Tap("OnSubmitButtonClicked");
    ASSERT_TRUE(Opens(Index::AccessoryEnhanceResultWindow));
    Look("accessories_enhanced");
    EXPECT_EQ(enhancements.at(0).elementinventoryslotids,
        (std::vector<std::uint32_t>{Sample::secondMossRing, Sample::mossRing}));
    EXPECT_EQ(stage->Text("unlockAbilitiesLabel"), "Vigour has been unlocked.");
    // Two moss rings were used up. They have the same item code and so the same enhanceExp: 2 x
    // 120 = 240.
    EXPECT_EQ(stage->Text("addExpLabel"), "240");
    stage->Back();

    TapRing(Index::AdvancedInventoryWindow, Sample::emberRing);
    Tap("OnClickComposeItem");
    TapRing(Index::AccessoryCompositionWindow, Sample::secondEmberRing);
    Look("accessories_compose");
    EXPECT_TRUE(stage->Shows("overLimitWarningSymbol"));
    Tap("OnSubmitButtonClicked");
    Tap("OnClickUseKeepItemButton");
    Tap("OnClickSelect");
    // The cells run through the abilities of both rings, the base first. The Ember Ring has three
    // (0 to 2), so cell 3 is the first ability of the second Ember Ring.
    const auto keep = [&](std::size_t ability) {
        stage->Tap(CellOf<UIAccessoryKeepAbilityCell>(Index::AccessoryCompositionWindow, ability).object);
    };
    // Two abilities have to be kept here, so submitting with one gives a message and sends
    // nothing.
    keep(3);
    Tap("OnClickSubmit");
    EXPECT_EQ(Read(), "Choose all abilities that are to be kept.");
    keep(2);
    keep(0); // one ability too many
    Look("accessories_keep");
    Tap("OnClickSubmit");
    Tap("OnClickOkButton");
    Look("accessories_warning");
    EXPECT_TRUE(compositions.empty()) << "for a precious accessory the player has to tick the box";
    Tap("checkBox");
    Tap("OnClickOkButton");
    ASSERT_TRUE(Opens(Index::AccessoryCompositionResultWindow));
    Look("accessories_composed");
    // The abilities are sent in the order of the taps: cell 3, then cell 2. The third tap, on cell
    // 0, left no trace, so there are two entries.
    const auto& sent = compositions.at(0);
    EXPECT_EQ(sent.keep_ability_useitemcode, Sample::keepingOil);
    ASSERT_EQ(sent.keep_ability.size(), 2u);
    EXPECT_EQ(sent.keep_ability[0].keep_inventryslotid, Sample::secondEmberRing);
    EXPECT_EQ(sent.keep_ability[1].keep_abilityindex, 2u);
    // The first kept ability takes the first place of the ring: the might of 9 from the second
    // Ember Ring replaces the 8.
    EXPECT_EQ(Ring(Sample::emberRing)->Abilities[0].EffectValue, 9);
}

// The client gets no reply to either request, only an inventory update in which the ring has more
// experience, and has to open the result window all the same.
TEST_F(PlayingAccessory, AnInventoryUpdateWithoutAReplyCountsAsASuccessfulEnhancement)
{
    // Serves both kinds of request, as each names its ring in baseinventoryslotid. The ring is
    // copied, changed and put back, and Update then sends the new state to the client.
    const auto improve = [this](const auto& request) {
        const auto& rings = Wallet().Owned().accessory.accessories;
        auto ring = *std::ranges::find(rings, request.baseinventoryslotid, &accessory_item_struct::inventoryslotid);
        ring.experience += 50;
        Wallet().Put(ring);
        Wallet().Update();
    };
    // With the usual answers ignored, improve is all that happens on the server.
    world.Ignore<C2A_request_accessory_enhancement>();
    world.Ignore<C2A_request_accessory_composite>();
    world.area.On<C2A_request_accessory_enhancement>(improve);
    world.area.On<C2A_request_accessory_composite>(improve);
    OpenInventory();
    TapRing(Index::AdvancedInventoryWindow, Sample::emberRing);
    Tap("OnClickEnhanceItem");
    TapRing(Index::AccessoryEnhanceWindow, Sample::mossRing);
    Tap("OnSubmitButtonClicked");
    ASSERT_TRUE(Opens(Index::AccessoryEnhanceResultWindow));
    // No reply reports this gain; it is the 50 that improve added to the ring's experience.
    EXPECT_EQ(stage->Text("addExpLabel"), "50");
    stage->Back();

    TapRing(Index::AdvancedInventoryWindow, Sample::emberRing);
    Tap("OnClickComposeItem");
    TapRing(Index::AccessoryCompositionWindow, Sample::secondEmberRing);
    Tap("OnSubmitButtonClicked");
    // No keeping item is used this time, so there are no abilities to choose, but the box still
    // has to be ticked.
    Tap("OnClickSubmit");
    Tap("checkBox");
    Tap("OnClickOkButton");
    EXPECT_TRUE(Opens(Index::AccessoryCompositionResultWindow));
}

TEST_F(PlayingAccessory, TwoRingsCanBeMergedAfterTheServerRefusedTheFirstAttempt)
{
    const auto& merges = Watch<C2A_request_accessory_recycle>();
    OpenInventory();
    TapRing(Index::AdvancedInventoryWindow, Sample::mossRing);
    // Stays in force for the enhancement and for the first merge, until it is set back to 0
    // further down.
    Wallet().refusal = enum_result_state::error_accessory_less_cost;
    Tap("OnClickEnhanceItem");
    TapRing(Index::AccessoryEnhanceWindow, Sample::emberRing);
    Tap("OnSubmitButtonClicked");
    // Two messages follow each other: reading the question also accepts it, and only then does the
    // refused request bring the second one.
    EXPECT_EQ(Read(), "A rare accessory is among the materials. Use it up?");
    EXPECT_EQ(Read(), "The accessory could not be enhanced.");

    TapRing(Index::AdvancedInventoryWindow, Sample::mossRing);
    Tap("OnClickSynthesis");
    // A tap on the free material cell leads back to the inventory, where the second ring is picked
    // in the same way as the first.
    stage->Tap(CellOf<UIAccessorySynthesisMaterialCell>(Index::AccessorySynthesisWindow, 1).object);
    TapRing(Index::AdvancedInventoryWindow, Sample::shellRing);
    Tap("OnClickSynthesis");
    AccessorySynthesisModel::Get().AddMaterial(Ring(Sample::secondMossRing)); // one material too many
    Look("accessories_merge");
    Tap("OnClickConfirm");
    // The first message is the question before the merge, the second reports the refusal.
    Read();
    EXPECT_NE(Read(), "");
    Wallet().refusal = 0;
    Tap("OnClickConfirm");
    Read();
    ASSERT_TRUE(Opens(Index::AccessorySynthesisResultDialog));
    // The refused attempt is entry 0. The materials weren't chosen again for the second one, so
    // the choice outlives a refusal, and the third ring never got in.
    EXPECT_EQ(merges.at(1).costinventoryslotids, (std::vector<std::uint32_t>{Sample::mossRing, Sample::shellRing}));
    EXPECT_TRUE(Until([] { return !AccessorySynthesisModel::Get().IsSynthesisMode; }, 2));
}

} // namespace

} // namespace yondel
