/*
 * Shows whether a parts synthesis succeeded, lists its products and plays a matching effect. Setup
 * fills the dialog and starts the effect, and resultEffect keeps hold of it. OnUpdate releases it
 * once the part description window is active, and it doesn't come back when that window closes.
 */
#include "yondel/parts/synthesis/ui_yondel_parts_synthesis_result_dialog.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Dialog = UIYondelPartsSynthesisResultDialog;

Dialog::UIYondelPartsSynthesisResultDialog() = default;

void Dialog::Setup(bool isSuccess, const std::vector<IYondelItemData>& products)
{
    SetTextKey(resultDescriptionLabel,
        isSuccess ? "DIC_PARTS_SYNTHESIS_RESULT_WINDOW_SUCCESS" : "DIC_PARTS_SYNTHESIS_RESULT_WINDOW_FAILED");
    cells.Fill(table, cellTemplate, products, &UICommonSynthesisResultCell::Setup);
    // The effect is attached to this dialog in the callback, because only there is an
    // EffectController to place.
    EffectRootController::CreateOneShotUIEffect(
        {.id = isSuccess ? EffectID::ItemSynthesisSuccessEffect : EffectID::ItemSynthesisFailedEffect},
        resultEffect.Expect(
            [this](EffectController& effect) { EffectRootController::PlaceInInterface(effect, &transform); }));
}

void Dialog::OnUpdate()
{
    // The effect would cover the window that describes the part.
    if (resultEffect && WindowManager::IsActiveWindow(WindowIndex::YondelPartsExteriorInfo)) resultEffect.Release();
}

} // namespace yondel
