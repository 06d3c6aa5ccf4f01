/*
 * Fills the panel of a character: its labels, icons, stats and the skills it has or can gain.
 * SetUp keeps the character, which Share and the skill windows read later, so it must run first.
 * The skill icons report presses to OnPressedSkill, which delays the balloon with the name through
 * ShowBalloonLater.
 */
#include "characters/panels/character_params.h"

#include "battle/hud/ui_skill_icon_button.h"
#include "characters/character_display.h"
#include "characters/character_inventory_info.h"
#include "characters/panels/screenshot_sharing.h"
#include "characters/stats/ability_info.h"
#include "items/skills/ui_skill_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

#include <set>

namespace yondel {

void CharacterParams::OnCreate() { AddSwipeSound(statsScroll); }

void CharacterParams::SetUp(const Shared<CharacterInventoryInfo>& info)
{
    characterInfo = info;
    const CharacterData& data = OrEmpty(info->Data());
    UIUtility::SetActive(balloonObject, false);
    UIUtility::SetLabelText(characterNameLabel, info->Name);
    ShowStars(rarityStars, rarityStarsTable, data.rarity);
    UIUtility::SetLabelText(attributeLabel, std::to_string(data.attribute));
    UIUtility::SetLabelText(staminaRestorationLabel, std::to_string(OrEmpty(data.stamina).resilience));
    ShowResistIcons(resistIcons, data);
    if (elementIcon) elementIcon->SetAttribute(data.attribute);
    skillIconCells.Fill(skillIconTable, skillIconButtonBase, GetSkillContainerList(data),
        std::bind_front(&CharacterParams::SetUpSkillIcon, this));
    auto items = AbilityRows::AllItems();
    std::erase_if(items, &AbilityRows::IsDamageItem);
    rows.Fill({basicStatsTable, abilityBasicInfo, abilityDetaildInfo}, *info, items, AbilityRows::Breakdown::Short);
    // Fill applies the visibility left from the last character, so the breakdowns are hidden after
    // it. The flag is reset with them, or the next tap would not open them.
    isDisplayDetailAbilityInfo = false;
    rows.ShowBreakdowns(false);
}

std::vector<CharacterParams::SkillContainer> CharacterParams::GetSkillContainerList(const CharacterData& data)
{
    std::vector<SkillContainer> skills;
    std::set<std::uint64_t> forms;
    // The set ends the walk when a form comes up again, so a loop of evolutions can't run forever.
    for (Row<CharacterData> form = &data; form && forms.insert(form->code).second;
        form = NextFormOf(*form, static_cast<std::uint32_t>(form->gender))) {
        // `locked` is false only while the set holds just the first form. If that form has skills
        // 10 and 11 and the next one 11 and 12, the result is 10 and 11 unlocked and 12 locked.
        const auto add = [&, locked = forms.size() > 1](std::uint64_t code, bool isActive) {
            if (!locked || std::ranges::count(skills, code, &SkillContainer::code) == 0)
                skills.push_back({code, isActive, locked});
        };
        const CharacterData::Skill& codes = OrEmpty(form->skill);
        // 0 stands for no default skill.
        if (codes.defaultSkillCode != 0) add(codes.defaultSkillCode, true);
        for (const std::uint64_t code : codes.activeSkillCodeList) add(code, true);
        for (const std::uint32_t code : codes.passiveSkillCodeList) add(code, false);
    }
    return skills;
}

void CharacterParams::SetUpSkillIcon(UISkillIconButton& icon, const SkillContainer& skill)
{
    icon.SetUp(skill.code, skillIconCellScroll, skill.activeSkill, skill.locked);
    // Holds the character itself, so the window gets the one the icon was filled for, even if the
    // panel has been set up with another since.
    const auto showDetail = [character = characterInfo](auto row) { UISkillDetailWindow::Show(row, character); };
    icon.onSkillIconSelected = showDetail;
    icon.onPassiveSkillIconSelected = showDetail;
    const auto onPressed = [this](bool pressed, auto row, Vec3 position) {
        OnPressedSkill(pressed, OrEmpty(row).name, position);
    };
    icon.onPressedSkillIcon = onPressed;
    icon.onPressedPassiveSkillIcon = onPressed;
}

void CharacterParams::OnPressedSkill(bool pressed, std::string_view name, Vec3 position)
{
    // Runs on release too: letting go before the threshold stops the routine, and the balloon
    // never opens.
    longTap.Stop();
    UIUtility::SetActive(balloonObject, false);
    if (!pressed || !balloonObject) return;
    UIUtility::SetLabelText(balloonLabel, std::string(name));
    balloonObject->transform.SetPosition(position + Vec3(0, 0.2f, 0));
    longTap = StartRoutine(ShowBalloonLater());
}

Routine CharacterParams::ShowBalloonLater()
{
    constexpr float longTapThreshold = 0.8f;
    co_await Seconds(longTapThreshold);
    UIUtility::SetActive(balloonObject, true);
}

void CharacterParams::OnClickInfoButton()
{
    isDisplayDetailAbilityInfo = !isDisplayDetailAbilityInfo;
    rows.ShowBreakdowns(isDisplayDetailAbilityInfo);
}

void CharacterParams::Share(UISnsConfirmDialog::SnsType type)
{
    StartRoutine(ScreenshotSharing::ToSns({twitterObject, facebookObject}, type,
        TextOf("DIC_SNS_SHARE_GET_TITLE_BATTLE"), TextOf("DIC_SNS_SHARE_GET_TEXT_BATTLE", characterInfo->Name)));
}

void CharacterParams::OnClickFellary() { StartRoutine(ScreenshotSharing::ToFellary({fellaryObject})); }

} // namespace yondel
