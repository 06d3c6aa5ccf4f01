/*
 * Runs the ammunition count and the waiting time of one skill button. Both Setup methods end in
 * Show, which stores the magazine and the two times and draws the initial state. OnUsedSkill then
 * takes a shot and starts a wait, and OnUpdate drains the gauge until the button is ready or the
 * magazine is full again. Whether a wait is a cool time or a reload isn't stored: it follows from
 * whether any shots are left.
 */
#include "yondel/hud/buttons/ui_yondel_battle_hud_skill_button.h"

#include "core/ui_utility.h"
#include "ui/widgets.h"
#include "yondel/hud/buttons/skill_button_effect.h"
#include "yondel/hud/self_conditions.h"

namespace yondel {
namespace {

constexpr std::uint32_t jump = 3; // a value of YondelBattleSkillData::skillType

/// The client's own picture of such a skill.
const char* PictureOf(const YondelBattleSkillData& skill)
{
    using enum YondelBattleBulletType;
    if (skill.skillType == jump) return "skill_hop";
    if (skill.bulletType == Rush) return "skill_charge";
    if (skill.bulletType == Parabola) return "skill_pumpkin";
    return skill.bulletType == Sniper ? "skill_needle" : "skill_acorn";
}

} // namespace

using Self = UIYondelBattleHUDSkillButton;

Self::UIYondelBattleHUDSkillButton() = default;

void Self::Setup(YondelBattleYondelPartsSlot slot, Row<YondelBattlePartsData> parts, Row<YondelBattleSkillData> skill,
    Callback onClick)
{
    Slot = slot;
    PartsData = parts;
    SkillData = parts ? skill : nullptr;
    onClickSkill = std::move(onClick);
    if (SkillData)
        Show(parts->magazineSize, parts->GetSkillCT(), parts->reloadTime);
    else
        Show(0, 99, 99);
}

void Self::Setup(Row<YondelBattleSkillData> skill, Callback onClick)
{
    SkillData = skill;
    onClickSkill = std::move(onClick);
    IsActionSkill = skill && (skill->skillType == jump || skill->bulletType == YondelBattleBulletType::Rush);
    // An action skill never uses up this magazine of 1, so OnUpdate treats its wait as cool time
    // and not as a reload.
    if (skill)
        Show(1, skill->baseCT, 0.1f);
    else
        Show(0, 99, 99);
}

void Self::Show(std::uint32_t magazine, float coolTime, float reloadTime)
{
    ms = bulletLeft = magazine;
    ct = coolTime;
    rt = reloadTime;
    UIUtility::SetActive(emtpyRoot, !SkillData);
    UIUtility::SetActive(skillIcon, bool(SkillData));
    UIUtility::SetActive(bulletLeftRootObj, SkillData && !IsActionSkill);
    UIUtility::SetActive(skillDisabledSprite, false);
    UIUtility::SetActive(selectedSprite, false);
    skillIcon->SetSpriteName(std::string(OrEmpty(SkillData).iconName));
    // The client's own picture is the fallback when no sprite is found for the icon name in the
    // master data.
    if (SkillData && !skillIcon->GetSprite()) skillIcon->SetSpriteName(PictureOf(*SkillData));
    fillGuageSprite->SetFillAmount(SkillData ? 0 : 1);
    ShowBulletsLeft();
}

void Self::ShowBulletsLeft() { bulletLeftLabel->SetText(std::to_string(bulletLeft)); }

void Self::OnSkillSelected(Self& selected) { UIUtility::SetActive(selectedSprite, &selected == this); }

void Self::OnUsedSkill()
{
    if (IsActionSkill) return Wait(ct);
    if (bulletLeft > 0) --bulletLeft;
    ShowBulletsLeft();
    // With a magazine of 3, the first two shots are followed by the cool time and the third by the
    // reload time.
    Wait(bulletLeft > 0 ? ct : rt);
}

void Self::Wait(float seconds)
{
    // A waitTime of 0 means ready, so even a time of 0 becomes a tiny wait. Without it OnUpdate
    // would return early and an empty magazine would never be refilled.
    waitTime = std::max(seconds, 0.001f);
    UIUtility::SetActive(fillGuageSprite, true);
    fillGuageSprite->SetFillAmount(1);
}

void Self::OnUpdate()
{
    if (waitTime == 0) return;
    const bool isCooling = bulletLeft > 0;
    const float rate = isCooling ? YondelBattleSelfConditions::CTReducRate : YondelBattleSelfConditions::RTReducRate;
    // The fill amount is the part of the wait that remains. With a wait of 2 seconds and a rate of
    // 1, half a second takes away 0.25; a rate of 2 ends the wait after one second.
    fillGuageSprite->SetFillAmount(fillGuageSprite->FillAmount() - object.GetScene().time.delta * rate / waitTime);
    if (fillGuageSprite->FillAmount() > 0) return;
    if (isCooling)
        StopWaiting();
    else
        ResetSkill();
}

void Self::StopWaiting()
{
    waitTime = 0;
    UIUtility::SetActive(fillGuageSprite, false);
}

void Self::ResetSkill()
{
    StopWaiting();
    bulletLeft = ms;
    ShowBulletsLeft();
}

/// Restarts a reload that was interrupted when the button was hidden.
void Self::OnEnable()
{
    // OnDisable has ended the wait, so an empty magazine would otherwise count as ready. The
    // reload starts again at its full length, while an interrupted cool time is simply over.
    if (SkillData && !IsActionSkill && bulletLeft == 0) Wait(rt);
}

void Self::OnClickSkillCell()
{
    if (onClickSkill) onClickSkill(*this);
}

void Self::OnChangeBuff(enum_yondelbattle_condition_effect_type::type type, float rate)
{
    if (SkillData) skillBuffEffect->UpdateEffect(type, rate);
}

void Self::ClearBuffEffect() { skillBuffEffect->ClearAll(); }

void Self::OnHUDEditoStart()
{
    if (skillBuffEffect) skillBuffEffect->OnHUDEditoStart();
}

void Self::OnHUDEditoEnd()
{
    if (skillBuffEffect) skillBuffEffect->OnHUDEditoEnd();
}

} // namespace yondel
