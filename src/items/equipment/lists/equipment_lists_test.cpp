/*
 * Drives the equipment page and its related windows, with the server played by the test. Each test
 * puts items in the inventory or on the character, opens a view, taps objects by name and compares
 * the labels shown and the requests recorded by Watch(). Receive() then supplies a reply or
 * LoseConnection() ends the exchange, after which the view must be usable again. The recorded
 * requests stay in one growing list per test, so their indices follow the order of the taps.
 * Expected numbers rest on the items set up in the fixture and the tests.
 */
#include "items/equipment/lists/ui_equipment_list_controller.h"

#include "items/equipment/auxiliary/ui_auxiliary_equipment_cells.h"
#include "items/equipment/equip_icon.h"
#include "items/equipment/lists/ui_display_equipment_list.h"
#include "items/equipment/lists/ui_standard_equipment_list.h"
#include "items/equipment/testing/equipment_stage.h"
#include "items/equipment/ui_equipment_detail_window.h"
#include "items/equipment/ui_equipment_slots.h"
#include "items/icons/ui_item_data_icon.h"
#include "masterdata/helpers/item_table_helper.h"
#include "protocol/quests.h"
#include "protocol/session.h"

namespace yondel {
namespace {

using namespace enum_result_state;

// The amounts given here carry expectations further down: 100 gold and 2 red runes are both too
// little for the unlock cost, the 2 plain swords appear as the sale count, and no shield is owned,
// so the shield's slot has no candidates.
struct EquipmentListsTest : EquipmentStage {
    EquipmentListsTest() { Own({{gold, 100}, {rareSword, 1}, {plainSword, 2}, {sword, 1}, {redRune, 2}}); }

    /// Opens the page at the right edge, as the character window does.
    UIEquipmentListController& OpenPage(bool isOperable = true)
    {
        auto& page = Open<UIEquipmentListController>();
        page.transform.SetLocalPosition({450, 0, 0});
        page.Initialize(Hero(), isOperable);
        Frames(3);
        return page;
    }
    void Press(const Component& component)
    {
        WindowStage::Tap(component.object);
        Exchange();
    }
    void Pick(std::size_t place)
    {
        Press(*Ref(UIEquipmentListController::GetEquipSelectCell(place))->GetSetChangeEquipmentButton());
    }
    /// The text of this label in each candidate's cell.
    std::string Offered(const std::string& label)
    {
        std::string texts;
        // GetEquipSelectCell() returns null past the last candidate, which ends the loop.
        for (std::size_t place = 0; auto* cell = UIEquipmentListController::GetEquipSelectCell(place); ++place) {
            // The new name makes the label's path unique to this cell. It stays on the cell
            // afterwards, so a test can look up a path such as "candidate0/..." only once
            // Offered() has run.
            cell->object.name = "candidate" + std::to_string(place);
            texts += (place > 0 ? ", " : "") + Text(cell->object.name + "/" + label);
        }
        return texts;
    }
    // Places count from 0. With at(), an index beyond the cells throws instead of tapping
    // something else.
    void TapPlace(std::size_t index) { Press(*Find("auxiliaryList").Below<UIAuxiliaryEquipmentIndexCell>().at(index)); }
    static bool ListsCandidates() { return WindowManager::IsActiveWindow(WindowIndex::UIEquipSelectListWindow); }
};

// Follows a change of the main item through comparison, confirmation, a lost item, a refusal and a
// slot without candidates.
TEST_F(EquipmentListsTest, CandidatesAreComparedWithTheWornItemIncludingItsRunes)
{
    const auto& changes = Watch<C2A_request_character_equipment>();
    Wear({{.itemcode = sword, .openslot = Opened({3}), .aux_equipment = {{plainSword}}}, {.itemcode = shield}});
    auto& page = OpenPage();
    EXPECT_EQ(Text("statRows1/valueLabel"), "110");
    Tap("OnClickEquipmentBoard");
    EXPECT_EQ(Read(), "DIC_EQUIP_CLICK_EQUIPMENT_BOARD_DIALOG");

    Tap("OnClickChangeEquipment");
    // The worn item can be replaced here but not taken off, hence no remove button.
    EXPECT_TRUE(Shows("blockFilter") && !Shows("RemoveButtonRoot"));
    // The worn sword is owned too but isn't offered as its own replacement.
    EXPECT_EQ(Offered("nameLabel"), "Plain, Rare");
    // differences from the worn sword's attack, (100 + 3) * 1.1
    EXPECT_EQ(Offered("statRows1/addValueLabel"), "103, 17");
    EXPECT_EQ(Get<UISprite>("candidate0/statRows1/upDownSprite").SpriteName(), "arrow_down");
    Pick(1);
    EXPECT_TRUE(Shows("displayObjectsOnSomeRedemption0"));
    Own({{rareSword, 0}}); // the player loses the item while the question is open
    Tap("OnClickConfirm");
    // The dialog looks the item up again on confirmation, so a loss after the pick leads to this
    // message and no request.
    EXPECT_EQ(Read(), "DIC_EQUIP_SELECTLIST_NOITEM_MSG");
    EXPECT_TRUE(changes.empty());
    // The candidates and the cover go away even though nothing was sent, because the dialog calls
    // its callback before it checks the inventory.
    EXPECT_FALSE(ListsCandidates() || Shows("blockFilter"));

    Tap("OnClickChangeEquipment");
    Pick(0);
    Tap("OnClickConfirm");
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(std::tuple(changes[0].character_serial, changes[0].slot, changes[0].itemcode),
        std::tuple(serial, 0u, plainSword));
    // A refusal must end the waiting state and leave the worn sword on display, since the page
    // shows what the character wears and not what was asked for.
    Receive(A2C_response_character_equipment{.result = error_less_item});
    Answer();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Text("nameLabel"), "Sword");

