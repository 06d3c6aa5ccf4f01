// Applies an update of 1,000 items to an inventory of 10,000: first with items of all kinds, then of each kind alone.
// The reference copies the same records into plain hash maps.
#include "items/inventory/item_inventory_model.h"
#include "protocol/structs.h"

#include <benchmark/benchmark.h>

#include <numeric>
#include <random>
#include <tuple>

using namespace yondel;

namespace {

// Numbers run from 1 to owned. With a single kind the first message holds them all, so the update
// only touches items that are already there.
constexpr std::uint32_t owned = 10'000, changed = 1'000;

std::uint64_t Code(enum_item_code_token::type kind, std::uint32_t number)
{
    return DataUtility::TokenToCode(kind) + number;
}

// Each struct describes one kind of item: where a message has it, its key, and what an item of a given number looks
// like.

struct Stacked {
    static auto& In(inventory_struct& message) { return message.stackitem.stackitems; }
    static std::uint64_t KeyOf(const stack_item_struct& item) { return item.itemcode; }
    static stack_item_struct Thing(std::uint32_t number)
    {
        // The number goes into the code itself, as stacked items have no serial and the code is
        // their key.
        return {Code(enum_item_code_token::material, number), number};
    }
};
// Inherits In and KeyOf, so equipment travels in the same list as the stacked items and differs
// only in its codes.
struct Equipment : Stacked {
    static stack_item_struct Thing(std::uint32_t number)
    {
        return {Code(enum_item_code_token::equipment, number), number};
    }
};
struct YondelParts {
    static auto& In(inventory_struct& message) { return message.yondelparts.parts; }
    static std::uint32_t KeyOf(const yondel_parts_struct& part) { return part.serial; }
    static yondel_parts_struct Thing(std::uint32_t number)
    {
        // Serials are unique while codes repeat after 100: part 250 has the same code as part 150.
        return {.serial = number, .code = Code(enum_item_code_token::yondel_parts, number % 100)};
    }
};
struct Accessories {
    static auto& In(inventory_struct& message) { return message.accessory.accessories; }
    static std::uint32_t KeyOf(const accessory_item_struct& item) { return item.inventoryslotid; }
    static accessory_item_struct Thing(std::uint32_t number)
    {
        return {.inventoryslotid = number,
            .itemcode = Code(enum_item_code_token::accessory, number % 100),
            .effects = {{1, 1}, {2, 2}, {3, 3}}};
    }
};
struct Others {
    static auto& In(inventory_struct& message) { return message.another.items; }
    static std::uint32_t KeyOf(const item_struct& item) { return item.serial; }
    static item_struct Thing(std::uint32_t number)
    {
        return {.serial = number, .itemcode = Code(enum_item_code_token::yondel_facilities, number % 100)};
    }
};
struct Characters {
    static auto& In(inventory_struct& message) { return message.character.characters; }
    static std::uint32_t KeyOf(const characterinformation_struct& character) { return character.serial; }
    static characterinformation_struct Thing(std::uint32_t number)
    {
        // The lists give each character memory of its own, so copying one costs far more than
        // copying a flat record.
        return {.serial = number,
            .code = Code(enum_item_code_token::character, number % 100),
            .name = "Hero",
            .level = {.level = 7},
            .avatar = std::vector<std::uint64_t>(11),
            .equipment = std::vector<equip_item_struct>(2),
            .activeskill = {1, 2, 3},
            .passiveskill = {1, 2, 3}};
    }
};

/// A message with `count` items, equally many of each kind.
template <class... Kinds> inventory_struct Message(std::uint32_t count)
{
    std::vector<std::uint32_t> numbers(owned);
    std::iota(numbers.begin(), numbers.end(), 1);
    // The seed is the count, so both benchmarks get the same messages in every run. The count must
    // not exceed owned, or the numbers run out.
    std::ranges::shuffle(numbers, std::mt19937(count));
    inventory_struct message{.flag = 0x3e};
    // Each turn of the loop gives one item to each kind, from left to right, and i advances
    // inside. The check stands before each item because the count need not divide evenly: 1,000
    // items of six kinds make 166 full rounds, and the first four kinds get one more.
    for (std::uint32_t i = 0; i < count;)
        ((i < count ? Kinds::In(message).push_back(Kinds::Thing(numbers[i++])) : void()), ...);
    return message;
}

template <class Kind> struct HashMap {
    using Thing = decltype(Kind::Thing(0));
    std::unordered_map<decltype(Kind::KeyOf(Thing())), Thing> things;
    // Assigns the whole record with its lists, and adds it if the key is new.
    void Copy(inventory_struct& message)
    {
        for (const Thing& thing : Kind::In(message)) things[Kind::KeyOf(thing)] = thing;
    }
};

template <class... Kinds> void CopyIntoHashMap(benchmark::State& state)
{
    // One map for each kind, found by its type, so a kind may appear only once in the list.
    std::tuple<HashMap<Kinds>...> maps;
    const auto copy = [&](inventory_struct& message) { (std::get<HashMap<Kinds>>(maps).Copy(message), ...); };
    inventory_struct all = Message<Kinds...>(owned), update = Message<Kinds...>(changed);
    // The 10,000 items go in before the clock starts; only the update is timed.
    copy(all);
    for (auto _ : state) copy(update);
}

template <class... Kinds> void Update(benchmark::State& state)
{
    ItemInventoryModel inventory;
    inventory.OnUpdateInventory(Message<Kinds...>(owned), {});
    const inventory_struct update = Message<Kinds...>(changed);
    // The same update is applied each time, so from the second pass on it brings values that the
    // inventory has already received.
    for (auto _ : state) inventory.OnUpdateInventory(update, {});
}

// Takes any number of arguments because the commas between the kinds would otherwise split them.
// Each use registers the reference and the model side by side.
#define COMPARE(...)                                                                                                   \
    BENCHMARK(CopyIntoHashMap<__VA_ARGS__>)->Unit(benchmark::kMicrosecond);                                            \
    BENCHMARK(Update<__VA_ARGS__>)->Unit(benchmark::kMicrosecond);
COMPARE(Stacked, Equipment, YondelParts, Accessories, Others, Characters)
COMPARE(Stacked)
COMPARE(Equipment)
COMPARE(YondelParts)
COMPARE(Accessories)
COMPARE(Others)
COMPARE(Characters)

} // namespace

BENCHMARK_MAIN();
