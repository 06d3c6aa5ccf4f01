/*
 * Draws one skill of a list and reports taps through two callbacks, one for upgrading and one for
 * details. SetUp stores the container and the options, and everything later works from these two:
 * drawing, taps and the server's replies to level-ups. A successful reply replaces the stored code
 * and redraws the cell, so the list needn't be rebuilt. At the end, the same cells are used for
 * the skills of equipment, without upgrading.
 */
#include "items/skills/ui_skill_info_cell.h"

#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/skills/skill_icons.h"
#include "items/skills/ui_skill_detail_window.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using UIUtility::SetActive;

UISkillInfoCell::UISkillInfoCell() = default;

void UISkillInfoCell::OnCreate()
{
    // The icon acts as a second upgrade button, but only while the real one is shown. Hiding the
    // button thus turns off the icon's tap too.
    const auto onTapIcon = [this](const auto&) {
        if (skillUpgradeButton->object.ActiveSelf()) TapStrengthenButton();
    };
    skillIconCell->onSkillIconSelected = onTapIcon;
    skillIconCell->onPassiveSkillIconSelected = onTapIcon;
}

void UISkillInfoCell::OnAppear()
{
    Hear<A2C_response_character_skilllevel_up>([this](const auto& reply) { OnRecvCharacterSkillLevelUp(reply, true); });
    Hear<A2C_response_character_passiveskilllevel_up>(
        [this](const auto& reply) { OnRecvCharacterSkillLevelUp(reply, false); });
}

void UISkillInfoCell::SetUp(const SkillContainer& container, const Options& newOptions)
{
    shown = container;
    options = newOptions;
    SetActive(skillUpgradeButton, !shown.ancientSkill && !options.locked);
    skillUpgradeButton->SetEnabled(options.isOperability);
    // Without the facility the button is greyed, and TapStrengthenButton answers a tap with a
    // notice. If the cell isn't operable, the button is disabled and taps are ignored without a
    // notice.
    if (options.isOperability) GreyButton(skillUpgradeButton, !options.canUpgrade);
    SetActive(lockedFilter, options.locked);
    SetActive(equipmentRoot, bool(options.equipment));
    if (options.equipment) {
        equipmentLabel->SetText(std::string(options.equipment->name));
        equipmentIcon->Show(options.equipment);
    }
    DrawCell();
}

void UISkillInfoCell::HideUpgradeButton() { SetActive(skillUpgradeButton, false); }

void UISkillInfoCell::DrawCell()
{
    using enum SkillCategoryIcon::SkillCategory;
    const AnySkill skill = Skill().Enhanced(shown.animaEnhancedTimes);
    // The cell is switched on again here too, because a reused cell may have been hidden for an
    // unknown skill.
    object.SetActive(bool(skill));
    if (!skill) return;
    skillIconCell->SetUp(skill.Code(),
        {shown.activeSkill, options.locked, shown.normalSkill, shown.animaEnhancedTimes, shown.ancientSkill});
    // Normal is tested first, because a normal skill can also have activeSkill set, as in
    // ShowEquipmentSkills.
    skillCategoryIcon->SetUp(shown.normalSkill    ? Normal
                             : shown.activeSkill  ? Active
                             : shown.ancientSkill ? Ancient
                                                  : Passive);
    skillNameLabel->SetText(skill.Name());
}

template <class Reply> void UISkillInfoCell::OnRecvCharacterSkillLevelUp(const Reply& reply, bool isActive)
{
    // Each cell hears the replies for all skills, so it must pick out its own by character, kind
    // and old code. A failed upgrade changes nothing.
    if (reply.result != 0 || reply.characterserial != options.characterSerial || isActive != shown.activeSkill ||
        reply.before_skillcode != shown.code)
        return;
    // Storing the new code also lets the cell recognise the next upgrade, whose old code will be
    // this one.
    shown.code = reply.after_skillcode;
    DrawCell();
}

void UISkillInfoCell::TapStrengthenButton()
{
    if (!options.isOperability) return;
    if (!options.canUpgrade) return Tell("DIC_SKILL_UPGRADE_NO_FACILITY_MSG");
    SoundManager::OneShotSE(Sound::SEID::Decided);
    SafeInvoke(onSkillIconSelected, Skill(), shown);
}

void UISkillInfoCell::OnClickDetailButton()
{
    SoundManager::OneShotSE(Sound::SEID::Decided);
    SafeInvoke(onSkillDetail, Skill().Enhanced(shown.animaEnhancedTimes), shown);
}

bool ShowEquipmentSkills(CellList<UISkillInfoCell>& cells, const Ref<UITable>& table,
    const Template<UISkillInfoCell>& from, const ItemData& item)
{
    std::vector<SkillContainer> skills{{.code = item.equipNormalSkillId, .normalSkill = true, .activeSkill = true},
        {.code = item.equipActiveSkillId, .activeSkill = true}};
    // A code of 0 means that the equipment has no such skill, so it gets no cell.
    std::erase_if(skills, [](const SkillContainer& skill) { return skill.code == 0; });
    cells.Fill(table, from, skills, [](UISkillInfoCell& cell, const SkillContainer& container) {
        cell.SetUp(container, {});
        // SetUp with default options shows the button, so it can be hidden only afterwards.
        cell.HideUpgradeButton();
        cell.onSkillDetail = [](const AnySkill& skill, const SkillContainer&) {
            WindowManager::CreateAndOpen<UISkillDetailWindow>(WindowIndex::SkillDetailWindow,
                [skill](UISkillDetailWindow& window) { window.SetUpEquipmentSkill(skill.active); });
        };
    });
    return !skills.empty();
}

} // namespace yondel
