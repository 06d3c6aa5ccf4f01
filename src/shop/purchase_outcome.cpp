/*
 * Turns the server's answer to a purchase into what the player sees. BoughtOffer comes first: it
 * passes on the offer after a success and reports a refusal itself, so a caller goes on to
 * TellPurchase only if it gets a row. A bought costume also needs its hero brought up to date,
 * which happens before the message.
 */
#include "shop/purchase_outcome.h"

#include "battle/formations/battle_power_notification_model.h"
#include "characters/character_inventory_info.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "masterdata/helpers/shop_table_helper.h"
#include "player/user_flag_keys.h"
#include "player/user_flag_model.h"
#include "protocol/structs.h"
#include "ui/dialog/message_windows.h"
#include "ui/dialog/notices.h"

namespace yondel {

namespace {

void FollowCostume(std::uint64_t costumeCode)
{
    // Requested ahead of the checks below, so it goes out even if the player doesn't have the
    // costume's hero.
    UserFlagModel::GetInstance().Request(UserFlagKey::CategoryPremiumCostume);
    const auto costume = CostumeTableHelper::GetData(costumeCode);
    const auto hero = costume ? ItemInventoryModel::Get().GetCharacterFromBase(costume->baseCharacterCode) : nullptr;
    if (!hero) return;
    // Cleared before the notification, so that values cached before the purchase aren't used for
    // the new battle power.
    hero->ClearParameterInfoCache();
    BattlePowerNotificationModel::Instance().NotifyCharacterWaitForCostumeFlagUpdate(hero->Serial);
}

} // namespace

Row<ShopTabLineUpItemData> BoughtOffer(const shopbuylineupitem_result_struct& result, SceneObject& place)
{
    const auto offer = ShopTabLineUpItemTableHelper::Get(result.shopitem.shopitemcode);
    // The row can be none here too, if the table doesn't know the code.
    if (result.result == enum_result_state::success) return offer;
    if (result.result == enum_result_state::error_inventory_limit_over) {
        const bool isAccessory = DataUtility::ToCodeToken(OrEmpty(offer).itemCode) == enum_item_code_token::accessory;
        UIOverflowPopup::CreateOverflowPopup(
            place, isAccessory ? UIOverflowPopup::Type::ACCESSORY_BUY : UIOverflowPopup::Type::ITEM_BUY);
    } else {
        // OrEmpty lets the refusal be told even without a row for the offer.
        Tell("DIC_SHOP_PACKAGEBUY_ERROR", OrEmpty(offer).name);
    }
    return nullptr;
}

void TellPurchase(const ShopTabLineUpItemData& offer, std::uint32_t count, std::function<void()> then)
{
    if (DataUtility::ToCodeToken(offer.itemCode) == enum_item_code_token::costume) FollowCostume(offer.itemCode);
    Tell("DIC_SHOP_BUY_ITEM_MESSAGE", Reading{std::move(then)}, offer.name, count);
}

} // namespace yondel
