/*
 * Offers lookups for characters and for the tables that hang on them: gender forms, experience,
 * glow, limit breaks, evolution costs and orb groups. Most questions about a character start from
 * its base code, go to the first row with that code and read a flag or the person from it. The
 * other tables are reached through codes that the caller passes in. Missing rows turn into null,
 * false or an empty list, so calls can be chained without checks in between.
 */
#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Characters. Rows with the same base code are the rarities and costumes of one character. `gender` (a value of
/// GENDER) selects the male or female form of a character that has both; 0 returns the row as it is.
struct CharacterTableHelper {
    // Takes the code of one exact row, not a base code; 0 or an unknown code gives null.
    static Row<CharacterData> GetCharacterData(std::uint64_t characterCode, std::uint32_t gender = 0);
    // Both rows must exist, as they are read without a check. The returned row belongs to a cache
    // and is shared by all callers that ask for the same code and gender.
    static Row<CharacterData> OverrideGenderForCharacterData(
        Row<CharacterData> data, Row<CharacterGenderData> genderData);
    static Row<CharacterData> GetBaseCharacterData(std::uint64_t baseCharacterCode, std::uint32_t gender = 0);
    static Row<CharacterData> GetBaseCharacterDataByRarity(
        std::uint64_t baseCharacterCode, std::uint32_t rarity, std::uint32_t gender = 0);
    static std::uint64_t GetBaseCodeBySeries(std::uint32_t series);
    static Row<CharacterData> GetCharacterDataByAnimaCode(std::uint64_t animaCode);
    static std::vector<Row<CharacterData>> GetByBaseCharacterCodes(std::uint64_t baseCharacterCode)
    {
        // Returns the plain rows; no gender form is applied.
        return All(Master().CharacterTable, Is(&CharacterData::baseCharacterCode, baseCharacterCode));
    }
    static Row<CharacterData> GetCharacterDataByPersonCode(std::uint32_t personCode)
    {
        // Searches the plain rows only, so a personCode that occurs just in the gender table isn't
        // found.
        return personCode == 0 ? nullptr : First(Master().CharacterTable, Is(&CharacterData::personCode, personCode));
    }
    static std::int32_t GetFirstRarityByBaseCode(std::uint64_t basecode)
    {
        // Takes the lowest rarity among the rows of the base code, whatever their order. With rows
        // of rarity 5, 3 and 4 the result is 3.
        return OrEmpty(
            Least(Master().CharacterTable, &CharacterData::rarity, Is(&CharacterData::baseCharacterCode, basecode)))
            .rarity;
    }

    /// Avatars are assembled from parts; other persons have one whole model.
    static bool IsAvatar(Row<PersonTableData> data) { return data && data->defaultAllModel == 0; }
    // The person decides, so a character without one is no avatar.
    static bool IsAvatar(Row<CharacterData> data) { return data && IsAvatar(data->personData); }
    static bool IsAvatar(std::uint64_t baseCharacterCode, std::uint32_t gender = 0)
    {
        // The gender matters because a gender form brings its own person, which may have a whole
        // model where the other has none.
        return IsAvatar(GetBaseCharacterData(baseCharacterCode, gender));
    }
    static bool IsMonster(Row<CharacterData> data);
    static bool IsMonster(std::uint64_t baseCharacterCode)
    {
        // Judges by the first row of the base code.
        return IsMonster(GetBaseCharacterData(baseCharacterCode));
    }
    static bool IsGetCharacter(std::uint64_t baseCharacterCode)
    {
        // One row with the flag set is enough, while the two checks below read only the first row.
        return Any(Master().CharacterTable, Is(&CharacterData::baseCharacterCode, baseCharacterCode),
            &CharacterData::isGetCharacter);
    }
    static bool CanSelectAvatar(std::uint64_t baseCharacterCode)
    {
        return OrEmpty(GetBaseCharacterData(baseCharacterCode)).selectableAvatar;
    }
    static bool CanSelectServant(std::uint64_t baseCharacterCode)
    {
        return OrEmpty(GetBaseCharacterData(baseCharacterCode)).selectableServant;
    }

