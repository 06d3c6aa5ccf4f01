/*
 * Runs the bundle code from packing to loading against scripted servers, devices and disks. The
 * tests on BundlesTest pack a small set of content, publish it, let Choose() take up the published
 * build and then load files by path; what came from the network is told by the server's request
 * counts and by the failures that the listener collects. Between steps they clear the
 * ResourceStore and let frames pass, because a bundle that is still open would hide what happens
 * to its file. The remaining tests use the cache, the bundle format, the size list and the packer
 * directly.
 */
#include "resources/testing/content_stage.h"

#include "resources/bundles/asset_bundle_path.h"
#include "resources/bundles/bundle_cache.h"
#include "resources/wait_for_content.h"

#include "core/player_prefs.h"
#include "core/scope_exit.h"
#include "engine/background.h"
#include "engine/graphics/picture_file.h"
#include "engine/numbers.h"
#include "engine/object_template.h"
#include "engine/platform/files.h"
#include "engine/text.h"

#include <gtest/gtest.h>

#include <cstring>
#include <sys/mount.h>
#include <sys/resource.h>

namespace yondel {
namespace {

using Fault = ServedAnswer::Fault;

// One colour fills the whole picture, so a test can tell from its first pixel which file was
// loaded. The result is a string because ContentFiles holds the bytes of its files that way.
std::string Png(Color color)
{
    const auto png = EncodePng(Image(8, 8, color), true);
    return {png.begin(), png.end()};
}

constexpr const char* window = "UI/Parts_Common/Window/Drama.prefab";
constexpr const char* icon = "UI/Icon_Texture/1/1_01.png";
constexpr const char* master = "Masters/YondelData.bytes";

// The smallest content that has each relation the tests need. The window refers to the icon, which
// lies in another bundle, so one bundle depends on another. The icon is red in the common files
// and green for "tw", while 1_02.png has no variant, so the "tw" bundle must fill that gap with
// the common file. The master file stands alone, and changing it changes no other bundle.
ContentFiles Sample()
{
    return {
        {window, R"({ "components": [ { "type": "X", "icon": {"asset": "UI/Icon_Texture/1/1_01.png"} } ] })"},
        {icon, Png({1, 0, 0, 1})},
        {"_lang-tw/UI/Icon_Texture/1/1_01.png", Png({0, 1, 0, 1})},
        {"UI/Icon_Texture/1/1_02.png", Png({0, 0, 1, 1})},
        {master, "first"},
    };
}

// The fixture is the test and the stage at once, so tests use the stage's server, scene and
// platform as their own members.
struct BundlesTest : testing::Test, ContentStage {
    // A load that ends without a result gives "none", which differs from the texts the tests
    // publish, so one comparison covers both success and failure.
    std::string Text(const std::string& path)
    {
        const auto text = std::dynamic_pointer_cast<TextAsset>(Load(path));
        return text ? text->text : "none";
    }
    // Waits for a report, then takes the collected names and leaves the list empty, so the next
    // call sees just what was reported since. If no report comes, the result is empty and the
    // caller's comparison shows it.
    std::vector<std::string> Failures()
    {
        std::vector<std::string> names;
        Until([&] { return !failed.empty(); });
        return std::exchange(failed, {});
    }
    // The listener appends to the list instead of replacing it, so a name reported twice is seen
    // twice.
    void SetUp() override
    {
        AssetBundleManager::OnDownloadError.SetOnly(scene.Create("listener"),
            [this](const auto& names) { failed.insert(failed.end(), names.begin(), names.end()); });
    }
    std::vector<std::string> failed;
};

TEST_F(BundlesTest, DownloadsEachBundleOnceAndAgainWhenItChanges)
{
    const PackedContent first = PackContent(Sample());
    EXPECT_EQ(first.problems, std::vector<std::string>());
    server.Publish(first);
    ASSERT_TRUE(Choose());
    // The master's bundle is on the server but not open yet. A load that must answer at once can't
    // wait for a download and finds nothing; Text() further down waits and gets the file.
    EXPECT_FALSE(ResourceStore::Instance().LoadResource<TextAsset>(master)) << "only open bundles are searched at once";
    const auto made = std::dynamic_pointer_cast<ObjectTemplate>(Load(window));
    ASSERT_TRUE(made && made->others);
    EXPECT_EQ(std::dynamic_pointer_cast<Texture>(made->others->at(icon)), Load(icon))
        << "loaded once, from the bundle that the window depends on";
    EXPECT_EQ(Text(master), "first");

    // After a restart, the files are found on the device.
    ResourceStore::Instance().Clear();
    // Another test finds an unused bundle closed after 65 frames, so after 90 the next load has to
    // open the file again.
    scene.Frames(90);
    ASSERT_TRUE(Choose());
    EXPECT_EQ(Text(master), "first");
    // Still one request after two loads of the text: the second came from the device.
    EXPECT_EQ(server.Count("masters/yondeldata.common"), 1);

    // Of a newer build, only changed bundles are downloaded.
    ContentFiles changed = Sample();
    // Only the master's text differs, so its bundle gets a new hash while the bundles of the
    // window and the icon keep theirs.
    changed[master] = "second";
    server.Publish(PackContent(changed));
    ResourceStore::Instance().Clear();
    EXPECT_TRUE(Await(AssetBundleManager::CheckNewAssetBundleManifest()));
    ASSERT_TRUE(Choose());
    // The check finds a new manifest before Choose() has taken it up and none afterwards.
    EXPECT_FALSE(Await(AssetBundleManager::CheckNewAssetBundleManifest()));
    // Both names are asked for, but the window's bundle is on the device with the hash that the
    // new manifest lists, so just the master's is left to download.
    EXPECT_EQ(AssetBundleManager::GetDownloadAssets({"masters/yondeldata.common", "ui/parts_prefab_all.common"}),
        std::vector<std::string>{"masters/yondeldata.common"});
    EXPECT_EQ(Text(master), "second");
    EXPECT_TRUE(Load(window));
    EXPECT_EQ(server.Count("ui/parts_prefab_all.common"), 1);
}

TEST_F(BundlesTest, WhoHasChosenSmallerDownloadsCanAlsoPlayInAWorldWithoutThem)
{
    // The preference is set before Choose(), while the server gets the same packed sample as in
    // other tests. The load has to succeed without any content made for that setting.
    MyPlayerPrefs::SetString("AssetBundle.OptionalDownloadPath", "compressed");
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    EXPECT_EQ(Text(master), "first");
}

TEST_F(BundlesTest, ARegionGetsItsOwnVariantAndTheCommonFiles)
{
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    // Element 1 is the green part of the first pixel: 255 in the "tw" icon, 0 in the red and blue
    // pictures. A texture that is missing also counts as not green.
    const auto green = [&](const char* path) {
        const auto texture = std::dynamic_pointer_cast<Texture>(Load(path));
        return texture && PixelsOf(*texture)[1] == 255;
    };
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Taiwan);
    // The icons have a "tw" bundle, so the name without a variant gets that ending. The master has
    // just a common one, and its name is mapped back to it even when ".tw" is asked for.
    EXPECT_EQ(AssetBundleManager::RemapVariantName("ui/icon_texture/icon_common"), "ui/icon_texture/icon_common.tw");
    EXPECT_EQ(AssetBundleManager::RemapVariantName("masters/yondeldata.tw"), "masters/yondeldata.common");
    EXPECT_TRUE(green(icon));
    EXPECT_FALSE(green("UI/Icon_Texture/1/1_02.png"));
    // Needed beside the line above, since green() is also false for a texture that didn't load.
    // This shows that the common picture is there in the region's bundle.
    EXPECT_TRUE(Load("UI/Icon_Texture/1/1_02.png"));
    AssetBundleUtil::ChangeCurrentVariant(PlatformConfigs::ServiceRegionCode::Japan);
    // Both regions use the same path for the icon, so the store is emptied and the picture has to
    // be loaded anew. It is red then, with 0 as its green part.
    ResourceStore::Instance().Clear();
    EXPECT_FALSE(green(icon));
}

TEST_F(BundlesTest, ReportsDamagedDownloadsAndRetriesThemLater)
{
    const PackedContent content = PackContent(Sample());
    const std::string name = "masters/yondeldata.common";
    const std::string good = content.files.at(name);
    std::string altered = good;
    // One flipped bit in the middle leaves the length as it was, so the size can't give this
    // download away, but the hash of its bytes can.
    altered[good.size() / 2] ^= 1;
    server.Publish(content);
    ASSERT_TRUE(Choose());
    // Six ways to get no usable file: the connection breaks, a bit is wrong, the body ends after
    // 50 bytes, the file isn't there, the body doesn't end, and a partial answer comes without
    // telling which part it holds.
    const ServedAnswer broken[] = {{.body = good, .fault = Fault::Cut}, {.body = altered}, {.body = good.substr(0, 50)},
        {.status = 404}, {.body = good, .fault = Fault::Endless}, {.status = 206, .body = good}};
    for (const ServedAnswer& answer : broken) {
        server.Answer(name, answer);
        const int before = server.Count(name);
        EXPECT_EQ(Text(master), "none");
        // Four requests for each kind of damage: the first and three retries. The count is taken
        // before the load because the server goes on counting through all rounds.
        EXPECT_EQ(server.Count(name) - before, 4);
        // Four failed requests make one report. That each round sends requests again also shows
        // that an earlier failure doesn't keep a later load from trying.
        EXPECT_EQ(Failures(), std::vector<std::string>{name});
    }
    server.Answer(name, {.body = good});
    EXPECT_EQ(Text(master), "first");
    // The path belongs to the bundle of the icons, which exists, but no such file is in it. The
    // load ends with null instead of waiting.
    EXPECT_EQ(Load("UI/Icon_Texture/1/1_99.png"), nullptr);
}

TEST_F(BundlesTest, ADownloadIsFinishedHoweverOftenTheConnectionBreaks)
{
    const std::string name = "masters/yondeldata.common";
    const PackedContent content = PackContent(Sample());
    server.Publish(content);
    ASSERT_TRUE(Choose());
    // The counter is shared through a pointer because the lambda can't change what it captures by
    // value, and copies of the lambda have to count together.
    const auto breaks = std::make_shared<int>(0);
    server.Answer(name, [whole = content.files.at(name), breaks](const ServedRequest& request) {
        const std::string_view range = request.Header("Range"); // such as "bytes=100-"
        // "bytes=100-" has 10 characters: the number begins at 6 and is 10 - 7 = 3 long, which
        // gives 100. Without a range the whole file is sent, from 0.
        const std::size_t from = range.empty() ? 0 : Parse<std::size_t>(range.substr(6, range.size() - 7)).value();
        // The counter rises before it is compared, so answers 1 to 6 are cut off and the seventh
        // is complete.
        return ServedAnswer{.status = range.empty() ? 200 : 206,
            .body = whole.substr(from),
            .headers = {{"Content-Range", Format("bytes {0}-{1}/{2}", from, whole.size() - 1, whole.size())}},
            .fault = ++*breaks < 7 ? Fault::Cut : Fault::None};
    });
    EXPECT_EQ(Text(master), "first");
    // Seven requests are more than the four after which a download without progress is given up.
    // The retries are counted anew whenever something new has arrived.
    EXPECT_EQ(server.Count(name), 7);
    EXPECT_EQ(failed, std::vector<std::string>());
}

TEST_F(BundlesTest, AFailedDownloadContinuesWhereItStoppedAlsoAfterARestart)
{
    const std::string name = "masters/yondeldata.common";
    const PackedContent content = PackContent(Sample());
    const std::string whole = content.files.at(name);
    server.Publish(content);
    ASSERT_TRUE(Choose());
    server.Answer(name, {.body = whole, .fault = Fault::Cut});
    EXPECT_EQ(Text(master), "none");
    // The second Choose() plays the restart. Background work has to end before it, since what
    // arrived of the file must outlive the restart.
    ASSERT_TRUE(WaitForBackground(std::chrono::seconds(60)));
    ASSERT_TRUE(Choose());
    // The second answer holds just the later half. Of 200 bytes it would send 100 to 199, so the
    // text can only come out right if the first 100 were kept from the download that was cut off.
    const std::size_t half = whole.size() / 2;
    server.Answer(
        name, {.status = 206, .body = whole.substr(half), .headers = {{"Content-Range", Format("bytes {0}-", half)}}});
    EXPECT_EQ(Text(master), "first");
}

TEST_F(BundlesTest, ATimeLimitForContentBeginsAfterTheLastDownload)
{
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    // The download begins but doesn't end, so it holds up the wait until the queue is cleared.
    server.Answer("masters/yondeldata.common", {.body = "0123456789", .fault = Fault::Stall});
    ResourceStore::Instance().LoadResourceAsync<TextAsset>(master, [](const auto&) {});
    // The condition is false at each check, so this wait can end through its time limit alone.
    const auto hasCome = Start(WaitForContent(1, [] { return false; }));
    scene.Frames(60);
    AssetBundleManager::ClearDownloadQueue();
    scene.Frames(25);
    // The limit of 1 has not run out 25 frames after the queue was cleared, but it has after 35.
    // Had the 60 frames of downloading counted, the wait would be over here.
    EXPECT_FALSE(hasCome->has_value());
    scene.Frames(10);
    // The outer value tells that the wait has ended, the inner one that the content hasn't come.
    EXPECT_EQ(*hasCome, false);
}

TEST_F(BundlesTest, LoadsEndWithoutAResultWhenNoBundlesArePublishedOrTheWorldChanges)
{
    EXPECT_FALSE(Choose());
    EXPECT_FALSE(AssetBundleManager::IsInitialized());
    // The manifest is fetched under this name, with the same four requests as any file: one and
    // three retries.
    EXPECT_EQ(server.Count("Android"), 4);
    EXPECT_EQ(Text(master), "none");
    // Now an answer arrives whole, but its bytes can't be opened as a bundle. Choose() has to fail
    // as it did without any answer.
    server.Answer("Android", {.body = "no bundle"});
    EXPECT_FALSE(Choose());
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    EXPECT_EQ(Text(master), "first") << "the earlier failure is not remembered";

    // The player chooses another world during a download.
    ResourceStore::Instance().Clear();
    // The master's bundle must go from the device and also be closed, which the 90 frames allow
    // for, or the load below would be answered without a download.
    AssetBundleManager::ClearAllDownloadedAssetBundle();
    scene.Frames(90);
    server.Answer("masters/yondeldata.common", {.body = "0123456789", .fault = Fault::Stall});
    bool told = false;
    // Becomes true when the load is answered with null. A load that is dropped without an answer
    // leaves it false, and whoever waited would wait forever.
    ResourceStore::Instance().LoadResourceAsync<TextAsset>(master, [&](auto text) { told = !text; });
    scene.Frames(3);
    EXPECT_FALSE(told);
    // Choosing again ends the stalled load: its callback is called by the time Choose() is done.
    ASSERT_TRUE(Choose());
    EXPECT_TRUE(told);
}

TEST_F(BundlesTest, ABatchOfDownloadsCanBePausedAndCancelled)
{
    ContentFiles many;
    // Each folder below Draw becomes a bundle of its own, from draw/d0 to draw/d9, so ten files
    // make ten downloads.
    for (int i = 0; i < 10; ++i) many.emplace(Format("Draw/D{0}/a.txt", i), "text");
    server.Publish(PackContent(many));
    ASSERT_TRUE(Choose());
    int calls = 0;
    const auto names = Await(AssetBundleManager::GetDownloadAssets([&](int, int, float) { ++calls; })).value();
    EXPECT_EQ(names.size(), 10u);
    EXPECT_GE(calls, 2);
    // The ten texts have 40 bytes together, so a size above 1000 has to be that of the packed
    // bundles.
    EXPECT_GT(AssetBundleManager::GetDownloadSize(names), 1000);

    // Two downloads that don't end keep the queue filled, so there is something left to cancel
    // below.
    for (const char* stalled : {"draw/d0.common", "draw/d1.common"})
        server.Answer(stalled, {.body = "01", .fault = Fault::Stall});
    server.Answer("draw/d2.common", {.status = 500});
    // Pausing comes before the downloads are queued. Otherwise some could start before the check
    // that nothing was requested.
    AssetBundleManager::SetPausingDownload(true);
    const DownloadProgressData progress = AssetBundleManager::DownloadAllAssets(names);
    scene.Frames(5);
    EXPECT_EQ(progress.CurrentAssetCount(), 0);
    EXPECT_EQ(server.Count("draw/d5.common"), 0);
    AssetBundleManager::SetPausingDownload(false);
    // Of ten bundles two are stalled and one fails, so 10 - 2 - 1 = 7 arrive. A failed bundle
    // doesn't count as downloaded.
    EXPECT_TRUE(Until([&] { return progress.CurrentAssetCount() == 7; }));
    EXPECT_EQ(Failures(), std::vector<std::string>{"draw/d2.common"});
    EXPECT_FALSE(progress.IsFinish());
    EXPECT_TRUE(Until(
        [&] { return progress.ToString() == "総数 7/10(70%) 今ダウンロードしているアセット draw/d0.common(50%)"; }));
    AssetBundleManager::ClearDownloadQueue();
    // An emptied queue counts as finished even though 7 of 10 have come, so whoever waits for the
    // batch isn't left waiting after a cancel.
    EXPECT_TRUE(progress.IsFinish());
    // Missing are the two cancelled bundles, d0 and d1, and d2, which failed.
    EXPECT_EQ(AssetBundleManager::GetDownloadAssets(names).size(), 3u);
    // A batch without bundles is complete from the start: its progress is 1 and not a division of
    // 0 by 0.
    EXPECT_EQ(AssetBundleManager::DownloadAllAssets({}).AssetsDownloadProgress(), 1);

    EXPECT_FALSE(AssetBundleManager::IsLatestManifest());
    AssetBundleManager::SaveLatestManifestMd5();
    EXPECT_TRUE(AssetBundleManager::IsLatestManifest());
    EXPECT_TRUE(AssetBundleManager::ClearAllDownloadedAssetBundle());
    // Deleting the bundles also takes back the mark that the latest manifest is complete on the
    // device, since all ten have to be downloaded again.
    EXPECT_FALSE(AssetBundleManager::IsLatestManifest());
    EXPECT_EQ(AssetBundleManager::GetDownloadAssets(names).size(), 10u);
    EXPECT_EQ(AssetBundleManager::CachingDiskSpace(1'000'000), 1'889'999);
}

TEST_F(BundlesTest, BundlesStayOpenWhileHeldAndShortlyAfterUse)
{
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    const auto isOpen = [] { return AssetBundleManager::GetLoadedAssetBundle("masters/yondeldata") != nullptr; };
    Load(master);
    EXPECT_TRUE(isOpen());
    // The two waits enclose the moment of closing: still open after 55 frames, closed after 65.
    scene.Frames(55);
    EXPECT_TRUE(isOpen());
    scene.Frames(10);
    EXPECT_FALSE(isOpen());

    std::vector<BundleHold> holds;
    // Four paths lead to two holds: the two pictures share a bundle, the master has its own, and
    // no bundle has nowhere.txt.
    ResourceStore::Instance().LoadAssetBundles({master, icon, "UI/Icon_Texture/1/1_02.png", "nowhere.txt"},
        [&](std::vector<BundleHold> opened) { holds = std::move(opened); });
    EXPECT_TRUE(Until([&] { return !holds.empty(); }));
    EXPECT_EQ(holds.size(), 2u);
    // Far more than the 65 frames after which an unheld bundle is closed, so the hold alone keeps
    // it open.
    scene.Frames(100);
    EXPECT_TRUE(isOpen());
    holds.clear();
    // No frame passes in between. The time after the last use is long over, so the bundle closes
    // as soon as its last hold is gone.
    EXPECT_FALSE(isOpen());
}

TEST_F(BundlesTest, DamagedFilesOnTheDeviceAreDownloadedAgain)
{
    server.Publish(PackContent(Sample()));
    ASSERT_TRUE(Choose());
    EXPECT_EQ(Text(master), "first");
    // The bundles are closed before their files are changed. One that is still open could answer
    // the next load with what it had already read.
    const auto spoil = [&](const auto& change) {
        ResourceStore::Instance().Clear();
        scene.Frames(90);
        for (const auto& file : std::filesystem::directory_iterator(platform.device.CacheFolder() / "bundles"))
            change(file.path());
    };
    spoil([](const auto& file) { std::filesystem::resize_file(file, 10); });
    EXPECT_EQ(Text(master), "first");
    // The shortened file was noticed and fetched once more, without a failure for the one who
    // loads.
    EXPECT_EQ(server.Count("masters/yondeldata.common"), 2);

    // A single changed bit, of the content or of its length, is only noticed when the content is read.
    int fetched = 2;
    // The first pair flips a bit 2 bytes after the stored path, in the content. The second finds
    // an entry in the directory of a ZIP file, where byte 4 + 23 = 27 is the highest of the
    // unpacked length. Flipping 0x40 there adds 1 GiB to the 5 bytes of "first".
    for (const auto& [before, distance] : {std::pair<std::string, std::size_t>(master, 2), {"PK\1\2", 23}}) {
        spoil([&](const auto& file) {
            std::string bytes = ReadFile(file).value();
            bytes[bytes.find(before) + before.size() + distance] ^= 0x40;
            WriteFile(file, bytes);
        });
        EXPECT_EQ(Text(master), "first");
        // Two downloads have been made before the loop, so the rounds expect 3 and 4.
        EXPECT_EQ(server.Count("masters/yondeldata.common"), ++fetched);
    }
}

TEST_F(BundlesTest, OneDamagedFileLeavesNoOtherOfItsBundleMissing)
{
    ContentFiles files;
    // Random pixels hardly compress. Each picture has 96 * 96 * 4 = 36,864 bytes, so the bundle
    // grows to several megabytes and the damage hits a small part of it.
    Image image(96, 96);
    for (int i = 0; i < 100; ++i) {
        for (auto& part : image.pixels) part = static_cast<std::uint8_t>(std::rand());
        const auto png = EncodePng(image);
        files[Format("UI/Icon_Texture/1/1_{0:d4}.png", i)] = {png.begin(), png.end()};
    }
    server.Publish(PackContent(files));
    ASSERT_TRUE(Choose());
    // One load is enough to bring the whole bundle onto the device.
    EXPECT_TRUE(Load(files.begin()->first));
    ResourceStore::Instance().Clear();
    ASSERT_TRUE(Choose());
    for (const auto& file : std::filesystem::directory_iterator(platform.device.CacheFolder() / "bundles")) {
        std::string bytes = ReadFile(file).value();
        // A third of the way in lies about the 33rd of 100 pictures, so there are intact ones on
        // both sides of the damage.
        bytes[bytes.size() / 3] ^= 0x40;
        WriteFile(file, bytes);
    }
    int loaded = 0, missing = 0;
    // All loads are begun before any frame passes, so many are under way when the damaged picture
    // is met. They have to get their textures as well, from the old file or the new one.
    for (const auto& [path, png] : files)
        ResourceStore::Instance().LoadResourceAsync<Texture>(
            path, [&](const auto& texture) { ++(texture ? loaded : missing); });
    // Each load has to be answered once, whether with a texture or null, for the sum to reach 100.
    EXPECT_TRUE(Until([&] { return loaded + missing == 100; }));
    EXPECT_EQ(missing, 0);
}

TEST(AssetBundleAdditionalInfo, InvalidSizesDontOverflowTheTotal)
{
    AssetBundleAdditionalInfo info;
    // Added as signed 64-bit numbers, the two sizes would wrap around to -2, and the total would
    // be smaller than its parts.
    for (const char* name : {"a", "b"}) info.AddAssetData(name, INT64_MAX);
    info.AddAssetData("c", -1);
    const auto read = AssetBundleAdditionalInfo::Read(info.GenerateCompressedJsonData());
    EXPECT_GT(read.GetTotalAssetSize(), read.GetAssetSize("a"));
    // A negative size is read back as 0, so it can't lower the total.
    EXPECT_EQ(read.GetAssetSize("c"), 0);
}

TEST(AssetBundle, ThousandsCanBeInUseAndStayReadableWhenTheSystemEmptiesTheCache)
{
    ScriptedPlatform platform;
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // Just the soft limit is lowered, which needs no special rights. It holds for the whole
    // process.
    files.rlim_cur = 256; // as some systems have it
    setrlimit(RLIMIT_NOFILE, &files);
    // Made after the limit was lowered, so the platform starts out with 256 files.
    const auto desktop = DesktopPlatform(platform.device.DataFolder());
    const auto file = platform.device.CacheFolder() / "bundle";
    WriteFile(file, AssetBundle::Pack({{"a.txt", "text"}}));
    // With 2000 bundles held at once, one open file for each would go far beyond 256.
    std::vector<std::shared_ptr<const AssetBundle>> bundles;
    while (bundles.size() < 2000) bundles.push_back(AssetBundle::Open(file));
    // The path is gone, but the bundles opened from it must still be able to read.
    std::filesystem::remove(file);
    EXPECT_EQ(bundles.back()->Read("a.txt"), "text");
}

TEST(BundleCache, DeletesTheLeastRecentlyUsedBundles)
{
    ScriptedPlatform platform;
    const auto folder = platform.device.CacheFolder() / "bundles";
    // Bundles are stored under their hash, here 32 times the same letter, so each letter stands
    // for one bundle.
    const auto hash = [](char c) { return std::string(32, c); };
    // Moves the file's time of last change into the past, which the cache takes as the time of
    // last use.
    const auto age = [&](char c, int minutes) {
        std::filesystem::last_write_time(
            folder / hash(c), std::filesystem::file_time_type::clock::now() - std::chrono::minutes(minutes));
    };
    {
        BundleCache cache(folder);
        // Each bundle has 100 bytes. The block ends before the next cache is made, so that one has
        // to learn sizes and ages from the folder.
        for (const char c : {'a', 'b', 'c'}) cache.Store(hash(c), std::string(100, c));
        age('a', 30), age('b', 20), age('c', 10);
    }
    // A file whose name has more than the hash isn't a bundle, so the cache must not claim to have
    // "d".
    std::filesystem::copy_file(folder / hash('a'), folder / (hash('d') + ".1"));
    BundleCache cache(folder);
    EXPECT_FALSE(cache.Has(hash('d')));
    // "a" is the oldest file with 30 minutes, but this makes it the most recently used. Now "b"
    // with 20 minutes is next to go.
    cache.MarkAsUsed({hash('a')});
    // Three bundles have 300 bytes. Without "b" they have 200, which is within 220, so "c" may
    // stay.
    cache.SetLimit(220);
    EXPECT_TRUE(cache.Has(hash('a')));
    EXPECT_FALSE(cache.Has(hash('b')));
    EXPECT_TRUE(cache.Has(hash('c')));
    // The file itself must be gone too, or it would go on taking space.
    EXPECT_FALSE(std::filesystem::exists(folder / hash('b')));
    EXPECT_TRUE(cache.Clear());
    EXPECT_FALSE(cache.Has(hash('a')));
}

TEST(BundleCache, OnAFullDeviceBundlesOfEarlierBuildsMakeRoomForNewOnes)
{
    ScriptedPlatform platform;
    const auto folder = platform.device.CacheFolder() / "bundles";
    std::filesystem::create_directories(folder);
    if (mount("none", folder.c_str(), "tmpfs", 0, "size=256k") != 0) GTEST_SKIP() << "only root can make a small disk";
    // Runs however the test ends. MNT_DETACH removes the folder from view even while something in
    // it is still open.
    const ScopeExit unmounts([&] { umount2(folder.c_str(), MNT_DETACH); });
    const auto hash = [](char c) { return std::string(32, c); };
    // The disk has 262,144 bytes: four bundles take 240,000, a fifth doesn't fit.
    const std::string bytes(60'000, 'x');
    {
        BundleCache before(folder);
        for (const char c : {'a', 'b', 'c'}) before.Store(hash(c), bytes);
    }
    // the device's clock was ahead when this bundle was last used
    std::filesystem::last_write_time(
        folder / hash('b'), std::filesystem::file_time_type::clock::now() + std::chrono::hours(24));
    BundleCache cache(folder);
    // From here on "a" belongs to the current build. Without this it could be deleted like "b" and
    // "c".
    cache.MarkAsUsed({hash('a')});
    // The fourth bundle still fits. "e" and "f" each need one of the old ones to go, and "b" has
    // to be among them although its time lies a day ahead.
    cache.Store(hash('d'), bytes);
    cache.Store(hash('e'), bytes);
    cache.Store(hash('f'), bytes);
    EXPECT_FALSE(cache.Has(hash('b')) || cache.Has(hash('c')));
    // The four bundles left are the marked one and the three stored by this cache, so nothing may
    // be deleted for a fifth.
    EXPECT_THROW(cache.Store(hash('g'), bytes), Error) << "what this build needs isn't deleted";
    EXPECT_FALSE(cache.CanStore());
    for (const char c : {'a', 'd', 'e', 'f'}) EXPECT_TRUE(cache.Has(hash(c))) << c;
}

TEST(BundleCache, CanStoreAgainAsSoonAsItsFolderCanBeWritten)
{
    ScriptedPlatform platform;
    const auto folder = platform.device.CacheFolder() / "bundles";
    WriteFile(folder, "nothing can be stored below a file");
    // Making the cache doesn't throw, and it counts as able to store until a store has failed.
    BundleCache cache(folder);
    EXPECT_TRUE(cache.CanStore());
    EXPECT_THROW(cache.Store(std::string(32, 'a'), "bytes"), Error);
    EXPECT_FALSE(cache.CanStore());
    std::filesystem::remove(folder);
    // No store comes in between: CanStore() itself finds out that the obstacle is gone.
    EXPECT_TRUE(cache.CanStore());
}

TEST(PackContent, ReportsBrokenAndUnreferencedFiles)
{
    // A.prefab names one file that exists and one that doesn't, B.prefab isn't valid JSON, and
    // alone.ogg has no bundle rule and nobody who refers to it.
    const PackedContent packed = PackContent({
        {"UI/Parts_Common/Window/A.prefab",
            R"({"components": [{"clip": {"asset": "Sound/a.ogg"}, "gone": {"asset": "b.png"}}]})"},
        {"UI/Parts_Common/Window/B.prefab", "{broken"},
        {"Sound/a.ogg", "sound"},
        {"Sound/alone.ogg", "sound"},
    });
    // B.prefab comes first because files are read before bundles are assigned. The other two
    // follow in the order of their paths, "Sound/" before "UI/".
    ASSERT_EQ(packed.problems.size(), 3u);
    EXPECT_TRUE(packed.problems[0].starts_with("UI/Parts_Common/Window/B.prefab"));
    EXPECT_TRUE(packed.problems[1].starts_with("Sound/alone.ogg"));
    EXPECT_EQ(packed.problems[2], "UI/Parts_Common/Window/A.prefab: there is no b.png");
    const auto bundle = AssetBundle::FromBytes(packed.files.at("ui/parts_prefab_all.common"));
    EXPECT_EQ(bundle->Read("Assets/ExternalResources/Sound/a.ogg"), "sound")
        << "the sound is in the bundle of A.prefab";
}

} // namespace
} // namespace yondel
