#pragma once
#include "core/common.h"
#include "masterdata/records.h"

namespace yondel {

/// A condition (status effect) that a skill causes.
struct DetailIconData {
    Row<IconData> Icon;
    std::int32_t EffectTime = 0; // seconds; for some conditions their strength
    std::uint32_t EffectStack = 0;
    std::string Name{};
    bool operator==(const DetailIconData&) const = default;
};

/// The characters that a skill summons, for a summoner of this rarity and level.
struct SkillSummons {
    std::vector<Row<SkillActionSummonsData>> SummonsDataList{};
    std::uint64_t DetailCode = 0; // the summoned character that the list shows by name
    std::int32_t Rarity = 1;
    std::uint32_t Level = 1;

    /// 0 if `definition` has no character for this rarity.
    std::uint64_t CodeOf(const SkillActionSummonsData& definition) const
    {
        return Rarity < 1 ? 0 : OrEmpty(definition.characterCodes.At(static_cast<std::size_t>(Rarity - 1)));
    }
};

/// One line in the description of a skill.
struct SkillParameterBase {
    std::string Title, Detail;
    int ChangedOrder = 0; // position in the list of changes of an upgrade
    std::string SpriteName;
    std::vector<DetailIconData> DetailIcons{};
    // Only for lines about summoned characters.
    SkillSummons Summons{};
    std::string SummonTypeText{};
    std::function<void()> OnTap{};
};

// The default constructors below make the lines of a skill slot that is empty.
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

/// The lines that every skill has. Code 0 stands for an empty skill slot.
std::vector<SkillParameterBase> SkillParametersOf(std::uint64_t skillCode);

} // namespace yondel
