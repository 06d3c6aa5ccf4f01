/*
 * Runs a composition from the chosen material to the result. Submitting opens the embedded
 * confirmation, whose callback checks the items again and starts a coroutine. That coroutine sends
 * the request, waits for the outcome, shows the new accessory or an error, and closes the window.
 */
#include "items/anima_accessories/accessories/ui_accessory_composition_window.h"

#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/anima_accessories/accessories/ui_accessory_composition_confirm_window.h"
#include "items/inventory/item_inventory_model.h"
#include "items/spending/awaited_change.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIAccessoryCompositionWindow;
using UIUtility::SetActive;

bool Window::Takes(const AccessoryInventoryInfo& material) const
{
    return AccessoryCompositionModel::IsSelectableMaterial(*baseAccessory, material);
}

void Window::DrawOutcome()
{
    const Accessory material = materials.empty() ? nullptr : materials.front();
    SetActive(materialAccessoryInfo, bool(material));
    SetActive(materialEmptySymbol, !material);
    if (material) materialAccessoryInfo->Setup(material);
    SetActive(overLimitWarningSymbol,
        material && AccessoryCompositionModel::ContainsOverLimitCombination(*baseAccessory, *material));
    // The confirmation was set up for one particular material. Once that is swapped or gone, it
    // must not stay open and submit the old one.
    if (!material || material != confirmWindow->Material()) SetActive(confirmWindow, false);
    ShowCost(AccessoryCompositionModel::CostGold(*baseAccessory),
        material && AccessoryHelper::ValidateFacilityFunction(*baseAccessory, false));
}

void Window::OnSubmitButtonClicked()
{
    if (materials.empty() || !goldCost.EnsureGold()) return;
    confirmWindow->Open();
    confirmWindow->Setup(baseAccessory, materials.front(), std::bind_front(&Window::OnSubmitedConfirmWindow, this));
}

// While the confirmation is open, closing only leads back to the choice of material.
void Window::OnClickClose()
{
    if (confirmWindow->IsOpen())
        confirmWindow->Close();
    else
        Close();
}

void Window::OnSubmitedConfirmWindow(const AccessoryComposition& composition)
{
    // Looked up again because the protection item may have been used up while the confirmation was
    // open. Code 0 means none was chosen and skips the check.
    const auto protections = ItemInventoryModel::UseingAccessoryProtectionItems(RarityOf(*baseAccessory));
    const auto isChosen = [&](const auto& item) { return item->ItemCode == composition.useItemCode; };
    if (composition.useItemCode != 0 && std::ranges::none_of(protections, isChosen))
        return Tell("DIC_ITEM_MERGE_SUCCESSIVE_ERROR_MESSAGE_01");
    // A submission is ignored while an earlier request is still running.
    if (request.Done() && EnsurePayment({composition.material}))
        request = StartRoutine(ExecuteCompose(baseAccessory, composition));
}

// Takes its arguments by value: the coroutine outlives the call that started it, so references
// could dangle after the first suspension.
Routine Window::ExecuteCompose(Accessory base, AccessoryComposition composition)
{
    const auto change = co_await AwaitedChange::Send<A2C_response_accessory_composite>(
        C2A_request_accessory_composite{
            base->Serial, composition.material->Serial, composition.useItemCode, composition.keepAbilities},
        [base] { return AccessoryHelper::Current(*base) != base; });
    if (const Accessory composed = Outcome(*base, change))
        WindowManager::CreateAndOpen<&UIAccessoryCompositionResultWindow::Setup>(composed);
    else if (change.reply)
        Tell("DIC_ACCESSORIES_COMPOSITE_REQUEST_ERROR");
    Close();
}

void UIAccessoryCompositionResultWindow::Setup(const Shared<AccessoryInventoryInfo>& accessory)
{
    commonView->Setup(accessory);
}

} // namespace yondel
