/*
 * Lets the player pick materials for a base accessory, previews the result and sends the
 * enhancement to the server. Each tap on a candidate changes the materials, from which DrawOutcome
 * computes levels, gauge and cost through a fresh model. Submitting checks the gold, asks first if
 * a material is precious, and then starts ExecuteEnhance, which waits for the changed accessory,
 * opens the result window and closes this one.
 */
#include "items/anima_accessories/accessories/ui_accessory_enhance_window.h"

#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/spending/awaited_change.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "protocol/items.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Window = UIAccessoryEnhanceWindow;

void Window::OnTapCandidate(const Accessory& candidate)
{
    // The erase runs first, so tapping a picked material removes it even when the maximum level is
    // reached. With A and B picked, a tap on A leaves B; a tap on C adds it if A and B do not
    // already reach the maximum.
    if (std::erase(materials, candidate) == 0 && !AccessoryEnhanceModel{*baseAccessory, materials}.IsMaxLevel())
        materials.push_back(candidate);
}

void Window::DrawOutcome()
{
    const AccessoryEnhanceModel model{*baseAccessory, materials};
    baseLevelLabel->SetText(std::to_string(baseAccessory->Level()));
    enhancedLevelLabel->SetText(std::to_string(model.EnhancedLevel()));
    SetTextKey(maxLevelLabel, "DIC_CMN_MAX_FORMAT", OrEmpty(baseAccessory->Data()).maxLevel);
    enhancedExpGauge->SetValue(model.EnhancedExpProgressRate());
    materialRows.Fill(materialTable, accessoryMaterialCell, materials,
        [number = 0](UIAccessoryCommonInfo& row, const Accessory& material) mutable {
            row.SetupWithNumber(material, ++number);
        });
    UIUtility::SetActive(emptyMaterial, materials.empty());
    // Gold is left out of the second value because OnSubmitButtonClicked checks it through
    // EnsureGold.
    ShowCost(model.CostGold(), model.IsEnhanceableIgnoreGold());
}

void Window::OnSubmitButtonClicked()
{
    if (materials.empty() || !goldCost.EnsureGold()) return;
    // The materials are copied now, so the request contains what the player was asked about. The
    // test of request.Done() keeps a second enhancement from starting while one is running.
    const std::function<void()> enhance = WhileAlive(WhileOpen(), [this, shown = materials] {
        if (request.Done() && EnsurePayment(shown)) request = StartRoutine(ExecuteEnhance(baseAccessory, shown));
    });
    const auto isPrecious = [](const Accessory& one) { return AccessoryHelper::ShouldRarityWarning(RarityOf(*one)); };
    if (std::ranges::any_of(materials, isPrecious))
        Ask("DIC_ACCESSORIES_ENHANCE_MATERIAL_RARITY_CONFIRM", enhance);
    else
        enhance();
}

Routine Window::ExecuteEnhance(Accessory base, AccessoryInfos shown)
{
    // The change counts as arrived when the inventory holds a different object for this accessory.
    // The old object stays alive in base, so base->Exp below is still the experience before the
    // enhancement.
    const auto change = co_await AwaitedChange::Send<A2C_response_accessory_enhancement>(
        C2A_request_accessory_enhancement{base->Serial, SlotIdsOf(shown)},
        [base] { return AccessoryHelper::Current(*base) != base; });
    if (const Accessory enhanced = Outcome(*base, change))
        WindowManager::CreateAndOpen<&UIAccessoryEnhanceResultWindow::Setup>(*enhanced, base->Exp);
    else if (change.reply)
        Tell("DIC_ACCESSORIES_ENHANCE_REQUEST_ERROR");
    Close();
}

void UIAccessoryEnhanceResultWindow::Setup(const AccessoryInventoryInfo& enhanced, std::uint32_t beforeTotalExp)
{
    const std::uint32_t beforeLevel = AccessoryLevelHelper::GetLevel(beforeTotalExp);
    icon->Show(enhanced.Data(), {.level = enhanced.Level()});
    nameLabel->SetText(std::string(OrEmpty(enhanced.Data()).name));
    // The subtraction is unsigned, and std::min keeps it from wrapping. From 300 to 500 gives 200,
    // while a lower new value gives 0.
    addExpLabel->SetText(std::to_string(enhanced.Exp - std::min(enhanced.Exp, beforeTotalExp)));
    beforeLevelLabel->SetText(std::to_string(beforeLevel));
    afterLevelLabel->SetText(std::to_string(enhanced.Level()));
    expGauge->SetValue(enhanced.IsMaxLevel() ? 1 : AccessoryLevelHelper::GetExpProgressRate(enhanced.Exp));
    std::string lines;
    for (const auto* ability : enhanced.UnlockedAbilities())
        if (ability->UnlockLevel() > beforeLevel)
            lines += (lines.empty() ? "" : "\n") +
                     TextOf("DIC_ACCESSORIES_ENHANCE_UNLOCKED_ABILITY", OrEmpty(ability->Data()).name);
    unlockAbilitiesLabel->SetText(lines);
}

} // namespace yondel
