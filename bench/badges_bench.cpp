// Computes the badges of the game menu and the character menu for an inventory of 500 characters and 2,000 items.
// Nothing has a badge, so that no search ends early. The reference looks each character's row up once.
#include "engine/platform/scripted.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/testing/test_master.h"
#include "menus/badges/badge_manager.h"
#include "protocol/structs.h"

#include <benchmark/benchmark.h>

using namespace yondel;

namespace {

constexpr std::uint32_t characters = 500, items = 2000;

struct Owner {
    Owner()
    {
        // The codes lie 100 apart, so that code / 100 gives each character a base character of its
        // own and no two count as duplicates.
        std::vector<Entry<std::uint64_t, CharacterData>> rows;
        inventory_struct owned{.flag = ItemInventoryModel::Stacked | ItemInventoryModel::Characters};
        for (std::uint32_t i = 1; i <= characters; ++i) {
            const std::uint64_t code = DataUtility::TokenToCode(enum_item_code_token::character) + i * 100;
            rows.push_back({code, {.code = code, .baseCharacterCode = code / 100}});
            owned.character.characters.push_back({.serial = i, .code = code});
        }
        for (std::uint32_t i = 1; i <= items; ++i)
            owned.stackitem.stackitems.push_back({DataUtility::TokenToCode(enum_item_code_token::material) + i, i});
        // The order matters from here on: the tables are filled first, then the inventory arrives,
        // and only then do the badges go through the characters.
        master.Put(&YondelDatabase::CharacterTable, master.Entries(std::span(std::as_const(rows))));
        // One group under key 0 with two rows: a first step that costs 10, and the level 1 it
        // leads to.
        master.Set(&YondelDatabase::LimitBreakTable,
            {{0, master.Entries<std::uint32_t, LimitBreakData>({{0, {.cost = 10}}, {1, {.limitBreakLevel = 1}}})}});
        ItemInventoryModel::Get().OnUpdateInventory(owned, {});
        badges.CheckAllCharacter();
    }

    // Declared first, so that it exists before the master data and the badges are made and is
    // destroyed after them.
    ScriptedPlatform platform;
    // Makes the inherited Replace available for rows that are computed at run time. Set, used
    // above for the limit breaks, takes a list written out in the code.
    struct : TestMaster {
        void Put(auto table, auto rows) { Replace(table, rows); }
    } master;
    BadgeManager badges;
};

void BadgesRecount(benchmark::State& state)
{
    Owner owner;
    for (auto _ : state) {
        // The results are handed to DoNotOptimize because nobody else reads them, and the compiler
        // could otherwise drop the work.
        benchmark::DoNotOptimize(owner.badges.CheckGameMenu());
        benchmark::DoNotOptimize(owner.badges.CheckCharacterMenu());
        benchmark::DoNotOptimize(owner.badges.NewYondelPartsCount());
    }
}
BENCHMARK(BadgesRecount)->Unit(benchmark::kMicrosecond);

void BadgesRecountReference(benchmark::State& state)
{
    // The same owner as above, so both benchmarks go through the same 500 characters.
    Owner owner;
    for (auto _ : state)
        for (const auto& [serial, character] : ItemInventoryModel::Get().CharacterInventoryInfoDic())
            benchmark::DoNotOptimize(character->Data());
}
BENCHMARK(BadgesRecountReference)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
