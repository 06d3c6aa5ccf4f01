/*
 * Keeps a skill slot's cool time running between the server's messages. A server time is stored in
 * `workRecvTime` and converted to the seconds that are left; UpdateCoolTime then lowers these by
 * the frame's time, and OnApplicationPauseRelease works them out again from the stored time. A
 * metamorphosis moves the current skill to DefaultSkill, and ReturnToDefaultSkill moves it back.
 * Both skills share the one `workRecvTime`.
 */
#include "battle/skills/battle_skill_param.h"

#include "battle/battle_object_data.h"
#include "masterdata/helpers/skill_table_helper.h"

namespace yondel {

bool BattleSkillParam::BattleSkillData::IsAlive() const { return ownerData && ownerData->NowHp() > 0; }

void BattleSkillParam::BattleSkillData::RecoveryCoolTime(float rate)
{
    // `rate` is a share of the full cool time, not of the rest: with 4 of 10 seconds left, 0.25
    // leaves 1.5.
    CoolTime = std::max(0.0f, CoolTime - CoolTimeMax * rate);
}

float BattleSkillParam::BattleSkillData::ExtendCoolTimeWithDirectSec(float extendSec)
{
    const float sum = CoolTime + extendSec;
    // With 8 of 10 seconds left, 5 more fill it up to 10 and return 3.
    CoolTime = std::min(sum, CoolTimeMax);
    return sum - CoolTime;
}

void BattleSkillParam::UpdateSkillData(BattleObjectData& ownerData, std::uint64_t id)
{
    const auto row = SkillTableHelper::GetSkillData(id);
    NormalSkill = {row, id, 0, OrEmpty(row).coolTime, &ownerData};
    workRecvTime = {};
}

void BattleSkillParam::UpdateSkillDataByMetamorphose(BattleObjectData& ownerData, std::uint64_t id)
{
    // The skill has to be saved first, since UpdateSkillData overwrites NormalSkill.
    if (NormalSkill) {
        DefaultSkill = NormalSkill;
        DefaultSkill->CoolTimeMax = 0;
    }
    UpdateSkillData(ownerData, id);
}

void BattleSkillParam::ReturnToDefaultSkill()
{
    if (!DefaultSkill) return;
    // This also empties DefaultSkill, so a second call changes nothing.
    NormalSkill = std::exchange(DefaultSkill, std::nullopt);
    NormalSkill->CoolTimeMax = OrEmpty(NormalSkill->skillData).coolTime;
    workRecvTime = {};
}

bool BattleSkillParam::IsSameSkill(const BattleSkillParam* param) const
{
    return param && param->GetSkillData() && ContainSkill(param->GetSkillData()->code);
}

float BattleSkillParam::SecondsLeft() const
{
    // Negative once the time has passed, which IsCooldown treats as ready.
    return static_cast<float>((workRecvTime - GameTime::BattleNow()).TotalSeconds());
}

void BattleSkillParam::SetCoolTime(
    BattleSkillData& target, std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax)
{
    if (svCoolTime != 0) workRecvTime = GameTime(svCoolTime);
    target.CoolTime = svCoolTime != 0 ? SecondsLeft() : 0;
    target.CoolTimeMax = svCoolTimeMax ? static_cast<float>(*svCoolTimeMax) / 1000 : OrEmpty(GetSkillData()).coolTime;
}

void BattleSkillParam::SetCoolTime(std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax)
{
    if (NormalSkill) SetCoolTime(*NormalSkill, svCoolTime, svCoolTimeMax);
}

void BattleSkillParam::SetDefaultSkillCoolTime(std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax)
{
    if (DefaultSkill) SetCoolTime(*DefaultSkill, svCoolTime, svCoolTimeMax);
}

void BattleSkillParam::OnUseSkill(std::optional<std::uint64_t> svCoolTime, std::optional<std::uint64_t> svCoolTimeMax)
{
    // A given 0 makes the skill ready at once; only a missing time starts the full cool time.
    if (svCoolTime)
        SetCoolTime(*svCoolTime, svCoolTimeMax);
    else
        ChargeCoolTime();
}

void BattleSkillParam::ChargeCoolTime()
{
    if (NormalSkill) NormalSkill->CoolTime = NormalSkill->CoolTimeMax;
}

void BattleSkillParam::OnResetSkill()
{
    if (NormalSkill) NormalSkill->CoolTime = 0;
}

void BattleSkillParam::UpdateCoolTime(float seconds)
{
    if (!NormalSkill || !NormalSkill->IsCooldown()) return;
    // The upper limit applies when the server's rest exceeds the full cool time: 12 seconds of 10
    // drop to 10 at the next call.
    NormalSkill->CoolTime = std::max(0.0f, std::min(NormalSkill->CoolTime - seconds, NormalSkill->CoolTimeMax));
}

void BattleSkillParam::RecoveryCoolTime(float rate)
{
    for (auto* skill : {&NormalSkill, &DefaultSkill})
        if (*skill && (*skill)->IsCooldown()) (*skill)->RecoveryCoolTime(rate);
}

void BattleSkillParam::ExtendCoolTimeWithDirectSec(float extendSec)
{
    for (auto* skill : {&NormalSkill, &DefaultSkill})
        if (*skill) (*skill)->ExtendCoolTimeWithDirectSec(extendSec);
}

void BattleSkillParam::OnApplicationPauseRelease()
{
    if (NormalSkill) NormalSkill->CoolTime = std::max(0.0f, SecondsLeft());
}

} // namespace yondel
