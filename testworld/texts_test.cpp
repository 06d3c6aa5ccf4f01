#include "engine/json.h"
#include "engine/platform/files.h"

#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace yondel {
namespace {

using namespace engine;
namespace fs = std::filesystem;

using Texts = std::multimap<std::string, fs::path>; // each key with its file, once for each time that it has a text

void AddTexts(const fs::path& folder, std::string_view fileName, Texts& texts)
{
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        if (!file.path().filename().string().starts_with(fileName)) continue;
        const Json table = Json::Parse(ReadFile(file).value(), file.path().string());
        for (const auto& [key, text] : table.Members()) texts.emplace(key, file);
    }
}
Texts ClientTexts()
{
    Texts texts;
    AddTexts("content/Settings/Table/ClientTexts.bytes", "", texts);
    return texts;
}
Texts AllTexts()
{
    Texts texts = ClientTexts();
    AddTexts("testworld/content/Masters/YondelData.bytes", "StringTable.", texts);
    return texts;
}

/// The complete text keys in a file. Leaves out keys that code completes: those that end in "_" or have a placeholder.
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

TEST(Texts, EveryKeyThatTheClientUsesHasAText)
{
    const Texts texts = AllTexts();
    // Servers have no texts for keys that this project has added: those texts must be among the client's own.
    Texts known = ClientTexts();
    std::istringstream ofServers(ReadFile("testworld/texts_of_servers.txt").value());
    for (std::string key; ofServers >> key;) known.emplace(key, "");
    std::string missing, madeUp;
    int named = 0;
    for (const char* folder : {"src", "content/Layouts"}) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            if (!file.is_regular_file() || file.path().string().ends_with("_test.cpp")) continue;
            for (const std::string& key : KeysIn(file)) {
                ++named;
                if (!texts.contains(key)) missing += "\n" + file.path().string() + ": " + key;
                if (!known.contains(key)) madeUp += "\n" + file.path().string() + ": " + key;
            }
        }
    }
    EXPECT_GT(named, 300) << "the sources were not found";
    EXPECT_TRUE(missing.empty()) << missing;
    EXPECT_TRUE(madeUp.empty()) << madeUp;
}

TEST(Texts, NoKeyHasTwoTexts)
{
    const Texts texts = AllTexts();
    for (const auto& [key, file] : texts) EXPECT_EQ(texts.count(key), 1u) << key << " in " << file;
}

/// Collects the keys of a table's rows and of nested tables, as far as they are long enough to be told from other
/// numbers.
void AddCodes(const Json& rows, std::set<std::string>& codes)
{
    for (const auto& [key, row] : rows.Members()) {
        if (key.size() >= 5 && key.find_first_not_of("0123456789") == key.npos) codes.insert(key);
        AddCodes(row, codes);
    }
    for (const Json& row : rows.Items()) AddCodes(row, codes);
}

TEST(Layouts, UseNoCodesOfTheTestWorldsMasterData)
{
    std::set<std::string> codes;
    for (const auto& file : fs::recursive_directory_iterator("testworld/content/Masters/YondelData.bytes"))
        if (file.is_regular_file()) AddCodes(Json::Parse(ReadFile(file).value(), file.path().string()), codes);
    codes.erase("10000000000"); // every server has gold
    EXPECT_GT(codes.size(), 100u);
    for (const auto& file : fs::recursive_directory_iterator("content/Layouts")) {
        if (!file.is_regular_file()) continue;
        const std::string text = ReadFile(file).value();
        const std::regex number("[0-9]{5,}");
        for (std::sregex_iterator found(text.begin(), text.end(), number), end; found != end; ++found)
            EXPECT_FALSE(codes.contains(found->str()))
                << file.path() << ": " << found->str() << " belongs to a template of that world";
    }
}

} // namespace
} // namespace yondel
