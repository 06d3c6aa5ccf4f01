/*
 * Offers the evolution of the selected hero and tracks the presentation that follows it. SetUp
 * stores the hero, its next form's skill and whether the needs other than gold are met; the
 * queries and click handlers rely on that state, so it has to run first. Once an evolution has
 * succeeded, evolutionResult links the panel to the running presentation.
 */
#pragma once
#include "characters/growth/growth_panel.h"

namespace yondel {

class UICharacterEvolutionResult;

/// Turns a hero into its next form, for gold and materials.
class UICharacterEvolution : public GrowthPanel {
public:
    void SetUp(const Character& character) override;
    void OnClickEvolve();
    void OnClickPassiveSkillDetailButton();
    /// Raised when the player has confirmed the evolution.
    Event<> OnClickOk;

    UIButton* EvolutionConfirmButton() const { return confirmButton.Get(); }
    bool isEvoluable() const { return hasAllButGold && !goldCost.IsShort(); }
    /// True while the presentation runs.
    bool IsEvolving() const { return bool(evolutionResult); }
    // isMutationEvolve keeps its value after the presentation has ended, so it counts only
    // together with IsEvolving.
    bool IsMutationEvolve() const { return IsEvolving() && isMutationEvolve; }
    void OnDestroy() override;

private:
    std::string_view CaptionKey() const override { return "DIC_CHARACTER_MENU_BUTTON_EVOLUTION"; }
    void ShowNextForm(const CharacterData& next);
    void ShowCost(std::uint32_t costCode, bool hasLevel);
    // Takes its arguments by value, because the routine can run on after the confirmation callback
    // and its `offer` reference are gone.
    Routine SendEvolve(Character hero, Offer offer);
    void ShowResult(UICharacterEvolutionResult& result, const Character& before, const Character& after);

    Field<Ref<UIItemDataIcon>> currentIcon{"currentIcon"}, nextIcon{"nextIcon"};
    Field<Ref<UILabel>> currentLevelLabel{"currentLevelLabel"}, currentMaxLevelLabel{"currentMaxLevelLabel"},
        nextLevelLabel{"nextLevelLabel"}, nextMaxLevelLabel{"nextMaxLevelLabel"}, noNextFormLabel{"noNextFormLabel"},
        unevolableLabel{"unevolableLabel"}, newSkillNameLabel{"newSkillNameLabel"};
    Field<std::vector<Ref<SceneObject>>> levelLabels{"levelLabels"};
    Field<Ref<SceneObject>> materialsArea{"materialsArea"}, nextIconArea{"nextIconArea"}, newSkillArea{"newSkillArea"};
    Field<Ref<UIIcon>> newSkillIcon{"newSkillIcon"};
    Handlers<&UICharacterEvolution::OnClickEvolve, &UICharacterEvolution::OnClickPassiveSkillDetailButton> handlers;

    Row<PassiveSkillData> passiveSkillData; // the new skill of the next form
    Ref<UICharacterEvolutionResult> evolutionResult;
    // hasAllButGold is also false if there is no next form or the hero's level is too low.
    bool hasAllButGold = false, isMutationEvolve = false;
};

} // namespace yondel
