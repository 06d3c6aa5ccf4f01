/*
 * Shows the sound player as two pages, the albums and the tracks of one album. Clicking an album
 * fills the track page, and clicking a track passes it to SoundPlayerModel. The cells don't change
 * their play icons on a click: the model raises OnPlaySoundPlayer, and the window passes the new
 * track on to all its cells. A cell also asks the model when it is set up, so it starts with the
 * right icon.
 */
#include "menus/sound/sound_player_window.h"

#include "core/object_helpers.h"
#include "core/ui_utility.h"
#include "engine/text.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"
#include "ui/window/window_manager.h"

#include <algorithm>

namespace yondel {
namespace {

std::string AlbumText(std::string_view key, std::uint32_t albumCode)
{
    return Format(StringTableHelper::Get(key), albumCode);
}

} // namespace

void UISoundPlayerAlbumCell::SetUp(
    std::uint32_t code, const List<SoundPlayerData>& tracks, std::function<void(std::uint32_t)> callback)
{
    object.SetActive(true);
    albumCode = code;
    selectTrack = std::move(callback);
    albumLabel->SetText(AlbumText("DIC_SOUND_PLAYER_ALBUM_VOL", code));
    // The cover is taken from the first track that names one. If none does, the sprite is left as
    // it is.
    const auto pictured =
        std::ranges::find_if(tracks, [](const SoundPlayerData& track) { return !track.jacket.empty(); });
    if (pictured != tracks.end()) jacket->SetSpriteName(std::string(pictured->jacket));
    UpdatePlayIcon(SoundPlayerModel::Get().PlayingSoundTrack());
}

void UISoundPlayerAlbumCell::UpdatePlayIcon(Row<SoundPlayerData> playing)
{
    UIUtility::SetActive(playIcon, playing && playing->albumCode == albumCode);
}

void UISoundPlayerTrackCell::SetUp(const SoundPlayerData& track)
{
    albumCode = track.albumCode;
    soundId = track.soundId;
    title->SetText(std::string(track.title));
    artist->SetText(std::string(track.artist));
    UpdatePlayIcon(SoundPlayerModel::Get().PlayingSoundTrack());
}

void UISoundPlayerTrackCell::UpdatePlayIcon(Row<SoundPlayerData> playing)
{
    // Both codes must match, so a track with the same sound id in another album isn't marked.
    UIUtility::SetActive(playIcon, playing && playing->albumCode == albumCode && playing->soundId == soundId);
}

void UISoundPlayerTrackCell::OnClickTrack()
{
    // The cell keeps only the codes and finds the row again here. Clicking the playing track stops
    // it, as PlaySoundTrack toggles.
    const auto tracks = FindOrEmpty(SoundPlayerModel::GetSoundPlayerData(), albumCode);
    SoundPlayerModel::Get().PlaySoundTrack(First(tracks, Is(&SoundPlayerData::soundId, soundId)));
}

void UISoundPlayerWindow::OpenSoundPlayerWindow(OPEN_VIEW_MODE mode)
{
    WindowManager::CreateAndOpen<UISoundPlayerWindow>([mode](UISoundPlayerWindow& window) { window.SetUp(mode); });
}

void UISoundPlayerWindow::OnAppear()
{
    Hear<&UISoundPlayerWindow::OnPlaySoundPlayer>(SoundPlayerModel::Get().OnPlaySoundPlayer);
}

void UISoundPlayerWindow::OnDisappear()
{
    // The cells are removed when the window disappears, and SetUp makes the album cells anew.
    ClearAlbumGrid();
    ClearTrackGrid();
}

void UISoundPlayerWindow::ClearAlbumGrid() { UIUtility::ClearTableContents(albumCells, albumGrid); }
void UISoundPlayerWindow::ClearTrackGrid() { UIUtility::ClearTableContents(trackCells, trackGrid); }

void UISoundPlayerWindow::ShowPage(OPEN_VIEW_MODE mode)
{
    UIUtility::SetActive(albumView, mode == OPEN_VIEW_MODE::ALBUM);
    UIUtility::SetActive(trackView, mode == OPEN_VIEW_MODE::TRACK);
}

void UISoundPlayerWindow::SetUp(OPEN_VIEW_MODE mode)
{
    ShowPage(mode);
    // Clearing first keeps a repeated SetUp from listing the albums twice.
    ClearAlbumGrid();
    for (const auto& [albumCode, tracks] : SoundPlayerModel::GetSoundPlayerData()) {
        auto& cell = soundPlayerAlbumCell.Make(&albumGrid->transform);
        cell.SetUp(albumCode, tracks, [this](std::uint32_t album) { OnClickTrack(album); });
        albumCells.emplace_back(&cell);
    }
    albumGrid->Reposition();
    const auto playing = SoundPlayerModel::Get().PlayingSoundTrack();
    // The track page opens on the album that is playing. If nothing plays, it stays without tracks
    // until an album is chosen.
    if (mode == OPEN_VIEW_MODE::TRACK && playing) OnClickTrack(playing->albumCode);
}

void UISoundPlayerWindow::OnClickTrack(std::uint32_t albumCode)
{
    const auto tracks = FindOrEmpty(SoundPlayerModel::GetSoundPlayerData(), albumCode);
    // An unknown or empty album leaves the current page as it is.
    if (tracks.empty()) return;
    albumTitle->SetText(AlbumText("DIC_SOUND_PLAYER_ALBUM_TITLE", albumCode));
    jacketSprite->SetSpriteName(std::string(tracks.front().jacket));
    ShowPage(OPEN_VIEW_MODE::TRACK);
    // Cells are added only when there are too few, and spare ones are hidden: after an album of 12
    // tracks, one of 8 reuses the first 8 cells and hides the other 4. The list never shrinks
    // here, so the loop below has to run over the cells and not the tracks.
    while (trackCells.size() < tracks.size())
        trackCells.emplace_back(&soundPlayerTrackCell.Make(&trackGrid->transform));
    for (std::size_t i = 0; i < trackCells.size(); ++i) {
        UIUtility::SetActive(trackCells[i], i < tracks.size());
        if (i < tracks.size()) trackCells[i]->SetUp(tracks[i]);
    }
    // The grid is laid out first, because the bounds and the scroll position depend on where the
    // visible cells are.
    trackGrid->Reposition();
    trackScrollView->InvalidateBounds();
    trackScrollView->ResetPosition();
    // The scrollbars are updated a frame later, after the changes to the cells and the grid.
    DelayNextFrame(*this, [this] { trackScrollView->UpdateScrollbars(); });
}

void UISoundPlayerWindow::OnPlaySoundPlayer(Row<SoundPlayerData> track)
{
    for (const auto& cell : albumCells) cell->UpdatePlayIcon(track);
    for (const auto& cell : trackCells) cell->UpdatePlayIcon(track);
}

} // namespace yondel
