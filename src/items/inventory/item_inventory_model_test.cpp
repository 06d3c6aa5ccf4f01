/*
 * Runs the client's inventory against a small imitation of the server and checks that both hold
 * the same items once messages have been exchanged. The first test sends seeded random updates,
 * full answers and sales through Warehouse, whose plain maps are the expected state, and compares
 * them with the client's records. The other tests send hand-written messages and check the order
 * of events, the reuse of existing records and what a throwing listener leaves intact. A change in
 * Warehouse reaches the client only through a message, so a comparison has to come after the
 * exchange.
 */
#include "items/testing/inventory_test.h"
#include "ui/window/communication_waiting.h"

#include <random>

namespace yondel {
namespace {

/// A server that keeps one player's inventory and sends its changes to the client.
class Warehouse {
public:
    // The handlers capture this, so the warehouse must stay where it is and live as long as the
    // server may still pass it requests.
    explicit Warehouse(TestServer& server) : server(server)
    {
        server.On<C2A_request_inventory>([this](const C2A_request_inventory& request) {
            this->server.Send(A2C_response_inventory{Everything(request.flag)});
        });
        server.On<C2A_request_sellitem>([this](const C2A_request_sellitem& request) { Sell(request); });
    }

    // Fills all five lists whatever the flag asks for and merely passes the flag on, so an answer
    // to flag 2 still carries characters and parts. Codes with count 0 are sent too.
    inventory_struct Everything(std::uint32_t flag) const
    {
        inventory_struct all{.flag = flag};
        for (const auto& [code, count] : counted) all.stackitem.stackitems.push_back({code, count});
        for (const auto& [serial, character] : characters) all.character.characters.push_back(character);
        for (const auto& [serial, part] : parts) all.yondelparts.parts.push_back(part);
        for (const auto& [slot, accessory] : accessories) all.accessory.accessories.push_back(accessory);
        for (const auto& [serial, item] : others) all.another.items.push_back(item);
        return all;
    }

