/*
 * Builds the texts shown for a voice line and checks the rows behind them. GetString does the
 * central work: it looks up a text by key and fills in its tags, and VoiceName adds a serial
 * number to the result. The story and character tags depend on GetReleaseStory, which finds the
 * unlocking episode. IsValidData uses VoiceName to name a refused row in its message.
 */
#include "masterdata/helpers/voice_table_helper.h"

#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/story_table_helper.h"

#include "engine/log.h"
#include "engine/text.h"

namespace yondel {
namespace {

using Release = PlayVoiceData::ReleaseType;

/// Calls `with` for the replacement only when the tag occurs.
template <class F> void ReplaceTag(std::string& text, std::string_view tag, const F& with)
{
    if (text.find(tag) != std::string::npos) text = Replace(text, tag, with());
}

} // namespace

std::string PlayVoiceTableExtensions::VoiceName(const PlayVoiceData& data)
{
    std::string name = GetString(data.voiceNameKey, data);
    // The serial number tells apart lines that share a name: "Greeting" with number 2 becomes
    // "Greeting2".
    if (data.sameVoiceNameSerialNumber) name += std::to_string(*data.sameVoiceNameSerialNumber);
    return name;
}

std::string PlayVoiceTableExtensions::GetString(std::uint32_t key, const PlayVoiceData& data)
{
    const auto found = Find(Master().PartialData->PlayVoiceStrTable, key);
    // A key without a text is shown as its own number, so key 1234 gives "1234".
    if (!found) return std::to_string(key);
    std::string text(*found);
    ReplaceTag(text, "</story>", [&] {
        const auto story = GetReleaseStory(data);
        return story ? std::to_string(story->orderNo) : "?";
    });
    ReplaceTag(text, "</character_name>", [&] {
        const auto story = GetReleaseStory(data);
        // The character of the unlocking episode comes first; the row's own is used only when no
        // such episode is found.
        const std::uint64_t character = story ? story->baseCharacterCode : data.baseCharacterCode;
        return OrEmpty(CharacterTableHelper::GetBaseCharacterData(character)).name;
    });
    ReplaceTag(text, "</rarity>", [&] { return std::to_string(data.releaseMinRarity()); });
    return text;
}

Row<CharacterStoryData> PlayVoiceTableExtensions::GetReleaseStory(const PlayVoiceData& data)
{
    // The flag index and value are read only for this release type, so the others leave first.
    if (data.releaseType != Release::MinUserFlagValue) return nullptr;
    const auto& stories = CharacterStoryTableHelper::SortedCharacterNormalStoryTable();
    const auto story = stories.find(static_cast<std::uint32_t>(data.releaseUserFlagIndex()));
    if (story == stories.end()) return nullptr;
    // The first episode that reaches the minimum wins, so list order matters: values 10, 20, 30
    // and a minimum of 15 give the episode with 20.
    for (const auto episode : story->second) {
        if (episode->value >= data.releaseMinUserFlagValue()) return episode;
    }
    return nullptr;
}

bool PlayVoiceTableExtensions::IsValidData(const PlayVoiceData& data)
{
    const auto refuse = [](const std::string& why) {
        Log(LogKind::Error, why);
        return false;
    };
    switch (data.releaseType) {
    case Release::LibraryClose:
    case Release::LibraryOpen:
        return true;
    case Release::MinUserFlagValue:
        return data._param1 && data._param2 && data._param3;
    case Release::MinRarity:
        if (!data._param1)
            return refuse(Format("{0}:{1} レアリティの値が存在しませんでした。この行は取り込まれません。",
                data.basePersonCode, VoiceName(data)));
        if (data.releaseMinRarity() < 1 || data.releaseMinRarity() > 6)
            return refuse(Format("{0}:{1} レアリティ{2}が1-6の範囲外でした。この行は取り込まれません。",
                data.basePersonCode, VoiceName(data), data.releaseMinRarity()));
        return true;
    }
    return refuse("不明なReleaseTypeです");
}

// Pads both ids to four digits, so 7 and 12 give "0007-0012". The direction counts: 12 to 7 is
// another key.
std::string SoundSyncFadeTableHelper::GetKey(std::int32_t fromId, std::int32_t toId)
{
    return Format("{0:d4}-{1:d4}", fromId, toId);
}

} // namespace yondel
