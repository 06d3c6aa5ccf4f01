/*
 * Turns the records of a skill into lines of text and icons. In each line type the default
 * constructor makes a line with a placeholder, and the other constructor delegates to it first and
 * then replaces what the skill determines. SkillParametersOf looks up the skill, its actions and
 * their conditions and puts seven such lines in order. The types add no members to
 * SkillParameterBase, so nothing is lost when the vector stores plain base objects.
 */
#include "items/skills/skill_parameter.h"

#include "engine/numbers.h"
#include "masterdata/helpers/condition_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "masterdata/helpers/string_table_helper.h"
#include "masterdata/lookup.h"

namespace yondel {

namespace {

// The values fill the first four members of SkillParameterBase in the order of their declaration,
// so rank lands in ChangedOrder.
SkillParameterBase Empty(std::string_view titleKey, int rank, const char* spriteName)
{
    return {TextOf(titleKey), TextOf("DIC_SKILL_PARAM_EMPTY"), rank, spriteName};
}

} // namespace

SkillParameterRangeType::SkillParameterRangeType()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_RANGETYPE_TITLE", 1, "skillicon_target"))
{
}

SkillParameterRangeType::SkillParameterRangeType(const SkillData& skill) : SkillParameterRangeType()
{
    // A nonzero rangeTypeText overrides rangeType. The two count differently: text 1 means ground
    // only, and so does rangeType 0. With text 2 and rangeType 0 the line says both.
    const bool reachesAir = skill.rangeTypeText != 0 ? skill.rangeTypeText != 1 : skill.rangeType != 0;
    Detail = TextOf(reachesAir ? "DIC_SKILL_PARAM_RANGETYPE_BOTH" : "DIC_SKILL_PARAM_RANGETYPE_GROUND");
}

SkillParameterHitType::SkillParameterHitType()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_HITTYPE_TITLE", 2, "skillicon_area"))
{
}

SkillParameterHitType::SkillParameterHitType(const SkillData& skill, const SkillActions& actions)
    : SkillParameterHitType()
{
    // hitTypeText 1 means a single target, whereas hitType 1 of an action means an area. Without
    // the override one area action is enough, and a skill without actions counts as single.
    const bool isArea = skill.hitTypeText != 0
                            ? skill.hitTypeText != 1
                            : std::ranges::any_of(actions, [](const auto& action) { return action->hitType == 1; });
    Detail = TextOf(isArea ? "DIC_SKILL_PARAM_HITTYPE_AREA" : "DIC_SKILL_PARAM_HITTYPE_SINGLE");
}

SkillParameterDamageType::SkillParameterDamageType()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_DAMAGETYPE_TITLE", 3, "skillicon_Characteristic"))
{
}

SkillParameterDamageType::SkillParameterDamageType(const SkillActions& actions) : SkillParameterDamageType()
{
    using Action = SkillActionData;
    // Pairs a field of an action with the value that earns a word. The order here is the order of
    // the words in the line.
    constexpr struct {
        std::uint32_t Action::* field;
        std::uint32_t value;
        const char* key;
    } kinds[] = {{&Action::damageType, 0, "DIC_SKILL_PARAM_DAMAGETYPE_PHYSICAL"},
        {&Action::damageType, 1, "DIC_SKILL_PARAM_DAMAGETYPE_MAGIC"},
        {&Action::damageType, 2, "DIC_SKILL_PARAM_DAMAGETYPE_RECOVER"},
        {&Action::hitSlash, 1, "DIC_SKILL_PARAM_DAMAGETYPE_SLASH"},
        {&Action::hitBlow, 1, "DIC_SKILL_PARAM_DAMAGETYPE_BLOW"},
        {&Action::hitStab, 1, "DIC_SKILL_PARAM_DAMAGETYPE_STAB"}};
    // The placeholder has to go first, as words are appended. Actions with damageType 0 and
    // hitSlash 1 give physical and slash, joined by a dot; if nothing matches, the line stays
    // empty.
    Detail.clear();
    for (const auto& kind : kinds)
        if (std::ranges::any_of(actions, [&](const auto& action) { return (*action).*kind.field == kind.value; }))
            Detail += (Detail.empty() ? "" : "・") + TextOf(kind.key);
}

SkillParameterTargetRange::SkillParameterTargetRange()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_TARGETRANGE_TITLE", 4, "skillicon_range"))
{
}

SkillParameterTargetRange::SkillParameterTargetRange(const SkillData& skill) : SkillParameterTargetRange()
{
    Detail = TextOf(
        "DIC_SKILL_PARAM_TARGETRANGE_FORMAT", skill.targetRangeText > 0 ? skill.targetRangeText : skill.targetRange);
}

SkillParameterDamageParam::SkillParameterDamageParam()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_DAMAGEPARAM_TITLE", 5, "skillicon_power"))
{
}

SkillParameterDamageParam::SkillParameterDamageParam(const SkillData& skill, const SkillActions& actions)
    : SkillParameterDamageParam()
{
    constexpr std::uint32_t noDamage = 9;
    float sum = 0, count = 0;
    for (const auto& action : actions) {
        // Actions without damage are left out of the count as well as the sum, so they don't lower
        // the average. The emptiness test must precede the access to element 0.
        if (action->damageType == noDamage || action->damageParams.empty() || action->damageParams[0] <= 0) continue;
        sum += action->damageParams[0];
        ++count;
    }
    // Without a damaging action this gives 0 instead of dividing by zero. For 0.5 and 0.75 the
    // average is 0.625, and 62.5 rounds to the even 62.
    const auto percent = static_cast<float>(count == 0 ? 0 : RoundHalfEven(sum / count * 100));
    Detail = TextOf("DIC_CMN_PERCENT_FORMAT1", skill.damageParamText > 0 ? skill.damageParamText : percent);
}

SkillParameterConditionType::SkillParameterConditionType()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_CONDITIONTYPE_TITLE", 7, "skillicon_addeffect"))
{
}

SkillParameterConditionType::SkillParameterConditionType(
    const std::vector<Row<ConditionData>>& conditions, const std::vector<Row<ConditionEffectData>>& effects)
    : SkillParameterConditionType()
{
    constexpr std::uint32_t LookValueType[] = {300, 304};
    Detail = effects.empty() ? TextOf("DIC_SKILL_PARAM_CONDITIONTYPE_NONE") : "";
    for (const auto& effect : effects) {
        for (const auto& condition : conditions) {
            if (!effect || !effect->isDisplay || condition->effectType != effect->code) continue;
            // The two codes above show a strength, the others a duration: a value of 15.6 becomes
            // 16, while 2500 milliseconds become 2.5 and are cut to 2 below.
            const double shown = std::ranges::count(LookValueType, effect->code) != 0 ? RoundHalfEven(condition->value)
                                                                                      : condition->effectTime / 1000.0;
            const DetailIconData icon{
                effect->icon, TruncateTo<std::int32_t>(shown), condition->effectStack, std::string(effect->name)};
            // Several actions can cause the same condition; an icon equal in all its fields is
            // added once.
            if (std::ranges::count(DetailIcons, icon) == 0) DetailIcons.push_back(icon);
        }
    }
}

SkillParameterSummonsDetail::SkillParameterSummonsDetail()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_SUMMONS_TITLE", 9, "skillicon_summon"))
{
}

SkillParameterSummonsDetail::SkillParameterSummonsDetail(
    const SkillSummons& summons, const std::string& name, std::function<void()> onTap)
    : SkillParameterSummonsDetail()
{
    Summons = summons;
    OnTap = std::move(onTap);
    if (DataUtility::ToCodeToken(summons.DetailCode) == enum_item_code_token::gimmick)
        Title = TextOf("DIC_SKILL_PARAM_SUMMONS_GIMMICK_TITLE");
    if (!name.empty()) Detail = name;
    // Returns before front(), which needs an element. SummonTypeText then stays empty; otherwise
    // the first definition speaks for all of them.
    if (summons.SummonsDataList.empty()) return;
    SummonTypeText = TextOf(summons.SummonsDataList.front()->summonLimitType == SummonLimitType::Individually
                                ? "DICDIC_SKILL_PARAM_SUMMONS_INDIVIDUALLY_LIMIT"
                                : "DIC_SKILL_PARAM_SUMMONS_TOTAL_LIMIT");
}

SkillParameterCoolTime::SkillParameterCoolTime()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_COOLTIME_TITLE", 6, "skillicon_chargetime"))
{
}
SkillParameterCoolTime::SkillParameterCoolTime(const SkillData& skillData) : SkillParameterCoolTime()
{
    Detail = TextOf("DIC_SKILL_PARAM_COOLTIME_FORMAT", skillData.coolTime);
}

SkillParameterConditionTime::SkillParameterConditionTime()
    : SkillParameterBase(Empty("DIC_SKILL_PARAM_CONDITIONTIME_TITLE", 8, "skillicon_effecttime"))
{
}
SkillParameterConditionTime::SkillParameterConditionTime(const std::vector<Row<ConditionData>>& conditionList)
    : SkillParameterConditionTime()
{
    // Starting at 0 gives 0 for an empty list. The division below drops the fraction, so 2500
    // milliseconds show as 2.
    std::int64_t longest = 0;
    for (const auto& condition : conditionList)
        longest = std::max<std::int64_t>(longest, OrEmpty(condition).effectTime);
    Detail = TextOf("DIC_SKILL_PARAM_CONDITIONTIME_FORMAT", longest / 1000);
}

std::vector<SkillParameterBase> SkillParametersOf(std::uint64_t skillCode)
{
    // An empty slot gets the same kinds of lines in the same order as a real skill, while an
    // unknown code below gives no lines.
    if (skillCode == 0) {
        return {SkillParameterRangeType(), SkillParameterTargetRange(), SkillParameterDamageType(),
            SkillParameterConditionType(), SkillParameterHitType(), SkillParameterDamageParam(),
            SkillParameterCoolTime()};
    }
    const auto skill = SkillTableHelper::GetSkillData(skillCode);
    if (!skill) return {};
    const auto actions = SkillActionTableHelper::GetAllSkillActionData(skill);
    // CreateSkillParameterList counts positions in this list, so adding or removing a line among
    // the first three shifts the place of the summons.
    return {SkillParameterRangeType(*skill), SkillParameterTargetRange(*skill), SkillParameterDamageType(actions),
        SkillParameterConditionType(ConditionTableHelper::GetAllConditionData(actions),
            ConditionTableHelper::GetAllConditionEffectData(actions)),
        SkillParameterHitType(*skill, actions), SkillParameterDamageParam(*skill, actions),
        SkillParameterCoolTime(*skill)};
}

} // namespace yondel
