#pragma once
#include "characters/growth/growth_presentation.h"
#include "menus/photo/sns_dialogs.h"
#include "ui/layout/cell_list.h"

namespace yondel {

/// Plays the change from the old to the new form. A mutation stops halfway and asks whether the player accepts it.
class UICharacterEvolutionResult : public GrowthPresentation {
public:
    // from this number of limit breaks on, a mutation resets them
    static constexpr std::uint32_t ConfirmLimitBreakCount = 1;
    /// Without `after`, shows a mutation instead of an evolution.
    void Setup(const Character& before, const Character& after, std::function<void()> onFinish);
    /// Raised with the resulting hero after the player has accepted or declined a mutation.
    Event<const CharacterInventoryInfo&> OnMutated;

    void OnClickTwitter() { ShareOn(UISnsConfirmDialog::SnsType::Twitter); }
    void OnClickFacebook() { ShareOn(UISnsConfirmDialog::SnsType::Facebook); }
    void OnClickFellary();

private:
    void PlaceModelRoot(Transform& root, const CharacterInventoryInfo& character) override;
    Routine Play();
    Routine Load(Character character);
    void ShowMaterials();
    /// False if the server rejected the player's decision.
    RoutineOf<bool> Mutate();
    RoutineOf<bool> AwaitDecision();
    /// For a mutation that has no presentation: the server waits for the player's decision all the same.
    Routine OnlyAsk();
    void ShareOn(UISnsConfirmDialog::SnsType type);
    Routine Share(Routine sharing);
    void HideLabel();

    Field<Ref<UITable>> materialTable{"materialTable"};
    Field<Template<UIItemDataIcon>> materialCell{"materialCell"};
    Field<Ref<SceneObject>> uiAreaRoot{"uiAreaRoot"};
    Handlers<&UICharacterEvolutionResult::OnClickTwitter, &UICharacterEvolutionResult::OnClickFacebook,
        &UICharacterEvolutionResult::OnClickFellary>
        handlers;

    Character beforeInfo, afterInfo;
    CellList<UIItemDataIcon> materialCells;
    EffectHandle mutationEffect;
    bool isMutation = false, isSharing = false;
};

} // namespace yondel
