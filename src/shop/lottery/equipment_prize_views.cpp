#include "shop/lottery/equipment_prize_views.h"

#include "items/icons/ui_item_data_icon.h"
#include "items/skills/skill_icons.h"
#include "items/skills/skill_summons.h"
#include "items/skills/ui_skill_parameter_cell.h"
#include "masterdata/helpers/character_table_helper.h"
#include "masterdata/helpers/data_utility.h"
#include "masterdata/helpers/item_table_helper.h"
#include "masterdata/helpers/mob_table_helper.h"
#include "masterdata/helpers/skill_table_helper.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

namespace {

std::uint64_t SkillCodeOf(const ItemData& item, bool isEquipSkill)
{
    const bool isNormal = item.equipNormalSkillId != 0;
    if (isEquipSkill) return isNormal ? item.equipNormalSkillId : item.equipActiveSkillId;
    const auto& own = OrEmpty(OrEmpty(CharacterTableHelper::GetBaseCharacterData(item.equipBaseCharacterCode)).skill);
    return isNormal ? own.defaultSkillCode : own.activeSkillCodeList.empty() ? 0 : own.activeSkillCodeList[0];
}

SkillParameterSummonsDetail SummonsRow(const SkillActions& actions)
{
    static constexpr std::int32_t rarity = 4;
    static constexpr std::uint32_t level = 1;
    const SummonsDataList summons = SkillActionSummonsTableHelper::GetPlayerSummonsDataList(actions);
    if (summons.empty() || summons.front()->characterCodes.empty()) return {summons, 0, "", rarity, level, nullptr};
    const std::uint64_t code = summons.front()->characterCodes[0];
    return {summons, code, UILotterySkillInfo::GetSummonsCharacterName(code), rarity, level, [summons](std::uint64_t) {
                WindowManager::CreateAndOpen<&UISkillSummonsDetailWindow::SetCharacter>(summons, rarity, level);
            }};
}

std::vector<SkillParameterBase> CreateSkillParameterList(const SkillData& skill)
{
    constexpr std::ptrdiff_t placeOfSummons = 3;
    std::vector<SkillParameterBase> rows = SkillParametersOf(skill.code);
    rows.insert(rows.begin() + placeOfSummons, SummonsRow(SkillActionTableHelper::GetAllSkillActionData(&skill)));
    return rows;
}

} // namespace

UILotteryEquipmentInfo::UILotteryEquipmentInfo() = default;

void UILotteryEquipmentInfo::SetUp(std::uint64_t itemCode)
{
    const auto item = ItemTableHelper::GetItem(itemCode);
    if (!item) return;
    equipmentNameLabel->SetText(std::string(item->name));
    equipmentIcon->Show(item);
    for (const auto& [label, status] :
        {std::pair(hpLabel.Get(), STATUS::MAX_HP), {attackLabel.Get(), STATUS::ATK}, {defenseLabel.Get(), STATUS::DEF},
            {magicAttackLabel.Get(), STATUS::MATK}, {magicDefenseLabel.Get(), STATUS::MDEF}})
        label->SetText(std::to_string(item->baseParam->Get(status)));
    nowLevelLabel->SetText("0");
    maxLevelLabel->SetText(Format("/{0}", item->defaultAwakeLevel));
}

UILotterySkillInfo::UILotterySkillInfo() = default;

std::string UILotterySkillInfo::GetSummonsCharacterName(std::uint64_t code)
{
    const bool isGimmick = DataUtility::ToCodeToken(code) == enum_item_code_token::gimmick;
    return std::string(isGimmick ? OrEmpty(GimmickTableHelper::GetGimmickData(code)).name
                                 : OrEmpty(CharacterTableHelper::GetCharacterData(code)).name);
}

void UILotterySkillInfo::SetUp(std::uint64_t itemCode, bool isEquipSkill)
{
    constexpr int maxLevel = 5;
    using Category = SkillCategoryIcon::SkillCategory;
    const ItemData& item = OrEmpty(ItemTableHelper::GetItem(itemCode));
    const bool hasSkill = item.equipNormalSkillId != 0 || item.equipActiveSkillId != 0;
    const auto skill = hasSkill ? SkillTableHelper::GetSkillData(SkillCodeOf(item, isEquipSkill)) : nullptr;
    UIUtility::SetActive(skillCategoryIcon, static_cast<bool>(skill));
    if (!skill) return;
    skillCategoryIcon->SetUp(item.equipNormalSkillId != 0 ? Category::Normal : Category::Active);
    skillLevelLabel->SetText(std::to_string(SkillTableHelper::GetSkillLevel(skill)));
    skillMaxLevelLabel->SetText(std::to_string(maxLevel));
    skillIconCell->SetUp(skill->code, {});
    skillNameLabel->SetText(std::string(skill->name));
    skillDescriptionLabel->SetText(std::string(skill->description));
    if (skillDescriptionScrollView) skillDescriptionScrollView->ResetPosition();
    rows.Fill(skillParameterGrid, skillParameterCell, CreateSkillParameterList(*skill), &UISkillParameterCell::SetUp);
}

} // namespace yondel
