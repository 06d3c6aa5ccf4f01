/*
 * Runs content through the whole chain that the client uses: a folder is read, packed and
 * published to a staged server, then loaded through the ResourceStore or ResourcesManager. Other
 * tests skip the server and let the store serve a folder written just before. ResourceStore,
 * DatabaseAsset and the current variant are shared by the whole process, so tests that change them
 * put them back at their end. The tests of memory use depend on the order of loads, held pointers
 * and passing time, since dropping from the cache takes place during later calls.
 */
#include "masterdata/builder.h"
#include "masterdata/database_asset.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/reader.h"
#include "masterdata/writer.h"
#include "resources/bundles/asset_bundle_path.h"
#include "resources/master_text.h"
#include "resources/resources_manager.h"
#include "resources/testing/content_stage.h"

#include "engine/asset_file.h"
#include "engine/graphics/texture.h"
#include "engine/platform/files.h"
#include "engine/sound/audio_mixer.h"

#include <gtest/gtest.h>
#include <set>

namespace yondel {
namespace {

TEST(Content, LoadsTheClientsTextsAndAWorldsMasterData)
{
    ContentStage stage;
    ResourceStore::Instance().Serve("content");
    StringTableHelper::LoadDefaultStringTable();
    EXPECT_EQ(StringTableHelper::Get("DIC_CMN_CANCEL"), "Cancel");
    EXPECT_TRUE(std::dynamic_pointer_cast<AudioMixer>(ResourcesManager::GetInstance().LoadMixer(1)));

    // The content is a plain map, so a prefab can be added without touching the folder. It refers
    // to a file that the client has, and packing must not report that as missing.
    ContentFiles files = ReadContent("testworld/content");
    files["UI/Parts_Common/Window/A.prefab"] = R"({ "components": [ { "atlas": {"asset": "UI/Signs.asset"} } ] })";
    const PackedContent world = PackContent(files);
    EXPECT_EQ(world.problems, std::vector<std::string>()) << "a world's files may refer to those of the client";
    stage.server.Publish(world);
    ASSERT_TRUE(stage.Choose());
    ASSERT_TRUE(stage.Await(ResourcesManager::LoadDatabaseAsset()));
    EXPECT_EQ(Master().MapTable.front().id, 2000101u);
    EXPECT_EQ(StringTableHelper::Get("DIC_CMN_CANCEL"), "Cancel") << "the world has the client's texts, too";
    EXPECT_TRUE(StringTableHelper::GetStringDic().Contains("DIC_MAIL_NOTHING"));
    // The database sits in a single shared instance and would otherwise still be there in the next
    // test.
    DatabaseAsset::GetInstance().Use(nullptr);
}

TEST(Content, TemplatesCanShowTgaPictures)
{
    const ScriptedPlatform platform;
    const auto folder = platform.device.DataFolder() / "content";
    // One pixel in blue, green, red.
    WriteFile(folder / "UI/a.tga", std::string("\0\0\2\0\0\0\0\0\0\0\0\0\1\0\1\0\x18\0\0\0\xff", 21));
    // The picture keeps its path with ".tga", although its bytes have been converted by now. The
    // 21 bytes written above are a header of 18 and one pixel of 3; the length is given because
    // the text has zeros inside. A picture refers to no other assets, so the last argument can
    // stay empty.
    const auto files = ReadContent(folder);
    const auto picture = std::dynamic_pointer_cast<Texture>(ReadAssetFile("UI/a.tga", files.at("UI/a.tga"), {}));
    EXPECT_EQ(picture->width, 1);
}

TEST(Content, ATableOfMasterDataThatIsWrittenInSeveralFilesLosesNoRows)
{
    const ScriptedPlatform platform;
    const auto folder = platform.device.DataFolder() / "YondelData.bytes";
    WriteFile(folder / "StringTable.json", R"([ { "key": "DIC_A", "value": "a" } ])");
    // Both files named MobTable.json count as the same table, wherever they are below the folder.
    // Their objects are merged into one with the keys 5 and 6.
    WriteFile(folder / "MobTable.json", R"({ "5": {} })");
    WriteFile(folder / "new/MobTable.json", R"({ "6": {} })");
    const auto database = masterdata::ReadFile<YondelDatabase>(ReadMasterText(folder));
    EXPECT_EQ(database->StringTable.size(), 1u);
    EXPECT_EQ(database->MobTable.size(), 2u);
    // Replaces the second file by a list, while the first is still an object.
    WriteFile(folder / "new/MobTable.json", R"([ { "key": 6 } ])");
    EXPECT_THROW(ReadMasterText(folder), Error) << "a list can't be added to an object";

    // In a folder other than YondelData.bytes all files are merged into one value. That starts as
    // an empty object, which the first file replaces, so a list is accepted there.
    const auto drama = platform.device.DataFolder() / "DramaData_1.bytes";
    WriteFile(drama / "a.json", R"([ { "key": 5, "value": [ {} ] } ])");
    EXPECT_NO_THROW(ReadMasterText(drama)) << "other files may be lists, too";
}

TEST(Content, LoadsTheMasterDataOfTheNewWorldEvenIfThePreviousOnesAreCached)
{
    ContentStage stage;
    // Publishes a world whose database has a single map with the given id, so that the id tells
    // which world's data was loaded.
    const auto choose = [&](std::uint32_t map) {
        MasterBuilder master;
        master.Set(&YondelDatabase::MapTable, {{.id = map}});
        stage.server.Publish(PackContent({{"Masters/YondelData.bytes", WriteFile(master.Root())}}));
        ASSERT_TRUE(stage.Choose());
    };
    choose(1);
    // This load is needed for the test: without it the cache would hold nothing that could be
    // mistaken for the second world's data.
    EXPECT_TRUE(stage.Load("Masters/YondelData.bytes")) << "the first world's data is in the cache now";
    choose(2);
    ASSERT_TRUE(stage.Await(ResourcesManager::LoadDatabaseAsset()));
    EXPECT_EQ(Master().MapTable.front().id, 2u);
    DatabaseAsset::GetInstance().Use(nullptr);
}

TEST(Content, IconsAndSpokenLinesThatNobodyUsesAnyMoreLeaveTheMemory)
{
    ContentStage stage;
    const auto folder = stage.platform.device.DataFolder();
    const std::vector<std::uint8_t> png = EncodePng(Image(1, 1));
    // Only two of these may be dropped. The first is held by a pointer below, and the last is
    // neither a picture of the interface nor a spoken line.
    const std::string shown = "UI/Icon_Texture/1/1_1.png", idle = "UI/Icon_Texture/1/1_2.png",
                      line = "Sound/Voice/1.txt", other = "A.txt";
    for (const std::string& path : {shown, idle, line, other})
        WriteFile(folder / path, {reinterpret_cast<const char*>(png.data()), png.size()});
    ResourceStore::Instance().Serve(folder);
    const auto texture = stage.Load(shown);
    for (const std::string& path : {idle, line, other}) EXPECT_TRUE(stage.Load(path));
    const auto isLoaded = [](const std::string& path) { return ResourceStore::Instance().IsValidCache(path); };
    // Unused assets go at the second look that finds them idle. The load at the end of round 0
    // marks them, the one at the end of round 1 drops them, so they are gone in round 2. Both
    // looks happen only because something is loaded, here a file that doesn't exist.
    for (int minute = 0; minute < 3; ++minute) {
        EXPECT_TRUE(isLoaded(shown) && isLoaded(other));
        EXPECT_EQ(isLoaded(idle), minute < 2);
        EXPECT_EQ(isLoaded(line), minute < 2);
        stage.scene.Frames(30, 2);
        stage.Load("B.txt");
    }
    EXPECT_TRUE(stage.Load(idle));
}

TEST(Content, ClothesThatNobodyHasLoadedForMinutesLeaveTheMemory)
{
    ContentStage stage;
    const auto folder = stage.platform.device.DataFolder();
    // Only these two should go. Of the others, one is held, one is loaded again in between, one is
    // a clip, one is in a folder of four digits right after the kind, and one is of a kind that
    // isn't tracked.
    const std::set<std::string> old{"Chara/000/001/0000/a.txt", "Chara/300/01/001/a.txt"};
    const std::string held = "Chara/000/001/0000/b.txt", recent = "Chara/000/001/0000/c.txt";
    std::set<std::string> all{
        held, recent, "Chara/000/001/0000/anim/a.txt", "Chara/300/0001/prefab/a.txt", "Chara/100/101/0002/a.txt"};
    all.insert(old.begin(), old.end());
    for (const std::string& path : all) WriteFile(folder / path, "text");
    ResourceStore& store = ResourceStore::Instance();
    store.Serve(folder);
    for (const std::string& path : all) EXPECT_TRUE(stage.Load(path));
    const auto text = stage.Load(held);
    // Clothes stay for 180 seconds after their last load. All were loaded at 0, so nothing is
    // dropped at 120. The recent one is then loaded again, which counts although it comes from the
    // cache. At 240 the limit has passed for loads at 0, but not for the one at 120, which would
    // last until 300.
    store.AgeClothes(120);
    EXPECT_TRUE(stage.Load(recent));
    store.AgeClothes(120);
    for (const std::string& path : all) EXPECT_EQ(store.IsValidCache(path), !old.contains(path)) << path;
    EXPECT_TRUE(stage.Load(*old.begin()));
}

TEST(Content, FindsBuiltInFilesWithoutTheirExtensionAndInTheVariantOfTheRegion)
{
    ContentStage stage;
    const auto folder = stage.platform.device.DataFolder();
    WriteFile(folder / "Action/a.txt", "built in");
    WriteFile(folder / "_lang-tw/Action/a.txt", "for one region");
    ResourceStore::Instance().Serve(folder);
    // Gives "none" for a missing file, so that one comparison covers both the content and the
    // absence.
    const auto text = [](const char* path) {
        const auto asset = AssetAs<TextAsset>(ResourceStore::Instance().LoadBuiltIn(path));
        return asset ? asset->text : "none";
    };
    EXPECT_EQ(text("Action/a"), "built in");
    EXPECT_EQ(text("Action/a.txt"), "built in");
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Taiwan);
    EXPECT_EQ(text("Action/a.txt"), "for one region");
    // Goes back to the first variant before the remaining checks, since the variant is a global
    // setting.
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Japan);
    EXPECT_EQ(text("Action/b.txt"), "none");

    WriteFile(folder / "A.prefab", R"({ "components": [ { "type": "X", "other": {"asset": "B.prefab"} } ] })");
    WriteFile(folder / "B.prefab", R"({ "components": [ { "type": "X", "other": {"asset": "A.prefab"} } ] })");
    // The store lists its files only in Serve, so the two prefabs written since the first call
    // must be listed by another one.
    ResourceStore::Instance().Serve(folder);
    EXPECT_TRUE(ResourceStore::Instance().LoadBuiltIn("A.prefab")) << "files may refer to each other";

    // With this setting a missing picture is replaced by a made one, but a missing text still
    // gives nothing.
    ResourceStore::Instance().showsPlainPictures = true;
    EXPECT_TRUE(AssetAs<Texture>(stage.Load("Nowhere/a.png")));
    EXPECT_FALSE(stage.Load("Nowhere/a.txt"));
    ResourceStore::Instance().showsPlainPictures = false;
}

} // namespace
} // namespace yondel
