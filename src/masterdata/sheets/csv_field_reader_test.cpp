/*
 * Checks the CSV reader on small tables: the search for the header, cells read as numbers, flags
 * and dates, and translation. The second test puts one text in two columns to show that a
 * translation belongs to its column.
 */
#include "masterdata/sheets/csv_field_reader.h"

#include "engine/error.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

TEST(CsvFieldReader, ReadsCellsByColumnName)
{
    int header = 9;
    EXPECT_FALSE(CsvFieldReader::FindAndParseFields({"##code"}, header)); // a header in the last line doesn't count
    // Column 2 has no name and column 3 repeats "code", so 12 is read below and not 99.
    auto reader = CsvFieldReader::FindAndParseFields({"# notes", "##id,code,,code,name1,name2,open", "x"}, header);
    ASSERT_TRUE(reader);
    EXPECT_EQ(header, 1);
    EXPECT_EQ(reader->GetFieldIndex("code"), 1);
    EXPECT_EQ(reader->GetOrderedFields()[3], "");

    reader->SetLine({"7", "12", "", "99", "one\\ntwo", "", "TRUE"});
    EXPECT_EQ(reader->Read_int("code"), 12);
    EXPECT_EQ(reader->Get("nothing"), "");
    EXPECT_EQ(reader->Read_uint("name2", 5), 5u);
    // Only an empty cell gives the default 5; text that is no number gives 0.
    EXPECT_EQ(reader->Read_uint("name1", 5), 0u);
    EXPECT_TRUE(reader->Read_intbool("name1", true));
    EXPECT_TRUE(reader->Read_bool("open"));
    EXPECT_THROW(reader->Read_bool("name1"), Error);
    EXPECT_EQ(reader->Read_All("^name"), (std::vector<std::string>{"one\ntwo", ""}));
    reader->SetLineData("code", std::string("2020-01-05 09:30:00"));
    EXPECT_EQ(reader->Read_yyyyMMddHHmmConverted("code").hour, 9);
    EXPECT_THROW(reader->SetLineData("nothing", true), Error);
}

TEST(CsvFieldReader, TranslatesTextsAndDropsNotesForTranslators)
{
    CsvFieldReader reader;
    reader.ReadField({"name", "code"});
    // The empty translation of "盾" counts as none, so the original text comes back below.
    reader.SetTranslateDictionary({{"name,剣", "Sword"}, {"name,盾", ""}});
    const auto name = [&](const char* cell) {
        reader.SetLine({cell, cell});
        return reader.Get("name");
    };
    EXPECT_EQ(name("剣"), "Sword");
    EXPECT_EQ(reader.Get("code"), "剣");
    EXPECT_EQ(name("^short^ ^new^盾"), "盾");
    // A single "^" encloses nothing, so it stays part of the text.
    EXPECT_EQ(name("^盾"), "^盾");
    EXPECT_EQ(name("^a^b"), "^a^b"); // in an ASCII text the notes stay
}

} // namespace
} // namespace yondel
