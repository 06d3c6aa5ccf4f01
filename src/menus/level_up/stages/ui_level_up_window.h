#pragma once
#include "characters/character_parameter_info.h"
#include "field/effects/effect_handle.h"
#include "menus/level_up/stages/result_stage.h"
#include "protocol/structs.h"
#include "ui/widget/gauge.h"

#include "engine/ui/ui_label.h"

namespace yondel {

class PlayerBattleData;

/// Over a character after a battle: the experience fills up level by level, and the gained stats pop up.
class UILevelUpCharacterGauge final : public GaugeBase {
public:
    /// The levels of one character, from the one before the battle to the one after it.
    using Levels = std::vector<CharacterParameterInfo>;
    void Init(const result_character_param_struct& result, const PlayerBattleData& player, const Levels& levelParams);

private:
    void StandOver(const PlayerBattleData& player);
    Routine Fill(result_character_param_struct result, Levels levels);
    Routine PopUpGains(CharacterParameterInfo before, CharacterParameterInfo after);
    Routine PopUp(Ref<UILabel> label, float y);

    Field<Ref<UILabel>> nameLabel{"nameLabel"}, beforeLevelLabel{"beforeLevelLabel"},
        afterLevelLabel{"afterLevelLabel"};
    Field<Ref<SceneObject>> arrow{"arrow"}, noStaminaObject{"noStaminaObject"};
    Field<std::vector<Ref<UILabel>>> gainLabels{"gainLabels"}; // HP, attack, defence, magic attack, magic defence
    Field<float> paramEraseWaitTime{"paramEraseWaitTime", 1.5f};
    Field<float> paramStartPosY{"paramStartPosY", -230}, paramIntervalY{"paramIntervalY", 35};
    Field<float> uiOffsetX{"uiOffsetX", 0}, uiOffsetY{"uiOffsetY", 70}, clampOffsetY{"clampOffsetY", 10};
};

/// Shows the experience that each member of the party has gained.
class UILevelUpWindow final : public ResultStage {
public:
    UILevelUpWindow() : ResultStage(0.5f) {}
    /// The page doesn't begin if none of these characters is in the battle.
    void Init(const std::vector<result_character_param_struct>& resultCharacters);
    static UILevelUpCharacterGauge::Levels GetLevelParams(
        Row<CharacterData> data, std::uint32_t oldexp, std::uint32_t newexp);

private:
    void OnConfirmed() override { effectObjList.clear(); }
    void OnDisable() override { effectObjList.clear(); }
    void PutSideBySide();
    void PlayEffects(const PlayerBattleData& player, std::uint32_t newLevel);

    Field<std::vector<Ref<UILevelUpCharacterGauge>>> levelUpGaugeList{"levelUpGaugeList"};
    Field<Ref<SceneObject>> noStaminaObject{"noStaminaObject"};
    Field<float> levelEffectY{"levelEffectY", 0.8f}, gaugeWidth{"gaugeWidth", 290};
    std::vector<EffectHandle> effectObjList;
};

} // namespace yondel