    // Base characters with the same original character are its styles.
    static Row<CharacterData> GetOriginalCharacter(std::uint64_t originalBaseCode)
    {
        // The original is itself a base character, so its code works as a base code.
        return originalBaseCode == 0 ? nullptr : GetBaseCharacterData(originalBaseCode);
    }
    static std::vector<Row<CharacterData>> GetBaseCharactersByOriginalBaseCode(std::uint64_t originalBaseCode);
    static std::vector<std::uint64_t> GetBaseCharacterCodeListByOriginalBaseCode(std::uint64_t originalBaseCode);
    static bool IsShowStyleIcon(std::uint64_t originalBaseCode)
    {
        // Counts the styles actually found. A single style, or none, needs no icon to tell it
        // apart.
        return GetBaseCharactersByOriginalBaseCode(originalBaseCode).size() > 1;
    }
};

struct CharacterGenderTableHelper {
    static Row<CharacterGenderData> GetCharacterGenderData(std::uint64_t characterCode, GENDER gender)
    {
        // Returns the raw gender row, without merging it into the character as GetCharacterData
        // does.
        return Find(Master().CharacterGenderTable, characterCode, static_cast<std::uint32_t>(gender));
    }
};

struct CharacterExpTableHelper {
    static Table<std::uint32_t, CharacterExpData> GetCharacterLevelParam(std::uint32_t expCode)
    {
        return FindOrEmpty(Master().CharacterExpTable, expCode);
    }
    static Row<CharacterExpData> GetCharacterLevelParamByNowTotalExp(std::uint32_t expCode, std::uint32_t totalExp)
    {
        // Relies on rows in ascending order of totalExp. With totals 0, 100 and 250 for levels 1
        // to 3, 180 gives the row of level 2.
        return Last(GetCharacterLevelParam(expCode), UpTo(&CharacterExpData::totalExp, totalExp));
    }
    static Row<CharacterExpData> GetCharacterLevelParamByLevel(std::uint32_t expCode, std::uint32_t level)
    {
        // Compares the level column and doesn't depend on the key of the table.
        return Last(GetCharacterLevelParam(expCode), Is(&CharacterExpData::level, level));
    }
};

struct CharacterGlowHelper {
    static Table<std::uint32_t, CharacterGlowData> GetGlows(std::uint32_t code)
    {
        return FindOrEmpty(Master().CharacterGlowTable, code);
    }
};

struct LimitBreakTableHelper {
    static Table<std::uint32_t, LimitBreakData> GetCodeDic(std::uint32_t code)
    {
        return FindOrEmpty(Master().LimitBreakTable, code);
    }
    static Row<LimitBreakData> GetLimitBreakData(std::uint32_t code, std::uint32_t limitBreakLevel)
    {
        // Needs a row for exactly this level; use GetMaxLimitBreakData for the upper end.
        return Find(Master().LimitBreakTable, code, limitBreakLevel);
    }
    static Row<LimitBreakData> GetMaxLimitBreakData(std::uint32_t code)
    {
        // Compares the levels themselves, so the order of the rows doesn't matter; null for an
        // unknown code.
        return Greatest(GetCodeDic(code), &LimitBreakData::limitBreakLevel);
    }
};

struct EvolutionCostTableHelper {
    static List<EvolutionCostData> GetEvolutionCostItems(std::uint32_t code)
    {
        return FindOrEmpty(Master().EvolutionCostTable, code);
    }
};

struct CharacterOrbGroupTableHelper {
    static List<CharacterOrbGroupData> GetGroupList(std::uint64_t useOrbCode)
    {
        return FindOrEmpty(Master().PartialData->CharacterOrbGroupTable, useOrbCode);
    }
    // True if at least one rule of the orb's group fits the target; a null target gives false.
    static bool CanUseOrb(std::uint64_t useOrbCode, Row<CharacterData> target);
};

} // namespace yondel
