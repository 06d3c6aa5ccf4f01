/*
 * Plays the download dialogue against a simulated content server and checks what the player sees
 * and whether the login goes on. The fixture publishes one master data file and four small
 * drawings; a test then starts the routine with Begin and acts as the player by tapping buttons
 * and answering dialogs. Begin doesn't wait for an answer, so a test waits with Shown, Asked or
 * Ends before it taps or reads the outcome. The size and time texts are checked separately,
 * without a server.
 */
#include "boot/download/asset_download_model.h"
#include "boot/download/download_windows.h"
#include "boot/download/start_up_loading.h"
#include "masterdata/testing/test_master.h"
#include "masterdata/writer.h"
#include "resources/testing/content_stage.h"
#include "story/movie/ui_movie_player.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

using Mode = AssetDownloadModel::PlayMode;
using Button = CommonDialog::ButtonType;

struct DownloadTest : testing::Test {
    DownloadTest()
    {
        RegisterDownloadWindows();
        ResourceStore::Instance().Serve("content"); // uses the game's real layouts
        master.Set(&YondelDatabase::StringTable,
            {{"DIC_ASSET_DL_PROGRESS_BAR_FORMAT1", "{0}%"}, {"DIC_ASSET_DL_PROGRESS_BAR_FORMAT2", "{0}/{1}"},
                {"DIC_ASSET_DL_COMPLETE_DIALOG_TEXT_START_GAME", "start?"},
                {"DIC_ASSET_DL_ERROR_PAUSE_DIALOG", "failed"},
                {"DIC_ERROR_ASSETBUNDLE_VERSION_MISMATCH", "new content"},
                {"DIC_ASSET_DL_ALL_LATEST_ASSETS", "all there"}, {"DIC_ERROR_COMMUNICATION", "can't be reached"}});
        // The master data are written out here, so the string table must have been filled before.
        files = {{"Masters/YondelData.bytes", WriteFile(master.Root())}};
        // Each drawing lands in a bundle of its own, such as draw/d1.common for D1, so a test can
        // make a single one fail.
        for (int i = 0; i < 4; ++i) files.emplace(Format("Draw/D{0}/a.txt", i), "text");
        content.server.Publish(PackContent(files));
        // The model is shared and keeps the result of its last search, which must not leak in from
        // another test.
        AssetDownloadModel::Get().Reset();
    }
    /// `outcome` becomes whether the login goes on; it stays empty while the player is being asked.
    void Begin(Mode mode) { outcome = content.Start(AssetDownloadModel::Get().DownloadAssetProcess(mode)); }
    // Needs a Begin before it, since `outcome` points to nothing until then.
    bool Ends()
    {
        return content.Until([&] { return outcome->has_value(); });
    }
    bool Asked(const char* text)
    {
        return content.Until([&] { return stage.DialogText() == text; });
    }
    bool Shown(const char* name)
    {
        return content.Until([&] { return stage.Shows(name); });
    }

    TestMaster master;
    ContentFiles files;
    // Must stay above `content`, which is given the address of this stage's scene when it is
    // constructed.
    WindowStage stage;
    ContentStage content{&stage.scene};
    std::shared_ptr<std::optional<bool>> outcome;
};

