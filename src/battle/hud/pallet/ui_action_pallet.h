#pragma once
#include "battle/battle_object_data.h"
#include "battle/hud/pallet/ui_action_skill_button.h"
#include "battle/hud/pallet/ui_action_target_button.h"
#include "core/yondel_behaviour.h"
#include "ui/forward.h"
#include "ui/layout/active_3d_ui_root.h"
#include "ui/widget/gauge.h"

namespace yondel {

/// The controls for one hero: face, HP and skills.
class UIActionSkillPallet final : public YondelBehaviour {
public:
    void Initialize(BattleObjectData& data);
    BattleObjectData* TargetObject() const { return hero.Get(); }
    const std::vector<Ref<UIActionSkillButton>>& SkillButtons() const { return skillButtons; }

private:
    void OnUpdate() override;
    void UpdateSkillButton();
    void UpdateSkillUnavailable();
    void OnChangeSummonCharacterCount(int count);
    void OnPreparationSkillAction(std::uint32_t objectId);

    Field<Ref<UIIcon>> characterIcon{"characterIcon"};
    Field<Ref<UIActionTargetButton>> targetCharaButton{"targetCharaButton"};
    Field<Ref<GaugeBase>> gaugeProgress{"gaugeProgress"};
    Field<Ref<UILabel>> aliveSummonCharacterCountLabel{"aliveSummonCharacterCountLabel"}, nameLabel{"nameLabel"};
    Field<std::vector<Ref<UIActionSkillButton>>> skillButtons{"skillButtons"};
    Ref<BattleObjectData> hero;
    bool isTired = false;
    std::uint32_t summonCharacterUpperLimit = 0;
};

/// The bar at the bottom of the screen with which the player controls the heroes.
class UIActionPallet final : public YondelBehaviour {
public:
    enum class BattleUiDisableType : std::uint32_t { None, Escape, EscapeAndAutoSkill, EscapeAndAutoButtons };

    void SetupActionPallet(const Active3DUIRoot::BattleCharacters& data);
    void DisableActionPallet(BattleUiDisableType type, std::uint32_t battleCode);
    /// In the battles that introduce the button for automatic skills or for escaping, shows that button with an effect.
    void CheckButtonEffect();
    /// Sorted by the heroes' object ids.
    const std::vector<Ref<UIActionSkillPallet>>& SkillPallets() const { return skillPallets; }

private:
    void OnCreate() override;
    bool Introduces(const std::vector<int>& battleCodes) const;
    void Introduce(Ref<SceneObject> button);

    Field<Template<UIActionSkillPallet>> skillPalletPrefab{"skillPalletPrefab"};
    Field<Ref<UITable>> skillPalletRoot{"skillPalletRoot"};
    Field<Ref<SceneObject>> autoCameraRoot{"autoCameraRoot"}, autoSkillRoot{"autoSkillRoot"}, escapeRoot{"escapeRoot"};
    std::vector<Ref<UIActionSkillPallet>> skillPallets;
    std::uint32_t checkBattleCode = 0;
};

} // namespace yondel
