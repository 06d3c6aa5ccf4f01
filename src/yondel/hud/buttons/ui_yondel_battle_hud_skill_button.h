#pragma once
#include "core/yondel_behaviour.h"
#include "masterdata/records.h"
#include "protocol/enums.h"
#include "ui/forward.h"

namespace yondel {

class UIYondelBattleSkillButtonEffect;

/// A weapon of the player's yondel, or its jump or rush. It counts the shots and makes the player wait between them and
/// for a new magazine; it does not fire.
class UIYondelBattleHUDSkillButton final : public YondelBehaviour {
public:
    using Callback = std::function<void(UIYondelBattleHUDSkillButton&)>;
    UIYondelBattleHUDSkillButton(); // where the classes of its widgets are known

    /// A slot without a part or a skill stays empty.
    void Setup(YondelBattleYondelPartsSlot slot, Row<YondelBattlePartsData> parts, Row<YondelBattleSkillData> skill,
        Callback onClick);
    /// The action skill, or none.
    void Setup(Row<YondelBattleSkillData> skill, Callback onClick);

    YondelBattleYondelPartsSlot Slot{};
    Row<YondelBattlePartsData> PartsData; // of weapons
    Row<YondelBattleSkillData> SkillData; // none: an empty slot
    bool IsBroken = false;
    bool IsActionSkill = false;

    bool IsSelectableSkill() const { return SkillData && !IsBroken; }
    bool IsSkillCanFire() const { return IsSelectableSkill() && waitTime == 0; }
    /// The weapon that fires now has changed.
    void OnSkillSelected(UIYondelBattleHUDSkillButton& selected);
    /// One shot.
    void OnUsedSkill();
    /// Ready, with a full magazine.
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
    std::uint32_t bulletLeft = 0, ms = 0; // of a magazine
    float ct = 0, rt = 0;                 // seconds after a shot, and after the last one of a magazine
    float waitTime = 0;                   // of the wait that goes on; 0: ready
};

} // namespace yondel
