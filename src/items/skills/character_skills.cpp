/*
 * Builds a character's skill list from its own codes and its worn equipment, and translates codes
 * between the two. An item names a skill family, and `OverrideSkillCode` puts the level digit of
 * the character's skill on it, so 1013 with family 2050 becomes 2053. `GetSkillContainerList`
 * applies this for display, and the two Convert functions do it for single codes in either
 * direction. A family of 0 means that an item replaces nothing. When several worn items replace
 * the same kind of skill, the last one in worn order decides.
 */
#include "items/skills/character_skills.h"

#include "items/equipment/worn_equipment.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"

namespace yondel {

namespace {

// Leaves out worn items without master data, so callers can use each row unchecked. The order is
// kept because callers let the first or the last match win.
std::vector<Row<ItemData>> WornItems(const CharacterInventoryInfo& character)
{
    std::vector<Row<ItemData>> items;
    for (const auto& worn : WornEquipmentInOrder(character))
        if (worn->Data()) items.push_back(worn->Data());
    return items;
}

// Without the test for 0, codes from 0 to 9 would count as family 0 and match every item that
// gives no skill.
bool IsOfFamily(std::uint64_t code, std::uint64_t family) { return family != 0 && IsAdvanceSkill(code, family); }

std::uint64_t FirstActiveSkill(const CharacterInventoryInfo& character)
{
    return character.Skill.activeSkillCodeList.empty() ? 0 : character.Skill.activeSkillCodeList.front();
}

// Tells whether one of the passive skills answers with this active skill. All levels of the
// passive skill are compared, not just the current one: if its levels name 7001, 7002 and 7003,
// then 7003 matches even at level 1.
bool IsCounterSkill(std::uint64_t code, const CharacterSkills::Codes& skill)
{
    return std::ranges::any_of(skill.passiveSkillCodeList, [=](std::uint32_t passiveCode) {
        const auto passive = PassiveSkillTableHelper::GetPassiveSkillData(passiveCode);
        return passive && AnySkill::IsCounterSkillType(passive->effectType) &&
               std::ranges::any_of(
                   PassiveSkillTableHelper::GetSameBaseCodePassiveSkillList(passive->basePassiveSkillCode),
                   [=](const auto& level) { return level->effectValue == static_cast<double>(code); });
    });
}

} // namespace

CharacterSkills::Codes CharacterSkills::InitialOf(const CharacterData& data)
{
    const CharacterData::Skill& skill = OrEmpty(data.skill);
    return {skill.defaultSkillCode, {skill.activeSkillCodeList.begin(), skill.activeSkillCodeList.end()},
        {skill.passiveSkillCodeList.begin(), skill.passiveSkillCodeList.end()}};
}

std::vector<SkillContainer> CharacterSkills::GetSkillContainerList(
    const CharacterInventoryInfo& character, const Codes& skill)
{
    std::vector<SkillContainer> list;
    for (const std::uint64_t code : OrEmpty(character.Data()).characteristicCodeList)
        list.push_back({.code = code, .ancientSkill = true});
    // Both stay 0 if no item replaces anything, and the codes then pass through unchanged.
    std::uint64_t normalFamily = 0, activeFamily = 0;
    for (const auto item : WornItems(character)) {
        if (item->equipNormalSkillId != 0) normalFamily = item->equipNormalSkillId;
        if (item->equipActiveSkillId != 0) activeFamily = item->equipActiveSkillId;
    }
    if (skill.defaultSkillCode != 0)
        list.push_back({.code = OverrideSkillCode(skill.defaultSkillCode, normalFamily),
            .normalSkill = true,
            .activeSkill = true});
    for (const std::uint64_t code : skill.activeSkillCodeList)
        if (code != 0) list.push_back({.code = OverrideSkillCode(code, activeFamily), .activeSkill = true});
    for (std::int32_t place = 0; const std::uint32_t code : skill.passiveSkillCodeList) {
        if (code == 0) continue;
        // Anima refer to passive skills by a place that starts at 1 and skips empty slots. With
        // codes {0, 801, 802} and the index list {2, 2, 1}, 801 is enhanced once and 802 twice.
        // Counting `place` before the test for 0 would shift the enhancements to the wrong skills.
        const auto times = std::ranges::count(character.AnimaEnhancedPassiveSkillIndexList, ++place);
        list.push_back({.code = code, .animaEnhancedTimes = static_cast<std::int32_t>(times)});
    }
    return list;
}

std::vector<SkillContainer> CharacterSkills::Locked(const CharacterInventoryInfo& character)
{
    // Both lists get the same equipment overrides, so a replaced skill still has the same family
    // in each and isn't mistaken for a locked one.
    std::vector<SkillContainer> listed = GetSkillContainerList(character, character.Skill), locked;
    for (const SkillContainer& skill : GetSkillContainerList(character, InitialOf(OrEmpty(character.Data())))) {
        if (std::ranges::any_of(listed, [&](const auto& other) { return IsAdvanceSkill(other.code, skill.code); }))
            continue;
        // Listing it as well keeps a second initial skill of the same family from being reported
        // again.
        listed.push_back(skill);
        locked.push_back(skill);
    }
    return locked;
}

void CharacterSkills::SetOpenedHighRankSkillCode(const CharacterData& character, SkillContainer& container)
{
    const auto& items = ItemTableHelper::GetCharacterEquippableItems(character.baseCharacterCode);
    // Normal attacks pass too, because their containers are flagged as active skills as well.
    if (!container.activeSkill || items.empty()) return;
    if (character.gender == GENDER::FEMALE)
        container.code = DataUtility::ConvertToMaleSkillCode(character.code, container.code);
    // `normalSkill` has to decide here, since `activeSkill` is set for both kinds.
    const auto given = container.normalSkill ? &ItemData::equipNormalSkillId : &ItemData::equipActiveSkillId;
    // Takes the first item of that rarity that gives such a skill, or 0 if there is none. The code
    // is used as the item states it, without the level of `container.code`.
    const auto ofRarity = [&](std::int32_t rarity) {
        const auto item =
            std::ranges::find_if(items, [&](Row<ItemData> one) { return one->rarity == rarity && (*one).*given != 0; });
        return item == items.end() ? 0 : (**item).*given;
    };
    container.codeRank5 = ofRarity(5);
    container.codeRank6 = ofRarity(6);
}

Row<ItemData> CharacterSkills::GetEquipmentData(std::uint64_t skillCode, const CharacterInventoryInfo& character)
{
    for (const auto item : WornItems(character))
        if (IsOfFamily(skillCode, item->equipNormalSkillId) || IsOfFamily(skillCode, item->equipActiveSkillId))
            return item;
    return nullptr;
}

// Turns an equipment skill into the character's own skill at the same level; other codes come back
// unchanged. Every active equipment skill maps to the family of the first active skill. If the
// character has none, that family is 0 and the code stays as it is.
std::uint64_t CharacterSkills::ConvertEquipSkillToRealSkill(
    const CharacterInventoryInfo& character, std::uint64_t skillCode)
{
    std::uint64_t real = skillCode;
    // Tests the original `skillCode` each time, never `real`, so one item's result can't be
    // converted again by the next.
    for (const auto item : WornItems(character)) {
        if (IsOfFamily(skillCode, item->equipNormalSkillId))
            real = OverrideSkillCode(skillCode, character.Skill.defaultSkillCode);
        if (IsOfFamily(skillCode, item->equipActiveSkillId))
            real = OverrideSkillCode(skillCode, FirstActiveSkill(character));
    }
    return real;
}

// The opposite direction: with the normal attack 1011 and an item of normal family 2050, 1013
// becomes 2053. Among active skills, only the family of the first one is converted.
std::uint64_t CharacterSkills::ConvertRealSkillToEquipSkill(
    const CharacterInventoryInfo& character, std::uint64_t skillCode)
{
    std::uint64_t shown = skillCode;
    for (const auto item : WornItems(character)) {
        if (item->equipNormalSkillId != 0 && IsOfFamily(skillCode, character.Skill.defaultSkillCode))
            shown = OverrideSkillCode(skillCode, item->equipNormalSkillId);
        if (item->equipActiveSkillId != 0 && IsOfFamily(skillCode, FirstActiveSkill(character)))
            shown = OverrideSkillCode(skillCode, item->equipActiveSkillId);
    }
    return shown;
}

CharacterSkills::Category CharacterSkills::CategoryOf(
    std::uint64_t skillCode, const Codes& skill, const CharacterInventoryInfo* owner)
{
    std::uint64_t normal = skill.defaultSkillCode;
    if (owner &&
        static_cast<GENDER>(static_cast<std::uint32_t>(owner->Avatar(enum_avatar_index::gender))) == GENDER::FEMALE) {
        // Both codes are converted, so that they are still comparable. Without an owner they are
        // compared as given.
        skillCode = DataUtility::ConvertToMaleSkillCode(owner->ItemCode, skillCode);
        normal = DataUtility::ConvertToMaleSkillCode(owner->ItemCode, normal);
    }
    // The high-rank code is reduced first, so a normal attack replaced by equipment is still
    // recognised. Levels don't matter for this comparison. What is neither the normal attack nor a
    // counter skill counts as active.
    if (IsAdvanceSkill(DataUtility::HighRankSkillCodeToSkillCode(skillCode), normal)) return Category::Normal;
    return IsCounterSkill(skillCode, skill) ? Category::Passive : Category::Active;
}

// Compares whole codes, level digit included, with those in the item table. The normal attack
// takes precedence, and a code that no item gives counts as passive.
CharacterSkills::Category CharacterSkills::CategoryOf(std::uint64_t skillCode)
{
    if (Any(Master().ItemTable, Is(&ItemData::equipNormalSkillId, skillCode))) return Category::Normal;
    return Any(Master().ItemTable, Is(&ItemData::equipActiveSkillId, skillCode)) ? Category::Active : Category::Passive;
}

} // namespace yondel
