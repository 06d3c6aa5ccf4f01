/*
 * Checks how master data is loaded, replaced and searched, with files that MasterBuilder and
 * WriteFile make in memory, so that the real reader takes part. The tests share the DatabaseAsset
 * singleton and have to leave it without data: the first one does so with Use(nullptr), the others
 * by letting their TestMaster go out of scope. RunPosted stands for the start of the next frame,
 * when replaced data is freed.
 */
#include "masterdata/dates.h"
#include "masterdata/derived.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "masterdata/testing/test_master.h"
#include "masterdata/writer.h"

#include "engine/asset.h"
#include "engine/main_queue.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

std::shared_ptr<TextAsset> File(std::string bytes)
{
    auto file = std::make_shared<TextAsset>();
    file->text = std::move(bytes);
    return file;
}

// Serves assets from a map instead of the device while it lives. The source captures this, so the
// destructor must take it away again.
class Assets {
public:
    Assets()
    {
        SetAssetSource([this](const std::string& path) {
            // Looked up at each request, so a test can add files after the source is set. An
            // unknown path gives null, like a missing file.
            const auto found = files.find(path);
            return found == files.end() ? nullptr : File(found->second);
        });
    }
    ~Assets() { SetAssetSource({}); }
    std::map<std::string, std::string> files;
};

TEST(DatabaseAsset, KeepsItsDataWhenTheNextFileIsDamaged)
{
    DatabaseAsset& asset = DatabaseAsset::GetInstance();
    EXPECT_FALSE(DatabaseAsset::Initialized());
    EXPECT_TRUE(Master().MobTable.empty());

    struct Follower : Tracked {
        void Follow() { ++updates; }
        int updates = 0;
    } follower;
    asset.OnDatabaseUpdated.Add<&Follower::Follow>(follower);
    // Has no link to the event: it must notice by itself that other data is in use.
    const Derived<std::uint32_t> mobs{[] { return static_cast<std::uint32_t>(Master().MobTable.size()); }};

    MasterBuilder builder;
    builder.Set(&YondelDatabase::MobTable, {{5, {.code = 5}}});
    asset.Deserialize(File(WriteFile(builder.Root())));
    EXPECT_EQ(*mobs, 1u);
    EXPECT_THROW(asset.Deserialize(File("\x01")), Error);
    EXPECT_THROW(asset.Deserialize(nullptr), Error);
    EXPECT_TRUE(Master().MobTable.Contains(5));
    // Still 1, because both failed loads threw before the event was raised.
    EXPECT_EQ(follower.updates, 1);

    // The rows of the previous data stay valid until the next frame.
    const Row<MobData> mob = Master().MobTable.Find(5);
    // An empty file is valid and gives empty tables.
    asset.Deserialize(File(""));
    EXPECT_EQ(mob->code, 5u);
    EXPECT_EQ(*mobs, 0u);
    // Frees the data that mob points into, so mob must not be read below this line.
    RunPosted();
    // Leaves the singleton without data for the tests that follow.
    asset.Use(nullptr);
}

TEST(DatabaseAsset, LoadsDramasOnDemandAndKeepsAllDataIfAFileCannotBeRead)
{
    Assets assets;
    MasterBuilder dramas;
    dramas.Set(&YondelDatabase::DramaTable, {{123456, dramas.Rows<DramaData>({{.text = "Hello"}})}});
    // A drama file holds just the table, not a whole database.
    assets.files["Masters/DramaData_12.bytes"] = WriteFile(dramas.Root().DramaTable);

    TestMaster master;
    master.Set(&YondelDatabase::MobTable, {{5, {.code = 5}}});
    master.Set(&YondelDatabase::CharacterTable, {{7, {.code = 7}}});
    master.Set(&YondelDatabase::CharacterGenderTable,
        {{7, master.Entries<std::uint32_t, CharacterGenderData>({{2, {.code = 7, .gender = GENDER::FEMALE}}})}});
    const auto character = [] { return CharacterTableHelper::GetCharacterData(7, 2); };
    const Row<CharacterData> shown = character();
    const auto load = [](std::int32_t code) {
        Routine routine = DatabaseAsset::GetInstance().LoadDramaTable(code);
        // Advance returns true while the routine has more to do, so this runs it to its end.
        while (routine.Advance()) {
        }
    };
    load(123456);
    EXPECT_EQ(Master().DramaTable.Find(123456)->front().text, "Hello");
    EXPECT_TRUE(Master().MobTable.Contains(5));
    EXPECT_EQ(character(), shown) << "the row of a character on the screen stays the same";
    // Frees the database that was in use before the dramas came. The row shown must survive this,
    // as it belongs to the data that both databases share.
    RunPosted();
    EXPECT_EQ(shown->gender, GENDER::FEMALE);
    load(999999); // there is no such file
    assets.files["Masters/DramaData_13.bytes"] = "damaged";
    // 130000 / 10000 is 13, so this reads the damaged file. Neither this nor the missing file may
    // throw or remove the dramas of series 12.
    load(130000);
    EXPECT_FALSE(Master().DramaTable.empty());
    // Dramas are dropped when other data is put in use.
    master.Set(&YondelDatabase::MobTable, {});
    EXPECT_TRUE(Master().DramaTable.empty());
    // Works only if the loaded series was forgotten along with the dramas; otherwise the call
    // would return at once.
    load(123456);
    EXPECT_FALSE(Master().DramaTable.empty());
}

