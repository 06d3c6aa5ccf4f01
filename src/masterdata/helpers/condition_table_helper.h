#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Conditions that skills put on their target or user. All rows with one code are applied together.
struct ConditionTableHelper {
    static const auto& ConditionTable() { return Master().ConditionTable; }
    static std::vector<Row<ConditionData>> FindAllConditions(std::uint32_t code);
    static Row<ConditionData> GetConditionData(std::uint32_t code)
    {
        return code == 0 ? nullptr : First(ConditionTable(), Is(&ConditionData::code, code));
    }
    static Row<ConditionEffectData> GetConditionEffectData(std::uint32_t conditionType)
    {
        return Find(Master().ConditionEffectTable, conditionType);
    }
    static std::vector<Row<ConditionData>> GetAllConditionData(
        const std::vector<Row<SkillActionData>>& skillActionDataList);
    static std::vector<Row<ConditionEffectData>> GetAllConditionEffectData(
        const std::vector<Row<SkillActionData>>& skillActionDataList);
};

struct ConditionPatternTableHelper {
    static constexpr std::uint32_t defaultPattern = 10'000'000;
    static Row<ConditionPatternData> GetConditionPatternData(std::uint32_t code)
    {
        return Find(Master().PartialData->ConditionPatternTable, code != 0 ? code : defaultPattern);
    }
};

struct ConditionResistDisplayTableHelper {
    static Row<ConditionResistDisplayData> GetConditionResistDisplayData(std::uint32_t effectType)
    {
        return Find(Master().PartialData->ConditionResistDisplayTable, effectType);
    }
};

/// Which conditions (effect types) characters can cause and resist.
struct AbnormalConditionTableHelper {
    using EffectTypes = std::vector<std::uint32_t>;

    static Row<AbnormalConditionSkillData> GetAbnormalConditionSkillData(std::uint64_t baseCharacterCode)
    {
        return Find(Master().PartialData->AbnormalConditionSkillTable, baseCharacterCode);
    }
    static constexpr bool IsAbnormalConditionResistance(std::uint32_t effectType)
    {
        return effectType >= 1000 && effectType <= 1999;
    }
    static std::vector<Row<ConditionData>> GetConditionDatas(std::uint64_t skillCode);
    /// The given skills and the additional ones that come with them, each once.
    static std::vector<Row<PassiveSkillData>> GetPassiveSkillIncludingAdditionalCode(
        const std::vector<Row<PassiveSkillData>>& passiveSkills);

    // These functions cover all skills that a base character can acquire.
    static EffectTypes GetAllResistanceEffectTypeList(std::uint64_t charaBaseCode);
    static EffectTypes GetAllSkillEffectTypeList(std::uint64_t charaBaseCode);
    static EffectTypes GetAllEffectTypeList(std::uint64_t charaBaseCode);
    static EffectTypes GetSpecificSkillsAbnormalConditionEffectType(
        std::uint64_t charaBaseCode, std::uint32_t specificSkillType);

    // These functions cover only the skills in the character's row. With equipment, the skills of the equipment replace
    // the character's active and normal one.
    static EffectTypes GetResistanceEffectTypeList(Row<CharacterData> chara);
    static EffectTypes GetSkillEffectTypeList(
        Row<CharacterData> chara, Row<ItemData> mainEquipment, Row<ItemData> subEquipment);
    static EffectTypes GetCrossCounterAbnormalConditionEffectTypes(Row<CharacterData> chara);
};

} // namespace yondel
