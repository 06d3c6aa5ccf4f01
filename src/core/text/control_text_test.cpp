/*
 * Checks line splitting, the loading routine, file access and the reading of key-value entries.
 * Lambdas stand in for the asset source and listen to the log. They refer to local variables, so
 * each test removes its own before it ends.
 */
#include "core/text/control_text.h"

#include "engine/asset.h"
#include "engine/log.h"
#include "engine/routine.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

namespace yondel {
namespace {

TEST(ControlText, SplitsTextsIntoLines)
{
    const struct {
        std::string text;
        // The first list is what the plain read returns, the second what ReadData leaves after
        // dropping empty lines. A line with a single space isn't empty.
        TextLines all, filled;
    } cases[] = {
        {"A\r\nB\r\n", {"A", "B"}, {"A", "B"}},
        {"A\r\nB", {"A", "B"}, {"A", "B"}},
        {"A\n\nB\n", {"A", "", "B"}, {"A", "B"}},
        {"\xEF\xBB\xBF#,x\n \n", {"#,x", " "}, {"#,x", " "}},
        {"", {}, {}},
    };
    for (const auto& [text, all, filled] : cases) {
        SetAssetSource([&](const std::string& path) {
            auto asset = std::make_shared<TextAsset>();
            asset->text = text;
            // Other paths get null, which makes "Block/008" the missing resource.
            return path == "Block/007.txt" ? asset : nullptr;
        });
        EXPECT_EQ(ControlText::ReadActionDataFromExternalResources("Block/007"), all);
        EXPECT_EQ(ControlText::ReadData("Block/007"), filled);
        EXPECT_EQ(ControlText::ReadData("Block/008"), TextLines());
    }
    SetAssetSource({});
}

TEST(ControlText, TheLoadingRoutineEndsAfterTheCallback)
{
    std::function<void(std::shared_ptr<Asset>)> answer;
    // Keeps the callback instead of calling it, so that the test decides when loading ends.
    SetAssetSource({}, [&](const std::string&, auto loaded) { answer = loaded; });
    int answers = 0;
    // Adds 1 for an empty result and 100 for others, so a sum of 1 proves a single call without
    // lines.
    Routine routine =
        ControlText::LoadBlockCameraData("Way/1", [&](const TextLines& lines) { answers += lines.empty() ? 1 : 100; });
    EXPECT_TRUE(routine.Advance());
    answer(nullptr);
    EXPECT_FALSE(routine.Advance());
    EXPECT_EQ(answers, 1);
    SetAssetSource({});
}

TEST(ControlText, WritesAndReadsFiles)
{
    // The process id keeps test runs at the same time from sharing a file.
    const std::string path = testing::TempDir() + "control_text_test." + std::to_string(getpid());
    EXPECT_TRUE(ControlText::WriteData(false, path, TextLines{"a", "b"}));
    EXPECT_TRUE(ControlText::WriteData(true, path, "c"));
    // The list is written without line breaks and "c" is appended with one, so the file holds
    // "abc\n", a single line.
    EXPECT_EQ(ControlText::ReadFileData(path), TextLines{"abc"});
    std::filesystem::remove(path);
    EXPECT_THROW(ControlText::ReadFileData(path), Error);
    EXPECT_FALSE(ControlText::WriteData(false, path + "/nowhere", "c"));
}

TEST(KeyValues, ReadsEntriesThatFollowOneAnotherDirectlyAndLogsMalformedOnes)
{
    std::string logged;
    const int listener = AddLogListener([&](LogKind, std::string_view text) { logged += text; });
    const TextLines lines{"<A=1><B=2> <C=3>", "x<D=4>", "// <E=5>", " // <F=6>", "<G", "<H= a=b <", "<=1>"};
    const std::vector<KeyValue> expected{{"A", "1"}, {"B", "2"}, {"H", " a=b <"}, {"", "1"}};
    EXPECT_EQ(ReadKeyValues(lines, "camera.txt"), expected);
    EXPECT_NE(logged.find("camera.txt:5"), std::string::npos) << logged;
    RemoveLogListener(listener);
}

} // namespace
} // namespace yondel
