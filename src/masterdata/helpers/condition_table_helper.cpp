/*
 * Works out which effect types a character can cause or resist by going from skills to their
 * actions, from actions to condition rows and from those to effect types. Functions that take a
 * base character code read that character's acquirable skills, while those that take a character
 * row narrow the result to the skills in that row. Helpers may return repeated types; the
 * functions that combine several sources remove them at the end. No state is kept here, so each
 * call reads the master tables again.
 */
#include "masterdata/helpers/condition_table_helper.h"

#include "masterdata/helpers/skill_table_helper.h"

#include "engine/numbers.h"

namespace yondel {
namespace {

using EffectTypes = AbnormalConditionTableHelper::EffectTypes;

// For passive skills with this effectType, effectValue is read as a skill code. The base character
// lookup and the per-character lookup both match on this value.
constexpr std::uint32_t crossCounter = 514;

// `list` and `more` must be different vectors, because insert may not read from the vector that it
// grows.
template <class T> void Append(std::vector<T>& list, const std::vector<T>& more)
{
    list.insert(list.end(), more.begin(), more.end());
}

/// Keeps the first of equal types.
EffectTypes WithoutRepeats(const EffectTypes& types)
{
    EffectTypes once;
    for (const std::uint32_t type : types) {
        // The search is linear and keeps the order of first appearance: {5, 3, 5} becomes {5, 3}.
        if (std::ranges::find(once, type) == once.end()) once.push_back(type);
    }
    return once;
}

EffectTypes EffectTypesOf(const std::vector<Row<ConditionData>>& conditions)
{
    EffectTypes types;
    // Repeats are kept here, and each row is dereferenced, so the list must hold no null rows.
    for (const auto condition : conditions) types.push_back(condition->effectType);
    return types;
}

/// The effect types of the skill that this passive skill triggers; its code is the passive skill's effectValue.
EffectTypes EffectTypesOfSkillIn(const PassiveSkillData& passive)
{
    // effectValue holds a skill code only for certain effect types, so callers test effectType
    // before they come here.
    return EffectTypesOf(
        AbnormalConditionTableHelper::GetConditionDatas(TruncateTo<std::uint64_t>(passive.effectValue)));
}

std::vector<Row<PassiveSkillData>> PassivesOf(const CharacterData& chara)
{
    std::vector<Row<PassiveSkillData>> passives;
    for (const std::uint32_t code : OrEmpty(chara.skill).passiveSkillCodeList) {
        // Codes without a row are dropped, so callers can dereference each entry without a test.
        if (const auto passive = PassiveSkillTableHelper::GetPassiveSkillData(code)) passives.push_back(passive);
    }
    return passives;
}

/// The effect types that the base character's normal and active skills cause, for the skill codes that `wanted`
/// accepts.
template <class Wanted>
EffectTypes EffectTypesOfOwnSkills(const AbnormalConditionSkillData& skills, const Wanted& wanted)
{
    EffectTypes types;
    // Pointers avoid copying the four maps. Their order here sets the order of the resulting
    // types.
    for (const auto* conditionsBySkill : {&skills.activeSkillConditionData, &skills.activeSkillSelfConditionData,
             &skills.normalSkillConditionData, &skills.normalSkillSelfConditionData}) {
        for (const auto& [skill, conditions] : *conditionsBySkill) {
            if (!wanted(skill)) continue;
            for (const ConditionData& condition : conditions) types.push_back(condition.effectType);
        }
    }
    return types;
}

} // namespace

std::vector<Row<ConditionData>> ConditionTableHelper::FindAllConditions(std::uint32_t code)
{
    // Actions carry code 0 where they have no condition, so 0 gives an empty list without a
    // search.
    if (code == 0) return {};
    return All(ConditionTable(), Is(&ConditionData::code, code));
}

std::vector<Row<ConditionData>> ConditionTableHelper::GetAllConditionData(
    const std::vector<Row<SkillActionData>>& skillActionDataList)
{
    std::vector<Row<ConditionData>> all;
    for (const auto action : skillActionDataList) {
        // Both codes of an action count here, the target's before the user's. GetConditionDatas,
        // by contrast, takes just one of them.
        Append(all, FindAllConditions(action->conditionCode));
        Append(all, FindAllConditions(action->selfConditionCode));
    }
    return all;
}

std::vector<Row<ConditionEffectData>> ConditionTableHelper::GetAllConditionEffectData(
    const std::vector<Row<SkillActionData>>& skillActionDataList)
{
    std::vector<Row<ConditionEffectData>> effects;
    for (const auto condition : GetAllConditionData(skillActionDataList)) {
        // Effect types without a row are skipped, so positions in the result need not match those
        // in the condition list.
        if (const auto effect = GetConditionEffectData(condition->effectType)) effects.push_back(effect);
    }
    return effects;
}

std::vector<Row<ConditionData>> AbnormalConditionTableHelper::GetConditionDatas(std::uint64_t skillCode)
{
    std::vector<Row<ConditionData>> conditions;
    for (const auto action : SkillActionTableHelper::GetAllSkillActionData(SkillTableHelper::GetSkillData(skillCode))) {
        // The self condition counts only when there is no other: codes 5 and 7 give the rows of 5,
        // codes 0 and 7 those of 7.
        const std::uint32_t code = action->conditionCode != 0 ? action->conditionCode : action->selfConditionCode;
        Append(conditions, ConditionTableHelper::FindAllConditions(code));
    }
    return conditions;
}

std::vector<Row<PassiveSkillData>> AbnormalConditionTableHelper::GetPassiveSkillIncludingAdditionalCode(
    const std::vector<Row<PassiveSkillData>>& passiveSkills)
{
    std::vector<Row<PassiveSkillData>> all;
    const auto isNew = [&](Row<PassiveSkillData> passive) {
        return std::ranges::none_of(all, [&](Row<PassiveSkillData> known) { return known->code == passive->code; });
    };
    // Each chain is followed to its end before the next given skill. If skill 1 names 2 and skill
    // 2 names 1, the input {1, 2} gives {1, 2}: the first chain adds both and stops at 1, and the
    // second stops at once.
    for (Row<PassiveSkillData> passive : passiveSkills) {
        // Skills already in the list are skipped, which also ends a chain that leads back to itself.
        for (; passive && isNew(passive);
            passive = PassiveSkillTableHelper::GetPassiveSkillData(passive->addititonalCode)) {
            all.push_back(passive);
            if (passive->addititonalCode == 0) break;
        }
    }
    return all;
}

EffectTypes AbnormalConditionTableHelper::GetAllResistanceEffectTypeList(std::uint64_t charaBaseCode)
{
    EffectTypes types;
    // All without a test turns the list into rows, the form that the expansion takes. An unknown
    // base character gives an empty list.
    const auto acquirable = All(OrEmpty(GetAbnormalConditionSkillData(charaBaseCode)).acquisitionPassiveSkillList);
    for (const auto passive : GetPassiveSkillIncludingAdditionalCode(acquirable)) {
        if (IsAbnormalConditionResistance(passive->effectType)) types.push_back(passive->effectType);
    }
    return types;
}

// `chara` must not be null, as it is dereferenced without a test.
EffectTypes AbnormalConditionTableHelper::GetResistanceEffectTypeList(Row<CharacterData> chara)
{
    const auto passives = GetPassiveSkillIncludingAdditionalCode(PassivesOf(*chara));
    EffectTypes types = WithoutRepeats(GetAllResistanceEffectTypeList(chara->baseCharacterCode));
    // Filtering the acquirable types keeps their order and leaves out types that only the
    // character's row has: acquirable {1001, 1002} with own {1002, 1003} gives {1002}.
    std::erase_if(types, [&](std::uint32_t type) {
        return std::ranges::none_of(
            passives, [&](Row<PassiveSkillData> passive) { return passive->effectType == type; });
    });
    return types;
}

EffectTypes AbnormalConditionTableHelper::GetSpecificSkillsAbnormalConditionEffectType(
    std::uint64_t charaBaseCode, std::uint32_t specificSkillType)
{
    EffectTypes types;
    for (const PassiveSkillData& passive :
        OrEmpty(GetAbnormalConditionSkillData(charaBaseCode)).acquisitionPassiveSkillList) {
        // Only passives listed directly are matched; their additional skills are not followed.
        if (passive.effectType == specificSkillType) Append(types, EffectTypesOfSkillIn(passive));
    }
    return types;
}

EffectTypes AbnormalConditionTableHelper::GetAllSkillEffectTypeList(std::uint64_t charaBaseCode)
{
    const auto skills = GetAbnormalConditionSkillData(charaBaseCode);
    if (!skills) return {};
    EffectTypes types = EffectTypesOfOwnSkills(*skills, [](std::uint64_t) { return true; });
    // The order of these types sets the order in which triggered skills follow the character's own
    // ones in the result.
    for (const std::uint32_t specificSkillType : {502u, crossCounter, 503u, 511u, 512u, 513u})
        Append(types, GetSpecificSkillsAbnormalConditionEffectType(charaBaseCode, specificSkillType));
    return WithoutRepeats(types);
}

EffectTypes AbnormalConditionTableHelper::GetSkillEffectTypeList(
    Row<CharacterData> chara, Row<ItemData> mainEquipment, Row<ItemData> subEquipment)
{
    const auto skills = GetAbnormalConditionSkillData(chara->baseCharacterCode);
    // Without a base row the result is empty, even if the character has counter or dead skills.
    if (!skills) return {};
    const CharacterData::Skill& own = OrEmpty(chara->skill);
    std::uint64_t active = OrEmpty(mainEquipment).equipActiveSkillId;
    for (const std::uint64_t code : own.activeSkillCodeList) {
        // The first code other than 0 wins, and a skill from the main equipment keeps the loop
        // from changing anything. With no equipment skill, {0, 31, 41} gives 31.
        if (active == 0) active = code;
    }
    std::uint64_t normal = OrEmpty(subEquipment).equipNormalSkillId;
    if (normal == 0) normal = own.defaultSkillCode;

    // The filter runs over the skills in the base row, so an equipment skill that is not listed
    // there adds nothing.
    EffectTypes types =
        EffectTypesOfOwnSkills(*skills, [&](std::uint64_t skill) { return skill == active || skill == normal; });
    // Counter and dead skills are resolved through their actions instead of the base row's maps.
    Append(types, EffectTypesOf(GetConditionDatas(own.counterSkill)));
    Append(types, GetCrossCounterAbnormalConditionEffectTypes(chara));
    Append(types, EffectTypesOf(GetConditionDatas(own.deadSkill)));
    return WithoutRepeats(types);
}

EffectTypes AbnormalConditionTableHelper::GetCrossCounterAbnormalConditionEffectTypes(Row<CharacterData> chara)
{
    EffectTypes types;
    for (const auto passive : PassivesOf(*chara)) {
        // This reads the passives in the row itself, without the additional ones that the
        // resistance lookup includes.
        if (passive->effectType == crossCounter) Append(types, EffectTypesOfSkillIn(*passive));
    }
    return types;
}

EffectTypes AbnormalConditionTableHelper::GetAllEffectTypeList(std::uint64_t charaBaseCode)
{
    EffectTypes types = GetAllResistanceEffectTypeList(charaBaseCode);
    Append(types, GetAllSkillEffectTypeList(charaBaseCode));
    // Removing repeats last also catches a type found in both lists. The merged list no longer
    // tells resisted types from caused ones.
    return WithoutRepeats(types);
}

} // namespace yondel
