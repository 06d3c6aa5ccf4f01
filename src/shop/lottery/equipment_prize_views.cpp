/*
 * Fills two panels about a piece of equipment from its item code: one with name, icon and base
 * stats, the other with a skill. For the skill, SkillCodeOf chooses between the equipment's skill
 * and the hero's own, and SummonsRow adds a row about a summoned character if the skill has one.
 * Both panels read master data only.
 */
#include "shop/lottery/equipment_prize_views.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/skills/skill_icons.h"
#include "items/skills/skill_parameter_list.h"
#include "items/skills/summons/ui_skill_summons_detail_window.h"
#include "items/skills/ui_skill_parameter_cell.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

// A normal skill takes precedence over an active one, and the hero's skill is of the same kind as
// the equipment's. With equipNormalSkillId 0, equipActiveSkillId 70 and a hero whose active list
// is 31, 32, the result is 70 for isEquipSkill and 31 otherwise; an empty list gives 0.
std::uint64_t SkillCodeOf(const ItemData& item, bool isEquipSkill)
{
    const bool isNormal = item.equipNormalSkillId != 0;
    if (isEquipSkill) return isNormal ? item.equipNormalSkillId : item.equipActiveSkillId;
    const auto& own = OrEmpty(OrEmpty(CharacterTableHelper::GetBaseCharacterData(item.equipBaseCharacterCode)).skill);
    return isNormal ? own.defaultSkillCode : own.activeSkillCodeList.empty() ? 0 : own.activeSkillCodeList[0];
}

SkillParameterSummonsDetail SummonsRow(const SkillData& skill)
{
    SkillSummons summons{
        SkillActionSummonsTableHelper::GetPlayerSummonsDataList(SkillActionTableHelper::GetAllSkillActionData(&skill))};
    // A skill that summons nothing gets a row with no name and no tap action.
    if (summons.SummonsDataList.empty() || summons.SummonsDataList.front()->characterCodes.empty())
        return {summons, "", nullptr};
    // DetailCode and Rarity must be set before the return, where both the row and the tap handler
    // copy summons.
    summons.DetailCode = summons.SummonsDataList.front()->characterCodes[0];
    summons.Rarity = 4;
    return {summons, GetSummonsCharacterName(summons.DetailCode),
        [summons] { UISkillSummonsDetailWindow::Show(summons, {}); }};
}

} // namespace

UILotteryEquipmentInfo::UILotteryEquipmentInfo() = default;

void UILotteryEquipmentInfo::SetUp(std::uint64_t itemCode)
{
    const auto item = ItemTableHelper::GetItem(itemCode);
    // An unknown code leaves the panel with its earlier contents.
    if (!item) return;
    equipmentNameLabel->SetText(std::string(item->name));
    equipmentIcon->Show(item);
    // The first entry spells out std::pair to fix the element type; the braced entries after it
    // rely on that.
    for (const auto& [label, status] :
        {std::pair(hpLabel.Get(), STATUS::MAX_HP), {attackLabel.Get(), STATUS::ATK}, {defenseLabel.Get(), STATUS::DEF},
            {magicAttackLabel.Get(), STATUS::MATK}, {magicDefenseLabel.Get(), STATUS::MDEF}})
        label->SetText(std::to_string(item->baseParam->Get(status)));
    nowLevelLabel->SetText("0");
    maxLevelLabel->SetText(Format("/{0}", item->defaultAwakeLevel));
}

UILotterySkillInfo::UILotterySkillInfo() = default;

void UILotterySkillInfo::SetUp(std::uint64_t itemCode, bool isEquipSkill)
{
    constexpr int maxLevel = 5;
    using Category = SkillCategoryIcon::SkillCategory;
    const ItemData& item = OrEmpty(ItemTableHelper::GetItem(itemCode));
    const bool hasSkill = item.equipNormalSkillId != 0 || item.equipActiveSkillId != 0;
    // Without the hasSkill test, equipment with neither skill would still show the hero's first
    // active skill when isEquipSkill is false.
    const auto skill = hasSkill ? SkillTableHelper::GetSkillData(SkillCodeOf(item, isEquipSkill)) : nullptr;
    UIUtility::SetActive(skillCategoryIcon, static_cast<bool>(skill));
    if (!skill) return;
    // Also right for the hero's skill, because SkillCodeOf picks it by this same test.
    skillCategoryIcon->SetUp(item.equipNormalSkillId != 0 ? Category::Normal : Category::Active);
    skillLevelLabel->SetText(std::to_string(SkillTableHelper::GetSkillLevel(skill)));
    skillMaxLevelLabel->SetText(std::to_string(maxLevel));
    skillIconCell->SetUp(skill->code, {});
    skillNameLabel->SetText(std::string(skill->name));
    skillDescriptionLabel->SetText(std::string(skill->description));
    // Comes after the new text, so that a description scrolled down earlier starts at its top
    // again.
    if (skillDescriptionScrollView) skillDescriptionScrollView->ResetPosition();
    rows.Fill(skillParameterGrid, skillParameterCell,
        CreateSkillParameterList(*skill, SkillParameters{SummonsRow(*skill)}), &UISkillParameterCell::SetUp);
}

} // namespace yondel
