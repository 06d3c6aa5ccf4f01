/*
 * Keeps the chosen track as an album code and a sound id, and looks up its row on each query.
 */
#include "menus/sound/sound_player_model.h"

#include "field/map/weather/weather_manager.h"
#include "masterdata/lookup.h"

namespace yondel {

const SoundPlayerModel::Albums& SoundPlayerModel::GetSoundPlayerData()
{
    return Master().PartialData->SoundPlayerTable;
}

Row<SoundPlayerData> SoundPlayerModel::PlayingSoundTrack() const
{
    // A sound id of 0 means that no track is chosen.
    if (soundId == 0) return nullptr;
    return First(FindOrEmpty(GetSoundPlayerData(), albumCode), Is(&SoundPlayerData::soundId, soundId));
}

void SoundPlayerModel::PlaySoundTrack(Row<SoundPlayerData> track)
{
    // Choosing track 12 while 12 plays clears both codes, which stops it.
    const bool stops = !track || track->soundId == soundId;
    albumCode = stops ? 0 : track->albumCode;
    soundId = stops ? 0 : track->soundId;
    if (const auto& weather = WeatherManager::GetInstance()) weather->forceUpdate = true;
    OnPlaySoundPlayer(PlayingSoundTrack());
}

} // namespace yondel
