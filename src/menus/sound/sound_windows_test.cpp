/*
 * Drives the sound player, the voice list and the bookshelf's movie cell on a window stage, and
 * checks what their labels and icons show. The tests call the click methods directly and let some
 * frames pass so that windows can open or close. The database and its models are shared by the
 * whole process, so a test has to take out what it put there before its own tables are destroyed.
 */
#include "masterdata/builder.h"
#include "masterdata/database_asset.h"
#include "menus/register.h"
#include "menus/sound/play_voice_window.h"
#include "menus/sound/sound_player_window.h"
#include "player/user_flag_model.h"
#include "story/bookshelf/book_shelf_movie_clip_cell.h"
#include "story/register.h"
#include "ui/window_stage.h"

#include <gtest/gtest.h>

namespace yondel {
namespace {

// Both albums hold sound id 10 under different titles, so the data has a case in which the id
// alone does not name a track.
struct SoundPlayerTest : testing::Test {
    MasterBuilder master;
    WindowStage stage;
    SoundPlayerTest()
    {
        RegisterMenuComponents();
        RegisterStoryComponents();
        master.Set(&YondelDatabasePartial::SoundPlayerTable,
            {{1, master.Rows<SoundPlayerData>({{.albumCode = 1, .soundId = 10, .title = "Dawn", .artist = "A"},
                     {.albumCode = 1, .soundId = 11, .title = "Noon", .artist = "B", .jacket = "sun"}})},
                {2, master.Rows<SoundPlayerData>({{.albumCode = 2, .soundId = 10, .title = "Dawn again"}})}});
        // The pointer has an empty owner, so it does not keep the tables alive. They belong to
        // `master`, which must outlast their use.
        DatabaseAsset::GetInstance().Use({std::shared_ptr<void>(), &master.Root()});
    }
    ~SoundPlayerTest() override
    {
        // The body of a destructor runs before the members are destroyed, so the database lets go
        // of the tables while `master` still exists. Deleting the models keeps the playing track
        // from reaching the next test.
        Database::GetInstance().DeleteModelAll();
        DatabaseAsset::GetInstance().Use(nullptr);
    }
    /// The titles on the page of tracks, with a mark at the one that plays.
    std::string Tracks()
    {
        std::string seen;
        for (const auto* cell : stage.scene.All<UISoundPlayerTrackCell>()) {
            const Transform& place = cell->transform;
            seen += place.Find("title")->object.Get<UILabel>()->Text();
            seen += place.Find("playIcon")->object.ActiveSelf() ? "* " : " ";
        }
        return seen;
    }
};

TEST_F(SoundPlayerTest, AnAlbumsTracksCanBePlayedAndStopped)
{
    using Mode = UISoundPlayerWindow::OPEN_VIEW_MODE;
    UISoundPlayerWindow::OpenSoundPlayerWindow(Mode::ALBUM);
    stage.Frames(3);
    auto& window = dynamic_cast<UISoundPlayerWindow&>(*WindowManager::GetWindow(WindowIndex::SoundPlayerWindow));
    EXPECT_EQ(stage.scene.All<UISoundPlayerAlbumCell>().size(), 2u);
    window.SetUp(Mode::ALBUM);
    stage.Frames();
    EXPECT_EQ(stage.scene.All<UISoundPlayerAlbumCell>().size(), 2u) << "a second setup must not add the albums again";

    window.OnClickTrack(1);
    stage.Frames(2);
    EXPECT_EQ(Tracks(), "Dawn Noon ");
    stage.scene.All<UISoundPlayerTrackCell>()[0]->OnClickTrack();
    EXPECT_EQ(Tracks(), "Dawn* Noon ");
    EXPECT_EQ(SoundPlayerModel::Get().PlayingSoundTrack()->title, "Dawn");
    // No click stops Dawn here. Starting Noon has to take the mark from it.
    stage.scene.All<UISoundPlayerTrackCell>()[1]->OnClickTrack();
    EXPECT_EQ(Tracks(), "Dawn Noon* ");
    window.OnClickTrack(2);
    EXPECT_EQ(Tracks(), "Dawn again ") << "the other cell is hidden";
    // The window closes while Noon plays. The checks after reopening show that the playback
    // outlives the window.
    window.Close();
    stage.Frames(2);

    UISoundPlayerWindow::OpenSoundPlayerWindow(Mode::TRACK);
    stage.Frames(3);
    EXPECT_EQ(Tracks(), "Dawn Noon* ") << "the list opens on the album of the playing track";
    stage.scene.All<UISoundPlayerTrackCell>()[1]->OnClickTrack();
    EXPECT_EQ(Tracks(), "Dawn Noon ");
    EXPECT_FALSE(SoundPlayerModel::IsPlayingSoundTrack());
}

// Three rows give two entries: the second row is not displayable and drops out. The first is
// expected to be unlocked and shows its name, "Hello". The third is locked behind a rarity of 5
// and shows its description instead.
TEST(UIPlayVoiceWindow, ListsUnlockedVoicesByNameAndLockedOnesByTheirCondition)
{
    using Release = PlayVoiceData::ReleaseType;
    MasterBuilder master;
    master.Set(&YondelDatabasePartial::PlayVoiceStrTable, {{1, "Greeting"}, {2, "Hello"}, {3, "Reach {rarity}"}});
    master.Set(&YondelDatabasePartial::PlayVoiceTable, {{12, master.Rows<PlayVoiceData>({
                                                                 {.categoryNameKey = 1,
                                                                     .voiceNameKey = 2,
                                                                     .voiceId = 50,
                                                                     .releaseType = Release::LibraryClose,
                                                                     .isDisplayable = true},
                                                                 {.voiceNameKey = 2, .isDisplayable = false},
                                                                 {.categoryNameKey = 1,
                                                                     .descriptionKey = 3,
                                                                     .releaseType = Release::MinRarity,
                                                                     ._param1 = 5,
                                                                     .isDisplayable = true},
                                                             })}});
    DatabaseAsset::GetInstance().Use({std::shared_ptr<void>(), &master.Root()});
    WindowStage stage;
    RegisterMenuComponents();
    RegisterStoryComponents();
    auto& window = stage.Open<UIPlayVoiceWindow>();
    // The rows are stored under 12 while Setup gets 123, so the window must derive its key from
    // the number rather than look it up as it stands.
    window.Setup(123);
    stage.Frames(4);
    std::string seen;
    for (const auto* cell : stage.scene.All<UIPlayVoiceCell>()) {
        const bool unlocked = cell->transform.Find("unlockedView")->object.ActiveSelf();
        seen += cell->transform.Find(unlocked ? "voiceNameLabel" : "descriptionLabel")->object.Get<UILabel>()->Text() +
                "; ";
    }
    EXPECT_EQ(seen, "Hello; Reach {rarity}; ");
    stage.Back();
    window.OnClickClose();
    DatabaseAsset::GetInstance().Use(nullptr);
}

TEST(UIBookShelfMovieClipCell, OpensOnlyUnlockedClips)
{
    WindowStage stage;
    RegisterMenuComponents();
    RegisterStoryComponents();
    auto& cell = stage.Open<UIBookShelfMovieClipCell>();
    // Flag 1 of category 7 has to reach 3 to unlock the clip, and nothing has set it yet.
    cell.SetupData(AdvancedBookshelfData(BookshelfMovieData{
        .iconType = 1, .iconCode = 2, .description = "Finale", .flagCategory = 7, .flagIndex = 1, .flagValue = 3}));
    const auto labels = cell.object.Below<UILabel>();
    EXPECT_TRUE(std::ranges::any_of(labels, [](const UILabel* label) { return label->Text() == "Finale"; }));
    EXPECT_TRUE(stage.Shows("filter"));
    EXPECT_FALSE(stage.Shows("defaultDsipIcon"));
    cell.OnClick();
    // As many frames as in the second half, where they are enough for the window to open. So a
    // missing window here means a refused click, not a short wait.
    stage.Frames(3);
    EXPECT_EQ(WindowManager::GetWindow(WindowIndex::BookShelfDetailWindow), nullptr);

    UserFlagModel::GetCategory(7).Update(1, 3);
    // This data also leaves out the icon's type and code, which the first data had. The flag is
    // therefore not the only difference between the two halves.
    cell.SetupData(AdvancedBookshelfData(
        BookshelfMovieData{.description = "Finale", .flagCategory = 7, .flagIndex = 1, .flagValue = 3}));
    EXPECT_FALSE(stage.Shows("filter")) << "the flag has reached the movie's value";
    EXPECT_TRUE(stage.Shows("defaultDsipIcon"));
    cell.OnClick();
    stage.Frames(3);
    EXPECT_NE(WindowManager::GetWindow(WindowIndex::BookShelfDetailWindow), nullptr);
    // Drops the flag again, so that it does not reach later tests.
    Database::GetInstance().DeleteModelAll();
}

} // namespace
} // namespace yondel
