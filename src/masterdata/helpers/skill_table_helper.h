#pragma once
#include "masterdata/lookup.h"

namespace yondel {

/// Skills. The last digit of a skill's code is its level; the levels of one skill have consecutive codes.
struct SkillTableHelper {
    static Row<SkillData> GetSkillData(std::uint64_t id) { return Find(Master().SkillTable, id); }
    /// The skill after this many evolutions.
    static Row<SkillData> GetEnhancedSkillData(std::uint64_t id, std::int32_t enhancedTimes);
    /// The index of the action within the skill, or -1.
    static std::int32_t GetSkillActionIndex(Row<SkillData> skillData, Row<SkillActionData> skillActionData);
    static constexpr std::uint32_t GetSkillLevel(std::uint64_t skillCode) { return skillCode % 10; }
    static std::uint32_t GetSkillLevel(Row<SkillData> skillData) { return GetSkillLevel(skillData->code); }
    /// The same skill at another level, or the skill itself when there is no such level.
    static std::uint64_t ConvertSkillLevel(std::uint64_t originSkillCode, std::uint32_t convertLevel)
    {
        const std::uint64_t converted = originSkillCode - originSkillCode % 10 + convertLevel;
        return GetSkillData(converted) ? converted : originSkillCode;
    }
    static std::uint32_t GetSkillMaxLevel(Row<SkillData> skillData);
};

struct SkillActionTableHelper {
    static Row<SkillActionData> GetSkillActionData(std::uint64_t id) { return Find(Master().SkillActionTable, id); }
    static bool IsNeedTargetSkill(Row<SkillActionData> skillActionData) { return skillActionData->actionType == 1; }
    static bool IsTargetOnly(Row<SkillActionData> skillActionData) { return skillActionData->actionType == 1; }
    static bool IsTrackingTarget(Row<SkillActionData> skillAction) { return skillAction->trackingTarget != 0; }
    /// All actions of the skill; each is followed by the ones that start when it hits.
    static std::vector<Row<SkillActionData>> GetAllSkillActionData(Row<SkillData> skillData);
    static bool IsMovingSkill(std::uint64_t id);
    static bool IsMovingSkill(Row<SkillData> skillData);
};

struct SkillActionSummonsTableHelper {
    static Table<std::uint32_t, SkillActionSummonsData> GetSkillActionSummonsData(std::uint64_t id)
    {
        return FindOrEmpty(Master().SkillActionSummonsTable, id);
    }
    // The player's own summons: the first that an action has, and those of all actions.
    static Row<SkillActionSummonsData> GetPlayerSkillActionSummonsData(
        const std::vector<Row<SkillActionData>>& skillActionDatas);
    static std::vector<Row<SkillActionSummonsData>> GetPlayerSkillActionSummonsDataList(
        const std::vector<Row<SkillActionData>>& skillActionDatas);
    static Row<SkillActionSummonsData> GetPlayerSummonsData(const std::vector<Row<SkillActionData>>& skillData)
    {
        return GetPlayerSkillActionSummonsData(skillData);
    }
    static std::vector<Row<SkillActionSummonsData>> GetPlayerSummonsDataList(
        const std::vector<Row<SkillActionData>>& skillData)
    {
        return GetPlayerSkillActionSummonsDataList(skillData);
    }
    static std::uint32_t GetSummonTotalLimit(const std::vector<Row<SkillActionData>>& skillActionList);
};

struct PassiveSkillTableHelper {
    static Row<PassiveSkillData> GetPassiveSkillData(std::uint32_t code)
    {
        return Find(Master().PassiveSkillTable, code);
    }
    static Row<PassiveSkillData> GetEnhancedPassiveSkillData(std::uint32_t code, std::int32_t enhancedTimes);
    static constexpr std::uint32_t GetSkillLevel(std::uint32_t passiveSkillCode) { return passiveSkillCode % 10; }
    static std::uint32_t GetSkillLevel(Row<PassiveSkillData> passiveSkillData)
    {
        return GetSkillLevel(passiveSkillData->code);
    }
    static std::vector<Row<PassiveSkillData>> GetSameBaseCodePassiveSkillList(std::uint32_t basePassiveSkillCode)
    {
        return All(Master().PassiveSkillTable, Is(&PassiveSkillData::basePassiveSkillCode, basePassiveSkillCode));
    }
};

struct LeaderSkillTableHelper {
    static Row<LeaderSkillData> GetLeaderSkillData(std::uint32_t code) { return Find(Master().LeaderSkillTable, code); }
};

} // namespace yondel
