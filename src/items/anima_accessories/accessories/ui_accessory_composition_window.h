/*
 * Declares the window that composes an accessory with one material, and the windows that present a
 * result. The composition window supplies the rules and the drawing for its base class and hands
 * the final choice to an embedded confirmation window, which reports back through a callback.
 */
#pragma once
#include "items/anima_accessories/accessories/accessory_picker_windows.h"
#include "items/spending/result_effect.h"

namespace yondel {

struct AccessoryComposition;
class UIAccessoryCompositionConfirmWindow;

/// Gives an accessory new abilities, chosen from its own and those of a second accessory, which is used up.
class UIAccessoryCompositionWindow : public AccessoryMaterialWindow {
public:
    static void Create(const Accessory& base, OnSetUp onSetUp)
    {
        AccessoryMaterialWindow::Create(WindowIndex::AccessoryCompositionWindow, base, std::move(onSetUp));
    }
    void OnSubmitButtonClicked() override;
    void OnClickClose() override;

private:
    bool Takes(const AccessoryInventoryInfo& material) const override;
    // Replaces the list instead of adding to it, so there is at most one material and a new tap
    // swaps it.
    void OnTapCandidate(const Accessory& candidate) override { materials = {candidate}; }
    void DrawOutcome() override;
    void OnSubmitedConfirmWindow(const AccessoryComposition& composition);
    Routine ExecuteCompose(Accessory base, AccessoryComposition composition);

    // Exactly one of this panel and materialEmptySymbol is shown, depending on whether a material
    // is chosen.
    Field<Ref<UIAccessoryCommonInfo>> materialAccessoryInfo{"materialAccessoryInfo"};
    Field<Ref<SceneObject>> materialEmptySymbol{"materialEmptySymbol"},
        overLimitWarningSymbol{"overLimitWarningSymbol"};
    Field<Ref<UIAccessoryCompositionConfirmWindow>> confirmWindow{"confirmWindow"};
};

class UIAccessoryCompositionResultWindow : public FieldWindow {
public:
    void Setup(const Shared<AccessoryInventoryInfo>& accessory);

private:
    Field<Ref<UIAccessoryCommonInfo>> commonView{"commonView"};
};

// Reuses the layout logic of the composition result and adds a success effect, which is cleared
// when the dialog disappears.
class UIAccessorySynthesisResultDialog : public UIAccessoryCompositionResultWindow {
    void OnAppear() override { resultEffect.Play(ResultEffect::Outcome::Success); }
    void OnDisappear() override { resultEffect.Clear(); }

    ResultEffect resultEffect;
};

} // namespace yondel
