/*
 * Fills one row of a recovery list and spends what it shows. Set and SetStone store the effect
 * type and the remaining uses before ShowItem runs, because ShowItem picks the buttons by
 * UseCountLimit. Items go through UseItem, which sends the request itself. Stones go through a
 * purchase dialog and then onTapUseMagicalStone, which leaves the rest to whoever set that
 * callback. UseCountLimit is lowered on the spot, without waiting for a reply.
 */
#include "items/spending/ui_recovery_item_select_cell.h"

#include "core/settings/game_settings_helper.h"
#include "core/ui_utility.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "protocol/enums.h"
#include "shop/common_purchase_dialog.h"
#include "shop/item_use/ui_continuous_use_window.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"
#include "ui/window/window_base.h"
#include "ui/window/window_manager.h"

#include "engine/field_types.h"

#include <algorithm>

namespace yondel {

void UIRecoveryItemSelectCell::Set(
    const Shared<StackItemInventoryInfo>& info, std::uint32_t useCountLimit, std::uint32_t target)
{
    recoveryItemType = info->Data()->effectType;
    UseCountLimit = useCountLimit;
    targetSerial = target;
    ShowItem(*info->Data(), false);
    UpdateItem(info);
    descriptionLabel->SetText(std::string(info->Data()->description));
}

void UIRecoveryItemSelectCell::SetStone(std::uint32_t type, std::uint32_t useCountLimit, std::uint32_t target)
{
    recoveryItemType = type;
    UseCountLimit = useCountLimit;
    targetSerial = target;
    ShowItem(*ItemInventoryModel::GetStoneData(), true);
    UpdateItem(ItemInventoryModel::Get().GetStoneInventoryData());
    SetTextKey(descriptionLabel, IsStamina() ? "DIC_RECOVERY_STAMINA_ITEM_MSG"
                                 : IsMana()  ? "DIC_RECOVERY_MANA_ITEM_MSG"
                                             : "DIC_RECOVERY_OTHER_ITEM_MSG");
    // StonePrice gives the mana price for every type but stamina, so other types leave this label
    // as it was.
    if (IsStamina() || IsMana()) UIUtility::SetLabelText(stoneBtnCountLabel, std::to_string(StonePrice()));
}

void UIRecoveryItemSelectCell::ShowItem(const StackItem& item, bool isStone)
{
    icon->Show(item);
    nameLabel->SetText(std::string(item.name));
    UIUtility::SetActive(itemUseBtn, !isStone);
    UIUtility::SetActive(itemContinuousUseBtn, !isStone && UseCountLimit > 1);
    UIUtility::SetActive(stoneUseBtn, isStone);
    UIUtility::SetActive(stoneBtnCountLabel, isStone);
}

void UIRecoveryItemSelectCell::UpdateItem(const Shared<StackItemInventoryInfo>& info)
{
    stackItemInventoryInfo = info;
    // A null entry counts as stones. The count then comes from the model, and info is not
    // dereferenced.
    const bool isStone = !info || info->Kind() == enum_item_code_token::stone;
    countLabel->SetText(std::to_string(isStone ? ItemInventoryModel::Get().GetStoneCount() : info->Count));
}

void UIRecoveryItemSelectCell::UseItem(std::uint32_t count)
{
    if (IsStamina() || IsMana()) {
        // A count of 0 is checked as 1, so nothing is sent once the limit is 0. With a limit of 3,
        // a count of 4 is refused, while a count of 3 is sent and leaves a limit of 2.
        if (UseCountLimit < std::max(count, 1u)) return TellLimit();
        --UseCountLimit;
    }
    ItemInventoryModel::SendUseOneStackItemRequest(
        stackItemInventoryInfo->ItemCode, count, IsStamina() ? targetSerial : 0);
}

void UIRecoveryItemSelectCell::OnClickContinuousUse()
{
    if (stackItemInventoryInfo->Count == 0) return Tell("DIC_INVENTORY_ITEM_EMPTY_MESSAGE");
    WindowManager::CreateAndOpen<UIContinuousUseWindow>(WhileAlive(*this, [this](UIContinuousUseWindow& window) {
        window.Setup(stackItemInventoryInfo, UseCountLimit, 0);
        // The cell may be given another item while the window is open. The captured copy reveals
        // that on closing, and a count chosen for the earlier item is then dropped.
        window.ActionOnClose.SetOnly(*this, [this, &window, item = stackItemInventoryInfo](WindowBase&) {
            if (window.Confirmed && item == stackItemInventoryInfo) UseItem(window.UseCount);
        });
    }));
}

void UIRecoveryItemSelectCell::OnClickUseStone()
{
    if (UseCountLimit == 0) return TellLimit();
    WindowManager::CreateAndOpen<&CommonPurchaseDialog::SetUp>(
        CommonPurchaseDialog::Question{.title = TextOf("DIC_CMN_CONFIRM"),
            .description = TextOf("DIC_PURCHASE_DESCRIPTION_FORMAT", StonePrice()),
            .subDescription = TextOf("DIC_PURCHASE_SUB_DESCRIPTION"),
            .buyText = TextOf("DIC_CMN_OK"),
            .cancelText = TextOf("DIC_CMN_CANCEL"),
            .onBuy = WhileAlive(*this,
                [this] {
                    // UseCountLimit is public and may have dropped to 0 while the dialog was open.
                    // Lowering an unsigned 0 would wrap to 4294967295.
                    if (UseCountLimit > 0) --UseCountLimit;
                    SafeInvoke(onTapUseMagicalStone);
                }),
            .resetsColors = true});
}

bool UIRecoveryItemSelectCell::IsStamina() const
{
    return recoveryItemType == enum_stackeditem_effect_type::stamina_recovery;
}
bool UIRecoveryItemSelectCell::IsMana() const
{
    return recoveryItemType == enum_stackeditem_effect_type::mana_recovery;
}

std::uint32_t UIRecoveryItemSelectCell::StonePrice() const
{
    return IsStamina() ? GameSettingsHelper::DirectBuyItemCountCharacterStaminaRecovery
                       : GameSettingsHelper::DirectBuyItemCountYondelManaRecovery;
}

void UIRecoveryItemSelectCell::TellLimit() const
{
    Tell(IsStamina() ? "DIC_RECOVERY_STAMINA_COUNT_LIMIT_USE_DIALOG" : "DIC_RECOVERY_MANA_COUNT_LIMIT_USE_DIALOG");
}

} // namespace yondel
