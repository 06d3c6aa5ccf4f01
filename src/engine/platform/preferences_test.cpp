/*
 * Checks that values outlive the object that stored them, also after damage to the file or a
 * failed save. A restart is played by building a second Preferences on the same file, usually
 * after the first has gone out of scope. The fixture gives each test process its own folder and
 * removes it after each test.
 */
#include "engine/log.h"
#include "engine/platform/files.h"
#include "engine/platform/preferences.h"

#include <gtest/gtest.h>
#include <limits>
#include <unistd.h>

namespace engine {
namespace {

class PreferencesTest : public testing::Test {
protected:
    PreferencesTest() : folder(std::filesystem::temp_directory_path() / ("preferences." + std::to_string(getpid()))) {}
    ~PreferencesTest() override { std::filesystem::remove_all(folder); }
    const std::filesystem::path folder;
    // Built from `folder`, which must therefore be declared first. Nothing here creates "new", so
    // the first save has to.
    const std::filesystem::path file = folder / "new" / "preferences.json";
};

TEST_F(PreferencesTest, ValuesOfEachTypeSurviveARestart)
{
    {
        Preferences preferences(file);
        preferences.SetInt("number", std::numeric_limits<std::int32_t>::min());
        preferences.SetFloat("float", 1.0f);
        preferences.SetFloat("small", 0.1f);
        preferences.SetText("text", "\"é\n|");
        preferences.SetInt("gone", 1);
        preferences.Save();
        // The spare still holds "gone" after the next save, so this also shows that the main file
        // is the one read.
        preferences.Erase("gone");
        preferences.Save();
        preferences.SetInt("unsaved", 1);
    }
    const Preferences preferences(file);
    EXPECT_EQ(preferences.GetInt("number"), std::numeric_limits<std::int32_t>::min());
    EXPECT_EQ(preferences.GetFloat("float"), 1.0f);
    EXPECT_EQ(preferences.GetFloat("small"), 0.1f);
    EXPECT_EQ(preferences.GetText("text"), "\"é\n|");
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_FALSE(preferences.Has("unsaved"));
    EXPECT_EQ(preferences.GetInt("float", 7), 7) << "another type reads as the default";
    EXPECT_EQ(preferences.GetText("number", "none"), "none");
}

TEST_F(PreferencesTest, OnlyTheLastSaveIsLostIfTheFileIsDamaged)
{
    // An empty file, JSON that is cut off, and valid JSON that isn't an object.
    for (const std::string_view damage : {"", "{\"numbers\": {\"kept\": 1", "[]"}) {
        {
            Preferences preferences(file);
            preferences.SetInt("kept", 1);
            preferences.Save();
            preferences.SetText("last", damage.empty() ? "a" : std::string(damage));
            preferences.Save();
        }
        WriteFile(file, damage);
        {
            Preferences preferences(file);
            EXPECT_EQ(preferences.GetInt("kept"), 1) << damage;
            // No value was set since loading; this writes only because going back to the spare
            // counts as a change.
            preferences.Save();
        }
        EXPECT_EQ(Preferences(file).GetInt("kept"), 1) << damage;
    }
}

TEST_F(PreferencesTest, ADamagedFileIsLoggedWithoutWhatThePlayerWrote)
{
    WriteFile(file, R"({"texts": {"Chats": "meet me at)");
    std::string log;
    const int listener = AddLogListener([&](LogKind, std::string_view line) { log += line; });
    // With parentheses this line would declare a variable named `file` instead of making a
    // temporary object.
    Preferences{file};
    RemoveLogListener(listener);
    // Without this check the next one would also pass if nothing were logged.
    EXPECT_NE(log, "");
    EXPECT_EQ(log.find("meet me"), log.npos) << log;
}

TEST_F(PreferencesTest, ValuesOfAFailedSaveAreWrittenByTheNextOne)
{
    WriteFile(folder / "new", "a file where the folder should be");
    Preferences preferences(file);
    preferences.SetInt("kept", 1);
    preferences.Save();
    // Makes way for the folder. No value is set again, so the second save depends on the first
    // having left its change pending.
    std::filesystem::remove(folder / "new");
    preferences.Save();
    EXPECT_EQ(Preferences(file).GetInt("kept"), 1);
}

} // namespace
} // namespace engine
