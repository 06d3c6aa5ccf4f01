/*
 * Declares a window and two kinds of cell through which the player picks music. An album cell
 * passes its code to the callback it got in SetUp, while a track cell takes no callback and works
 * on playback by itself. Both kinds have an UpdatePlayIcon that takes the playing row, so their
 * marks can follow a change of track without a new SetUp. The window keeps references to its cells
 * and switches between its two views by mode.
 */
#pragma once
#include "engine/object_template.h"
#include "engine/ui/ui_label.h"
#include "engine/ui/ui_scroll_view.h"
#include "engine/ui/ui_sprite.h"
#include "engine/ui/ui_table.h"
#include "menus/sound/sound_player_model.h"
#include "ui/window/window_base.h"

namespace yondel {

class UISoundPlayerAlbumCell : public YondelBehaviour {
public:
    void SetUp(std::uint32_t code, const List<SoundPlayerData>& tracks, std::function<void(std::uint32_t)> callback);
    void UpdatePlayIcon(Row<SoundPlayerData> playing);
    void OnClickTrack() { SafeInvoke(selectTrack, albumCode); }

private:
    Field<Ref<UISprite>> jacket{"jacket"}, playIcon{"playIcon"};
    Field<Ref<UILabel>> albumLabel{"albumLabel"};
    Handlers<&UISoundPlayerAlbumCell::OnClickTrack> handlers;
    std::function<void(std::uint32_t)> selectTrack;
    std::uint32_t albumCode = 0;
};

class UISoundPlayerTrackCell : public YondelBehaviour {
public:
    void SetUp(const SoundPlayerData& track);
    void UpdatePlayIcon(Row<SoundPlayerData> playing);
    /// Plays the track, or stops it if it already plays.
    void OnClickTrack();

private:
    Field<Ref<UILabel>> title{"title"}, artist{"artist"};
    Field<Ref<UISprite>> playIcon{"playIcon"};
    Handlers<&UISoundPlayerTrackCell::OnClickTrack> handlers;
    // A sound id does not name a track by itself, since two albums can hold the same id. The album
    // code beside it settles which one this cell stands for.
    std::uint32_t albumCode = 0;
    std::int32_t soundId = 0;
};

/// The yondel's sound player: a page with the albums, and one with the tracks of an album.
class UISoundPlayerWindow final : public WindowBase {
public:
    enum class OPEN_VIEW_MODE { ALBUM, TRACK };
    static void OpenSoundPlayerWindow(OPEN_VIEW_MODE mode);

    WindowTag GetTags() const override { return WindowTag::Field; }
    void SetUp(OPEN_VIEW_MODE mode);
    // Despite its name it takes an album's code, and it turns to that album's tracks.
    void OnClickTrack(std::uint32_t albumCode);
    void OnClickBack() { ShowPage(OPEN_VIEW_MODE::ALBUM); }
    // Back steps from the tracks to the albums first. A window opened straight on the tracks thus
    // takes two presses to close.
    void OnBackKey()
    {
        if (trackView->Active())
            OnClickBack();
        else
            Close();
    }
    void OnPlaySoundPlayer(Row<SoundPlayerData> track);

private:
    void OnAppear() override;
    void OnDisappear() override;
    void ShowPage(OPEN_VIEW_MODE mode);
    void ClearAlbumGrid();
    void ClearTrackGrid();

    Field<Ref<SceneObject>> albumView{"albumView"}, trackView{"trackView"};
    Field<Ref<UILabel>> albumTitle{"albumTitle"};
    Field<Ref<UIGrid>> albumGrid{"albumGrid"}, trackGrid{"trackGrid"};
    Field<Template<UISoundPlayerAlbumCell>> soundPlayerAlbumCell{"soundPlayerAlbumCell"};
    Field<Template<UISoundPlayerTrackCell>> soundPlayerTrackCell{"soundPlayerTrackCell"};
    Field<Ref<UIScrollView>> trackScrollView{"trackScrollView"};
    Field<Ref<UISprite>> jacketSprite{"jacketSprite"};
    Handlers<&UISoundPlayerWindow::OnClickBack, &WindowBase::Close> handlers;
    BackKey<&UISoundPlayerWindow::OnBackKey> backKey;

    std::vector<Ref<UISoundPlayerAlbumCell>> albumCells;
    std::vector<Ref<UISoundPlayerTrackCell>> trackCells;
};

} // namespace yondel