    /// Makes random changes to all kinds of items and sends the update to the client.
    void ChangeSomething(std::mt19937& random)
    {
        // Gives 0 to sides - 1, so 1 + dice(20) is a serial from 1 to 20.
        const auto dice = [&](std::uint32_t sides) { return static_cast<std::uint32_t>(random() % sides); };
        A2C_update_inventory update{.changeitems = {.flag = 0x3e}};
        inventory_struct& changed = update.changeitems;
        // Stores the thing and adds it to the message in one step, so that map and message agree.
        // If a serial comes up twice in one update, the list holds both records but the map only
        // the later one, so the client must let the last record win.
        const auto put = [&](auto& things, std::uint32_t serial, auto thing, auto& list) {
            things[serial] = thing;
            list.push_back(thing);
        };
        // The deletion is sent even when nothing was erased. Its code may differ from that of the
        // erased thing: parts are made with the numbers 0 to 3, but their deletion always names 0.
        // The serial decides which thing goes.
        const auto remove = [&](auto& things, std::uint64_t code) {
            const std::uint32_t serial = 1 + dice(20);
            things.erase(serial); // the item may not exist
            update.deleteitems.push_back({code, serial});
        };
        // Six changes drawn from so few serials and codes can also meet within one update, as when
        // an accessory is added and then moved.
        for (int i = 0; i < 6; ++i) {
            // The count, 0 to 3, is an amount in some cases and the number within an item code in
            // others, so different serials often share a code.
            const std::uint32_t serial = 1 + dice(20), count = dice(4);
            switch (dice(10)) {
            // Two of the ten sides lead here, so counted items are drawn twice as often as each of
            // the cases 2 to 6.
            case 0:
            case 1: {
                constexpr enum_item_code_token::type kinds[] = {
                    enum_item_code_token::material, enum_item_code_token::equipment, enum_item_code_token::anima};
                // One time in eight this is gold, which has a single code here; otherwise it is
                // one of 3 * 8 = 24 codes.
                const std::uint64_t code =
                    dice(8) == 0 ? Code(enum_item_code_token::gold, 0) : Code(kinds[dice(3)], dice(8));
                // Sets a new total instead of adding to the old one. A 0 stays in the map and
                // stands for a used-up item.
                counted[code] = count;
                changed.stackitem.stackitems.push_back({code, count});
                break;
            }
            case 2:
                put(characters, serial,
                    characterinformation_struct{.serial = serial,
                        .code = Code(dice(2) != 0 ? enum_item_code_token::character : enum_item_code_token::monster, 1),
                        .name = "Hero " + std::to_string(count)},
                    changed.character.characters);
                break;
            case 3:
                put(parts, serial,
                    yondel_parts_struct{.serial = serial, .code = Code(enum_item_code_token::yondel_parts, count)},
                    changed.yondelparts.parts);
                break;
            case 4:
                put(accessories, serial,
                    accessory_item_struct{
                        .inventoryslotid = serial, .itemcode = Code(enum_item_code_token::accessory, count)},
                    changed.accessory.accessories);
                break;
            case 5:
                put(others, serial,
                    item_struct{
                        .serial = serial, .itemcode = Code(enum_item_code_token::yondel_facilities, 1), .count = count},
                    changed.another.items);
                break;
            case 6: // an accessory moves to another slot
                if (const auto from = accessories.begin(); from != accessories.end()) {
                    // A copy is needed because the erase below destroys the map's own element.
                    accessory_item_struct moved = from->second;
                    // A record without an item code empties its slot. It must precede the record
                    // of the new slot: if the accessory in slot 21 draws 21 again, the last record
                    // has to be the filled one.
                    changed.accessory.accessories.push_back({.inventoryslotid = moved.inventoryslotid});
                    accessories.erase(from);
                    // Slots 21 to 25 lie above those that case 4 fills and remove clears. An
                    // accessory already in the drawn slot is replaced.
                    moved.inventoryslotid = 21 + dice(5);
                    put(accessories, moved.inventoryslotid, moved, changed.accessory.accessories);
                }
                break;
            default: // deletions only as the first change, since the client applies the deletions of an update first
                // If part 5 were added as the second change and erased here as the third, the
                // client would delete it first, then add it and keep it.
                if (i != 0) break;
                remove(characters, Code(enum_item_code_token::character, 1));
                remove(parts, Code(enum_item_code_token::yondel_parts, 0));
                remove(accessories, Code(enum_item_code_token::accessory, 0));
                // Counted items have no serial, so their deletion gives the code and serial 0.
                const std::uint64_t material = Code(enum_item_code_token::material, dice(8));
                counted.erase(material);
                update.deleteitems.push_back({material, 0});
            }
        }
        // One update in four goes out twice. It holds totals and whole records, not differences,
        // so the second copy must lead to the same inventory.
        for (int times = dice(4) == 0 ? 2 : 1; times > 0; --times) server.Send(update);
    }

