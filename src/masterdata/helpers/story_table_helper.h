/*
 * Answers questions about stories, their conditions, rewards and quests, and about dramas and the
 * bookshelf, straight from the master data. Where the table's key is known, the row or list is
 * fetched by it, and an unknown key gives null or an empty list. Other questions scan a table:
 * First stops at one match, All collects the matches. The helpers keep no state of their own,
 * apart from the indexes behind GetCharacterStory and SortedCharacterNormalStoryTable.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// The episodes of the base characters' stories. User flags hold the player's progress in them.
struct CharacterStoryTableHelper {
    static std::vector<Row<CharacterStoryData>> GetCharacterStories(std::uint64_t chracterBaseCode, StoryType storyType)
    {
        return All(FindOrEmpty(Master().CharacterStoryTable, chracterBaseCode),
            Is(&CharacterStoryData::type, static_cast<int>(storyType)));
    }
    // Unlike GetCharacterStories, this goes through the stories of all characters.
    static std::vector<Row<CharacterStoryData>> GetAllCharacterStories(StoryType storyType)
    {
        return All(Master().CharacterStoryTable, Is(&CharacterStoryData::type, static_cast<int>(storyType)));
    }
    static Row<CharacterStoryData> GetCharacterStory(std::uint64_t code);
    static Row<CharacterStoryData> GetCharacterStoryByRewardCode(std::uint32_t storyRewardCode)
    {
        return First(Master().CharacterStoryTable, Is(&CharacterStoryData::storyRewardCode, storyRewardCode));
    }
    // Both the flag index and the bit must match, so the result is the set of episodes that share
    // one bit.
    static std::vector<Row<CharacterStoryData>> GetSyncrousStory(std::uint64_t index, std::uint64_t bitposition)
    {
        return All(Master().CharacterStoryTable, Is(&CharacterStoryData::synchronousFlagIndex, index),
            Is(&CharacterStoryData::synchronousBitPosition, bitposition));
    }
    static bool IsCrossStory(std::uint64_t storyTableCode)
    {
        // Code 0 stands for no story and is answered without a lookup. An unknown code gives false
        // as well.
        const auto story = storyTableCode == 0 ? nullptr : GetCharacterStory(storyTableCode);
        return story && story->storyType() == StoryType::CROSS;
    }
    /// The normal episodes in story order, by the index of their user flag.
    static const std::map<std::uint32_t, std::vector<Row<CharacterStoryData>>>& SortedCharacterNormalStoryTable();
};

struct CharacterStoryCondtionTableHelper {
    static List<CharacterStoryConditionData> GetCharacterStoryCondtions(std::uint32_t code)
    {
        return FindOrEmpty(Master().CharacterStoryConditionTable, code);
    }
};

struct StoryRewardTableHelper {
    static List<StoryRewardData> GetStoryRewards(std::uint32_t code)
    {
        return FindOrEmpty(Master().StoryRewardTable, code);
    }
};

struct CharacterStoryActiveQuestTableHelper {
    static List<std::uint32_t> GetQuestCodeListByStoryCode(std::uint64_t storyCode)
    {
        return FindOrEmpty(Master().CharacterStoryActiveQuestTable, storyCode);
    }
    // The table leads from story to quests, so the way back walks through the stories. The first
    // one that lists the quest wins, and 0 means that none does, which IsCrossStory also takes as
    // no story.
    static std::uint64_t GetStoryCodeByQuestCode(std::uint32_t questCode)
    {
        for (const auto& [story, quests] : Master().CharacterStoryActiveQuestTable) {
            if (std::ranges::find(quests, questCode) != quests.end()) return story;
        }
        return 0;
    }
};

struct DramaTableHelper {
    /// The group of dramas that DatabaseAsset::LoadDramaTable loads for this drama.
    static constexpr std::int32_t GetDramaSeries(std::int32_t code) { return code / 10000; }
    static List<DramaData> GetDramaList(std::int32_t code) { return FindOrEmpty(Master().DramaTable, code); }
    // Narrows the list of one drama code to the rows with this index, of which there can be
    // several.
    static std::vector<Row<DramaData>> GetDramaList(std::int32_t code, std::int32_t index)
    {
        return All(GetDramaList(code), Is(&DramaData::index, index));
    }
};

struct DramaHeadlineTableHelper {
    /// Numbered as in DramaHeadlineData::textPosition.
    enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

    static Row<DramaHeadlineData> GetHeadlineData(std::uint64_t code)
    {
        return First(Master().PartialData->DramaHeadlineTable, Is(&DramaHeadlineData::code, code));
    }
    static std::optional<Pivot> GetPivotPosition(Row<DramaHeadlineData> data)
    {
        // Pivot has nine values, 0 to 8, so a higher number must not reach the cast: 4 gives
        // Center, 9 gives no position. A null row gives none either, so the result of
        // GetHeadlineData can be passed on unchecked.
        if (!data || data->textPosition > 8) return std::nullopt;
        return static_cast<Pivot>(data->textPosition);
    }
};

struct BookShelfTablesHelper {
    static std::vector<Row<BookshelfDiaryData>> GetDiaryDatasBySpecies(std::uint32_t species)
    {
        return All(Master().BookshelfDiaryTable, Is(&BookshelfDiaryData::species, species));
    }
    static const auto& GetHistoryDatas() { return Master().BookshelfHistoryTable; }
    static std::vector<Row<BookshelfHistoryData>> GetHisoryDataBySpecies(std::uint32_t species)
    {
        return All(GetHistoryDatas(), Is(&BookshelfHistoryData::species, species));
    }
    // Compares the code field of the rows, while GetBrackenwardData uses the table's key.
    static Row<BookshelfTimeData> GetTimeData(std::uint32_t code)
    {
        return First(Master().BookshelfTimeTable, Is(&BookshelfTimeData::code, code));
    }
    static Row<BookshelfBrackenwardData> GetBrackenwardData(std::uint64_t code)
    {
        return Find(Master().PartialData->BookshelfBrackenwardTable, code);
    }
};

} // namespace yondel
