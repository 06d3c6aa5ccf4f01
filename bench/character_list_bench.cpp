// The open character window computes the stats of 500 equipped characters anew, filters them, sorts them by battle
// power and fills its list again. The reference sorts as many plain numbers.
#include "characters/menu/character_window.h"
#include "characters/pickers/character_lists.h"
#include "characters/testing/character_stage.h"
#include "items/filters/sort_buttons.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace yondel;

namespace {

constexpr std::uint32_t owned = 500;

struct Crowd : CharacterStage {
    Crowd()
    {
        using enum enum_effecttype::type;
        constexpr std::uint64_t sword = DataUtility::TokenToCode(enum_item_code_token::equipment) + 1, coat = sword + 1;
        master.Set(&YondelDatabase::ItemTable,
            {{sword, {.code = sword, .baseParam = &*master.One(ArmorParam{.vitality = 9})}},
                {coat, {.code = coat, .baseParam = &*master.One(ArmorParam{.vitality = 99})}}});
        // The characters below carry only the skills 1 and 2. Skill 3 is in the table because 2
        // names it as its additional one.
        master.Set(&YondelDatabase::PassiveSkillTable,
            {{1, {.code = 1, .effectType = rate_hp, .effectValue = 10}},
                {2, {.code = 2, .effectType = add_hp, .effectValue = 6, .addititonalCode = 3}},
                {3, {.code = 3, .effectType = rate_physics_attack, .effectValue = 50}}});
        // A fixed seed, so that each run filters and sorts the same characters.
        std::mt19937 random(1);
        std::vector<characterinformation_struct> characters;
        for (std::uint32_t serial = 1; serial <= owned; ++serial) {
            // Every tenth character is an ann and the rest are wolves, which makes 50 and 450.
            auto& character = characters.emplace_back(Character(serial, serial % 10 ? wolf : ann, 1 + random() % 4));
            character.equipment = {{.itemcode = sword}, {.itemcode = coat}};
            character.passiveskill = {1, 2};
            // Spreads the values from 0 to 999, so that the characters differ in more than their
            // level and the sorting has work to do.
            character.individualvalue.hp = random() % 1000;
        }
        Have(characters);
    }
    // The stage is a test fixture. It needs a body before an object of it can be made outside a
    // test.
    void TestBody() override {}
};

void SortNumbers(benchmark::State& state)
{
    std::vector<std::uint32_t> powers(owned);
    std::mt19937 random(1);
    for (auto _ : state) {
        // Fresh numbers each time, since sorting a sorted list would be quicker; making them is
        // part of the measured time. Without std::ref, generate would work on a copy of the
        // generator and produce the same numbers in every pass.
        std::ranges::generate(powers, std::ref(random));
        std::ranges::sort(powers);
        benchmark::ClobberMemory();
    }
}
BENCHMARK(SortNumbers)->Unit(benchmark::kMicrosecond);

void RefillCharacterList(benchmark::State& state)
{
    Crowd stage;
    // Filter and sort key are set before the loop, so that each refill applies both.
    CharacterFilter().AttributeFilter = 2;
    auto& window = stage.OpenWindow();
    window.object.FirstBelow<CharacterSortButton>()->SetSortKey(InventorySortKey::BattlePower);
    for (auto _ : state) {
        // Without this, only the first pass would compute the stats, and the others would find
        // them in each character's cache.
        for (std::uint32_t serial = 1; serial <= owned; ++serial) Crowd::Owned(serial)->ClearParameterInfoCache();
        window.ResetCells();
    }
    // Shows how many characters passed the filter. A very low number would explain a quick result.
    state.counters["listed"] = double(FilteredCharacters().size());
}
BENCHMARK(RefillCharacterList)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
