#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// A condition that a skill causes.
struct DetailIconData {
    Row<IconData> Icon;
    std::int32_t EffectTime = 0; // seconds; for some conditions their value
    std::uint32_t EffectStack = 0;
    std::string Name{};
    bool operator==(const DetailIconData&) const = default;
};

/// Whom a skill summons for a character of this rarity and level.
struct SkillSummons {
    std::vector<Row<SkillActionSummonsData>> SummonsDataList{};
    std::uint64_t DetailCode = 0; // of the one that stands for all
    std::int32_t Rarity = 1;
    std::uint32_t Level = 1;

    /// 0 when the definition has nobody for the rarity.
    std::uint64_t CodeOf(const SkillActionSummonsData& definition) const
    {
        return Rarity < 1 ? 0 : OrEmpty(definition.characterCodes.At(static_cast<std::size_t>(Rarity - 1)));
    }
};

/// One line in the list of what a skill does.
struct SkillParameterBase {
    std::string Title, Detail;
    int ChangedOrder = 0; // the rank of its kind
    std::string SpriteName;
    std::vector<DetailIconData> DetailIcons{};
    // Only of summons.
    SkillSummons Summons{};
    std::string SummonTypeText{};
    std::function<void()> OnTap{};
};

// Without arguments: for a slot that holds no skill.
using SkillActions = std::vector<Row<SkillActionData>>;

struct SkillParameterRangeType : SkillParameterBase {
    SkillParameterRangeType();
    explicit SkillParameterRangeType(const SkillData& skill);
};

struct SkillParameterHitType : SkillParameterBase {
    SkillParameterHitType();
    SkillParameterHitType(const SkillData& skill, const SkillActions& actions);
};

struct SkillParameterDamageType : SkillParameterBase {
    SkillParameterDamageType();
    explicit SkillParameterDamageType(const SkillActions& actions);
};

struct SkillParameterTargetRange : SkillParameterBase {
    SkillParameterTargetRange();
    explicit SkillParameterTargetRange(const SkillData& skill);
};

struct SkillParameterDamageParam : SkillParameterBase {
    SkillParameterDamageParam();
    SkillParameterDamageParam(const SkillData& skill, const SkillActions& actions);
};

struct SkillParameterConditionType : SkillParameterBase {
    SkillParameterConditionType();
    SkillParameterConditionType(
        const std::vector<Row<ConditionData>>& conditions, const std::vector<Row<ConditionEffectData>>& effects);
};

struct SkillParameterSummonsDetail : SkillParameterBase {
    SkillParameterSummonsDetail();
    SkillParameterSummonsDetail(const SkillSummons& summons, const std::string& name, std::function<void()> onTap);
};
struct SkillParameterCoolTime : SkillParameterBase {
    SkillParameterCoolTime();
    explicit SkillParameterCoolTime(const SkillData& skillData);
};
struct SkillParameterConditionTime : SkillParameterBase {
    SkillParameterConditionTime();
    explicit SkillParameterConditionTime(const std::vector<Row<ConditionData>>& conditionList);
};

/// The lines that every list has. Code 0 is a slot that holds no skill.
std::vector<SkillParameterBase> SkillParametersOf(std::uint64_t skillCode);

} // namespace yondel
