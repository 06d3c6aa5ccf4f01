/*
 * Tests the sequence helpers, the ordered dictionary, the JSON form of stored lists, the grid, and
 * the lookup of layers and motion names. Each test stands alone and shares no state with the
 * others. Results are mostly compared as text or whole vectors, so that the order is checked along
 * with the content.
 */
#include "core/motion_id.h"
#include "core/names.h"
#include "core/settings/stored_lists.h"

#include <gtest/gtest.h>
#include <map>

namespace yondel {
namespace {

// Puts a space after each element, the last one included, which is why the expected texts end with
// a space.
std::string Joined(const std::vector<std::string>& choices)
{
    std::string text;
    for (const std::string& choice : choices) text += choice + " ";
    return text;
}

TEST(Sequences, HelpersCombineDeduplicateAndZipElements)
{
    const auto choices = [](const std::string& elements, int count, bool repeat) {
        std::vector<std::string> result;
        for (const auto& choice : Combination(std::vector<char>(elements.begin(), elements.end()), count, repeat))
            result.emplace_back(choice.begin(), choice.end());
        return Joined(result);
    };
    // a is joined with the rest "bc", then b with "c"; c has nothing left to pair with.
    EXPECT_EQ(choices("abc", 2, false), "ab ac bc ");
    EXPECT_EQ(choices("abc", 3, false), "abc ");
    EXPECT_EQ(choices("ab", 3, false), "");
    EXPECT_EQ(choices("ab", 0, true), "");
    EXPECT_EQ(choices("ab", 2, true), "aa ab ba bb ");
    const std::vector<std::string> words{"x1", "y", "x2"};
    // The key is the first letter, so x2 is dropped as a repeat of x1.
    EXPECT_EQ(Joined(Distinct(words, [](const std::string& word) { return word[0]; })), "x1 y ");
    EXPECT_EQ(Joined(Zip(words, std::vector<int>{7, 8},
                  [](const std::string& word, int n) { return word + std::to_string(n); })),
        "x17 y8 ");
    // The map is walked by key: 5 is odd, 8 is the first even value, and 6 is never reached.
    EXPECT_EQ(FirstOrDefault(std::map<int, int>{{1, 5}, {2, 8}, {3, 6}}, [](int value) { return value % 2 == 0; }), 8);
}

TEST(Dictionary, KeepsTheOrderOfInsertion)
{
    SerializableDictionary<std::string, int> dictionary;
    for (const auto& [key, value] : std::vector<std::pair<std::string, int>>{{"c", 1}, {"a", 1}, {"b", 2}, {"c", 9}})
        dictionary.Add(key, value);
    // Removing a moves b from place 2 to place 1, which the lookup of b below depends on. Adding a
    // again puts it at the end. The second c was ignored, so c keeps 1.
    dictionary.Remove("a");
    dictionary.Add("a", 3);
    EXPECT_EQ(dictionary.GetKeyAccessValue("b"), 2);
    EXPECT_EQ(dictionary.GetKeyAccessValue("x"), 0);
    using Stored = TzemvoJsonSerializationDictionary<std::string, int>;
    EXPECT_EQ(ToText(Stored{dictionary}), R"({"m_Keys":["c","b","a"],"m_Values":[1,2,3]})");
    EXPECT_EQ(FromText<Stored>(R"({"m_Keys":["a","b","a"],"m_Values":[1,2]})").m_Target.Count(), 2);
}

TEST(StoredLists, UseTheJsonFormatOfEarlierVersions)
{
    using Towers = TzemvoJsonSerializationList<std::uint32_t>;
    EXPECT_EQ(ToText(Towers{{3, 5}}), R"({"m_Target":[3,5]})");
    EXPECT_EQ(FromText<Towers>(R"({"m_Target":[3,5]})").m_Target, (std::vector<std::uint32_t>{3, 5}));
    // Text that breaks off gives an empty list instead of an exception.
    EXPECT_TRUE(FromText<Towers>("{\"m_Target\":[3,").m_Target.empty());
    const std::vector<bool> bits{true, false, true, false};
    // The text starts with the last flag: reading 0101 from its end gives true, false, true,
    // false.
    EXPECT_EQ(ToText(TzemvoJsonSerializationBitArray{bits}), R"({"m_Flags":"0101"})");
    EXPECT_EQ(FromText<TzemvoJsonSerializationBitArray>(R"({"m_Flags":"0101"})").m_Target, bits);
}

TEST(Grid2D, SetsWholeRowsAndColumnsAndRejectsCellsOutsideOfIt)
{
    Grid2D<int> grid(3, 2);
    grid.SetRowValues(1, 5);
    // The column is set after the row and so wins where they cross: 0 0 0 5 5 5 becomes 7 0 0 7 5
    // 5.
    grid.SetColumnValues(0, 7);
    EXPECT_EQ(grid.To1DArray(), (std::vector{7, 0, 0, 7, 5, 5}));
    EXPECT_THROW(grid.Get(3, 0), Error);
    // A grid with no columns has no rows either, so even cell 0, 0 is outside.
    EXPECT_THROW(Grid2D<int>(0, 2).Get(0, 0), Error);
}

TEST(Names, LayersAreFoundByNameAndMotionIdsConvertToNames)
{
    // These are checked while compiling, so a wrong layer stops the build.
    static_assert(LayerUtility::Hide.Layer == 15 && LayerUtility::Skydoom.Mask == 1u << 31);
    static_assert(LayerUtility::LayerCache("Nowhere").Layer == -1 && LayerUtility::LayerCache("Nowhere").Mask == 0);
    static_assert(LayerUtility::LayerCache("").Layer == -1);
    EXPECT_EQ(MOTION_ID_Strings::ToString(B_IDLE), "B_IDLE");
    // A value without a name is written as its number.
    EXPECT_EQ(MOTION_ID_Strings::ToString(static_cast<MOTION_ID>(501)), "501");
}

} // namespace
} // namespace yondel
