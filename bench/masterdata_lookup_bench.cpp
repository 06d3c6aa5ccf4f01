// Looks rows up by key, compared with std::unordered_map; and filters a long chat line, compared with a plain search
// for each of the forbidden words.
#include "masterdata/helpers/ngword_table_helper.h"
#include "masterdata/lookup.h"
#include "masterdata/testing/test_master.h"
#include "masterdata/writer.h"

#include <benchmark/benchmark.h>

#include <unordered_map>

using namespace yondel;

namespace {

constexpr std::uint32_t rowCount = 20'000;

// Codes ascend in steps of 100: row 3 has 60,000,000,300.
std::uint64_t Code(std::uint32_t i) { return 60'000'000'000 + std::uint64_t{i} * 100; }

/// Random codes, since the game looks rows up in no particular order.
const std::vector<std::uint64_t>& Asked()
{
    static const auto codes = [] {
        std::vector<std::uint64_t> all(1 << 16);
        std::uint32_t random = 1;
        // The product wraps at 32 bits, and the division keeps the upper 16, which vary better
        // than the lower ones in such a generator. The first step gives 1,015,568,748, so row
        // 15,496. The fixed start makes both lookups ask for the same codes.
        for (std::uint64_t& code : all) code = Code((random = random * 1664525 + 1013904223) / 65536 % rowCount);
        return all;
    }();
    return codes;
}

void FindRow(benchmark::State& state)
{
    static const auto items = [] {
        std::string file;
        for (std::uint32_t i = 0; i < rowCount; ++i) {
            // Each row is written as a small file of its own. The files are joined end to end and
            // read back as one database with all rows.
            MasterBuilder one;
            one.Set(&YondelDatabase::ItemTable, {{Code(i), {.code = Code(i)}}});
            file += WriteFile(one.Root());
        }
        return ReadFile<YondelDatabase>(file);
    }();
    const auto& asked = Asked();
    std::size_t i = 0;
    // The result is used without a check: Asked() takes its codes from the same `rowCount` rows,
    // so each of them has a row. The index wraps after 65,536 lookups.
    for (auto _ : state) benchmark::DoNotOptimize(Find(items->ItemTable, asked[++i % asked.size()])->rarity);
}
BENCHMARK(FindRow);

void FindInUnorderedMap(benchmark::State& state)
{
    static const auto items = [] {
        std::unordered_map<std::uint64_t, ItemData> map;
        for (std::uint32_t i = 0; i < rowCount; ++i) map[Code(i)].code = Code(i);
        return map;
    }();
    const auto& asked = Asked();
    std::size_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(items.find(asked[++i % asked.size()])->second.rarity);
}
BENCHMARK(FindInUnorderedMap);

/// 3,000 forbidden words, and a chat line of about 500 letters in which one of them occurs several times.
struct Chat {
    Chat()
    {
        // The closing "x" keeps one word from matching inside another, as "word7" would in
        // "word70".
        for (int i = 0; i < 3000; ++i) words.push_back("word" + std::to_string(i * 7) + "x");
        MasterBuilder rows;
        std::string file;
        for (const std::string& word : words) {
            rows.Set(&YondelDatabase::NgwordTable, {{word, "***"}});
            file += WriteFile(rows.Root());
        }
        // ReplaceNGWord is given only the line and the mask, so the words have to be in the shared
        // database before the loop starts.
        DatabaseAsset::GetInstance().Use(ReadFile<YondelDatabase>(file));
        while (line.size() < 500) line += line.size() % 90 < 12 ? "WORD700X " : "some more talk ";
    }
    std::vector<std::string> words;
    // Ends at 507 letters, with "WORD700X" at 0, 9 and 93.
    std::string line;
};

void MaskLongChatLine(benchmark::State& state)
{
    // Static, because the library may call this function several times while it settles the number
    // of iterations.
    static const Chat chat;
    for (auto _ : state) benchmark::DoNotOptimize(NgwordTableHelper::ReplaceNGWord(chat.line, "****"));
}
BENCHMARK(MaskLongChatLine)->Unit(benchmark::kMicrosecond);

void SearchForEachWord(benchmark::State& state)
{
    static const Chat chat;
    for (auto _ : state) {
        std::size_t found = 0;
        // The line has its word in capitals, which find does not match, so each search runs
        // through the whole line.
        for (const std::string& word : chat.words) found += chat.line.find(word) != std::string::npos;
        benchmark::DoNotOptimize(found);
    }
}
BENCHMARK(SearchForEachWord)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
