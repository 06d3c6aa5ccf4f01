/*
 * Looks up a summoned code in the master data and turns its row into display texts, icon values
 * and skill codes. Of picks the gimmick or the character path by the kind of code; both start from
 * Common and then write the five main stats through the member pointers in mainValues. That array,
 * the source values and AbilityItems share one order, so a change to one of them has to be made in
 * all.
 */
#include "items/skills/summons/summons_parameter_info.h"

#include "characters/stats/character_stats_extensions.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"

#include "engine/numbers.h"
#include "engine/text.h"

namespace yondel {

namespace {

using Info = SummonsParameterInfo;
/// In the order of AbilityItems.
constexpr std::string Info::* mainValues[] = {
    &Info::HP, &Info::PhysicalAttack, &Info::MagicAttack, &Info::PhysicalDefense, &Info::MagicDefense};

// Computes in float and drops the fraction, so 1.5 times 333 gives 499. Calling it twice in a row
// therefore drops a fraction twice.
std::int64_t Scaled(float factor, std::int64_t value)
{
    return TruncateTo<std::int32_t>(factor * static_cast<float>(value));
}

/// The fields that the rows of characters and gimmicks have in common.
Info Common(const auto& row)
{
    Info info;
    info.Name = row.name;
    info.HeightType = row.heightType;
    info.Attribute = row.attribute;
    info.ResistParam = {row.resistSlash, row.resistBlow, row.resistStab, row.resistMagic};
    return info;
}

Info OfGimmick(const GimmickData& gimmick, float coe)
{
    Info info = Common(gimmick);
    // The status list is read by place, and a missing entry counts as empty. A gimmick has neither
    // growth nor equipment here, and the fields not set below, such as Speed and Roll, keep their
    // defaults.
    for (std::size_t place = 0; place < std::size(mainValues); ++place)
        info.*mainValues[place] = std::to_string(Scaled(coe, OrEmpty(gimmick.status.At(place))));
    info.Intelligence = std::to_string(gimmick.intellect);
    info.normalSkill = gimmick.normalSkill;
    return info;
}

Info OfCharacter(const CharacterData& character, std::uint32_t level, float coe)
{
    Info info = Common(character);
    const CharacterData::StatusParam& status = OrEmpty(character.statusParam);
    const auto growth = Find(CharacterGlowHelper::GetGlows(character.glowCode), level);
    // Lets the table below be built even if there is no growth row for the level; the loop then
    // uses the base values and ignores these factors.
    const CharacterGlowData& glow = OrEmpty(growth);
    const std::pair<std::uint32_t, float> own[] = {{status.hp, glow.glowHp},
        {status.physicsAttack, glow.glowPhysicsAtk}, {status.magicAttack, glow.glowMagicAtk},
        {status.physicsDefense, glow.glowPhysicsDef}, {status.magicDefense, glow.glowMagicDef}};
    const ArmorParam worn =
        ItemTableHelper::AddArmorParam(*OrEmpty(ItemTableHelper::GetItem(character.defaultSlot1EquipItem)).baseParam,
            *OrEmpty(ItemTableHelper::GetItem(character.defaultSlot2EquipItem)).baseParam);
    // Growth comes first, then the summon factor, and equipment is added unscaled. With base 101,
    // growth 1.5, factor 1.25 and 10 from equipment: 151, then 188, then 198. Scaling once by the
    // product would give 199.
    for (std::size_t place = 0; place < std::size(mainValues); ++place) {
        const auto [base, factor] = own[place];
        info.*mainValues[place] =
            std::to_string(Scaled(coe, growth ? Scaled(factor, base) : base) +
                           CharacterStatsExtensions::ToValue(worn, static_cast<AbilityItems>(place)));
    }
    info.Speed = Format("{0}", status.speed);
    info.Intelligence = std::to_string(status.intellect);
    info.DuelCost = std::to_string(character.colosseumCost);
    info.Roll = character.roll;
    // Points to the row that Of looked up, not to a copy, so the row has to outlive this info.
    info.character = &character;
    info.normalSkill = OrEmpty(character.skill).defaultSkillCode;
    info.activeSkill = OrEmpty(OrEmpty(character.skill).activeSkillCodeList.At(0));
    return info;
}

} // namespace

std::optional<SummonsParameterInfo> SummonsParameterInfo::Of(std::uint64_t code, std::uint32_t level, float coe)
{
    // Only gimmick codes go to the gimmick table; any other kind is looked up as a character. The
    // level matters just for characters.
    if (DataUtility::ToCodeToken(code) == enum_item_code_token::gimmick) {
        const auto gimmick = GimmickTableHelper::GetGimmickData(code);
        return gimmick ? std::optional(OfGimmick(*gimmick, coe)) : std::nullopt;
    }
    const auto character = CharacterTableHelper::GetCharacterData(code);
    return character ? std::optional(OfCharacter(*character, level, coe)) : std::nullopt;
}

} // namespace yondel
