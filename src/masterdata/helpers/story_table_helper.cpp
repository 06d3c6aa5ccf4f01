/*
 * Builds two indexes over the character stories, one by episode code and one by user flag index,
 * and answers from them. Both are shared by all calls and hold rows that point into the master
 * data.
 */
#include "masterdata/helpers/story_table_helper.h"

#include "masterdata/derived.h"

#include <unordered_map>

namespace yondel {

Row<CharacterStoryData> CharacterStoryTableHelper::GetCharacterStory(std::uint64_t code)
{
    static const Derived<std::unordered_map<std::uint64_t, Row<CharacterStoryData>>> episodes{[] {
        std::unordered_map<std::uint64_t, Row<CharacterStoryData>> byCode;
        // The table is grouped by character, so an episode's code alone can't be its key. If a
        // code occurs twice, the first episode stays.
        ForEach(Master().CharacterStoryTable,
            [&](const CharacterStoryData& episode) { byCode.try_emplace(episode.code, &episode); });
        return byCode;
    }};
    const auto found = episodes->find(code);
    return found == episodes->end() ? nullptr : found->second;
}

const std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>>&
CharacterStoryTableHelper::SortedCharacterNormalStoryTable()
{
    static const Derived<std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>>> stories{[] {
        std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>> sorted;
        // Sorting before grouping leaves each list in order of value.
        for (const auto episode : SortedBy(GetAllCharacterStories(StoryType::NORMAL), &CharacterStoryData::value))
            sorted[episode->index].push_back(episode);
        return sorted;
    }};
    return *stories;
}

} // namespace yondel
