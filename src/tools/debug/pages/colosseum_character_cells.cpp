/*
 * Fills the cells that compare a colosseum character's stats with the share that passive skills
 * add. Setup shows either a team name or a character; Show then writes the labels common to both
 * kinds of cell and computes attack and defence from level, equipment and passive rates. It ends
 * by handing the HP from level and equipment to SetupLabels, where a deck cell writes placeholders
 * and a map cell reads live data. There the HP share is measured from the real maximum instead of
 * being computed from skills.
 */
#include "tools/debug/pages/colosseum_character_cells.h"

#include "battle/conditions/condition_controller.h"
#include "characters/character_parameter_info.h"
#include "colosseum/battle/colosseum_object_data.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "protocol/enums.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

/// Returns by how many percent passive skills raise physical attack, magic attack, physical defence and magic defence.
std::array<double, 4> CalcPassiveStatusRates(const CharacterData& data)
{
    // Index 0 to 3 follows four consecutive effect types, starting at rate_physics_attack. The
    // callers rely on this order.
    std::array<double, 4> rates{};
    for (const std::uint32_t code : OrEmpty(data.skill).passiveSkillCodeList) {
        const PassiveSkillData& skill = OrEmpty(PassiveSkillTableHelper::GetPassiveSkillData(code));
        const std::uint32_t first = enum_effecttype::rate_physics_attack;
        // The first test must come first: the types are unsigned, so a smaller one would wrap to a
        // huge number in the subtraction. Rates of several skills add up: 10 and 5 give 15.
        if (skill.effectType >= first && skill.effectType - first < rates.size())
            rates[skill.effectType - first] += skill.effectValue;
    }
    return rates;
}

/// The row of the worn equipment, or of the character's default equipment.
Row<ItemData> GetEquipmentItem(std::uint64_t itemCode, std::uint64_t defaultCode)
{
    const auto item = ItemTableHelper::GetItem(itemCode);
    return item ? item : ItemTableHelper::GetItem(defaultCode);
}

// Joins the marks of all attack kinds to which the character has the given reaction, in the fixed
// order of the table. No match gives an empty text.
std::string AttributesOf(const CharacterData& data, std::uint32_t reaction)
{
    const std::pair<std::uint32_t, const char*> reactions[] = {
        {data.resistSlash, "斬"}, {data.resistBlow, "打"}, {data.resistStab, "突"}, {data.resistMagic, "魔"}};
    std::string text;
    for (const auto& [own, name] : reactions)
        if (own == reaction) text += name;
    return text;
}

} // namespace

std::string PassiveText(std::int32_t share, double percent)
{
    // Widened first, because the absolute value of the lowest 32-bit number doesn't fit in 32
    // bits.
    const std::string amount = std::to_string(std::abs(std::int64_t{share}));
    // The sign is written separately, so the amount has none; a share of 0 gets "±". The
    // percentage is formatted as it is given.
    return (share > 0 ? "＋" : share < 0 ? "－" : "±") + amount + Format("\n({0}%)", percent);
}

std::int32_t GetPassiveStatusParam(std::int32_t status, double rate)
{
    // For example, 10 percent of 259 is 25.9 and gives 25; for -259 it gives -25.
    return TruncateTo<std::int32_t>(rate / 100 * status);
}

void UIColosseumCharacterCellBase::Setup(const RowOfCell& row)
{
    teamNameLabel->SetText(row.teamName ? row.teamName : "");
    // Switched both ways, so a cell that showed a character before hides its figures when it
    // becomes a team row.
    UIUtility::SetActive(figures, row.character != nullptr);
    if (row.character) Show(*row.character);
}

