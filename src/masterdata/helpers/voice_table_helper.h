#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Voice lines played in the library, by person. Persons whose codes differ only in the last digit share them.
struct PlayVoiceTableHelper {
    static const auto& PlayVoiceTable() { return Master().PartialData->PlayVoiceTable; }
    static List<PlayVoiceData> Get(std::uint32_t personCode) { return FindOrEmpty(PlayVoiceTable(), personCode / 10); }
    static bool HasPlayVoiceData(std::uint32_t personCode) { return PlayVoiceTable().Contains(personCode / 10); }
};

struct PlayVoiceTableExtensions {
    static std::string VoiceName(const PlayVoiceData& data);
    static std::string CategoryName(const PlayVoiceData& data) { return GetString(data.categoryNameKey, data); }
    static std::string Description(const PlayVoiceData& data) { return GetString(data.descriptionKey, data); }
    /// A text about the voice line. It may name the story, character or rarity that unlocks the line.
    static std::string GetString(std::uint32_t key, const PlayVoiceData& data);
    /// The story episode that unlocks the voice line; none when something else does.
    static Row<CharacterStoryData> GetReleaseStory(const PlayVoiceData& data);
    /// Whether the row has the parameters that its release type needs. A wrong rarity or an unknown type is logged.
    static bool IsValidData(const PlayVoiceData& data);
};

/// Short lines that characters say in the field and in battle.
struct RealTimeTalkTableHelper {
    static List<RealTimeTalkData> GetData(std::uint64_t code, std::uint32_t kind)
    {
        return FindOrEmpty(Master().RealTimeTalkDataTable, code, kind);
    }
    static Table<std::uint32_t, List<RealTimeTalkData>> GetData(std::uint64_t code)
    {
        return FindOrEmpty(Master().RealTimeTalkDataTable, code);
    }
};

/// How one piece of music changes into another in step with the beat.
struct SoundSyncFadeTableHelper {
    static const auto& Table() { return Master().PartialData->SoundSyncFadeTable; }
    static std::string GetKey(std::int32_t fromId, std::int32_t toId);
    static Row<SoundSyncFadeData> GetItem(std::int32_t fromId, std::int32_t toId)
    {
        return Find(Table(), GetKey(fromId, toId));
    }
    static std::string ToKey(const SoundSyncFadeData& x) { return GetKey(x.fromId, x.toId); }
};

} // namespace yondel
