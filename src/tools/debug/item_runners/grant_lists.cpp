/*
 * Builds lists of item codes for debug grants, some by filtering the master tables and some from
 * fixed codes. Grant pairs each code of such a list with one count and hands the pairs to
 * GrantItems. The filters mostly look at the first digits of a code, so they depend on how the
 * codes are written in decimal.
 */
#include "tools/debug/item_runners/grant_lists.h"

#include "masterdata/helpers/item_table_helper.h"
#include "tools/debug/item_grants.h"

namespace yondel {

namespace {

using Codes = GrantLists::Codes;
// Both ends belong to the range.
struct Range {
    std::uint64_t first, last;
};

// Writes out each range in turn: 2000071001 to 2000071003 gives three codes. A range whose first
// code is above its last gives none.
Codes AllOf(std::initializer_list<Range> ranges)
{
    Codes codes;
    for (const Range& range : ranges)
        for (std::uint64_t code = range.first; code <= range.last; ++code) codes.push_back(code);
    return codes;
}

// Compares text and not size: "10" fits 10, 105 and 1000071001 alike.
bool Begins(std::uint64_t code, std::initializer_list<std::string_view> beginnings)
{
    const std::string text = std::to_string(code);
    return std::ranges::any_of(beginnings, [&](std::string_view beginning) { return text.starts_with(beginning); });
}

// Keeps the order in which the table is iterated, and calls the test at once, so a test may
// capture locals by reference.
template <class Table, class Test> Codes KeysOf(const Table& table, Test test)
{
    Codes codes;
    for (const auto& [code, row] : table)
        if (test(code, row)) codes.push_back(code);
    return codes;
}

} // namespace

Codes GrantLists::StackedItems()
{
    // Codes that begin with 14 are left out here and aren't taken by Equipment either, which
    // accepts 10 to 13.
    return KeysOf(Master().StackedItemTable,
        [](std::uint64_t code, const auto&) { return !Begins(code, {"10", "11", "12", "13", "14"}); });
}
Codes GrantLists::Equipment()
{
    return KeysOf(
        Master().ItemTable, [](std::uint64_t code, const auto&) { return Begins(code, {"10", "11", "12", "13"}); });
}
Codes GrantLists::YondelPartsAndBodies()
{
    // Parts are listed at level 1 only, while the bodies added below are taken without a test.
    Codes codes =
        KeysOf(Master().YondelPartsTable, [](std::uint64_t, const auto& row) { return OrEmpty(Row(&row)).level == 1; });
    for (const auto& [code, row] : Master().YondelTable) codes.push_back(code);
    return codes;
}

Codes GrantLists::GetYondelFacilityItemCodes(bool isMaxLevel)
{
    // The two lists don't cover the same facilities: eight of the first-level codes, such as
    // 22200010001, have no counterpart in the list for the highest level. GetGotItemCodes has
    // codes with the same first seven digits for these eight, such as 22200019999, so
    // FurnishYondel joins both lists.
    Codes codes = isMaxLevel
                      ? Codes{22200060012, 22210010006, 22210020006, 22210030004, 22210040006, 22200110004, 22200150005,
                            22200160004, 22200190004, 22200200003, 22200210004, 22200220002}
                      : Codes{22200010001, 22200030001, 22200040001, 22200050001, 22200060001, 22200070001, 22201010001,
                            22201020001, 22201030001, 22210010001, 22210020001, 22210030001, 22210040001, 22200110001,
                            22200150001, 22200160001, 22200190001, 22200200001, 22200210001, 22200220001};
    // These seven are added in either case, which makes 19 codes for the highest level and 27
    // otherwise.
    codes.insert(
        codes.end(), {22200170001, 22200180001, 22200120001, 22200130001, 22200140001, 22200240001, 22200250001});
    return codes;
}

Codes GrantLists::GetGotItemCodes()
{
    return {22200059999, 22200079999, 22200019999, 22200049999, 22200039999, 22201019999, 22201039999, 22201029999,
        22900019901, 22900029901};
}

Codes GrantLists::DebugItems()
{
    Codes codes = AllOf({{2000071001, 2000071003}, {2000072001, 2000072003}, {2000073001, 2000073003},
        {2000074001, 2000074003}, {2000075001, 2000075003}, {2000076001, 2000076003}, {3000061001, 3000061003},
        {3000062001, 3000062003}, {3000063001, 3000063003}, {3000064001, 3000064003}, {3000065001, 3000065003},
        {3000066001, 3000066003}, {3000061011, 3000061013}, {3000062011, 3000062013}, {3000063011, 3000063013},
        {3000064011, 3000064013}, {3000065011, 3000065013}, {3000066011, 3000066013}, {3000068001, 3000068010},
        {3000069001, 3000069003}, {3000069011, 3000069014}});
    // Listed singly because the numbers have gaps, such as 8000000503; with the 71 codes from the
    // ranges this makes 78.
    codes.insert(codes.end(), {8000000204, 8000000402, 8000000501, 8000000502, 8000000504, 8000000505, 8000000507});
    return codes;
}

Codes GrantLists::GetRuneCodes()
{
    // The ranges are split wherever the numbers jump, as between 5000031005 and 5000031101;
    // together they give 36 codes.
    return AllOf({{5000031001, 5000031005}, {5000031101, 5000031103}, {5000032001, 5000032004},
        {5000033001, 5000033004}, {5000034001, 5000034004}, {5000035001, 5000035004}, {5000036001, 5000036003},
        {5000037001, 5000037003}, {5000038001, 5000038003}, {5000039001, 5000039003}});
}

Codes GrantLists::GetAllCharacters(std::string_view codeBegins, std::uint32_t rarity)
{
    // A character is listed only if the default equipment for both slots exists as items, besides
    // matching the beginning and the rarity.
    return KeysOf(Master().CharacterTable, [&](std::uint64_t code, const CharacterData& data) {
        return Begins(code, {codeBegins}) && std::cmp_equal(data.rarity, rarity) &&
               ItemTableHelper::ExistItemData(data.defaultSlot1EquipItem) &&
               ItemTableHelper::ExistItemData(data.defaultSlot2EquipItem);
    });
}

void GrantLists::Grant(const Codes& codes, std::uint32_t count, std::function<void(std::size_t)> then)
{
    ItemGrants grants;
    // Duplicates are kept, so a code that is listed twice is granted twice and also counted twice
    // for the callback.
    for (const std::uint64_t code : codes) grants.emplace_back(code, count);
    GrantItems(grants, std::move(then));
}

} // namespace yondel
