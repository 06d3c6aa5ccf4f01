/*
 * Keeps a currency label in step with the inventory. Inventory changes count towards the new
 * amount through CountTo, while appearing, a new token or a facility change jump straight to it.
 * DisplayUpdate stops the running count before it starts another or writes the label, so two
 * counts never compete. nowValue is the base of the next count and changes only once an amount is
 * reached, not on each frame.
 */
#include "items/spending/ui_stack_item_count.h"

#include "core/ui_utility.h"
#include "field/effects/effect_controller.h"
#include "field/effects/effect_root_controller.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/enums.h"
#include "shop/ui_purchase_window.h"
#include "ui/widgets.h"
#include "yondel/facilities/yondel_facility_install_model.h"

#include "engine/numbers.h"
#include "engine/sound/hearing.h"

#include <algorithm>

namespace yondel {

void UIStackItemCount::OnAppear()
{
    Hear(ItemInventoryModel::Get().OnUpdateStackItemInventoryInfo, [this] { DisplayUpdate(true); });
    // Warehouses change the limits.
    Hear(YondelFacilityInstallModel::Get().OnUpdateFacilityInstall, [this] { DisplayUpdate(false); });
    DisplayUpdate(false);
}

void UIStackItemCount::OnDisappear() { effect.Release(); }

void UIStackItemCount::SetStackItemToken(DataUtility::ItemKind token)
{
    stackItemToken = token;
    DisplayUpdate(false);
}

void UIStackItemCount::DisplayUpdate(bool animate)
{
    // ShowValue uses the label unchecked, so it must not be reached without one.
    if (!stackItemCountLabel) return;
    UIUtility::SetActive(goldPlusButton, stackItemToken == enum_item_code_token::gold);
    if (stackItemSprite && stackItemToken == enum_item_code_token::gold) stackItemSprite->SetSpriteName("gold");
    if (stackItemSprite && stackItemToken == enum_item_code_token::crystal) stackItemSprite->SetSpriteName("crystal");
    const std::uint32_t target =
        ItemInventoryModel::Get().GetPossessionCount(DataUtility::TokenToCode(StackItemToken()));
    counting.Stop();
    // A stopped count leaves nowValue at its starting amount. If a count from 100 to 200 is cut
    // short and the target becomes 220, the next one starts at 100 and shows +120.
    if (animate && target != nowValue && object.Active())
        counting = StartRoutine(CountTo(target));
    else
        ShowValue(nowValue = target);
}

Routine UIStackItemCount::CountTo(std::uint32_t target)
{
    // Widened to signed 64 bits so that a drop from 250 to 100 gives -150 and doesn't wrap.
    const std::int64_t change = std::int64_t{target} - nowValue;
    ShowChange(change);
    for (std::uint32_t shown = nowValue; shown != target;) {
        // Spreads the change over totalSec: 300 with a delta of 0.02 and a totalSec of 1 moves 6
        // per frame. The minimum of 1 keeps the loop going, since a smaller rise would be
        // truncated back to the same number.
        const double step =
            std::max(1.0, static_cast<double>(std::abs(change)) * object.GetScene().time.delta / totalSec);
        // Stops at the target, which the loop condition must meet exactly. From 4 down to 0, a
        // step of 6 gives 0 and not -2.
        const double next =
            change < 0 ? std::max<double>(shown - step, target) : std::min<double>(shown + step, target);
        ShowValue(shown = TruncateTo<std::uint32_t>(next));
        co_await NextFrame();
    }
    nowValue = target;
}

void UIStackItemCount::ShowChange(std::int64_t change)
{
    // A negative number already brings its own sign.
    UIUtility::SetLabelText(addValue, (change > 0 ? "+" : "") + std::to_string(change));
    if (!addValueTween) return;
    addValueTween->ResetToBeginning();
    addValueTween->PlayForward();
}

void UIStackItemCount::ShowValue(std::uint32_t value)
{
    const auto limit = Limit();
    stackItemCountLabel->SetText(std::to_string(value));
    stackItemCountLabel->SetColor(limit && value >= *limit ? maxColor : normalColor);
    // A limit of 0 shows a full bar and avoids dividing by zero. Without a limit the bar is left
    // alone.
    if (limit)
        UIUtility::SetProgressBarValue(
            progressBar, *limit == 0 ? 1 : static_cast<float>(value) / static_cast<float>(*limit));
}

std::optional<std::uint32_t> UIStackItemCount::Limit() const
{
    if (stackItemToken == enum_item_code_token::gold) return ItemInventoryModel::GoldLimit();
    if (stackItemToken == enum_item_code_token::crystal) return ItemInventoryModel::CrystalLimit();
    return {};
}

void UIStackItemCount::PlayEffectToSprite(int effectId)
{
    if (!stackItemSprite || !ActiveAndEnabled()) return;
    const auto place = [this](EffectController& made) {
        EffectRootController::PlaceInInterface(made, &stackItemSprite->transform);
    };
    EffectRootController::CreateOneShotUIEffect({.id = effectId}, effect.Expect(place));
}

void UIStackItemCount::OnClickGoldPlus()
{
    UIPurchaseWindow::OpenPurchaseWindow(PurchaseLineupType::Gold, true, {}, false);
}

} // namespace yondel
