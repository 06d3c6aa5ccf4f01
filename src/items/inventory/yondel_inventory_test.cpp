/*
 * Runs the inventory against a simulated server and small master tables. The fixture puts a yondel
 * into the field whose worn list is independent of the inventory, so each test decides which of
 * the worn parts the player has records of. Tests feed in inventory messages or flags, then read
 * the records, the callbacks or what the server received. Replies arrive only when the server
 * exchanges messages, which lets a test look at the state in between.
 */
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/field_manager.h"
#include "items/testing/inventory_test.h"
#include "player/user_flag_model.h"
#include "ui/window/communication_waiting.h"

namespace yondel {
namespace {

constexpr std::uint64_t part = Code(enum_item_code_token::yondel_parts, 0);

/// The player is in the field with a yondel that wears the parts with the serials 1 and 9.
class YondelInventoryTest : public InventoryTest {
protected:
    YondelInventoryTest()
    {
        // Parts 1 and 2 differ in code but share category 1 and model 8, so they compete for the
        // same slots and are counted together. Part 3 stands apart in both.
        master.Set(&YondelDatabase::YondelPartsTable,
            {{part + 1, {.code = part + 1, .category = 1, .hp = 5, .physicsAttack = 6, .partModel = 8}},
                {part + 2, {.code = part + 2, .category = 1, .partModel = 8}},
                {part + 3, {.code = part + 3, .category = 4, .partModel = 9}}});
        // Of the slots that CanEquipParts reads, only the main weapon's is above 0.
        master.Set(&YondelDatabase::YondelLevelTable,
            {{2, {.level = 2, .hp = 100, .physicsAttack = 10, .mainWeaponSlot = 2, .headquarterSlot = 5}}});
        // Members are initialised before this body runs, so `field` and `self` already exist here.
        FieldManager::SetInstance(field);
        field.Self = &self;
        self.YondelInfo.equipparts = {{.code = part + 1, .serial = 1}, {.code = part + 3, .serial = 9}};
    }
    SelfPlayerFieldData& self = Scene::Current().Create("self").Add<SelfPlayerFieldData>();
    FieldManager field;
};

TEST_F(YondelInventoryTest, CountsPartsByModelAndMarksThoseThatTheYondelWears)
{
    Update({.flag = 8,
        .yondelparts = {.parts = {{.serial = 1, .code = part + 1}, {.serial = 2, .code = part + 2},
                            {.serial = 3, .code = part + 3}}}});
    const ItemInventoryModel& inventory = Inventory();
    const auto countOf = [&](std::uint32_t serial) { return inventory.FindEquipYondelPartBySerial(serial)->Count; };
    EXPECT_EQ(countOf(1), 2u);
    EXPECT_EQ(countOf(3), 1u);
    // Serial 3 changes its code and so moves from model 9 to model 8, which now has three parts.
    // This checks that a changed record causes a recount, not only a new one.
    Update({.flag = 8, .yondelparts = {.parts = {{.serial = 3, .code = part + 2, .evolution_expird_at = 1}}}});
    EXPECT_EQ(countOf(1), 3u);
    EXPECT_TRUE(inventory.IsReinforceYondelParts());
    // Removes serial 2, so the group shrinks from three to two.
    Update({}, {{part + 2, 2}});
    EXPECT_EQ(countOf(1), 2u);

    Inventory().UpdateAllYondelEquipmentStatuses();
    EXPECT_TRUE(inventory.IsEquipmentParts(1));
    EXPECT_FALSE(inventory.IsEquipmentParts(3));
    // Serials 1 and 3 are left and only 1 is worn. The worn serial 9 has no record, so it doesn't
    // matter here.
    EXPECT_EQ(inventory.FindYondelIdleParts().size(), 1u);
    EXPECT_TRUE(ItemInventoryModel::CanEquipParts(part + 2)); // the second of two slots is free
    EXPECT_FALSE(ItemInventoryModel::CanEquipParts(part + 3));
    // This code has no table row.
    EXPECT_FALSE(ItemInventoryModel::CanEquipParts(part + 4));

    std::vector<std::uint32_t> status;
    server.On<C2A_update_yondel_data>([&](const auto& sent) { status = sent.param; });
    ItemInventoryModel::SendYondelStatus();
    server.Exchange();
    // Level 2, then hp 100 + 5 and physical attack 10 + 6. The worn part 3 has no stats and adds
    // nothing.
    EXPECT_EQ(status, (std::vector<std::uint32_t>{2, 105, 16, 0, 0, 0}));
}

TEST_F(YondelInventoryTest, AnEvolutionNeverUsesWornPartsAndUsesFavouritesLast)
{
    const std::uint64_t ore = Code(enum_item_code_token::material, 1);
    // Cost 7 has one row for each kind that the method handles; cost 8 needs two parts, to reach a
    // favourite behind an ordinary part.
    master.Set(&YondelDatabase::EvolutionCostTable,
        {{7, master.Rows<EvolutionCostData>({{.itemCode = ore, .count = 2}, {.itemCode = part + 2, .count = 1},
                 {.itemCode = Code(enum_item_code_token::crystal, 0), .count = 10}})},
            {8, master.Rows<EvolutionCostData>({{.itemCode = part + 2, .count = 2}})}});
    SetStacks({{ore, 2}, {Code(enum_item_code_token::crystal, 0), 10}});
    // Replaces the parts, then writes what each callback got into one string, so the order and
    // number of calls are checked too. A "!" marks a favourite that would be used. Serial 5 is the
    // part to be evolved.
    const auto check = [&](std::vector<yondel_parts_struct> parts, std::uint32_t cost = 7) {
        Send(A2C_response_inventory{{.flag = 8, .yondelparts = {.parts = std::move(parts)}}});
        std::string needs;
        const bool can = Inventory().IsCanEvolutionYondelParts(cost, 5,
            {.onNeedCrystal = [&](const auto& cost) { needs += Format("crystal {0}, ", cost.count); },
                .onNeedStackItem = [&](const auto&, const auto&,
                                       std::uint32_t owned) { needs += Format("{0} ore, ", owned); },
                .onNeedYondelPart =
                    [&](const auto&, const auto&, std::uint32_t candidates, std::uint32_t chosen, bool takesFavourite) {
                        needs += Format("{0} parts: {1}{2}, ", candidates, chosen, takesFavourite ? "!" : "");
                    }});
        return needs + (can ? "yes" : "no");
    };
    const yondel_parts_struct worn{.serial = 1, .code = part + 2}, evolving{.serial = 5, .code = part + 2},
        another{.serial = 8, .code = part + 2, .evolution_expird_at = 1},
        favourite{.serial = 6, .code = part + 2, .favorite = 1}, spare{.serial = 7, .code = part + 2};
    // None of the three can be used: 1 is worn, 5 is the part itself and 8 is already evolving.
    // The crystals are still reported after this shortage.
    EXPECT_EQ(check({worn, evolving, another}), "2 ore, 0 parts: 0, crystal 10, no");
    // The favourite 6 is listed before 7, yet 7 is chosen.
    EXPECT_EQ(check({worn, favourite, spare}), "2 ore, 2 parts: 7, crystal 10, yes");
    EXPECT_EQ(check({favourite}), "2 ore, 1 parts: 6!, crystal 10, yes");
    EXPECT_EQ(check({favourite, spare}, 8), "2 parts: 6!, yes") << "both parts would be used up";
    // The ore stays at 2, so the 9 crystals against a price of 10 are the only shortage.
    SetStacks({{Code(enum_item_code_token::crystal, 0), 9}});
    EXPECT_EQ(check({spare}), "2 ore, 1 parts: 7, crystal 10, no");
    // The cost code 0 means that there is no evolution, however much the player owns.
    EXPECT_FALSE(Inventory().IsCanEvolutionYondelParts(0, 5));
}

TEST_F(YondelInventoryTest, ReadsTheOwnedCoversFromTheUserFlags)
{
    master.Set(
        &YondelDatabase::GameSettings, {{"FLAG_CATEGORY_YONDEL_COVER", master.Rows<std::string_view>({"13", "1"})}});
    // The flag of the required cover is never set in this test, so that cover can only come from
    // the special case for its code.
    master.Set(&YondelDatabasePartial::YondelCoverTable,
        {{YondelInventory::RequiredCoverCode, {.code = YondelInventory::RequiredCoverCode, .bitPosition = 1}},
            {2, {.code = 2, .index = 1, .bitPosition = 2}}, {3, {.code = 3, .index = 1, .bitPosition = 3}}});
    UserFlagModel& flags = UserFlagModel::GetInstance();
    UserFlagCategory& covers = UserFlagModel::GetCategory(UserFlagKey::CategoryYondelCover);
    covers.UpdateBit(1, 3, true);
    // The flag of cover 3 is set already, but an update of another category must not read it.
    flags.OnUpdateFlags(UserFlagModel::GetCategory(99));
    EXPECT_TRUE(Inventory().YondelCoverInventoryDic().empty());
    flags.OnUpdateFlags(covers);
    // The required cover and cover 3; the bit of cover 2 is not set.
    EXPECT_EQ(Inventory().YondelCoverInventoryDic().size(), 2u);
    EXPECT_TRUE(Inventory().YondelCoverInventoryDic().Contains(3));
}

TEST_F(YondelInventoryTest, MarksFavouritesAndReportsWhenAPartCannotBeDismantled)
{
    Update({.flag = 8, .yondelparts = {.parts = {{.serial = 1, .code = part + 1}}}});
    // Shares the inventory's record, so the mark set by the reply shows here without another
    // lookup.
    const auto owned = Inventory().FindEquipYondelPartBySerial(1);
    // The handler below captures this by reference, so assigning to it changes the next answer: 1
    // refuses and 0 agrees.
    std::uint32_t result = 1;
    server.On<C2A_request_set_yondel_parts_favorite>([&](const auto& request) {
        server.Send(A2C_response_set_yondel_parts_favorite{result, request.serial, request.mode});
    });
    const auto favour = [&] {
        ItemInventoryModel::RequestYondelPartsFavorite(*owned, true);
        EXPECT_TRUE(CommunicationWaiting::IsWaiting());
        server.Exchange();
        // The waiting state is checked after one more frame, not right after the reply.
        stage.Frames(1);
        EXPECT_FALSE(CommunicationWaiting::IsWaiting());
        return owned->IsFavorite;
    };
    EXPECT_FALSE(favour());
    result = 0;
    EXPECT_TRUE(favour());

    std::vector<yondel_parts_struct> sent;
    server.On<C2A_request_dismantle_yondelparts>([&](const auto& request) {
        sent = request.yondel_parts_datas;
        server.Send(A2C_response_dismantle_yondelparts{.result = 1});
    });
    ItemInventoryModel::SendRequestYondelPartsDismantle(*owned);
    server.Exchange();
    ASSERT_EQ(sent.size(), 1u);
    // The request carries the mark that the second call of `favour` has set.
    EXPECT_EQ(sent[0].favorite, 1u);
    EXPECT_NE(stage.DialogText().find("DIC_ERROR_YONDEL_PARTS_DISMANTLE"), std::string::npos);
}

} // namespace
} // namespace yondel