void UIColosseumCharacterCellBase::Show(const ColosseumObjectData& data)
{
    // Everything below needs the master row, and so does SetupLabels, which dereferences charaData
    // without a check of its own.
    if (!data.charaData) return;
    const CharacterData& character = *data.charaData;
    // The avatar list may be shorter than expected; a missing entry counts as 0. Entries 6 and 7
    // hold the main and sub equipment, 5 the costume.
    const auto avatar = [&](std::size_t index) {
        const auto& parts = data.ColosseumCharacterData.avatar;
        return index < parts.size() ? parts[index] : 0;
    };
    const ItemData& main = OrEmpty(GetEquipmentItem(avatar(6), character.defaultSlot1EquipItem));
    const ItemData& sub = OrEmpty(GetEquipmentItem(avatar(7), character.defaultSlot2EquipItem));
    nameLabel->SetText(std::string(character.name));
    codeLabel->SetText(std::to_string(character.code));
    costumeCodeLabel->SetText(std::to_string(avatar(5)));
    lvLabel->SetText(std::to_string(data.Level));
    const auto showItem = [](UILabel& rarity, UILabel& name, const ItemData& item) {
        // An item code of 0 means that no row was found, so no star is written for it.
        rarity.SetText(item.code != 0 ? Format("★{0}", item.rarity) : "");
        name.SetText(std::string(item.name));
    };
    showItem(*equipmentMainRarityLabel, *equipmentMainNameLabel, main);
    showItem(*equipmentSubRarityLabel, *equipmentSubNameLabel, sub);

    const auto base = CharacterParameterInfo::GetCharacterParameterInfo(data.charaData, data.Level)
                          .value_or(CharacterParameterInfo());
    const auto worn = [&](std::int32_t ArmorParam::* stat) { return (*main.baseParam).*stat + (*sub.baseParam).*stat; };
    const auto rates = CalcPassiveStatusRates(character);
    // Shows the total above its passive part. A base of 200 with 50 from equipment and a rate of
    // 10 gives a share of 25, so the labels read 275 and "＋25\n(10%)". The sum is made in 64 bits
    // to avoid overflow.
    const auto show = [](UILabel& label, UILabel& passiveLabel, std::int32_t status, double rate) {
        const std::int32_t share = GetPassiveStatusParam(status, rate);
        label.SetText(std::to_string(std::int64_t{status} + share));
        passiveLabel.SetText(PassiveText(share, rate));
    };
    show(*atkLabel, *passiveAtkLabel, base.PhysicsAttack + worn(&ArmorParam::atk), rates[0]);
    show(*matLabel, *passiveMatLabel, base.MagicAttack + worn(&ArmorParam::matk), rates[1]);
    show(*defLabel, *passiveDefLabel, base.PhysicsDefense + worn(&ArmorParam::def), rates[2]);
    show(*mdfLabel, *passiveMdfLabel, base.MagicDefense + worn(&ArmorParam::mdef), rates[3]);
    SetupLabels(data, base.Hp + worn(&ArmorParam::vitality));
}

// Ignores both arguments: a deck character has no real maximum HP to measure a share from.
void UIColosseumDeckCharacterCell::SetupLabels(const ColosseumObjectData&, std::int32_t)
{
    maxHpLabel->SetText("???");
    passiveHpLabel->SetText("±???\n(???%)");
}

void UIColosseumInstanceCharacterCell::SetupLabels(const ColosseumObjectData& data, std::int32_t baseHp)
{
    constexpr std::uint32_t resistant = 1, weak = 2;
    const Vec3 position = data.transform.Position();
    posXLabel->SetText(Format("{0}", position.x));
    posYLabel->SetText(Format("{0}", position.y));
    posZLabel->SetText(Format("{0}", position.z));
    registLabel->SetText(AttributesOf(*data.charaData, resistant));
    weakLabel->SetText(AttributesOf(*data.charaData, weak));
    // One line per condition, with the stack count right after the name. The line break goes
    // before each entry except the first, so none is left at the end.
    std::string conditions;
    if (data.ConditionCtrl)
        for (const auto& condition : data.ConditionCtrl->StackedConditionDictionary())
            conditions += (conditions.empty() ? "" : "\n") +
                          Format("[{0}{1}]", OrEmpty(condition.ConditionEffect).name, condition.StackNumber);
    stateLabel->SetText(conditions);
    currentHpLabel->SetText(std::to_string(data.NowHp()));
    maxHpLabel->SetText(std::to_string(data.MaxHp));
    // All HP beyond level and equipment counts as passive. A maximum of 1100 over a base of 1000
    // gives 100 and 10 percent. The percentage is rounded to a whole number, halves to the even
    // one, and a base of 0 shows 0 instead of dividing.
    const auto more = static_cast<std::int32_t>(std::int64_t{data.MaxHp} - baseHp);
    passiveHpLabel->SetText(PassiveText(
        more, baseHp == 0 ? 0 : RoundHalfEven(static_cast<float>(more) / static_cast<float>(baseHp) * 100)));
}

} // namespace yondel
