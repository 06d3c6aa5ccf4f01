/*
 * Shows one offer in the shop and passes the player's clicks on to whoever set the cell up. SetUp
 * works out whether the offer is locked, then price, state and badge follow from that and from
 * CurrentInfo. The resulting isPurchasable and isAvailableItemPayment are kept, and the click
 * handlers rely on them later. OnUpdate only keeps the remaining time current until the sale ends.
 */
#include "shop/ui_shop_item_cell.h"

#include "core/game_time.h"
#include "field/objects/data/self_player_field_data.h"
#include "field/objects/own_player.h"
#include "input_sound/sound/sound_ids.h"
#include "input_sound/sound/sound_manager.h"
#include "items/icons/ui_item_data_icon.h"
#include "items/inventory/item_inventory_model.h"
#include "masterdata/helpers/person_table_helper.h"
#include "menus/badges/badge_manager.h"
#include "shop/offer_marks.h"
#include "shop/offer_view.h"
#include "shop/shop_model.h"
#include "ui/dialog/notices.h"
#include "ui/widgets.h"

#include "engine/scene.h"

namespace yondel {

namespace {

namespace Token = enum_item_code_token;

bool IsOwnedCostume(const ShopTabLineUpItemData& offer)
{
    // Only costumes can count as owned; other kinds, and costumes missing from the table, give
    // false.
    const auto costume = KindOf(offer) == Token::costume ? CostumeTableHelper::GetData(offer.itemCode) : nullptr;
    return costume && ItemInventoryModel::IsPossenssion(
                          Token::costume, costume->flagIndex, static_cast<std::uint32_t>(costume->flagBitCount));
}

} // namespace

std::uint32_t UIShopItemCell::OwnYondelLevel()
{
    auto* self = OwnPlayer();
    // Level 1 stands in while there is no player object, or while the inventory doesn't hold the
    // player's main body.
    if (!self || !ItemInventoryModel::Get().FindYondelBody(self->YondelInfo.main_body_serial)) return 1;
    return self->YondelLevel();
}

void UIShopItemCell::OnAppear()
{
    if (const auto& badges = BadgeManager::GetInstance())
        Hear<&UIShopItemCell::UpdateBadgeStatus>(badges->OnUpdateNewYondelFacilityShopData);
}

void UIShopItemCell::SetUp(const ShopTabLineUpItemInfo& info, const Look& look)
{
    const ShopTabLineUpItemData& offer = *info.Data;
    // The methods called below read the offer from here, so this has to come before them.
    CurrentInfo = info;
    // A cell can be set up again for another offer, and the callbacks of the old one must not
    // stay. Callers therefore set theirs after SetUp.
    buyItemCallback = nullptr;
    clickItemCallback = nullptr;
    // Missing either level is enough to lock the offer. Reaching the level exactly opens it: if 10
    // is required, 9 is locked and 10 isn't.
    isLocked = look.yondelLevel < offer.requiredYondelLevel || look.guildAuthLevel < offer.requiredGuildAuthLevel;

    ShowOffer(offer, itemIcon, nameLabel, descriptionLabel);
    UIUtility::SetActive(detailButton, HasDetailView(offer) || KindOf(offer) == Token::yondel_facilities);
    UIUtility::SetActive(remainingCountRoot, info.Remaining().has_value());
    SetTextKey(remainingCountLabel, "DIC_CMN_NUMBER_FORMAT1", info.Remaining().value_or(0));
    UIUtility::SetActive(discountRoot, offer.discountRate != 0);
    UIUtility::SetLabelText(discountLabel, std::to_string(offer.discountRate));
    const PickupMarks marks(offer.pickupState);
    UIUtility::SetActive(newMark, marks.isNew);
    UIUtility::SetActive(recommendedMark, marks.isRecommended);
    UIUtility::SetActive(recommendedNavigation, look.showRecommendedNavigationEffect);

    endDate = GameTime::UnixToDate(offer.expiredAt);
    // Has to come before ShowRemainingTime, which empties endDate if the time is already over;
    // reading it afterwards would then fail.
    UIUtility::SetActive(remainingTimeLabel, GameTime::DateTimeNow() < *endDate);
    ShowRemainingTime();
    ShowPrice();
    ShowState(look);
    // Comes last, because the badge depends on the isPurchasable that ShowState sets.
    UpdateBadgeStatus();
}

void UIShopItemCell::ShowPrice()
{
    const ShopTabLineUpItemData& offer = *CurrentInfo.Data;
    // Offers for real money never show the required level, even when locked; they keep their price
    // text.
    const bool isRealMoney = !offer.productIdAndroid.empty(), showsLevel = isLocked && !isRealMoney;
    const StackItem& price = PriceItemOf(offer.priceCode);
    UIUtility::SetLabelText(
        accountLevelLabel, showsLevel ? TextOf("DIC_SHOP_UNLOCK_YONDEL_LEVEL_FORMAT", offer.requiredYondelLevel) : "");
    // A price of 20 of an item named Wood gives "Wood x20". A locked offer leaves this empty, as
    // accountLevelLabel has the required level instead.
    UIUtility::SetLabelText(costLabel, isRealMoney ? RealMoneyPriceText(offer)
                                       : isLocked  ? ""
                                                   : Format("{0} x{1}", price.name, offer.priceCount));
    UIUtility::SetActive(costIcon, !isRealMoney && !isLocked);
    costIcon->Set(OrEmpty(price.icon));
}

void UIShopItemCell::ShowState(const Look& look)
{
    const bool isOwned = IsOwnedCostume(*CurrentInfo.Data), picks = look.isPackagePurchaseMode;
    // Doesn't depend on the payment. An offer that can't go into a package is greyed out but keeps
    // its toggle, so that a click on it can explain why.
    isPurchasable = !isLocked && !isOwned && !SoldOut();
    // Offers for stones, gold or real money can't be part of a package.
    isAvailableItemPayment = !picks || (ShopModel::PackagePurchasePaymentValidation(CurrentInfo.Data->priceCode) &&
                                           CurrentInfo.Data->productIdAndroid.empty());
    UIUtility::SetActive(lockedFilter, isLocked);
    UIUtility::SetActive(filterSprite, !isPurchasable || !isAvailableItemPayment);
    UIUtility::SetActive(soldOutMark, SoldOut());
    // Sold out wins over owned, so the two marks never show together.
    UIUtility::SetActive(alreadyHaveMark, isOwned && !SoldOut());
    UIUtility::SetActive(buyItemButton, !picks && isPurchasable);
    UIUtility::SetActive(selectToggle, picks && isPurchasable);
    // The index is the place of the cell in the player's selection, counted from 1; 0 means not
    // selected.
    selectToggle->SetValue(look.cellIndex > 0, false);
    UIUtility::SetActive(cellIndexLabel, look.cellIndex > 0);
    UIUtility::SetLabelText(cellIndexLabel, std::to_string(look.cellIndex));
}

void UIShopItemCell::OnUpdate()
{
    constexpr float displayUpdateInterval = 0.5f;
    // Time adds up only while endDate is set, so an offer whose sale is over costs nothing more.
    // With frames of 0.1 seconds the label changes about every fifth frame.
    if (endDate && (elapsedTime += object.GetScene().time.delta) >= displayUpdateInterval) ShowRemainingTime();
}

void UIShopItemCell::ShowRemainingTime()
{
    elapsedTime = 0;
    const TimeSpan left = *endDate - GameTime::DateTimeNow();
    // Emptying endDate is what stops OnUpdate from coming here again.
    if (left <= TimeSpan{}) return endDate.reset();
    UIUtility::SetLabelText(remainingTimeLabel, RemainingSaleTimeText(left));
}

void UIShopItemCell::UpdateBadgeStatus()
{
    const auto& badges = BadgeManager::GetInstance();
    // Only facilities that can be bought now and that the player hasn't checked yet are marked as
    // new. Without a BadgeManager there is no mark.
    const bool isNew = badges && isPurchasable && KindOf(*CurrentInfo.Data) == Token::yondel_facilities &&
                       !badges->ContainsCheckedYondelFacilityShopData(CurrentInfo.Data->itemCode);
    if (badgeController) badgeController->SetText(isNew ? TextOf("DIC_CMN_NEW") : "");
}

void UIShopItemCell::OnPurchaseConfirmDialogOpen() { UIUtility::SetActive(recommendedNavigation, false); }

void UIShopItemCell::OnClickBuyItem()
{
    SoundManager::OneShotSE(isLocked ? Sound::SEID::Denied : Sound::SEID::Decided);
    if (!isPurchasable) return;
    // Buying counts as having seen the facility, so its mark as new is cleared before the callback
    // runs.
    if (KindOf(*CurrentInfo.Data) == Token::yondel_facilities)
        BadgeManager::CheckYondelFacilityShopData(CurrentInfo.Data->itemCode);
    SafeInvoke(buyItemCallback);
}

// Passes on whether the offer can be bought, so the detail window is told the same as this cell
// shows.
void UIShopItemCell::OnClickDetail() { ShopModel::OpenDetailWindow(CurrentInfo.Data, isPurchasable); }

void UIShopItemCell::OnSelectToggleChange()
{
    // A copy, because the callback sets this cell up again.
    if (isAvailableItemPayment) return SafeInvoke(std::function(clickItemCallback), selectToggle->Value());
    // Switching off needs no notice. Switching on is undone before the notice appears, and
    // clickItemCallback never hears of it.
    if (!selectToggle->Value()) return;
    selectToggle->SetValue(false, false);
    Tell("DIC_SHOP_PACKAGEBUY_UNAVAILABLE", {.commonLayer = true});
}

} // namespace yondel
