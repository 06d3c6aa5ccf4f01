/*
 * Fills the two result dialogs with the products of a synthesis and plays the effect for the
 * outcome. In the item dialog, Setup collects the cells of great successes, and
 * ShowGreatSuccessEffectList puts looping effects on them. These are removed while the detail
 * window is open and made anew once it closes. The equipment dialog has only the outcome effect.
 */
#include "items/smithing/synthesis/result_dialogs.h"

#include "field/effects/effect_controller.h"
#include "field/effects/effect_id.h"
#include "field/effects/effect_root_controller.h"
#include "items/icons/ui_simple_get_item_window.h"
#include "items/smithing/synthesis/synthesis_dialogs.h"
#include "story/quests/ui_quest_reward_detail_window.h"
#include "ui/widgets.h"
#include "ui/window/once_closed.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Dialog = UIItemSynthesisResultDialog;

void Dialog::Setup(const std::vector<Product>& products, bool isGreatSuccess, std::function<void()> onAgain)
{
    // The references belong to the previous products and must go before the cells are filled
    // again.
    greatCells.clear();
    resultCellList.Fill(resultGrid, cellPrefab, products, [this](UISimpleGetItemCell& cell, const Product& product) {
        cell.onClickCell = [this](UISimpleGetItemCell& tapped) { OnClickCell(tapped); };
        cell.Setup(product.item.itemcode, product.item.count);
        if (product.isGreat) greatCells.emplace_back(&cell);
    });
    ShowGreatSuccessEffectList(true);
    SetTextKey(resultLabel, "DIC_ITEM_MERGE_RESULT_DIALOG_SUCCESS_MESSAGE");
    resultEffect.Play(isGreatSuccess ? ResultEffect::Outcome::GreatSuccess : ResultEffect::Outcome::Success);
    // An empty function is allowed: the button is then hidden, and SafeInvoke covers the call.
    onClickSuccessiveAction = std::move(onAgain);
    UIUtility::SetActive(successiveButton, bool(onClickSuccessiveAction));
}

void Dialog::OnDisappear()
{
    resultEffect.Clear();
    // The effects loop, so they don't end by themselves and are removed before the cells they sit
    // on.
    ShowGreatSuccessEffectList(false);
    resultCellList.Clear();
}

void Dialog::OnClickSuccessiveSynthesisButton()
{
    Close();
    SafeInvoke(onClickSuccessiveAction);
}

void Dialog::OnClickCell(const UISimpleGetItemCell& cell)
{
    // Both callbacks are bound to this opening of the dialog, so a detail window that outlasts it
    // doesn't bring the effects back.
    WindowManager::CreateAndOpen<UIQuestRewardDetailWindow>(WhileAlive(
        WhileOpen(), [this, item = cell.ItemData, count = cell.ItemCount](UIQuestRewardDetailWindow& window) {
            window.Setup(item, count, false);
            ShowGreatSuccessEffectList(false); // otherwise the effects would be drawn in front of the detail window
            OnceClosed(window, WhileAlive(WhileOpen(), [this] { ShowGreatSuccessEffectList(true); }));
        }));
}

void Dialog::ShowGreatSuccessEffectList(bool show)
{
    // Clearing first means that a repeated call with true replaces the effects instead of doubling
    // them.
    greatSuccessEffectList.clear();
    if (!show) return;
    for (const Ref<UISimpleGetItemCell>& cell : greatCells)
        EffectRootController::CreateOneShotUIEffect({.id = EffectID::EventBonusPickupEffect, .loop = true},
            greatSuccessEffectList.emplace_back().Expect([cell](EffectController& effect) {
                // The effect is handed over through a callback, and by then the cell may be gone,
                // so the reference is tested before its transform is used.
                if (cell) EffectRootController::PlaceInInterface(effect, &cell->transform);
            }));
}

void UIEquipmentSynthesisResultDialog::Setup(bool isSuccess, const std::vector<IYondelItemData>& products)
{
    SetTextKey(resultDescriptionLabel,
        isSuccess ? "DIC_EQUIPMENT_SYNTHESIS_RESULT_WINDOW_SUCCESS" : "DIC_EQUIPMENT_SYNTHESIS_RESULT_WINDOW_FAILED");
    cells.Fill(table, resultCellPrefab, products, &UICommonSynthesisResultCell::Setup);
    // Equipment knows success and failure but no great success, and the products are listed in
    // both cases.
    resultEffect.Play(isSuccess ? ResultEffect::Outcome::Success : ResultEffect::Outcome::Failure);
}

void UIEquipmentSynthesisResultDialog::OnUpdate()
{
    // The effect would be drawn in front of the detail window.
    if (WindowManager::IsActiveWindow(WindowIndex::EquipmentLibraryDetailWindow)) resultEffect.Clear();
}

} // namespace yondel