    // Slot 1 holds the shield. With no other one to offer, the window shows its description label.
    page.GetStandardEquipmentList().GetEquipInfoCell(1)->OnClickChangeEquipment();
    Frames(3);
    EXPECT_TRUE(Shows("descriptionLabel"));
    // A tap on the cover cancels the change, which must remove the window and both filters
    // together.
    Tap("blockFilter");
    EXPECT_FALSE(ListsCandidates() || Shows("blockFilter") || Shows("selectFilter"));
}

// Covers setting and removing an auxiliary item, with success, refusal and a lost connection as
// outcomes.
TEST_F(EquipmentListsTest, ChangingAuxiliaryEquipmentWaitsForTheReplyAndReportsARefusal)
{
    const auto& changes = Watch<C2A_request_change_aux_equipment>();
    // Two places exist: the first stays empty and the second holds the given code, where 0 means
    // empty.
    const auto have = [this](std::uint64_t code) { Wear({{.itemcode = sword, .aux_equipment = {{0}, {code}}}}); };
    have(0);
    auto& page = OpenPage();
    Tap("OnSwitchAuxiliaryEquipmentListClicked");
    Tap("OnSwitchAuxiliaryEquipmentModeButtonClicked");
    // Before a place is chosen the candidates are only for viewing, so they have no button to set
    // them.
    EXPECT_TRUE(ListsCandidates() && !Shows("setEquipmentButton"));

    TapPlace(1);
    // Place 1 is still empty, so there is nothing to remove.
    EXPECT_FALSE(Shows("RemoveButtonRoot"));
    // Auxiliary stats differ from those of a main item. The rare sword, third here, counts 65,
    // while as a main item it has 130.
    EXPECT_EQ(Offered("statRows1/valueLabel"), "3, 0, 65");
    Pick(2);
    EXPECT_EQ(std::pair(changes.at(0).index, changes.at(0).itemcode), std::pair(1u, rareSword));
    // The character's new data arrives before the reply. Setting the page up again in that state
    // must not end the wait; only the reply does.
    have(rareSword);
    page.Initialize(Hero(), true); // as the character window does after each update
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    Receive(A2C_response_change_aux_equipment{});
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    // After success the window stays open for another change, but the place is no longer selected,
    // so the candidates are view-only again.
    EXPECT_TRUE(ListsCandidates() && !Shows("setEquipmentButton"));
    Tap("OnClickClose");
    EXPECT_FALSE(ListsCandidates() || Shows("selectedAuxiliaryListMark"));

    TapPlace(1);
    Tap("OnClickRemoveButton");
    // A removal uses the same request as a change, with item code 0.
    EXPECT_EQ(changes.at(1).itemcode, 0u);
    Receive(A2C_response_change_aux_equipment{.result = error_less_item});
    EXPECT_EQ(Read(), "DIC_EQUIP_AUXILIARY_CHANGE_REQUEST_FAILD");
    TapPlace(0);
    Pick(0);
    // Without a connection no reply can come, so the loss itself has to end the wait.
    LoseConnection();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

// Removes the obstacles to an unlock one at a time: an inoperable page, too few runes, too little
// gold.
TEST_F(EquipmentListsTest, ATapOnAnyLockedAuxiliarySlotOffersToUnlockTheFirstLockedOne)
{
    const auto& unlocks = Watch<C2A_request_unlock_aux_equipment>();
    // One unlock costs 3 red runes and 500 gold, against the 2 and 100 that the player starts
    // with.
    master.Set(&YondelDatabasePartial::AuxiliaryEquipmentCostTable,
        {{master.Rows<ItemCountData>({{redRune, 3}, {gold, 500}})}});
    auto& page = OpenPage(false);
    EXPECT_FALSE(Shows("OnClickChangeEquipment") || IsEnabled("buttonInventory"));
    Tap("OnSwitchAuxiliaryEquipmentListClicked");
    TapPlace(5);
    EXPECT_FALSE(Shows("unlockButton"));

    page.Initialize(Hero(), true);
    TapPlace(5);
    // 2 of 3 runes: the button is visible but disabled, as runes are checked before gold.
    EXPECT_FALSE(IsEnabled("unlockButton"));
    Own({{redRune, 3}});
    // The runes now suffice but the gold is 100 of 500. The button works and leads to the window
    // for selling items for gold instead of sending a request.
    EXPECT_EQ(Text("unlockButtonLabel"), TextOf("DIC_CMN_GOLD"));
    Tap("OnClickUnlock");
    EXPECT_TRUE(unlocks.empty() && WindowManager::IsActiveWindow(WindowIndex::SellGoldItemWindow));
    WindowManager::Close(WindowIndex::SellGoldItemWindow);
    Own({{gold, 500}});
    EXPECT_EQ(Text("unlockButtonLabel"), TextOf("DIC_EQUIP_AUXILIARY_UNLOCK_INDEX_UNLOCK_BUTTON"));
    Tap("OnClickUnlock");
    // Place 5 was tapped, yet the request names slot 1.
    EXPECT_EQ(std::pair(unlocks.at(0).character_serial, unlocks.at(0).slot), std::pair(serial, 1u));
    Receive(A2C_response_unlock_aux_equipment{.result = error_less_item});
    EXPECT_EQ(Read(), "DIC_EQUIP_AUXILIARY_UNLOCK_INDEX_REQUEST_FAILD");

    TapPlace(0);
    Tap("OnClickUnlock");
    LoseConnection();
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
}

// Checks the merging of equal models, the confirm button through refusal and success, and the
// block by a costume.
TEST_F(EquipmentListsTest, EachEquipmentLookIsListedOnceAndCantBeChosenWhileACostumeDeterminesIt)
{
    const auto& requests = Watch<C2A_request_update_avatar>();
    UIDisplayEquipmentList::Library library;
    for (const auto code : {plainSword, sword, rareSword, shield}) {
        // The plain sword comes first in the library and is the one entry that the player hasn't
        // had.
        const auto status = code == plainSword ? LibraryDataStatus::Unknown : LibraryDataStatus::Open;
        library.push_back({.Status = status, .Data = ItemTableHelper::GetItem(code)});
    }
    // The plain sword and the sword share a model and the shield is alone in its slot, so neither
    // slot has two looks.
    EXPECT_FALSE(UIDisplayEquipmentList::OffersChoice({library[0], library[1], library[3]}));
    auto& list = Open<UIDisplayEquipmentList>();
    list.Setup(Hero(), library);
    Frames(2);
    const auto cells = list.object.Below<UIDisplayEquipmentCell>();
    // Three swords give two cells: the plain one stands for both items with its model, and the
    // rare one follows.
    ASSERT_EQ(cells.size(), 2u);
    // The plain sword's cell isn't masked although its entry is unknown, because the look in
    // effect has the same model.
    EXPECT_FALSE(Shows("disableMask") || IsEnabled("confirmButton"));

    Press(*cells[1]);
    Tap("OnClickConfirmButton");
    EXPECT_EQ(requests.at(0).avatar.at(enum_avatar_index::slot1), rareSword);
    Receive(A2C_response_update_avatar{.result = error_less_item, .characterserialcode = serial});
    // The refusal leaves the look in effect unchanged, so the selection still differs from it.
    Answer();
    EXPECT_TRUE(IsEnabled("confirmButton")) << "the player can try again";
    Press(*cells[0]);
    EXPECT_FALSE(IsEnabled("confirmButton"));
    Press(*cells[1]);
    Tap("OnClickConfirmButton");
    Receive(A2C_response_update_avatar{.characterserialcode = serial});
    // After the success the rare sword is the look in effect, and going back to the first cell
    // counts as a change.
    Press(*cells[0]);
    EXPECT_TRUE(IsEnabled("confirmButton"));

    // Only the right model is fixed, which blocks the main slot and leaves the sub slot free.
    master.Set(&YondelDatabase::StyleFixTable,
        {{0, master.Entries<std::uint32_t, StyleFixTableData>({{0, {.rightModelID = 5}}})}});
    list.Setup(Hero(), library);
    Frames(2);
    Press(*cells[1]);
    EXPECT_TRUE(Shows("costumeWarningLabel") && !IsEnabled("confirmButton"));
    Tap("toggleSub");
    EXPECT_FALSE(Shows("costumeWarningLabel"));
}

// Compares a shield that allows neither action with a plain sword that can be sold.
TEST_F(EquipmentListsTest, TheDetailWindowOffersASaleOrSynthesisOnlyIfTheItemAllowsIt)
{
    auto& details = Open<UIEquipmentDetailWindow>();
    details.Initialize(Shared<EquipmentInventoryInfo>::Make(shield, 1u));
    EXPECT_FALSE(Shows("sellItemButton") || Shows("mergeItemButton"));
    EXPECT_TRUE(Shows("noSkill") && Shows("notSynthesizableObj"));
    details.Initialize(ItemInventoryModel::Get().FindEquipment(plainSword));
    Frames(2);
    EXPECT_EQ(Texts("valueLabel"), "0, 10, 0, 0, 0");
    Tap("OnClickSellItem");
    EXPECT_EQ(Text("itemCountLabel"), "2");
}

// Taps the combined toggle and checks both its own report and the state of the single ones.
TEST_F(EquipmentListsTest, TheToggleForBothWeaponsAlsoSetsTheSingleToggles)
{
    auto& slots = Open<UIEquipmentSlots>();
    std::string told;
    slots.OnClickMainSlot.Add(slots, [&](bool) { told += "main "; });
    slots.OnClickAllSlot.Add(slots, [&](bool on) { told += on ? "on " : "off "; });
    const CharacterData both{.personData = master.One(PersonTableData{.showsMainModel = 1, .showsSubModel = 2})};
    slots.ShowSlotButtons(&both, nullptr, nullptr);
    slots.SetAllSlotState(true, false);
    slots.SetMainSlotState(true);
    Frames(2);
    EXPECT_FALSE(Shows("MainSlot") || Shows("SubSlot"));
    Tap("AllSlot");
    // The exact text also proves that the state setters before the tap reported nothing, and that
    // the main toggle was switched off without its own event.
    EXPECT_EQ(told, "off ");
    for (const UIToggle* toggle : slots.object.Below<UIToggle>(true)) EXPECT_FALSE(toggle->Value());
}

TEST_F(EquipmentListsTest, AnEmptyEquipIconReportsTaps)
{
    auto& icon = Open<EquipIcon>();
    int taps = 0;
    // The icon is filled first, so that the empty setup has something to hide.
    icon.SetupEquipIcon(ItemTableHelper::GetItem(rareSword), {}, {}, false);
    EXPECT_EQ(Get<UISprite>("equipIcon").SpriteName(), "item04");
    icon.SetupEmptyIcon([&](EquipIcon&) { ++taps; });
    Press(icon);
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(Shows("equipIcon") || Shows("iconOverlay"));
}

} // namespace
} // namespace yondel
