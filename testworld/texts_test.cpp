#include "engine/json.h"
#include "engine/platform/files.h"

#include <gtest/gtest.h>
#include <map>

namespace yondel {
namespace {

using namespace engine;
namespace fs = std::filesystem;

/// The file of each key, as often as it has one.
std::multimap<std::string, fs::path> Texts()
{
    std::multimap<std::string, fs::path> texts;
    for (const auto& file : fs::recursive_directory_iterator("testworld/content/Masters/YondelData.bytes")) {
        if (!file.path().filename().string().starts_with("StringTable.")) continue;
        const Json table = Json::Parse(ReadFile(file).value(), file.path().string());
        for (const auto& [key, text] : table.Members()) texts.emplace(key, file);
    }
    return texts;
}

/// Those that are written whole: one that ends in "_" or has a place to fill is completed by the code.
std::vector<std::string> KeysIn(const fs::path& file)
{
    const std::string source = ReadFile(file).value();
    const bool isCode = file.extension() != ".layout";
    std::vector<std::string> keys;
    for (std::size_t at = 0; (at = source.find("DIC_", at)) != source.npos; ++at) {
        const std::size_t line = source.rfind('\n', at) + 1;
        const std::size_t end =
            source.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_", at);
        const bool isComment = source.substr(line, at - line).find("// ") != source.npos;
        if (isComment || (isCode && (source[at - 1] != '"' || source[end] != '"')) || source[end - 1] == '_') continue;
        keys.push_back(source.substr(at, end - at));
    }
    return keys;
}

TEST(Texts, EveryKeyThatTheClientNamesHasOne)
{
    const auto texts = Texts();
    std::string missing;
    int named = 0;
    for (const char* folder : {"src", "content/Layouts"}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (!file.is_regular_file() || file.path().string().ends_with("_test.cpp")) continue;
            for (const std::string& key : KeysIn(file)) {
                ++named;
                if (!texts.contains(key)) missing += "\n" + file.path().string() + ": " + key;
            }
        }
    }
    EXPECT_GT(named, 300) << "the sources were not found";
    EXPECT_TRUE(missing.empty()) << missing;
}

TEST(Texts, NoKeyHasTwo)
{
    const auto texts = Texts();
    for (const auto& [key, file] : texts) EXPECT_EQ(texts.count(key), 1u) << key << " in " << file;
}

} // namespace
} // namespace yondel
