#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// A condition that a skill causes.
struct DetailIconData {
    Row<IconData> Icon;
    std::int32_t EffectTime = 0; // seconds; for some conditions their value
    std::uint32_t EffectStack = 0;
    bool operator==(const DetailIconData&) const = default;
};

/// One line in the list of what a skill does.
struct SkillParameterBase {
    std::string Title, Detail;
    int ChangedOrder = 0; // the rank of its kind
    std::string SpriteName;
    std::vector<DetailIconData> DetailIcons{};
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