TEST_F(DownloadTest, TheFirstLoginOffersToDownloadEverythingAndLaterLoginsAskNothing)
{
    ASSERT_TRUE(content.Await(LoadDatabaseAssetWithInitialize(content.server.Url())));
    EXPECT_FALSE(ResourceStore::Instance().IsValidCache("Masters/YondelData.bytes"))
        << "the next world has master data of its own";
    // A login offers the choice first, so it takes two taps: one to get to the page with the size,
    // and one to confirm it.
    Begin(Mode::LoginSequence);
    ASSERT_TRUE(Shown("OnClickDownloadAll"));
    stage.Tap("OnClickDownloadAll");
    stage.Tap("OnClickDownloadConfirm");
    ASSERT_TRUE(Asked("start?"));
    EXPECT_EQ(stage.Text("countLabel"), "4/4") << "without the master data, which are there since the start";
    EXPECT_TRUE(content.platform.device.awake);
    stage.Answer(Button::OK);
    ASSERT_TRUE(Ends());
    EXPECT_EQ(*outcome, true);
    EXPECT_FALSE(content.platform.device.awake);

    // Nothing is tapped this time, so a window that asked the player anything would keep the
    // routine from ending.
    Begin(Mode::LoginSequence);
    ASSERT_TRUE(Ends());
    Begin(Mode::ManualSelected);
    ASSERT_TRUE(Ends());
    EXPECT_EQ(stage.DialogText(), "all there");
}

TEST_F(DownloadTest, ALoginAsksNothingWhenOnlyTheMasterDataAreNew)
{
    // The right side copies the old bytes before the map is replaced, so only the master data
    // entry is left.
    files = {{"Masters/YondelData.bytes", files.at("Masters/YondelData.bytes")}};
    content.server.Publish(PackContent(files));
    ASSERT_TRUE(content.Await(LoadDatabaseAssetWithInitialize(content.server.Url())));
    Begin(Mode::LoginSequence);
    ASSERT_TRUE(Ends()) << "the master data have been loaded";
    EXPECT_EQ(*outcome, true);
    EXPECT_TRUE(AssetBundleManager::IsLatestManifest());
}

TEST_F(DownloadTest, AFailedDownloadIsReportedAndCanBeRetried)
{
    RegisterMoviePlayers();
    // The opening movie can't be played here, yet the download and its dialogs must go on without
    // it.
    master.Settings({{"MOVIE_FILENAME_GAMESTART", "a film that is missing"}});
    ASSERT_TRUE(content.Choose());
    content.server.Answer("draw/d1.common", {.status = 500});
    Begin(Mode::ManualSelected);
    ASSERT_TRUE(Shown("OnClickDownloadConfirm"));
    // There was no choice before the size in this mode, so going back closes the window and counts
    // as a refusal.
    stage.Tap("OnClickBack"); // the player cancels when they see the size
    ASSERT_TRUE(Ends());
    EXPECT_EQ(*outcome, false);
    Begin(Mode::ManualSelected);
    ASSERT_TRUE(Shown("OnClickDownloadConfirm"));
    stage.Tap("OnClickDownloadConfirm");
    ASSERT_TRUE(Asked("failed"));
    EXPECT_TRUE(AssetBundleManager::IsPausingDownload());
    // Publishing again also lifts the error 500 set above, so the retry gets the bundle.
    content.server.Publish(PackContent(files));
    stage.Answer(Button::YES);
    // Waits for any dialog, since the text at the end of a download the player asked for isn't
    // what is tested here.
    ASSERT_TRUE(content.Until([&] { return CommonDialogManager::IsCommonDialogOpened(); }));
    stage.Answer(Button::OK);
    ASSERT_TRUE(Ends());
    EXPECT_EQ(*outcome, true);
    EXPECT_FALSE(AssetBundleManager::IsLatestManifest()) << "the next login checks the content itself";
}

TEST_F(DownloadTest, CancellingAFailedDownloadAbortsTheLoginAndResumesTheDownloadQueue)
{
    ASSERT_TRUE(content.Choose());
    content.server.Answer("draw/d1.common", {.status = 500});
    // The server keeps failing draw/d1.common in both rounds, so the second login has something to
    // download too. The first round answers the dialog with no, and the second destroys the window
    // while the dialog is still open.
    for (const bool destroyed : {false, true}) {
        Begin(Mode::LoginSequence);
        ASSERT_TRUE(Shown("OnClickDownloadAll"));
        stage.Tap("OnClickDownloadAll");
        stage.Tap("OnClickDownloadConfirm");
        ASSERT_TRUE(Asked("failed"));
        if (destroyed)
            WindowManager::Delete(WindowIndex::AssetDownloadProgressWindow);
        else
            stage.Answer(Button::NO);
        ASSERT_TRUE(Ends());
        EXPECT_EQ(*outcome, false);
        // The pause belongs to the whole bundle manager, so if it outlived the window, later
        // downloads would be stuck.
        EXPECT_FALSE(AssetBundleManager::IsPausingDownload());
        EXPECT_FALSE(AssetBundleManager::IsLatestManifest());
    }
}

