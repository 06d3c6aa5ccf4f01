/*
 * Computes a character's stats and the skills and accessory abilities that feed them. Computed()
 * is the centre: it builds four sets of stats, from the bare level up to the anima enhancement,
 * and stores them until ClearParameterInfoCache(). The skill methods turn codes into rows, replace
 * the skills that the checkpoints level up, and follow the links to additional skills.
 * OpenCheckPointsProcessing() has to run before that, since it fills the lists which the later
 * steps read. The accessory methods all work on the same list of unlocked abilities, so that one
 * limit covers all worn accessories.
 */
#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"

namespace yondel {
namespace {

using PassiveSkills = CharacterInventoryInfo::PassiveSkills;

// Keeps a null entry for an unknown code, so that positions in the result match those in the code
// list. GetPassiveSkillDataListAfterAnimaEnhance() relies on these positions.
template <class Codes> PassiveSkills SkillsOf(const Codes& codes)
{
    PassiveSkills skills;
    for (const std::uint32_t code : codes) skills.push_back(PassiveSkillTableHelper::GetPassiveSkillData(code));
    return skills;
}

// The list must not contain null entries. The callers pass results of
// GetPassiveSkillIncludingAdditionalCode(), which drops them.
std::vector<std::uint32_t> CodesOf(const PassiveSkills& skills)
{
    std::vector<std::uint32_t> codes;
    for (const auto& skill : skills) codes.push_back(skill->code);
    return codes;
}

/// The amounts that are added to the equipped stats, and the rates that are applied afterwards.
struct Sources {
    std::vector<CharacterParameterAdderInfo> adders;
    std::vector<CharacterParameterMultiplierInfo> multipliers;

