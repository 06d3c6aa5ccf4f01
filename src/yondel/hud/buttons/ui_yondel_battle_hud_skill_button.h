#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "ui/forward.h"

namespace yondel {

class UIYondelBattleSkillButtonEffect;

/// The button of a weapon, or of the yondel's jump or rush. It counts the shots and makes the player wait between shots
/// and during a reload; it doesn't fire itself.
class UIYondelBattleHUDSkillButton final : public YondelBehaviour {
public:
    using Callback = std::function<void(UIYondelBattleHUDSkillButton&)>;
    UIYondelBattleHUDSkillButton(); // defined where the classes of its widgets are complete

    /// Without a part or a skill, the slot is shown as empty.
    void Setup(YondelBattleYondelPartsSlot slot, Row<YondelBattlePartsData> parts, Row<YondelBattleSkillData> skill,
        Callback onClick);
    /// For the action skill; null if there is none.
    void Setup(Row<YondelBattleSkillData> skill, Callback onClick);

    YondelBattleYondelPartsSlot Slot{};
    Row<YondelBattlePartsData> PartsData; // only for weapons
    Row<YondelBattleSkillData> SkillData; // none for an empty slot
    bool IsBroken = false;
    bool IsActionSkill = false;

    bool IsSelectableSkill() const { return SkillData && !IsBroken; }
    bool IsSkillCanFire() const { return IsSelectableSkill() && waitTime == 0; }
    /// Marks the button if it is the one that the player has selected.
    void OnSkillSelected(UIYondelBattleHUDSkillButton& selected);
    /// Counts one shot and starts the wait for the next one.
    void OnUsedSkill();
    /// Makes the skill ready, with a full magazine.
    void ResetSkill();
    void OnClickSkillCell();

    void OnChangeBuff(enum_yondelbattle_condition_effect_type::type type, float rate);
    void ClearBuffEffect();
    void OnHUDEditoStart();
    void OnHUDEditoEnd();

    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override { StopWaiting(); }

private:
    void Show(std::uint32_t magazine, float coolTime, float reloadTime);
    void Wait(float seconds);
    void StopWaiting();
    void ShowBulletsLeft();

    using Self = UIYondelBattleHUDSkillButton;
    Field<Ref<UISprite>> skillIcon{"skillIcon"}, fillGuageSprite{"fillGuageSprite"},
        skillDisabledSprite{"skillDisabledSprite"};
    Field<Ref<SceneObject>> bulletLeftRootObj{"bulletLeftRootObj"}, selectedSprite{"selectedSprite"},
        emtpyRoot{"emtpyRoot"};
    Field<Ref<UILabel>> bulletLeftLabel{"bulletLeftLabel"};
    Field<Ref<UIYondelBattleSkillButtonEffect>> skillBuffEffect{"skillBuffEffect"};
    Handlers<&Self::OnClickSkillCell, &Self::OnHUDEditoStart, &Self::OnHUDEditoEnd> handlers;

    Callback onClickSkill;
    std::uint32_t bulletLeft = 0, ms = 0; // shots left, magazine size
    float ct = 0, rt = 0;                 // cool time after a shot and reload time, in seconds
    float waitTime = 0;                   // length of the current wait; 0: ready
};

} // namespace yondel