TEST_F(DownloadTest, ThePlayerCanChooseToDownloadOnDemandAndNewContentAbortsTheLogin)
{
    ASSERT_TRUE(content.Choose());
    Begin(Mode::LoginSequence);
    ASSERT_TRUE(Shown("OnClickDownloadAll"));
    stage.Tap("OnClickDownloadAll");
    // With a choice before it, the page with the size leads back to that choice and doesn't
    // cancel.
    stage.Tap("OnClickBack");
    ASSERT_TRUE(Shown("OnClickDownloadEveryTime"));
    stage.Tap("OnClickDownloadEveryTime");
    ASSERT_TRUE(Ends());
    EXPECT_EQ(*outcome, true);
    EXPECT_TRUE(AssetBundleManager::IsLatestManifest());
    // Choosing to download on demand lets the login go on without a single request for the
    // drawings.
    EXPECT_EQ(content.server.Count("draw/d0.common"), 0);

    // One more file makes the published content differ from the list of bundles that was loaded
    // before.
    files["Draw/D9/a.txt"] = "new";
    content.server.Publish(PackContent(files));
    Begin(Mode::LoginSequence);
    ASSERT_TRUE(Asked("new content"));
    stage.Answer(Button::OK);
    ASSERT_TRUE(Ends());
    EXPECT_EQ(*outcome, false);
}

TEST_F(DownloadTest, AWorldWithMissingContentFilesCannotBeEntered)
{
    // One file for each step of the loading: the list of bundles, their additional information,
    // and the master data.
    for (const char* file : {"Android", "AssetInfo/AssetBundleAdditionalInfo_V1.gz", "masters/yondeldata.common"}) {
        content.server.Publish(PackContent(files));
        content.server.Answer(file, {.status = 404});
        EXPECT_FALSE(content.Await(LoadDatabaseAssetWithInitialize(content.server.Url()))) << file;
        // The message about unreachable content is only expected while the bundle manager isn't
        // initialized.
        if (AssetBundleManager::IsInitialized()) continue;
        Begin(Mode::ManualSelected);
        ASSERT_TRUE(Ends());
        EXPECT_EQ(stage.DialogText(), "can't be reached");
    }
    // The failures before must not keep a complete world from loading.
    content.server.Publish(PackContent(files));
    EXPECT_TRUE(content.Await(LoadDatabaseAssetWithInitialize(content.server.Url())));
}

TEST(DownloadSize, IsShownInReadableUnits)
{
    using Window = UIFirstAssetDownloadConfirmWindow;
    // One byte below the limit still counts as megabytes, but as a float it rounds up to
    // 1,073,741,824, which gives 1024.00.
    EXPECT_EQ(Window::SizeText(1'073'741'823), "1024.00MB");
    EXPECT_EQ(Window::SizeText(1'073'741'824), "1.00GB");
    // 100 bytes are about 0.0001MB, which is raised to the smallest size shown.
    EXPECT_EQ(Window::SizeText(100), "0.01MB");
    // 94,371,840 bytes are 754,974,720 bits; at 78,643,200 bits per second that takes 9.6 seconds,
    // rounded up to 10.
    EXPECT_EQ(Window::TimeText(94'371'840), "10秒");
    // This takes 80 seconds, or 1.33 minutes, which is rounded to 1.
    EXPECT_EQ(Window::TimeText(786'432'000), "1分");
}

} // namespace
} // namespace yondel
