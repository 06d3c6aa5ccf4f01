/*
 * Checks the expansion of commands against small master data tables that the tests fill
 * themselves. Most expectations compare a whole expanded text, which also shows what remains of
 * unknown commands and missing rows. The weather test stops the clock and sets the server's time
 * by hand, and the last test goes through a real label on a stage.
 */
#include "core/game_time.h"
#include "core/settings/chat_shortcut_words.h"
#include "masterdata/testing/test_master.h"
#include "ui/register.h"
#include "ui/widget/ui_text_analysis.h"

#include "engine/device_clock.h"
#include "engine/ui/ui_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

masterdata::Date JapaneseTime(int day, int hour, int minute = 0)
{
    // The master data contain local times in Japan, without a time zone.
    const DateTime instant = Calendar(2024, 5, day, hour, minute).Instant(Zone::Utc);
    // A millisecond has 10,000 ticks, and the constant moves the count's origin from 1970 to that
    // of the ticks.
    return {instant.milliseconds * 10'000 + masterdata::Date::ticksAt1970};
}

TEST(UITextAnalysisTest, CommandsInATextExpandToTheNamesThatTheyReferTo)
{
    TestMaster master;
    master.Set(&YondelDatabase::FieldNpcTable, {{8, {.code = 8, .name = "Bram"}}});
    master.Set(&YondelDatabase::MobTable, {{5, {.code = 5, .name = "Wolf"}}});
    master.Set(&YondelDatabase::TowerTable, {{.code = 3, .name = "Spire"}});
    // The achievement's name holds a command itself, so its case below needs two rounds of
    // expansion.
    master.Set(&YondelDatabasePartial::FishAchievementTable, {{2, {.code = 2, .name = "Friend of </npc_name$8>"}}});
    master.Set(&YondelDatabase::StringTable, {{"GREET", "{1}, meet </mob_name${2}>"}, {"LOOP", "a</str$LOOP>"},
                                                 {"DIC_SPECIES_TYPE_4", "Elf "}, {"DIC_CMN_AVATAR", "avatar"}});
    master.Set(&YondelDatabase::StackedItemTable, {{2000000007, {.id = 2000000007, .name = "Iron"}}});
    master.Set(&YondelDatabase::WorldAreaTable, {{1, {.code = 1, .name = "Dunes"}}});
    master.Set(&YondelDatabase::QuestTable, {{3, {.code = 3, .areaCode = 1, .reportCode = 8}}});
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "plain"},
        {"a <b> c", "a b c"},
        {"</unknown$3>", "/unknown$3"},
        {"to </npc_name$8>!", "to Bram!"},
        {"</npc_name$9>", ""},
        {"</mob_name$5> at </tower_name$3>", "Wolf at Spire"},
        {"</tower_name>", ""},
        {"</tower_name$x>", ""},
        {"</fish_achievement$2>", "Friend of Bram"},
        {"</str$GREET$Ada$5>", "Ada, meet Wolf"},
        {"</str$NONE$1>", ""},
        {"</str>", ""},
        {"</str$LOOP>", "aaaaaaa"},
        {"</avatar_name$4>", "Elf avatar"},
        {"</avatar_name$5>", ""},
        {"</item_name$2000000007>", " [c][00AB00]Iron[-][/c] "},
        {"</item_name$x>", ""},
        {"</q_area_name$3> </q_report_name> </q_target_num$3>", "Dunes Bram "},
        {"</instance_dungeon_region$2>", "--"},
    };
    // The value 3 stands in for a missing quest code: "</q_report_name>" finds quest 3, whose
    // reportCode 8 leads to Bram.
    for (const auto& [text, expanded] : cases)
        EXPECT_EQ(UITextAnalysis::Analysis(text, {.uintValue = 3}), expanded) << text;
    const auto fail = [](std::string_view, const TextAnalysis::OptionalArgs&) -> std::string {
        throw Error(ErrorKind::None, "a command that fails");
    };
    // Ten failures are more than the eight levels allowed. If a throw left the depth raised, the
    // ninth call would return an empty text and not throw.
    for (int i = 0; i < 10; ++i) EXPECT_THROW(UITextAnalysis::Analysis("</x>", fail), Error);
    EXPECT_EQ(UITextAnalysis::Analysis("plain"), "plain") << "failed commands must not count as recursion";
}

