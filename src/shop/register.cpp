/*
 * Registers the windows of shops, item use and lotteries, each under its index and together with
 * the cells and widgets listed beside it. One public function runs three private groups. Other
 * code looks up or closes some of these windows by the same index, so type and index have to stay
 * paired as they are here.
 */
#include "shop/register.h"

#include "boot/avatar/ui_avatar_component.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory_windows/cells/sell_many_cells.h"
#include "items/skills/skill_icons.h"
#include "items/spending/count_picker.h"
#include "items/spending/ui_recovery_item_select_cell.h"
#include "menus/widgets/cost_views.h"
#include "menus/widgets/ui_purchase_confirm_buttons.h"
#include "modes/buffs/ui_zumbrel_buff_cell.h"
#include "resources/resources_manager.h"
#include "shop/item_use/recovery_windows.h"
#include "shop/item_use/ticket_windows.h"
#include "shop/item_use/ui_continuous_use_window.h"
#include "shop/item_use/ui_evolve_use_stone_window.h"
#include "shop/item_use/ui_sell_many_window.h"
#include "shop/listing/listing_shop_windows.h"
#include "shop/lottery/announcement_windows.h"
#include "shop/lottery/equipment_prize_views.h"
#include "shop/lottery/lottery_contents_cells.h"
#include "shop/lottery/lottery_product_cells.h"
#include "shop/lottery/lottery_purchase_dialog.h"
#include "shop/lottery/results/ui_lottery_item_window.h"
#include "shop/lottery/results/ui_lottery_result.h"
#include "shop/lottery/results/ui_lottery_result_item_cell.h"
#include "shop/lottery/simple/simple_lottery.h"
#include "shop/lottery/ui_lottery_info_dialog.h"
#include "shop/lottery/ui_lottery_pickup_view.h"
#include "shop/lottery/ui_lottery_two_step.h"
#include "shop/lottery/ui_lottery_window.h"
#include "shop/lottery/ui_pack_item_detail_window.h"
#include "shop/money/ui_stone_detail_window.h"
#include "shop/package/package_purchase_cells.h"
#include "shop/package/ui_purchase_item_list_window.h"
#include "shop/ui_avatar_parts_purchase_confirm_dialog.h"
#include "shop/ui_purchase_confirm_dialog.h"
#include "shop/ui_purchase_window.h"
#include "shop/ui_purchase_yondel_parts_info.h"
#include "shop/ui_shop_item_cell.h"
#include "shop/ui_shop_window.h"
#include "ui/motion/running_numbers.h"
#include "ui/widgets.h"

namespace yondel {

namespace {

using Index = WindowIndex;

// Windows for choosing and paying for offers. A cell type that one of them builds from a template
// is listed in the same call as the window.
void RegisterShops()
{
    // ShopModel::OpenCharacterOutfitView finds and closes the shop by this index.
    RegisterFor<UIShopWindow, ShopCategoryTab, UIShopItemCell>(Index::ShopWindow);
    // UICostView is also a field of UIPackagePurchaseCurrencyCell, but this is the only call here
    // that names it.
    RegisterFor<UIPurchaseConfirmDialog, UIPurchaseConfirmButtons, UICostView>(Index::PurchaseConfirmDialog1);
    // Both cells are templates of this window. The item cell also uses the index to fetch the
    // window when the player opens the outfit view.
    RegisterFor<UIPurchaseItemListWindow, UIPackagePurchaseItemCell, UIPackagePurchaseCurrencyCell>(
        Index::PurchaseItemListWindow);
    RegisterFor<UIListingShopWindow>(Index::ListingShopWindow);
    RegisterFor<UIRazuzShopWindow>(Index::RazuzShopWindow);
    RegisterFor<UIAvatarPartsPurchaseConfirmDialog>(Index::AvatarPartsPurchaseConfirmDialog);
    // One class serves this index and the next, so a change to it affects both windows.
    RegisterFor<UIPurchaseYondelPartsInfo>(Index::PurchaseYondelPartsInfo);
    RegisterFor<UIPurchaseYondelPartsInfo>(Index::PurchaseYondelPartsExteriorInfo);
    RegisterFor<CommonPurchaseDialog>(Index::CommonPurchaseDialog);
    RegisterFor<UIPurchaseWindow, UIPurchaseCode>(Index::PurchaseWindow);
    // The buff cell comes from the battle modes' code, but this window fills its own table with
    // it.
    RegisterFor<UIStoneDetailWindow, UIZumbrelBuffCell>(Index::StoneDetailWindow);
}

// Windows in which the player uses up or sells items that are already owned.
void RegisterItemUse()
{
    RegisterFor<UIStaminaRecoveryWindow>(Index::StaminaRecoveryWindow);
    RegisterFor<UIManaRecoveryWindow>(Index::ManaRecoveryWindow);
    RegisterFor<UIUseTicketSelectionWindow>(Index::UseTicketSelectionWindow);
    RegisterFor<UIUseMultiTicketSelectionWindow>(Index::UseMultiTicketSelectionWindow);
    RegisterFor<UIContinuousUseWindow>(Index::ContinuousUseWindow);
    RegisterFor<UIEvolveUseStoneWindow>(Index::EvolveUseStoneWindow);
    // The confirmation shares the index of the selling window and has none of its own here.
    RegisterFor<UISellManyWindow, UISellManyConfirmWindow>(Index::SellManyWindow);
}

// Lottery windows with their parts, then components that belong to no single index.
void RegisterLotteries()
{
    RegisterFor<UILotteryWindow, UILotteryProductCell, UILotteryBanner, UILotteryPickupView, UILotteryOpenButtons,
        UILotteryOpenButtonSetting, UILotteryTwoStep, UILotteryTwoStepChildCell>(Index::LotteryWindow);
    RegisterFor<LotteryPurchaseDialog>(Index::LotteryPurchaseDialog);
    // The index is spelled without the "y" in its enum, so a search for the full word misses it.
    RegisterFor<UILotteryInfoDialog, UILotteryPurchaseConfirmItemList, UILotteryPurchaseConfirmItemCell>(
        Index::LotterInfoDialog);
    RegisterFor<UILotteryResult, UILotteryResultItemCell>(Index::LotteryResult);
    RegisterFor<UILotteryItemWindow>(Index::LotteryItemWindow);
    // ShopModel::OpenDetailWindow opens this one for packs, so it also appears outside the
    // lotteries.
    RegisterFor<UIPackItemDetailWindow, UIPackItemDetailCell>(Index::PackItemDetailWindow);
    RegisterFor<UIFlagGachaAnnounceWindow>(Index::FlagGachaAnnounceWindow);
    RegisterFor<UILotteryUnlockWindow>(Index::LotteryUnlockWindow);
    RegisterFor<UISimpleLotteryWindow>(Index::SimpleLotteryWindow);
    RegisterFor<UISimpleLotteryItemWindow, UISimpleLotteryItemCell>(Index::SimpleLotteryItemWindow);
    // Registered by a resource ID, unlike the windows above, which have a window index.
    RegisterFor<SimpleLotteryResult>(ResourceID::SimpleLotteryResult);
    // These four take no index, so nothing here ties them to one window.
    RegisterComponent<UILotteryEquipmentInfo>();
    RegisterComponent<UILotterySkillInfo>();
    RegisterComponent<UISkillIconCell>();
    RegisterComponent<SkillCategoryIcon>();
}

} // namespace

// The groups share no type and pass nothing to each other. A new shop window needs its call in one
// of them to be registered from here.
void RegisterShopComponents()
{
    RegisterShops();
    RegisterItemUse();
    RegisterLotteries();
}

} // namespace yondel