TEST(DatabaseAsset, ProvidesTheGameSettings)
{
    {
        TestMaster master;
        master.Set(&YondelDatabase::GameSettings, {{"CHAT_VIEW_LIMIT", master.Rows<std::string_view>({"5"})}});
        EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 5);
        // This key isn't in the table, so the setting has its default.
        EXPECT_EQ(GameSettingsHelper::FieldAddTalkRange, 1.5f);
    }
    // The TestMaster is gone here, and the 5 from its table must not linger.
    EXPECT_EQ(GameSettingsHelper::ChatViewLimit, 0);
}

TEST(StringTable, UsesTheDefaultTextsUntilTheMasterDataIsLoaded)
{
    Assets assets;
    EXPECT_EQ(StringTableHelper::Get("DIC_OK"), "");
    // Neither of the files exists yet.
    EXPECT_THROW(StringTableHelper::LoadDefaultStringTable(), Error);
    MasterBuilder own;
    own.Set(&YondelDatabase::StringTable, {{"DIC_OK", "Fine"}});
    assets.files["Settings/Table/StringTable.bytes"] = WriteFile(own.Root().StringTable);
    // Replaces the whole table, so the second file holds only this key. The first file had to be
    // written before.
    own.Set(&YondelDatabase::StringTable, {{"DIC_OF_THE_CLIENT", "Always there"}});
    assets.files["Settings/Table/ClientTexts.bytes"] = WriteFile(own.Root().StringTable);
    StringTableHelper::LoadDefaultStringTable();
    const StringDataCache ok("DIC_OK");
    EXPECT_EQ(ok.Text(), "Fine");
    EXPECT_EQ(StringTableHelper::Get("DIC_NONE"), "");
    EXPECT_EQ(StringTableHelper::Get("DIC_OF_THE_CLIENT"), "Always there");

    TestMaster master;
    // Once master data is in use, its StringTable replaces the default one even when it is empty,
    // and a missing key shows up in the text. Texts from ClientTexts.bytes are still found.
    EXPECT_EQ(ok.Text(), "StringKey Not found : DIC_OK");
    // With false, a missing key gives an empty text instead of the message.
    EXPECT_EQ(StringTableHelper::Get("DIC_OK", false), "");
    EXPECT_EQ(StringTableHelper::Get("DIC_OF_THE_CLIENT"), "Always there");
    master.Set(&YondelDatabase::StringTable, {{"DIC_OK", "Good"}});
    // ok was made before this data existed, so it must follow the data in use and not hold on to
    // its first text.
    EXPECT_EQ(ok.Text(), "Good");
}

TEST(Lookup, SearchesRowsInTablesWithinTables)
{
    TestMaster master;
    // Character 7 has totals of 0 at level 2 and 100 at level 1, and character 8 has 100 at level
    // 1. The levels run against the totals, so a search by the wrong field shows.
    master.Set(&YondelDatabase::CharacterExpTable,
        {{7, master.Entries<std::uint32_t, CharacterExpData>(
                 {{2, {.level = 2, .totalExp = 0}}, {1, {.level = 1, .totalExp = 100}}})},
            {8, master.Entries<std::uint32_t, CharacterExpData>({{1, {.level = 1, .totalExp = 100}}})}});
    const auto& table = Master().CharacterExpTable;
    EXPECT_EQ(Find(table, 7, 1)->totalExp, 100u);
    EXPECT_FALSE(Find(table, 9, 1));
    EXPECT_FALSE(Find(table, 8, 2));
    // Level 1 occurs under both keys: First finds the row under 7 and Last the one under 8.
    EXPECT_EQ(First(table, Is(&CharacterExpData::level, 1)), Find(table, 7, 1));
    EXPECT_EQ(Last(table, Is(&CharacterExpData::level, 1)), Find(table, 8, 1));
    EXPECT_EQ(All(table).size(), 3u);
    EXPECT_EQ(All(table, Is(&CharacterExpData::level, 1), Is(&CharacterExpData::totalExp, -1)).size(), 0u);
    // The limit of 99 leaves only the row with a total of 0, which is level 2.
    EXPECT_EQ(Greatest(table, &CharacterExpData::totalExp, UpTo(&CharacterExpData::totalExp, 99))->level, 2u);
    // Two rows share the greatest total of 100; the earlier one wins.
    EXPECT_EQ(Greatest(table, &CharacterExpData::totalExp), Find(table, 7, 1));
    EXPECT_EQ(Distinct(table, &CharacterExpData::totalExp), (std::vector<std::uint32_t>{0, 100}));
    // Reading a field through none throws instead of crashing.
    EXPECT_THROW((void)Find(table, 9, 1)->level, Error);
}

TEST(Dates, AreReadAsJapaneseTime)
{
    const Date noon{Date::ticksAt1970 + Date::ticksPerDay / 2};
    // Noon in Japan is 12 - 9 = 3 hours after midnight UTC, in milliseconds.
    EXPECT_EQ(InstantOf(noon), DateTime{3 * 3'600'000});
    EXPECT_EQ(InstantOfDigits(19700101120000), InstantOf(noon));
}

} // namespace
} // namespace yondel