TEST(UITextAnalysisTest, CommandsInTheInitialChatShortcutsAreExpanded)
{
    RegisterSharedUI();
    TestMaster master;
    master.Set(&YondelDatabase::MobTable, {{5, {.code = 5, .name = "Wolf"}}});
    master.Settings({{"CHAT_SHORTCUT_MAX_COUNT", "1"}, {"CHAT_SHORTCUT_INITIAL_COUNT", "1"},
        {"CHAT_INITIAL_SHORTCUT_MESSAGE_1", "A </mob_name$5>!"}});
    // The stored message still holds the command; the setting must have expanded it by the time it
    // is read.
    EXPECT_EQ(ChatShortcutWordSetting().ShortcutWords.at(0).Message, "A Wolf!");
}

TEST(UITextAnalysisTest, ACommandExpandsToTheTimeUntilASpecialWeather)
{
    const ManualClock clock; // stops the server's clock, which runs on with the device's
    TestMaster master;
    master.Set(&YondelDatabase::StringTable, {{"WAIT", "{0} days {1} hours"}, {"NOW", "now"}, {"NONE", "never"}});
    // The nearer weather of group 7 is in the second row, so taking the first row would fail.
    // Group 8 starts earlier still and must be ignored.
    master.Set(&YondelDatabasePartial::SpecialWeatherTable,
        {{1, {.dramaGroupId = 7, .startTime = JapaneseTime(20, 0), .endTime = JapaneseTime(21, 0)}},
            {2, {.dramaGroupId = 7, .startTime = JapaneseTime(11, 15, 20), .endTime = JapaneseTime(12, 0)}},
            {3, {.dramaGroupId = 8, .startTime = JapaneseTime(10, 13), .endTime = JapaneseTime(12, 0)}}});
    const auto shown = [](const char* text, int day, int hour) {
        // The hours given are Japanese time, like those in the table.
        const DateTime now = Calendar(2024, 5, day, hour).Instant(Zone::Japan);
        ServerClock::GetInstance().Set(static_cast<std::uint64_t>(now.milliseconds));
        return UITextAnalysis::Analysis(text);
    };
    const char* command = "</special_weather_last_time$7$WAIT$NOW$NONE$d:H>";
    // From the 10th at 12:00 to the 11th at 15:20 is 1 day, 3 hours and 20 minutes; the capital H
    // counts the hour that has begun.
    EXPECT_EQ(shown(command, 10, 12), "1 days 4 hours");
    EXPECT_EQ(shown(command, 11, 20), "now");
    // The weather of the 11th is over, so the one on the 20th is next, in 7 days and 12 hours. H
    // adds one to full hours too.
    EXPECT_EQ(shown(command, 12, 12), "7 days 13 hours");
    EXPECT_EQ(shown(command, 22, 0), "never");
    // Without the list of units the command has one argument too few.
    EXPECT_EQ(shown("</special_weather_last_time$7$WAIT$NOW$NONE>", 10, 12), "");
    // The server's clock is shared, so the time set here must not reach other tests.
    ServerClock::GetInstance().Reset();
}

TEST(UITextAnalysisTest, ATruncatedTextEndsWithAWholeCharacterAndAnEllipsis)
{
    EXPECT_EQ(UITextAnalysis::LengthLimit("abcdef", 4), "abc…");
    EXPECT_EQ(UITextAnalysis::LengthLimit("abcdef", 6), "abcdef");
    EXPECT_EQ(UITextAnalysis::LengthLimit("abcdef", 0), "abcdef");
    // The emoji takes two UTF-16 units and only one of the three left beside the ellipsis is free,
    // so it is dropped whole.
    EXPECT_EQ(UITextAnalysis::LengthLimit("ab😀def", 4), "ab…");
}

TEST(UITextAnalysisTest, ALabelExpandsTheCommandsInItsText)
{
    TestMaster master;
    master.Set(&YondelDatabase::MobTable, {{5, {.code = 5, .name = "Wolf"}}});
    RegisterComponent<UILabelAnalysis>();
    UIStage stage;
    auto& label = *stage
                       .Make(R"({ "components": [ { "type": "UILabel", "width": 200, "height": 50 },
                                   { "type": "UILabelAnalysis", "targetUILabel": "#root" } ] })")
                       .Get<UILabel>();
    // The hook is in place once the stage has made the component, so a text set now is rewritten.
    label.SetText("a </mob_name$5>");
    EXPECT_EQ(label.Text(), "a Wolf");
}

} // namespace
} // namespace yondel
