#include "masterdata/helpers/story_table_helper.h"

#include "masterdata/derived.h"

namespace yondel {

const std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>>&
CharacterStoryTableHelper::SortedCharacterNormalStoryTable()
{
    static const Derived<std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>>> stories{[] {
        std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>> sorted;
        for (const auto episode : SortedBy(GetAllCharacterStories(StoryType::NORMAL), &CharacterStoryData::value))
            sorted[episode->index].push_back(episode);
        return sorted;
    }};
    return *stories;
}

} // namespace yondel