    // Keyed by item code, with the amount as value; the maps below have one entry for each serial
    // or slot instead.
    std::map<std::uint64_t, std::uint32_t> counted;
    std::map<std::uint32_t, characterinformation_struct> characters;
    std::map<std::uint32_t, yondel_parts_struct> parts;
    std::map<std::uint32_t, accessory_item_struct> accessories;
    std::map<std::uint32_t, item_struct> others;

private:
    // Reports the new total, not the amount sold: 5 pieces less 3 go out as 2. The serial of a
    // sold thing is taken as an accessory slot. The update is sent before the answer, so the new
    // amounts are on their way first.
    void Sell(const C2A_request_sellitem& request)
    {
        A2C_update_inventory update{.changeitems = {.flag = 2}};
        for (const auto& [code, count] : request.stacklitems) {
            counted[code] -= count;
            update.changeitems.stackitem.stackitems.push_back({code, counted[code]});
        }
        for (const auto& sold : request.serialitems) {
            accessories.erase(sold.serial);
            update.deleteitems.push_back(sold);
        }
        server.Send(update);
        server.Send(A2C_response_sellitem{});
    }
    TestServer& server;
};

class ItemInventoryModelTest : public InventoryTest {
protected:
    /// Checks that the client's inventory equals the server's.
    static void ExpectAgreement(const Warehouse& warehouse)
    {
        const ItemInventoryModel& inventory = Inventory();
        for (const auto& [code, count] : warehouse.counted)
            EXPECT_EQ(inventory.GetPossessionCount(code), count) << code;
        // The client may keep a record with Count 0, so only records with something left are
        // counted. Comparing the totals finds items that the client holds beyond the server's,
        // which the loop above can't notice.
        const auto held = [&](const auto& records) {
            return std::ranges::count_if(records, [](const auto& entry) { return entry.second->Count != 0; });
        };
        EXPECT_EQ(held(inventory.StackItemInventoryInfoDic()) + held(inventory.EquipmentInventoryInfoDic()) +
                      held(inventory.AnimaInventoryDic()),
            std::ranges::count_if(warehouse.counted, [](const auto& entry) { return entry.second != 0; }));

        // Comparing the sizes first matters: the loop looks up only the server's serials and would
        // miss a character that the client has in excess. A failed ASSERT leaves just this
        // function, so the test has to ask HasFailure itself.
        ASSERT_EQ(inventory.CharacterCount(), warehouse.characters.size());
        for (const auto& [serial, info] : warehouse.characters) {
            EXPECT_EQ(inventory.GetCharacterFromSerial(serial)->Name, info.name);
            // ChangeSomething gives out only two character codes, so many characters share one and
            // the search must return them all.
            const auto same = inventory.FindCharacters(info.code);
            EXPECT_EQ(same.size(), std::ranges::count(warehouse.characters, info.code,
                                       [](const auto& entry) { return entry.second.code; }));
        }
        ASSERT_EQ(inventory.YondelPartsInventoryDic().size(), warehouse.parts.size());
        for (const auto& [serial, part] : warehouse.parts) {
            EXPECT_EQ(inventory.FindEquipYondelPartBySerial(serial)->ItemCode, part.code);
            // For parts, possession means the number of records with that code.
            EXPECT_EQ(inventory.GetPossessionCount(part.code),
                std::ranges::count(warehouse.parts, part.code, [](const auto& entry) { return entry.second.code; }));
        }
        ASSERT_EQ(inventory.AccessoryInventoryDic().size(), warehouse.accessories.size());
        for (const auto& [slot, accessory] : warehouse.accessories)
            EXPECT_EQ(inventory.AccessoryInventoryDic().Find(slot)->ItemCode, accessory.itemcode);
        ASSERT_EQ(inventory.OtherItemInventoryInfoDic().size(), warehouse.others.size());
        for (const auto& [serial, item] : warehouse.others)
            EXPECT_EQ(inventory.OtherItemInventoryInfoDic().Find(serial)->Count, item.count);
    }
};

TEST_F(ItemInventoryModelTest, EqualsTheServersInventoryAfterEachMessage)
{
    Warehouse warehouse(server);
    // The fixed seed draws the same changes in each run, so a failure can be repeated.
    std::mt19937 random(15);
    const auto exchange = [&] {
        server.Exchange();
        ExpectAgreement(warehouse);
    };
    warehouse.ChangeSomething(random); // an update before the first full inventory
    exchange();
    // Set without sending an update, so the client can learn of the 70 only from the full answer
    // that follows InitializeData.
    warehouse.counted[Code(enum_item_code_token::gold, 0)] = 70;
    Inventory().InitializeData();
    EXPECT_TRUE(Inventory().IsProcessingResponseInventory);
    exchange();
    EXPECT_FALSE(Inventory().IsProcessingResponseInventory);
    for (int i = 0; i < 300 && !HasFailure(); ++i) {
        warehouse.ChangeSomething(random);
        // Division and remainder bind before the shift, so the flag is 2, 4, 8, 16, 32 and again 2
        // at i = 0, 50, 100, 150, 200 and 250. The answer shares an exchange with the random
        // update.
        if (i % 50 == 0) Inventory().RequestItemInventory(2u << i / 50 % 5);
        exchange();
    }

    const std::uint64_t ore = Code(enum_item_code_token::material, 1);
    warehouse.counted[ore] = 5;
    warehouse.accessories[9] = {.inventoryslotid = 9, .itemcode = Code(enum_item_code_token::accessory, 7)};
    // The ore and the accessory were put on the server alone. The client needs both records before
    // it can sell them below.
    Inventory().RequestItemInventory(0x3e);
    exchange();
    ItemInventoryModel::SendSellItem(*Inventory().FindStackItem(ore), 3);
    ItemInventoryModel::SendSellItem(*Inventory().AccessoryInventoryDic().Find(9), 1);
    EXPECT_TRUE(CommunicationWaiting::IsWaiting());
    exchange();
    stage.Frames(1);
    EXPECT_FALSE(CommunicationWaiting::IsWaiting());
    EXPECT_EQ(Inventory().GetPossessionCount(ore), 2u);
}

TEST_F(ItemInventoryModelTest, RaisesItsEventsInAFixedOrder)
{
    std::string told;
    const auto tell = [&](const std::string& what) { told += what + " "; };
    const auto lists = [&](const char* name) {
        // Captures by copy, since name is a parameter that ends when lists returns, long before
        // the event is raised.
        return [=](const auto&, const auto& updated, const auto& added) {
            tell(Format("{0}:{1}+{2}", name, updated.size(), added.size()));
        };
    };
    const auto serial = [&](const char* name) {
        return [=](std::uint32_t serial, std::uint64_t) { tell(Format("-{0}{1}", name, serial)); };
    };
    ItemInventoryModel& inventory = Inventory();
    inventory.OnUpdateCharacterInventoryInfo.Add(*this, lists("character"));
    inventory.OnDeleteCharacterInventoryInfo.Add(*this, serial("character"));
    inventory.OnUpdateStackItemInventoryInfo.Add(*this, lists("stack"));
    // The item is null when the equipment is gone, which is told with a minus sign.
    inventory.OnUpdateEquipmentInventoryInfo.Add(
        *this, [&](const auto&, const auto& item) { tell(item ? "equipment" : "-equipment"); });
    inventory.OnUpdateAnimaDic.Add(*this, [&](const auto&) { tell("anima"); });
    inventory.OnUpdateYondelpartsInfos.Add(*this, [&](const auto&) { tell("parts"); });
    inventory.OnUpdateAccessoryInventoryInfo.Add(*this, [&](const auto&) { tell("accessory"); });
    inventory.OnDeleteAccessoryInventoryInfo.Add(*this, [&](const auto&) { tell("-accessory"); });
    inventory.OnUpdateOtherItemInventoryInfo.Add(*this, lists("other"));
    inventory.OnDeleteOtherItemInventoryInfo.Add(*this, serial("body"));
    inventory.OnInventoryUpdated.Add(
        *this, [&](const auto& item) { tell(item ? Format("item{0}", item->Serial) : "nothing"); });
    // Empties told while reading it, so each call checks just the events since the previous one.
    const auto expect = [&](const std::string& expected) { EXPECT_EQ(std::exchange(told, {}), expected); };

    const std::uint64_t ore = Code(enum_item_code_token::material, 1), sword = Code(enum_item_code_token::equipment, 1),
                        body = Code(enum_item_code_token::yondel_body, 1),
                        hero = Code(enum_item_code_token::character, 1);
    // Odd entries stand among the plain ones: ore comes twice, mana shows up in no count below,
    // one accessory has slot 0 and another has no item code.
    const inventory_struct all{.flag = 0x3e,
        .stackitem = {.material_limit = 50,
            .stackitems = {{ore, 1}, {sword, 1}, {ore, 2}, {Code(enum_item_code_token::anima, 1), 1},
                {Code(enum_item_code_token::mana, 1), 1}}},
        .character = {.character_limit = 60, .characters = {{.serial = 1, .code = hero}, {.serial = 2, .code = hero}}},
        .yondelparts = {.limit = 70, .parts = {{.serial = 3}}},
        .accessory = {.accessory_limit = 9999,
            .accessories = {{.inventoryslotid = 4, .itemcode = 16}, {0, 16}, {5, 0}}},
        .another = {
            .limit = 80, .items = {{.serial = 6, .itemcode = body}, {.serial = 7, .itemcode = 22'000'000'001}}}};
    Send(A2C_response_inventory{all});
    // The 1+1 for the stack is the ore alone, added by its first entry and updated by its second.
    // The 0+1 for other items is item 7; the body isn't in these lists.
    expect("parts character:0+2 equipment stack:1+1 anima accessory other:0+1 ");
    EXPECT_EQ(inventory.StackItemLimit + inventory.CharacterLimit + inventory.YondelPartsLimit +
                  inventory.AccessoryCountLimit + inventory.OtherItemLimit,
        50u + 60 + 70 + 9999 + 80);

    Update(all, {{body, 6}, {hero, 2}, {hero, 99}, {Code(enum_item_code_token::gold, 0), 0}});
    // Deletions are told first. The same message then brings character 2 back, so it counts as
    // added and character 1 as updated. Character 99 and the gold, which the client doesn't hold,
    // raise no event. Parts now follow anima, whereas the full answer tells them first.
    expect("-body6 -character2 character:1+1 equipment stack:2+0 anima parts accessory other:1+0 item6 ");
    Update({.flag = 0x12,
        .stackitem = {.stackitems = {{sword, 0}, {ore, 0}}},
        .accessory = {.accessory_limit = 10000, .accessories = {{4, 0}}}});
    expect("-equipment stack:1+0 -accessory nothing ");
    // The 10000 in the last update leaves the earlier limit in place.
    EXPECT_EQ(inventory.AccessoryCountLimit, 9999u);
    EXPECT_TRUE(inventory.FindStackItem(ore)); // used up, but its record stays
    EXPECT_FALSE(inventory.FindEquipment(sword));
    // Raises events with empty lists although no message came; characters and accessories aren't
    // among them.
    inventory.Refresh();
    expect("parts stack:0+0 other:0+0 -equipment anima ");
}

TEST_F(ItemInventoryModelTest, AMessageWithTheWholeInventoryUpdatesTheExistingRecords)
{
    const std::uint64_t ore = Code(enum_item_code_token::material, 1), sword = Code(enum_item_code_token::equipment, 1),
                        part = Code(enum_item_code_token::yondel_parts, 1);
    // Two calls give messages that share the serials 1, 3 and 7 but differ in the amounts and in
    // one hero. That hero is listed before hero 1, which the check of the order at the end relies
    // on.
    const auto everything = [&](std::uint32_t amount, std::uint32_t otherHero) {
        const std::uint64_t hero = Code(enum_item_code_token::character, 1);
        return A2C_response_inventory{{.flag = 0x3e,
            .stackitem = {.stackitems = {{ore, amount}, {sword, amount}}},
            .character = {.characters = {{.serial = otherHero, .code = hero},
                              {.serial = 1, .code = hero, .level = {.level = amount}}}},
            .yondelparts = {.parts = {{.serial = 3, .code = part, .favorite = amount}}},
            .another = {.items = {{.serial = 7, .itemcode = 22'000'000'001, .count = amount}}}}};
    };
    Send(everything(1, 2));
    const ItemInventoryModel& inventory = Inventory();
    const auto hero = inventory.GetCharacterFromSerial(1), other = inventory.GetCharacterFromSerial(2);
    const auto item = inventory.FindStackItem(ore);
    const auto equipment = inventory.FindEquipment(sword);
    const auto yondelPart = inventory.FindEquipYondelPartBySerial(3);
    const auto facility = inventory.OtherItemInventoryInfoDic().Find(7);
    Send(everything(5, 4));
    // The pointers were taken before the second message, so they show the new amounts only if the
    // records were changed in place: 4 * 5 = 20.
    EXPECT_EQ(hero->Level + item->Count + equipment->Count + facility->Count, 20u);
    EXPECT_EQ(inventory.GetCharacterFromSerial(1), hero);
    EXPECT_EQ(inventory.FindEquipYondelPartBySerial(3), yondelPart);
    EXPECT_FALSE(inventory.GetCharacterFromSerial(2));
    // The test's own pointer is the last one, so the inventory has let go of the character
    // everywhere.
    EXPECT_EQ(other.use_count(), 1);
    EXPECT_EQ(inventory.CharacterInventoryInfoDic().begin()->first, 4u); // the characters keep the server's order
}

TEST_F(ItemInventoryModelTest, AnExceptionInOneListenerDoesntStopTheOthers)
{
    // The stack event comes before the events for other items and for the whole update, so the
    // exception strikes while there is still something left to tell.
    Inventory().OnUpdateStackItemInventoryInfo.Add(
        *this, [](auto&&...) { throw Error(ErrorKind::None, "a window's mistake"); });
    bool isToldLater = false;
    Inventory().OnInventoryUpdated.Add(*this, [&](auto&&...) { isToldLater = true; });
    Update({.flag = 0x22,
        .stackitem = {.stackitems = {{Code(enum_item_code_token::material, 1), 1}}},
        .another = {.items = {{.serial = 7, .itemcode = Code(enum_item_code_token::yondel_facilities, 1)}}}});
    EXPECT_TRUE(Inventory().OtherItemInventoryInfoDic().Contains(7));
    EXPECT_TRUE(isToldLater);
}

} // namespace
} // namespace yondel