    void Add(const PassiveSkillParameterInfo& source)
    {
        adders.push_back(source.Adder);
        multipliers.push_back(source.Multiplier);
    }
    // Null entries are not filtered here. The lists passed in have been expanded before and
    // contain none.
    void Add(const PassiveSkills& skills)
    {
        for (const auto& skill : skills) Add(CharacterParameterInfo::GetPassiveSkillParameterInfo(skill));
    }
    /// `bonus` is added last, so the rates don't scale it.
    CharacterParameterInfo Apply(const CharacterParameterInfo& set, const CharacterParameterAdderInfo& bonus) const
    {
        // Adders come first, so the rates scale them, too. HP 1001 with 99 from equipment, a rate
        // of 50% and a bonus of 10 gives 1100 x 1.5 + 10 = 1660.
        return CharacterParameterInfo::Add(
            CharacterParameterInfo::Multiply(CharacterParameterInfo::Add(set, adders), multipliers), bonus);
    }
};

} // namespace

PassiveSkills CharacterInventoryInfo::CharacterPassiveSkills() const
{
    // The initial skills stand in while the server has sent none. A character without initial
    // skills in the master data gets none at all, whatever its own list says.
    const auto initial = OrEmpty(OrEmpty(Data()).skill).passiveSkillCodeList;
    return initial.empty() || Skill.passiveSkillCodeList.empty() ? SkillsOf(initial)
                                                                 : SkillsOf(Skill.passiveSkillCodeList);
}

PassiveSkills CharacterInventoryInfo::GetPassiveSkillIncludingAdditionalCode(const PassiveSkills& skills)
{
    PassiveSkills all;
    for (auto skill : skills) {
        // An index, because push_back may move the elements and invalidate iterators. The search
        // starts here and not at the beginning, so a skill that two entries of `skills` lead to
        // counts twice. With 3 and 4 referring to each other, {3} gives {3, 4}, while {1, 1} stays
        // {1, 1}.
        const auto chain = std::ssize(all); // a chain that refers back to itself ends there
        while (skill && std::find(all.begin() + chain, all.end(), skill) == all.end()) {
            all.push_back(skill);
            const std::uint32_t next = skill->addititonalCode;
            skill = next == 0 ? nullptr : PassiveSkillTableHelper::GetPassiveSkillData(next);
        }
    }
    return all;
}

PassiveSkills CharacterInventoryInfo::GetPassiveSkillDataListAfterAnimaEnhance() const
{
    PassiveSkills skills = CharacterPassiveSkills();
    // The positions refer to the character's own list, so the replacement has to come before the
    // additional skills are inserted. It also means that the evolved skill's additional skills are
    // the ones that get added.
    for (const std::int32_t position : AnimaEnhancedPassiveSkillIndexList) {
        // The positions come from effect values in the master data, so they may lie outside the
        // list.
        if (position < 1 || position > std::ssize(skills)) continue;
        auto& skill = skills[static_cast<std::size_t>(position - 1)];
        // A skill without an evolution stays as it is. A position that is listed twice evolves its
        // skill twice, because the second pass starts from the replaced one.
        if (const auto evolved = skill ? PassiveSkillTableHelper::GetPassiveSkillData(skill->evolutionCode) : nullptr)
            skill = evolved;
    }
    return GetPassiveSkillIncludingAdditionalCode(skills);
}

void CharacterInventoryInfo::OpenCheckPointsProcessing(const std::vector<anima_enhance_checkpoint_struct>& checkpoints)
{
    // Starts from nothing, since Set() calls this for every update and the values would add up
    // otherwise.
    OpenedCheckPointsDic.clear();
    AnimaEnhancedPassiveSkillIndexList.clear();
    ExtraEquipmentLimitBreakCount = 0;
    for (const auto& [code, skillCode] : checkpoints) {
        // The first entry for a checkpoint wins; repeated ones would count their effect again.
        if (std::ranges::any_of(OpenedCheckPointsDic, [&](const auto& opened) { return opened.first == code; }))
            continue;
        // Recorded before the lookup, so a checkpoint counts as opened even if its skill is
        // unknown.
        OpenedCheckPointsDic.emplace_back(code, skillCode);
        const PassiveSkillData& skill = OrEmpty(PassiveSkillTableHelper::GetPassiveSkillData(skillCode));
        // Depending on the effect type, this is a number of extra limit breaks or the position of
        // the skill to level up.
        const auto value = TruncateTo<std::int32_t>(skill.effectValue);
        // Adding as double keeps the sum from overflowing the 32-bit integer before it is
        // converted back.
        if (skill.effectType == enum_effecttype::sp_equipment_limitbreak)
            ExtraEquipmentLimitBreakCount = TruncateTo<std::int32_t>(double(ExtraEquipmentLimitBreakCount) + value);
        else if (skill.effectType == enum_effecttype::sp_passive_skill_levelup)
            AnimaEnhancedPassiveSkillIndexList.push_back(value);
    }
}

PassiveSkills CharacterInventoryInfo::CheckPointSkills() const
{
    PassiveSkills skills;
    for (const auto& [code, skillCode] : OpenedCheckPointsDic)
        skills.push_back(PassiveSkillTableHelper::GetPassiveSkillData(skillCode));
    // Also removes the null entries of unknown skills, which CodesOf() and Sources::Add() could
    // not handle.
    return GetPassiveSkillIncludingAdditionalCode(skills);
}

std::vector<std::uint32_t> CharacterInventoryInfo::GetPassiveSkillDataListAnimaEnhance() const
{
    return CodesOf(CheckPointSkills());
}

// Has to be called before the enhanced record is passed to Set(), which overwrites the current
// values. It stores copies, because the cached stats are dropped then.
void CharacterInventoryInfo::BackupCharacterParameterAndSkills()
{
    PreviousParameterInfo = AnimaEnhanceInvokedParameterInfo();
    PreviousPassiveSkillCodes = CodesOf(GetPassiveSkillDataListAfterAnimaEnhance());
    PreviousExtraEquipmentLimitBreakCount = ExtraEquipmentLimitBreakCount;
}

PassiveSkills CharacterInventoryInfo::PreviousPassiveSkillDataList() const
{
    // The stored codes already include evolutions and additional skills, so they are only looked
    // up and not expanded again.
    return SkillsOf(PreviousPassiveSkillCodes);
}

// In slot order. The pointers are not owned and come from the accessories, so don't keep them past
// a Set(), which replaces these.
AccessoryAbilities CharacterInventoryInfo::AccessoryUnlockedAbilities() const
{
    AccessoryAbilities abilities;
    for (const auto& accessory : Accessories)
        if (accessory) std::ranges::copy(accessory->UnlockedAbilities(), std::back_inserter(abilities));
    return abilities;
}

std::vector<PassiveSkillParameterInfo> CharacterInventoryInfo::AccessoryAvailableAbilityParameters() const
{
    const AccessoryAbilities abilities = AccessoryUnlockedAbilities();
    std::vector<PassiveSkillParameterInfo> sources;
    // Each ability adds only its share of the limit. Two abilities of 6 with a limit of 10 add 6
    // and 4.
    for (const auto* ability : abilities)
        sources.push_back(CharacterParameterInfo::GetPassiveSkillParameterInfo(ability->EffectType(),
            AccessoryAbilityTotalEffectCalculationModel::GetAvailableEffectValue(abilities, *ability)));
    return sources;
}

std::vector<AccessoryAbilityTotalEffectModel> CharacterInventoryInfo::GetAccessoryAbilityTotalEffectModels() const
{
    return AccessoryAbilityTotalEffectCalculationModel::GetAbilityTotalEffectModels(AccessoryUnlockedAbilities());
}

bool CharacterInventoryInfo::IsOverLimitAccessoryAbility(const AccessoryInventoryAbilityModel& ability) const
{
    // A locked ability is never over the limit, even if the unlocked ones with the same effect
    // are.
    return ability.IsUnlocked() &&
           AccessoryInventoryAbilityModel::IsOverLimit(AccessoryUnlockedAbilities(), ability.EffectType());
}

float CharacterInventoryInfo::GetAccessoryAbilityAvailableEffectValue(
    const AccessoryInventoryAbilityModel& ability) const
{
    return AccessoryAbilityTotalEffectCalculationModel::GetAvailableEffectValue(AccessoryUnlockedAbilities(), ability);
}

CharacterParameterAdderInfo CharacterInventoryInfo::OwnedCostumeBonus(std::uint64_t baseCharacterCode)
{
    std::uint32_t hp = 0, attack = 0, defense = 0, magicAttack = 0, magicDefense = 0;
    for (const auto& costume : CostumeTableHelper::GetDataListFromBaseCode(baseCharacterCode)) {
        if (!ItemInventoryModel::IsPossenssion(
                enum_item_code_token::costume, costume->flagIndex, static_cast<std::uint32_t>(costume->flagBitCount)))
            continue;
        hp += costume->baseVitality;
        attack += costume->baseAtk;
        defense += costume->baseDef;
        magicAttack += costume->baseMatk;
        magicDefense += costume->baseMdef;
    }
    // The sums are made with integers and converted once, so all costumes together form a single
    // adder. The order of the values is the same as in EvolutionBonusParameterAdderInfo().
    return {{float(hp), float(attack), float(defense), float(magicAttack), float(magicDefense)}};
}

CharacterParameterAdderInfo CharacterInventoryInfo::CostumeParameterAdderInfo() const
{
    return isLibrary ? CharacterParameterAdderInfo() : OwnedCostumeBonus(BaseCharacterCode());
}

CharacterParameterAdderInfo CharacterInventoryInfo::EvolutionBonusParameterAdderInfo() const
{
    const individual_value_struct& added = IndividualValue;
    return {{float(added.hp), added.physics_attack, added.physics_defense, added.magic_attack, added.magic_defense}};
}

const CharacterInventoryInfo::Parameters& CharacterInventoryInfo::Computed() const
{
    if (parameters) return *parameters;
    Parameters sets;
    // For a level without data the base stats are 0, but the level is kept and the equipment still
    // counts.
    sets.base =
        CharacterParameterInfo::GetCharacterParameterInfo(*this).value_or(CharacterParameterInfo{.Level = Level});
    std::vector<CharacterParameterAdderInfo> worn;
    for (const auto& equipment : EquipmentInventoryInfos())
        worn.push_back(CharacterParameterInfo::GetEquipmentParameterAdderInfo(*equipment));
    sets.equipped = CharacterParameterInfo::Add(sets.base, worn);

    Sources sources;
    sources.Add(GetPassiveSkillDataListAfterAnimaEnhance());
    sources.adders.push_back(CostumeParameterAdderInfo());
    for (const auto& ability : AccessoryAvailableAbilityParameters()) sources.Add(ability);
    sets.withSkills = sources.Apply(sets.equipped, EvolutionBonusParameterAdderInfo());
    // The checkpoint skills join the earlier sources, and the calculation starts again from the
    // equipped stats. Applying them to `withSkills` would multiply rates with each other instead
    // of adding them, and would count the evolution bonus twice.
    sources.Add(CheckPointSkills());
    sets.enhanced = sources.Apply(sets.equipped, EvolutionBonusParameterAdderInfo());
    return parameters.emplace(sets);
}

} // namespace yondel
