/*
 * Checks how a board decodes its open flags, what it adds to a worn item's stats, and which slots
 * the search offers. The fixture supplies the master data, the hero and the inventory. Boards are
 * compared by their slot codes in order, so the expected lists also pin down the order of the
 * search.
 */
#include "items/equipment/equipment_board_info.h"

#include "items/equipment/testing/equipment_stage.h"

namespace yondel {
namespace {

using Codes = std::vector<std::uint32_t>;
struct EquipmentBoardInfoTest : EquipmentStage {};

Codes CodesOf(const BoardSlots& slots)
{
    Codes codes;
    for (const auto& slot : slots) codes.push_back(slot.slotCode);
    return codes;
}

TEST_F(EquipmentBoardInfoTest, ASlotIsOpenIfItsBitIsSetInTheFlagsOfItsCategory)
{
    // Only bit 63 of the second normal word and bit 0 of the single extra word are set. Bit 127
    // wraps to 63 and is open, while word 1 of the extra flags and word 9 of the normal ones don't
    // exist and read as closed.
    const std::vector<std::uint64_t> normal{0, 1ull << 63}, extra{1};
    const struct {
        std::uint32_t word, bit, category;
        bool isOpen;
    } cases[] = {{1, 63, 0, true}, {1, 127, 0, true}, {0, 63, 0, false}, {0, 0, 2, true}, {0, 0, 0, false},
        {1, 63, 2, false}, {9, 63, 0, false}};
    for (const auto& [word, bit, category, isOpen] : cases) {
        const EquipmentBoardData row{.saveBitPosition = bit, .saveSlot = word, .slotCategory = category};
        EXPECT_EQ(EquipmentBoardInfo::IsOpen(normal, extra, row), isOpen) << word << " " << bit << " " << category;
    }
    // The same board as base and extra gives each slot once.
    const EquipmentBoardInfo twice(1, 1, 0, {}, {});
    EXPECT_EQ(CodesOf(twice.Slots()), (Codes{0, 1, 2, 3, 4, 5, 6}));
    EXPECT_FALSE(twice.IsOpenAnySlot());
    EXPECT_EQ(twice.GetOpenedSlotNum(), 0u);
}

TEST_F(EquipmentBoardInfoTest, TheStatsOfAWornItemIncludeItsBoardAndItsAuxiliaryEquipment)
{
    Wear({{.itemcode = sword,
        .openslot = Opened({1, 2, 3, 4, 5, 6}),
        .limitbreakcount = 2,
        .aux_equipment = {{0}, {plainSword}, {1'000'000'099}}}});
    // Set after the item is worn: the maximum awakening reads it from the wearer at each call.
    Hero()->ExtraEquipmentLimitBreakCount = 1;
    const auto worn = Sword();
    EXPECT_EQ(worn->AuxiliaryArmorsParam.atk, 3);
    // (100 + 3 from auxiliary equipment + 12 from the board) * 1.1 * 1.1
    EXPECT_EQ(worn->NowArmorParam().Get(STATUS::ATK), 139);
    EXPECT_EQ(worn->NowArmorParam().Get(STATUS::DAMAGE_RATE), 5);
    EXPECT_EQ(worn->NowArmorParam().Get(STATUS::INT), 0);
    EXPECT_EQ(worn->CurrentAwakeningValue(), 3u);
    // 1 from the hero, 2 limit breaks and the remaining 3 from the item's master data.
    EXPECT_EQ(worn->MaxAwakeningValue(), 6u);
    EXPECT_TRUE(worn->equipmentBoardInfo->HasOpenEffect(4));

    // The clone's items must point to the clone, not to the original hero. Once the clone is
    // dropped, the item that is still held here must report no wearer.
    auto clone = Hero()->Clone();
    const auto ofClone = clone->EquipmentInventoryInfos().at(0);
    EXPECT_EQ(ofClone->CharacterInfo(), clone);
    clone.reset();
    EXPECT_FALSE(ofClone->CharacterInfo()) << "a worn item keeps its wearer alive";
}

// Slot 4 comes before 3 in the full list because the search goes down through 2 first. With 2
// excluded, 4 is reached through 3 instead. Slot 5 blocks the way to 6 until it is open.
TEST_F(EquipmentBoardInfoTest, AvailableSlotsAreThoseThatCanBeReachedAndPaid)
{
    const struct {
        const char* name;
        equipboardslot_struct open;
        bool excludesSpecial;
        std::uint32_t gold, red, blue, rate;
        Codes expected;
    } cases[] = {
        {"nothing through an awakening slot", {}, false, 9999, 9, 9, 100, {1, 2, 4, 3}},
        {"around a special slot", {}, true, 9999, 9, 9, 100, {1, 3, 4}},
        {"a cheaper one after one that is too dear", {}, false, 600, 9, 9, 100, {1, 2, 3}},
        {"at a campaign's rate", {}, false, 500, 9, 9, 50, {1, 2, 4, 3}},
        {"as far as the runes go", {}, false, 9999, 2, 1, 100, {1, 2}},
        {"through the open one of two parents", Opened({3}), false, 9999, 0, 2, 100, {4}},
        {"beyond an open awakening slot", Opened({1, 2, 3, 4, 5}), false, 9999, 9, 9, 100, {6}},
    };
    for (const auto& one : cases) {
        Own({{gold, one.gold}, {redRune, one.red}, {blueRune, one.blue}});
        const EquipmentBoardInfo board({.itemcode = sword, .openslot = one.open});
        EXPECT_EQ(CodesOf(board.GetAvailableSlot(one.excludesSpecial, true, one.rate)), one.expected) << one.name;
    }
}

} // namespace
} // namespace yondel
