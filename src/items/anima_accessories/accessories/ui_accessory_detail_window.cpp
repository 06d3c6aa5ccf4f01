/*
 * Shows one accessory's details and turns taps on its buttons into actions. Setup stores the
 * accessory and three callbacks, fills the labels and ability cells, then calls ShowButtons, which
 * derives the button states from accessoryInfo. Selling opens a window of its own, a favourite
 * change waits for the server in a coroutine and then redraws the buttons, and the other taps run
 * the stored callbacks. The dialog wraps the same view without these callbacks and closes once an
 * accessory that is not worn has left the inventory.
 */
#include "items/anima_accessories/accessories/ui_accessory_detail_window.h"

#include "boot/common_dialog_template.h"
#include "items/anima_accessories/accessories/accessory_rules.h"
#include "items/anima_accessories/accessories/accessory_synthesis_model.h"
#include "items/anima_accessories/accessories/accessory_views.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "items/inventory_windows/details/ui_inventory_item_info.h"
#include "masterdata/helpers/equipment_table_helper.h"
#include "protocol/items.h"
#include "ui/widget/grey_button.h"
#include "ui/widgets.h"
#include "ui/window/awaited_answer.h"
#include "ui/window/window_manager.h"

namespace yondel {

using Detail = UIAccessoryDetailWindow;
using UIUtility::SetActive;

Detail::UIAccessoryDetailWindow() = default;

void Detail::Setup(
    const Shared<AccessoryInventoryInfo>& accessory, Action onCompose, Action onEnhance, Action onSynthesize)
{
    accessoryInfo = accessory;
    // The emptiness test reads the member after the move, because the parameter no longer holds
    // the callback by then.
    SetActive(composeButton, bool(OnClickedComposeItem = std::move(onCompose)));
    SetActive(enhanceButton, bool(OnClickedEnhanceItem = std::move(onEnhance)));
    SetActive(synthesisButton, bool(OnClickedSynthesis = std::move(onSynthesize)));
    icon->Show(accessory->Data(), {.level = accessory->Level()});
    nameLabel->SetText(std::string(OrEmpty(accessory->Data()).name));
    abilities.Fill(abilityTable, abilityCell, accessory->Abilities,
        [population = accessory->UnlockedAbilities()](
            auto& cell, const auto& ability) { cell.Setup(ability, population); });
    ShowButtons();
}

void Detail::SetWorn(bool isWorn)
{
    // Setup does not touch the visibility of these two buttons, so a view that is reused for
    // another accessory needs this call again.
    SetActive(sellButton, !isWorn);
    SetActive(favoriteButton, !isWorn);
}

bool Detail::IsSynthesisEnable() const
{
    constexpr std::int32_t SynthesisEnableMaxRarity = 2;
    // Rarity 2 passes and rarity 3 fails. The recycle lookup comes last and rejects accessories
    // whose source group has no recycle data.
    return !accessoryInfo->favorite && RarityOf(*accessoryInfo) <= SynthesisEnableMaxRarity &&
           AccessoryHelper::IsInstalledFacility() &&
           AccessoryRecycleTableHelper::GetRecycleData(OrEmpty(accessoryInfo->Data()).recycleSrcGroupID);
}

void Detail::ShowButtons()
{
    const bool isPicking = AccessorySynthesisModel::Get().IsSynthesisMode;
    const bool hasFactory = AccessoryHelper::ValidateFacilityFunction(*accessoryInfo, false);
    // Without a sufficient accessory factory the buttons are grey, but a tap tells the player why.
    const auto offer = [&](const Ref<UIButton>& button, bool isPossible) {
        // Picking materials for a synthesis blocks enhancing and composing, whatever the accessory
        // itself would allow.
        button->SetEnabled(isPossible && !isPicking);
        GreyButton(button, !button->Enabled() || !hasFactory);
    };
    offer(enhanceButton, !accessoryInfo->IsMaxLevel());
    offer(composeButton, RarityOf(*accessoryInfo) > 1);
    sellButton->SetEnabled(!accessoryInfo->favorite);
    synthesisButton->SetEnabled(IsSynthesisEnable());
    favoriteButton->ApplyLockSprite(accessoryInfo->favorite);
}

void Detail::OnClickSellItem()
{
    if (AccessoryHelper::IsSpare(accessoryInfo))
        WindowManager::CreateAndOpen<&UIInventoryItemInfo::SetUp>(InventoryEntry(accessoryInfo), false, 1u);
}

Routine Detail::RequestFavorite(Shared<AccessoryInventoryInfo> accessory)
{
    // The coroutine holds its own reference to the accessory, since Setup may put another one into
    // accessoryInfo during the wait.
    const auto reply = co_await WaitForAnswerTo<A2C_response_favorite_inventory_accessory>(
        C2A_request_favorite_inventory_accessory{accessory->Serial, !accessory->favorite});
    if (!reply || reply->baseinventoryslotid != accessory->Serial) co_return;
    if (reply->result != enum_result_state::success) co_return CommonDialogTemplate::TellRefusal(reply->result);
    accessory->favorite = reply->mode != 0;
    // The inventory may hold a newer object for the same accessory by now, so the flag is written
    // to both. This has to precede ShowButtons and the notifications, which lead to redrawing.
    if (const auto current = AccessoryHelper::Current(*accessory)) current->favorite = accessory->favorite;
    ShowButtons();
    ItemInventoryModel::Get().PushUpdateAccessoryInfo();
    SafeInvoke(OnFavoriteCompleted);
}

void UIAccessoryDetailDialog::Create(const Shared<AccessoryInventoryInfo>& accessory, bool isWorn)
{
    if (!WindowManager::IsActiveWindow(WindowIndex::AccessoryDetailWindow))
        WindowManager::CreateAndOpen<&UIAccessoryDetailDialog::Setup>(accessory, isWorn);
}

void UIAccessoryDetailDialog::Setup(const Shared<AccessoryInventoryInfo>& accessory, bool isWorn)
{
    view->Setup(accessory, {}, {}, {});
    view->SetWorn(isWorn);
    // The handler captures the accessory by value, which keeps the object valid for the lookup
    // after Setup has returned.
    Hear(ItemInventoryModel::Get().OnInventoryUpdated, [=, this] {
        if (!isWorn && !AccessoryHelper::Current(*accessory)) Close();
    });
}

} // namespace yondel
