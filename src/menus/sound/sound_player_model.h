#pragma once
#include "core/common.h"
#include "engine/event.h"
#include "masterdata/records.h"

namespace yondel {

/// The track that the player has chosen on the yondel's sound player. The field plays it where that is allowed.
class SoundPlayerModel : public Model {
public:
    static SoundPlayerModel& Get() { return GetModel<SoundPlayerModel>("SoundPlayerModel"); }
    using Albums = Table<std::uint32_t, List<SoundPlayerData>>;
    static const Albums& GetSoundPlayerData();

    /// None if no track is chosen.
    Row<SoundPlayerData> PlayingSoundTrack() const;
    static bool IsPlayingSoundTrack() { return static_cast<bool>(Get().PlayingSoundTrack()); }
    /// A track that already plays is stopped. Without a track, the playing one stops.
    void PlaySoundTrack(Row<SoundPlayerData> track);
    void ForceOnPlaySoundTrack() { OnPlaySoundPlayer(PlayingSoundTrack()); }
    Event<Row<SoundPlayerData>> OnPlaySoundPlayer;

private:
    std::uint32_t albumCode = 0;
    std::int32_t soundId = 0;
};

} // namespace yondel
