/*
 * Checks the word filters against small tables set through TestMaster, and the cleaning of names
 * on a real UIInput in a scene. The same inputs go through AnalysisNGWord and ReplaceNGWord, so
 * the table of cases shows where exact and folded comparison differ.
 */
#include "masterdata/helpers/ngword_table_helper.h"

#include "masterdata/testing/test_master.h"

#include "engine/scene.h"
#include "engine/ui/ui_input.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(ForbiddenWords, AreReplacedAndMasked)
{
    TestMaster master;
    // "a.b" and "(" show that words are plain text and not patterns. The empty word must be
    // skipped, so "never" may not turn up in a result.
    master.Set(&YondelDatabase::NgwordTable,
        {{"bad", "***"}, {"a.b", "dot"}, {"dotty", ""}, {"(", "x"}, {"ÄRGER", "é"}, {"", "never"}, {"ＷＣ", "wc"}});
    const struct {
        const char* text;
        const char* replaced;
        const char* masked;
    } cases[] = {
        {"", "", ""},
        {"a good word", "a good word", "a good word"},
        {"bad BAD bad", "*** BAD ***", "# # #"},
        {"BAD", "BAD", "#"}, // AnalysisNGWord compares the exact case
        {"a.b axb", "dot axb", "# axb"},
        {"a.bty", "", "#ty"}, // the result of one replacement is searched for further words
        {"((", "xx", "##"},
        {"so ein Ärger!", "so ein Ärger!", "so ein #!"},
        {"ｗｃ と 日本", "ｗｃ と 日本", "# と 日本"},
    };
    // For "a.bty" the first function makes "dotty" from "dot" and then removes it as a word of its
    // own. The second makes "#ty", in which no further word is found.
    for (const auto& one : cases) {
        EXPECT_EQ(NgwordTableHelper::AnalysisNGWord(one.text), one.replaced);
        EXPECT_EQ(NgwordTableHelper::ReplaceNGWord(one.text, "#"), one.masked);
    }
    // The Kelvin sign has three bytes but folds to the single byte "k", so the last "bad" is cut
    // correctly only if offsets are mapped back. The invalid byte must survive unchanged.
    EXPECT_EQ(NgwordTableHelper::ReplaceNGWord("Bad \xFF Kelvin \xE2\x84\xAA bad", ""), " \xFF Kelvin \xE2\x84\xAA ");

    // The list of words follows a change of the master data.
    master.Set(&YondelDatabase::NgwordTable, {{"good", ""}});
    // The calls above have already built the list; a stale one would give "good #" here.
    EXPECT_EQ(NgwordTableHelper::ReplaceNGWord("good BAD", "#"), "# BAD");
}

TEST(ForbiddenWords, AreFoundInNamesInAnyCase)
{
    TestMaster master;
    master.Set(&YondelDatabase::NameNgwordTable, {{"bad"}, {"EVIL"}});
    EXPECT_TRUE(NgwordTableHelper::IsNameContainNGWord("BadGuy"));
    // "EVIL" is found inside a longer word, and the case of the table entry doesn't matter either.
    EXPECT_TRUE(NgwordTableHelper::IsNameContainNGWord("devil"));
    EXPECT_FALSE(NgwordTableHelper::IsNameContainNGWord("Ann"));
    EXPECT_FALSE(NgwordTableHelper::IsNameContainNGWord(""));
}

TEST(ForbiddenWords, InvalidCharactersAreRemovedFromNamesAndTexts)
{
    Scene scene;
    UIInput& input = scene.Create("name").Add<UIInput>();
    // U+2003 is removed at the ends of a name but kept between letters, unlike the ordinary and
    // the ideographic space, which vanish everywhere.
    const struct {
        const char* typed;
        const char* name;
    } cases[] = {{" Ann Lee\n", "AnnLee"}, {"あ\u3000い", "あい"}, {"Ann\U0001F600", "Ann"},
        {"\u2003A\u2003B", "A\u2003B"}, {"Ann", "Ann"}, {" \u2003", ""}};
    for (const auto& one : cases) {
        input.SetValue(one.typed);
        NgwordTableHelper::OnUpdateNameField(input);
        EXPECT_EQ(input.Value(), one.name);
    }
    EXPECT_TRUE(NgwordTableHelper::CheckWebErrorWord("50%"));
    EXPECT_FALSE(NgwordTableHelper::CheckWebErrorWord("half"));
    EXPECT_EQ(NgwordTableHelper::AnalysisWebErrorWord("a;b&c%d"), "abcd");
}

} // namespace
} // namespace yondel
