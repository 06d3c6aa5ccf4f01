#pragma once
#include "core/common.h"
#include "core/game_time.h"
#include "masterdata/records.h"

#include <optional>

namespace yondel {

class BattleObjectData;

/// One skill slot of a fighter. The server tells when the skill can be used again; the slot counts down to that time.
class BattleSkillParam {
public:
    enum class SkillSlotState { NonActive, ActiveNormal };

    struct BattleSkillData {
        Row<SkillData> skillData; // none if the master data doesn't know the code
        std::uint64_t Id = 0;
        float CoolTime = 0, CoolTimeMax = 0; // seconds
        Ref<BattleObjectData> ownerData;

        bool IsCooldown() const { return CoolTime > 0; }
        bool IsAlive() const;
        bool IsUsable() const { return !IsCooldown() && IsAlive(); }
        float CoolTimeRate() const { return CoolTimeMax > 0 ? CoolTime / CoolTimeMax : 0; }
        void RecoveryCoolTime(float rate);
        /// Returns the seconds that didn't fit into the full cool time.
        float ExtendCoolTimeWithDirectSec(float extendSec);
    };

    std::optional<BattleSkillData> NormalSkill;
    /// The slot's original skill while a metamorphosis has replaced it.
    std::optional<BattleSkillData> DefaultSkill;

    void UpdateSkillData(BattleObjectData& ownerData, std::uint64_t id);
    void UpdateSkillDataByMetamorphose(BattleObjectData& ownerData, std::uint64_t id);
    void ReturnToDefaultSkill();

    std::uint64_t NormalId() const { return NormalSkill ? NormalSkill->Id : 0; }
    float NormalCoolTime() const { return NormalSkill ? NormalSkill->CoolTime : 0; }
    bool ExistSkill() const { return NormalSkill.has_value(); }
    bool ExistDefaultSkill() const { return DefaultSkill.has_value(); }
    Row<SkillData> GetSkillData() const { return NormalSkill ? NormalSkill->skillData : nullptr; }
    bool ContainSkill(std::uint64_t code) const { return GetSkillData() && GetSkillData()->code == code; }
    bool IsSameSkill(const BattleSkillParam* param) const;
    bool IsUsable() const { return NormalSkill && NormalSkill->IsUsable(); }
    SkillSlotState NowState() const { return IsUsable() ? SkillSlotState::ActiveNormal : SkillSlotState::NonActive; }

    // `svCoolTime` is the server's time at which the skill can be used again (0: at once), `svCoolTimeMax` the full
    // cool time in milliseconds.
    void SetCoolTime(std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax = {});
    void SetDefaultSkillCoolTime(std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax = {});
    /// Without the server's times, the full cool time starts.
    void OnUseSkill(std::optional<std::uint64_t> svCoolTime = {}, std::optional<std::uint64_t> svCoolTimeMax = {});
    void ChargeCoolTime();
    void OnResetSkill();
    /// Call in each frame with the seconds of battle time that have passed.
    void UpdateCoolTime(float seconds);
    void RecoveryCoolTime(float rate);
    void ExtendCoolTimeWithDirectSec(float extendSec);
    /// Call when the app resumes, since no frames have run meanwhile.
    void OnApplicationPauseRelease();

private:
    void SetCoolTime(BattleSkillData& target, std::uint64_t svCoolTime, std::optional<std::uint64_t> svCoolTimeMax);
    float SecondsLeft() const;

    GameTime workRecvTime; // the server's time at which the skill can be used again
};

} // namespace yondel
